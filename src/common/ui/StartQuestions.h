// What the player is asked or told while the game starts. Each question ends when the player goes on; the other way out
// is to quit the game. One that was closed without an answer comes back.
#pragma once

#include "common/CustomLog.h"
#include "engine/Action.h"
#include "engine/DateTime.h"
#include "services/Call.h"

namespace Tovalen {

Routine AskToTryAgain();  // the servers can't be reached, or the device is full
Routine AskToConnectAgain();  // the connection was lost during play
// To go on from the servers' copy, which is newer. What this device did last may never have reached them.
Routine AskForServerCopy(DateTime savedAt, bool isLostHere = false);
Routine AskToDownload(double megabytes);  // so much before play
Routine AskToDownloadAgain(std::string text, std::string quit);  // it broke off
Routine AskToOpenOwnGame();  // although another player's is on the device
Routine AskToReadAgain();  // the saved game, of which no copy can be read
Routine AskToBeginAnew();  // since it can't be read the second time, either
Routine AskToSaveAgain();  // the device refused it
Routine AskToSendAgain();  // the device has saved it, the servers haven't
Routine AskForNameAgain();  // the servers refused several
Routine WarnOfDeviceChanges();

// A store may let no game end itself: then the player is asked to close it.
void QuitGame();

// Never ends: the button quits the game, or does what leads out of it.
Routine TellToQuit(std::string text);
Routine TellToQuit(std::string title, std::string text, Action quit = {}, std::string button = {});

// Asks the servers until they answer. Errors are told in the log after the given words, and the call is made again: at
// first by itself, then when the player wants it. `isAnswer` names the errors that count as an answer.
template <class T, class Ask>
Routine AskUntilAnswered(std::string failure, Answer<T>& answer, Ask ask,
                         bool (*isAnswer)(const ServiceError& error) = nullptr) {
  // g++ 12 copies a lambda within a co_await expression byte by byte, which breaks captured texts.
  static_assert(std::is_trivially_copyable_v<Ask>, "capture by reference");
  constexpr int tries = 3;
  constexpr double tryAgainSeconds = 2;
  while (true) {
    for (int i = 0; i < tries; ++i) {
      if (i > 0) co_await RealSeconds(tryAgainSeconds);
      const Call<T> call = ask();
      co_await call;
      answer = call.Answer();
      if (!answer.IsError() || (isAnswer && isAnswer(answer.Error))) co_return;
      CustomLog::ErrorStop(failure + answer.Error.Report);
      if (answer.IsTimedOut()) break;  // the player has waited long enough
    }
    co_await AskToTryAgain();
  }
}

}  // namespace Tovalen
