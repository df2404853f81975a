// What a player gets from the servers: coupons, purchases, letters. Each is paid once, whatever breaks off in between. Who
// gives it keeps it until the game confirms it; the game notes its id in the save that holds the goods, and confirms once
// the servers have that save, so that no other device loses it or pays it again.
//
// The service keeps most of them, and is asked at each start for those that are still open. A kind says how it is paid:
//
//   Grants::AddKind("Purchase", &PayPurchase);  // at the start of the feature
//   Grants::Take(grant);  // when one comes during play
//
// Something else may keep one, too:
//
//   Grants::Take(letter.Id, [&] { return AddLetter(letter); },
//                [id = letter.Id] { return Services::Get().Documents.UpdateField("PostBoxPrivate", id, "Get", true); });
#pragma once

#include "data/enums/ServerEnums.h"
#include "services/Call.h"

namespace Tovalen {

struct Grant;

struct Grants {
  // True: it is settled. False: this version of the game can't pay it, and it stays open.
  using Pay = bool (*)(const Grant& grant);
  static void AddKind(const std::string& kind, Pay pay);

  static bool Take(const Grant& grant);
  static bool Take(const std::string& id, const std::function<bool()>& pay, std::function<Call<Done>()> confirm,
                   ServerSaveType why = ServerSaveType::CallSave);

  static bool IsTaken(const std::string& id);  // and not yet forgotten, which is only done once it's confirmed
  static Routine TakeOpen();  // what the service still keeps for this game
};

}  // namespace Tovalen
