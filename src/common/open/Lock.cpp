#include "common/open/Lock.h"

#include "common/open/CheckOpen.h"
#include "common/open/OpenInfo.h"
#include "common/ui/Alert.h"
#include "common/ui/UIManager.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"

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
  if (GetData::PlayerContentData().ClassChallengeLevel < *needed) return Cause::Class;
  if (Switch && !CheckOpen::IsFeatureEnabled(*Switch)) return Cause::Switch;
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

LiveText Lock::Sign() const {
  return Find() == Cause::Class ? GetWord::Key("Lang_Default_Class_N", {*NeededClass()}) : LiveText();
}

bool Lock::IsOpenOrTell() const {
  const LiveText why = Why();
  if (!why.empty()) Alert::FlowNotice::Text(why);
  return why.empty();
}

}  // namespace Tovalen
