#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "common/GetDateTime.h"
#include "common/device/SystemManager.h"
#include "common/words/GetWord.h"
#include "common/words/LanguageSystem.h"
#include "data/GetData.h"
#include "data/records/PlayerData.h"
#include "data/tables/EditTable.h"
#include "data/tables/PostboxSTO.h"
#include "engine/Assets.h"
#include "engine/Log.h"
#include "engine/loop/DeviceClock.h"
#include "engine/storage/PlainFile.h"
#include "item/InPack.h"
#include "item/ItemInventory.h"
#include "post/PostClaim.h"
#include "post/PostTable.h"
#include "post/Postbox.h"
#include "services/local/LocalServices.h"

namespace Tovalen {
namespace {

// Play begins on a Monday at nine, with an empty box: the letters of the first day are gone.
class PostboxTest : public GameFixture {
 protected:
  PostboxTest() {
    Now = InSeason;
    Start();
    StartPlaying();
    Run(1);
    Own().clear();
    GetData::PlayerTitleData().PostboxUseList.clear();
  }

  static std::vector<PostboxPostRowData>& Own() { return GetData::PlayerTitleData().LocalPostboxUseList; }
  static int64_t Diamonds() { return ItemInventoryRecordSystem::GetItemAmount("Item_Diamond"); }

  static inline bool DoesShopKnow = true;
};

TEST_F(PostboxTest, ALetterPaysOnceAndThenIsGone) {
  PostSendSystem::OnSendPostByPackItemKey("Hello", "Pack_Daily_Mail", 60);
  EXPECT_EQ(Own().back().EndDateTime, GetDateTime::GetServerTime().AddDays(60).Format());
  const int no = Own().back().No;
  const int64_t before = Diamonds();
  EXPECT_TRUE(PostClaimSystem::OnClaimPost(no));
  EXPECT_FALSE(PostClaimSystem::OnClaimPost(no));
  EXPECT_EQ(Diamonds() - before, InPack("Pack_Daily_Mail"));
  EXPECT_TRUE(Own().empty());
  PostRecordSystem::OnAddPrivateItemToPost("Again", {"Item_Diamond", 5});
  EXPECT_EQ(Own().back().No, no + 1);
}

TEST_F(PostboxTest, AllAreClaimedTogetherButForWhatThisVersionCantPay) {
  DoesShopKnow = true;
  PostClaimSystem::OnSetShop([](const std::string& key) -> std::optional<PostGoods> {
    if (!DoesShopKnow || key != "Shop_Card") return std::nullopt;
    return PostGoods{.Items = {"Item_Diamond", 1000},
                     .Change = [] { GetData::PlayerPurchaseData().ShopFreeClaimList.resize(7); }};
  });
  PostRecordSystem::OnAddPurchaseShopItemToPost("Shop_Card", "Card");
  PostRecordSystem::OnAddPurchaseShopItemToPost("Shop_Of_Tomorrow", "?");
  PostSendSystem::OnSendPostByPackItemKey("Pack", "Pack_Daily_Mail", 1);
  PostSendSystem::OnSendPostByPackItemKey("Pack of tomorrow", "Pack_Of_Tomorrow", 1);
  PostRecordSystem::OnAddPrivateItemToPost("Item of tomorrow", {{"Item_Diamond", 1}, {"Item_Of_Tomorrow", 1}});
  PostRecordSystem::OnAddServerPost({.Titles = "To all", .ItemRewardList = {{.ItemKey = "Item_Diamond", .Amount = 30}}},
                                    GetDateTime::GetServerTime(), GetDateTime::GetServerTime().AddDays(1));
  EXPECT_TRUE(PostCheckSystem::IsHaveShopPostInPostbox());
  const int64_t before = Diamonds();
  EXPECT_EQ(PostClaimSystem::OnAllClaimPosts(), 3);
  EXPECT_EQ(Diamonds() - before, 1030 + InPack("Pack_Daily_Mail"));
  EXPECT_EQ(GetData::PlayerPurchaseData().ShopFreeClaimList.size(), 7u);
  EXPECT_EQ(Own().size(), 3u);
  EXPECT_FALSE(PostCheckSystem::IsPossibleClaimEvenOne());
  EXPECT_EQ(PostClaimSystem::OnAllClaimPosts(), 0);
  EXPECT_FALSE(PostClaimSystem::OnClaimPost(Own().front().No));
  EXPECT_EQ(TextAt("FlowNoticeUI/Set_Notice"), GetWord::Key("Lang_Post_Box_UI_Alert_Update"));
}

TEST_F(PostboxTest, AClockThatWasWrongTakesNoLetters) {
  for (int i = 0; i < 150; ++i) PostSendSystem::OnSendPostByPackItemKey("Pack", "Pack_Daily_Mail", 30);
  const DateTime now = GetDataRealTime.ServerDateTime;
  GetDataRealTime.ServerDateTime = now.AddDays(90);
  EXPECT_FALSE(PostCheckSystem::IsPossibleClaimEvenOne());
  EXPECT_FALSE(PostClaimSystem::OnClaimPost(Own().front().No));
  EXPECT_EQ(PostClaimSystem::OnAllClaimPosts(), 0);
  PostSendSystem::OnSendPostByPackItemKey("Pack", "Pack_Daily_Mail", 30);
  PostRecordSystem::OnAddPurchaseShopItemToPost("Shop_Package_Traveller", "Lang_Shop_Traveller");
  GetDataRealTime.ServerDateTime = now.AddDays(900);
  EXPECT_TRUE(PostClaimSystem::OnClaimPost(Own().back().No)) << "what was paid for never runs out";
  GetDataRealTime.ServerDateTime = now;
  EXPECT_EQ(PostInfoSystem::GetPostListByCheckEndDate().size(), 149u);  // each that comes takes the place of an old one
}

TEST_F(PostboxTest, NumbersStayUniqueWhenTheSaveHasLostThem) {
  PostSendSystem::OnSendPostByPackItemKey("Pack", "Pack_Daily_Mail", 30);
  const int no = Own().back().No;
  GetData::PlayerPostData() = {};
  PostSendSystem::OnSendPostByPackItemKey("Pack", "Pack_Daily_Mail", 30);
  EXPECT_EQ(Own().back().No, no + 1);
}

TEST_F(GameFixture, LettersOfTheTablesComeOnTheirDays) {
  Now = InSeason;
  Start();
  StartPlaying();
  const auto titles = [] {
    std::string all;
    for (const PostboxPostRowData& post : PostInfoSystem::GetPostListByCheckEndDate()) all += post.Titles + "|";
    return all;
  };
  const std::string first = GetWord::Key("Lang_Post_First_Title") + "|",
                    daily = GetWord::Key("Lang_Post_Daily_Title") + "|";
  EXPECT_EQ(titles(), first + daily);
  TapOn("MainIconUI/Post_List/Button_Go");
  GetData::PlayerPurchaseData().PurchaseRecordList = {{.ShopKey = "Shop_Package_Ad_Remove"}};
  DeviceClock::Get().Shift(TimeSpan::FromDays(5));  // to Saturday, with the box open
  Run(130);
  EXPECT_EQ(titles(), first + daily + GetWord::Key("Lang_Shop_Ad_Remove_Plus_Daily_Post_Subject") + "|" +
                          GetWord::Key("Lang_Post_Weekend") + "|");
}

// A fault in any published file takes them all out of use until it is mended.
TEST_F(GameFixture, APublishedLetterComesOnceWhateverIsAtFaultMeanwhile) {
  Start();
  StartPlaying();
  const auto publish = [this](const std::string& name, const std::string& text) {
    PlainFile::Write(Online().PublishedContent + "/STO/tables/" + name, text);
  };
  const auto own = [](const std::string& name) { return PlainFile::Read(AssetPath("tables/" + name)).value(); };
  publish("PostboxSTO.PostboxPushDic.tsv",
          own("PostboxSTO.PostboxPushDic.tsv") +
              "Gift\t2026-01-01 00:00:00\t2026-12-31 00:00:00\tLang_Post_Weekend\tPack_Weekend_Mail\n");
  const std::string good = own("SettingSTO.json");
  for (const std::string& other : {good, std::string("{"), good}) {
    const LogCapture log;
    publish("SettingSTO.json", other);
    Restart();
    StartPlaying();
    Run(1);
    EXPECT_EQ(std::ranges::count(GetData::PlayerTitleData().LocalPostboxUseList, GetWord::Key("Lang_Post_Weekend"),
                                 &PostboxPostRowData::Titles),
              1);
  }
}

TEST_F(PostboxTest, TheGamesOwnWordsFollowTheLanguage) {
  PostSendSystem::OnSendPostByPackItemKey("Hello", "Pack_Daily_Mail", 1);
  PostSendSystem::OnSendPostByPackItemKey(PostTitle::Key("Lang_Post_Daily_Title"), "Pack_Daily_Mail", 1);
  PostRecordSystem::OnAddPurchaseShopItemToPost("Shop_Diamond_1", "Lang_Shop_Diamond", "500");
  const SystemLanguage before = GetDataRealTime.LanguageUse;
  SystemManager::GetInstance().LanguageSys->OnChangeLanguage(SystemLanguage::Vietnamese);
  EXPECT_EQ(PostInfoSystem::GetPostTitle(Own()[0]), "Hello");
  EXPECT_EQ(PostInfoSystem::GetPostTitle(Own()[1]), GetWord::Key("Lang_Post_Daily_Title"));
  EXPECT_TRUE(PostInfoSystem::GetPostTitle(Own()[2]).ends_with(GetWord::Key("Lang_Shop_Diamond", {"500"})));
  EXPECT_NE(PostInfoSystem::GetPostTitle(Own()[1]), Own()[1].Titles);
  SystemManager::GetInstance().LanguageSys->OnChangeLanguage(before);
}

// On its first days each month has one.
TEST_F(PostboxTest, AFilmPaysOnce) {
  const int64_t before = Diamonds();
  EXPECT_EQ(PostClaimSystem::OnAllClaimPosts(), 0);
  EXPECT_FALSE(PostCheckSystem::IsPossibleClaimEvenOne());
  const PostboxPostRowData offer = PostAdSystem::GetAdPostListByCheckEndDate().at(0);
  GetDataRealTime.ServerDateTime = GetDataRealTime.ServerDateTime.AddDays(10);  // it ends while the film runs
  EXPECT_TRUE(PostAdSystem::GetAdPostListByCheckEndDate().empty());
  EXPECT_TRUE(PostClaimSystem::OnClaimAdPost(offer));
  EXPECT_FALSE(PostClaimSystem::OnClaimAdPost(offer));
  EXPECT_EQ(Diamonds() - before, InPack("Pack_Film_Mail"));
  GetDataRealTime.ServerDateTime = GetDataRealTime.ServerDateTime.AddDays(-10);
  GetData::PlayerPostData().PostAdClaimList.clear();
  GetDataRealTime.IsAdPass = true;  // who needs no films gets it with all others
  EXPECT_EQ(PostClaimSystem::OnAllClaimPosts(), 1);
}

TEST_F(PostboxTest, AFilmWhoseDatesCantBeReadKeepsNoOtherBack) {
  EditTable<PostboxSTO> letters;
  letters->PostboxAdDic = {{"Dots", {FreeKey("2026-01-01 00.00.00"), FreeKey("2099-12-31 23.59.59")}},
                           {"Nonsense", {FreeKey("2026-13-01"), FreeKey("2099-12-31 23:59:59")}},
                           {"Endless", {FreeKey("2026-01-01 00:00:00"), FreeKey("never")}}};
  const std::vector<PostboxPostRowData> offers = PostAdSystem::GetAdPostListByCheckEndDate();
  ASSERT_EQ(offers.size(), 1u);
  EXPECT_EQ(offers[0].PostKey, "Dots");
  EXPECT_EQ(offers[0].EndDateTime, "2099-12-31 23:59:59");
}

}  // namespace
}  // namespace Tovalen
