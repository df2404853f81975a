#include "gacha/ui/GachaLevelRewardUI.h"

#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/tables/ItemGachaSTO.h"
#include "engine/ui/Widgets.h"
#include "gacha/Gacha.h"
#include "item/ItemPack.h"
#include "item/ui/ItemUseInfoPopupUI.h"

namespace Tovalen {

Screen<GachaLevelRewardUIManager> GachaLevelRewardUIMgr{"GachaLevelRewardUI"};

void GachaLevelRewardSlot::OnUpdateUI(const ClaimStep& level) {
  LevelKey = level.Key;
  const ItemGachaLevelInfo& row = ItemGachaSTO::GetInstance().GachaLevelInfoDic.at(level.Key);
  const ClaimState state = Claim::StateOf(GachaLevelRewardSystem::Claims(row.Gacha_Info_Key), level);
  const bool isClaimed = state == ClaimState::Claimed;
  TextOf(TextEnum::Set_Clear_Level).SetText(GetWord::Key("Lang_Default_UI_Level_N", {std::to_string(row.Level)}));
  TextOf(TextEnum::Set_Claim)
      .SetText(GetWord::Key(isClaimed ? "Lang_Gacha_Level_Reward_UI_Claimed" : "Lang_Gacha_Level_Reward_UI_Claim"));
  Button& claim = ButtonOf(ButtonEnum::Button_Claim);
  claim.Interactable = !isClaimed;
  claim.SetStyle(state == ClaimState::Possible ? "green" : "off");  // a press tells what is missing

  const std::vector<ItemInventoryData> reward = ItemPackSystem::GetItemPackList(row.Reward_Item_Pack_Key);
  for (size_t i = 0; i < 3; ++i) {
    Object& slot = *GetObject().Find("Slot_Item_" + std::to_string(i + 1));
    slot.SetActive(i < reward.size());
    if (i >= reward.size()) continue;
    Kit::Item item = Kit::ItemOf(reward[i].ItemKey, reward[i].Amount);
    item.IsClaimed = isClaimed;
    Kit::Fill(slot, item);
    Alert::ItemInfo::WhenPressed(slot, reward[i].ItemKey);
  }
}

void GachaLevelRewardUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Back_Close).Click.Add({this, &GachaLevelRewardUIManager::OnCloseUI});
  slots.Make(
      "GachaLevelRewardSlot", SlotContentOf(SlotContentEnum::Slot_Content_Level_Reward),
      [this](GachaLevelRewardSlot& slot) {
        Button& claim = slot.ButtonOf(GachaLevelRewardSlot::ButtonEnum::Button_Claim);
        claim.Click.Add(this, [this, &slot] {
          if (GachaLevelRewardSystem::OnClaim(slot.LevelKey)) OnRefreshUI();
        });
      },
      [](GachaLevelRewardSlot& slot, const ClaimStep& level) { slot.OnUpdateUI(level); });
}

void GachaLevelRewardUIManager::OnOpenUI(const std::string& gachaKey) {
  currentGachaKey = gachaKey;
  OnRefreshUI();
  ShowPopup({this, &GachaLevelRewardUIManager::OnCloseUI});
}

Object* GachaLevelRewardUIManager::FindNextPress() const {
  if (!GachaLevelRewardSystem::IsLevelRewardRemainEvenOne(currentGachaKey)) return nullptr;
  return &slots.Slots().front()->ButtonOf(GachaLevelRewardSlot::ButtonEnum::Button_Claim).GetObject();
}

void GachaLevelRewardUIManager::OnRefreshUI() {
  slots.Show(GachaLevelRewardSystem::GetRewardList(currentGachaKey));
  ObjectOf(GetObjectEnum::Get_Scroll_View).Get<ScrollView>()->SetVerticalPosition(1);
}

}  // namespace Tovalen
