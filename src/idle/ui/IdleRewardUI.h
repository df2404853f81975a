// Welcomes a player who was away, with all that the hero earned meanwhile.
#pragma once

#include "engine/loop/Routine.h"
#include "item/ui/ItemToasts.h"

namespace Tovalen {

class IdleRewardUIManager : public ItemGridToast {
 public:
  IdleRewardUIManager();

  void OnInit();
  void OnPaid(const ItemAmounts& reward, int forMinutes);  // shown at once to whoever comes back

 private:
  Routine WelcomeSoon();
  void OnWelcome();
  void FillTime();
  void FillLevel();
  void OnCollect();

  // Not shown yet, perhaps of several times away.
  ItemAmounts items;
  int minutes = 0;
  int levelBefore = 0;

  int shownLevelBefore = 0;
};

extern Screen<IdleRewardUIManager> IdleRewardUIMgr;

}  // namespace Tovalen
