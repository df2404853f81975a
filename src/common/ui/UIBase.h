// What all screens have in common: their children by name, and whether they are shown.
#pragma once

#include "engine/data/Dic.h"
#include "engine/data/NamedEnum.h"
#include "engine/scene/Object.h"
#include "engine/ui/ScreenFile.h"

namespace Tovalen {

class Action;
class Button;
class Canvas;
class Image;
class Text;

// The names that a screen's code uses, one list for each kind, in its class. The compiler knows them then, and those that
// the layout file lacks are told as soon as the screen is made:
//
//   WIDGETS(ButtonEnum, Cancel_Button, Accept_Button)
//   WIDGETS(WindowEnum, Window_Main)
//
//   ButtonOf(ButtonEnum::Accept_Button).Click.Add(...)
//
// The kinds are those of UINames.
#define WIDGETS(Kind, ...)                                          \
  enum class Kind : int32_t { __VA_ARGS__ };                        \
  friend constexpr std::string_view DeclarationOf(Kind) {           \
    return #__VA_ARGS__;                                            \
  }                                                                 \
  [[maybe_unused]] friend constexpr std::string_view KindOf(Kind) { \
    return #Kind;                                                   \
  }

// All names that a screen's code uses; none where it has no list.
struct UINames {
  const EnumNames* ButtonEnum = nullptr;
  const EnumNames* TextEnum = nullptr;
  const EnumNames* ImageEnum = nullptr;
  const EnumNames* TabContentEnum = nullptr;
  const EnumNames* SlotContentEnum = nullptr;
  const EnumNames* WindowEnum = nullptr;
  const EnumNames* GetObjectEnum = nullptr;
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

  // A name that the layout lacks throws std::out_of_range, which names file and screen, and ends what asked for it.
  template <class Name>
  Button& ButtonOf(Name name) const {
    static_assert(KindOf(Name()) == "ButtonEnum");
    return Known(ButtonUIDic, NameOf(name));
  }
  template <class Name>
  Text& TextOf(Name name) const {
    static_assert(KindOf(Name()) == "TextEnum");
    return Known(TextUIDic, NameOf(name));
  }
  template <class Name>
  Image& ImageOf(Name name) const {
    static_assert(KindOf(Name()) == "ImageEnum");
    return Known(ImageUIDic, NameOf(name));
  }
  template <class Name>
  Object& WindowOf(Name name) const {
    static_assert(KindOf(Name()) == "WindowEnum");
    return Known(WindowUIDic, NameOf(name));
  }
  template <class Name>
  Object& TabContentOf(Name name) const {
    static_assert(KindOf(Name()) == "TabContentEnum");
    return Known(TabContentUIDic, NameOf(name));
  }
  template <class Name>
  Object& ObjectOf(Name name) const {
    static_assert(KindOf(Name()) == "GetObjectEnum");
    return Known(GetObjectUIDic, NameOf(name));
  }
  template <class Name>
  Object& SlotContentOf(Name name) const {
    static_assert(KindOf(Name()) == "SlotContentEnum");
    return Known(SlotContentUIDic, NameOf(name));
  }

  void OnEnable() override;
  void OnDisable() override;

  // --- For those who make screens ---
  void ManualSetAllUIDic();  // fills the dictionaries from the layout
  std::vector<std::string> MissingNames(const UINames& names) const;  // each with its kind
  void TellMissingNames(const UINames& names) const;

 protected:
  // All that the player opens comes up the same way: on top of what is open, and the back key closes it, one press one
  // thing. `close` is the screen's own closing call. Hiding what isn't shown does nothing.

  // A whole screen, or a window of the main menu.
  void ShowScreen(const Action& close);
  void HideScreen(const Action& close);

  // A popup: its "Window_Main" springs open and shrinks away.
  void ShowPopup(const Action& close);
  void HidePopup(const Action& close);

  // A window within the screen; it springs open, too. A touch beside it closes it.
  template <class Name>
  void ShowWindow(Name window, const Action& close) {
    ShowInner(WindowOf(window), close);
  }
  template <class Name>
  void HideWindow(Name window, const Action& close) {
    HideInner(WindowOf(window), close);
  }

 private:
  template <class T>
  T& Known(const Dic<std::string, T*>& entries, std::string_view name) const {
    if (T* const* found = entries.Find(name)) return **found;
    TellUnknown(name);
  }
  [[noreturn]] void TellUnknown(std::string_view name) const;

  static void ShowInner(Object& window, const Action& close);
  static void HideInner(Object& window, const Action& close);

  void CollectFrom(Object& object);
};

// The lists that a screen's class has.
template <class T>
UINames NamesOfScreen() {
  UINames names;
  if constexpr (requires { typename T::ButtonEnum; }) names.ButtonEnum = &NamesOf<typename T::ButtonEnum>();
  if constexpr (requires { typename T::TextEnum; }) names.TextEnum = &NamesOf<typename T::TextEnum>();
  if constexpr (requires { typename T::ImageEnum; }) names.ImageEnum = &NamesOf<typename T::ImageEnum>();
  if constexpr (requires { typename T::TabContentEnum; }) names.TabContentEnum = &NamesOf<typename T::TabContentEnum>();
  if constexpr (requires { typename T::SlotContentEnum; })
    names.SlotContentEnum = &NamesOf<typename T::SlotContentEnum>();
  if constexpr (requires { typename T::WindowEnum; }) names.WindowEnum = &NamesOf<typename T::WindowEnum>();
  if constexpr (requires { typename T::GetObjectEnum; }) names.GetObjectEnum = &NamesOf<typename T::GetObjectEnum>();
  return names;
}

// Makes an object a screen or slot of the given class.
template <class T>
T& AddUI(Object& object) {
  T& added = object.Add<T>();
  added.ManualSetAllUIDic();
  added.TellMissingNames(NamesOfScreen<T>());
  return added;
}

template <class T>
T& LoadUI(std::string_view layout, Object& parent) {
  return AddUI<T>(LoadScreen(layout, parent));
}

}  // namespace Tovalen
