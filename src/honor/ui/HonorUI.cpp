#include "common/items/GetSprite.h"
#include "common/ui/GuidedUI.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "common/words/StatInfo.h"
#include "data/records/ItemRecords.h"
#include "engine/ui/Widgets.h"
#include "honor/Honor.h"
#include "item/ItemPack.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "progress/MenuEntries.h"

namespace Tovalen {
namespace {

class HonorListSlotUIEntity : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Honor_Name)

  std::string HonorKey;
};

// All honors, those that can be claimed first. One is chosen: it can be claimed, worn or taken off.
class HonorUIManager : public GuidedUI {
 public:
  WIDGETS(ButtonEnum, Button_Back_Close, Button_Equip, Button_Unequip, Button_Claim)
  WIDGETS(TextEnum, Set_Honor_Name, Set_Honor_Desc, Set_Honor_Stat, Set_Progress)
  WIDGETS(ImageEnum, Set_Progress_Gauge)
  WIDGETS(SlotContentEnum, Slot_Content_Honor_List)
  WIDGETS(GetObjectEnum, Get_Honor_Scroll_View)

  static void OnGameStart();
  void OnInit();
  void OnOpenUI();
  void OnCloseUI();
  Object* FindNextPress() const override;

 private:
  void OnRefreshUI();
  void OnRefreshChosen();
  void OnSelectHonor(const std::string& honorKey);
  void OnClaimButton();
  void OnEquipButton();
  void OnUnequipButton();
  void FillSlot(HonorListSlotUIEntity& slot, const std::string& honorKey) const;
  void FillProgress(const HonorInfoRowData& info);

  std::string selectedHonorKey;
  SlotList<HonorListSlotUIEntity, std::string> slots;
};

Screen<HonorUIManager> HonorUIMgr{"HonorUI"};

constexpr double RefreshSeconds = 3;  // kills go on, and battle power takes a while to reckon

std::vector<std::string> KeysForList() {
  std::vector<std::string> keys = HonorInfoSystem::GetAllHonorKeysSorted();
  std::ranges::stable_partition(keys, &HonorCheckSystem::IsAvailable);
  return keys;
}

// The first that can be claimed, else the one of which the least is left to do.
std::string NearestHonor() {
  const std::vector<std::string> keys = KeysForList();
  return *std::ranges::max_element(keys, {}, [](const std::string& key) {
    const HonorProgress progress = HonorCheckSystem::GetProgress(key);
    return HonorCheckSystem::IsOwned(key) ? -1 : std::min(progress.Now / progress.Goal, 1.);
  });
}

Kit::Item EmblemOf(const std::string& honorKey) {
  const HonorInfoRowData& info = HonorInfoSystem::GetHonorInfo(honorKey);
  const bool canClaim = HonorCheckSystem::IsAvailable(honorKey);
  Kit::Item item{.Picture = GetSprite::Path(info.Emblem_Resource_Address),
                 .Grade = static_cast<int>(info.Rarity_Enum) + 1,
                 .IsOwned = info.Is_Show && (canClaim || HonorCheckSystem::IsOwned(honorKey)),
                 .CanClaim = canClaim};
  if (HonorRecordSystem::GetEquippedHonorKey() == honorKey) {
    item.Badge = Kit::WornBadge;
  }
  return item;
}

Color ColorOf(const HonorInfoRowData& info) {
  const HonorColorInfoRowData* color = HonorSTO::GetInstance().HonorColorInfoDic.Find(info.Color_Palette_Key);
  return color ? Color::Parse(color->Text_Color_Hex) : Color();
}

std::string GoalText(const HonorInfoRowData& info) {
  if (info.Category_Enum == HonorCategoryEnum::BattlePower) {
    return GetWord::ShortNumberNoDot(std::pow(10, info.Target_Goal_Count));
  }
  return std::to_string(info.Target_Goal_Count);
}

LiveText DescriptionOf(const HonorInfoRowData& info) {
  if (!info.Is_Show) return GetWord::Key("Lang_Honor_UI_Not_Open");
  return GetWord::Key(info.Desc_Lang_Key, {GoalText(info)});
}

void HonorUIManager::OnGameStart() {
  MenuEntrySystem::DotWhile("Button_Honor", &HonorCheckSystem::HasAvailableHonor, DotFor::Gift);
}

void HonorUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Back_Close).Click.Add({this, &HonorUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Claim).Click.Add({this, &HonorUIManager::OnClaimButton});
  ButtonOf(ButtonEnum::Button_Equip).Click.Add({this, &HonorUIManager::OnEquipButton});
  ButtonOf(ButtonEnum::Button_Unequip).Click.Add({this, &HonorUIManager::OnUnequipButton});
  slots.Make(
      "HonorSlot", SlotContentOf(SlotContentEnum::Slot_Content_Honor_List),
      [this](HonorListSlotUIEntity& slot) {
        Button& button = *slot.GetObject().Find("Item_Button")->Get<Button>();
        button.Click.Add(this, [this, &slot] { OnSelectHonor(slot.HonorKey); });
      },
      [this](HonorListSlotUIEntity& slot, const std::string& honorKey) { FillSlot(slot, honorKey); });
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &HonorUIManager::OnRefreshUI});
}

void HonorUIManager::OnOpenUI() {
  const std::string worn = HonorRecordSystem::GetEquippedHonorKey();
  OnSelectHonor(worn.empty() || HonorCheckSystem::HasAvailableHonor() ? NearestHonor() : worn);
  ObjectOf(GetObjectEnum::Get_Honor_Scroll_View).Get<ScrollView>()->SetVerticalPosition(1);
  ShowScreen({this, &HonorUIManager::OnCloseUI});
}

void HonorUIManager::OnCloseUI() {
  HideScreen({this, &HonorUIManager::OnCloseUI});
}

Object* HonorUIManager::FindNextPress() const {
  const Button& claim = ButtonOf(ButtonEnum::Button_Claim);
  if (claim.CanBePressed()) return &claim.GetObject();
  const HonorListSlotUIEntity& first = *slots.Slots().front();  // those that can be claimed
  return HonorCheckSystem::IsAvailable(first.HonorKey) ? first.GetObject().Find("Item_Button") : nullptr;
}

void HonorUIManager::OnSelectHonor(const std::string& honorKey) {
  selectedHonorKey = honorKey;
  HonorRecordSystem::MarkAsRead(honorKey);
  OnRefreshUI();
}

void HonorUIManager::OnRefreshUI() {
  slots.Show(KeysForList());
  OnRefreshChosen();
}

void HonorUIManager::OnRefreshChosen() {
  const std::string& key = selectedHonorKey;
  const HonorInfoRowData& info = HonorInfoSystem::GetHonorInfo(key);
  Kit::Item emblem = EmblemOf(key);
  const bool canClaim = std::exchange(emblem.CanClaim, false);
  Kit::Fill(*GetObject().Find("Slot_Chosen"), emblem);
  Text& name = TextOf(TextEnum::Set_Honor_Name);
  name.SetText(GetWord::Key(info.Name_Lang_Key));
  name.SetColor(ColorOf(info));
  TextOf(TextEnum::Set_Honor_Desc).SetText(DescriptionOf(info));
  TextOf(TextEnum::Set_Honor_Stat)
      .SetText(StatInfoSystem::GetStatEffectTextFromFirstStatAndNoCalculation(info.Stat_Key));
  FillProgress(info);

  const bool isOwned = HonorCheckSystem::IsOwned(key), isWorn = HonorRecordSystem::GetEquippedHonorKey() == key;
  const ItemInventoryData reward = ItemPackSystem::GetFirstItemData(info.Reward_Pack_Key);
  Object& rewardSlot = *GetObject().Find("Slot_Reward");
  rewardSlot.SetActive(!reward.ItemKey.empty());
  Kit::Item gift = Kit::ItemOf(reward.ItemKey, reward.Amount);
  gift.IsClaimed = isOwned;
  Kit::Fill(rewardSlot, gift);
  Alert::ItemInfo::WhenPressed(rewardSlot, reward.ItemKey);
  ButtonOf(ButtonEnum::Button_Claim).GetObject().SetActive(!isOwned);
  ButtonOf(ButtonEnum::Button_Claim).Interactable = canClaim;
  ButtonOf(ButtonEnum::Button_Equip).GetObject().SetActive(isOwned && !isWorn);
  ButtonOf(ButtonEnum::Button_Unequip).GetObject().SetActive(isWorn);
}

void HonorUIManager::FillProgress(const HonorInfoRowData& info) {
  const HonorProgress progress = HonorCheckSystem::GetProgress(selectedHonorKey);
  const bool isDone = HonorCheckSystem::IsOwned(selectedHonorKey) || progress.Now >= progress.Goal;
  const double now = isDone ? progress.Goal : std::max(progress.Now, 0.);
  Image& gauge = ImageOf(ImageEnum::Set_Progress_Gauge);
  gauge.Fill = static_cast<float>(now / std::max(progress.Goal, 1.));
  gauge.SetBox(isDone ? "bar-green" : "bar-gold");
  gauge.GetObject().SetActive(info.Is_Show);
  TextOf(TextEnum::Set_Progress)
      .SetText(GetWord::ShortNumberNoDot(now) + " / " + GetWord::ShortNumberNoDot(progress.Goal));
}

void HonorUIManager::FillSlot(HonorListSlotUIEntity& slot, const std::string& honorKey) const {
  slot.HonorKey = honorKey;
  Kit::Item emblem = EmblemOf(honorKey);
  emblem.IsChosen = honorKey == selectedHonorKey;
  Kit::Fill(*slot.GetObject().Find("Slot_Item"), emblem);
  const HonorInfoRowData& info = HonorInfoSystem::GetHonorInfo(honorKey);
  Text& name = slot.TextOf(HonorListSlotUIEntity::TextEnum::Set_Honor_Name);
  name.SetText(GetWord::Key(info.Name_Lang_Key));
  name.SetColor(ColorOf(info));
}

void HonorUIManager::OnClaimButton() {
  if (HonorClaimSystem::OnClaim(selectedHonorKey)) OnSelectHonor(selectedHonorKey);
}

void HonorUIManager::OnEquipButton() {
  if (HonorRecordSystem::EquipHonor(selectedHonorKey)) OnRefreshUI();
}

void HonorUIManager::OnUnequipButton() {
  if (HonorRecordSystem::UnequipHonor()) OnRefreshUI();
}

}  // namespace
}  // namespace Tovalen
