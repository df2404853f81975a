// The map that is shown: one at a time.
#pragma once

#include "core/Singleton.h"

namespace Tovalen {

struct MapInfo;

class MapSettingSystem {
 public:
  void OnSetCurrentStageMap();             // of the main stage that is played
  void OnSetMap(std::string_view mapKey);  // nothing changes when it is shown already
  void OnClearMapEntity();

  // None, and a warning, without a row.
  static const MapInfo* GetMapInfo(std::string_view mapKey);

 private:
  Ref<Object> currentMapObj;
  std::string prevMapKey;
};

class MapManager : public Singleton<MapManager> {
 public:
  MapManager();
  ~MapManager() override;

  void OnInit();
  bool IsDone = false;

  std::unique_ptr<MapSettingSystem> SettingSys;
};

}  // namespace Tovalen
