// How skills look on all screens that show them.
#pragma once

#include "common/ui/SlotList.h"
#include "common/ui/kit/Slots.h"

namespace Tovalen {

// A skill with its copies towards the next step.
class SkillCardUIEntity : public UIBase {
 public:
  std::string SkillKey;
};

// One place of a preset: a skill, a room for one, or a padlock with the class that opens it.
class SkillPresetSlotUIEntity : public UIBase {
 public:
  int SlotNum = 0;
};

namespace SkillView {

Kit::Item SlotOf(std::string_view skillKey);
std::string ElementPicture(std::string_view skillKey);
void FillCopies(Object& slot, std::string_view skillKey);  // "Set_Copies" and its gauge

void OnTouch(const UIBase& slot, const Action& action);
void OnGoToSummons();

// The card has a mark when the skill is in that preset.
void FillCard(SkillCardUIEntity& card, const std::string& skillKey, int presetNumber);
void FillPresetSlot(SkillPresetSlotUIEntity& slot, int slotNum, int presetNumber);

}  // namespace SkillView
}  // namespace Tovalen
