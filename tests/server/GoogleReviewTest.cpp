#include "data/GetData.h"
#include "data/records/UserInfoData.h"
#include "save/SaveLoadFixture.h"
#include "server/GoogleReview.h"

namespace Tovalen {
namespace {

using GoogleReviewTest = SaveLoadFixture;

TEST_F(GoogleReviewTest, AsksUntilTheShopTakesItUp) {
  services->Faults = {{.Call = "RequestReview", .Error = 1}};
  services->AskForReview = [](const auto& end) { end(4); };
  for (const bool isReviewed : {false, true, true}) {
    GoogleReviewSystem::OnShowReviewPopup();
    Run(1);
    EXPECT_EQ(GetData::UserInfo().IsReviewed, isReviewed);
  }
  EXPECT_EQ(std::ranges::count(services->CallLog, "RequestReview"), 2);
  EXPECT_EQ(services->Data.Text("SELECT stars FROM review", {}), "4");
}

}  // namespace
}  // namespace Tovalen
