#!/usr/bin/env python3
"""Writes the ladders of the game into assets/tables/: stages, monsters, equipment, skills, abilities, classes; and all that
the other *_tables.py make.

Turn a curve or add a name here, run it, and look at what changed with git. What was tuned by hand stays: made_rows.json
remembers what the curves gave last, and only cells that still hold it follow them. To hand a cell back to its curve,
write the remembered value into it. Rows that the curves don't make are never touched. Names of all rows are in
assets/lang/texts.tsv, pictures in assets/pictures.txt. `./test` tells what doesn't fit together.

Saves know what a player has and has done by the keys of rows, and many of these are numbers: none may name something else than
before. So what is new goes to the end of its list.
"""

import datetime

import campaign_tables
import content_tables
import contest_tables
import event_tables
import growth_tables
import mail_tables
import pass_tables
import shop_tables
from table_files import YEARS, Table, remember_made_rows, short, stat


# --- Stages and monsters. Health, damage, gold and experience grow with the stage level in code. ---

# Five lands of ten stages; later levels begin again at the first.
LANDS = {  # beasts, plants, the guard of nine stages and the lord of the tenth
    "Whisper_Wood": (["Fox", "Wolf", "Bat"], ["Mushroom", "Stump"], "Stag", "Bear"),
    "Misty_Marsh": (["Frog", "Spider", "Snail"], ["Lotus", "Blossom"], "Crocodile", "Kraken"),
    "Amber_Dunes": (["Scorpion", "Lizard", "Snake"], ["Cactus", "Boulder"], "Eagle", "Lion"),
    "Frostbell_Peak": (["Penguin", "Seal", "Goat"], ["Snowman", "Icicle"], "Snow_Bear", "Mammoth"),
    "Ember_Keep": (["Ghost", "Skull", "Goblin"], ["Pumpkin", "Candle"], "Ogre", "Dragon"),
}
STAGES_PER_LAND = 10
# Who stands between the stages of a land: its guard, and two that grew large from lying awake.
GROWN = {"Whisper_Wood": ("Wolf", "Mushroom"), "Misty_Marsh": ("Frog", "Lotus"), "Amber_Dunes": ("Scorpion", "Cactus"),
         "Frostbell_Peak": ("Penguin", "Snowman"), "Ember_Keep": ("Ghost", "Candle")}
BOSSES = ["Guard", "Grown_1", "Grown_2", "Guard", "Grown_1", "Grown_2", "Guard", "Grown_1", "Grown_2", "Lord"]
LIGHTS = ["", "", "", "", "_Evening", "_Evening", "_Evening", "_Night", "_Night", "_Night"]  # of each land's stages
BOSS_SECONDS = 60
MAX_STAGE = 20000

# What a monster is worth: its share of the stage's health and damage, how it strikes and how it moves.
ANIMAL = dict(Monster_Size=1, Monster_Attack_Stat=0.05, Monster_Hp_Per=8, Monster_Attack_Range_Stat=1.2,
              Monster_Attack_Speed=1, Monster_Move_Speed=1.6, Target_Type="Around")
PLANT = dict(ANIMAL, Monster_Hp_Per=10, Monster_Attack_Speed=0.8, Monster_Move_Speed=0.8)
GUARD = dict(Monster_Size=2.2, Monster_Attack_Stat=0.02, Monster_Attack_Range_Stat=2.6, Monster_Attack_Speed=1.2,
             Monster_Move_Speed=1.8, Target_Type="ToPlayer")
LORD = dict(GUARD, Monster_Size=2.3)
# One for each land. Health leaps at every 100th stage, where the first land begins anew: this slope spreads the leap, and the
# last lord before it is no stronger than the first.
GUARD_HP_PER = [500, 550, 610, 675, 750]
LORD_HP_PER = [550, 610, 675, 750, 500]

# How far each collection item drops.
MODES = [("Easy", 500), ("Normal", 1000), ("Hard", 2000), ("Hell", 4000), ("Inferno", 6000), ("Abyss", 9000),
         ("Nightmare", 12000), ("Apocalypse", 16000), ("Eternal", MAX_STAGE)]

# --- Growth ---

# A new player, and what each level adds. All monsters' gold and experience is multiplied by the last two.
PLAYER = [("AttackStat", 10, 1), ("HpStat", 100, 20), ("AttackSpeedStat", 1, 0), ("MoveSpeedStat", 3, 0),
          ("AttackRangeStat", 3, 0), ("CriticalChancePerStat", 0.05, 0), ("CriticalAttackPerStat", 0.5, 0),
          ("SuperCriticalAttackPerStat", 0.5, 0), ("GetGoldPerStat", 1, 0), ("GetExpPerStat", 1, 0)]

# Seven grades of three pieces for each slot. Worn pieces give the stat, owned ones a share of it.
LADDER = 20
PIECES_PER_GRADE = 3
SLOTS = {  # stat, its first value, how much each piece surpasses the one before
    "Weapon": ("AttackPerStat", 0.33, 1.52),
    "Necklace": ("SkillDamagePerStat", 0.115, 1.42),
    "Ring": ("CriticalAttackPerStat", 0.115, 1.42),
    "Bracelet": ("GetGoldPerStat", 0.05, 1.4),
}
OWNED_SHARE = 0.2
# Of the first value. All levels together give less than the next piece, so that it is better from the first day on.
STAT_PER_LEVEL, GEAR_LEVELS = 0.0065, 60
STONES_PER_LEVEL = 1.33  # how much dearer each piece is

# Gold buys levels: 10 + factor x level^exponent. Key, stat, gain a level, factor, highest level, class level that opens it.
GOLD_ABILITIES = [
    ("AttackStat", "AttackStat", 2, 3, 100000, 0), ("HpStat", "HpStat", 200, 0.5, 100000, 0),
    ("CriticalAttackPerStat", "CriticalAttackPerStat", 0.01, 20, 100000, 0),
    ("CriticalChancePerStat", "CriticalChancePerStat", 0.001, 0.7, 950, 1),
    ("SkillDamagePerStat", "SkillDamagePerStat", 0.01, 50, 100000, 2),
    ("GetExpPerStat", "GetExpPerStat", 0.01, 500, 100000, 3), ("SmitePerStat", "SmitePerStat", 0.01, 100, 100000, 4),
    ("SuperCriticalChancePerStat", "SuperCriticalChancePerStat", 0.001, 6, 1000, 9),
    ("SuperCriticalAttackStat", "SuperCriticalAttackPerStat", 0.01, 1000, 100000, 10),
    ("HyperCriticalChancePerStat", "HyperCriticalChancePerStat", 0.001, 40, 1000, 11),
    ("HyperCriticalAttackStat", "HyperCriticalAttackPerStat", 0.01, 10000, 100000, 12),
]
GOLD_EXPONENT, CHANCE_EXPONENT = 2, 3  # chances end at 100 %: their last levels are far, their first ones near
CLASS_ATTACK, LATER_CLASS_GROWTH = 0.25, 1.06  # more with each class; from the twentieth on so many times as much
# Stat points: key, stat, gain a level, highest level.
POINT_ABILITIES = [("AttackStat", "AttackStat", 3, 300000), ("HpStat", "GetExpLastPerStat", 0.0001, 10000)] + [
    (f"SkillDamagePerStat_Element{element}", f"SkillDamagePerStatElement{element}", 0.003, 1000) for element in range(1, 5)
] + [("GetGoldPerStat", "GetGoldPerStat", 0.01, 500)]

# --- Skills, in the order in which they merge ---
# Element, seconds between uses, damage, width of the blast, targets, hits, seconds between hits, what it does.
SKILLS = [
    ("Thunder", 6, 1.2, 1.5, 3, 1, 0.2, "Bolts"), ("Fire", 8, 2.5, 3, 1, 1, 0, "Blast"),
    ("Wind", 7, 2.2, 3, 1, 1, 0, "Dash"), ("Thunder", 9, 3, 3, 1, 1, 0, "Leap"),
    ("Fire", 8, 3, 3.5, 1, 1, 0, "Blast"), ("Water", 9, 2.4, 1.5, 4, 1, 0, "Bolts"),
    ("Wind", 10, 3.5, 4, 1, 1, 0, "Around"), ("Fire", 11, 2.8, 3, 4, 1, 0, "Rain"),
    ("Water", 11, 1.8, 4, 1, 4, 0.3, "Storm"), ("Thunder", 11, 7.5, 4, 1, 1, 0, "Leap"),
    ("Wind", 12, 2.1, 4, 1, 4, 0.25, "Dash"), ("Wind", 12, 2.2, 4, 4, 1, 0.15, "Gusts"),
    ("Water", 12, 9, 1.5, 6, 1, 0, "Bolts"), ("Thunder", 13, 11, 4, 1, 1, 0, "Leap"),
    ("Water", 14, 2.4, 4, 1, 5, 0.3, "Storm"), ("Fire", 14, 1.6, 1.5, 4, 4, 0.3, "Rain"),
    ("Wind", 14, 2.8, 4, 1, 5, 0.25, "Storm"), ("Fire", 15, 16, 5, 1, 1, 0, "Leap"),
    ("Thunder", 15, 3.4, 4.5, 1, 6, 0.25, "Storm"), ("Wind", 15, 22, 5, 1, 1, 0, "Shadows"),
    ("Water", 17, 4.5, 5.5, 1, 6, 0.3, "Around"), ("Wind", 18, 5.5, 5, 1, 6, 0.3, "Pull"),
    ("Thunder", 18, 38, 2, 6, 1, 0, "Rain"), ("Fire", 20, 9, 6.5, 1, 6, 0.3, "Around"),
]
SKILLS_PER_GRADE = 4
SKILL_LEVELS = 10

# --- What opens with each class level, a line for each; what something costs can be had as soon as it opens. ---
OPEN_KEYS = """
Inventory_Tab_Skill Skill_Slot_Open_00 Content_Class_Challenge Gacha_Tab_Skill Gacha_Tab_Equipment Inventory_Tab_Inventory
Blessing_Buff Content_Dungeon Content_Dungeon_Gold Skill_Slot_Open_01
Spin_Roulette Content_Dungeon_Exp Content_Dungeon_Enchant_Stone Menu_Chat
Skill_Slot_Open_02 Global_Partner Gacha_Tab_Partner Content_Dungeon_Soul_Stone
Content_Dungeon_Partner_Feed Gacha_Tab_Treasure_Box Inventory_Tab_Costume Inventory_Tab_Collection
Skill_Slot_Open_03 Content_Monster_Hunt Menu_Ranking Content_General_Boss
Content_World_Exploration Content_Dragon_Raising Content_Dungeon_Dragon_Feed Content_Wanted
Skill_Slot_Open_04 Ability_Tab_Herb Content_Infinite_Tower Content_Story
Content_Monthly_Dungeon Artifact_Easy Content_Dungeon_Mithril Content_Honor Content_Mystic_Workshop
Skill_Slot_Open_05 Content_Adventure Content_Mastery Content_Mission_Quest
Artifact_Normal
Artifact_Hard Content_Campaign
""".strip().split("\n")


def make_stages():
    stages, names, maps = {}, {}, campaign_tables.make_maps() | content_tables.make_maps()
    for index, land in enumerate(LANDS):
        start = index * STAGES_PER_LAND + 1
        end = start + STAGES_PER_LAND - 1
        names[land] = dict(Step_Level_Start=start, Step_Level_End=end, Name_Language_Key=f"Lang_Map_{land}")
        for step in range(start, end + 1):
            map_key = f"Map_{land}{LIGHTS[step - start]}"
            maps[map_key] = dict(Map_Prefab_Address=map_key)
            boss = BOSSES[step - start]
            stages[f"Stage_{step:02}"] = dict(
                Stage_Step=step, Animal_Monster_Spawn_Key=f"Spawn_{land}_Animal",
                Plant_Monster_Spawn_Key=f"Spawn_{land}_Plant", Boss_Monster_Spawn_Key=f"Spawn_{land}_{boss}",
                Stage_Reward_Pack_Key="Pack_Stage_Reward", Battle_Time=BOSS_SECONDS, Map_Key=map_key,
                Sound_Key=f"Sound_Stage_Wrold_{index + 1}")
    modes, start = {}, 1
    for mode, end in MODES:
        modes[mode] = dict(Stage_Mode_Type=mode, Start_Stage_Level=start, End_Stage_Level=end,
                           Collection_Drop_Item_Key=f"Item_Stage_Collection_{mode}")
        start = end + 1
    with Table("StageSTO") as table:
        table.put("StageInfoDic", stages)
        table.put("StageNameInfoDic", names)
        table.put("StageLevelInfoDic", modes)
        table.put_setting("StageSettingInfoData", dict(
            Stage_Max_Level=MAX_STAGE, Boss_Speed_Up_Multipliers=[1, 2, 3, 5, 10],
            Boss_Speed_Up_Battle_Time_Reduction_Rates=[1, 0.9, 0.8, 0.7, 0.6]))
    with Table("MapSTO") as table:
        table.put("MapDic", maps)


def make_monsters():
    monsters, bodies, packs = content_tables.make_all(ANIMAL, LORD)
    packs += campaign_tables.make_crowds(ANIMAL, dict(GUARD, Monster_Hp_Per=GUARD_HP_PER[0]), LORD)
    for (land, (animals, plants, guard, lord)), guard_hp, lord_hp in zip(LANDS.items(), GUARD_HP_PER, LORD_HP_PER):
        for pack, names, stats in [("Animal", animals, ANIMAL), ("Plant", plants, PLANT),
                                   ("Guard", [guard], dict(GUARD, Monster_Hp_Per=guard_hp)),
                                   *[(f"Grown_{index}", [f"Grown_{name}"], dict(GUARD, Monster_Hp_Per=guard_hp))
                                     for index, name in enumerate(GROWN[land], 1)],
                                   ("Lord", [lord], dict(LORD, Monster_Hp_Per=lord_hp))]:
            for name in names:
                key = f"Monster_{name}"
                is_boss = pack not in ("Animal", "Plant")
                monsters[key] = dict(Monster_Kind_Type="Human", Monster_Name_Language_Key=f"Lang_{key}",
                                     Monster_Image_Address=key)
                bodies[key] = dict(Bone_Type="Boss" if is_boss else "Default", Parts_Body=key,
                                   Animation_Key="Lord" if pack == "Lord" else "Beast")
                packs.append(dict(Spawn_Key=f"Spawn_{land}_{pack}", Monster_Key=key, Spawn_Count=1, **stats))
    with Table("MonsterSTO") as table:
        table.put("MonsterInfoDic", monsters)
        table.put("MonsterHumanDic", bodies)
        table.put("AnimationInfoDic", {clips: dict(Controller_Address=clips) for clips in ("Human", "Beast", "Lord")})
        table.put("MonsterSpawnPackList", packs, ["Spawn_Key", "Monster_Key"])


def make_equipment():
    items, stats = {}, []
    with Table("EquipmentSTO") as table:
        for slot, (kind, first, growth) in SLOTS.items():
            ladder = {}
            for index in range(1, LADDER + 1):
                key = f"Item_{slot}_{index:02}"
                value = first * growth ** (index - 1)
                worn, owned = f"Stat_{slot}_{index:02}_Equip", f"Stat_{slot}_{index:02}_Have"
                stats.append(stat(worn, kind, value, value * STAT_PER_LEVEL))
                stats.append(stat(owned, kind, value * OWNED_SHARE, value * OWNED_SHARE * STAT_PER_LEVEL))
                ladder[key] = dict(Index_No=index, Merge_Need_Amount=5, Upgrade_Use_Item="Item_Enchant_Stone",
                                   Upgrade_Per=short(10 * STONES_PER_LEVEL ** (index - 1)), Upgrade_Max_Level=GEAR_LEVELS,
                                   Equip_Stat_Key=worn, Endowment_Stat_Key=owned)
                items[key] = dict(Sort_Index=index, Name_Language_Key=f"Lang_{key}",
                                  Desc_Language_Key=f"Lang_Item_{slot}_Desc", Item_Type=slot, Item_Use_Type="Show",
                                  Icon_Resources_Address=key, Grade=(index - 1) // PIECES_PER_GRADE + 1,
                                  Star=(index - 1) % PIECES_PER_GRADE + 1)
            table.put(f"{slot}Dic", ladder)
    return items, stats


def make_skills():
    items, skills = {}, {}
    for index, (element, pause, damage, width, targets, hits, delay, kind) in enumerate(SKILLS):
        key = f"Item_Skill_Active_{index + 1:02}"
        better = f"Item_Skill_Active_{index + 2:02}" if index + 1 < len(SKILLS) else ""
        skills[key] = dict(Elemental_Type=element, Upgrade_Max_Level=SKILL_LEVELS, Cool_Time_Seconds=pause,
                           Start_Damage_Per=damage, Upgrade_Damage_Per=short(damage * 0.1), Merge_Need_Amount=5,
                           Merge_Result_Skill_Key=better, Target_Range_Size=width, Hit_Count=hits, Hit_Delay=delay,
                           Target_Count=targets)
        items[key] = dict(Sort_Index=index + 1, Name_Language_Key=f"Lang_{key}",
                          Desc_Language_Key=f"Lang_Item_Skill_{kind}_Desc", Item_Type="ActiveSkill",
                          Item_Use_Type="Show", Icon_Resources_Address=key, Grade=index // SKILLS_PER_GRADE + 1,
                          Star=index % SKILLS_PER_GRADE + 1)
    with Table("SkillSTO") as table:
        table.put("ActiveDic", skills)
        table.put("SkillLevelInfoDic", {str(i): dict(Merge_Need_Amount=i + 1) for i in range(1, SKILL_LEVELS + 1)})
    return items


def make_abilities():
    stats = [stat("Stat_Player_Default", *row) for row in PLAYER]
    gold, points, classes = {}, {}, {}
    for key, kind, gain, factor, levels, opens_at in GOLD_ABILITIES:
        gold[f"Ability_Gold_{key}"] = dict(
            Icon_Address=f"Ability_{kind}", StatType=kind, Need_Item_Key="Item_Gold", Upgrade_Need_Item_Fomula_Start=10,
            Upgrade_Need_Item_Fomula_Expond=CHANCE_EXPONENT if "Chance" in kind else GOLD_EXPONENT,
            Upgrade_Need_Item_Fomula_Expond_Per=0.01, Upgrade_Need_Item_Fomula_Expond_Multiple=factor,
            Upgrade_Expond_Per_Level=1000, Upgrade_Stat_Per=gain,
            Upgrade_Max_Level=levels, Open_Condition_Type="ClassLevel" if opens_at else "None",
            Open_Condition_Value=opens_at, Open_Condition_Language_Key="Lang_Default_Class_N" if opens_at else "",
            Show_Glow="Show" if kind.startswith("Hyper") else "None")
    for key, kind, gain, levels in POINT_ABILITIES:
        points[f"Ability_Stat_Point_{key}"] = dict(
            Icon_Address=f"Ability_{kind}", StatType=kind, Need_Item_Key="Item_Stat_Point",
            Upgrade_Need_Item_Fomula_Start=1, Upgrade_Stat_Per=gain, Upgrade_Max_Level=levels)
    lands = list(LANDS)
    for level, stage in enumerate(content_tables.CLASS_STAGES, 1):
        key = f"Class_{level:02}"
        stats.append(stat(f"Stat_{key}", "AttackClassPerStat",
                          CLASS_ATTACK * min(level, 20) * LATER_CLASS_GROWTH ** max(0, level - 20)))
        classes[key] = dict(
            Class_Level=level, Stage_Level=stage, Is_Open=True, Name_Language_Key=f"Lang_{key}", Stat_Key=f"Stat_{key}",
            Boss_Spawn_Key=f"Spawn_{lands[(level - 1) % len(lands)]}_Lord", Battle_Time=BOSS_SECONDS,
            Map_Key="Map_Class_Arena", Clear_Reward_Pack_Key="Pack_Class_Clear", Class_Icon_Address=key)
    with Table("AbilitySTO") as table:
        table.put("GoldUpDic", gold)
        table.put("StatPointUpDic", points)
        table.put("ClassChallengeInfoDic", classes)
    return stats


def make_open_conditions():
    rows = {}
    for class_level, keys in enumerate(OPEN_KEYS):
        for key in keys.split():
            rows[key] = dict(Name_Language_Key=f"Lang_Open_{key}", Open_Class_Level_Condition=class_level)
    with Table("OpenSTO") as table:
        table.put("InfoDic", rows)


def tell_ending_calendars():
    """A game whose calendars have ended looks deserted, so the developers hear of it two years ahead."""
    if YEARS.stop - datetime.date.today().year <= 2:
        print(f"All calendars end with {YEARS.stop - 1}: add some years to YEARS in table_files.py.")


def main():
    tell_ending_calendars()
    make_stages()
    make_monsters()
    make_open_conditions()
    items, stats = make_equipment()
    items |= make_skills() | campaign_tables.make_items()
    stats += make_abilities() + content_tables.make_stats()
    growth_tables.make_all(items, stats, content_tables.make_packs() + mail_tables.make_packs()
                            + event_tables.make_packs() + contest_tables.make_packs()
                            + shop_tables.make_shop(contest_tables.contests(YEARS)) + pass_tables.make_passes()
                            + campaign_tables.make_packs())
    campaign_tables.make_road()
    event_tables.make_events()
    mail_tables.make_letters()
    contest_tables.publish_boards(YEARS)
    with Table("ItemSTO") as table:
        table.put("ItemInfoDic", items)
    with Table("StatSTO") as table:
        table.put("InfoList", stats, ["Stat_Info_Key", "Stat_Type"])
    remember_made_rows()


if __name__ == "__main__":
    main()
