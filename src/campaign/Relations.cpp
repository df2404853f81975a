#include "campaign/Relations.h"

#include "campaign/Npcs.h"
#include "common/Period.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/tables/CampaignSTO.h"
#include "data/tables/NpcSTO.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "item/ui/ItemToasts.h"
#include "save/ClientSave.h"

namespace Tovalen {
namespace {

RelationPlayRowData& Data(std::string_view npcKey) {
  return GetData::PlayerContentData().CampaignPlayUseData.RelationDic[npcKey];
}

const std::vector<CampaignRelationInfo>& AllHearts() {
  return CampaignSTO::GetInstance().CampaignRelationInfoList;
}

}  // namespace

int CampaignRelationSystem::GetHearts(std::string_view npcKey) {
  const int64_t exp = Data(npcKey).TotalExp;
  return static_cast<int>(
      std::ranges::count_if(AllHearts(), [exp](const CampaignRelationInfo& heart) { return exp >= heart.Need_Exp; }));
}

int CampaignRelationSystem::GetMaxHearts() {
  return static_cast<int>(AllHearts().size());
}

void CampaignRelationSystem::OnVisit(std::string_view npcKey) {
  if (Period::Day.Begin(Data(npcKey).VisitDateInt)) {
    OnHelp(npcKey, CampaignSTO::GetInstance().CampaignRelationSettingData.Visit_Exp);
  }
}

void CampaignRelationSystem::OnHelp(std::string_view npcKey, int exp, const ItemAmounts& earned) {
  const int before = GetHearts(npcKey);
  Data(npcKey).TotalExp += exp;
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();  // a touch on the field presses no button
  if (GetHearts(npcKey) == before) return Alert::ItemGet::ToastPop(earned);
  std::vector<std::string> packs;
  for (int heart = before; heart < GetHearts(npcKey); ++heart) {
    packs.push_back(AllHearts()[static_cast<size_t>(heart)].Reward_Pack_Key);
  }
  const ItemAmounts gifts = ItemPackSystem::GetItemPackList(packs);
  ItemTransaction{.Gains = gifts, .Toast = GainToast::None}.Run();
  ItemAmounts all = earned;
  for (const ItemInventoryStruct& gift : gifts) all.Add(gift.ItemKey, gift.Amount);
  const std::string& name = CampaignNpcInfoSystem::GetNpcInfo(npcKey).Name_Language_Key;
  Alert::ItemGet::ToastPop(all, GetWord::Key("Lang_Npc_Interaction_UI_Friend", {GetWord::Key(name)}), "Icon_Heart");
}

}  // namespace Tovalen
