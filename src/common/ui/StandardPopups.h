// The screens behind Alert. They are there before any other manager starts.
#pragma once

#include "common/ui/UIBase.h"

namespace Tovalen {

// A line over all else that fades by itself.
class FlowNoticeUIManager : public UIBase {
 public:
  static constexpr UINames Names{.TextEnum = "Set_Notice"};

  void OnInit() {}
  void OnShowNoticeUI(std::string_view noticeText);
  void OnCloseUI();
};

// A question with two answers. While it asks whether to leave the game (GetDataRealTime.IsExitChoicePopUIOpen) only its
// buttons close it, not the back key, which is still held down.
class ChoicePopupUIManager : public UIBase {
 public:
  static constexpr UINames Names{.ButtonEnum = "Cancel_Button Accept_Button",
                                 .TextEnum = "Set_Title Set_Description Set_Cancel_Button Set_Accept_Button",
                                 .WindowEnum = "Window_Main"};

  void OnInit() {}
  void OnOpenUI(std::string_view title, std::string_view description, const Action& acceptAction,
                std::string_view acceptText, const Action& cancelAction, std::string_view cancelText,
                bool addCloseToAccept);
  void OnCloseUI();
  void OnCloseUIImmediate();

 private:
  void SetAnswer(std::string_view button, const Action& answer, bool closes);

  int questions = 0;  // asked so far
};

// Something to read, with one button. Long texts scroll.
class NoticePopupUIManager : public UIBase {
 public:
  static constexpr UINames Names{.ButtonEnum = "Accept_Button",
                                 .TextEnum = "Set_Title Set_Description Set_Accept_Button",
                                 .WindowEnum = "Window_Main",
                                 .GetObjectEnum = "Get_Scroll"};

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

}  // namespace Tovalen
