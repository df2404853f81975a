#include "idle/ui/IdleRewardUI.h"

#include "common/GetDataRealTime.h"
#include "common/sound/PlaySound.h"
#include "common/ui/BlackWallUI.h"
#include "common/ui/WhenFree.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Motion.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/enums/StageEnums.h"
#include "data/records/TitleRecords.h"
#include "data/tables/SettingSTO.h"
#include "engine/ui/Widgets.h"
#include "shell/GoodsUI.h"
#include "shell/PowerSaveModeUI.h"

namespace Tovalen {

Screen<IdleRewardUIManager> IdleRewardUIMgr{"IdleRewardUI"};

namespace {

LiveText HoursAndMinutes(int minutes) {
  if (minutes < 60) return GetWord::Key("Lang_Default_Date_Time_N_Min", {minutes});
  if (minutes % 60 == 0) return GetWord::Key("Lang_Default_Date_Time_N_H", {minutes / 60});
  return GetWord::Key("Lang_Idle_Reward_Time", {minutes / 60, minutes % 60});
}

// Whoever comes back does nothing yet, so a window that was left open, or a fight, is no reason to wait. What he watches is.
bool IsSeenNow() {
  using enum StageEnum;
  const StageEnum stage = GetDataRealTime.PlayStageType;
  const bool isWatched = stage == Cutscene || stage == Story || stage == PvpDuel;
  return GetDataRealTime.IsPlaySceneLoadDone && !isWatched && !BlackWallUIMgr.IsOpen() && !PowerSaveModeUIMgr.IsOpen();
}

// What the experience has made of the hero; blank when it stayed what it was.
LiveText LevelText(int levelBefore) {
  const int level = GetData::PlayerTitleData().Level;
  if (level == levelBefore) return {};
  return LiveText::Of([levelBefore, level] {
    return GetWord::BeforeAfter(GetWord::Key("Lang_Default_UI_Level_N", {levelBefore}),
                                GetWord::Key("Lang_Default_UI_Level_N", {level}));
  });
}

}  // namespace

IdleRewardUIManager::IdleRewardUIManager() : ItemGridToast({.MessageKey = "Lang_Idle_Reward_List"}) {}

void IdleRewardUIManager::OnInit() {
  ItemGridToast::OnInit();
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &IdleRewardUIManager::OnCollect});
  UpdateWhileShown(GetObject(), 0.5, {this, &IdleRewardUIManager::FillLevel});  // the level may still rise
}

void IdleRewardUIManager::OnPaid(const ItemAmounts& reward, int forMinutes) {
  if (minutes == 0) levelBefore = GetData::PlayerTitleData().Level;  // the level rises in a moment
  minutes += forMinutes;
  for (const ItemInventoryStruct& item : reward) items.Add(item.ItemKey, item.Amount);
  WhenFree::Open({this, &IdleRewardUIManager::OnWelcome});  // at a start, before the calendar
  WelcomeSoon();
}

Routine IdleRewardUIManager::WelcomeSoon() {
  constexpr double untilLevelsRose = 1.2;
  co_await RealSeconds(untilLevelsRose);
  if (!IsOpen && IsSeenNow()) OnWelcome();
}

void IdleRewardUIManager::OnWelcome() {
  if (minutes == 0) return;  // he was welcomed already
  OnOpenUI(std::exchange(items, {}), GetWord::Key("Lang_Idle_Reward_List", {HoursAndMinutes(minutes)}));
  FillTime();
  shownLevelBefore = levelBefore;
  FillLevel();
  minutes = 0;
  PlaySound("Sound_Idle_Reward");
}

void IdleRewardUIManager::FillTime() {
  const int most = SettingSTO::GetInstance().IdleRewardMaxMinutes;
  ImageUIDic.at("Set_Time_Gauge")->Fill = std::min(static_cast<float>(minutes) / static_cast<float>(most), 1.f);
  TextUIDic.at("Set_Time")->SetText(LiveText::Of([away = minutes, most] {
    const std::string time = HoursAndMinutes(away);
    return away > most ? time : time + " / " + std::string(HoursAndMinutes(most));  // more than one time away
  }));
}

void IdleRewardUIManager::FillLevel() {
  const LiveText level = LevelText(shownLevelBefore);
  TextUIDic.at("Set_Level")->SetText(level);
  TextUIDic.at("Set_Level")->GetObject().SetActive(!level.empty());
}

void IdleRewardUIManager::OnCollect() {
  const GoodsUIManager& goods = *GoodsUIMgr;
  Kit::FlyToCounter("Item_Gold", {540, 1100}, goods.ObjectOf(GoodsUIManager::GetObjectEnum::Get_Gold), 12);
}

}  // namespace Tovalen
