// Tabs: a row of buttons of which one is chosen.
#pragma once

#include "engine/Action.h"
#include "engine/ui/UIRect.h"

namespace Tovalen {

class Button;

// Takes all buttons among its children, in their order. Each may show an object of the screen while it is chosen; that
// object is hidden otherwise.
class Tabs final : public Widget {
 public:
  Event Changed;  // also when the code chose another one

  std::string Template = "TabEntry";  // of entries that the code adds
  std::string Look =
      "tab";  // of the buttons; the chosen one's ends in "-on", that of one that opens later in "-locked"

  int Chosen() const { return chosen; }
  void Choose(int index);
  void Lock(int index, bool isLocked);  // it opens later
  std::function<void(int index)> Refuse;  // what a press on a locked one does

  int Count() const { return static_cast<int>(entries.size()); }
  Object& EntryAt(int index) const { return entries.at(static_cast<size_t>(index))->GetObject(); }
  Button& ButtonAt(int index) const { return *entries.at(static_cast<size_t>(index))->Press; }
  // The entry is a button or has one in it. What it shows is the name of an object of the screen.
  void Add(Object& entry, std::string shown = {});
  void Show() const;  // once all of the screen is there

 private:
  // Tells a press with its own place in the row.
  struct Entry final : Component {
    void OnClick();
    Tabs* Owner = nullptr;
    int Index = 0;
    Button* Press = nullptr;
    bool IsLocked = false;
    std::string Shown;
  };

  std::vector<Entry*> entries;
  int chosen = 0;
};

}  // namespace Tovalen
