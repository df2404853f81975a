// Mail and how far the postbox has been read.
#pragma once

#include "data/records/ItemRecords.h"

namespace Tovalen {

struct PostboxPostRowData {
  ObscuredInt No;
  std::string Titles;  // as it was when the letter came
  std::vector<std::string> TitleKeys;  // how the game says it in each language; none: a person wrote it
  std::string StartDateTime;  // as text; so is the next
  std::string EndDateTime;
  std::string Origin;
  std::vector<ItemInventoryData> ItemRewardList;
  std::string ShopKey;  // set when it brings something bought
  std::string ItemPackKey;
  std::string PostKey;
  FIELDS(PostboxPostRowData, No, Titles, TitleKeys, StartDateTime, EndDateTime, Origin, ItemRewardList, ShopKey,
         ItemPackKey, PostKey)
};

struct PostPlayData {
  ObscuredInt GroupPostboxLastNo;  // the last group mail received
  std::vector<std::string> PostAdClaimList;
  ObscuredInt PostUniqueNo;  // the last number given to mail made on the device
  FIELDS(PostPlayData, GroupPostboxLastNo, PostAdClaimList, PostUniqueNo)
};

}  // namespace Tovalen
