#include "ad/AdManager.h"
#include "common/GetDataRealTime.h"
#include "data/PlayerFixture.h"
#include "data/records/ShopRecords.h"
#include "item/InPack.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"
#include "progress/Claim.h"

namespace Tovalen {
namespace {

int64_t Diamonds() {
  return ItemInventoryRecordSystem::GetItemAmount("Item_Diamond");
}

class ClaimTest : public PlayerFixture {
 protected:
  enum Column : uint8_t { Free, Paid, Film };

  ClaimTest() { ItemManager::GetInstance().OnInit(); }
  ~ClaimTest() override { GetDataRealTime.IsAdPass = false; }

  ClaimColumn Flagged(bool GamePassClaimRowData::*flag) {
    return {.Marks = ClaimMarks::Flag(
                [this]() -> auto& { return claimed; }, &GamePassClaimRowData::PassSectionKey, flag)};
  }

  int count = 0;
  bool isBought = false;
  int logs = 0;
  std::vector<GamePassClaimRowData> claimed;
};

// Three steps at 10, 20 and 30. The second has nothing for a film.
TEST_F(ClaimTest, EachColumnOfAPassPaysOnceAndAllInOneGo) {
  const std::string pack = "Pack_Honor_Common";
  ClaimTrack pass{.GetSteps =
                      [&] {
                        return std::vector{ClaimStep("A", count, 10, {pack, pack, pack}),
                                           ClaimStep("B", count, 20, {pack, pack, ""}),
                                           ClaimStep("C", count, 30, {pack, pack, pack})};
                      },
                  .Columns = {Flagged(&GamePassClaimRowData::IsFreeClaim), Flagged(&GamePassClaimRowData::IsPaidClaim),
                              Flagged(&GamePassClaimRowData::IsAdClaim)},
                  .Log = [&](const std::vector<std::string>&, const ItemAmounts&) { ++logs; }};
  pass.Columns[Paid].IsOpen = [&] { return isBought; };
  pass.Columns[Film].Film = AdTrackingEnum::GamePass;

  struct Case {
    int Count;
    bool IsBought, IsAdPass;
    int Rewards;  // that are paid at once
  };
  for (const Case& c : {Case{9, false, false, 0}, Case{20, false, false, 2}, Case{20, false, false, 0},
                        Case{20, true, false, 2}, Case{30, true, true, 4}, Case{99, true, true, 0}}) {
    count = c.Count;
    isBought = c.IsBought;
    GetDataRealTime.IsAdPass = c.IsAdPass;
    const int64_t before = Diamonds();
    const int logsBefore = logs;
    EXPECT_EQ(Claim::IsPossibleEvenOne(pass), c.Rewards > 0) << c.Count;
    EXPECT_EQ(Claim::RunAll(pass), c.Rewards > 0) << c.Count;
    EXPECT_EQ(Diamonds() - before, c.Rewards * InPack(pack)) << c.Count;
    EXPECT_EQ(logs - logsBefore, c.Rewards > 0) << c.Count;
  }
  EXPECT_EQ(claimed.size(), 3u);
}

TEST_F(ClaimTest, AFilmIsWatchedForOneReward) {
  const ClaimTrack pass{
      .GetSteps = [&] { return std::vector{ClaimStep("A", count, 10, {"Pack_Honor_Common"})}; },
      .Columns = {{.Marks = Flagged(&GamePassClaimRowData::IsAdClaim).Marks, .Film = AdTrackingEnum::GamePass}}};
  int told = 0;
  const auto watch = [&] { Claim::RunForFilm(pass, "A", 0, Action::Free([&] { ++told; })); };
  watch();  // too early
  count = 10;
  EXPECT_FALSE(Claim::Run(pass, "A"));  // not without one
  GetDataRealTime.IsAdPass = true;
  watch();
  watch();
  EXPECT_EQ(Diamonds(), InPack("Pack_Honor_Common"));
  EXPECT_EQ(told, 1);
}

// Every round takes a press of its own, and what is left over counts for the next.
TEST_F(ClaimTest, AGaugeBeginsAnew) {
  ObscuredInt points = 64, last = 0;
  const ClaimTrack gauge{.GetSteps =
                             [&] {
                               return ClaimStepsOf(std::vector{10, 20, 30}, [&](int need) {
                                 return ClaimStep(std::to_string(need), points, need, {"Pack_Honor_Common"});
                               });
                             },
                         .Columns = {{.Marks = ClaimMarks::UpTo([&]() -> auto& { return last; })}},
                         .BeginAnew =
                             [&](double goal) {
                               points -= static_cast<int>(goal);
                               last = 0;
                             }};
  for (const auto& [paid, left] : {std::pair(3, 34), {6, 4}, {6, 4}}) {
    Claim::RunAll(gauge);
    EXPECT_EQ(Diamonds(), paid * InPack("Pack_Honor_Common"));
    EXPECT_EQ(points, left);
  }
  points = 25;
  Claim::RunAll(gauge);
  EXPECT_EQ(last, 20);
}

}  // namespace
}  // namespace Tovalen
