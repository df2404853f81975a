// All items, the packs in which they are given, and the boxes that hold them.
#pragma once

#include "data/enums/ItemEnums.h"
#include "data/tables/Keys.h"

namespace Tovalen {

NAMED_ENUM(ItemUseEnum, None, Consume, Piece, Show)  // None: the bag doesn't show it

struct ItemInfo {
  int Sort_Index = 0;  // in the bag, which doesn't show what has none
  TextKey Name_Language_Key;
  TextKey Desc_Language_Key;
  ItemTypeEnum Item_Type{};
  ItemUseEnum Item_Use_Type{};
  PictureKey Icon_Resources_Address;
  int Grade = 0;
  int Star = 0;
  FIELDS(ItemInfo, Sort_Index, Name_Language_Key, Desc_Language_Key, Item_Type, Item_Use_Type, Icon_Resources_Address,
         Grade, Star)
  MAY_BE_BLANK(Sort_Index, Star)
};

// One item of a pack. All rows with the same `Pack_Key` are given together.
struct ItemPackRowData {
  FreeKey Pack_Key;
  ItemKey Item_Key;
  int Sort_Index = 0;
  int64_t Item_Amount = 0;
  FIELDS(ItemPackRowData, Pack_Key, Item_Key, Sort_Index, Item_Amount)
  ABOVE_ZERO(Item_Amount)
};

// How many pieces make a whole item.
struct ItemPieceInfo {
  int64_t Need_Item_Amount = 0;
  ItemKey Result_Item_Key;
  int64_t Result_Amount = 0;
  FIELDS(ItemPieceInfo, Need_Item_Amount, Result_Item_Key, Result_Amount)
  ABOVE_ZERO(Need_Item_Amount, Result_Amount)
};

struct ItemPieceBoxRowData {
  KeyOf<"ItemSTO.ItemPieceBoxInfoDic"> Piece_Gacha_Item_Key;
  ItemKey Result_Item_Key;
  int64_t Result_Item_Amount = 0;
  int Drop_Rate = 0;
  FIELDS(ItemPieceBoxRowData, Piece_Gacha_Item_Key, Result_Item_Key, Result_Item_Amount, Drop_Rate)
  ABOVE_ZERO(Result_Item_Amount)
};

// Pieces that open like a box: one of the rows is drawn.
struct ItemPieceBoxInfo {
  int64_t Need_Item_Amount = 0;
  Built<std::vector<ItemPieceBoxRowData>> GachaDataList;
  Built<std::vector<int>> DropRateList;
  FIELDS(ItemPieceBoxInfo, Need_Item_Amount, GachaDataList, DropRateList)
  ABOVE_ZERO(Need_Item_Amount)
};

// A box from which the player picks one of the rewards of its group.
struct ItemChoiceBoxInfo {
  FreeKey Box_Group_Key;
  FIELDS(ItemChoiceBoxInfo, Box_Group_Key)
};

struct ItemChoiceBoxRewardInfo {
  FreeKey Box_Group_Key;
  ItemKey Result_Item_Key;
  int64_t Result_Item_Amount = 0;
  FIELDS(ItemChoiceBoxRewardInfo, Box_Group_Key, Result_Item_Key, Result_Item_Amount)
  ABOVE_ZERO(Result_Item_Amount)
};

struct ItemRandomBoxRowData {
  FreeKey Random_Box_Group_Key;
  ItemKey Result_Item_Key;
  int64_t Result_Item_Amount = 0;
  int Drop_Rate = 0;
  FIELDS(ItemRandomBoxRowData, Random_Box_Group_Key, Result_Item_Key, Result_Item_Amount, Drop_Rate)
  ABOVE_ZERO(Result_Item_Amount)
};

// A box from which one row is drawn.
struct ItemRandomBoxInfo {
  FreeKey Box_Group_Key;
  Built<std::vector<ItemRandomBoxRowData>> GachaDataList;
  Built<std::vector<int>> DropRateList;
  FIELDS(ItemRandomBoxInfo, Box_Group_Key, GachaDataList, DropRateList)
};

// An item that opens into a whole pack.
struct ItemBundleInfo {
  PackKey Item_Pack_Key;
  FIELDS(ItemBundleInfo, Item_Pack_Key)
};

struct ItemSTO {
  static const ItemSTO& GetInstance();

  Dic<std::string, ItemInfo> ItemInfoDic;
  Built<Dic<std::string, std::vector<ItemPackRowData>>> ItemPackDic;
  Dic<ItemKey, ItemPieceInfo> ItemPieceInfoDic;
  Dic<ItemKey, ItemPieceBoxInfo> ItemPieceBoxInfoDic;
  Dic<ItemKey, ItemChoiceBoxInfo> ItemChoiceBoxInfoDic;
  Dic<std::string, ItemChoiceBoxRewardInfo> ItemChoiceBoxRewardInfoDic;
  Dic<ItemKey, ItemRandomBoxInfo> ItemRandomBoxInfoDic;
  Dic<ItemKey, ItemBundleInfo> ItemBundleInfoDic;
  std::vector<ItemPackRowData> ItemPackList;
  std::vector<ItemPieceBoxRowData> ItemPieceBoxList;
  std::vector<ItemRandomBoxRowData> ItemRandomBoxList;

  void OnLoad();
  void OnCheck(TableCheck& check) const;
  FIELDS(ItemSTO, ItemInfoDic, ItemPackDic, ItemPieceInfoDic, ItemPieceBoxInfoDic, ItemChoiceBoxInfoDic,
         ItemChoiceBoxRewardInfoDic, ItemRandomBoxInfoDic, ItemBundleInfoDic, ItemPackList, ItemPieceBoxList,
         ItemRandomBoxList)
};

}  // namespace Tovalen
