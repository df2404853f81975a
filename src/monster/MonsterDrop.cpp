#include "monster/MonsterDrop.h"

#include "common/GetDataRealTime.h"
#include "common/PoolManager.h"
#include "common/items/GetItemInfo.h"
#include "common/items/GetSprite.h"
#include "common/sound/SoundManager.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIManager.h"
#include "common/ui/kit/Motion.h"
#include "data/tables/StageSTO.h"
#include "engine/Number.h"
#include "engine/Random.h"
#include "engine/draw/Pictures.h"
#include "engine/loop/FrameTime.h"
#include "engine/loop/Tween.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Sprite.h"
#include "engine/ui/UIRect.h"
#include "item/ItemInventory.h"
#include "item/ItemPack.h"
#include "item/ui/ItemToasts.h"
#include "monster/MonsterEntity.h"
#include "monster/MonsterManager.h"
#include "stage/EventItemDrops.h"
#include "stage/StageProgress.h"
#include "stage/StageRewards.h"
#include "stat/RewardFormulas.h"
#include "world/BossMoments.h"
#include "world/ObjectEntity.h"
#include "world/player/PlayerEntity.h"
#include "world/player/PlayerSpawn.h"

namespace Tovalen {
namespace {

constexpr int PilesOfBoss = 10;  // of gold, and as many of experience

constexpr double TellOfBossSeconds = 0.5;
constexpr double TellOfKillsSeconds = 10;

constexpr double LieStep = 0.2;  // how often a drop looks whether the battle still runs
constexpr double AfterBattleSeconds = 1;  // then nothing flies any more
constexpr int LieSteps = 3;
constexpr int LieStepsOfBoss = 4;

// In hot time only these count, and for more.
std::vector<ItemInventoryData> HotTimeDrops(const std::vector<ItemInventoryData>& rewards) {
  std::vector<ItemInventoryData> drops;
  for (const ItemInventoryData& reward : rewards) {
    const bool isGold = reward.ItemKey == "Item_Gold";
    if (!isGold && reward.ItemKey != "Item_Exp") continue;
    const double rate = isGold ? GetDataRealTime.HotTimeGetGoldSuperLastPer : GetDataRealTime.HotTimeGetExpSuperLastPer;
    drops.push_back(reward);
    drops.back().Amount = ToInt64(reward.Amount * rate);
  }
  return drops;
}

// Where the player sees how much there is of it; none for most things.
Object* CounterOf(std::string_view itemKey) {
  const Ref<Object>* counter = MonsterManager::GetInstance().DropCounters.Find(itemKey);
  return counter ? counter->Get() : nullptr;
}

// In the world, below that counter; what has none goes to the hero.
Vec3 PlaceOfCounter(std::string_view itemKey) {
  const Object* counter = CounterOf(itemKey);
  const FollowCamera* camera = GetDataRealTime.MainCamera.Get();
  if (!counter || !camera) return PlayerCreateSystem::GetPlayerEntity().ObjectEnt->Position();
  return camera->ToWorld(UIRect::Of(*counter)->ScreenRect().Center());
}

// How far a boss scatters a pile: seldom close to it.
Vec2 ScatterOfBoss(Random& random) {
  const auto draw = [&](double from, double to) { return static_cast<float>(random.Range(from, to)); };
  constexpr float Farthest = 2.5f;
  Vec2 way{draw(-2, 2), draw(-2, 2)};
  if (way.Length() > Farthest) way = way * (Farthest / way.Length());
  if (random.Value() < 0.3 && way.Length() > 0.1f) way = way * (draw(0.5, 1) / way.Length());
  return way;
}

}  // namespace

void MonsterDropItemListSystem::OnSetDrops(MonsterEntity& entity, StageDropsEnum drops, std::string_view rewardPackKey,
                                           int stageLevel) {
  if (drops == StageDropsEnum::OfStage) OnSetMainStageDropRewardToMonster(entity, rewardPackKey, stageLevel);
  if (drops == StageDropsEnum::OfStageBoss) OnSetStageBossReward(entity.DropItemList, stageLevel);
  if (drops == StageDropsEnum::OfPack) OnSetNoneMainStageDropItemFromItemPackKey(entity, rewardPackKey);
}

void MonsterDropItemListSystem::OnSetMainStageDropRewardToMonster(MonsterEntity& entity, std::string_view rewardPackKey,
                                                                  int stageLevel) {
  entity.DropItemList.clear();
  const StageInfo* stage = StageInfoSystem::GetStageInfo(stageLevel);
  if (!stage) return;
  const BattleData& player = PlayerCreateSystem::GetPlayerEntity().ObjectEnt->BattleDataUse;
  std::vector<ItemInventoryData> rewards =
      CalculationStageRewardItemSystem::GetStageOneMonsterRewardList(*stage, rewardPackKey, stageLevel, player);
  entity.DropItemList = GetDataRealTime.IsHotTime ? HotTimeDrops(rewards) : std::move(rewards);
  if (!GetDataRealTime.IsHotTime) {
    StageEventItemDropSystem::OnAddMainStageDropEventItemApplyOnTime(entity.DropItemList);
  }
}

void MonsterDropItemListSystem::OnSetStageBossReward(std::vector<ItemInventoryData>& dropItemList, int stageLevel) {
  const StageInfo* stage = StageInfoSystem::GetStageInfo(stageLevel);
  if (!stage || stage->Stage_Reward_Pack_Key.empty()) return;
  using Convert = CalculationStageGoldAndExpRewardConvertSystem;
  for (ItemInventoryData& item : ItemPackSystem::GetItemPackList(stage->Stage_Reward_Pack_Key)) {
    item.Amount = SaturatingMultiply(Convert::GetStagePerTo(item.ItemKey, stageLevel), item.Amount);
    if (item.Amount >= 1) dropItemList.insert(dropItemList.end(), PilesOfBoss, item);
  }
}

void MonsterDropItemListSystem::OnSetNoneMainStageDropItemFromItemPackKey(MonsterEntity& entity,
                                                                          std::string_view rewardPackKey) {
  if (rewardPackKey.empty()) return;
  const std::vector<ItemInventoryData> items = ItemPackSystem::GetItemPackList(rewardPackKey);
  entity.DropItemList.insert(entity.DropItemList.end(), items.begin(), items.end());
}

void ItemDropMonoUpdateSystem::OnStageDrop(const MonsterEntity& monster) {
  for (const ItemInventoryData& item : monster.DropItemList) {
    GetDataRealTime.DropItemQueue.push_back({item.ItemKey, item.Amount, monster.ObjectEnt->Position(), monster.IsBoss});
  }
}

void ItemDropMonoUpdateSystem::OnFrame() {
  std::deque<PendingDrop>& waiting = GetDataRealTime.DropItemQueue;
  for (int i = 0; i < DropsEachFrame && !waiting.empty(); ++i) {
    const PendingDrop drop = std::move(waiting.front());
    waiting.pop_front();
    Note(drop);
    if (GetDataRealTime.IsPowerSaveMode || !GetDataRealTime.IsItemDropMode) {
      ItemInventoryRecordSystem::OnAddItemToInventory(drop.ItemKey, drop.ItemAmount);
    } else {
      PoolManager::GetInstance().GetPrefab("DropItem")->Get<DropItemEntity>()->OnSetUse(drop);
    }
  }
  TellWhatWasFound();
}

void ItemDropMonoUpdateSystem::OnPlayerLeave() {
  for (const PendingDrop& drop : std::exchange(GetDataRealTime.DropItemQueue, {})) {
    Note(drop);
    ItemInventoryRecordSystem::OnAddItemToInventory(drop.ItemKey, drop.ItemAmount);
  }
  Scenes::Get().Kept().Visit([](const Object& object) {
    if (DropItemEntity* drop = object.Get<DropItemEntity>()) drop->Give();
  });
}

void ItemDropMonoUpdateSystem::Note(const PendingDrop& drop) {
  const bool isCounted = drop.ItemKey == "Item_Gold" || drop.ItemKey == "Item_Exp";  // seen at its counter
  if (isCounted && !drop.IsBoss) return;
  const double wait = drop.IsBoss ? TellOfBossSeconds : TellOfKillsSeconds;
  tellAt = found.empty() ? Time.Game + wait : std::min(tellAt, Time.Game + wait);
  found.Add(drop.ItemKey, drop.ItemAmount);
}

// Once the player looks at the field again.
void ItemDropMonoUpdateSystem::TellWhatWasFound() {
  if (found.empty() || Time.Game < tellAt) return;
  if (UIManager::GetInstance().AndroidBackButtonCloseSys->IsHaveStack()) return;
  Alert::ItemGet::ToastList(std::exchange(found, {}));
}

void DropItemEntity::OnSetUse(const PendingDrop& drop) {
  itemKey = drop.ItemKey;
  itemAmount = drop.ItemAmount;
  Sprite& sprite = *GetObject().Get<Sprite>();
  sprite.Picture = GetSprite::ItemIcon(itemKey);
  const int grade = GetItemInfo::GetClassGrade(itemKey);
  sprite.Light = grade > 1 ? Pictures::GradeBox(grade).Border : Color{0, 0, 0, 0};
  sprite.BeginAnew();
  sprite.IsStanding = true;
  GetObject().SetPosition(drop.Position);
  GetObject().LocalTurn = 0;
  drop.IsBoss ? FlyFromBoss() : Fly();
}

Routine DropItemEntity::Fly() {
  Random& random = Random::Shared();
  const Vec3 way{static_cast<float>(random.Range(-0.5, 0.5)), static_cast<float>(random.Range(-0.5, 0.5))};
  Tween::Jump(GetObject(), GetObject().Position() + way, 1, 0.5);
  return Collect(LieSteps, 0.35);
}

Routine DropItemEntity::FlyFromBoss() {
  Random& random = Random::Shared();
  const Vec3 way = ScatterOfBoss(random);
  const double whenItLies = BossMomentSystem::FallSeconds + random.Range(0.0, 0.2);
  GetObject().Get<Sprite>()->AppearIn(whenItLies);
  co_await Seconds(whenItLies);
  const double seconds = random.Range(0.3, 0.5);
  const auto height = static_cast<float>(random.Range(1.5, 2.5));
  Tween::Jump(GetObject(), GetObject().Position() + way, height, seconds);
  Tween::Turn(GetObject(), static_cast<float>(random.Range(360.0, 720.0)), seconds);
  co_await Seconds(seconds);
  co_await Collect(LieStepsOfBoss, 0.4);
}

Routine DropItemEntity::Collect(int lieSteps, double flySeconds) {
  int left = lieSteps;
  for (; left > 0 && GetDataRealTime.IsBattleStart; --left) co_await Seconds(LieStep);
  if (GetDataRealTime.IsBattleStart) {
    GetObject().Get<Sprite>()->IsStanding = false;
    co_await Tween::Move(GetObject(), PlaceOfCounter(itemKey), flySeconds).SetEase(Ease::InQuad);
  } else if (left > 0) {
    co_await Seconds(AfterBattleSeconds);
  }
  SetPlayerGetItem();
}

void DropItemEntity::Give() {
  ItemInventoryRecordSystem::OnAddItemToInventory(itemKey, std::exchange(itemAmount, 0));
}

void DropItemEntity::HideAll() {
  Scenes::Get().Kept().Visit([](Object& object) {
    if (object.Get<DropItemEntity>()) object.SetActive(false);
  });
}

void DropItemEntity::SetPlayerGetItem() {
  if (Object* counter = CounterOf(itemKey)) Kit::Swell(*counter);
  Give();
  SoundManager::GetInstance().BattleEffectPlaySys->OnDropCollectPlay();
  PoolManager::GetInstance().ReleasePrefab(&GetObject());
}

}  // namespace Tovalen
