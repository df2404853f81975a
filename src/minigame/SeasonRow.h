// A table by event in which a season may have a row of its own; all others share the first one.
//
//   const EventMergeGardenSettingInfo* setting = RowOfSeason(table.EventMergeGardenSettingDic, EventEnum::Merge_Garden);
#pragma once

#include "engine/data/Dic.h"
#include "event/EventSchedule.h"

namespace Tovalen {

template <class Row>
const Row* RowOfSeason(const Dic<std::string, Row>& rows, EventEnum event) {  // none: the table is empty
  const Row* own = rows.Find(EventInfoSystem::GetPlayEventKeyOrNull(event));
  return own || rows.empty() ? own : &(*rows.begin()).Value;
}

}  // namespace Tovalen
