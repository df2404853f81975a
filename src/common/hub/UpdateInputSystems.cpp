#include "common/hub/UpdateInputSystems.h"

#include "common/GetDataRealTime.h"
#include "common/device/SystemManager.h"
#include "common/ui/Alert.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "common/words/GetWord.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Widgets.h"
#include "save/AppSystem.h"

namespace Tovalen {

void UpdateButtonRepeatSystem::OnStartRepeat(Button& button) {
  OnStopRepeat();
  currentRepeatButton = button;
  list = button.GetObject().GetInParents<ScrollView>();
  if (list) list->Enabled = false;
  repeatHandle = Repeat();
}

Routine UpdateButtonRepeatSystem::Repeat() {
  for (int frame = 0; frame < 10; ++frame) co_await NextFrame{};
  while (currentRepeatButton && currentRepeatButton->CanBePressed()) {
    currentRepeatButton->Click.Run();
    co_await NextFrame{};
  }
  OnStopRepeat();
}

void UpdateButtonRepeatSystem::OnStopRepeat() {
  if (list) list->Enabled = true;
  list = nullptr;
  currentRepeatButton = nullptr;
  repeatHandle.Stop();
}

void UpdateButtonRepeatSystem::OnStopRepeat(const Button& button) {
  if (currentRepeatButton.Get() == &button) OnStopRepeat();
}

void UpdateAndroidBackKeyCheckSystem::OnFrame() {
  if (!ScreenInput::Get().IsBackHeld()) return;
  UIAndroidBackButtonCloseSystem& open = *UIManager::GetInstance().AndroidBackButtonCloseSys;
  if (open.IsHaveStack()) {
    open.OnUseStack();
  } else if (GetDataRealTime.IsPlaySceneLoadDone) {
    OnCheckExit();
  }
}

void UpdateAndroidBackKeyCheckSystem::OnCheckExit() {
  Alert::ChoicePopup::Open(
      GetWord::Key("Lang_Update_Manager_Exit_Title"), GetWord::Key("Lang_Update_Manager_Exit_Desc"),
      {SystemManager::GetInstance().AppSys.get(), &AppSystem::OnGameSaveAndQuit},
      GetWord::Key("Lang_Update_Manager_Exit_Accept"), [] { GetDataRealTime.IsExitChoicePopUIOpen = false; },
      GetWord::Key("Lang_Default_UI_Close"));
  GetDataRealTime.IsExitChoicePopUIOpen = true;  // the key may still be held, which would close the question
}

}  // namespace Tovalen
