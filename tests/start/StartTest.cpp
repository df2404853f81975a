#include <fstream>
#include <regex>

#include "FullDisk.h"
#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "common/device/GameSettingScreen.h"
#include "common/ui/UIManager.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/PlayerFixture.h"
#include "data/enums/QuestEnums.h"
#include "data/records/InventoryRecords.h"
#include "data/records/PlayerData.h"
#include "data/tables/PlayerSTO.h"
#include "engine/Log.h"
#include "engine/loop/FrameLoop.h"
#include "engine/storage/FolderLock.h"
#include "engine/storage/SaveFileStore.h"
#include "engine/ui/ScreenScript.h"
#include "progress/QuestTracker.h"
#include "push/Push.h"
#include "save/ClientSave.h"
#include "save/SaveLoadManager.h"
#include "server/user/UserInfo.h"
#include "services/local/LocalServices.h"
#include "skill/SkillSlots.h"

namespace Tovalen {
namespace {

using StartTest = GameFixture;

TEST_F(StartTest, ANewPlayerComesIntoPlayAndFindsAllAsItWas) {
  const LogCapture log;
  Start();
  StartPlaying();
  UIManager::GetInstance().OnMakeScreens();
  EXPECT_FALSE(log.Contains("error: ")) << log.Lines.back();  // such as a name that a layout lacks
  EXPECT_EQ(TextAt("TopInfoUI/Set_Level"), "Lv.1");
  EXPECT_TRUE(UserInfoCheckSystem::IsUseServer(1));
  const std::string name = TextAt("TopInfoUI/Set_Nickname");
  EXPECT_NE(name, "");

  GetData::PlayerInventoryData().ItemInventoryDic["Item_Diamond"].Amount = 321;
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  Run(2);
  Kill();
  StartPlaying();
  EXPECT_EQ(TextAt("GoodsUI/Set_Diamond_Amount"), "321");
  EXPECT_EQ(TextAt("TopInfoUI/Set_Nickname"), name);
  EXPECT_EQ(GetData::Player().PlayDays, 1);
}

TEST_F(StartTest, KeepsOffWhatThePlayerSwitchedOff) {
  Start();
  StartPlaying();
  EXPECT_TRUE(MessagePushPermissionSystem::IsPushFullyEnabled());
  PushRemoteSystem::OnPushDisagree();
  GameSettingScreenSystem::OnSetSwitch(&RealTimeState::IsShowDamage, false);
  Restart();
  StartPlaying();
  EXPECT_FALSE(PushRemoteSystem::CheckAgree());
  EXPECT_FALSE(GetDataRealTime.IsShowDamage);
  EXPECT_TRUE(GetDataRealTime.IsShowEffect);
}

// Without a word from the features: a press asks for a save, and reports are counted.
TEST_F(StartTest, KeepsWhatThePlayerDidLast) {
  Start();
  StartPlaying();
  SkillActiveSlotSystem::OnEquipToSlot("Item_Skill_Active_02", 2);
  TapOn("ActiveSkillUI/Button_Preset");
  Run(60);
  TapOn("ActiveSkillUI/Button_Preset");
  Run(1.1);
  const QuestData played = GetData::PlayerQuestData();
  Kill();
  StartPlaying();
  EXPECT_EQ(TextAt("ActiveSkillUI/Button_Preset"), "3");

  using enum QuestConditionTargetEnum;
  for (const auto target : {Enemy_Kill_Count, Skill_Use_Count, Current_Level, Play_Time_Count, Screen_Touch}) {
    const std::string_view name = NameOf(target);
    EXPECT_GE(played.AccumulateDic.at(name).Count, 1) << name;
    EXPECT_GE(QuestAccumulateRecordSystem::GetAccumulateData(target), 1) << name;
  }
}

TEST_F(StartTest, ASecondGameOnTheFolderSaysSoAndTouchesNothing) {
  const LogCapture log;
  std::filesystem::create_directories(Folder);
  const FolderLock first(Folder.string());
  Start();
  Run(1);
  EXPECT_EQ(TextAt("NoticePopupUI/Set_Description"), GetWord::Key("Lang_Game_Already_Running"));
  TapOn("NoticePopupUI/Accept_Button");
  EXPECT_TRUE(FrameLoop::Get().IsQuitRequested());
  EXPECT_TRUE(std::filesystem::is_empty(Folder));
}

TEST_F(StartTest, SaysThatTheDeviceIsFullAndGoesOnOnceItIsNot) {
  const LogCapture log;
  const auto isAsked = [&] { return IsShown("ChoicePopupUI"); };
  for (const bool hasFolder : {true, false}) {
    SCOPED_TRACE(hasFolder);
    {
      const FullDisk full;
      if (!hasFolder) {
        Device = "another";
        std::ofstream(Folder / Device) << "no folder can be made here";
      }
      Kill();
      ASSERT_TRUE(RunUntil(isAsked)) << VisibleTree();
      EXPECT_EQ(TextAt("ChoicePopupUI/Set_Description"), GetWord::Key("Lang_Default_Device_Full"));
    }
    if (!hasFolder) std::filesystem::remove(Folder / Device);
    TapOn("ChoicePopupUI/Accept_Button");
    StartPlaying();
  }
}

TEST_F(StartTest, PlaysOnWhateverNumbersASaveHolds) {
  Start();
  StartPlaying();
  Run(2);
  Restart();
  const std::string key = "PlayerData@1", saves = (Folder / "saves").string();
  const std::string saved = SaveFileStore(saves).Load(key).Text;
  const std::regex numbers(R"regex("(?!Format"|Version")(\w+)":-?[0-9.]+)regex");
  const int mostLevel = PlayerSTO::GetInstance().PlayerSettingInfoData.Player_Max_Level;
  int version = 0;
  for (const auto& [odd, level] : {std::pair{"-1", 1}, {"2147483647", mostLevel}}) {
    SCOPED_TRACE(odd);
    LogCapture log;
    const std::string newer = R"("Version":)" + std::to_string(version += 100'000);  // than the copy of the servers
    const std::string text = std::regex_replace(saved, numbers, std::string(R"("$1":)") + odd);
    SaveFileStore(saves).Save(key, std::regex_replace(text, std::regex(R"("Version":\d+)"), newer));
    Kill();
    StartPlaying();
    EXPECT_EQ(GetData::PlayerTitleData().Level, level);
    Run(20);
    EXPECT_GT(QuestAccumulateRecordSystem::GetAccumulateData(QuestConditionTargetEnum::Enemy_Kill_Count), 0);
    std::erase_if(log.Lines, [](const std::string& line) { return line.starts_with("warning"); });
    EXPECT_EQ(log.Lines, std::vector<std::string>());
    SaveLoadManager::GetInstance().SaveFiles->WaitForSaves();  // before the next round writes the same file
  }
}

// Whatever becomes of one call, the start ends in play or in a notice with a button.
TEST_F(StartTest, EndsWithEachServiceFailingHangingOrAnsweringTwice) {
  const LogCapture log;
  Start();
  StartPlaying();
  std::set<std::string> calls;
  for (const std::string& call : Online().CallLog) calls.insert(call.substr(0, call.find(' ')));
  ASSERT_GT(calls.size(), 5u);

  for (const std::string& call : calls) {
    for (const Fault& fault :
         {Fault{.Call = call, .Use = 0, .Error = ServiceError::ServiceUnavailable},
          Fault{.Call = call, .Use = 0, .IsLost = true}, Fault{.Call = call, .IsRepeated = true}}) {
      Forget();
      Online().Faults.push_back(fault);
      const auto isInPlay = [&] { return IsShown("TopInfoUI"); };
      const auto hasNotice = [&] { return IsShown("NoticePopupUI/Accept_Button") || IsShown("ChoicePopupUI"); };
      const auto canStart = [&] { return IsShown("ServerSelectUI/Button_Start"); };
      EXPECT_TRUE(RunUntil([&] { return canStart() || hasNotice(); }, 600)) << call << "\n" << VisibleTree();
      if (!hasNotice()) TapOn("ServerSelectUI/Button_Start");
      EXPECT_TRUE(RunUntil([&] { return isInPlay() || hasNotice(); }, 600)) << call << "\n" << VisibleTree();
    }
  }
}

TEST_F(StartTest, EndsWithTheReasonWhenATableIsAtFault) {
  for (const char* text : {"{", R"({"InfiniteTowerInfoList": [{"Floor_Step": 2}]})"}) {
    const LogCapture log;
    OwnTables tables;
    const std::string path = tables.Write("TowerSTO.json", text);
    Forget();
    std::string reason;
    try {
      Run(1);
    } catch (const std::exception& error) {
      reason = error.what();
    }
    EXPECT_TRUE(reason.starts_with("The game can't start: " + path)) << reason;
  }
}

}  // namespace
}  // namespace Tovalen
