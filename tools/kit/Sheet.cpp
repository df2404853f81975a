// Draws a layout file as a picture: Sheet FOLDER NAME PICTURE [WIDTH HEIGHT]. For the sheet of all styles and slots.
// "Sheet FOLDER place=NAME PICTURE" draws a scene, and tells what it costs in a window without a graphics card.
#include <ctime>
#include <fstream>

#include "engine/draw/SdlPainter.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/ScreenFile.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/scenes/SceneFile.h"

using namespace Tovalen;

namespace {

double DrawFrames(SdlPainter& painter, int count) {
  const std::clock_t start = std::clock();  // of this process alone
  for (int i = 0; i < count; ++i) {
    Time.Advance(FrameTime::FrameSeconds);
    painter.Clear({0x1f, 0x24, 0x52});
    DrawScreens(painter);
    painter.Finish();
  }
  return static_cast<double>(std::clock() - start) * 1000 / CLOCKS_PER_SEC / count;
}

}  // namespace

int main(int count, char** words) {
  if (count < 4) return 2;
  const std::string folder = words[1];
  std::string name = words[2], scene;
  if (name.starts_with("place=")) {
    scene = name.substr(name.find('=') + 1);
    name = "SceneSheet";
    std::ofstream(folder + "/SceneSheet.xml")
        << "<screen name=\"SceneSheet\"><scene place=\"" << scene << "\"/></screen>";
  }
  SetScreenFolder(folder);
  SetSceneFolder(folder);
  for (const std::string& problem : CheckScreenFile(name)) std::fprintf(stderr, "%s\n", problem.c_str());
  LoadScreen(name, Scenes::Get().Current());
  const int width = count > 5 ? std::atoi(words[4]) : 1080, height = count > 5 ? std::atoi(words[5]) : 1920;
  FitCanvas(width, height);
  SdlPainter painter(width, height);
  Time.Advance(1);
  DrawFrames(painter, 1);
  if (!scene.empty()) {
    SdlPainter window(width, height);
    const double first = DrawFrames(window, 1);
    std::printf("%-12s %4.0f ms at first, then %.2f ms a frame\n", scene.c_str(), first, DrawFrames(window, 150));
  }
  return painter.SavePng(words[3]) ? 0 : 1;
}
