// What the player sets: language, sound, what is shown, reminders; and the ways to news, help and the account.
#pragma once

#include "common/ui/Screen.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

struct RealTimeState;

class GameSettingUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Close_Button, Button_Language, Button_Screen_Damage, Button_Screen_Item_Drop,
          Button_Screen_Effect, Button_Screen_Voice, Button_Push_Agree, Button_Push_DND, Button_DND_Start_Down,
          Button_DND_Start_Up, Button_DND_End_Down, Button_DND_End_Up, Button_Use_Coupon, Button_News, Button_CS,
          Button_Term, Button_Community, Button_Review, Button_More, Button_Device_Change, Button_Account,
          Button_Server_Save)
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

extern Screen<GameSettingUIManager> GameSettingUIMgr;

}  // namespace Tovalen
