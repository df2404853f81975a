#include "common/items/GetSprite.h"

#include "common/CustomLog.h"
#include "common/items/GetItemInfo.h"
#include "data/enums/FightEnums.h"
#include "data/tables/ItemSTO.h"
#include "data/tables/ResourceSTO.h"

namespace Tovalen {
namespace {

std::string GradeSprite(std::string_view name, std::string_view itemKey) {
  if (itemKey.empty()) return "";
  return ResourceSTO::GetSprite(std::string(name) + std::to_string(GetItemInfo::GetClassGrade(itemKey)));
}

}  // namespace

std::string GetSprite::Path(std::string_view address) {
  for (const std::string_view folder : {"Resources/", "Resources_moved/"}) {
    if (address.starts_with(folder)) address.remove_prefix(folder.size());
  }
  return ResourceSTO::GetSprite(address);
}

std::string GetSprite::ItemIcon(std::string_view itemKey) {
  if (itemKey.empty()) return "";
  if (const ItemInfo* info = ItemSTO::GetInstance().ItemInfoDic.Find(itemKey))
    return Path(info->Icon_Resources_Address);
  CustomLog::ErrorStop("Item Info Null : " + std::string(itemKey));
  return "";
}

std::string GetSprite::ItemBackground(std::string_view itemKey) {
  return GradeSprite("Inventory_Slot_Background_Class_", itemKey);
}

std::string GetSprite::StatIcon(StatEnum stat) {
  using enum StatEnum;
  switch (stat) {
    case HpPerStat:
      return "Ability_HpStat";
    case AttackSpeedPerStat:
      return "Ability_AttackSpeedStat";
    case MoveSpeedPerStat:
      return "Ability_MoveSpeedStat";
    default:
      break;
  }
  const std::string name(NameOf(stat));  // whatever raises the attack looks like it
  return name.starts_with("Attack") && name.ends_with("PerStat") ? "Ability_AttackStat" : "Ability_" + name;
}

}  // namespace Tovalen
