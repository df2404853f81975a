// Costumes of the hero, and things that he holds in place of his weapon. Owning them makes him stronger; wearing them only
// changes how he looks, for other players, too.
#pragma once

#include "data/tables/SkinSTO.h"
#include "item/ItemAmounts.h"

namespace Tovalen {

enum class ItemTypeEnum : int32_t;

NAMED_ENUM(SkinExpressionEnum, None, Attack, Skill)  // the face that it pulls in a fight

// What the table says, the same for both kinds: Skin and WeaponSkin.
struct SkinInfoSystem {
  struct Row {
    int IndexNo = 0;  // stands for it in the public profile
    std::string StatKey;  // may be blank
    int BonusPoint = 0;
    bool IsMadeByPlayer = false;
    bool HasGlow = false;  // in the wardrobe
  };
  static std::optional<Row> FindSkin(std::string_view itemKey);  // none for costumes of partners
  static std::vector<std::string> GetShownKeyList(ItemTypeEnum kind);

  static constexpr std::string_view FirstWeapon = "Item_Weapon_01";  // in the hand of who wears none

  static std::string GetSkinItemKeyByIndexNo(int skinIndexNo);  // the default costume when no other has the number
  static int GetEquipSkinIndexNo();
  static std::string GetEquipSkinItemKey();
  static std::string GetEquipWeaponItemKey();  // what the hand shows: a skin, the weapon, or the first of all weapons

  // The body with what it holds. A costume that isn't known looks like the default one.
  static std::string PictureOf(std::string_view skinItemKey, std::string_view heldItemKey,
                               SkinExpressionEnum expression = SkinExpressionEnum::None);
};

struct SkinCheckSystem {
  static bool IsHaveInventory(std::string_view itemKey);
  static bool IsEquip(std::string_view itemKey);
};

struct SkinEquipSystem {
  static bool OnEquip(std::string_view itemKey);  // takes the place of another; what isn't owned changes nothing
  static void OnUnEquip(ItemTypeEnum kind);  // back to the default costume, or to the weapon
};

// All that is owned adds points to one collection, and its level gives a stat.
struct SkinBonusSystem {
  static int GetTotalBonusPoint();
  static int GetCurrentBonusLevel();  // from 1, even before the points of the first level
  static const SkinBonusInfo* GetCurrentBonusLevelInfo();
  static const SkinBonusInfo* GetNextBonusLevelInfo();  // nullptr: there is no next
  static float GetBonusGaugeFillAmount();  // of the points for the next level; full at the last
  static int GetCurrentLevelProgressPercentage();
};

// Some skins are made by the player, once, of what he has.
struct SkinMakerSystem {
  static std::vector<ItemInventoryStruct> GetSkinMakerRecipeList(std::string_view itemKey);
  static int GetLevelCondition(std::string_view itemKey);  // the lowest level of a player who may make it
  // Whether the material is the costume's find, which lies in certain stages.
  static bool IsQuickLink(std::string_view itemKey, std::string_view materialKey);
  static bool IsPossibleMake(std::string_view itemKey);
  static bool OnMake(std::string_view itemKey);  // tells why not
};

}  // namespace Tovalen
