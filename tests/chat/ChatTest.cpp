#include "GameFixture.h"
#include "chat/Chat.h"
#include "chat/ui/ChatUI.h"
#include "common/ui/UIManager.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/UserInfoData.h"
#include "engine/AsWritten.h"
#include "engine/loop/DeviceClock.h"
#include "engine/ui/ScreenScript.h"
#include "engine/ui/Widgets.h"
#include "item/ItemInventory.h"
#include "ranking/RankingManager.h"
#include "services/ChatService.h"
#include "services/Services.h"
#include "services/local/LocalServices.h"
#include "shell/MenuScreens.h"

namespace Tovalen {
namespace {

class ChatTest : public GameFixture {
 protected:
  ChatTest() {
    Device = "Gil";
    Start();
    StartPlaying();
    Run(1);
  }

  static TheBackEndChatSystem& Chat() { return *TheBackEndManager::GetInstance().ChatSys; }
  static InputField& Input() { return *FindOnScreen("ChatUI/Get_Message_Input")->Get<InputField>(); }

  void Open() {
    ChatUIMgr->OnOpenUI();
    Run(1);
  }
  void Say(std::string_view text) {
    Input().SetText(text);
    Input().Submit();
    Run(1);
  }
  void PlayAs(const std::string& device) {
    Device = device;
    Restart();
    StartPlaying();
    Open();
  }
  static const ChatRowData* Find(std::string_view message) {
    const auto found = std::ranges::find(Chat().Rows(), message, &ChatRowData::Message);
    return found == Chat().Rows().end() ? nullptr : &*found;
  }
  std::string Notice() { return TextAt("FlowNoticeUI/Set_Notice"); }
};

TEST_F(ChatTest, TwoPlayersTalkAndBlockEachOtherEachAsHimself) {
  Open();
  const std::string gil = GetData::UserInfo().PlayfabId, name = GetData::UserInfo().DisplayNickname;
  GetData::UserInfo().DisplayNickname = "Somebody else";  // what a changed game would write
  Say("<size=900%>Hello</size>");
  ASSERT_TRUE(Find("<size=900%>Hello</size>"));
  EXPECT_EQ(Find("<size=900%>Hello</size>")->Nickname, name);

  PlayAs("Noor");
  const ChatRowData* hello = Find("<size=900%>Hello</size>");
  ASSERT_TRUE(hello);
  EXPECT_EQ(hello->ChatID, gil);
  EXPECT_EQ(hello->Nickname, name);
  ServerChatBanSystem::OnSetBan(gil, name);
  Chat().OnHide(gil);
  EXPECT_FALSE(Find("<size=900%>Hello</size>"));
  Say("Good night");

  PlayAs("Gil");
  EXPECT_TRUE(Find("Good night"));
  PlayAs("Noor");
  EXPECT_FALSE(Find("<size=900%>Hello</size>")) << "for good";
  TapOn("ChatUI/Button_Unban_Window");
  EXPECT_EQ(TextAt("ChatUI/Slot_Content_Ban_List/Set_Nickname"), AsWritten(name));
  TapOn("ChatUI/Slot_Content_Ban_List/Button_Unban");
  EXPECT_TRUE(ServerChatBanSystem::GetBanList().empty());
}

TEST_F(ChatTest, WhoComesReadsNothingTwice) {
  DeviceClock::Get().Shift(TimeSpan::FromHours(8));  // some talks have come again by then
  Open();
  std::set<std::string> said;
  for (const ChatRowData& row : Chat().Rows()) EXPECT_TRUE(said.insert(row.Message).second) << row.Message;
  EXPECT_GT(said.size(), 20);
}

TEST_F(ChatTest, NamesTellTheRankOfTheFirstThousand) {
  Open();
  const auto page = []() -> auto& {
    return RankingContainerRecordSystem::GetRankingServerDataOrNew(LeaderboardEnum::Stage).RankingList;
  };
  page() = {{.PlayFabId = GetData::UserInfo().PlayfabId}};
  for (const auto& [rank, isTold] :
       std::initializer_list<std::pair<int, bool>>{{1, true}, {1000, true}, {1001, false}}) {
    page().front().Rank = rank;
    const std::string message = "I am " + std::to_string(rank);
    Say(message);
    ASSERT_TRUE(Find(message));
    const std::string slot = "ChatUI/ChatSlotUI[" + std::to_string(Chat().Rows().size() - 1) + "]/Set_My_Nickname";
    EXPECT_EQ(TextAt(slot).find("[Rank " + std::to_string(rank) + "]") != std::string::npos, isTold) << TextAt(slot);
    Run(3);
  }
}

TEST_F(ChatTest, WhatIsRefusedIsGivenBack) {
  struct Case {
    std::string Typed, Notice;
    Fault Failure = {};
  };
  const std::string wide = "\U0001F525";  // counts as two letters
  std::string longest, tooLong = "a";
  for (int i = 0; i < 60; ++i) longest += wide;
  tooLong += longest;
  Open();
  for (const Case& one : std::initializer_list<Case>{
           {tooLong, "Lang_Chat_UI_Too_Long"},
           {"/code GoodNight", "Lang_Playfab_Coupon_System_Use_Success"},
           {"/hello", "Lang_Help_Chat_3"},
           {"nothing\u200Bseen", "Lang_String_Filter_Pass_Failed"},
           {"Hello", "Lang_Default_Server_Error", {.Call = "SendChat", .Error = 1123}},
       }) {
    SCOPED_TRACE(one.Typed);
    if (!one.Failure.Call.empty()) Online().Faults.push_back(one.Failure);
    Say(one.Typed);
    EXPECT_EQ(Notice(), GetWord::Key(one.Notice));
    EXPECT_EQ(Input().GetText(), one.Typed);
    EXPECT_FALSE(Find(one.Typed));
    Run(3);
  }
  const std::string me = GetData::UserInfo().PlayfabId;
  Online().Publish(R"({"Documents": {"ChatBan": {")" + me + R"(": {"End": "2100-01-01"}}}})");
  Say("Hello");
  EXPECT_EQ(Notice(), GetWord::Key("Lang_Chat_UI_Banned"));
  Online().Publish(R"({"Documents": {"ChatBan": {")" + me + R"(": null}}})");
  Run(3);
  Say(longest);
  EXPECT_TRUE(Find(longest));
  EXPECT_EQ(Input().GetText(), "");
  Say("and more");
  EXPECT_EQ(Notice(), GetWord::Key("Lang_Main_Chat_System_Wait"));
  Run(3);
  Say("and more");
  EXPECT_TRUE(Find("and more"));
}

TEST_F(ChatTest, ItClosesWhenNobodyAnswersAndOpensTheNextTime) {
  for (const char* call : {"GetUserData", "UpdateUserData", "SignInToChat", "JoinChat"}) {
    for (const bool isLost : {false, true}) {
      SCOPED_TRACE(std::string(call) + (isLost ? " is lost" : " fails"));
      Forget();
      StartPlaying();
      Online().Faults = {{.Call = call, .Use = 0, .Error = isLost ? 0 : 1123, .IsLost = isLost}};
      ChatUIMgr->OnOpenUI();
      EXPECT_FALSE(IsShown("MainIconUI"));
      EXPECT_TRUE(RunUntil([] { return !ChatUIMgr.IsOpen(); }, 16));
      EXPECT_EQ(Notice(), GetWord::Key("Lang_Default_Server_Error"));
      EXPECT_TRUE(IsShown("MainIconUI"));
      Online().Faults.clear();
      Open();
      EXPECT_TRUE(Chat().IsConnected());
    }
  }
  Services::Get().Chat.Leave();  // the connection is lost
  Run(1);
  EXPECT_TRUE(Chat().IsConnected());
  Say("Still there?");
  EXPECT_TRUE(Find("Still there?"));
}

TEST_F(ChatTest, WhatSteersTheFightComesBackAsTheBattleWantsIt) {
  ChatUIMgr->OnOpenUI();
  ChatUIMgr->OnCloseUI();  // while it joins
  Run(5);
  for (const char* screen : {"MainIconUI", "GlobalMenuUI", "ActiveSkillUI", "JoystickUI"}) {
    EXPECT_TRUE(IsShown(screen)) << screen;
  }
  Open();
  MainIconUIMgr->OnCloseUI();  // a boss comes
  ChatUIMgr->OnCloseUI();
  EXPECT_FALSE(IsShown("MainIconUI"));
  EXPECT_TRUE(IsShown("GlobalMenuUI"));
  Open();
  MainIconUIMgr->OnOpenUI();  // and goes
  EXPECT_FALSE(IsShown("MainIconUI"));
  ChatUIMgr->OnCloseUI();
  EXPECT_TRUE(IsShown("MainIconUI"));
}

TEST_F(ChatTest, ALongTalkKeepsItsLatestMessages) {
  Open();
  for (int i = 0; i < 80; ++i) {
    Say("still here " + std::to_string(i));
    Run(2.1);
  }
  EXPECT_LE(Chat().Rows().size(), 100u);
  EXPECT_TRUE(Find("still here 79"));
  EXPECT_FALSE(Find("still here 0"));
}

}  // namespace
}  // namespace Tovalen
