#include "common/ui/UIBase.h"
#include "engine/Log.h"
#include "engine/ui/ScreenFixture.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {
namespace {

class UIBaseTest : public ScreenFixture {};

struct Slot : UIBase {
  WIDGETS(ButtonEnum, Buy)
  WIDGETS(TextEnum, Set_Title)
};

struct Shop : UIBase {
  WIDGETS(ButtonEnum, Close, Buy)
  WIDGETS(TextEnum, Set_Title)
  WIDGETS(WindowEnum, Window_Main, Window_Help)
  WIDGETS(GetObjectEnum, Get_Slot)
};

TEST_F(UIBaseTest, ReachesItsChildrenByName) {
  Object& object = Load(R"(<template name="Slot"><text name="Set_Title" text="slot"/><button name="Buy"/></template>
                           <panel name="Window_Main"><text name="Set_Title" text="own"/><text name="Title"/>
                             <image name="Set_Icon"/><button name="Close"/><row name="Slot_Content_Goods" hidden="true"/>
                             <use template="Slot" name="Get_Slot"/></panel>)");
  const std::string place = object.Name + ".xml: " + object.Name;
  const LogCapture log;
  const Shop& screen = AddUI<Shop>(object);
  EXPECT_EQ(log.Lines, (std::vector<std::string>{"error: " + place + " has no ButtonEnum Buy",
                                                 "error: " + place + " has no WindowEnum Window_Help"}));
  EXPECT_EQ(screen.TextOf(Shop::TextEnum::Set_Title).GetText(), "own");
  const Slot& slot = AddUI<Slot>(screen.ObjectOf(Shop::GetObjectEnum::Get_Slot));
  EXPECT_EQ(slot.TextOf(Slot::TextEnum::Set_Title).GetText(), "slot");
  EXPECT_NO_THROW(slot.ButtonOf(Slot::ButtonEnum::Buy));
  try {
    screen.ButtonOf(Shop::ButtonEnum::Buy);
    FAIL();
  } catch (const std::out_of_range& error) {
    EXPECT_EQ(error.what(), place + " has no \"Buy\"");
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
