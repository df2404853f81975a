#include "world/map/MapManager.h"

#include "common/GetDataRealTime.h"
#include "common/words/GetWord.h"
#include "data/tables/MapSTO.h"
#include "data/tables/StageSTO.h"
#include "engine/Log.h"
#include "engine/scene/Scenes.h"
#include "stage/StageProgress.h"
#include "world/map/StageMapEntity.h"

namespace Tovalen {

void MapClearSystem::OnClearCurrentMap() {
  if (!GetDataRealTime.StageMapEnt) return;
  std::exchange(GetDataRealTime.StageMapEnt, {})->GetObject().Destroy();
}

void MapSettingSystem::OnSetCurrentStageMap() {
  const StageInfo* stage = StageInfoSystem::GetPlayStageInfo();
  if (stage) OnSetMap(stage->Map_Key);
}

void MapSettingSystem::OnSetMap(std::string_view mapKey) {
  if (GetDataRealTime.StageMapEnt && prevMapKey == mapKey) return OnSetBossLight(false);
  OnClearMapEntity();
  prevMapKey = mapKey;
  const MapInfo* info = GetMapInfo(mapKey);
  if (!info || GetWord::IsNullOrWhiteSpace(info->Map_Prefab_Address)) return;
  const MapLook* look = MapLook::Find(info->Map_Prefab_Address);
  if (!look) return Log::Error("there is no map named " + info->Map_Prefab_Address);

  Object& map = Scenes::Get().Current().AddChild(info->Map_Prefab_Address);
  map.Add<StageMapEntity>(*look).OnInit();
}

void MapSettingSystem::OnSetBossLight(bool isOn) {
  if (GetDataRealTime.StageMapEnt) GetDataRealTime.StageMapEnt->IsBossLight = isOn;
}

void MapSettingSystem::OnClearMapEntity() {
  prevMapKey.clear();
  MapClearSystem::OnClearCurrentMap();
}

const MapInfo* MapSettingSystem::GetMapInfo(std::string_view mapKey) {
  const MapInfo* info = MapSTO::GetInstance().MapDic.Find(mapKey);
  if (!info) Log::Warning("GetMapInfo > Map Key Fault");
  return info;
}

MapManager::MapManager() = default;
MapManager::~MapManager() = default;

void MapManager::OnInit() {
  SettingSys = std::make_unique<MapSettingSystem>();
}

}  // namespace Tovalen
