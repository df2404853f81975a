#include "data/PlayerFixture.h"
#include "data/tables/CheckTables.h"
#include "data/tables/EquipmentSTO.h"
#include "data/tables/ItemGachaSTO.h"
#include "data/tables/ItemSTO.h"
#include "data/tables/LanguageSTO.h"
#include "data/tables/StageSTO.h"

namespace Tovalen {
namespace {

TEST(Tables, OfTheGameFitTogether) {
  for (const std::string& fault : CheckTables()) ADD_FAILURE() << fault;
}

TEST(Tables, AreReadOnceAndBuildWhatFollowsFromTheirRows) {
  EXPECT_EQ(&ItemSTO::GetInstance(), &ItemSTO::GetInstance());
  OwnTables tables;
  tables.Write("ItemSTO.json", R"({
    "ItemPackList": [{"Pack_Key": "A", "Item_Key": "1"}, {"Pack_Key": "B", "Item_Key": "2"},
                     {"Pack_Key": "A", "Item_Key": "3"}],
    "ItemRandomBoxInfoDic": {"Box_1": {"Box_Group_Key": "G"}, "Box_2": {"Box_Group_Key": "G"}},
    "ItemRandomBoxList": [{"Random_Box_Group_Key": "G", "Drop_Rate": 7}, {"Random_Box_Group_Key": "None"}]})");
  const ItemSTO& items = ItemSTO::GetInstance();
  EXPECT_EQ(items.ItemPackDic.Keys(), (std::vector<std::string>{"A", "B"}));
  EXPECT_EQ(items.ItemPackDic["A"][1].Item_Key, "3");
  EXPECT_EQ(items.ItemRandomBoxInfoDic["Box_1"].DropRateList, std::vector<int>{7});
  EXPECT_TRUE(items.ItemRandomBoxInfoDic["Box_2"].GachaDataList.empty());

  tables.Write("EquipmentSTO.json",
               R"({"WeaponDic": {"A": {"Index_No": 2}, "B": {"Index_No": 2}, "C": {"Index_No": 1}}})");
  EXPECT_EQ(EquipmentSTO::GetInstance().LastEquipmentWeaponItemKey, "B");

  tables.Write("ItemGachaSTO.json",
               R"({"GachaRateList": [{"Gacha_Info_Key": "G", "Level": 3}, {"Gacha_Info_Key": "G"}]})");
  EXPECT_EQ(ItemGachaSTO::GetInstance().GachaMaxLevelDic["G"], 3);
}

// No table of the game takes part, so that its faults fail one test only.
TEST(Tables, TellWhatDoesNotFit) {
  OwnTables tables;
  for (const TableView& table : AllTables()) tables.Write(std::string(table.Name) + ".json", "{}");
  const std::string coupons = tables.Write("CouponSTO.json", "{\n\"CouponLocalDic\": {\"A\" {}}}");
  const std::string stages = tables.Write("StageSTO.json", R"({
  "StageInfoDic": {
    "One": {},
    "One": {"Map_Kye": "Map_Nowhere", "Plant_Monster_Spawn_Key": "Spawn_Nowhere"}
  },
  "StageNothing": {}
})");
  const std::vector<std::string> untilMended = {
      "error: " + coupons + ": line 2, column 24, CouponLocalDic: a colon is expected",
      stages + ":4: One stands there twice",
      stages + ":4: StageInfoDic.One.Map_Kye: there is no such column",
      stages + ":6: StageNothing: there is no such column",
  };
  EXPECT_EQ(CheckTables(), untilMended);

  tables.Write("CouponSTO.json", "{}");
  tables.Write("ItemSTO.json",
               R"({"ItemPackList": [{"Pack_Key": "Gold", "Item_Key": "Item_Gold", "Item_Amount": 1}]})");
  tables.Write("StageSTO.json", R"({
  "StageInfoDic": {
    "One": {"Stage_Step": 1, "Plant_Monster_Spawn_Key": "Spawn_Nowhere", "Stage_Reward_Pack_Key": "Gold"},
    "Three": {"Stage_Step": 3, "Stage_Reward_Pack_Key": "Gold", "Battle_Time": 9}
  },
  "StageNameInfoDic": {"All": {"Step_Level_Start": 1, "Step_Level_End": 50, "Name_Language_Key": "Lang_Nowhere"}},
  "StageEventItemInfoDic": {"May": {"Start_Utc_Date_Time": "2026-05-32 00:00:00", "Drop_Chance": 20}},
  "StageLevelInfoDic": {"Easy": {"Stage_Mode_Type": "Easy", "Start_Stage_Level": 1, "End_Stage_Level": 9}},
  "StageSettingInfoData": {"Stage_Max_Level": 10, "Boss_Speed_Up_Multipliers": [1]}
})");
  const std::vector<std::string> expected = {
      stages + ":3: StageInfoDic.One.Plant_Monster_Spawn_Key: there is no spawn pack \"Spawn_Nowhere\"",
      stages + ":6: StageNameInfoDic.All.Name_Language_Key: there is no text \"Lang_Nowhere\"",
      stages + ":7: StageEventItemInfoDic.May.Start_Utc_Date_Time: there is no date \"2026-05-32 00:00:00\"",
      "StageSTO.StageInfoDic.Stage_Step: 2 is expected where 3 to 3 stands",
      "StageSTO.StageLevelInfoDic.Start_Stage_Level: it ends at 9, not at 10",
      "StageSTO.StageSettingInfoData.Boss_Speed_Up_Multipliers: each needs its rate",
      "StageSTO.StageInfoDic.One.Stage_Reward_Pack_Key: it gives no Item_Exp",
      "StageSTO.StageInfoDic.One.Battle_Time: must be above 0",
      "StageSTO.StageInfoDic.Three.Stage_Reward_Pack_Key: it gives no Item_Exp",
      "StageSTO.StageEventItemInfoDic.May.Drop_Chance: a chance is at most 1",
  };
  std::vector<std::string> told = CheckTables();
  std::erase_if(told, [](const std::string& fault) { return fault.find("StageSTO") == fault.npos; });
  EXPECT_EQ(told, expected);
}

TEST(Tables, AreEmptyWhenTheyCannotBeRead) {
  OwnTables tables;
  tables.Write("StageSTO.json", "{");
  LogCapture log;
  EXPECT_TRUE(StageSTO::GetInstance().StageInfoDic.empty());
  EXPECT_EQ(log.Lines.size(), 1u);
  tables.Write("StageSTO.json", R"({"StageInfoDic": {"One": {}}})");
  EXPECT_EQ(StageSTO::GetInstance().StageInfoDic.size(), 1u);
}

TEST(Texts, TellWhatIsWrongAndWhere) {
  OwnTables folder;
  const std::string path = folder.Write("texts.tsv",
                                        "Key\tKorean\tEnglish\tJapanese\tChineseTW\tChineseCN\tVietnamese\n"
                                        "A\t1\t\"2 \"\"x\"\"\"\t3\\n3\t4\t5\t6\r\n"
                                        "B\t1\t2\n"
                                        "A\t1\t2\t3\t4\t5\t6\n"
                                        "C\t1\t2\t3\t\t5\t6\n"
                                        "E\t1\t{0}\t3\t4\t5\t6\n"
                                        "D\t1\t2\t3\t4\t5\t6\n");
  LanguageSTO texts;
  const std::vector<std::string> expected = {path + ":3: 7 cells are expected, there are 3",
                                             path + ":4: A stands there twice", path + ":5: C has an empty cell",
                                             path + ":6: E: \"1\" has other places such as {0} than English",
                                             path + ":7: D must stand before E"};
  EXPECT_EQ(ReadTexts(path, texts), expected);
  EXPECT_EQ(texts.LanguageInfoDic["A"].English, "2 \"x\"");
  EXPECT_EQ(texts.LanguageInfoDic["A"].Japanese, "3\n3");
  EXPECT_EQ(texts.LanguageInfoDic["A"].Vietnamese, "6");
}

}  // namespace
}  // namespace Tovalen
