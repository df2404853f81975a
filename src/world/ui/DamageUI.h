// The numbers that fly off whoever was hit, the larger the harder the blow. Nobody sees them in power-save mode or when
// the player doesn't want to.
#pragma once

#include "common/ui/Screen.h"
#include "data/enums/FightEnums.h"

namespace Tovalen {

class DamageUIManager : public UIBase {
 public:
  void OnInit();

  // At a place in the world, and so high above it.
  void OnShow(double damage, Vec3 place, AttackTypeEnum attackType, float height = AboveHead);
  void OnShowLevelUp(Vec3 place);

  static std::string Short(double damage);  // three figures are read at a glance: 974B, 29.6B, 1.81B

 private:
  static constexpr float AboveHead = 2;  // of one who is no giant

  void Show(const std::string& words, Vec2 place, size_t look, float height);
};

extern Screen<DamageUIManager> DamageUIMgr;

}  // namespace Tovalen
