// What the people of the campaign ask for, trade, make and sing: rows of CampaignSTO.
#pragma once

#include "data/enums/FightEnums.h"
#include "data/tables/Keys.h"

namespace Tovalen {

// A trade, which can be made so many times in all.
struct CampaignNpcTradeInfo {
  KeyOf<"NpcSTO.NpcInfoDic"> Npc_Key;
  TextKey Talk_Language_Key;
  PackKey Trade_Need_Item_Pack_Key;
  ItemKey Product_Item_Key;
  int64_t Trade_Max_Limit = 0;
  int Condition_Stage_Level = 0;  // the main stage that must have been reached
  FIELDS(CampaignNpcTradeInfo, Npc_Key, Talk_Language_Key, Trade_Need_Item_Pack_Key, Product_Item_Key, Trade_Max_Limit,
         Condition_Stage_Level)
  ABOVE_ZERO(Trade_Max_Limit)
};

// A favour in three talks: what is asked for, what still lacks, and the thanks, at whose end it's paid.
struct CampaignNpcQuestInfo {
  KeyOf<"NpcSTO.NpcInfoDic"> Npc_Key;
  int Quest_Stage_Level_Condition = 0;
  TextKey Menu_Language_Key;
  PackKey Get_Item_Pack_Key;  // blank: a talk is all that is asked for
  PackKey Reward_Item_Pack_Key;  // blank: thanks are all there is
  KeyOf<"DialogueSTO.DialogueInfoDic"> First_Scene_Talk_Key, Second_Scene_Talk_Key, Third_Scene_Talk_Key;
  FIELDS(CampaignNpcQuestInfo, Npc_Key, Quest_Stage_Level_Condition, Menu_Language_Key, Get_Item_Pack_Key,
         Reward_Item_Pack_Key, First_Scene_Talk_Key, Second_Scene_Talk_Key, Third_Scene_Talk_Key)
  MAY_BE_BLANK(Get_Item_Pack_Key, Reward_Item_Pack_Key)
};

// Friends: a visit a day, trades and favours bring them closer, and each heart a gift.
struct CampaignRelationSettingInfo {
  int Visit_Exp = 0;
  int Trade_Exp = 0;
  int Quest_Exp = 0;
  FIELDS(CampaignRelationSettingInfo, Visit_Exp, Trade_Exp, Quest_Exp)
  ABOVE_ZERO(Visit_Exp, Trade_Exp, Quest_Exp)
};

// One heart.
struct CampaignRelationInfo {
  int Need_Exp = 0;  // in all
  PackKey Reward_Pack_Key;
  FIELDS(CampaignRelationInfo, Need_Exp, Reward_Pack_Key)
  ABOVE_ZERO(Need_Exp)
};

// Something useful, made of what is found along the road. Each one that the player has raises a stat.
struct CampaignRecipeInfo {
  KeyOf<"NpcSTO.NpcInfoDic"> Npc_Key;  // who knows how
  TextKey Talk_Language_Key;
  int Open_Condition_Stage_Level = 0;
  ItemKey Recipe_Item_Key;  // it has to be found first, and says where; blank: it is known
  PackKey Need_Item_Pack_Key;
  ItemKey Result_Item_Key;
  int Result_Max_Have_Amount = 0;  // nobody needs more, and no more of them count
  StatEnum Stat_Type{};
  double Stat_Value_Amount_Per = 0;  // of each
  FIELDS(CampaignRecipeInfo, Npc_Key, Talk_Language_Key, Open_Condition_Stage_Level, Recipe_Item_Key,
         Need_Item_Pack_Key, Result_Item_Key, Result_Max_Have_Amount, Stat_Type, Stat_Value_Amount_Per)
  MAY_BE_BLANK(Recipe_Item_Key)
  ABOVE_ZERO(Result_Max_Have_Amount, Stat_Value_Amount_Per)
};

// One of the songs of a heroine. She knows each from the start, at level 1.
struct CampaignHeroineStatInfo {
  ItemKey Heroine_Key;
  StatEnum Stat_Type{};
  double Stat_Value_Per = 0;  // of each level
  int Max_Level = 0;
  ItemKey Upgrade_Need_Item_Key;
  int64_t Upgrade_Need_Item_Amount_Start = 0;  // from level 1 to 2
  double Upgrade_Need_Item_Amount_Per = 0;  // more with each level
  FIELDS(CampaignHeroineStatInfo, Heroine_Key, Stat_Type, Stat_Value_Per, Max_Level, Upgrade_Need_Item_Key,
         Upgrade_Need_Item_Amount_Start, Upgrade_Need_Item_Amount_Per)
  ABOVE_ZERO(Stat_Value_Per, Max_Level, Upgrade_Need_Item_Amount_Start)
};

}  // namespace Tovalen
