#include "common/open/Lock.h"

#include "common/open/CheckOpen.h"
#include "common/ui/Alert.h"
#include "common/ui/UIManager.h"
#include "common/words/GetWord.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/tables/OpenSTO.h"

namespace Tovalen {

// 0: open to all. Nothing: what has no row never opens.
std::optional<int> Lock::NeededClass() const {
  if (OpenKey.empty()) return Class;
  const OpenInfo* info = OpenSTO::GetInstance().InfoDic.Find(OpenKey);
  return info ? std::optional(std::max<int>(info->Open_Class_Level_Condition, Class)) : std::nullopt;
}

Lock::Reason Lock::Find() const {
  const std::optional<int> needed = NeededClass();
  if (!needed) return Reason::NotThere;
  if (GetData::PlayerContentData().ClassChallengeLevel < *needed) return Reason::Class;
  if (Switch && !CheckOpen::IsFeatureEnabled(*Switch)) return Reason::Switch;
  return Screen.empty() || UIManager::GetInstance().Find(Screen) ? Reason::None : Reason::NotThere;
}

LiveText Lock::Why() const {
  switch (Find()) {
    case Reason::None:
      return {};
    case Reason::Class:
      return GetWord::Key("Lang_Default_Class_Limit_N", {*NeededClass()});
    case Reason::Switch:
      return GetWord::Key("Lang_Menu_Feature_Is_Off");
    case Reason::NotThere:
      return GetWord::Key("Lang_Menu_On_Its_Way");
  }
  return {};
}

LiveText Lock::Sign() const {
  return Find() == Reason::Class ? GetWord::Key("Lang_Default_Class_N", {*NeededClass()}) : LiveText();
}

bool Lock::IsOpenOrTell() const {
  const LiveText why = Why();
  if (!why.empty()) Alert::FlowNotice::Text(why);
  return why.empty();
}

}  // namespace Tovalen
