#include "start/StartScene.h"

#include "ad/AdManager.h"
#include "common/GetDataRealTime.h"
#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "common/sound/SoundManager.h"
#include "common/ui/BlackWallUI.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/TitleRecords.h"
#include "data/records/UserInfoData.h"
#include "data/tables/TableFile.h"
#include "engine/audio/Sounds.h"
#include "engine/scene/Scenes.h"
#include "push/Push.h"
#include "save/AppSystem.h"
#include "save/CompareCopies.h"
#include "save/DeviceCache.h"
#include "save/SaveLoadManager.h"
#include "server/AuthFlowLog.h"
#include "server/ServerList.h"
#include "server/TitleData.h"
#include "server/TitleNews.h"
#include "server/user/FirstNickname.h"
#include "server/user/Nickname.h"
#include "server/user/UserInfo.h"
#include "server/user/UserLogin.h"
#include "server/user/UserManager.h"
#include "shell/NewsPopupUI.h"
#include "shell/NicknameChangeUI.h"
#include "start/AccountSystems.h"
#include "start/Managers.h"
#include "start/ui/LoadingUI.h"
#include "start/ui/LoginUI.h"
#include "start/ui/ServerSelectUI.h"
#include "start/ui/TermsAgreeUI.h"

namespace Tovalen {

namespace {

void NoteStep(std::string_view step, std::string_view detail = {}) {
  UserManager::GetInstance().AuthFlowLogBufferSys->OnRecordStep(step, detail);
}

bool SpeaksKorean() {
  return GetDataRealTime.LanguageUse == SystemLanguage::Korean ||
         GetDataRealTime.DeviceLanguage == SystemLanguage::Korean;
}

// Before the first play, however often it was begun.
bool IsNameToAsk() {
  return UserLoginProcessSystem::NewPlayer == LoginEnum::None && NicknameSystem::IsNextChangeFree() &&
         !GetData::PlayerTitleData().LastPlayDateTime.IsSet();
}

}  // namespace

void StartScene::ShowStep(std::string_view languageKey) {
  loading->GaugePanelSys->OnSetGaugeTextByLangKey(languageKey);
}

// Once more when another one has just been fetched.
void StartScene::ShowTitle() {
  if (title) title->GetObject().Destroy();
  title = &LoadUI<MainUIManager>("MainUI", GetObject());
  title->OnInit();
  title->OnStartMainUI();
}

Routine StartScene::Run() {
  // A third of the tables already now: with all of them the next frame would take too long.
  const std::span tables(AllTables());
  for (TableFile* table : tables.first(tables.size() / 3)) table->Load();
  co_await NextFrame();
  ShowTitle();
  loading = &LoadUI<LoadingUIManager>("LoadingUI", GetObject());
  loading->OnInit();
  loading->OnOpenUI();
  co_await NextFrame();

  co_await InitManagers(*loading, {this, &StartScene::ShowTitle});
  co_await CheckDevice();
  co_await SignIn();
  co_await AskServers();
  co_await ChooseServer();
  co_await LoadPlayer();
  co_await EnterPlay();
}

Routine StartScene::CheckDevice() {
  LoadingUIGaugePanelSystem& gauge = *loading->GaugePanelSys;
  gauge.OnSetGaugeAmountFill(0.5f);
  SoundManager& sound = SoundManager::GetInstance();
  sound.StartSceneBGMClipKorean = sound.StartSceneBGMClipJapaneseOrEtc = Sounds::Get("Bgm_Title");
  sound.PlaySys->OnPlayStartSceneBGM();
  gauge.OnSetVersion();
  gauge.OnSetNickname();
  ShowStep("Lang_Loading_UI_Step_Internet");
  co_await NetworkCheckSystem::OnCheckNetworkConnectedAndStop();
  NoteStep("Network_Done");
  gauge.OnSetGaugeAmountFill(1);
  co_await Seconds(0.1);

  ShowStep("Lang_Loading_UI_Step_Agree");
  if (SpeaksKorean() && !UserTermSystem::IsTermsAgree()) {
    TermsAgreeUIManager& terms = LoadUI<TermsAgreeUIManager>("TermsAgreeUI", GetObject());
    terms.OnInit();
    terms.OnOpenUI();
    AuthFlowLogBufferSystem& watch = *UserManager::GetInstance().AuthFlowLogBufferSys;
    watch.OnStopWatchdog();
    co_await Until([] { return DataManager::GetInstance().IsDoneTermsAgree; });
    watch.OnStartWatchdog();
  }
  NoteStep("Terms_Complete");
  co_await AdManager::GetInstance().StartInitFlow();
  NoteStep("AppLovin_Init_Done");

  if (!SpeaksKorean() && !SystemManager::GetInstance().PlayerPrefsSys->IsPushAnswered()) {
    PushRemoteSystem::OnPushAgree();  // Korean players are asked
  }
  co_await MessagePushPermissionSystem::RequestPushPermissionAndWaitCoroutine();
  NoteStep("Push_Permission_Done");
}

Routine StartScene::SignIn() {
  ShowStep("Lang_Loading_UI_Step_Login");
  LoginEnum type = UserLoginProcessSystem::GetAutoLoginType();
  NoteStep("AutoLogin_Start", NameOf(type));
  if (type == LoginEnum::None) type = UserLoginProcessSystem::NewPlayer;
  if (type == LoginEnum::None) {
    NoteStep("AutoLogin_None", "LoginUI");
  } else {
    SystemManager::GetInstance().PlayerPrefsSys->OnEnsureLastLoginTypeForNoticeFromAutoLoginIfEmpty(type);
    co_await UserLoginProcessSystem::OnAutoLogin(type);
  }
  if (!DataManager::GetInstance().IsDoneLogin) co_await AskHowToSignIn();
  UserManager::GetInstance().AuthFlowLogBufferSys->OnFlushBufferToServer();
  NoteStep("Login_Done");

  ShowStep("Lang_Loading_UI_User_Info_Load");
  co_await CompareServerClientUserInfoSystem::OnCompareData();
  NoteStep("UserInfo_Done");

  if (!UserInfoCheckSystem::IsFirstNickname()) {
    ServerFirstNicknameSystem::OnSetServerNicknameToUserInfo();
    co_return;
  }
  co_await ServerFirstNicknameSystem::OnWaitSetFirstNickname();
}

Routine StartScene::AskHowToSignIn() {
  LoginUIManager& login = LoadUI<LoginUIManager>("LoginUI", GetObject());
  login.OnInit();
  login.OnOpenUI();
  loading->GaugePanelSys->OnShow(false);  // the choice stands in its place
  UserManager::GetInstance().AuthFlowLogBufferSys->OnStopWatchdog();
  co_await Until([] { return DataManager::GetInstance().IsDoneLogin; });
  login.OnCloseUI();
  loading->GaugePanelSys->OnShow(true);
}

Routine StartScene::AskServers() {
  co_await ServerWhiteListLoadSystem::OnLoadServerWhiteList();
  ShowStep("Lang_Loading_UI_Server_Data_Load");
  co_await ServerInfoLoadSystem::OnLoadServerInfo();
  if (GetDataRealTime.CurrentMarket == BuildMarketEnum::AppStore) {
    ServerAppleReviewVersionSystem::OnCheckSetReviewVersionTutorialOff();
    loading->GaugePanelSys->OnSetVersionRefreshReviewSuffix();
  }
  co_await ServerFeatureGateLoadSystem::OnLoadFeatureGate();

  ShowStep("Lang_Loading_UI_News_Load");
  if (AppSystem::IsFirstInstall()) {
    co_await ServerUserLanguageSetSystem::OnSetPlayFabLanguage(GetDataRealTime.LanguageUse);
  }
  co_await ServerTitleNewsSystem::OnLoadWaitNews();
  co_await NewsPopupUIMgr->ShowNewOnes();
  NoteStep("NewsFlow_Done");

  ShowStep("Lang_Loading_UI_Server_Connection_Check");
  co_await GameConnectionSystem::OnWaitConnectionCheck();
  ShowStep("Lang_Loading_UI_Market_Version_Check");
  co_await MarketVersionSystem::OnWaitMarketVersionCheck();
}

Routine StartScene::ChooseServer() {
  ShowStep("Lang_Loading_UI_Step_Server_Select");
  ServerSelectUIManager& select = LoadUI<ServerSelectUIManager>("ServerSelectUI", GetObject());
  select.OnInit();
  select.OnOpenUI();
  loading->GaugePanelSys->OnShow(false);  // server and button stand in its place
  NoteStep("ServerSelect_Open");
  co_await Until([] { return DataManager::GetInstance().IsDoneServerSelected; });
  select.OnCloseUI();
  loading->GaugePanelSys->OnShow(true);
  NoteStep("ServerSelect_Done");
}

Routine StartScene::LoadPlayer() {
  ShowStep("Lang_Loading_UI_Step_Player_Data");
  SaveLoadManager& saves = SaveLoadManager::GetInstance();
  co_await CompareServerClientPlayerDataSystem::OnCampareData();

  ServerNicknameChangeSystem::OnStart();
  SystemManager& system = SystemManager::GetInstance();
  system.PlayerPrefsSys->OnSetDisplayName(DataManager::GetInstance().UserInfoUseData->DisplayNickname);
  AppSystem::OnAppStartCountPlus();
  saves.CacheSys->LoadCache();
  if (!IsNameToAsk()) co_return;
  loading->GaugePanelSys->OnShow(false);
  co_await NicknameChangeUIMgr->AskNewPlayer();
}

Routine StartScene::EnterPlay() {
  const std::shared_ptr<SceneLoad> load = Scenes::Get().Load("Play");
  load->IsActivationAllowed = false;
  constexpr double fade = 0.4, most = 10;  // the next scene opens the wall again
  BlackWallUIMgr->OnOpenFadeInOutBlackWallTween(fade, most, fade);
  co_await RealSeconds(fade);
  co_await Until([&load] { return load->Progress >= 0.9; });
  load->IsActivationAllowed = true;  // which also ends this scene, with all its screens
}

}  // namespace Tovalen
