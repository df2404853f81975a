#include "world/player/PlayerLife.h"

#include "common/GetDataRealTime.h"
#include "common/hub/UpdateManager.h"
#include "common/sound/SoundManager.h"
#include "common/ui/Alert.h"
#include "common/ui/TouchSystems.h"
#include "common/ui/UIManager.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/PlayerData.h"
#include "data/tables/AbilitySTO.h"
#include "data/tables/PlayerSTO.h"
#include "engine/Number.h"
#include "item/ItemTransaction.h"
#include "server/Analytics.h"
#include "server/EventLog.h"
#include "stage/StageMode.h"
#include "stat/GrowthFormulas.h"
#include "world/EffectPlay.h"
#include "world/ObjectEntity.h"
#include "world/WorldHpBar.h"
#include "world/WorldManager.h"
#include "world/player/PlayerBehavior.h"
#include "world/player/PlayerEntity.h"
#include "world/ui/DamageUI.h"

namespace Tovalen {
namespace {

constexpr double GatherSeconds = 1;  // what comes in this time counts together

void Strengthen() {
  if (PlayerEntity* owner = WorldManager::GetInstance().PlayerEnt) PlayerHpSystem::OnSetFullHp(*owner);
  UpdateManager::GetInstance().BattleDataUpdateSys.OnRequestBattleDataAndPowerUpdate(true);
}

void ShowNewLevel() {
  if (PlayerEntity* owner = WorldManager::GetInstance().PlayerEnt) {
    WorldHpBarSystem::OnUpdateUI(*owner);
    EffectFollowPlaySystem::OnStartTargetPositionEffectAndFollow(*owner->ObjectEnt, "Effect_Level_Up");
    if (DamageUIMgr) DamageUIMgr->OnShowLevelUp(owner->ObjectEnt->Position());
  }
  if (GetDataRealTime.IsPlaySceneLoadDone) SoundManager::GetInstance().SoundLevelUpPlaySys->PlayLevelUpSound();
}

}  // namespace

// --- Health and death ---

void PlayerHpSystem::OnHit(PlayerEntity& entity, const Hit& hit) {
  if (PlayerDieSystem::IsDie(entity)) return;
  const Ref<PlayerEntity> held = entity;
  const Vec3 position = entity.ObjectEnt->Position();
  entity.ObjectEnt->BattleDataUse.SetHpMinus(std::trunc(hit.Damage));
  PlayerDieSystem::OnCheckDie(entity);
  EffectTargetPositionPlaySystem::OnStartPositionEffect(position, "Effect_Player_Attacked", false);
  if (held && !PlayerDieSystem::IsDie(entity)) WorldHpBarSystem::OnUpdateUI(entity);
}

void PlayerHpSystem::OnSetFullHp(PlayerEntity& entity) {
  BattleData& battleData = entity.ObjectEnt->BattleDataUse;
  battleData.CurrentHp = battleData.FullHp;
}

bool PlayerDieSystem::IsDie(const PlayerEntity& entity) {
  return entity.AvatarStatusType == AvatarStatusEnum::Die;
}

void PlayerDieSystem::OnCheckDie(PlayerEntity& entity) {
  if (entity.ObjectEnt->BattleDataUse.IsRemainHp()) return;
  PlayerBehaviorAnimationSystem::OnDie(entity);
  WorldHpBarSystem::OnSetHpBarHide(entity);
  JoystickSystem* joystick = UIManager::GetInstance().JoystickSys;
  if (joystick) joystick->OnJoystickClose();

  // Whoever hears of it may start the next stage, in which the player lives again.
  UpdateManager::GetInstance().OwnerPlayerDieEvent.RunThenClear();
}

// --- Levels ---

void PlayerLevelSystem::OnAddExpAndLevelUpCheck(int64_t amount) {
  PlayerTitleData& title = GetData::PlayerTitleData();
  title.NowExp = SaturatingAdd(title.NowExp, amount);
  title.TotalExp = SaturatingAdd(title.TotalExp, amount);
  if (!GetDataRealTime.IsPlayerMaxLevel && !levelUpHandle.IsRunning()) levelUpHandle = RaiseLevelsLater();
}

Routine PlayerLevelSystem::RaiseLevelsLater() {
  co_await Seconds(GatherSeconds);
  while (const int gained = OnSetLevelUp()) OnLevelsGained(gained);  // which may bring experience, too
}

int64_t PlayerLevelSystem::GetNeedExpToNextLevel() {
  int64_t& need = GetDataRealTime.NextLevelNeedExpGuide;
  if (need == 0) need = CalculationPlayerLevelSystem::GetNeedExp(GetData::PlayerTitleData().Level);
  return need;
}

int PlayerLevelSystem::OnSetLevelUp() {
  PlayerTitleData& title = GetData::PlayerTitleData();
  int gained = 0;
  while (!GetDataRealTime.IsPlayerMaxLevel && title.NowExp >= GetNeedExpToNextLevel()) {
    if (title.Level >= PlayerSTO::GetInstance().PlayerSettingInfoData.Player_Max_Level) {
      GetDataRealTime.IsPlayerMaxLevel = true;
      Alert::FlowNotice::Key("Lang_Player_Max_Level_Notice");
      return gained;
    }
    title.NowExp -= GetNeedExpToNextLevel();
    ++title.Level;
    ++gained;
    GetDataRealTime.NextLevelNeedExpGuide = 0;
  }
  return gained;
}

void PlayerLevelSystem::OnLevelsGained(int count) {
  const int level = GetData::PlayerTitleData().Level;
  ItemTransaction{
      .Gains = {"Item_Stat_Point",
                SaturatingMultiply(AbilitySTO::GetInstance().AbilitySettingData.Level_Up_Stat_Point, count)},
      .Change = &Strengthen,
      .Quests = {{QuestConditionTargetEnum::Current_Level, static_cast<double>(level), QeustAddType::Current}},
      .Show = &ShowNewLevel,
      .Log =
          [=] {
            ServerEventLogSystem::OnLevelUpLog();
            AnalyticsLogSystem::OnLevelUp(level - count, level);
          }}
      .Run();
  UpdateManager::GetInstance().PlayerLevelUpEvent.Run();
}

void PlayerDataRecordSystem::OnSetPlayDaysPlus() {
  const int days = ++GetData::Player().PlayDays;
  AnalyticsLogSystem::LogPlayDayIncrement(days);
  QuestTracker::Set(QuestConditionTargetEnum::Play_Day_Count, 1, QeustAddType::Add);
}

void PlayerDataRecordSystem::OnSetLastPlayDateTime(DateTime time) {
  GetData::PlayerTitleData().LastPlayDateTime = time;
}

}  // namespace Tovalen
