#include "engine/scene/Scenes.h"

#include "engine/Log.h"

namespace Tovalen {

namespace {
constexpr double WaitingProgress = 0.9;

void CloseGaps(std::vector<Component*>& list) {
  std::erase(list, nullptr);
}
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

bool Scenes::IsRunning(const Component* component) {
  return component && component->GetObject().IsActiveInHierarchy() && !(component->callbacks & Object::Start);
}

void Scenes::Step(float seconds) {
  for (size_t i = 0; i < stepped.size(); ++i) {
    if (IsRunning(stepped[i])) stepped[i]->Tell(&Component::OnStep, seconds);
  }
}

void Scenes::Frame() {
  for (size_t i = 0; i < starting.size(); ++i) {
    if (!starting[i] || !starting[i]->GetObject().IsActiveInHierarchy()) continue;
    Component& component = *std::exchange(starting[i], nullptr);
    component.callbacks &= ~Object::Start;
    component.Tell(&Component::OnStart);
  }
  for (size_t i = 0; i < framed.size(); ++i) {
    if (IsRunning(framed[i])) framed[i]->Tell(&Component::OnFrame);
  }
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
  for (auto* list : {&framed, &stepped, &starting, &listening}) CloseGaps(*list);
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

void Scenes::Forget(Component& component) {
  for (auto* list : {&framed, &stepped, &starting, &listening}) {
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
  for (auto* list : {&framed, &stepped, &starting, &listening}) CloseGaps(*list);
}

}  // namespace Tovalen
