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
  if (GetDataRealTime.IsPowerSaveMode) return;
  GetObject().SetActive(true);
  talk = Say(&speaker, text);
}

void TalkBoxUIManager::OnCloseUI() {
  talk.Stop();
  GetObject().SetActive(false);
}

Routine TalkBoxUIManager::Say(Ref<const ObjectEntity> speaker, std::string text) {
  constexpr double secondsALetter = 0.02, secondsAfter = 2;
  constexpr float aboveHead = 20, margin = 110;  // beside the pictures at the edges
  std::vector<size_t> ends;  // of the letters
  for (size_t at = 0; at < text.size(); ends.push_back(at)) at += Utf8::LetterLength(std::string_view(text).substr(at));
  const double start = Time.Game;
  const double length = static_cast<double>(ends.size()) * secondsALetter + secondsAfter;
  UIRect& panel = *UIRect::Of(ObjectOf(GetObjectEnum::Get_Back_Panel));
  while (speaker && GetDataRealTime.MainCamera && Time.Game < start + length) {
    const size_t typed = static_cast<size_t>((Time.Game - start) / secondsALetter) + 1;
    TextOf(TextEnum::Set_Talk).SetText(typed < ends.size() ? text.substr(0, ends[typed - 1]) : text);
    const FollowCamera& camera = *GetDataRealTime.MainCamera;
    const float head = speaker->BodySprite->Size * speaker->GetObject().LocalScale.Y * camera.PixelsPerUnit();
    const Vec2 place = camera.ToCanvas(speaker->Position().Flat()) - Vec2{0, head + aboveHead};
    const float half = panel.Size().X / 2;
    panel.Offset = {std::clamp(place.X, half + margin, CanvasWidth - half - margin) - CanvasWidth / 2,
                    place.Y - CanvasHeight()};
    co_await NextFrame{};
  }
  GetObject().SetActive(false);
}

}  // namespace Tovalen
