#include "GameFixture.h"
#include "common/ui/TabRow.h"
#include "engine/ui/ScreenFile.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/ScreenScript.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {
namespace {

TEST_F(GameFixture, TabsFollowTheirTable) {
  Start();
  StartPlaying();
  Object& tabs = *MakeSlot("ArtifactTab", *FindOnScreen("GoodsUI")).Find("Get_Modes");
  TabRow& row = TabRow::In(tabs);
  const auto press = [&](std::string_view key) {
    ScreenInput::Get().Press(*tabs.Find(key)->GetInChildren<Button>());
    return row.Chosen().Key;
  };
  const auto hasDot = [&](std::string_view key) { return tabs.Find(key)->Find("Get_Dot")->IsActive(); };

  bool isDue = false;
  const Tab first{.Key = "First", .Shows = "Button_Artifact_Upgrade"};
  const Tab third{.Key = "Third", .IsDue = [&] { return isDue; }, .Shows = "Get_Summon"};
  row.Show({first,
            {.Key = "Second", .Lock = {.Reason = "Not before noon"}, .IsDue = [] { return true; }},
            third,
            {.Key = "Away", .Opens = "QuestListUI"}});
  EXPECT_EQ(press("Second"), "First");
  EXPECT_EQ(TextAt("FlowNoticeUI/Set_Notice"), "Not before noon");
  EXPECT_FALSE(hasDot("Second") || hasDot("Third"));
  isDue = true;
  Run(1);
  EXPECT_TRUE(hasDot("Third"));
  EXPECT_FALSE(IsShown("GoodsUI/Get_Summon"));
  EXPECT_EQ(press("Third"), "Third");
  EXPECT_TRUE(IsShown("GoodsUI/Get_Summon"));
  EXPECT_EQ(press("Away"), "Third");
  EXPECT_TRUE(IsShown("QuestListUI"));

  row.Show({third, first});
  EXPECT_EQ(row.Chosen().Key, "Third");
  row.Show({first});
  EXPECT_EQ(row.Chosen().Key, "First");
}

}  // namespace
}  // namespace Tovalen
