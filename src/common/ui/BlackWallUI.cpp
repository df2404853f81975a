#include "common/ui/BlackWallUI.h"

#include "common/words/GetWord.h"
#include "data/tables/HelpSTO.h"
#include "engine/Random.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

namespace {
constexpr double shortestFade = 0.1;  // anything quicker is a cut
}

void BlackWallUIManager::OnInit() {
  UIRect::Of(GetObject())->Alpha = 0;
}

void BlackWallUIManager::OnOpenFadeInOutBlackWallTween(double startSeconds, double delaySeconds, double endSeconds) {
  fadeHandle.Stop();
  Tween::KillAll(GetObject());
  GetObject().SetActive(true);
  fadeHandle = Fade(startSeconds, delaySeconds, endSeconds);
}

Routine BlackWallUIManager::Fade(double startSeconds, double delaySeconds, double endSeconds) {
  float& alpha = UIRect::Of(GetObject())->Alpha;
  if (!std::exchange(isFade, true)) {
    SetNewTip();
    alpha = 0;
    if (startSeconds >= shortestFade) {
      const Tween fadingIn = Tween::Alpha(GetObject(), 1, startSeconds).SetEase(Ease::Linear);
      co_await fadingIn;
    }
  }
  alpha = 1;
  if (delaySeconds > 0) co_await RealSeconds(delaySeconds);
  if (endSeconds >= shortestFade) {
    const Tween fadingOut = Tween::Alpha(GetObject(), 0, endSeconds).SetEase(Ease::Linear);
    co_await fadingOut;
  }
  OnCloseUI();
}

void BlackWallUIManager::OnCloseUI() {
  fadeHandle.Stop();
  Tween::KillAll(GetObject());
  isFade = false;
  UIRect::Of(GetObject())->Alpha = 0;
  GetObject().SetActive(false);
}

void BlackWallUIManager::SetNewTip() {
  const std::vector<HelpTipData>& tips = HelpSTO::GetInstance().HelpTipList;
  if (tips.empty()) return;
  TextOf(TextEnum::Set_Tip)
      .SetText(GetWord::Key(tips[Random::Shared().Range(0, static_cast<int>(tips.size()))].Tip_Language_Key));
}

}  // namespace Tovalen
