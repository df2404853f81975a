// The grounds on which stages are played.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

struct MapInfo {
  FreeKey Map_Prefab_Address;  // of assets/maps.txt
  FIELDS(MapInfo, Map_Prefab_Address)
};

struct MapSTO {
  static const MapSTO& GetInstance();

  Dic<std::string, MapInfo> MapDic;
  FIELDS(MapSTO, MapDic)
};

}  // namespace Tovalen
