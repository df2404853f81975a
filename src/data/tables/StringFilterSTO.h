// Words that nicknames and chat may not hold.
#pragma once

#include "engine/data/Record.h"

namespace Tovalen {

struct FilterRowData {
  std::string Filter;
  FIELDS(FilterRowData, Filter)
};

struct StringFilterSTO {
  static const StringFilterSTO& GetInstance();

  std::vector<FilterRowData> FilterList;
  FIELDS(StringFilterSTO, FilterList)
};

}  // namespace Tovalen
