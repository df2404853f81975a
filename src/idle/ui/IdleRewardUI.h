// Welcomes a player who was away, with all that the hero earned meanwhile.
#pragma once

#include "item/ui/ItemToasts.h"

namespace Tovalen {

class IdleRewardUIManager : public ItemGridToast {
 public:
  IdleRewardUIManager();

  void OnInit();
  void OnOpenLater(const ToastItems& items, int minutes);  // once the field is to be seen

 private:
  void FillTime(int minutes, int levelBefore);
  void OnCollect();
};

extern Screen<IdleRewardUIManager> IdleRewardUIMgr;

}  // namespace Tovalen
