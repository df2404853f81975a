#include "server/Grants.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/PlayerData.h"
#include "save/SaveLoadManager.h"
#include "server/user/UserDuplicate.h"
#include "server/user/UserManager.h"
#include "services/PlayerService.h"
#include "services/Services.h"

namespace Tovalen {

namespace {

std::map<std::string, Grants::Pay> kinds;

GrantRecordData* FindRecord(const std::string& id) {
  std::vector<GrantRecordData>& records = GetData::Player().GrantRecordList;
  const auto record = std::ranges::find(records, id, &GrantRecordData::Id);
  return record == records.end() ? nullptr : &*record;
}

// What doesn't get through is confirmed when it is met again. A device that has taken the account over meanwhile may have
// begun with an older copy, and gets what is still open.
Routine ConfirmOnceSaved(std::string id, std::function<Call<Done>()> confirm, ServerSaveType why) {
  UserDuplicateSystem& account = *UserManager::GetInstance().DuplicateSys;
  co_await SaveLoadManager::GetInstance().SaveOnServer(why);
  if (!account.IsKnown()) {
    co_await Until([&account] { return account.IsKnown(); });
    co_await SaveLoadManager::GetInstance().SaveOnServer(why);
  }
  co_await account.OnAskIfPlayedElsewhere(true);
  if (GetDataRealTime.IsPauseSaveBlocked) co_return;
  const Call<Done> call = confirm();
  co_await call;
  GrantRecordData* record = FindRecord(id);
  if (record && !call.Answer().IsError()) record->IsConfirmed = true;
}

}  // namespace

void Grants::AddKind(const std::string& kind, Pay pay) {
  kinds[kind] = pay;
}

bool Grants::Take(const Grant& grant) {
  const auto kind = kinds.find(grant.Kind);
  const auto pay = [&] { return kind != kinds.end() && kind->second(grant); };
  return Take(grant.Id, pay, [id = grant.Id] { return Services::Get().Player.ConfirmGrant(id); });
}

bool Grants::Take(const std::string& id, const std::function<bool()>& pay, std::function<Call<Done>()> confirm,
                  ServerSaveType why) {
  if (!IsTaken(id)) {
    if (!pay()) {
      CustomLog::ErrorStop("[Grants] " + id + " can't be paid and stays open");
      return false;
    }
    GetData::Player().GrantRecordList.push_back({.Id = id});
  }
  ConfirmOnceSaved(id, std::move(confirm), why);
  return true;
}

bool Grants::IsTaken(const std::string& id) {
  return FindRecord(id) != nullptr;
}

Routine Grants::TakeOpen() {
  const Call<std::vector<Grant>> call = Services::Get().Player.GetOpenGrants(DataManager::GetInstance().UseServerNo);
  co_await call;
  for (const Grant& grant : call.Answer().Value) Take(grant);
}

}  // namespace Tovalen
