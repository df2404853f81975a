#include <filesystem>
#include <fstream>

#include "data/records/StageRecords.h"
#include "data/tables/MapSTO.h"
#include "engine/Assets.h"
#include "engine/scene/Physics.h"
#include "world/BattleFixture.h"
#include "world/map/MapManager.h"
#include "world/map/StageMapEntity.h"

namespace Tovalen {
namespace {

class MapTest : public BattleFixture {
 protected:
  const StageMapEntity* Shown() { return GetDataRealTime.StageMapEnt.Get(); }
  std::string Name() { return Shown() ? Shown()->GetObject().Name : ""; }

  MapSettingSystem maps;
};

TEST_F(MapTest, OneIsShownAtATimeAndStaysUntilAnotherComes) {
  maps.OnSetCurrentStageMap();
  EXPECT_EQ(Name(), "Map_Whisper_Wood");
  const Ref<Object> wood = Shown()->GetObject();
  Run(0.1);
  maps.OnSetCurrentStageMap();
  EXPECT_EQ(wood.Get(), &Shown()->GetObject());

  maps.OnSetMap("Map_Ember_Keep");
  EXPECT_EQ(Name(), "Map_Ember_Keep");
  Run(0.1);
  EXPECT_FALSE(wood);

  maps.OnSetMap("Map_Nowhere");
  EXPECT_FALSE(Shown());
  EXPECT_EQ(std::exchange(log.Lines, {}).size(), 1u);
  maps.OnSetMap("Map_Ember_Keep");
  EXPECT_TRUE(Shown());
  for (const bool isStageOver : {false, true}) {
    isStageOver ? MapClearSystem::OnClearCurrentMap() : maps.OnClearMapEntity();
    EXPECT_FALSE(Shown());
    maps.OnSetMap("Map_Ember_Keep");
    Run(0.1);
    EXPECT_TRUE(Shown());
  }
}

TEST_F(MapTest, NobodyLeavesTheField) {
  maps.OnSetCurrentStageMap();
  GetDataRealTime.IsBattleStart = false;
  for (const Vec2 way : {Vec2{30, 2}, Vec2{-30, 30}, Vec2{1, -30}}) {
    Hero().PlayerRigidbody->MovePosition(way);
    Run(0.1);
    const Vec3 place = Hero().ObjectEnt->Position();
    EXPECT_LT(std::abs(place.X), 10);
    EXPECT_LT(std::abs(place.Y), 8);
  }
}

TEST(MapLook, EveryMapOfTheGameHasOne) {
  EXPECT_EQ(MapLook::Load(AssetPath("maps.txt")), std::vector<std::string>{});
  for (const auto& [key, info] : MapSTO::GetInstance().MapDic)
    EXPECT_TRUE(MapLook::Find(info.Map_Prefab_Address)) << "maps.txt has no [" << info.Map_Prefab_Address << ']';
}

TEST(MapLook, TellsWhatIsWrongAndWhere) {
  const std::string path = std::filesystem::temp_directory_path() / ("maps-" + std::to_string(getpid()) + ".txt");
  std::ofstream(path) << "sky top=#fff\n"
                         "[Wood]\n"
                         "ground top=green\n"
                         "edge Tree 5\n"
                         "floor 🌱 many\n"
                         "light tint=#ffc9a0\n"
                         "[Night] like Day\n";
  const std::vector<std::string> expected = {
      ":1: sky: \"no [Map] before it\" makes no sense",
      ":4: edge: \"Tree\" makes no sense",
      ":5: floor: \"many\" makes no sense",
      ":7: [Night]: it can only be \"like\" a map above it",
  };
  const std::vector<std::string> faults = MapLook::Load(path);
  ASSERT_EQ(faults.size(), expected.size());
  for (size_t i = 0; i < faults.size(); ++i) EXPECT_EQ(faults[i], path + expected[i]);
  std::filesystem::remove(path);
  MapLook::Load(AssetPath("maps.txt"));
}

}  // namespace
}  // namespace Tovalen
