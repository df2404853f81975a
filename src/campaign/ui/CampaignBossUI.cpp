#include "campaign/ui/CampaignBossUI.h"

#include "campaign/Campaign.h"
#include "campaign/CampaignPlay.h"
#include "campaign/ui/CampaignMapUI.h"
#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/ui/Alert.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/tables/CampaignSTO.h"
#include "data/tables/HelpSTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "item/ItemPack.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "monster/MonsterInfo.h"
#include "stage/StageProgress.h"

namespace Tovalen {

Screen<CampaignBossUIManager> CampaignBossUIMgr{"CampaignBossUI"};

namespace {

constexpr double RefreshSeconds = 0.3;  // journey points come back
constexpr int PicturesPassing = 9;
constexpr double FirstPictureSeconds = 0.05, SlowerBy = 1.18, PrizeSeconds = 0.5;

const CampaignBossInfo& BossOf(std::string_view campaignKey) {
  return CampaignSTO::GetInstance().CampaignBossInfoDic.at(campaignKey);
}

}  // namespace

void CampaignBossUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Guide).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Campaign_Boss); });
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &CampaignBossUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Boss_Play).Click.Add(this, [this] { CampaignPlaySystem::OnEnter(SelectedCampaignKey); });
  ButtonOf(ButtonEnum::Button_Slot_Machine_Play).Click.Add(this, [this] { show.Start(); });
  ButtonOf(ButtonEnum::Button_Weapon).Click.Add(this, [this] {
    Alert::ItemInfo::Key(BossOf(SelectedCampaignKey).Enter_Need_Item_Skin_Weapon_Key);
  });
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &CampaignBossUIManager::OnRefreshPrices});
}

void CampaignBossUIManager::OnOpenUI(const std::string& campaignKey) {
  if (CampaignCheckSystem::IsLevelMax(campaignKey)) return;
  SelectedCampaignKey = campaignKey;
  drawn = {};
  OnRefreshUI();
  ShowPopup({this, &CampaignBossUIManager::OnCloseUI});
}

void CampaignBossUIManager::OnCloseUI() {
  show.Cancel();
  HidePopup({this, &CampaignBossUIManager::OnCloseUI});
}

void CampaignBossUIManager::OnRefreshUI() {
  const std::string& key = SelectedCampaignKey;
  const CampaignBossInfo& boss = BossOf(key);
  const bool isLetIn = CampaignBossSystem::IsHaveWeaponSkin(key);
  const int level = CampaignRecordSystem::GetCampaignLevel(key);
  TextOf(TextEnum::Set_Boss_Title).SetText(CampaignInfoSystem::GetCampaignName(key));
  TextOf(TextEnum::Set_Boss_Desc)
      .SetText(GetWord::Key(CampaignInfoSystem::GetCampaignInfo(key).Description_Language_Key));
  ObjectOf(GetObjectEnum::Get_Boss_Avatar).Get<FighterView>()->Picture =
      MonsterSpawnPackInfoSystem::GetSpawnPackFirstMonsterProfileSprite(boss.Boss_Spawn_Key);

  ObjectOf(GetObjectEnum::Get_Boss_Play_Layer).SetActive(isLetIn);
  TextOf(TextEnum::Set_Boss_Recommend_Stage_Level)
      .SetText(GetWord::Key("Lang_Campaign_Boss_UI_Recommend_N",
                            {StageInfoSystem::GetStageWorldNameAndStageLevel(boss.Stage_Level)}));

  ObjectOf(GetObjectEnum::Get_Slot_Machine_Play_Layer).SetActive(!isLetIn);
  ImageOf(ImageEnum::Set_Power_Slider).Fill = static_cast<float>(level) / static_cast<float>(boss.Enter_Max_Level);
  TextOf(TextEnum::Set_Power_Amount).SetText(std::to_string(level) + "/" + std::to_string(boss.Enter_Max_Level));
  ImageOf(ImageEnum::Set_Enter_Skin_Weapon_Item_Icon)
      .SetPicture(GetSprite::ItemIcon(boss.Enter_Need_Item_Skin_Weapon_Key));
  ImageOf(ImageEnum::Set_Prize)
      .SetPicture(GetSprite::ItemIcon(drawn.empty() ? std::string(boss.Enter_Need_Item_Skin_Weapon_Key)
                                                    : drawn.begin()->ItemKey));
  OnRefreshPrices();
}

void CampaignBossUIManager::OnRefreshPrices() {
  for (const ButtonEnum play : {ButtonEnum::Button_Boss_Play, ButtonEnum::Button_Slot_Machine_Play}) {
    ShowJourneyPrice(ButtonOf(play).GetObject(), SelectedCampaignKey);
  }
}

bool CampaignBossUIManager::Play(ItemAmounts& won) {
  if (!CampaignBossSystem::OnSpin(SelectedCampaignKey, won)) return false;
  drawn = won;
  return true;
}

// The pictures pass more and more slowly, and the last one stays.
Routine CampaignBossUIManager::Turn() {
  Image& window = ImageOf(ImageEnum::Set_Prize);
  PlaySound("Sound_Event_Slot_Machine");
  double seconds = FirstPictureSeconds;
  int passed = 0;
  for (const auto& [key, prize] : CampaignSTO::GetInstance().CampaignBossRewardInfoDic) {
    if (++passed > PicturesPassing) break;
    window.SetPicture(GetSprite::ItemIcon(ItemPackSystem::GetFirstItemData(prize.Reward_Item_Pack_Key).ItemKey));
    co_await RealSeconds(seconds);
    seconds *= SlowerBy;
  }
  window.SetPicture(GetSprite::ItemIcon(drawn.begin()->ItemKey));
  Tween::Punch(window.GetObject(), {0.3f, 0.3f, 0}, PrizeSeconds, 2, 0.5f);
  co_await RealSeconds(PrizeSeconds);
}

}  // namespace Tovalen
