#include "common/words/GetWord.h"
#include "engine/Log.h"
#include "engine/ui/ScreenFixture.h"

namespace Tovalen {
namespace {

class ScreenFileTest : public ScreenFixture {};

struct Mistake {
  const char* Contents;
  const char* Told;
};

TEST_F(ScreenFileTest, TellsMistakesWithFileLineAndName) {
  const Mistake mistakes[] = {
      {"<screen name=\"X\">\n<panell name=\"A\"/></screen>", "X.xml:2: panell \"A\": unknown element"},
      {"<screen name=\"X\"><row widht=\"3\"/></screen>", "X.xml:1: row: unknown attribute \"widht\""},
      {"<screen name=\"X\"><row limit=\"3\"/></screen>", "X.xml:1: row: unknown attribute \"limit\""},
      {"<screen name=\"X\"><row width=\"3x\"/></screen>", "X.xml:1: row: can't read width=\"3x\""},
      {"<screen name=\"X\"><row width=\"nan\"/></screen>", "X.xml:1: row: can't read width=\"nan\""},
      {"<screen name=\"X\"><grid columns=\"2.5\"/></screen>", "X.xml:1: grid: can't read columns=\"2.5\""},
      {"<screen name=\"X\"><text color=\"#12\"/></screen>", "X.xml:1: text: can't read color=\"#12\""},
      {"<screen name=\"X\"><row padding=\"\"/></screen>", "X.xml:1: row: can't read padding=\"\""},
      {"<screen name=\"X\"><row style=\"odd\"/></screen>", "X.xml:1: row: unknown style \"odd\""},
      {"<screen name=\"X\"><use template=\"Odd\"/></screen>", "X.xml:1: use: there is no template \"Odd\""},
      {"<screen name=\"X\"><button/></screen>", "X.xml:1: button: a button needs a name"},
      {"<screen name=\"X\"><text name=\"Set_A\"/>\n\n<text name=\"Set_A\"/></screen>",
       "X.xml:3: text \"Set_A\": there are two with this name"},
      {"<screen name=\"X\"><template name=\"T\"><use template=\"T\"/></template></screen>", "lies in itself"},
      {"<screen name=\"Y\"/>", "should be named like its file"},
      {"<screen name=\"X\">\n<row></screen>", "X.xml:2: <row> is not closed before line 2"},
      {"<screen name=\"X\">\n<row><!-- <text> -->\n<text text=\"a > b\">\n<row><image/></row>\n</row></screen>",
       "X.xml:3: <text> is not closed before line 5"},
      {"", "X.xml"},
  };
  for (const Mistake& mistake : mistakes) {
    Write("X", mistake.Contents);
    const std::vector<std::string> told = CheckScreenFile("X");
    ASSERT_FALSE(told.empty()) << mistake.Contents;
    EXPECT_NE(told[0].find(mistake.Told), std::string::npos) << told[0];
    EXPECT_THROW(LoadScreen("X", scene), ScreenFileError);
  }
  EXPECT_THROW(LoadScreen("Missing", scene), ScreenFileError);
  EXPECT_THROW(MakeSlot("Missing", scene), ScreenFileError);
  EXPECT_EQ(scene.ChildCount(), 0u);
}

TEST_F(ScreenFileTest, ALineFillsTheSlotThatItUses) {
  Write("Slots", R"(<templates><template name="Inner"><image name="Set_Icon"/></template>
                      <template name="Row"><text name="Set_Name" hidden="true"/><stack name="Get_Mark" hidden="true"/>
                        <use template="Inner" name="Slot_A"/><use template="Inner" name="Slot_B"/></template></templates>)");
  Write(
      "X",
      R"(<screen name="X"><use template="Row" name="R" Set_Name="Eldra" Get_Mark="true" Slot_B.Set_Icon="💎"/></screen>)");
  Object& row = *LoadScreen("X", scene).Find("R");
  EXPECT_EQ(row.Find("Set_Name")->Get<Text>()->GetText(), "Eldra");
  EXPECT_TRUE(row.Find("Set_Name")->IsActive() && row.Find("Get_Mark")->IsActive());
  EXPECT_EQ(row.Find("Slot_A")->Find("Set_Icon")->Get<Image>()->GetPicture(), "");
  EXPECT_EQ(row.Find("Slot_B")->Find("Set_Icon")->Get<Image>()->GetPicture(), "💎");
}

TEST_F(ScreenFileTest, ShowsWithoutTheTextsPicturesAndSoundsThatAreMissing) {
  Text::FindCaption = [](std::string_view key) { return std::string(key == "Lang_Close" ? "close" : ""); };
  Write("X", R"(<screen name="X"><text name="Set_Lang_Close"/><text name="Set_Lang_Cloze"/><image picture="grade1"/>
                  <button name="Close" caption="Lang_Clos" sound="Clack"/><image picture="Sward"/><text text="Lang_Close"/></screen>)");
  const std::vector<std::string> expected = {"X.xml:1: text \"Set_Lang_Cloze\": there is no text \"Lang_Cloze\"",
                                             "X.xml:2: button \"Close\": there is no text \"Lang_Clos\"",
                                             "X.xml:2: button \"Close\": there is no sound \"Clack\"",
                                             "X.xml:2: image: there is no picture \"Sward\"",
                                             "X.xml:2: text: a language key goes into caption=\"Lang_Close\""};
  EXPECT_EQ(CheckScreenFile("X"), expected);
  LogCapture log;
  LoadScreen("X", scene);
  EXPECT_EQ(log.Lines.size(), expected.size());
  Text::FindCaption = nullptr;
}

TEST_F(ScreenFileTest, TemplatesServeAllScreens) {
  Write("Shared",
        R"(<templates><template name="Slot" width="90"><text name="Set_Count" text="7"/></template></templates>)");
  Object& screen = Load(R"(<row><use template="Slot" name="A"/><use template="Slot" name="B" width="50"/></row>)");
  EXPECT_EQ(RectOf(screen, "A").Size().X, 90);
  EXPECT_EQ(RectOf(screen, "B").Size().X, 50);
  Object& made = MakeSlot("Slot", *screen.Find("row"));
  EXPECT_EQ(made.Name, "Slot");
  EXPECT_EQ(made.Find("Set_Count")->Get<Text>()->GetText(), "7");
  EXPECT_TRUE(CheckScreenFile("Shared").empty());
}

TEST_F(ScreenFileTest, CaptionsFollowTheLanguage) {
  std::string language = "en";
  Text::FindCaption = [&](std::string_view key) { return key == "Lang_Close" ? language + " close" : std::string(); };
  Object& screen = Load(R"(<text name="Set_Lang_Close"/><text name="Set_Title" text="own"/>
                           <button name="Close" caption="Lang_Close"/>)");
  const Text& named = *screen.Find("Set_Lang_Close")->Get<Text>();
  const Text& label = *screen.Find("Close")->GetInChildren<Text>();
  EXPECT_EQ(named.GetText(), "en close");
  language = "ko";
  Text::RefreshCaptions();
  EXPECT_EQ(named.GetText(), "ko close");
  EXPECT_EQ(label.GetText(), "ko close");
  EXPECT_EQ(screen.Find("Set_Title")->Get<Text>()->GetText(), "own");
  Text::FindCaption = nullptr;
}

TEST_F(ScreenFileTest, NoFileOfTheGameHasMistakes) {
  Text::FindCaption = [](std::string_view key) { return GetWord::Key(key); };
  const std::string screens = AssetPath("screens");
  for (const std::string& folder : {screens + "/../../tests/engine/ui/screens", screens}) {
    SetScreenFolder(folder);
    EXPECT_FALSE(AllScreenFiles().empty());
    for (const std::string& name : AllScreenFiles()) {
      for (const std::string& problem : CheckScreenFile(name)) ADD_FAILURE() << problem;
    }
  }
  Text::FindCaption = nullptr;
}

}  // namespace
}  // namespace Tovalen
