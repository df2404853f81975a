#include "skill/ui/ActiveSkillUI.h"

#include "common/items/GetSprite.h"
#include "common/ui/Alert.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/WhileShown.h"
#include "engine/Number.h"
#include "engine/ui/Widgets.h"
#include "skill/SkillActionEvents.h"
#include "skill/SkillManager.h"
#include "skill/SkillPlay.h"
#include "skill/SkillSlots.h"
#include "skill/ui/SkillEquipUI.h"
#include "world/CameraSystem.h"
#include "world/WorldManager.h"

namespace Tovalen {

Screen<ActiveSkillUIManager> ActiveSkillUIMgr{"ActiveSkillUI"};

namespace {
constexpr double RefreshSeconds = 0.1;
constexpr double PresetDelaySeconds = 1;
constexpr float WheelDegreesPerFrame = 3;

PlayerEntity& Owner() {
  return *WorldManager::GetInstance().PlayerEnt;
}
}  // namespace

void ActiveSkillSlotUIEntity::OnInit(int slotNum) {
  SlotNum = slotNum;
  coolGauge = &ImageOf(ImageEnum::Set_Skill_Cool_Time_Gauge);
  coolSeconds = &TextOf(TextEnum::Set_Skill_Cool_Time_Count);
  ButtonOf(ButtonEnum::Active_Button).Click.Add({this, &ActiveSkillSlotUIEntity::OnPlayActiveSkillButtonClick});
}

void ActiveSkillSlotUIEntity::OnRefreshUI(const PlayerEntity& player) {
  const PlayerSkillComponent& skills = *player.PlayerSkillCom;
  const ActiveSkillRowData* slot = SkillActiveSlotSystem::GetActiveSkillPlayDataOrDefault(SlotNum);
  const bool isUsed = slot && slot->IsUse;
  const ActiveSkillStatusEnum status = isUsed ? slot->CurrentStatusType : ActiveSkillStatusEnum::None;
  const bool isCooling = status == ActiveSkillStatusEnum::CoolDown;
  const bool isReady = status == ActiveSkillStatusEnum::Ready;
  const std::deque<std::string>& wishes = skills.WaitingSkillQueue;
  const bool isWished = isReady && std::find(wishes.begin(), wishes.end(), slot->SkillItemKey) != wishes.end();
  const bool isLocked = !isUsed && SkillActiveSlotSystem::IsLock(SlotNum);
  const Looks looks{.SkillKey = isUsed ? std::string_view(slot->SkillItemKey) : "",
                    .IsLocked = isLocked,
                    .IsFillable = !isUsed && !isLocked && SkillPresetSystem::IsSkillIdle(),
                    .IsReady = isReady,
                    .IsCooling = isCooling,
                    .IsStopped = isUsed && skills.IsSkillStop,
                    .IsWaiting = isUsed && !isCooling && (!isReady || skills.IsSkillPlayWait || isWished)};
  if (looks != shown) Show(looks);
  if (!isCooling) return;
  coolGauge->Fill = slot->GetCoolTimeFillAmount();
  coolSeconds->SetText(FormatNumber(slot->CoolTime, "#,##0.0"));
}

void ActiveSkillSlotUIEntity::Show(const Looks& looks) {
  shownSkill = looks.SkillKey;
  shown = looks;
  shown->SkillKey = shownSkill;
  const std::string_view skill = shownSkill;
  const bool isUsed = !skill.empty();
  Button& button = ButtonOf(ButtonEnum::Active_Button);
  button.SetStyle(isUsed ? GetSprite::ItemBackground(skill) : "slot-empty");
  button.Enabled = looks.IsReady || !isUsed;
  Image& icon = ImageOf(ImageEnum::Set_Skill_Icon);
  icon.SetPicture(isUsed ? GetSprite::ItemIcon(skill) : "");
  UIRect::Of(icon.GetObject())->Alpha = looks.IsCooling ? 0.35f : 1;  // the seconds stand on it
  ObjectOf(GetObjectEnum::Get_Add).SetActive(!isUsed && !looks.IsLocked);
  ObjectOf(GetObjectEnum::Get_Grow).SetActive(looks.IsFillable);
  ObjectOf(GetObjectEnum::Get_Lock_Panel).SetActive(looks.IsLocked);
  if (looks.IsLocked) TextOf(TextEnum::Set_Lock_Open_Level).SetText(SkillActiveSlotSystem::LockOf(SlotNum).Sign());
  ObjectOf(GetObjectEnum::Get_Stop_Panel).SetActive(looks.IsStopped);
  ObjectOf(GetObjectEnum::Get_Wait_Panel).SetActive(looks.IsWaiting);
  coolGauge->GetObject().SetActive(looks.IsCooling);
  coolSeconds->GetObject().SetActive(looks.IsCooling);
}

void ActiveSkillSlotUIEntity::OnPlayActiveSkillButtonClick() {
  if (!SkillActiveSlotSystem::LockOf(SlotNum).IsOpenOrTell()) return;
  const ActiveSkillRowData* slot = SkillActiveSlotSystem::GetActiveSkillPlayDataOrDefault(SlotNum);
  if (slot && !slot->IsUse) return SkillEquipUIMgr->OnOpenUI(SkillPresetSystem::GetCurrentPresetNumber());
  if (!slot || slot->CurrentStatusType != ActiveSkillStatusEnum::Ready) return;
  PlayerEntity& player = Owner();
  if (player.AvatarAnimationType == AvatarAnimationEnum::Die) {  // beaten, or too late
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
  ButtonOf(ButtonEnum::Auto_Skill_Button).Click.Add({this, &ActiveSkillUIManager::OnAutoSkillButtonClick});
  ButtonOf(ButtonEnum::Button_Preset).Click.Add({this, &ActiveSkillUIManager::OnPresetChangeButtonClick});
  ButtonOf(ButtonEnum::Button_Camera).Click.Add({this, &ActiveSkillUIManager::OnCameraButtonClick});
  for (int slot = 0; slot < SkillActiveSlotSystem::SlotCount; ++slot) {
    Object& content = SlotContentOf(SlotContentEnum::Slot_Content_Active_Skill);
    SlotEntityList.push_back(&AddUI<ActiveSkillSlotUIEntity>(MakeSlot("ActiveSkillSlotUI", content)));
    SlotEntityList.back()->OnInit(slot);
  }
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &ActiveSkillUIManager::OnRefreshUI});
}

void ActiveSkillUIManager::OnRefreshUI() {
  const PlayerEntity& player = Owner();
  const bool isAuto = player.PlayerSkillCom->IsUseAutoSkill;
  ButtonOf(ButtonEnum::Auto_Skill_Button).SetStyle(isAuto ? "blue" : "grey");
  ImageOf(ImageEnum::Set_Auto_Skill_On).GetObject().SetActive(isAuto);
  TextOf(TextEnum::Set_Preset_Number).SetText(std::to_string(SkillPresetSystem::GetCurrentPresetNumber()));
  const int view = WorldManager::GetInstance().CameraSys->GetCurrentCameraViewNumberFromIndex();
  TextOf(TextEnum::Set_Camera_Index).SetText(std::to_string(view));
  for (ActiveSkillSlotUIEntity* slot : SlotEntityList) slot->OnRefreshUI(player);
}

// While the fighter acts by itself a wheel turns.
void ActiveSkillUIManager::OnFrame() {
  Image& wheel = ImageOf(ImageEnum::Set_Auto_Skill_On);
  wheel.Turn = std::fmod(wheel.Turn + WheelDegreesPerFrame, 360.f);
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

void ActiveSkillUIManager::OnPresetChangeButtonClick() {
  if (SkillActiveSlotStopSystem::IsSkillSlotUseStop()) return;
  ButtonExtension::OnDelay(ButtonOf(ButtonEnum::Button_Preset), PresetDelaySeconds);
  SkillPresetSystem::OnUseNextPreset();
  OnRefreshUI();
  const bool isEmpty = std::ranges::none_of(SkillPresetSystem::GetCurrentPresetList(), &ActiveSkillRowData::IsUse);
  if (isEmpty) Alert::FlowNotice::Key("Lang_Active_Skill_UI_Preset_Empty");
}

void ActiveSkillUIManager::OnCameraButtonClick() {
  WorldManager::GetInstance().CameraSys->OnSetNextCameraViewSize();
  OnRefreshUI();
}

}  // namespace Tovalen
