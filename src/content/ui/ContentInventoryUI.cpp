#include "content/ui/ContentInventoryUI.h"

#include "common/open/Lock.h"
#include "common/open/OpenManager.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/UIManager.h"
#include "common/words/GetWord.h"
#include "data/tables/ContentSTO.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

Screen<ContentInventoryUIManager> ContentInventoryUIMgr{"ContentInventoryUI"};

namespace {

Dic<std::string, bool (*)()>& DueBy() {
  static Dic<std::string, bool (*)()> questions;
  return questions;
}

// What has no screen yet stays away.
std::vector<std::string> ShownContents() {
  const auto& contents = ContentSTO::GetInstance().InfoDic;
  std::vector<std::string> keys;
  for (const auto& [key, info] : contents) {
    if (info.Is_Show && UIManager::GetInstance().Find(info.Screen)) keys.push_back(key);
  }
  std::ranges::stable_sort(keys, {}, [&](const std::string& key) { return contents.at(key).UI_Sort_No; });
  return keys;
}

}  // namespace

void ContentInventoryUIManager::DotWhile(std::string_view contentKey, bool (*isDue)(), DotFor what) {
  DueBy()[contentKey] = isDue;
  AlarmManager::LightWhile(
      NewIconObjectEnum::GlobalMenu_Contents, [key = std::string(contentKey)] { return IsDue(key); }, what);
}

bool ContentInventoryUIManager::IsDue(std::string_view contentKey) {
  bool (*const* isDue)() = DueBy().Find(contentKey);
  return isDue && OpenCheckSystem::IsContentOpen(contentKey) && (*isDue)();
}

bool ContentInventoryUIManager::IsOpenOrTell(std::string_view contentKey) {
  return Lock{.OpenKey = std::string(contentKey)}.IsOpenOrTell();
}

void ContentInventorySlotUIEntity::OnUpdateUI(const std::string& contentKey) {
  const ContentInfo& info = ContentSTO::GetInstance().InfoDic.at(contentKey);
  ContentKey = GetObject().Name = contentKey;  // by which the guide finds it
  TextOf(TextEnum::Set_Name).SetText(GetWord::Key(info.Name_Language_Key));
  TextOf(TextEnum::Set_Description).SetText(GetWord::Key(info.Desc_Language_Key));
  ImageOf(ImageEnum::Set_Background).SetPicture(info.Banner_Address);
  const Lock lock{.OpenKey = contentKey};
  const bool isOpen = lock.IsOpen();
  ObjectOf(GetObjectEnum::Get_Lock_Panel).SetActive(!isOpen);
  Text& condition = TextOf(TextEnum::Set_Lock_Level_Condition);
  condition.GetObject().SetActive(!isOpen);
  condition.SetText(lock.Sign());
  ImageOf(ImageEnum::Set_Background).Tint = isOpen ? Color{} : Color{0x7d, 0x86, 0xb8};
  ObjectOf(GetObjectEnum::Get_Dot).SetActive(ContentInventoryUIManager::IsDue(contentKey));
}

void ContentInventoryUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &ContentInventoryUIManager::OnCloseUI});
  contents.Make(
      "ContentInventorySlotUI", SlotContentOf(SlotContentEnum::Slot_Content_First_List),
      [this](ContentInventorySlotUIEntity& slot) {
        Button& button = slot.ButtonOf(ContentInventorySlotUIEntity::ButtonEnum::Content_Button);
        button.Click.Add({&slot, [this, &slot] { OnContentButton(slot.ContentKey); }});
      },
      [](ContentInventorySlotUIEntity& slot, const std::string& key) { slot.OnUpdateUI(key); });
}

void ContentInventoryUIManager::OnOpenUI() {
  contents.Show(ShownContents());
  ShowScreen({this, &ContentInventoryUIManager::OnCloseUI});
}

void ContentInventoryUIManager::OnContentButton(const std::string& contentKey) {
  if (!IsOpenOrTell(contentKey)) return;
  UIManager::GetInstance().Open(ContentSTO::GetInstance().InfoDic.at(contentKey).Screen);
}

}  // namespace Tovalen
