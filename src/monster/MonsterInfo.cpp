#include "monster/MonsterInfo.h"

#include "common/RowOf.h"
#include "common/items/GetSprite.h"
#include "common/words/GetWord.h"

namespace Tovalen {

const MonsterInfo* MonsterInfoSystem::GetMonsterInfo(std::string_view monsterKey) {
  return FindRow(MonsterSTO::GetInstance().MonsterInfoDic, monsterKey, "GetMonsterInfo Error : ");
}

const MonsterHumanInfo* MonsterInfoSystem::GetMonsterHumanInfo(std::string_view monsterKey) {
  return MonsterSTO::GetInstance().MonsterHumanDic.Find(monsterKey);
}

std::string MonsterInfoSystem::GetMonsterProfileSprite(std::string_view monsterKey) {
  const auto& monsters = MonsterSTO::GetInstance().MonsterInfoDic;
  return GetSprite::Path(RowOf(monsters, monsterKey, "GetMonsterProfileSprite Error : ").Monster_Image_Address);
}

LiveText MonsterInfoSystem::GetMonsterName(std::string_view monsterKey) {
  const MonsterInfo* info = GetMonsterInfo(monsterKey);
  return info && !info->Monster_Name_Language_Key.empty() ? GetWord::Key(info->Monster_Name_Language_Key) : "";
}

LiveText MonsterInfoSystem::GetMonsterNameBySpawnPackFirst(std::string_view spawnKey) {
  const MonsterSpawnPackData* pack = MonsterSpawnPackInfoSystem::GetSpawnPackFirst(spawnKey);
  return pack ? GetMonsterName(pack->Monster_Key) : "";
}

const std::vector<MonsterSpawnPackData>& MonsterSpawnPackInfoSystem::GetSpawnPackList(std::string_view spawnKey) {
  return RowOf(MonsterSTO::GetInstance().MonsterSpawnPackListDic, spawnKey, "GetSpawnPackInfo Fault Key : ");
}

const MonsterSpawnPackData* MonsterSpawnPackInfoSystem::GetSpawnPackFirst(std::string_view spawnKey) {
  const std::vector<MonsterSpawnPackData>& list = GetSpawnPackList(spawnKey);
  return list.empty() ? nullptr : &list[0];
}

int MonsterSpawnPackInfoSystem::GetSpawnMonsterCount(std::string_view spawnKey) {
  int count = 0;
  for (const MonsterSpawnPackData& pack : GetSpawnPackList(spawnKey)) count += pack.Spawn_Count;
  return count;
}

std::string MonsterSpawnPackInfoSystem::GetSpawnPackFirstMonsterProfileSprite(std::string_view spawnKey) {
  const MonsterSpawnPackData* pack = GetSpawnPackFirst(spawnKey);
  if (!pack) return "";
  if (!pack->Monster_Key.empty()) return MonsterInfoSystem::GetMonsterProfileSprite(pack->Monster_Key);
  TellMissingRow("GetSpawnPackFirstMonsterProfileSprite Fault Key : ", spawnKey);
  return "";
}

}  // namespace Tovalen
