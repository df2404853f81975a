#include "gacha/ui/DrawSwitches.h"

#include "common/ui/Alert.h"
#include "common/words/GetWord.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

DrawSwitches& DrawSwitches::In(Object& place, NextDraw next) {
  DrawSwitches& switches = AddUI<DrawSwitches>(place);
  switches.next = std::move(next);
  switches.OnInit();
  return switches;
}

void DrawSwitches::OnInit() {
  ButtonOf(ButtonEnum::Button_Continue).Click.Add({this, &DrawSwitches::OnContinueButton});
  ButtonOf(ButtonEnum::Button_Effect_Skip).Click.Add({this, &DrawSwitches::OnEffectSkipButton});
  OnRefreshUI();
}

void DrawSwitches::OnRefreshUI() {
  TextOf(TextEnum::Set_Button_Continue)
      .SetText(isContinued ? GetWord::Key("Lang_Gacha_UI_Button_Continue_Stop")
                           : GetWord::Key("Lang_Gacha_UI_Button_Continue", {std::to_string(next.GetCount())}));
  ObjectOf(GetObjectEnum::Get_Continue_Check).SetActive(isContinued);
  ObjectOf(GetObjectEnum::Get_Effect_Skip_Check).SetActive(isEffectSkipped);
}

void DrawSwitches::OnRevealed() {
  drawingOn.Stop();  // the player was faster
  if (isContinued) drawingOn = DrawOn();
}

Routine DrawSwitches::DrawOn() {
  co_await RealSeconds(next.PauseSeconds);
  if (isContinued) next.Draw();
}

void DrawSwitches::OnContinueButton() {
  if (isContinued) return SetContinue(false);
  if (!next.CanBePaid()) return Alert::FlowNotice::Key("Lang_Default_UI_Not_Enough_Goods");
  SetContinue(true);
  next.Draw();
}

void DrawSwitches::OnEffectSkipButton() {
  isEffectSkipped = !isEffectSkipped;
  OnRefreshUI();
  if (isEffectSkipped) next.ShowAll();
}

void DrawSwitches::SetContinue(bool isOn) {
  isContinued = isOn;
  if (!isOn) drawingOn.Stop();
  OnRefreshUI();
}

}  // namespace Tovalen
