// What the table says of a skill, and which ones the player owns.
#pragma once

namespace Tovalen {

struct ActiveSkillInfo;
struct ItemInventoryData;

class SkillInfoSystem {
 public:
  const ActiveSkillInfo* GetSkillInfo(std::string_view skillItemKey) const;  // a key without a row is reported
};

class SkillRecordSystem {
 public:
  int GetSkillLevel(std::string_view skillKey) const;  // 0 for a skill that the player lacks
  const ItemInventoryData* GetSkillInventoryDataOrNull(std::string_view skillItemKey) const;
};

}  // namespace Tovalen
