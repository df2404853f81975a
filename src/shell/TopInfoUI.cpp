#include "shell/TopInfoUI.h"

#include "common/hub/UpdateManager.h"
#include "common/items/GetSprite.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/TitleRecords.h"
#include "data/records/UserInfoData.h"
#include "engine/AsWritten.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"
#include "monster/MonsterManager.h"
#include "progress/MenuEntries.h"
#include "skin/Skin.h"
#include "world/player/PlayerLife.h"

namespace Tovalen {

Screen<TopInfoUIManager> TopInfoUIMgr{"TopInfoUI"};

namespace {
using GetObjectEnum = TopInfoUIManager::GetObjectEnum;
using ImageEnum = TopInfoUIManager::ImageEnum;
using TextEnum = TopInfoUIManager::TextEnum;
}  // namespace

void TopInfoOnUIChangeSystem::OnLevelTextChange() {
  const int level = GetData::PlayerTitleData().Level;
  screen.TextOf(TextEnum::Set_Level).SetText(GetWord::Key("Lang_Default_UI_Lv_Dot", {level}));
}

void TopInfoOnUIChangeSystem::OnLevelUp() {
  OnLevelTextChange();
  Object& level = screen.TextOf(TextEnum::Set_Level).GetObject();
  Tween::KillAll(level);
  level.LocalScale = {1, 1, 1};
  Tween::Punch(level, {0.35f, 0.35f, 0}, 0.9, 3, 0.4f);
}

void TopInfoOnUIChangeSystem::OnNicknameUIUpdate() {
  screen.TextOf(TextEnum::Set_Nickname).SetText(AsWritten(GetData::UserInfo().DisplayNickname));
}

void TopInfoOnUIChangeSystem::OnSetProfile() {
  screen.ImageOf(ImageEnum::Set_Profile).SetPicture(GetProfile());
}

std::string TopInfoOnUIChangeSystem::GetProfile() {
  return GetSprite::ItemIcon(SkinInfoSystem::GetEquipSkinItemKey());
}

void BattlePowerUISystem::OnPowerTextUpdate(double battlePower) {
  screen.TextOf(TextEnum::Set_Battle_Power).SetText(GetWord::ShortNumberBattlePower(battlePower));
  screen.ObjectOf(GetObjectEnum::Get_Battle_Power).SetActive(true);
}

float ExpGaugeUISystem::ExpShare(int64_t nowExp, int64_t neededExp) {
  if (neededExp <= 0) return 0;
  return std::clamp(static_cast<float>(nowExp) / static_cast<float>(neededExp), 0.f, 1.f);
}

void ExpGaugeUISystem::OnStartMonitor() {
  if (!monitorHandle.IsRunning()) monitorHandle = Monitor();
}

Routine ExpGaugeUISystem::Monitor() {
  Slider& gauge = *screen.ObjectOf(GetObjectEnum::Get_Exp_Slider).Get<Slider>();
  Text& text = screen.TextOf(TextEnum::Set_Exp);
  for (float shown = -1;;) {
    const float share = ExpShare(GetData::PlayerTitleData().NowExp, PlayerLevelSystem::GetNeedExpToNextLevel());
    if (std::exchange(shown, share) != share) {
      Tween::Value(gauge.GetObject(), gauge.Value(), share, 0.5, [&gauge, &text](double value) {
        gauge.SetValue(static_cast<float>(value));
        text.SetText(FormatNumber(value * 100, "0.00") + "%");
      });
    }
    co_await RealSeconds(0.5);
  }
}

void TopInfoUIManager::OnInit() {
  OnUIChangeSys = std::make_unique<TopInfoOnUIChangeSystem>(*this);
  BattlePowerUISys = std::make_unique<BattlePowerUISystem>(*this);
  ExpGaugeUISys = std::make_unique<ExpGaugeUISystem>(*this);
  MonsterManager::GetInstance().DropCounters["Item_Exp"] = WindowOf(WindowEnum::Window_Profile);
  UpdateManager::GetInstance().LookChangeEvent.Add({this, [this] { OnUIChangeSys->OnSetProfile(); }});
  UpdateManager::GetInstance().PlayerLevelUpEvent.Add({this, [this] { OnUIChangeSys->OnLevelUp(); }});
  ButtonOf(ButtonEnum::Player_Info_Button).Click.Add([] { MenuEntrySystem::OnGo("Player_Info_Button"); });
}

void TopInfoUIManager::OnOpenUI() {
  OnUIChangeSys->OnLevelTextChange();
  ExpGaugeUISys->OnStartMonitor();
  OnUIChangeSys->OnNicknameUIUpdate();
  OnUIChangeSys->OnSetProfile();
  GetObject().SetActive(true);
}

void TopInfoUIManager::OnCloseUI() {
  ExpGaugeUISys->OnStopMonitor();
  GetObject().SetActive(false);
}

}  // namespace Tovalen
