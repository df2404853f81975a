#include <climits>
#include <fstream>

#include "common/Period.h"
#include "common/words/GetWord.h"
#include "data/tables/AbilitySTO.h"
#include "data/tables/EditTable.h"
#include "data/tables/EquipmentSTO.h"
#include "data/tables/PlayerSTO.h"
#include "data/tables/StageSTO.h"
#include "data/tables/TowerSTO.h"
#include "engine/storage/PlainFile.h"
#include "save/ClientLoad.h"
#include "save/SaveFormat.h"
#include "save/SaveLoadFixture.h"
#include "server/user/DeviceChange.h"

namespace Tovalen {
namespace {

class LoadTest : public SaveLoadFixture {
 protected:
  // A copy whose experience tells where it comes from.
  std::string Copy(int version, int exp, const std::string& playfabId = "") {
    PlayerData player;
    player.PlayfabId = playfabId.empty() ? PlayfabId() : playfabId;
    player.Version = version;
    player.PlayerTitleUseData.TotalExp = exp;
    return ToJson(player);
  }
  static std::string Replace(std::string text, const std::string& part, const std::string& with) {
    return text.replace(text.find(part), part.size(), with);
  }
  void PutOnServer(const std::string& text) {
    services->Player.UpdateUserData("PlayerData@1", text, UserDataPermission::Private);
  }
};

TEST_F(LoadTest, MakesTheGameOfANewPlayerComplete) {
  ASSERT_TRUE(Load());
  const PlayerData& player = GetData::Player();
  EXPECT_EQ(player.PlayfabId, PlayfabId());
  EXPECT_EQ(player.PlayerTitleUseData.Level, 1);
  EXPECT_EQ(player.PlayerTitleUseData.ServerNo, 1);
  EXPECT_TRUE(player.PlayerInventoryUseData.SkinInventoryDic.at("Item_Skin_Player_Default").IsEquip);
  std::vector<std::string> worn;
  for (const auto& [key, item] : player.PlayerInventoryUseData.EquipmentInventoryDic) {
    EXPECT_EQ(item.Level, 1) << key;
    if (item.IsEquip && item.IsGet && item.Amount == 1) worn.push_back(key);
  }
  EXPECT_EQ(worn, (std::vector<std::string>{"Item_Weapon_01", "Item_Necklace_01", "Item_Ring_01", "Item_Bracelet_01"}));
  EXPECT_FALSE(player.PlayerTitleUseData.AbilityInventoryDic.empty());

  PlayerData again;
  ASSERT_TRUE(FromJson(ToJson(player), again));
  ClientPlayerDataLoadSystem::OnCheckUpdateData(again);
  EXPECT_TRUE(Equal(again, player));
}

TEST_F(LoadTest, MovesWhatOlderVersionsNotedOtherwise) {
  PlayerData player;
  player.PlayerTitleUseData.Level = 9;
  player.MainStagePlayUseData = {.StageLevel = 7, .PlayStageLevel = 0};
  player.PlayerInventoryUseData.PartnerGearInventoryDic["1"].ItemKey = "Item_Weapon_01";
  player.PartnerFormationPlayUseData.FormationStatusDic["1"] = {.ContextInstanceId = "Isle",
                                                                .CurrentActionKey = "WorldExploration"};
  player.WorldExplorationPlayUseData.Areas = {
      {.AreaInstanceId = "Isle", .CategoryKey = "Exploration_Pet", .AreaRowKey = "Bone_Cove"}};
  player.PartnerFormationPlayUseData.FormationStatusDic["2"].CurrentActionKey = "Dungeon";
  ClientPlayerDataLoadSystem::OnCheckUpdateData(player);
  EXPECT_EQ(player.PlayerTitleUseData.Level, 9);
  EXPECT_EQ(player.MainStagePlayUseData.PlayStageLevel, 7);
  EXPECT_EQ(player.PlayerInventoryUseData.PartnerGearInventoryDic["1"].PartnerGearItemType, ItemTypeEnum::None);
  EXPECT_EQ(player.PartnerFormationPlayUseData.FormationStatusDic["1"].AssignmentType,
            PartnerFormationAssignmentTypeEnum::WorldExploration);
  EXPECT_FALSE(player.PartnerFormationPlayUseData.FormationStatusDic["2"].IsBusy());
}

TEST_F(LoadTest, IslandsAndPartiesAgreeWhoIsThere) {
  using enum WorldExplorationAreaStateEnum;
  PlayerData player;
  const auto island = [](const char* id, WorldExplorationAreaStateEnum state) {
    return WorldExplorationAreaInstancePlayData{
        .AreaInstanceId = id, .CategoryKey = "Exploration_Pet", .AreaRowKey = "Bone_Cove", .State = state};
  };
  auto& areas = player.WorldExplorationPlayUseData.Areas;
  areas = {island("Visited", WaitingDispatch), island("Left", Dispatching), island("Odd", Claimed)};
  auto& parties = player.PartnerFormationPlayUseData.FormationStatusDic;
  parties["1"] = {.AssignmentType = PartnerFormationAssignmentTypeEnum::WorldExploration,
                  .ContextInstanceId = "Visited"};
  parties["2"] = {.AssignmentType = PartnerFormationAssignmentTypeEnum{7}, .ContextInstanceId = "Left"};
  ClientPlayerDataLoadSystem::OnCheckUpdateData(player);
  EXPECT_EQ(areas[0].State, Dispatching);
  EXPECT_EQ(areas[1].State, WaitingDispatch);
  EXPECT_EQ(areas[2].State, WaitingDispatch);
  EXPECT_EQ(parties.Keys(), std::vector<std::string>{"1"});
}

TEST_F(LoadTest, BringsImpossibleValuesBackIntoPlay) {
  const int maxStage = StageSTO::GetInstance().StageSettingInfoData.Stage_Max_Level;
  const int maxLevel = PlayerSTO::GetInstance().PlayerSettingInfoData.Player_Max_Level;
  const std::string ability = AbilitySTO::GetInstance().GoldUpDic.Keys().front();
  const int classes = static_cast<int>(AbilitySTO::GetInstance().ClassChallengeInfoDic.size());
  const struct {
    int Saved, Stage, Level, GearLevel, Amount, AbilityLevel, Class;
  } cases[] = {{INT_MIN, 1, 1, 1, 0, 0, 0},
               {0, 1, 1, 1, 0, 0, 0},
               {5, 5, 5, 5, 5, 5, 5},
               {INT_MAX, maxStage, maxLevel, INT_MAX / 2, INT_MAX, INT_MAX / 2, classes}};
  for (const auto& test : cases) {
    SCOPED_TRACE(test.Saved);
    PlayerData player;
    player.MainStagePlayUseData = {.StageLevel = test.Saved, .PlayStageLevel = INT_MAX};
    player.PlayerTitleUseData.Level = test.Saved;
    player.PlayerTitleUseData.NowExp = test.Saved;
    auto& gear = player.PlayerInventoryUseData.EquipmentInventoryDic;
    gear["Item_Weapon_01"] = {.Level = 1, .IsEquip = true};
    for (const char* key : {"Item_Weapon_02", "Item_Weapon_03"}) {
      gear[key] = {.IsGet = true, .Level = test.Saved, .IsEquip = true};
    }
    player.PlayerInventoryUseData.ItemInventoryDic["Item_Gold"].Amount = test.Saved;
    player.PlayerTitleUseData.AbilityInventoryDic[ability].Level = test.Saved;
    player.ContentPlayUseData.ClassChallengeLevel = test.Saved;
    ClientPlayerDataLoadSystem::OnCheckUpdateData(player);
    EXPECT_EQ(player.MainStagePlayUseData.StageLevel, test.Stage);
    EXPECT_EQ(player.MainStagePlayUseData.PlayStageLevel, test.Stage);
    EXPECT_EQ(player.PlayerTitleUseData.Level, test.Level);
    EXPECT_EQ(player.PlayerTitleUseData.NowExp, test.Amount);
    EXPECT_EQ(player.PlayerInventoryUseData.ItemInventoryDic.at("Item_Gold").Amount, test.Amount);
    EXPECT_EQ(player.PlayerTitleUseData.AbilityInventoryDic.at(ability).Level, test.AbilityLevel);
    EXPECT_EQ(player.ContentPlayUseData.ClassChallengeLevel, test.Class);
    EXPECT_EQ(gear.at("Item_Weapon_02").Level, test.GearLevel);
    EXPECT_FALSE(gear.at("Item_Weapon_01").IsEquip);  // isn't owned
    EXPECT_TRUE(gear.at("Item_Weapon_02").IsEquip);
    EXPECT_FALSE(gear.at("Item_Weapon_03").IsEquip);
  }
}

TEST_F(LoadTest, AMissingValueTakesNothingThatWasOwned) {
  PlayerData player;
  auto& gear = player.PlayerInventoryUseData.EquipmentInventoryDic;
  auto& partners = player.PlayerInventoryUseData.PartnerInventoryDic;
  gear["Item_Weapon_17"] = {.Amount = 1, .Level = 1, .IsEquip = true};
  partners["Item_Partner_01"] = {.Level = 45, .TierLevel = 10};
  partners["Item_Partner_02"] = {.Amount = 5};  // pieces of one who hasn't come yet
  player.ContentPlayUseData.ClassChallengePlayList = {{"Class_01", 9}, {"Class_05", 0}};
  player.PlayerTitleUseData.NewDayList = {"2026-03-30", "2026-03-31"};
  ClientPlayerDataLoadSystem::OnCheckUpdateData(player);
  EXPECT_TRUE(gear.at("Item_Weapon_17").IsGet && gear.at("Item_Weapon_17").IsEquip);
  EXPECT_TRUE(gear.at("Item_Weapon_01").IsGet);
  EXPECT_FALSE(gear.at("Item_Weapon_01").IsEquip);
  EXPECT_TRUE(partners.at("Item_Partner_01").IsGet);
  EXPECT_FALSE(partners.at("Item_Partner_02").IsGet);
  EXPECT_EQ(player.ContentPlayUseData.ClassChallengeLevel, 5);
  EXPECT_EQ(player.PlayDays, 2);
}

TEST_F(LoadTest, WhatAMaximumCutsComesBackWithIt) {
  PlayerData player;
  const auto reached = [&] {
    ClientPlayerDataLoadSystem::OnCheckUpdateData(player);
    return std::vector<int>{player.PlayerTitleUseData.Level, player.MainStagePlayUseData.StageLevel,
                            player.ContentPlayUseData.ClassChallengeLevel,
                            player.ContentPlayUseData.InfiniteTowerLastClearFloor};
  };
  player.PlayerTitleUseData.Level = player.MainStagePlayUseData.StageLevel = 40;
  player.ContentPlayUseData.ClassChallengeLevel = player.ContentPlayUseData.InfiniteTowerLastClearFloor = 9;
  {
    EditTable<PlayerSTO> levels;
    EditTable<StageSTO> stages;
    EditTable<AbilitySTO> classes;
    EditTable<TowerSTO> tower;
    levels->PlayerSettingInfoData.Player_Max_Level = 30;
    stages->StageSettingInfoData.Stage_Max_Level = 30;
    tower->InfiniteTowerSettingInfoData.Max_Floor_Level = 7;
    for (auto&& [key, info] : classes->ClassChallengeInfoDic) info.Class_Level = std::min<int>(info.Class_Level, 7);
    for (int start = 0; start < 2; ++start) EXPECT_EQ(reached(), (std::vector{30, 30, 7, 7}));
  }
  EXPECT_EQ(reached(), (std::vector{40, 40, 9, 9}));
  player.PlayerTitleUseData.Level = 20;  // by the operators
  EXPECT_EQ(reached()[0], 20);
}

TEST_F(LoadTest, WhatWasNotedTodayStillHolds) {
  for (const char* const day : {"2026-03-31 23:59", "2099-12-31 23:59"}) {
    GetDataRealTime.ServerDateTime = *DateTime::FromIso(day);
    for (const Period& period : {Period::Day, Period::PartOfDay(4), Period::Week, Period::Month, Period::Once}) {
      PlayerData player;
      ObscuredInt& noted = player.WorldExplorationPlayUseData.CategoryDic["Pet"].ChargeResetUtcDayInt;
      period.Begin(noted);
      ClientPlayerDataLoadSystem::OnCheckUpdateData(player);
      EXPECT_EQ(noted, period.NumberOf()) << day;
    }
  }
  PlayerData player;
  player.ContentPlayUseData.EventArenaRecordUseData.LocalBattleLogList = {{.ScoreDelta = -10}};
  ClientPlayerDataLoadSystem::OnCheckUpdateData(player);
  EXPECT_EQ(player.ContentPlayUseData.EventArenaRecordUseData.LocalBattleLogList[0].ScoreDelta, -10);
}

TEST_F(LoadTest, OneCostumeIsWornAndOneDragonFliesAndFivePartnersFight) {
  PlayerData player;
  PlayerInventoryData& inventory = player.PlayerInventoryUseData;
  for (int i = 1; i <= 7; ++i) {
    inventory.PartnerInventoryDic["Item_Partner_0" + std::to_string(i)] = {.IsGet = i != 1, .IsEquip = true};
  }
  for (const char* key : {"Item_Skin_Player_01", "Item_Skin_Player_02"})
    inventory.SkinInventoryDic[key] = {.IsGet = true};
  for (const char* key : {"Item_Dragon_01", "Item_Dragon_02", "Item_Dragon_03"}) {
    inventory.DragonInventoryDic[key] = {.IsGet = key != std::string("Item_Dragon_01"), .Level = -5, .IsEquip = true};
  }
  ClientPlayerDataLoadSystem::OnCheckUpdateData(player);
  EXPECT_EQ(std::ranges::count_if(inventory.PartnerInventoryDic, [](const auto& row) { return row.Value.IsEquip; }), 5);
  EXPECT_TRUE(inventory.SkinInventoryDic.at("Item_Skin_Player_Default").IsEquip);  // nothing else was
  EXPECT_FALSE(inventory.DragonInventoryDic.at("Item_Dragon_01").IsEquip);  // isn't owned
  EXPECT_TRUE(inventory.DragonInventoryDic.at("Item_Dragon_02").IsEquip);
  EXPECT_FALSE(inventory.DragonInventoryDic.at("Item_Dragon_03").IsEquip);
  EXPECT_EQ(inventory.DragonInventoryDic.at("Item_Dragon_02").Level, 0);
}

TEST_F(LoadTest, TakesTheNewerCopyAndLosesNone) {
  constexpr int device = 1, server = 2, none = 0;  // also the experience of each copy
  const struct {
    const char* Name;
    std::string OnDevice, OnServer;
    int Taken;
    bool IsKeptAside = false;
  } cases[] = {
      {"new player", "", "", none},
      {"only the device has one", Copy(12, device), "", device},
      {"equal", Copy(12, device), Copy(12, server), server},
      {"the device's is newer", Copy(13, device), Copy(12, server), device},
      {"the servers' is newer", Copy(11, device), Copy(12, server), server},
      {"new device", "", Copy(12, server), server},
      {"another account's on the device", Copy(99, device, "other"), Copy(12, server), server},
      {"another account's on the servers", Copy(12, device), Copy(99, server, "other"), device, true},
      {"senseless on the device", "{]", Copy(12, server), server},
      {"senseless on the servers", Copy(12, device), "{]", device, true},
      {"partly senseless on the device", Replace(Copy(13, device), R"("PlayDays":0)", R"("PlayDays":[3])"),
       Copy(12, server), device},
  };
  for (const auto& test : cases) {
    SCOPED_TRACE(test.Name);
    End();
    std::filesystem::remove_all(folder);
    Start("phone");
    if (!test.OnDevice.empty()) save->SaveFiles->Save("PlayerData@1", test.OnDevice);
    const std::string text = test.OnServer.empty() ? "" : Compression::Compress(test.OnServer);
    if (!text.empty()) PutOnServer(text);
    ASSERT_TRUE(Load());
    EXPECT_EQ(GetData::PlayerTitleData().TotalExp, test.Taken);
    EXPECT_EQ(GetData::Player().PlayfabId, PlayfabId());
    EXPECT_EQ(GetData::PlayerTitleData().Level, 1);
    EXPECT_EQ(OnServer("PlayerDataBackup@1"), test.IsKeptAside ? text : "");
  }
}

// Whichever copy looked newer before, and though its first word to the other one is refused or gets lost.
TEST_F(LoadTest, WhatAnotherDeviceBuysUntilItIsStoppedIsThere) {
  const Fault refused{.Call = "SetDocument", .Error = 1123}, lost{.Call = "SetDocument", .IsLost = true};
  for (const auto& [onDevice, fault] : {std::pair{0, refused}, {12, refused}, {13, refused}, {13, lost}}) {
    SCOPED_TRACE(testing::Message() << onDevice << (fault.IsLost ? ", lost" : ""));
    Start("tablet");
    if (onDevice > 0) save->SaveFiles->Save("PlayerData@1", Copy(onDevice, 0));
    int bought = 12;
    PutOnServer(Compression::Compress(Copy(bought, bought)));
    services->Faults = {fault};
    CompareServerClientPlayerDataSystem::OnCampareData();
    const auto isStopped = [&] {
      return std::ranges::count(services->CallLog, "SetDocument UserLogin/" + PlayfabId()) == 2;
    };
    for (double step = 0.1; !isStopped() && !data->IsDoneLoadPlayerData; step = 0.1) {
      ++bought;
      PutOnServer(Compression::Compress(Copy(bought, bought)));
      WaitFor(data->IsDoneLoadPlayerData, step);
    }
    double rest = 10;
    WaitFor(data->IsDoneLoadPlayerData, rest);
    EXPECT_EQ(GetData::PlayerTitleData().TotalExp, bought);
  }
}

// Whatever the counters say: the device that was left behind has counted more saves than the one that plays on.
TEST_F(LoadTest, WhatAnotherDeviceSentMeanwhileGoesFirst) {
  constexpr int device = 1, server = 2;
  const struct {
    int Minutes;  // by which the servers got theirs later
    bool IsOwn;
    int Taken;
    int MinutesWithoutServers = 1;  // that were played here last
  } cases[] = {{5, false, server}, {-1, false, device}, {0, false, device}, {5, true, device}, {90, false, server, 60}};
  for (const auto& test : cases) {
    SCOPED_TRACE(testing::Message() << test.Minutes << (test.IsOwn ? ", own" : ""));
    End();
    std::filesystem::remove_all(folder);
    Start("phone");
    PlayerData player;
    player.PlayfabId = PlayfabId();
    player.Version = 1000;
    player.ServerVersionLastDateTime = now;
    player.PlayerTitleUseData.LastPlayDateTime = now.AddMinutes(test.MinutesWithoutServers);
    player.PlayerTitleUseData.TotalExp = device;
    save->SaveFiles->Save("PlayerData@1", ToJson(player));
    player.Version = 990;
    player.ServerVersionLastDateTime = now.AddMinutes(test.Minutes);
    if (test.IsOwn) player.ServerVersionDeviceId = GetDeviceMark(PlayfabId());
    player.PlayerTitleUseData.TotalExp = server;
    PutOnServer(Compression::Compress(ToJson(player)));
    ASSERT_TRUE(Load());
    EXPECT_EQ(GetData::PlayerTitleData().TotalExp, test.Taken);
    EXPECT_EQ(questions, test.Taken == server ? 1 : 0);
    if (test.Taken != server) continue;
    const bool isMuchLost = test.MinutesWithoutServers > 1;
    const std::string text = "Lang_Server_Player_Data_Load_System_Down_Pop_Desc";
    EXPECT_EQ(asked,
              GetWord::Key(text + (isMuchLost ? "_Lost" : ""), {player.ServerVersionLastDateTime.ToLocal().Format()}));
  }
}

TEST_F(LoadTest, TheDeviceLeftBehindGoesOnFromTheOther) {
  ASSERT_TRUE(Load());
  Play(100);
  save->SaveEverywhere();
  Run(2);
  services->Faults = {{.Call = "UpdateUserData", .Use = 0, .Error = 1123}};
  Play(50);  // without a network
  Start("tablet");
  ASSERT_TRUE(Load());
  EXPECT_EQ(GetData::PlayerTitleData().TotalExp, 100);
  Play(7);
  GetData::UserInfo().NicknameChangeCount = 5;
  save->SaveEverywhere();
  Run(2);
  for (int start = 0; start < 2; ++start) {  // the second time nothing is new
    Start("phone");
    ASSERT_TRUE(Load());
    EXPECT_EQ(questions, start == 0 ? 1 : 0);
    EXPECT_EQ(GetData::PlayerTitleData().TotalExp, 107 + start);
    EXPECT_EQ(GetData::UserInfo().NicknameChangeCount, 5);
    services->Faults = {{.Call = "UpdateUserData", .Use = 0, .Error = 1123}};
    Play(1);
    save->ClientSaveSys->OnFinishSaves();
  }
}

TEST_F(LoadTest, GoesOnFromTheSaveBeforeABrokenOne) {
  save->SaveFiles->Save("PlayerData@1", Copy(12, 1));
  save->SaveFiles->Save("PlayerData@1", "{\"Version\": 13");
  ASSERT_TRUE(Load());
  EXPECT_EQ(GetData::Player().Version, 12);
  EXPECT_TRUE(std::filesystem::exists(folder + "/phone/saves/PlayerData@1.broken"));
}

// One member has another shape: the game goes on without it, and the text that has it stays, on both sides.
TEST_F(LoadTest, KeepsTheWholeTextOfWhatItReadsInPart) {
  const std::string partly = Replace(Copy(12, 7), R"("PlayDays":0)", R"("PlayDays":{"Now":5})");
  const std::string onServer = Compression::Compress(partly);
  const std::string kept = folder + "/phone/saves/PlayerData@1.broken";
  for (int start = 0; start < 2; ++start) {  // the second one finds nothing new to keep
    Start("phone");
    PutOnServer(onServer);
    save->SaveFiles->Save("PlayerData@1", partly);
    ASSERT_TRUE(Load());
    EXPECT_EQ(GetData::PlayerTitleData().TotalExp, 7);
    EXPECT_TRUE(PlainFile::Read(kept).value_or("").ends_with(partly));
    EXPECT_FALSE(std::filesystem::exists(kept + "2"));
    EXPECT_EQ(OnServer("PlayerDataBackup@1"), onServer);
  }
}

TEST_F(LoadTest, AsksTwiceBeforeItGivesUpWhatCannotBeRead) {
  const std::string saves = folder + "/phone/saves/PlayerData@1";
  for (int round = 1; round <= 2; ++round) {
    SCOPED_TRACE(round);
    std::ofstream(saves) << "damaged";
    std::ofstream(saves + ".before") << "damaged, too";
    const std::string onServer = Compression::Compress("{" + std::to_string(round));
    PutOnServer(onServer);
    ASSERT_TRUE(Load());
    EXPECT_EQ(questions, 2);
    EXPECT_EQ(GetData::PlayerTitleData().Level, 1);
    save->SaveEverywhere();
    Run(1);
    const std::string number = round == 1 ? "" : "2";
    EXPECT_EQ(PlainFile::Read(saves + ".broken" + number), "damaged");
    EXPECT_EQ(PlainFile::Read(saves + ".before.broken" + number), "damaged, too");
    EXPECT_EQ(OnServer(round == 1 ? "PlayerDataBackup@1" : "PlayerDataBackup@1-2"), onServer);
    Start("phone");
  }
}

TEST_F(LoadTest, KeepsTheGameOfAnotherPlayerUntilTheyReturn) {
  ASSERT_TRUE(Load());
  Play(3);
  save->ClientSaveSys->OnUserInfoDataSave();
  account = "you";
  Start("phone");
  ASSERT_TRUE(Load());
  EXPECT_EQ(questions, 1);
  EXPECT_EQ(GetData::PlayerTitleData().TotalExp, 0);
  Play(7);
  account = "me";
  Start("phone");
  ASSERT_TRUE(Load());
  EXPECT_EQ(GetData::PlayerTitleData().TotalExp, 3);
}

TEST_F(LoadTest, LeavesAGameOfANewerVersionAlone) {
  const std::string newer = Replace(Copy(12, 1), R"("Format":0)", R"("Format":1)");
  for (const bool isOnServer : {false, true}) {
    Start("phone");
    if (isOnServer) PutOnServer(Compression::Compress(newer));
    save->SaveFiles->Save("PlayerData@1", isOnServer ? Copy(13, 1) : newer);
    EXPECT_FALSE(Load(3));
    EXPECT_EQ(NoticePopupUIMgr->TextUIDic.at("Set_Description")->GetText(),
              GetWord::Key("Lang_App_Version_Is_Low_Desc"));
  }
}

TEST(SaveFormat, LiftsOlderTextsStepByStep) {
  const FormatStep steps[] = {
      [](JsonValue& root) { root.GetOrAdd("Days") = root["PlayDays"]; },
      [](JsonValue& root) { root.GetOrAdd("Days") = JsonValue::List{root["Days"]}; },
  };
  const struct {
    std::string Text;
    CopyState State;
    std::string Lifted;
  } cases[] = {
      {R"({"PlayDays":3})", CopyState::Found, R"({"PlayDays":3,"Days":[3],"Format":2})"},
      {R"({"Format":1,"Days":9007199254740993})", CopyState::Found, R"({"Format":2,"Days":[9007199254740993]})"},
      {R"({"Format":2,"Days":[3]})", CopyState::Found, R"({"Format":2,"Days":[3]})"},
      {R"({"Format":3})", CopyState::Newer, R"({"Format":3})"},
      {R"({"Format":1,)", CopyState::Unusable, R"({"Format":1,)"},
  };
  for (const auto& test : cases) {
    std::string text = test.Text;
    EXPECT_EQ(LiftFormat(text, steps), test.State) << test.Text;
    EXPECT_EQ(text, test.Lifted);
  }
}

// Whatever goes wrong, the player stands in the own game in the end, or is asked.
TEST_F(LoadTest, EndsHoweverTheServicesAnswer) {
  ASSERT_TRUE(Load());
  Play(5);
  save->SaveEverywhere();
  Run(1);
  const Fault faults[] = {
      {.Error = 1123}, {.Error = 1}, {.IsLost = true}, {.IsAnswerLost = true}, {.IsRepeated = true}};
  for (const char* call : {"GetUserData", "GetDocument", "SetDocument"}) {
    for (Fault fault : faults) {
      for (const int use : {1, 2}) {
        SCOPED_TRACE(testing::Message() << call << " " << use << ", error " << fault.Error << ", lost " << fault.IsLost
                                        << fault.IsAnswerLost << ", twice " << fault.IsRepeated);
        End();
        std::filesystem::remove_all(folder + "/tablet");
        Start("tablet");
        fault.Call = call;
        fault.Use = use;
        services->Faults = {fault};
        ASSERT_TRUE(Load(150));
        EXPECT_EQ(GetData::PlayerTitleData().TotalExp, 5);
      }
    }
  }
}

TEST_F(LoadTest, AsksWhileTheServersCannotBeReached) {
  services->Faults = {{.Call = "GetUserData", .Use = 0, .Error = 1123}};
  EXPECT_FALSE(Load(30));
  EXPECT_GT(questions, 1);
  ChoicePopupUIManager& popup = *ChoicePopupUIMgr;
  while (!popup.IsOpen) Run(0.1);
  popup.OnCloseUI();  // the back key is no answer
  Run(1);
  EXPECT_TRUE(popup.IsOpen);
  EXPECT_FALSE(FrameLoop::Get().IsQuitRequested());
  popup.ButtonUIDic.at("Cancel_Button")->Click.Run();
  EXPECT_TRUE(FrameLoop::Get().IsQuitRequested());
}

TEST_F(LoadTest, LetsThePlayerChangeDevicesNotTooOften) {
  ASSERT_TRUE(Load());
  EXPECT_EQ(questions, 0);
  const auto change = [&](const std::string& device) {
    Play(1);
    save->SaveEverywhere();
    Run(2);
    Start(device);
    return Load(5);
  };
  for (int i = 1; i <= 11; ++i) {
    ASSERT_TRUE(change(i % 2 ? "tablet" : "phone")) << i;
    EXPECT_EQ(questions, 1);
    EXPECT_EQ(GetData::PlayerTitleData().TotalExp, i);
  }
  EXPECT_FALSE(change("phone"));
  EXPECT_TRUE(NoticePopupUIMgr.IsOpen());
  now = now.AddMinutes(20);
  Start("phone");
  services->ClockAhead = TimeSpan::FromHours(-1);  // only the device's clock was turned
  EXPECT_FALSE(Load(5));
  Start("phone");
  EXPECT_TRUE(Load());
  EXPECT_EQ(GetData::PlayerTitleData().TotalExp, 12);

  Run(1);
  services->Data.Run(
      "UPDATE document SET json = json_set(json, '$.DeviceChangeLastDateTime', '2026-03-03 09:00:00')"
      " WHERE collection = 'TotalPlayerInfo'",
      {});
  EXPECT_FALSE(change("tablet"));  // a change that is still to come
  now = now.AddMinutes(21);
  Start("tablet");
  EXPECT_TRUE(Load());  // by a clock that was wrong: nobody waits until that day

  Run(1);
  services->Data.Run(
      "UPDATE document SET json = json_set(json, '$.DeviceChangeLastDateTime', 'soon')"
      " WHERE collection = 'TotalPlayerInfo'",
      {});
  EXPECT_TRUE(change("phone"));
}

TEST_F(LoadTest, TellsOfALargeFileOnce) {
  PlayerData player;
  player.PlayfabId = PlayfabId();
  player.PlayerTitleUseData.PostboxPushRecordList = {""};
  player.PlayerTitleUseData.PostboxPushRecordList[0].assign(1'025'023 - ToJson(player).size(), 'x');
  ClientPlayerDataLoadSystem& load = *save->ClientPlayerDataLoadSys;
  save->SaveFiles->Save("PlayerData@1", ToJson(player));
  load.Load();
  load.OnFlushPendingSaveFileSizeOverLog();
  player.PlayerTitleUseData.PostboxPushRecordList[0] += 'x';
  save->SaveFiles->Save("PlayerData@1", ToJson(player));
  for (int i = 0; i < 2; ++i) {
    load.Load();
    load.OnFlushPendingSaveFileSizeOverLog();
  }
  EXPECT_EQ(services->Data.Text("SELECT group_concat(body ->> 'Message') FROM event", {}),
            "Save File Size Over : 1001kb");
}

}  // namespace
}  // namespace Tovalen
