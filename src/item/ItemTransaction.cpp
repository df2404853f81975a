#include "item/ItemTransaction.h"

#include "common/CustomLog.h"
#include "common/ui/Alert.h"
#include "item/ItemInventory.h"
#include "item/ItemManager.h"
#include "item/Price.h"
#include "item/ui/Reveal.h"
#include "save/ClientSave.h"

namespace Tovalen {
namespace {

// Nobody pays for what can't be given. Tables are to blame then.
bool CanBeGiven(const ItemTransaction& transaction) {
  for (const ItemInventoryStruct& item : transaction.Gains) {
    if (ItemManager::GetInstance().KindSys.GetKind(item.ItemKey).Add) continue;
    ItemKindSystem::TellMissing("give", item.ItemKey);
    return false;
  }
  if (transaction.Price.empty() || !transaction.Gains.empty() || transaction.Change) return true;
  CustomLog::ErrorStop("[ItemTransaction] nothing for " + transaction.Price.begin()->ItemKey);
  return false;
}

}  // namespace

bool ItemTransaction::Run() const {
  if (!CanBeGiven(*this)) return false;
  std::optional<NeverOwned> before;
  if (Toast == GainToast::Reveal) before.emplace();
  if (!Price::CanPay(Price, NotEnoughKey) || !ItemUseInventorySystem::Pay(Price)) return false;
  ItemInventoryRecordSystem::OnAddItemToInventory(Gains);
  if (Change) Change();
  for (const QuestReport& report : Quests) QuestTracker::Set(report.Target, report.Amount, report.AddType);
  SaveLoadSaveRequestSystem::OnSetClientPlayerDataSaveRequest();
  if (IsDrawn) SaveLoadSaveRequestSystem::OnSetSaveAtOnce();
  if (Show) Show();
  if (Toast == GainToast::Lines) Alert::ItemGet::ToastList(Gains);
  if (Toast == GainToast::Popup) Alert::ItemGet::ToastPop(Gains);
  if (before) Alert::ItemGet::Reveal(Gains, *before);
  if (Log) Log();
  return true;
}

}  // namespace Tovalen
