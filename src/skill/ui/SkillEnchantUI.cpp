#include "skill/ui/SkillEnchantUI.h"

#include "common/sound/PlaySound.h"
#include "common/words/GetWord.h"
#include "data/tables/SkillSTO.h"
#include "engine/Number.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInfoSystem.h"
#include "item/Price.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "progress/ui/UpgradeView.h"
#include "skill/SkillGrowth.h"
#include "skill/SkillInfo.h"
#include "skill/SkillSlots.h"
#include "skill/ui/SkillView.h"
#include "stat/CombatFormulas.h"
#include "world/WorldManager.h"

namespace Tovalen {

Screen<SkillEnchantUIManager> SkillEnchantUIMgr{"SkillEnchantUI"};

void SkillEnchantUIManager::OnInit() {
  Button& upgrade = ButtonOf(ButtonEnum::Upgrade_Button);
  ButtonOf(ButtonEnum::Close_Button).Click.Add({this, &SkillEnchantUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Left_Tab_Enchant_Button).Click.Add(this, [this] { OnShowNeighbour(-1); });
  ButtonOf(ButtonEnum::Right_Tab_Enchant_Button).Click.Add(this, [this] { OnShowNeighbour(1); });
  upgrade.Click.Add({this, &SkillEnchantUIManager::OnUpgradeButtonClick});
  stats.Make("StatRow", SlotContentOf(SlotContentEnum::Slot_Content_Stat_Current), nullptr,
             [](UIBase& slot, const Kit::Stat& stat) { Kit::Fill(slot.GetObject(), stat); });
}

void SkillEnchantUIManager::OnOpenUI(const std::string& skillKey) {
  selectedSkillKey = skillKey;
  OnRefreshUI();
  ShowPopup({this, &SkillEnchantUIManager::OnCloseUI});
}

void SkillEnchantUIManager::OnCloseUI() {
  HidePopup({this, &SkillEnchantUIManager::OnCloseUI});
}

void SkillEnchantUIManager::OnRefreshUI() {
  const ActiveSkillInfo& skill = *SkillInfoSystem::GetSkillInfo(selectedSkillKey);
  const bool isOwned = SkillCheckSystem::IsGet(selectedSkillKey);
  Kit::Item item = SkillView::SlotOf(selectedSkillKey);
  item.Amount.clear();
  Kit::Fill(*GetObject().Find("Slot_Item"), item);
  Alert::ItemInfo::WhenPressed(*GetObject().Find("Slot_Item"), selectedSkillKey);
  SkillView::FillCopies(GetObject(), selectedSkillKey);
  ImageOf(ImageEnum::Set_Elemental_Icon).SetPicture(SkillView::ElementPicture(selectedSkillKey));
  TextOf(TextEnum::Set_Skill_Name).SetText(GetWord::ItemName(selectedSkillKey));
  TextOf(TextEnum::Set_Skill_Class_Grade).SetText(ItemInfoSystem::GetClassGradeNameByLanguage(selectedSkillKey));
  TextOf(TextEnum::Set_Skill_Description).SetText(LiveText::Of([&skill, key = selectedSkillKey] {
    return GetWord::ItemDescription(key) + "\n" +
           GetWord::Key("Lang_Skill_Enchant_UI_Strikes_Targets", {skill.Hit_Count, skill.Target_Count});
  }));
  const std::string level =
      GetWord::Key("Lang_Default_UI_Lv_Dot", {SkillRecordSystem::GetSkillLevel(selectedSkillKey)});
  TextOf(TextEnum::Set_Skill_Level)
      .SetText(isOwned ? LiveText(level + " / " + std::to_string(skill.Upgrade_Max_Level))
                       : GetWord::Key("Lang_Equipment_Inventory_UI_Not_Owned"));
  stats.Show(Stats());
  OnRefreshUpgradeButton();

  const std::vector<std::string> keys = SkillSTO::GetInstance().ActiveDic.Keys();
  ButtonOf(ButtonEnum::Left_Tab_Enchant_Button).Interactable = selectedSkillKey != keys.front();
  ButtonOf(ButtonEnum::Right_Tab_Enchant_Button).Interactable = selectedSkillKey != keys.back();
}

std::vector<Kit::Stat> SkillEnchantUIManager::Stats() const {
  const int level = SkillRecordSystem::GetSkillLevel(selectedSkillKey);
  const auto damageAt = [&](int atLevel) {
    return GetWord::UnitValue(StatEnum::AttackPerStat,
                              CalculationSkillDamageSystem::GetActiveSkillDamageLevelPer(selectedSkillKey, atLevel));
  };
  Kit::Stat damage{.Picture = "Icon_Power",
                   .Name = GetWord::StatName(StatEnum::SkillDamagePerStat),
                   .Before = damageAt(std::max(level, 1))};
  if (SkillCheckSystem::IsMaxLevel(selectedSkillKey)) {
    damage.After = GetWord::Key("Lang_Default_UI_Max");
  } else if (level > 0) {
    damage.After = damageAt(level + 1);
  }

  const float base = SkillInfoSystem::GetSkillInfo(selectedSkillKey)->Cool_Time_Seconds;
  const PlayerEntity* player = WorldManager::GetInstance().PlayerEnt;
  const float now = player ? SkillCoolTimeSystem::GetActiveSkillCoolTime(*player, selectedSkillKey) : base;
  const auto seconds = [](float value) {
    return GetWord::Key("Lang_Skill_Enchant_UI_Seconds", {FormatNumber(value, "0.##")});
  };
  Kit::Stat coolTime{
      .Picture = "Icon_Time", .Name = GetWord::Key("Lang_Skill_Enchant_UI_Cool_Time"), .Before = seconds(base)};
  if (now < base) coolTime.After = seconds(now);
  return {damage, coolTime};
}

// At the highest level copies merge into the next skill, which the notice names.
void SkillEnchantUIManager::OnRefreshUpgradeButton() {
  const bool isMerge = SkillCheckSystem::IsGet(selectedSkillKey) && SkillCheckSystem::IsMaxLevel(selectedSkillKey) &&
                       !SkillCheckSystem::IsLastSkill(selectedSkillKey);
  Button& button = ButtonOf(ButtonEnum::Upgrade_Button);
  Text& price = TextOf(TextEnum::Set_Upgrade_Have_Need);
  Text& notice = TextOf(TextEnum::Set_Merge_Notice);
  TextOf(TextEnum::Set_Step)
      .SetText(GetWord::Key(isMerge ? "Lang_Equip_Enchant_UI_Tab_Merge" : "Lang_Skill_Enchant_UI_Upgrade_Button"));
  notice.GetObject().SetActive(isMerge);
  if (!isMerge) return UpgradeView::FillCost(price, button, SkillLevels, selectedSkillKey);

  const ActiveSkillInfo& skill = *SkillInfoSystem::GetSkillInfo(selectedSkillKey);
  notice.SetText(
      GetWord::Key("Lang_Skill_Enchant_UI_Max_Level_Notice", {GetWord::ItemName(skill.Merge_Result_Skill_Key)}));
  price.SetColor({});
  price.SetText(Price::Text({selectedSkillKey, skill.Merge_Need_Amount}));
  button.Interactable = true;
}

void SkillEnchantUIManager::OnShowNeighbour(int step) {
  const std::vector<std::string> keys = SkillSTO::GetInstance().ActiveDic.Keys();
  const auto place = std::ranges::find(keys, selectedSkillKey) - keys.begin() + step;
  if (place < 0 || place >= std::ssize(keys)) return;
  selectedSkillKey = keys[static_cast<size_t>(place)];
  OnRefreshUI();
}

void SkillEnchantUIManager::OnUpgradeButtonClick() {
  if (!SkillUpgradeOrMergeSystem::OnSetOneSkillUpgradeOrMerge(selectedSkillKey)) return;
  PlaySound("Sound_Effect_Stat_Up_Button");
  ObjectOf(GetObjectEnum::Get_Upgrade_Particle).Get<Burst>()->Play();
  OnRefreshUI();
}

}  // namespace Tovalen
