// A whole game without a window, started in milliseconds.
#pragma once

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/DateTime.h"

namespace Tovalen {

class LocalServices;

class GameFixture : public testing::Test {
 protected:
  GameFixture();
  ~GameFixture() override;

  void Start();  // the program starts; the title shows
  void Restart();  // ends properly first
  void Kill();  // no one is told; what isn't saved is lost
  void Forget();  // the same for a new player: nothing is left of the last one

  void Run(double seconds);  // frames of 1/30 s
  bool RunUntil(const std::function<bool()>& isTrue, double longest = 60);
  void StartPlaying();  // through the title into the play scene

  void TapOn(std::string_view path);  // fails the test when that can't be pressed
  void DoubleTapOn(std::string_view path);
  std::string TextAt(std::string_view path);
  bool IsShown(std::string_view path);
  LocalServices& Online();

  DateTime Now;  // when the game starts next
  static const DateTime InSeason;  // a Monday on which the tables have events of all kinds, letters and a quilt
  std::filesystem::path Folder;
  std::string Device;  // its saves lie in a folder of that name; the online services are the same for all
  bool IsLoginAsked = false;  // else new players are guests
  bool IsStoryTold = false;  // a new game begins with its first scene

 private:
  void End();
  bool isStarted = false;
};

}  // namespace Tovalen
