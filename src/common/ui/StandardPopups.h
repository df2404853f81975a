// The screens behind Alert. They are there before any other manager starts.
#pragma once

#include "common/ui/Screen.h"

namespace Tovalen {

// A line over all else that fades by itself.
class FlowNoticeUIManager : public UIBase {
 public:
  WIDGETS(TextEnum, Set_Notice)

  void OnInit() {}
  void OnShowNoticeUI(std::string_view noticeText);
  void OnCloseUI();
};

extern Screen<FlowNoticeUIManager> FlowNoticeUIMgr;

// A question with two answers.
class ChoicePopupUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Cancel_Button, Accept_Button)
  WIDGETS(TextEnum, Set_Title, Set_Description, Set_Cancel_Button, Set_Accept_Button)
  WIDGETS(WindowEnum, Window_Main)

  void OnInit() {}
  void OnOpenUI(std::string_view title, std::string_view description, const Action& acceptAction,
                std::string_view acceptText, const Action& cancelAction, std::string_view cancelText,
                bool addCloseToAccept);
  void OnCloseUI();

 private:
  void SetAnswer(ButtonEnum button, const Action& answer, bool closes);

  int questions = 0;  // asked so far
};

extern Screen<ChoicePopupUIManager> ChoicePopupUIMgr;

// Something to read, with one button. Long texts scroll.
class NoticePopupUIManager : public UIBase {
 public:
  WIDGETS(ButtonEnum, Accept_Button)
  WIDGETS(TextEnum, Set_Title, Set_Description, Set_Accept_Button)
  WIDGETS(WindowEnum, Window_Main)
  WIDGETS(GetObjectEnum, Get_Scroll)

  void OnInit() {}
  void OnOpenUI(std::string_view title, std::string_view description, const Action& acceptAction,
                std::string_view acceptText);
  void OnOpenBigSizeUI(std::string_view title, std::string_view description, const Action& acceptAction,
                       std::string_view acceptText);
  void OnCloseUI();

 private:
  void Open(Vec2 size, std::string_view title, std::string_view description, const Action& acceptAction,
            std::string_view acceptText);

  int notices = 0;  // opened so far
};

extern Screen<NoticePopupUIManager> NoticePopupUIMgr;

}  // namespace Tovalen
