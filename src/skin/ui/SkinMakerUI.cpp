#include "skin/ui/SkinMakerUI.h"

#include "common/ui/Alert.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/TitleRecords.h"
#include "data/tables/HelpSTO.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInventory.h"
#include "item/Price.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "skin/Skin.h"
#include "skin/ui/SkinView.h"

namespace Tovalen {

Screen<SkinMakerUIManager> SkinMakerUIMgr{"SkinMakerUI"};

namespace {

constexpr double RefreshSeconds = 1;  // the field goes on dropping
constexpr Color Enough{0x9d, 0xf5, 0x6e}, Muted{0xc5, 0xd0, 0xff};

}  // namespace

void SkinMakerUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &SkinMakerUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Guide).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Skin_Maker); });
  ButtonOf(ButtonEnum::Button_Make).Click.Add({this, &SkinMakerUIManager::OnMakeButtonClick});
  recipe.Make(
      "SkinMakerRecipeSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Recipe),
      [](SkinMakerRecipeSlotUIEntity& slot) {
        Button& link = slot.ButtonOf(SkinMakerRecipeSlotUIEntity::ButtonEnum::Button_Link);
        link.Click.Add(&slot, [&slot] { GoToMaterial(slot.ItemKey); });
      },
      [this](SkinMakerRecipeSlotUIEntity& slot, const ItemInventoryStruct& material) { FillMaterial(slot, material); });
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &SkinMakerUIManager::OnRefreshUI});
}

void SkinMakerUIManager::OnOpenUI(const std::string& itemKey) {
  selectedItemKey = itemKey;
  SkinView::TryOn(ObjectOf(GetObjectEnum::Get_Avatar), itemKey);
  TextOf(TextEnum::Set_Skin_Name).SetText(GetWord::ItemName(itemKey));
  TextOf(TextEnum::Set_Skin_Desc).SetText(GetWord::ItemDescription(itemKey));
  ShowPopup({this, &SkinMakerUIManager::OnCloseUI});
}

void SkinMakerUIManager::OnCloseUI() {
  HidePopup({this, &SkinMakerUIManager::OnCloseUI});
}

void SkinMakerUIManager::OnRefreshUI() {
  const int level = SkinMakerSystem::GetLevelCondition(selectedItemKey);
  TextOf(TextEnum::Set_Level).SetText(GetWord::Key("Lang_Skin_Maker_UI_Level", {level}));
  TextOf(TextEnum::Set_Level).SetColor(GetData::PlayerTitleData().Level < level ? Price::Missing : Muted);
  recipe.Show(SkinMakerSystem::GetSkinMakerRecipeList(selectedItemKey));
  ButtonOf(ButtonEnum::Button_Make)
      .SetStyle(SkinMakerSystem::IsPossibleMake(selectedItemKey) ? "gold" : "off");  // a press tells why
}

void SkinMakerUIManager::FillMaterial(SkinMakerRecipeSlotUIEntity& slot, const ItemInventoryStruct& material) const {
  using TextEnum = SkinMakerRecipeSlotUIEntity::TextEnum;
  slot.ItemKey = material.ItemKey;
  const int64_t owned = ItemInventoryRecordSystem::GetItemAmount(material.ItemKey);
  Object& picture = *slot.GetObject().Find("Slot_Item");
  Kit::Fill(picture, Kit::ItemOf(material.ItemKey));
  Alert::ItemInfo::WhenPressed(picture, material.ItemKey);
  slot.TextOf(TextEnum::Set_Item_Name).SetText(GetWord::ItemName(material.ItemKey));
  slot.TextOf(TextEnum::Set_Need_Amount)
      .SetText(GetWord::ShortNumber(owned) + " / " + GetWord::ShortNumber(material.Amount));
  slot.TextOf(TextEnum::Set_Need_Amount).SetColor(owned < material.Amount ? Price::Missing : Enough);
  slot.ButtonOf(SkinMakerRecipeSlotUIEntity::ButtonEnum::Button_Link)
      .GetObject()
      .SetActive(SkinMakerSystem::IsQuickLink(selectedItemKey, material.ItemKey));
}

Object* SkinMakerUIManager::FindNextPress() const {
  const bool isPossible = SkinMakerSystem::IsPossibleMake(selectedItemKey);
  return &ButtonOf(isPossible ? ButtonEnum::Button_Make : ButtonEnum::Button_Close).GetObject();
}

void SkinMakerUIManager::OnMakeButtonClick() {
  if (SkinMakerSystem::OnMake(selectedItemKey)) OnCloseUI();
}

}  // namespace Tovalen
