#include "stage/ui/BattleBarUI.h"

#include "common/GetDataRealTime.h"
#include "common/hub/UpdateManager.h"
#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/ui/Alert.h"
#include "common/ui/WhenFree.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/StageRecords.h"
#include "data/tables/StageSTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"
#include "monster/MonsterEntity.h"
#include "monster/MonsterInfo.h"
#include "save/DeviceCache.h"
#include "save/SaveLoadManager.h"
#include "stage/StageMode.h"
#include "world/ObjectEntity.h"

namespace Tovalen {

Screen<BattleBarUIManager> BattleBarUIMgr{"BattleBarUI"};

namespace {

constexpr double RefreshSeconds = 0.1;

const StageContainer& Stage() {
  return *DataManager::GetInstance().stageContainer;
}
const StageSettingInfo& Settings() {
  return StageSTO::GetInstance().StageSettingInfoData;
}

void SetFill(Image& bar, float fill) {
  Tween::KillAll(bar.GetObject());
  bar.Fill = fill;
}

void SlideFill(Image& bar, float fill, double seconds) {
  Tween::KillAll(bar.GetObject());
  Tween::Value(bar.GetObject(), bar.Fill, fill, seconds, [&bar](double now) { bar.Fill = static_cast<float>(now); });
}

float ShareOf(double part, double whole) {
  return whole > 0 ? static_cast<float>(std::max(part, 0.0) / whole) : 0;
}

void SetBeckoning(const Button& button, bool isOn) {
  Object& face = button.GetObject();
  Tween::KillAll(face);
  face.LocalScale = {1, 1, 1};
  if (isOn) Tween::Scale(face, 1.2f, 0.4).SetLoops(-1, LoopKind::ThereAndBack);
}

// The fight has lasted for a while, and by its end not even half of the bosses' health would be gone.
bool IsHopeless(float left) {
  constexpr float seconds = 15;
  const float spent = Stage().NewTimerMaxSeconds - Stage().NewTimerRemainSeconds;
  return GetDataRealTime.IsBattleStart && spent > seconds && (1 - left) * Stage().NewTimerMaxSeconds < spent / 2;
}

// Where the player's choice stands in the list; once it is no longer there, a single boss.
size_t ChosenIndex() {
  const std::vector<int>& choices = Settings().Boss_Speed_Up_Multipliers;
  for (const int wanted : {SaveLoadManager::GetInstance().CacheSys->GetBossSpeedUpMultiplier(), 1}) {
    const auto found = std::ranges::find(choices, wanted);
    if (found != choices.end()) return static_cast<size_t>(found - choices.begin());
  }
  return 0;
}

}  // namespace

namespace BattleBarUI {

using ButtonEnum = BattleBarUIManager::ButtonEnum;
using GetObjectEnum = BattleBarUIManager::GetObjectEnum;
using ImageEnum = BattleBarUIManager::ImageEnum;
using TextEnum = BattleBarUIManager::TextEnum;
using WindowEnum = BattleBarUIManager::WindowEnum;

// --- Kills ---

void BattleBarUICounterSystem::OnStart() {
  OnStop();
  monitorHandle = Monitor();
  screen.WindowOf(WindowEnum::Window_Counter).SetActive(true);
}

void BattleBarUICounterSystem::OnStop() {
  monitorHandle.Stop();
  Tween::KillAll(screen.ImageOf(ImageEnum::Set_Counter_Slider).GetObject());
}

Routine BattleBarUICounterSystem::Monitor() {
  Text& count = screen.TextOf(TextEnum::Set_Counter_Count);
  Image& bar = screen.ImageOf(ImageEnum::Set_Counter_Slider);
  count.SetText("");
  SetFill(bar, 0);
  co_await Until{[] { return GetDataRealTime.IsBattleStart; }};
  std::pair shown{-1, -1};
  while (GetDataRealTime.IsBattleStart) {
    const std::pair<int, int> now{Stage().KillCountCurrent, Stage().KillCountGaol};
    if (std::exchange(shown, now) != now) {
      count.SetText(std::to_string(now.first) + "/" + std::to_string(now.second));
      SlideFill(bar, ShareOf(now.first, now.second), 0.3);
    }
    co_await NextFrame();
  }
  count.SetText("");
  SetFill(bar, 1);
}

// --- Health ---

void BattleBarUIHPSystem::OnStart(const std::vector<Ref<ObjectEntity>>& enemies) {
  hpHandle.Stop();
  screen.WindowOf(WindowEnum::Window_HP).SetActive(true);
  if (!enemies.empty()) hpHandle = Monitor(enemies);
}

void BattleBarUIHPSystem::OnStop() {
  hpHandle.Stop();
  Tween::KillAll(screen.ImageOf(ImageEnum::Set_HP_Slider).GetObject());
  Tween::KillAll(screen.ImageOf(ImageEnum::Set_HP_Slider_White).GetObject());
  screen.WindowOf(WindowEnum::Window_HP).SetActive(false);
}

Routine BattleBarUIHPSystem::Monitor(std::vector<Ref<ObjectEntity>> enemies) {
  Image& bar = screen.ImageOf(ImageEnum::Set_HP_Slider);
  SetFill(bar, 1);
  double full = 0;  // also of those who die
  for (const Ref<ObjectEntity>& enemy : enemies) full += enemy ? enemy->BattleDataUse.FullHp.Get() : 0;
  float shown = -1;
  bool isAdvised = false;
  size_t named = enemies.size();
  while (true) {
    double current = 0;
    for (const Ref<ObjectEntity>& enemy : enemies) current += enemy ? enemy->BattleDataUse.CurrentHp.Get() : 0;
    const auto isAwake = [](const Ref<ObjectEntity>& enemy) { return enemy && enemy->BattleDataUse.IsRemainHp(); };
    const size_t first = static_cast<size_t>(std::ranges::find_if(enemies, isAwake) - enemies.begin());
    if (first < enemies.size() && std::exchange(named, first) != first) {
      BattleBarUIMgr->DefaultTextUISys->OnRefreshBossNameText(enemies[first]->MonsterEnt->MonsterKey,
                                                              static_cast<int>(first));
    }
    const float share = ShareOf(current, full);
    if (std::exchange(shown, share) != share) {
      screen.TextOf(TextEnum::Set_HP_Count)
          .SetText(GetWord::ShortNumber(std::max(current, 0.0)) + " / " + GetWord::ShortNumber(full));
      SlideFill(bar, share, 0.1);
      SlideFill(screen.ImageOf(ImageEnum::Set_HP_Slider_White), share, 0.5);  // what was lost stays white for a moment
    }
    const bool isWithCrowd = screen.WindowOf(WindowEnum::Window_Counter).IsActive();  // which is beaten first
    if (!isAdvised && !isWithCrowd && IsHopeless(share)) {
      isAdvised = true;
      BattleBarUIMgr->ButtonSys->OnAdvise();
    }
    co_await RealSeconds(RefreshSeconds);
  }
}

// --- The way out ---

BattleBarUIButtonSystem::BattleBarUIButtonSystem(UIBase& screen) : screen(screen) {
  screen.ButtonOf(ButtonEnum::Button_Exit).Click.Add({this, &BattleBarUIButtonSystem::OnExitButtonClick});
}

void BattleBarUIButtonSystem::OnShow() {
  SetBeckoning(screen.ButtonOf(ButtonEnum::Button_Exit), false);
  screen.ButtonOf(ButtonEnum::Button_Exit).Interactable = true;
  screen.WindowOf(WindowEnum::Window_Button).SetActive(true);
}

void BattleBarUIButtonSystem::OnAdvise() {
  if (!WhenFree::IsLooking()) return;
  Alert::FlowNotice::Key("Lang_Battle_Bar_UI_Hopeless");
  SetBeckoning(screen.ButtonOf(ButtonEnum::Button_Exit), true);
}

void BattleBarUIButtonSystem::OnDisableExitButton() {
  screen.ButtonOf(ButtonEnum::Button_Exit).Interactable = false;
}

void BattleBarUIButtonSystem::OnExitButtonClick() {
  if (!GetDataRealTime.IsBattleStart) return;
  OnDisableExitButton();
  UpdateManager::GetInstance().StageExitEvent.RunThenClear();
}

// --- Which fight of several it is ---

void BattleBarUIRoundSystem::OnShowRound() {
  Show(GetWord::Key("Lang_Battle_Bar_UI_Round_N", {Stage().StageRound.Get()}));
}

void BattleBarUIRoundSystem::OnShowTowerFloor(std::string_view showText) {
  Show(GetWord::Key("Lang_Default_N_Area", {showText}));
}

void BattleBarUIRoundSystem::Show(const std::string& text) {
  screen.TextOf(TextEnum::Set_Round).SetText(text);
  screen.WindowOf(WindowEnum::Window_Round).SetActive(true);
}

void BattleBarDungeonTicketUISystem::OnShow(int chapter, std::string_view ticketKey, int64_t amount) {
  screen.TextOf(TextEnum::Set_Dungeon_Chapter_level)
      .SetText(GetWord::Key("Lang_Content_Dungeon_UI_Chapter_Title_N", {chapter}));
  screen.ImageOf(ImageEnum::Set_Ticket_Icon).SetPicture(GetSprite::ItemIcon(ticketKey));
  screen.TextOf(TextEnum::Set_Ticket_Amount).SetText(GetWord::ShortNumber(amount));
  screen.WindowOf(WindowEnum::Window_Dungeon).SetActive(true);
}

// --- Time ---

void NewTimerMonitorUISystem::OnStartAndShowUI() {
  timerHandle.Stop();
  SetFill(screen.ImageOf(ImageEnum::Set_Timer_Slider),
          ShareOf(Stage().NewTimerRemainSeconds, Stage().NewTimerMaxSeconds));
  timerHandle = Monitor();
  screen.WindowOf(WindowEnum::Window_Timer).SetActive(true);
}

void NewTimerMonitorUISystem::OnStopAndHideUI() {
  timerHandle.Stop();
  screen.WindowOf(WindowEnum::Window_Timer).SetActive(false);
}

Routine NewTimerMonitorUISystem::Monitor() {
  constexpr int lastSeconds = 5;  // are heard
  Image& bar = screen.ImageOf(ImageEnum::Set_Timer_Slider);
  int heard = lastSeconds + 1;
  while (true) {
    const float remaining = std::max<float>(Stage().NewTimerRemainSeconds, 0);
    const int seconds = static_cast<int>(std::ceil(remaining));
    if (std::exchange(heard, std::min(heard, seconds)) > seconds && WhenFree::IsLooking()) {
      PlaySound(seconds > 0 ? "Sound_Countdown" : "Sound_Countdown_End");
    }
    screen.TextOf(TextEnum::Set_Count_Down).SetText(FormatNumber(remaining, "00.0"));
    SlideFill(bar, ShareOf(remaining, Stage().NewTimerMaxSeconds), RefreshSeconds);
    if (remaining <= 0) co_return;
    co_await RealSeconds(RefreshSeconds);
  }
}

// --- Who is fought ---

void DefaultTextUISystem::OnRefreshBossNameText(std::string_view monsterKey, int stepsAbove) {
  if (GetWord::IsNullOrWhiteSpace(monsterKey)) return;
  LiveText name = MonsterInfoSystem::GetMonsterName(monsterKey);
  if (PlayedMode().IsStageLadder) {
    const int level = GetData::PlayerMainStageData().StageLevel + stepsAbove;  // also for who farms an easier one
    name = LiveText::Of([level, key = std::string(monsterKey)] {
      return GetWord::Key("Lang_Default_UI_Level_N", {level}) + "-" + MonsterInfoSystem::GetMonsterName(key);
    });
  }
  screen.TextOf(TextEnum::Set_Boss_Name).SetText(name);
}

// --- Several bosses at once ---

WindowBossSpeedUpSettingUISystem::WindowBossSpeedUpSettingUISystem(UIBase& screen) : screen(screen) {
  screen.ButtonOf(ButtonEnum::Button_W_Boss_Speed_Up_Fold)
      .Click.Add({this, &WindowBossSpeedUpSettingUISystem::OnFoldButtonClick});
}

int WindowBossSpeedUpSettingUISystem::CurrentMultiplier() {
  const std::vector<int>& choices = Settings().Boss_Speed_Up_Multipliers;
  return choices.empty() ? 1 : choices[ChosenIndex()];
}

float WindowBossSpeedUpSettingUISystem::GetBossSpeedUpBattleTimeRate() {
  const std::vector<float>& rates = Settings().Boss_Speed_Up_Battle_Time_Reduction_Rates;
  if (rates.empty() || rates.size() != Settings().Boss_Speed_Up_Multipliers.size()) return 1;
  return std::clamp(rates[ChosenIndex()], 0.01f, 1.0f);
}

void WindowBossSpeedUpSettingUISystem::OnFoldButtonClick() {
  const std::vector<int>& choices = Settings().Boss_Speed_Up_Multipliers;
  if (choices.empty()) return;
  const int next = choices[(ChosenIndex() + 1) % choices.size()];
  SaveLoadManager::GetInstance().CacheSys->OnSetBossSpeedUpMultiplier(next);
  isNewIconHandled = true;
  SetBeckoning(screen.ButtonOf(ButtonEnum::Button_W_Boss_Speed_Up_Fold), false);
  screen.ObjectOf(GetObjectEnum::Get_Boss_Speed_Up_New_Icon_Layer).SetActive(false);
  SetLabel();
  Alert::FlowNotice::Text(GetWord::Key("Lang_Battle_Bar_UI_Boss_Count_N", {next}));
}

void WindowBossSpeedUpSettingUISystem::SetLabel() {
  screen.TextOf(TextEnum::Set_Speed_Up_Fold).SetText("x" + std::to_string(CurrentMultiplier()));
}

void WindowBossSpeedUpSettingUISystem::OnShowUI() {
  if (Settings().Boss_Speed_Up_Multipliers.size() < 2) return OnHideUI();
  SetLabel();
  const bool isNew = !std::exchange(isNewIconHandled, true) && CurrentMultiplier() == 1;
  screen.ObjectOf(GetObjectEnum::Get_Boss_Speed_Up_New_Icon_Layer).SetActive(isNew);
  screen.WindowOf(WindowEnum::Window_Boss_Speed_Up).SetActive(true);
}

void WindowBossSpeedUpSettingUISystem::OnAdvise() {
  if (!WhenFree::IsLooking() || Settings().Boss_Speed_Up_Multipliers.size() < 2 || std::exchange(isAdvised, true))
    return;
  Alert::FlowNotice::Key("Lang_Battle_Bar_UI_Call_More");
  SetBeckoning(screen.ButtonOf(ButtonEnum::Button_W_Boss_Speed_Up_Fold), true);
}

void WindowBossSpeedUpSettingUISystem::OnHideUI() {
  SetBeckoning(screen.ButtonOf(ButtonEnum::Button_W_Boss_Speed_Up_Fold), false);
  screen.WindowOf(WindowEnum::Window_Boss_Speed_Up).SetActive(false);
}

}  // namespace BattleBarUI

// --- The whole bar ---

void BattleBarUIManager::OnInit() {
  CounterSys = std::make_unique<BattleBarUI::BattleBarUICounterSystem>(*this);
  HPSys = std::make_unique<BattleBarUI::BattleBarUIHPSystem>(*this);
  ButtonSys = std::make_unique<BattleBarUI::BattleBarUIButtonSystem>(*this);
  RoundSys = std::make_unique<BattleBarUI::BattleBarUIRoundSystem>(*this);
  DungeonTicketSys = std::make_unique<BattleBarUI::BattleBarDungeonTicketUISystem>(*this);
  NewTimerMonitorUISys = std::make_unique<BattleBarUI::NewTimerMonitorUISystem>(*this);
  DefaultTextUISys = std::make_unique<BattleBarUI::DefaultTextUISystem>(*this);
  WindowBossSpeedUpSettingUISys = std::make_unique<BattleBarUI::WindowBossSpeedUpSettingUISystem>(*this);
  SetHideAllUI();
}

void BattleBarUIManager::SetHideAllUI() {
  CounterSys->OnStop();
  HPSys->OnStop();
  NewTimerMonitorUISys->OnStopAndHideUI();
  for (const auto& [name, window] : WindowUIDic) window->SetActive(false);
}

void BattleBarUIManager::OnFightOver() {
  ButtonSys->OnDisableExitButton();
  NewTimerMonitorUISys->OnStopAndHideUI();
  Tween::Alpha(GetObject(), 0, 0.4);
}

void BattleBarUIManager::OnOpenUI() {
  SetHideAllUI();
  Tween::KillAll(GetObject());
  UIRect::Of(GetObject())->Alpha = 1;
  GetObject().SetActive(true);
}

void BattleBarUIManager::OnCloseUI() {
  SetHideAllUI();
  GetObject().SetActive(false);
}

void BattleBarUIManager::OnStartHP(MonsterEntity& monster) {
  OnStartHP(*monster.ObjectEnt);
}

void BattleBarUIManager::OnStartHP(ObjectEntity& enemy) {
  HPSys->OnStart({enemy});
}

void BattleBarUIManager::OnStartHP(const std::vector<Ref<MonsterEntity>>& monsters) {
  std::vector<Ref<ObjectEntity>> enemies;
  for (const Ref<MonsterEntity>& monster : monsters) enemies.push_back(monster ? monster->ObjectEnt : nullptr);
  HPSys->OnStart(enemies);
}

}  // namespace Tovalen
