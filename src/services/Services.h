// The way to all services: Services::Get().Player.GetUserData(key).
#pragma once

namespace Tovalen {

class DocumentStore;
class IdentityService;
class PlayerService;

// The services that the game uses now. The one made last is the current one for as long as it lives; a test makes its
// own, which costs next to nothing.
class Services {
 public:
  static Services& Get();

  Services(IdentityService& identity, PlayerService& player, DocumentStore& documents);
  virtual ~Services();
  Services(const Services&) = delete;
  Services& operator=(const Services&) = delete;

  // Once a frame, before the routines run: hands out what has come since.
  virtual void Step() = 0;

  IdentityService& Identity;  // who the player is
  PlayerService& Player;      // the account: its data, its name, and what all players are told
  DocumentStore& Documents;   // records that several devices and the operators share

 private:
  Services* previous;
};

}  // namespace Tovalen
