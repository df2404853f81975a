#include "common/ui/StartQuestions.h"

#include "common/GetDataRealTime.h"
#include "common/device/SystemManager.h"
#include "common/ui/Alert.h"
#include "common/ui/StandardPopups.h"
#include "common/ui/UIManager.h"
#include "common/words/GetWord.h"
#include "engine/loop/FrameLoop.h"
#include "engine/storage/Preferences.h"

namespace Tovalen {

namespace {

constexpr double WarningSeconds = 2;

Routine Ask(std::string title, std::string text, std::string goOn, std::string quit) {
  const auto isAnswered = std::make_shared<bool>();  // the popup may outlive this question
  while (!*isAnswered) {
    Alert::ChoicePopup::Open(title, text, Action::Free([isAnswered] { *isAnswered = true; }), goOn, &QuitGame, quit,
                             true);
    co_await Until{[] { return !ChoicePopupUIMgr.IsOpen(); }};
  }
}

// Signing in and downloads fail on a full device, too, and no waiting helps.
std::string ReasonOr(std::string text) {
  const Preferences* device = SystemManager::GetInstance().DevicePreferences;
  return device && !device->HasRoom() ? std::string(GetWord::Key("Lang_Default_Device_Full")) : text;
}

}  // namespace

void QuitGame() {
  const std::string_view request = "AppleShutdownUI";
  const bool isAskedOfPlayer = GetDataRealTime.CurrentMarket == BuildMarketEnum::AppStore && UIManager::Has(request);
  if (!isAskedOfPlayer) return FrameLoop::Get().RequestQuit();
  UIManager::GetInstance().Open(request);
}

Routine AskToTryAgain() {
  return Ask(GetWord::Key("Lang_Default_Notice"), ReasonOr(GetWord::Key("Lang_Default_Server_Error")),
             GetWord::Key("Lang_Default_UI_Retry_Button"), GetWord::Key("Lang_Default_Game_Exit"));
}

Routine AskToConnectAgain() {
  const std::string key = "Lang_Server_Network_Check_System_Not_Reachable_";
  return Ask(GetWord::Key(key + "Title"), GetWord::Key(key + "Description"),
             GetWord::Key("Lang_Default_UI_Retry_Button"), GetWord::Key("Lang_Default_Game_Exit"));
}

Routine AskForServerCopy(DateTime savedAt, bool isLostHere) {
  const std::string key = "Lang_Server_Player_Data_Load_System_Down_Pop_";
  const std::string text = key + (isLostHere ? "Desc_Lost" : "Desc");
  return Ask(GetWord::Key(key + "Title"), GetWord::Key(text, {savedAt.ToLocal().Format()}),
             GetWord::Key(key + "Accept"), GetWord::Key(key + "Reject"));
}

Routine AskToDownload(double megabytes) {
  return Ask(GetWord::Key("Lang_Default_Notice"),
             GetWord::Key("Lang_Addressable_Remote_Download_Desc_N", {FormatNumber(megabytes, "#.##")}),
             GetWord::Key("Lang_Default_UI_Enter_Button"), GetWord::Key("Lang_Default_UI_Cancel_Button"));
}

Routine AskToDownloadAgain(std::string text, std::string quit) {
  return Ask(GetWord::Key("Lang_Default_Notice"), ReasonOr(std::move(text)),
             GetWord::Key("Lang_Default_UI_Retry_Button"), std::move(quit));
}

Routine AskToOpenOwnGame() {
  return Ask(GetWord::Key("Lang_Save_Of_Another_Title"), GetWord::Key("Lang_Save_Of_Another_Desc"),
             GetWord::Key("Lang_Save_Of_Another_Accept"), GetWord::Key("Lang_Default_Game_Exit"));
}

Routine AskToReadAgain() {
  return Ask(GetWord::Key("Lang_Save_Unreadable_Title"), GetWord::Key("Lang_Save_Unreadable_Desc"),
             GetWord::Key("Lang_Default_UI_Retry_Button"), GetWord::Key("Lang_Default_Game_Exit"));
}

Routine AskToBeginAnew() {
  return Ask(GetWord::Key("Lang_Save_Begin_Anew_Title"), GetWord::Key("Lang_Save_Begin_Anew_Desc"),
             GetWord::Key("Lang_Save_Begin_Anew_Accept"), GetWord::Key("Lang_Default_Game_Exit"));
}

Routine AskToSaveAgain() {
  return Ask(GetWord::Key("Lang_Save_Failed_Title"), GetWord::Key("Lang_Save_Failed_Leave_Desc"),
             GetWord::Key("Lang_Default_UI_Retry_Button"), GetWord::Key("Lang_Save_Failed_Leave_Reject"));
}

Routine AskToSendAgain() {
  return Ask(GetWord::Key("Lang_Save_Only_Here_Title"), GetWord::Key("Lang_Save_Only_Here_Desc"),
             GetWord::Key("Lang_Default_UI_Retry_Button"), GetWord::Key("Lang_Default_Game_Exit"));
}

Routine AskForNameAgain() {
  return Ask(GetWord::Key("Lang_Default_Notice"), GetWord::Key("Lang_First_Nickname_Refused"),
             GetWord::Key("Lang_Default_UI_Retry_Button"), GetWord::Key("Lang_Default_Game_Exit"));
}

Routine WarnOfDeviceChanges() {
  Alert::FlowNotice::Key("Lang_User_Data_Compare_Warning");
  co_await RealSeconds(WarningSeconds);
}

Routine TellToQuit(std::string text) {
  return TellToQuit(GetWord::Key("Lang_Default_Notice"), std::move(text));
}

Routine TellToQuit(std::string title, std::string text, Action quit, std::string button) {
  if (!quit) quit = &QuitGame;
  if (button.empty()) button = GetWord::Key("Lang_Default_UI_Enter_Button");
  while (true) {
    Alert::NoticePopup::Open(title, text, quit, button);
    co_await Until{[] { return !NoticePopupUIMgr.IsOpen(); }};
  }
}

}  // namespace Tovalen
