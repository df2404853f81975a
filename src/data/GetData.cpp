/*
 * Turns each short call into a reference into the records that DataManager owns. Nothing is copied
 * or kept here, so a change through the reference changes the record itself.
 */
#include "data/GetData.h"

#include "data/DataManager.h"
#include "data/records/PlayerData.h"

namespace Tovalen {

UserInfoData& GetData::UserInfo() {
  return *DataManager::GetInstance().UserInfoUseData;
}
// All the functions below reach their part through this one; only UserInfo stands apart, with a
// record of its own. The pointer is set in the manager's constructor, so it needs no test for
// null.
PlayerData& GetData::Player() {
  return *DataManager::GetInstance().PlayerUseData;
}

// Here the return type is still looked up in Tovalen. Inside the namespace GetData the function of
// the same name hides it, hence the prefix in the header.
PlayerTitleData& GetData::PlayerTitleData() {
  return Player().PlayerTitleUseData;
}
MainStagePlayData& GetData::PlayerMainStageData() {
  return Player().MainStagePlayUseData;
}
ContentPlayData& GetData::PlayerContentData() {
  return Player().ContentPlayUseData;
}
PlayerInventoryData& GetData::PlayerInventoryData() {
  return Player().PlayerInventoryUseData;
}
EventData& GetData::PlayerEventData() {
  return Player().EventUseData;
}
QuestData& GetData::PlayerQuestData() {
  return Player().QuestUseData;
}
CollectionPlayData& GetData::PlayerCollectionData() {
  return Player().CollectionPlayUseData;
}
BuffPlayData& GetData::PlayerBuffData() {
  return Player().BuffPlayUseData;
}
TreasureBoxPlayData& GetData::PlayerTreasureBoxData() {
  return Player().TreasureBoxPlayUseData;
}
SkillPlayData& GetData::PlayerSkillPlayData() {
  return Player().SkillPlayUseData;
}
PlayerPurchaseData& GetData::PlayerPurchaseData() {
  return Player().PlayerPurchaseUseData;
}
PostPlayData& GetData::PlayerPostData() {
  return Player().PostPlayPlayUseData;
}
HonorPlayData& GetData::HonorPlayData() {
  return Player().HonorPlayUseData;
}
// Lies one level deeper than the others, inside the content record.
MonsterHuntPlayData& GetData::MonsterHuntPlayData() {
  return PlayerContentData().MonsterHuntPlayUseData;
}
UserRiteData& GetData::PlayerRiteData() {
  return Player().RiteData;
}
MagicWorkshopPlayData& GetData::MagicWorkshopPlayData() {
  return Player().MagicWorkshopPlayUseData;
}
WorldExplorationPlayData& GetData::WorldExplorationPlayData() {
  return Player().WorldExplorationPlayUseData;
}
PartnerFormationPlayData& GetData::PartnerFormationPlayData() {
  return Player().PartnerFormationPlayUseData;
}
PartnerTranscendencePlayData& GetData::PartnerTranscendencePlayData() {
  return Player().PartnerTranscendencePlayUseData;
}

}  // namespace Tovalen
