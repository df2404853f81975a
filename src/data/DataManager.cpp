/*
 * Creates the records that the rest of the game shares, and destroys them with the manager.
 */
#include "data/DataManager.h"

#include "data/records/PlayerCacheData.h"
#include "data/records/PlayerData.h"
#include "data/records/PlayfabContainer.h"
#include "data/records/SaveLoadContainerData.h"
#include "data/records/ServerDocuments.h"
#include "data/records/ServerRecords.h"
#include "data/records/SocialRecords.h"
#include "data/records/UserInfoData.h"

namespace Tovalen {

// The pointers made here are const, so a record left out could not be added later and would stay
// null. PlayerCacheUseData is not const and starts as null, so test it before use.
DataManager::DataManager()
    : UserInfoUseData(std::make_unique<UserInfoData>()),
      PlayerUseData(std::make_unique<PlayerData>()),
      stageContainer(std::make_unique<StageContainer>()),
      serverNoticeContainer(std::make_unique<ServerNoticeContainer>()),
      serverInfoContainer(std::make_unique<ServerInfoContainer>()),
      ServerWhiteListContainerUse(std::make_unique<ServerWhiteListContainer>()),
      leaderboardContainer(std::make_unique<LeaderboardContainer>()),
      SaveLoadContainerUseData(std::make_unique<SaveLoadContainerData>()),
      TotalUserInfoUseData(std::make_unique<TotalUserInfo>()),
      PartnerContainerUseData(std::make_unique<PartnerContainerData>()),
      ItemContainerUseData(std::make_unique<ItemContainerData>()),
      FeatureGateContainer(std::make_unique<ServerFeatureGateContainer>()),
      PlayfabContainerUse(std::make_unique<PlayfabContainer>()),
      ItemGachaContainerUseData(std::make_unique<ItemGachaContainerData>()),
      CampaignContainerUseData(std::make_unique<CampaignContainerData>()) {}

// Stands here because unique_ptr needs the full type to delete a record, and the header only
// declares them. A new record needs its include above.
DataManager::~DataManager() = default;

}  // namespace Tovalen
