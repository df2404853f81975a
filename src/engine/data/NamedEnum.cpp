#include "engine/data/NamedEnum.h"

#include <charconv>

namespace Tovalen {

// The declaration is what stands between the braces of the enum: names, some with "= number", separated by ", ".
EnumNames::EnumNames(std::string_view declaration) {
  int32_t value = 0;
  while (!declaration.empty()) {
    const std::string_view entry = declaration.substr(0, declaration.find(','));
    declaration.remove_prefix(std::min(declaration.size(), entry.size() + 2));

    const std::string_view name = entry.substr(0, entry.find(' '));
    if (const size_t equals = entry.find("= "); equals != entry.npos) {
      std::from_chars(entry.data() + equals + 2, entry.data() + entry.size(), value);
    }
    rows.push_back({name, value++});
  }
}

std::string_view EnumNames::NameOf(int32_t value) const {
  // Nearly all enumerations count from 0 without a gap.
  if (value >= 0 && value < std::ssize(rows) && rows[value].Value == value) return rows[value].Name;
  const auto row = std::ranges::find(rows, value, &Row::Value);
  return row == rows.end() ? std::string_view() : row->Name;
}

const EnumNames::Row* EnumNames::Find(std::string_view name) const {
  const auto row = std::ranges::find(rows, name, &Row::Name);
  return row == rows.end() ? nullptr : &*row;
}

}  // namespace Tovalen
