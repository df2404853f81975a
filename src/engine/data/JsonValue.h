// Free-form JSON: for what no record describes, such as the payloads of services.
#pragma once

#include "engine/Number.h"
#include "engine/data/Dic.h"
#include "engine/data/Obscured.h"

namespace Tovalen {

class JsonReader;
class JsonWriter;

// Null, a truth value, a number (64-bit integers stay exact), a text, a list or an object that keeps its order.
// FromJson and ToJson read and write it. Asking it for what it isn't gives a neutral value, never an error.
class JsonValue {
 public:
  using List = std::vector<JsonValue>;
  using Object = Dic<std::string, JsonValue>;

  JsonValue() = default;
  template <Arithmetic T>
  JsonValue(T value) {
    if constexpr (std::is_same_v<T, bool> || std::is_floating_point_v<T>) {
      content = value;
    } else if (std::in_range<int64_t>(value)) {
      content = static_cast<int64_t>(value);
    } else {
      content = static_cast<uint64_t>(value);
    }
  }
  JsonValue(std::string value) : content(std::move(value)) {}
  JsonValue(std::string_view value) : content(std::string(value)) {}
  JsonValue(const char* value) : content(std::string(value)) {}
  JsonValue(List value) : content(std::move(value)) {}
  JsonValue(Object value) : content(std::move(value)) {}
  template <class T>
  JsonValue(const Obscured<T>& value) : JsonValue(value.Get()) {}

  bool IsNull() const { return Is<std::monostate>(); }
  bool IsBool() const { return Is<bool>(); }
  bool IsText() const { return Is<std::string>(); }
  bool IsList() const { return Is<List>(); }
  bool IsObject() const { return Is<Object>(); }

  // Numbers stop at the limits of the type; the text "5" and the number 5 can stand for each other.
  int32_t AsInt() const;
  double AsDouble() const;
  bool AsBool() const;
  std::string AsText() const;

  // The rows of a list and the members of an object; none for all others.
  const List& Rows() const;
  const Object& Members() const;
  size_t size() const { return IsList() ? Rows().size() : Members().size(); }

  // A row or member; null when it isn't there.
  const JsonValue& operator[](size_t row) const;
  const JsonValue& operator[](std::string_view member) const;

  // For building: these make the value a list or an object when it isn't one.
  JsonValue& Add(JsonValue row);
  JsonValue& GetOrAdd(std::string_view member);

  void Write(JsonWriter& writer) const;
  bool Read(JsonReader& reader);

  friend bool operator==(const JsonValue& a, const JsonValue& b) { return a.content == b.content; }

  int Line = 0;  // where it stood in the text from which it was read

 private:
  template <class T>
  bool Is() const {
    return std::holds_alternative<T>(content);
  }

  std::variant<std::monostate, bool, int64_t, uint64_t, double, std::string, List, Object> content;
};

}  // namespace Tovalen
