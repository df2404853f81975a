#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "common/words/StatInfo.h"
#include "data/enums/ItemEnums.h"
#include "engine/ui/Widgets.h"
#include "skin/Skin.h"
#include "skin/ui/SkinPopupUI.h"
#include "skin/ui/SkinView.h"

namespace Tovalen {
namespace {

class SkinSlotUIEntity : public UIBase {
 public:
  std::string ItemKey;
};

// The hero's wardrobe: all costumes and weapon skins, and what their number brings. A section of the gear window.
class SkinInventorySectionUIManager : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Skin_Bonus_Level, Set_Skin_Bonus_Gauge_Amount, Set_Points)
  WIDGETS(ImageEnum, Set_Skin_Bonus_Gauge)
  WIDGETS(GetObjectEnum, Get_Avatar)
  WIDGETS(SlotContentEnum, Slot_Content_Skin, Slot_Content_Skin_Weapon)

  void OnInit();

 private:
  void OnRefreshUI();
  void FillBonus();

  SlotList<SkinSlotUIEntity, std::string> costumes, weapons;
};

Screen<SkinInventorySectionUIManager> SkinInventorySectionUIMgr{"SkinInventorySectionUI"};

constexpr double RefreshSeconds = 0.5;

double ValueOf(const SkinBonusInfo* bonus) {
  const StatInfoData* stat = bonus ? StatInfoSystem::GetStatInfoFirst(bonus->Stat_Key) : nullptr;
  return stat ? stat->Start_Value : 0;
}

void SkinInventorySectionUIManager::OnInit() {
  const auto make = [this](auto& list, SlotContentEnum content) {
    list.Make(
        "SkinCard", SlotContentOf(content),
        [](SkinSlotUIEntity& slot) {
          Button& button = *slot.GetObject().Find("Item_Button")->Get<Button>();
          button.Click.Add(&slot, [&slot] { SkinPopupUIMgr->OnOpenUI(slot.ItemKey); });
        },
        [](SkinSlotUIEntity& slot, const std::string& itemKey) {
          slot.ItemKey = itemKey;
          slot.GetObject().Find("Get_Glow")->SetActive(SkinInfoSystem::FindSkin(itemKey)->HasGlow);
          SkinView::FillSlot(*slot.GetObject().Find("Slot_Item"), itemKey);
          slot.GetObject().Find("Set_Name")->Get<Text>()->SetText(GetWord::ItemName(itemKey));
        });
  };
  make(costumes, SlotContentEnum::Slot_Content_Skin);
  make(weapons, SlotContentEnum::Slot_Content_Skin_Weapon);
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &SkinInventorySectionUIManager::OnRefreshUI});
}

void SkinInventorySectionUIManager::OnRefreshUI() {
  costumes.Show(SkinInfoSystem::GetShownKeyList(ItemTypeEnum::Skin));
  weapons.Show(SkinInfoSystem::GetShownKeyList(ItemTypeEnum::WeaponSkin));
  SkinView::TryOn(ObjectOf(GetObjectEnum::Get_Avatar), "");
  FillBonus();
}

void SkinInventorySectionUIManager::FillBonus() {
  TextOf(TextEnum::Set_Skin_Bonus_Level)
      .SetText(GetWord::Key("Lang_Default_UI_Lv_Dot", {SkinBonusSystem::GetCurrentBonusLevel()}));
  ImageOf(ImageEnum::Set_Skin_Bonus_Gauge).Fill = SkinBonusSystem::GetBonusGaugeFillAmount();
  TextOf(TextEnum::Set_Skin_Bonus_Gauge_Amount)
      .SetText(std::to_string(SkinBonusSystem::GetCurrentLevelProgressPercentage()) + "%");

  const SkinBonusInfo* next = SkinBonusSystem::GetNextBonusLevelInfo();
  const auto text = [](double value) { return GetWord::UnitValue(StatEnum::AttackSkinPerStat, value); };
  Kit::Fill(*GetObject().Find("Slot_Bonus"),
            Kit::Stat{.Name = GetWord::StatName(StatEnum::AttackSkinPerStat),
                      .Before = text(ValueOf(SkinBonusSystem::GetCurrentBonusLevelInfo())),
                      .After = next ? text(ValueOf(next)) : ""});
  const int points = SkinBonusSystem::GetTotalBonusPoint();
  TextOf(TextEnum::Set_Points)
      .SetText(next ? GetWord::Key("Lang_Skin_Bonus_UI_Next", {points, next->Bonus_Amount})
                    : GetWord::Key("Lang_Skin_Bonus_UI_Points", {points}));
}

}  // namespace
}  // namespace Tovalen
