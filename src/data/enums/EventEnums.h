// Timed events.
#pragma once

#include "engine/data/NamedEnum.h"

namespace Tovalen {

NAMED_ENUM(DiceMarbleCellEnum, Start, None, Turn)
NAMED_ENUM(EventSlotMachineSlotEnum, None, FirstReward, SecondReward, MultiplePer)

NAMED_ENUM(EventEnum, None, Seven_Day_Attendance, Rotation_Attendance, Exchange, Board_Roulette, Slot_Machine, Roulette,
           Dice_Marble, Attendance_Login_Day, Attendance_Holiday, Attendance_Daily, Maturing_Pot, World_Boss, Bingo,
           Escape_Room, Dungeon_Milestone, Merge_Garden, Arena)
NAMED_ENUM(EventNoviceConditionEnum, None, Level, BattlePower, PlayTime, Summon, EquipmentLevel, SkillLevel, ClassLevel)
NAMED_ENUM(EventEscapeRoomEnum, None, Exit, Reward)
NAMED_ENUM(ExchangeCategoryEnum, None, Dungeon, WorldBoss, Partner, MonsterHunt, MergeGarden, SlotMachine, Diamond,
           Arena)
NAMED_ENUM(ExchangeResetTypeEnum, None, Daily, Weekly)

}  // namespace Tovalen
