// Mails that the game itself sends.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

// A mail for everyone between two dates. One whose dates can't be read holds nothing else up: it alone isn't sent.
struct PostboxPushInfo {
  FreeKey Publish_Date_Time;
  FreeKey End_Date_Time;
  TextKey Title_Language_Key;
  PackKey Reward_Item_Package_Key;
  FIELDS(PostboxPushInfo, Publish_Date_Time, End_Date_Time, Title_Language_Key, Reward_Item_Package_Key)
  MAY_BE_BLANK(Publish_Date_Time, End_Date_Time)
};

// A mail for each day.
struct PostboxDailyInfo {
  TextKey Title_Language_Key;
  PackKey Reward_Item_Package_Key;
  int Duration_Day = 0;
  FIELDS(PostboxDailyInfo, Title_Language_Key, Reward_Item_Package_Key, Duration_Day)
};

// A mail for new players.
struct PostboxFirstInfo {
  TextKey Title_Language_Key;
  PackKey Reward_Item_Package_Key;
  int Duration_Day = 0;
  FIELDS(PostboxFirstInfo, Title_Language_Key, Reward_Item_Package_Key, Duration_Day)
};

struct PostboxSTO {
  static const PostboxSTO& GetInstance();

  Dic<std::string, PostboxPushInfo> PostboxPushDic;
  Dic<std::string, PostboxDailyInfo> PostboxDailyDic;
  Dic<std::string, PostboxFirstInfo> PostboxFirstDic;
  Dic<std::string, PostboxPushInfo> PostboxAdDic;
  FIELDS(PostboxSTO, PostboxPushDic, PostboxDailyDic, PostboxFirstDic, PostboxAdDic)
  MAY_BE_BLANK(PostboxPushDic, PostboxAdDic)
};

}  // namespace Tovalen
