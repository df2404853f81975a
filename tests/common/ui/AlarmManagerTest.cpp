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
  AlarmManager::OnRemind();
  EXPECT_FALSE(IsLit("GlobalMenuUI/EquipmentUI_Button"));
  isSomethingToDo = true;
  AlarmManager::OnSomethingChanged();
  EXPECT_TRUE(IsLit("GlobalMenuUI/EquipmentUI_Button"));
  TapOn("GlobalMenuUI/EquipmentUI_Button/Button_Go");
  EXPECT_TRUE(IsShown("EquipmentInventoryUI/Dot_Equipment_Inventory_Tab_Ring"));
  EXPECT_FALSE(IsLit("GlobalMenuUI/EquipmentUI_Button"));  // the player has seen it
  Run(60);
  EXPECT_TRUE(IsLit("GlobalMenuUI/EquipmentUI_Button"));
  isSomethingToDo = false;
  AlarmManager::OnSomethingChanged();
  EXPECT_FALSE(IsLit("GlobalMenuUI/EquipmentUI_Button"));
  EXPECT_FALSE(IsShown("EquipmentInventoryUI/Dot_Equipment_Inventory_Tab_Ring"));
}

TEST_F(AlarmTest, LockedEntriesHaveNone) {
  AlarmManager::OnShow(GlobalMenu_Friends);
  EXPECT_FALSE(IsLit("GlobalMenuUI/FriendsUI_Button"));
}

TEST_F(AlarmTest, ATapPutsOutWhatWasSeen) {
  Object& screen = Scenes::Get().Current();
  const auto tapAndLook = [&](NewIconObjectEnum dot) {
    Button& button = screen.AddChild("Button").Add<Button>();
    Object& place = button.GetObject().AddChild("Dot");
    AlarmManager::OnAddPlace(dot, place);
    AlarmManager::OnShow(dot);
    EXPECT_TRUE(place.IsActive());
    button.Click.Run();
    return place.IsActive();
  };
  EXPECT_FALSE(tapAndLook(GlobalMenu_Collection_Tab_Product));
  EXPECT_TRUE(tapAndLook(Ability_Gold_SmitePerStat));  // it stands on the purchase itself
}

}  // namespace
}  // namespace Tovalen
