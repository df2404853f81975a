#include "common/ui/UIBase.h"

#include "common/sound/PlaySound.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "engine/Log.h"
#include "engine/draw/Painter.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

namespace {

std::string NameOf(const UIBase& screen) {
  const UIRect* rect = UIRect::Of(screen.GetObject());
  return (rect && !rect->LayoutFile.empty() ? rect->LayoutFile + ": " : "") + screen.GetObject().Name;
}

template <class T>
void Keep(const UIBase& screen, Dic<std::string, T*>& entries, const std::string& name, T* entry) {
  if (!entry || entries.Add(name, entry)) return;
  Log::Error(NameOf(screen) + " has two \"" + name + "\"; the first one counts");
}

void AddDot(const UIBase& screen, std::string_view name, Object& place) {
  if (const auto dot = ValueOf<NewIconObjectEnum>(name)) return AlarmManager::OnAddPlace(*dot, place);
  Log::Error(NameOf(screen) + " has a red dot that NewIconObjectEnum doesn't know: " + std::string(name));
}

// Calls it with each kind of name: the names a screen uses, the word for them, and its dictionary.
template <class Visit>
void ForEachKind(const UIBase& screen, const UINames& names, Visit visit) {
  visit("ButtonEnum", names.ButtonEnum, screen.ButtonUIDic);
  visit("TextEnum", names.TextEnum, screen.TextUIDic);
  visit("ImageEnum", names.ImageEnum, screen.ImageUIDic);
  visit("TabContentEnum", names.TabContentEnum, screen.TabContentUIDic);
  visit("SlotContentEnum", names.SlotContentEnum, screen.SlotContentUIDic);
  visit("WindowEnum", names.WindowEnum, screen.WindowUIDic);
  visit("GetObjectEnum", names.GetObjectEnum, screen.GetObjectUIDic);
}

// Lies between a window of a screen and the rest of it: a touch beside the window closes it and presses nothing else.
class WindowWall : public Widget {
 public:
  void Draw(Painter& painter, const Rect&) override { painter.Fill(painter.Seen(), {0x0c, 0x09, 0x26, 120}); }
};

void RemoveWall(const Object& window) {
  const int below = window.SiblingIndex() - 1;
  Object* wall = below < 0 ? nullptr : &window.Parent()->Child(static_cast<size_t>(below));
  if (!wall || !wall->Get<WindowWall>()) return;
  wall->SetActive(false);
  wall->Destroy();
}

void AddWall(Object& screen, const Action& close) {
  UIRect& wall = UIRect::AddChild(screen, "Back_Wall");
  wall.TakesPointer = true;
  wall.Rules.IsAnchored = wall.Rules.IsBleeding = true;
  wall.Rules.Horizontal = wall.Rules.Vertical = Align::Stretch;
  wall.GetObject().Add<WindowWall>();
  Button& beside = wall.GetObject().Add<Button>();
  beside.Sound = "none";
  beside.Click.Add(close);
}

// Puts a window on top of its screen, and a wall right below it. A window that takes the place of the main one needs no
// wall: beside it lies the main menu.
void Raise(Object& window, const Action& close) {
  if (!window.Parent()) return;
  Object& screen = *window.Parent();
  if (window.IsActive()) RemoveWall(window);
  if (!UIRect::Of(window)->Rules.IsWindow) AddWall(screen, close);
  window.SetSiblingIndex(static_cast<int>(screen.ChildCount()) - 1);
}

}  // namespace

void UIBase::TellUnknown(std::string_view name) const {
  throw std::out_of_range(NameOf(*this) + " has no \"" + std::string(name) + '"');
}

void UIBase::OnEnable() {
  if (!MasterCanvas) MasterCanvas = GetObject().Get<Canvas>();
  if (MasterCanvas) MasterCanvas->Enabled = true;
  IsOpen = true;
}

void UIBase::OnDisable() {
  if (MasterCanvas) MasterCanvas->Enabled = false;
  IsOpen = false;
}

void UIBase::ShowScreen(const Action& close) {
  GetObject().SetActive(true);  // which finds its canvas
  UIManager& ui = UIManager::GetInstance();
  ui.AndroidBackButtonCloseSys->OnAddStack(close, MasterCanvas);
  ui.ScreensChanged.Run();
}

void UIBase::HideScreen(const Action& close) {
  UIManager& ui = UIManager::GetInstance();
  ui.AndroidBackButtonCloseSys->OnRemoveStack(close);
  GetObject().SetActive(false);
  ui.ScreensChanged.Run();
}

void UIBase::ShowPopup(const Action& close) {
  ShowScreen(close);
  UIPopupAnimationSystem::OnDefaultPopOpenAnimationStart(*WindowUIDic.at("Window_Main"));
  PlaySound("Sound_Ui_Open");
}

void UIBase::HidePopup(const Action& close) {
  if (!IsOpen) return;
  PlaySound("Sound_Ui_Close");
  UIManager::GetInstance().AndroidBackButtonCloseSys->OnRemoveStack(close);
  UIPopupAnimationSystem::OnDefaultPopCloseAnimation(*WindowUIDic.at("Window_Main"),
                                                     {this, [this] { GetObject().SetActive(false); }});
}

void UIBase::ShowInner(Object& window, const Action& close) {
  UIManager::GetInstance().AndroidBackButtonCloseSys->OnAddStack(close);
  Raise(window, close);
  window.SetActive(true);
  UIPopupAnimationSystem::OnDefaultPopOpenAnimationStart(window);
}

void UIBase::HideInner(Object& window, const Action& close) {
  if (!window.IsActive()) return;
  UIManager::GetInstance().AndroidBackButtonCloseSys->OnRemoveStack(close);
  RemoveWall(window);
  UIPopupAnimationSystem::OnDefaultPopCloseAnimation(window, {&window, [&window] { window.SetActive(false); }});
}

void UIBase::ManualSetAllUIDic() {
  WindowUIDic.Clear();
  ButtonUIDic.Clear();
  TextUIDic.Clear();
  ImageUIDic.Clear();
  TabContentUIDic.Clear();
  GetObjectUIDic.Clear();
  SlotContentUIDic.Clear();
  CollectFrom(GetObject());
}

void UIBase::CollectFrom(Object& object) {
  const std::string& name = object.Name;
  Keep(*this, ButtonUIDic, name, object.Get<Button>());
  if (name.starts_with("Set_")) Keep(*this, TextUIDic, name, object.Get<Text>());
  const bool isText = object.Get<Text>();  // the box behind one is no image of the screen
  if (name.starts_with("Set_") && !isText) Keep(*this, ImageUIDic, name, object.Get<Image>());
  if (name.starts_with("Window_")) Keep(*this, WindowUIDic, name, &object);
  if (name.starts_with("Tab_Content_")) Keep(*this, TabContentUIDic, name, &object);
  if (name.starts_with("Get_")) Keep(*this, GetObjectUIDic, name, &object);
  if (name.starts_with("Slot_Content_")) Keep(*this, SlotContentUIDic, name, &object);
  if (name.starts_with("Dot_")) AddDot(*this, name.substr(4), object);
  const UIRect* rect = UIRect::Of(object);
  if (&object != &GetObject() && rect && !rect->LayoutFile.empty()) return;
  for (size_t i = 0; i < object.ChildCount(); ++i) CollectFrom(object.Child(i));
}

std::vector<std::string> UIBase::MissingNames(const UINames& names) const {
  std::vector<std::string> missing;
  ForEachKind(*this, names, [&](const char* kind, const EnumNames* used, const auto& entries) {
    if (!used) return;
    for (const auto& [name, value] : *used) {
      if (!entries.Contains(name)) missing.push_back(NameOf(*this) + " has no " + kind + ' ' + std::string(name));
    }
  });
  return missing;
}

void UIBase::TellMissingNames(const UINames& names) const {
  for (const std::string& missing : MissingNames(names)) Log::Error(missing);
}

}  // namespace Tovalen
