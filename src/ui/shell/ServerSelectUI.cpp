#include "ui/shell/ServerSelectUI.h"

#include "core/GetWord.h"
#include "core/SystemManager.h"
#include "core/system/LanguageSystem.h"
#include "core/system/PlayerPrefsSystem.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/ServerRecords.h"
#include "data/records/UserInfoData.h"
#include "engine/ui/Widgets.h"
#include "server/ServerList.h"
#include "server/ServerManager.h"
#include "server/UserInfo.h"
#include "server/UserManager.h"
#include "ui/framework/Alert.h"
#include "ui/framework/ButtonExtension.h"
#include "ui/framework/PopupSystems.h"
#include "ui/framework/SlotUISystem.h"
#include "ui/framework/UIManager.h"

namespace Tovalen {

using ServerSelectUI::ServerUISlot;

namespace {

ServerSelectAndConnectSystem& Servers() {
  return *ServerManager::GetInstance().SelectAndConnectSys;
}

std::string NameOf(const ServerRowData& server) {
  return LanguageSystem::GetServerName(server.ServerNo, server.ServerName);
}

void TellNotOpen() {
  Alert::FlowNotice::Text(GetWord::Key("Lang_Server_Select_System_Not_Open", {""}));
}

}  // namespace

const ServerRowData* ServerSelectUI::FindProposal() {
  const ServerSelectAndConnectSystem& servers = Servers();
  for (const ServerRowData* server :
       {servers.GetLastConnectServerDataOrDefault(), servers.GetFirstVisibleServerDataOrDefault(),
        servers.GetUseServerLastDataOrDefault()}) {
    if (server && (!server->IsTestServer || servers.ShouldShowTestServers())) return server;
  }
  return servers.GetLastNumberServerDataFromVisibleList();
}

void ServerSelectUIManager::OnInit() {
  ButtonExtension::OnSetSoundByButtonDic(ButtonUIDic);
  ButtonOf("Button_List").Click.Add({this, &ServerSelectUIManager::OnOpenWindowList});
  ButtonOf("Button_Back_Wall_Close").Click.Add({this, &ServerSelectUIManager::OnCloseWindowList});
  ButtonOf("Button_Start").Click.Add({this, &ServerSelectUIManager::OnStartButtonClick});
  WindowOf("Window_List").SetActive(false);
}

void ServerSelectUIManager::OnOpenUI() {
  OnRefreshUI();
  blinking.Stop();
  blinking = BlinkStart();
  GetObject().SetActive(true);
}

void ServerSelectUIManager::OnCloseUI() {
  blinking.Stop();
  GetObject().SetActive(false);
}

void ServerSelectUIManager::OnRefreshUI() {
  const ServerRowData* server = ServerSelectUI::FindProposal();
  if (!server) return;
  TextOf("Set_Recommend_Server").SetText(NameOf(*server));
  DataManager::GetInstance().UseServerNo = server->ServerNo;
}

Routine ServerSelectUIManager::BlinkStart() {
  Object& hint = ObjectOf("Get_Start_Button_Layer");
  while (true) {
    hint.SetActive(!hint.IsActive());
    co_await RealSeconds(0.5);
  }
}

void ServerSelectUIManager::OnOpenWindowList() {
  OnDynamicUIUpdate();
  WindowOf("Window_Select").SetActive(false);
  WindowOf("Window_List").SetActive(true);
  const UIManager& manager = UIManager::GetInstance();
  manager.AndroidBackButtonCloseSys->OnAddStack({this, &ServerSelectUIManager::OnCloseWindowList});
  manager.PopupAnimationSys->OnDefaultPopOpenAnimationStart(WindowOf("Window_List"));
}

void ServerSelectUIManager::OnCloseWindowList() {
  const UIManager& manager = UIManager::GetInstance();
  manager.AndroidBackButtonCloseSys->OnRemoveStack({this, &ServerSelectUIManager::OnCloseWindowList});
  manager.PopupAnimationSys->OnDefaultPopCloseAnimation(WindowOf("Window_List"),
                                                        {this, [this] {
                                                           WindowOf("Window_List").SetActive(false);
                                                           WindowOf("Window_Select").SetActive(true);
                                                         }});
}

void ServerSelectUIManager::OnDynamicUIUpdate() {
  const std::vector<const ServerRowData*> servers = Servers().GetVisibleServerList();
  SlotUISystem::OnSetFillMissingCountSlotList(
      "ServerUISlot", SlotContentOf("Slot_Content_List"), serverSlotList, servers.size(), [this](ServerUISlot& slot) {
        slot.ButtonOf("Button_Select_Server").Click.Add({&slot, [this, &slot] {
                                                           OnServerSelectButtonClick(slot.ServerKey);
                                                         }});
      });
  for (size_t i = 0; i < servers.size(); ++i) SetDynamicSlotUI(*serverSlotList[i], *servers[i]);
}

void ServerSelectUIManager::SetDynamicSlotUI(ServerUISlot& slot, const ServerRowData& server) {
  const bool isPlayedOn = UserInfoCheckSystem::IsUseServer(server.ServerNo);
  slot.ServerKey = server.ServerNo;
  slot.TextOf("Set_Name").SetText(NameOf(server));
  slot.ObjectOf("Get_New_Icon").SetActive(server.IsNew);
  slot.ObjectOf("Get_Last_Connect_Layer").SetActive(server.ServerNo == Servers().GetLastConnectServerNo());
  slot.ObjectOf("Get_Character").SetActive(isPlayedOn);
  slot.ObjectOf("Get_Default_Icon").SetActive(!isPlayedOn);
}

void ServerSelectUIManager::OnServerSelectButtonClick(int serverNo) {
  Servers().OnSetLastConnectServer(serverNo);
  UserManager::GetInstance().InfoRecordSys->OnSetPlayServer(serverNo);
  if (!Servers().IsServerOpened(serverNo)) return TellNotOpen();
  OnRefreshUI();
  OnCloseWindowList();
}

void ServerSelectUIManager::OnStartButtonClick() {
  DataManager& data = DataManager::GetInstance();
  const int serverNo = data.UseServerNo;
  if (serverNo == 0 || !Servers().IsServerOpened(serverNo)) return TellNotOpen();
  SystemManager::GetInstance().PlayerPrefsSys->OnSetLastConnectServerNo(serverNo);
  GetData::UserInfo().LastConnectServerNo = serverNo;
  data.IsDoneServerSelected = true;
}

}  // namespace Tovalen
