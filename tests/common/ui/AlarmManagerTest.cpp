#include "GameFixture.h"
#include "common/ui/AlarmManager.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {
namespace {

using enum NewIconObjectEnum;

class AlarmTest : public GameFixture {
 protected:
  AlarmTest() {
    Start();
    StartPlaying();
  }

  bool IsLit(std::string_view entry) {
    Run(1);
    return IsShown(std::string(entry) + "/Get_Dot");
  }
};

TEST_F(AlarmTest, DotsLeadFromTheMenuToTheButton) {
  bool isSomethingToDo = false;
  AlarmManager::LightWhile(Equipment_Inventory_Tab_Ring, [&] { return isSomethingToDo; });
  AlarmManager::OnSomethingChanged();
  EXPECT_FALSE(IsLit("GlobalMenuUI/EquipmentUI_Button"));
  isSomethingToDo = true;
  AlarmManager::OnSomethingChanged();
  EXPECT_TRUE(IsLit("GlobalMenuUI/EquipmentUI_Button"));
  TapOn("GlobalMenuUI/EquipmentUI_Button/Button_Go");
  EXPECT_TRUE(IsShown("EquipmentInventoryUI/Dot_Equipment_Inventory_Tab_Ring"));
  EXPECT_FALSE(IsLit("GlobalMenuUI/EquipmentUI_Button"));  // the player has seen it
  Run(60);
  EXPECT_FALSE(IsLit("GlobalMenuUI/EquipmentUI_Button"));
  AlarmManager::OnTellAgain();
  TapOn("GlobalMenuUI/AbilityUI_Button/Button_Go");  // gear waits for it
  EXPECT_TRUE(IsLit("GlobalMenuUI/EquipmentUI_Button"));
  for (const bool isIt : {false, true, false}) {  // the last chance is gone, and there is a new one
    isSomethingToDo = isIt;
    AlarmManager::OnSomethingChanged();
    EXPECT_EQ(IsLit("GlobalMenuUI/EquipmentUI_Button"), isIt);
  }
  EXPECT_FALSE(IsShown("EquipmentInventoryUI/Dot_Equipment_Inventory_Tab_Ring"));
}

TEST_F(AlarmTest, WhatIsFreeToFetchStaysUntilItIsFetched) {
  bool isGift = true;
  AlarmManager::LightWhile(
      Gacha_Tab_Skill, [&] { return isGift; }, DotFor::Gift);
  AlarmManager::OnSomethingChanged();
  EXPECT_TRUE(IsLit("GlobalMenuUI/GachaUI_Button"));
  TapOn("GlobalMenuUI/GachaUI_Button/Button_Go");
  EXPECT_TRUE(IsLit("GlobalMenuUI/GachaUI_Button"));
  isGift = false;
}

TEST_F(AlarmTest, GrowthIsToldOneAfterTheOther) {
  for (const NewIconObjectEnum dot : {Equipment_Inventory_Tab_Ring, GlobalMenu_Ability_Tab_Gold}) {
    AlarmManager::LightWhile(dot, [] { return true; });
  }
  AlarmManager::OnSomethingChanged();
  EXPECT_TRUE(IsLit("GlobalMenuUI/AbilityUI_Button"));
  EXPECT_FALSE(IsLit("GlobalMenuUI/EquipmentUI_Button"));
  TapOn("GlobalMenuUI/AbilityUI_Button/Button_Go");
  EXPECT_TRUE(IsLit("GlobalMenuUI/EquipmentUI_Button"));
}

TEST_F(AlarmTest, WhatIsLockedHasNone) {
  AlarmManager::OnShow(GlobalMenu_Friends);
  EXPECT_FALSE(IsLit("GlobalMenuUI/FriendsUI_Button"));
  AlarmManager::LightWhile(GlobalMenu_Ability_Tab_Herb,
                           [] { return true; });  // a tab of a window that nobody opened yet
  AlarmManager::OnSomethingChanged();
  EXPECT_FALSE(IsLit("GlobalMenuUI/AbilityUI_Button"));
}

TEST_F(AlarmTest, ATapPutsOutWhatWasSeen) {
  Object& screen = Scenes::Get().Current();
  Button& button = screen.AddChild("Button").Add<Button>();
  Object& place = button.GetObject().AddChild("Dot");
  AlarmManager::OnAddPlace(MainIconHonor, place);
  AlarmManager::OnShow(MainIconHonor);
  EXPECT_TRUE(place.IsActive());
  button.Click.Run();
  EXPECT_FALSE(place.IsActive());

  AlarmManager::OnShow(Partner_Level_Up);
  AlarmManager::OnTouch(Partner_Level_Up);  // it stands on the purchase itself
  EXPECT_TRUE(AlarmManager::IsOn(Partner_Level_Up));
}

}  // namespace
}  // namespace Tovalen
