#include "stage/ui/PlayerBattleUI.h"

#include "common/items/GetSprite.h"
#include "common/ui/Alert.h"
#include "common/ui/UIManager.h"
#include "common/ui/WhileShown.h"
#include "engine/ui/Widgets.h"
#include "partner/Partner.h"
#include "skin/Skin.h"
#include "stage/StageMode.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/partner/PartnerEntity.h"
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
  ButtonOf(ButtonEnum::Button_Info).Click.Add(this, [] { Alert::FlowNotice::Key("Lang_Do_Not_Use_Menu"); });
}

void PlayerBattleSlotUIEntity::OnUpdateUI(std::string_view partnerKey) {
  const PartnerEntity* partner = PartnerSpawnSystem::GetPartnerEntityByPartnerEntList(partnerKey);
  const float health = partner ? HealthOf(*partner) : 0;
  ObjectOf(GetObjectEnum::Get_Die_Layer).SetActive(health <= 0);
  ImageOf(ImageEnum::Set_Profile_Icon).SetPicture(GetSprite::ItemIcon(partnerKey));
  ImageOf(ImageEnum::Set_Gauge).Fill = health;
}

void PlayerBattleUIManager::OnInit() {
  ButtonOf(ButtonEnum::Owner_Button_Info).Click.Add(this, [] { UIManager::GetInstance().Open("PlayerInfoUI"); });
  slots.Make(
      "PlayerBattleSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Player),
      [](PlayerBattleSlotUIEntity& slot) { slot.OnInit(); },
      [](PlayerBattleSlotUIEntity& slot, const std::string& partnerKey) { slot.OnUpdateUI(partnerKey); });
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &PlayerBattleUIManager::OnRefreshUI});
}

void PlayerBattleUIManager::OnRefreshUI() {
  ImageOf(ImageEnum::Set_Owner_Profile_Icon).SetPicture(GetSprite::ItemIcon(SkinInfoSystem::GetEquipSkinItemKey()));
  if (const PlayerEntity* hero = WorldManager::GetInstance().PlayerEnt) {
    ImageOf(ImageEnum::Set_Owner_Gauge).Fill = HealthOf(*hero);
  }
  const bool isAlone = PlayedMode().IsHeroAlone;
  slots.Show(isAlone ? std::vector<std::string>() : PartnerInventoryRecordSystem::GetEquipPartnerKeyList());
}

}  // namespace Tovalen
