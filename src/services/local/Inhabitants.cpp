#include "services/local/Inhabitants.h"

#include "engine/Assets.h"
#include "engine/Codec.h"
#include "engine/Log.h"
#include "engine/WordFile.h"
#include "engine/storage/PlainFile.h"

namespace Tovalen {

namespace {

constexpr double SlowestPace = 1.0 / 6;  // ten minutes a day against two long visits
constexpr double ShortestLife = 20, LongestLife = 120;  // days

// The stage that is reached after so many days by who plays most. Between two rows it grows by a power of the time.
struct Milestone {
  double Days, Stage;
};
constexpr Milestone Career[] = {{0.01, 8},  {0.04, 31}, {1, 60},    {3, 850},   {7, 2700},
                                {14, 3650}, {21, 4250}, {30, 4550}, {365, 8000}};

// Spreads the numbers of the people evenly over 0 to 1, each `step` in another order.
double Spread(size_t number, double step) {
  return std::fmod(static_cast<double>(number + 1) * step, 1);
}

std::vector<Inhabitant> ReadAll() {
  const std::string path = AssetPath("services/players.tsv");
  const std::string text = PlainFile::Read(path).value_or("");
  const std::vector<std::string_view> lines = Split(text, "\n");
  std::vector<Inhabitant> all;
  for (size_t i = 1; i < lines.size(); ++i) {  // the first one names the columns
    const std::vector<std::string_view> cells = Split(lines[i], "\t");
    if (cells.size() != 5) continue;
    Inhabitant person{.PlayFabId = Sha256Hex("Inhabitant " + std::string(cells[0])).substr(0, 16),
                      .Name = std::string(cells[0]),
                      .Language = std::string(cells[1]),
                      .Temper = std::string(cells[4]),
                      .Costume = "Item_Skin_Player_" + std::string(cells[2] == "00" ? "Default" : cells[2]),
                      .Weapon = cells[3] == "00" ? "Item_Weapon_01" : "Item_Skin_Weapon_" + std::string(cells[3]),
                      .Pace = std::pow(SlowestPace, Spread(i, 0.618034)),
                      .Days = ShortestLife * std::pow(LongestLife / ShortestLife, Spread(i, 0.414214))};
    for (char& digit : person.PlayFabId) digit = static_cast<char>(std::toupper(digit));
    person.Avatar = person.Costume + "," + person.Weapon;
    person.Offset = person.Days * Spread(i, 0.732051);
    all.push_back(std::move(person));
  }
  if (all.empty()) Log::Error(path + " names nobody");
  return all;
}

}  // namespace

const std::vector<Inhabitant>& Inhabitants::All() {
  static const std::vector<Inhabitant> all = ReadAll();
  return all;
}

const Inhabitant* Inhabitants::Find(std::string_view playFabId) {
  const auto found = std::ranges::find(All(), playFabId, &Inhabitant::PlayFabId);
  return found == All().end() ? nullptr : &*found;
}

int Inhabitants::StageOf(const Inhabitant& person, DateTime now) {
  const double age = std::fmod(TimeSpan{now.Ticks}.TotalDays() + person.Offset, person.Days) * person.Pace;
  const auto next = std::ranges::find_if(Career, [age](const Milestone& row) { return row.Days > age; });
  if (next == std::begin(Career)) return 1 + static_cast<int>(age / next->Days * (next->Stage - 1));
  const Milestone& last = *std::prev(next);
  const double part = std::log(age / last.Days) / std::log(next->Days / last.Days);
  return static_cast<int>(last.Stage * std::pow(next->Stage / last.Stage, part));
}

}  // namespace Tovalen
