// Records: plain structs of saved state and table rows, whose one list of fields serves reading, writing and comparing.
//
//   struct ItemData {
//     std::string Key;
//     Obscured<int64_t> Amount = 1;
//     Dic<std::string, StatData> StatDic;
//     FIELDS(ItemData, Key, Amount, StatDic)
//   };
//
// A field is a bool, a number, an enum, a text, an Obscured of these, a DateTime, Vec2, Vec3 or JsonValue, another
// record, or a std::vector, std::deque, std::optional or Dic of such values.
#pragma once

#include "engine/data/ValueType.h"

namespace Tovalen {

// How reading a text went: true, or where and why it failed.
struct JsonResult {
  explicit operator bool() const { return Reason.empty(); }
  std::string Message() const;  // "line 3, column 14, StatDic.Stat_Attack: a number is expected"

  int Line = 0;
  int Column = 0;
  std::string Path;
  std::string Reason;
};

std::string WriteJson(const ValueType& type, const void* value, bool isShort = false);
JsonResult ReadJson(const ValueType& type, void* value, std::string_view text);

// Text without indentation; all fields are written, in the order of declaration.
template <class T>
std::string ToJson(const T& value) {
  return WriteJson(TypeOf<T>, &value);
}

// The same, but rows of lists and of a Dic leave out what they have by default. A save is a third shorter so.
template <class T>
std::string ToShortJson(const T& value) {
  return WriteJson(TypeOf<T>, &value, true);
}

// Fields that the text lacks get their defaults, and members that are no fields are skipped. After an error the value
// is what it was before.
template <class T>
JsonResult FromJson(std::string_view text, T& value) {
  T read{};
  JsonResult result = ReadJson(TypeOf<T>, &read, text);
  if (result) value = std::move(read);
  return result;
}

template <class T>
bool Equal(const T& a, const T& b) {
  return EqualValues(TypeOf<T>, &a, &b);
}

// A field of one object; its distance from the object's start holds for all objects of the struct.
struct FieldOfObject {
  template <class T>
  FieldOfObject(const T& field) : Address(&field), Type(&TypeOf<T>) {}

  const void* Address;
  const ValueType* Type;
};

std::vector<Field> ListFieldsOf(const void* object, std::string_view names,
                                std::initializer_list<FieldOfObject> fields);

// Names the fields of a record in the order of declaration. A forgotten one doesn't compile: the struct is also taken
// apart into these names, and their number must be that of its members. The list itself is a template so that it costs
// nothing where a header is only included.
#define FIELDS(Self, ...)                                                                        \
  void CheckFields() const {                                                                     \
    static_assert(std::is_same_v<decltype(*this), const Self&>, "FIELDS names another struct");  \
    static_assert(sizeof(#__VA_ARGS__) > 1 || std::is_empty_v<Self>, "FIELDS lacks the fields"); \
    __VA_OPT__([[maybe_unused]] const auto& [__VA_ARGS__] = *this;)                              \
  }                                                                                              \
  template <int = 0>                                                                             \
  std::vector<::Tovalen::Field> ListFields() const {                                             \
    return ::Tovalen::ListFieldsOf(this, #__VA_ARGS__, {__VA_ARGS__});                           \
  }

// In a row of a table, below FIELDS. RowRules.h tells what else holds for every row.
//
//   MAY_BE_BLANK(Monthly_Reward_Pack_Key)  // all other columns must be filled
//   ABOVE_ZERO(Battle_Time, Max_Level)
#define MAY_BE_BLANK(...) COLUMN_RULE(BlankColumns, __VA_ARGS__)
#define ABOVE_ZERO(...) COLUMN_RULE(AboveZeroColumns, __VA_ARGS__)
#define COLUMN_RULE(Rule, ...)                           \
  static constexpr std::string_view Rule = #__VA_ARGS__; \
  void Check##Rule() const {                             \
    std::tie(__VA_ARGS__);                               \
  }  // a misspelt name doesn't compile

}  // namespace Tovalen
