#include "GameFixture.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/InventoryRecords.h"
#include "data/records/PlayerData.h"
#include "data/records/UserInfoData.h"
#include "data/tables/SettingSTO.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/ScreenScript.h"
#include "engine/ui/Widgets.h"
#include "save/ClientSave.h"
#include "save/SaveLoadManager.h"
#include "server/user/Nickname.h"
#include "services/Call.h"
#include "services/PlayerService.h"
#include "services/Services.h"
#include "services/local/LocalServices.h"
#include "shell/NicknameChangeUI.h"

namespace Tovalen {
namespace {

class NicknameTest : public GameFixture {
 protected:
  NicknameTest() {
    Start();
    StartPlaying();
  }
  void Rename(const std::string& name) {
    if (IsShown("NoticePopupUI")) TapOn("NoticePopupUI/Accept_Button");  // the last name is set
    Run(0.5);
    if (!NicknameChangeUIMgr.IsOpen()) NicknameChangeUIMgr->OnOpenUI();
    NicknameChangeUIMgr->ObjectOf(NicknameChangeUIManager::GetObjectEnum::Get_Input_Text)
        .Get<InputField>()
        ->SetText(name);
    TapOn("NicknameChangeUI/Enter_Button");
    Run(1);
  }
  // With an account, on a device that perhaps never saw it.
  void Play() {
    Online().ChooseAccount = [](std::string_view, const auto& end) { end("gil@mail.com"); };
    const auto isIn = [&] {
      for (const char* button : {"LoginUI/Google_Login_Button", "ServerSelectUI/Button_Start",
                                 "ChoicePopupUI/Accept_Button", "NicknameChangeUI/Enter_Button"}) {
        if (Object* found = FindOnScreen(button)) Tap(*found);
      }
      return IsShown("TopInfoUI") && !IsShown("BlackWallUI");
    };
    ASSERT_TRUE(RunUntil(isIn)) << VisibleTree();
  }
  Outcome outcome;
  static ObscuredLong& Diamonds() { return GetData::PlayerInventoryData().ItemInventoryDic["Item_Diamond"].Amount; }
};

TEST_F(NicknameTest, TellsWhichNamesCannotBeTaken) {
  const std::string refused = "Lang_String_Filter_Pass_Failed", length = "Lang_Nickname_Change_UI_Notice_Start_Scene";
  const std::pair<std::string, std::string> cases[] = {
      {"ab", ""},
      {"a!!b", ""},
      {"a!!!b", refused},
      {"...", refused},
      {"a b", refused},
      {"a\u3000b", refused},
      {"미라", ""},
      {"히히히", ""},
      {"a\U0001F60Ab", ""},
      {"a\U0001F60A\U0001F60A", refused},
      {"Nguyễn", ""},
      {"Đường", ""},
      {"Жук", refused},
      {"TovalenTeam", refused},
      {"a", length},
      {"가나다라마바사아자차카타파하가나", ""},
      {"abcdefghijklmnopq", length},
      {" ", "Lang_Nickname_Change_UI_Alert_Empty"},
      {GetData::UserInfo().DisplayNickname, "Lang_Nickname_Change_UI_Alert_Same"},
  };
  for (const auto& [name, fault] : cases) EXPECT_EQ(NicknameSystem::FindFault(name), fault) << name;
  EXPECT_TRUE(StringFilterSystem::IsMessagePassTrue("Good evening, Tovalen!"));
  EXPECT_FALSE(StringFilterSystem::IsMessagePassTrue("Oh SHIT"));
}

TEST_F(NicknameTest, TheFirstChangeIsFreeAndOnlyWhatTheServersTakeIsPaid) {
  const int64_t price = SettingSTO::GetInstance().NickanmeChangeNeedAmount;
  Diamonds() = price - 1;
  Rename("Mira");
  EXPECT_EQ(TextAt("TopInfoUI/Set_Nickname"), "Mira");
  EXPECT_EQ(Diamonds(), price - 1);
  Rename("Mirandel");
  EXPECT_EQ(GetData::UserInfo().DisplayNickname, "Mira");  // too poor

  Diamonds() = 2 * price;
  NicknameChangeUIMgr->OnCloseUI();
  const Fault faults[] = {{.Error = ServiceError::NameNotAvailable}, {.Error = 1123}, {.IsLost = true}};
  for (Fault fault : faults) {
    fault.Call = "UpdateUserTitleDisplayName";
    Online().Faults = {fault};
    Rename("Mirandel");
    Run(70);
    EXPECT_EQ(GetData::UserInfo().DisplayNickname, "Mira");
    EXPECT_EQ(Diamonds(), 2 * price);
    EXPECT_TRUE(IsShown("NicknameChangeUI"));
  }
  Rename("Mir\u200Ba");  // a sign that can't be seen
  EXPECT_EQ(TextAt("FlowNoticeUI/Set_Notice"), GetWord::Key("Lang_String_Filter_Pass_Failed"));
  EXPECT_TRUE(InputField::Focused()) << "another name needs a click first";
  Online().Faults = {{.Call = "UpdateUserTitleDisplayName", .IsRepeated = true}};
  Rename("Mirandel");
  EXPECT_EQ(GetData::UserInfo().DisplayNickname, "Mirandel");
  EXPECT_EQ(Diamonds(), price);
  EXPECT_FALSE(IsShown("NicknameChangeUI"));
}

TEST_F(NicknameTest, WhoPressesReturnTwiceIsRefusedNothing) {
  NicknameChangeUIMgr->OnOpenUI();
  ScreenInput::Get().TypeText("Mira");
  ScreenInput::Get().SubmitTyped();
  ASSERT_TRUE(RunUntil([this] { return IsShown("NoticePopupUI"); }));  // it is set, and the window still closes
  ScreenInput::Get().SubmitTyped();
  Run(0.1);
  EXPECT_FALSE(IsShown("FlowNoticeUI")) << TextAt("FlowNoticeUI/Set_Notice");
}

// Killed before the servers' answer came, at once after it, or later; and whoever plays on.
TEST_F(NicknameTest, ANameIsPaidOnceWhateverBreaksOff) {
  IsLoginAsked = true;
  Forget();
  Play();
  Rename("Mira");
  const int64_t price = SettingSTO::GetInstance().NickanmeChangeNeedAmount;
  int64_t left = 10 * price;
  Diamonds() = left;
  for (const char* next : {"", "tablet", "phone"}) {
    for (const double seconds : {0.0, 0.2, 1.5}) {
      SCOPED_TRACE(testing::Message() << next << ", " << seconds);
      SaveLoadManager::GetInstance().SaveEverywhere();
      Run(2);
      const std::string name = "Mirandel" + std::to_string(left / price);
      const auto asked = [&] { return std::ranges::count(Online().CallLog, "UpdateUserTitleDisplayName " + name) > 0; };
      ServerNicknameChangeSystem::OnSet(name, outcome);
      ASSERT_TRUE(RunUntil(asked));
      Run(seconds);
      left -= price;
      Device = next;
      for (int start = 0; start < 2; ++start) {
        Kill();
        Play();
        Run(2);
        EXPECT_EQ(GetData::UserInfo().DisplayNickname, name);
        EXPECT_EQ(Diamonds(), left);
      }
    }
  }
}

TEST_F(NicknameTest, ANameThatTheOperatorsGaveCostsNothing) {
  Rename("Mira");
  Diamonds() = 10 * SettingSTO::GetInstance().NickanmeChangeNeedAmount;
  const int64_t before = Diamonds();
  SaveLoadManager::GetInstance().ClientSaveSys->OnPlayerDataSave();
  Services::Get().Player.UpdateUserTitleDisplayName("Traveller");
  Run(1);
  Kill();
  StartPlaying();
  EXPECT_EQ(GetData::UserInfo().DisplayNickname, "Traveller");
  EXPECT_EQ(Diamonds(), before);
}

TEST_F(NicknameTest, WhoTakesAnEarlierNameAgainPaysAgain) {
  const int64_t price = SettingSTO::GetInstance().NickanmeChangeNeedAmount;
  Rename("Mira");
  Diamonds() = 3 * price;
  for (const char* name : {"Nell", "Mira", "Nell"}) Rename(name);
  EXPECT_EQ(GetData::UserInfo().DisplayNickname, "Nell");
  EXPECT_EQ(Diamonds(), 0);
}

}  // namespace
}  // namespace Tovalen
