// What gives a scene object its abilities. Derive, override what is needed, add it with Object::Add.
#pragma once

#include "engine/Errors.h"
#include "engine/Vec.h"
#include "engine/scene/Ref.h"

namespace Tovalen {

class Painter;

class Component {
 public:
  Component() = default;
  Component(const Component&) = delete;
  Component& operator=(const Component&) = delete;
  virtual ~Component() = default;

  Object& GetObject() const { return *object; }
  Life GetLife() const;

  // Calls one of its callbacks; what goes wrong there is logged and ends there:
  //   component.Tell(&Component::OnFocus, true);
  template <class... Parameters>
  void Tell(void (Component::*callback)(Parameters...), std::type_identity_t<Parameters>... given) {
    Contain([&] { (this->*callback)(given...); }, [this] { return LogName(); });
  }

  // All callbacks come only while the object is active in the tree, but OnDestroy, OnPause, OnFocus and OnQuit.
  virtual void OnStart() {}  // before its first frame and physics step
  virtual void OnEnable() {}  // inside the call that makes the object active
  virtual void OnDisable() {}  // inside the call that hides it, and before it is destroyed
  virtual void OnDestroy() {}
  virtual void OnFrame() {}  // each frame, after the physics steps and before the routines
  virtual void OnStep(float) {}  // each physics step, with its seconds
  virtual void OnFocus(bool) {}  // the application gained or lost the focus
  virtual void OnPause(bool) {}  // it went to the background, or came back; may be the last call of the process
  virtual void OnQuit() {}  // it ends properly

  virtual void OnChildrenChanged() {}  // a child came, left, moved among the others, was shown or hidden

  virtual void OnTriggerEnter(Object&) {}
  virtual void OnTriggerStay(Object&) {}
  virtual void OnTriggerExit(Object&) {}

  // A finger on a widget, in canvas pixels.
  virtual void OnPointerDown(Vec2) {}
  virtual void OnPointerUp(Vec2) {}
  virtual void OnDrag(Vec2 /*from*/, Vec2 /*to*/) {}
  virtual void OnEndDrag() {}

 private:
  std::string LogName() const;  // its class and its object, for the log

  friend class Callees;
  friend class Object;
  friend class Scenes;
  Object* object = nullptr;
  unsigned callbacks = 0;  // those that it overrides; OnStart only until it was called
  uint32_t frameSlot = 0, stepSlot = 0;  // its places among those who are called
};

}  // namespace Tovalen
