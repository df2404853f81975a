#include "engine/scene/Object.h"

#include "engine/loop/Routine.h"
#include "engine/scene/Scenes.h"

namespace Tovalen {

namespace {

// One number for each object that lives or lived; the number tells which turn of the slot is the live one.
struct LifeTable {
  std::vector<uint32_t> Turns;
  std::vector<uint32_t> Free;

  Life Begin() {
    if (Free.empty()) {
      Turns.push_back(0);
      Free.push_back(static_cast<uint32_t>(Turns.size() - 1));
      Life::Turns = Turns.data();
    }
    const uint32_t slot = Free.back();
    Free.pop_back();
    return {slot, ++Turns[slot]};
  }

  void End(Life life) {
    ++Turns[life.Slot];
    Free.push_back(life.Slot);
  }
};

LifeTable& Lives() {
  static LifeTable* const lives = new LifeTable;  // outlives every static object
  return *lives;
}

int nextInstanceId = 0;

// What `size` is inside of something scaled; a scale of 0 leaves it.
float Unscaled(float size, float scale) {
  return scale == 0 ? size : size / scale;
}

Vec2 Turned(Vec2 at, float degrees) {
  if (degrees == 0) return at;
  const float angle = Radians(degrees);
  const float c = std::cos(angle), s = std::sin(angle);
  return {at.X * c - at.Y * s, at.X * s + at.Y * c};
}

}  // namespace

Life Component::GetLife() const {
  return object->GetLife();
}

std::string Component::LogName() const {
  return ReadableName(typeid(*this)) + " of " + object->Name;
}

Object::Object(std::string name) : Name(std::move(name)), life(Lives().Begin()), instanceId(++nextInstanceId) {}

Object::~Object() {
  if (isActiveInHierarchy) {
    for (size_t i = 0; i < components.size(); ++i) components[i]->Tell(&Component::OnDisable);
  }
  isActive = isActiveInHierarchy = false;
  RefreshRunning();
  FreeChildren();
  for (size_t i = 0; i < components.size(); ++i) components[i]->Tell(&Component::OnDestroy);
  EndRoutines();
  Lives().End(life);
  if (making.IsOn()) Lives().End(making);
  for (const auto& component : components) {
    if (component->callbacks) Scenes::Get().Forget(*component);
  }
}

void Object::FreeChildren() {
  while (!children.empty()) {
    const std::unique_ptr<Object> child = std::move(children.back());
    children.pop_back();
  }
}

void Object::BeginNewLife() {
  EndRoutines();
  Lives().End(life);
  life = Lives().Begin();
}

void Object::EndMaking() {
  making = std::exchange(life, Lives().Begin());
}

void Object::EndRoutines() {
  if (std::exchange(hasRoutines, false)) Scheduler::Get().StopTiedTo(*this);
}

Object* Object::Parent() const {
  return parent && !parent->isRoot ? parent : nullptr;
}

void Object::SetActive(bool active) {
  if (isActive == active) return;
  isActive = active;
  if (parent) parent->TellChildrenChanged();
  RefreshActive();
}

void Object::RefreshActive() {
  const bool active = isActive && parent && parent->isActiveInHierarchy;
  if (active == isActiveInHierarchy) return;
  isActiveInHierarchy = active;
  RefreshRunning();
  if (!active) EndRoutines();
  for (size_t i = 0; i < components.size(); ++i) {
    components[i]->Tell(active ? &Component::OnEnable : &Component::OnDisable);
    if (isActiveInHierarchy != active) return;  // a callback changed its mind
  }
  for (size_t i = 0; i < children.size(); ++i) children[i]->RefreshActive();
}

void Object::RefreshRunning() const {
  for (const auto& component : components) {
    if (component->callbacks & (Frame | Step)) Scenes::Get().RefreshRunning(*component);
  }
}

std::unique_ptr<Object> Object::TakeChild(const Object& child) {
  const auto at = std::find_if(children.begin(), children.end(), [&](const auto& own) { return own.get() == &child; });
  std::unique_ptr<Object> taken = std::move(*at);
  children.erase(at);
  TellChildrenChanged();
  return taken;
}

void Object::TellChildrenChanged() {
  for (const auto& component : components) component->Tell(&Component::OnChildrenChanged);
}

void Object::SetParent(Object* newParent) {
  Object& target = newParent ? *newParent : Scenes::Get().Current();
  if (parent == &target || target.IsWithin(*this)) return;
  const Place place = WorldPlace();
  std::unique_ptr<Object> self = parent->TakeChild(*this);
  target.AddChild(std::move(self));
  const Vec3 outer = target.Scale();
  LocalScale = {Unscaled(place.Scale.X, outer.X), Unscaled(place.Scale.Y, outer.Y), Unscaled(place.Scale.Z, outer.Z)};
  LocalTurn = place.Turn - target.Turn();
  SetPosition(place.Position);
}

Object& Object::AddChild(std::string name) {
  return AddChild(std::make_unique<Object>(std::move(name)));
}

Object& Object::AddChild(std::unique_ptr<Object> child) {
  Object& added = *child;
  added.parent = this;
  added.isOnTop = isRoot || isHolder;
  children.push_back(std::move(child));
  TellChildrenChanged();
  added.RefreshActive();
  return added;
}

int Object::SiblingIndex() const {
  if (!parent) return 0;
  for (size_t i = 0; i < parent->children.size(); ++i) {
    if (parent->children[i].get() == this) return static_cast<int>(i);
  }
  return 0;
}

void Object::SetSiblingIndex(int index) {
  if (!parent) return;
  auto& all = parent->children;
  const int last = static_cast<int>(all.size()) - 1;
  const int from = SiblingIndex();
  const int to = std::clamp(index, 0, last);
  if (from < to) std::rotate(all.begin() + from, all.begin() + from + 1, all.begin() + to + 1);
  if (from > to) std::rotate(all.begin() + to, all.begin() + from, all.begin() + from + 1);
  if (from != to) parent->TellChildrenChanged();
}

bool Object::IsWithin(const Object& ancestor) const {
  for (const Object* at = this; at; at = at->parent) {
    if (at == &ancestor) return true;
  }
  return false;
}

void Object::Destroy() {
  Scenes::Get().marked.push_back({this, life});
}

void Object::DestroyChildren() {
  for (const auto& child : children) child->Destroy();
}

Object* Object::Find(std::string_view name) {
  if (Name == name) return this;
  for (const auto& child : children) {
    if (Object* found = child->Find(name)) return found;
  }
  return nullptr;
}

Object::Place Object::WorldPlace() const {
  if (isOnTop) return {LocalPosition, LocalScale, LocalTurn};
  const Place outer = parent->WorldPlace();
  const Vec2 at = Turned({LocalPosition.X * outer.Scale.X, LocalPosition.Y * outer.Scale.Y}, outer.Turn);
  return {outer.Position + Vec3{at.X, at.Y, LocalPosition.Z * outer.Scale.Z},
          {LocalScale.X * outer.Scale.X, LocalScale.Y * outer.Scale.Y, LocalScale.Z * outer.Scale.Z},
          LocalTurn + outer.Turn};
}

Vec3 Object::ToLocal(Vec3 world) const {
  const Place outer = parent->WorldPlace();
  const Vec3 away = world - outer.Position;
  const Vec2 at = Turned(away.Flat(), -outer.Turn);
  return {Unscaled(at.X, outer.Scale.X), Unscaled(at.Y, outer.Scale.Y), Unscaled(away.Z, outer.Scale.Z)};
}

void Object::Attach(std::unique_ptr<Component> component, unsigned callbacks) {
  Component& added = *component;
  added.object = this;
  added.callbacks = callbacks;
  components.push_back(std::move(component));
  Scenes& scenes = Scenes::Get();
  if (callbacks & Frame) scenes.framed.Add(added);
  if (callbacks & Step) scenes.stepped.Add(added);
  if (callbacks & Start) scenes.starting.push_back(&added);
  if (callbacks & Application) scenes.listening.push_back(&added);
  scenes.RefreshRunning(added);
  if (isActiveInHierarchy) added.Tell(&Component::OnEnable);
}

}  // namespace Tovalen
