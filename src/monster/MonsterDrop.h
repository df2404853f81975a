// What monsters leave behind, and how it flies to the player.
#pragma once

#include "data/records/ItemRecords.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Component.h"
#include "item/ItemAmounts.h"
#include "stage/StageMode.h"

namespace Tovalen {

class MonsterEntity;
struct PendingDrop;

struct MonsterDropItemListSystem {
  static void OnSetDrops(MonsterEntity& entity, StageDropsEnum drops, std::string_view rewardPackKey, int stageLevel);
  static void OnSetMainStageDropRewardToMonster(MonsterEntity& entity, std::string_view rewardPackKey, int stageLevel);
  static void OnSetStageBossReward(std::vector<ItemInventoryData>& dropItemList, int stageLevel);  // ten piles of each
  static void OnSetNoneMainStageDropItemFromItemPackKey(MonsterEntity& entity, std::string_view rewardPackKey);
};

// Brings waiting drops onto the field, a few each frame, and tells the player what was among them: of a boss at once, of
// many kills together.
class ItemDropMonoUpdateSystem : public Component {
 public:
  static constexpr int DropsEachFrame = 20;

  static void OnStageDrop(const MonsterEntity& monster);
  void OnFrame() override;
  void OnPlayerLeave();  // who leaves takes along what is still on its way

 private:
  void Note(const PendingDrop& drop);
  void TellWhatWasFound();

  ItemAmounts found;  // and not told yet
  double tellAt = 0;
};

// An item that pops out of a monster, lies for a moment and flies to the player, who owns it once it arrives.
class DropItemEntity final : public Component {
 public:
  void OnSetUse(const PendingDrop& drop);
  void Give();  // once: what still flies then brings nothing more
  static void HideAll();  // the field becomes another one; all of it still comes to the player

 private:
  Routine Fly();
  Routine FlyFromBoss();
  Routine Collect(int lieSteps, double flySeconds);
  void SetPlayerGetItem();

  std::string itemKey;
  int64_t itemAmount = 0;
};

}  // namespace Tovalen
