#include "skill/SkillActionEvents.h"

#include "skill/SkillSlots.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"

namespace Tovalen {

void SkillActionStopEventSystem::OnStart(PlayerEntity& player, std::string_view skillKey) {
  if (const Event* event = player.PlayerSkillCom->SkillActionStopEventDic.Find(skillKey)) event->Run();
}

void SkillActionStopEventSystem::OnAllStopStartAndClear(PlayerEntity& player) {
  Dic<std::string, Event>& events = player.PlayerSkillCom->SkillActionStopEventDic;
  for (const std::string& skillKey : events.Keys()) OnStart(player, skillKey);
  events.Clear();
}

void SkillActionStopEventSystem::OnAllStopStartAndClear() {
  const std::vector<ObjectEntity*> fighters = WorldManager::GetInstance().ObjectEntList;
  for (ObjectEntity* fighter : fighters) {
    if (fighter->ObjectEntityType == ObjectEntityEnum::Player) OnAllStopStartAndClear(*fighter->PlayerEnt);
  }
}

void SkillActiveSlotStopSystem::OnStopSlotUse(PlayerEntity& player) {
  player.PlayerSkillCom->IsSkillStop = true;
}

void SkillActiveSlotStopSystem::OnStartSlotUse(PlayerEntity& player) {
  player.PlayerSkillCom->IsSkillStop = false;
}

bool SkillActiveSlotStopSystem::IsSkillSlotUseStop() {
  return WorldManager::GetInstance().PlayerEnt->PlayerSkillCom->IsSkillStop;
}

}  // namespace Tovalen
