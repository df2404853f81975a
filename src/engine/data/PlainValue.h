// Single values: how they lie in memory, and how people write them into the cells of tables.
#pragma once

#include <bit>

#include "engine/data/ValueType.h"

namespace Tovalen {

struct JsonNumber;

// Numbers, truth values and enums all lie in memory as some bytes, perhaps masked.
template <class Bits>
uint64_t LoadAs(const void* from, uint64_t mask) {
  Bits bits;
  std::memcpy(&bits, from, sizeof(bits));
  return static_cast<Bits>(bits ^ mask);
}

template <class Bits>
void StoreAs(void* to, uint64_t bits) {
  const Bits part = static_cast<Bits>(bits);
  std::memcpy(to, &part, sizeof(part));
}

inline uint64_t Load(const ValueType& type, const void* from) {
  switch (type.Size) {
    case 1:
      return LoadAs<uint8_t>(from, type.Mask);
    case 2:
      return LoadAs<uint16_t>(from, type.Mask);
    case 4:
      return LoadAs<uint32_t>(from, type.Mask);
    default:
      return LoadAs<uint64_t>(from, type.Mask);
  }
}

inline bool Store(const ValueType& type, void* to, uint64_t bits) {
  switch (type.Size) {
    case 1:
      StoreAs<uint8_t>(to, bits ^ type.Mask);
      break;
    case 2:
      StoreAs<uint16_t>(to, bits ^ type.Mask);
      break;
    case 4:
      StoreAs<uint32_t>(to, bits ^ type.Mask);
      break;
    default:
      StoreAs<uint64_t>(to, bits ^ type.Mask);
  }
  return true;
}

inline int64_t LoadSigned(const ValueType& type, const void* from) {
  const int unused = 64 - 8 * type.Size;
  return static_cast<int64_t>(Load(type, from) << unused) >> unused;
}

inline double LoadFloating(const ValueType& type, const void* from) {
  const uint64_t bits = Load(type, from);
  return type.Kind == ValueKind::Float ? std::bit_cast<float>(static_cast<uint32_t>(bits))
                                       : std::bit_cast<double>(bits);
}

bool StoreInteger(const ValueType& type, void* to, const JsonNumber& number);  // the nearest one that fits

double NumberIn(const ValueType& type, const void* value);

// Empty, or what is wrong with the cell. Numbers must fit exactly, and enums stand there by their names. A View of the
// cell holds as long as its text does.
std::string ReadCell(const ValueType& type, void* value, std::string_view cell);

}  // namespace Tovalen
