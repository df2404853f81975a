// How gear looks and is enchanted on all screens that show it.
#pragma once

#include "common/ui/kit/Slots.h"

namespace Tovalen {

namespace EquipmentView {

Kit::Item SlotOf(std::string_view itemKey);

// A row for each stat of a key, now and a level higher.
std::vector<Kit::Stat> StatsOf(std::string_view itemKey, std::string_view statKey);

void FillCopies(Object& slot, std::string_view itemKey);  // "Set_Copies" and its gauge
void FillWhyNotWorn(Object& screen, std::string_view itemKey);  // "Set_Why_Not_Worn", where somebody would ask

bool OnEnchant(std::string_view itemKey, Object& screen);  // a screen with a "Get_Enchant_Particle"

}  // namespace EquipmentView
}  // namespace Tovalen
