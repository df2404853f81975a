#include "data/records/SaveLoadContainerData.h"
#include "server/ServerFixture.h"
#include "server/ServerList.h"
#include "server/user/UserInfo.h"
#include "start/ui/ServerSelectUI.h"

namespace Tovalen {
namespace {

class ServerListTest : public ServerFixture {
 protected:
  std::string Numbers(const std::vector<const ServerRowData*>& list) {
    std::string numbers;
    for (const ServerRowData* row : list) numbers += std::to_string(row->ServerNo) + " ";
    return numbers;
  }
};

TEST_F(ServerListTest, HasTheServersOfALanguageInItsOrder) {
  const std::vector<ServerRowData> all = {
      {.ServerNo = 1, .SortOrder = 5},
      {.ServerNo = 2, .LanguageList = {"Japanese"}},
      {.ServerNo = 3, .LanguageList = {"", "all"}, .SortOrder = 5},
      {.ServerNo = 4, .LanguageList = {"Chinese"}, .SortOrder = 9},
      {.ServerNo = 5, .LanguageList = {"chinese"}},
      {.ServerNo = 6, .LanguageList = {"Korean", "ChineseSimplified"}, .SortOrder = 6},
  };
  const std::pair<SystemLanguage, const char*> cases[] = {{SystemLanguage::Korean, "3 1 6 "},
                                                          {SystemLanguage::ChineseSimplified, "4 3 1 6 "},
                                                          {SystemLanguage::Japanese, "2 3 1 "}};
  for (const auto& [language, expected] : cases) {
    GetDataRealTime.LanguageUse = language;
    std::vector<ServerRowData> list = all;
    list[3].LanguageSortOrder["Chinese"] = 1;
    ServerSelectAndConnectSystem::OnSetCustomMyLanguageServerList(list);
    data->serverInfoContainer->ServerList = list;
    EXPECT_EQ(Numbers(ServerSelectAndConnectSystem::GetVisibleServerList()), expected) << NameOf(language);
  }
}

TEST_F(ServerListTest, KnowsWhereThePlayerWas) {
  data->serverInfoContainer->ServerList = {{.ServerNo = 7, .IsTestServer = true}, {.ServerNo = 2}, {.ServerNo = 3}};
  EXPECT_EQ(Numbers(ServerSelectAndConnectSystem::GetVisibleServerList()), "2 3 ");
  EXPECT_EQ(ServerSelectAndConnectSystem::GetLastConnectServerDataOrDefault(), nullptr);
  EXPECT_EQ(ServerSelectAndConnectSystem::GetUseServerLastDataOrDefault(), nullptr);
  EXPECT_EQ(ServerSelectAndConnectSystem::GetLastNumberServerDataFromVisibleList()->ServerNo, 3);
  GetData::UserInfo().LastConnectServerNo = 3;
  EXPECT_EQ(ServerSelectAndConnectSystem::GetLastConnectServerDataOrDefault()->ServerNo, 3);
  for (const bool isNew : {true, false}) {  // the player's other devices want to know, too
    ServerSelectAndConnectSystem::OnSetLastConnectServer(2);
    EXPECT_EQ(std::exchange(data->SaveLoadContainerUseData->IsNeedServerUserInfoDataSave, false), isNew);
  }
  GetData::UserInfo().LastConnectServerNo = 3;
  EXPECT_EQ(ServerSelectAndConnectSystem::GetLastConnectServerNo(), 2);

  data->ServerWhiteListContainerUse->PlayfabIdList = {"", PlayfabId()};
  EXPECT_EQ(Numbers(ServerSelectAndConnectSystem::GetVisibleServerList()), "7 2 3 ");
}

TEST_F(ServerListTest, LeadsNobodyAwayFromTheOwnGame) {
  std::vector<ServerRowData> list = {{.ServerNo = 1, .LanguageList = {"Japanese"}}, {.ServerNo = 2}};
  UserInfoRecordSystem::OnSetPlayServer(1);
  ServerSelectAndConnectSystem::OnSetLastConnectServer(1);
  ServerSelectAndConnectSystem::OnSetCustomMyLanguageServerList(list);
  data->serverInfoContainer->ServerList = list;
  ASSERT_NE(ServerSelectUI::FindProposal(), nullptr);
  EXPECT_EQ(ServerSelectUI::FindProposal()->ServerNo, 1);
  data->serverInfoContainer->ServerList = {{.ServerNo = 2}};
  EXPECT_EQ(ServerSelectUI::FindProposal(), nullptr);
}

}  // namespace
}  // namespace Tovalen
