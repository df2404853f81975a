// Draws of gear, skills and artifacts. The more a player has drawn, the higher the level of the draw and the better its
// odds; the levels pay rewards of their own.
//
//   const std::vector<std::string> drawn = GachaPlaySystem::OnGacha("Item_Gacha_Skill", GachaCountEnum::Type1);
#pragma once

#include "engine/data/NamedEnum.h"
#include "engine/scene/Singleton.h"
#include "progress/Claim.h"
#include "progress/Tries.h"

namespace Tovalen {

struct ItemGachaInfo;
struct ItemGachaLevelInfo;

NAMED_ENUM(GachaKeyRateEnum, None, ExploreRandomLand, Construct, FairyDiamond, FairyRuby, EquipmentOption, ArtifactHard,
           GachaSlotMachine, CampaignBoss)  // lists to draw from, see below
NAMED_ENUM(GachaCountEnum, Type1, Type2, Ad)  // a small draw, a large one, one for an advertisement

// Tickets if they pay for all of it, else the currency; never both.
ItemAmounts ChooseDrawPrice(const ItemAmounts& tickets, const ItemAmounts& currency);

struct ItemGachaInfoSystem {
  static const ItemGachaInfo& GetGachaInfo(std::string_view gachaKey);  // an unknown key is reported
  static int64_t GetGachaGetCount(std::string_view gachaKey, GachaCountEnum type);
  static ItemAmounts GetPrice(std::string_view gachaKey, GachaCountEnum type);  // as it would be paid now
  static int GetGachaMaxLevel(std::string_view gachaKey);

  // How far the draw is within its level.
  struct Progress {
    int Level = 1;
    int64_t Now = 0, Goal = 0;  // draws
    bool IsMax = false;
  };
  static Progress GetProgress(std::string_view gachaKey);
};

struct ItemGachaRecordSystem {
  static int64_t GetGachaCount(std::string_view gachaKey);
  static int GetGachaSummonLevel(std::string_view gachaKey);
};

struct ItemGachaCheckSystem {
  static bool IsPossibleGachaPlay(std::string_view gachaKey, GachaCountEnum type);  // it can be paid
  static Tries Films(std::string_view gachaKey);
  static bool IsAdGachaWorthADot(std::string_view gachaKey);  // nobody is called to watch a film
};

struct ItemGachaPickSystem {
  // One list for each call, empty when the tables have nothing to draw. A player's first draw of gear has one item more.
  static std::vector<std::string> GetPickList(std::string_view gachaKey, int64_t count);
  static int GetOnePickClassGrade(std::string_view gachaKey, int level);
};

// What was drawn, in that order. Nothing: it was refused, and the player knows why.
struct GachaPlaySystem {
  static std::vector<std::string> OnGacha(std::string_view gachaKey, GachaCountEnum type);
  static std::vector<std::string> OnFreeGacha();  // gear, with all free points at once
  static std::vector<std::string> OnAdShowComplete(std::string_view gachaKey);

  static bool IsAdGachaPossible(std::string_view gachaKey);  // tells the player why not
};

// Rewards of draw levels, by the keys of their rows in ItemGachaSTO.GachaLevelInfoDic.
struct GachaLevelRewardSystem {
  static ClaimTrack Claims(std::string_view gachaKey);
  static std::vector<ClaimStep> GetRewardList(std::string_view gachaKey);  // those that were claimed stand last
  static bool IsLevelRewardRemainEvenOne(std::string_view gachaKey) {
    return Claim::IsPossibleEvenOne(Claims(gachaKey));
  }
  static bool OnClaim(std::string_view levelKey);
};

// Lists of keys with their weights, kept while the game runs. Who draws from one hands it over once.
struct ItemGachaKeyRatePairSystem {
  static bool IsKeyRateList(GachaKeyRateEnum name);
  static void OnSetPairList(GachaKeyRateEnum name, const std::vector<std::string>& keys,
                            const std::vector<float>& rates = {});  // without rates each is as likely
  static std::string GetKeyPickUp(GachaKeyRateEnum name);  // blank without a list
};

class ItemGachaManager : public Singleton<ItemGachaManager> {
 public:
  void OnInit();  // the red dots

  void OnSaveWait(int64_t drawn);  // the servers hear of it after some thousand draws, and not only by the clock

  int64_t EquipmentCharges = 0, SlotMachineCharges = 0;  // that no log has told yet

 private:
  int64_t drawnSinceSave = 0;
};

}  // namespace Tovalen
