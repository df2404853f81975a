#include "arena/Opponents.h"

#include "common/GetDateTime.h"
#include "data/GetData.h"
#include "data/records/UserInfoData.h"
#include "data/tables/EventSTO.h"
#include "data/tables/SkinSTO.h"
#include "engine/Random.h"
#include "engine/loop/FrameTime.h"
#include "partner/Partner.h"
#include "server/ServerCallNameSystem.h"
#include "server/user/FirstNickname.h"
#include "server/user/Nickname.h"
#include "services/Services.h"
#include "snapshot/BattleSnapshot.h"
#include "stat/StatBattlePower.h"

namespace Tovalen {
namespace {

using Candidate = EventArenaOpponentCandidateData;
using Bots = EventArenaOpponentBotFallbackSystem;

constexpr double NeighbourSeconds = 300;
constexpr int MostNeighbours = 100;
constexpr int UnknownRank = 6, InventedGap = 5;

const EventArenaInfo& Info() {
  return EventSTO::GetInstance().EventArenaSetting;
}

std::string MyId() {
  return GetData::UserInfo().PlayfabId;
}

// 0: not on the board.
int RankOf(const std::vector<BoardEntry>& board, std::string_view playFabId) {
  const auto found = std::ranges::find(board, playFabId, &BoardEntry::PlayFabId);
  return found == board.end() ? 0 : found->Position + 1;
}

std::vector<std::string> PartnersIn(const PlayerBattleSnapshotDisplayPayload& display) {
  std::vector<std::string> keys;
  for (const auto& row : display.partners) keys.push_back(row.partnerKey);
  return keys;
}

// Whoever's profile tells nothing of his looks wears what he has published.
AvatarLook LookOf(const BoardEntry& entry, const PlayerBattleSnapshotEquipPayload& equip) {
  AvatarLook look = SkinAvatarProfileConvertSkinAndWeaponSystem::GetKnownLook(entry.AvatarUrl);
  if (!entry.AvatarUrl.empty()) return look;
  look.SkinItemKey = equip.skinItemKey.value_or(look.SkinItemKey);
  look.WeaponItemKey = equip.weaponSkinItemKey.value_or(equip.weapon.itemKey.value_or(look.WeaponItemKey));
  return look;
}

double TimesAsStrong(const Candidate& opponent) {
  const EventArenaDuelJudgeResult duel = opponent.Judge();
  return duel.TotalDamageOpponent / std::max(duel.TotalDamageMine, 1.0);
}

// Duels are lost and won by strength, which grows tenfold within hours: near on the board can be far above or below. And
// whoever published his battle power may have made it up.
bool IsMatch(const Candidate& opponent) {
  const auto isNear = [](double times) { return 0.2 < times && times < 5; };
  return isNear(opponent.Combat.battlePower / std::max(StatBattlePowerSystem::GetNormalBattlePower(), 1.0)) &&
         (opponent.IsBot || isNear(TimesAsStrong(opponent)));
}

// None: it is as if nothing had been published.
std::optional<Candidate> MakeReal(const BoardEntry& entry, const PlayerBattleSnapshotData* snapshot) {
  if (!snapshot) return std::nullopt;
  Candidate real{.PlayfabId = entry.PlayFabId,
                 .DisplayName = NicknameSystem::NameOf(entry.DisplayName, entry.PlayFabId),
                 .ClassLevel = snapshot->ClassLevel,
                 .Combat = PlayerBattleSnapshotBuildSystem::ParseCombatJson(snapshot->CombatJson)};
  if (!IsMatch(real)) return std::nullopt;
  const auto display = PlayerBattleSnapshotBuildSystem::ParseDisplayJson(snapshot->DisplayJson);
  real.Look = LookOf(entry, display.equip);
  real.PartnerKeys = PartnersIn(display);
  return real;
}

AvatarLook InventLook() {
  const std::vector<std::string> costumes = SkinSTO::GetInstance().SkinDic.Keys();
  AvatarLook look = SkinAvatarProfileConvertSkinAndWeaponSystem::GetKnownLook("");
  look.SkinItemKey = costumes[static_cast<size_t>(Random::Shared().Range(0, static_cast<int>(costumes.size())))];
  return look;
}

// As many as the player has beside him.
std::vector<std::string> InventPartners() {
  std::vector<std::string> keys = PartnerInfoSystem::GetShownPartnerKeys(false);
  Random::Shared().Shuffle(keys);
  keys.resize(std::min(keys.size(), PartnerInventoryRecordSystem::GetEquipPartnerKeyList().size()));
  return keys;
}

}  // namespace

EventArenaDuelJudgeResult EventArenaOpponentCandidateData::Judge() const {
  const int seed = EventArenaDuelJudgeSystem::BuildMatchSeed(GetDateTime::GetServerTodayInt(), MyId(), PlayfabId);
  return EventArenaDuelJudgeSystem::OnJudge(DuelFighter::OfOwner(), DuelFighter::Of(Combat), Info().Battle_Time, seed);
}

const Candidate* EventArenaOpponentSystem::Find(std::string_view playFabId) const {
  const auto found = std::ranges::find(places, playFabId, &Candidate::PlayfabId);
  return found == places.end() || playFabId.empty() ? nullptr : &*found;
}

bool EventArenaOpponentSystem::IsAnyoneMissing() const {
  return places.empty() || std::ranges::any_of(places, &std::string::empty, &Candidate::PlayfabId);
}

void EventArenaOpponentSystem::OnRelease(std::string_view playFabId) {
  const auto found = std::ranges::find(places, playFabId, &Candidate::PlayfabId);
  if (found == places.end()) return;
  lastId = playFabId;
  *found = {};
}

void EventArenaOpponentSystem::OnClear() {
  filling.Stop();
  places.clear();
}

Routine EventArenaOpponentSystem::OnFillWait() {
  if (!filling.IsRunning()) filling = Fill();
  return filling;
}

// Who stands near on the board, then who is further away. Those who have published nothing that can be fought fight like the
// player, under their own name. When nobody is left, somebody is invented.
Routine EventArenaOpponentSystem::Fill() {
  const int today = GetDateTime::GetServerTodayInt();
  if (std::exchange(day, today) != today) places.clear();
  places.resize(static_cast<size_t>(Info().Opponent_Candidate_Count));
  for (Candidate& one : places) {
    if (!one.PlayfabId.empty() && !IsMatch(one)) one = {};  // the player has outgrown him
  }
  for (const int times : {1, 2}) {
    if (!IsAnyoneMissing()) co_return;
    co_await LoadNeighbours(std::min(times * Info().Opponent_Around_Pull_Count, MostNeighbours));
    const std::vector<BoardEntry> strangers = DrawStrangers(2 * places.size());  // some are silent
    std::vector<std::string> ids;
    for (const BoardEntry& stranger : strangers) ids.push_back(stranger.PlayFabId);
    PlayerBattleSnapshotManager& snapshots = PlayerBattleSnapshotManager::GetInstance();
    co_await snapshots.LoadSys.OnLoadBatchWait(ids);

    std::vector<BoardEntry> silent;
    for (const BoardEntry& stranger : strangers) {
      std::optional<Candidate> real =
          MakeReal(stranger, snapshots.ContainerRecordSys.TryGetCachedSnapshot(stranger.PlayFabId));
      const bool isTooMuch = real && TimesAsStrong(*real) > 1 && CountStronger() + 1 >= places.size();
      real && !isTooMuch ? Place(std::move(*real)) : silent.push_back(stranger);
    }
    for (const BoardEntry& stranger : silent) {
      if (!IsAnyoneMissing()) break;
      const AvatarLook look = SkinAvatarProfileConvertSkinAndWeaponSystem::GetKnownLook(stranger.AvatarUrl);
      PlaceBot(stranger.PlayFabId, NicknameSystem::NameOf(stranger.DisplayName, stranger.PlayFabId), look,
               std::abs(stranger.Position + 1 - GetMyRank()));
    }
  }
  while (IsAnyoneMissing()) {
    PlaceBot("ArenaBot_" + Random::Shared().Id(), ServerFirstNicknameSystem::GetRandomNickname(), InventLook(),
             InventedGap);
  }
}

int EventArenaOpponentSystem::GetMyRank() const {
  const int rank = RankOf(neighbours, MyId());
  return rank == 0 ? UnknownRank : rank;
}

size_t EventArenaOpponentSystem::CountStronger() const {
  return static_cast<size_t>(
      std::ranges::count_if(places, [](const Candidate& one) { return TimesAsStrong(one) > 1; }));
}

void EventArenaOpponentSystem::PlaceBot(std::string playFabId, std::string name, AvatarLook look, int ranksApart) {
  const int own = GetMyRank(), rank = CountStronger() == 0 ? std::max(own - ranksApart, 1) : own + ranksApart;
  Place(Bots::BuildSyntheticCandidate(std::move(playFabId), std::move(name), std::move(look), rank, own));
}

// What can't be loaded leaves those that are known.
Routine EventArenaOpponentSystem::LoadNeighbours(int count) {
  const bool isKnown = !neighbours.empty() && neighboursAsked >= count;
  if (isKnown && Time.Real - neighboursLoaded <= NeighbourSeconds) co_return;
  const Call<BoardPage> call = Services::Get().Boards.GetLeaderboardAroundPlayer(
      ServerCallNameSystem::GetLeaderboardName(LeaderboardEnum::Stage), count);
  co_await call;
  if (!call.Answer().IsFound() || call.Answer().Value.Entries.empty()) co_return;
  neighbours = call.Answer().Value.Entries;
  neighboursAsked = count;
  neighboursLoaded = Time.Real;
}

std::vector<BoardEntry> EventArenaOpponentSystem::DrawStrangers(size_t count) const {
  std::vector<BoardEntry> strangers;
  for (const BoardEntry& entry : neighbours) {
    const std::string& id = entry.PlayFabId;
    if (!id.empty() && id != MyId() && id != lastId && !Find(id)) strangers.push_back(entry);
  }
  Random::Shared().Shuffle(strangers);
  if (strangers.size() > count) strangers.resize(count);
  return strangers;
}

void EventArenaOpponentSystem::Place(Candidate opponent) {
  const auto free = std::ranges::find_if(places, &std::string::empty, &Candidate::PlayfabId);
  if (free != places.end()) *free = std::move(opponent);
}

// --- Invented strength ---

double Bots::GetSpecMultiplier(int stageRank, int myStageRank) {
  const int apart = myStageRank - stageRank;
  const double gap = std::min(Info().Bot_Spec_Gap_Cap, std::log(std::abs(apart) + 1.0) * Info().Bot_Spec_Gap_K);
  return apart > 0 ? 1 + gap : 1 - gap;
}

Candidate Bots::BuildSyntheticCandidate(std::string playFabId, std::string name, AvatarLook look, int stageRank,
                                        int myStageRank) {
  const PlayerBattleSnapshotData own = PlayerBattleSnapshotBuildSystem::BuildCurrentPlayerSnapshot();
  Candidate bot{.PlayfabId = std::move(playFabId),
                .DisplayName = std::move(name),
                .ClassLevel = own.ClassLevel,
                .Look = std::move(look),
                .Combat = PlayerBattleSnapshotBuildSystem::ParseCombatJson(own.CombatJson),
                .PartnerKeys = InventPartners(),
                .IsBot = true};
  const double times = GetSpecMultiplier(stageRank, myStageRank);
  PlayerBattleSnapshotCoreStatsPayload& stats = bot.Combat.coreStats;
  for (double* value :
       {&bot.Combat.battlePower, &stats.normalDamage, &stats.fullHp, &stats.criticalDamage, &stats.attackSpeed,
        &stats.skillDamagePer, &stats.smiteDamagePer, &stats.skillDamagePerStatElement1,
        &stats.skillDamagePerStatElement2, &stats.skillDamagePerStatElement3, &stats.skillDamagePerStatElement4}) {
    *value *= times;
  }
  stats.criticalChance = std::min(stats.criticalChance * times, 1.0);
  return bot;
}

}  // namespace Tovalen
