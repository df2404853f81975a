#include "common/device/PlayerPrefsSystem.h"
#include "common/words/GetWord.h"
#include "content/MissionQuest.h"
#include "data/records/ContentRecords.h"
#include "data/records/PartnerRecords.h"
#include "data/tables/MissionQuestSTO.h"
#include "data/tables/PartnerSTO.h"
#include "engine/scene/Scenes.h"
#include "push/Push.h"
#include "save/SaveLoadFixture.h"
#include "services/NotificationService.h"

namespace Tovalen {
namespace {

class PushTest : public SaveLoadFixture {
 protected:
  PushTest() {
    PushRemoteSystem::OnPushAgree();
    GetDataRealTime.IsPlaySceneLoadDone = true;
    SaveLoadManager::GetInstance().GetObject().Add<PushRetentionSystem>();
  }

  std::string Scheduled() {
    std::string times;
    for (const LocalServer::Reminder& reminder : services->Reminders) {
      times += (times.empty() ? "" : " | ") + reminder.Time.Format();
    }
    return times;
  }

  PlayerPrefsSystem& device = *SystemManager::GetInstance().PlayerPrefsSys;
};

TEST_F(PushTest, RemindsWhoLeavesOnce) {
  const std::string four = "2026-03-03 05:00:00 | 2026-03-05 09:00:00 | 2026-03-09 09:00:00 | 2026-03-16 09:00:00";
  Scenes::Get().TellPause(true);
  EXPECT_EQ(Scheduled(), four);
  Scenes::Get().TellQuit();
  EXPECT_EQ(Scheduled(), four);
  DeviceClock::Get().Shift(TimeSpan::FromDays(4));
  EXPECT_EQ(services->TakeDueReminders().size(), 2u);  // which the device has shown
  EXPECT_EQ(Scheduled(), four.substr(44));
  Scenes::Get().TellPause(false);
  EXPECT_EQ(Scheduled(), "");

  PushRemoteSystem::OnPushDisagree();
  Scenes::Get().TellPause(true);
  EXPECT_EQ(Scheduled(), "");
}

// By the servers' clock, which is ahead of the device's.
TEST_F(PushTest, CallsBackWhenTheWorkIsDone) {
  GetDataRealTime.ServerDateTime = now.AddDays(100);
  GetData::MagicWorkshopPlayData().ForgeSlot = {.Recipe_Key = PartnerSTO::GetInstance().ForgeRecipeDic.Keys().front(),
                                                .Forge_Start_DateTime = GetDataRealTime.ServerDateTime,
                                                .Craft_Remain_Seconds = 3600};
  GetData::PlayerContentData().MissionQuestPlayList = {
      {.OrderKey = MissionQuestSTO::GetInstance().MissionQuestOrderInfoDic.Keys().front(),
       .StartDateTime = GetDataRealTime.ServerDateTime}};
  const double errand = MissionQuestInfoSystem::GetRemainSeconds(0);
  ASSERT_GT(errand, 0);
  Scenes::Get().TellPause(true);
  for (const auto& [title, seconds] : {std::pair{"Workshop", 3600.}, {"Errands", errand}}) {
    const std::string text = GetWord::Key("Lang_Push_" + std::string(title) + "_Title");
    const auto reminder = std::ranges::find(services->Reminders, text, &LocalServer::Reminder::Title);
    ASSERT_NE(reminder, services->Reminders.end()) << title;
    EXPECT_EQ(reminder->Time.Format(), now.AddSeconds(seconds).Format());
  }
}

TEST_F(PushTest, KeepsTheQuietHours) {
  const struct {
    PushDND Quiet;
    const char *Due, *Comes;  // by the clock on the wall
  } cases[] = {
      {{true, 23, 8}, "2026-03-04 23:30:00", "2026-03-05 08:00:00"},
      {{true, 23, 8}, "2026-03-04 02:00:00", "2026-03-04 08:00:00"},
      {{true, 23, 8}, "2026-03-04 08:00:00", "2026-03-04 08:00:00"},
      {{true, 9, 18}, "2026-03-04 12:10:00", "2026-03-04 18:00:00"},
      {{true, 9, 9}, "2026-03-04 09:10:00", "2026-03-04 09:10:00"},
      {{false, 23, 8}, "2026-03-04 23:30:00", "2026-03-04 23:30:00"},
  };
  for (const auto& test : cases) {
    device.OnSetPushDND(test.Quiet);
    PushLocalSystem::CancelAllLocalNotification();
    PushLocalSystem::RegisterLocal("Title", "Text", DateTime::Parse(test.Due)->FromLocal());
    EXPECT_EQ(Scheduled(), DateTime::Parse(test.Comes)->FromLocal().Format()) << test.Due;
  }
}

// The player's answer decides, and the device's; a question that nobody answers doesn't hold up the start.
TEST_F(PushTest, AsksTheDeviceOnlyForWhoAgreed) {
  services->Faults = {{.Call = "RequestPermission", .IsLost = true}};
  const Routine silent = MessagePushPermissionSystem::RequestPushPermissionAndWaitCoroutine();
  Run(31);
  EXPECT_FALSE(silent.IsRunning());
  EXPECT_FALSE(MessagePushPermissionSystem::IsPushFullyEnabled());

  PushRemoteSystem::OnPushDisagree();
  MessagePushPermissionSystem::RequestPushPermissionAndWaitCoroutine();
  EXPECT_EQ(std::ranges::count(services->CallLog, "RequestPermission"), 1);

  PushRemoteSystem::OnPushAgree();
  MessagePushPermissionSystem::RequestPushPermissionAndWaitCoroutine();
  EXPECT_TRUE(MessagePushPermissionSystem::IsPushFullyEnabled());
}

}  // namespace
}  // namespace Tovalen
