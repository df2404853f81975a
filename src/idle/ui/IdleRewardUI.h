// Welcomes a player who was away, with all that the hero earned meanwhile.
#pragma once

#include "item/ui/ItemToasts.h"

namespace Tovalen {

class IdleRewardUIManager : public ItemGridToast {
 public:
  IdleRewardUIManager();

  void OnInit();
  void OnPaid(const ItemAmounts& reward, int forMinutes);  // the player reads it when he is free

 private:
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
