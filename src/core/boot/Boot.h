// Starts and ends one game in this process.
#pragma once

#include <filesystem>

#include "engine/loop/Routine.h"

namespace Tovalen {

struct GameStart {
  std::filesystem::path SaveFolder;
  std::string Language;  // as a device would name it: "en", "ko_KR"; empty: ask this one
};

void StartGame(const GameStart& start);

// The way into the game. An error on it, such as a table that can't be read, ends the program with that reason.
Routine StartOrFail(Routine way);

// Leaves nothing behind, so that another game can start.
void EndGame();

}  // namespace Tovalen
