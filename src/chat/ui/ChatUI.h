// People talk at a fire below the fight. What steers the fight steps aside for as long as it's open.
#pragma once

#include "common/ui/Screen.h"
#include "common/ui/SlotList.h"
#include "data/records/SocialRecords.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

// What somebody has said: the player's own words stand at the right.
class ChatSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Ban_Window)
  WIDGETS(TextEnum, Set_Nickname, Set_Message, Set_My_Nickname, Set_My_Message)
  WIDGETS(ImageEnum, Set_Profile_Icon, Set_My_Profile_Icon)
  WIDGETS(GetObjectEnum, Get_Other_Layer, Get_My_Chat_Layer)

  void OnUpdateUI(const ChatRowData& row);
  void OnGrow() const;  // the bubble of a new message

  std::string ChatId, Nickname;
};

// Somebody whom the player has blocked.
class ChatBanSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Unban)
  WIDGETS(TextEnum, Set_Nickname)

  std::string BanTargetPlayFabId;
};

class ChatUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Button_Close, Button_Guide, Button_Publish, Button_Unban_Window, Button_Ban_Win_Close, Button_Ban,
          Button_W_Setting_Close)
  WIDGETS(TextEnum, Set_Ban_User_Notice)
  WIDGETS(TabContentEnum, Tab_Content_All)
  WIDGETS(SlotContentEnum, Slot_Content_All, Slot_Content_Ban_List)
  WIDGETS(WindowEnum, Window_Main, Window_Ban, Window_Setting)
  WIDGETS(GetObjectEnum, Get_Message_Input, Get_Wait, Get_Empty)

  void OnInit();
  void OnOpenUI();
  void OnCloseUI();
  void OnFrame() override;

 private:
  Routine OnOpenProcess();
  void OnChatPublishProcess();
  void OnRefreshUI();
  void KeepAtEnd();

  void OnOpenWinBanUI(const ChatSlotUIEntity& slot);
  void OnCloseWinBanUI();
  void OnBanButtonClick();
  void OnOpenWinSettingUI();
  void OnCloseWinSettingUI();
  void RefreshBanList();

  SlotList<ChatSlotUIEntity, ChatRowData> rows;
  SlotList<ChatBanSlotUIEntity, std::string> banned;
  std::string banTargetId, banTargetNickname;
  Routine opening;
  bool isAtEnd = true;  // the latest message is in sight, and new ones come into it
  float listHeight = 0;
};

extern Screen<ChatUIManager> ChatUIMgr;

}  // namespace Tovalen
