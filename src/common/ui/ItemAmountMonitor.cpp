#include "common/ui/ItemAmountMonitor.h"

#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/InventoryRecords.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

namespace {

Routine Monitor(std::string itemKey, double waitSeconds, Ref<Text> text) {
  while (text) {
    const ItemInventoryData* item = GetData::PlayerInventoryData().ItemInventoryDic.Find(itemKey);
    text->SetText(GetWord::ShortNumber(item ? static_cast<double>(item->Amount.Get()) : 0));
    co_await RealSeconds(waitSeconds);
  }
}

}  // namespace

void UIRealtimeItemAmountMonitorSystem::OnItemMonitorStart(ItemAmountMonitorEnum monitor, std::string_view itemKey,
                                                           double waitSeconds, Text& text) {
  Routine& routine = running[{monitor, std::string(itemKey)}];
  routine.Stop();
  routine = Monitor(std::string(itemKey), waitSeconds, text);
}

void UIRealtimeItemAmountMonitorSystem::OnItemMonitorStop(ItemAmountMonitorEnum monitor) {
  for (auto& [key, routine] : running) {
    if (key.first == monitor) routine.Stop();
  }
}

}  // namespace Tovalen
