#include <gtest/gtest.h>

#include "common/GetDataRealTime.h"
#include "common/ui/Alert.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/StandardPopups.h"
#include "common/ui/UIManager.h"
#include "engine/Log.h"
#include "engine/loop/FrameLoop.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/ScreenScript.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {
namespace {

class PopupsTest : public testing::Test {
 protected:
  PopupsTest() {
    GetDataRealTime.LanguageUse = SystemLanguage::English;
    ui.OnInit();
    ui.OnSetFirstUI();
    question = ChoicePopupUIMgr.Get();
  }
  ~PopupsTest() override {
    FrameLoop::Get().Clear();
    ScreenInput::Get().Clear();
    GetDataRealTime = {};
  }

  static void Run(double seconds) {
    for (double passed = 0; passed < seconds - 0.001; passed += 0.05) FrameLoop::Get().RunFrame(0.05);
  }
  void Press(UIBase& popup, std::string_view button) { EXPECT_EQ(Tap(popup.ButtonUIDic.at(button)->GetObject()), ""); }
  Action Note(const char* name) {
    return Action::Free([this, name] { done += name; });
  }

  LogCapture log;
  UIManager& ui = UIManager::GetInstance();
  ChoicePopupUIManager* question = nullptr;
  std::string done;
};

TEST_F(PopupsTest, TheBackKeyClosesWhatWasOpenedLast) {
  UIAndroidBackButtonCloseSystem& stack = *ui.AndroidBackButtonCloseSys;
  const Action a = Note("A"), b = Note("B");
  for (const Action& opened : {a, b, a}) stack.OnAddStack(opened);
  stack.OnUseStack();
  stack.OnRemoveStack(a);  // all of its entries
  stack.OnUseStack();
  stack.OnRemoveStack(a);  // takes nobody else's
  stack.OnUseStack();
  stack.OnRemoveStack(b);
  stack.OnUseStack();
  EXPECT_EQ(done, "ABB");
  EXPECT_FALSE(stack.IsHaveStack());
}

TEST_F(PopupsTest, ANoticeStaysItsWholeTimeAfterAnotherOne) {
  const UIBase& notice = *FlowNoticeUIMgr;
  Alert::FlowNotice::Text("first");
  Run(1.7);
  Alert::FlowNotice::Text("second");
  Run(1.45);
  EXPECT_EQ(notice.TextUIDic.at("Set_Notice")->GetText(), "second");
  EXPECT_EQ(UIRect::Of(notice.GetObject())->Alpha, 1);
  Run(0.4);
  EXPECT_FALSE(notice.IsOpenUI());
}

TEST_F(PopupsTest, AQuestionRunsWhatWasChosenOnceAndCloses) {
  Alert::ChoicePopup::Open("Buy?", "", Note("bought "), "Buy");
  EXPECT_EQ(question->TextUIDic.at("Set_Cancel_Button")->GetText(), "Close");
  Press(*question, "Cancel_Button");
  Run(0.2);
  EXPECT_FALSE(question->IsOpenUI());
  EXPECT_FALSE(ui.AndroidBackButtonCloseSys->IsHaveStack());

  Alert::ChoicePopup::Open("Buy?", "", Note("bought "), "Buy", Note("left "), "Leave");
  Press(*question, "Accept_Button");
  EXPECT_NE(Tap(question->ButtonUIDic.at("Accept_Button")->GetObject()), "") << "it shrinks";
  Run(0.2);
  EXPECT_FALSE(question->IsOpenUI());

  Alert::ChoicePopup::Open("Buy?", "", Note("tried "), "Buy", Note("left "), "Leave", false);
  Press(*question, "Accept_Button");
  Run(0.2);
  EXPECT_TRUE(question->IsOpenUI());
  Press(*question, "Cancel_Button");
  EXPECT_EQ(done, "bought tried left ");
}

TEST_F(PopupsTest, AnAnswerCanAskTheNextQuestion) {
  const Action next = [] { Alert::ChoicePopup::Open("Really?", "", {}, "Yes"); };
  Alert::ChoicePopup::Open("Sell?", "", next, "Yes");
  Press(*question, "Accept_Button");
  Run(0.5);
  EXPECT_TRUE(question->IsOpenUI());
  EXPECT_EQ(question->TextUIDic.at("Set_Title")->GetText(), "Really?");

  Alert::ChoicePopup::Close();
  Alert::ChoicePopup::Open("Again?", "", {}, "Yes");  // while the last one still shrinks
  Run(0.5);
  EXPECT_TRUE(question->IsOpenUI());
  EXPECT_EQ(question->WindowUIDic.at("Window_Main")->LocalScale.X, 1);
}

// A window that a popup opens must not lie under it, whatever their layout files say.
TEST_F(PopupsTest, WhatIsOpenedLaterLiesOnTop) {
  Alert::NoticePopup::Open("Notice", "");
  Alert::ChoicePopup::Open("Question", "", {}, "Yes");
  Run(0.5);
  const auto onTop = [] { return Canvas::Shown().end()[-2]->GetObject().Name; };  // but for sparks under the finger
  EXPECT_EQ(onTop(), "ChoicePopupUI");
  ui.AndroidBackButtonCloseSys->OnUseStack();
  Run(0.5);
  EXPECT_EQ(onTop(), "NoticePopupUI");
  Alert::ChoicePopup::Open("Question", "", {}, "Yes");
  Alert::NoticePopup::Open("Notice", "");  // opened again, it comes to the top
  EXPECT_EQ(onTop(), "NoticePopupUI");
}

TEST_F(PopupsTest, LongNoticesScrollAndBeginAtTheTop) {
  const UIBase& notice = *NoticePopupUIMgr;
  std::string text;
  for (int i = 0; i < 100; ++i) text += "line\n";
  ScrollView& view = *notice.GetObjectUIDic.at("Get_Scroll")->Get<ScrollView>();
  for (int i = 0; i < 2; ++i) {
    Alert::NoticePopup::OpenBig("News", text);
    EXPECT_EQ(view.VerticalPosition(), 1);
    EXPECT_GT(view.ContentSize().Y, view.ViewportSize().Y);
    view.SetVerticalPosition(0);
  }
  EXPECT_EQ(notice.TextUIDic.at("Set_Accept_Button")->GetText(), "OK");
  Press(*NoticePopupUIMgr, "Accept_Button");
  Run(0.2);
  EXPECT_FALSE(notice.IsOpenUI());
}

}  // namespace
}  // namespace Tovalen
