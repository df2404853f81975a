// What players do, for the operators to read. Nobody waits for a record, and what doesn't reach the servers is lost.
#pragma once

#include "engine/data/JsonValue.h"
#include "engine/data/NamedEnum.h"
#include "item/ItemAmounts.h"
#include "item/ItemPack.h"
#include "server/BatchEventLogger.h"
#include "server/ServerManager.h"

namespace Tovalen {

enum class BuildMarketEnum : int32_t;
struct PostboxPostRowData;

NAMED_ENUM(PlayfabPlayerEventEnum, Postbox_Item_Claim, Character_Enhancement, Item_Management, Content_Play,
           Gacha_Claim, Inventory_Event, Item_Get_Class_6, Item_Get_Class_7, Reward_Claim, System_Event, Server_Save,
           Server_Connect, New_Date_Change, Security_Event, Device_Change_Over, Purchase, Coupon_Use, Client_Error_Log,
           Developer)

// Any list of items with their amounts: "A,5/B,120/".
struct EventItems {
  EventItems(const auto& items) : Text(ItemDataConverterSystem::GetItemListToStr(items)) {}
  std::string Text;
};

// How each kind of value is written into a record. A JsonValue stays what it is; all others become texts.
namespace EventValue {
JsonValue Of(std::string_view text);
JsonValue Of(int64_t number);
JsonValue Of(double number);  // with up to four decimals
JsonValue Of(bool isSet);  // "True", "False"
JsonValue Of(const std::vector<std::string>& texts);  // "A,B"
JsonValue Of(const std::vector<int>& numbers);
inline JsonValue Of(const EventItems& items) {
  return items.Text;
}
JsonValue Of(const PostboxPostRowData& post);
inline JsonValue Of(JsonValue value) {
  return value;
}
}  // namespace EventValue

// One kind of record, called like a function. Each of its fields takes the next argument; one such as "Play=New" always
// says the same.
template <class Call>
class EventRecord;

template <class... Arguments>
class EventRecord<void(Arguments...)> {
 public:
  template <class... Fields>
  consteval EventRecord(PlayfabPlayerEventEnum event, std::string_view subType, Fields... names)
      : event(event), subType(subType), fieldCount(sizeof...(Fields)), fields{names...} {
    const auto isFixed = [](std::string_view field) { return field.find('=') != std::string_view::npos; };
    if (fieldCount - std::ranges::count_if(fields, isFixed) != sizeof...(Arguments)) throw "a field for each argument";
  }

  void operator()(Arguments... arguments) const;

  // For what comes often: within minutes, and as one with others of its event.
  void Later(Arguments... arguments) const;

 private:
  static constexpr size_t MostFields = 6;

  PlayfabPlayerEventEnum event;
  std::string_view subType;
  size_t fieldCount;
  std::array<std::string_view, MostFields> fields;
};

#define RECORD(Name, Arguments, ...) static constexpr EventRecord<void Arguments> Name{__VA_ARGS__};

// A feature that has something to tell adds a line and calls it: ServerEventLogSystem::OnLevelUpLog().
class ServerEventLogSystem {
  using enum PlayfabPlayerEventEnum;
  using Text = std::string_view;
  using Long = int64_t;
  using Texts = const std::vector<std::string>&;
  using Items = const EventItems&;

 public:
  ServerEventLogSystem();
  ~ServerEventLogSystem();

  static void Write(PlayfabPlayerEventEnum event, const JsonValue& body);
  static JsonValue MakeBody(Text subType, std::span<const std::string_view> fields,
                            std::initializer_list<JsonValue> values);

  const std::unique_ptr<BatchEventLogger> Batches;  // see EventRecord::Later

  // --- Battle and contents ---
  RECORD(OnAdventureQuickPlay, (), Content_Play, "Adventure_Quick_Play")
  RECORD(OnCampaignDungeonPlayLog, (Text campaignKey), Content_Play, "CampaignDungeon", "CampaignKey")
  RECORD(OnCampaignTowerPlayLog, (Text campaignKey), Content_Play, "CampaignTower", "CampaignKey")
  RECORD(OnCampaignDungeonRewardGetLog, (Text campaignKey, Long itemCount), Content_Play, "CampaignDungeonReward",
         "CampaignKey", "Count")
  RECORD(OnNpcQuestClear, (Text questKey), Content_Play, "NpcQuestClear", "QuestKey")
  RECORD(OnContentMissionQuestPlayLog, (Long slotNumber, Texts partners), Content_Play, "Content", "SlotNumber",
         "SelectedPartnerList")
  RECORD(OnMissionQuestClaimLog, (Long slotNumber), Content_Play, "Content", "SlotNumber")
  RECORD(OnContentHotTimeStartLog, (), Content_Play, "Hot_Time")
  RECORD(OnContentHotTimeEndLog, (), Content_Play, "Hot_Time")
  RECORD(OnSpinPlayLog, (JsonValue selectIndex), Content_Play, "Spin", "GetStartAngle")
  RECORD(OnSpinRouletteBonusClaimLog, (Texts keys, Items rewards), Content_Play, "Spin", "RewardId=SpinRouletteBonus",
         "Keys", "RewardList")
  RECORD(OnBoardRouletteResetLog, (), Content_Play, "Spin")
  RECORD(OnDiceMarbleStartPassLog, (Long startPassCount), Content_Play, "Content", "StartPassCount")
  RECORD(OnClassReplayLog, (Text classKey, double remainSeconds), Content_Play, "Content", "ContentId=ClassChallenge",
         "ClassKey", "Play=Replay", "RemainTime")
  RECORD(OnClassUpLog, (Text classKey, double remainSeconds), Content_Play, "Content", "ContentId=ClassChallenge",
         "ClassKey", "Play=New", "RemainTime")
  RECORD(OnExchangeEventLog, (Text exchangeKey, Text categoryKey), Content_Play, "Exchange", "ExchangeInfoKey",
         "CategoryKey")
  RECORD(OnGeneralBossClaim, (Long startStep, Long endStep, Items items), Content_Play, "Content",
         "ContentId=GeneralBoss", "StartStep", "EndStep", "ItemList")
  RECORD(OnContentPlayLog, (Text name, Long count, Long season), Content_Play, "Content", "ContentName", "Count",
         "Season")
  RECORD(OnStageKillCountAverageLog, (Long stage, Long averageCount), Content_Play, "Stage", "CurrentStage",
         "CurrentAverageCount")
  RECORD(OnStageTierBugLog, (Long currentTier, Long fixTier), Content_Play, "Stage", "CurrentTier", "FixTier")

  // --- Growth ---
  RECORD(OnLevelUpLog, (), Content_Play, "Level")
  RECORD(OnSkillLevelUpLog, (Text skillKey, Long skillLevel), Content_Play, "Level", "SkillKey", "Level")
  RECORD(OnClass6GetItemLog, (Text itemKey), Content_Play, "Item_Class_High", "ItemKey")
  RECORD(OnClass7GetItemLog, (Text itemKey), Content_Play, "Item_Class_High", "ItemKey")
  RECORD(OnPartnerEnhanceMaxLog, (), Content_Play, "Partner_Max")
  static void OnSendPartnerStarMilestoneLogs(Texts partnerStars);  // what came together while the screen was open
  static void OnSendRiteUpgradeLogs(Texts slots);
  RECORD(OnEquipmentEnchantLog, (Text equipmentKey, Long before, Long after), Content_Play, "Equipment", "EquipmentKey",
         "BeforeGrade", "AfterGrade")
  RECORD(OnEquipmentMergeLog, (Text equipmentKey, Long mergeCount), Content_Play, "Equipment", "EquipmentKey",
         "MergeCount")
  RECORD(OnEquipmentGrade7OverNewLog, (Text equipmentKey, Long grade), Content_Play, "Equipment", "RewardId=Equipment",
         "ItemKey", "ItemGrade")
  RECORD(OnCollectionLevelMaxLog, (Text collectionKey, Long maxLevel), Content_Play, "Collection", "CollectionKey",
         "MaxLevel")
  RECORD(OnPetGetLog, (Text petKey, Text getType), Content_Play, "Collection", "PetKey", "GetType")
  // Of dragons, which the reports call fairies: their levels, the milestones among them, and copies that merge.
  RECORD(OnFairyLevelUpLog, (Text fairyKey, Long before, Long after), Content_Play, "Fairy", "FairyKey", "BeforeLevel",
         "AfterLevel")
  RECORD(OnFairyEnchantLog, (Text fairyKey, Long before, Long after), Content_Play, "Fairy", "FairyKey", "BeforeGrade",
         "AfterGrade")
  RECORD(OnFairyPromoteLog, (Text fairyKey, Long before, Long after), Content_Play, "Fairy", "FairyKey", "BeforeRank",
         "AfterRank")
  RECORD(OnFairyDismantleLog, (Text fairyKey, Long grade, Long count), Content_Play, "Fairy", "FairyKey", "Grade",
         "DismantleCount")

  // --- Draws, boxes and the inventory ---
  RECORD(OnGachaSlotMachineChargeLog, (Long point), Content_Play, "Gacha_Slot_Machine_Charge", "ChargeCheckLog")
  RECORD(OnEquipmentFreeChargeLog, (Long point), Content_Play, "Equipment", "ContentId=EquipmentFreeGacha",
         "ChargePoint")
  static void OnPetSummonGachaLog(Text summonKey, int count, const ItemAmounts& drawn, bool isAdGacha,
                                  bool isUseTicket);
  RECORD(OnUseBundleItemResultLog, (Items items), Gacha_Claim, "Bundle_Use", "ItemList")
  RECORD(OnUseRandomBoxItemResultLog, (Items items), Gacha_Claim, "Random_Box", "ItemList")
  RECORD(OnUseChoiceBoxItemResultLog, (Text itemKey, Long amount), Gacha_Claim, "Choice_Box", "ItemKey", "ItemAmount")
  RECORD(OnUsePieceBoxItemResultLog, (Items items), Gacha_Claim, "Piece_Box", "ItemList")
  RECORD(OnUsePieceItemResultLog, (Text itemKey, Long amount), Gacha_Claim, "Piece_Box", "ItemKey", "ItemAmount")
  RECORD(OnGachaClaimLog, (Text gachaType, Text itemKey, Long grade), Gacha_Claim, "Gacha_Claim", "GachaType",
         "ItemKey", "ItemGrade")
  RECORD(OnPartnerPieceMergeLog, (Text partnerKey, Long mergeCount), Gacha_Claim, "Piece_Merge", "PartnerKey",
         "MergeCount")
  RECORD(OnInventoryAddOverflow, (Text itemKey, Long amount), Inventory_Event, "Overflow_Add", "itemKey", "itemAmount")

  // --- Rewards ---
  RECORD(OnAttendancePassLog, (Text attendanceKey, Long day), Reward_Claim, "Attendance", "AttendanceKey", "Day")
  RECORD(OnAttendanceLoginDayLog, (Items items), Reward_Claim, "Attendance", "ItemList")
  RECORD(OnAttendanceHolidayAllClaimLog, (Text eventKey, const std::vector<int>& days, Items items), Reward_Claim,
         "Attendance", "EventKey", "ClaimableDayList", "ItemList")
  RECORD(OnHotTimeGiftClaim, (Text hotTimeKey), Reward_Claim, "Hot_Time", "HotTimeKey")
  RECORD(OnEventNoviceClaim, (Text eventKey), Reward_Claim, "Event_Novice", "EventKey")
  RECORD(OnSevenDayQuestClaim, (Text questKey), Reward_Claim, "Quest_Seven_Day", "QuestKey")
  RECORD(OnPetSummonBonusLog, (Items items), Reward_Claim, "Bonus", "ItemList")
  RECORD(OnMileageUseLog, (Text exchangeList, Text rewardList), Reward_Claim, "Reward_Claim", "RewardId=MileageUse",
         "ExchangeList", "ItemList")
  RECORD(OnIdleRewardGetLog, (Long totalMinutes), Reward_Claim, "Idle_Reward", "TotalMinutes")
  RECORD(OnMonthlyFirstClaim, (Text shopKey), Reward_Claim, "Monthly", "MonthlyKey")
  RECORD(OnMonthlyClaim, (Text monthlyKey, Long remaining, Long claimed), Reward_Claim, "Monthly", "MonthlyKey",
         "RemainCount", "ClaimCount")
  RECORD(OnShopAdClaim, (Text shopKey), Reward_Claim, "Ad_Reward", "AdShopKey")
  RECORD(OnGeneralBossMonthlyRewardClaim, (Long stepLevel, Items items), Reward_Claim, "General_Boss_Monthly_Reward",
         "SnapshotStepLevel", "ItemList")
  RECORD(OnHonorRewardClaim, (Text honorKey), Reward_Claim, "Honor_Reward", "HonorKey")
  RECORD(OnVipDailyRewardClaimLog, (Long vipLevel, Items items), Reward_Claim, "Buff_Vip_Daily_Reward", "VipLevel",
         "ItemList")
  RECORD(OnMaturingPotDailyRewardClaimLog, (Text eventKey, Items items), Reward_Claim, "Maturing_Pot_Daily_Reward",
         "EventKey", "ItemList")
  RECORD(OnAdQuestClaimLog, (Text questKey), Reward_Claim, "Ad_Reward", "QuestKey")
  RECORD(OnAdQuestBatchClaimLog, (JsonValue claimCount), Reward_Claim, "Ad_Reward", "ClaimCount")

  // --- Mail ---
  RECORD(OnServerPostSendLog, (Long postNo, Text postType), Postbox_Item_Claim, "Online", "PostNo", "PostType")
  // With all that the items are.
  static void OnServerPostClaimLog(int postNo, const std::vector<ItemInventoryData>& claimed);
  RECORD(OnPostBoxGetItemLog, (Long postNo), Postbox_Item_Claim, "Online", "PostNo")
  RECORD(OnSendGroupPostboxLog, (Text title, Items items), Postbox_Item_Claim, "Group", "Title", "ItemInventoryList")
  RECORD(OnSendPrivatePost, (Text title), Postbox_Item_Claim, "Send", "Title")
  RECORD(OnLocalPostBoxGetPrivatePostLog, (Text title), Postbox_Item_Claim, "Private", "PrivatePostTitle")
  RECORD(OnLocalShopItemSendLog, (Long postNo), Postbox_Item_Claim, "Shop", "PostNo")
  RECORD(OnLocalPostBoxGetShopItemLog, (const PostboxPostRowData& post), Postbox_Item_Claim, "Shop", "PostData")
  RECORD(OnLocalPackItemSendLog, (Long postNo), Postbox_Item_Claim, "Pack", "PostNo")
  RECORD(OnLocalPostBoxGetPackItemLog, (JsonValue postNo, const PostboxPostRowData& post), Postbox_Item_Claim, "Pack",
         "PostNo", "PostData")
  RECORD(OnAdPostSendLog, (Text postKey), Postbox_Item_Claim, "Ad", "PostKey")
  RECORD(OnAdPostClaim, (Text postKey), Postbox_Item_Claim, "Ad", "PostKey")
  RECORD(OnSendAdRemoveDailyPost, (Text packKey), Postbox_Item_Claim, "Ad", "PackKey")
  RECORD(OnAdRemoveDailyClaimLog, (Text packKey), Postbox_Item_Claim, "Ad", "PackKey")

  // --- Purchases and coupons ---
  static inline std::string_view (*PayerTier)() = []() -> std::string_view { return "Unknown"; };  // the shop tells it
  static void OnPurchaseLog(BuildMarketEnum market, Text productId);  // sent once the player is signed in
  RECORD(OnUseCouponSingle, (Text code), Coupon_Use, "Single", "CouponCode")
  RECORD(OnUseCouponPlayfab, (Text itemId), Coupon_Use, "Playfab", "ItemId")

  // --- The account and the game itself ---
  static void OnAuthFlowLog(Text step, Text detail);  // nothing can be sent before the player is signed in
  RECORD(OnServerSaveLog, (Text saveType), System_Event, "Server_Save", "LogName")
  RECORD(OnNewDayLog, (Long prevDay, Long newDay), System_Event, "Date_Change", "PrevDay", "NewDay")
  RECORD(OnNickNameChangePaidLog, (Text oldName, Text newName), System_Event, "Nickname_Change", "OldNickname",
         "NewNickname")
  RECORD(OnNickNameChangeFreeLog, (Text oldName, Text newName), System_Event, "Nickname_Change", "OldNickname",
         "NewNickname")
  static void OnCheckFaultNicknameAndLog();  // names with spaces, which none should have
  RECORD(OnChatBan, (Text banId), System_Event, "Chat_Ban", "BanId")
  RECORD(OnAccountDeleteLog, (Text firebaseUid, Text providerIds, Text email, Text displayName, Text playFabId),
         System_Event, "Account_Delete", "FirebaseUid", "ProviderIds", "Email", "DisplayName", "PlayFabId")
  RECORD(OnDeviceChangeOverLog, (JsonValue changesToday), System_Event, "Device_Change_Over", "Count")
  RECORD(OnDeviceChangeLog, (Long clientVersion, Long serverVersion, bool isServerUsed, Text deviceId), Security_Event,
         "Device_Change", "ClientVersion", "ServerVersion", "ServerLoad", "DeviceID")

  RECORD(OnDeveloperLog, (Text logType, Text message), Developer, "Developer", "LogType", "Message")
  void OnErrorLog(std::string_view message);  // each text once in some minutes: some come with every frame

 private:
  std::map<std::string, double, std::less<>> errorsSentAt;  // in real time
};

#undef RECORD

template <class... Arguments>
void EventRecord<void(Arguments...)>::operator()(Arguments... arguments) const {
  ServerEventLogSystem::Write(
      event, ServerEventLogSystem::MakeBody(subType, {fields.data(), fieldCount}, {EventValue::Of(arguments)...}));
}

template <class... Arguments>
void EventRecord<void(Arguments...)>::Later(Arguments... arguments) const {
  ServerManager::GetInstance().EventLogSys->Batches->AddEvent(
      event, ServerEventLogSystem::MakeBody(subType, {fields.data(), fieldCount}, {EventValue::Of(arguments)...}));
}

}  // namespace Tovalen
