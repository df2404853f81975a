#include "start/ui/ServerSelectUI.h"

#include "common/ui/Alert.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "common/words/LanguageSystem.h"
#include "data/DataManager.h"
#include "data/records/ServerRecords.h"
#include "engine/ui/Widgets.h"
#include "server/ServerList.h"
#include "server/user/UserInfo.h"

namespace Tovalen {

using ServerSelectUI::ServerUISlot;

namespace {

constexpr double BlinkSeconds = 0.5;

std::string NameOf(const ServerRowData& server) {
  return LanguageSystem::GetServerName(server.ServerNo, server.ServerName);
}

void TellNotOpen() {
  Alert::FlowNotice::Text(GetWord::Key("Lang_Server_Select_System_Not_Open", {""}));
}

}  // namespace

const ServerRowData* ServerSelectUI::FindProposal() {
  const int last = ServerSelectAndConnectSystem::GetLastConnectServerNo();
  const auto visible = ServerSelectAndConnectSystem::GetVisibleServerList();
  if (last != 0 && std::ranges::count(visible, last, &ServerRowData::ServerNo) == 0) return nullptr;
  for (const ServerRowData* server : {ServerSelectAndConnectSystem::GetLastConnectServerDataOrDefault(),
                                      ServerSelectAndConnectSystem::GetFirstVisibleServerDataOrDefault(),
                                      ServerSelectAndConnectSystem::GetUseServerLastDataOrDefault()}) {
    if (server && (!server->IsTestServer || ServerSelectAndConnectSystem::ShouldShowTestServers())) return server;
  }
  return ServerSelectAndConnectSystem::GetLastNumberServerDataFromVisibleList();
}

void ServerUISlot::OnUpdateUI(const ServerRowData& server) {
  const bool isPlayedOn = UserInfoCheckSystem::IsUseServer(server.ServerNo);
  ServerKey = server.ServerNo;
  TextOf(TextEnum::Set_Name).SetText(NameOf(server));
  ObjectOf(GetObjectEnum::Get_New_Icon).SetActive(server.IsNew);
  ObjectOf(GetObjectEnum::Get_Last_Connect_Layer)
      .SetActive(server.ServerNo == ServerSelectAndConnectSystem::GetLastConnectServerNo());
  ObjectOf(GetObjectEnum::Get_Character).SetActive(isPlayedOn);
  ObjectOf(GetObjectEnum::Get_Default_Icon).SetActive(!isPlayedOn);
}

void ServerSelectUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_List).Click.Add({this, &ServerSelectUIManager::OnOpenWindowList});
  ButtonOf(ButtonEnum::Button_Back_Wall_Close).Click.Add({this, &ServerSelectUIManager::OnCloseWindowList});
  ButtonOf(ButtonEnum::Button_Start).Click.Add({this, &ServerSelectUIManager::OnStartButtonClick});
  WindowOf(WindowEnum::Window_List).SetActive(false);
  serverList.Make(
      "ServerUISlot", SlotContentOf(SlotContentEnum::Slot_Content_List),
      [this](ServerUISlot& slot) {
        slot.ButtonOf(ServerUISlot::ButtonEnum::Button_Select_Server).Click.Add(&slot, [this, &slot] {
          OnServerSelectButtonClick(slot.ServerKey);
        });
      },
      [](ServerUISlot& slot, const ServerRowData* server) { slot.OnUpdateUI(*server); });
  Object& hint = ObjectOf(GetObjectEnum::Get_Start_Button_Layer);
  UpdateWhileShown(GetObject(), BlinkSeconds, {&hint, [&hint] { hint.SetActive(!hint.IsActive()); }});
}

void ServerSelectUIManager::OnOpenUI() {
  OnRefreshUI();
  GetObject().SetActive(true);
}

void ServerSelectUIManager::OnRefreshUI() {
  const ServerRowData* server = ServerSelectUI::FindProposal();
  if (!server) return TellNotOpen();
  TextOf(TextEnum::Set_Recommend_Server).SetText(NameOf(*server));
  DataManager::GetInstance().UseServerNo = server->ServerNo;
}

void ServerSelectUIManager::OnOpenWindowList() {
  serverList.Show(ServerSelectAndConnectSystem::GetVisibleServerList());
  WindowOf(WindowEnum::Window_Select).SetActive(false);
  ShowWindow(WindowEnum::Window_List, {this, &ServerSelectUIManager::OnCloseWindowList});
}

void ServerSelectUIManager::OnCloseWindowList() {
  HideWindow(WindowEnum::Window_List, {this, &ServerSelectUIManager::OnCloseWindowList});
  WindowOf(WindowEnum::Window_Select).SetActive(true);
}

void ServerSelectUIManager::OnServerSelectButtonClick(int serverNo) {
  ServerSelectAndConnectSystem::OnSetLastConnectServer(serverNo);
  UserInfoRecordSystem::OnSetPlayServer(serverNo);
  serverList.Show(ServerSelectAndConnectSystem::GetVisibleServerList());
  if (!ServerSelectAndConnectSystem::IsServerOpened(serverNo)) return TellNotOpen();
  OnRefreshUI();
  OnCloseWindowList();
}

void ServerSelectUIManager::OnStartButtonClick() {
  DataManager& data = DataManager::GetInstance();
  const int serverNo = data.UseServerNo;
  if (serverNo == 0 || !ServerSelectAndConnectSystem::IsServerOpened(serverNo)) return TellNotOpen();
  ServerSelectAndConnectSystem::OnSetLastConnectServer(serverNo);
  UserInfoRecordSystem::OnSetPlayServer(serverNo);
  data.IsDoneServerSelected = true;
}

}  // namespace Tovalen
