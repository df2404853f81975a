// Values that a memory editor doesn't find by searching for what the screen shows.
#pragma once

#include <bit>

namespace Tovalen {

inline constexpr uint64_t ObscuredMask = 0xB5C9'6E1D'A7F3'482Bu;

// A number or truth value that lies masked in memory and behaves as its plain type everywhere else. The mask is the
// same for all and known when compiling: reading costs one xor, and values made before main() are right too.
template <class T>
class Obscured {
  using Bits = std::conditional_t<sizeof(T) == 8, uint64_t, std::conditional_t<sizeof(T) == 4, uint32_t, uint8_t>>;

 public:
  constexpr Obscured() : Obscured(T()) {}
  constexpr Obscured(T value) : bits(std::bit_cast<Bits>(value) ^ static_cast<Bits>(ObscuredMask)) {}

  constexpr operator T() const { return Get(); }
  constexpr T Get() const { return std::bit_cast<T>(static_cast<Bits>(bits ^ static_cast<Bits>(ObscuredMask))); }

  // Each computes as the plain type would, also with an operand of another type.
  template <class U>
  constexpr Obscured& operator+=(const U& by) {
    return Change([&](T& value) { value += by; });
  }
  template <class U>
  constexpr Obscured& operator-=(const U& by) {
    return Change([&](T& value) { value -= by; });
  }
  template <class U>
  constexpr Obscured& operator*=(const U& by) {
    return Change([&](T& value) { value *= by; });
  }
  template <class U>
  constexpr Obscured& operator/=(const U& by) {
    return Change([&](T& value) { value /= by; });
  }
  template <class U>
  constexpr Obscured& operator%=(const U& by) {
    return Change([&](T& value) { value %= by; });
  }
  constexpr Obscured& operator++() {
    return Change([](T& value) { ++value; });
  }
  constexpr Obscured& operator--() {
    return Change([](T& value) { --value; });
  }
  constexpr T operator++(int) {
    const T before = *this;
    ++*this;
    return before;
  }
  constexpr T operator--(int) {
    const T before = *this;
    --*this;
    return before;
  }

 private:
  template <class F>
  constexpr Obscured& Change(F&& change) {
    T value = *this;
    change(value);
    return *this = value;
  }

  Bits bits;
};

template <>
class Obscured<std::string> {
 public:
  Obscured() = default;
  Obscured(std::string_view value) : masked(Masked(value)) {}
  Obscured(const std::string& value) : masked(Masked(value)) {}
  Obscured(const char* value) : masked(Masked(value)) {}

  operator std::string() const { return Get(); }
  std::string Get() const { return Masked(masked); }
  bool empty() const { return masked.empty(); }

  friend bool operator==(const Obscured& a, const Obscured& b) { return a.masked == b.masked; }
  friend bool operator==(const Obscured& a, std::string_view b) { return a.Get() == b; }
  friend bool operator==(const Obscured& a, const std::string& b) { return a.Get() == b; }
  friend bool operator==(const Obscured& a, const char* b) { return a.Get() == b; }

 private:
  static std::string Masked(std::string_view text) {
    std::string result(text);
    for (size_t i = 0; i < result.size(); ++i) result[i] ^= static_cast<char>(ObscuredMask >> i % 8 * 8);
    return result;
  }

  std::string masked;
};

using ObscuredInt = Obscured<int32_t>;
using ObscuredLong = Obscured<int64_t>;
using ObscuredULong = Obscured<uint64_t>;
using ObscuredFloat = Obscured<float>;
using ObscuredDouble = Obscured<double>;
using ObscuredBool = Obscured<bool>;
using ObscuredString = Obscured<std::string>;

}  // namespace Tovalen
