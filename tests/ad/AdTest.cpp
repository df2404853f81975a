#include "GameFixture.h"
#include "ad/AdManager.h"
#include "common/GetDataRealTime.h"
#include "common/ui/UIManager.h"
#include "data/GetData.h"
#include "data/records/InventoryRecords.h"
#include "item/ItemInventory.h"
#include "services/local/LocalServices.h"

namespace Tovalen {
namespace {

class AdTest : public GameFixture {
 protected:
  void Ask() {
    AdManager::GetInstance().OnShowAd(Action::Free([this] { ++rewards; }), AdTrackingEnum::Gacha);
    Run(0.1);
  }
  int Calls(std::string_view name) { return static_cast<int>(std::ranges::count(Online().CallLog, name)); }
  std::string Views() {
    return *Online().Data.Text("SELECT count(*) FROM analytics WHERE name = 'ad_view_complete'", {});
  }

  int rewards = 0;
};

TEST_F(AdTest, RewardsWhoWatchesToTheEnd) {
  Start();
  StartPlaying();
  Ask();
  Run(4);
  EXPECT_TRUE(IsShown("AdFilmUI"));
  EXPECT_EQ(rewards, 0);
  Run(2);
  EXPECT_FALSE(IsShown("AdFilmUI"));
  EXPECT_EQ(rewards, 1);

  Ask();
  TapOn("AdFilmUI/Close_Button");
  Run(6);
  EXPECT_EQ(rewards, 1);

  Online().Faults = {{.Call = "ShowAd", .Error = ServiceError::ServiceUnavailable}};
  Ask();
  EXPECT_TRUE(IsShown("FlowNoticeUI"));
  Run(6);
  EXPECT_EQ(rewards, 1);

  Online().Faults = {{.Call = "ShowAd", .IsRepeated = true}};
  Ask();
  Run(6);
  EXPECT_EQ(rewards, 2);
  EXPECT_EQ(Views(), "2");

  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Ad_Pass", 1);
  Ask();
  EXPECT_EQ(rewards, 3);
  EXPECT_EQ(Views(), "2");
  Restart();
  StartPlaying();
  EXPECT_TRUE(GetDataRealTime.IsAdPass);
}

TEST_F(AdTest, TriesForAWhileToLoadAFilm) {
  Start();
  Online().Faults = {{.Call = "LoadAd", .Use = 0, .Error = ServiceError::ServiceUnavailable}};
  StartPlaying();
  Run(200);
  const int given = Calls("LoadAd");
  Run(200);
  EXPECT_EQ(Calls("LoadAd"), given);

  Ask();
  EXPECT_TRUE(IsShown("FlowNoticeUI"));
  Run(70);
  EXPECT_EQ(Calls("LoadAd"), given + 7);
  Online().Faults.clear();
  Ask();
  Run(1);
  Ask();
  Run(6);
  EXPECT_EQ(rewards, 1);
}

TEST_F(AdTest, OthersKnowOnlyWhatThePlayerAllows) {
  Start();
  StartPlaying();
  GetData::PlayerInventoryData().PartnerInventoryDic["Item_Partner_01"].IsEquip = true;
  Ask();
  EXPECT_TRUE(IsShown("AdFilmUI/Set_Guest"));
  Run(6);
  EXPECT_EQ(Views(), "1");

  UIManager::GetInstance().Open("GameSettingUI");
  TapOn("GameSettingUI/Service_Tab");
  TapOn("GameSettingUI/Button_Privacy");
  TapOn("PrivacyUI/Button_Ads");
  TapOn("PrivacyUI/Button_Statistics");
  EXPECT_FALSE(IsShown("PrivacyUI/Get_Ads"));
  Restart();
  StartPlaying();
  Ask();
  EXPECT_FALSE(IsShown("AdFilmUI/Set_Guest"));
  Run(6);
  EXPECT_EQ(rewards, 2);
  EXPECT_EQ(Views(), "1");
}

}  // namespace
}  // namespace Tovalen
