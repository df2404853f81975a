#include "partner/PartnerEnhance.h"

#include "common/CustomLog.h"
#include "common/hub/UpdateManager.h"
#include "data/GetData.h"
#include "data/enums/QuestEnums.h"
#include "data/records/BattleRecords.h"
#include "data/records/ContentRecords.h"
#include "data/tables/PartnerSTO.h"
#include "item/ItemTransaction.h"
#include "server/EventLog.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {
namespace {

using Info = PartnerEnhanceInfoSystem;

constexpr PartnerEnhanceKindEnum Kinds[] = {PartnerEnhanceKindEnum::Damage, PartnerEnhanceKindEnum::Hp,
                                            PartnerEnhanceKindEnum::CriticalDamage};

ObscuredInt& Level(PartnerEnhanceKindEnum kind) {
  ContentPlayData& data = GetData::PlayerContentData();
  if (kind == PartnerEnhanceKindEnum::Damage) return data.PartnerEnhanceDamageLevel;
  if (kind == PartnerEnhanceKindEnum::Hp) return data.PartnerEnhanceHpLevel;
  return data.PartnerEnhanceCriticalDamageLevel;
}

bool IsStepFull() {
  const PartnerEnhanceInfo* step = Info::GetEnhanceInfo(Info::GetCurrentEnhanceStepLevel());
  return step && std::ranges::all_of(Kinds, [&](auto kind) { return Level(kind) >= step->Enhance_Max_Level; });
}

}  // namespace

const PartnerEnhanceInfo* PartnerEnhanceInfoSystem::GetEnhanceInfo(int stepLevel) {
  for (const auto& [key, step] : PartnerSTO::GetInstance().PartnerEnhanceInfoDic) {
    if (step.Step_Level == stepLevel) return &step;
  }
  CustomLog::ErrorStop("GetEnhanceInfo Fault Level : " + std::to_string(stepLevel));
  return nullptr;
}

int PartnerEnhanceInfoSystem::GetStepMaxLevel() {
  int last = 0;
  for (const auto& [key, step] : PartnerSTO::GetInstance().PartnerEnhanceInfoDic)
    last = std::max(last, step.Step_Level);
  return last;
}

int PartnerEnhanceInfoSystem::GetCurrentEnhanceStepLevel() {
  return std::clamp<int>(GetData::PlayerContentData().PartnerEnhanceStepLevel, 1, std::max(GetStepMaxLevel(), 1));
}

int PartnerEnhanceInfoSystem::GetCurrentEnhanceLevel(PartnerEnhanceKindEnum kind) {
  const PartnerEnhanceInfo* step = GetEnhanceInfo(GetCurrentEnhanceStepLevel());
  return std::clamp<int>(Level(kind), 0, step ? step->Enhance_Max_Level : 0);  // whatever a save says
}

StatEnum PartnerEnhanceInfoSystem::GetStat(PartnerEnhanceKindEnum kind) {
  if (kind == PartnerEnhanceKindEnum::Damage) return StatEnum::AttackPartnerPerStat;
  // Monsters' blows harm nobody, so the share of health goes into what the hero learns.
  return kind == PartnerEnhanceKindEnum::Hp ? StatEnum::GetExpPerStat : StatEnum::CriticalAttackPerStat;
}

double PartnerEnhanceInfoSystem::GetPer(const PartnerEnhanceInfo& step, PartnerEnhanceKindEnum kind, int level) {
  using Formula = CalculationPartnerEnhanceSystem;
  if (kind == PartnerEnhanceKindEnum::Damage) return Formula::GetPartnerEnhanceDamagePer(step, level);
  if (kind == PartnerEnhanceKindEnum::Hp) return Formula::GetPartnerEnhanceHpPer(step, level);
  return Formula::GetPartnerEnhanceCriticalDamagePer(step, level);
}

ItemInventoryStruct PartnerEnhanceInfoSystem::GetPrice(PartnerEnhanceKindEnum kind, int& levels) {
  const PartnerEnhanceInfo* step = GetEnhanceInfo(GetCurrentEnhanceStepLevel());
  if (!step) return {};
  const int from = GetCurrentEnhanceLevel(kind);
  levels = std::min(levels, step->Enhance_Max_Level - from);
  if (levels < 1) return {};
  ItemInventoryStruct price{step->Upgrade_Need_Item_Key, 0};
  for (int level = from; level < from + levels; ++level) {
    price.Amount += CalculationPartnerEnhanceSystem::GetPartnerEnhanceNeedAmount(*step, level, 1);
  }
  return price;
}

void PartnerEnhanceInfoSystem::AddStats(StatData& stats) {
  const int current = GetCurrentEnhanceStepLevel();
  for (const auto& [key, step] : PartnerSTO::GetInstance().PartnerEnhanceInfoDic) {
    if (step.Step_Level > current) continue;
    for (const PartnerEnhanceKindEnum kind : Kinds) {
      const int level = step.Step_Level < current ? step.Enhance_Max_Level : GetCurrentEnhanceLevel(kind);
      stats.OnSetPlusStatValue(GetStat(kind), GetPer(step, kind, level));
    }
  }
}

PartnerEnhanceRecordSystem::Result PartnerEnhanceRecordSystem::OnUpgrade(PartnerEnhanceKindEnum kind, int levels) {
  const ItemInventoryStruct price = Info::GetPrice(kind, levels);
  const bool isPaid =
      price.Amount > 0 && ItemTransaction{.Price = price,
                                          .Change = [&] { Level(kind) = Info::GetCurrentEnhanceLevel(kind) + levels; },
                                          .Quests = {{QuestConditionTargetEnum::Partner_Enhance_Upgrade_Count,
                                                      static_cast<double>(levels)}}}
                              .Run();
  if (!isPaid) return Result::Refused;
  UpdateManager::GetInstance().BattleDataUpdateSys.OnRequestBattleDataAndPowerUpdate(true);
  return OnBeginNextStep() ? Result::NextStep : Result::Raised;
}

bool PartnerEnhanceRecordSystem::OnBeginNextStep() {
  if (!IsStepFull() || Info::GetCurrentEnhanceStepLevel() >= Info::GetStepMaxLevel()) return false;
  GetData::PlayerContentData().PartnerEnhanceStepLevel = Info::GetCurrentEnhanceStepLevel() + 1;
  for (const PartnerEnhanceKindEnum each : Kinds) Level(each) = 0;
  ServerEventLogSystem::OnPartnerEnhanceMaxLog();
  return true;
}

}  // namespace Tovalen
