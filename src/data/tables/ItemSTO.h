// All items, the packs in which they are given, and the boxes that hold them.
#pragma once

#include "data/enums/ItemEnums.h"
#include "engine/data/Record.h"

namespace Tovalen {

NAMED_ENUM(ItemUseEnum, None, Consume, Piece, Show)

struct ItemInfo {
  int Sort_Index = 0;
  std::string Name_Language_Key;
  std::string Desc_Language_Key;
  ItemTypeEnum Item_Type{};
  ItemUseEnum Item_Use_Type{};
  std::string Icon_Resources_Address;
  int Grade = 0;
  int Star = 0;
  FIELDS(ItemInfo, Sort_Index, Name_Language_Key, Desc_Language_Key, Item_Type, Item_Use_Type, Icon_Resources_Address,
         Grade, Star)
};

// One item of a pack. All rows with the same `Pack_Key` are given together.
struct ItemPackRowData {
  std::string Pack_Key;
  std::string Item_Key;
  int Sort_Index = 0;
  int64_t Item_Amount = 0;
  FIELDS(ItemPackRowData, Pack_Key, Item_Key, Sort_Index, Item_Amount)
};

// How many pieces make a whole item.
struct ItemPieceInfo {
  int64_t Need_Item_Amount = 0;
  std::string Result_Item_Key;
  int64_t Result_Amount = 0;
  FIELDS(ItemPieceInfo, Need_Item_Amount, Result_Item_Key, Result_Amount)
};

struct ItemPieceBoxRowData {
  std::string Piece_Gacha_Item_Key;
  std::string Result_Item_Key;
  int64_t Result_Item_Amount = 0;
  int Drop_Rate = 0;
  FIELDS(ItemPieceBoxRowData, Piece_Gacha_Item_Key, Result_Item_Key, Result_Item_Amount, Drop_Rate)
};

// Pieces that open like a box: one of the rows is drawn.
struct ItemPieceBoxInfo {
  int64_t Need_Item_Amount = 0;
  std::vector<ItemPieceBoxRowData> GachaDataList;
  std::vector<int> DropRateList;
  FIELDS(ItemPieceBoxInfo, Need_Item_Amount, GachaDataList, DropRateList)
};

// A box from which the player picks one of the rewards of its group.
struct ItemChoiceBoxInfo {
  std::string Box_Group_Key;
  FIELDS(ItemChoiceBoxInfo, Box_Group_Key)
};

struct ItemChoiceBoxRewardInfo {
  std::string Main_Key;
  std::string Box_Group_Key;
  std::string Result_Item_Key;
  int64_t Result_Item_Amount = 0;
  FIELDS(ItemChoiceBoxRewardInfo, Main_Key, Box_Group_Key, Result_Item_Key, Result_Item_Amount)
};

struct ItemRandomBoxRowData {
  std::string Random_Box_Group_Key;
  std::string Result_Item_Key;
  int64_t Result_Item_Amount = 0;
  int Drop_Rate = 0;
  FIELDS(ItemRandomBoxRowData, Random_Box_Group_Key, Result_Item_Key, Result_Item_Amount, Drop_Rate)
};

// A box from which one row is drawn.
struct ItemRandomBoxInfo {
  std::string Box_Group_Key;
  std::vector<ItemRandomBoxRowData> GachaDataList;
  std::vector<int> DropRateList;
  FIELDS(ItemRandomBoxInfo, Box_Group_Key, GachaDataList, DropRateList)
};

// An item that opens into a whole pack.
struct ItemBundleInfo {
  std::string Item_Pack_Key;
  FIELDS(ItemBundleInfo, Item_Pack_Key)
};

struct ItemSTO {
  static const ItemSTO& GetInstance();

  Dic<std::string, ItemInfo> ItemInfoDic;
  Dic<std::string, std::vector<ItemPackRowData>> ItemPackDic;
  Dic<std::string, ItemPieceInfo> ItemPieceInfoDic;
  Dic<std::string, ItemPieceBoxInfo> ItemPieceBoxInfoDic;
  Dic<std::string, ItemChoiceBoxInfo> ItemChoiceBoxInfoDic;
  Dic<std::string, ItemChoiceBoxRewardInfo> ItemChoiceBoxRewardInfoDic;
  Dic<std::string, ItemRandomBoxInfo> ItemRandomBoxInfoDic;
  Dic<std::string, ItemBundleInfo> ItemBundleInfoDic;
  std::vector<ItemPackRowData> ItemPackList;
  std::vector<ItemPieceBoxRowData> ItemPieceBoxList;
  std::vector<ItemRandomBoxRowData> ItemRandomBoxList;

  void OnLoad();  // fills what follows from the rows
  FIELDS(ItemSTO, ItemInfoDic, ItemPackDic, ItemPieceInfoDic, ItemPieceBoxInfoDic, ItemChoiceBoxInfoDic,
         ItemChoiceBoxRewardInfoDic, ItemRandomBoxInfoDic, ItemBundleInfoDic, ItemPackList, ItemPieceBoxList,
         ItemRandomBoxList)
};

}  // namespace Tovalen
