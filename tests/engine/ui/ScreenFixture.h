// Screens written down in a test, without a window.
#pragma once

#include <filesystem>
#include <fstream>

#include "engine/Assets.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/ScreenFile.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

class ScreenFixture : public testing::Test {
 protected:
  ScreenFixture() {
    std::filesystem::create_directories(folder);
    SetScreenFolder(folder);
  }
  ~ScreenFixture() override {
    ScreenInput::Get().Clear();
    Scenes::Get().Clear();
    SetScreenFolder(AssetPath("screens"));
    std::filesystem::remove_all(folder);
  }

  void Write(const std::string& name, std::string_view contents) {
    std::ofstream(folder / (name + ".xml")) << contents;
    SetScreenFolder(folder);  // forgets what it read before
  }

  Object& Load(std::string_view contents, std::string attributes = {}) {
    const std::string name = "Test" + std::to_string(++count) + "UI";
    Write(name, "<screen name=\"" + name + "\" " + attributes + ">" + std::string(contents) + "</screen>");
    return LoadScreen(name, scene);
  }

  static UIRect& RectOf(Object& screen, std::string_view name) { return *UIRect::Of(*screen.Find(name)); }

  Object& scene = Scenes::Get().Current();

 private:
  std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / ("screens" + std::to_string(getpid()));
  int count = 0;
};

}  // namespace Tovalen
