// The saved game, made of all other records.
#pragma once

#include "data/records/ContentRecords.h"
#include "data/records/EventRecords.h"
#include "data/records/GrowthRecords.h"
#include "data/records/InventoryRecords.h"
#include "data/records/PartnerRecords.h"
#include "data/records/QuestRecords.h"
#include "data/records/SkillRecords.h"
#include "data/records/StageRecords.h"
#include "data/records/TitleRecords.h"
#include "data/records/TreasureBoxRecords.h"

namespace Tovalen {

// Something that the servers gave and that came in, so that it never comes in twice. See server/Grants.h.
struct GrantRecordData {
  std::string Id;
  bool IsConfirmed = false;  // the servers know it, and won't give it again
  FIELDS(GrantRecordData, Id, IsConfirmed)
};

// What was reached above a maximum that the tables have lowered since. It counts again as soon as they allow it.
struct AboveMaximumData {
  ObscuredInt Level;
  ObscuredInt StageLevel;
  ObscuredInt ClassLevel;
  ObscuredInt TowerFloor;
  FIELDS(AboveMaximumData, Level, StageLevel, ClassLevel, TowerFloor)
};

// The player's progress on one server: all that is saved, on the device and on the servers. It pulls in every record;
// code that needs one of them includes its header and takes it from GetData.
struct PlayerData {
  static constexpr int NewestFormat = 0;

  int Format = NewestFormat;  // save/SaveFormat.cpp lifts older ones
  AboveMaximumData AboveMaximum;
  BuffPlayData BuffPlayUseData;
  CollectionPlayData CollectionPlayUseData;
  ContentPlayData ContentPlayUseData;
  EventData EventUseData;
  std::vector<GrantRecordData> GrantRecordList;
  std::string LastBackupDate;  // yyyy-MM-dd
  ObscuredInt LastBackupSlot = 1;
  MainStagePlayData MainStagePlayUseData;
  ObscuredInt PlayDays;
  PlayerInventoryData PlayerInventoryUseData;
  PlayerPurchaseData PlayerPurchaseUseData;
  PlayerTitleData PlayerTitleUseData;
  std::string PlayfabId;
  PostPlayData PostPlayPlayUseData;
  QuestData QuestUseData;
  DateTime ServerVersionLastDateTime;  // when it was last sent to the servers
  std::string ServerVersionDeviceId;  // and by which device
  SkillPlayData SkillPlayUseData;
  ObscuredInt TodayDateInt = 20000101;
  TreasureBoxPlayData TreasureBoxPlayUseData;
  HonorPlayData HonorPlayUseData;
  UserRiteData RiteData;
  MagicWorkshopPlayData MagicWorkshopPlayUseData;
  WorldExplorationPlayData WorldExplorationPlayUseData;
  PartnerFormationPlayData PartnerFormationPlayUseData;
  PartnerTranscendencePlayData PartnerTranscendencePlayUseData;
  ObscuredInt Version;  // counts the saves
  FIELDS(PlayerData, Format, AboveMaximum, BuffPlayUseData, CollectionPlayUseData, ContentPlayUseData, EventUseData,
         GrantRecordList, LastBackupDate, LastBackupSlot, MainStagePlayUseData, PlayDays, PlayerInventoryUseData,
         PlayerPurchaseUseData, PlayerTitleUseData, PlayfabId, PostPlayPlayUseData, QuestUseData,
         ServerVersionLastDateTime, ServerVersionDeviceId, SkillPlayUseData, TodayDateInt, TreasureBoxPlayUseData,
         HonorPlayUseData, RiteData, MagicWorkshopPlayUseData, WorldExplorationPlayUseData, PartnerFormationPlayUseData,
         PartnerTranscendencePlayUseData, Version)
};

// Compiled once, in PlayerData.cpp: it takes seconds.
extern template std::string ToJson(const PlayerData&);
extern template std::string ToShortJson(const PlayerData&);
extern template JsonResult FromJson(std::string_view, PlayerData&);
extern template bool Equal(const PlayerData&, const PlayerData&);

}  // namespace Tovalen
