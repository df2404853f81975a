#include "skill/ui/ActiveSkillUI.h"

#include "core/GetSprite.h"
#include "engine/Number.h"
#include "engine/ui/Widgets.h"
#include "skill/SkillActionEvents.h"
#include "skill/SkillManager.h"
#include "skill/SkillPlay.h"
#include "skill/SkillSlots.h"
#include "ui/framework/Alert.h"
#include "ui/framework/ButtonExtension.h"
#include "ui/framework/SlotUISystem.h"
#include "world/WorldManager.h"

namespace Tovalen {

namespace {
constexpr double RefreshSeconds = 0.1;

PlayerEntity& Owner() {
  return *WorldManager::GetInstance().PlayerEnt;
}
}  // namespace

void ActiveSkillSlotUIEntity::OnInit(int slotNum) {
  SlotNum = slotNum;
  ButtonOf("Active_Button").Click.Add({this, &ActiveSkillSlotUIEntity::OnPlayActiveSkillButtonClick});
}

void ActiveSkillSlotUIEntity::OnRefreshUI(const PlayerEntity& player) {
  const PlayerSkillComponent& skills = *player.PlayerSkillCom;
  const ActiveSkillRowData* slot = SkillActiveSlotSystem::GetActiveSkillPlayDataOrDefault(SlotNum);
  const bool isUsed = slot && slot->IsUse;
  const bool isCooling = isUsed && slot->CurrentStatusType == ActiveSkillStatusEnum::CoolDown;
  const bool isWaiting = std::find(skills.WaitingSkillQueue.begin(), skills.WaitingSkillQueue.end(),
                                   isUsed ? slot->SkillItemKey : "") != skills.WaitingSkillQueue.end();

  ImageOf("Set_Skill_Icon").SetPicture(isUsed ? GetSprite::ItemIcon(slot->SkillItemKey) : "");
  ButtonOf("Active_Button").SetStyle(isUsed ? GetSprite::ItemBackground(slot->SkillItemKey) : "grade1");
  ObjectOf("Get_Lock_Panel").SetActive(!isUsed && SkillActiveSlotSystem::IsLock(SlotNum));
  ObjectOf("Get_Stop_Panel").SetActive(skills.IsSkillStop);
  ObjectOf("Get_Wait_Panel").SetActive(isUsed && !isCooling && (skills.IsSkillPlayWait || isWaiting));

  Image& gauge = ImageOf("Set_Skill_Cool_Time_Gauge");
  Text& count = TextOf("Set_Skill_Cool_Time_Count");
  gauge.GetObject().SetActive(isCooling);
  count.GetObject().SetActive(isCooling);
  if (!isCooling) return;
  gauge.Fill = slot->GetCoolTimeFillAmount();
  count.SetText(FormatNumber(slot->CoolTime, "0.0"));
}

void ActiveSkillSlotUIEntity::OnPlayActiveSkillButtonClick() {
  const ActiveSkillRowData* slot = SkillActiveSlotSystem::GetActiveSkillPlayDataOrDefault(SlotNum);
  if (!slot || !slot->IsUse || slot->CurrentStatusType != ActiveSkillStatusEnum::Ready) return;
  PlayerEntity& player = Owner();
  if (player.AvatarStatusType == AvatarStatusEnum::Die) {
    return Alert::FlowNotice::Key("Lang_Active_Skill_UI_Button_System_Player_Stop");
  }
  if (player.PlayerSkillCom->IsUseAutoSkill) {
    return Alert::FlowNotice::Key("Lang_Active_Skill_UI_Button_System_Now_Auto");
  }
  if (SkillWaitQueueSystem::IsWaitingSkillSlotTrue(player)) return;
  SkillWaitQueueSystem::AddQueue(player, slot->SkillItemKey);
  SkillManager::GetInstance().WaitQueueSys->OnPlayWaitCancel(player);
  OnRefreshUI(player);
}

void ActiveSkillUIManager::OnInit() {
  ButtonOf("Auto_Skill_Button").Click.Add({this, &ActiveSkillUIManager::OnAutoSkillButtonClick});
  ButtonExtension::OnSetSoundByButtonDic(ButtonUIDic);
  SlotUISystem::OnSetFillMissingCountSlotList(
      "ActiveSkillSlotUI", SlotContentOf("Slot_Content_Active_Skill"), SlotEntityList, SkillActiveSlotSystem::SlotCount,
      [this](ActiveSkillSlotUIEntity& slot) { slot.OnInit(static_cast<int>(SlotEntityList.size()) - 1); });
}

void ActiveSkillUIManager::OnOpenUI() {
  GetObject().SetActive(true);
  coolTimeMonitorHandle.Stop();
  coolTimeMonitorHandle = Monitor();
}

void ActiveSkillUIManager::OnCloseUI() {
  coolTimeMonitorHandle.Stop();
  GetObject().SetActive(false);
}

void ActiveSkillUIManager::OnRefreshUI() {
  const PlayerEntity& player = Owner();
  ButtonOf("Auto_Skill_Button").SetStyle(player.PlayerSkillCom->IsUseAutoSkill ? "blue" : "grey");
  for (ActiveSkillSlotUIEntity* slot : SlotEntityList) slot->OnRefreshUI(player);
}

void ActiveSkillUIManager::OnAutoSkillButtonClick() {
  if (SkillActiveSlotStopSystem::IsSkillSlotUseStop()) return;
  PlayerEntity& player = Owner();
  if (player.PlayerSkillCom->IsUseAutoSkill) {
    SkillAutoUseSystem::OnSetAutoSkillNotUse(player);
  } else {
    SkillAutoUseSystem::OnSetAutoSkillUse(player);
  }
  OnRefreshUI();
}

Routine ActiveSkillUIManager::Monitor() {
  while (true) {
    OnRefreshUI();
    co_await Seconds(RefreshSeconds);
  }
}

}  // namespace Tovalen
