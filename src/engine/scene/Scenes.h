// The tree of all scene objects: those of the current scene and those that survive its end.
#pragma once

#include "engine/Action.h"
#include "engine/scene/Callees.h"
#include "engine/scene/Object.h"

namespace Tovalen {

// A scene that is being loaded. Its progress stops at 0.9 until it may become the current one.
struct SceneLoad {
  std::string Name;
  double Progress = 0;
  bool IsActivationAllowed = true;
  bool IsDone = false;
};

class Scenes {
 public:
  static Scenes& Get();

  Object& Current() { return current; }
  Object& Kept() { return kept; }

  // How a scene is built; each load builds it anew.
  void Define(std::string name, std::function<void(Object& scene)> build);
  std::shared_ptr<SceneLoad> Load(std::string name);

  // The first live component of the type, in the order of the tree.
  template <class T>
  T* Find() const {
    if (T* found = current.GetInChildren<T>()) return found;
    return kept.GetInChildren<T>();
  }

  Object* FindObject(std::string_view name);

  // Its physics steps aren't told any more, until it is woken or its object is shown anew.
  void Rest(const Component& component) { stepped.SetOn(component, false); }
  void Wake(const Component& component) { RefreshRunning(component); }

  // The parts of a frame, called by the loop.
  void Step(float seconds);
  void Frame();
  void EndFrame();  // destroys what was marked, moves scene loads on

  void TellFocus(bool isFocused);
  void TellPause(bool isPaused);
  void TellQuit();

  // Destroys everything: the game ends.
  void Clear();

 private:
  friend class Object;
  Scenes();

  template <class Call>
  void TellAll(Call call);
  void Forget(Component& component);
  void CloseAllGaps();
  void RefreshRunning(const Component& component);  // it was started, shown or hidden

  Callees framed{&Component::frameSlot}, stepped{&Component::stepSlot};
  std::vector<Component*> starting, listening;  // a removed one leaves a gap until the frame ends
  std::vector<std::pair<Object*, Life>> marked;  // to be destroyed
  std::unordered_map<std::string, std::function<void(Object&)>> builders;
  std::vector<std::shared_ptr<SceneLoad>> loads;
  Object current{"Scene"};
  Object kept{"Kept"};
};

}  // namespace Tovalen
