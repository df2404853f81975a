// The grounds on which stages are played.
#pragma once

#include "engine/data/Record.h"

namespace Tovalen {

struct MapInfo {
  std::string Map_Prefab_Address;
  FIELDS(MapInfo, Map_Prefab_Address)
};

struct MapSTO {
  static const MapSTO& GetInstance();

  Dic<std::string, MapInfo> MapDic;
  FIELDS(MapSTO, MapDic)
};

}  // namespace Tovalen
