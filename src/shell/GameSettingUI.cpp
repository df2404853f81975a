#include "account/ui/AccountUI.h"
#include "common/GetDataRealTime.h"
#include "common/device/GameSettingScreen.h"
#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "common/sound/SoundManager.h"
#include "common/ui/Alert.h"
#include "common/ui/Screen.h"
#include "common/words/GetWord.h"
#include "common/words/LanguageSystem.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/ServerRecords.h"
#include "data/records/UserInfoData.h"
#include "data/tables/SettingSTO.h"
#include "engine/OpenUrl.h"
#include "engine/loop/Routine.h"
#include "engine/ui/Tabs.h"
#include "engine/ui/Widgets.h"
#include "push/Push.h"
#include "save/AppSystem.h"
#include "server/Coupon.h"
#include "server/ServerList.h"
#include "shell/LanguageUI.h"
#include "shell/NewsPopupUI.h"
#include "shell/PrivacyUI.h"

namespace Tovalen {
namespace {

// What the player sets: language, sound, what is shown, reminders; and the ways to news, help and the account.
class GameSettingUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Close_Button, Button_Language, Button_Screen_Damage, Button_Screen_Item_Drop,
          Button_Screen_Effect, Button_Screen_Voice, Button_Push_Agree, Button_Push_DND, Button_DND_Start_Down,
          Button_DND_Start_Up, Button_DND_End_Down, Button_DND_End_Up, Button_Use_Coupon, Button_News, Button_CS,
          Button_Term, Button_Privacy, Button_Community, Button_Review, Button_More, Button_Device_Change,
          Button_Account, Button_Server_Save)
  WIDGETS(TextEnum, Set_Language, Set_BGM, Set_SFX, Set_DND_Start, Set_DND_End, Set_Account, Set_App_Version,
          Set_Addressable_Version, Set_Server_Name)
  WIDGETS(GetObjectEnum, Get_BGM_Slider, Get_SFX_Slider, Get_Screen_Damage, Get_Screen_Item_Drop, Get_Screen_Effect,
          Get_Screen_Voice, Get_Seen_Damage, Get_Seen_Item_Drop, Get_Seen_Effect, Get_Seen_Voice, Get_Push_Agree,
          Get_Push_DND, Get_DND_Layer, Get_Coupon_Panel, Get_Input_Text, Get_Tabs)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI();

  void OnFocus(bool isFocused) override;

 private:
  void OnRefreshUI();
  void OnRefreshVolumes();
  void OnRefreshQuietHours();
  void OnSwitch(bool RealTimeState::*setting);
  void OnPushAgreeButtonClick();
  Routine AskForReminders();
  void OnPushDNDButtonClick();
  void OnMoveDND(int startHours, int endHours);
  void OnLanguageButtonClick();

  Routine asking;
};

Screen<GameSettingUIManager> GameSettingUIMgr{"GameSettingUI"};

using ButtonEnum = GameSettingUIManager::ButtonEnum;
using GetObjectEnum = GameSettingUIManager::GetObjectEnum;
using TextEnum = GameSettingUIManager::TextEnum;

struct Switch {
  ButtonEnum Button;
  GetObjectEnum Mark, Seen;  // the tick, and what is missing on the picture while it is off
  bool RealTimeState::*Setting;
};

constexpr Switch Switches[] = {
    {ButtonEnum::Button_Screen_Damage, GetObjectEnum::Get_Screen_Damage, GetObjectEnum::Get_Seen_Damage,
     &RealTimeState::IsShowDamage},
    {ButtonEnum::Button_Screen_Item_Drop, GetObjectEnum::Get_Screen_Item_Drop, GetObjectEnum::Get_Seen_Item_Drop,
     &RealTimeState::IsItemDropMode},
    {ButtonEnum::Button_Screen_Effect, GetObjectEnum::Get_Screen_Effect, GetObjectEnum::Get_Seen_Effect,
     &RealTimeState::IsShowEffect},
    {ButtonEnum::Button_Screen_Voice, GetObjectEnum::Get_Screen_Voice, GetObjectEnum::Get_Seen_Voice,
     &RealTimeState::IsUseVoice},
};

struct Volume {
  GetObjectEnum Slider;
  TextEnum Number;
  AudioMixerEnum Group;
};

constexpr Volume Volumes[] = {
    {GetObjectEnum::Get_BGM_Slider, TextEnum::Set_BGM, AudioMixerEnum::BGMVolume},
    {GetObjectEnum::Get_SFX_Slider, TextEnum::Set_SFX, AudioMixerEnum::SFXVolume},
};

bool IsAppStore() {
  return GetDataRealTime.CurrentMarket == BuildMarketEnum::AppStore;
}

// The addresses differ by language, so they are texts.
void OpenLink(std::string_view key) {
  OpenUrl(GetWord::Key(key));
}

std::string Hour(int hour) {
  return FormatNumber(hour, "00") + ":00";
}

PlayerPrefsSystem& Device() {
  return *SystemManager::GetInstance().PlayerPrefsSys;
}

void Ask(std::string_view text, std::string_view acceptKey, const Action& accept,
         std::string_view cancelKey = "Lang_Default_UI_Close") {
  Alert::ChoicePopup::Open(GetWord::Key("Lang_Default_Notice"), text, accept, GetWord::Key(acceptKey), {},
                           GetWord::Key(cancelKey));
}

void SetVolume(AudioMixerEnum group, float share) {
  SoundManager::GetInstance().VolumeControlSys->OnSetVolumeFromSlider(group, share);
}

void OnCsButtonClick() {
  Ask(GetWord::Key("Lang_Game_Setting_UI_CS", {GetData::UserInfo().PlayfabId}),
      "Lang_Game_Setting_UI_Button_CS_Go_Button", [] { OpenLink("URL_CS_Mail"); });
}

void OnServerSaveButtonClick() {
  Ask(GetWord::Key("Lang_Game_Setting_UI_Notice_Quit"), "Lang_Game_Setting_UI_Button_Server_Save",
      &AppSystem::OnGameSaveAndQuit, "Lang_Update_Manager_Exit_Stay");
}

void OnDeviceChangeButtonClick() {
  Alert::NoticePopup::OpenBig(GetWord::Key("Lang_Default_Notice"),
                              GetWord::Key("Lang_Game_Setting_UI_Server_Save_Desc"));
}

void GameSettingUIManager::OnInit() {
  const auto bind = [this](ButtonEnum button, const Action& action) { ButtonOf(button).Click.Add(action); };
  bind(ButtonEnum::Close_Button, {this, &GameSettingUIManager::OnCloseUI});
  bind(ButtonEnum::Button_Language, {this, &GameSettingUIManager::OnLanguageButtonClick});
  for (const Switch& row : Switches) {
    bind(row.Button, {this, [this, setting = row.Setting] { OnSwitch(setting); }});
  }
  for (const Volume& row : Volumes) {
    Slider& slider = *ObjectOf(row.Slider).Get<Slider>();
    slider.Changed.Add(this, [this, &slider, group = row.Group] {
      SetVolume(group, slider.Value());
      OnRefreshVolumes();
    });
  }
  bind(ButtonEnum::Button_Push_Agree, {this, &GameSettingUIManager::OnPushAgreeButtonClick});
  bind(ButtonEnum::Button_Push_DND, {this, &GameSettingUIManager::OnPushDNDButtonClick});
  bind(ButtonEnum::Button_DND_Start_Down, {this, [this] { OnMoveDND(-1, 0); }});
  bind(ButtonEnum::Button_DND_Start_Up, {this, [this] { OnMoveDND(1, 0); }});
  bind(ButtonEnum::Button_DND_End_Down, {this, [this] { OnMoveDND(0, -1); }});
  bind(ButtonEnum::Button_DND_End_Up, {this, [this] { OnMoveDND(0, 1); }});

  InputField& coupon = *ObjectOf(GetObjectEnum::Get_Input_Text).Get<InputField>();
  bind(ButtonEnum::Button_Use_Coupon, {this, [&coupon] {
                                         if (GetWord::IsNullOrWhiteSpace(coupon.GetText())) return coupon.Focus();
                                         CouponSystem::OnUseCoupon(coupon.GetText());
                                       }});
  bind(ButtonEnum::Button_News, [] { NewsPopupUIMgr->OnOpenUI(); });
  bind(ButtonEnum::Button_CS, &OnCsButtonClick);
  bind(ButtonEnum::Button_Term, [] { OpenLink("URL_Cs_Term"); });
  bind(ButtonEnum::Button_Privacy, [] { PrivacyUIMgr->OnOpenUI(); });
  bind(ButtonEnum::Button_Community, [] { OpenLink("URL_Setting_Community"); });
  bind(ButtonEnum::Button_Review, [] { OpenLink(IsAppStore() ? "URL_IOS_Market" : "URL_Google_Market"); });
  bind(ButtonEnum::Button_More,
       [] { OpenLink(IsAppStore() ? "URL_Setting_More_Game_Apple" : "URL_Setting_More_Game_Google"); });
  bind(ButtonEnum::Button_Device_Change, &OnDeviceChangeButtonClick);
  bind(ButtonEnum::Button_Account, [] { AccountUIMgr->OnOpenUI(); });
  bind(ButtonEnum::Button_Server_Save, &OnServerSaveButtonClick);
}

void GameSettingUIManager::OnOpenUI() {
  for (const Volume& row : Volumes) {
    ObjectOf(row.Slider)
        .Get<Slider>()
        ->SetValue(SoundManager::GetInstance().VolumeControlSys->OnSyncSliderValue(row.Group));
  }
  OnRefreshVolumes();
  ObjectOf(GetObjectEnum::Get_Tabs).Get<Tabs>()->Choose(0);
  ObjectOf(GetObjectEnum::Get_Coupon_Panel).SetActive(!GetDataRealTime.IsAppleReviewVersion);
  OnRefreshUI();
  ShowScreen({this, &GameSettingUIManager::OnCloseUI});
}

void GameSettingUIManager::OnCloseUI() {
  ObjectOf(GetObjectEnum::Get_Input_Text).Get<InputField>()->SetText("");
  HideScreen({this, &GameSettingUIManager::OnCloseUI});
}

void GameSettingUIManager::OnFocus(bool isFocused) {
  if (isFocused && IsOpen) OnRefreshUI();  // the player may come from the device's own settings
}

void GameSettingUIManager::OnRefreshUI() {
  for (const Switch& row : Switches) {
    ObjectOf(row.Mark).SetActive(GetDataRealTime.*row.Setting);
    ObjectOf(row.Seen).SetActive(GetDataRealTime.*row.Setting);
  }
  const PushDND quiet = Device().GetPushDND();
  ObjectOf(GetObjectEnum::Get_Push_Agree).SetActive(MessagePushPermissionSystem::IsPushFullyEnabled());
  ObjectOf(GetObjectEnum::Get_Push_DND).SetActive(quiet.IsDND);
  ObjectOf(GetObjectEnum::Get_DND_Layer).SetActive(quiet.IsDND);
  TextOf(TextEnum::Set_DND_Start).SetText(Hour(quiet.StartHour));
  TextOf(TextEnum::Set_DND_End).SetText(Hour(quiet.EndHour));
  OnRefreshQuietHours();

  ObjectOf(GetObjectEnum::Get_Input_Text)
      .Get<InputField>()
      ->SetHint(GetWord::Key("Lang_Game_Setting_UI_Coupon_Placeholder"));
  TextOf(TextEnum::Set_Language).SetText(LanguageUIManager::NameOfLanguage(GetDataRealTime.LanguageUse));
  ButtonOf(ButtonEnum::Button_Device_Change).GetObject().SetActive(!GetDataRealTime.IsGuestUser);
  TextOf(TextEnum::Set_Account).SetText(GetData::UserInfo().PlayfabId);
  TextOf(TextEnum::Set_App_Version).SetText("v." TOVALEN_VERSION);
  TextOf(TextEnum::Set_Addressable_Version).SetText(std::to_string(SettingSTO::GetInstance().AddressableVersion));
  const int serverNo = DataManager::GetInstance().UseServerNo;
  TextOf(TextEnum::Set_Server_Name).SetText(LiveText::Of([serverNo] {
    const ServerRowData* server = ServerSelectAndConnectSystem::GetServerDataFromServerList(serverNo);
    return LanguageSystem::GetServerName(serverNo, server ? server->ServerName : Dic<std::string, std::string>());
  }));
}

// The louder the music, the more of the band play.
void GameSettingUIManager::OnRefreshVolumes() {
  constexpr int players = 5;
  for (const Volume& row : Volumes) {
    const int loudness = static_cast<int>(std::lround(ObjectOf(row.Slider).Get<Slider>()->Value() * 100));
    TextOf(row.Number).SetText(std::to_string(loudness));
    if (row.Group != AudioMixerEnum::BGMVolume) continue;
    for (int i = 1; i <= players; ++i) {
      GetObject().Find("Player_" + std::to_string(i))->Find("Lit")->SetActive(loudness * players > (i - 1) * 100);
    }
  }
}

// The night goes from noon to noon, so that it lies in the middle.
void GameSettingUIManager::OnRefreshQuietHours() {
  constexpr int day = 24, noon = 12;
  const PushDND quiet = Device().GetPushDND();
  const int hours = (quiet.EndHour - quiet.StartHour + day) % day;
  for (int i = 0; i < day; ++i) {
    const bool isQuiet = quiet.IsDND && (i + noon - quiet.StartHour + day) % day < hours;
    GetObject().Find("Hour_" + std::to_string(i + 1))->Find("Lit")->SetActive(isQuiet);
  }
}

void GameSettingUIManager::OnSwitch(bool RealTimeState::*setting) {
  const bool isOn = !(GetDataRealTime.*setting);
  if (setting == &RealTimeState::IsUseVoice && !isOn) SoundManager::GetInstance().DialogueVoiceSys->OnVoiceStop();
  GameSettingScreenSystem::OnSetSwitch(setting, isOn);
  OnRefreshUI();
}

void GameSettingUIManager::OnPushAgreeButtonClick() {
  if (!MessagePushPermissionSystem::IsPushFullyEnabled()) {
    if (!asking.IsRunning()) asking = AskForReminders();
    return;
  }
  PushRemoteSystem::OnPushDisagree();
  OnRefreshUI();
}

// The device asks, too. Who refuses there has not agreed, or the next press would ask in vain.
Routine GameSettingUIManager::AskForReminders() {
  const bool hadAgreed = PushRemoteSystem::CheckAgree();
  PushRemoteSystem::OnPushAgree();
  constexpr double tillAnswered = std::numeric_limits<double>::infinity();
  co_await MessagePushPermissionSystem::RequestPushPermissionAndWaitCoroutine(tillAnswered);
  if (MessagePushPermissionSystem::IsPushPermissionGranted()) {
    Alert::FlowNotice::Key("Lang_Game_Setting_UI_Notice_Switch_On_Push_System");
  } else {
    if (!hadAgreed) PushRemoteSystem::OnPushDisagree();
    Ask(GetWord::Key("Lang_Push_Permission_Move_To_Setting_Message"), "Lang_Push_Permission_Move_To_Setting_Button",
        {this, [this] {
           MessagePushPermissionSystem::OnOpenDeviceSettings();
           OnRefreshUI();
         }});
  }
  OnRefreshUI();
}

void GameSettingUIManager::OnPushDNDButtonClick() {
  PushDND quiet = Device().GetPushDND();
  quiet.IsDND = !quiet.IsDND;
  Device().OnSetPushDND(quiet);
  OnRefreshUI();
}

void GameSettingUIManager::OnMoveDND(int startHours, int endHours) {
  constexpr int day = 24;
  PushDND quiet = Device().GetPushDND();
  quiet.StartHour = (quiet.StartHour + startHours + day) % day;
  quiet.EndHour = (quiet.EndHour + endHours + day) % day;
  Device().OnSetPushDND(quiet);
  OnRefreshUI();
}

void GameSettingUIManager::OnLanguageButtonClick() {
  LanguageUIMgr->OnOpenUI(GetDataRealTime.LanguageUse, [this](SystemLanguage language) {
    SystemManager::GetInstance().LanguageSys->OnChangeLanguage(language);
    NewsPopupUIMgr->LoadNewsIn(language);
    if (PushRemoteSystem::CheckAgree()) PushRemoteSystem::OnPushAgree();  // its messages come by language, too
    OnRefreshUI();
  });
}

}  // namespace
}  // namespace Tovalen
