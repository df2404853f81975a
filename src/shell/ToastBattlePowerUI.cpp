#include "shell/ToastBattlePowerUI.h"

#include "common/ui/kit/Motion.h"
#include "engine/loop/Tween.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/Widgets.h"
#include "ranking/RankingManager.h"
#include "shell/TopInfoUI.h"
#include "stat/StatBattlePower.h"

namespace Tovalen {

Screen<ToastBattlePowerUIManager> ToastBattlePowerUIMgr{"ToastBattlePowerUI"};

namespace {

constexpr double GatherSeconds = 2, LookSeconds = 0.5, PowerSeconds = 2, PowerFadeSeconds = 1, PauseSeconds = 1;
constexpr double FirstPower = 100;  // less was not reckoned yet
constexpr Color Good{0x9d, 0xf5, 0x6e}, Bad{0xff, 0x8d, 0x7d};

// The toast lies on the strip that shows the player's experience: nothing else may cover that.
bool IsPlaceInSight() {
  Object& place = TopInfoUIMgr->ButtonOf(TopInfoUIManager::ButtonEnum::Player_Info_Button).GetObject();
  const Object* found = ScreenInput::Find(UIRect::Of(place)->ScreenRect().Center());
  return found && found->IsWithin(place);
}

}  // namespace

void ToastBattlePowerUIManager::OnOpenUI() {
  if (!changeHandle.IsRunning()) changeHandle = WaitAndShow();
}

Routine ToastBattlePowerUIManager::WaitAndShow() {
  co_await RealSeconds(GatherSeconds);
  if (prevPower < 1) {
    co_await Until([] { return StatBattlePowerSystem::GetNormalBattlePower() > FirstPower; });
    prevPower = StatBattlePowerSystem::GetNormalBattlePower();
    prevIdlePower = StatBattlePowerSystem::GetIdlePower();
    co_return;
  }
  while (!IsPlaceInSight()) co_await RealSeconds(LookSeconds);
  const double power = StatBattlePowerSystem::GetNormalBattlePower();
  const double difference = power - std::exchange(prevPower, power);
  const double idle = StatBattlePowerSystem::GetIdlePower();
  const double idleDifference = idle - std::exchange(prevIdlePower, idle);
  if (std::abs(difference) < 1) co_return;
  RankingManager::OnNewScore(LeaderboardEnum::Power);
  if (std::abs(difference - idleDifference) < 1) co_return;
  Show(difference);
  co_await RealSeconds(PowerSeconds + PowerFadeSeconds + PauseSeconds);
}

void ToastBattlePowerUIManager::Show(double difference) {
  const bool isRise = difference > 0;
  ObjectOf(GetObjectEnum::Get_Up).SetActive(isRise);
  ObjectOf(GetObjectEnum::Get_Down).SetActive(!isRise);
  Text& text = TextOf(TextEnum::Set_Change_Power);
  text.SetColor(isRise ? Good : Bad);
  Kit::CountUp(text, 0, difference, 1).SetEase(Ease::OutCubic);
  Kit::ShowForAWhile(GetObject(), PowerSeconds, PowerFadeSeconds);
}

}  // namespace Tovalen
