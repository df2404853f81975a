#include "common/GetDataRealTime.h"
#include "common/sound/SoundManager.h"
#include "common/ui/BlackWallUI.h"
#include "common/words/GetWord.h"
#include "cutscene/Cutscene.h"
#include "cutscene/CutsceneScript.h"
#include "data/tables/DialogueSTO.h"
#include "data/tables/EffectSTO.h"
#include "data/tables/MapSTO.h"
#include "engine/Assets.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Utf8.h"
#include "engine/loop/Tween.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Sprite.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/scenes/SceneView.h"
#include "skin/Skin.h"
#include "talk/TalkWindow.h"
#include "talk/ui/DialogueUI.h"
#include "world/CameraSystem.h"
#include "world/EffectPlay.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/map/MapManager.h"
#include "world/player/PlayerEntity.h"
#include "world/player/PlayerSpawn.h"
#include "world/ui/TalkBoxUI.h"

namespace Tovalen {
namespace {

constexpr double PopSeconds = 0.25;

// --- What the words of a line can name ---

// The player as he is dressed, with nothing in his hand or with what he carries.
constexpr std::string_view Hero = "Hero", ArmedHero = "Hero+Weapon";

bool IsPicture(const std::string& key) {
  return Pictures::Has(key) || key == ArmedHero;
}
bool IsEffect(const std::string& key) {
  return EffectSTO::GetInstance().EffectInfoDic.Contains(key);
}
bool IsPictureOrEffect(const std::string& key) {
  return IsPicture(key) || IsEffect(key);
}
bool IsClip(const std::string& key) {
  return HasClip("Human", key) || HasClip("Anybody", key);
}
bool IsLine(const std::string& key) {
  return DialogueSTO::GetInstance().DialogueInfoDic.Contains(key);
}
bool IsMap(const std::string& key) {
  return MapSTO::GetInstance().MapDic.Contains(key);
}
bool IsSound(const std::string& key) {
  return SoundSTO::GetInstance().Dic.Contains(key);
}
bool IsSide(const std::string& key) {
  return key == "left" || key == "right";
}
bool IsShake(const std::string& key) {
  return key == "middle" || key == "huge";
}
bool IsFilm(const std::string& key) {
  return FindAsset("scenes/" + key + ".txt").has_value();
}

// --- Actors: an object at their place, and its body, which looks to one side ---

Object& ActorOf(const CutsceneStep& step) {
  return *CutsceneSystem::Cast().Find(step.Actor);
}

Object& BodyOf(const CutsceneStep& step) {
  return *ActorOf(step).Find("Body");
}

void Look(Object& body, bool isRight) {
  body.LocalScale.X = std::abs(body.LocalScale.X) * (isRight ? -1.f : 1.f);
}

void Play(Object& body, std::string_view clip) {
  ClipPlayer* clips = body.Get<ClipPlayer>();
  if (clips && !HasClip("Anybody", clip)) return clips->SetTrigger(clip);
  body.Get<Sprite>()->Befall(clip);
}

void SetPicture(Sprite& sprite, const std::string& picture) {
  const PlayerEntity& hero = *WorldManager::GetInstance().PlayerEnt;
  const std::string armed = SkinInfoSystem::PictureOf(hero.SkinItemKey, hero.HeldItemKey);
  sprite.Picture = picture == ArmedHero ? armed : picture == Hero ? armed.substr(0, armed.find('+')) : picture;
  sprite.LooksRight = Pictures::PartsOf(sprite.Picture).Arm.has_value();  // players hold their weapon on the right
}

Sprite& Bring(const CutsceneStep& step) {
  Object& actor = CutsceneSystem::Cast().AddChild(step.Actor);
  actor.SetPosition(step.At);
  if (IsEffect(step.Key)) {
    EffectPlayer& effect = actor.Add<EffectPlayer>(step.Key);
    effect.Lift = step.Up;
  }
  Object& body = actor.AddChild("Body");
  Sprite& sprite = body.Add<Sprite>("Nothing", step.Size);
  if (!IsEffect(step.Key)) SetPicture(sprite, step.Key);
  sprite.Lift = step.Up;
  sprite.Tint = step.Tint;
  sprite.Light = step.Light;
  if (step.Up > 0 || IsEffect(step.Key)) sprite.Shadow = {0, 0, 0, 0};
  Look(body, step.LooksRight);
  if (step.For) {
    const Vec3 size = actor.LocalScale;
    actor.LocalScale = {0.01f, 0.01f, 1};
    Tween::Scale(actor, size.X, *step.For).SetEase(Ease::OutBack);
  }
  return sprite;
}

double Place(const CutsceneStep& step) {
  Bring(step);
  return 0;
}

double Enter(const CutsceneStep& step) {
  Bring(step).GetObject().Add<ClipPlayer>(step.Moves);
  return 0;
}

double Leave(const CutsceneStep& step) {
  Object& actor = ActorOf(step);
  actor.Name.clear();  // another one may take the name
  if (!step.For) return actor.Destroy(), 0;
  Tween::Scale(actor, 0.01f, *step.For).OnComplete({&actor, [&actor] { actor.Destroy(); }});
  return 0;
}

// Straight on, at an even pace.
double Walk(const CutsceneStep& step) {
  constexpr float unitsPerSecond = 2.6f;
  Object &actor = ActorOf(step), &body = BodyOf(step);
  const Vec2 way = step.At - actor.Position().Flat();
  const double seconds = step.For.value_or(way.Length() / unitsPerSecond);
  Look(body, way.X > 0);
  Play(body, "OnMove");
  Tween::Move(actor, step.At, seconds).SetEase(Ease::Linear).OnComplete({&body, [&body] { Play(body, "OnIdle"); }});
  return seconds;
}

// Without legs: what flies, floats or falls.
double Glide(const CutsceneStep& step) {
  constexpr double usualSeconds = 1;
  const double seconds = step.For.value_or(usualSeconds);
  Object& actor = ActorOf(step);
  Sprite& body = *BodyOf(step).Get<Sprite>();
  if (step.Has("to")) Tween::Move(actor, step.At, seconds).SetEase(Ease::InOutSine);
  if (step.Has("size")) {
    Tween::Value(actor, body.Size, step.Size, seconds, [&body](double now) { body.Size = static_cast<float>(now); });
  }
  if (step.Has("up")) {
    Tween::Value(actor, body.Lift, step.Up, seconds, [&body](double now) {
      body.Lift = static_cast<float>(now);
    }).SetEase(Ease::InOutSine);
  }
  return seconds;
}

double Turn(const CutsceneStep& step) {
  Look(BodyOf(step), step.Key == "right");
  return 0;
}

double PlayClip(const CutsceneStep& step) {
  Play(BodyOf(step), step.Key);
  return 0;
}

double Become(const CutsceneStep& step) {
  SetPicture(*BodyOf(step).Get<Sprite>(), step.Key);
  return 0;
}

// A picture that pops up beside the head, as far as the view goes.
double Emote(const CutsceneStep& step) {
  constexpr float size = 0.8f, room = size / 2 + 0.1f;
  constexpr double shownSeconds = 1.2;
  const Sprite& body = *BodyOf(step).Get<Sprite>();
  Object& emote = ActorOf(step).AddChild("Emote");
  const float back = body.GetObject().LocalScale.X;  // what it holds is before it
  const float from = ActorOf(step).Position().X;
  const FollowCamera& camera = *GetDataRealTime.MainCamera;
  const float left = camera.ToWorld({}).X + room, right = camera.ToWorld({CanvasWidth, 0}).X - room;
  emote.LocalPosition = {std::clamp(from + 0.42f * body.Size * back, left, right) - from, -0.01f};
  Sprite& picture = emote.Add<Sprite>(step.Key, size);
  picture.IsStanding = false;
  picture.Lift = body.Lift + body.Size;
  picture.Order = Visual::OfEffects;
  emote.LocalScale = {0.01f, 0.01f, 1};
  Tween::Scale(emote, 1, PopSeconds)
      .SetEase(Ease::OutBack)
      .Then(Tween::Pause(step.For.value_or(shownSeconds)))
      .Then(Tween::Scale(emote, 0.01f, PopSeconds))
      .OnComplete({&emote, [&emote] { emote.Destroy(); }});
  return 0;
}

// Long enough to be read, in any language: a Korean letter says as much as two of ours.
double ReadingSeconds(std::string_view text) {
  constexpr double toLook = 1, forLetter = 0.04;
  constexpr char32_t firstWide = 0x1100, latin = 0x1E00, latinEnd = 0x2E80;
  int letters = 0;
  for (size_t at = 0; at < text.size(); at += Utf8::LetterLength(text.substr(at))) {
    const char32_t letter = Utf8::First(text.substr(at));
    letters += letter >= firstWide && !(letter >= latin && letter < latinEnd) ? 2 : 1;
  }
  return toLook + forLetter * letters;
}

double Say(const CutsceneStep& step) {
  const DialogueInfo& line = DialogueSTO::GetInstance().DialogueInfoDic.at(step.Key);
  const LiveText text = Talk::Words(line.Talk_Language_Key);
  const double seconds = step.For.value_or(ReadingSeconds(std::string_view(text)));
  const bool isHero = line.Char_Icon_Address == Hero;
  const std::string name = isHero ? "" : GetWord::Key(line.Char_Name_Language_Key);
  TalkBoxUIMgr->OnShowSceneTalk(*BodyOf(step).Get<Sprite>(), name, std::string(text), seconds);
  if (!line.KR_Voice_Sound_Key.empty()) {
    SoundManager::GetInstance().DialogueVoiceSys->OnVoicePlay(line.KR_Voice_Sound_Key, 1);
  }
  return seconds;
}

// --- The stage ---

CameraSystem& Camera() {
  return *WorldManager::GetInstance().CameraSys;
}

SoundPlaySystem& Sound() {
  return *SoundManager::GetInstance().PlaySys;
}

double MoveCamera(const CutsceneStep& step) {
  const double seconds = step.For.value_or(0);
  if (step.Has("at") && seconds > 0) Camera().OnCutsceneMoveCamera(step.At.X, step.At.Y, seconds);
  if (step.Has("at") && seconds <= 0) Camera().OnCutsceneForceMoveCamera(step.At.X, step.At.Y);
  if (step.Has("size")) Camera().OnCutsceneZoom(step.Size, seconds);
  return seconds;
}

double Shake(const CutsceneStep& step) {
  Camera().OnCutsceneCameraShake(step.Key);
  return 0;
}

double Fade(const CutsceneStep& step) {
  BlackWallUIMgr->OnOpenPlainFade(step.In, step.Hold, step.Out);
  return step.In + step.Hold;  // what follows is ready when it is seen
}

double Wait(const CutsceneStep&) {
  return 0;
}

// Whoever was on the old one is gone.
double SetMap(const CutsceneStep& step) {
  Object& cast = CutsceneSystem::Cast();
  for (size_t i = 0; i < cast.ChildCount(); ++i) cast.Child(i).Name.clear();
  cast.DestroyChildren();
  MapManager::GetInstance().SettingSys->OnSetMap(step.Key);
  return 0;
}

double PlayEffect(const CutsceneStep& step) {
  EffectTargetPositionPlaySystem::OnStartPositionEffect(step.At, step.Key, false);
  return 0;
}

// Music of a scene silences what effects are heard by.
void Hear(const std::string& key) {
  const bool isMusic = SoundManager::GetInstance().BGMBridgeAudioSource->IsPlaying();
  isMusic ? Sound().OnUIBridgeSoundPlay(key) : Sound().OnEffectSoundPlay(key);
}

double PlaySound(const CutsceneStep& step) {
  Hear(step.Key);
  const Action again(&CutsceneSystem::Cast(), [key = step.Key] { Hear(key); });
  if (step.Again > 0) Tween::Pause(step.Again).OnComplete(again);
  return 0;
}

double StartMusic(const CutsceneStep& step) {
  Sound().OnBGMBridgePlayLoop(step.Key);
  return 0;
}

double StopMusic(const CutsceneStep&) {
  Sound().OnBGMBridgeStop();
  return 0;
}

int lastFilm = 0;

// Drawn, before the whole stage, for as long as the line says. The next one may begin as it ends.
double ShowFilm(const CutsceneStep& step) {
  constexpr double overlap = 0.1;  // what comes next is there before this one goes
  const int film = ++lastFilm;
  Object& surface = DialogueUIMgr->ObjectOf(DialogueUIManager::GetObjectEnum::Get_Film);
  surface.DestroyChildren();
  BuildScene(*FindScene(step.Key), surface);
  surface.SetActive(true);
  Sound().OnBGMPause();
  Tween::Pause(*step.For + overlap).OnComplete({&CutsceneSystem::Cast(), [&surface, film] {
                                                  if (film != lastFilm) return;
                                                  surface.SetActive(false);
                                                  Sound().OnBGMResume();
                                                }});
  return 0;
}

constexpr CutsceneStepKind Kinds[] = {
    // --- Actors ---
    {"enter", true, &IsPictureOrEffect, "at", "size up look moves tint light", &Enter},
    {"place", true, &IsPictureOrEffect, "at", "size up look tint light", &Place},
    {"leave", true, nullptr, "", "", &Leave},
    {"walk", true, nullptr, "to", "", &Walk},
    {"glide", true, nullptr, "", "to up size", &Glide},
    {"turn", true, &IsSide, "", "", &Turn},
    {"play", true, &IsClip, "", "", &PlayClip},
    {"become", true, &IsPicture, "", "", &Become},
    {"emote", true, &IsPicture, "", "", &Emote},
    {"say", true, &IsLine, "", "", &Say},
    // --- The stage ---
    {"map", false, &IsMap, "", "", &SetMap},
    {"camera", false, nullptr, "", "at size", &MoveCamera},
    {"shake", false, &IsShake, "", "", &Shake},
    {"fade", false, nullptr, "", "in hold out", &Fade},
    {"wait", false, nullptr, "for", "", &Wait},
    {"effect", false, &IsEffect, "at", "", &PlayEffect},
    {"sound", false, &IsSound, "", "again", &PlaySound},
    {"music", false, &IsSound, "", "", &StartMusic},
    {"silence", false, nullptr, "", "", &StopMusic},
    {"film", false, &IsFilm, "for", "", &ShowFilm},
};

}  // namespace

const CutsceneStepKind* CutsceneStepKind::Find(std::string_view word) {
  const auto found = std::ranges::find(Kinds, word, &CutsceneStepKind::Word);
  return found == std::end(Kinds) ? nullptr : found;
}

}  // namespace Tovalen
