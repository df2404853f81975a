#include "GameFixture.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "engine/scene/Object.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/ScreenScript.h"
#include "guide/GuidePointer.h"
#include "guide/GuideQuest.h"

namespace Tovalen {
namespace {

constexpr std::string_view Bar = "GuideQuestUI/Button_Check", Menu = "MainIconUI/Menu_Button/Button_Go";

// The first reward was taken; the next quest is done in the window of the gear.
class GuidePointerTest : public GameFixture {
 protected:
  GuidePointerTest() {
    Start();
    StartPlaying();
    RunUntil(&GuideQuestCheckSystem::IsGuideQuestGoal);
    TapOn(Bar);
    Run(0.5);
  }

  void Press() {
    EXPECT_EQ(Tap(*GuidePointerSystem::GetTarget().Next), "");
    Run(0.5);
  }
  static std::string Pointed() {
    const Object* next = GuidePointerSystem::GetTarget().Next;
    return next ? next->Name : "";
  }
  static bool CanPress(std::string_view path) { return WhyNotPressable(*FindOnScreen(path)).empty(); }
};

TEST_F(GuidePointerTest, FollowsThePlayerFromWindowToWindow) {
  Press();
  EXPECT_EQ(Pointed(), "Button_Recommend_Equip");
  UIManager::GetInstance().AndroidBackButtonCloseSys->OnUseStack();
  Run(0.5);
  EXPECT_EQ(Pointed(), "Button_Go");  // back to the menu
  Press();
  Press();
  EXPECT_EQ(Pointed(), "Button_Close");  // the reward waits behind the window
  Press();
  EXPECT_EQ(Pointed(), "Button_Check");
}

TEST_F(GuidePointerTest, ATouchBesideTheLightSetsThePlayerFree) {
  constexpr Vec2 field{540, 700};
  EXPECT_FALSE(CanPress(Menu));
  ScreenInput::Get().PointerDown(field);
  ScreenInput::Get().PointerUp(field);
  Run(0.5);
  EXPECT_TRUE(CanPress(Menu));
  TapOn(Bar);  // asks to be led again, right to the place
  Run(0.5);
  EXPECT_EQ(Pointed(), "Button_Recommend_Equip");
}

}  // namespace
}  // namespace Tovalen
