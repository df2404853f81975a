#include "world/WorldTemplates.h"

#include "arena/Travellers.h"
#include "campaign/NpcEntity.h"
#include "engine/scene/ClipPlayer.h"
#include "engine/scene/Physics.h"
#include "engine/scene/Sprite.h"
#include "monster/MonsterDrop.h"
#include "monster/MonsterEntity.h"
#include "world/ObjectEntity.h"
#include "world/WorldHpBar.h"
#include "world/partner/PartnerEntity.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {
namespace {

// In world units, for a fighter of size 1.
constexpr float PlayerSize = 1.63f, PartnerSize = 1.5f, MonsterSize = 1.14f, BossSize = 1.9f;
constexpr Vec2 Girth{0.8f, 0.8f};
constexpr float DropSize = 0.42f;
// Under the feet of the hero and those who walk with him, and of whom he meets in towns.
constexpr Color OwnSide{190, 244, 255, 170}, Townspeople{255, 226, 122, 200};

template <class Entity>
Sprite& BuildFighter(Object& copy, float size) {
  copy.Tag = ObjectEntity::Tag;
  ObjectEntity& fighter = copy.Add<ObjectEntity>();
  copy.Add<Entity>();
  copy.Add<Collider>(Girth);
  copy.Add<Body>();
  fighter.BodyObject = &copy.AddChild("Body");
  fighter.BodyObject->Add<ClipPlayer>();
  fighter.BodySprite = &fighter.BodyObject->Add<Sprite>("", size);
  return *fighter.BodySprite;
}

template <class Person>
Sprite& BuildTownPerson(Object& copy, float size) {
  Sprite& body = BuildFighter<Person>(copy, size);
  body.Order = Visual::Foremost;
  body.Halo = Townspeople;
  body.GetObject().AddChild("Name").Add<TownNameTag>();
  return body;
}

}  // namespace

void AddWorldTemplates(TemplateDic& templates) {
  const auto add = [&](const std::string& name, std::function<void(Object&)> build) {
    templates.Add(name, {name, std::move(build)});
  };
  // Players hold their weapon on the right.
  add("Player", [](Object& copy) {
    Sprite& body = BuildFighter<PlayerEntity>(copy, PlayerSize);
    body.Order = Visual::Foremost;
    body.LooksRight = true;
    body.Halo = OwnSide;
  });
  add("Partner", [](Object& copy) {
    BuildFighter<PartnerEntity>(copy, PartnerSize).Halo = OwnSide;
    copy.Get<ObjectEntity>()->BodyObject->AddChild("Name").Add<PartnerNameTag>();
  });
  add("Npc", [](Object& copy) { BuildTownPerson<NpcEntity>(copy, PartnerSize); });
  add("Traveller", [](Object& copy) { BuildTownPerson<TravellerEntity>(copy, PlayerSize).LooksRight = true; });
  add("Monster_Human", [](Object& copy) { BuildFighter<MonsterEntity>(copy, MonsterSize); });
  add("Monster_Human_Boss", [](Object& copy) { BuildFighter<MonsterEntity>(copy, BossSize); });
  add("WorldHPBarEntity", [](Object& copy) { copy.Add<WorldHpBarEntity>(); });
  add("DropItem", [](Object& copy) {
    copy.Add<Sprite>("", DropSize);
    copy.Add<DropItemEntity>();
  });
}

}  // namespace Tovalen
