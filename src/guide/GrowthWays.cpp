#include "guide/GrowthWays.h"

#include "artifact/Artifact.h"
#include "buff/Blessing.h"
#include "common/open/CheckOpen.h"
#include "common/ui/AlarmManager.h"
#include "content/Adventure.h"
#include "content/GeneralBoss.h"
#include "content/MissionQuest.h"
#include "content/MonsterHunt.h"
#include "content/MonthlyDungeon.h"
#include "content/WorldExploration.h"
#include "data/tables/BlessingBuffSTO.h"
#include "dragon/Dragon.h"
#include "equipment/Equipment.h"
#include "event/attendance/AttendanceDaily.h"
#include "event/attendance/AttendanceLoginDay.h"
#include "gacha/FreeDraws.h"
#include "gacha/Gacha.h"
#include "gacha/PetSummon.h"
#include "growth/Ability.h"
#include "guide/GuidePointer.h"
#include "guide/GuideQuest.h"
#include "guide/Outings.h"
#include "honor/Honor.h"
#include "item/ItemInventory.h"
#include "item/ItemUse.h"
#include "partner/Partner.h"
#include "partner/PartnerGear.h"
#include "progress/MenuEntries.h"
#include "quest/Quests.h"
#include "quest/SevenDayQuest.h"
#include "shop/GamePass.h"
#include "skill/SkillGrowth.h"
#include "skill/SkillSlots.h"
#include "skin/Skin.h"
#include "stage/StageCollection.h"
#include "stage/StageMode.h"
#include "stage/StageProgress.h"
#include "treasure/TreasureBox.h"

namespace Tovalen {
namespace {

constexpr std::string_view Gear = "Item_Gacha_Equipment", Skills = "Item_Gacha_Skill";

template <NewIconObjectEnum Dot>
bool IsDue() {
  return AlarmManager::IsDue(Dot);
}

template <bool (*IsPossible)(ItemTypeEnum)>
bool OfAnyKind() {
  return std::ranges::any_of(EquipmentInfoSystem::Kinds, IsPossible);
}

// Nobody is called for a single level; who is there already buys each.
bool IsGoldToSpend() {
  return AbilityCheckSystem::IsGoldWorthAVisit() ||
         (GuidePointerSystem::IsShown("T_Ability_Gold_Atk") &&
          Upgrade::Check(GoldAbility, "Ability_Gold_AttackStat") == UpgradeState::Possible);
}

bool ArePointsToSpend() {
  constexpr int worthAVisit = 5;
  return AbilityCheckSystem::IsStatPointLeft() &&
         (ItemInventoryRecordSystem::GetItemAmount("Item_Stat_Point") >= worthAVisit ||
          GuidePointerSystem::IsShown("T_Ability_Level_Atk"));
}

bool AreFindsToSpend() {
  constexpr int worthAVisit = 3;
  const int levels = GuidePointerSystem::IsShown("T_Stage_Collection_List_Upgrade_Button") ? 1 : worthAVisit;
  return CollectionStageCheckSystem::IsPossibleUpgradeEvenOne(levels);
}

template <ItemTypeEnum Kind>
bool IsCostumeToMake() {
  return CheckOpen::IsContentOpen("Inventory_Tab_Costume") &&
         CheckOpen::IsFeatureEnabled(FeatureGateEnum::SkinMakerUi) &&
         std::ranges::any_of(SkinInfoSystem::GetShownKeyList(Kind), &SkinMakerSystem::IsPossibleMake);
}

bool AreDragonsOpen() {
  return MenuEntrySystem::LockOf("Button_Dragon_Raising").IsOpen();
}

bool IsAnyDragonHungry() {
  return AreDragonsOpen() && DragonCheckSystem::IsPossibleMergeOrLevelUpEvenOne();
}

// In these diamonds bring most, once the draws of gear have brought the better grades: then nothing else is drawn for diamonds.
bool AreArtifactsLeft() {
  constexpr int gearLevel = 5;
  return CheckOpen::IsContentOpen("Artifact_Easy") && ItemGachaInfoSystem::GetProgress(Gear).Level >= gearLevel &&
         !ArtifactCheckSystem::IsAllMaxByMode(ArtifactRecordSystem::GetArtifactMode());
}

bool IsDrawPossible(std::string_view draw, GachaCountEnum size) {
  if (!ItemGachaCheckSystem::IsPossibleGachaPlay(draw, size)) return false;
  const ItemAmounts price = ItemGachaInfoSystem::GetPrice(draw, size);
  return !AreArtifactsLeft() || std::ranges::find(price, "Item_Diamond", &ItemInventoryStruct::ItemKey) == price.end();
}

bool IsQuestToClaim() {
  return GrowthWays::IsPastFirstDailyQuest() &&
         std::ranges::any_of(QuestKinds, [](const QuestKind* kind) { return Claim::CanRunAll(kind->Claims); });
}

bool IsFirstDaysQuestToClaim() {
  return GrowthWays::IsPastFirstDailyQuest() && QuestSevenDayCheckSystem::IsShown() &&
         QuestSevenDayCheckSystem::IsHavePossibleClaim();
}

bool IsPassToClaim() {
  constexpr GamePassEnum kinds[] = {GamePassEnum::Level, GamePassEnum::Stage, GamePassEnum::Monster,
                                    GamePassEnum::Summon};
  return GrowthWays::IsPastFirstDailyQuest() &&
         std::ranges::any_of(kinds, [](GamePassEnum kind) { return GamePassCheckSystem::IsRemainPassReward(kind); });
}

bool IsGiftOfWeekToClaim() {
  return GrowthWays::IsPastFirstDailyQuest() &&
         AttendanceDailyCheckSystem::HasAnyClaimableReward(AttendanceDailyInfoSystem::GetCurrentWeekKeyOrNull());
}

bool IsGiftOfShopToTake() {
  return GrowthWays::IsPastFirstDailyQuest() && AlarmManager::IsDue(NewIconObjectEnum::GlobalMenu_Shop);
}

bool IsGiftBehind(std::string_view entry) {
  return GrowthWays::IsPastFirstDailyQuest() && MenuEntrySystem::IsShown(entry) &&
         MenuEntrySystem::MarkOf(entry) == DotFor::Gift;
}

bool IsBlessingOff() {
  return CheckOpen::IsContentOpen("Blessing_Buff") &&
         !std::ranges::all_of(BlessingBuffSTO::GetInstance().BlessingBuffInfoDic.Keys(),
                              &BuffBlessingCheckSystem::IsUseBuff);
}

bool IsFreeBlessingOff() {
  return GrowthWays::IsPastFirstDailyQuest() && IsBlessingOff() &&
         std::ranges::any_of(BlessingBuffSTO::GetInstance().BlessingBuffInfoDic.Keys(), [](const std::string& key) {
           return BuffBlessingCheckSystem::IsForFree(key) && !BuffBlessingCheckSystem::IsUseBuff(key);
         });
}

bool IsTimeBoxFull() {
  return CheckOpen::IsContentOpen("Gacha_Tab_Treasure_Box") &&
         std::ranges::any_of(TreasureBoxTimeSystem::GetBoxKeys(), [](const std::string& box) {
           return TreasureBoxTimeSystem::GetState(box) == TreasureBoxTimeSystem::State::Full;
         });
}

bool IsPartyToImprove() {
  return PartnerCheckSystem::IsAnyPartnerIdle() || !PartnerPlaceSystem::GetWhoShouldRest().empty();
}

bool IsChosenPartnerFed() {
  return PartnerCheckSystem::IsPossiblePartnerLevelUpgrade(PartnerContainerRecordSystem::GetSelectedPartnerKey());
}

bool IsPartnerGearToRaise() {
  constexpr int worthAVisit = 3;
  const int levels = GuidePointerSystem::IsShown("T_Partner_Gear_Level") ? 1 : worthAVisit;
  return std::ranges::any_of(PartnerInventoryRecordSystem::GetEquipPartnerKeyList(), [levels](const std::string& key) {
    return PartnerGearCheckSystem::IsGearToRaise(key, levels);
  });
}

bool IsGiftInBag() {
  return GrowthWays::IsPastFirstDailyQuest() && CheckOpen::IsContentOpen("Inventory_Tab_Inventory") &&
         !PartnerGearCheckSystem::IsPartnerGearInventoryAtOrOverMax() && ItemUseSystem::IsPossibleUseEvenOne();
}

bool IsStoreFull() {
  return CheckOpen::IsContentOpen("Content_Adventure") && AdventureCheckSystem::IsAdventureSlotStorageFullEvenOne();
}

bool IsErrandToDo() {
  return CheckOpen::IsContentOpen("Content_Mission_Quest") &&
         (MissionQuestCheckSystem::IsAnyComplete() || MissionQuestCheckSystem::CanStartAny());
}

bool IsSeaCalling() {
  using Check = WorldExplorationCheckSystem;
  return CheckOpen::IsContentOpen("Content_World_Exploration") &&
         (Check::IsSomebodyBack() || Check::IsSomethingToDo() || Check::IsPartyMissing());
}

// What costs nothing comes first, diamonds last.
const std::vector<GrowthWay> Growths{
    {&IsDue<NewIconObjectEnum::MainIconPostBox>, {"T_Main_Icon_Post", "T_Post_All_Claim"}, true},
    {&AttendanceLoginDayCheckSystem::IsPossibleClaimRewardEvenOne,
     {"T_Main_Icon_Login_Days", "T_Login_Days_Claim"},
     true},
    {&IsQuestToClaim, {"T_Stage_Info_Quest_Button", "T_Quest_All_Claim"}, true},
    {&IsFirstDaysQuestToClaim, {"T_Main_Icon_First_Days", "T_First_Days_Claim"}, true},
    {&IsGiftOfWeekToClaim, {"T_Main_Icon_Events", "T_Events_Tab_Gifts", "T_Gift_Of_Week_Claim"}, true},
    {&IsFreeBlessingOff, {"T_Main_Icon_Buff", "T_Blessing_Any"}, true},
    {&IsPassToClaim, {"T_Main_Icon_Pass", "T_Pass_Claim"}, true},
    {[] { return CheckOpen::IsContentOpen("Content_Monster_Hunt") && MonsterHuntPassCheckSystem::IsAnyClaimable(); },
     {"T_Main_Icon_Menu", "T_Main_Icon_Hunt", "T_Hunt_Tab_Week", "T_Hunt_Week_Claim"},
     true},
    {[] { return CheckOpen::IsContentOpen("Content_General_Boss") && GeneralBossCheckSystem::IsAnythingClaimable(); },
     {"T_Global_Content", "T_Content_General_Boss", "T_Content_General_Boss_Play"},
     true},
    {[] { return IsGiftBehind("Attendance_Month"); },
     {"T_Main_Icon_Menu", "T_Main_Icon_Attendance_Month", "T_Attendance_Accept"},
     true},
    {[] { return IsGiftBehind("Event_Attendance_Pass"); },
     {"T_Main_Icon_Menu", "T_Main_Icon_Attendance_Pass", "T_Attendance_Pass_Claim"},
     true},
    {[] { return IsGiftBehind("Event_Novice"); }, {"T_Main_Icon_Menu", "T_Main_Icon_Novice", "T_Novice"}, true},
    {[] { return CheckOpen::IsContentOpen("Content_Honor") && HonorCheckSystem::HasAvailableHonor(); },
     {"T_Main_Icon_Menu", "T_Main_Icon_Honor", "T_Honor"},
     true},
    {[] { return CheckOpen::IsContentOpen("Gacha_Tab_Treasure_Box") && TreasureBoxStageSystem::IsAnyOwned(); },
     {"T_Main_Icon_Menu", "T_Main_Icon_Treasure_Box", "T_Treasure_Box_Open"},
     true},
    {[] { return CheckOpen::IsContentOpen("Gacha_Tab_Partner") && PartnerGachaBonusSystem::IsPossibleBonusClaim(); },
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Partner", "T_Pet_Summon_Bonus"}},
    {[] { return CheckOpen::IsContentOpen("Gacha_Tab_Partner") && PetSummonCheckSystem::IsPossibleManyPartners(); },
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Partner", "T_Pet_Summon_Type2"}},
    {[] { return CheckOpen::IsContentOpen("Gacha_Tab_Partner") && PetSummonCheckSystem::IsPossibleFewPartners(); },
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Partner", "T_Pet_Summon_Type1"}},
    {&IsPartyToImprove, {"T_Global_Partner", "T_Partner_Places"}},
    {&ItemGachaEquipmentFreeSystem::IsPossibleGachaPlay,
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Equipment", "T_Gacha_Equipment_Free"}},
    {&OfAnyKind<&EquipmentMergeSystem::IsPossibleMergeEvenOne>,
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Equipment", "T_Gacha_Equipment_Section_Batch_Merge"}},
    {&OfAnyKind<&EquipmentEquipSystem::IsBetterItemOwned>,
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Equipment", "T_Gacha_Equipment_Section_Batch_Equip"}},
    {&SkillPresetSystem::IsSkillIdle,
     {"T_Global_Equipment", "T_Equipment_Tab_Skill", "T_Skill_Equip_Button", "T_Skill_Equip_First"}},
    {&SkillCheckSystem::IsPossibleUpgradeOrMerge,
     {"T_Global_Equipment", "T_Equipment_Tab_Skill", "T_Skill_Batch_Merge"}},
    {&ArePointsToSpend, {"T_Global_Ability", "T_Ability_Tab_Level", "T_Ability_Level_Any"}},
    {&AreFindsToSpend, {"T_Stage_Info_Collection_Button", "T_Stage_Collection_List_Upgrade_Button"}, true},
    {[] { return CheckOpen::IsContentOpen("Global_Partner") && PartnerCheckSystem::IsAnyPartnerPossibleTierUpgrade(); },
     {"T_Global_Partner", "T_Partner_Tier_Up_Button"}},
    {&IsPartnerGearToRaise, {"T_Global_Partner", "T_Partner_Gear_Wearer", "T_Partner_Gear", "T_Partner_Gear_Level"}},
    {&IsDue<NewIconObjectEnum::GlobalMenu_Ability_Tab_Artifact>,
     {"T_Global_Ability", "T_Ability_Tab_Artifact", "T_Ability_Inventory_Artifact_Upgrade"}},
    {&IsDue<NewIconObjectEnum::GlobalMenu_Ability_Tab_Rite>,
     {"T_Global_Ability", "T_Ability_Tab_Rite", "T_Ability_Rite_Any"}},
    {&IsDue<NewIconObjectEnum::GlobalMenu_Ability_Tab_Herb>,
     {"T_Global_Ability", "T_Ability_Tab_Herb", "T_Ability_Herb_Any"}},
    {&IsDue<NewIconObjectEnum::GlobalMenu_Ability_Tab_Mastery>,
     {"T_Global_Ability", "T_Ability_Tab_Mastery", "T_Ability_Mastery_Any"}},
    {&IsDue<NewIconObjectEnum::MonsterHuntTechTreeTab>,
     {"T_Main_Icon_Menu", "T_Main_Icon_Hunt", "T_Hunt_Tab_Tech"},
     true},
    {[] { return AreDragonsOpen() && !DragonInventoryRecordSystem::GetNextEgg().empty(); },
     {"T_Main_Icon_Menu", "T_Main_Icon_Dragon", "T_Dragon_Hatch"},
     true},
    {[] { return AreDragonsOpen() && DragonCheckSystem::IsPossibleMergeEvenOne(); },
     {"T_Main_Icon_Menu", "T_Main_Icon_Dragon", "T_Dragon_Merge"},
     true},
    {[] { return AreDragonsOpen() && DragonCheckSystem::IsNobodyFlying(); },
     {"T_Main_Icon_Menu", "T_Main_Icon_Dragon", "T_Dragon_Any", "T_Dragon_Feed"},
     true},
    {&IsGiftInBag, {"T_Global_Equipment", "T_Equipment_Tab_Bag", "T_Bag_Gift", "T_Bag_Use"}, true},
    {[] {
       return CheckOpen::IsContentOpen("Content_Monthly_Dungeon") && MonthlyDungeonCheckSystem::CanConsumePlayCost();
     },
     {"T_Main_Icon_Menu", "T_Main_Icon_Monthly_Dungeon", "T_Quilt_Patch"},
     true},
    {[] {
       return CheckOpen::IsContentOpen("Content_Monthly_Dungeon") &&
              MonthlyDungeonCheckSystem::HasAnyClaimableMilestone();
     },
     {"T_Main_Icon_Menu", "T_Main_Icon_Monthly_Dungeon", "T_Quilt_Rewards", "T_Quilt_Claim"},
     true},
    {[] { return GrowthWays::IsToEnchant(ItemTypeEnum::Weapon); },
     {"T_Global_Equipment", "T_Equipment_Tab_Gear", "T_Equipment_Enchant"}},
    {&IsGoldToSpend, {"T_Global_Ability", "T_Ability_Tab_Gold", "T_Ability_Gold_Any"}},
    {&IsGiftOfShopToTake, {"T_Global_Shop", "T_Shop"}, true},
    {&IsDue<NewIconObjectEnum::RankingDailyRewardButton>,
     {"T_Main_Icon_Menu", "T_Main_Icon_Ranking", "T_Ranking_Gift"},
     true},
    Outings::ClimbOf("Gold", Outings::Visits::ForKeys),
    Outings::SweepOf("Gold", Outings::Visits::ForKeys),
    {[] { return GachaLevelRewardSystem::IsLevelRewardRemainEvenOne(Gear); },
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Equipment", "T_Gacha_Equipment_Level_Reward",
      "T_Gacha_Level_Reward_Claim"}},
    {[] { return GachaLevelRewardSystem::IsLevelRewardRemainEvenOne(Skills); },
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Skill", "T_Gacha_Skill_Level_Reward", "T_Gacha_Level_Reward_Claim"}},
    {.IsPossible =
         [] {
           return AreArtifactsLeft() &&
                  ItemGachaCheckSystem::IsPossibleGachaPlay("Item_Gacha_Artifact", GachaCountEnum::Type2);
         },
     .Touches = {"T_Global_Ability", "T_Ability_Tab_Artifact", "T_Ability_Inventory_Artifact_Summon"},
     .TakesDiamonds = true},
    {.IsPossible = [] { return IsDrawPossible(Gear, GachaCountEnum::Type2); },
     .Touches = {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Equipment", "T_Gacha_Weapon_Many"},
     .TakesDiamonds = true},
    {.IsPossible = [] { return IsDrawPossible(Gear, GachaCountEnum::Type1); },
     .Touches = {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Equipment", "T_Gacha_Weapon_30"},
     .TakesDiamonds = true},
    {.IsPossible = [] { return IsDrawPossible(Skills, GachaCountEnum::Type2); },
     .Touches = {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Skill", "T_Gacha_Skill_Many"},
     .TakesDiamonds = true},
    {.IsPossible = [] { return IsDrawPossible(Skills, GachaCountEnum::Type1); },
     .Touches = {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Skill", "T_Gacha_Skill_30"},
     .TakesDiamonds = true},
};

// While gold is what's missing: what others do for the hero, what else can grow, and a game that pays by itself.
const std::vector<GrowthWay> Pastimes{
    {&IsErrandToDo, {"T_Global_Content", "T_Content_Mission_Quest", "T_Errand"}},
    {&IsSeaCalling, {"T_Global_Content", "T_Content_World_Exploration", "T_Sea", "T_Parties"}},
    {&IsStoreFull, {"T_Global_Content", "T_Content_Adventure", "T_Adventure"}},
    {&IsChosenPartnerFed, {"T_Global_Partner", "T_Partner_Fed", "T_Partner_Level_Up_Button"}},
    {&PartnerCheckSystem::IsAnyPartnerPossibleLevelUpgrade, {"T_Global_Partner", "T_Partner_Fed"}},
    {&IsCostumeToMake<ItemTypeEnum::Skin>,
     {"T_Global_Equipment", "T_Equipment_Tab_Skin_Costume", "T_Costume_Tab_Body", "T_Costume_Body_Any", "T_Costume_Way",
      "T_Costume_Make"}},
    {&IsCostumeToMake<ItemTypeEnum::WeaponSkin>,
     {"T_Global_Equipment", "T_Equipment_Tab_Skin_Costume", "T_Costume_Tab_Held", "T_Costume_Held_Any", "T_Costume_Way",
      "T_Costume_Make"}},
    {[] {
       return CheckOpen::IsContentOpen("Gacha_Tab_Partner") && ItemGachaSlotMachineSystem::IsSlotMachinePointEnough();
     },
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Partner", "T_Slot_Machine_Play"}},
    {&IsAnyDragonHungry, {"T_Main_Icon_Menu", "T_Main_Icon_Dragon", "T_Dragon_Any", "T_Dragon_Feed"}, true},
};

const std::vector<GrowthWay> Films{
    {&IsBlessingOff, {"T_Main_Icon_Buff", "T_Blessing_Any"}},
    {[] { return ItemGachaCheckSystem::Films(Gear).IsReady(); },
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Equipment", "T_Gacha_Equipment_Film"}},
    {[] { return ItemGachaCheckSystem::Films(Skills).IsReady(); },
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Skill", "T_Gacha_Skill_Film"}},
    {[] {
       return CheckOpen::IsContentOpen("Gacha_Tab_Partner") && PetSummonCheckSystem::Films(PartnerSummonKey).IsReady();
     },
     {"T_Global_Gacha", "T_Gacha_Inventory_Tab_Partner", "T_Pet_Summon_Film"}},
    {&IsTimeBoxFull, {"T_Main_Icon_Menu", "T_Main_Icon_Treasure_Box", "T_Treasure_Box_Film"}},
};

// The operators may have closed a place for a while, whatever there would be to do.
bool IsOpenAndPossible(const GrowthWay& way) {
  return way.IsPossible() && std::ranges::all_of(way.Touches, &GuideQuestCheckSystem::IsTouchOpen);
}

template <typename F>
const GrowthWay* Find(const std::vector<GrowthWay>& ways, const F& isWanted) {
  const auto found =
      std::ranges::find_if(ways, [&](const GrowthWay& way) { return isWanted(way) && IsOpenAndPossible(way); });
  return found == ways.end() ? nullptr : &*found;
}

const GrowthWay* Find(const std::vector<GrowthWay>& ways) {
  return Find(ways, [](const GrowthWay&) { return true; });
}

// The guide still shows one place after the other, and tells what each is for.
bool IsEachMinuteNew() {
  constexpr int stages = 91;
  return StageInfoSystem::GetLastPlayStage() < stages;
}

}  // namespace

const GrowthWay* GrowthWays::Next() {
  const bool isAtHome = PlayedMode().IsFarmed;
  return Find(Growths, [isAtHome](const GrowthWay& way) { return isAtHome || !way.IsAtHomeOnly; });
}

const GrowthWay* GrowthWays::NextWithoutDiamonds() {
  const GrowthWay* next = Next();
  return next && !next->TakesDiamonds ? next : nullptr;  // those that take some come last
}

const GrowthWay* GrowthWays::NextBeforeLeavingHome() {
  return Find(Growths, [](const GrowthWay& way) { return way.IsAtHomeOnly; });
}

const GrowthWay* GrowthWays::NextWhileClimbing() {
  constexpr int firstBosses = 3;  // are there to be seen
  if (StageInfoSystem::GetLastPlayStage() <= firstBosses) return nullptr;
  if (const GrowthWay* next = Next()) return next;
  if (IsEachMinuteNew()) return nullptr;
  return Find(Pastimes, [](const GrowthWay& way) { return !way.IsAtHomeOnly; });
}

const GrowthWay* GrowthWays::NextPastime() {
  if (!PlayedMode().IsFarmed) return nullptr;
  for (const std::vector<GrowthWay>* ways : {&Pastimes, &Outings::All(), &Films}) {
    if (const GrowthWay* next = Find(*ways)) return next;
  }
  return nullptr;
}

const GrowthWay* GrowthWays::NextOuting() {
  if (IsEachMinuteNew()) return nullptr;
  const GrowthWay* outing = Find(Outings::All());
  return outing ? outing : NextBeforeLeavingHome();
}

bool GrowthWays::IsToEnchant(ItemTypeEnum kind, int levels) {
  const std::string worn = EquipmentInventoryRecordSystem::GetEquipEquipmentItemKey(kind);
  return !worn.empty() && Upgrade::Check(EquipmentEnchant, worn, levels) == UpgradeState::Possible;
}

bool GrowthWays::IsPastFirstDailyQuest() {
  return GuideQuestCheckSystem::IsGuideQuestClearAndClaimed("G_0150");
}

}  // namespace Tovalen
