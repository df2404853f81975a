// The row of a table that ought to be there. When it isn't, the log says so and a blank one answers: the game goes on.
//
//   const DungeonInfo& dungeon = RowOf(DungeonSTO::GetInstance().DungeonInfoDic, key, "GetDungeonInfo Not Found Key : ");
//
// FindRow says it as well, and answers nullptr: for those who do something else then. Where a row may be missing, take
// the dictionary's own Find.
#pragma once

#include "engine/data/Dic.h"

namespace Tovalen {

void TellMissingRow(std::string_view fault, std::string_view key);

template <class K, class V>
const V* FindRow(const Dic<K, V>& rows, typename Dic<K, V>::KeyView key, std::string_view fault) {
  const V* const row = rows.Find(key);
  if (row) return row;
  if constexpr (NumberKey<K>) {
    TellMissingRow(fault, std::to_string(static_cast<int64_t>(key)));
  } else {
    TellMissingRow(fault, key);
  }
  return nullptr;
}

template <class K, class V>
const V& RowOf(const Dic<K, V>& rows, typename Dic<K, V>::KeyView key, std::string_view fault) {
  static const V Blank{};
  const V* const row = FindRow(rows, key, fault);
  return row ? *row : Blank;
}

}  // namespace Tovalen
