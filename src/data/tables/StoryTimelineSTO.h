// The story from the first night to the last ring of the bell, chapter by chapter.
#pragma once

#include "data/tables/Keys.h"
#include "engine/Vec.h"

namespace Tovalen {

// What happens in a chapter, one after the other. Then it is noted as told.
NAMED_ENUM(StoryEventTypeEnum, None, InGameDialogue, BattleStart, Cutscene, Epilogue)

struct StoryTimelineEventRowData {
  StoryEventTypeEnum Event_Type{};
  std::vector<FreeKey> Keys;  // the lines of a talk; a cutscene
  FIELDS(StoryTimelineEventRowData, Event_Type, Keys)
  MAY_BE_BLANK(Keys)
};

struct StoryTimelineInfo {
  TextKey Story_Name_Language_Key;
  PictureKey Icon_Address;
  KeyOf<"CampaignSTO.CampaignInfoDic"> Campaign_Key;  // the chapter belongs there; blank: to a new game
  std::vector<StoryTimelineEventRowData> Events;

  // --- What can be overheard: it waits on a ground, and begins when the hero comes there ---
  MapKey Trigger_Map_Key;
  Vec2 Trigger_Position;
  PackKey Reward_Pack_Key;  // for who heard it
  FIELDS(StoryTimelineInfo, Story_Name_Language_Key, Icon_Address, Campaign_Key, Events, Trigger_Map_Key,
         Trigger_Position, Reward_Pack_Key)
  MAY_BE_BLANK(Campaign_Key, Trigger_Map_Key, Trigger_Position, Reward_Pack_Key)
};

struct StoryTimelineSTO {
  static const StoryTimelineSTO& GetInstance();

  Dic<std::string, StoryTimelineInfo> StoryTimelineInfoDic;  // in their order

  void OnCheck(TableCheck& check) const;
  FIELDS(StoryTimelineSTO, StoryTimelineInfoDic)
};

}  // namespace Tovalen
