#include "data/GetData.h"
#include "data/records/UserInfoData.h"
#include "save/SaveLoadFixture.h"
#include "shell/GoogleReview.h"

namespace Tovalen {
namespace {

using GoogleReviewTest = SaveLoadFixture;

TEST_F(GoogleReviewTest, AsksUntilTheShopTakesItUp) {
  services->Faults = {{.Call = "RequestReview", .Error = 1}};
  for (const bool isReviewed : {false, true, true}) {
    GoogleReviewSystem::OnShowReviewPopup();
    Run(1);
    EXPECT_EQ(GetData::UserInfo().IsReviewed, isReviewed);
  }
  EXPECT_EQ(std::ranges::count(services->CallLog, "RequestReview"), 2);
}

}  // namespace
}  // namespace Tovalen
