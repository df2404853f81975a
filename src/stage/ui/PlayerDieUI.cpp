#include "stage/ui/PlayerDieUI.h"

#include "common/GetDataRealTime.h"
#include "common/sound/PlaySound.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/UIManager.h"
#include "common/ui/WhenFree.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/records/StageRecords.h"
#include "engine/scene/FollowCamera.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/Widgets.h"
#include "progress/MenuEntries.h"
#include "stage/MainStageBoss.h"
#include "stage/StageManager.h"
#include "stage/StageProgress.h"
#include "stage/ui/BattleBarUI.h"
#include "world/WorldManager.h"
#include "world/player/PlayerLife.h"

namespace Tovalen {

Screen<PlayerDieUIManager> PlayerDieUIMgr{"PlayerDieUI"};

namespace {

using ButtonEnum = PlayerDieUIManager::ButtonEnum;
using TextEnum = PlayerDieUIManager::TextEnum;

struct Tip {
  ButtonEnum Button;
  TextEnum Text;
  std::string_view TextKey, MenuKey;
  NewIconObjectEnum Dot;
};
constexpr Tip Tips[] = {
    {ButtonEnum::Button_Go_3, TextEnum::Set_Desc_3, "Lang_Stage_Fail_03", "AbilityUI_Button",
     NewIconObjectEnum::GlobalMenu_Ability},
    {ButtonEnum::Button_Go_2, TextEnum::Set_Desc_2, "Lang_Stage_Fail_02", "GachaUI_Button",
     NewIconObjectEnum::GlobalMenu_Gacha},
    {ButtonEnum::Button_Go_4, TextEnum::Set_Desc_4, "Lang_Stage_Fail_04", "EquipmentUI_Button",
     NewIconObjectEnum::GlobalMenu_Equipment},
    {ButtonEnum::Button_Go_1, TextEnum::Set_Desc_1, "Lang_Stage_Fail_01", "Shop_Button",
     NewIconObjectEnum::GlobalMenu_Shop},
};

// The first menu where something can be done now.
const Tip& BestTip() {
  const auto* best = std::ranges::find_if(Tips, &AlarmManager::IsDue, &Tip::Dot);
  return best == std::end(Tips) ? Tips[0] : *best;
}

// The hero fell, the time ran out, or the player left.
std::string_view TitleKey() {
  if (PlayerDieSystem::IsDie(*WorldManager::GetInstance().PlayerEnt)) return "Lang_World_Effect_UI_Win_Lose";
  return DataManager::GetInstance().stageContainer->NewTimerRemainSeconds > 0 ? "Lang_Stage_Fail_Retreat"
                                                                              : "Lang_Stage_Fail_Time_Over";
}

// Who called several bosses at once may be strong enough for one.
void ShowBossCount(Text& text) {
  const int chosen = BattleBarUI::WindowBossSpeedUpSettingUISystem::CurrentMultiplier();
  text.SetText(GetWord::Key("Lang_Stage_Fail_Boss_Count_N", {chosen}));
  text.GetObject().SetActive(chosen > 1 && StageCheckSystem::IsCurrentStageTypeTrue(StageEnum::MainBoss) &&
                             StageManager::GetInstance().MainStageBossPlaySys->GetBossCount() > 1);
}

// The panel covers the lower half of the field.
void SetFightAbove(bool isAbove) {
  constexpr float panel = 520;
  FollowCamera* camera = GetDataRealTime.MainCamera.Get();
  if (camera && (isAbove || camera->Covered == panel)) camera->Covered = isAbove ? panel : 0;  // else the chat does
}

}  // namespace

void PlayerDieUIManager::OnInit() {
  for (const Tip& tip : Tips) {
    TextOf(tip.Text).SetText(GetWord::Key(tip.TextKey));
    ButtonOf(tip.Button).Click.Add(this, [this, &tip] {
      OnCloseUI();
      MenuEntrySystem::OnGo(tip.MenuKey);
    });
  }
  UIManager::GetInstance().ScreensChanged.Add({this, &PlayerDieUIManager::OnScreensChange});
}

void PlayerDieUIManager::OnDefeat() {
  const Action show{this, &PlayerDieUIManager::OnShow};
  TextOf(TextEnum::Set_Title).SetText(GetWord::Key(TitleKey()));
  ShowBossCount(TextOf(TextEnum::Set_Boss_Count));
  WhenFree::IsLooking() ? show() : WhenFree::Open(show);
}

void PlayerDieUIManager::OnShow() {
  fading.Kill();
  constexpr Vec2 below{0, 60};
  UIRect::Of(GetObject())->Alpha = 0;
  UIRect::Of(GetObject())->Offset = below;
  for (const Tip& tip : Tips) {
    ButtonOf(tip.Button).GetObject().SetActive(MenuEntrySystem::LockOf(tip.MenuKey).IsOpen());
    ButtonOf(tip.Button).SetStyle(&tip == &BestTip() ? "gold" : "blue");
  }
  GetObject().SetActive(true);
  PlaySound("Sound_Player_Die");
  Tween::Offset(GetObject(), {}, 0.4);
  SetFightAbove(true);
  WhenFree::GetInstance().IsReading = true;
  fading = Tween::Alpha(GetObject(), 1, 1);
  fading.Then(Tween::Pause(30))
      .Then(Tween::Alpha(GetObject(), 0, 1))
      .OnComplete({this, &PlayerDieUIManager::OnCloseUI});
}

// A finger that comes down beside the cards has read them. One that was fighting until now hasn't.
void PlayerDieUIManager::OnFrame() {
  if (UIRect::Of(GetObject())->Alpha < 1) return;
  for (const Vec2 touch : ScreenInput::Get().BegunTouches()) {
    const Object* touched = ScreenInput::Find(touch);
    if (!touched || !touched->IsWithin(GetObject())) return OnCloseUI();
  }
}

// Whatever the player opens has nothing before it.
void PlayerDieUIManager::OnScreensChange() {
  if (IsOpen && !WhenFree::IsLooking()) OnCloseUI();
}

void PlayerDieUIManager::OnCloseUI() {
  WhenFree::Forget({this, &PlayerDieUIManager::OnShow});
  fading.Kill();
  if (IsOpen) SetFightAbove(false);
  WhenFree::GetInstance().IsReading = false;
  GetObject().SetActive(false);
}

}  // namespace Tovalen
