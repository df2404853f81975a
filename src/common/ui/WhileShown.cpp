#include "common/ui/WhileShown.h"

#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/InventoryRecords.h"
#include "engine/Action.h"
#include "engine/loop/Routine.h"
#include "engine/scene/Object.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

namespace {

constexpr double AmountSeconds = 0.3;
constexpr double UnwatchedSeconds = 1;

class ShownTimer : public Component {
 public:
  ShownTimer(double seconds, const Action& update) : seconds(seconds), update(update) {}

  void OnEnable() override {
    running.Stop();
    running = Run();
    running.TieTo(GetObject());  // the first call may have hidden it
  }
  void OnDisable() override { running.Stop(); }

 private:
  Routine Run() {
    while (true) {
      update();
      co_await RealSeconds(AreScreensWatched ? seconds : std::max(seconds, UnwatchedSeconds));
    }
  }

  const double seconds;
  const Action update;
  Routine running;
};

class ItemAmount : public Component {
 public:
  std::string ItemKey;

  void OnUpdate() {
    const ItemInventoryData* item = GetData::PlayerInventoryData().ItemInventoryDic.Find(ItemKey);
    GetObject().Get<Text>()->SetText(GetWord::ShortNumber(item ? static_cast<double>(item->Amount.Get()) : 0));
  }
};

}  // namespace

void UpdateWhileShown(Object& shown, double seconds, const Action& update) {
  shown.Add<ShownTimer>(seconds, update);
}

void ShowItemAmount(Text& text, std::string_view itemKey) {
  Object& object = text.GetObject();
  ItemAmount* amount = object.Get<ItemAmount>();
  if (!amount) {
    amount = &object.Add<ItemAmount>();
    UpdateWhileShown(object, AmountSeconds, {amount, &ItemAmount::OnUpdate});
  }
  amount->ItemKey = itemKey;
  amount->OnUpdate();
}

}  // namespace Tovalen
