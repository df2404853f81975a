// Buffs of a battle: each raises one value of a fighter for some seconds.
//
//   BuffManager::GetInstance().OnStartBuff(partner, BuffEnum::Buff_Damage, 0.1, 5);  // 10% more
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

class ObjectEntity;
struct BattleData;

enum class BuffEnum : int32_t { Buff_Attack_Speed, Buff_Critical_Chance, Buff_Damage, Buff_Move_Speed };

// Those of a kind don't replace each other, they add up. All end with the battle.
class BuffManager : public Singleton<BuffManager> {
 public:
  // The value is a share of what the fighter has, and for chances an amount.
  void OnStartBuff(ObjectEntity& target, BuffEnum type, double value, float seconds);

  void OnSetBuffBattleData(ObjectEntity& owner) const;  // once its stats have changed

  void OnFrame() override;

 private:
  struct Buff {
    Ref<ObjectEntity> Owner;
    BuffEnum Type;
    double Value;
    double RemainSeconds;
  };
  std::vector<Buff> buffs;
};

}  // namespace Tovalen
