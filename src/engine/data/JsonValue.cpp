/*
 * Keeps free-form values and moves them between memory and JSON text. Write and Read call
 * themselves for each row and member, and all share one JsonWriter or JsonReader, which holds the
 * place and the first failure. The plain getters take the same way through text, so they follow
 * the rules by which record fields are read. Lookups answer with shared empty objects where
 * nothing is found, so chained access needs no checks between its steps.
 */
#include "engine/data/JsonValue.h"

#include "engine/data/JsonText.h"
#include "engine/data/Record.h"

namespace Tovalen {

namespace {

// What a record's field of that type would read from the value.
template <class T>
T As(const JsonValue& value) {
  if (value.IsNull() || value.IsList() || value.IsObject()) return {};
  // The value is written as JSON and read back as T: 3000000000 asked for as int32_t gives
  // 2147483647, as the reader stops at the limits.
  T result{};
  return FromJson(ToJson(value), result) ? result : T{};
}

// Returned by reference for missing rows and members, so it must outlive every caller.
const JsonValue Nothing;

}  // namespace

int32_t JsonValue::AsInt() const {
  return As<int32_t>(*this);
}
double JsonValue::AsDouble() const {
  return As<double>(*this);
}
bool JsonValue::AsBool() const {
  return As<bool>(*this);
}
std::string JsonValue::AsText() const {
  return As<std::string>(*this);
}

const JsonValue::List& JsonValue::Rows() const {
  static const List none;
  return IsList() ? std::get<List>(content) : none;
}

const JsonValue::Object& JsonValue::Members() const {
  static const Object none;
  return IsObject() ? std::get<Object>(content) : none;
}

const JsonValue& JsonValue::operator[](size_t row) const {
  return row < Rows().size() ? Rows()[row] : Nothing;
}

const JsonValue& JsonValue::operator[](std::string_view member) const {
  const JsonValue* value = Members().Find(member);
  return value ? *value : Nothing;
}

// Other content is dropped when this isn't a list yet. The returned reference holds only until the
// next Add, since the vector may move its rows.
JsonValue& JsonValue::Add(JsonValue row) {
  if (!IsList()) content = List();
  return std::get<List>(content).emplace_back(std::move(row));
}

JsonValue& JsonValue::GetOrAdd(std::string_view member) {
  if (!IsObject()) content = Object();
  return std::get<Object>(content).GetOrAdd(member);
}

void JsonValue::Write(JsonWriter& writer) const {
  if (IsList()) {
    writer.Raw('[');
    for (const JsonValue& row : Rows()) {
      // The first row is known by its address, which works because Rows() gives the same list each
      // time.
      if (&row != &Rows().front()) writer.Raw(',');
      row.Write(writer);
    }
    return writer.Raw(']');
  }
  if (IsObject()) {
    writer.Raw('{');
    bool isFirst = true;
    for (const auto& [name, value] : Members()) {
      if (!std::exchange(isFirst, false)) writer.Raw(',');
      writer.Text(name);
      writer.Raw(':');
      value.Write(writer);
    }
    return writer.Raw('}');
  }
  if (IsNull()) return writer.Raw("null");
  if (IsText()) return writer.Text(std::get<std::string>(content));
  if (IsBool()) return writer.Raw(std::get<bool>(content) ? "true" : "false");
  if (Is<int64_t>()) return writer.Number(std::get<int64_t>(content));
  if (Is<uint64_t>()) return writer.Number(std::get<uint64_t>(content));
  writer.Number(std::get<double>(content));
}

bool JsonValue::Read(JsonReader& reader) {
  const char first = reader.Peek();
  Line = reader.Line();
  if (first == '[') {
    List& rows = content.emplace<List>();
    if (!reader.Enter('[')) return false;
    while (reader.HasNext(']')) {
      // The row is added first and read in place, so its index for the failure path is the size
      // less one.
      if (!rows.emplace_back().Read(reader)) return reader.FailedIn(rows.size() - 1);
    }
    return !reader.HasFailed();
  }
  if (first == '{') {
    Object& members = content.emplace<Object>();
    if (!reader.Enter('{')) return false;
    while (reader.HasNext('}')) {
      const char* const place = reader.Place();
      std::string_view name;
      if (!reader.Name(name)) return false;
      // The name holds only until the next text is read, so the member is added before its value
      // is read.
      if (!members.GetOrAdd(name).Read(reader)) return reader.FailedInMemberAt(place);
    }
    return !reader.HasFailed();
  }
  if (first == '"') {
    std::string_view text;
    if (!reader.Text(text)) return false;
    content = std::string(text);
    return true;
  }
  // Null stands here from now on, for the word itself and for whatever fails below.
  content = {};
  if (reader.TakeNull()) return true;
  if (first == 't' || first == 'f') {
    bool value = false;
    if (!reader.Bool(value)) return false;
    content = value;
    return true;
  }
  JsonNumber number;
  if (!reader.Number(number)) return false;
  // A negative number may go one further: -9223372036854775808 is still int64_t, the same without
  // the sign becomes uint64_t, and -9223372036854775809 becomes a double.
  const bool fitsSigned = number.Magnitude <= uint64_t{std::numeric_limits<int64_t>::max()} + number.IsNegative;
  if (number.IsWhole && fitsSigned) {
    content = number.ToSigned();
  } else if (number.IsWhole && !number.IsNegative) {
    content = number.Magnitude;
  } else {
    content = number.ToDouble();
  }
  return true;
}

}  // namespace Tovalen
