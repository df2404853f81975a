// Monsters, and the packs in which they come.
#pragma once

#include "data/tables/Keys.h"

namespace Tovalen {

NAMED_ENUM(MonsterKindEnum, None, Human, Giant)
NAMED_ENUM(MonsterHumanBoneEnum, Default, Boss)
NAMED_ENUM(MonsterTargetKindEnum, None, ToPlayer, Around, Stop, EnemySight)

struct MonsterInfo {
  RowKey Monster_Key;
  MonsterKindEnum Monster_Kind_Type{};
  TextKey Monster_Name_Language_Key;
  PictureKey Monster_Image_Address;
  FIELDS(MonsterInfo, Monster_Key, Monster_Kind_Type, Monster_Name_Language_Key, Monster_Image_Address)
};

// The body of a monster.
struct MonsterHumanInfo {
  MonsterHumanBoneEnum Bone_Type{};
  PictureKey Parts_Body;
  KeyOf<"MonsterSTO.AnimationInfoDic"> Animation_Key;
  FIELDS(MonsterHumanInfo, Bone_Type, Parts_Body, Animation_Key)
};

struct MonsterAnimationInfo {
  ClipsKey Controller_Address;
  FIELDS(MonsterAnimationInfo, Controller_Address)
};

// One kind of monster in a pack. All rows with the same `Spawn_Key` come together.
struct MonsterSpawnPackData {
  FreeKey Spawn_Key;
  MonsterKey Monster_Key;
  int Spawn_Count = 0;
  float Monster_Size = 0;
  double Monster_Attack_Stat = 0;
  double Monster_Hp_Per = 0;
  float Monster_Attack_Range_Stat = 0;
  float Monster_Attack_Speed = 0;
  float Monster_Move_Speed = 0;
  MonsterTargetKindEnum Target_Type{};
  PackKey Reward_Pack_Key;
  FIELDS(MonsterSpawnPackData, Spawn_Key, Monster_Key, Spawn_Count, Monster_Size, Monster_Attack_Stat, Monster_Hp_Per,
         Monster_Attack_Range_Stat, Monster_Attack_Speed, Monster_Move_Speed, Target_Type, Reward_Pack_Key)
  MAY_BE_BLANK(Reward_Pack_Key)
  ABOVE_ZERO(Spawn_Count, Monster_Size, Monster_Attack_Speed)
};

struct MonsterSTO {
  static const MonsterSTO& GetInstance();

  Dic<std::string, MonsterInfo> MonsterInfoDic;
  Dic<MonsterKey, MonsterHumanInfo> MonsterHumanDic;
  Dic<std::string, MonsterAnimationInfo> AnimationInfoDic;
  Built<Dic<std::string, std::vector<MonsterSpawnPackData>>> MonsterSpawnPackListDic;
  std::vector<MonsterSpawnPackData> MonsterSpawnPackList;

  void OnLoad();
  void OnCheck(TableCheck& check) const;
  FIELDS(MonsterSTO, MonsterInfoDic, MonsterHumanDic, AnimationInfoDic, MonsterSpawnPackListDic, MonsterSpawnPackList)
};

}  // namespace Tovalen
