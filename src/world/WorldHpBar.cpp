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
constexpr float AboveHead = 0.22f;

constexpr Color Ground{12, 16, 28, 255};
constexpr Color Lost{255, 255, 255, 200};
constexpr Color Health{255, 90, 77, 255}, OwnHealth{126, 226, 74, 255};  // of enemies, and of the player's side
constexpr double ShownSeconds = 1.2, FadeSeconds = 0.2;  // after the last hit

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
  const double left = fillGauge.ChangedAt + ShownSeconds - Time.Game;
  if (left <= 0) return;
  const ObjectEntity& owner = *GetObject().GetInParents<ObjectEntity>();
  const float unit = camera.PixelsPerUnit();
  const Rect body = owner.SeenIn(camera);
  const Rect whole{body.Center().X - width * unit / 2, body.Y - AboveHead * unit, width * unit, Height * unit};
  const float corner = whole.H / 2;
  painter.PushAlpha(static_cast<float>(std::min(1.0, left / FadeSeconds)));
  painter.Box(whole, {Ground, Ground, {}, 0, corner});
  const Rect inside = whole.Inset(whole.H * 0.2f);
  painter.Box(inside, {Lost, Lost, {}, 0, corner}, fillGaugeWhite.Now());
  const Color health = owner.TeamNumber == 0 ? OwnHealth : Health;
  painter.Box(inside, {health, health, {}, 0, corner}, fillGauge.Now());
  painter.Pop();
}

void WorldHpBarSystem::OnSetHpBarEntity(Fighter& entity, float size) {
  if (!entity.WorldHPBarEnt) {
    Object* bar = PoolManager::GetInstance().GetPrefab("WorldHPBarEntity", entity.ObjectEnt->BodyObject);
    if (!bar) return;
    bar->LocalPosition = {};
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
