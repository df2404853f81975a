#include "world/BuffManager.h"

#include "common/GetDataRealTime.h"
#include "engine/loop/FrameTime.h"
#include "stat/StatBattleData.h"
#include "world/ObjectEntity.h"

namespace Tovalen {
namespace {

void AddTo(BattleData& sum, const BattleData& stats, BuffEnum type, double value) {
  switch (type) {
    case BuffEnum::Buff_Attack_Speed:
      sum.AttackSpeed += static_cast<float>(stats.AttackSpeed * value);
      break;
    case BuffEnum::Buff_Critical_Chance:
      sum.CriticalChance += value;
      break;
    case BuffEnum::Buff_Damage:
      for (const auto damage : {&BattleData::NormalDamage, &BattleData::CriticalDamage,
                                &BattleData::SuperCriticalDamage, &BattleData::HyperCriticalDamage}) {
        sum.*damage += stats.*damage * value;
      }
      break;
    case BuffEnum::Buff_Move_Speed:
      sum.MoveSpeed += static_cast<float>(stats.MoveSpeed * value);
      break;
  }
}

}  // namespace

void BuffManager::OnStartBuff(ObjectEntity& target, BuffEnum type, double value, float seconds) {
  if (!GetDataRealTime.IsBattleStart || seconds <= 0) return;
  const bool isFirst = std::ranges::none_of(buffs, [&](const Buff& buff) { return buff.Owner.Get() == &target; });
  if (isFirst) target.StatBattleData = target.BattleDataUse;  // monsters have only the latter
  buffs.push_back({target, type, value, seconds});
  OnSetBuffBattleData(target);
}

void BuffManager::OnSetBuffBattleData(ObjectEntity& owner) const {
  owner.BuffBattleData.OnClear();
  for (const Buff& buff : buffs) {
    if (buff.Owner.Get() == &owner) AddTo(owner.BuffBattleData, owner.StatBattleData, buff.Type, buff.Value);
  }
  StatBattleDataSystem::OnMergeBattleDataToResultBattleData(owner.StatBattleData, owner.BuffBattleData,
                                                            owner.BattleDataUse);
}

void BuffManager::OnFrame() {
  std::vector<Ref<ObjectEntity>> changed;
  std::erase_if(buffs, [&](Buff& buff) {
    buff.RemainSeconds -= Time.Delta;
    if (buff.Owner && buff.RemainSeconds > 0 && GetDataRealTime.IsBattleStart) return false;
    changed.push_back(buff.Owner);
    return true;
  });
  for (const Ref<ObjectEntity>& owner : changed) {
    if (owner) OnSetBuffBattleData(*owner);
  }
}

}  // namespace Tovalen
