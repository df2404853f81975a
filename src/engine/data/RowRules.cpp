#include "engine/data/RowRules.h"

#include "engine/DateTime.h"
#include "engine/data/JsonText.h"
#include "engine/data/Record.h"

namespace Tovalen {
namespace {

const void* CellOf(const Field& column, const void* row) {
  return static_cast<const char*>(row) + column.Offset;
}

bool IsNumber(const ValueType& type) {
  return (type.Kind == ValueKind::Integer && !type.Names) || type.Kind == ValueKind::Float ||
         type.Kind == ValueKind::Double;
}

double NumberIn(const ValueType& type, const void* value) {
  JsonNumber number;
  number.Parse(WriteJson(type, value));
  return number.ToDouble();
}

void ForEach(const RowAccess& access, const void* rows, const std::function<void(const void* row)>& visit) {
  access.ForEach(rows, const_cast<std::function<void(const void*)>*>(&visit),
                 [](void* visit, const void*, const void* row) {
                   (*static_cast<const std::function<void(const void*)>*>(visit))(row);
                 });
}

bool HasRows(const RowAccess& access, const void* rows) {
  bool isThere = false;
  ForEach(access, rows, [&](const void*) { isThere = true; });
  return isThere;
}

// A text, list or date that holds nothing.
bool IsEmpty(const ValueType& type, const void* value) {
  if (type.Rows) return !HasRows(*type.Rows, value);
  if (type.Kind == ValueKind::Date) return !static_cast<const DateTime*>(value)->IsSet();
  return type.Kind == ValueKind::Text && !type.Mask && static_cast<const std::string*>(value)->empty();
}

// Of what a file says nothing about: whether the declaration does.
bool HasOwnValue(const Field& column, const void* row) {
  const ValueType& type = *column.Type;
  const void* const cell = CellOf(column, row);
  if (type.IsBuilt || column.MayBeBlank) return true;
  if (type.Kind == ValueKind::Record) {
    return std::ranges::all_of(type.Fields(), [&](const Field& part) { return HasOwnValue(part, cell); });
  }
  const bool isPlain = type.Kind <= ValueKind::Double || type.Kind == ValueKind::EnumText;
  return isPlain ? WriteJson(type, cell) != (type.Kind == ValueKind::Bool ? "false" : "0") : !IsEmpty(type, cell);
}

bool MayBeNegative(std::string_view column) {
  return column.size() == 1 || column.find("Position") != column.npos;
}

std::string_view FaultOf(const Field& column, const ValueType& type, const void* value) {
  if (type.Kind == ValueKind::List && IsNumber(*type.Rows->RowType)) {
    std::string_view fault;
    ForEach(*type.Rows, value, [&](const void* part) {
      if (fault.empty()) fault = FaultOf(column, *type.Rows->RowType, part);
    });
    if (!fault.empty()) return fault;
  }
  if (!IsNumber(type)) return IsEmpty(type, value) && !column.MayBeBlank ? "it is empty" : "";
  const double number = NumberIn(type, value);
  if (column.IsAboveZero && !(number > 0)) return "must be above 0";
  return number < 0 && !MayBeNegative(column.Name) ? "can't be below 0" : "";
}

// Dates as their ticks; nothing for what can't begin or end.
std::optional<double> MomentIn(const ValueType& type, const void* value) {
  if (IsNumber(type)) return NumberIn(type, value);
  std::optional<DateTime> date;
  if (type.Kind == ValueKind::Date) date = *static_cast<const DateTime*>(value);
  if (type.Kind == ValueKind::Text && !type.Mask) date = DateTime::FromIso(*static_cast<const std::string*>(value));
  if (!date || !date->IsSet()) return std::nullopt;
  return static_cast<double>(date->Ticks);
}

const Field* EndOf(const std::vector<Field>& columns, const Field& start) {
  for (const std::string_view word : {"Start", "Publish"}) {
    const size_t at = std::string_view(start.Name).find(word);
    if (at == std::string_view::npos) continue;
    std::string name(start.Name);
    const auto end = std::ranges::find(columns, name.replace(at, word.size(), "End"), &Field::Name);
    if (end != columns.end()) return &*end;
  }
  return nullptr;
}

bool IsWeight(const Field& column) {
  const ValueType& type = column.Type->Kind == ValueKind::List ? *column.Type->Rows->RowType : *column.Type;
  return IsNumber(type) && !column.Type->IsBuilt &&
         std::ranges::any_of(std::array{"Rate", "Rates", "Weight"},
                             [&](const char* ending) { return column.Name.ends_with(ending); });
}

}  // namespace

void RowRules::Check(const std::vector<Field>& columns, const void* row, const std::vector<const Field*>& filled,
                     const std::string& place) {
  const auto tell = [&](const Field& column, std::string_view what) {
    faults.push_back(std::string(place).append(column.Name).append(": ").append(what));
  };
  for (const Field& column : columns) {
    const bool isFilled = std::ranges::count(filled, &column) > 0;
    if (!isFilled && !MayLackColumns && !HasOwnValue(column, row)) tell(column, "it is missing");
    if (!isFilled) continue;
    if (IsWeight(column)) addWeight(columns, column, row, place);
    const std::string_view fault = FaultOf(column, *column.Type, CellOf(column, row));
    if (!fault.empty()) tell(column, fault);
    const Field* const end = EndOf(columns, column);
    if (!end) continue;
    const std::optional<double> from = MomentIn(*column.Type, CellOf(column, row));
    const std::optional<double> to = MomentIn(*end->Type, CellOf(*end, row));
    const bool isLater = !from || !to || (IsNumber(*column.Type) ? *to >= *from : *to > *from);
    if (!isLater) tell(*end, "it must come after " + std::string(column.Name));
  }
}

void RowRules::addWeight(const std::vector<Field>& columns, const Field& column, const void* row,
                         const std::string& place) {
  const ValueType& type = *column.Type;
  const void* const cell = CellOf(column, row);
  double sum = 0;
  std::string group;
  if (type.Rows) {
    group = place;  // the list is one of its own
    ForEach(*type.Rows, cell, [&](const void* part) { sum += NumberIn(*type.Rows->RowType, part); });
  } else {
    sum = NumberIn(type, cell);
    const auto owner = std::ranges::find_if(columns, [&](const Field& key) {
      const char* const target = key.Type->Target;
      return target && (!*target || std::string_view(target).starts_with(ownKeys));
    });
    if (owner != columns.end()) group = *static_cast<const std::string*>(CellOf(*owner, row));
  }
  const Weights first{.Place = std::string(place).append(column.Name).append(": ")};
  weights.try_emplace({&column, group}, first).first->second.Sum += sum;
}

void RowRules::CheckWeights() {
  for (const auto& [group, found] : weights) {
    if (!(found.Sum > 0)) faults.push_back(found.Place + "one of the weights must be above 0");
  }
}

}  // namespace Tovalen
