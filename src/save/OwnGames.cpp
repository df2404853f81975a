#include "save/OwnGames.h"

#include "common/CustomLog.h"
#include "data/DataManager.h"
#include "data/records/PlayerData.h"
#include "data/records/PlayfabContainer.h"
#include "engine/data/Record.h"
#include "engine/storage/SaveFileStore.h"
#include "save/CompareCopies.h"
#include "save/Compression.h"
#include "save/SaveFormat.h"
#include "save/SaveLoadManager.h"
#include "save/ServerSave.h"
#include "server/ServerCallNameSystem.h"
#include "services/PlayerService.h"
#include "services/Services.h"

namespace Tovalen {

namespace {

constexpr std::string_view WaitingMark = "-of-";

SaveFileStore& Files() {
  return *SaveLoadManager::GetInstance().SaveFiles;
}

std::string Me() {
  const std::optional<LoginResult>& login = DataManager::GetInstance().PlayfabContainerUse->LoginResultUse;
  return login ? login->PlayFabId : "";
}

std::vector<std::string> OwnKeys() {
  const std::string me = Me();
  std::vector<std::string> own;
  for (const std::string& key : Files().Keys()) {
    const size_t mark = key.find(WaitingMark);
    JsonValue record;
    const bool isOwn = mark == key.npos ? FromJson(Files().Load(key).Text, record) && record["PlayfabId"].AsText() == me
                                        : key == OwnGames::WaitingKey(me, key.substr(0, mark));
    if (isOwn) own.push_back(key);
  }
  return own;
}

// The servers' copy of a game; absent when there is none, and unusable when that can't be told.
Routine AskForCopy(std::string name, SavedCopy<PlayerData>& copy) {
  copy.State = CopyState::Unusable;
  const Call<std::string> call = Services::Get().Player.GetUserData(name);
  co_await call;
  if (call.Answer().IsAbsent()) copy.State = CopyState::Absent;
  if (!call.Answer().IsFound()) co_return;
  try {
    copy = ReadSaved<PlayerData>(Compression::Decompress(call.Answer().Value), name);
  } catch (const std::exception& error) {
    CustomLog::ErrorStop("The servers' copy can't be read: " + std::string(error.what()));
  }
}

// `key` is the device's name for it, `name` that of the servers.
Routine Send(std::string key, std::string name, bool& isDone) {
  isDone = false;
  std::string text = Files().Load(key).Text;
  const SavedCopy<PlayerData> device = ReadSaved<PlayerData>(text, key);
  SavedCopy<PlayerData> server;
  if (device.Record) co_await AskForCopy(name, server);
  if (!device.Record || (!server.Record && server.State != CopyState::Absent)) co_return;
  isDone = server.Record && IsServerFirst(*device.Record, *server.Record);
  if (isDone) co_return;
  std::string packed;
  co_await PackRecord(std::move(text), packed);
  const Call<Done> call = Services::Get().Player.UpdateUserData(name, packed, UserDataPermission::Private);
  co_await call;
  isDone = call.Answer().IsFound();
}

}  // namespace

std::string OwnGames::WaitingKey(const std::string& owner, const std::string& key) {
  std::string name = key + std::string(WaitingMark);
  std::ranges::copy_if(owner, std::back_inserter(name), [](unsigned char letter) { return std::isalnum(letter); });
  return name;
}

Routine OwnGames::SendOthers(bool& isDone) {
  const std::string played = ServerCallNameSystem::GetPlayerDataClientFileName(DataManager::GetInstance().UseServerNo);
  const std::vector<std::string> keys = OwnKeys();
  for (const std::string& key : keys) {
    const std::string name = key.substr(0, key.find(WaitingMark));
    const bool isOtherGame = name != played && name != ServerCallNameSystem::GetUserInfoClientFileName();
    if (isOtherGame && isDone) co_await Send(key, name, isDone);
  }
}

void OwnGames::Delete() {
  for (const std::string& key : OwnKeys()) Files().Delete(key);
}

}  // namespace Tovalen
