#include "skill/SkillSlots.h"

#include <numeric>

#include "common/open/OpenInfo.h"
#include "data/GetData.h"
#include "data/tables/SkillSTO.h"
#include "engine/Number.h"
#include "engine/loop/FrameTime.h"
#include "skill/SkillGrowth.h"
#include "skill/SkillInfo.h"
#include "skill/SkillManager.h"
#include "skill/SkillPlay.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerBehavior.h"
#include "world/player/PlayerEntity.h"
#include "world/player/PlayerSkillComponent.h"
#include "world/player/PlayerTargeting.h"

namespace Tovalen {

namespace {
constexpr int PresetCount = 3;
constexpr float CoolTimeWithoutUpgrade = 30;
constexpr float MINIMUM_SKILL_COOL_TIME = 0.5f;

PlayerEntity& Owner() {
  return *WorldManager::GetInstance().PlayerEnt;
}

ActiveSkillList& SlotsOf(PlayerEntity* player) {
  return (player ? *player : Owner()).PlayerSkillCom->ActiveSkillPlayList;
}

void SetStatus(PlayerEntity& player, std::string_view skillKey, ActiveSkillStatusEnum status) {
  ActiveSkillRowData* slot = SkillActiveSlotSystem::GetActiveSkillPlayDataOrDefault(skillKey, &player);
  if (slot) slot->CurrentStatusType = status;
}
}  // namespace

void SkillActiveSlotSystem::ActiveSkillPlayListFirstInit() {
  GetActiveSkillPlayList().assign(SlotCount, {});
  OnSetPresetToActivePlayList();
}

void SkillActiveSlotSystem::OnSetPresetToActivePlayList() {
  const ActiveSkillList& preset = SkillPresetSystem::GetCurrentPresetList();
  ActiveSkillList& slots = GetActiveSkillPlayList();
  for (size_t i = 0; i < std::min(slots.size(), preset.size()); ++i) {
    slots[i].IsUse = preset[i].IsUse;
    slots[i].SkillItemKey = preset[i].SkillItemKey;
  }
}

void SkillActiveSlotSystem::OnResetActiveSkillPlayList() {
  for (ActiveSkillRowData& slot : GetActiveSkillPlayList()) {
    if (!slot.IsUse) slot.OnClear();
    SetResetActiveSkillPlayData(slot);
  }
}

void SkillActiveSlotSystem::SetResetActiveSkillPlayData(ActiveSkillRowData& slot) {
  if (!slot.IsUse) return;
  slot.CoolTime = slot.MaxCoolTime = SkillCoolTimeSystem::GetActiveSkillCoolTime(Owner(), slot.SkillItemKey);
  slot.CurrentStatusType = ActiveSkillStatusEnum::CoolDown;
  slot.SkillLevel = slot.SkillClassLevel = SkillRecordSystem::GetSkillLevel(slot.SkillItemKey);
}

ActiveSkillList& SkillActiveSlotSystem::GetActiveSkillPlayList() {
  return SlotsOf(nullptr);
}

ActiveSkillRowData* SkillActiveSlotSystem::GetActiveSkillPlayDataOrDefault(int slotNum, PlayerEntity* player) {
  ActiveSkillList& slots = SlotsOf(player);
  return slotNum >= 0 && slotNum < std::ssize(slots) ? &slots[static_cast<size_t>(slotNum)] : nullptr;
}

ActiveSkillRowData* SkillActiveSlotSystem::GetActiveSkillPlayDataOrDefault(std::string_view skillKey,
                                                                           PlayerEntity* player) {
  for (ActiveSkillRowData& slot : SlotsOf(player)) {
    if (slot.IsUse && slot.SkillItemKey == skillKey) return &slot;
  }
  return nullptr;
}

std::vector<int> SkillActiveSlotSystem::SlotNumbers() {
  std::vector<int> numbers(SlotCount);
  std::iota(numbers.begin(), numbers.end(), 0);
  return numbers;
}

bool SkillActiveSlotSystem::IsReadyAutoSkillTrue(const PlayerSkillComponent& skills) {
  if (!skills.IsUseAutoSkill || skills.IsSkillStop) return false;
  return std::any_of(skills.ActiveSkillPlayList.begin(), skills.ActiveSkillPlayList.end(), [](const auto& slot) {
    return slot.IsUse && slot.CurrentStatusType == ActiveSkillStatusEnum::Ready;
  });
}

bool SkillActiveSlotSystem::IsLock(int slotNum) {
  return !OpenCheckSystem::IsSkillSlotOpen(slotNum);
}

Lock SkillActiveSlotSystem::LockOf(int slotNum) {
  return {.OpenKey = "Skill_Slot_Open_" + FormatNumber(slotNum, "00")};
}

int SkillActiveSlotSystem::GetEmptySlotNumber(int presetNumber) {
  const ActiveSkillList& preset = SkillPresetSystem::GetPresetListOrNew(presetNumber);
  for (int i = 0; i < std::ssize(preset); ++i) {
    if (!preset[static_cast<size_t>(i)].IsUse && !IsLock(i)) return i;
  }
  return -1;
}

bool SkillActiveSlotSystem::IsAlreadyEquip(std::string_view skillItemKey, int presetNumber) {
  const ActiveSkillList& preset = SkillPresetSystem::GetPresetListOrNew(presetNumber);
  return !skillItemKey.empty() && std::any_of(preset.begin(), preset.end(), [&](const auto& slot) {
    return slot.IsUse && slot.SkillItemKey == skillItemKey;
  });
}

void SkillActiveSlotSystem::OnEquipToSlot(const std::string& skillItemKey, int presetNumber) {
  const int slotNum = GetEmptySlotNumber(presetNumber);
  if (slotNum < 0 || IsAlreadyEquip(skillItemKey, presetNumber)) return;
  ActiveSkillRowData& slot = SkillPresetSystem::GetPresetSlotData(presetNumber, slotNum);
  slot.SkillItemKey = skillItemKey;
  slot.IsUse = true;
}

void SkillActiveSlotSystem::OnPresetSlotClear(int presetNumber, int slotNum) {
  SkillPresetSystem::GetPresetSlotData(presetNumber, slotNum).OnClear();
}

void SkillPresetSystem::OnSetNextPreset() {
  GetData::PlayerSkillPlayData().PresetUseNumber = GetCurrentPresetNumber() % PresetCount + 1;
}

void SkillPresetSystem::OnUseCurrentPreset() {
  SkillActiveSlotSystem::OnSetPresetToActivePlayList();
  SkillActiveSlotSystem::OnResetActiveSkillPlayList();
  SkillWaitQueueSystem::OnClear(Owner());
  SkillManager::GetInstance().CoolTimeSys->OnCoolTimeStartAll(Owner());
}

void SkillPresetSystem::OnUseNextPreset() {
  OnSetNextPreset();
  OnUseCurrentPreset();
  PlayerEntity& player = Owner();
  PlayerTargetObjectSystem::OnClearObjectTargeting(player);
  PlayerBehaviorAnimationSystem::OnFindObject(player);
}

int SkillPresetSystem::GetCurrentPresetNumber() {
  return std::clamp<int>(GetData::PlayerSkillPlayData().PresetUseNumber, 1, PresetCount);
}

ActiveSkillList& SkillPresetSystem::GetCurrentPresetList() {
  return GetPresetListOrNew(GetCurrentPresetNumber());
}

bool SkillPresetSystem::IsSkillIdle() {
  const int preset = GetCurrentPresetNumber();
  return SkillActiveSlotSystem::IsHaveEmptySlot(preset) &&
         std::ranges::any_of(SkillSTO::GetInstance().ActiveDic, [preset](const auto& skill) {
           return SkillCheckSystem::IsGet(skill.Key) && !SkillActiveSlotSystem::IsAlreadyEquip(skill.Key, preset);
         });
}

ActiveSkillList& SkillPresetSystem::GetPresetListOrNew(int presetNumber) {
  ActiveSkillList& preset = GetData::PlayerSkillPlayData().ActiveSkillPresetDic[presetNumber];
  if (preset.size() < SkillActiveSlotSystem::SlotCount) preset.resize(SkillActiveSlotSystem::SlotCount);
  return preset;
}

ActiveSkillRowData& SkillPresetSystem::GetPresetSlotData(int presetNumber, int slotNum) {
  return GetPresetListOrNew(presetNumber).at(static_cast<size_t>(slotNum));
}

const ActiveSkillList* SkillOnlineBattleDataSystem::GetDefaultSkillSlotList() {
  return GetData::PlayerSkillPlayData().ActiveSkillPresetDic.Find(1);
}

void SkillStatusSystem::OnSetAction(PlayerEntity& player, std::string_view skillKey) {
  SetStatus(player, skillKey, ActiveSkillStatusEnum::Action);
}

void SkillStatusSystem::OnSetCoolDown(PlayerEntity& player, std::string_view skillKey) {
  SetStatus(player, skillKey, ActiveSkillStatusEnum::CoolDown);
}

float SkillCoolTimeSystem::GetActiveSkillCoolTime(const PlayerEntity& player, std::string_view skillKey) {
  return GetActiveSkillCoolTime(player.ObjectEnt->BattleDataUse, skillKey);
}

float SkillCoolTimeSystem::GetActiveSkillCoolTime(const BattleData& fighter, std::string_view skillKey) {
  const ActiveSkillInfo* skill = SkillInfoSystem::GetSkillInfo(skillKey);
  if (!skill || skill->Upgrade_Max_Level == 0) return CoolTimeWithoutUpgrade;
  const float cut = fighter.DecreaseAllSkillCoolTimePer;
  return std::max(skill->Cool_Time_Seconds - cut * skill->Cool_Time_Seconds, MINIMUM_SKILL_COOL_TIME);
}

void SkillCoolTimeSystem::OnFirstStart() {
  for (ActiveSkillRowData& slot : SkillActiveSlotSystem::GetActiveSkillPlayList()) {
    if (slot.IsUse) slot.CurrentStatusType = ActiveSkillStatusEnum::CoolDown;
  }
  OnCoolTimeStartAll(Owner());
}

void SkillCoolTimeSystem::OnCoolTimeStartAll(PlayerEntity& player) {
  for (size_t i = 0; i < player.PlayerSkillCom->ActiveSkillPlayList.size(); ++i) Start(player, i);
}

void SkillCoolTimeSystem::OnRestartCoolTimeByKey(PlayerEntity& player, std::string_view skillKey) {
  const ActiveSkillList& slots = player.PlayerSkillCom->ActiveSkillPlayList;
  const ActiveSkillRowData* slot = SkillActiveSlotSystem::GetActiveSkillPlayDataOrDefault(skillKey, &player);
  if (slot) Start(player, static_cast<size_t>(slot - slots.data()));
}

void SkillCoolTimeSystem::OnCoolTimeAllStop(PlayerEntity& player) {
  std::erase_if(countdowns, [&](const Countdown& one) { return one.Player.Get() == &player; });
}

void SkillCoolTimeSystem::OnCoolTimeAllOver(PlayerEntity& player) {
  for (ActiveSkillRowData& slot : player.PlayerSkillCom->ActiveSkillPlayList) slot.CoolTime = 0;
}

void SkillCoolTimeSystem::Start(PlayerEntity& player, size_t slot) {
  ActiveSkillRowData& row = player.PlayerSkillCom->ActiveSkillPlayList[slot];
  if (!row.IsUse) return;
  row.CoolTime = row.MaxCoolTime = GetActiveSkillCoolTime(player, row.SkillItemKey);
  const bool isRunning = std::any_of(countdowns.begin(), countdowns.end(), [&](const Countdown& one) {
    return one.Player.Get() == &player && one.Slot == slot;
  });
  if (!isRunning) countdowns.push_back({player, slot});
}

void SkillCoolTimeSystem::OnFrame() {
  std::erase_if(countdowns, [](const Countdown& one) {
    if (!one.Player) return true;
    ActiveSkillList& slots = one.Player->PlayerSkillCom->ActiveSkillPlayList;
    if (one.Slot >= slots.size() || !slots[one.Slot].IsUse) return true;
    ActiveSkillRowData& slot = slots[one.Slot];
    slot.CoolTime -= static_cast<float>(Time.Delta);
    if (slot.CoolTime > 0) return false;
    slot.CurrentStatusType = ActiveSkillStatusEnum::Ready;
    return true;
  });
}

void SkillAutoUseSystem::OnSetAutoSkillUse(PlayerEntity& player) {
  player.PlayerSkillCom->AutoSkillIndex = 0;
  player.PlayerSkillCom->IsUseAutoSkill = true;
  SkillWaitQueueSystem::OnClear(player);  // nobody would play them, and no blow would fall meanwhile
}

void SkillAutoUseSystem::OnSetAutoSkillNotUse(PlayerEntity& player) {
  player.PlayerSkillCom->AutoSkillIndex = 0;
  player.PlayerSkillCom->IsUseAutoSkill = false;
}

void SkillAutoUseSystem::OnFirstStartAutoSkillUse() {
  OnSetAutoSkillUse(Owner());
}

}  // namespace Tovalen
