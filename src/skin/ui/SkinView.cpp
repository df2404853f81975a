#include "skin/ui/SkinView.h"

#include "common/items/GetItemInfo.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "engine/scene/Object.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "skin/Skin.h"

namespace Tovalen {

void SkinView::FillSlot(Object& slot, std::string_view itemKey) {
  Kit::Item item = Kit::ItemOf(itemKey);
  if (SkinCheckSystem::IsEquip(itemKey)) item.Badge = Kit::WornBadge;
  item.CanGrow = SkinMakerSystem::IsPossibleMake(itemKey);
  item.IsOwned = SkinCheckSystem::IsHaveInventory(itemKey);
  Kit::Fill(slot, item);
}

void SkinView::TryOn(Object& figure, std::string_view itemKey) {
  std::string costume = SkinInfoSystem::GetEquipSkinItemKey(), held = SkinInfoSystem::GetEquipWeaponItemKey();
  if (GetItemType::Get(itemKey) == ItemTypeEnum::Skin) costume = itemKey;
  if (GetItemType::Get(itemKey) == ItemTypeEnum::WeaponSkin) held = itemKey;
  figure.Get<FighterView>()->Picture = SkinInfoSystem::PictureOf(costume, held);
}

}  // namespace Tovalen
