#include "start/ui/ServerSelectUI.h"

#include "common/device/PlayerPrefsSystem.h"
#include "common/device/SystemManager.h"
#include "common/ui/Alert.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/SlotUISystem.h"
#include "common/ui/UIManager.h"
#include "common/words/GetWord.h"
#include "common/words/LanguageSystem.h"
#include "data/DataManager.h"
#include "data/GetData.h"
#include "data/records/ServerRecords.h"
#include "data/records/UserInfoData.h"
#include "engine/ui/Widgets.h"
#include "server/ServerList.h"
#include "server/UserInfo.h"

namespace Tovalen {

using ServerSelectUI::ServerUISlot;

namespace {

std::string NameOf(const ServerRowData& server) {
  return LanguageSystem::GetServerName(server.ServerNo, server.ServerName);
}

void TellNotOpen() {
  Alert::FlowNotice::Text(GetWord::Key("Lang_Server_Select_System_Not_Open", {""}));
}

}  // namespace

const ServerRowData* ServerSelectUI::FindProposal() {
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
  ButtonExtension::OnSetSoundByButtonDic(ButtonUIDic);
  ButtonOf(ButtonEnum::Button_List).Click.Add({this, &ServerSelectUIManager::OnOpenWindowList});
  ButtonOf(ButtonEnum::Button_Back_Wall_Close).Click.Add({this, &ServerSelectUIManager::OnCloseWindowList});
  ButtonOf(ButtonEnum::Button_Start).Click.Add({this, &ServerSelectUIManager::OnStartButtonClick});
  WindowOf(WindowEnum::Window_List).SetActive(false);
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
  TextOf(TextEnum::Set_Recommend_Server).SetText(NameOf(*server));
  DataManager::GetInstance().UseServerNo = server->ServerNo;
}

Routine ServerSelectUIManager::BlinkStart() {
  Object& hint = ObjectOf(GetObjectEnum::Get_Start_Button_Layer);
  while (true) {
    hint.SetActive(!hint.IsActive());
    co_await RealSeconds(0.5);
  }
}

void ServerSelectUIManager::OnOpenWindowList() {
  OnDynamicUIUpdate();
  WindowOf(WindowEnum::Window_Select).SetActive(false);
  WindowOf(WindowEnum::Window_List).SetActive(true);
  const UIManager& manager = UIManager::GetInstance();
  manager.AndroidBackButtonCloseSys->OnAddStack({this, &ServerSelectUIManager::OnCloseWindowList});
  manager.PopupAnimationSys->OnDefaultPopOpenAnimationStart(WindowOf(WindowEnum::Window_List));
}

void ServerSelectUIManager::OnCloseWindowList() {
  const UIManager& manager = UIManager::GetInstance();
  manager.AndroidBackButtonCloseSys->OnRemoveStack({this, &ServerSelectUIManager::OnCloseWindowList});
  manager.PopupAnimationSys->OnDefaultPopCloseAnimation(WindowOf(WindowEnum::Window_List),
                                                        {this, [this] {
                                                           WindowOf(WindowEnum::Window_List).SetActive(false);
                                                           WindowOf(WindowEnum::Window_Select).SetActive(true);
                                                         }});
}

void ServerSelectUIManager::OnDynamicUIUpdate() {
  const std::vector<const ServerRowData*> servers = ServerSelectAndConnectSystem::GetVisibleServerList();
  SlotUISystem::OnSetFillMissingCountSlotList(
      "ServerUISlot", SlotContentOf(SlotContentEnum::Slot_Content_List), serverSlotList, servers.size(),
      [this](ServerUISlot& slot) {
        slot.ButtonOf(ServerUISlot::ButtonEnum::Button_Select_Server).Click.Add(&slot, [this, &slot] {
          OnServerSelectButtonClick(slot.ServerKey);
        });
      });
  for (size_t i = 0; i < servers.size(); ++i) serverSlotList[i]->OnUpdateUI(*servers[i]);
}

void ServerSelectUIManager::OnServerSelectButtonClick(int serverNo) {
  ServerSelectAndConnectSystem::OnSetLastConnectServer(serverNo);
  UserInfoRecordSystem::OnSetPlayServer(serverNo);
  if (!ServerSelectAndConnectSystem::IsServerOpened(serverNo)) return TellNotOpen();
  OnRefreshUI();
  OnCloseWindowList();
}

void ServerSelectUIManager::OnStartButtonClick() {
  DataManager& data = DataManager::GetInstance();
  const int serverNo = data.UseServerNo;
  if (serverNo == 0 || !ServerSelectAndConnectSystem::IsServerOpened(serverNo)) return TellNotOpen();
  SystemManager::GetInstance().PlayerPrefsSys->OnSetLastConnectServerNo(serverNo);
  GetData::UserInfo().LastConnectServerNo = serverNo;
  data.IsDoneServerSelected = true;
}

}  // namespace Tovalen
