// What the table says of a skill, and how far the player has come in it.
#pragma once

namespace Tovalen {

struct ActiveSkillInfo;
struct ItemInventoryData;

struct SkillInfoSystem {
  static const ActiveSkillInfo* GetSkillInfo(std::string_view skillItemKey);  // a key without a row is reported
};

// The skills that the player owns.
struct SkillRecordSystem {
  static const ItemInventoryData* GetSkillInventoryDataOrNull(std::string_view skillItemKey);
  static int GetSkillLevel(std::string_view skillKey);  // 0 for a skill that the player lacks
};

}  // namespace Tovalen
