// Starts and ends one game in this process.
#pragma once

#include <filesystem>

namespace Tovalen {

struct GameStart {
  std::filesystem::path SaveFolder;
  std::string Language;  // as a device would name it: "en", "ko_KR"; empty: ask this one
};

void StartGame(const GameStart& start);

// Leaves nothing behind, so that another game can start.
void EndGame();

}  // namespace Tovalen
