#include "common/open/Lock.h"

#include "common/open/CheckOpen.h"
#include "common/open/OpenInfo.h"
#include "common/ui/Alert.h"
#include "common/ui/UIManager.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

// 0: open to all. Nothing: what has no row never opens.
std::optional<int> Lock::NeededClass() const {
  if (OpenKey.empty()) return Class;
  const OpenInfo* info = OpenInfoSystem::GetOpenInfo(OpenKey);
  return info ? std::optional(std::max<int>(info->Open_Class_Level_Condition, Class)) : std::nullopt;
}

Lock::Cause Lock::Find() const {
  if (!Reason.empty()) return Cause::Own;
  const std::optional<int> needed = NeededClass();
  if (!needed) return Cause::NotThere;
  if (Switch && !CheckOpen::IsFeatureEnabled(*Switch)) return Cause::Switch;  // whatever the class
  if (GetData::PlayerContentData().ClassChallengeLevel < *needed) return Cause::Class;
  return Screen.empty() || UIManager::Has(Screen) ? Cause::None : Cause::NotThere;
}

LiveText Lock::Why() const {
  switch (Find()) {
    case Cause::None:
      return {};
    case Cause::Own:
      return Reason;
    case Cause::Class:
      return GetWord::Key("Lang_Default_Class_Limit_N", {*NeededClass()});
    case Cause::Switch:
      return GetWord::Key("Lang_Menu_Feature_Is_Off");
    case Cause::NotThere:
      return GetWord::Key("Lang_Menu_On_Its_Way");
  }
  return {};
}

int Lock::MissingClass() const {
  return Find() == Cause::Class ? *NeededClass() : 0;
}

LiveText Lock::Sign() const {
  const int missing = MissingClass();
  return missing ? GetWord::Key("Lang_Default_Class_N", {missing}) : LiveText();
}

bool Lock::IsOpenOrTell() const {
  const LiveText why = Why();
  if (!why.empty()) Alert::FlowNotice::Text(why);
  return why.empty();
}

void ShowWhatOpensNext(std::span<const std::pair<Object*, Lock>> cards) {
  int next = std::numeric_limits<int>::max();
  for (const auto& [card, lock] : cards) {
    if (const int missing = lock.MissingClass()) next = std::min(next, missing);
  }
  for (const auto& [card, lock] : cards) {
    const bool isNext = lock.MissingClass() == next;
    card->Find("Get_Frame")->Get<Image>()->SetBox(isNext ? "card-next" : "card-frame");
    card->Find("Get_Sign")->Get<Image>()->SetBox(isNext ? "chip-gold" : "chip-ink");
  }
}

}  // namespace Tovalen
