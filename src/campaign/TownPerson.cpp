#include "campaign/TownPerson.h"

#include "common/GetDataRealTime.h"
#include "common/PoolManager.h"
#include "common/ui/TouchSystems.h"
#include "common/ui/UIManager.h"
#include "engine/draw/Painter.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/ClipPlayer.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Physics.h"
#include "talk/TalkWindow.h"
#include "world/ObjectEntity.h"
#include "world/WorldLists.h"
#include "world/WorldManager.h"
#include "world/map/StageMapEntity.h"
#include "world/player/PlayerEntity.h"
#include "world/ui/TalkBoxUI.h"

namespace Tovalen {
namespace {

constexpr float Speed = 2.5f, Arrived = 0.1f;
constexpr float Behind = 1;  // from there on they hurry, the more the further he is
constexpr float Farthest = 5.2f;  // up the field: the houses begin
constexpr float Sight = 3.8f;
constexpr double GreetingPause = 40;  // the hero runs by again and again
constexpr float HeroBelowMiddle = 300;  // of the view, in pixels: there's room for them above him
constexpr float MoreSky = 1.2f;  // for whoever stands before the houses

// Where they see the hero: all at once, or the first to follow him would stand on another's toes.
Vec2 PlaceOfHero() {
  constexpr float farEnough = 0.7f;  // to go after him
  static Vec2 place;
  const PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt;
  const Vec2 now = hero ? hero->ObjectEnt->Position().Flat() : Vec2();
  if (Distance(now, place) > farEnough) place = now;
  return place;
}

void OnTapField(Vec2 at) {
  const FollowCamera* camera = GetDataRealTime.MainCamera.Get();
  if (!camera) return;
  constexpr float leastReach = 70, belowFeet = 30;
  TownPerson* touched = nullptr;
  float nearest = 0;
  for (TownPerson* person : TownPerson::GetAll()) {
    const Rect body = person->ObjectEnt->SeenIn(*camera);
    const float feet = body.Y + body.H, height = std::max(body.H, 2 * leastReach);
    const float aside = std::abs(at.X - body.Center().X);
    const bool isOn = aside < height / 2 && at.Y < feet + belowFeet && at.Y > feet - height;
    if (!isOn || (touched && aside > nearest)) continue;
    touched = person;
    nearest = aside;
  }
  if (touched) touched->OnTap();
}

}  // namespace

void TownPerson::OnAllCome() {
  UIManager::GetInstance().JoystickSys->OnTap = &OnTapField;
  FollowCamera* camera = GetDataRealTime.MainCamera.Get();
  if (!camera) return;
  StageMapEntity::SetCamera(*camera);
  camera->Lead = HeroBelowMiddle;
  camera->High.Y += MoreSky;
}

void TownPerson::OnCome(const std::string& picture, Vec2 at, float size) {
  Object& object = GetObject();
  object.LocalScale = Vec3(size, size, 1);
  object.SetPosition(at);
  spot = at;
  ObjectEnt = object.Get<ObjectEntity>();
  ObjectEnt->OnInit(ObjectEntityEnum::Npc, *this);
  ObjectEnt->BodySprite->Picture = picture;
  AvatarAnimator = object.GetInChildren<ClipPlayer>();
  AvatarAnimationType = AvatarAnimationEnum::Idle;
  body = object.Get<Body>();
  isHeroNear = isToGreet = false;
  greetedAt = -GreetingPause;
  staysUntil = Time.Game;
  WorldObjectListSystem::SetAddList(*ObjectEnt);
}

void TownPerson::Say(const std::string& text) const {
  TalkBoxUIMgr->OnShowDialogueByTalk(*ObjectEnt, text, GetName());
}

void TownPerson::OnRelease() {
  AvatarAnimator->Rebind();
  WorldObjectListSystem::SetDeleteList(*ObjectEnt);
  PoolManager::GetInstance().ReleasePrefab(&GetObject());
}

std::vector<TownPerson*> TownPerson::GetAll() {
  std::vector<TownPerson*> people;
  for (const ObjectEntity* entity : WorldManager::GetInstance().ObjectEntList) {
    if (entity->ObjectEntityType != ObjectEntityEnum::Npc) continue;
    people.push_back(static_cast<TownPerson*>(entity->FighterEnt));
  }
  return people;
}

void TownPerson::OnAllGo() {
  for (TownPerson* person : GetAll()) person->OnRelease();
  UIManager::GetInstance().JoystickSys->OnTap = nullptr;
}

void TownPerson::OnStep(float seconds) {
  if (Time.Game > staysUntil) {
    if (const std::optional<Stroll> next = GetNextStroll()) {
      spot = next->To;
      staysUntil = Time.Game + next->StaySeconds;
    }
  }
  const Vec2 goal = spot + PlaceOfHero(), at = ObjectEnt->Position().Flat();
  const Vec2 way = Vec2{goal.X, std::min(goal.Y, Farthest)} - at;
  const bool isWalking = way.Length() > Arrived;
  SetAnimation(isWalking ? AvatarAnimationEnum::Run : AvatarAnimationEnum::Idle);
  if (!isWalking) return LookAtHero();
  LookAt(at.X + way.X);
  const float speed = Speed * std::max(way.Length() / Behind, 1.f);
  body->MovePosition(at + way * std::min(speed * seconds / way.Length(), 1.f));
}

// Who greets him lets others finish, the guide too.
void TownPerson::LookAtHero() {
  const PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt;
  const bool wasNear = isHeroNear;
  isHeroNear = hero && Distance(hero->ObjectEnt->Position().Flat(), ObjectEnt->Position().Flat()) < Sight;
  if (!isHeroNear) return;
  LookAt(hero->ObjectEnt->Position().X);
  if (!wasNear) isToGreet = Time.Game > greetedAt + GreetingPause;
  if (!isToGreet || TalkBoxUIMgr->IsSomebodySpeaking() || TalkWindow::IsAnybodyTalking()) return;
  isToGreet = false;
  greetedAt = Time.Game;
  OnGreet();
}

void TownPerson::LookAt(float x) {
  const float away = x - ObjectEnt->Position().X;
  if (std::abs(away) < Arrived) return;
  IsFlip = away > 0;
  ObjectEnt->BodyObject->LocalScale.X = IsFlip ? -1.f : 1.f;
}

void TownPerson::SetAnimation(AvatarAnimationEnum animation) {
  if (std::exchange(AvatarAnimationType, animation) == animation) return;
  const bool isRunning = animation == AvatarAnimationEnum::Run;
  AvatarAnimator->ResetTrigger(isRunning ? "OnIdle" : "OnMove");
  AvatarAnimator->SetTrigger(isRunning ? "OnMove" : "OnIdle");
}

void TownNameTag::OnFrame() {
  constexpr double pause = 0.5;
  if (Time.Game < nextLook) return;
  nextLook = Time.Game + pause;
  sign = GetObject().GetInParents<TownPerson>()->GetSign();
}

void TownNameTag::Draw(Painter& painter, const FollowCamera& camera) {
  constexpr float width = 500, height = 52, side = 64;
  const TextStyle style{.Size = 32,
                        .Outline = {26, 20, 54},
                        .OutlineWidth = 5,
                        .Horizontal = AlignX::Center,
                        .Vertical = AlignY::Middle,
                        .Wrap = false};
  const TownPerson& person = *GetObject().GetInParents<TownPerson>();
  const Rect body = person.ObjectEnt->SeenIn(camera);
  const float middle = body.Center().X;
  painter.Text(person.GetName(), {middle - width / 2, body.Y - height, width, height}, style);
  if (!sign.empty()) painter.Picture(sign, {middle - side / 2, body.Y - height - side, side, side});
}

}  // namespace Tovalen
