#include "snapshot/SkinAvatar.h"

#include "common/items/GetItemInfo.h"
#include "data/DataManager.h"
#include "data/records/PlayfabContainer.h"
#include "data/records/SocialRecords.h"
#include "equipment/Equipment.h"
#include "services/Services.h"
#include "skin/Skin.h"

namespace Tovalen {
namespace {

constexpr double WaitSeconds = 60;

enum Place : size_t { Server, Costume, Weapon };  // what an entry holds; a 0 ends it

AvatarUrlContainer ReadEntries(std::string_view text) {
  AvatarUrlContainer read;
  FromJson(text, read);
  std::erase_if(read.L, [](const std::vector<int>& entry) { return entry.size() <= Weapon; });
  return read;
}

std::string WeaponByNumber(int indexNo) {
  const std::string key = EquipmentInfoSystem::GetEquipmentKeyByIndexNo(ItemTypeEnum::Weapon, indexNo);
  return key.empty() ? std::string(SkinInfoSystem::FirstWeapon) : key;
}

int WornWeaponNumber() {
  const std::string worn = EquipmentInventoryRecordSystem::GetEquipEquipmentItemKey(ItemTypeEnum::Weapon);
  return worn.empty() ? 1 : EquipmentInfoSystem::GetEquipmentInfo(worn).Index_No;
}

}  // namespace

AvatarLook SkinAvatarProfileConvertSkinAndWeaponSystem::OutSkinItemKeyFromNewAvatarUrl(std::string_view profileAvatar) {
  if (profileAvatar.find("Item") != profileAvatar.npos) {
    const size_t comma = std::min(profileAvatar.find(','), profileAvatar.size());
    const std::string_view costume = profileAvatar.substr(0, comma), rest = profileAvatar.substr(comma);
    const std::string_view weapon = rest.empty() ? rest : rest.substr(1, rest.find(',', 1) - 1);
    if (!costume.empty() && !weapon.empty()) return {std::string(costume), std::string(weapon)};
    profileAvatar = {};
  }
  int costume = 0, weapon = 1;
  for (const std::vector<int>& entry : ReadEntries(profileAvatar).L) {
    if (entry[Server] != DataManager::GetInstance().UseServerNo) continue;
    costume = entry[Costume];
    weapon = entry[Weapon];
  }
  return {SkinInfoSystem::GetSkinItemKeyByIndexNo(costume), WeaponByNumber(weapon)};
}

AvatarLook SkinAvatarProfileConvertSkinAndWeaponSystem::GetKnownLook(std::string_view profileAvatar) {
  AvatarLook look = OutSkinItemKeyFromNewAvatarUrl(profileAvatar);
  if (!SkinInfoSystem::FindSkin(look.SkinItemKey) || GetItemType::Get(look.SkinItemKey) != ItemTypeEnum::Skin) {
    look.SkinItemKey = SkinInfoSystem::GetSkinItemKeyByIndexNo(0);
  }
  const ItemTypeEnum held = GetItemType::Get(look.WeaponItemKey);
  if (held != ItemTypeEnum::Weapon && held != ItemTypeEnum::WeaponSkin)
    look.WeaponItemKey = SkinInfoSystem::FirstWeapon;
  return look;
}

std::string SkinAvatarProfileConvertSkinAndWeaponSystem::GetNewAvatarUrl(std::string_view profileAvatar) {
  const int server = DataManager::GetInstance().UseServerNo;
  AvatarUrlContainer avatar = ReadEntries(profileAvatar);
  std::erase_if(avatar.L, [server](const std::vector<int>& entry) { return entry[Server] == server; });
  avatar.L.push_back({server, SkinInfoSystem::GetEquipSkinIndexNo(), WornWeaponNumber(), 0});
  return ToJson(avatar);
}

void ServerAvatarDataSaveSystem::OnSaveWait() {
  static Routine waiting;
  if (!waiting.IsRunning()) waiting = Save();
}

Routine ServerAvatarDataSaveSystem::Save() {
  co_await RealSeconds(WaitSeconds);
  const std::optional<LoginResult>& login = DataManager::GetInstance().PlayfabContainerUse->LoginResultUse;
  if (!login || !login->InfoResultPayload || !login->InfoResultPayload->PlayerProfile) co_return;
  const std::string& known = login->InfoResultPayload->PlayerProfile->AvatarUrl;
  co_await Services::Get().Player.UpdateAvatarUrl(SkinAvatarProfileConvertSkinAndWeaponSystem::GetNewAvatarUrl(known));
}

}  // namespace Tovalen
