#include "world/ui/TalkBoxUI.h"

#include "common/GetDataRealTime.h"
#include "engine/draw/Utf8.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Sprite.h"
#include "engine/ui/Widgets.h"
#include "item/ui/ItemToasts.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {

Screen<TalkBoxUIManager> TalkBoxUIMgr{"TalkBoxUI"};

namespace {

constexpr double SecondsALetter = 0.02;

// Whoever stands before the hero speaks from below, so that no box covers the hero's face.
bool IsBeforeHero(const Sprite& speaker) {
  constexpr float least = 0.3f;
  const PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt;
  return hero && speaker.SeenPosition().Y < hero->GetObject().Position().Y - least;
}

// So high up do boxes above a head end: they don't cover the hero's face, either.
float HeadOfHero(const FollowCamera& camera) {
  const PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt;
  return hero ? hero->ObjectEnt->SeenIn(camera).Y : CanvasHeight();
}

// The part of a text that has been said since then.
void SpellOut(Text& words, double start) {
  words.VisibleCharacters = static_cast<int>((Time.Game - start) / SecondsALetter) + 1;
}

}  // namespace

void TalkBoxUIManager::OnShowDialogueByTalk(const ObjectEntity& speaker, const std::string& text,
                                            const std::string& name) {
  if (GetDataRealTime.IsPowerSaveMode) return;
  Show(GetObjectEnum::Get_Back_Panel);
  TextOf(TextEnum::Set_Name).SetText(name);
  TextOf(TextEnum::Set_Name).GetObject().SetActive(!name.empty());
  talk = Say(speaker.BodySprite, text);
}

void TalkBoxUIManager::OnShowSceneTalk(const Sprite& speaker, const std::string& name, const std::string& text,
                                       double seconds) {
  if (GetDataRealTime.IsPowerSaveMode) return;
  Show(GetObjectEnum::Get_Scene_Panel);
  TextOf(TextEnum::Set_Scene_Name).SetText(name);
  TextOf(TextEnum::Set_Scene_Name).GetObject().SetActive(!name.empty());
  talk = SayInScene(&speaker, text, seconds);
}

void TalkBoxUIManager::OnCloseUI() {
  talk.Stop();
  GetObject().SetActive(false);
}

void TalkBoxUIManager::Show(GetObjectEnum panel) {
  talk.Stop();
  for (const GetObjectEnum one : {GetObjectEnum::Get_Back_Panel, GetObjectEnum::Get_Scene_Panel}) {
    ObjectOf(one).SetActive(one == panel);
  }
  GetObject().SetActive(true);
}

Routine TalkBoxUIManager::Say(Ref<const Sprite> speaker, std::string text) {
  constexpr double secondsAfter = 2;
  constexpr float apart = 20, margin = 140, heightOfTwoLines = 172;
  constexpr float aboveHead = 56, belowBars = 345, aboveGuide = 150;  // all else that has to be read
  int letters = 0;
  for (size_t at = 0; at < text.size(); ++letters) at += Utf8::LetterLength(std::string_view(text).substr(at));
  const double start = Time.Game, length = letters * SecondsALetter + secondsAfter;
  UIRect& panel = *UIRect::Of(ObjectOf(GetObjectEnum::Get_Back_Panel));
  Text& words = TextOf(TextEnum::Set_Talk);
  words.SetText(text);
  Text& name = TextOf(TextEnum::Set_Name);
  const bool isNamed = name.GetObject().IsActive();
  const float widest = isNamed ? 640 : 560;
  const float width = std::max(words.PreferredSize().X, isNamed ? name.PreferredSize().X : 0);
  const float sides = panel.Rules.Padding.Left + panel.Rules.Padding.Right;
  panel.Rules.Width = {Length::Pixels, std::min(std::ceil(width) + sides, widest)};
  panel.MarkDirty();
  const bool isBelow = speaker && IsBeforeHero(*speaker);
  std::optional<ToastGetItemUIManager::FreeStrip> strip;
  if (isNamed) strip.emplace(heightOfTwoLines);
  while (speaker && GetDataRealTime.MainCamera && Time.Game < start + length) {
    SpellOut(words, start);
    const FollowCamera& camera = *GetDataRealTime.MainCamera;
    const float head = (speaker->Size * speaker->GetObject().Scale().Y + speaker->Lift) * camera.PixelsPerUnit();
    const Vec2 feet = camera.ToCanvas(speaker->SeenPosition());
    const float half = panel.Size().X / 2, highest = belowBars + panel.Size().Y;
    const float lowest = camera.View().H - aboveGuide;
    const float foot = isNamed   ? lowest
                       : isBelow ? std::min(feet.Y + apart + panel.Size().Y, lowest)
                                 : std::max(std::min(feet.Y - head - aboveHead, HeadOfHero(camera)) - apart, highest);
    panel.Offset = {std::clamp(feet.X, half + margin, CanvasWidth - half - margin) - CanvasWidth / 2,
                    foot - CanvasHeight()};
    co_await NextFrame{};
  }
  GetObject().SetActive(false);
}

Routine TalkBoxUIManager::SayInScene(Ref<const Sprite> speaker, std::string text, double seconds) {
  constexpr float reach = 410;  // of its tip, from the middle
  const double start = Time.Game;
  UIRect& tip = *UIRect::Of(ObjectOf(GetObjectEnum::Get_Tip));
  Text& words = TextOf(TextEnum::Set_Scene_Talk);
  words.SetText(text);
  while (speaker && GetDataRealTime.MainCamera && Time.Game < start + seconds) {
    SpellOut(words, start);
    const float place = GetDataRealTime.MainCamera->ToCanvas(speaker->SeenPosition()).X - CanvasWidth / 2;
    tip.Offset.X = std::clamp(place, -reach, reach);
    co_await NextFrame{};
  }
  GetObject().SetActive(false);
}

}  // namespace Tovalen
