// Who says what while a boss is fought: the boss, the hero and the partners beside him.
#pragma once

#include "engine/Random.h"

namespace Tovalen {

struct DialogueBossBattleInfo;

class BossTalk {
 public:
  using Line = DialogueBossBattleInfo;

  // It has luck of its own: what is said doesn't change that of the fight.
  explicit BossTalk(uint64_t seed) : chance(seed) {}

  // A boss who has a talk begins with it; then lines come by chance, each once before one comes again, and never one twice in
  // a row. None: nobody has anything new to say.
  const Line* Next(const std::vector<std::string>& bossKeys, const std::vector<std::string>& partnerKeys);

  // All lines that those who fight could say.
  static std::vector<const Line*> Fitting(const std::vector<std::string>& bossKeys,
                                          const std::vector<std::string>& partnerKeys);

 private:
  const Line* Say(const Line* line);

  Random chance;
  std::string opponent;
  int opened = 0;  // lines of his talk that were said
  std::vector<const Line*> said;  // since all that could be said were through
};

}  // namespace Tovalen
