// The people who live in a town: a tap opens what each of them offers.
#pragma once

#include "campaign/TownPerson.h"

namespace Tovalen {

struct NpcActPatternRowData;
struct NpcMapPlaceRowData;

class NpcEntity : public TownPerson {
 public:
  std::string NpcKey;

  void OnInit(const NpcMapPlaceRowData& place);
  void OnGreet() override;
  void OnTap() override;
  std::string GetName() const override;
  std::string GetSign() const override;  // while there's a favour to hear of, or thanks to fetch

 private:
  std::optional<Stroll> GetNextStroll() override;

  const NpcMapPlaceRowData* place = nullptr;
  const std::vector<NpcActPatternRowData>* acts = nullptr;
  size_t nextAct = 0;
};

struct NpcSpawnSystem {
  static void OnTown();  // the hero has come to one, or left it
  static void OnSpawn(std::string_view mapKey);  // all who live there, and nobody else
};

}  // namespace Tovalen
