#include "engine/ui/Tabs.h"

#include "engine/ui/Widgets.h"

namespace Tovalen {

void Tabs::Add(Object& object, std::string shown) {
  Button* button = object.GetInChildren<Button>();
  if (!button) return;
  Entry& entry = object.Add<Entry>();
  entry.Owner = this;
  entry.Index = Count();
  entry.Press = button;
  entry.Shown = std::move(shown);
  button->Click.Add({&entry, &Entry::OnClick});
  entries.push_back(&entry);
  Show();
}

void Tabs::Choose(int index) {
  if (index == chosen || index < 0 || index >= static_cast<int>(entries.size())) return;
  chosen = index;
  Show();
  Changed.Run();
}

void Tabs::Lock(int index, bool isLocked) {
  Entry& entry = *entries.at(static_cast<size_t>(index));
  if (entry.IsLocked == isLocked) return;
  entry.IsLocked = isLocked;
  Show();
}

void Tabs::Entry::OnClick() {
  if (!IsLocked) return Owner->Choose(Index);
  if (Owner->Refuse) Owner->Refuse(Index);
}

void Tabs::Show() const {
  Object* screen = &GetObject();
  while (screen->Parent() && !screen->Get<Canvas>()) screen = screen->Parent();
  for (const Entry* entry : entries) {
    const bool isChosen = entry->Index == chosen;
    entry->Press->SetStyle(Look + (isChosen ? "-on" : entry->IsLocked ? "-locked" : ""));
    Object* shown = entry->Shown.empty() ? nullptr : screen->Find(entry->Shown);
    if (shown) shown->SetActive(isChosen);
  }
}

}  // namespace Tovalen
