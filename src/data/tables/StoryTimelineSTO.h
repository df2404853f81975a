// The story from the first night to the last ring of the bell, chapter by chapter.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

// What happens in a chapter, one after the other. Then it is noted as told.
NAMED_ENUM(StoryEventTypeEnum, None, InGameDialogue, BattleStart, Cutscene)

struct StoryTimelineEventRowData {
  StoryEventTypeEnum Event_Type{};
  std::vector<FreeKey> Keys;  // the lines of a talk, a place of the campaign, a cutscene
  FIELDS(StoryTimelineEventRowData, Event_Type, Keys)
};

struct StoryTimelineInfo {
  TextKey Story_Name_Language_Key;
  PictureKey Icon_Address;
  FreeKey Campaign_Key;  // the chapter begins there; blank: with a new game
  std::vector<StoryTimelineEventRowData> Events;
  FIELDS(StoryTimelineInfo, Story_Name_Language_Key, Icon_Address, Campaign_Key, Events)
  MAY_BE_BLANK(Campaign_Key)
};

struct StoryTimelineSTO {
  static const StoryTimelineSTO& GetInstance();

  Dic<std::string, StoryTimelineInfo> StoryTimelineInfoDic;  // in their order

  void OnCheck(TableCheck& check) const;
  FIELDS(StoryTimelineSTO, StoryTimelineInfoDic)
};

}  // namespace Tovalen
