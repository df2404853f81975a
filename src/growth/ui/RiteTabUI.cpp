#include "growth/ui/RiteTabUI.h"

#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "common/words/StatInfo.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/scenes/SceneView.h"
#include "growth/Rite.h"
#include "server/EventLog.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {
namespace {

constexpr double RefreshSeconds = 0.5;
constexpr size_t Places = 6;  // on the cloth

StatEnum StatOf(std::string_view statKey) {
  const StatInfoData* stat = StatInfoSystem::GetStatInfoFirst(statKey);
  return stat ? stat->Stat_Type : StatEnum::None;
}

std::string ValueAt(std::string_view riteKey, int level) {
  const RiteSlotInfo& rite = RiteInfoSystem::GetSlotInfo(riteKey);
  return GetWord::UnitValue(StatOf(rite.Stat_Key), CalculationRiteStatSystem::GetSlotCurrentEffect(rite, level));
}

LiveText NeedsLevel(int riteLevel) {
  return GetWord::Key("Lang_Rite_Section_UI_Level_Condition_N", {riteLevel});
}

UpgradeRow RowOf(const std::string& riteKey) {
  const RiteSlotInfo& rite = RiteInfoSystem::GetSlotInfo(riteKey);
  return {.Picture = rite.Icon_Address,
          .Name = GetWord::Key(rite.Name_Language_Key),
          .ValueAt = &ValueAt,
          .WhyLocked = RiteCheckSystem::IsSlotUnlocked(riteKey) ? LiveText() : NeedsLevel(rite.Unlock_Rite_Level)};
}

}  // namespace

void RiteTabUIManager::OnInit() {
  slots.Sound = "Sound_Item_Upgrade";
  slots.Make(SlotContentOf(SlotContentEnum::Slot_Content_Rite), RiteUpgrade, &RowOf,
             [this](const std::string& riteKey) {
               sessionUpgrades.push_back(riteKey);
               OnRefreshUI();
             });
  rites = RiteInfoSystem::GetAllSlotList();
  rites.resize(std::min(rites.size(), Places));
  for (size_t i = 0; i < rites.size(); ++i) {
    PartOf("Rite_", i).Find("Button_Choose")->Get<Button>()->Click.Add(this, [this, i] { OnChoose(rites[i]); });
  }
  OnChoose(rites.front());
  // The one thing to do on this tab.
  SlotContentOf(SlotContentEnum::Slot_Content_Rite).Find("Set_Upgrade_Button")->Get<Button>()->SetStyle("gold");

  bonuses.Make("RiteBonus", SlotContentOf(SlotContentEnum::Slot_Content_Rite_Level_Stat), nullptr, &FillBonus);
  std::vector<int> levels;
  for (const auto& [level, info] : RiteSTO::GetInstance().LevelInfoDic) {
    if (!info.Fixed_Bonus_Stat_Key.empty()) levels.push_back(level);
  }
  bonuses.Show(levels);
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &RiteTabUIManager::OnRefreshUI});
}

void RiteTabUIManager::OnEnable() {
  UIBase::OnEnable();
  if (bonuses.Slots().empty()) return;
  const auto coming = std::ranges::upper_bound(bonuses.Rows(), RiteInfoSystem::GetCurrentRiteLevel());
  const auto reached = static_cast<size_t>(std::max<ptrdiff_t>(coming - bonuses.Rows().begin(), 1) - 1);
  ScrollView& view = *ObjectOf(GetObjectEnum::Get_Bonuses).Get<ScrollView>();
  view.SetHorizontalPosition(1);
  view.Show(bonuses.Slots()[reached]->GetObject());  // the last one, on the left
}

void RiteTabUIManager::OnDisable() {
  UIBase::OnDisable();
  if (!sessionUpgrades.empty()) ServerEventLogSystem::OnSendRiteUpgradeLogs(std::exchange(sessionUpgrades, {}));
}

Object* RiteTabUIManager::FindNextPress() const {
  const auto canGrow = [](const std::string& key) {
    return Upgrade::Check(RiteUpgrade, key) == UpgradeState::Possible;
  };
  if (canGrow(chosen)) return slots.FindButton(chosen);
  const auto next = std::ranges::find_if(rites, canGrow);
  return next == rites.end() ? nullptr
                             : PartOf("Rite_", static_cast<size_t>(next - rites.begin())).Find("Button_Choose");
}

Object& RiteTabUIManager::PartOf(std::string_view name, size_t place) const {
  return *GetObject().Find(std::string(name) + std::to_string(place + 1));
}

void RiteTabUIManager::OnChoose(const std::string& riteKey) {
  chosen = riteKey;
  slots.Show({riteKey});
  OnRefreshUI();
}

void RiteTabUIManager::FillSign(size_t place) const {
  const std::string& key = rites[place];
  const RiteSlotInfo& rite = RiteInfoSystem::GetSlotInfo(key);
  const bool isOpen = RiteCheckSystem::IsSlotUnlocked(key);
  Object& sign = PartOf("Rite_", place);
  sign.Find("Get_Open")->SetActive(isOpen);
  sign.Find("Get_Closed")->SetActive(!isOpen);
  sign.Find("Get_Lock")->SetActive(!isOpen);
  Image& icon = *sign.Find("Set_Icon")->Get<Image>();
  icon.SetPicture(rite.Icon_Address);
  icon.Dark = !isOpen;
  sign.Find("Set_Level")
      ->Get<Text>()
      ->SetText(isOpen ? LiveText(std::to_string(RiteUpgrade.GetLevel(key)) + "/" + std::to_string(rite.Max_Level))
                       : GetWord::Key("Lang_Default_UI_Lv_Dot", {rite.Unlock_Rite_Level}));
  PartOf("Thread_", place).SetActive(isOpen);
  PartOf("Light_", place).SetActive(key == chosen);
}

void RiteTabUIManager::OnRefreshUI() {
  slots.Refresh();
  for (size_t i = 0; i < rites.size(); ++i) FillSign(i);
  bonuses.Refresh();
  const Dic<int, RiteLevelInfo>& levels = RiteSTO::GetInstance().LevelInfoDic;
  const int level = RiteInfoSystem::GetCurrentRiteLevel();
  const RiteLevelInfo *now = levels.Find(level), *next = levels.Find(level + 1);
  const int from = now ? now->Start_Total_Exp : 0;
  const int gained = GetData::PlayerContentData().MonthlyDungeonTotalData.TotalRiteExp - from;
  const int needed = next ? next->Start_Total_Exp - from : 0;
  TextOf(TextEnum::Set_Rite_Level).SetText(std::to_string(level));
  TextOf(TextEnum::Set_Rite_Level_Word).SetText(GetWord::Key("Lang_Rite_Section_UI_Rite_Level_Stat", {level}));
  TextOf(TextEnum::Set_Rite_Exp)
      .SetText(next ? LiveText(std::to_string(gained) + " / " + std::to_string(needed))
                    : GetWord::Key("Lang_Default_UI_Max"));
  ShowShare(ObjectOf(GetObjectEnum::Get_Ring),
            needed > 0 ? std::clamp(static_cast<float>(gained) / static_cast<float>(needed), 0.f, 1.f) : 1);
}

void RiteTabUIManager::FillBonus(RiteBonusUIEntity& slot, int riteLevel) {
  using enum RiteBonusUIEntity::TextEnum;
  const StatEnum stat = StatOf(RiteSTO::GetInstance().LevelInfoDic.at(riteLevel).Fixed_Bonus_Stat_Key);
  const bool isReached = RiteInfoSystem::GetCurrentRiteLevel() >= riteLevel;
  slot.TextOf(Set_Open_Rite_Level).SetText(GetWord::Key("Lang_Default_UI_Lv_Dot", {riteLevel}));
  slot.TextOf(Set_Stat_Name).SetText(GetWord::StatName(stat));
  slot.TextOf(Set_Stat_Value)
      .SetText("+" + GetWord::UnitValue(stat, CalculationRiteStatSystem::GetLevelFixedBonusEffect(riteLevel)));
  UIRect::Of(slot.GetObject())->Alpha = isReached ? 1 : 0.5f;
}

}  // namespace Tovalen
