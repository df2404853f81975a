#include "skill/SkillInfo.h"

#include "common/RowOf.h"
#include "data/GetData.h"
#include "data/records/InventoryRecords.h"
#include "data/tables/SkillSTO.h"

namespace Tovalen {

const ActiveSkillInfo* SkillInfoSystem::GetSkillInfo(std::string_view skillItemKey) {
  return FindRow(SkillSTO::GetInstance().ActiveDic, skillItemKey, "GetSkillInfo Fault Key : ");
}

const ItemInventoryData* SkillRecordSystem::GetSkillInventoryDataOrNull(std::string_view skillItemKey) {
  return GetData::PlayerInventoryData().SkillInventoryDic.Find(skillItemKey);
}

int SkillRecordSystem::GetSkillLevel(std::string_view skillKey) {
  const ItemInventoryData* skill = GetSkillInventoryDataOrNull(skillKey);
  return skill ? skill->Level.Get() : 0;
}

}  // namespace Tovalen
