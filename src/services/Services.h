// The way to all services: Services::Get().Player.GetUserData(key).
#pragma once

namespace Tovalen {

class AdService;
class AnalyticsService;
class BoardService;
class ChatService;
class ContentService;
class DocumentStore;
class IdentityService;
class NotificationService;
class PlayerService;
class StoreService;

// The services that the game uses now. The one made last is the current one for as long as it lives; a test makes its
// own, which costs next to nothing.
class Services {
 public:
  static Services& Get();

  Services(std::shared_ptr<IdentityService> identity, std::shared_ptr<PlayerService> player,
           std::shared_ptr<DocumentStore> documents, std::shared_ptr<ContentService> content,
           std::shared_ptr<NotificationService> notifications, std::shared_ptr<AnalyticsService> analytics,
           std::shared_ptr<StoreService> store, std::shared_ptr<AdService> ads, std::shared_ptr<BoardService> boards,
           std::shared_ptr<ChatService> chat);
  virtual ~Services();
  Services(const Services&) = delete;
  Services& operator=(const Services&) = delete;

  // Hands out what has come. The frame loop calls it at the start of each frame.
  virtual void Step() = 0;

  virtual bool IsReachable() const = 0;  // false: the device itself knows that it has no way to them

  IdentityService& Identity;  // who the player is
  PlayerService& Player;  // the account: its data, its name, and what all players are told
  DocumentStore& Documents;  // records that several devices and the operators share
  ContentService& Content;  // files that are fetched when they are needed
  NotificationService& Notifications;  // what the device shows while nobody plays
  AnalyticsService& Analytics;  // how far players get
  StoreService& Store;  // the shop that the game comes from
  AdService& Ads;  // films that are watched for a reward
  BoardService& Boards;  // who is the best
  ChatService& Chat;  // what players say to each other

 private:
  const std::vector<std::shared_ptr<void>> owned;
};

}  // namespace Tovalen
