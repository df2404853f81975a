// A thing in a scene: a place in the tree, a position, and the components that give it abilities.
#pragma once

#include "engine/scene/Component.h"

namespace Tovalen {

class Object {
 public:
  explicit Object(std::string name);
  ~Object();
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;

  std::string Name;
  std::string Tag;
  int Layer = 0;

  // Unique among live objects, never 0.
  int InstanceId() const { return instanceId; }
  Life GetLife() const { return life; }
  // Old references to it are over from now on: a pool took it back.
  void BeginNewLife();
  // It is made, and its first life begins. The references taken until now are its own and hold through all its lives.
  void EndMaking();

  // --- Shown or not ---
  bool IsActive() const { return isActive; }  // its own flag
  bool IsActiveInHierarchy() const { return isActiveInHierarchy; }
  void SetActive(bool active);

  // --- The tree ---
  Object* Parent() const;  // none for a top object of the scene
  void SetParent(Object* parent);  // it keeps its place in the world; none: a top object of the current scene
  Object& AddChild(std::string name);
  Object& AddChild(std::unique_ptr<Object> child);
  size_t ChildCount() const { return children.size(); }
  Object& Child(size_t index) const { return *children[index]; }
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  // It only holds others, and never moves: its children count as top objects.
  void StayHolder() { isHolder = true; }
  bool IsWithin(const Object& ancestor) const;  // or is it

  // Both go at the end of the frame; references hold until then.
  void Destroy();
  void DestroyChildren();

  // The first with that name, itself included, in the order of the tree, hidden ones too.
  Object* Find(std::string_view name);

  // Calls it for this object and all below, in the order of the tree.
  template <class Visitor>
  void Visit(Visitor&& visitor) {
    visitor(*this);
    for (size_t i = 0; i < children.size(); ++i) children[i]->Visit(visitor);
  }

  // --- Place, in its parent's space; turn in degrees, counter-clockwise in the world ---
  Vec3 LocalPosition;
  Vec3 LocalScale{1, 1, 1};
  float LocalTurn = 0;
  Vec3 Position() const { return isOnTop ? LocalPosition : WorldPlace().Position; }
  void SetPosition(Vec3 world) { LocalPosition = isOnTop ? world : ToLocal(world); }
  Vec3 Scale() const { return isOnTop ? LocalScale : WorldPlace().Scale; }
  float Turn() const { return isOnTop ? LocalTurn : WorldPlace().Turn; }

  // --- Components ---
  template <class T, class... Args>
  T& Add(Args&&... args) {
    auto component = std::make_unique<T>(std::forward<Args>(args)...);
    T& added = *component;
    Attach(std::move(component), CallbacksOf<T>());
    return added;
  }

  template <class T>
  T* Get() const {
    for (const auto& component : components) {
      if (T* found = As<T>(*component)) return found;
    }
    return nullptr;
  }

  template <class T>
  T& GetOrAdd() {
    T* found = Get<T>();
    return found ? *found : Add<T>();
  }

  // Itself included, in the order of the tree.
  template <class T>
  T* GetInChildren(bool withInactive = true) const {
    if (!withInactive && !isActiveInHierarchy) return nullptr;
    if (T* found = Get<T>()) return found;
    for (const auto& child : children) {
      if (T* found = child->GetInChildren<T>(withInactive)) return found;
    }
    return nullptr;
  }

  template <class T>
  T* GetInParents() const {
    for (const Object* at = this; at; at = at->parent) {
      if (T* found = at->Get<T>()) return found;
    }
    return nullptr;
  }

  const std::vector<std::unique_ptr<Component>>& Components() const { return components; }

  // Whether a component wants to know who enters the object's triggers.
  bool HearsTriggers() const {
    return std::any_of(components.begin(), components.end(), [](const auto& own) { return own->callbacks & Trigger; });
  }

 private:
  friend class Routine;
  friend class Scenes;
  enum Callbacks : unsigned { Frame = 1, Step = 2, Start = 4, Application = 8, Trigger = 16 };

  // Only what a class overrides is ever called, so that ten thousand silent components cost nothing.
  template <class T>
  static constexpr unsigned CallbacksOf() {
    unsigned set = 0;
    if constexpr (!std::same_as<decltype(&T::OnFrame), void (Component::*)()>) set |= Frame;
    if constexpr (!std::same_as<decltype(&T::OnStep), void (Component::*)(float)>) set |= Step;
    if constexpr (!std::same_as<decltype(&T::OnStart), void (Component::*)()>) set |= Start;
    if constexpr (!std::same_as<decltype(&T::OnFocus), void (Component::*)(bool)> ||
                  !std::same_as<decltype(&T::OnPause), void (Component::*)(bool)> ||
                  !std::same_as<decltype(&T::OnQuit), void (Component::*)()>) {
      set |= Application;
    }
    if constexpr (!std::same_as<decltype(&T::OnTriggerEnter), void (Component::*)(Object&)> ||
                  !std::same_as<decltype(&T::OnTriggerStay), void (Component::*)(Object&)> ||
                  !std::same_as<decltype(&T::OnTriggerExit), void (Component::*)(Object&)>) {
      set |= Trigger;
    }
    return set;
  }

  // Of a final class nothing is derived: that is told much faster.
  template <class T>
  static T* As(Component& component) {
    if constexpr (!std::is_final_v<T>) return dynamic_cast<T*>(&component);
    return typeid(component) == typeid(T) ? static_cast<T*>(&component) : nullptr;
  }

  struct Place {
    Vec3 Position, Scale;
    float Turn;
  };
  Place WorldPlace() const;
  Vec3 ToLocal(Vec3 world) const;
  void Attach(std::unique_ptr<Component> component, unsigned callbacks);
  void RefreshActive();
  void RefreshRunning() const;  // its components may have to be called now, or no longer
  void FreeChildren();
  std::unique_ptr<Object> TakeChild(const Object& child);
  void TellChildrenChanged();
  void EndRoutines();  // those that are tied to it

  Object* parent = nullptr;
  std::vector<std::unique_ptr<Object>> children;
  std::vector<std::unique_ptr<Component>> components;
  Life life;
  Life making;  // holds until it is destroyed
  int instanceId;
  bool isActive = true;
  bool isActiveInHierarchy = false;
  bool isRoot = false;
  bool isHolder = false;
  bool isOnTop = true;  // as fighters are, whom everybody asks for their place all the time
  bool hasRoutines = false;
};

}  // namespace Tovalen
