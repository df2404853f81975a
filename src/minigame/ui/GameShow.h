// The way of a play, the same in all games of luck: a rule draws, pays and gives in one ItemTransaction, which is saved at once
// (IsDrawn) and tells nothing (GainToast::None); what moves afterwards only shows it. So a show may end at any moment, and
// nobody has paid for nothing.
//
//   GameShow show{{.Play = [this](ItemAmounts& won) { return Draw(won); },
//                  .Show = [this] { return Turn(); },
//                  .Rest = [this] { StandStill(); }}};
//
//   show.Start();        // the button
//   show.SetAuto(true);  // one play after the other, until one can't be paid
//   show.Cancel();       // the place closes, its event ends: whatever still moves ends, and the player is told what he won
#pragma once

#include "engine/loop/Routine.h"
#include "item/ItemAmounts.h"

namespace Tovalen {

class GameShow {
 public:
  struct Game {
    std::function<bool(ItemAmounts& won)> Play;  // false: nothing was played, and the player knows why
    std::function<Routine()> Show;
    std::function<void()> Rest;  // how the place looks between two plays; ends what the show has set in motion
  };

  explicit GameShow(Game game) : game(std::move(game)) {}

  void Start();  // not while one is shown
  void SetAuto(bool isOn);
  void Cancel();

  bool IsRunning() const { return running.IsRunning(); }
  bool IsAuto() const { return isAuto; }

 private:
  Routine Run();
  void End();

  const Game game;
  ItemAmounts won;  // and not told yet
  bool isAuto = false;
  Routine running, showing;
};

}  // namespace Tovalen
