#include "common/ui/TabRow.h"

#include "common/ui/AlarmManager.h"
#include "common/ui/Screen.h"
#include "common/ui/WhileShown.h"
#include "engine/ui/ScreenFile.h"
#include "engine/ui/Tabs.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

namespace {

constexpr double RefreshSeconds = 0.5;

void SetShown(Object& entry, std::string_view name, bool isShown) {
  if (Object* part = entry.Find(name)) part->SetActive(isShown);
}

}  // namespace

TabRow& TabRow::In(Object& tabs) {
  if (TabRow* known = tabs.Get<TabRow>()) return *known;
  TabRow& row = tabs.Add<TabRow>();
  Tabs& buttons = row.Buttons();
  buttons.Changed.Add({&row, &TabRow::OnTouched});
  buttons.Refuse = [&row](int index) { row.rows.at(static_cast<size_t>(index)).Lock.IsOpenOrTell(); };
  UpdateWhileShown(tabs, RefreshSeconds, {&row, &TabRow::OnRefresh});
  return row;
}

Tabs& TabRow::Buttons() const {
  return *GetObject().Get<Tabs>();
}

void TabRow::DarkenClosed(const std::vector<Tab>& tabs) {
  for (const Tab& tab : tabs) {
    if (tab.Dot != NewIconObjectEnum::None) AlarmManager::DarkUntilOpen(tab.Dot, tab.Lock);
  }
}

void TabRow::Show(std::vector<Tab> tabs) {
  const std::string before = rows.empty() ? "" : Chosen().Key;
  rows = std::move(tabs);
  Tabs& buttons = Buttons();
  while (buttons.Count() < std::ssize(rows)) buttons.Add(MakeSlot(buttons.Template, GetObject()));
  for (int i = 0; i < buttons.Count(); ++i) {
    Object& entry = buttons.EntryAt(i);
    entry.SetActive(i < std::ssize(rows));
    if (i >= std::ssize(rows)) continue;
    Tab& tab = rows[static_cast<size_t>(i)];
    if (!tab.Opens.empty()) tab.Lock.Screen = tab.Opens;
    entry.Name = tab.Key;
    entry.Find("Set_Name")->Get<Text>()->SetText(tab.Name);
    entry.Find("Set_Icon")->Get<Image>()->SetPicture(tab.Picture);
    SetShown(entry, "Set_Name", !tab.Name.empty());
    SetShown(entry, "Set_Icon", !tab.Picture.empty());
  }
  DarkenClosed(rows);
  const auto same = std::ranges::find(rows, before, &Tab::Key);
  chosen = same == rows.end() ? 0 : static_cast<size_t>(same - rows.begin());
  buttons.Choose(static_cast<int>(chosen));
  ShowContents();
  OnRefresh();
}

void TabRow::Choose(std::string_view name) {
  const auto tab = std::ranges::find_if(rows, [name](const Tab& row) { return row.Key == name || row.Shows == name; });
  if (tab != rows.end() && tab->Lock.IsOpenOrTell()) Buttons().Choose(static_cast<int>(tab - rows.begin()));
}

Object* TabRow::FindDue() const {
  const auto due =
      std::ranges::find_if(rows, [](const Tab& tab) { return tab.IsDue && tab.Lock.IsOpen() && tab.IsDue(); });
  return due == rows.end() ? nullptr : &Buttons().ButtonAt(static_cast<int>(due - rows.begin())).GetObject();
}

void TabRow::OnTouched() {
  const auto touched = static_cast<size_t>(Buttons().Chosen());
  if (touched == chosen) return;
  if (!rows[touched].Opens.empty()) {
    Buttons().Choose(static_cast<int>(chosen));  // which is here again when that screen is closed
    return UIManager::GetInstance().Open(rows[touched].Opens);
  }
  chosen = touched;
  ShowContents();
  if (GetObject().IsActiveInHierarchy()) AlarmManager::OnTouch(Chosen().Dot);
  Changed.Run();
}

void TabRow::OnEnable() {
  if (rows.empty()) return;
  ShowContents();
  AlarmManager::OnTouch(Chosen().Dot);
}

void TabRow::OnDisable() {
  if (UIManager::CheckInstance()) ShowContents();
}

// Another screen shows only together with these tabs.
void TabRow::ShowContents() const {
  Object* screen = &GetObject();
  while (screen->Parent() && !screen->Get<Canvas>()) screen = screen->Parent();
  for (const Tab& tab : rows) {
    if (tab.Shows.empty()) continue;
    const bool isChosen = &tab == &Chosen();
    if (Object* own = screen->Find(tab.Shows)) {
      own->SetActive(isChosen);
    } else if (const AnyScreen* other = AnyScreen::Of(tab.Shows)) {
      other->SetShown(isChosen && GetObject().IsActiveInHierarchy());
    }
  }
}

void TabRow::OnRefresh() {
  for (size_t i = 0; i < rows.size(); ++i) {
    const Tab& tab = rows[i];
    const bool isOpen = tab.Lock.IsOpen();
    Object& entry = Buttons().EntryAt(static_cast<int>(i));
    Buttons().Lock(static_cast<int>(i), !isOpen);
    SetShown(entry, "Get_Lock", !isOpen);
    if (tab.IsDue) {
      SetShown(entry, "Get_Dot", isOpen && tab.IsDue());
    } else if (Object* mark = entry.Find("Get_Dot")) {
      AlarmManager::ShowMark(*mark, isOpen ? AlarmManager::ShownFor(tab.Dot) : std::nullopt);
    }
  }
}

}  // namespace Tovalen
