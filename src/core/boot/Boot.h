// Starts and ends one game in this process.
#pragma once

#include <filesystem>

namespace Tovalen {

struct GameStart {
  std::filesystem::path SaveFolder;
  std::string Language;  // as the device would say it: "en", "ko" ...; empty: ask the device
};

void StartGame(const GameStart& start);

// Leaves nothing behind, so that another game can start.
void EndGame();

}  // namespace Tovalen
