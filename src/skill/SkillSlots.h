// The six skills that a fighter carries, and the saved presets from which they come.
#pragma once

#include "common/open/Lock.h"
#include "engine/scene/Component.h"

namespace Tovalen {

class PlayerEntity;
class PlayerSkillComponent;
struct ActiveSkillRowData;
struct BattleData;

using ActiveSkillList = std::vector<ActiveSkillRowData>;

// The slots in battle, those of the user's own fighter unless another is given. A slot opens with a class level.
struct SkillActiveSlotSystem {
  static constexpr int SlotCount = 6;

  static void ActiveSkillPlayListFirstInit();  // with the skills of the current preset
  static void OnSetPresetToActivePlayList();  // only the skills; OnResetActiveSkillPlayList does the rest
  static void OnResetActiveSkillPlayList();  // every skill has to cool down
  static void SetResetActiveSkillPlayData(ActiveSkillRowData& slot);

  static ActiveSkillList& GetActiveSkillPlayList();
  static ActiveSkillRowData* GetActiveSkillPlayDataOrDefault(int slotNum, PlayerEntity* player = nullptr);
  static ActiveSkillRowData* GetActiveSkillPlayDataOrDefault(std::string_view skillKey, PlayerEntity* player = nullptr);
  static std::vector<int> SlotNumbers();
  static bool IsReadyAutoSkillTrue(const PlayerSkillComponent& skills);  // it acts by itself, and a skill is ready

  static bool IsLock(int slotNum);
  static Lock LockOf(int slotNum);

  // --- In a preset ---
  static bool IsHaveEmptySlot(int presetNumber) { return GetEmptySlotNumber(presetNumber) >= 0; }
  static int GetEmptySlotNumber(int presetNumber);  // the first that is open; -1: none
  static bool IsAlreadyEquip(std::string_view skillItemKey, int presetNumber);
  static void OnEquipToSlot(const std::string& skillItemKey, int presetNumber);  // into the first empty slot, once
  static void OnPresetSlotClear(int presetNumber, int slotNum);
};

// The saved sets of skills, numbered from 1. A missing one is made when it is asked for.
struct SkillPresetSystem {
  static void OnSetNextPreset();
  static void OnUseCurrentPreset();  // in battle: its skills have to cool down
  static void OnUseNextPreset();  // the fighter looks for a target anew, too
  static int GetCurrentPresetNumber();
  static ActiveSkillList& GetCurrentPresetList();
  static bool IsSkillIdle();  // one that is owned could go into an empty slot of the current preset
  static ActiveSkillList& GetPresetListOrNew(int presetNumber);
  static ActiveSkillRowData& GetPresetSlotData(int presetNumber, int slotNum);
};

// The skills that others see.
struct SkillOnlineBattleDataSystem {
  static const ActiveSkillList* GetDefaultSkillSlotList();  // of the first preset, by which others meet the player
};

// Marks the slot that holds a skill.
struct SkillStatusSystem {
  static void OnSetAction(PlayerEntity& player, std::string_view skillKey);
  static void OnSetCoolDown(PlayerEntity& player, std::string_view skillKey);
};

// Counts the cool times down, in game time.
class SkillCoolTimeSystem : public Component {
 public:
  // In seconds.
  static float GetActiveSkillCoolTime(const PlayerEntity& player, std::string_view skillKey);
  static float GetActiveSkillCoolTime(const BattleData& fighter, std::string_view skillKey);

  void OnFirstStart();
  void OnCoolTimeStartAll(PlayerEntity& player);
  void OnRestartCoolTimeByKey(PlayerEntity& player, std::string_view skillKey);
  void OnCoolTimeAllStop(PlayerEntity& player);  // the slots stay as they are
  void OnCoolTimeAllOver(PlayerEntity& player);  // all are ready with the next frame

  void OnFrame() override;

 private:
  // Names the slot rather than its row, since others may put another row in its place.
  struct Countdown {
    Ref<PlayerEntity> Player;
    size_t Slot;
  };
  void Start(PlayerEntity& player, size_t slot);

  std::vector<Countdown> countdowns;
};

// With the auto flag a fighter walks to its targets and plays its skills by itself. It isn't saved.
struct SkillAutoUseSystem {
  static void OnSetAutoSkillUse(PlayerEntity& player);
  static void OnSetAutoSkillNotUse(PlayerEntity& player);
  static void OnFirstStartAutoSkillUse();
};

}  // namespace Tovalen
