/*
 * Turns the text of one table cell into a value in memory, guided by the kind in its ValueType,
 * and stores whole numbers within the limits of their type. All bytes go through Load and Store,
 * which apply the mask. An error comes back as a text, and an empty text means success.
 */
#include "engine/data/PlainValue.h"

#include "engine/DateTime.h"
#include "engine/data/JsonText.h"
#include "engine/data/NamedEnum.h"
#include "engine/data/Record.h"

namespace Tovalen {

namespace {

// Stores the nearest value first, then loads it and compares sign and magnitude with the cell: 300
// for an unsigned byte is stored as 255, which differs, so the message names 255.
std::string ReadWhole(const ValueType& type, void* value, const JsonNumber& number) {
  StoreInteger(type, value, number);
  if (!number.IsWhole) return "a whole number is expected";
  const bool isNegative = type.IsSigned && LoadSigned(type, value) < 0;
  // Negating as unsigned also works for the lowest value, whose positive counterpart int64_t can't
  // hold: -128 gives 128.
  const uint64_t magnitude = isNegative ? -static_cast<uint64_t>(LoadSigned(type, value)) : Load(type, value);
  if (magnitude == number.Magnitude && isNegative == number.IsNegative) return "";
  return "it doesn't fit in; the nearest that does is " + WriteJson(type, value);
}

}  // namespace

// The limits come from shifting out the unused bits: one byte leaves 56 unused, which gives 255
// unsigned, or 127 and -128 signed.
bool StoreInteger(const ValueType& type, void* to, const JsonNumber& number) {
  const int unused = 64 - 8 * type.Size;
  if (!type.IsSigned) return Store(type, to, std::min(number.ToUnsigned(), ~uint64_t{0} >> unused));
  const int64_t greatest = std::numeric_limits<int64_t>::max() >> unused;
  return Store(type, to, static_cast<uint64_t>(std::clamp(number.ToSigned(), -greatest - 1, greatest)));
}

// Whole numbers beyond 2 to the power of 53 may be rounded, as a double can't hold them all.
double NumberIn(const ValueType& type, const void* value) {
  if (type.Kind == ValueKind::Float || type.Kind == ValueKind::Double) return LoadFloating(type, value);
  return type.IsSigned ? static_cast<double>(LoadSigned(type, value)) : static_cast<double>(Load(type, value));
}

std::string ReadCell(const ValueType& type, void* value, std::string_view cell) {
  if (type.Kind == ValueKind::Text) {
    static_cast<std::string*>(value)->assign(cell);
    return "";
  }
  if (type.Kind == ValueKind::View) {
    *static_cast<std::string_view*>(value) = cell;
    return "";
  }
  if (type.Kind == ValueKind::Date) {
    const std::optional<DateTime> date = DateTime::FromIso(cell);
    if (!date) return "a date such as 2026-03-01 09:05:07 is expected";
    *static_cast<DateTime*>(value) = *date;
    return "";
  }
  // Comes before the switch, because such an enum may be of the Integer kind and would be read
  // there as a number.
  if (type.Names) {
    const EnumNames::Row* const row = type.Names().Find(cell);
    if (!row) return "there is no such name";
    Store(type, value, static_cast<uint64_t>(row->Value));
    return "";
  }
  if (type.Kind == ValueKind::EnumText) {
    Store(type, value, static_cast<uint64_t>(type.Texts->FromText(cell)));
    return "";
  }
  JsonNumber number;
  const bool isNumber = number.Parse(cell);
  switch (type.Kind) {
    case ValueKind::Bool:
      Store(type, value, number.Magnitude);
      return isNumber && number.IsWhole && number.Magnitude <= 1 ? "" : "true or false is expected";
    case ValueKind::Integer:
      return isNumber ? ReadWhole(type, value, number) : "a number is expected";
    case ValueKind::Float:
      // Store takes bits, so the float is handed over as its bit pattern and masked like an
      // integer.
      Store(type, value, std::bit_cast<uint32_t>(number.ToFloat()));
      return isNumber ? "" : "a number is expected";
    case ValueKind::Double:
      Store(type, value, std::bit_cast<uint64_t>(number.ToDouble()));
      return isNumber ? "" : "a number is expected";
    default:
      return "a table can't hold such a value";
  }
}

}  // namespace Tovalen
