#include "data/tables/SoundSTO.h"

#include "engine/audio/Sounds.h"

namespace Tovalen {
namespace {

// Sounds are made from recipes that go by the same keys, so every address is the key itself.
SoundSTO MakeTable() {
  SoundSTO table;
  for (const auto& [name, value] : NamesOf<SoundKeyEnum>()) {
    const std::string key(name);
    if (!Sounds::Has(key)) continue;
    table.Dic.Add(key, {key});
    table.SoundGlobalDic.Add(key, {key, key, key});
  }
  return table;
}

}  // namespace

const SoundSTO& SoundSTO::GetInstance() {
  static SoundSTO table = MakeTable();
  return table;
}

}  // namespace Tovalen
