#include "data/tables/MonsterSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(MonsterSTO)

void MonsterSTO::OnLoad() {
  MonsterSpawnPackListDic = GroupBy(&MonsterSpawnPackData::Spawn_Key, std::exchange(MonsterSpawnPackList, {}));
}

// Monsters of which this isn't true never appear, never arrive or never strike.
void MonsterSTO::OnCheck(TableCheck& check) const {
  for (const auto& [pack, rows] : MonsterSpawnPackListDic) {
    for (const MonsterSpawnPackData& row : rows) {
      const auto expect = [&](bool isTrue, std::string_view column, std::string_view what) {
        check.Expect(isTrue, {"MonsterSpawnPackList", pack, row.Monster_Key, column}, what);
      };
      const MonsterInfo* monster = MonsterInfoDic.Find(row.Monster_Key);
      expect(monster && monster->Monster_Kind_Type == MonsterKindEnum::Human, "Monster_Key",
             "only those of the kind Human can fight");
      const MonsterHumanInfo* body = MonsterHumanDic.Find(row.Monster_Key);
      expect(body, "Monster_Key", "it has no body");
      const bool isBoss = body && body->Bone_Type == MonsterHumanBoneEnum::Boss;
      expect(!isBoss || row.Spawn_Count == 1, "Spawn_Count", "a boss comes alone, so nobody could beat the others");
      expect(row.Monster_Attack_Range_Stat > 0.5f, "Monster_Attack_Range_Stat", "must be above 0.5");
      expect(row.Target_Type != MonsterTargetKindEnum::None, "Target_Type", "it would stand still");
    }
  }
}

}  // namespace Tovalen
