// One account is played on one device at a time. Who signs in last plays on; the game that was open elsewhere stops, sends
// nothing more, and says why. For that each run of the game writes a key of its own into the account's document and
// watches it. The operators can order a save there, too.
#pragma once

#include "engine/DateTime.h"
#include "engine/loop/Routine.h"
#include "services/DocumentStore.h"

namespace Tovalen {

class UserDuplicateSystem {
 public:
  ~UserDuplicateSystem();

  // Before the player's game is taken: it ends when another device that still plays sends nothing more.
  Routine OnTakeOver();

  // A device that slept, or had no network, may not have heard of it yet. What it sends then would take the place of what
  // was played meanwhile, so uploads ask first. It ends without an answer after a while, unless one is needed.
  Routine OnAskIfPlayedElsewhere(bool isAnswerNeeded = false);

  // They are only sent while this holds. A game whose device has just woken up, lies in the background or had no network
  // doesn't know who has played meanwhile, until it gets an answer.
  bool IsListening() const;
  void OnNoAnswer() { heardUntil = {}; }  // of any service

  // Other devices hear of this one. Until then one of them may go on, and send an older copy over that of this one.
  bool IsKnown() const { return isWritten || !hearing.IsRunning(); }

  static std::string GetUserAuthKey();  // a new one each time

 private:
  Routine Guard();
  Routine KeepListening();
  void OnCheckDuplicateAuthKey(const Answer<Document>& snapshot);
  bool HasBegunLater(std::string_view key, std::string_view loginTime) const;
  void OnForceSave();
  Routine SetDuplicateUserToAlert();
  Routine SetDuplicateUserToServerDown();
  Routine Stop(std::string reason);

  std::string playfabId;  // whose document it is
  DateTime signedInAt;  // by the device's clock, as heardUntil
  std::optional<std::string> earlierKey;  // that of who began before, until the own one stands; empty: nobody did
  bool isWritten = false;
  bool isListening = false;
  DocumentListener listener;
  DateTime heardUntil;
  Routine guard, hearing, stopping;
};

}  // namespace Tovalen
