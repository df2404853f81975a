// How other players see the hero in rankings and in the arena: by a short text of the public profile.
//
//   {"L":[[2,7,4,0]]}                       on server 2 he wears costume 7 and weapon 4
//   Item_Skin_Player_03,Item_Weapon_07      as older versions wrote it, for all servers
#pragma once

#include "engine/loop/Routine.h"

namespace Tovalen {

struct AvatarLook {
  std::string SkinItemKey, WeaponItemKey;
};

// The texts come from other players: whatever can't be read is taken for a blank one.
struct SkinAvatarProfileConvertSkinAndWeaponSystem {
  static AvatarLook OutSkinItemKeyFromNewAvatarUrl(std::string_view profileAvatar);
  static AvatarLook GetKnownLook(std::string_view profileAvatar);  // what this game knows, else the default

  // The text with what the user wears now on this server; other servers keep theirs.
  static std::string GetNewAvatarUrl(std::string_view profileAvatar);
};

class ServerAvatarDataSaveSystem {
 public:
  // The hero looks different. A minute of changes is sent as one.
  static void OnSaveWait();

 private:
  static Routine Save();
};

}  // namespace Tovalen
