#include "minigame/ui/GameShow.h"

#include "item/ui/ItemToasts.h"

namespace Tovalen {
namespace {

constexpr double SecondsBetweenPlays = 0.5;

}  // namespace

void GameShow::Start() {
  if (!IsRunning()) running = Run();
}

void GameShow::SetAuto(bool isOn) {
  isAuto = isOn;
  if (isOn) Start();
}

void GameShow::Cancel() {
  isAuto = false;
  if (!IsRunning()) return;
  running.Stop();
  showing.Stop();
  End();
}

Routine GameShow::Run() {
  while (game.Play(won)) {
    showing = game.Show();
    co_await showing;
    End();
    if (!isAuto) co_return;
    co_await RealSeconds(SecondsBetweenPlays);
    if (!isAuto) co_return;
  }
  isAuto = false;
}

void GameShow::End() {
  game.Rest();
  const ItemAmounts told = std::exchange(won, {});
  if (!told.empty()) Alert::ItemGet::ToastList(told);
}

}  // namespace Tovalen
