#include "skill/SkillInfo.h"

#include "common/CustomLog.h"
#include "data/GetData.h"
#include "data/records/InventoryRecords.h"
#include "data/tables/SkillSTO.h"

namespace Tovalen {

const ActiveSkillInfo* SkillInfoSystem::GetSkillInfo(std::string_view skillItemKey) {
  const ActiveSkillInfo* skill = SkillSTO::GetInstance().ActiveDic.Find(skillItemKey);
  if (!skill) CustomLog::ErrorStop("GetSkillInfo Fault Key : " + std::string(skillItemKey));
  return skill;
}

const ItemInventoryData* SkillRecordSystem::GetSkillInventoryDataOrNull(std::string_view skillItemKey) {
  return GetData::PlayerInventoryData().SkillInventoryDic.Find(skillItemKey);
}

int SkillRecordSystem::GetSkillLevel(std::string_view skillKey) {
  const ItemInventoryData* skill = GetSkillInventoryDataOrNull(skillKey);
  return skill ? skill->Level.Get() : 0;
}

}  // namespace Tovalen
