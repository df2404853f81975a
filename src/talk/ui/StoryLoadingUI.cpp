/*
 * Plays three pictures with a line of text each, fading them in and out. The member cut is the
 * place in the series, shared by the Show routine, which advances it by itself, and by
 * OnNextStory, which stops the routine, steps on and starts a new one from there.
 */
#include "talk/ui/StoryLoadingUI.h"

#include "common/words/GetWord.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

Screen<StoryLoadingUIManager> StoryLoadingUIMgr{"StoryLoadingUI"};

namespace {

constexpr int Cuts = 3;
constexpr double SecondsToFade = 1, SecondsInSight = 5;

}  // namespace

void StoryLoadingUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Next_Story).Click.Add({this, &StoryLoadingUIManager::OnNextStory});
  ButtonOf(ButtonEnum::Button_Close_Skip).Click.Add({this, &StoryLoadingUIManager::OnCloseUI});
}

void StoryLoadingUIManager::OnOpenUI() {
  cut = 0;
  ShowScreen({this, &StoryLoadingUIManager::OnCloseUI});
  show = Show();
}

void StoryLoadingUIManager::OnCloseUI() {
  if (!IsOpen) return;
  show.Stop();
  HideScreen({this, &StoryLoadingUIManager::OnCloseUI});
}

void StoryLoadingUIManager::OnNextStory() {
  show.Stop();
  if (++cut >= Cuts) return OnCloseUI();
  show = Show();
}

Routine StoryLoadingUIManager::Show() {
  Object& picture = WindowOf(WindowEnum::Window_Main);
  // One picture takes 6 seconds, 5 in sight with the fade-in included and 1 to fade out, so
  // untouched the three take 18.
  for (; cut < Cuts; ++cut) {
    // The number is used as the enum value, so the header has to list the cuts in the order they
    // are shown.
    for (int i = 0; i < Cuts; ++i) ObjectOf(static_cast<GetObjectEnum>(i)).SetActive(i == cut);
    TextOf(TextEnum::Set_Story).SetText(GetWord::Key("Lang_Story_Loading_UI_" + std::to_string(cut + 1)));
    // A touch can come in the middle of a fade, which would go on pulling at the new picture.
    Tween::KillAll(picture);
    UIRect::Of(picture)->Alpha = 0;
    Tween::Alpha(picture, 1, SecondsToFade);
    co_await RealSeconds{SecondsInSight};
    Tween::Alpha(picture, 0, SecondsToFade);
    co_await RealSeconds{SecondsToFade};
  }
  OnCloseUI();
}

}  // namespace Tovalen
