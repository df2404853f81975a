// The map that is shown: one at a time.
#pragma once

#include "engine/scene/Singleton.h"

namespace Tovalen {

struct MapInfo;

// Takes it away; the next stage shows its own, or the same again.
struct MapClearSystem {
  static void OnClearCurrentMap();
};

class MapSettingSystem {
 public:
  void OnSetCurrentStageMap();  // of the main stage that is played
  void OnSetMap(std::string_view mapKey);  // it stays when it is shown already
  static void OnSetBossLight(bool isOn);  // until a map is set
  void OnClearMapEntity();

  // None, and a warning, without a row.
  static const MapInfo* GetMapInfo(std::string_view mapKey);

 private:
  std::string prevMapKey;  // of the last map that was asked for
};

class MapManager : public Singleton<MapManager> {
 public:
  MapManager();
  ~MapManager() override;

  void OnInit();

  std::unique_ptr<MapSettingSystem> SettingSys;  // shows the map of a stage
};

}  // namespace Tovalen
