#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "common/open/OpenInfo.h"
#include "common/open/OpenNoticeUI.h"
#include "common/ui/Alert.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "common/ui/WhenFree.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/tables/ContentSTO.h"
#include "data/tables/EditTable.h"
#include "data/tables/EventSTO.h"
#include "data/tables/HelpSTO.h"
#include "data/tables/MainMenuSTO.h"
#include "engine/Assets.h"
#include "engine/loop/FrameLoop.h"
#include "engine/ui/ScreenScript.h"
#include "engine/ui/Widgets.h"
#include "event/ui/EventPage.h"
#include "progress/MenuEntries.h"
#include "push/Push.h"
#include "save/AppSystem.h"
#include "services/local/LocalServices.h"
#include "shell/PowerSaveModeUI.h"

namespace Tovalen {
namespace {

class MenuTest : public GameFixture {
 protected:
  MenuTest() {
    Start();
    StartPlaying();
    Run(1);
  }

  std::string NoticeAfter(std::string_view button) {
    TapOn(button);
    return TextAt("FlowNoticeUI/Set_Notice");
  }
  static void PressBack() { UIManager::GetInstance().AndroidBackButtonCloseSys->OnUseStack(); }
  static ObscuredInt& ClassLevel() { return GetData::PlayerContentData().ClassChallengeLevel; }
};

TEST_F(MenuTest, EntriesSayWhatOpensThem) {
  EXPECT_EQ(NoticeAfter("MainIconUI/Chat_Button/Button_Go"), "Opens at class 2: Battle → Class challenge");
  ClassLevel() = 3;
  Run(1);
  EXPECT_FALSE(IsShown("MainIconUI/Menu_Button/Get_Lock"));

  EditTable<MainMenuSTO> menu;
  MainMenuInfo coming = menu->MainMenuInfoDic.at("Event_Inventory");
  coming.Screen = "StillToComeUI";
  coming.Is_Hidden_By_Default = true;
  menu->MainMenuInfoDic["Coming"] = coming;
  Run(1);
  EXPECT_FALSE(IsShown("MainIconUI/Coming"));
  MenuEntrySystem::ShowWhile("Coming", [] { return true; });
  Run(1);
  EXPECT_TRUE(IsShown("MainIconUI/Coming/Get_Lock"));
  EXPECT_EQ(NoticeAfter("MainIconUI/Coming/Button_Go"), "Still on its way. Check back soon!");
}

TEST_F(MenuTest, ChimesKeepStillWithTheVoices) {
  const Button& gear = *FindOnScreen("GlobalMenuUI/EquipmentUI_Button/Button_Go")->Get<Button>();
  EXPECT_EQ(gear.Sound, "Sound_Ui_07");
  GetDataRealTime.IsUseVoice = false;
  Run(1);
  EXPECT_EQ(gear.Sound, "");  // the click of all buttons
}

// A layout without its class, or an event without its page, would only be missing from the list that leads there.
TEST_F(MenuTest, WhatTablesLeadToIsThere) {
  const auto expectScreen = [](const std::string& key, const std::string& screen) {
    const bool hasLayout = std::filesystem::exists(AssetPath("screens/" + screen + ".xml"));
    const AnyScreen* found = AnyScreen::Of(screen);
    EXPECT_TRUE(!hasLayout || found) << key << ": no class has the layout " << screen;
    EXPECT_TRUE(!found || found->CanOpen()) << key << ": OnOpenUI of " << screen << " asks for more than a table says";
  };
  for (const auto& [key, entry] : MainMenuSTO::GetInstance().MainMenuInfoDic) expectScreen(key, entry.Screen);
  for (const auto& [key, place] : ContentSTO::GetInstance().InfoDic) expectScreen(key, place.Screen);
  for (const auto& [key, event] : EventSTO::GetInstance().InfoDic) {
    EXPECT_TRUE(!event.Is_Show_Inventory || EventPage::Of(event.Event_Type)) << key << ": no page is made for its kind";
  }
}

TEST_F(MenuTest, OneWindowIsOpenAtATime) {
  TapOn("MainIconUI/Menu_Button/Button_Go");
  TapOn("MenuUI/Game_Setting/Button_Go");
  EXPECT_TRUE(IsShown("GameSettingUI"));
  PressBack();  // to where it was opened
  EXPECT_FALSE(IsShown("GameSettingUI"));
  EXPECT_TRUE(IsShown("MenuUI"));
  TapOn("MenuUI/Game_Setting/Button_Go");
  TapOn("TopInfoUI/Player_Info_Button");
  EXPECT_FALSE(IsShown("GameSettingUI"));
  EXPECT_FALSE(IsShown("MenuUI"));
  EXPECT_TRUE(IsShown("PlayerInfoUI"));
  TapOn("TopInfoUI/Player_Info_Button");  // the same button closes it
  EXPECT_FALSE(IsShown("PlayerInfoUI"));
  TapOn("MainIconUI/Menu_Button/Button_Go");
  PressBack();
  EXPECT_FALSE(IsShown("MenuUI"));
  TapOn("MainIconUI/Menu_Button/Button_Go");
  TapOn("MenuUI/Class_Challenge/Button_Go");
  TapOn("ClassChallengeSectionUI/Button_Challenge");  // a fight hides behind nothing
  EXPECT_TRUE(IsShown("MenuUI"));  // until all is black: the field it leaves doesn't flash up
  Run(0.55);
  EXPECT_FALSE(IsShown("MenuUI"));
}

TEST_F(MenuTest, ADoubleClickOnAMainButtonIsOnePress) {
  for (const auto& [button, window] : {std::pair("GlobalMenuUI/AbilityUI_Button/Button_Go", "AbilityInventoryUI"),
                                       std::pair("TopInfoUI/Player_Info_Button", "PlayerInfoUI")}) {
    for (const bool isOpen : {true, false}) {
      DoubleTapOn(button);
      EXPECT_EQ(IsShown(window), isOpen) << window;
    }
  }
}

TEST_F(MenuTest, ThePlusBesideTheDiamondsLeadsToMore) {
  for (int press = 0; press < 2; ++press) {
    TapOn("GoodsUI/Button_Shop");
    EXPECT_TRUE(IsShown("ShopInventoryUI/Slot_Content_Item"));
  }
}

TEST_F(MenuTest, TheLanguageChangesOnAllScreensAtOnce) {
  const std::vector<std::string> texts = {"GlobalMenuUI/Shop_Button/Set_Name", "StageInfoUI/Set_Stage_Name",
                                          "GameSettingUI/Set_Lang_Game_Setting_UI_Title"};
  UIManager::GetInstance().Open("GameSettingUI");
  std::vector<std::string> before;
  for (const std::string& text : texts) before.push_back(TextAt(text));
  TapOn("GameSettingUI/Button_Language");
  Run(0.5);
  TapOn("LanguageUI/LanguageSlotUI[5]/Button_Lang");
  EXPECT_EQ(GetDataRealTime.LanguageUse, SystemLanguage::Vietnamese);
  for (size_t i = 0; i < texts.size(); ++i) EXPECT_NE(TextAt(texts[i]), before[i]) << texts[i];
  EXPECT_EQ(TextAt("GlobalMenuUI/Shop_Button/Set_Name"), "Cửa hàng");
}

TEST_F(MenuTest, SettingsStayOnTheDevice) {
  UIManager::GetInstance().Open("GameSettingUI");
  TapOn("GameSettingUI/Button_Screen_Damage");
  EXPECT_FALSE(IsShown("GameSettingUI/Get_Screen_Damage"));
  TapOn("GameSettingUI/Reminder_Tab");
  TapOn("GameSettingUI/Button_Push_DND");
  for (int i = 0; i < 2; ++i) TapOn("GameSettingUI/Button_DND_Start_Up");
  EXPECT_EQ(TextAt("GameSettingUI/Set_DND_Start"), "01:00");
  Restart();
  StartPlaying();
  EXPECT_FALSE(GetDataRealTime.IsShowDamage);
  EXPECT_TRUE(GetDataRealTime.IsShowEffect);
  const PushDND quiet = SystemManager::GetInstance().PlayerPrefsSys->GetPushDND();
  EXPECT_TRUE(quiet.IsDND);
  EXPECT_EQ(quiet.StartHour, 1);
}

TEST_F(MenuTest, ADeviceThatRefusesRemindersOpensItsSettings) {
  PushRemoteSystem::OnPushDisagree();
  Kill();
  Online().Faults = {{.Call = "RequestPermission", .Use = 0, .Error = ServiceError::ServiceUnavailable}};
  StartPlaying();
  const auto isOn = [&] { return IsShown("GameSettingUI/Get_Push_Agree"); };
  UIManager::GetInstance().Open("GameSettingUI");
  TapOn("GameSettingUI/Reminder_Tab");
  TapOn("GameSettingUI/Button_Push_Agree");
  Run(1);
  EXPECT_FALSE(isOn());
  TapOn("ChoicePopupUI/Accept_Button");
  Run(1);
  EXPECT_EQ(Online().CallLog.back(), "OpenSettings");
  EXPECT_TRUE(isOn());
}

TEST_F(MenuTest, OnlyTheSliderEndsPowerSaving) {
  PowerSaveModeUIMgr->OnOpenUI();
  Run(2.5);
  EXPECT_EQ(TextAt("PowerSaveModeUI/Set_Timer"), "00:00:02");
  PressBack();
  EXPECT_TRUE(GetDataRealTime.IsPowerSaveMode);
  Slider& slider = *FindOnScreen("PowerSaveModeUI/Get_Slider")->Get<Slider>();
  slider.SetValue(0.9f);
  EXPECT_TRUE(GetDataRealTime.IsPowerSaveMode);
  slider.SetValue(1);
  EXPECT_FALSE(GetDataRealTime.IsPowerSaveMode);
  EXPECT_FALSE(IsShown("PowerSaveModeUI"));
}

TEST_F(MenuTest, WhereNoGameMayEndItselfThePlayerIsAskedToCloseIt) {
  GetDataRealTime.CurrentMarket = BuildMarketEnum::AppStore;
  AppSystem::OnGameQuit();
  Run(1);
  EXPECT_TRUE(IsShown("AppleShutdownUI"));
  EXPECT_FALSE(FrameLoop::Get().IsQuitRequested());
}

TEST_F(MenuTest, WhatOpensIsToldTogetherOnceTheFieldIsInView) {
  ClassLevel() = 11;  // the last artifacts, the campaign
  UIManager::GetInstance().Open("GameSettingUI");
  OpenClassLevelCheckSystem::OnCheckStart();
  Run(5);
  EXPECT_FALSE(IsShown("OpenNoticeUI"));
  PressBack();
  WhenFree::GetInstance().IsReading = true;  // advice after a defeat, which would cover it
  Run(2);
  EXPECT_FALSE(IsShown("OpenNoticeUI"));
  WhenFree::GetInstance().IsReading = false;
  Run(1);
  EXPECT_TRUE(IsShown("OpenNoticeUI"));
  EXPECT_EQ(TextAt("OpenNoticeUI/Set_Notice"), "Starlit artifacts · Campaign");
  UIManager::GetInstance().Open("GameSettingUI");  // before it was read
  Run(1);
  PressBack();
  Run(1);
  EXPECT_TRUE(IsShown("OpenNoticeUI"));
  EXPECT_EQ(TextAt("OpenNoticeUI/Set_Notice"), "Starlit artifacts · Campaign");
  Run(2);
  UIManager::GetInstance().Open("GameSettingUI");  // long enough to have read it
  Run(1);
  PressBack();
  Run(1);
  EXPECT_FALSE(IsShown("OpenNoticeUI"));
  UIManager::GetInstance().Open("GameSettingUI");
  OpenClassLevelCheckSystem::OnCheckStart();
  Run(200);  // busy until it is no news any more
  PressBack();
  Run(1);
  EXPECT_FALSE(IsShown("OpenNoticeUI"));
  UIManager::GetInstance().Open("GameSettingUI");
  for (const char* name : {"Earlier", "Later"}) {
    OpenNoticeUIMgr->OnOpenUI(std::string(name));
    Run(100);
  }
  PressBack();
  Run(1);
  EXPECT_EQ(TextAt("OpenNoticeUI/Set_Notice"), "Later");
}

TEST_F(MenuTest, HelpTellsTrueChancesAndHours) {
  Alert::Help::Key(HelpKeyEnum::Help_Rate_Dragon_Egg_Fire);
  EXPECT_EQ(TextAt("HelpPopupUI/HelpPopupSlotUI[0]/Set_Rate_Value"), "85%");
  EXPECT_TRUE(IsShown("HelpPopupUI/HelpPopupSlotUI[2]"));
  Alert::Help::Key(HelpKeyEnum::Help_Arena);
  EXPECT_FALSE(IsShown("HelpPopupUI/HelpPopupSlotUI[2]"));
  for (const auto& [key, value] : NamesOf<HelpKeyEnum>()) {
    Alert::Help::Key(key);
    EXPECT_FALSE(TextAt("HelpPopupUI/Set_Title").empty()) << key;
    for (int row = 0; IsShown("HelpPopupUI/HelpPopupSlotUI[" + std::to_string(row) + "]/Get_Icon_Layer"); ++row) {
      const std::string text = TextAt("HelpPopupUI/HelpPopupSlotUI[" + std::to_string(row) + "]/Set_Description");
      EXPECT_EQ(text.find('{'), text.npos) << text;
    }
  }
}

}  // namespace
}  // namespace Tovalen
