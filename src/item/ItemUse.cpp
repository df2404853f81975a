#include "item/ItemUse.h"

#include "common/GetChance.h"
#include "common/ui/Alert.h"
#include "data/tables/ItemSTO.h"
#include "engine/Number.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"
#include "item/ItemPack.h"
#include "item/ItemTransaction.h"
#include "server/EventLog.h"

namespace Tovalen {
namespace {

using Way = ItemUseSystem::Way;
using Content = ItemUseSystem::Content;

constexpr int64_t MostTimes = 999;

// All that the tables say of how an item is used.
struct Use {
  Way How = Way::None;
  int64_t Need = 1;
  std::vector<Content> Contents;
  std::vector<int> Weights;  // where one is drawn
};

template <class Row>
Use DrawOf(const std::vector<Row>& rows, const std::vector<int>& weights, int64_t need) {
  Use use{.How = Way::Draw, .Need = need, .Weights = weights};
  for (const Row& row : rows) use.Contents.push_back({"", {row.Result_Item_Key, row.Result_Item_Amount}});
  return use;
}

Use ChoiceOf(std::string_view group) {
  Use use{.How = Way::Choose};
  for (const auto& [key, reward] : ItemSTO::GetInstance().ItemChoiceBoxRewardInfoDic) {
    if (reward.Box_Group_Key != group) continue;
    use.Contents.push_back({key, {reward.Result_Item_Key, reward.Result_Item_Amount}});
  }
  return use;
}

Use BundleOf(std::string_view packKey) {
  Use use{.How = Way::All};
  for (const ItemInventoryData& item : ItemPackSystem::GetItemPackList(packKey)) {
    use.Contents.push_back({"", {item.ItemKey, item.Amount}});
  }
  return use;
}

Use UseOf(std::string_view itemKey) {
  const ItemSTO& table = ItemSTO::GetInstance();
  if (const auto* box = table.ItemRandomBoxInfoDic.Find(itemKey)) {
    return DrawOf(box->GachaDataList, box->DropRateList, 1);
  }
  if (const auto* box = table.ItemPieceBoxInfoDic.Find(itemKey)) {
    return DrawOf(box->GachaDataList, box->DropRateList, box->Need_Item_Amount);
  }
  if (const auto* box = table.ItemChoiceBoxInfoDic.Find(itemKey)) return ChoiceOf(box->Box_Group_Key);
  if (const auto* bundle = table.ItemBundleInfoDic.Find(itemKey)) return BundleOf(bundle->Item_Pack_Key);
  if (const auto* piece = table.ItemPieceInfoDic.Find(itemKey)) {
    return {.How = Way::Join,
            .Need = piece->Need_Item_Amount,
            .Contents = {{"", {piece->Result_Item_Key, piece->Result_Amount}}}};
  }
  return {};
}

ItemAmounts GainsOf(const Use& use, int64_t times, std::string_view chosenKey) {
  ItemAmounts gains;
  const auto add = [&gains](const Content& content, int64_t count) {
    gains.Add(content.Item.ItemKey, SaturatingMultiply(content.Item.Amount, count));
  };
  if (use.How == Way::Draw && !use.Contents.empty()) {
    for (int64_t i = 0; i < times; ++i) {
      add(use.Contents.at(static_cast<size_t>(GetChance::WeightRandomIndex(use.Weights))), 1);
    }
  } else {
    for (const Content& content : use.Contents) {
      if (use.How != Way::Choose || content.RewardKey == chosenKey) add(content, times);
    }
  }
  return gains;
}

void LogUse(std::string_view itemKey, Way way, const ItemAmounts& gains) {
  const ItemInventoryStruct& first = *gains.begin();
  switch (way) {
    case Way::Draw:
      if (ItemSTO::GetInstance().ItemPieceBoxInfoDic.Contains(itemKey)) {
        return ServerEventLogSystem::OnUsePieceBoxItemResultLog(gains);
      }
      return ServerEventLogSystem::OnUseRandomBoxItemResultLog(gains);
    case Way::Choose:
      return ServerEventLogSystem::OnUseChoiceBoxItemResultLog(first.ItemKey, first.Amount);
    case Way::All:
      return ServerEventLogSystem::OnUseBundleItemResultLog(gains);
    case Way::Join:
      return ServerEventLogSystem::OnUsePieceItemResultLog(first.ItemKey, first.Amount);
    case Way::None:
      return;
  }
}

}  // namespace

Way ItemUseSystem::GetWay(std::string_view itemKey) {
  return UseOf(itemKey).How;
}

std::vector<Content> ItemUseSystem::GetContents(std::string_view itemKey) {
  return UseOf(itemKey).Contents;
}

int64_t ItemUseSystem::GetNeedAmount(std::string_view itemKey) {
  return UseOf(itemKey).Need;
}

int64_t ItemUseSystem::GetMostTimes(std::string_view itemKey) {
  const Use use = UseOf(itemKey);
  if (use.How == Way::None || use.Need < 1) return 0;
  const int64_t times = ItemInventoryRecordSystem::GetItemAmount(itemKey) / use.Need;
  return use.How == Way::All ? times : std::min(times, MostTimes);
}

bool ItemUseSystem::IsRoomForContents(std::string_view itemKey) {
  const Use use = UseOf(itemKey);
  if (use.How != Way::Draw) return true;
  for (const Content& content : use.Contents) {
    const ItemKind& kind = ItemManager::GetInstance().KindSys.GetKind(content.Item.ItemKey);
    const std::string_view fullKey = kind.GetFullKey ? kind.GetFullKey() : std::string_view();
    if (fullKey.empty()) continue;
    Alert::FlowNotice::Key(fullKey);
    return false;
  }
  return true;
}

bool ItemUseSystem::IsPossibleUseEvenOne() {
  return std::ranges::any_of(ItemInventoryRecordSystem::GetConsumeItemFromInventory(),
                             [](const ItemInventoryStruct& item) { return GetMostTimes(item.ItemKey) > 0; });
}

bool ItemUseSystem::OnUse(std::string_view itemKey, int64_t times, std::string_view chosenRewardKey) {
  const Use use = UseOf(itemKey);
  times = std::min(times, GetMostTimes(itemKey));
  if (times < 1 || !IsRoomForContents(itemKey)) return false;
  const ItemAmounts gains = GainsOf(use, times, chosenRewardKey);
  if (gains.empty()) {
    if (use.How == Way::Choose) Alert::FlowNotice::Key("Lang_Item_Use_Info_Popup_UI_Notice_Need_Select");
    return false;
  }
  return ItemTransaction{.Price = {itemKey, times * use.Need},
                         .Gains = gains,
                         .Toast = use.How == Way::Draw ? GainToast::Reveal : GainToast::Popup,
                         .IsDrawn = use.How == Way::Draw,
                         .Log = [&] { LogUse(itemKey, use.How, gains); }}
      .Run();
}

}  // namespace Tovalen
