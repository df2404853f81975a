#include "stage/ui/PlayerBattleUI.h"

#include "common/items/GetSprite.h"
#include "common/ui/Alert.h"
#include "common/ui/WhileShown.h"
#include "engine/ui/Widgets.h"
#include "partner/Partner.h"
#include "partner/PartnerEntity.h"
#include "partner/ui/PartnerUI.h"
#include "shell/PlayerInfoUI.h"
#include "shell/TopInfoUI.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/player/PlayerEntity.h"

namespace Tovalen {

Screen<PlayerBattleUIManager> PlayerBattleUIMgr{"PlayerBattleUI"};

namespace {

constexpr double RefreshSeconds = 0.5;

// Who has no health of its own is never hurt.
float HealthOf(const Fighter& fighter) {
  const BattleData& battleData = fighter.ObjectEnt->BattleDataUse;
  return battleData.FullHp > 0 ? battleData.GetHpFillAmount() : 1;
}

}  // namespace

void PlayerBattleSlotUIEntity::OnInit() {
  ButtonOf(ButtonEnum::Button_Info).Click.Add({this, [] { Alert::FlowNotice::Key("Lang_Do_Not_Use_Menu"); }});
  ButtonOf(ButtonEnum::Get_Empty_Layer).Click.Add({this, [] { PartnerUIMgr->OnOpenUI(); }});
}

void PlayerBattleSlotUIEntity::OnUpdateUI(int slot) {
  const std::vector<std::string> placed = PartnerInventoryRecordSystem::GetEquipPartnerKeyList();
  const bool isUsed = slot <= static_cast<int>(placed.size());
  const bool isLocked = !isUsed && PartnerCheckSystem::IsPartnerEquipSlotLock(slot);
  const std::string key = isUsed ? placed[static_cast<size_t>(slot) - 1] : "";
  const PartnerEntity* partner = PartnerSpawnSystem::GetPartnerEntityByPartnerEntList(key);
  const float health = partner ? HealthOf(*partner) : 0;
  ObjectOf(GetObjectEnum::Get_Use_Layer).SetActive(isUsed);
  ObjectOf(GetObjectEnum::Get_Die_Layer).SetActive(isUsed && health <= 0);
  ObjectOf(GetObjectEnum::Get_Lock_Layer).SetActive(isLocked);
  ButtonOf(ButtonEnum::Get_Empty_Layer).GetObject().SetActive(!isUsed && !isLocked);
  if (!isUsed) return;
  ImageOf(ImageEnum::Set_Profile_Icon).SetPicture(GetSprite::ItemIcon(key));
  ImageOf(ImageEnum::Set_Gauge).Fill = health;
}

void PlayerBattleUIManager::OnInit() {
  ButtonOf(ButtonEnum::Owner_Button_Info).Click.Add({this, [] { PlayerInfoUIMgr->OnOpenUI(); }});
  slots.Make(
      "PlayerBattleSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Player),
      [](PlayerBattleSlotUIEntity& slot) { slot.OnInit(); },
      [](PlayerBattleSlotUIEntity& slot, int place) { slot.OnUpdateUI(place); });
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &PlayerBattleUIManager::OnRefreshUI});
}

void PlayerBattleUIManager::OnRefreshUI() {
  ImageOf(ImageEnum::Set_Owner_Profile_Icon).SetPicture(TopInfoOnUIChangeSystem::GetProfile());
  if (const PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt) {
    ImageOf(ImageEnum::Set_Owner_Gauge).Fill = HealthOf(*hero);
  }
  slots.Show({1, 2, 3, 4, 5});
}

}  // namespace Tovalen
