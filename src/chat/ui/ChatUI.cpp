#include "chat/ui/ChatUI.h"

#include "chat/Chat.h"
#include "common/GetDataRealTime.h"
#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/ui/Alert.h"
#include "common/ui/TouchSystems.h"
#include "common/ui/UIManager.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/UserInfoData.h"
#include "data/tables/HelpSTO.h"
#include "engine/AsWritten.h"
#include "engine/loop/Tween.h"
#include "engine/scene/FollowCamera.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Widgets.h"
#include "shell/MenuScreens.h"
#include "skill/ui/ActiveSkillUI.h"

namespace Tovalen {

Screen<ChatUIManager> ChatUIMgr{"ChatUI"};

namespace {

constexpr int LastRankShown = 1000;
constexpr float NightBegins = 812;  // where the field ends, on the canvas

TheBackEndChatSystem& Chat() {
  return *TheBackEndManager::GetInstance().ChatSys;
}

void SetFieldAside(bool isAside) {
  for (FieldUI* screen : std::initializer_list<FieldUI*>{ActiveSkillUIMgr.Get(), MainIconUIMgr.Get(),
                                                         GlobalMenuUIMgr.Get(), UIManager::GetInstance().JoystickSys}) {
    screen->OnStepAside(isAside);
  }
}

void SetFightAbove(bool isAbove) {
  FollowCamera* camera = GetDataRealTime.MainCamera.Get();
  if (camera) camera->Covered = isAbove ? camera->View().H - NightBegins : 0;
}

LiveText NameOf(const ChatRowData& row) {
  if (row.ChatID == TheBackEndChatSystem::SystemId) return GetWord::Key("Lang_Chat_UI_System_Nickname");
  if (row.StageRanking < 1 || row.StageRanking > LastRankShown) return AsWritten(row.Nickname);
  return LiveText::Of([rank = row.StageRanking, name = AsWritten(row.Nickname)] {
    return "<color=" + TheBackEndChatSystem::GetRankColor(rank) + ">[" +
           GetWord::Key("Lang_Main_Chat_System_Rank_N", {rank}) + "]</color> " + name;
  });
}

}  // namespace

void ChatSlotUIEntity::OnUpdateUI(const ChatRowData& row) {
  ChatId = row.ChatID;
  Nickname = row.Nickname;
  const bool isOwn = row.ChatID == GetData::UserInfo().PlayfabId;
  const bool isSystem = row.ChatID == TheBackEndChatSystem::SystemId;
  const LiveText message = row.Message.empty() ? GetWord::Key("Lang_Chat_UI_Intro") : LiveText(AsWritten(row.Message));
  ObjectOf(GetObjectEnum::Get_My_Chat_Layer).SetActive(isOwn);
  ObjectOf(GetObjectEnum::Get_Other_Layer).SetActive(!isOwn);
  TextOf(isOwn ? TextEnum::Set_My_Nickname : TextEnum::Set_Nickname).SetText(NameOf(row));
  TextOf(isOwn ? TextEnum::Set_My_Message : TextEnum::Set_Message).SetText(message);
  ImageOf(isOwn ? ImageEnum::Set_My_Profile_Icon : ImageEnum::Set_Profile_Icon)
      .SetPicture(GetSprite::ItemIcon(row.SkinItemKey));
  if (isOwn) return;
  ButtonOf(ButtonEnum::Button_Ban_Window).SetStyle(GetSprite::ItemBackground(row.SkinItemKey));
  TextOf(TextEnum::Set_Message).GetObject().Get<Image>()->SetBox(isSystem ? "say-town" : "say");
}

void ChatSlotUIEntity::OnGrow() const {
  for (const TextEnum message : {TextEnum::Set_Message, TextEnum::Set_My_Message}) {
    Object& bubble = TextOf(message).GetObject();
    bubble.LocalScale = {0.3f, 0.3f, 1};
    Tween::Scale(bubble, 1, 0.15);
  }
}

void ChatUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &ChatUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Guide).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Chat); });
  ButtonOf(ButtonEnum::Button_Publish).Click.Add({this, &ChatUIManager::OnChatPublishProcess});
  ButtonOf(ButtonEnum::Button_Unban_Window).Click.Add({this, &ChatUIManager::OnOpenWinSettingUI});
  ButtonOf(ButtonEnum::Button_W_Setting_Close).Click.Add({this, &ChatUIManager::OnCloseWinSettingUI});
  ButtonOf(ButtonEnum::Button_Ban_Win_Close).Click.Add({this, &ChatUIManager::OnCloseWinBanUI});
  ButtonOf(ButtonEnum::Button_Ban).Click.Add({this, &ChatUIManager::OnBanButtonClick});
  ObjectOf(GetObjectEnum::Get_Message_Input)
      .Get<InputField>()
      ->Submitted.Add({this, &ChatUIManager::OnChatPublishProcess});
  rows.Make(
      "ChatSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_All),
      [this](ChatSlotUIEntity& slot) {
        slot.ButtonOf(ChatSlotUIEntity::ButtonEnum::Button_Ban_Window).Click.Add(&slot, [this, &slot] {
          OnOpenWinBanUI(slot);
        });
      },
      [](ChatSlotUIEntity& slot, const ChatRowData& row) { slot.OnUpdateUI(row); });
  banned.Make(
      "ChatBanSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Ban_List),
      [this](ChatBanSlotUIEntity& slot) {
        slot.ButtonOf(ChatBanSlotUIEntity::ButtonEnum::Button_Unban).Click.Add(&slot, [this, &slot] {
          ServerChatBanSystem::OnRemoveBan(slot.BanTargetPlayFabId);
          RefreshBanList();
        });
      },
      [](ChatBanSlotUIEntity& slot, const std::string& chatId) {
        slot.BanTargetPlayFabId = chatId;
        slot.TextOf(ChatBanSlotUIEntity::TextEnum::Set_Nickname)
            .SetText(AsWritten(ServerChatBanSystem::GetBanDisplayNameOrEmpty(chatId)));
      });
  Chat().RowsChanged.Add({this, &ChatUIManager::OnRefreshUI});
}

void ChatUIManager::OnOpenUI() {
  if (IsOpenUI()) return;
  ShowScreen({this, &ChatUIManager::OnCloseUI});
  SetFieldAside(true);
  Object& window = WindowOf(WindowEnum::Window_Main);
  UIRect::Of(window)->Offset = {0, UIRect::Of(window)->Size().Y};
  Tween::Offset(window, {}, 0.25);
  isAtEnd = true;
  opening = OnOpenProcess();
}

Routine ChatUIManager::OnOpenProcess() {
  InputField& input = *ObjectOf(GetObjectEnum::Get_Message_Input).Get<InputField>();
  if (!Chat().IsConnected()) {
    rows.Show({});
    input.SetHint(GetWord::Key("Lang_Default_Notice_Loading"));
    co_await Chat().OnChatConnect();
  }
  if (Chat().IsConnected()) {
    input.SetHint(GetWord::Key("Lang_Chat_UI_Placeholder"));
    co_return OnRefreshUI();
  }
  Alert::FlowNotice::Key("Lang_Default_Server_Error");
  OnCloseUI();
}

void ChatUIManager::OnCloseUI() {
  if (!IsOpenUI()) return;
  opening.Stop();
  OnCloseWinBanUI();
  OnCloseWinSettingUI();
  HideScreen({this, &ChatUIManager::OnCloseUI});
  SetFieldAside(false);
  SetFightAbove(false);
}

void ChatUIManager::OnFrame() {
  SetFightAbove(true);  // the canvas may change its height
  if (!Chat().IsConnected() && !opening.IsRunning()) opening = OnOpenProcess();  // the connection was lost
  const double wait = Chat().IsConnected() ? Chat().WaitShare() : 1;
  ButtonOf(ButtonEnum::Button_Publish).Interactable = wait <= 0;
  ObjectOf(GetObjectEnum::Get_Wait).Get<Image>()->Fill = static_cast<float>(1 - wait);
  ObjectOf(GetObjectEnum::Get_Wait).SetActive(wait > 0 && wait < 1);
  KeepAtEnd();
}

// Who reads older messages isn't torn away from them.
void ChatUIManager::KeepAtEnd() {
  ScrollView& list = *TabContentOf(TabContentEnum::Tab_Content_All).Get<ScrollView>();
  const float height = list.ContentSize().Y;
  if (std::exchange(listHeight, height) == height) {
    isAtEnd = height <= list.ViewportSize().Y || list.VerticalPosition() < 0.001f;
  } else if (isAtEnd) {
    list.SetVerticalPosition(0);
  }
}

void ChatUIManager::OnRefreshUI() {
  if (!IsOpenUI()) return;
  const std::vector<ChatRowData>& now = Chat().Rows();
  const bool isNewOne = now.size() == rows.Rows().size() + 1;
  rows.Show(now);
  if (!isNewOne) return;
  const ChatSlotUIEntity& slot = *rows.Slots()[now.size() - 1];
  PlaySound("Sound_Chat_Message");
  slot.OnGrow();
}

void ChatUIManager::OnChatPublishProcess() {
  InputField& input = *ObjectOf(GetObjectEnum::Get_Message_Input).Get<InputField>();
  input.Focus();  // who writes goes on writing
  const std::string typed = input.GetText();
  if (GetWord::IsNullOrWhiteSpace(typed)) return;
  const Action giveBack{this, [&input, typed] {
                          if (input.GetText().empty()) input.SetText(typed);
                        }};
  if (!Chat().OnPublish(typed, giveBack)) return;
  input.SetText("");
  isAtEnd = true;
}

void ChatUIManager::OnOpenWinBanUI(const ChatSlotUIEntity& slot) {
  if (slot.ChatId == TheBackEndChatSystem::SystemId) return;
  banTargetId = slot.ChatId;
  banTargetNickname = slot.Nickname;
  TextOf(TextEnum::Set_Ban_User_Notice).SetText(GetWord::Key("Lang_Chat_UI_Ban", {AsWritten(banTargetNickname)}));
  ShowWindow(WindowEnum::Window_Ban, {this, &ChatUIManager::OnCloseWinBanUI});
}

void ChatUIManager::OnCloseWinBanUI() {
  HideWindow(WindowEnum::Window_Ban, {this, &ChatUIManager::OnCloseWinBanUI});
}

void ChatUIManager::OnBanButtonClick() {
  ServerChatBanSystem::OnSetBan(banTargetId, banTargetNickname);
  Chat().OnHide(banTargetId);
  Alert::FlowNotice::Key("Lang_Chat_UI_Ban_Complete");
  OnCloseWinBanUI();
}

void ChatUIManager::OnOpenWinSettingUI() {
  RefreshBanList();
  ShowWindow(WindowEnum::Window_Setting, {this, &ChatUIManager::OnCloseWinSettingUI});
}

void ChatUIManager::OnCloseWinSettingUI() {
  HideWindow(WindowEnum::Window_Setting, {this, &ChatUIManager::OnCloseWinSettingUI});
}

void ChatUIManager::RefreshBanList() {
  const std::vector<std::string>& list = ServerChatBanSystem::GetBanList();
  ObjectOf(GetObjectEnum::Get_Empty).SetActive(list.empty());
  banned.Show(list);
}

}  // namespace Tovalen
