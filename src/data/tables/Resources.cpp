#include "data/tables/EffectSTO.h"
#include "data/tables/ResourceSTO.h"
#include "engine/draw/Effects.h"
#include "engine/draw/Pictures.h"

namespace Tovalen {

std::string ResourceSTO::GetSprite(std::string_view key) {
  return Pictures::Has(key) ? std::string(key) : std::string();
}

const EffectSTO& EffectSTO::GetInstance() {
  static const EffectSTO table = [] {
    EffectSTO table;
    for (const std::string& name : Effect::Names()) {
      table.EffectInfoDic.Add(name, {.Prefab_Name = name, .Play_Seconds = Effect(name).Seconds()});
    }
    return table;
  }();
  return table;
}

}  // namespace Tovalen
