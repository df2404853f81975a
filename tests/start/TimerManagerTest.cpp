#include "common/hub/TimerSchedule.h"
#include "common/hub/UpdateManager.h"
#include "save/SaveLoadFixture.h"
#include "server/ServerManager.h"
#include "start/TimerManager.h"
#include "start/TimerSystems.h"

namespace Tovalen {
namespace {

class TimerManagerTest : public SaveLoadFixture {
 protected:
  TimerManagerTest() {
    ServerManager::GetInstance().OnInit();
    timer.OnInit();
  }

  // Notes the name when the time comes.
  void Schedule(const std::string& name, double seconds) {
    TimerScheduleSystem::OnAddOrUpdateSchedule(name, start.AddSeconds(seconds),
                                               Action::Free([this, name] { played += name; }));
  }

  const DateTime start = GetDataRealTime.ServerDateTime;
  UpdateManager& update = UpdateManager::GetInstance();
  TimerManager& timer = TimerManager::GetInstance();
  std::string played;
};

TEST_F(TimerManagerTest, CarriesTheClockOnOncePlayBegins) {
  int minutes = 0;
  update.MinutesTimerChangeEvent.Add(Action::Free([&] { ++minutes; }));
  const auto run = [](int frames, double seconds) {
    for (int i = 0; i < frames; ++i) FrameLoop::Get().RunFrame(seconds);
  };
  run(80, 0.75);
  EXPECT_EQ(GetDataRealTime.ServerDateTime, start);

  timer.RealtimeSys->OnStartTimeSet();
  run(79, 0.75);
  EXPECT_EQ(minutes, 0);
  run(1, 0.75);
  EXPECT_EQ(minutes, 1);
  EXPECT_EQ(GetDataRealTime.ServerDateTime, start.AddSeconds(60));
  EXPECT_EQ(GetData::PlayerTitleData().LastPlayDateTime, start.AddSeconds(60));
  run(1, 200);
  EXPECT_EQ(minutes, 2);

  Time.Scale = 0;
  run(1, 200);
  EXPECT_EQ(GetDataRealTime.ServerDateTime, start.AddSeconds(260));
}

TEST_F(TimerManagerTest, KeepsWhatNobodyAskedToSaveOnceAMinute) {
  Load();
  timer.RealtimeSys->OnStartTimeSet();
  GetData::PlayerTitleData().TotalExp = 77;
  Run(61);
  Start("phone");
  Load();
  EXPECT_EQ(GetData::PlayerTitleData().TotalExp, 77);
}

TEST_F(TimerManagerTest, PlaysWhatIsDueTheEarliestFirst) {
  Schedule("X", 5);
  Schedule("Y", 3);
  Schedule("Z", 9);
  Schedule("W", 1);
  TimerScheduleSystem::OnRemoveSchedule("W");
  TimerScheduleSystem::OnRemoveSchedule("nobody");
  TimerScheduleSystem::OnAddOrUpdateSchedule("X", start.AddSeconds(5), Action::Free([this] {
                                               played += "X";
                                               Schedule("X", 3600);
                                             }));
  GetDataRealTime.ServerDateTime = start.AddSeconds(5);
  TimerScheduleSystem::OnCheckAndPlaySchedule();
  EXPECT_EQ(played, "YX");
  EXPECT_EQ(GetDataRealTime.TimeScheduleList.size(), 2u);

  GetDataRealTime.ServerDateTime = start.AddSeconds(3600);
  timer.RealtimeSys->OnStartTimeSet();
  FrameLoop::Get().RunFrame(1);
  EXPECT_EQ(played, "YXZX");
}

}  // namespace
}  // namespace Tovalen
