// What a value in a record is, told by data, so that one piece of code reads, writes and compares all of them. Code
// made anew for each of some hundred records would take minutes to compile.
#pragma once

#include "engine/data/Dic.h"
#include "engine/data/Obscured.h"

namespace Tovalen {

class EnumNames;
class JsonValue;
struct DateTime;
struct Vec2;
struct Vec3;
struct ValueType;

enum class ValueKind : uint8_t {
  Bool,
  Integer,
  Float,
  Double,
  Text,
  View,  // of a text in its file: only rows of tables hold one, and nothing saved
  Date,
  Json,
  EnumText,
  Record,
  List,
  Optional,
  Dic
};

struct Field {
  std::string_view Name;
  std::string JsonName;  // as it is written: "Key":
  size_t Offset;
  const ValueType* Type;
  bool MayBeBlank = false;  // in a table, as the next one; see RowRules.h
  bool IsAboveZero = false;
};

void SetRule(std::vector<Field>& fields, std::string_view names, bool Field::*rule);

// Walks and fills a container without knowing the type of its rows.
struct RowAccess {
  using Visit = void (*)(void* context, const void* key, const void* value);

  const ValueType* RowType;
  const ValueType* KeyType;  // only a Dic has one
  void (*ForEach)(const void* rows, void* context, Visit visit);
  void (*Clear)(void* rows);
  void* (*Add)(void* rows, std::string_view textKey, int64_t numberKey);
  const void* (*PlainRow)();  // as Add makes them; only records have one
  bool (*Contains)(const void* rows, std::string_view textKey) = nullptr;  // only a Dic with texts as keys has one
};

struct EnumTextAccess {
  const char* (*ToText)(int64_t value);
  int64_t (*FromText)(std::string_view text);
};

struct ValueType {
  ValueKind Kind;
  uint8_t Size = 0;  // bytes of a number or truth value
  bool IsSigned = false;
  uint64_t Mask = 0;  // of an Obscured
  const std::vector<Field>& (*Fields)() = nullptr;
  const RowAccess* Rows = nullptr;
  const EnumTextAccess* Texts = nullptr;
  const EnumNames& (*Names)() = nullptr;  // of a NAMED_ENUM
  const char* Target = nullptr;  // of a text in a table that names something: what
  bool IsBuilt = false;  // of a member that follows from others, and that no file may hold
};

bool EqualValues(const ValueType& type, const void* a, const void* b);

// An enum that stands in files as a text specialises this with the two functions. A nullptr is written as null; null
// and whatever is neither a text nor a number is read as if it were an empty text.
template <class E>
struct EnumText {
  // static const char* ToText(E value);
  // static E FromText(std::string_view text);
};

// A NAMED_ENUM stands in files as its number; files written by hand may use its names.
template <class E>
const EnumNames& NamesOf();

// The fields of a record, made from its list when they are first needed.
template <class T>
const std::vector<Field>& FieldsOf() {
  static const std::vector<Field> fields = [] {
    std::vector<Field> list = T().ListFields();
    if constexpr (requires { T::BlankColumns; }) SetRule(list, T::BlankColumns, &Field::MayBeBlank);
    if constexpr (requires { T::AboveZeroColumns; }) SetRule(list, T::AboveZeroColumns, &Field::IsAboveZero);
    return list;
  }();
  return fields;
}
template <>
const std::vector<Field>& FieldsOf<Vec2>();
template <>
const std::vector<Field>& FieldsOf<Vec3>();

template <class T>
struct ValueTypeOf;

template <class T>
inline constexpr ValueType TypeOf = ValueTypeOf<T>::Get();

template <class T>
struct ValueTypeOf {
  static constexpr ValueType Get() {
    if constexpr (std::is_same_v<T, bool>) {
      return {ValueKind::Bool, 1};
    } else if constexpr (std::is_integral_v<T>) {
      return {ValueKind::Integer, sizeof(T), std::is_signed_v<T>};
    } else if constexpr (std::is_same_v<T, float>) {
      return {ValueKind::Float, 4};
    } else if constexpr (std::is_same_v<T, double>) {
      return {ValueKind::Double, 8};
    } else if constexpr (std::is_same_v<T, std::string>) {
      return {ValueKind::Text};
    } else if constexpr (std::is_same_v<T, DateTime>) {
      return {ValueKind::Date};
    } else if constexpr (std::is_same_v<T, JsonValue>) {
      return {ValueKind::Json};
    } else if constexpr (std::is_enum_v<T>) {
      ValueType type = ValueTypeOf<std::underlying_type_t<T>>::Get();
      if constexpr (requires { EnumText<T>::FromText(""); }) {
        type.Kind = ValueKind::EnumText;
        type.Texts = &Texts;
      }
      if constexpr (requires { DeclarationOf(T()); }) type.Names = &NamesOf<T>;
      return type;
    } else {
      return {.Kind = ValueKind::Record, .Fields = &FieldsOf<T>};
    }
  }

 private:
  static const char* ToText(int64_t value) { return EnumText<T>::ToText(static_cast<T>(value)); }
  static int64_t FromText(std::string_view text) { return static_cast<int64_t>(EnumText<T>::FromText(text)); }
  static constexpr EnumTextAccess Texts{&ToText, &FromText};
};

template <class T>
struct ValueTypeOf<Obscured<T>> {
  static constexpr ValueType Get() {
    ValueType type = TypeOf<T>;
    type.Mask = ObscuredMask;
    return type;
  }
};

template <class T>
const void* PlainRow() {
  if constexpr (TypeOf<T>.Kind == ValueKind::Record) {
    static const T row{};
    return &row;
  } else {
    return nullptr;
  }
}

template <class L>
struct ListTypeOf {
  using T = typename L::value_type;
  static_assert(!std::is_same_v<L, std::vector<bool>>, "its rows have no address: take std::deque<bool>");
  static constexpr ValueType Get() { return {.Kind = ValueKind::List, .Rows = &Access}; }

 private:
  static void ForEach(const void* rows, void* context, RowAccess::Visit visit) {
    const L& list = *static_cast<const L*>(rows);
    for (size_t i = 0; i < list.size(); ++i) visit(context, nullptr, &list[i]);
  }
  static void Clear(void* rows) { static_cast<L*>(rows)->clear(); }
  static void* Add(void* rows, std::string_view, int64_t) { return &static_cast<L*>(rows)->emplace_back(); }
  static constexpr RowAccess Access{&TypeOf<T>, nullptr, &ForEach, &Clear, &Add, &PlainRow<T>};
};

template <class T>
struct ValueTypeOf<std::vector<T>> : ListTypeOf<std::vector<T>> {};
template <class T>
struct ValueTypeOf<std::deque<T>> : ListTypeOf<std::deque<T>> {};

template <class T>
struct ValueTypeOf<std::optional<T>> {
  static constexpr ValueType Get() { return {.Kind = ValueKind::Optional, .Rows = &Access}; }

 private:
  using Value = std::optional<T>;
  static void ForEach(const void* value, void* context, RowAccess::Visit visit) {
    if (const Value& optional = *static_cast<const Value*>(value)) visit(context, nullptr, &*optional);
  }
  static void Clear(void* value) { static_cast<Value*>(value)->reset(); }
  static void* Add(void* value, std::string_view, int64_t) { return &static_cast<Value*>(value)->emplace(); }
  static constexpr RowAccess Access{&TypeOf<T>, nullptr, &ForEach, &Clear, &Add, &PlainRow<T>};
};

template <class K, class V>
struct ValueTypeOf<Dic<K, V>> {
  static constexpr ValueType Get() { return {.Kind = ValueKind::Dic, .Rows = &Access}; }

 private:
  using Rows = Dic<K, V>;
  static void Clear(void* rows) { static_cast<Rows*>(rows)->Clear(); }
  static void* Add(void* rows, std::string_view textKey, int64_t numberKey) {
    if constexpr (NumberKey<K>) {
      return &static_cast<Rows*>(rows)->GetOrAdd(static_cast<K>(numberKey));
    } else {
      return &static_cast<Rows*>(rows)->GetOrAdd(textKey);
    }
  }
  static bool Contains(const void* rows, std::string_view textKey) {
    if constexpr (NumberKey<K>) {
      return false;
    } else {
      return static_cast<const Rows*>(rows)->Contains(textKey);
    }
  }
  static constexpr RowAccess Access{&TypeOf<V>, &TypeOf<K>, &Rows::Visit, &Clear, &Add, &PlainRow<V>, &Contains};
};

}  // namespace Tovalen
