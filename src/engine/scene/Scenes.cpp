#include "engine/scene/Scenes.h"

#include "engine/Log.h"

namespace Tovalen {

namespace {
constexpr double WaitingProgress = 0.9;
}  // namespace

Scenes& Scenes::Get() {
  static Scenes scenes;
  return scenes;
}

Scenes::Scenes() {
  for (Object* root : {&current, &kept}) root->isRoot = root->isActiveInHierarchy = true;
}

void Scenes::Define(std::string name, std::function<void(Object&)> build) {
  builders[std::move(name)] = std::move(build);
}

std::shared_ptr<SceneLoad> Scenes::Load(std::string name) {
  auto load = std::make_shared<SceneLoad>();
  load->Name = std::move(name);
  loads.push_back(load);
  return load;
}

Object* Scenes::FindObject(std::string_view name) {
  Object* found = current.Find(name);
  return found ? found : kept.Find(name);
}

void Scenes::RefreshRunning(const Component& component) {
  const bool isRunning = component.GetObject().IsActiveInHierarchy() && !(component.callbacks & Object::Start);
  if (component.callbacks & Object::Frame) framed.SetOn(component, isRunning);
  if (component.callbacks & Object::Step) stepped.SetOn(component, isRunning);
}

void Scenes::Step(float seconds) {
  stepped.TellAll([seconds](Component& component) { component.OnStep(seconds); });
}

void Scenes::Frame() {
  for (size_t i = 0; i < starting.size(); ++i) {
    if (!starting[i] || !starting[i]->GetObject().IsActiveInHierarchy()) continue;
    Component& component = *std::exchange(starting[i], nullptr);
    component.callbacks &= ~Object::Start;
    RefreshRunning(component);
    component.Tell(&Component::OnStart);
  }
  framed.TellAll([](Component& component) { component.OnFrame(); });
}

void Scenes::EndFrame() {
  while (!marked.empty()) {
    for (const auto& [object, life] : std::exchange(marked, {})) {
      if (life.IsOn() && object->parent) object->parent->TakeChild(*object);
    }
  }
  for (const auto& load : std::exchange(loads, {})) {
    if (load->Progress < WaitingProgress || !load->IsActivationAllowed) {
      load->Progress = WaitingProgress;
      loads.push_back(load);
      continue;
    }
    current.FreeChildren();
    const auto build = builders.find(load->Name);
    if (build == builders.end()) Log::Error("no scene named " + load->Name);
    if (build != builders.end()) build->second(current);
    load->Progress = 1;
    load->IsDone = true;
  }
  CloseAllGaps();
}

template <class Call>
void Scenes::TellAll(Call call) {
  for (size_t i = 0; i < listening.size(); ++i) {
    if (listening[i]) call(*listening[i]);
  }
}

void Scenes::TellFocus(bool isFocused) {
  TellAll([&](Component& component) { component.Tell(&Component::OnFocus, isFocused); });
}

void Scenes::TellPause(bool isPaused) {
  TellAll([&](Component& component) { component.Tell(&Component::OnPause, isPaused); });
}

void Scenes::TellQuit() {
  TellAll([](Component& component) { component.Tell(&Component::OnQuit); });
}

void Scenes::CloseAllGaps() {
  framed.CloseGaps();
  stepped.CloseGaps();
  std::erase(starting, nullptr);
  std::erase(listening, nullptr);
}

void Scenes::Forget(Component& component) {
  if (component.callbacks & Object::Frame) framed.Remove(component);
  if (component.callbacks & Object::Step) stepped.Remove(component);
  for (auto* list : {&starting, &listening}) {
    const auto at = std::find(list->begin(), list->end(), &component);
    if (at != list->end()) *at = nullptr;
  }
}

void Scenes::Clear() {
  marked.clear();
  loads.clear();
  current.FreeChildren();
  kept.FreeChildren();
  builders.clear();
  CloseAllGaps();
}

}  // namespace Tovalen
