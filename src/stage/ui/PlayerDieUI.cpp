#include "stage/ui/PlayerDieUI.h"

#include "common/sound/SoundManager.h"
#include "common/words/GetWord.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

void PlayerDieUIManager::OnInit() {
  for (const std::string number : {"1", "2", "3", "4"}) {
    TextOf("Set_Desc_" + number).SetText(GetWord::Key("Lang_Stage_Fail_0" + number));
  }
}

void PlayerDieUIManager::OnFadeInOutUITween(double startSeconds, double delay, double endSeconds) {
  fading.Kill();
  UIRect::Of(GetObject())->Alpha = 0;
  GetObject().SetActive(true);
  SoundManager::GetInstance().PlaySys->OnEffectSoundPlay("Sound_Player_Die");
  fading = Tween::Alpha(GetObject(), 1, startSeconds);
  fading.Then(Tween::Pause(delay))
      .Then(Tween::Alpha(GetObject(), 0, endSeconds))
      .OnComplete({this, &PlayerDieUIManager::OnCloseUI});
}

}  // namespace Tovalen
