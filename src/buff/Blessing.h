// Blessings: long bonuses that the player switches on, for an ad each. Every use counts towards the level of the
// blessing, and towards the VIP level, which has a bonus and a daily reward of its own.
#pragma once

#include "engine/LiveText.h"
#include "item/ItemAmounts.h"

namespace Tovalen {

struct BlessingBuffInfo;
struct BlessingBuffVipInfo;
struct BuffExpRowData;

struct BuffBlessingInfoSystem {
  static const BlessingBuffInfo& GetBuffInfo(std::string_view buffKey);
  static const BlessingBuffVipInfo* GetBuffVipInfo(int vipLevel);  // none for level 0
  static ItemAmounts GetVipDailyRewardItemList(int vipLevel);
};

struct BuffBlessingRecordSystem {
  static BuffExpRowData& GetBuffData(std::string_view buffKey);  // made when it is missing
  static double GetBuffRemainSeconds(std::string_view buffKey);  // by the server's clock, also while the game is closed
};

struct BuffBlessingLevelSystem {
  static int GetBuffLevel(std::string_view buffKey);
  static int GetVipLevel();
};

// How far it is to the next level.
struct BlessingProgress {
  int Now = 0;
  int Need = 0;  // 0: there is no next

  float Ratio() const { return Need > 0 ? static_cast<float>(Now) / static_cast<float>(Need) : 1; }
  LiveText Text() const;  // "3 / 10"
  static BlessingProgress Of(std::string_view buffKey);
  static BlessingProgress OfVip();
};

struct BuffBlessingCheckSystem {
  static bool IsUseBuff(std::string_view buffKey);
  static bool IsHaveAutoBuffItem();  // all blessings go on by themselves
  static bool IsBlessingBuffFirstFreeAdSkipAvailable(std::string_view buffKey);
  static bool IsForFree(std::string_view buffKey);  // without a film: the first time, and for who owns the pass
  static bool IsCanReceiveVipDailyReward();
  static bool IsAnythingFree();  // a blessing or that reward
};

struct BuffBlessingStartSystem {
  static bool OnStartBuff(std::string_view buffKey);  // false: it is on
  static void OnCheckTime();  // every second: what is over ends, or goes on for who owns the item
};

struct BuffBlessingVipRewardSystem {
  static bool OnReceive();
};

}  // namespace Tovalen
