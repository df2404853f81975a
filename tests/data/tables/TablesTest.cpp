#include "data/PlayerFixture.h"
#include "data/tables/CheckTables.h"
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
}

// No table of the game takes part, so that its faults fail one test only.
TEST(Tables, TellWhatDoesNotFit) {
  OwnTables tables;
  for (const TableFile* table : AllTables()) tables.Write(table->Name + ".json", "{}");
  const std::string coupons = tables.Write("CouponSTO.json", "{\n\"CouponLocalDic\": {\"A\" {}}}");
  const std::string items =
      tables.Write("ItemSTO.ItemInfoDic.tsv", "Key\tGrade\tStar\nItem_Gold\t1\tx\nItem_Gold\t1\t2\t3\n");
  const std::string stages = tables.Write("StageSTO.json", R"({
  "StageInfoDic": {
    "One": {"Stage_Step": 1.5},
    "One": {"Map_Kye": "Map_Nowhere", "Stage_Step": 1, "Stage_Step": 2}
  },
  "StageNothing": {}
})");
  const std::string stats = tables.Write("StatSTO.json", "{\"InfoListDic\": {}}");
  LogCapture log;
  const std::vector<std::string> untilMended = {
      coupons + ":2: a colon is expected (at letter 24)",
      items + ":2: Star: a number is expected",
      items + ":3: there are more cells than columns",
      stages + ":3: Stage_Step: a whole number is expected",
      stages + ":4: One: a row of this key stands there already",
      stages + ":4: Map_Kye: there is no such column",
      stages + ":4: Stage_Step: it stands there twice",
      stages + ":6: StageNothing: there is no such column",
      stats + ":1: InfoListDic: the game builds this itself, so it can't stand here",
  };
  EXPECT_EQ(CheckTables(), untilMended);

  for (const char* name : {"CouponSTO.json", "StatSTO.json"}) tables.Write(name, "{}");
  tables.Write("ItemSTO.ItemInfoDic.tsv", "Key\tItem_Type\nItem_Gold\tInventory\nItem_Chest\tRandomBox\n");
  tables.Write("ItemSTO.json", R"({"ItemPackList": [{"Pack_Key": "Gold", "Item_Key": "Item_Gold", "Item_Amount": 1},
                                                  {"Pack_Key": "Gold", "Item_Key": "Item_Chest", "Item_Amount": 1}]})");
  tables.Write("StageSTO.json", R"({
  "StageNameInfoDic": {"All": {"Step_Level_Start": 1, "Step_Level_End": 50, "Name_Language_Key": "Lang_\u004eowhere"}},
  "StageEventItemInfoDic": {"May": {"Start_Utc_Date_Time": "2026-05-32", "Drop_Chance": 20},
                            "June": {"Start_Utc_Date_Time": "2026-06-01T12:00:00Z"}},
  "StageLevelInfoDic": {"Easy": {"Stage_Mode_Type": "Easy", "Start_Stage_Level": 1, "End_Stage_Level": 9}},
  "StageSettingInfoData": {"Stage_Max_Level": 10, "Boss_Speed_Up_Multipliers": [1]}
})");
  const std::string steps =
      tables.Write("StageSTO.StageInfoDic.tsv",
                   "Key\tStage_Step\tPlant_Monster_Spawn_Key\tStage_Reward_Pack_Key\tBattle_Time\n"
                   "One\t1\tSpawn_Nowhere\tGold\t9\n"
                   "Three\t3\t\tGold\t9\n");
  const std::string skills = tables.Write("SkillSTO.ActiveDic.tsv", "Key\tHit_Count\nItem_Bolt\t1\nItem_Blast\t1\n");
  const std::vector<std::string> expected = {
      stages + ":2: Name_Language_Key: there is no text \"Lang_Nowhere\"",
      stages + ":3: Start_Utc_Date_Time: there is no date \"2026-05-32\"",
      steps +
          ":2: Plant_Monster_Spawn_Key: there is none in MonsterSTO.MonsterSpawnPackListDic named \"Spawn_Nowhere\"",
      steps + ":3: Stage_Step: 2 is expected here",
      stages + ":5: Start_Stage_Level: the rows end at 9, not at 10",
      stages + ":6: Boss_Speed_Up_Multipliers: each needs its rate",
      steps + ":2: Stage_Reward_Pack_Key: it gives no Item_Exp",
      steps + ":3: Stage_Reward_Pack_Key: it gives no Item_Exp",
      stages + ":3: Drop_Chance: a chance is at most 1",
      steps + ":2: Stage_Reward_Pack_Key: nothing opens Item_Chest",
  };
  std::vector<std::string> told = CheckTables();
  EXPECT_EQ(std::ranges::count(told, skills + ":3: Item_Blast: the skill before it must merge into this one"), 1);
  std::erase_if(told, [](const std::string& fault) { return fault.find("StageSTO.") == fault.npos; });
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

struct Boss {
  std::string Boss_Key;
  KeyOf<"MonsterSTO.MonsterInfoDic"> Guard_Key;
  FIELDS(Boss, Boss_Key, Guard_Key)
};

TEST(Tables, WantToKnowWhatEachKeyNames) {
  EXPECT_EQ(CheckColumns(TypeOf<Dic<std::string, Boss>>, "BossSTO"),
            std::vector<std::string>{
                "BossSTO.Boss_Key: say what it names: declare it as ItemKey, PackKey, TextKey or another "
                "type of data/tables/Keys.h, as FreeKey if that can't be looked up"});
}

TEST(Texts, TellWhatIsWrongAndWhere) {
  OwnTables folder;
  const std::string path = folder.Write("LanguageSTO.LanguageInfoDic.tsv",
                                        "Key\tKorean\tEnglish\tJapanese\tChineseTW\tChineseCN\tVietnamese\n"
                                        "A\t1\t\"2 \"\"x\"\"\"\t3\\n3\t4\t5\t6\r\n"
                                        "E\t1\t{0}\t{0}\t{0}\t{0}\t{0}\n");
  std::vector<std::string> told = CheckTables();
  std::erase_if(told,
                [](const std::string& fault) { return fault.find("LanguageSTO.LanguageInfoDic.tsv") == fault.npos; });
  const std::vector<std::string> expected = {path + ":3: Korean: it has other places such as {0} than English"};
  EXPECT_EQ(told, expected);
  const LanguageInfo& texts = LanguageSTO::GetInstance().LanguageInfoDic["A"];
  EXPECT_EQ(texts.English, "2 \"x\"");
  EXPECT_EQ(texts.Japanese, "3\n3");
  EXPECT_EQ(texts.Vietnamese, "6");
}

}  // namespace
}  // namespace Tovalen
