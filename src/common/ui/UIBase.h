// What all screens have in common: their children by name, and whether they are shown.
#pragma once

#include "engine/data/Dic.h"
#include "engine/scene/Object.h"
#include "engine/ui/ScreenFile.h"

namespace Tovalen {

class Action;
class Button;
class Canvas;
class Image;
class Text;

// The names that a screen's code uses, parted by blanks. Each screen declares its own, next to the code that looks them
// up; those that its layout lacks are told in the log as soon as it is made:
//
//   static constexpr UINames Names{.ButtonEnum = "Cancel_Button Accept_Button", .WindowEnum = "Window_Main"};
struct UINames {
  std::string_view ButtonEnum, TextEnum, ImageEnum, TabContentEnum, SlotContentEnum, WindowEnum, GetObjectEnum;
};

// The base of every screen manager, and of every slot that is a small screen of its own. The dictionaries hold what the
// layout file names, in its order; what lies in a slot belongs to that slot.
class UIBase : public Component {
 public:
  bool IsInstantiate = false;  // a screen that makes its systems at its first opening has done so
  bool IsOpen = false;
  Canvas* MasterCanvas = nullptr;

  Dic<std::string, Object*> WindowUIDic;  // "Window_..."
  Dic<std::string, Button*> ButtonUIDic;  // all buttons
  Dic<std::string, Text*> TextUIDic;  // "Set_..."
  Dic<std::string, Image*> ImageUIDic;  // "Set_..."
  Dic<std::string, Object*> TabContentUIDic;  // "Tab_Content_..."
  Dic<std::string, Object*> GetObjectUIDic;  // "Get_..."
  Dic<std::string, Object*> SlotContentUIDic;  // "Slot_Content_...": parents of slot lists

  bool IsOpenUI() const { return IsOpen; }

  // By name. One that isn't there throws std::out_of_range, which names file and screen, and ends what asked for it.
  Button& ButtonOf(std::string_view name) const;
  Text& TextOf(std::string_view name) const;
  Image& ImageOf(std::string_view name) const;
  Object& WindowOf(std::string_view name) const;
  Object& TabContentOf(std::string_view name) const;
  Object& ObjectOf(std::string_view name) const;
  Object& SlotContentOf(std::string_view name) const;

  void OnEnable() override;
  void OnDisable() override;

  // --- For those who make screens ---
  void ManualSetAllUIDic();  // fills the dictionaries from the layout
  std::vector<std::string> MissingNames(const UINames& names) const;  // each with its kind
  void TellMissingNames(const UINames& names) const;
  std::string BuildAutoEnumMembersBody(std::string_view indent) const;  // the members of the screen's UINames
  std::string HierarchyText() const;  // all that lies in it, shown or not, with its own active flag

 protected:
  // Popups: "Window_Main" springs open and shrinks away, and the back key closes it. `close` is the screen's own
  // OnCloseUI. Hiding what isn't shown does nothing.
  void ShowPopup(const Action& close);
  void HidePopup(const Action& close);
  void HidePopupAtOnce(const Action& close);

 private:
  void CollectFrom(Object& object);
};

// Makes an object a screen or slot of the given class.
template <class T>
T& AddUI(Object& object) {
  T& added = object.Add<T>();
  added.ManualSetAllUIDic();
  if constexpr (!std::is_same_v<T, UIBase>) added.TellMissingNames(T::Names);  // each declares them
  return added;
}

template <class T>
T& LoadUI(std::string_view layout, Object& parent) {
  return AddUI<T>(LoadScreen(layout, parent));
}

}  // namespace Tovalen
