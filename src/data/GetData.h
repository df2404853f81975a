// The short way to each saved record: GetData::PlayerInventoryData().ItemInventoryDic. Include the header of the record
// that you take. Ask again after a wait: a load gives the records other rows.
#pragma once

namespace Tovalen {

struct BuffPlayData;
struct CollectionPlayData;
struct ContentPlayData;
struct EventData;
struct HonorPlayData;
struct MagicWorkshopPlayData;
struct MainStagePlayData;
struct MonsterHuntPlayData;
struct PartnerFormationPlayData;
struct PartnerTranscendencePlayData;
struct PlayerData;
struct PlayerInventoryData;
struct PlayerPurchaseData;
struct PlayerTitleData;
struct PostPlayData;
struct QuestData;
struct SkillPlayData;
struct TreasureBoxPlayData;
struct UserInfoData;
struct UserRiteData;
struct WorldExplorationPlayData;

namespace GetData {

UserInfoData& UserInfo();
PlayerData& Player();
Tovalen::PlayerTitleData& PlayerTitleData();
MainStagePlayData& PlayerMainStageData();
ContentPlayData& PlayerContentData();
Tovalen::PlayerInventoryData& PlayerInventoryData();
EventData& PlayerEventData();
QuestData& PlayerQuestData();
CollectionPlayData& PlayerCollectionData();
BuffPlayData& PlayerBuffData();
TreasureBoxPlayData& PlayerTreasureBoxData();
SkillPlayData& PlayerSkillPlayData();
Tovalen::PlayerPurchaseData& PlayerPurchaseData();
PostPlayData& PlayerPostData();
Tovalen::HonorPlayData& HonorPlayData();
Tovalen::MonsterHuntPlayData& MonsterHuntPlayData();
UserRiteData& PlayerRiteData();
Tovalen::MagicWorkshopPlayData& MagicWorkshopPlayData();
Tovalen::WorldExplorationPlayData& WorldExplorationPlayData();
Tovalen::PartnerFormationPlayData& PartnerFormationPlayData();
Tovalen::PartnerTranscendencePlayData& PartnerTranscendencePlayData();

}  // namespace GetData

}  // namespace Tovalen
