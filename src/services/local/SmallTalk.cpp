#include "services/local/SmallTalk.h"

#include "engine/Assets.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/WordFile.h"
#include "services/local/Inhabitants.h"

namespace Tovalen {

namespace {

constexpr int64_t TalkTicks = 6 * 600'000'000LL;  // one talk begins in each six minutes, or none
constexpr double LatestBeginning = 120;  // seconds
constexpr double OwnLanguageShare = 0.8;

const Inhabitant Crier{};  // "-" in the file: the game itself speaks, which has no name

// A talk about one thing, in one language.
struct Talk {
  std::string Language, About;
  std::vector<std::pair<const Inhabitant*, std::string>> Lines;
};

std::vector<Talk> ReadTalks() {
  const std::string path = AssetPath("services/chat.tsv");
  std::vector<Talk> all;
  for (const std::vector<std::string>& cells : ReadList(path, 4)) {
    const auto found = std::ranges::find(Inhabitants::All(), cells[0], &Inhabitant::Name);
    const Inhabitant* speaker = found != Inhabitants::All().end() ? &*found : cells[0] == "-" ? &Crier : nullptr;
    if (!speaker) {
      Log::Error(path + ": nobody is called " + cells[0]);
      continue;
    }
    if (all.empty() || all.back().Language != cells[1] || all.back().About != cells[2]) {
      all.push_back({cells[1], cells[2], {}});
    }
    all.back().Lines.emplace_back(speaker, cells[3]);
  }
  return all;
}

const std::vector<Talk>& AllTalks() {
  static const std::vector<Talk> all = ReadTalks();
  return all;
}

std::string_view InhabitantLanguage(std::string_view culture) {
  if (culture == "ko-KR") return "Korean";
  if (culture == "ja-JP") return "Japanese";
  if (culture == "zh-CN") return "ChineseCN";
  if (culture == "zh-TW") return "ChineseTW";
  if (culture == "vi-VN") return "Vietnamese";
  return "English";
}

// The share of the time in which people talk, by the hour of the device.
double Liveliness(int hour) {
  if (hour >= 18 && hour < 23) return 1;
  return hour >= 8 ? 0.4 : 0.15;
}

// Each of these talks comes once before any comes again, one half of them after the other: so nobody soon says the
// same.
const Talk& Choose(const std::vector<const Talk*>& talks, int64_t number) {
  const size_t count = talks.size(), place = static_cast<size_t>(number) % count, half = (count + 1) / 2;
  const size_t isLater = place >= half;
  std::vector<const Talk*> order;
  for (size_t i = isLater; i < count; i += 2) order.push_back(talks[i]);
  Random(static_cast<uint64_t>(number) / count).Shuffle(order);
  return *order[place - isLater * half];
}

void AddTalk(std::string_view language, int64_t number, std::vector<Remark>& remarks) {
  Random chance(static_cast<uint64_t>(number));
  const DateTime begin{number * TalkTicks};
  const int hour = begin.ToLocal().Hour();
  if (chance.Value() >= Liveliness(hour)) return;
  const bool isOwn = chance.Value() < OwnLanguageShare;
  std::vector<const Talk*> talks;
  for (const Talk& talk : AllTalks()) {
    if ((talk.Language == language) == isOwn) talks.push_back(&talk);
  }
  if (talks.empty()) return;
  const Talk& talk = Choose(talks, number);
  if (talk.About == "night" && hour >= 4 && hour < 21) return;
  if (talk.About == "arena" && (begin.Day() < 15 || begin.Day() > 28)) return;  // it is closed
  DateTime time = begin.AddSeconds(chance.Range(1.0, LatestBeginning));
  for (const auto& [speaker, text] : talk.Lines) {
    remarks.push_back({time, speaker, text});
    time = time.AddSeconds(chance.Range(8.0, 30.0));
  }
}

}  // namespace

std::vector<Remark> SmallTalk::Between(std::string_view language, DateTime from, DateTime to) {
  std::vector<Remark> remarks;
  for (int64_t number = from.Ticks / TalkTicks; number <= to.Ticks / TalkTicks; ++number) {
    AddTalk(InhabitantLanguage(language), number, remarks);
  }
  std::erase_if(remarks, [&](const Remark& remark) { return remark.Time <= from || remark.Time > to; });
  return remarks;
}

}  // namespace Tovalen
