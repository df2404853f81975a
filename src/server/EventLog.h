// The log of what players do, which the operators read: one record for each notable action.
#pragma once

#include "engine/data/JsonValue.h"
#include "engine/data/NamedEnum.h"

namespace Tovalen {

NAMED_ENUM(PlayfabPlayerEventEnum, Postbox_Item_Claim, Character_Enhancement, Item_Management, Content_Play,
           Gacha_Claim, Inventory_Event, Item_Get_Class_6, Item_Get_Class_7, Reward_Claim, System_Event, Server_Save,
           Server_Connect, New_Date_Change, Security_Event, Device_Change_Over, Purchase, Coupon_Use, Client_Error_Log,
           Developer)

// A feature gets a function here for each of its records. They come when they come: what the servers don't take is
// lost.
class ServerEventLogSystem {
 public:
  // --- The game and its start ---
  void OnErrorLog(std::string_view message);  // the same one twice running is sent once
  void OnAuthFlowLog(std::string_view step, std::string_view detail);
  void OnServerSaveLog(std::string_view logName);
  void OnCheckFaultNicknameAndLog();

  // --- The device ---
  void OnDeviceChangeLog(int clientDataVersion, int serverDataVersion, bool isServerDataUsed);
  void OnDeviceChangeOverLog();

 private:
  using Fields = std::initializer_list<std::pair<std::string_view, JsonValue>>;

  void Write(PlayfabPlayerEventEnum event, std::string_view subType, const Fields& fields);

  std::string prevErrorLogMessage;
};

}  // namespace Tovalen
