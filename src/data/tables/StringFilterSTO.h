// Words that nicknames and chat may not hold.
#pragma once

#include "data/tables/Keys.h"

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
