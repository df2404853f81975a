#include "server/ServerCallNameSystem.h"

#include "common/CustomLog.h"
#include "data/DataManager.h"

namespace Tovalen {

namespace {
std::string OnServer(std::string_view name, int serverNo) {
  return std::string(name) + "@" + std::to_string(serverNo);
}

std::string OnThisServer(std::string_view name) {
  return OnServer(name, DataManager::GetInstance().UseServerNo);
}
}  // namespace

std::string ServerCallNameSystem::GetPlayerDataClientFileName(int serverNo) {
  if (serverNo == 0) CustomLog::ErrorStop("서버번호 0 오류");
  return OnServer("PlayerData", serverNo == 0 ? 1 : serverNo);
}

std::string ServerCallNameSystem::GetPlayerDataBackupFileName(int serverNo) {
  return OnServer("PlayerDataBackup", serverNo);
}

std::string ServerCallNameSystem::GetLeaderboardName(LeaderboardEnum leaderboard) {
  return OnThisServer(NameOf(leaderboard));
}

std::vector<std::string> ServerCallNameSystem::GetLeaderboardNameList() {
  std::vector<std::string> names;
  for (const EnumNames::Row& leaderboard : NamesOf<LeaderboardEnum>()) names.push_back(OnThisServer(leaderboard.Name));
  return names;
}

std::string ServerCallNameSystem::GetMainCollectionName(FirestoreCollectionEnum collection) {
  return OnThisServer(NameOf(collection));
}

}  // namespace Tovalen
