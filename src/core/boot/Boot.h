// Starts and ends one game in this process.
#pragma once

#include <filesystem>

namespace Tovalen {

struct GameStart {
  std::filesystem::path SaveFolder;
  std::string Language;  // for this time: "en", "ko_KR"; empty: what the player chose, or what the device speaks
};

void StartGame(const GameStart& start);

// Leaves nothing behind, so that another game can start.
void EndGame();

}  // namespace Tovalen
