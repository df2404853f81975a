#include "data/tables/CampaignSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(CampaignSTO)

void CampaignSTO::OnCheck(TableCheck& check) const {
  std::set<std::string_view> withGoods;
  for (const CampaignDungeonRewardData& row : CampaignDungeonRewardDataList) withGoods.insert(row.Campaign_Group_Key);
  for (const auto& [key, point] : CampaignInfoDic) {
    const CampaignPointEnum type = point.Campaign_Point_Type;
    const auto expect = [&](bool isTrue, std::string_view column, std::string_view what) {
      check.Expect(isTrue, {"CampaignInfoDic", key, column}, what);
    };
    const bool isFree = type == CampaignPointEnum::Town || type == CampaignPointEnum::BattleField;
    expect(isFree || point.Play_Need_Point_Amount > 0, "Play_Need_Point_Amount", "who fights pays at least one point");
    expect(type == CampaignPointEnum::Puzzle || !point.Map_Key.empty(), "Map_Key",
           "the hero needs a ground to stand on");
    expect(type != CampaignPointEnum::Dungeon || (CampaignDungeonInfoDic.Find(key) && withGoods.contains(key)),
           "Campaign_Point_Type", "it lacks its row in CampaignDungeonInfoDic, or its goods");
    expect(type != CampaignPointEnum::Tower || CampaignTowerInfoDic.Find(key), "Campaign_Point_Type",
           "it lacks its row in CampaignTowerInfoDic");
    expect(type != CampaignPointEnum::Boss || CampaignBossInfoDic.Find(key), "Campaign_Point_Type",
           "it lacks its row in CampaignBossInfoDic");
    expect(type != CampaignPointEnum::Puzzle || CampaignPuzzleInfoDic.Find(key), "Campaign_Point_Type",
           "it lacks its row in CampaignPuzzleInfoDic");
    expect(type != CampaignPointEnum::BattleField || (CampaignBattleFieldInfoDic.Find(key) && withGoods.contains(key)),
           "Campaign_Point_Type", "it lacks its row in CampaignBattleFieldInfoDic, or its goods");
  }
}

}  // namespace Tovalen
