// The draw of partners. Soul stones, tickets or an advertisement pay for it, and every draw counts towards a gift.
//
//   const std::vector<ItemInventoryStruct> drawn = PetSummonPlaySystem::OnGacha(PartnerSummonKey, 10);
#pragma once

#include "engine/scene/Singleton.h"
#include "progress/Tries.h"

namespace Tovalen {

struct PetSummonInfo;

constexpr std::string_view PartnerSummonKey = "Pet_Summon_Partner_Soul_Stone";

struct PetSummonInfoSystem {
  static const PetSummonInfo& GetPetSummonInfo(std::string_view summonKey);  // an unknown key is reported
  static ItemAmounts GetPrice(std::string_view summonKey, int count);  // as it would be paid now
};

struct PetSummonCheckSystem {
  static bool IsHaveMaxOver(std::string_view summonKey, int count);  // so many can't be drawn at once
  static bool IsTypesDailyMaxOver(std::string_view summonKey, int count);  // nor today
  static bool IsPossiblePartnerGachaPlay(std::string_view summonKey, int count);  // it can be paid
  static bool IsPossibleFewPartners();  // the smaller draw of partners can be paid
  static bool IsPossibleManyPartners();  // the larger one
  static bool IsPossiblePartnerAdGacha(std::string_view summonKey);  // without a film
  static Tries Films(std::string_view summonKey);
};

struct PetSummonPickSystem {
  static std::vector<ItemInventoryStruct> GetPickDic(std::string_view summonKey, int count);  // one for each draw
};

// What was drawn, in that order. Nothing: it was refused, and the player knows why.
struct PetSummonPlaySystem {
  static std::vector<ItemInventoryStruct> OnGacha(std::string_view summonKey, int count);
  static std::vector<ItemInventoryStruct> OnAdShowComplete(std::string_view summonKey);
  static bool IsAdGachaPossible(std::string_view summonKey);  // tells the player why not
};

struct PartnerGachaBonusSystem {
  struct Progress {
    int Now = 0, Goal = 0;  // draws
  };
  static Progress GetProgress();
  static bool IsPossibleBonusClaim();
  static std::vector<ItemInventoryData> GetBonusRewardItemData();
  static bool OnClaim();  // all gifts that are due; the draws left over count towards the next one
};

// The slot machine beside the draw. Its points come back with time, see gacha/FreeDraws.h.
struct PartnerSlotMachineSystem {
  struct Turn {
    std::string SlotKey;
    ItemInventoryStruct Reward;
  };
  static ItemInventoryStruct GetReward(std::string_view slotKey);  // as it would be paid now
  static Turn OnPlay();  // without a key: there was no point left, and the player knows
};

class PetSummonManager : public Singleton<PetSummonManager> {
 public:
  void OnCheckAndSave(int drawn);  // the servers hear of it after some hundred draws, and not only by the clock

 private:
  int drawnSinceSave = 0;
};

}  // namespace Tovalen
