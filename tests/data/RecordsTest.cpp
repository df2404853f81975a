#include "data/WorldExplorationCategory.h"
#include "data/enums/ServerEnums.h"
#include "data/records/BattleRecords.h"
#include "data/records/BattleSnapshotRecords.h"
#include "data/records/PlayerData.h"
#include "engine/Codec.h"

namespace Tovalen {

TEST(PlayerData, NewOneHasItsDefaults) {
  const PlayerData player;
  EXPECT_EQ(player.LastBackupSlot, 1);
  EXPECT_EQ(player.TodayDateInt, 20000101);
  EXPECT_EQ(player.PlayerTitleUseData.Level, 0);  // the repair after the first load makes it 1
  EXPECT_EQ(player.MainStagePlayUseData.StageLevel, 1);
  EXPECT_EQ(player.MainStagePlayUseData.PlayStageLevel, 1);
  EXPECT_EQ(player.ContentPlayUseData.PartnerEnhanceStepLevel, 1);
  EXPECT_EQ(player.ContentPlayUseData.GeneralBossRecordUseData.GeneralBossDealInsertDateInt, 202401);
  EXPECT_EQ(player.QuestUseData.WeeklyQuestNextResetDate, 20240101);
  EXPECT_EQ(player.PlayerPurchaseUseData.WeeklyGamePassNextResetDate, 20240101);
  EXPECT_EQ(player.EventUseData.AttendanceLastCheckDate, "2000-01-01");
  EXPECT_EQ(player.SkillPlayUseData.PresetUseNumber, 1);
  EXPECT_FALSE(player.PlayerTitleUseData.LastPlayDateTime.IsSet());
}

TEST(PlayerData, ComesBackFromItsFileAsItWas) {
  PlayerData player;
  player.PlayerTitleUseData.Level = 31;
  player.PlayerTitleUseData.TotalExp = 9'007'199'254'740'993;  // one more than a double can tell
  player.PlayerTitleUseData.LastPlayDateTime = DateTime::Of(2026, 3, 1, 9, 5, 7) + TimeSpan{1};
  player.PlayerInventoryUseData.ItemInventoryDic["Item_Gold"] = {
      .ItemKey = "Item_Gold", .IsGet = true, .Amount = 100'000'000'000'000'000};
  player.PlayerInventoryUseData.ItemInventoryDic["Item_Diamond"] = {.ItemKey = "Item_Diamond", .Amount = 5};
  player.PlayerInventoryUseData.PartnerGearInventoryDic["1"].PartnerGearItemType = ItemTypeEnum::PartnerHelmet;
  player.PlayerTitleUseData.PostboxUseList = {{.Titles = "\"Hi\"\n안녕", .ItemRewardList = {{.ItemKey = "Item_Gold"}}}};
  player.SkillPlayUseData.ActiveSkillPresetDic[2] = {{},
                                                     {.IsUse = true, .SkillItemKey = "Skill_Fire", .SkillLevel = 9}};
  player.ContentPlayUseData.GeneralBossRecordUseData.MyBestRecord = 1.2345678901234567e+77;
  player.PartnerFormationPlayUseData.FormationPartnerDic["1"] = {"Partner_01", ""};
  player.QuestUseData.DailyBonusClaimDic["20"] = true;

  const std::string json = ToJson(player);
  PlayerData read;
  ASSERT_TRUE(FromJson(json, read));
  EXPECT_TRUE(Equal(read, player));
  EXPECT_EQ(ToJson(read), json);
  EXPECT_EQ(read.PlayerInventoryUseData.ItemInventoryDic.Keys(),
            (std::vector<std::string>{"Item_Gold", "Item_Diamond"}));
  EXPECT_NE(json.find(R"("Item_Diamond":{"ItemKey":"Item_Diamond","ItemId":0,"IsGet":false,"Amount":5,)"), json.npos);
}

// Older versions lack fields, have others that are gone, and wrote null for what was not made yet.
TEST(PlayerData, ReadsFilesOfOtherVersions) {
  PlayerData player;
  ASSERT_TRUE(FromJson(R"({
    "PlayerTitleUseData": {"Level": 7, "Gone": {"Rows": [1, {"A": null}]}, "NewDayList": null},
    "ContentPlayUseData": null,
    "PartnerFormationPlayUseData": {"FormationStatusDic": {"1": {"CurrentActionKey": "WorldExploration"}}}
  })",
                       player));
  EXPECT_EQ(player.PlayerTitleUseData.Level, 7);
  EXPECT_TRUE(player.PlayerTitleUseData.NewDayList.empty());
  EXPECT_EQ(player.ContentPlayUseData.PartnerEnhanceStepLevel, 1);
  EXPECT_EQ(player.TodayDateInt, 20000101);
  EXPECT_TRUE(player.PartnerFormationPlayUseData.FormationStatusDic.at("1").IsBusy());
}

TEST(PartnerFormationStatusData, TellsWhetherItIsBusy) {
  PartnerFormationStatusData status;
  EXPECT_FALSE(status.IsBusy());
  status.AssignmentType = PartnerFormationAssignmentTypeEnum::WorldExploration;
  EXPECT_TRUE(status.IsBusy());
}

TEST(ActiveSkillRowData, KeepsItsLevelsWhenTheSkillIsTakenOut) {
  ActiveSkillRowData row{.CoolTime = 2, .IsUse = true, .MaxCoolTime = 8, .SkillItemKey = "Skill_Fire", .SkillLevel = 9};
  EXPECT_EQ(row.GetCoolTimeFillAmount(), 0.25f);
  row.OnClear();
  EXPECT_TRUE(Equal(row, {.SkillLevel = 9}));
  EXPECT_EQ(row.GetCoolTimeFillAmount(), 0);
}

TEST(BattleData, KeepsHealthWithinItsBounds) {
  BattleData battle;
  EXPECT_EQ(battle.GetHpFillAmount(), 0);
  battle.SetFullHp(80);
  battle.SetHpMinus(60);
  EXPECT_EQ(battle.GetHpFillAmount(), 0.25f);
  battle.SetHpMinus(81);
  EXPECT_FALSE(battle.IsRemainHp());
  EXPECT_EQ(battle.GetHpFillAmount(), 0);
}

TEST(WorldExplorationCategory, StandsInFilesAsText) {
  using enum WorldExplorationCategoryTypeEnum;
  const struct {
    const char* Read;
    WorldExplorationCategoryTypeEnum Category;
    const char* Written;
  } cases[] = {
      {R"("펫")", Pet, R"("펫")"}, {R"("Pet")", Pet, R"("펫")"}, {"3", SkinEnhanceMaterial, R"("스킨강화재료")"},
      {R"("")", None, "null"},     {"null", None, "null"},       {"[1]", None, "null"},
  };
  for (const auto& [text, category, written] : cases) {
    WorldExplorationCategoryTypeEnum read = DragonEgg;
    ASSERT_TRUE(FromJson(text, read)) << text;
    EXPECT_EQ(read, category) << text;
    EXPECT_EQ(ToJson(read), written) << text;
  }
}

TEST(NamedEnum, KnowsItsNames) {
  EXPECT_EQ(NameOf(LeaderboardEnum::Stage), "Stage");
  EXPECT_EQ(NameOf(ServerSaveType::ForceSave), "ForceSave");
  EXPECT_EQ(NameOf(static_cast<ServerSaveType>(2)), "");  // the gap
  EXPECT_EQ(ValueOf<ServerSaveType>("CallSave"), ServerSaveType::CallSave);
  EXPECT_EQ(ValueOf<ServerSaveType>("Call"), std::nullopt);
  EXPECT_EQ(std::ranges::distance(NamesOf<QuestConditionTimeEnum>()), 3);

  PartnerGearInventoryData gear;
  ASSERT_TRUE(FromJson(R"({"PartnerGearItemType": "PartnerBoots"})", gear));
  EXPECT_EQ(gear.PartnerGearItemType, ItemTypeEnum::PartnerBoots);
  EXPECT_EQ(FromJson(R"({"PartnerGearItemType": "Boots"})", gear).Message(),
            "line 1, column 25, PartnerGearItemType: there is no such name");
}

// The hash of a player's snapshot is compared with those of other versions of the game.
TEST(PlayerBattleSnapshot, IsWrittenAsInAllVersions) {
  const PlayerBattleSnapshotEquipPayload equip{.weapon = {.itemKey = "Item_Weapon_01"},
                                               .skinItemKey = "Item_Skin_Player_Default"};
  const PlayerBattleSnapshotPartnerEnhancePayload enhance{.stepLevel = 1};
  const Digest hash = Sha256(ToJson(equip) + "|[]|[]|[]|" + ToJson(enhance));
  EXPECT_EQ(ToBase64({reinterpret_cast<const char*>(hash.data()), hash.size()}),
            "RQ58CvuCS0M1nMiEpZ6m2uONnQOfH7GIhOWv93bULdM=");
}

}  // namespace Tovalen
