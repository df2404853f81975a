#include "common/ui/UIBase.h"
#include "engine/ui/ScreenFixture.h"

namespace Tovalen {
namespace {

class UIBaseTest : public ScreenFixture {};

TEST_F(UIBaseTest, ReachesItsChildrenByName) {
  Object& object = Load(R"(<template name="Slot"><text name="Set_Title" text="slot"/><button name="Buy"/></template>
                           <panel name="Window_Main"><text name="Set_Title" text="own"/><text name="Title"/>
                             <image name="Set_Icon"/><button name="Close"/><row name="Slot_Content_Goods" hidden="true"/>
                             <use template="Slot" name="Get_Slot"/></panel>)");
  UIBase& screen = AddUI<UIBase>(object);
  EXPECT_EQ(screen.TextOf("Set_Title").GetText(), "own");
  EXPECT_EQ(screen.BuildAutoEnumMembersBody("  "),
            "  .ButtonEnum = \"Close\",\n  .TextEnum = \"Set_Title\",\n  .ImageEnum = \"Set_Icon\",\n"
            "  .SlotContentEnum = \"Slot_Content_Goods\",\n  .WindowEnum = \"Window_Main\",\n"
            "  .GetObjectEnum = \"Get_Slot\",\n");
  UIBase& slot = AddUI<UIBase>(screen.ObjectOf("Get_Slot"));
  EXPECT_EQ(slot.TextOf("Set_Title").GetText(), "slot");
  EXPECT_NO_THROW(slot.ButtonOf("Buy"));

  const std::string place = object.Name + ".xml: " + object.Name;
  const UINames names{.ButtonEnum = "Close Buy", .TextEnum = "Set_Title", .WindowEnum = "Window_Main Window_Help"};
  EXPECT_EQ(screen.MissingNames(names),
            (std::vector<std::string>{place + " has no ButtonEnum Buy", place + " has no WindowEnum Window_Help"}));
  try {
    screen.ButtonOf("Buy");
    FAIL();
  } catch (const std::out_of_range& error) {
    EXPECT_EQ(error.what(), place + " has no button \"Buy\"");
  }
}

TEST_F(UIBaseTest, IsOpenWhileItsObjectIsShown) {
  UIBase& screen = AddUI<UIBase>(Load(""));
  UIBase& slot = AddUI<UIBase>(scene.AddChild("Has no canvas"));
  for (UIBase* each : {&screen, &slot}) {
    EXPECT_TRUE(each->IsOpenUI());
    each->GetObject().SetActive(false);
    EXPECT_FALSE(each->IsOpenUI());
    each->GetObject().SetActive(true);
    EXPECT_TRUE(each->IsOpenUI());
  }
  ASSERT_NE(screen.MasterCanvas, nullptr);
  EXPECT_TRUE(screen.MasterCanvas->Enabled);
}

}  // namespace
}  // namespace Tovalen
