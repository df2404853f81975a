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
#include "world/player/PlayerEntity.h"
#include "world/ui/TalkBoxUI.h"

namespace Tovalen {
namespace {

constexpr float Speed = 2.5f, Arrived = 0.1f;
constexpr float Sight = 2.2f;
constexpr double GreetingPause = 20;  // the hero runs by again and again

float Height(const TownPerson& person) {
  return person.ObjectEnt->BodySprite->Size * person.GetObject().LocalScale.Y;
}

void OnTapField(Vec2 at) {
  const FollowCamera* camera = GetDataRealTime.MainCamera.Get();
  if (!camera) return;
  constexpr float leastReach = 70, belowFeet = 30;
  TownPerson* touched = nullptr;
  float nearest = 0;
  for (TownPerson* person : TownPerson::GetAll()) {
    const Vec2 foot = camera->ToCanvas(person->ObjectEnt->BodyObject->Position().Flat());
    const float height = std::max(Height(*person) * camera->PixelsPerUnit(), 2 * leastReach);
    const float aside = std::abs(at.X - foot.X);
    const bool isOn = aside < std::max(height / 2, leastReach) && at.Y < foot.Y + belowFeet && at.Y > foot.Y - height;
    if (!isOn || (touched && aside > nearest)) continue;
    touched = person;
    nearest = aside;
  }
  if (touched) touched->OnTap();
}

}  // namespace

void TownPerson::OnCome(const std::string& picture, Vec2 at, float size) {
  Object& object = GetObject();
  object.LocalScale = Vec3(size, size, 1);
  object.SetPosition(at);
  goal = at;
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
  UIManager::GetInstance().JoystickSys->OnTap = &OnTapField;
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

// They drift after the hero, so that he finds them wherever he fights.
void TownPerson::OnStep(float seconds) {
  constexpr float share = 0.7f;  // of his way from the middle of the field
  const Vec2 at = ObjectEnt->Position().Flat(), way = goal - at;
  const bool isWalking = !IsGreeting() && way.Length() > Arrived;
  SetAnimation(isWalking ? AvatarAnimationEnum::Run : AvatarAnimationEnum::Idle);
  if (isWalking) {
    staysUntil = Time.Game + staySeconds;
    LookAt(goal.X);
    body->MovePosition(at + way * std::min(Speed * seconds / way.Length(), 1.f));
    return;
  }
  if (isHeroNear || Time.Game <= staysUntil) return;
  const std::optional<Stroll> next = GetNextStroll();
  if (!next) return;
  const PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt;
  goal = next->To + (hero ? hero->ObjectEnt->Position().Flat() * share : Vec2());
  staySeconds = next->StaySeconds;
  staysUntil = Time.Game + staySeconds;
}

// Whoever sees the hero stands still, looks at him and greets him, but lets others finish, the guide too.
bool TownPerson::IsGreeting() {
  const PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt;
  const bool wasNear = isHeroNear;
  isHeroNear = hero && Distance(hero->ObjectEnt->Position().Flat(), ObjectEnt->Position().Flat()) < Sight;
  if (!isHeroNear) return false;
  LookAt(hero->ObjectEnt->Position().X);
  if (!wasNear) isToGreet = Time.Game > greetedAt + GreetingPause;
  if (isToGreet && !TalkBoxUIMgr->IsSomebodySpeaking() && !TalkWindow::IsAnybodyTalking()) {
    isToGreet = false;
    greetedAt = Time.Game;
    OnGreet();
  }
  return true;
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
  const Vec2 head = camera.ToCanvas(SeenPosition()) - Vec2{0, Height(person) * camera.PixelsPerUnit()};
  painter.Text(person.GetName(), {head.X - width / 2, head.Y - height, width, height}, style);
  if (!sign.empty()) painter.Picture(sign, {head.X - side / 2, head.Y - height - side, side, side});
}

}  // namespace Tovalen
