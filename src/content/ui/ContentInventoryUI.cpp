#include "content/ui/ContentInventoryUI.h"

#include "common/ui/AlarmManager.h"
#include "common/ui/UIManager.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/tables/ContentSTO.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/scenes/SceneView.h"

namespace Tovalen {

Screen<ContentInventoryUIManager> ContentInventoryUIMgr{"ContentInventoryUI"};

namespace {

using Reasons = std::vector<std::pair<bool (*)(), DotFor>>;

Dic<std::string, Reasons>& DueBy() {
  static Dic<std::string, Reasons> questions;
  return questions;
}

Dic<std::string, std::string (*)()>& SaidBy() {
  static Dic<std::string, std::string (*)()> questions;
  return questions;
}

LiveText SignOf(std::string_view contentKey) {
  std::string (*const* say)() = SaidBy().Find(contentKey);
  return say ? LiveText::Of(*say) : LiveText();
}

// What has no screen yet stays away.
std::vector<std::string> ShownContents() {
  const auto& contents = ContentSTO::GetInstance().InfoDic;
  std::vector<std::string> keys;
  for (const auto& [key, info] : contents) {
    if (info.Is_Show && UIManager::Has(info.Screen)) keys.push_back(key);
  }
  std::ranges::stable_sort(keys, {}, [&](const std::string& key) { return contents.at(key).UI_Sort_No; });
  return keys;
}

}  // namespace

void ContentInventoryUIManager::DotWhile(std::string_view contentKey, bool (*isDue)(), DotFor what) {
  DueBy()[contentKey].emplace_back(isDue, what);
  const auto isOpenAndDue = [key = std::string(contentKey), isDue] { return LockOf(key).IsOpen() && isDue(); };
  AlarmManager::LightWhile(NewIconObjectEnum::GlobalMenu_Contents, isOpenAndDue, what);
}

std::optional<DotFor> ContentInventoryUIManager::MarkOf(std::string_view contentKey) {
  const Reasons* reasons = DueBy().Find(contentKey);
  std::optional<DotFor> mark;
  if (!reasons || !LockOf(contentKey).IsOpen()) return mark;
  for (const auto& [isDue, what] : *reasons) {
    if (mark != DotFor::Gift && isDue()) mark = what;
  }
  return mark;
}

void ContentInventoryUIManager::SayOf(std::string_view contentKey, std::string (*what)()) {
  SaidBy()[contentKey] = what;
}

Lock ContentInventoryUIManager::LockOf(std::string_view contentKey) {
  const ContentInfo* info = ContentSTO::GetInstance().InfoDic.Find(contentKey);
  return {.OpenKey = std::string(contentKey),
          .Switch = info ? ValueOf<FeatureGateEnum>(info->Feature_Gate) : std::nullopt};
}

void ContentInventorySlotUIEntity::OnUpdateUI(const std::string& contentKey) {
  const ContentInfo& info = ContentSTO::GetInstance().InfoDic.at(contentKey);
  if (const ScenePlan* scene = ContentKey.empty() ? FindScene(info.Scene) : nullptr) {
    BuildScene(*scene, ObjectOf(GetObjectEnum::Get_Scene));
  }
  ContentKey = GetObject().Name = contentKey;  // by which the guide finds it
  TextOf(TextEnum::Set_Name).SetText(GetWord::Key(info.Name_Language_Key));
  ImageOf(ImageEnum::Set_Background).SetPicture(info.Banner_Address);
  const Lock lock = ContentInventoryUIManager::LockOf(contentKey);
  const bool isOpen = lock.IsOpen();
  ObjectOf(GetObjectEnum::Get_Scene).SetActive(isOpen);
  ObjectOf(GetObjectEnum::Get_Picture_Room).SetActive(isOpen);  // the name keeps clear of it
  ObjectOf(GetObjectEnum::Get_Lock_Panel).SetActive(!isOpen);
  TextOf(TextEnum::Set_Description).SetText(isOpen ? "" : GetWord::Key(info.Desc_Language_Key));  // what it will be
  TextOf(TextEnum::Set_Lock_Level_Condition).SetText(lock.Sign());
  const LiveText sign = isOpen ? SignOf(contentKey) : LiveText();
  TextOf(TextEnum::Set_Sign).SetText(sign);
  TextOf(TextEnum::Set_Sign).GetObject().SetActive(!sign.empty());
  AlarmManager::ShowMark(ObjectOf(GetObjectEnum::Get_Dot), ContentInventoryUIManager::MarkOf(contentKey));
}

void ContentInventoryUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &ContentInventoryUIManager::OnCloseUI});
  const auto prepare = [this](ContentInventorySlotUIEntity& slot) {
    Button& button = slot.ButtonOf(ContentInventorySlotUIEntity::ButtonEnum::Content_Button);
    button.Click.Add(&slot, [this, &slot] { OnContentButton(slot.ContentKey); });
  };
  const auto fill = [](ContentInventorySlotUIEntity& slot, const std::string& key) { slot.OnUpdateUI(key); };
  first.Make("ContentInventorySlotUI", SlotContentOf(SlotContentEnum::Slot_Content_First_List), prepare, fill);
  others.Make("ContentInventorySlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Second_List), prepare, fill);
  UpdateWhileShown(GetObject(), 1, {this, [this] {  // also while one of the places lies over it
                                      first.Refresh();
                                      others.Refresh();
                                      ShowNext();
                                    }});
}

void ContentInventoryUIManager::OnOpenUI() {
  std::vector<std::string> keys = ShownContents();
  const auto second = keys.begin() + std::min<std::ptrdiff_t>(1, std::ssize(keys));
  others.Show({second, keys.end()});
  first.Show({keys.begin(), second});
  ShowNext();
  ShowScreen({this, &ContentInventoryUIManager::OnCloseUI});
}

void ContentInventoryUIManager::ShowNext() {
  std::vector<std::pair<Object*, Lock>> cards;
  for (const auto* list : {&first, &others}) {
    for (const auto* slot : list->Slots()) cards.emplace_back(&slot->GetObject(), LockOf(slot->ContentKey));
  }
  ShowWhatOpensNext(cards);
}

void ContentInventoryUIManager::OnContentButton(const std::string& contentKey) {
  if (!IsOpenOrTell(contentKey)) return;
  UIManager::GetInstance().Open(ContentSTO::GetInstance().InfoDic.at(contentKey).Screen);
}

}  // namespace Tovalen
