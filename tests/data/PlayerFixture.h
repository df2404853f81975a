#pragma once

#include <filesystem>
#include <fstream>

#include "common/ui/AlarmManager.h"
#include "common/ui/UIManager.h"
#include "data/GetData.h"
#include "data/tables/TableFile.h"
#include "engine/Log.h"
#include "engine/loop/FrameLoop.h"
#include "server/ServerManager.h"
#include "services/local/LocalServices.h"

namespace Tovalen {

// Tables and texts of the test's own; all other tables are those of the game.
class OwnTables {
 public:
  ~OwnTables() {
    TableFile::UseFolder("");
    std::filesystem::remove_all(folder);
  }

  std::string Write(const std::string& name, const std::string& text) {
    std::filesystem::create_directories(folder);
    std::ofstream(folder / name) << text;
    TableFile::UseFolder(folder);
    return folder / name;
  }

 private:
  std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / ("tables" + std::to_string(getpid()));
};

// A player who owns nothing yet. There are no screens.
class PlayerFixture : public testing::Test {
 protected:
  PlayerFixture() {
    GetData::Player();
    ServerManager::GetInstance().OnInit();
    UIManager::GetInstance();
    AlarmManager::GetInstance();
    log.Lines.clear();
  }
  ~PlayerFixture() override { FrameLoop::Get().Clear(); }

  LogCapture log;
  OwnTables tables;
  LocalServices online;
};

}  // namespace Tovalen
