#include "dragon/ui/DragonEnchantUI.h"

#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/ui/Alert.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/records/ItemRecords.h"
#include "data/tables/HelpSTO.h"
#include "dragon/Dragon.h"
#include "dragon/ui/DragonInventoryUI.h"
#include "engine/ui/Decor.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInfoSystem.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "progress/ui/UpgradeView.h"

namespace Tovalen {

Screen<DragonEnchantUIManager> DragonEnchantUIMgr{"DragonEnchantUI"};

namespace {

constexpr double RefreshSeconds = 1;  // feed may come in meanwhile

}  // namespace

void DragonEnchantUIManager::OnInit() {
  Button& feed = ButtonOf(ButtonEnum::Button_Upgrade);
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &DragonEnchantUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Guide).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Dragon_Enchant); });
  ButtonOf(ButtonEnum::Button_Left_Item).Click.Add(this, [this] { OnClickAdjacent(-1); });
  ButtonOf(ButtonEnum::Button_Right_Item).Click.Add(this, [this] { OnClickAdjacent(1); });
  ButtonOf(ButtonEnum::Button_Equip).Click.Add({this, &DragonEnchantUIManager::OnClickEquip});
  feed.Click.Add({this, &DragonEnchantUIManager::OnClickUpgrade});
  ButtonExtension::OnAddButtonRepeat(feed);

  const auto fillStat = [](UIBase& slot, const Kit::Stat& stat) { Kit::Fill(slot.GetObject(), stat); };
  flyingStats.Make("StatRow", SlotContentOf(SlotContentEnum::Slot_Content_Equip_Effect), nullptr, fillStat);
  ownedStats.Make("StatRow", SlotContentOf(SlotContentEnum::Slot_Content_Endowment_Effect), nullptr, fillStat);
  const auto fillMilestone = [](UIBase& slot, const DragonView::Milestone& milestone) {
    slot.GetObject().Find("Get_Card")->Get<Image>()->SetBox(milestone.IsReached ? "chip-green" : "chip-ink");
    slot.GetObject().Find("Set_Level")->Get<Text>()->SetText(GetWord::Key("Lang_Default_UI_Lv_Dot", {milestone.Level}));
    slot.GetObject().Find("Set_Gain")->Get<Text>()->SetText(milestone.Gain);
  };
  flyingMilestones.Make("DragonMilestone", SlotContentOf(SlotContentEnum::Slot_Content_Equip_Milestones), nullptr,
                        fillMilestone);
  ownedMilestones.Make("DragonMilestone", SlotContentOf(SlotContentEnum::Slot_Content_Endowment_Milestones), nullptr,
                       fillMilestone);
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &DragonEnchantUIManager::OnRefreshUI});
}

void DragonEnchantUIManager::OnOpenUI(const std::string& dragonKey) {
  currentDragonKey = dragonKey;
  ShowPopup({this, &DragonEnchantUIManager::OnCloseUI});
}

void DragonEnchantUIManager::OnCloseUI() {
  if (DragonInventoryUIMgr.IsOpen()) DragonInventoryUIMgr->OnRefreshUI();
  HidePopup({this, &DragonEnchantUIManager::OnCloseUI});
}

void DragonEnchantUIManager::OnRefreshUI() {
  const DragonInfoRowData& info = DragonInfoSystem::GetDragonInfo(currentDragonKey);
  Kit::Item item = DragonView::SlotOf(currentDragonKey);
  item.Number.clear();
  Kit::Fill(*GetObject().Find("Slot_Item"), item);
  Alert::ItemInfo::WhenPressed(*GetObject().Find("Slot_Item"), currentDragonKey);
  ImageOf(ImageEnum::Set_Elemental_Icon).SetPicture(GetSprite::Element(info.Element));
  TextOf(TextEnum::Set_Item_Name).SetText(GetWord::ItemName(currentDragonKey));
  TextOf(TextEnum::Set_Grade).SetText(ItemInfoSystem::GetClassGradeNameByLanguage(currentDragonKey));
  TextOf(TextEnum::Set_Item_Level).SetText(UpgradeView::LevelText(DragonEnchant, currentDragonKey));
  flyingStats.Show(DragonView::StatsOf(currentDragonKey, &DragonStatSystem::AddFlying));
  ownedStats.Show(DragonView::StatsOf(currentDragonKey, &DragonStatSystem::AddOwned));
  flyingMilestones.Show(DragonView::MilestonesOf(currentDragonKey, info.Equip_Level_Stat_Key));
  ownedMilestones.Show(DragonView::MilestonesOf(currentDragonKey, info.Endowment_Level_Stat_Key));
  UpgradeView::FillCost(TextOf(TextEnum::Set_Upgrade_Need_Item_Amount), ButtonOf(ButtonEnum::Button_Upgrade),
                        DragonEnchant, currentDragonKey);

  const ItemInventoryData* row = DragonInventoryRecordSystem::GetDragonItemDataOrDefault(currentDragonKey);
  ButtonOf(ButtonEnum::Button_Equip).Interactable = row && row->IsGet;
  TextOf(TextEnum::Set_Equip)
      .SetText(GetWord::Key(row && row->IsEquip ? "Lang_Dragon_Enchant_UI_Button_Un_Equip"
                                                : "Lang_Dragon_Enchant_UI_Button_Equip"));
  ButtonOf(ButtonEnum::Button_Left_Item).Interactable = !NeighbourKey(-1).empty();
  ButtonOf(ButtonEnum::Button_Right_Item).Interactable = !NeighbourKey(1).empty();
}

// First a dragon has to fly with the hero. Then it eats, and after it the next one.
Object* DragonEnchantUIManager::FindNextPress() const {
  const ButtonEnum next = DragonCheckSystem::IsNobodyFlying() ? ButtonEnum::Button_Equip
                          : Upgrade::Check(DragonEnchant, currentDragonKey) == UpgradeState::Possible
                              ? ButtonEnum::Button_Upgrade
                              : ButtonEnum::Button_Close;
  return &ButtonOf(next).GetObject();
}

void DragonEnchantUIManager::OnClickUpgrade() {
  if (!Upgrade::Run(DragonEnchant, currentDragonKey)) return;
  PlaySound("Sound_Effect_Stat_Up_Button");
  ObjectOf(GetObjectEnum::Get_Upgrade_Particle).Get<Burst>()->Play();
  OnRefreshUI();
}

void DragonEnchantUIManager::OnClickEquip() {
  ScreenInput::Get().TakeDoubleTap();
  const bool isFlying = DragonInventoryRecordSystem::GetEquipDragonKey() == currentDragonKey;
  isFlying ? DragonEquipAndUnEquipSystem::OnUnEquip()
           : static_cast<void>(DragonEquipAndUnEquipSystem::OnEquip(currentDragonKey));
  OnRefreshUI();
}

void DragonEnchantUIManager::OnClickAdjacent(int direction) {
  const std::string neighbour = NeighbourKey(direction);
  if (neighbour.empty()) return;
  currentDragonKey = neighbour;
  OnRefreshUI();
}

std::string DragonEnchantUIManager::NeighbourKey(int direction) const {
  const std::vector<std::string> all = DragonInfoSystem::GetAllDragonKeyList();
  const auto place = std::ranges::find(all, currentDragonKey) - all.begin() + direction;
  return place >= 0 && place < std::ssize(all) ? all[static_cast<size_t>(place)] : "";
}

}  // namespace Tovalen
