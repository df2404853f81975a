// The way of a play, the same in all games of luck: a rule draws, pays and gives in one ItemTransaction, which is saved at once
// (IsDrawn) and tells nothing (GainToast::None); what moves afterwards only shows it. So a show may end at any moment, and
// nobody has paid for nothing.
//
//   GameShow show{{.Play = [this](ItemAmounts& won) { return Draw(won); },
//                  .Show = [this] { return Turn(); },
//                  .Rest = [this] { StandStill(); },
//                  .Screen = this}};  // its layout or scene has the slot "WinningsUI", which tells what was won
//
//   show.Start();        // the button
//   show.SetAuto(true);  // from the next one on, each play is followed by another, until one can't be paid
//   show.Cancel();       // the place closes, its event ends: whatever still moves ends, and the player is told what he won
//   co_await show.Part(Jump());  // within Show: what is a routine of its own ends with it, too
#pragma once

#include "engine/loop/Routine.h"
#include "item/ItemAmounts.h"

namespace Tovalen {

class Object;
class UIBase;

class GameShow {
 public:
  static constexpr int GreatFromGrade = 5;  // prizes from this grade on get a greater show

  struct Game {
    std::function<bool(ItemAmounts& won)> Play;  // false: nothing was played, and the player knows why
    std::function<Routine()> Show;
    std::function<void()> Rest;  // how the place looks between two plays; ends what the show has set in motion
    const UIBase* Screen = nullptr;  // none: small lines at the foot tell it, as they do once the screen is closed
    double AutoPauseSeconds = 1;  // between two plays
  };

  explicit GameShow(Game game) : game(std::move(game)) {}

  void Start();  // not while one is shown
  void Hurry();  // whoever doesn't wait is told what he has won, and plays on
  void SetAuto(bool isOn);
  void Cancel();
  void Tell(const ItemAmounts& prizes) const;  // what came besides: the prizes of a play are told by themselves
  const Routine& Part(const Routine& ofShow) { return part = ofShow; }

  bool IsRunning() const { return running.IsRunning(); }
  bool IsAuto() const { return isAuto; }

 private:
  Routine Run();
  void End();
  bool IsCovered() const;

  const Game game;
  ItemAmounts won;  // and not told yet
  bool isAuto = false;
  size_t openWith = 0;  // screens over each other when the player last touched the game
  Routine running, showing, part;
};

void SetAsleep(Object& somebody, bool isAsleep);  // a fighter of the scene, who nods off over a great prize

}  // namespace Tovalen
