// What the columns of tables hold besides numbers and texts: keys that name something, each with a type that says what,
// and members that the game builds itself.
//
//   PackKey Reward_Item_Pack_Key;                             // names a row of ItemSTO.ItemPackDic
//   KeyOf<"PartnerSTO.PartnerInfoDic"> Required_Partner_Key;  // any other dictionary of a table, its header isn't needed
//   Dic<ItemKey, EquipmentInfo> WeaponDic;                    // the keys of these rows name items
//   MAY_BE_BLANK(Required_Partner_Key)                        // below FIELDS; all other columns must be filled
//   ABOVE_ZERO(Open_Level)
//
// They are texts to all code. `./test` and the start of the game tell which cell names something that isn't there.
#pragma once

#include "engine/data/NamedEnum.h"
#include "engine/data/Record.h"

namespace Tovalen {

class TableCheck;

template <size_t Size>
struct TargetName {
  constexpr TargetName(const char (&text)[Size]) { std::copy_n(text, Size, Text); }
  char Text[Size];
};

template <TargetName Target>
struct KeyOf : std::string {
  using std::string::string;
  using std::string::operator=;
  explicit KeyOf(std::string text) : std::string(std::move(text)) {}
};

using ItemKey = KeyOf<"ItemSTO.ItemInfoDic">;
using MapKey = KeyOf<"MapSTO.MapDic">;
using MonsterKey = KeyOf<"MonsterSTO.MonsterInfoDic">;
using OpenKey = KeyOf<"OpenSTO.InfoDic">;  // of a place, tab or entry that opens with a class
using PackKey = KeyOf<"ItemSTO.ItemPackDic">;
using SpawnKey = KeyOf<"MonsterSTO.MonsterSpawnPackListDic">;
using StatKey = KeyOf<"StatSTO.InfoListDic">;

// What no file of assets/tables/ holds; CheckTables.cpp knows how to find it.
using ClipsKey = KeyOf<"clips">;
using DateText = KeyOf<"date">;
using PictureKey = KeyOf<"picture">;
using ScreenKey = KeyOf<"screen">;  // one of assets/screens/
using SoundKey = KeyOf<"sound">;
using TextKey = KeyOf<"text">;  // a line of assets/lang/texts.tsv

// The key of a group that the rows themselves make, or one whose meaning depends on another column: the table's OnCheck
// looks after it.
using FreeKey = KeyOf<"">;

// A member that OnLoad fills from the others; in a file it is refused.
template <class T>
struct Built : T {
  using T::T;
  using T::operator=;
  explicit Built(T value) : T(std::move(value)) {}
};

// In a row of a dictionary: its own key, filled when the row is read.
using RowKey = Built<std::string>;

template <TargetName Target>
struct ValueTypeOf<KeyOf<Target>> {
  static constexpr ValueType Get() { return {.Kind = ValueKind::Text, .Target = Target.Text}; }
};

// A text that stays where it was read, for what is long and seldom needed.
template <>
struct ValueTypeOf<std::string_view> {
  static constexpr ValueType Get() { return {ValueKind::View}; }
};

template <class T>
struct ValueTypeOf<Built<T>> {
  static constexpr ValueType Get() {
    ValueType type = TypeOf<T>;
    type.IsBuilt = true;
    return type;
  }
};

}  // namespace Tovalen
