// The sleepless nights of the partners, one after the other.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

struct StoryEpisodeInfo {
  int Sort_Index = 0;  // from 1
  TextKey Story_Episode_Lang_Key;  // {0} is the partner
  int Stage_Level = 0;
  SpawnKey Monster_Spawn_Key;
  SpawnKey Boss_Spanw_Key;
  PackKey Story_Clear_Reward_Pack_Key;
  float Battle_Time = 0;
  MapKey Map_Key;
  KeyOf<"PartnerSTO.PartnerInfoDic"> Partner_Key;
  std::vector<KeyOf<"DialogueSTO.DialogueInfoDic">> Talk_Keys;  // what the partner says afterwards
  FIELDS(StoryEpisodeInfo, Sort_Index, Story_Episode_Lang_Key, Stage_Level, Monster_Spawn_Key, Boss_Spanw_Key,
         Story_Clear_Reward_Pack_Key, Battle_Time, Map_Key, Partner_Key, Talk_Keys)
  ABOVE_ZERO(Battle_Time)
};

struct StorySTO {
  static const StorySTO& GetInstance();

  Dic<std::string, StoryEpisodeInfo> StoryEpisodeInfoDic;  // in their order
  FIELDS(StorySTO, StoryEpisodeInfoDic)
};

}  // namespace Tovalen
