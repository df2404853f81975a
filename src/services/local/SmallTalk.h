// What the inhabitants of the stand-in say to each other: assets/services/chat.tsv. Who speaks when follows from the clock
// alone, as all that they do.
//
//   for (const Remark& remark : SmallTalk::Between("ko-KR", now.AddMinutes(-5), now)) Tell(*remark.Speaker, remark.Text);
#pragma once

#include "engine/DateTime.h"

namespace Tovalen {

struct Inhabitant;

struct Remark {
  DateTime Time;
  const Inhabitant* Speaker;
  std::string Text;
};

struct SmallTalk {
  // After the first moment, up to the second. Most of it is in the language; there is more in the evening.
  static std::vector<Remark> Between(std::string_view language, DateTime from, DateTime to);
};

}  // namespace Tovalen
