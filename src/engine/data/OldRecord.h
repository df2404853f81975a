// Reading records from texts that another version of the program may have written.
#pragma once

#include "engine/data/Record.h"

namespace Tovalen {

JsonResult ReadOldJson(const ValueType& type, void* value, std::string_view text, std::vector<std::string>& leftOut);

// Like FromJson, but a value of another shape doesn't fail the whole: it is left out, so that its field keeps the
// default, and told in the list.
template <class T>
JsonResult FromOldJson(std::string_view text, T& value, std::vector<std::string>& leftOut) {
  T read{};
  JsonResult result = ReadOldJson(TypeOf<T>, &read, text, leftOut);
  if (result) value = std::move(read);
  return result;
}

// Whatever is counted begins at 0 and ends at half of what its type holds, so that a sum of two never overflows. Brings
// all numbers of a record there. Only a change, a whole number called "...Delta", may lie below 0.
void BringIntoRange(const ValueType& type, void* value);

}  // namespace Tovalen
