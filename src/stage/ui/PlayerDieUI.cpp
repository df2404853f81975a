#include "stage/ui/PlayerDieUI.h"

#include "common/sound/SoundManager.h"
#include "common/words/GetWord.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

void PlayerDieUIManager::OnInit() {
  for (const auto& [name, tip] : TextUIDic) {
    if (name.starts_with("Set_Desc_")) tip->SetText(GetWord::Key("Lang_Stage_Fail_0" + name.substr(9)));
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
