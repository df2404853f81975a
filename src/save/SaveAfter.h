// Where luck decides, the servers hear of it after so many tries and not only by the clock: nobody tries his luck anew by
// playing on with an older save. It counts from the start of the game.
//
//   SaveAfter unsavedDraws{ServerSaveType::GachaSave, 2001};
//   unsavedDraws.Count(10);
#pragma once

namespace Tovalen {

enum class ServerSaveType : int32_t;

struct SaveAfter {
  const ServerSaveType Why;
  const int64_t Tries;
  int64_t Counted = 0;

  void Count(int64_t more = 1);
};

}  // namespace Tovalen
