#include "start/Screens.h"

#include "common/ui/BlackWallUI.h"
#include "common/ui/ServerLoadingUI.h"
#include "common/ui/UIManager.h"
#include "equipment/ui/EquipEnchantUI.h"
#include "equipment/ui/EquipmentInventoryUI.h"
#include "shell/GoodsUI.h"
#include "shell/TopInfoUI.h"
#include "skill/ui/ActiveSkillUI.h"
#include "stage/ui/BattleBarUI.h"
#include "stage/ui/PlayerDieUI.h"
#include "stage/ui/StageInfoUI.h"
#include "world/ui/DamageUI.h"
#include "world/ui/WorldEffectUI.h"

namespace Tovalen {

void MakeScreens() {
  AnyScreen* const all[] = {
      &TopInfoUIMgr,   &StageInfoUIMgr,     &BlackWallUIMgr,          &DamageUIMgr,
      &PlayerDieUIMgr, &ActiveSkillUIMgr,   &BattleBarUIMgr,          &WorldEffectUIMgr,
      &GoodsUIMgr,     &ServerLoadingUIMgr, &EquipmentInventoryUIMgr, &EquipEnchantUIMgr,
  };
  for (AnyScreen* screen : all) UIManager::GetInstance().Make(*screen);
}

}  // namespace Tovalen
