// The guide quests that lead a new player through the game, one at a time, and the buttons at which they point.
#pragma once

#include "data/enums/QuestEnums.h"
#include "data/tables/Keys.h"

namespace Tovalen {

struct GuideQuestInfo {
  int Index_No = 0;  // its place in the chain, which the player sees, too
  TextKey Name_Language_Key;  // {0}: the count to reach
  PackKey Reward_Item_Pack_Key;  // blank: nothing but the next quest
  QuestConditionTimeEnum Condition_Time_Type = QuestConditionTimeEnum::None;
  QuestConditionTargetEnum Condition_Target_Type{};
  double Conditon_Count = 0;
  std::vector<KeyOf<"GuideQuestSTO.GuideTouchDic">> Command_Keys;  // what to press on the way, in order
  std::vector<KeyOf<"DialogueSTO.DialogueInfoDic">> Dialogue_Keys;  // what the guide says when it begins
  FIELDS(GuideQuestInfo, Index_No, Name_Language_Key, Reward_Item_Pack_Key, Condition_Time_Type, Condition_Target_Type,
         Conditon_Count, Command_Keys, Dialogue_Keys)
  MAY_BE_BLANK(Reward_Item_Pack_Key, Command_Keys, Dialogue_Keys)
};

struct GuideTouchInfo {
  std::string Button;  // "SCREEN/CHILD/...", as the layout files name them; "SCREEN": a GuidedUI, which names it itself
  FIELDS(GuideTouchInfo, Button)
};

struct GuideQuestSTO {
  static const GuideQuestSTO& GetInstance();

  Dic<std::string, GuideQuestInfo> GuideQuestInfoDic;
  Dic<std::string, GuideTouchInfo> GuideTouchDic;
  Built<std::vector<std::string>> QuestsInOrder;

  void OnLoad();
  void OnCheck(TableCheck& check) const;
  FIELDS(GuideQuestSTO, GuideQuestInfoDic, GuideTouchDic, QuestsInOrder)
};

}  // namespace Tovalen
