// What opens by itself waits until the player is free for it: in the main world, and with nothing open. Power saving counts
// as open.
//
//   WhenFree::Open({this, &RotationAttendanceUIManager::OnOpenForGift});
//
// Several open one after the other, each a moment after the last was closed. By then there may be nothing left to show:
// whoever opens looks again.
#pragma once

#include "engine/Action.h"
#include "engine/scene/Singleton.h"

namespace Tovalen {

class WhenFree : public Singleton<WhenFree> {
 public:
  static void Open(const Action& open);  // asked for again, it still opens once
  static void Forget(const Action& open);

  static bool IsLooking();  // at the field, with nothing open before it
  static bool IsFree();  // and in the main world, where no boss waits

  bool IsReading = false;  // what stands on the field, and shouldn't be covered

  void OnFrame() override;

 private:
  std::vector<Action> waiting;
  double freeSince = 0;  // in real time; the player may be about to press something
};

}  // namespace Tovalen
