// The modes of battle: what is played, and by what rules. Each is one row of StageModes.cpp, which all read.
#pragma once

#include "data/enums/StageEnums.h"
#include "engine/Vec.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

// What a mode does with a screen while it is played, and what brings it back afterwards.
struct StageScreen {
  void (*Now)();
  void (*AtStop)();
};

template <auto& Screen>
constexpr StageScreen Shown{[] { Screen->OnOpenUI(); }, [] { Screen->OnCloseUI(); }};
template <auto& Screen>
constexpr StageScreen Hidden{[] { Screen->OnCloseUI(); }, [] { Screen->OnOpenUI(); }};

// What monsters leave behind.
enum class StageDropsEnum { None, OfPack, OfStage, OfStageBoss };

// Whose death is the victory. Modes that end by something else say so themselves.
enum class StageVictoryEnum { None, Boss, Anybody };

struct StageMode {
  // --- Its play. Without a start the field stays empty ---
  Routine (*Start)(std::string key) = nullptr;  // sets the field up and starts the battle; the key says whom it is for
  void (*Stop)() = nullptr;  // what the next stage would find in its way, besides fighters, listeners and screens
  bool IsRepeatIgnored = true;  // it isn't started anew while it is played
  bool IsNeedLoadingWall = true;
  std::vector<StageScreen> Screens;
  std::string Music = "Sound_Bgm_Battle_Boss";  // of a place beside the stages

  // --- Its rules ---
  StageDropsEnum Drops = StageDropsEnum::None;
  Vec2 CrowdReach{5, 4};  // from the middle of the field, within which monsters come
  StageVictoryEnum Victory = StageVictoryEnum::None;
  bool IsDamageCounted = false;
  bool IsBossEndless = false;  // it loses no health: only the damage counts
  bool IsKnockBack = true;
  bool IsBossAttackShown = false;
  bool IsFarmed = false;  // without an end, by which the time away is paid
  bool IsStageLadder = false;  // its bosses stand between one stage and the next
  bool IsHeroAlone = false;  // the partners stay at home

  bool IsOfPlace() const { return Start && !IsFarmed && !IsStageLadder; }  // the player has gone there to fight
};

const StageMode& ModeOf(StageEnum stage);
const StageMode& PlayedMode();

}  // namespace Tovalen
