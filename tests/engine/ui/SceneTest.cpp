#include <gtest/gtest.h>

#include "engine/draw/SdlPainter.h"
#include "engine/ui/ScreenFixture.h"
#include "engine/ui/scenes/SceneView.h"

namespace Tovalen {
namespace {

class SceneTest : public ScreenFixture {
 protected:
  SceneTest() { std::filesystem::create_directories(places); }
  ~SceneTest() override {
    SetSceneFolder(AssetPath("scenes"));
    std::filesystem::remove_all(places);
  }

  void WriteScene(std::string_view lines, std::string_view things = "") {
    std::ofstream(places / "town.txt") << lines;
    std::ofstream(places / "things.txt") << things;
    SetSceneFolder(places);
  }

  std::vector<std::string> Faults(std::string_view lines) {
    WriteScene(lines);
    std::vector<std::string> faults = FindScene("town")->Faults;
    for (std::string& fault : faults) fault = fault.substr(fault.rfind('/') + 1);
    return faults;
  }

  // The names of all parts at the top, with their places.
  static std::map<std::string, Vec2> Places() {
    std::map<std::string, Vec2> all;
    for (const ScenePart& part : FindScene("town")->Parts) all[part.Name] = part.At;
    return all;
  }

 private:
  std::filesystem::path places = std::filesystem::path(testing::TempDir()) / ("scenes" + std::to_string(getpid()));
};

TEST_F(SceneTest, TellsMistakesWithFileAndLine) {
  const std::pair<const char*, const char*> cases[] = {
      {"disc 1,2 30 #fff\nTree 1,2 30", "town.txt:2: Tree: there is no shape, thing or picture of this name"},
      {"disc 1,2 #fff", "town.txt:1: disc: needs a size"},
      {"disc 1,2 30", "town.txt:1: disc: needs a colour"},
      {"disc 1,2,3,4 30 #fff", "town.txt:1: disc: \"1,2,3,4\" makes no sense"},
      {"box 1,2 3x4 5,6 7x8 #fff", "town.txt:1: box: \"7x8\" makes no sense"},
      {"disc 1,2 30 #ffx", "town.txt:1: disc: \"#ffx\" makes no sense"},
      {"disc 1,2 30 #fff hue=20", "town.txt:1: disc: \"hue=20\" makes no sense"},
      {"disc 1,2 30 #fff bob=a", "town.txt:1: disc: \"bob=a\" makes no sense"},
      {"line 1,2 8", "town.txt:1: line: needs more places"},
      {"grow 300", "town.txt:1: grow: \"300\" makes no sense"},
      {"Door 1,2\n[Door wood]\nbox 0,0 9 $wood", "town.txt:1: Door: needs wood="},
      {"Door 1,2\n[Door]\nbox 0,0 9 #fff$wood", "town.txt:3: $wood: nobody gives it"},
      {"Door 1,2 wod=#fff\n[Door wood=#000]\nbox 0,0 9 $wood", "town.txt:1: Door: \"wod=#fff\" makes no sense"},
      {"disc 1,2 3 #fff name=A\ndisc 1,2 3 #fff name=A", "town.txt: there are two parts called A"},
      {"Door 1,2\n[Door]\nDoor 1,1", "town.txt:3: Door: it lies in itself"},
  };
  for (const auto& [lines, fault] : cases) EXPECT_EQ(Faults(lines), std::vector<std::string>{fault}) << lines;
}

TEST_F(SceneTest, PutsOneThingInManyPlaces) {
  const std::pair<const char*, std::map<std::string, Vec2>> cases[] = {
      {"disc 10,20 30,40,9 5 #fff name=A", {{"A_1", {10, 20}}, {"A_2", {30, 40}}}},
      {"disc 10,20 times=2,2 step=5,7 5 #fff name=A",
       {{"A_1", {10, 20}}, {"A_2", {15, 20}}, {"A_3", {10, 27}}, {"A_4", {15, 27}}}},
      {"disc 0,0 100,0 every=50 5 #fff name=A", {{"A_1", {25, 0}}, {"A_2", {75, 0}}}},
      {"disc 0,0 100,0 times=1 hang=30 5 #fff name=A", {{"A", {50, 30}}}},
      {"disc 1,1 2,2 5 {#f00|#00f} name={Left|Right}_Eye", {{"Left_Eye", {1, 1}}, {"Right_Eye", {2, 2}}}},
  };
  for (const auto& [line, places] : cases) {
    EXPECT_EQ(Faults(line), std::vector<std::string>()) << line;
    EXPECT_EQ(Places(), places) << line;
  }
}

TEST_F(SceneTest, PartsAreObjectsThatCodeAndLayoutReach) {
  WriteScene("Door 100,300 times=2 step=400,0 name=Door touch\n💎 500,900 80 name=Set_Prize",
             "[Door]\nbox 0,0 200x300 #f00\ngroup name=Open hidden\n  box 0,0 200x300 #0f0");
  Object& screen =
      Load(R"(<scene place="town" show="Door_2.Open"><text name="Set_Count" in="Door_2" text="7"/></scene>)");
  Object& door = *screen.Find("Door_2");
  EXPECT_EQ(UIRect::Of(door)->ScreenRect(), (Rect{500, 300, 200, 300}));
  EXPECT_TRUE(door.Find("Open")->IsActive());
  EXPECT_FALSE(screen.Find("Door_1")->Find("Open")->IsActive());
  EXPECT_EQ(door.Find("Set_Count")->Get<Text>()->GetText(), "7");
  EXPECT_EQ(screen.Find("Set_Prize")->Get<Image>()->GetPicture(), "💎");
  int touched = 0;
  door.Get<Button>()->Click.Add(&door, [&] { ++touched; });
  ScreenInput::Get().PointerDown({600, 400});
  ScreenInput::Get().PointerUp({600, 400});
  EXPECT_EQ(touched, 1);

  Write("Broken", R"(<screen name="Broken"><scene place="town" show="Door_3"/><scene place="twon"/></screen>)");
  EXPECT_EQ(CheckScreenFile("Broken"), (std::vector<std::string>{"Broken.xml:1: scene: can't read show=\"Door_3\"",
                                                                 "Broken.xml:1: scene: can't read place=\"twon\""}));
}

TEST_F(SceneTest, GrowsWhereItIsToldTo) {
  WriteScene(
      "grow 1000-1200\nbox 0,900 100x400 #00f name=Get_Wall\ndisc 500,800 100 #fff name=Get_Sun\n"
      "disc 500,1500 100 #fff name=Get_Boat");
  Object& screen = Load(R"(<scene place="town" anchor="top" width="1080" height="2120"/>)");
  EXPECT_EQ(UIRect::Of(*screen.Find("Get_Sun"))->ScreenRect(), (Rect{450, 750, 100, 100}));
  EXPECT_EQ(UIRect::Of(*screen.Find("Get_Wall"))->ScreenRect(), (Rect{0, 900, 100, 600}));
  EXPECT_EQ(UIRect::Of(*screen.Find("Get_Boat"))->ScreenRect(), (Rect{450, 1650, 100, 100}));
}

TEST_F(SceneTest, WhatLiesInABoxGrowsWithIt) {
  WriteScene(
      "grow 1000-1200\nbox 0,900 100x400 #00f name=Get_Wall spread\n  box 0,50 100x100 #fff name=Get_Door\n"
      "  disc 50,350 50 #fff name=Get_Mat");
  Object& screen = Load(R"(<scene place="town" anchor="top" width="1080" height="2120"/>)");
  EXPECT_EQ(UIRect::Of(*screen.Find("Get_Door"))->ScreenRect(), (Rect{0, 950, 100, 150}));
  EXPECT_EQ(UIRect::Of(*screen.Find("Get_Mat"))->ScreenRect(), (Rect{25, 1425, 50, 50}));
}

TEST_F(SceneTest, DrawsWhatItSays) {
  WriteScene(
      "box 0,0 1080x1920 #000 #00f across\n"
      "disc 200,200 200 #f00 cut\n  box -100,0 200x100 #0f0\n"
      "shape 500,100 700,100 600,300 #fff\n"
      "box 800,100 200x200 #fff hidden\n"
      "group name=Get_Way\n  disc 200,1000 times=4 step=100,0 60 #fff\n"
      "box 100,600 100x100 #f00 turn=45 name=Get_Turned");
  Object& screen = Load(R"(<scene place="town"/>)");
  ShowShare(*screen.Find("Get_Way"), 0.5f);
  TintPart(*screen.Find("Get_Turned"), {0, 255, 255});
  SdlPainter painter(540, 960);
  painter.Clear({});
  DrawScreens(painter);
  painter.Finish();
  const auto at = [&](int x, int y) { return painter.Pixels().Row(y / 2)[x / 2] & 0xffffff; };
  EXPECT_EQ(at(200, 150), 0xff0000u);
  EXPECT_EQ(at(200, 250), 0x00ff00u);
  EXPECT_LT(at(110, 290), 0x40u) << "the box ends with the disc";
  EXPECT_EQ(at(600, 200), 0xffffffu);
  EXPECT_NE(at(520, 250), 0xffffffu) << "beside the triangle";
  EXPECT_NEAR(at(900, 200), 255 * 900 / 1080, 2) << "what is hidden shows what lies below";
  EXPECT_EQ(at(150, 650), 0u) << "red in cyan light";
  EXPECT_EQ(at(150, 582) & 0xff, 0u) << "the corner of a turned square";
  EXPECT_EQ(at(300, 1000), 0xffffffu);
  EXPECT_NE(at(400, 1000), 0xffffffu) << "the way is walked to its half";
}

TEST_F(SceneTest, LandGoesOnBesideTheCanvas) {
  WriteScene(
      "grow 1800-1900\nbox 0,0 1080x1920 #00f\nbox 0,0 1080x40 #fff\ndisc 540,1600 1300x600 #0f0\n"
      "disc 1000,300 300 #f00");
  Load(R"(<scene place="town"/>)");
  constexpr int width = 1500, beside = (width - 540) / 2;  // pixels to each side of the canvas
  SdlPainter painter(width, 960);
  painter.Clear({});
  DrawScreens(painter);
  painter.Finish();
  const auto at = [&](int x, int y) { return painter.Pixels().Row(y)[x] & 0xffffff; };
  EXPECT_EQ(at(0, 800), 0x00ff00u);
  EXPECT_EQ(at(width - 1, 800), 0x00ff00u);
  EXPECT_EQ(at(0, 600), 0x0000ffu) << "the sky above";
  EXPECT_EQ(at(0, 10), 0xffffffu) << "a part of it that stays as high on a longer phone";
  EXPECT_EQ(at(width - beside + 25, 150), 0xff0000u);
  EXPECT_EQ(at(width - beside + 60, 150), 0x0000ffu) << "a sun stays round";
}

TEST_F(SceneTest, NoSceneOfTheGameHasMistakes) {
  SetScreenFolder(AssetPath("screens"));  // whose slots stand in them
  SetSceneFolder(AssetPath("scenes"));
  EXPECT_FALSE(AllScenes().empty());
  for (const std::string& name : AllScenes()) {
    for (const std::string& fault : FindScene(name)->Faults) ADD_FAILURE() << fault;
  }
}

}  // namespace
}  // namespace Tovalen
