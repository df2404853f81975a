#include "ranking/RankingManager.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/Period.h"
#include "common/hub/UpdateManager.h"
#include "common/open/Lock.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/records/StageRecords.h"
#include "data/records/TitleRecords.h"
#include "data/records/UserInfoData.h"
#include "data/tables/SettingSTO.h"
#include "engine/loop/FrameTime.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "save/DeviceCache.h"
#include "server/ServerCallNameSystem.h"
#include "server/user/Nickname.h"
#include "services/BoardService.h"
#include "services/Services.h"

namespace Tovalen {

namespace {

constexpr double PageSeconds = 600;
constexpr double TryAgainSeconds = 600;

// The servers' clock may have been wrong: what was loaded later than now is as old as can be.
bool IsOld(DateTime loaded) {
  const double age = (GetDataRealTime.ServerDateTime - loaded).TotalSeconds();
  return !loaded.IsSet() || age < 0 || age > PageSeconds;
}

std::string MyId() {
  return GetData::UserInfo().PlayfabId;
}

void Keep(LeaderboardEnum board, const BoardPage& page, bool isAroundPlayer) {
  MyRankingRowData& my = RankingContainerRecordSystem::GetMyRankingDataOrNew(board);
  const auto own = std::ranges::find(page.Entries, MyId(), &BoardEntry::PlayFabId);
  const bool isFound = own != page.Entries.end();
  if (!isFound && !(isAroundPlayer && BoardOf(board).BeginsAnew)) return;
  my.Ranking = isFound ? own->Position + 1 : 0;
  my.Point = isFound ? own->StatValue : 0;
  my.Version = page.Version;
  my.LastLoadDateTime = GetDataRealTime.ServerDateTime;
}

void KeepPage(LeaderboardEnum board, const BoardPage& page, bool isAroundPlayer) {
  Keep(board, page, isAroundPlayer);
  RankingServerRowData& row = RankingContainerRecordSystem::GetRankingServerDataOrNew(board);
  row.LastLoadDateTime = GetDataRealTime.ServerDateTime;
  row.Version = page.Version;
  row.RankingList.clear();
  for (const BoardEntry& entry : page.Entries) {
    row.RankingList.push_back({entry.Position + 1, entry.AvatarUrl,
                               NicknameSystem::NameOf(entry.DisplayName, entry.PlayFabId), entry.PlayFabId,
                               entry.StatValue});
  }
}

template <class Row>
Row& RowOrNew(std::vector<Row>& rows, LeaderboardEnum board) {
  const auto found = std::ranges::find(rows, board, &Row::LeaderboardType);
  return found != rows.end() ? *found : rows.emplace_back(Row{.LeaderboardType = board});
}

}  // namespace

int RankingBoard::GetValue() const {
  const double score = GetScore();
  if (score < 0) return -1;
  const int value = RankingIntOrDoubleConvertSystem::GetDoubleToInt(score);
  if (!IsLarge) return static_cast<int>(score);
  return value == 0 && score > 0 ? 1 : value;  // the least result ranks above none
}

int RankingBoard::GetNothing() const {
  return HoldsZero ? -1 : 0;
}

// --- What was loaded ---

RankingServerRowData& RankingContainerRecordSystem::GetRankingServerDataOrNew(LeaderboardEnum board) {
  return RowOrNew(DataManager::GetInstance().leaderboardContainer->RankingServerDataList, board);
}

MyRankingRowData& RankingContainerRecordSystem::GetMyRankingDataOrNew(LeaderboardEnum board) {
  return RowOrNew(DataManager::GetInstance().leaderboardContainer->MyRankingDataList, board);
}

int RankingContainerRecordSystem::GetMyRanking(LeaderboardEnum board) {
  const MyRankingRowData& my = GetMyRankingDataOrNew(board);
  const RankingBoard& row = BoardOf(board);
  return row.BeginsAnew && !row.HoldsZero && my.Point == 0 ? 0 : my.Ranking;
}

int RankingContainerRecordSystem::GetRankOf(LeaderboardEnum board, std::string_view playFabId) {
  const std::vector<PlayerLeaderboardEntryStruct>& page = GetRankingServerDataOrNew(board).RankingList;
  const auto found = std::ranges::find(page, playFabId, &PlayerLeaderboardEntryStruct::PlayFabId);
  return found == page.end() ? 0 : found->Rank;
}

bool RankingCheckSystem::IsNeedReload(LeaderboardEnum board) {
  return IsOld(RankingContainerRecordSystem::GetRankingServerDataOrNew(board).LastLoadDateTime);
}

// --- Own scores ---

void RankingSaveSystem::OnSave(LeaderboardEnum board, bool isAtOnce) {
  const RankingBoard& row = BoardOf(board);
  State& state = states[board];
  state.IsAsked = true;
  state.IsAtOnce |= isAtOnce;
  if (row.OnNote) row.OnNote(row.GetValue());
  if (!state.Sending.IsRunning()) state.Sending = Send(&row);
}

Routine RankingSaveSystem::Send(const RankingBoard* board) {
  State& state = states[board->Type];
  while (state.IsAsked) {
    if (!std::exchange(state.IsAtOnce, false)) {
      if (board->WaitSeconds > 0) co_await RealSeconds(board->WaitSeconds);
      while (board->IsPauseOver && !board->IsPauseOver()) co_await RealSeconds(1);
    }
    if (GetDataRealTime.IsPauseSaveBlocked) co_return;
    state.IsAsked = false;
    const int value = board->GetValue();
    const int known = board->GetLastSent && state.Confirmed < 0 ? board->GetLastSent() : state.Confirmed;
    if (value < 0 || value == known || (board->GetLastSent && value < known)) continue;

    const Call<Done> call =
        Services::Get().Boards.UpdatePlayerStatistic(ServerCallNameSystem::GetLeaderboardName(board->Type), value);
    co_await call;
    if (call.Answer().IsFound()) {
      state.Confirmed = value;
      if (board->OnSent) board->OnSent(value);
    } else if (call.Answer().Error.Code == ServiceError::InvalidParams) {
      CustomLog::ErrorStop("The ranking refused " + std::to_string(value) + ": " + call.Answer().Error.Report);
    } else {
      state.IsAsked = true;
      co_await RealSeconds(TryAgainSeconds);
    }
  }
}

Routine RankingSaveSystem::OnSendWhatDiffers() {
  const Call<std::vector<BoardValue>> call =
      Services::Get().Boards.GetPlayerStatistics(ServerCallNameSystem::GetLeaderboardNameList());
  co_await call;
  for (const RankingBoard& board : AllBoards()) {
    State& state = states[board.Type];
    if (call.Answer().IsFound() && state.Confirmed < 0) {
      const std::vector<BoardValue>& known = call.Answer().Value;
      const auto own =
          std::ranges::find(known, ServerCallNameSystem::GetLeaderboardName(board.Type), &BoardValue::Board);
      state.Confirmed = own == known.end() ? board.GetNothing() : own->Value;
    }
    if (board.GetValue() != state.Confirmed) OnSave(board.Type, true);
  }
}

void RankingSaveSystem::OnBeginAnew(LeaderboardEnum board) {
  states[board].Confirmed = BoardOf(board).GetNothing();
}

// --- Pages ---

Routine RankingLoadSystem::OnLoadWait(LeaderboardEnum board) {
  Routine& running = loading[board];
  if (!running.IsRunning()) running = Load(board);
  return running;
}

Routine RankingLoadSystem::Load(LeaderboardEnum board) {
  constexpr int tries = 2;
  for (int i = 0; i < tries; ++i) {
    const Call<BoardPage> call = Services::Get().Boards.GetLeaderboardAroundPlayer(
        ServerCallNameSystem::GetLeaderboardName(board), BoardOf(board).PageSize);
    co_await call;
    if (!call.Answer().IsFound()) continue;
    KeepPage(board, call.Answer().Value, true);
    co_return;
  }
  Alert::FlowNotice::Key("Lang_Default_Server_Error");
}

Routine RankingLoadSystem::OnLoadTopWait(LeaderboardEnum board, int count) {
  if (!RankingCheckSystem::IsNeedReload(board)) co_return;
  const Call<BoardPage> call =
      Services::Get().Boards.GetLeaderboard(ServerCallNameSystem::GetLeaderboardName(board), count);
  co_await call;
  if (call.Answer().IsFound()) KeepPage(board, call.Answer().Value, false);
}

Routine RankingLoadSystem::OnLoadMyRankingWait(LeaderboardEnum board, DateTime notBefore) {
  const DateTime loaded = RankingContainerRecordSystem::GetMyRankingDataOrNew(board).LastLoadDateTime;
  if (!IsOld(loaded) && notBefore < loaded) co_return;
  const Call<BoardPage> call =
      Services::Get().Boards.GetLeaderboardAroundPlayer(ServerCallNameSystem::GetLeaderboardName(board), 1);
  co_await call;
  if (call.Answer().IsFound()) Keep(board, call.Answer().Value, true);
}

// --- The daily gift ---

bool RankingDailyRewardSystem::IsCanClaim() {
  return Lock{.OpenKey = "Menu_Ranking"}.IsOpen() &&
         !Period::Day.IsNow(GetData::PlayerMainStageData().RankingDailyRewardLastClaimDateInt) &&
         !ItemPackSystem::GetItemPackList(SettingSTO::GetInstance().RankingDailyRewardItemPackKey).empty();
}

bool RankingDailyRewardSystem::TryClaimDailyReward() {
  if (!IsCanClaim()) return false;
  return ItemTransaction{
      .Gains = ItemPackSystem::GetItemPackList(SettingSTO::GetInstance().RankingDailyRewardItemPackKey),
      .Toast = GainToast::Popup,
      .Change = [] { Period::Day.Begin(GetData::PlayerMainStageData().RankingDailyRewardLastClaimDateInt); }}
      .Run();
}

// --- The manager ---

void RankingManager::OnInit() {
  UpdateManager& update = UpdateManager::GetInstance();
  update.PlayerLevelUpEvent.Add([] { OnNewScore(LeaderboardEnum::Level); });
  update.NewStageEvent.Add([] { OnNewScore(LeaderboardEnum::Stage); });
  for (const NewIconObjectEnum dot :
       {NewIconObjectEnum::MainIconRanking, NewIconObjectEnum::RankingDailyRewardButton}) {
    AlarmManager::LightWhile(dot, &RankingDailyRewardSystem::IsCanClaim, DotFor::Gift);
  }
}

void RankingManager::OnNewScore(LeaderboardEnum board) {
  if (GetDataRealTime.IsPlaySceneLoadDone) GetInstance().SaveSys.OnSave(board);  // else it differs as play begins
}

void RankingManager::OnPlayStart() {
  SaveSys.OnSendWhatDiffers();
  LoadSys.OnLoadTopWait(LeaderboardEnum::Stage, BoardOf(LeaderboardEnum::Stage).PageSize);
  if (GetData::PlayerMainStageData().StageLevel > 1) LoadSys.OnLoadMyRankingWait(LeaderboardEnum::Stage);
}

}  // namespace Tovalen
