#include "skill/SkillManager.h"

#include "common/hub/UpdateManager.h"
#include "data/records/InventoryRecords.h"
#include "item/ItemManager.h"
#include "skill/SkillPlay.h"
#include "skill/SkillSlots.h"

namespace Tovalen {

SkillManager::SkillManager() = default;
SkillManager::~SkillManager() = default;

void SkillManager::OnInit() {
  WaitQueueSys = std::make_unique<SkillWaitQueueSystem>();
  CoolTimeSys = &GetObject().Add<SkillCoolTimeSystem>();
  ItemManager::GetInstance().KindSys.OnAddKind(
      {ItemTypeEnum::ActiveSkill},
      CountedItems{.Inventory = &PlayerInventoryData::SkillInventoryDic,
                   .FirstLevel = 1,
                   .OnFirstGain =
                       [](std::string_view) {
                         UpdateManager::GetInstance().BattleDataUpdateSys.OnRequestBattleDataAndPowerUpdate(true);
                       },
                   .UseName = "OnUseInSkillInventory"});
}

}  // namespace Tovalen
