#include "server/Coupon.h"

#include <sstream>

#include "common/CustomLog.h"
#include "common/GetDateTime.h"
#include "common/ui/Alert.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/EventRecords.h"
#include "data/tables/CouponSTO.h"
#include "engine/Number.h"
#include "engine/Words.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "server/EventLog.h"
#include "server/Grants.h"
#include "services/PlayerService.h"
#include "services/Services.h"

namespace Tovalen {
namespace {

std::string Trimmed(std::string_view typed) {
  const size_t begin = typed.find_first_not_of(" \t\n");
  return begin == typed.npos ? "" : std::string(typed.substr(begin, typed.find_last_not_of(" \t\n") + 1 - begin));
}

std::string Lower(std::string text) {
  for (char& letter : text) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
  return text;
}

const CouponLocalInfo* FindOwn(std::string_view code) {
  for (const auto& [key, coupon] : CouponSTO::GetInstance().CouponLocalDic) {
    if (Lower(coupon.Code) == code) return &coupon;
  }
  return nullptr;
}

// "Item_Gold,100/Item_Diamond,5". Nothing when a part isn't written so: the coupon stays open until it is.
ItemAmounts ReadReward(const std::string& text) {
  ItemAmounts items;
  std::istringstream all(WithoutBlanks(text));
  for (std::string item; std::getline(all, item, '/');) {
    const size_t comma = item.find(',');
    int64_t amount = 0;
    if (comma == item.npos || !ReadNumber(std::string_view(item).substr(comma + 1), amount)) return {};
    items.Add(item.substr(0, comma), amount);
  }
  return items;
}

bool IsUsed(const std::string& key) {
  const std::vector<std::string>& used = GetData::PlayerEventData().UseCouponList;
  return std::ranges::find(used, key) != used.end();
}

void Tell(std::string_view end) {
  Alert::FlowNotice::Key("Lang_Playfab_Coupon_System_" + std::string(end));
}

bool Pay(const std::string& key, const ItemAmounts& items, const std::function<void()>& log) {
  const bool isPaid =
      !items.empty() &&
      ItemTransaction{
          .Gains = items, .Change = [&] { GetData::PlayerEventData().UseCouponList.push_back(key); }, .Log = log}
          .Run();
  if (!isPaid) CustomLog::ErrorStop("the coupon " + key + " has no reward that can be given");
  Tell(isPaid ? "Use_Success" : "Error_Later");
  return isPaid;
}

// A coupon of the servers: an item of the operators' catalogue, whose name lists the reward.
struct CouponItem {
  std::string ItemId;
  std::string DisplayName;
  FIELDS(CouponItem, ItemId, DisplayName)
};

bool PayGrant(const Grant& grant) {
  CouponItem coupon;
  FromJson(grant.Json, coupon);
  if (IsUsed(coupon.ItemId)) {
    Tell("Already_Use");  // by another code for the same reward
    return true;
  }
  return Pay(coupon.ItemId, ReadReward(coupon.DisplayName),
             [&] { ServerEventLogSystem::OnUseCouponPlayfab(coupon.ItemId); });
}

}  // namespace

void CouponSystem::OnInit() {
  Grants::AddKind("Coupon", &PayGrant);
}

void CouponSystem::OnUseCoupon(std::string_view typed) {
  const std::string code = Trimmed(typed);
  if (code.empty()) return;
  if (const std::string own = Lower(code); FindOwn(own)) return UseOwn(own);
  if (!asking.IsRunning()) asking = UseOnline(code);
}

void CouponSystem::UseOwn(const std::string& code) {
  if (IsUsed(code)) return Tell("Error_Already");
  const CouponLocalInfo& coupon = *FindOwn(code);
  const DateTime now = GetDateTime::GetServerTime();
  if (now < coupon.Start_Date_Time || now > coupon.End_Date_Time) {
    return Tell("Error_Not_Found");
  }
  Pay(code, ItemPackSystem::GetItemPackList(coupon.Reward_Item_Package_Key),
      [&] { ServerEventLogSystem::OnUseCouponSingle(code); });
}

Routine CouponSystem::UseOnline(std::string code) {
  const Call<Grant> call = Services::Get().Player.RedeemCoupon(code, DataManager::GetInstance().UseServerNo);
  co_await call;
  const Answer<Grant>& answer = call.Answer();
  if (answer.IsAbsent() || answer.Error.Code == ServiceError::CouponCodeNotFound) {
    Tell("Error_Not_Found");
  } else if (answer.Error.Code == ServiceError::CouponCodeAlreadyRedeemed || Grants::IsTaken(answer.Value.Id)) {
    Tell("Error_Already");
  } else if (answer.IsError()) {
    CustomLog::ErrorStop("Coupon Error #04261847" + answer.Error.Name);
    Tell("Error_Later");
    Grants::TakeOpen();  // perhaps only the answer got lost
  } else {
    Grants::Take(answer.Value);
  }
}

}  // namespace Tovalen
