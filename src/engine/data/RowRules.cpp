/*
 * Holds table rows against rules drawn from the names and types of their columns. On the first row
 * of a kind of record, Check has its fields turned into ColumnRules, which later rows of that kind
 * reuse, and faults go as text into the list the caller handed over. Weights can't be judged row
 * by row: Check only sums them up by group, and CheckWeights, called after the last row, reports
 * the groups whose sum isn't above 0.
 */
#include "engine/data/RowRules.h"

#include "engine/DateTime.h"
#include "engine/data/PlainValue.h"

namespace Tovalen {

// By which something is drawn.
struct Weights {
  double Sum = 0;
  // The first row of the group, which is blamed for it. An empty file name marks a group that has
  // no row yet.
  RowPlace First;
};

// Member, End and Group point into the record's own list of fields, so that list must stay where
// it is as long as the rules are used.
struct ColumnRule {
  const Field* Member;
  const ValueType* Part;  // of a list what it holds, else the column's own type
  bool IsNumber;
  bool IsWeight;
  bool MayBeNegative;
  const Field* End;  // of the span that starts here
  const Field* Group;  // weights of rows that name the same there belong together
  Dic<std::string, Weights> WeightsByGroup;
};

namespace {

const void* CellOf(const Field& column, const void* row) {
  return static_cast<const char*>(row) + column.Offset;
}

// An integer with names is an enum: its values are no amounts, so rules about signs don't touch
// it.
bool IsNumber(const ValueType& type) {
  return (type.Kind == ValueKind::Integer && !type.Names) || type.Kind == ValueKind::Float ||
         type.Kind == ValueKind::Double;
}

// A plain function pointer can't capture, so the visitor travels as a void pointer and is cast
// back. It lives on the caller's stack, which is enough as long as the visits happen during the
// call.
template <class F>
void ForEach(const RowAccess& access, const void* rows, F visit) {
  access.ForEach(rows, &visit, [](void* visit, const void*, const void* row) { (*static_cast<F*>(visit))(row); });
}

// A text, list or date that holds nothing.
bool IsEmpty(const ValueType& type, const void* value) {
  if (type.Rows) {
    bool isEmpty = true;
    ForEach(*type.Rows, value, [&](const void*) { isEmpty = false; });
    return isEmpty;
  }
  if (type.Kind == ValueKind::Date) return !static_cast<const DateTime*>(value)->IsSet();
  if (type.Kind == ValueKind::View) return static_cast<const std::string_view*>(value)->empty();
  // Numbers, bools and enums end up here as not empty: a 0 in a cell is a value.
  return type.Kind == ValueKind::Text && static_cast<const std::string*>(value)->empty();
}

// Whether the declaration gives a column its value, where the file says nothing about it.
bool HasOwnValue(const Field& column, const void* row) {
  const ValueType& type = *column.Type;
  const void* const cell = CellOf(column, row);
  if (type.IsBuilt || column.MayBeBlank) return true;
  if (type.Kind == ValueKind::Record) {
    return std::ranges::all_of(type.Fields(), [&](const Field& part) { return HasOwnValue(part, cell); });
  }
  // A default of 0 can't be told from no default, so it doesn't count: `int Max_Level = 40;` may
  // be left out, the same member with 0 is reported as missing.
  return type.Size ? NumberIn(type, cell) != 0 : !IsEmpty(type, cell);
}

// Cells 3, -1 and 2 of a list give a Least of -1 and a Sum of 4. Least starts at infinity so that
// an empty list breaks no rule about signs.
struct Numbers {
  double Least = std::numeric_limits<double>::infinity();
  double Sum = 0;
};

Numbers NumbersIn(const ColumnRule& column, const void* cell) {
  Numbers numbers;
  const auto add = [&](const void* part) {
    const double number = NumberIn(*column.Part, part);
    numbers.Least = std::min(number, numbers.Least);
    numbers.Sum += number;
  };
  const RowAccess* const list = column.Member->Type->Rows;
  list ? ForEach(*list, cell, add) : add(cell);
  return numbers;
}

// Tells one fault at most, that of the sign first. An empty list of numbers passes both
// comparisons with its infinite Least and is then caught as empty, unless it may be blank.
std::string_view FaultOf(const ColumnRule& column, const void* cell) {
  const Field& member = *column.Member;
  if (column.IsNumber) {
    const double least = NumbersIn(column, cell).Least;
    if (member.IsAboveZero && !(least > 0)) return "must be above 0";
    if (least < 0 && !column.MayBeNegative) return "can't be below 0";
  }
  return !member.MayBeBlank && IsEmpty(*member.Type, cell) ? "it is empty" : "";
}

// Dates as their ticks; nothing for what can't begin or end.
std::optional<double> MomentIn(const ValueType& type, const void* value) {
  if (IsNumber(type)) return NumberIn(type, value);
  std::optional<DateTime> date;
  if (type.Kind == ValueKind::Date) date = *static_cast<const DateTime*>(value);
  if (type.Kind == ValueKind::Text) date = DateTime::FromIso(*static_cast<const std::string*>(value));
  if (!date || !date->IsSet()) return std::nullopt;
  return static_cast<double>(date->Ticks);
}

// Numbers may be equal, since a span from 5 to 5 still holds the 5, but a date must be truly
// later. If either end has no moment, there is nothing to compare and the span passes.
bool IsLater(const Field& start, const Field& end, const void* row) {
  const std::optional<double> from = MomentIn(*start.Type, CellOf(start, row));
  const std::optional<double> to = MomentIn(*end.Type, CellOf(end, row));
  return !from || !to || (IsNumber(*start.Type) ? *to >= *from : *to > *from);
}

// Swaps the first "Start" or "Publish" in the name for "End" and looks for a column of that name:
// "Publish_Date" leads to "End_Date". Null means that no span starts here.
const Field* EndOf(const std::vector<Field>& columns, const Field& start) {
  for (const std::string_view word : {"Start", "Publish"}) {
    const size_t at = start.Name.find(word);
    if (at == std::string_view::npos) continue;
    std::string name(start.Name);
    const auto end = std::ranges::find(columns, name.replace(at, word.size(), "End"), &Field::Name);
    if (end != columns.end()) return &*end;
  }
  return nullptr;
}

// The first column that fits wins. Null puts all rows of the table into one group.
const Field* GroupOf(const std::vector<Field>& columns, std::string_view ownKeys) {
  const auto group = std::ranges::find_if(columns, [&](const Field& key) {
    const char* const target = key.Type->Target;
    return target && (!*target || std::string_view(target).starts_with(ownKeys));
  });
  return group == columns.end() ? nullptr : &*group;
}

bool EndsWithOneOf(std::string_view column, std::initializer_list<std::string_view> endings) {
  return std::ranges::any_of(endings, [&](std::string_view ending) { return column.ends_with(ending); });
}

}  // namespace

// The dot keeps similar table names apart: for a table Item, a target that starts with "Item." is
// its own, while one that starts with "ItemGroup." isn't.
RowRules::RowRules(std::string_view table, std::vector<std::string>& faults)
    : ownKeys(std::string(table) + '.'), faults(faults) {}
RowRules::~RowRules() = default;

// A kind of record is recognized by the address of its first field. Looking at front() needs rules
// that aren't empty, which holds because Check turns away records without fields. The deque
// matters, too: adding a kind leaves the older ones in place, so `last` and references to them
// stay valid.
std::vector<ColumnRule>& RowRules::rulesOf(const std::vector<Field>& columns) {
  const auto isOf = [&](const auto& rules) { return rules.front().Member == columns.data(); };
  if (last && isOf(*last)) return *last;
  const auto known = std::ranges::find_if(records, isOf);
  last = known == records.end() ? &records.emplace_back() : &*known;
  std::vector<ColumnRule>& rules = *last;
  if (!rules.empty()) return rules;
  for (const Field& member : columns) {
    const ValueType& part = member.Type->Kind == ValueKind::List ? *member.Type->Rows->RowType : *member.Type;
    const bool isNumber = IsNumber(part);
    // Endings are compared with their case: "Drop_Rate" is a weight, "Rate_Limit" isn't.
    rules.push_back({
        .Member = &member,
        .Part = &part,
        .IsNumber = isNumber,
        .IsWeight = isNumber && !member.Type->IsBuilt && EndsWithOneOf(member.Name, {"Rate", "Rates", "Weight"}),
        .MayBeNegative = member.Name.size() == 1 || member.Name.find("Position") != member.Name.npos,
        .End = EndOf(columns, member),
        .Group = GroupOf(columns, ownKeys),
    });
  }
  return rules;
}

void RowRules::Check(const std::vector<Field>& columns, const void* row, const std::vector<bool>& isFilled,
                     RowPlace place) {
  if (columns.empty()) return;
  const auto tell = [&](const Field& column, std::string_view what) {
    faults.push_back(place.Text().append(column.Name).append(": ").append(what));
  };
  for (ColumnRule& column : rulesOf(columns)) {
    const Field& member = *column.Member;
    // `isFilled` runs parallel to the columns, so a field's distance from the first one is its
    // index.
    if (!isFilled[&member - columns.data()]) {
      if (!MayLackColumns && !HasOwnValue(member, row)) tell(member, "it is missing");
      // A column the file leaves out keeps its default, which isn't held against the rules for
      // signs, spans and weights.
      continue;
    }
    if (column.IsWeight) addWeight(column, row, place);
    const std::string_view fault = FaultOf(column, CellOf(member, row));
    if (!fault.empty()) tell(member, fault);
    if (column.End && !IsLater(member, *column.End, row)) {
      tell(*column.End, "it must come after " + std::string(member.Name));
    }
  }
}

// A list is keyed by its place and so stands alone, a grouped column by the text of its group, and
// the rest share the empty key. Each weight column has sums of its own.
void RowRules::addWeight(ColumnRule& column, const void* row, RowPlace place) {
  std::string group;
  if (column.Member->Type->Rows) {
    group = place.Text();  // the list is one of its own
  } else if (column.Group) {
    // The cell is read as a std::string whatever its type says, so a column with such a Target
    // must be stored as one.
    group = *static_cast<const std::string*>(CellOf(*column.Group, row));
  }
  Weights& weights = column.WeightsByGroup[group];
  if (weights.First.File.empty()) weights.First = place;
  weights.Sum += NumbersIn(column, CellOf(*column.Member, row)).Sum;
}

void RowRules::CheckWeights() {
  for (const std::vector<ColumnRule>& rules : records) {
    for (const ColumnRule& column : rules) {
      for (const auto& [group, weights] : column.WeightsByGroup) {
        // The sum can stand for "one is above 0" because negative weights are already faults by
        // themselves. Weights 0, 0 and 5 pass, 0 and 0 are reported once, at the group's first
        // row.
        if (weights.Sum > 0) continue;
        faults.push_back(weights.First.Text().append(column.Member->Name) + ": one of the weights must be above 0");
      }
    }
  }
}

}  // namespace Tovalen
