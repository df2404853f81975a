#include "world/ui/TalkBoxUI.h"

#include "common/GetDataRealTime.h"
#include "engine/draw/Utf8.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Sprite.h"
#include "engine/ui/Widgets.h"
#include "world/ObjectEntity.h"

namespace Tovalen {

Screen<TalkBoxUIManager> TalkBoxUIMgr{"TalkBoxUI"};

void TalkBoxUIManager::OnShowDialogueByTalk(const ObjectEntity& speaker, const std::string& text) {
  OnShowDialogueByTalk(*speaker.BodySprite, text);
}

void TalkBoxUIManager::OnShowDialogueByTalk(const Sprite& speaker, const std::string& text, double seconds,
                                            std::string_view name) {
  if (GetDataRealTime.IsPowerSaveMode) return;
  GetObject().SetActive(true);
  TextOf(TextEnum::Set_Name).SetText(name);
  TextOf(TextEnum::Set_Name).GetObject().SetActive(!name.empty());
  talk.Stop();
  talk = Say(&speaker, text, seconds);
}

void TalkBoxUIManager::OnCloseUI() {
  talk.Stop();
  GetObject().SetActive(false);
}

Routine TalkBoxUIManager::Say(Ref<const Sprite> speaker, std::string text, double seconds) {
  constexpr double secondsALetter = 0.02, secondsAfter = 2;
  constexpr float aboveHead = 20, margin = 140, widest = 560;
  int letters = 0;
  for (size_t at = 0; at < text.size(); ++letters) at += Utf8::LetterLength(std::string_view(text).substr(at));
  const double start = Time.Game, length = seconds > 0 ? seconds : letters * secondsALetter + secondsAfter;
  UIRect& panel = *UIRect::Of(ObjectOf(GetObjectEnum::Get_Back_Panel));
  Text& words = TextOf(TextEnum::Set_Talk);
  words.SetText(text);
  const float sides = panel.Rules.Padding.Left + panel.Rules.Padding.Right;
  const float needed = std::max(words.PreferredSize().X, TextOf(TextEnum::Set_Name).PreferredSize().X);
  panel.Rules.Width = {Length::Pixels, std::min(std::ceil(needed) + sides, widest)};
  panel.MarkDirty();
  while (speaker && GetDataRealTime.MainCamera && Time.Game < start + length) {
    words.VisibleCharacters = static_cast<int>((Time.Game - start) / secondsALetter) + 1;
    const FollowCamera& camera = *GetDataRealTime.MainCamera;
    const float head = (speaker->Size * speaker->GetObject().Scale().Y + speaker->Lift) * camera.PixelsPerUnit();
    const Vec2 place = camera.ToCanvas(speaker->SeenPosition()) - Vec2{0, head + aboveHead};
    const float half = panel.Size().X / 2;
    panel.Offset = {std::clamp(place.X, half + margin, CanvasWidth - half - margin) - CanvasWidth / 2,
                    place.Y - CanvasHeight()};
    co_await NextFrame{};
  }
  GetObject().SetActive(false);
}

}  // namespace Tovalen
