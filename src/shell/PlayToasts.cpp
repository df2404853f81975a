#include "shell/PlayToasts.h"

#include "common/open/OpenNoticeUI.h"
#include "common/ui/UIManager.h"
#include "common/ui/WhenFree.h"
#include "common/ui/kit/Motion.h"
#include "common/words/GetWord.h"
#include "data/tables/MainMenuSTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"
#include "ranking/RankingManager.h"
#include "stat/StatBattlePower.h"

namespace Tovalen {

Screen<ToastGuideUIManager> ToastGuideUIMgr{"ToastGuideUI"};
Screen<ToastBattlePowerUIManager> ToastBattlePowerUIMgr{"ToastBattlePowerUI"};

namespace {

constexpr double GatherSeconds = 2, PowerSeconds = 2, PowerFadeSeconds = 1, PauseSeconds = 1;
constexpr double FirstPower = 100;  // less was not reckoned yet
constexpr Color Good{0x9d, 0xf5, 0x6e}, Bad{0xff, 0x8d, 0x7d};

constexpr float BubbleGap = 16, BubbleMargin = 24;
constexpr double WaySeconds = 3;  // as long as it is named

// The button around the field from which the player gets there.
std::string_view FirstStepTo(std::string_view openKey) {
  constexpr std::pair<std::string_view, std::string_view> steps[] = {
      {"Content_Mastery", "AbilityUI_Button"},  {"Content_Mystic_Workshop", "FriendsUI_Button"},
      {"Content_", "ContentsUI_Button"},        {"Gacha_", "GachaUI_Button"},
      {"Inventory_", "EquipmentUI_Button"},     {"Ability_", "AbilityUI_Button"},
      {"Artifact_", "AbilityUI_Button"},        {"Skill_Slot_Open_", "EquipmentUI_Button"},
  };
  for (const auto& [key, entry] : MainMenuSTO::GetInstance().MainMenuInfoDic) {
    if (entry.Open_Key == openKey) return entry.Show_Type == MainMenuShowEnum::Menu ? "Menu_Button" : std::string_view(key);
  }
  const auto step = std::ranges::find_if(steps, [openKey](const auto& row) { return openKey.starts_with(row.first); });
  return step == std::end(steps) ? "" : step->second;
}

void PointAtFirstStepTo(std::string_view openKey) {
  if (!WhenFree::IsLooking()) return;
  const std::string_view button = FirstStepTo(openKey);
  for (const char* menu : {"MainIconUI", "GlobalMenuUI"}) {
    const Object* found = UIManager::GetInstance().Find(menu)->GetObject().Find(button);
    if (!found || !found->IsActiveInHierarchy()) continue;
    ToastGuideUIMgr->OnOpenUI(GetWord::Key("Lang_Open_Notice_UI_Way"), WaySeconds, found);
  }
}

}  // namespace

// --- Battle power ---

void ToastBattlePowerUIManager::OnOpenUI() {
  if (!changeHandle.IsRunning()) changeHandle = WaitAndShow();
}

Routine ToastBattlePowerUIManager::WaitAndShow() {
  co_await RealSeconds(GatherSeconds);
  if (prevPower < 1) {
    co_await Until([] { return StatBattlePowerSystem::GetNormalBattlePower() > FirstPower; });
    prevPower = StatBattlePowerSystem::GetNormalBattlePower();
    co_return;
  }
  const double power = StatBattlePowerSystem::GetNormalBattlePower();
  const double difference = power - std::exchange(prevPower, power);
  if (std::abs(difference) < 1) co_return;
  Show(difference);
  RankingManager::OnNewScore(LeaderboardEnum::Power);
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

// --- Hints ---

void ToastGuideUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Box_Close).Click.Add({this, &ToastGuideUIManager::OnCloseUI});
  OpenNoticeUIMgr->PointThere = &PointAtFirstStepTo;
}

void ToastGuideUIManager::OnOpenUI(std::string_view message, double showSeconds, const Object* about) {
  TextOf(TextEnum::Set_Guide).SetText(message);
  const double fadeSeconds = showSeconds < 1 ? 0 : 1;
  Kit::ShowForAWhile(GetObject(), showSeconds - fadeSeconds, fadeSeconds);
  if (!about) return;

  UIRect& bubble = *UIRect::Of(WindowOf(WindowEnum::Window_Message));
  const Rect place = UIRect::Of(*about)->ScreenRect();
  const Vec2 size = bubble.Size();
  const float above = place.Y - size.Y - BubbleGap;
  bubble.Offset.X = std::clamp(place.Center().X - size.X / 2, BubbleMargin, CanvasWidth - size.X - BubbleMargin);
  bubble.Offset.Y = above >= BubbleMargin ? above : place.Y + place.H + BubbleGap;
}

void ToastGuideUIManager::OnCloseUI() {
  Tween::KillAll(GetObject());
  GetObject().SetActive(false);
}

}  // namespace Tovalen
