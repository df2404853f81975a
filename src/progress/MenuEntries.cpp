#include "progress/MenuEntries.h"

#include "common/CustomLog.h"
#include "common/sound/SoundManager.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/scenes/SceneView.h"

namespace Tovalen {

namespace {

constexpr double RefreshSeconds = 1;

// What a published table leaves out is locked, and shown nowhere.
const MainMenuInfo& InfoOf(std::string_view key) {
  static const MainMenuInfo none{.Screen = "None", .Is_Hidden_By_Default = true};
  const MainMenuInfo* info = MainMenuSTO::GetInstance().MainMenuInfoDic.Find(key);
  return info ? *info : none;
}

}  // namespace

void MenuEntrySystem::ShowWhile(std::string_view key, Question isShown) {
  shownWhile[std::string(key)] = isShown;
}

void MenuEntrySystem::DotWhile(std::string_view key, Question isDue, DotFor what) {
  const NewIconObjectEnum dot = InfoOf(key).Dot;
  if (dot == NewIconObjectEnum::None) return CustomLog::ErrorStop("MainMenuSTO names no dot for " + std::string(key));
  AlarmManager::LightWhile(dot, isDue, what);
}

void MenuEntrySystem::OpenBy(std::string_view key, void (*open)()) {
  openBy[std::string(key)] = open;
}

void MenuEntrySystem::SignsBy(std::string_view key, LiveText (*signs)()) {
  signsBy[std::string(key)] = signs;
}

LiveText MenuEntrySystem::CaptionOf(std::string_view key) {
  return GetWord::Key(InfoOf(key).Name_Language_Key);
}

LiveText MenuEntrySystem::SignsOf(std::string_view key) {
  LiveText (*const* signs)() = signsBy.Find(key);
  return signs ? (*signs)() : LiveText();
}

bool MenuEntrySystem::IsShown(std::string_view key) {
  const Question* isShown = shownWhile.Find(key);
  return isShown ? (*isShown)() : !InfoOf(key).Is_Hidden_By_Default;
}

std::optional<DotFor> MenuEntrySystem::MarkOf(std::string_view key) {
  return LockOf(key).IsOpen() ? AlarmManager::ShownFor(InfoOf(key).Dot) : std::nullopt;
}

std::optional<DotFor> MenuEntrySystem::MarkOf(MainMenuShowEnum place) {
  std::optional<DotFor> mark;
  for (const auto& [key, row] : MainMenuSTO::GetInstance().MainMenuInfoDic) {
    const bool isIn = row.Show_Type == place && IsShown(key);
    if (const auto here = isIn ? MarkOf(key) : std::nullopt; here && mark != DotFor::Gift) mark = here;
  }
  return mark;
}

void MenuEntrySystem::LightWithAnyOf(MainMenuShowEnum place, NewIconObjectEnum dot,
                                     const std::set<NewIconObjectEnum>& toldElsewhere) {
  for (const auto& [key, row] : MainMenuSTO::GetInstance().MainMenuInfoDic) {
    if (row.Show_Type != place || row.Dot == NewIconObjectEnum::None || toldElsewhere.contains(row.Dot)) continue;
    for (const DotFor what : {DotFor::Gift, DotFor::Chance}) {
      AlarmManager::LightWhile(
          dot, [key, what] { return IsShown(key) && MarkOf(key) == what; }, what);
    }
  }
}

bool MenuEntrySystem::IsOpen(std::string_view key) {
  const UIBase* screen = UIManager::GetInstance().Find(InfoOf(key).Screen);
  return screen && screen->IsOpenUI();
}

Lock MenuEntrySystem::LockOf(std::string_view key) {
  const MainMenuInfo& entry = InfoOf(key);
  return {.OpenKey = entry.Open_Key, .Switch = ValueOf<FeatureGateEnum>(entry.Feature_Gate), .Screen = entry.Screen};
}

void MenuEntrySystem::OnGo(std::string_view key, std::string_view tab) {
  const MainMenuInfo& entry = InfoOf(key);
  if (!LockOf(key).IsOpenOrTell()) return;
  AlarmManager::OnTouch(entry.Dot);
  ScreenInput::Get().TakeDoubleTap();
  const UIManager& ui = UIManager::GetInstance();
  void (*const* open)() = openBy.Find(key);
  const bool wasOpen = !open && IsOpen(key);
  const bool isInMenu = entry.Show_Type == MainMenuShowEnum::Menu || entry.Show_Type == MainMenuShowEnum::Tool;
  if (!isInMenu) ui.AndroidBackButtonCloseSys->OnCloseAll();
  if (wasOpen) return;
  open ? (*open)() : ui.Open(entry.Screen, tab);
}

void MenuEntryUIEntity::OnUpdateUI(const std::string& menuKey) {
  const bool isNew = key != menuKey;
  if (isNew) {
    key = menuKey;
    entry = &InfoOf(key);
    lock = MenuEntrySystem::LockOf(key);
    signs = GetObject().Find("Set_Signs");
    GetObject().Name = menuKey;  // by which the guide and tests find it
    ButtonOf(ButtonEnum::Button_Go).Click.Replace({this, &MenuEntryUIEntity::OnGoButtonClick});
    ImageOf(ImageEnum::Set_Icon).SetPicture(entry->Icon_Address);
    ShowPostcard(entry->Scene);
    TextOf(TextEnum::Set_Name).SetText(MenuEntrySystem::CaptionOf(key));
  }
  if (signs) signs->Get<Text>()->SetText(MenuEntrySystem::SignsOf(key));
  Looks looks{!lock.IsOpen(), MenuEntrySystem::IsOpen(key), SoundGlobalPlaySystem::IsChiming()};
  if (!looks.IsLocked) looks.Mark = AlarmManager::ShownFor(entry->Dot);
  if (isNew || looks != shown) Show(looks);
}

void MenuEntryUIEntity::Show(const Looks& looks) {
  shown = looks;
  const auto& [isLocked, isOpen, isChiming, mark] = shown;
  ButtonOf(ButtonEnum::Button_Go).Sound = isLocked || isOpen || !isChiming ? "" : std::string(entry->Open_Sound);
  if (postcard) {  // locked is asleep: night, and a dark shape
    ImageOf(ImageEnum::Set_Icon).GetObject().SetActive(isLocked || entry->Scene.empty());
    ImageOf(ImageEnum::Set_Icon).Dark = isLocked;
    postcard->SetActive(!isLocked);
    GetObject().Find("Set_Lock_Sign")->Get<Text>()->SetText(lock.Sign());
  } else {
    ImageOf(ImageEnum::Set_Icon).Tint = isLocked ? Color{0x7d, 0x86, 0xb8} : Color{};
  }
  if (entry->Show_Type == MainMenuShowEnum::Side || entry->Show_Type == MainMenuShowEnum::List) {  // asleep at the edge
    constexpr float small = 0.78f;
    TextOf(TextEnum::Set_Name).GetObject().SetActive(!isLocked);
    ImageOf(ImageEnum::Set_Icon).GetObject().LocalScale = Vec3{1, 1, 1} * (isLocked ? small : 1);
  }
  ObjectOf(GetObjectEnum::Get_Lock).SetActive(isLocked);
  AlarmManager::ShowMark(ObjectOf(GetObjectEnum::Get_Dot), mark);
  if (entry->Show_Type == MainMenuShowEnum::Bottom) {
    ButtonOf(ButtonEnum::Button_Go).SetStyle(isOpen ? "entry-on" : "entry");
  }
}

void MenuEntryUIEntity::ShowPostcard(const std::string& scene) {
  postcard = GetObject().Find("Get_Postcard");
  if (!postcard) return;
  postcard->DestroyChildren();
  BuildScene(*FindScene(scene.empty() ? "card_any" : scene), *postcard);
}

void MenuEntryList::Make(std::string_view slotTemplate, Object& parent, MainMenuShowEnum shownPlace) {
  place = shownPlace;
  slots.Make(slotTemplate, parent, nullptr,
             [](MenuEntryUIEntity& slot, const std::string& key) { slot.OnUpdateUI(key); });
  UpdateWhileShown(parent, RefreshSeconds, {this, &MenuEntryList::OnRefresh});
  UIManager::GetInstance().ScreensChanged.Add({this, &MenuEntryList::OnRefresh});
}

void MenuEntryList::OnRefresh() {
  std::vector<std::string> shown;
  for (const auto& [key, entry] : MainMenuSTO::GetInstance().MainMenuInfoDic) {
    if (entry.Show_Type == place && MenuEntrySystem::IsShown(key)) shown.push_back(key);
  }
  slots.Show(std::move(shown));
  if (place != MainMenuShowEnum::Menu) return;
  std::vector<std::pair<Object*, Lock>> cards;
  for (size_t i = 0; i < slots.Rows().size(); ++i) {
    cards.emplace_back(&slots.Slots()[i]->GetObject(), MenuEntrySystem::LockOf(slots.Rows()[i]));
  }
  ShowWhatOpensNext(cards);
}

}  // namespace Tovalen
