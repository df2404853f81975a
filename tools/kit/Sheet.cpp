// Draws a layout file as a picture: Sheet FOLDER NAME PICTURE [WIDTH HEIGHT]. For the sheet of all styles and slots.
#include "engine/draw/SdlPainter.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/ScreenFile.h"
#include "engine/ui/Widgets.h"

int main(int count, char** words) {
  using namespace Tovalen;
  if (count < 4) return 2;
  SetScreenFolder(words[1]);
  for (const std::string& problem : CheckScreenFile(words[2])) std::fprintf(stderr, "%s\n", problem.c_str());
  LoadScreen(words[2], Scenes::Get().Current());
  Time.Advance(1);
  SdlPainter painter(count > 5 ? std::atoi(words[4]) : 1080, count > 5 ? std::atoi(words[5]) : 1920);
  painter.Clear({0x1f, 0x24, 0x52});
  DrawScreens(painter);
  return painter.SavePng(words[3]) ? 0 : 1;
}
