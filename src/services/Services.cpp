#include "services/Services.h"

#include "engine/loop/FrameLoop.h"
#include "services/AdService.h"
#include "services/AnalyticsService.h"
#include "services/BoardService.h"
#include "services/ChatService.h"
#include "services/ContentService.h"
#include "services/DocumentStore.h"
#include "services/IdentityService.h"
#include "services/NotificationService.h"
#include "services/PlayerService.h"
#include "services/StoreService.h"

namespace Tovalen {

namespace {
std::vector<Services*> living;
}  // namespace

Services& Services::Get() {
  if (living.empty()) throw std::logic_error("no services were made");
  return *living.back();
}

Services::Services(std::shared_ptr<IdentityService> identity, std::shared_ptr<PlayerService> player,
                   std::shared_ptr<DocumentStore> documents, std::shared_ptr<ContentService> content,
                   std::shared_ptr<NotificationService> notifications, std::shared_ptr<AnalyticsService> analytics,
                   std::shared_ptr<StoreService> store, std::shared_ptr<AdService> ads,
                   std::shared_ptr<BoardService> boards, std::shared_ptr<ChatService> chat)
    : Identity(*identity),
      Player(*player),
      Documents(*documents),
      Content(*content),
      Notifications(*notifications),
      Analytics(*analytics),
      Store(*store),
      Ads(*ads),
      Boards(*boards),
      Chat(*chat),
      owned{identity, player, documents, content, notifications, analytics, store, ads, boards, chat} {
  living.push_back(this);
  FrameLoop::Get().FrameBegins.Add({this, &Services::Step});
}

Services::~Services() {
  FrameLoop::Get().FrameBegins.Remove({this, &Services::Step});
  std::erase(living, this);
}

}  // namespace Tovalen
