// Words that nicknames and chat may not hold.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

struct FilterRowData {
  std::string Filter;
  bool Is_Only_For_Names = false;  // nobody may pass for the staff, but everybody may speak of them
  FIELDS(FilterRowData, Filter, Is_Only_For_Names)
  MAY_BE_BLANK(Is_Only_For_Names)
};

struct StringFilterSTO {
  static const StringFilterSTO& GetInstance();

  std::vector<FilterRowData> FilterList;
  FIELDS(StringFilterSTO, FilterList)
};

}  // namespace Tovalen
