#include "common/ui/StandardPopups.h"

#include "common/ui/kit/Motion.h"
#include "common/words/GetWord.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

Screen<NoticePopupUIManager> NoticePopupUIMgr{"NoticePopupUI"};
Screen<ChoicePopupUIManager> ChoicePopupUIMgr{"ChoicePopupUI"};
Screen<FlowNoticeUIManager> FlowNoticeUIMgr{"FlowNoticeUI"};

void FlowNoticeUIManager::OnShowNoticeUI(std::string_view noticeText) {
  TextOf(TextEnum::Set_Notice).SetText(noticeText);
  Kit::ShowForAWhile(GetObject(), 1.5, 0.25);
}

void FlowNoticeUIManager::OnCloseUI() {
  Tween::KillAll(GetObject());
  GetObject().SetActive(false);
}

// An answer may ask the next question, which then stays open.
void ChoicePopupUIManager::SetAnswer(ButtonEnum button, const Action& answer, bool closes) {
  ButtonOf(button).Click.Replace(this, [this, answer, closes] {
    const int question = questions;
    answer();
    if (closes && question == questions) OnCloseUI();
  });
}

void ChoicePopupUIManager::OnOpenUI(std::string_view title, std::string_view description, const Action& acceptAction,
                                    std::string_view acceptText, const Action& cancelAction,
                                    std::string_view cancelText, bool addCloseToAccept) {
  ++questions;
  TextOf(TextEnum::Set_Title).SetText(title);
  TextOf(TextEnum::Set_Description).SetText(description);
  TextOf(TextEnum::Set_Accept_Button).SetText(acceptText);
  TextOf(TextEnum::Set_Cancel_Button).SetText(cancelText.empty() ? GetWord::Key("Lang_Default_UI_Close") : cancelText);
  SetAnswer(ButtonEnum::Accept_Button, acceptAction, addCloseToAccept);
  SetAnswer(ButtonEnum::Cancel_Button, cancelAction, true);
  ShowPopup({this, &ChoicePopupUIManager::OnCloseUI});
}

void ChoicePopupUIManager::OnCloseUI() {
  ButtonOf(ButtonEnum::Accept_Button).Click.Clear();  // no second press while it shrinks
  ButtonOf(ButtonEnum::Cancel_Button).Click.Clear();
  HidePopup({this, &ChoicePopupUIManager::OnCloseUI});
}

void NoticePopupUIManager::OnOpenUI(std::string_view title, std::string_view description, const Action& acceptAction,
                                    std::string_view acceptText) {
  Open({900, 800}, title, description, acceptAction, acceptText);
}

void NoticePopupUIManager::OnOpenBigSizeUI(std::string_view title, std::string_view description,
                                           const Action& acceptAction, std::string_view acceptText) {
  Open({1000, 1400}, title, description, acceptAction, acceptText);
}

void NoticePopupUIManager::Open(Vec2 size, std::string_view title, std::string_view description,
                                const Action& acceptAction, std::string_view acceptText) {
  ++notices;
  UIRect& window = *UIRect::Of(WindowOf(WindowEnum::Window_Main));
  window.Rules.Width = {Length::Pixels, size.X};
  window.Rules.MostHeight = size.Y;  // longer texts scroll
  window.MarkDirty();
  TextOf(TextEnum::Set_Title).SetText(title);
  TextOf(TextEnum::Set_Description).SetText(description);
  TextOf(TextEnum::Set_Accept_Button).SetText(acceptAction ? acceptText : GetWord::Key("Lang_Default_UI_Enter_Button"));
  ButtonOf(ButtonEnum::Accept_Button).Click.Replace(this, [this, acceptAction] {
    const int notice = notices;
    acceptAction();
    if (notice == notices) OnCloseUI();  // the action may show the next one
  });
  ShowPopup({this, &NoticePopupUIManager::OnCloseUI});
  ObjectOf(GetObjectEnum::Get_Scroll).Get<ScrollView>()->SetVerticalPosition(1);
}

void NoticePopupUIManager::OnCloseUI() {
  ButtonOf(ButtonEnum::Accept_Button).Click.Clear();
  HidePopup({this, &NoticePopupUIManager::OnCloseUI});
}

}  // namespace Tovalen
