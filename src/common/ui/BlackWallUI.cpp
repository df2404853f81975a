#include "common/ui/BlackWallUI.h"

#include "common/words/GetWord.h"
#include "data/tables/HelpSTO.h"
#include "engine/Random.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

Screen<BlackWallUIManager> BlackWallUIMgr{"BlackWallUI"};

namespace {
constexpr double shortestFade = 0.1;  // anything quicker is a cut
}

void BlackWallUIManager::OnInit() {
  GetObject().Get<Canvas>()->IsCurtain = true;
  UIRect::Of(GetObject())->Alpha = 0;
}

void BlackWallUIManager::OnOpenFadeInOutBlackWallTween(double startSeconds, double delaySeconds, double endSeconds) {
  Start(startSeconds, delaySeconds, endSeconds, true);
}

void BlackWallUIManager::OnOpenPlainFade(double startSeconds, double delaySeconds, double endSeconds) {
  Start(startSeconds, delaySeconds, endSeconds, false);
}

void BlackWallUIManager::OnOpenShortFade(double seconds) {
  if (!isFade) OnOpenPlainFade(seconds, 0.1, seconds);
}

void BlackWallUIManager::Start(double startSeconds, double delaySeconds, double endSeconds, bool withTip) {
  fadeHandle.Stop();
  Tween::KillAll(GetObject());
  GetObject().SetActive(true);
  hasTip = withTip;
  fadeHandle = Fade(startSeconds, delaySeconds, endSeconds);
}

Routine BlackWallUIManager::Fade(double startSeconds, double delaySeconds, double endSeconds) {
  float& alpha = UIRect::Of(GetObject())->Alpha;
  if (!std::exchange(isFade, true)) {
    WindowOf(WindowEnum::Window_Screen_Loading).SetActive(false);
    alpha = 0;
    if (startSeconds >= shortestFade) {
      const Tween fadingIn = Tween::Alpha(GetObject(), 1, startSeconds).SetEase(Ease::Linear);
      co_await fadingIn;
    }
  }
  alpha = 1;
  if (hasTip) ShowTip();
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
  Tween::KillAll(ImageOf(ImageEnum::Set_Compass).GetObject());
  UIRect::Of(GetObject())->Alpha = 0;
  GetObject().SetActive(false);
}

// Only once the wall hides what lies behind it.
void BlackWallUIManager::ShowTip() {
  Object& window = WindowOf(WindowEnum::Window_Screen_Loading);
  if (window.IsActive()) return;
  SetNewTip();
  window.SetActive(true);
  UIRect::Of(window)->Alpha = 0;
  Tween::Alpha(window, 1, 0.2);
  Object& compass = ImageOf(ImageEnum::Set_Compass).GetObject();
  Tween::KillAll(compass);
  Tween::Turn(compass, -360, 2).SetEase(Ease::InOutSine).SetLoops(-1);
}

void BlackWallUIManager::SetNewTip() {
  const std::vector<HelpTipData>& tips = HelpSTO::GetInstance().HelpTipList;
  if (tips.empty()) return;
  TextOf(TextEnum::Set_Tip)
      .SetText(GetWord::Key(tips[Random::Shared().Range(0, static_cast<int>(tips.size()))].Tip_Language_Key));
}

}  // namespace Tovalen
