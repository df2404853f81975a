// A season in which players compete: so many free fights a day, a ticket for each further one, a gift for every fight, a pass
// that counts them, and a letter by the place on the board when it is over. The world boss and the arena differ in names and
// in the fight only. Seasons are rows of EventSTO.ContestInfoDic, the record has a ContestPlayData:
//
//   const Contest Arena({.Event = EventEnum::Arena,
//                        .Board = LeaderboardEnum::PvpDuel,
//                        .Play = &Play,  // ContestPlayData& Play() { return Record().Contest; }
//                        .Record = SeasonRecord::Of(&Record),
//                        .RankLetterKey = "Lang_Event_Arena_Post_Ranking_Reward_Title",
//                        .PassLetterKey = "Lang_Event_Arena_Post_Paid_Pass_Title"});
//
//   if (!Arena.Fight({.Gains = Arena.GetGift(), .Change = [&] { AddScore(delta); }})) return;  // neither free one nor ticket
//
// Its screen is a ContestPage. Its score is sent by a row of start/RankingBoards.cpp, only while it IsOn().
#pragma once

#include "engine/loop/Routine.h"
#include "event/EventSeason.h"
#include "progress/Claim.h"
#include "progress/Tries.h"

namespace Tovalen {

struct ContestInfo;
struct ContestPlayData;
enum class LeaderboardEnum : int32_t;

class Contest {
 public:
  struct Rules {
    EventEnum Event;
    LeaderboardEnum Board;
    std::function<ContestPlayData&()> Play;  // of the record, which holds also what only this contest has
    SeasonRecord Record;
    std::string_view RankLetterKey;  // titles; {0} is the number of the season
    std::string_view PassLetterKey;
  };
  const Rules Rule;

  explicit Contest(Rules rules);

  std::string GetSeason() const;  // the key of the season that runs; empty: none does
  const ContestInfo* GetInfo() const;  // of that season
  bool Bind() const { return season.Bind(); }  // whether a season runs; the record is for it then
  bool IsOn() const;  // a season runs, and the record is for it
  bool HasFought() const;  // in that season
  bool IsOnBoard() const;  // its board is worth a look: until the letters were sent

  // --- Fights ---
  bool CanFight() const;
  int64_t GetFightsLeft() const;  // free ones and tickets
  bool Fight(ItemTransaction what = {}) const;  // uses one up; false: it can't be, and nothing has changed
  ItemAmounts GetGift() const;  // for each fight

  // --- The pass ---
  const ClaimTrack Pass;  // free, then for who has bought it; without steps while no season runs
  bool HasPass() const { return HasPassOf(GetSeason()); }
  void OnPurchasePass(const Action& whenBought) const;  // or tells why not
  static void OnInit();  // hears of purchases

 private:
  static bool HasPassOf(std::string_view eventKey);
  static void OnPassPurchased(std::string_view eventKey);

  EventSeason::Rules MakeSeason() const;
  ClaimTrack MakePass(bool isAlsoOver) const;  // also of a season that is over, for its letters
  Tries Fights() const;
  void Settle(const std::string& endedKey) const;
  void SendPassLetters(const std::string& endedKey) const;
  Routine SendRankLetter(std::string endedKey) const;

  EventSeason season;
  mutable Routine sending;
};

}  // namespace Tovalen
