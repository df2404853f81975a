#include "services/local/Inhabitants.h"

#include "engine/Assets.h"
#include "engine/Codec.h"
#include "engine/Log.h"
#include "engine/WordFile.h"
#include "engine/data/JsonValue.h"
#include "engine/data/Record.h"
#include "engine/storage/PlainFile.h"
#include "services/BoardService.h"

namespace Tovalen {

namespace {

constexpr double SlowestPace = 1.0 / 6;  // ten minutes a day against two long visits
constexpr double WorldBossDays = 12;
constexpr double ArenaDays = 14, DuelsADay = 6;
constexpr int Partners = 16;  // whom one can have
constexpr double ShortestLife = 20, LongestLife = 720;  // days; few stay on, so that who plays for a year has rivals

// The stage that is reached after so many days by who plays most. Between two rows it grows by a power of the time.
struct Milestone {
  double Days, Stage;
};
constexpr Milestone Career[] = {{0.01, 8},  {0.04, 40}, {1, 250},   {3, 1500},  {7, 3050},
                                {14, 4150}, {30, 5700}, {60, 7100}, {365, 9800}};

// What a game had come to at a stage. tools/record_careers.py writes them.
struct Recorded {
  int Stage = 0, Level = 0, ClassLevel = 0, Tower = 0;
  double BattlePower = 0, GeneralBoss = 0;
  std::string DisplayJson, CombatJson, SnapshotHash;
  FIELDS(Recorded, Stage, Level, ClassLevel, Tower, BattlePower, GeneralBoss, DisplayJson, CombatJson, SnapshotHash)
};

struct Recordings {
  std::vector<Recorded> Rows;  // by stage
  Recorded Planned;  // where the way leads on behind them; without a fight
  FIELDS(Recordings, Rows, Planned)
};

const Recordings& Records() {
  static const Recordings records = [] {
    const std::string path = AssetPath("services/careers.json");
    Recordings read;
    const JsonResult result = FromJson(PlainFile::Read(path).value_or(""), read);
    if (!result) Log::Error(path + ": " + result.Message());
    if (read.Rows.size() < 2) read.Rows.assign(2, Recorded{.Stage = 1, .Level = 1});
    return read;
  }();
  return records;
}

// Between two records, and beyond the last one, all grows as a power of the stage.
template <class T>
double At(int stage, T Recorded::*value) {
  static const std::vector<Recorded> rows = [] {
    std::vector<Recorded> all = Records().Rows;
    if (Records().Planned.Stage > all.back().Stage) all.push_back(Records().Planned);
    return all;
  }();
  const auto above = std::ranges::find_if(rows, [stage](const Recorded& row) { return row.Stage > stage; });
  const auto to = std::clamp(above, rows.begin() + 1, rows.end() - 1);
  const Recorded &low = *(to - 1), &high = *to;
  const double width = std::log(static_cast<double>(high.Stage) / low.Stage);
  const double part = width > 0 ? std::max(0.0, std::log(static_cast<double>(stage) / low.Stage) / width) : 0;
  const double from = static_cast<double>(low.*value) + 1;
  return from * std::pow((static_cast<double>(high.*value) + 1) / from, part) - 1;
}

// Of a snapshot's payload, what others see.
struct SnapshotDocument {
  int SchemaVersion = 3;
  std::string PlayfabId, Nickname;
  int Level = 0, ClassLevel = 0;
  double BattlePower = 0;
  std::string DisplayJson, CombatJson, SnapshotHash;
  DateTime UpdatedAt;
  FIELDS(SnapshotDocument, SchemaVersion, PlayfabId, Nickname, Level, ClassLevel, BattlePower, DisplayJson, CombatJson,
         SnapshotHash, UpdatedAt)
};

// Spreads the numbers of the people evenly over 0 to 1, each `step` in another order.
double Spread(size_t number, double step) {
  return std::fmod(static_cast<double>(number + 1) * step, 1);
}

// The last column is for who writes their lines.
std::vector<Inhabitant> ReadPeople() {
  const std::string path = AssetPath("services/players.tsv");
  std::vector<Inhabitant> all;
  for (const std::vector<std::string>& cells : ReadList(path, 5)) {
    const size_t number = all.size() + 1;
    Inhabitant person{
        .PlayFabId = Sha256Hex("Inhabitant " + cells[0]).substr(0, 16),
        .Name = cells[0],
        .Language = cells[1],
        .Costume = "Item_Skin_Player_" + (cells[2] == "00" ? "Default" : cells[2]),
        .Weapon = cells[3] == "00" ? "Item_Weapon_01" : "Item_Skin_Weapon_" + cells[3],
        .Pace = std::pow(SlowestPace, Spread(number, 0.618034)),
        .Days = ShortestLife * std::pow(LongestLife / ShortestLife, std::pow(Spread(number, 0.414214), 3))};
    for (char& digit : person.PlayFabId) digit = static_cast<char>(std::toupper(digit));
    person.Avatar = person.Costume + "," + person.Weapon;
    person.Offset = person.Days * Spread(number, 0.732051);
    all.push_back(std::move(person));
  }
  if (all.empty()) Log::Error(path + " names nobody");
  return all;
}

// Fights as a record does, and is as strong as the stage wants it: power grows with the damage of a blow and that of a
// critical one.
std::string CombatAt(int stage, const Recorded& record) {
  if (record.CombatJson.empty()) return "";
  const double power = At(stage, &Recorded::BattlePower), times = std::sqrt(power / record.BattlePower);
  JsonValue combat;
  FromJson(record.CombatJson, combat);
  combat.GetOrAdd("battlePower") = power;
  for (const std::string_view stat : {"normalDamage", "criticalDamage", "fullHp"}) {
    JsonValue& value = combat.GetOrAdd("coreStats").GetOrAdd(stat);
    value = value.AsDouble() * times;
  }
  return ToJson(combat);
}

// The first partner comes at stage 14, the last one at 85; everybody has others.
std::string DisplayOf(const Inhabitant& person, int stage, const Recorded& record) {
  constexpr int places[] = {14, 21, 40, 60, 85};
  JsonValue display;
  FromJson(record.DisplayJson, display);
  JsonValue& partners = display.GetOrAdd("partners");
  partners = JsonValue::List();
  int next = static_cast<int>(person.Offset * 7);
  for (const int place : places) {
    if (stage < place) break;
    JsonValue& row = partners.Add(JsonValue::Object());
    row.GetOrAdd("slotIndex") = partners.size() - 1;
    row.GetOrAdd("partnerKey") = "Item_Partner_" + FormatNumber(next++ % Partners + 1, "00");
    row.GetOrAdd("level") = row.GetOrAdd("tierLevel") = 1;
  }
  return ToJson(display);
}

// The furthest that somebody was in a season: a life may begin anew in the middle of it.
int BestStageOf(const Inhabitant& person, DateTime begin, DateTime now) {
  int best = Inhabitants::StageOf(person, now);
  for (DateTime day = begin; day < now; day = day.AddDays(1)) best = std::max(best, Inhabitants::StageOf(person, day));
  return best;
}

// A number between 0 and 1 that stays with somebody.
double LuckOf(const Inhabitant& person) {
  return std::fmod(person.Offset, 1);
}

// The damage of somebody at a stage.
int BossScoreAt(int stage) {
  return RankingIntOrDoubleConvertSystem::GetDoubleToInt(At(stage, &Recorded::GeneralBoss));
}

// The giant boss is fought for the first time on one of the first days of the month.
int GeneralBossScore(const Inhabitant& person, DateTime now) {
  const bool hasFought = now.Day() + now.Hour() / 24.0 > 1 + 3 * person.Pace;
  return hasFought ? BossScoreAt(Inhabitants::StageOf(person, now)) : 0;
}

// The world boss comes on the first twelve days of the month, and is fought for the first time on one of the first two.
// Many soon lose interest, so that a new player isn't the last.
int WorldBossScore(const Inhabitant& person, DateTime now) {
  const double first = 2 * person.Pace, luck = LuckOf(person);
  const DateTime month = now.Date().AddDays(1 - now.Day()), begin = month.AddDays(first);
  const DateTime last = std::min(now, begin.AddDays((WorldBossDays - first) * luck * luck));
  return now > begin ? BossScoreAt(BestStageOf(person, begin, last)) : 0;
}

// For two weeks from the 15th on: who plays more has more duels, and some win more of them.
int DuelScore(const Inhabitant& person, DateTime now) {
  const DateTime middle = now.Date().AddDays(15 - now.Day()), begin = middle <= now ? middle : middle.AddMonths(-1);
  const double days = std::min((now - begin).TotalDays(), ArenaDays);
  return 10 * static_cast<int>(DuelsADay * days * person.Pace * (0.4 + 1.5 * LuckOf(person)));
}

}  // namespace

const std::vector<Inhabitant>& Inhabitants::All() {
  static const std::vector<Inhabitant> all = ReadPeople();
  return all;
}

const Inhabitant* Inhabitants::Find(std::string_view playFabId) {
  const auto found = std::ranges::find(All(), playFabId, &Inhabitant::PlayFabId);
  return found == All().end() ? nullptr : &*found;
}

int Inhabitants::StageOf(const Inhabitant& person, DateTime now) {
  const double age = std::fmod(TimeSpan{now.Ticks}.TotalDays() + person.Offset, person.Days) * person.Pace;
  const Milestone* const latest = std::end(Career) - 1;  // who is beyond it goes on as before
  const auto next = std::find_if(std::begin(Career), latest, [age](const Milestone& row) { return row.Days > age; });
  if (next == std::begin(Career)) return 1 + static_cast<int>(age / next->Days * (next->Stage - 1));
  const Milestone& last = *std::prev(next);
  const double part = std::log(age / last.Days) / std::log(next->Days / last.Days);
  return static_cast<int>(last.Stage * std::pow(next->Stage / last.Stage, part));
}

int Inhabitants::ValueOn(std::string_view board, const Inhabitant& person, DateTime now) {
  const int stage = StageOf(person, now);
  const auto whole = [stage](auto value) { return static_cast<int>(At(stage, value)); };
  if (board == "Stage") return stage;
  if (board == "Level") return whole(&Recorded::Level);
  if (board == "Class") return whole(&Recorded::ClassLevel);
  if (board == "Tower") return whole(&Recorded::Tower);
  if (board == "Power") return RankingIntOrDoubleConvertSystem::GetDoubleToInt(At(stage, &Recorded::BattlePower));
  if (board == "GeneralBoss") return GeneralBossScore(person, now);
  if (board == "WorldBoss") return WorldBossScore(person, now);
  if (board == "PvpDuel") return DuelScore(person, now);
  return 0;
}

std::string Inhabitants::SnapshotOf(const Inhabitant& person, DateTime now) {
  const int stage = StageOf(person, now);
  const std::vector<Recorded>& rows = Records().Rows;
  const auto above = std::ranges::find_if(rows, [stage](const Recorded& row) { return row.Stage > stage; });
  const Recorded& nearest = above == rows.begin() ? *above : *std::prev(above);
  return ToJson(SnapshotDocument{.PlayfabId = person.PlayFabId,
                                 .Nickname = person.Name,
                                 .Level = static_cast<int>(At(stage, &Recorded::Level)),
                                 .ClassLevel = static_cast<int>(At(stage, &Recorded::ClassLevel)),
                                 .BattlePower = At(stage, &Recorded::BattlePower),
                                 .DisplayJson = DisplayOf(person, stage, nearest),
                                 .CombatJson = CombatAt(stage, nearest),
                                 .SnapshotHash = nearest.SnapshotHash,
                                 .UpdatedAt = now});
}

}  // namespace Tovalen
