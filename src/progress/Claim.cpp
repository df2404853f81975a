#include "progress/Claim.h"

#include "common/ui/Alert.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "item/ui/ItemToasts.h"

namespace Tovalen {

bool Claim::IsPossible(const ClaimTrack& track, std::string_view key) {
  return !track.IsOver(key) && track.GetCount(key) >= track.GetGoal(key);
}

bool Claim::IsPossibleEvenOne(const ClaimTrack& track) {
  return std::ranges::any_of(track.GetKeys(), [&](const std::string& key) { return IsPossible(track, key); });
}

bool Claim::Run(const ClaimTrack& track, std::string_view key) {
  ItemAmounts paid;
  if (!Pay(track, key, paid)) return false;
  Alert::ItemGet::ToastList(paid);
  return true;
}

bool Claim::RunAll(const ClaimTrack& track) {
  ItemAmounts paid;
  bool isAnyPaid = false;
  for (const std::string& key : track.GetKeys()) {
    while (Pay(track, key, paid)) isAnyPaid = true;
  }
  if (isAnyPaid) {
    Alert::ItemGet::ToastList(paid);
  } else {
    Alert::FlowNotice::Key("Lang_Quest_Already_All_Claimed");
  }
  return isAnyPaid;
}

bool Claim::Pay(const ClaimTrack& track, std::string_view key, ItemAmounts& paid) {
  if (!IsPossible(track, key)) return false;
  const ItemAmounts reward = ItemPackSystem::GetItemPackList(track.GetPack(key));
  std::vector<ItemTransaction::QuestReport> quests;
  if (track.Quest != QuestConditionTargetEnum::None) quests.push_back({track.Quest, 1});
  const bool isPaid =
      ItemTransaction{.Gains = reward, .Toast = GainToast::None, .Change = [&] { track.Mark(key); }, .Quests = quests}
          .Run();
  if (!isPaid) return false;
  for (const ItemInventoryStruct& item : reward) paid.Add(item.ItemKey, item.Amount);
  return true;
}

}  // namespace Tovalen
