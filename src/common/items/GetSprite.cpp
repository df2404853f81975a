#include "common/items/GetSprite.h"

#include "common/RowOf.h"
#include "common/items/GetItemInfo.h"
#include "data/enums/FightEnums.h"
#include "data/tables/AbilitySTO.h"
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
  return Path(RowOf(ItemSTO::GetInstance().ItemInfoDic, itemKey, "Item Info Null : ").Icon_Resources_Address);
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

std::string GetSprite::Element(ElementalEnum element) {
  return RowOf(AbilitySTO::GetInstance().ElementalInfoDic, NameOf(element), "GetElementalInfo Error : ").Icon_Address;
}

}  // namespace Tovalen
