#include "skill/ui/SkillUpgradeUI.h"

#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/ui/Alert.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/tables/SkillSTO.h"
#include "engine/ui/Widgets.h"
#include "item/ui/Reveal.h"
#include "progress/MenuEntries.h"
#include "skill/SkillInfo.h"

namespace Tovalen {

Screen<SkillUpgradeUIManager> SkillUpgradeUIMgr{"SkillUpgradeUI"};

void SkillUpgradeUIManager::OnGameStart() {
  MenuEntrySystem::ShowWhile("Button_Skill_Merge", &SkillCheckSystem::IsPossibleUpgradeOrMerge);
}

void SkillUpgradeUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &SkillUpgradeUIManager::OnCloseUI});
  results.Make("SkillGainCard", SlotContentOf(SlotContentEnum::Slot_Content_Result), nullptr,
               [](UIBase& slot, const Result& result) {
                 Kit::Fill(*slot.GetObject().Find("Slot_Item"), Kit::ItemOf(result.SkillKey));
                 slot.GetObject().Find("Set_Gain")->Get<Text>()->SetText(result.Text);
               });
}

void SkillUpgradeUIManager::OnOpenUI() {
  const NeverOwned before;
  const std::vector<SkillGain> gains = SkillUpgradeOrMergeSystem::OnSetSkillUpgradeAndMerge();
  if (gains.empty()) return Alert::FlowNotice::Key("Lang_Ability_Inventory_UI_Alart_Not_Skill_Upgrade");

  std::vector<Result> shown;
  ItemAmounts made;
  for (const SkillGain& gain : gains) {
    if (gain.Merges == 0) continue;
    const std::string& next = SkillInfoSystem::GetSkillInfo(gain.SkillKey)->Merge_Result_Skill_Key;
    if (before.Contains(next)) made.Add(next, gain.Merges);
    shown.push_back({gain.SkillKey, "→ <picture=" + GetSprite::ItemIcon(next) + "> +" + std::to_string(gain.Merges)});
  }
  TextOf(TextEnum::Set_Lang_Skill_Upgrade_UI_Notice_Merge).GetObject().SetActive(!shown.empty());
  for (const SkillGain& gain : gains) {
    if (gain.LevelNow == gain.LevelBefore) continue;
    shown.push_back({gain.SkillKey, GetWord::Key("Lang_Default_UI_Lv_Dot", {gain.LevelBefore}) +
                                        " → <size=120%><color=#9df56e>" + std::to_string(gain.LevelNow) +
                                        "</color></size>"});
  }
  results.Show(std::move(shown));
  PlaySound("Sound_Item_Merge");
  ShowPopup({this, &SkillUpgradeUIManager::OnCloseUI});
  Alert::ItemGet::Reveal(made, before);
}

void SkillUpgradeUIManager::OnCloseUI() {
  HidePopup({this, &SkillUpgradeUIManager::OnCloseUI});
}

}  // namespace Tovalen
