// Holds all that is known of the player: the two saved records, the cache of the device, and what the servers sent or
// the running game notes down. It decides nothing; features change the records in place.
//
// The records live as long as the manager. Loading fills them anew, so that nobody is left with an old one; still, rows
// inside them come and go with a load.
#pragma once

#include "engine/DateTime.h"
#include "engine/data/Dic.h"
#include "engine/data/Obscured.h"
#include "engine/scene/Singleton.h"

namespace Tovalen {

struct CampaignContainerData;
struct ItemContainerData;
struct ItemGachaContainerData;
struct LeaderboardContainer;
struct PartnerContainerData;
struct PlayerCacheData;
struct PlayerData;
struct PlayfabContainer;
struct SaveLoadContainerData;
struct ServerFeatureGateContainer;
struct ServerInfoContainer;
struct ServerNoticeContainer;
struct ServerWhiteListContainer;
struct StageContainer;
struct TitleNewsItem;
struct TotalUserInfo;
struct UserInfoData;

class DataManager : public Singleton<DataManager> {
 public:
  DataManager();
  ~DataManager() override;

  bool IsDoneLoadUserInfoData = false;  // UserInfoUseData is the player's, loaded and compared with the servers
  bool IsDoneLoadPlayerData = false;  // so is PlayerUseData

  std::string FirebaseAuthId;
  std::string UserAuthKey;  // tells this run of the game from others that sign in to the account
  DateTime LastPlayfabLoginDateTime;  // when the game account was last signed in anew

  // The saved game.
  const std::unique_ptr<UserInfoData> UserInfoUseData;
  const std::unique_ptr<PlayerData> PlayerUseData;
  std::unique_ptr<PlayerCacheData> PlayerCacheUseData;  // none until a server is chosen

  const std::unique_ptr<StageContainer> stageContainer;
  const std::unique_ptr<ServerNoticeContainer> serverNoticeContainer;
  const std::unique_ptr<ServerInfoContainer> serverInfoContainer;
  const std::unique_ptr<ServerWhiteListContainer> ServerWhiteListContainerUse;
  const std::unique_ptr<LeaderboardContainer> leaderboardContainer;
  const std::unique_ptr<SaveLoadContainerData> SaveLoadContainerUseData;
  const std::unique_ptr<TotalUserInfo> TotalUserInfoUseData;
  const std::unique_ptr<PartnerContainerData> PartnerContainerUseData;
  const std::unique_ptr<ItemContainerData> ItemContainerUseData;
  const std::unique_ptr<ServerFeatureGateContainer> FeatureGateContainer;

  std::vector<TitleNewsItem> NewsList;
  DateTime NewsLoadDateTime;

  ObscuredInt UseServerNo;  // the server being played on; 0 until it is chosen

  const std::unique_ptr<PlayfabContainer> PlayfabContainerUse;
  const std::unique_ptr<ItemGachaContainerData> ItemGachaContainerUseData;
  const std::unique_ptr<CampaignContainerData> CampaignContainerUseData;

  // How far the start of the game has come.
  bool IsDoneLogin = false;
  bool IsDoneServerSelected = false;
  bool IsDoneTermsAgree = false;
};

}  // namespace Tovalen
