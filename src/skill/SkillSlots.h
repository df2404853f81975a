// The six skills that a fighter carries, and the saved presets from which they come.
#pragma once

#include "engine/scene/Component.h"

namespace Tovalen {

class PlayerEntity;
class PlayerSkillComponent;
struct ActiveSkillRowData;

using ActiveSkillList = std::vector<ActiveSkillRowData>;

// The slots in battle, those of the player's own fighter unless another is given. A slot opens with a class level.
class SkillActiveSlotSystem {
 public:
  void ActiveSkillPlayListFirstInit() const;  // six slots with the skills of the current preset
  void OnSetPresetToActivePlayList() const;   // only the skills; then OnResetActiveSkillPlayList
  void OnResetActiveSkillPlayList() const;    // every skill cools down from the start
  void SetResetActiveSkillPlayData(ActiveSkillRowData& slot) const;

  ActiveSkillList& GetActiveSkillPlayList() const;
  ActiveSkillRowData* GetActiveSkillPlayDataOrDefault(int slotNum, PlayerEntity* player = nullptr) const;
  ActiveSkillRowData* GetActiveSkillPlayDataOrDefault(std::string_view skillKey, PlayerEntity* player = nullptr) const;
  bool IsEquip(int slotNum) const;
  bool IsReadyAutoSkillTrue(const PlayerSkillComponent& skills) const;  // it acts by itself, and a skill is ready

  bool IsLock(int slotNum) const;
  int GetLockLevel(int slotNum) const;  // the class level that opens it

  // --- In a preset ---
  bool IsHaveEmptySlot(int presetNumber) const;
  int GetEmptySlotNumber(int presetNumber) const;  // the first open one; -1: none
  bool IsAlreadyEquip(std::string_view skillItemKey, int presetNumber) const;
  void OnEquipToSlot(const std::string& skillItemKey, int presetNumber) const;  // into the first empty slot
  void OnPresetSlotClear(int presetNumber, int slotNum) const;
};

// The saved sets of skills, numbered from 1. A missing one is made when it is asked for.
class SkillPresetSystem {
 public:
  void OnSetNextPreset() const;
  void OnUpdateActiveSkillSlotList() const;  // the current preset's skills into the slots
  int GetCurrentPresetNumber() const;
  ActiveSkillList& GetCurrentPresetList() const;
  ActiveSkillList& GetPresetListOrNew(int presetNumber) const;
  ActiveSkillRowData& GetPresetSlotData(int presetNumber, int slotNum) const;
};

class SkillActivePresetListDeepCopySystem {
 public:
  ActiveSkillList GetClone(const ActiveSkillList& origin) const;
};

class SkillOnlineBattleDataSystem {
 public:
  const ActiveSkillList* GetDefaultSkillSlotList() const;  // of the first preset, by which others meet the player
};

// Marks the slot that holds a skill.
class SkillStatusSystem {
 public:
  void OnSetAction(PlayerEntity& player, std::string_view skillKey) const;
  void OnSetCoolDown(PlayerEntity& player, std::string_view skillKey) const;
  void OnSetReady(PlayerEntity& player, std::string_view skillKey) const;
};

// Counts the cool times down, in game time.
class SkillCoolTimeSystem : public Component {
 public:
  static constexpr float CoolTimeWithoutUpgrade = 30;

  float GetActiveSkillCoolTime(const PlayerEntity& player, std::string_view skillKey) const;  // seconds

  void OnFirstStart();
  void OnResetCoolTimeAllSlot(PlayerEntity& player) const;
  void OnCoolTimeStartAll(PlayerEntity& player);
  void OnRestartCoolTimeByKey(PlayerEntity& player, std::string_view skillKey);
  void OnCoolTimeAllStop(PlayerEntity& player);  // slots stay as they are

  void OnFrame() override;

 private:
  struct Countdown {
    Ref<PlayerEntity> Player;
    size_t Slot;  // not the row itself, which may be replaced while it cools down
  };
  void Start(PlayerEntity& player, size_t slot);

  std::vector<Countdown> countdowns;
};

// With the auto flag a fighter walks to its targets and plays its skills by itself. It isn't saved.
class SkillAutoUseSystem {
 public:
  void OnSetAutoSkillUse(PlayerEntity& player) const;
  void OnSetAutoSkillNotUse(PlayerEntity& player) const;
  void OnFirstStartAutoSkillUse() const;
};

}  // namespace Tovalen
