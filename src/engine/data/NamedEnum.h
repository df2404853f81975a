// Enumerations that know their names, for those that the game writes as text: keys of saved rows, columns of tables,
// names of leaderboards, fields of the event log.
//
//   NAMED_ENUM(LeaderboardEnum, None, Stage, Tower)
//   NameOf(LeaderboardEnum::Stage)         // "Stage"
//   ValueOf<LeaderboardEnum>("Tower")      // none when no value has the name
#pragma once

namespace Tovalen {

// The values of one enumeration in the order in which they are declared.
class EnumNames {
 public:
  struct Row {
    std::string_view Name;
    int32_t Value;
  };

  explicit EnumNames(std::string_view declaration);

  std::string_view NameOf(int32_t value) const;  // empty when no name has the value
  const Row* Find(std::string_view name) const;

  auto begin() const { return rows.begin(); }
  auto end() const { return rows.end(); }

 private:
  std::vector<Row> rows;
};

#define NAMED_ENUM(Name, ...)                      \
  enum class Name : int32_t { __VA_ARGS__ };       \
  constexpr std::string_view DeclarationOf(Name) { \
    return #__VA_ARGS__;                           \
  }

template <class E>
const EnumNames& NamesOf() {
  static const EnumNames names(DeclarationOf(E()));
  return names;
}

template <class E>
std::string_view NameOf(E value) {
  return NamesOf<E>().NameOf(static_cast<int32_t>(value));
}

template <class E>
std::optional<E> ValueOf(std::string_view name) {
  const EnumNames::Row* row = NamesOf<E>().Find(name);
  return row ? std::optional(static_cast<E>(row->Value)) : std::nullopt;
}

}  // namespace Tovalen
