// Saving on the servers.
#pragma once

#include "data/enums/ServerEnums.h"
#include "engine/Action.h"
#include "engine/DateTime.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

enum class UserDataPermission;

// The text that stands for a record on the servers.
Routine PackRecord(std::string json, std::string& packed);

// The way of a record to the servers. One upload follows the other, at least a second apart; errors that pass by
// themselves are tried again. It goes by real time, so that it also ends while the game stands still. Once the account is
// played elsewhere nothing is sent any more.
class ServerRecordSave {
 public:
  virtual ~ServerRecordSave() = default;

  bool IsComplete = true;  // nothing is on its way, delayed or queued
  bool IsFailed = false;  // the last one didn't arrive

 protected:
  struct Order {
    Action OnSuccess;
    Action OnError;
    bool IsAtOnce = false;  // the request is out when the call returns
  };

  // Of several that wait only the last one is sent, and the actions of the others never run.
  void Send(Order order);

  virtual std::string Key() const = 0;
  virtual std::optional<std::string> Write() = 0;  // the record as it is now; none before it was loaded
  virtual void OnArrived() = 0;

  UserDataPermission permission{};
  DateTime sentAt;  // by the servers' clock
  double lastSuccess = -std::numeric_limits<double>::infinity();  // real time

 private:
  Routine SendAll();
  Routine Upload(bool isAtOnce);

  std::optional<Order> next;
  bool isSending = false;
  Routine sending, uploading;
};

class ServerPlayerDataSaveSystem : public ServerRecordSave {
 public:
  // The type says why, for the event log. The automatic save does nothing when there was another one lately.
  void Save(ServerSaveType saveType, const std::string& additionalParam = {}, const Action& onSuccess = {},
            const Action& onError = {});

  // For the last moment before the game may be stopped.
  void SaveAtOnce(ServerSaveType saveType);

 private:
  Order MakeOrder(ServerSaveType saveType, const std::string& additionalParam = {}, const Action& onSuccess = {});
  std::string Key() const override;
  std::optional<std::string> Write() override;
  void OnArrived() override;
};

class ServerUserInfoSaveSystem : public ServerRecordSave {
 public:
  ServerUserInfoSaveSystem();
  void Save() { Send({}); }

 private:
  std::string Key() const override;
  std::optional<std::string> Write() override;
  void OnArrived() override;
};

}  // namespace Tovalen
