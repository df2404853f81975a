#include "event/ui/HotTimeUI.h"

#include "common/GetDataRealTime.h"
#include "common/GetDateTime.h"
#include "common/ui/WhileShown.h"
#include "engine/Number.h"
#include "engine/ui/Widgets.h"
#include "event/HotTime.h"

namespace Tovalen {

Screen<HotTimeUIManager> HotTimeUIMgr{"HotTimeUI"};

void HotTimeUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Gift).Click.Add(this, [this] {
    StatHotTimeSystem::OnClaimGift();
    OnRefreshUI();
  });
  UpdateWhileShown(GetObject(), 1, {this, &HotTimeUIManager::OnRefreshUI});
}

void HotTimeUIManager::OnRefreshUI() {
  const double seconds = (GetDataRealTime.HotTimeEndDateTime - GetDateTime::GetServerTime()).TotalSeconds();
  const bool isShown = GetDataRealTime.IsHotTime && seconds > 0;
  WindowOf(WindowEnum::Window_Main).SetActive(isShown);
  if (!isShown) return;
  ButtonOf(ButtonEnum::Button_Gift).GetObject().SetActive(StatHotTimeSystem::IsGiftWaiting());
  TextOf(TextEnum::Set_Time).SetText(GetDateTime::GetSecondsToHms(seconds));
  TextOf(TextEnum::Set_Bonus)
      .SetText("<picture=Item_Gold> ×" + FormatNumber(GetDataRealTime.HotTimeGetGoldSuperLastPer, "0.#") +
               "  <picture=Item_Exp> ×" + FormatNumber(GetDataRealTime.HotTimeGetExpSuperLastPer, "0.#"));
}

}  // namespace Tovalen
