#include "campaign/Towns.h"

#include "campaign/Campaign.h"
#include "common/GetChance.h"
#include "common/hub/UpdateManager.h"
#include "common/ui/Alert.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "data/DataManager.h"
#include "data/records/CampaignRecords.h"
#include "data/tables/CampaignSTO.h"
#include "item/ItemTransaction.h"
#include "stage/BattleSteps.h"
#include "stage/MainStage.h"
#include "stage/StageManager.h"
#include "stage/StageMode.h"
#include "stage/StageStart.h"
#include "world/ui/WorldEffectUI.h"

namespace Tovalen {
namespace {

std::string& Town() {
  return DataManager::GetInstance().CampaignContainerUseData->TownKey;
}

void OnGone() {
  Town().clear();
  UpdateManager::GetInstance().TownEvent.Run();
}

// Somebody was beaten on a battle field.
void LeaveSomething() {
  const CampaignBattleFieldInfo& field = CampaignSTO::GetInstance().CampaignBattleFieldInfoDic.at(Town());
  if (!GetChance::IsTrue(field.Find_Rate)) return;
  ItemTransaction{.Gains = CampaignInfoSystem::DrawReward(Town()), .IsDrawn = true}.Run();
}

// Behind the black wall: what was open closes there, or the field would flash up before.
Routine StartMainWorld(std::string campaignKey) {
  UIManager::GetInstance().AndroidBackButtonCloseSys->OnCloseAll();
  StageManager::GetInstance().StageStartSys->OnStart(StageEnum::MainWorld, campaignKey);
  co_return;
}

void GoTo(std::string campaignKey) {
  if (PlayedMode().IsOfPlace()) return Alert::FlowNotice::Key("Lang_Do_Not_Use_Menu");
  BattleSteps::StopBattle();  // a boss who falls meanwhile would call the next one, and the hero would stay
  const auto start = [campaignKey = std::move(campaignKey)] { return StartMainWorld(campaignKey); };
  StageManager::GetInstance().StageStartSys->OnStartStageSceneChange(start, true);
}

}  // namespace

const std::string& TownSystem::GetTown() {
  return Town();
}

bool TownSystem::IsFoughtOn(std::string_view campaignKey) {
  const CampaignPointEnum type = CampaignInfoSystem::GetCampaignInfo(campaignKey).Campaign_Point_Type;
  return type == CampaignPointEnum::Town || type == CampaignPointEnum::BattleField;
}

void TownSystem::OnEnter(std::string campaignKey) {
  if (IsFoughtOn(campaignKey) && CampaignInfoSystem::GetLock(campaignKey).IsOpenOrTell()) GoTo(std::move(campaignKey));
}

void TownSystem::OnLeave() {
  if (!GetTown().empty()) GoTo({});
}

Routine TownSystem::PlayMainWorld(std::string campaignKey) {
  if (campaignKey.empty()) return StageMainStagePlaySystem::StartMainStage();
  Town() = campaignKey;
  UpdateManager& update = UpdateManager::GetInstance();
  update.StageStopAndClearEvent.Add(&OnGone);
  const bool isField = CampaignSTO::GetInstance().CampaignBattleFieldInfoDic.Find(campaignKey);
  if (isField) update.MonsterDieEvent.Add(&LeaveSomething);
  const Routine stage =
      StageMainStagePlaySystem::StartMainStage(CampaignInfoSystem::GetCampaignInfo(campaignKey).Map_Key);
  WorldEffectUIMgr->OnOpenAllAlertWindowUI(std::string(CampaignInfoSystem::GetCampaignName(campaignKey)), 2);
  update.TownEvent.Run();
  CampaignRecordSystem::OnVisit(campaignKey);
  return stage;
}

}  // namespace Tovalen
