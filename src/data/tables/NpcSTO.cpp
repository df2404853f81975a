#include "data/tables/NpcSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(NpcSTO)

void NpcSTO::OnLoad() {
  NpcMapPlaceDic = GroupBy(&NpcMapPlaceRowData::Map_Key, std::exchange(NpcMapPlaceOriginList, {}));
  NpcActPatternDic = GroupBy(&NpcActPatternRowData::Pattern_Key, std::exchange(NpcActPatternList, {}));
}

void NpcSTO::OnCheck(TableCheck& check) const {
  std::set<std::string_view> placed;
  for (const auto& [map, places] : NpcMapPlaceDic) {
    for (const NpcMapPlaceRowData& place : places) placed.insert(place.Npc_Key);
  }
  for (const auto& [key, npc] : NpcInfoDic) {
    check.Expect(placed.contains(key), {"NpcInfoDic", key, "Name_Language_Key"}, "NpcMapPlaceOriginList has no place");
    const auto* acts = NpcActPatternDic.Find(npc.Pattern_Key);
    check.Expect(npc.Pattern_Key.empty() || acts, {"NpcInfoDic", key, "Pattern_Key"}, "no act has it");
    const bool isCommand =
        std::ranges::find(NpcCommandList, npc.Command_Key, &NpcCommandRowData::Command_Key) != NpcCommandList.end();
    check.Expect(npc.Command_Key.empty() || isCommand, {"NpcInfoDic", key, "Command_Key"}, "no command has it");
  }
  for (const auto& [key, acts] : NpcActPatternDic) {
    for (const NpcActPatternRowData& act : acts) {
      check.Expect(act.Next_Index <= std::ssize(acts), {"NpcActPatternList", key, "Next_Index"},
                   "there is no such act");
    }
  }
  for (const NpcCommandRowData& command : NpcCommandList) {
    check.Expect(command.Menu_Key.empty() != command.Content_Key.empty(),
                 {"NpcCommandList", command.Command_Key, "Menu_Key"}, "it leads to one place: an entry or a content");
  }
}

}  // namespace Tovalen
