/*
 * Writes, reads, compares and limits values of types described by ValueType, without code of their
 * own for each record. Write, Read and EqualValues choose by the kind and call themselves for what
 * lies inside: fields are reached by their offset, rows of containers through the functions in
 * RowAccess. Read reports by returning false, while the JsonReader keeps the reason and place,
 * which ReadAll turns into the result. With a list for what is left out, the same reading code
 * passes over values that don't fit instead of stopping. Field lists are built once from a sample
 * object and then shared.
 */
#include "engine/data/Record.h"

#include "engine/DateTime.h"
#include "engine/Vec.h"
#include "engine/data/JsonText.h"
#include "engine/data/JsonValue.h"
#include "engine/data/NamedEnum.h"
#include "engine/data/OldRecord.h"
#include "engine/data/PlainValue.h"

namespace Tovalen {

namespace {

const void* MemberOf(const void* record, const Field& field) {
  return static_cast<const char*>(record) + field.Offset;
}

// What is as in `plain` is left out; none: all is written.
void Write(JsonWriter& writer, const ValueType& type, const void* value, const void* plain = nullptr);

// With a plain record, a field equal to its counterpart is left out, and the counterpart goes down
// with the others, so a nested record is shortened too. When all are equal, "{}" remains.
void WriteRecord(JsonWriter& writer, const std::vector<Field>& fields, const void* record, const void* plain) {
  writer.Raw('{');
  bool isFirst = true;
  for (const Field& field : fields) {
    const void* const value = MemberOf(record, field);
    const void* const plainValue = plain ? MemberOf(plain, field) : nullptr;
    if (plain && EqualValues(*field.Type, value, plainValue)) continue;
    // The comma depends on what was written, not on the index, as the first fields may have been
    // left out.
    if (!std::exchange(isFirst, false)) writer.Raw(',');
    // JsonName already holds the quotes and the colon, see ListFieldsOf.
    writer.Raw(field.JsonName);
    Write(writer, *field.Type, value, plainValue);
  }
  writer.Raw('}');
}

// False when there are none.
bool WriteRows(JsonWriter& writer, const RowAccess& access, const void* rows) {
  // The callback captures nothing and gets all it needs through one pointer. IsFirst lives here so
  // that it lasts from row to row.
  struct Context {
    JsonWriter& Writer;
    const RowAccess& Access;
    const void* Plain;
    bool IsFirst = true;
  } context{writer, access, writer.IsShort ? access.PlainRow() : nullptr};
  access.ForEach(rows, &context, [](void* with, const void* key, const void* row) {
    // These names are bound by reference, so a change to isFirst reaches the next call.
    auto& [writer, access, plain, isFirst] = *static_cast<Context*>(with);
    if (!std::exchange(isFirst, false)) writer.Raw(',');
    // Lists and optionals have no KeyType, so their rows stand without a name. A numeric key is
    // put in quotes, since JSON names must be texts: 7 becomes "7":.
    if (access.KeyType && access.KeyType->Kind == ValueKind::Text) {
      writer.Text(*static_cast<const std::string*>(key));
      writer.Raw(':');
    } else if (access.KeyType) {
      writer.Raw('"');
      writer.Number(LoadSigned(*access.KeyType, key));
      writer.Raw("\":");
    }
    // Only records make use of the plain row. A 0 in a list of numbers is still written, so no row
    // gets lost.
    Write(writer, *access.RowType, row, plain);
  });
  return !context.IsFirst;
}

// What is outside of the calendar becomes its first or last moment, since a text that can't be read loses everything.
void WriteDate(JsonWriter& writer, DateTime date) {
  // The date is a copy, so the record itself keeps its value.
  date.Ticks = std::clamp(date.Ticks, int64_t{0}, DateTime::GreatestTicks);
  writer.Text(date.ToIso());
}

void Write(JsonWriter& writer, const ValueType& type, const void* value, const void* plain) {
  switch (type.Kind) {
    case ValueKind::Bool:
      return writer.Raw(Load(type, value) ? "true" : "false");
    case ValueKind::Integer:
      return type.IsSigned ? writer.Number(LoadSigned(type, value)) : writer.Number(Load(type, value));
    case ValueKind::Float:
      return writer.Number(static_cast<float>(LoadFloating(type, value)));
    case ValueKind::Double:
      return writer.Number(LoadFloating(type, value));
    case ValueKind::Text:
      // For a text, a mask other than 0 means that the object is an ObscuredString. The two
      // classes differ, so the cast must follow the mask.
      return type.Mask ? writer.Text(static_cast<const ObscuredString*>(value)->Get())
                       : writer.Text(*static_cast<const std::string*>(value));
    case ValueKind::View:
      return writer.Text(*static_cast<const std::string_view*>(value));
    case ValueKind::Date:
      return WriteDate(writer, *static_cast<const DateTime*>(value));
    case ValueKind::Json:
      return static_cast<const JsonValue*>(value)->Write(writer);
    case ValueKind::EnumText: {
      // A value without a text becomes null, which ReadEnumText accepts.
      const char* const text = type.Texts->ToText(LoadSigned(type, value));
      return text ? writer.Text(text) : writer.Raw("null");
    }
    case ValueKind::Record:
      return WriteRecord(writer, type.Fields(), value, plain);
    case ValueKind::Optional:
      // WriteRows has written nothing when it returns false, so null can still take the place of
      // the value.
      if (!WriteRows(writer, *type.Rows, value)) writer.Raw("null");
      return;
    case ValueKind::List:
      writer.Raw('[');
      WriteRows(writer, *type.Rows, value);
      return writer.Raw(']');
    case ValueKind::Dic:
      writer.Raw('{');
      WriteRows(writer, *type.Rows, value);
      return writer.Raw('}');
  }
}

bool Read(JsonReader& reader, const ValueType& type, void* value);

// The field whose name comes next; nullptr when the record has none of that name. As a rule the members come in the
// order of the fields.
const Field* ReadFieldName(JsonReader& reader, const std::vector<Field>& fields, size_t expected) {
  // Skips the blanks, because TakeWord compares from the exact place.
  reader.Peek();
  // One comparison takes the quotes, the name and the colon. A name in another order, or with a
  // blank before its colon, isn't matched here and goes the slower way below.
  if (expected < fields.size() && reader.TakeWord(fields[expected].JsonName)) {
    return &fields[expected];
  }
  std::string_view name;
  if (!reader.Name(name)) return nullptr;
  const auto field = std::find_if(fields.begin(), fields.end(), [&](const Field& field) { return field.Name == name; });
  return field == fields.end() ? nullptr : &*field;
}

// Fields that the text doesn't mention keep what they held before. Members that no field has are
// skipped.
bool ReadRecord(JsonReader& reader, const std::vector<Field>& fields, void* record) {
  if (!reader.Enter('{')) return false;
  size_t expected = 0;
  while (reader.HasNext('}')) {
    const char* const name = reader.Place();
    const Field* const field = ReadFieldName(reader, fields, expected);
    // ReadFieldName returns nullptr both for an unknown name and for a failure; only this tells
    // them apart.
    if (reader.HasFailed()) return false;
    // The spot lies behind the name, so that LeaveOut can pass over the value alone and go on with
    // the next member.
    const JsonReader::Spot value = reader.Here();
    const bool isRead = field ? Read(reader, *field->Type, static_cast<char*>(record) + field->Offset) : reader.Skip();
    if (!isRead && !reader.LeaveOut(value)) return reader.FailedInMemberAt(name);
    // The next guess is the field behind the one just found. An unknown member leaves the guess as
    // it is, so one extra name doesn't slow down the rest.
    if (field) expected = static_cast<size_t>(field - fields.data()) + 1;
  }
  return !reader.HasFailed();
}

// The list is cleared only after the bracket was found, so a value of another shape leaves it
// untouched.
bool ReadList(JsonReader& reader, const RowAccess& access, void* list) {
  if (!reader.Enter('[')) return false;
  access.Clear(list);
  for (size_t i = 0; reader.HasNext(']'); ++i) {
    const JsonReader::Spot value = reader.Here();
    // The row is added before it is read. If its value is left out, the row stays, so the rows
    // behind it keep their index.
    const bool isRead = Read(reader, *access.RowType, access.Add(list, {}, 0));
    if (!isRead && !reader.LeaveOut(value)) return reader.FailedIn(i);
  }
  return !reader.HasFailed();
}

// Like ReadList, but each row has a name, which Add gets both as a text and as a number. The name
// must be used before the value is read, as the reader may then reuse its memory.
bool ReadDic(JsonReader& reader, const RowAccess& access, void* rows) {
  if (!reader.Enter('{')) return false;
  access.Clear(rows);
  while (reader.HasNext('}')) {
    const char* const place = reader.Place();
    std::string_view name;
    if (!reader.Name(name)) return false;
    const JsonReader::Spot value = reader.Here();
    JsonNumber number;
    if (access.KeyType->Kind != ValueKind::Text && !number.Parse(name)) {
      // The place of the name is given because the reader already stands before the value.
      // LeaveOut then goes on behind that value, and no row is added.
      reader.Fail("the name must be a whole number", place);
      if (reader.LeaveOut(value)) continue;
      return false;
    }
    // A record with nothing but defaults would look as if it had been saved so.
    if (access.RowType->Kind == ValueKind::Record && reader.Peek() != '{' && reader.Peek() != 'n') {
      // This happens before Add, so {"3": 5} leaves no row 3 behind. Null is let through and gives
      // a row with defaults.
      reader.Fail("an object is expected");
      if (!reader.LeaveOut(value)) return reader.FailedInMemberAt(place);
      continue;
    }
    const bool isRead = Read(reader, *access.RowType, access.Add(rows, name, number.ToSigned()));
    if (!isRead && !reader.LeaveOut(value)) return reader.FailedInMemberAt(place);
  }
  return !reader.HasFailed();
}

bool ReadText(JsonReader& reader, const ValueType& type, void* value) {
  std::string_view text;
  // The view holds only until the next text is read, so both branches below store the letters in
  // the value at once.
  if (!reader.Text(text)) return false;
  if (type.Mask) {
    *static_cast<ObscuredString*>(value) = text;
  } else {
    static_cast<std::string*>(value)->assign(text);
  }
  return true;
}

bool ReadDate(JsonReader& reader, DateTime& date) {
  // Kept from before the reading, so that the message points to the start of the date and not
  // behind it. The date is only changed once the text has been understood.
  const char* const place = reader.Place();
  std::string_view text;
  if (!reader.Text(text)) return false;
  const std::optional<DateTime> read = DateTime::FromIso(text);
  if (!read) return reader.Fail("a date such as 2026-03-01 09:05:07 is expected", place);
  date = *read;
  return true;
}

// A bare number is stored as it is, or as the nearest that fits, and a quoted text is translated
// by FromText. Whatever else comes, null included, is skipped, and FromText gets an empty text.
bool ReadEnumText(JsonReader& reader, const ValueType& type, void* value) {
  const char first = reader.Peek();
  std::string_view text;
  JsonNumber number;
  if (first == '-' || (first >= '0' && first <= '9')) return reader.Number(number) && StoreInteger(type, value, number);
  if (first == '"' ? !reader.Text(text) : !reader.Skip()) return false;
  return Store(type, value, static_cast<uint64_t>(type.Texts->FromText(text)));
}

// Unlike ReadEnumText, this fails on an unknown name and leaves the value as it was.
bool ReadEnumName(JsonReader& reader, const ValueType& type, void* value) {
  const char* const place = reader.Place();
  std::string_view name;
  if (!reader.Text(name)) return false;
  const EnumNames::Row* const row = type.Names().Find(name);
  if (!row) return reader.Fail("there is no such name", place);
  return Store(type, value, static_cast<uint64_t>(row->Value));
}

// Null empties what can be empty; a number or a record keeps its defaults.
bool ReadNull(const ValueType& type, void* value) {
  // Lists, dictionaries and optionals are the kinds with Rows.
  if (type.Rows) type.Rows->Clear(value);
  if (type.Kind != ValueKind::Text) return true;
  if (type.Mask) {
    *static_cast<ObscuredString*>(value) = "";
  } else {
    static_cast<std::string*>(value)->clear();
  }
  return true;
}

bool Read(JsonReader& reader, const ValueType& type, void* value) {
  // These two come before TakeNull because null means something to them: a JsonValue must become
  // null, not keep its old content, and an EnumText is set through FromText.
  if (type.Kind == ValueKind::Json) return static_cast<JsonValue*>(value)->Read(reader);
  if (type.Kind == ValueKind::EnumText) return ReadEnumText(reader, type, value);
  if (reader.TakeNull()) return ReadNull(type, value);
  JsonNumber number;
  bool isTrue = false;
  switch (type.Kind) {
    case ValueKind::Bool:
      return reader.Bool(isTrue) && Store(type, value, isTrue);
    case ValueKind::Integer:
      // Only a quoted value is looked up as a name. A bare number is taken for any enum, whether
      // or not a name has it.
      if (type.Names && reader.Peek() == '"') return ReadEnumName(reader, type, value);
      return reader.Number(number) && StoreInteger(type, value, number);
    case ValueKind::Float:
      return reader.Number(number) && Store(type, value, std::bit_cast<uint32_t>(number.ToFloat()));
    case ValueKind::Double:
      return reader.Number(number) && Store(type, value, std::bit_cast<uint64_t>(number.ToDouble()));
    case ValueKind::Text:
      return ReadText(reader, type, value);
    case ValueKind::Date:
      return ReadDate(reader, *static_cast<DateTime*>(value));
    case ValueKind::Record:
      return ReadRecord(reader, type.Fields(), value);
    case ValueKind::List:
      return ReadList(reader, *type.Rows, value);
    case ValueKind::Dic:
      return ReadDic(reader, *type.Rows, value);
    case ValueKind::Optional:
      // The value is added and then read in place. After a failure it is removed again, so that
      // the optional is empty rather than half read.
      if (Read(reader, *type.Rows->RowType, type.Rows->Add(value, {}, 0))) return true;
      type.Rows->Clear(value);
      return false;
    case ValueKind::View:
      return reader.Fail("what was read here would be gone at once");
    // Both have returned before the switch.
    case ValueKind::Json:
    case ValueKind::EnumText:
      break;
  }
  return false;
}

// Points into a container, so it holds only as long as the container isn't changed.
struct Row {
  const void* Key;
  const void* Value;
};

// Gathers the rows of one container, because ForEach can't walk two side by side as EqualRows
// needs.
std::vector<Row> RowsOf(const RowAccess& access, const void* container) {
  std::vector<Row> rows;
  access.ForEach(container, &rows, [](void* rows, const void* key, const void* value) {
    static_cast<std::vector<Row>*>(rows)->push_back({key, value});
  });
  return rows;
}

// Half of what its type holds is the most; the least is 0 or, with a `least` of -1, as far below 0.
void ClampInteger(const ValueType& type, void* value, int least) {
  // For four bytes the shifts give 2147483647 and then 1073741823; twice that is 2147483646, which
  // still fits. With a `least` of -1 the lower limit is -1073741823.
  const int64_t most = std::numeric_limits<int64_t>::max() >> (64 - 8 * type.Size) >> 1;
  Store(type, value, static_cast<uint64_t>(std::clamp<int64_t>(LoadSigned(type, value), least * most, most)));
}

// The order counts: two dictionaries with the same rows in a different order are not equal.
// Containers of different length aren't equal either, as std::equal gets both ends.
bool EqualRows(const RowAccess& access, const void* a, const void* b) {
  const std::vector<Row> left = RowsOf(access, a), right = RowsOf(access, b);
  return std::equal(left.begin(), left.end(), right.begin(), right.end(), [&](const Row& x, const Row& y) {
    return (!access.KeyType || EqualValues(*access.KeyType, x.Key, y.Key)) &&
           EqualValues(*access.RowType, x.Value, y.Value);
  });
}

bool EqualTexts(const ValueType& type, const void* a, const void* b) {
  // Both sides have the same mask, so equal masked letters mean equal texts and nothing needs
  // unmasking.
  if (type.Mask) return *static_cast<const ObscuredString*>(a) == *static_cast<const ObscuredString*>(b);
  return *static_cast<const std::string*>(a) == *static_cast<const std::string*>(b);
}

}  // namespace

std::string JsonResult::Message() const {
  if (*this) return {};
  const std::string place = "line " + std::to_string(Line) + ", column " + std::to_string(Column);
  return place + (Path.empty() ? ": " : ", " + Path + ": ") + Reason;
}

// No plain value is passed for the outermost one, so a record there is written with all its fields
// even when short. Only records in the rows of containers are shortened.
std::string WriteJson(const ValueType& type, const void* value, bool isShort) {
  JsonWriter writer;
  writer.IsShort = isShort;
  Write(writer, type, value);
  return writer.Take();
}

// Text behind the value is a failure too, but it is only looked for when the value itself was
// read. After a failure the value may be half filled, which is why FromOldJson reads into a fresh
// one.
static JsonResult ReadAll(JsonReader reader, const ValueType& type, void* value) {
  if (Read(reader, type, value) && !reader.IsAtEnd()) reader.Fail("the text goes on after its end");
  return reader.Result();
}

JsonResult ReadJson(const ValueType& type, void* value, std::string_view text) {
  return ReadAll(JsonReader(text), type, value);
}

// The list given to the reader is the only difference from ReadJson: it lets LeaveOut succeed.
JsonResult ReadOldJson(const ValueType& type, void* value, std::string_view text, std::vector<std::string>& leftOut) {
  return ReadAll(JsonReader(text, &leftOut), type, value);
}

void BringIntoRange(const ValueType& type, void* value) {
  if (type.Kind == ValueKind::Integer && type.IsSigned) {
    ClampInteger(type, value, 0);
  } else if (type.Kind == ValueKind::Float && !(LoadFloating(type, value) >= 0)) {
    // The negated comparison is also true for NaN, which `< 0` would let through.
    Store(type, value, std::bit_cast<uint32_t>(0.0f));
  } else if (type.Kind == ValueKind::Double && !(LoadFloating(type, value) >= 0)) {
    Store(type, value, std::bit_cast<uint64_t>(0.0));
  } else if (type.Kind == ValueKind::Record) {
    for (const Field& field : type.Fields()) {
      void* const member = static_cast<char*>(value) + field.Offset;
      // The name belongs to the field and not to its type, so the decision falls here, before the
      // call goes down. A floating field with such a name is still held at 0 or above.
      const bool isChange = field.Name.ends_with("Delta") && field.Type->Kind == ValueKind::Integer;
      isChange ? ClampInteger(*field.Type, member, -1) : BringIntoRange(*field.Type, member);
    }
  } else if (type.Rows) {
    // ForEach hands out const pointers, but the container came in as changeable, so the cast is
    // allowed. Only values change, never keys, so the rows stay where they are.
    for (const Row& row : RowsOf(*type.Rows, value)) BringIntoRange(*type.Rows->RowType, const_cast<void*>(row.Value));
  }
}

// Both must be of the given type. The answer also decides which fields WriteRecord leaves out.
bool EqualValues(const ValueType& type, const void* a, const void* b) {
  switch (type.Kind) {
    case ValueKind::Bool:
    case ValueKind::Integer:
    case ValueKind::EnumText:
      // Load keeps only the bytes of the type's size, so the comparison sees nothing of the memory
      // beside it.
      return Load(type, a) == Load(type, b);
    case ValueKind::Float:
    case ValueKind::Double:
      // Compared as numbers, not as bits: 0 and -0 are equal, while NaN differs even from itself,
      // so a short text always contains such a field.
      return LoadFloating(type, a) == LoadFloating(type, b);
    case ValueKind::Text:
      return EqualTexts(type, a, b);
    case ValueKind::View:
      return *static_cast<const std::string_view*>(a) == *static_cast<const std::string_view*>(b);
    case ValueKind::Date:
      return *static_cast<const DateTime*>(a) == *static_cast<const DateTime*>(b);
    case ValueKind::Json:
      return *static_cast<const JsonValue*>(a) == *static_cast<const JsonValue*>(b);
    case ValueKind::List:
    case ValueKind::Optional:
    case ValueKind::Dic:
      return EqualRows(*type.Rows, a, b);
    case ValueKind::Record:
      break;
  }
  // Records are equal when all their fields are. Bytes between the fields don't count, which
  // comparing the memory as a whole would get wrong.
  const std::vector<Field>& fields = type.Fields();
  return std::all_of(fields.begin(), fields.end(), [&](const Field& field) {
    return EqualValues(*field.Type, static_cast<const char*>(a) + field.Offset,
                       static_cast<const char*>(b) + field.Offset);
  });
}

// Pairs the names with the fields by position, so both must have the same order and number. Each
// field's address must lie within the object, as the offset is the distance between the two.
std::vector<Field> ListFieldsOf(const void* object, std::string_view names,
                                std::initializer_list<FieldOfObject> fields) {
  std::vector<Field> list;
  list.reserve(fields.size());
  for (const FieldOfObject& field : fields) {
    const std::string_view name = names.substr(0, names.find(','));
    // Cuts off the name with its comma and blanks: "X, Y" becomes "Y" as the search from 1 finds
    // 3. After the last name the search finds nothing, and min then removes the rest.
    names.remove_prefix(std::min(names.size(), names.find_first_not_of(", ", name.size())));
    const auto offset = static_cast<size_t>(static_cast<const char*>(field.Address) - static_cast<const char*>(object));
    // The name is also kept ready with quotes and colon, so that writing and the quick match in
    // ReadFieldName need only one step.
    list.push_back({name, '"' + std::string(name) + "\":", offset, field.Type});
  }
  return list;
}

// Sets one bool, chosen by the member pointer, in each field named in the list. Every name must be
// that of a field.
void SetRule(std::vector<Field>& fields, std::string_view names, bool Field::*rule) {
  while (!names.empty()) {
    const std::string_view name = names.substr(0, names.find(','));
    (*std::ranges::find(fields, name, &Field::Name)).*rule = true;
    names.remove_prefix(std::min(names.size(), names.find_first_not_of(", ", name.size())));
  }
}

// The sample object only lends its addresses for the offsets; its values aren't used. The names
// are also those in the JSON text, so changing one means that texts written before no longer
// match.
template <>
const std::vector<Field>& FieldsOf<Vec2>() {
  static const Vec2 vec;
  static const std::vector<Field> fields = ListFieldsOf(&vec, "X, Y", {vec.X, vec.Y});
  return fields;
}

template <>
const std::vector<Field>& FieldsOf<Vec3>() {
  static const Vec3 vec;
  static const std::vector<Field> fields = ListFieldsOf(&vec, "X, Y, Z", {vec.X, vec.Y, vec.Z});
  return fields;
}

}  // namespace Tovalen
