// What the game is told when it is started.
#pragma once

#include <filesystem>

#include "engine/DateTime.h"

namespace Tovalen {

// How a scripted run goes on in the new process after `restart` or `kill`: the script stays open at its place.
struct Continuation {
  int File = -1;
  int Line = 0;
  int Starts = 0;  // how often it was started anew
  DateTime Utc;
};

struct Options {
  bool IsHeadless = false;
  std::string Script;  // a path, "-" for standard input, or empty
  std::filesystem::path SaveFolder;
  std::filesystem::path ServicesFolder;  // empty: the same
  bool IsLoginAsked = false;
  bool IsStoryTold = false;
  std::string TestAccount;
  std::optional<uint64_t> Seed;
  std::string Language;
  int CanvasHeight = 1920;  // without a window, which has a shape of its own
  std::optional<Continuation> Resumed;

  static const char* Help();

  // Throws std::invalid_argument with what is wrong.
  static Options Parse(std::span<char*> arguments);

  // The same options as arguments for a new process.
  std::vector<std::string> Arguments() const;
};

}  // namespace Tovalen
