#include "world/WorldHpBar.h"

#include "common/PoolManager.h"
#include "engine/draw/Painter.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/FollowCamera.h"
#include "world/Fighter.h"
#include "world/ObjectEntity.h"

namespace Tovalen {
namespace {

constexpr float WidthOfOne = 0.95f;  // for a fighter of size 1, in world units
constexpr float Height = 0.15f;
constexpr float AboveHead = 0.15f;

constexpr Color Ground{12, 16, 28, 255};
constexpr Color Lost{255, 255, 255, 200};
constexpr Color Health{255, 90, 77, 255}, OwnHealth{126, 226, 74, 255};  // of enemies, and of the player's side
constexpr double ShownSeconds = 2.5;  // after the last hit

}  // namespace

void WorldHpBarEntity::Gauge::MoveTo(float share) {
  From = Now();
  To = share;
  ChangedAt = Time.Game;
}

float WorldHpBarEntity::Gauge::Now() const {
  const double left = std::max(0.0, 1 - (Time.Game - ChangedAt) / Seconds);
  return static_cast<float>(To + (From - To) * left * left);
}

void WorldHpBarEntity::OnInit(float size) {
  width = WidthOfOne * std::max(size, 1.f);
  fillGauge = {fillGauge.Seconds};
  fillGaugeWhite = {fillGaugeWhite.Seconds};
  isUse = true;
  OnHide();
}

void WorldHpBarEntity::OnHide() {
  GetObject().SetActive(false);
}

void WorldHpBarEntity::Show(float share) {
  fillGauge.MoveTo(share);
  fillGaugeWhite.MoveTo(share);
  GetObject().SetActive(true);
}

void WorldHpBarEntity::Draw(Painter& painter, const FollowCamera& camera) {
  if (Time.Game > fillGauge.ChangedAt + ShownSeconds) return;
  const Object& fighter = *GetObject().Parent();
  const ObjectEntity* owner = fighter.Get<ObjectEntity>();
  const Vec2 aside = owner ? owner->BodyObject->Position().Flat() - fighter.Position().Flat() : Vec2();
  const float unit = camera.PixelsPerUnit();
  const Vec2 aboveFoot = (GetObject().Position() - fighter.Position()).Flat();
  const Vec2 middle = camera.ToCanvas(SeenPosition() - aboveFoot + aside) - Vec2{0, aboveFoot.Y * unit};
  const Rect whole{middle.X - width * unit / 2, middle.Y - Height * unit / 2, width * unit, Height * unit};
  const float corner = whole.H / 2;
  painter.Box(whole, {Ground, Ground, {}, 0, corner});
  const Rect inside = whole.Inset(whole.H * 0.2f);
  painter.Box(inside, {Lost, Lost, {}, 0, corner}, fillGaugeWhite.Now());
  const Color health = owner && owner->TeamNumber == 0 ? OwnHealth : Health;
  painter.Box(inside, {health, health, {}, 0, corner}, fillGauge.Now());
}

void WorldHpBarSystem::OnSetHpBarEntity(Fighter& entity, float size) {
  if (!entity.WorldHPBarEnt) {
    Object* bar = PoolManager::GetInstance().GetPrefab("WorldHPBarEntity", &entity.GetObject());
    if (!bar) return;
    bar->LocalPosition = {0, entity.ObjectEnt->BodySprite->Size + AboveHead};
    entity.WorldHPBarEnt = bar->Get<WorldHpBarEntity>();
  }
  entity.WorldHPBarEnt->OnInit(size);
}

void WorldHpBarSystem::OnSetHpBarHide(Fighter& entity) {
  if (!entity.WorldHPBarEnt) return;
  entity.WorldHPBarEnt->OnHide();
  entity.WorldHPBarEnt->OnSetNotUse();
}

void WorldHpBarSystem::OnUpdateUI(Fighter& entity) {
  if (!entity.WorldHPBarEnt || !entity.WorldHPBarEnt->IsUseHpBar()) return;
  entity.WorldHPBarEnt->Show(entity.ObjectEnt->BattleDataUse.GetHpFillAmount());
}

}  // namespace Tovalen
