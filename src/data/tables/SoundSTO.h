// The table of sounds: where the clip of a sound key lies.
#pragma once

#include "engine/data/Dic.h"
#include "engine/data/NamedEnum.h"

namespace Tovalen {

NAMED_ENUM(SoundKeyEnum, Sound_Bgm_Battle_Boss, Sound_Bgm_Battle_Default, Sound_Boss_BGM, Sound_Boss_Die,
           Sound_Boss_Warning, Sound_Dialogue_GQ_001_1, Sound_Dialogue_GQ_001_2, Sound_Dialogue_GQ_001_3,
           Sound_Dialogue_GQ_001_4, Sound_Dialogue_GQ_002_1, Sound_Dialogue_GQ_002_2, Sound_Dialogue_GQ_003,
           Sound_Dialogue_GQ_004_1, Sound_Dialogue_GQ_004_2, Sound_Dialogue_GQ_005, Sound_Dialogue_GQ_006_1,
           Sound_Dialogue_GQ_006_2, Sound_Dialogue_GQ_007_1, Sound_Dialogue_GQ_007_2, Sound_Dialogue_GQ_008_1,
           Sound_Dialogue_GQ_008_2, Sound_Dialogue_GQ_008_3, Sound_Dialogue_GQ_009_1, Sound_Dialogue_GQ_009_2,
           Sound_Dialogue_GQ_010_1, Sound_Dialogue_GQ_010_2, Sound_Dialogue_GQ_010_3, Sound_Dialogue_GQ_011_1,
           Sound_Dialogue_GQ_011_2, Sound_Dialogue_GQ_011_3, Sound_Dialogue_GQ_012_1, Sound_Dialogue_GQ_012_2,
           Sound_Dialogue_GQ_013_1, Sound_Dialogue_GQ_013_2, Sound_Dialogue_GQ_013_3, Sound_Dialogue_GQ_014_1,
           Sound_Dialogue_GQ_014_2, Sound_Dialogue_GQ_015_1, Sound_Dialogue_GQ_015_2, Sound_Dialogue_GQ_015_3,
           Sound_Dialogue_GQ_015_4, Sound_Dialogue_GQ_016_1, Sound_Dialogue_GQ_016_2, Sound_Dialogue_GQ_016_3,
           Sound_Dialogue_GQ_017_1, Sound_Dialogue_GQ_017_2, Sound_Dialogue_GQ_018_1, Sound_Dialogue_GQ_018_2,
           Sound_Effect_Stat_Up_Button, Sound_Event_Dice_Spin, Sound_Event_Dice_Start, Sound_Event_Slot_Machine,
           Sound_Get_Hit, Sound_Hit1, Sound_Idle_Reward, Sound_Item_Fail, Sound_Item_Merge, Sound_Item_Open,
           Sound_Item_Pick_Up, Sound_Item_Success, Sound_Item_Upgrade, Sound_Monster_Die, Sound_Partner_Piece_20,
           Sound_Player_Die, Sound_Power_Save_Mode, Sound_Skill_01, Sound_Skill_02, Sound_Skill_03, Sound_Skill_04,
           Sound_Skill_05, Sound_Skill_06, Sound_Skill_07, Sound_Skill_08, Sound_Skill_09, Sound_Skill_10,
           Sound_Skill_11, Sound_Skill_12, Sound_Skill_13, Sound_Skill_14, Sound_Skill_17, Sound_Skill_18,
           Sound_Skill_20_1, Sound_Skill_20_2, Sound_Skill_20_3, Sound_Skill_21_1, Sound_Skill_21_2, Sound_Skill_22_1,
           Sound_Skill_22_2, Sound_Skill_22_3, Sound_Skill_23, Sound_Skill_24_1, Sound_Skill_24_2, Sound_Skill_Teleport,
           Sound_Spin_Button_Push, Sound_Spin_Play, Sound_Stage_Wrold_1, Sound_Stage_Wrold_2, Sound_Stage_Wrold_3,
           Sound_Stage_Wrold_4, Sound_Stage_Wrold_5, Sound_Ui_Button_Click, Sound_Victory, Sound_Partner_25_01,
           Sound_Partner_25_02, Sound_Partner_25_03, Sound_Partner_25_04, Sound_Partner_26_01, Sound_Partner_26_02,
           Sound_Partner_26_03, Sound_Partner_26_04, Sound_Partner_27_01, Sound_Partner_27_02, Sound_Partner_27_03,
           Sound_Partner_27_04, Sound_Partner_28_01, Sound_Partner_28_02, Sound_Partner_28_03, Sound_Partner_28_04,
           Sound_Partner_29_01, Sound_Partner_29_02, Sound_Partner_29_03, Sound_Partner_29_04, Sound_Partner_30_01,
           Sound_Partner_30_02, Sound_Partner_30_03, Sound_Partner_30_04, Sound_Partner_31_01, Sound_Partner_31_02,
           Sound_Partner_31_03, Sound_Partner_31_04, Sound_Partner_32_01, Sound_Partner_32_02, Sound_Partner_32_03,
           Sound_Partner_32_04, Sound_Partner_33_01, Sound_Partner_33_02, Sound_Partner_33_03, Sound_Partner_33_04,
           Sound_Partner_34_01, Sound_Partner_34_02, Sound_Partner_34_03, Sound_Partner_34_04, Sound_Partner_35_01,
           Sound_Partner_35_02, Sound_Partner_35_03, Sound_Partner_35_04, Sound_Partner_36_01, Sound_Partner_36_02,
           Sound_Partner_36_03, Sound_Partner_36_04, Sound_Partner_37_01, Sound_Partner_37_02, Sound_Partner_37_03,
           Sound_Partner_37_04, Sound_Partner_38_01, Sound_Partner_38_02, Sound_Partner_38_03, Sound_Partner_38_04,
           Sound_Partner_39_01, Sound_Partner_39_02, Sound_Partner_39_03, Sound_Partner_39_04, Sound_Partner_40_01,
           Sound_Partner_40_02, Sound_Partner_40_03, Sound_Partner_40_04, Sound_Ui_01, Sound_Ui_02, Sound_Ui_03,
           Sound_Ui_04, Sound_Ui_05, Sound_Ui_06, Sound_Ui_07, Sound_Ui_08, Sound_Ui_09)

struct SoundInfo {
  std::string Audio_Address;
};

// A sound in which somebody speaks has a clip for each language.
struct SoundGlobalInfo {
  std::string English;
  std::string Korea;
  std::string Japan;
};

struct SoundSTO {
  static const SoundSTO& GetInstance();

  Tovalen::Dic<std::string, SoundInfo> Dic;
  Tovalen::Dic<std::string, SoundGlobalInfo> SoundGlobalDic;
};

}  // namespace Tovalen
