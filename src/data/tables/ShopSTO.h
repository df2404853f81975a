// What the shop has, and what else is sold for money: passes and monthly cards.
#pragma once

#include "data/tables/Keys.h"
#include "engine/DateTime.h"

namespace Tovalen {

NAMED_ENUM(ShopCategoryEnum, PackageLimited, PackageSpecial, Monthly, Mileage, Diamond, Etc)
NAMED_ENUM(PurchaseEnum, Cash, Ad, Mileage, Free)
NAMED_ENUM(PurchaseLimitEnum, None, Day, Week, Month, Once)
NAMED_ENUM(ShopSendEnum, None, Quick, Post)
NAMED_ENUM(GamePassEnum, Level, Stage, Monster, Summon)
NAMED_ENUM(ShopMonthlyEnum, Month, Forever)
NAMED_ENUM(EffectShowEnum, None, Show)

// The head of a tab.
struct ShopInfo {
  TextKey Title_Language_Key;
  TextKey Notice_Language_Key;
  PictureKey Banner_Address;  // to the right before the scene of the tab, for a season
  FIELDS(ShopInfo, Title_Language_Key, Notice_Language_Key, Banner_Address)
  MAY_BE_BLANK(Banner_Address)
};

struct ShopPackageInfo {
  ShopCategoryEnum Shop_Category_Type{};
  int Sort_Index = 0;
  bool Is_Show = true;
  bool Is_Big_Slot = false;
  KeyOf<"ShopSTO.ShopAllPackageDic"> Pre_Required_Package_Key;
  TextKey Title_Language_Key;
  PictureKey Title_Icon_Address;
  PackKey Product_Pack_Key;  // blank for a pass of an event, which is its own goods
  float Ad_Time_Seconds = 0;
  int Ad_Limit_Count = 0;
  TextKey Purchase_Limit_Language_Key;
  std::string Product_Id_Google;
  std::string Product_Id_Ios;
  float Price_Google_Kor = 0;
  float Price_Google_Usd = 0;
  float Price_Google_Jpy = 0;
  float Price_Google_Ntd = 0;
  PackKey Price_Item_Pack_Key;
  PurchaseEnum Purchase_Type{};
  PurchaseLimitEnum Purchase_Limit_Type{};
  int Day_Limit = 0;
  int Week_Limit = 0;
  int Month_Limit = 0;
  ShopSendEnum Shop_Send_Type{};
  PackKey Reward_Pack_Key;  // mileage on top
  DateTime Show_End_Utc_Time;
  DateTime Show_Start_Utc_Time;
  FIELDS(ShopPackageInfo, Shop_Category_Type, Sort_Index, Is_Show, Is_Big_Slot, Pre_Required_Package_Key,
         Title_Language_Key, Title_Icon_Address, Product_Pack_Key, Ad_Time_Seconds, Ad_Limit_Count,
         Purchase_Limit_Language_Key, Product_Id_Google, Product_Id_Ios, Price_Google_Kor, Price_Google_Usd,
         Price_Google_Jpy, Price_Google_Ntd, Price_Item_Pack_Key, Purchase_Type, Purchase_Limit_Type, Day_Limit,
         Week_Limit, Month_Limit, Shop_Send_Type, Reward_Pack_Key, Show_End_Utc_Time, Show_Start_Utc_Time)
  MAY_BE_BLANK(Is_Show, Is_Big_Slot, Pre_Required_Package_Key, Title_Icon_Address, Product_Pack_Key, Ad_Time_Seconds,
               Ad_Limit_Count, Purchase_Limit_Language_Key, Product_Id_Google, Product_Id_Ios, Price_Google_Kor,
               Price_Google_Usd, Price_Google_Jpy, Price_Google_Ntd, Price_Item_Pack_Key, Day_Limit, Week_Limit,
               Month_Limit, Reward_Pack_Key)
};

// One pass with a ladder of rewards. Its keys sort in the order of its steps.
struct ShopPassInfo {
  GamePassEnum Game_Pass_Type{};
  int Pass_Step = 0;
  int Pass_Count_Start = 0;
  int Pass_Count_Per = 0;
  TextKey Title_Language_Key;
  TextKey Desc_Language_Key;
  TextKey Condition_Language_Key;
  TextKey List_Pass_Language_Key;
  PurchaseEnum Purchase_Type{};
  std::string Product_Id_Google;
  std::string Product_Id_Ios;
  float Price_Google_Kor = 0;
  float Price_Google_Usd = 0;
  float Price_Google_Jpy = 0;
  float Price_Google_Ntd = 0;
  FIELDS(ShopPassInfo, Game_Pass_Type, Pass_Step, Pass_Count_Start, Pass_Count_Per, Title_Language_Key,
         Desc_Language_Key, Condition_Language_Key, List_Pass_Language_Key, Purchase_Type, Product_Id_Google,
         Product_Id_Ios, Price_Google_Kor, Price_Google_Usd, Price_Google_Jpy, Price_Google_Ntd)
  MAY_BE_BLANK(Pass_Count_Start, Condition_Language_Key, Product_Id_Google, Product_Id_Ios, Price_Google_Kor,
               Price_Google_Usd, Price_Google_Jpy, Price_Google_Ntd)
  ABOVE_ZERO(Pass_Count_Per)
};

struct ShopPassSectionInfo {
  KeyOf<"ShopSTO.PassInfoDic"> Pass_Info_Key;
  int Section_Index = 0;
  PackKey Reward_Item_Free_Pack_Key;
  PackKey Reward_Item_Paid_Pack_Key;
  PackKey Reward_Item_Ad_Pack_Key;
  FIELDS(ShopPassSectionInfo, Pass_Info_Key, Section_Index, Reward_Item_Free_Pack_Key, Reward_Item_Paid_Pack_Key,
         Reward_Item_Ad_Pack_Key)
  MAY_BE_BLANK(Reward_Item_Paid_Pack_Key, Reward_Item_Ad_Pack_Key)
};

// A card that pays at once, and then each day.
struct ShopMonthlyInfo {
  TextKey Title_Language_Key;
  ShopMonthlyEnum Shop_Monthly_Type{};
  PictureKey Title_Banner_Address;
  PackKey Immediately_Reward_Pack_Key;
  PackKey Daily_Reward_Pack_Key;
  TextKey Post_Title_Language_Key;
  int Max_Day = 0;  // of a card for a month
  std::string Product_Id_Google;
  std::string Product_Id_Ios;
  float Price_Google_Kor = 0;
  float Price_Google_Usd = 0;
  float Price_Google_Jpy = 0;
  float Price_Google_Ntd = 0;
  FIELDS(ShopMonthlyInfo, Title_Language_Key, Shop_Monthly_Type, Title_Banner_Address, Immediately_Reward_Pack_Key,
         Daily_Reward_Pack_Key, Post_Title_Language_Key, Max_Day, Product_Id_Google, Product_Id_Ios, Price_Google_Kor,
         Price_Google_Usd, Price_Google_Jpy, Price_Google_Ntd)
  MAY_BE_BLANK(Daily_Reward_Pack_Key, Max_Day)
};

struct ShopMileageExchangeInfo {
  bool Is_Use_Slider = false;
  FIELDS(ShopMileageExchangeInfo, Is_Use_Slider)
};

struct ShopSettingInfo {
  PackKey Daily_Reward_Item_Pack_Key;
  FIELDS(ShopSettingInfo, Daily_Reward_Item_Pack_Key)
};

// The one whose key sorts first is the current one; its dates are only told.
struct ShopAttendancePassInfo {
  TextKey Name_Language_Key;
  PictureKey Banner_Address;
  std::string Product_Id_Google;
  std::string Product_Id_Ios;
  float Price_Google_Kor = 0;
  float Price_Google_Usd = 0;
  float Price_Google_Jpy = 0;
  float Price_Google_Ntd = 0;
  DateTime End_Date_UTC_Time;
  DateTime Start_Date_UTC_Time;
  FIELDS(ShopAttendancePassInfo, Name_Language_Key, Banner_Address, Product_Id_Google, Product_Id_Ios, Price_Google_Kor,
         Price_Google_Usd, Price_Google_Jpy, Price_Google_Ntd, End_Date_UTC_Time, Start_Date_UTC_Time)
};

struct AttendancePassRewardData {
  KeyOf<"ShopSTO.ShopAttendancePassInfoDic"> Info_Key;
  int Day = 0;
  PackKey Reward_Item_Free_Pack_Key;
  PackKey Reward_Item_Paid_Pack_Key;
  EffectShowEnum Effect_Light{};
  FIELDS(AttendancePassRewardData, Info_Key, Day, Reward_Item_Free_Pack_Key, Reward_Item_Paid_Pack_Key, Effect_Light)
};

struct ShopSTO {
  static const ShopSTO& GetInstance();

  Dic<std::string, ShopInfo> ShopInfoDic;
  Built<Dic<std::string, ShopPackageInfo>> ShopAllPackageDic;  // the next five, in this order
  Dic<std::string, ShopPackageInfo> ShopPackageDic;
  Dic<std::string, ShopPackageInfo> ShopDiamondDic;
  Dic<std::string, ShopPackageInfo> ShopSkinDic;
  Dic<std::string, ShopPackageInfo> ShopWeaponSkinDic;
  Dic<std::string, ShopPackageInfo> ShopMileageDic;
  Dic<std::string, ShopPassInfo> PassInfoDic;
  Dic<std::string, ShopPassSectionInfo> PassSectionInfoDic;
  Dic<std::string, ShopMonthlyInfo> ShopMonthlyInfoDic;
  Dic<std::string, ShopMileageExchangeInfo> ShopMileageExchangeInfoDic;
  ShopSettingInfo Shop_Setting_Info;
  Dic<std::string, ShopAttendancePassInfo> ShopAttendancePassInfoDic;
  std::vector<AttendancePassRewardData> AttendancePassRewardList;

  void OnLoad();
  void OnCheck(TableCheck& check) const;
  FIELDS(ShopSTO, ShopInfoDic, ShopAllPackageDic, ShopPackageDic, ShopDiamondDic, ShopSkinDic, ShopWeaponSkinDic,
         ShopMileageDic, PassInfoDic, PassSectionInfoDic, ShopMonthlyInfoDic, ShopMileageExchangeInfoDic,
         Shop_Setting_Info, ShopAttendancePassInfoDic, AttendancePassRewardList)
  MAY_BE_BLANK(ShopSkinDic, ShopWeaponSkinDic, PassInfoDic, PassSectionInfoDic, ShopAttendancePassInfoDic,
               AttendancePassRewardList)
};

}  // namespace Tovalen
