#include "shop/GamePass.h"

#include "ad/AdManager.h"
#include "common/GetDataRealTime.h"
#include "common/Period.h"
#include "common/RowOf.h"
#include "common/ui/Alert.h"
#include "data/GetData.h"
#include "data/records/PlayerData.h"
#include "post/Postbox.h"
#include "shop/Purchase.h"
#include "shop/PurchaseRecords.h"

namespace Tovalen {
namespace {

const ShopSTO& Table() {
  return ShopSTO::GetInstance();
}

PlayerPurchaseData& Record() {
  return GetData::PlayerPurchaseData();
}

int64_t GoalOf(const ShopPassInfo& pass, int64_t step) {
  return pass.Pass_Count_Start + pass.Pass_Count_Per * (step - 1);
}

ClaimMarks Marks(bool GamePassClaimRowData::*flag) {
  return ClaimMarks::Flag(
      []() -> auto& { return Record().GamePassClaimList; }, &GamePassClaimRowData::PassSectionKey, flag);
}

}  // namespace

const ShopPassInfo& GamePassInfoSystem::GetGamePassInfo(std::string_view passKey) {
  return RowOf(Table().PassInfoDic, passKey, "GetGamePassInfo Fault Key : ");
}

std::vector<std::string> GamePassInfoSystem::GetTargetPassKeyList(GamePassEnum kind) {
  std::vector<std::string> keys;
  for (const auto& [key, pass] : Table().PassInfoDic) {
    if (pass.Game_Pass_Type == kind) keys.push_back(key);
  }
  std::ranges::sort(keys);
  return keys;
}

int64_t GamePassInfoSystem::GetCount(GamePassEnum kind) {
  switch (kind) {
    case GamePassEnum::Level:
      return GetData::PlayerTitleData().Level;
    case GamePassEnum::Stage:
      return GetData::Player().MainStagePlayUseData.StageLevel;
    case GamePassEnum::Monster:
      return Record().DailyMonsterKillPassCount;
    case GamePassEnum::Summon:
      return Record().DailySummonPassCount;
  }
  return 0;
}

ClaimTrack GamePassCheckSystem::Claims(std::string_view passKey) {
  const std::string key(passKey);
  const ShopPassInfo& pass = GamePassInfoSystem::GetGamePassInfo(passKey);
  const bool isForFilms = pass.Purchase_Type == PurchaseEnum::Ad;
  const auto steps = [key, &pass, isForFilms] {
    std::vector<ClaimStep> all;
    const auto count = static_cast<double>(GamePassInfoSystem::GetCount(pass.Game_Pass_Type));
    for (const auto& [sectionKey, row] : Table().PassSectionInfoDic) {
      if (row.Pass_Info_Key != key) continue;
      const std::string& bonus = isForFilms ? row.Reward_Item_Ad_Pack_Key : row.Reward_Item_Paid_Pack_Key;
      const auto goal = static_cast<double>(GoalOf(pass, row.Section_Index));
      all.push_back({sectionKey, count, goal, {row.Reward_Item_Free_Pack_Key, bonus}});
    }
    return all;
  };
  ClaimColumn bonus{.Marks = Marks(&GamePassClaimRowData::IsPaidClaim),
                    .IsOpen = [key] { return PurchaseCheckSystem::IsPurchased(key); }};
  if (isForFilms) bonus = {.Marks = Marks(&GamePassClaimRowData::IsAdClaim), .Film = AdTrackingEnum::GamePass};
  return {.GetSteps = steps, .Columns = {{.Marks = Marks(&GamePassClaimRowData::IsFreeClaim)}, std::move(bonus)}};
}

bool GamePassCheckSystem::IsRemainPassReward(GamePassEnum kind) {
  return std::ranges::any_of(GamePassInfoSystem::GetTargetPassKeyList(kind),
                             [](const std::string& key) { return IsBegun(key) && IsRemainPassReward(key); });
}

bool GamePassCheckSystem::IsBegun(std::string_view passKey) {
  const ShopPassInfo& pass = GamePassInfoSystem::GetGamePassInfo(passKey);
  return GamePassInfoSystem::GetCount(pass.Game_Pass_Type) >= GoalOf(pass, 1);
}

bool GamePassCheckSystem::IsPrevPassPurchase(std::string_view passKey) {
  const ShopPassInfo& pass = GamePassInfoSystem::GetGamePassInfo(passKey);
  if (GetDataRealTime.IsAppleReviewVersion || pass.Pass_Step <= 1) return true;
  return std::ranges::any_of(GamePassInfoSystem::GetTargetPassKeyList(pass.Game_Pass_Type),
                             [&](const std::string& key) {
                               return GamePassInfoSystem::GetGamePassInfo(key).Pass_Step + 1 == pass.Pass_Step &&
                                      PurchaseCheckSystem::IsPurchased(key);
                             });
}

void GamePassRecordSystem::OnSetMonsterKillPassCountPlus(int64_t count) {
  Record().DailyMonsterKillPassCount = Record().DailyMonsterKillPassCount + count;
}

void GamePassRecordSystem::OnSetSummonCountPlus(int64_t count) {
  Record().DailySummonPassCount = Record().DailySummonPassCount + count;
}

void GamePassRecordSystem::OnEnsureWeeklyGamePassResetDate() {
  if (!Period::Week.Begin(Record().WeeklyGamePassNextResetDate)) return;
  for (const std::string_view pass : {GamePassInfoSystem::MonsterPass, GamePassInfoSystem::SummonPass}) {
    PostSendSystem::OnSendLeftBehind(GamePassInfoSystem::GetGamePassInfo(pass).Title_Language_Key,
                                     Claim::TakeAll(GamePassCheckSystem::Claims(pass), PaidColumn));
  }
  Record().DailySummonPassCount = 0;
  Record().DailyMonsterKillPassCount = 0;
  std::erase_if(Record().GamePassClaimList, [](const GamePassClaimRowData& claim) {
    const ShopPassSectionInfo* section = Table().PassSectionInfoDic.Find(claim.PassSectionKey);
    return section && (section->Pass_Info_Key == GamePassInfoSystem::MonsterPass ||
                       section->Pass_Info_Key == GamePassInfoSystem::SummonPass);
  });
}

void GamePassRecordSystem::OnClaim(std::string_view passKey, std::string_view sectionKey, size_t column,
                                   const Action& then) {
  const ClaimTrack claims = GamePassCheckSystem::Claims(passKey);
  if (claims.Columns.at(column).Film != AdTrackingEnum::None) {
    return Claim::RunForFilm(claims, sectionKey, column, then);
  }
  if (Claim::Run(claims, sectionKey, column)) then();
}

void GamePassRecordSystem::OnPurchaseProcess(std::string_view passKey, const Action& whenBought) {
  if (!GamePassCheckSystem::IsPrevPassPurchase(passKey)) {
    return Alert::FlowNotice::Key("Lang_Game_Pass_Need_Pre_Pass_Ticket");
  }
  if (PurchaseCheckSystem::IsPurchased(passKey)) return;
  PurchaseManager::GetInstance().OnPurchasePass(passKey, whenBought);
}

}  // namespace Tovalen
