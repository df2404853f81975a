#include "GameFixture.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/PlayerData.h"
#include "data/records/UserInfoData.h"
#include "post/PostClaim.h"
#include "post/Postbox.h"
#include "services/local/LocalServices.h"

namespace Tovalen {
namespace {

// What the operators write comes once, whatever they write and however often the game asks.
class PostOnlineTest : public GameFixture {
 protected:
  PostOnlineTest() {
    Start();
    StartPlaying();
    Run(1);
    PostClaimSystem::OnAllClaimPosts();  // what was there before
    Run(2);
  }

  static std::string Titles(const std::vector<PostboxPostRowData>& posts) {
    std::string all;
    for (const PostboxPostRowData& post : posts) all += post.Titles + "|";
    return all;
  }

  void Publish(const std::string& documents) { Online().Publish(R"({"Documents": {)" + documents + "}}"); }
};

TEST_F(PostOnlineTest, LettersToEverybody) {
  const auto post = [](int no, const std::string& fields, const std::string& server = "1") {
    return '"' + std::to_string(no) + R"(": {"No": )" + std::to_string(no) + R"(, "ServerNoArray": ["2", ")" + server +
           R"("], "StartDateTime": "2026-03-01", "EndDateTime": "2026-04-01", )" + fields + "}";
  };
  const std::string all = R"("PlatForm": "all", )", english = R"("LanguageList": "Korean,English", )";
  Publish(
      R"("PostBoxMeta": {"Info": {"LastNo": "16"}}, "PostBoxPost": {)" +
      post(11, all + english + R"("TitleList": "안녕,Hi", "ItemKeyList": "Item_Diamond, Item_Mithril",
                                     "ItemAmountList": "5, 7")") +
      "," + post(12, R"("PlatForm": "ios", "LanguageList": "English", "TitleList": "For others")") + "," +
      post(13, all + R"("LanguageList": "English", "TitleList": "Elsewhere")", "3") + "," +
      post(14, all + english + R"("TitleList": "Too few")") + "," +
      post(15, all + english + R"("TitleList": "?,Nothing in it", "ItemKeyList": "A,B,C", "ItemAmountList": "1,x,3")") +
      "," + post(16, all + english + R"("TitleList": "?,Pack", "ItemPackKey": "Pack_Daily_Mail")") + "}");
  Run(2);
  EXPECT_EQ(Titles(PostInfoSystem::GetServerPostListByCheckEndDate()), "Hi|Nothing in it|Pack|");
  EXPECT_EQ(GetData::PlayerTitleData().LastPostNo, 16);

  Publish(R"("PostBoxMeta": {"Info": {"LastNo": 17}}, "PostBoxPost": {)" +
          post(17, all + english + R"("TitleList": "?,Next", "ShopKey": "Shop_Of_Tomorrow")") + "}");
  Run(2);
  Restart();
  StartPlaying();
  Run(2);
  EXPECT_EQ(Titles(PostInfoSystem::GetServerPostListByCheckEndDate()), "Hi|Nothing in it|Pack|Next|");
  PostClaimSystem::OnAllClaimPosts();
  EXPECT_EQ(Titles(PostInfoSystem::GetServerPostListByCheckEndDate()), "Next|");
}

TEST_F(PostOnlineTest, LettersToOneAndToSome) {
  const std::string me = GetData::UserInfo().PlayfabId;
  const auto personal = [&](const std::string& fields) {
    return R"({"Server": 1, "Get": false, "User": ")" + me + "\", " + fields + "}";
  };
  const auto group = [](int no, const std::string& ids, const std::string& rest) {
    const std::string json = R"({\"Title\":\"Group )" + std::to_string(no) + R"(\",\"PlayfabIds\":\")" + ids +
                             R"(\",\"ItemKeyList\":[\"Item_Diamond\"],)" + rest + "}";
    return '"' + std::to_string(no) + R"(": {"Sno": 1, "No": )" + std::to_string(no) + R"(, "Json": ")" + json + "\"}";
  };
  const std::string good = R"(\"ItemAmountList\":[3],\"EndDateTime\":\"2026-04-01\")";
  std::string withoutNumber = group(9, me, good), secondPart = group(2, "other, " + me, good);
  withoutNumber.replace(withoutNumber.find(R"("No": 9)"), 7, R"("No": "x")");
  secondPart.replace(secondPart.find(R"("No": 2)"), 7, R"("No": 1)");
  Publish(R"("PostBoxPrivate": {"a": )" +
          personal(R"("Title": "Gift", "Item1": "Item_Diamond, 500", "Item2": "Item_Gold")") + R"(, "b": )" +
          personal(R"("Title": "Bought", "ShopKey": " Shop_Monthly_Moonlight ", "Item1": "Item_Diamond,5")") +
          R"(, "c": )" + personal(R"("Title": "Nothing", "ShopKey": " ", "Item1": "Item_Diamond,0")") + R"(, "d": )" +
          personal(R"("Title": "Mistyped", "Item1": "Item_Diamond,5", "Item2": "Item_Diamnd,5")") +
          R"(}, "PostBoxGroupPost": {)" + withoutNumber + "," + group(1, "other", good) + "," + secondPart + "," +
          group(3, me, R"(\"ItemAmountList\":[3],\"EndDateTime\":\"2026-03-01\")") + "," +
          group(4, me, R"(\"ItemAmountList\":[],\"EndDateTime\":\"2026-04-01\")") + "}");
  for (int start = 0; start < 3; ++start) {
    Kill();
    StartPlaying();
    Run(5);
    EXPECT_EQ(Titles(PostInfoSystem::GetPostListByCheckEndDate()), "Gift|Bought|Group 2|");
  }
  EXPECT_EQ(GetData::PlayerPostData().GroupPostboxLastNo, 3);
  EXPECT_EQ(PostRecordSystem::GetPostData(GetData::PlayerPostData().PostUniqueNo - 1)->ShopKey,
            "Shop_Monthly_Moonlight");
  EXPECT_EQ(
      Online().Data.Text("SELECT count(*) FROM document WHERE collection = 'PostBoxPrivate' AND json ->> 'Get'", {}),
      "3");
}

}  // namespace
}  // namespace Tovalen
