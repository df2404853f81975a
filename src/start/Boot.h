// Starts and ends one game in this process.
#pragma once

#include <filesystem>

#include "engine/loop/Routine.h"

namespace Tovalen {

struct GameStart {
  std::filesystem::path SaveFolder;
  std::string Language;  // for this time: "en", "ko_KR"; empty: what the player chose, or what the device speaks
  std::filesystem::path ServicesFolder;  // what the online services keep, which games can share; empty: with the saves
  bool IsLoginAsked = false;  // new players are asked how they want to sign in; else they are guests
  std::string TestAccount;  // new players sign in with this one; only the stand-in for the services knows such
  bool IsStoryTold = false;  // by itself, from the first scene of a new game on
};

void StartGame(const GameStart& start);

// The way into the game. An error on it, such as a table that can't be read, ends the program with that reason.
Routine StartOrFail(Routine way);

// Leaves nothing behind, so that another game can start.
void EndGame();

// What calls the player back, for the device to show while the game is away.
std::vector<std::string> TakeDueReminders();

// Returns when all that was saved is on the disk.
void FinishSaves();

}  // namespace Tovalen
