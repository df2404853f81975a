#include "engine/scene/Scenes.h"
#include "server/ServerFixture.h"
#include "start/AddressableManager.h"
#include "start/ui/LoadingUI.h"

namespace Tovalen {
namespace {

class AddressableManagerTest : public ServerFixture {
 protected:
  AddressableManagerTest() {
    AddressableManager::GetInstance().OnInit();
    loading.OnInit();
  }

  LoadingUIManager& loading = LoadUI<LoadingUIManager>("LoadingUI", Scenes::Get().Kept());
  AddressableRemoteLoadingSystem& Remote() { return *AddressableManager::GetInstance().RemoteLoadingSys; }
};

TEST_F(AddressableManagerTest, AsksBeforeItFetchesMuch) {
  services->MissingContent["Remote"] = 1000 * 1024;
  EXPECT_EQ(Follow(Remote().OnStartLoad(loading)), "goes on");

  services->MissingContent["Remote"] = 1536 * 1024;
  Remote().OnStartLoad(loading);  // the player comes back to it
  const Routine load = Remote().OnStartLoad(loading);
  EXPECT_EQ(Follow(load), "Download 1.5 MB of extra files?\nWi-Fi is recommended.");
  EXPECT_EQ(services->MissingContent.count("Remote"), 1u);
  services->Faults.push_back({.Call = "Download", .Delay = 1});
  ChoicePopupUIMgr->ButtonUIDic.at("Accept_Button")->Click.Run();
  Run(0.5);
  EXPECT_EQ(loading.TextUIDic.at("Set_Patch_Step")->GetText(), "768kb/1536kb");
  Run(1);
  EXPECT_FALSE(load.IsRunning());
  EXPECT_TRUE(Remote().LoadResult.IsComplete);
  EXPECT_FALSE(Remote().LoadResult.IsFail);
}

TEST_F(AddressableManagerTest, EndsAlsoWhenNothingComes) {
  for (const char* call : {"GetDownloadSize", "Download"}) {
    services->Faults.push_back({.Call = call, .IsLost = true});
    EXPECT_EQ(Follow(Remote().OnStartLoad(loading)), "goes on") << call;
    EXPECT_TRUE(Remote().LoadResult.IsFail) << call;
    EXPECT_NE(Remote().LoadResult.Error, "") << call;
  }
}

}  // namespace
}  // namespace Tovalen
