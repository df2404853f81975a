#include "shell/PowerSaveModeUI.h"

#include "common/GetDateTime.h"
#include "common/sound/SoundManager.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "common/ui/WhileShown.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"
#include "save/AppSystem.h"
#include "snapshot/BattleSnapshot.h"

namespace Tovalen {

Screen<PowerSaveModeUIManager> PowerSaveModeUIMgr{"PowerSaveModeUI"};

namespace {

constexpr float ShareThatEnds = 0.98f;
constexpr double SlideBackSeconds = 0.5;

// Let go too early, it slides back.
class SlideBack : public Component {
 public:
  void OnPointerDown(Vec2) override { Tween::KillAll(GetObject()); }
  void OnPointerUp(Vec2) override {
    Slider& slider = *GetObject().Get<Slider>();
    Tween::Value(GetObject(), slider.Value(), 0, SlideBackSeconds,
                 [&slider](double value) { slider.SetValue(static_cast<float>(value)); });
  }
};

}  // namespace

void PowerSaveModeUIManager::OnInit() {
  GetObject().Get<Canvas>()->HidesAllBelow = true;
  Object& slider = ObjectOf(GetObjectEnum::Get_Slider);
  slider.Add<SlideBack>();
  slider.Get<Slider>()->Changed.Add({this, &PowerSaveModeUIManager::OnChangeSlider});
  UpdateWhileShown(GetObject(), 1, {this, &PowerSaveModeUIManager::OnTick});
}

void PowerSaveModeUIManager::OnOpenUI() {
  UIManager::GetInstance().AndroidBackButtonCloseSys->OnCloseAll();  // whoever wakes it again sees the field
  seconds = 0;
  Object& slider = ObjectOf(GetObjectEnum::Get_Slider);
  Tween::KillAll(slider);
  slider.Get<Slider>()->SetValue(0);
  SoundManager::GetInstance().PlaySys->OnPowerSaveModeBGMPlay("Sound_Power_Save_Mode");
  PowerSaveModeSystem::OnPowerSaveMode();
  ShowScreen({this, &PowerSaveModeUIManager::OnBackKey});
}

void PowerSaveModeUIManager::OnCloseUI() {
  if (!IsOpen) return;
  PowerSaveModeSystem::OnPowerSaveModeOff();
  PlayerBattleSnapshotManager::OnChange(true);
  SoundManager::GetInstance().PlaySys->OnPowerSaveModeBGMStop();
  HideScreen({this, &PowerSaveModeUIManager::OnBackKey});
}

void PowerSaveModeUIManager::OnChangeSlider() {
  if (ObjectOf(GetObjectEnum::Get_Slider).Get<Slider>()->Value() > ShareThatEnds) OnCloseUI();
}

void PowerSaveModeUIManager::OnTick() {
  TextOf(TextEnum::Set_Timer).SetText(GetDateTime::GetHMIBySeconds(seconds++));
}

}  // namespace Tovalen
