#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/DateTime.h"
#include "engine/data/Record.h"
#include "engine/data/TableReader.h"

namespace Tovalen {
namespace {

struct Camp {
  std::string Name;
  std::string Song;
  int Bed_Count = 0;
  uint8_t Fire_Count = 0;
  float Position_X = 0;
  int Max_Guests = 4;
  int Guest_Rate = 0;
  DateTime Start_Date;
  DateTime End_Date;
  FIELDS(Camp, Name, Song, Bed_Count, Fire_Count, Position_X, Max_Guests, Guest_Rate, Start_Date, End_Date)
  MAY_BE_BLANK(Song, Start_Date, End_Date)
  ABOVE_ZERO(Bed_Count)
};

struct CampSetting {
  int Price = 0;
  FIELDS(CampSetting, Price)
};

struct CampSTO {
  Dic<std::string, Camp> CampDic;
  std::vector<int> Level_Rates;
  CampSetting Setting;
  FIELDS(CampSTO, CampDic, Level_Rates, Setting)
};

class TableReaderTest : public testing::Test {
 protected:
  ~TableReaderTest() override { std::filesystem::remove_all(folder); }

  // Without the folder, which differs from run to run.
  std::vector<std::string> FaultsOf(const std::string& json, const std::string& tabs) {
    std::filesystem::create_directories(folder);
    std::ofstream(folder / "Camp.json") << json;
    std::ofstream(folder / "Camp.tsv") << tabs;
    camps = {};
    TableReader reader("CampSTO", TypeOf<CampSTO>, &camps);
    reader.ReadJson(folder / "Camp.json");
    reader.ReadTabs(folder / "Camp.tsv", FieldsOf<CampSTO>()[0]);
    reader.Finish();
    for (std::string& fault : reader.Faults) {
      if (fault.starts_with(folder.string())) fault.erase(0, folder.string().size() + 1);
    }
    return reader.Faults;
  }

  const std::filesystem::path folder = std::filesystem::path(testing::TempDir()) / ("camps" + std::to_string(getpid()));
  CampSTO camps;
};

constexpr const char* Settings = R"({"Level_Rates": [0, 1], "Setting": {"Price": 0}})";
const std::string Header =
    "Key\tName\tSong\tBed_Count\tFire_Count\tPosition_X\tMax_Guests\tGuest_Rate\tStart_Date\tEnd_Date\n";

TEST_F(TableReaderTest, TakesWhatIsWhole) {
  const std::vector<std::string> none;
  EXPECT_EQ(FaultsOf(Settings, "\xEF\xBB\xBF" + Header +
                                   "A\tBrook\t\t2\t255\t-3.5\t\t0\t\t\n"
                                   "B\tHill\tHum\t1\t0\t0\t9\t5\t2026-03-01\t2026-03-02\n"),
            none);
  EXPECT_EQ(camps.CampDic.at("A").Max_Guests, 4);
  EXPECT_EQ(camps.CampDic.at("B").Max_Guests, 9);
}

TEST_F(TableReaderTest, TellsWhatRowsLack) {
  const std::vector<std::string> expected = {
      "Camp.tsv:2: Name: it is missing",
      "Camp.tsv:2: Bed_Count: must be above 0",
      "Camp.tsv:2: Fire_Count: it doesn't fit in; the nearest that does is 255",
      "Camp.tsv:3: Bed_Count: it is missing",
      "Camp.tsv:3: Max_Guests: can't be below 0",
      "Camp.tsv:3: End_Date: it must come after Start_Date",
      "Camp.tsv:2: Guest_Rate: one of the weights must be above 0",
  };
  std::vector<std::string> told = FaultsOf(Settings, Header +
                                                         "A\t\t\t0\t256\t0\t4\t0\t\t\n"
                                                         "B\tHill\t\t\t1\t0\t-1\t0\t2026-03-02\t2026-03-01\n");
  std::ranges::sort(told);
  std::vector<std::string> sorted = expected;
  std::ranges::sort(sorted);
  EXPECT_EQ(told, sorted);

  EXPECT_EQ(FaultsOf(R"({"Level_Rates": [0, 0]})", Header + "A\tBrook\t\t2\t0\t0\t4\t1\t\t\n"),
            (std::vector<std::string>{"CampSTO: Setting: it is missing",
                                      "CampSTO: Level_Rates: one of the weights must be above 0"}));
  EXPECT_EQ(FaultsOf(Settings, "Key\tName\nA\tBrook\n"),
            (std::vector<std::string>{"Camp.tsv:1: Bed_Count: the column is missing"}));
}

}  // namespace
}  // namespace Tovalen
