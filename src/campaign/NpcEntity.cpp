#include "campaign/NpcEntity.h"

#include "campaign/Campaign.h"
#include "campaign/Npcs.h"
#include "campaign/Relations.h"
#include "campaign/Towns.h"
#include "campaign/ui/NpcInteractionUI.h"
#include "common/PoolManager.h"
#include "common/words/GetWord.h"
#include "data/tables/CampaignSTO.h"
#include "data/tables/NpcSTO.h"
#include "engine/Random.h"
#include "world/ObjectEntity.h"

namespace Tovalen {
namespace {

float Between(float from, float to) {
  return static_cast<float>(Random::Shared().Range(double{from}, double{to}));
}

}  // namespace

void NpcEntity::OnInit(const NpcMapPlaceRowData& row) {
  place = &row;
  NpcKey = row.Npc_Key;
  const NpcInfo& info = CampaignNpcInfoSystem::GetNpcInfo(NpcKey);
  GetObject().Name = NpcKey;
  OnCome(info.Profile_Address, {row.Position_X, row.Position_Y}, row.Npc_Size);
  LookAt(row.Position_X + (row.Default_Direction_Type == NpcDefaultDirectionEnum::Right ? 1.f : -1.f));
  acts = NpcSTO::GetInstance().NpcActPatternDic.Find(info.Pattern_Key);
  nextAct = 0;
}

void NpcEntity::OnGreet() {
  Say(CampaignNpcInfoSystem::GetGreeting(NpcKey));
}

void NpcEntity::OnTap() {
  if (!NpcCommandSystem::GetCommandList(NpcKey).empty()) return NpcInteractionUIMgr->OnOpenUI(NpcKey);
  CampaignRelationSystem::OnVisit(NpcKey);
  OnGreet();
}

std::string NpcEntity::GetName() const {
  return GetWord::Key(CampaignNpcInfoSystem::GetNpcInfo(NpcKey).Name_Language_Key);
}

std::string NpcEntity::GetSign() const {
  const std::string quest = CampaignNpcInfoSystem::GetPlayNpcQuestKeyOrDefault(NpcKey);
  const bool isNew = !quest.empty() && !CampaignNpcCheckSystem::IsPlayingQuest(quest);
  return isNew ? "❗" : CampaignNpcCheckSystem::IsThanksDue(NpcKey) ? "🎁" : "";
}

std::optional<TownPerson::Stroll> NpcEntity::GetNextStroll() {
  if (!acts) return std::nullopt;
  const NpcActPatternRowData& act = (*acts)[nextAct];
  const int any = Random::Shared().Range(0, static_cast<int>(acts->size()));
  nextAct = static_cast<size_t>(act.Next_Index > 0 ? act.Next_Index - 1 : any);
  return Stroll{.To = {place->Position_X + Between(act.Area_Low.X, act.Area_High.X),
                       place->Position_Y + Between(act.Area_Low.Y, act.Area_High.Y)},
                .StaySeconds = Between(act.Stay_Seconds_Start, act.Stay_Seconds_End)};
}

void NpcSpawnSystem::OnTown() {
  const std::string& town = TownSystem::GetTown();
  OnSpawn(town.empty() ? "" : CampaignInfoSystem::GetCampaignInfo(town).Map_Key);
}

void NpcSpawnSystem::OnSpawn(std::string_view mapKey) {
  TownPerson::OnAllGo();
  NpcInteractionUIMgr->OnCloseUI();
  const auto* places = NpcSTO::GetInstance().NpcMapPlaceDic.Find(mapKey);
  if (!places) return;
  TownPerson::OnAllCome();
  for (const NpcMapPlaceRowData& place : *places) {
    PoolManager::GetInstance().GetPrefab("Npc")->Get<NpcEntity>()->OnInit(place);
  }
}

}  // namespace Tovalen
