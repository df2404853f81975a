#include "data/tables/SoundSTO.h"

#include "engine/audio/Sounds.h"

namespace Tovalen {
namespace {

// Sounds are made from recipes that go by the same keys, so every address is the key itself.
SoundSTO MakeTable() {
  std::vector<std::string> keys = Sounds::Keys();
  for (const auto& [name, value] : NamesOf<SoundKeyEnum>()) {
    if (Sounds::Has(name)) keys.emplace_back(name);
  }
  SoundSTO table;
  for (const std::string& key : keys) {
    if (table.Dic.Add(key, {key})) table.SoundGlobalDic.Add(key, {key, key, key});
  }
  return table;
}

}  // namespace

const SoundSTO& SoundSTO::GetInstance() {
  static SoundSTO table = MakeTable();
  return table;
}

}  // namespace Tovalen
