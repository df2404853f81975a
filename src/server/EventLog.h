#pragma once

#include "engine/data/NamedEnum.h"

namespace Tovalen {

NAMED_ENUM(PlayfabPlayerEventEnum, Postbox_Item_Claim, Character_Enhancement, Item_Management, Content_Play,
           Gacha_Claim, Inventory_Event, Item_Get_Class_6, Item_Get_Class_7, Reward_Claim, System_Event, Server_Save,
           Server_Connect, New_Date_Change, Security_Event, Device_Change_Over, Purchase, Coupon_Use, Client_Error_Log,
           Developer)

// What players do, for the operators to read: a feature adds a function for each of its records. Nobody waits for them,
// and what doesn't reach the servers is lost.
class ServerEventLogSystem {
 public:
  void OnErrorLog(std::string_view message);  // the same one twice running is sent once
  void OnAuthFlowLog(std::string_view step, std::string_view detail);
  void OnServerSaveLog(std::string_view logName);
  void OnCheckFaultNicknameAndLog();
  void OnLevelUpLog();
  void OnDeviceChangeLog(int clientDataVersion, int serverDataVersion, bool isServerDataUsed);
  void OnDeviceChangeOverLog();
  void OnInventoryAddOverflow(std::string_view itemKey, int64_t itemAmount);
  void OnHighClassGetItemLog(std::string_view itemKey, int classGrade);  // of grades 6 and 7; others aren't written

 private:
  std::string prevErrorLogMessage;
};

}  // namespace Tovalen
