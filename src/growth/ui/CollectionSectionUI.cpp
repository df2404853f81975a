#include "common/hub/ButtonRepeat.h"
#include "common/hub/UpdateManager.h"
#include "common/sound/PlaySound.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "engine/ui/Tabs.h"
#include "engine/ui/Widgets.h"
#include "growth/CollectionSet.h"
#include "item/ItemInventory.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "stat/GrowthFormulas.h"

namespace Tovalen {
namespace {

class CollectionSetItemSlotUIEntity : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Level_Condition)
  WIDGETS(ImageEnum, Set_Icon, Set_Gauge)
  WIDGETS(GetObjectEnum, Get_Light, Get_Tick)

  std::string ItemKey;
};

class CollectionSetSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Upgrade)
  WIDGETS(TextEnum, Set_Set_Name, Set_Collection_Level, Set_Stat, Set_Value)
  WIDGETS(GetObjectEnum, Get_Case)
  WIDGETS(SlotContentEnum, Slot_Content_Set_List)

  std::string CollectionKey;
  SlotList<CollectionSetItemSlotUIEntity, std::string> Items;
};

// The collection sets of one kind of things: a section of the gear screen.
class CollectionSectionUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Batch_Upgrade, Button_All_Batch_Upgrade)
  WIDGETS(SlotContentEnum, Slot_Content_Collection)
  WIDGETS(GetObjectEnum, Get_Tabs, Get_Scroll)

  static void OnGameStart();
  void OnInit();
  void OnEnable() override;  // with the weapons

 private:
  void OnTabChange();
  void OnRefreshUI();
  void OnUpgradeButton(const std::string& setKey);
  void OnBatchUpgraded(int levels);
  void PrepareSlot(CollectionSetSlotUIEntity& slot);
  static void FillSlot(CollectionSetSlotUIEntity& slot, const std::string& setKey);
  ItemTypeEnum Kind() const;

  SlotList<CollectionSetSlotUIEntity, std::string> slots;
};

Screen<CollectionSectionUIManager> CollectionSectionUIMgr{"CollectionSectionUI"};

using enum NewIconObjectEnum;

constexpr double RefreshSeconds = 1;  // gear may come in meanwhile
constexpr std::array Dots{Collection_Tab_Weapon,   Collection_Tab_Necklace, Collection_Tab_Ring,
                          Collection_Tab_Bracelet, Collection_Tab_Skill,    Collection_Tab_Partner};

std::string ValueAt(const std::string& setKey, int level) {
  const CollectionSetInfo& info = CollectionSetInfoSystem::GetCollectionInfo(setKey);
  return GetWord::UnitValue(info.Stat_Type, CalculationCollectionSetSystem::GetStatValue(level, info));
}

void SetLit(Object& scene, bool isLit) {
  scene.Find("Lit")->SetActive(isLit);
}

void FillItem(CollectionSetItemSlotUIEntity& slot, const std::string& itemKey, const std::string& setKey) {
  using enum CollectionSetItemSlotUIEntity::ImageEnum;
  using enum CollectionSetItemSlotUIEntity::GetObjectEnum;
  slot.ItemKey = itemKey;
  const bool isOwned = ItemInventoryCheckSystem::IsGetItem(itemKey);
  const int level = isOwned ? ItemInventoryRecordSystem::GetItemLevel(itemKey) : 0;
  const int target = CollectionSetInfoSystem::GetNextTargetLevel(setKey);
  const bool isReached = isOwned && level >= target;
  slot.ImageOf(Set_Icon).SetPicture(Kit::ItemOf(itemKey).Picture);
  slot.ImageOf(Set_Icon).Dark = !isOwned;
  slot.ImageOf(Set_Gauge).SetBox(isReached ? "bar-green" : "bar-gold");
  slot.ImageOf(Set_Gauge).Fill = target > 0 ? std::min(1.f, static_cast<float>(level) / static_cast<float>(target)) : 1;
  slot.TextOf(CollectionSetItemSlotUIEntity::TextEnum::Set_Level_Condition)
      .SetText(std::to_string(level) + " / " + std::to_string(target));
  slot.ObjectOf(Get_Tick).SetActive(isReached);
  SetLit(slot.ObjectOf(Get_Light), CollectionSetCheckSystem::IsPossibleUpgrade(setKey));
}

void CollectionSectionUIManager::OnGameStart() {
  for (size_t i = 0; i < Dots.size(); ++i) {
    AlarmManager::LightWhile(Dots[i], [kind = CollectionSetInfoSystem::Kinds[i]] {
      return CollectionSetCheckSystem::IsPossibleUpgradeEvenOne(kind);
    });
  }
  AlarmManager::LightWithAny(Equipment_Inventory_Tab_Collection, {Dots.begin(), Dots.end()});
}

void CollectionSectionUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Batch_Upgrade).Click.Add(this, [this] {
    OnBatchUpgraded(CollectionSetUpgradeSystem::OnBatchUpgrade(Kind()));
  });
  ButtonOf(ButtonEnum::Button_All_Batch_Upgrade).Click.Add(this, [this] {
    OnBatchUpgraded(CollectionSetUpgradeSystem::OnAllBatchUpgrade());
  });
  ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->Changed.Add({this, &CollectionSectionUIManager::OnTabChange});
  slots.Make(
      "CollectionSet", SlotContentOf(SlotContentEnum::Slot_Content_Collection),
      [this](CollectionSetSlotUIEntity& slot) { PrepareSlot(slot); }, &FillSlot);
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &CollectionSectionUIManager::OnRefreshUI});
}

void CollectionSectionUIManager::OnEnable() {
  UIBase::OnEnable();
  if (!slots.Slots().empty()) ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->Choose(0);
}

ItemTypeEnum CollectionSectionUIManager::Kind() const {
  return CollectionSetInfoSystem::Kinds.at(
      static_cast<size_t>(ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->Chosen()));
}

void CollectionSectionUIManager::OnTabChange() {
  ObjectOf(GetObjectEnum::Get_Scroll).Get<ScrollView>()->SetVerticalPosition(1);
  OnRefreshUI();
}

void CollectionSectionUIManager::OnRefreshUI() {
  slots.Show(CollectionSetInfoSystem::GetCollectionInfoKeyList(Kind()));
  using Check = CollectionSetCheckSystem;
  const bool isAnyHere = Check::IsPossibleUpgradeEvenOne(Kind());
  const bool isAny = std::ranges::any_of(CollectionSetInfoSystem::Kinds, &Check::IsPossibleUpgradeEvenOne);
  ButtonOf(ButtonEnum::Button_Batch_Upgrade).SetStyle(isAnyHere ? "blue" : "off");  // a press tells why
  ButtonOf(ButtonEnum::Button_All_Batch_Upgrade).SetStyle(isAny ? "gold" : "off");
}

void CollectionSectionUIManager::OnUpgradeButton(const std::string& setKey) {
  if (!CollectionSetUpgradeSystem::OnUpgrade(setKey))
    return UpdateManager::GetInstance().ButtonRepeatSys->OnStopRepeat();
  PlaySound("Sound_Item_Upgrade");
  OnRefreshUI();
}

void CollectionSectionUIManager::OnBatchUpgraded(int levels) {
  if (levels < 1) return Alert::FlowNotice::Key("Lang_Collection_UI_Hint");
  PlaySound("Sound_Item_Upgrade");
  Alert::FlowNotice::Text(GetWord::Key("Lang_Collection_UI_Alert_Upgrade_Success", {levels}));
  OnRefreshUI();
}

void CollectionSectionUIManager::PrepareSlot(CollectionSetSlotUIEntity& slot) {
  Button& upgrade = slot.ButtonOf(CollectionSetSlotUIEntity::ButtonEnum::Button_Upgrade);
  upgrade.Click.Add(this, [this, &slot] { OnUpgradeButton(slot.CollectionKey); });
  ButtonExtension::OnAddButtonRepeat(upgrade);
  slot.Items.Make(
      "CollectionItem", slot.SlotContentOf(CollectionSetSlotUIEntity::SlotContentEnum::Slot_Content_Set_List),
      [](CollectionSetItemSlotUIEntity& item) {
        Button& button = *item.GetObject().Find("Item_Button")->Get<Button>();
        button.Click.Add(&item, [&item] { Alert::ItemInfo::Key(item.ItemKey); });
      },
      [&slot](CollectionSetItemSlotUIEntity& item, const std::string& itemKey) {
        FillItem(item, itemKey, slot.CollectionKey);
      });
}

void CollectionSectionUIManager::FillSlot(CollectionSetSlotUIEntity& slot, const std::string& setKey) {
  using enum CollectionSetSlotUIEntity::TextEnum;
  slot.CollectionKey = setKey;
  const CollectionSetInfo& info = CollectionSetInfoSystem::GetCollectionInfo(setKey);
  const int level = CollectionSetRecordSystem::GetCollectionSetItemLevel(setKey);
  const bool isAtMaximum = CollectionSetCheckSystem::IsMaxLevel(setKey);
  slot.Items.Show({info.Collection_Item_Keys.begin(), info.Collection_Item_Keys.end()});
  slot.TextOf(Set_Set_Name).SetText(GetWord::Key(info.Name_Language_Key));
  slot.TextOf(Set_Collection_Level)
      .SetText(isAtMaximum ? GetWord::Key("Lang_Default_UI_Max") : GetWord::Key("Lang_Default_UI_Level_N", {level}));
  slot.TextOf(Set_Stat).SetText(GetWord::StatName(info.Stat_Type));
  slot.TextOf(Set_Value).SetText(
      isAtMaximum ? ValueAt(setKey, level) : GetWord::BeforeAfter(ValueAt(setKey, level), ValueAt(setKey, level + 1)));
  const bool canRise = CollectionSetCheckSystem::IsPossibleUpgrade(setKey);
  Button& upgrade = slot.ButtonOf(CollectionSetSlotUIEntity::ButtonEnum::Button_Upgrade);
  upgrade.Interactable = canRise;
  upgrade.GetObject().SetActive(!isAtMaximum);
  SetLit(slot.ObjectOf(CollectionSetSlotUIEntity::GetObjectEnum::Get_Case), canRise || isAtMaximum);
}

}  // namespace
}  // namespace Tovalen
