// What the whole process knows of the game at this moment. There is one, `GetDataRealTime`, which every feature reads
// and writes; a new game in the same process begins with `GetDataRealTime = {}`.
#pragma once

#include "data/records/ScheduleRecords.h"
#include "engine/DateTime.h"
#include "engine/SystemLanguage.h"
#include "engine/Vec.h"
#include "engine/data/NamedEnum.h"
#include "engine/scene/Ref.h"

namespace Tovalen {

class FollowCamera;
class StageMapEntity;
enum class StageEnum : int32_t;

// The shop that a build is made for.
NAMED_ENUM(BuildMarketEnum, None, GooglePlayStore, AppStore)

// Something that a monster dropped and that isn't on the field yet.
struct PendingDrop {
  std::string ItemKey;
  int64_t ItemAmount = 0;
  Vec3 Position;
  bool IsBoss = false;
};

struct RealTimeState {
  static constexpr float PARTNER_MOVE_SPEED_MIN = 2.4f;
  static constexpr float PARTNER_MOVE_SPEED_MAX = 4.0f;
  static constexpr std::string_view CACHE_FILE_NAME = "Qarendus";

  // --- Start-up ---
  bool IsDoneManagerInit = false;  // every manager is ready
  bool IsPlaySceneLoadDone = false;  // the play scene has started
  BuildMarketEnum CurrentMarket = BuildMarketEnum::None;

  // --- The player ---
  bool IsGuestUser = false;
  bool IsAppleReviewVersion = false;
  bool IsAdPass = false;
  bool IsPlayerMaxLevel = false;
  int64_t NextLevelNeedExpGuide = 0;
  bool IsSevenDayQuestPlay = false;

  // --- What the player sees and hears ---
  bool IsPowerSaveMode = false;
  bool IsItemDropMode = true;  // drops are shown
  bool IsShowDamage = true;
  bool IsShowEffect = true;  // effects and shakes of the camera
  bool IsUseVoice = true;
  SystemLanguage LanguageUse = SystemLanguage::Unknown;
  SystemLanguage DeviceLanguage = SystemLanguage::Unknown;  // what the device itself speaks
  bool IsGuideQuestVoicePlaying = false;
  Ref<FollowCamera> MainCamera;

  // --- The field ---
  StageEnum PlayStageType{};
  bool IsBattleStart = false;  // nothing fights while it is off
  bool IsTeleportPlay = false;
  Ref<StageMapEntity> StageMapEnt;
  std::deque<PendingDrop> DropItemQueue;
  DateTime AverageKillCountCalculateStartDateTime;
  int AverageKillCountCurrentStageCount = 0;

  // --- Time ---
  DateTime ServerDateTime;  // the server's clock, carried on by the device
  DateTime ServerDateTimeCapture;  // as last received
  bool IsSetServerDateTime = false;
  std::vector<TimeScheduleData> TimeScheduleList;

  // --- Hot time: more gold and experience until it ends ---
  bool IsHotTime = false;
  double HotTimeGetGoldSuperLastPer = 1;
  double HotTimeGetExpSuperLastPer = 1;
  DateTime HotTimeEndDateTime;

  bool IsPauseSaveBlocked = false;  // the account goes on without this game, which saves nothing more
};

extern RealTimeState GetDataRealTime;

}  // namespace Tovalen
