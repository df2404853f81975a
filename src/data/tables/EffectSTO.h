// How effects are shown. Every effect of assets/effects.txt has a row of its own name.
#pragma once

#include "engine/data/Dic.h"

namespace Tovalen {

struct EffectInfo {
  std::string Prefab_Name;  // of PoolManager's EffectPrefabDic
  float Scale = 1;
  float Position_X = 0;
  float Position_Y = 0;
  float Delay_Seconds = 0;
  float Play_Seconds = 0;
};

struct EffectSTO {
  static const EffectSTO& GetInstance();

  Dic<std::string, EffectInfo> EffectInfoDic;
};

}  // namespace Tovalen
