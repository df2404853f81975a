"""Curves of what the hero grows by besides gear, skills and abilities: partners, dragons, artifacts, masteries, rites, herbs,
honors, collections, blessings, and the draws that bring them. make_tables.py runs them all."""

import datetime

from table_files import YEARS, Table, icon, pack, short, stat, tree

ELEMENTS = ["Fire", "Water", "Wind", "Thunder"]

# Monsters' blows harm nobody, so health only adds to the battle power: the one that gold buys is enough. What else could
# give some gives a stat that nothing else brings, each of them a little.

# --- Partners: 16 in four grades, one of each element. ---

PARTNER_GRADES = {  # stars' key, first star, how many in 10,000 draws bring each of its four, how strong and dear a star is
    3: ("Star_Rare", 1, 1500, 0.8, 1), 4: ("Star_Epic", 2, 625, 1, 0.5), 5: ("Star_Legendary", 3, 300, 1.2, 0.3),
    6: ("Star_Mythic", 4, 75, 1.5, 0.15)}
PIECES_A_DRAW = 3
PIECES_A_PARTNER = 30  # and for the star after the first one
STAR_PIECES = [170, 270, 370, 460, 560, 650, 750, 850, 1000]  # from the second star on
STAR_ATTACK = 0.05  # each star
PARTNER_LEVELS_A_STAR = 40
PARTNER_LEVEL = (0.004, 20, 2)  # attack a level; a level costs start + factor x level x level / 20
PARTNER_OWNED = ("GetExpLastPerStat", 0.0004)  # a level
TRANSCENDENCE = 10  # levels past the tenth star; the first asks for so many levels of the partner, each for as many more
TRANSCENDENCE_PRICE = dict(Pieces=200, Soul_Stone=10000, Mithril=300)  # of the first, as much more for each
TRANSCENDENCE_ATTACK = 0.04  # each star, the first ten too
PARTNER_SLOTS_OPEN = [3, 4, 5, 6, 7]  # class levels
ENHANCE_STEPS = 20
ENHANCE_FEED = 60  # for the first level of the first step; ten levels cost 55 times as much

GEAR_SLOTS = {  # each with its bonuses: stat, and how much for each grade
    "Weapon": ("CriticalAttackPerStat", 0.05), "Armor": ("GetGoldLastPerStat", 0.01), "Boots": ("SmitePerStat", 0.05),
    "Helmet": ("SkillDamagePerStat", 0.05)}
GEAR_GRADES = 4  # each with ten levels more
GEAR_ATTACK = 0.05  # a level
GEAR_MITHRIL = 30  # a level costs this x grade x level
FORGE_HOURS = [0.5, 2, 8, 24]
GEAR_TO_MERGE = 3

# --- Dragons: a chain of five for each element. ---

DRAGON_CHAIN = 5
DRAGONS_TO_MERGE = 3
DRAGON_ATTACK = (0.1, 0.013)  # of a hatchling, and more with each level
DRAGON_FEED = 10  # a level costs this x level
DRAGON_LEVELS = 300
EGGS = [85, 12, 3]  # how likely each step of the chain is
EGGS_IN_BAG = 24  # their place there, beside the boxes

# --- Artifacts: the same eight things for each mode. A ninth would give those of the later modes other numbers. ---

ARTIFACTS = [("AttackArtifactPerStat", 0.1), ("DecreaseAllSkillCoolTimePerStat", 0.001), ("CriticalAttackPerStat", 0.05),
             ("SkillDamagePerStat", 0.05), ("SmitePerStat", 0.05), ("GetGoldPerStat", 0.02), ("GetExpPerStat", 0.02),
             ("AttackSpeedPerStat", 0.005)]
ARTIFACT_MODES = {"Easy": 2, "Normal": 4, "Hard": 6}  # and their grades
ARTIFACT_LEVELS, ARTIFACT_COPIES = 100, 3  # copies for each level
ARTIFACT_CHANCE = (1, 0.02, 0.2)  # of the first merge, less with each level, and the least

# --- Trees that points are put into. ---

HERB_LEVELS, ONE_RITE_LEVELS = 500, 600  # a year's points and more
HERBS = [("AttackHerbTraitPerStat", 0.007, 7), ("MoveSpeedPerStat", 0.0015, 7), ("CriticalAttackPerStat", 0.1, 7),
         ("SkillDamagePerStat", 0.1, 8), ("GetGoldPerStat", 0.02, 9),
         ("GetExpPerStat", 0.02, 10)]  # stat, gain a level, class that opens it
RITES = [("AttackRitePerStat", 0.015, 0), ("DecreaseAllSkillCoolTimePerStat", 0.0004, 1), ("CriticalAttackPerStat", 0.1, 2),
         ("SkillDamagePerStat", 0.1, 3), ("GetGoldPerStat", 0.02, 4),
         ("GetExpPerStat", 0.02, 6)]  # the same with the level of the rites as a whole
# Saved games know them by their first stat: what was put into it stays there.
SAVED_AS = {"MoveSpeedPerStat": "HpPerStat", "DecreaseAllSkillCoolTimePerStat": "HpPerStat"}
RITE_LEVELS, RITE_EXP = 60, 25  # each of them takes so much more experience than the one before
RITE_BONUS = 0.1  # attack, with each fifth level of the rites
MASTERIES = {  # the rows of each tree, from the top; all need what leads to them at MASTERY_OPENS
    "Easy": ["Content", "GetGoldLast Content CriticalAttack", "GetGold SkillDamage GetExp", "GetExpLast Content Smite",
             "Content"],
    "Normal": ["Content", "GetGoldLast Content CriticalAttack", "GetGold SkillDamage GetExp", "GetExpLast Content Smite",
               "GetGold SkillDamage GetExp", "CriticalAttack Content Smite"]}
MASTERY_GAIN = {"Content": 0.011, "GetGold": 0.02, "GetExp": 0.02, "GetGoldLast": 0.002,
                "GetExpLast": 0.002}  # a level; all others 0.05
MASTERY_LEVELS = 100
MASTERY_OPENS = 5

# --- Honors: what is counted, the goals, and their rarities. For battle power a goal is a number of zeros. ---

HONORS = {
    "Power": dict(Category_Enum="BattlePower", Goals=[15, 27, 39, 48]),
    "Kill": dict(Category_Enum="Quest", Quest_Condition_Target_Type="Enemy_Kill_Count",
                 Goals=[100000, 1000000, 5000000, 15000000]),
    "Stage": dict(Category_Enum="Quest", Quest_Condition_Target_Type="Stage_Clear_Index_No", Goals=[300, 2000, 5000, 8000]),
    "Dragon": dict(Category_Enum="Special", Condition_Type="DragonHighestOwnedGrade", Goals=[2, 3, 4, 5]),
    "Shop": dict(Category_Enum="Purchase", Goals=[10, 50, 150, 400]),
    "Campaign": dict(Category_Enum="Special", Condition_Type="CampaignPointClearCount", Goals=[1, 6, 9, 10]),
    "Arena": dict(Category_Enum="Quest", Quest_Condition_Target_Type="Arena_Win_Count", Goals=[5, 50, 250, 800]),
}
RARITIES = {"Common": ("#FFFFFF", 100), "Rare": ("#6CC8FF", 200), "Epic": ("#C98BFF", 300), "Legendary": ("#FFC94D", 500)}
HONOR_ATTACK = 0.05

# --- Collections. ---

SETS = {  # type of the items, their ladder, how many make a set; the first level, the steps, and what a level gives
    "Weapon": (20, 3, 5, 10, "CriticalAttackPerStat", 0.02), "Necklace": (20, 3, 5, 10, "SkillDamagePerStat", 0.02),
    "Ring": (20, 3, 5, 10, "DecreaseMonsterHpPerStat", 0.005), "Bracelet": (20, 3, 5, 10, "GetGoldPerStat", 0.01)}
METALS = ["Iron", "Copper", "Jade", "Sapphire", "Amethyst", "Ruby", "Sun"]
SET_LEVELS = 5
STAGE_MODES = ["Easy", "Normal", "Hard", "Hell", "Inferno", "Abyss", "Nightmare", "Apocalypse", "Eternal"]
STAGE_SLOTS = [("AttackCollectionPerStat", 1, 100), ("AttackLastPerStat", 0.05, 30), ("CriticalAttackPerStat", 0.5, 30),
               ("GetGoldPerStat", 0.2, 20), ("GetExpPerStat", 0.2, 20)]  # stat, share of the gain, price x level
STAGE_GAIN = [0.01, 0.02, 0.04, 0.06, 0.08, 0.1, 0.12, 0.14, 0.16]  # a level, by mode
STAGE_SLOT_LEVELS = 500

# --- Blessings. ---

BLESSINGS = {"Attack": ("AttackBuffPerStat", "Buff_Damage", 0.2, 0.02), "Gold": ("GetGoldPerStat", "", 0.2, 0.02),
             "Exp": ("GetExpPerStat", "", 0.2, 0.02)}  # stat, picture, at first, more with each level
BLESSING_SECONDS = 1800
BLESSINGS_A_LEVEL = 10
BLESSING_LEVELS = 40
VIP_BLESSINGS = [10, 30, 60, 100, 200, 300, 500, 800, 1200, 2000]  # used in all
VIP_ATTACK = 0.02

# --- Happy hours: on Saturday evenings, by the clock where the player lives. ---

HAPPY_HOURS = 20, 22
HAPPY_GAIN = 2
HAPPY_GIFT = dict(Milk_Tooth=10000, Diamond=100)  # monsters keep their teeth meanwhile
FIRST_SATURDAY = datetime.date(2026, 1, 3)

# --- Draws. Each grade is so many times as likely as the one below, and more so with each level of the draw. ---

DRAWS = {"Equipment": 7, "Skill": 6}  # grades
DIAMONDS_A_DRAW = {"Equipment": 25, "Skill": 40, "Artifact": 40}  # tickets bring most of the gear, and nothing else artifacts
DRAW_LEVEL_DIAMONDS = 100  # for the second level, as much again for each further one
DRAW_LEVELS = {"Equipment": [0, 50, 250, 600, 1250, 2500, 5000, 11000, 25000, 50000],
               "Skill": [0, 50, 200, 500, 1000, 2000, 4000, 9000, 20000, 40000]}  # draws at which each begins
# A grade of weapons is worth three times the damage, and luck alone would bring the first one days apart.
DRAW_LEVEL_WEAPONS = {2: 6, 3: 7, 4: 8, 5: 11, 6: 13, 7: 16, 8: 18, 9: 19, 10: 20}
GRADE_RATE = (0.10, 0.02)
GRADE_OPENS = [1, 1, 1, 3, 5, 7, 9]  # the draw level of each: one lucky draw of the first day would be worth a week


def item(kind, key, sort, grade, desc, star=0, use="Show"):
    return dict(Sort_Index=sort, Name_Language_Key=f"Lang_{key}", Desc_Language_Key=f"Lang_{desc}", Item_Type=kind,
                Item_Use_Type=use, Icon_Resources_Address=key, Grade=grade, Star=star)


def stat_name(kind):
    return f"Lang_Default_Stat_Name_{kind}"


def make_partners(items, stats, packs):
    partners, skins, rates, stars = {}, {}, {}, []
    for index in range(16):
        grade, element, number = 3 + index // 4, ELEMENTS[index % 4], f"{index + 1:02}"
        stars_key, first, rate, _, _ = PARTNER_GRADES[grade]
        key, piece, skin = f"Item_Partner_{number}", f"Item_Partner_Piece_{number}", f"Item_Skin_Partner_{number}"
        partners[key] = dict(
            Sort_Index=index + 1, Start_Star_Tier=first, Elemental_Type=element, Is_Show=True, Skin_Key=key,
            Equip_Stat_Key=f"Stat_Partner_Equip_{grade}", Endowment_Stat_Key=f"Stat_Partner_Have_{grade}",
            Need_Level_Up_Start_Per=PARTNER_LEVEL[1], Need_Level_Up_Upgrade_Per=PARTNER_LEVEL[2], Piece_Item_Key=piece,
            Star_Upgrade_Key=stars_key, Partner_Size=1)
        items[key] = item("Partner", key, index + 1, grade, "Item_Partner_Desc")
        items[piece] = item("PartnerPiece", piece, index + 1, grade, "Item_Partner_Piece_Desc", use="Piece")
        items[skin] = item("Skin", skin, 100 + index, grade, "Item_Skin_Desc")
        skins[key], skins[skin] = dict(Parts_Body=key), dict(Parts_Body=skin)
        rates[f"Partner_{number}"] = dict(Rate_Group_Key="Partner", Is_Use=True, Item_Key=piece,
                                          Item_Amount=PIECES_A_DRAW, Get_Rate=rate)
    for grade, (stars_key, first, _, strength, dearness) in PARTNER_GRADES.items():
        stats.append(stat(f"Stat_Partner_Equip_{grade}", "AttackPartnerPerStat", 0, PARTNER_LEVEL[0] * strength))
        stats.append(stat(f"Stat_Partner_Have_{grade}", PARTNER_OWNED[0], 0, PARTNER_OWNED[1] * strength))
        stats.append(stat(f"Stat_{stars_key}", "AttackPartnerPerStat", 0, STAR_ATTACK * strength))
        for star, pieces in enumerate([0] + STAR_PIECES, 1):
            need = PIECES_A_PARTNER if star <= first else round(pieces * dearness)
            stars.append(dict(Star_Upgrade_Key=stars_key, Now_Star=star, Next_Star_Need_Piece=need,
                              Level_Max_Limited=star * PARTNER_LEVELS_A_STAR, Star_Upgrade_Stat_Key=f"Stat_{stars_key}"))
    stats.append(stat("Stat_Partner_Transcendence", "AttackPartnerPerStat", 0, TRANSCENDENCE_ATTACK))
    levels = 10 * PARTNER_LEVELS_A_STAR
    pieces, stones, mithril = TRANSCENDENCE_PRICE.values()
    beyond = [dict(Transcendence_Level=level, Required_Current_Level=level * PARTNER_LEVELS_A_STAR,
                   Next_Level_Max=levels + level * PARTNER_LEVELS_A_STAR, Need_Partner_Piece=pieces * level,
                   Need_Item_Key_1="Item_Soul_Stone", Need_Item_Amount_1=stones * level, Need_Item_Key_2="Item_Mithril",
                   Need_Item_Amount_2=mithril * level, Transcendence_Power_Multiplier=short(1 + 0.1 * level),
                   Transcendence_Stat_Key="Stat_Partner_Transcendence") for level in range(1, TRANSCENDENCE + 1)]
    steps = {f"Step_{step:02}": dict(Step_Level=step, Enhance_Max_Level=10, Upgrade_Need_Item_Key="Item_Partner_Feed",
                                     Upgrade_Need_Amount_Per=ENHANCE_FEED, Damage_Level_Per=0.02, Hp_Level_Per=0.002,
                                     Critical_Damage_Level_Per=0.05) for step in range(1, ENHANCE_STEPS + 1)}
    friends, mixed = {}, {}
    for count, gain in [(2, 0.05), (3, 0.1), (4, 0.2)]:  # there are four of each element
        stats.append(stat(f"Stat_Partner_Element_{count}", "AttackPartnerPerStat", gain))
        for element in ELEMENTS:
            friends[f"{element}_{count}"] = dict(Race_Type=element, Race_Equip_Condition=count,
                                                 Race_Buff_Stat_Key=f"Stat_Partner_Element_{count}")
        stats.append(stat(f"Stat_Partner_Diversity_{count}", "GetGoldLastPerStat", gain))
        mixed[f"Diversity_{count}"] = dict(Diversity_Race_Count=count, Race_Buff_Stat_Key=f"Stat_Partner_Diversity_{count}")
    packs += pack("Pack_Partner_Gacha_Bonus", Diamond=300, Soul_Stone=2000)
    with Table("PartnerSTO") as table:
        table.put("PartnerInfoDic", partners)
        table.put("PartnerStarUpgradeList", stars, ["Star_Upgrade_Key", "Now_Star"])
        table.put("PartnerTranscendenceList", beyond, ["Transcendence_Level"])
        table.put("PartnerEnhanceInfoDic", steps)
        table.put("PartnerRaceBuffInfoDic", friends)
        table.put("PartnerRaceDiversityBuffInfoDic", mixed)
        table.put("PartnerFormationInfoDic", {
            f"Formation_{number}": dict(Formation_Number=number, Unlock_Promotion_Level=5 + number, Max_Partner_Slot=5)
            for number in range(1, 6)})
        table.put_setting("PartnerSettingInfoData", dict(
            Partner_Level_Up_Item_Key="Item_Partner_Feed", Max_Partner_Equip_Count=len(PARTNER_SLOTS_OPEN),
            **{f"Equip_Slot_Stage_Level_Condition_{slot}": level for slot, level in enumerate(PARTNER_SLOTS_OPEN, 1)},
            Bonus_Title_Language_Key="Lang_Partner_Gacha_Bonus_Title", Bonus_Need_Gacha_Count=100,
            Bonus_Reward_Pack_Key="Pack_Partner_Gacha_Bonus", Max_Partner_Gear_Inventory_Count=200,
            Transcendence_Max_Open_Level=10 + TRANSCENDENCE, Cheer_Damage_Per=0.03, Cheer_Seconds=15))
        make_gear(table, items, stats, packs)
    with Table("SkinSTO") as table:
        table.put("PartnerSkinDic", skins)
    with Table("PetSummonSTO") as table:
        table.put("PetSummonInfoDic", {"Pet_Summon_Partner_Soul_Stone": dict(
            Title_Language_Key="Lang_Open_Gacha_Tab_Partner", Gacha_Need_Item_Key="Item_Soul_Stone",
            Gacha_Need_Item_Amount=100, Type_Ad_Count=10, Max_Ad_Count=3, Ad_Delay_Seconds=600, Type_1_Count=10,
            Type_2_Count=30, Summon_Rate_Info_Key="Partner")})
        table.put("PetSummonRateInfoDic", rates)
        table.put_setting("PetSummonSettingUseData", dict(Need_First_Item_Key="Item_Soul_Stone"))


def make_gear(table, items, stats, packs):
    gear, recipes, merges = {}, {}, {}
    for grade in range(1, GEAR_GRADES + 1):
        packs += pack(f"Pack_Partner_Gear_Enchant_{grade}", Mithril=GEAR_MITHRIL * grade)
        packs += pack(f"Pack_Partner_Gear_Forge_{grade}", Mithril=100 * grade**2)
        stats.append(stat(f"Stat_Partner_Gear_{grade}", "AttackPartnerPerStat", GEAR_ATTACK * grade, GEAR_ATTACK))
        for slot, (bonus, gain) in GEAR_SLOTS.items():
            key = f"Item_Partner_{slot}_{grade:02}"
            stats.append(stat(f"Stat_Partner_{slot}_{grade}", bonus, gain * grade))
            items[key] = item(f"Partner{slot}", key, grade, grade + 2, "Item_Partner_Gear_Desc")
            gear[key] = dict(Upgrade_Need_Base_Pack_Key=f"Pack_Partner_Gear_Enchant_{grade}", Max_Level=10 * grade,
                             Equip_Stat_Key=f"Stat_Partner_Gear_{grade}",
                             **{f"Level_{level}_Stat_Key": f"Stat_Partner_{slot}_{grade}" if level < 10 * grade else ""
                                for level in (10, 20, 30)}, Master_Stat_Key=f"Stat_Partner_{slot}_{grade}")
            recipes[f"Forge_{slot}_{grade}"] = dict(
                Result_Gear_Key=key, Material_Pack_Key=f"Pack_Partner_Gear_Forge_{grade}",
                Craft_Duration_Seconds=int(FORGE_HOURS[grade - 1] * 3600), Gear_Slot_Type=f"Partner{slot}",
                Sort_Index=grade)
            if grade > 1:
                merges[f"Merge_{slot}_{grade}"] = dict(
                    Required_Gear_Slot_Type=f"Partner{slot}", Required_Input_Gear_Grade=grade + 1,
                    Required_Gear_Count=GEAR_TO_MERGE, Result_Gear_Key=key)
    for slot in GEAR_SLOTS:  # of the best, any three make one: nothing else would empty a full bag
        merges[f"Merge_Spare_{slot}"] = dict(
            Required_Gear_Slot_Type="None", Required_Input_Gear_Grade=GEAR_GRADES + 2, Required_Gear_Count=GEAR_TO_MERGE,
            Result_Gear_Key=f"Item_Partner_{slot}_{GEAR_GRADES:02}")
    table.put("PartnerGearInfoDic", gear)
    table.put("ForgeRecipeDic", recipes)
    table.put("ForgeSynthDic", merges)


def make_dragons(items, stats):
    dragons, boxes, contents = {}, {}, []
    for index in range(len(ELEMENTS) * DRAGON_CHAIN):
        step, element = index % DRAGON_CHAIN + 1, ELEMENTS[index // DRAGON_CHAIN]
        key = f"Item_Dragon_{index + 1:02}"
        name = f"Stat_Dragon_{index + 1:02}"
        first, gain = DRAGON_ATTACK
        skill = f"SkillDamagePerStatElement{index // DRAGON_CHAIN + 1}"
        stats += [stat(f"{name}_Equip", "AttackDragonPerStat", first * step, gain),
                  stat(f"{name}_Equip_Level", "AttackDragonPerStat", gain * step),
                  stat(f"{name}_Have", skill, first * step / 2, gain / 2), stat(f"{name}_Have_Level", skill, gain * step / 2)]
        items[key] = item("Dragon", key, index + 1, step + 1, "Item_Dragon_Desc")
        dragons[key] = dict(
            Element=element, Grade=step, Index_No=index + 1,
            Next_Dragon_Key=f"Item_Dragon_{index + 2:02}" if step < DRAGON_CHAIN else "",
            Merge_Need_Amount=DRAGONS_TO_MERGE if step < DRAGON_CHAIN else 0,
            Upgrade_Use_Item="Item_Dragon_Feed", Upgrade_Per=DRAGON_FEED, Upgrade_Max_Level=DRAGON_LEVELS,
            Equip_Stat_Key=f"{name}_Equip", Equip_Level_Stat_Key=f"{name}_Equip_Level",
            Endowment_Stat_Key=f"{name}_Have", Endowment_Level_Stat_Key=f"{name}_Have_Level")
        for egg in (element, "Random"):
            if step <= len(EGGS):
                contents.append(dict(Random_Box_Group_Key=f"Dragon_Egg_{egg}", Result_Item_Key=key, Result_Item_Amount=1,
                                     Drop_Rate=EGGS[step - 1]))
    for egg in ELEMENTS + ["Random"]:
        key = f"Item_Dragon_Egg_{egg}"
        items[key] = item("RandomBox", key, EGGS_IN_BAG, 3, "Item_Dragon_Egg_Desc", use="Consume")
        boxes[key] = dict(Box_Group_Key=f"Dragon_Egg_{egg}")
    with Table("DragonSTO") as table:
        table.put("InfoDic", dragons)
    return boxes, contents


def make_artifacts(items):
    rows = {}
    for place, (mode, grade) in enumerate(ARTIFACT_MODES.items()):
        for index, (kind, gain) in enumerate(ARTIFACTS, place * len(ARTIFACTS) + 1):
            key = f"Item_Artifact_{index:02}"
            rows[key] = dict(Mode_Type=mode, Max_Level=ARTIFACT_LEVELS, Level_Up_Need_Amount=ARTIFACT_COPIES, Stat_Type=kind,
                             Upgrade_Per=gain)
            items[key] = item("Artifact", key, index, grade, "Item_Artifact_Desc")
    first, less, least = ARTIFACT_CHANCE
    with Table("ArtifactSTO") as table:
        table.put("ArtifactInfoDic", rows)
        table.put("EnchantInfoDic", {str(level): dict(Enchant_Chance=short(max(least, first - less * (level - 1))))
                                     for level in range(1, ARTIFACT_LEVELS + 1)})


def make_trees(stats):
    with Table("AbilitySTO") as table:
        table.put("HerbTraitInfoDic", {f"Herb_{SAVED_AS.get(kind, kind)}": dict(
            Name_Language_Key=stat_name(kind), Stat_Type=kind,
            Growth_Per_Level=gain, Max_Level=HERB_LEVELS, Lock_Condition_Class_Level=opens, Sort_Index=index,
            Icon_Address=icon(kind)) for index, (kind, gain, opens) in enumerate(HERBS, 1)})
    slots, masteries = {}, {}
    for kind, gain, opens in RITES:
        stats.append(stat(f"Stat_Rite_{kind}", kind, 0, gain))
        slots[f"Rite_{SAVED_AS.get(kind, kind)}"] = dict(Stat_Key=f"Stat_Rite_{kind}", Name_Language_Key=stat_name(kind),
                                     Unlock_Rite_Level=opens, Max_Level=ONE_RITE_LEVELS, Icon_Address=icon(kind))
    stats.append(stat("Stat_Rite_Level", "AttackRitePerStat", RITE_BONUS))
    with Table("RiteSTO") as table:
        table.put("SlotInfoDic", slots)
        table.put("LevelInfoDic", {str(level): dict(Fixed_Bonus_Stat_Key="" if level % 5 else "Stat_Rite_Level",
                                                    Start_Total_Exp=RITE_EXP * level * (level - 1) // 2)
                                   for level in range(1, RITE_LEVELS + 1)})
    for category, names in MASTERIES.items():
        for key, name, row, column, lines, needs in tree(f"Mastery_{category}", names):
            kind = "AttackContentPerStat" if name == "Content" else f"{name}PerStat"
            masteries[key] = dict(
                Category_Type=category, Row_Index=row, Col_Index=column, Line_Type=lines, Open_Condition_Key=needs,
                Open_Condition_Level=[MASTERY_OPENS] * len(needs), Max_Level=MASTERY_LEVELS,
                Upgrade_Need_Item_Key="Item_Mastery_Point", Upgrade_Need_Item_Amount=1, Stat_Type=kind,
                Upgrade_Per_Stat=MASTERY_GAIN.get(name, 0.05), Icon_Address=icon(kind))
    with Table("MasterySTO") as table:
        table.put("MasteryPlayerInfoDic", masteries)


def make_honors(stats, packs):
    rows = {}
    stats.append(stat("Stat_Honor", "AttackHonorPerStat", HONOR_ATTACK))
    for name, rule in HONORS.items():
        for step, (goal, rarity) in enumerate(zip(rule["Goals"], RARITIES), 1):
            rows[f"Honor_{name}_{step}"] = dict(
                Is_Show=True, Name_Lang_Key=f"Lang_Honor_{name}_{step}", Desc_Lang_Key=f"Lang_Honor_{name}_Desc",
                Emblem_Resource_Address=f"Honor_{name}_{step}",
                **{column: value for column, value in rule.items() if column != "Goals"}, Rarity_Enum=rarity,
                Color_Palette_Key=rarity, Stat_Key="Stat_Honor", Sort_Index=len(rows) + 1, Target_Goal_Count=goal,
                Reward_Pack_Key=f"Pack_Honor_{rarity}")
    for rarity, (_, diamonds) in RARITIES.items():
        packs += pack(f"Pack_Honor_{rarity}", Diamond=diamonds)
    with Table("HonorSTO") as table:
        table.put("HonorInfoDic", rows)
        table.put("HonorColorInfoDic", {rarity: dict(Text_Color_Hex=color) for rarity, (color, _) in RARITIES.items()})


def make_collections():
    sets, slots, modes = {}, {}, {}
    for kind, (ladder, size, first, step, bonus, gain) in SETS.items():
        for index, metal in enumerate(METALS):
            members = range(index * size + 1, min((index + 1) * size, ladder) + 1)
            sets[f"Set_{kind}_{metal}"] = dict(
                Item_Type=kind, Name_Language_Key=f"Lang_Collection_Set_{metal}",
                Collection_Item_Keys=[f"Item_{kind}_{number:02}" for number in members], Stat_Type=bonus,
                Start_Level=first, Level_Section=step, Section_Level_Max=SET_LEVELS, Upgrade_Per=gain)
    for grade in range(1, 7):  # a grade has four skills
        sets[f"Set_Skill_{grade}"] = dict(
            Item_Type="ActiveSkill", Name_Language_Key=f"Lang_Default_UI_Class_Grade_{grade}",
            Collection_Item_Keys=[f"Item_Skill_Active_{4 * grade - 3 + number:02}" for number in range(4)],
            Stat_Type="SkillDamagePerStat", Start_Level=1, Level_Section=2, Section_Level_Max=SET_LEVELS, Upgrade_Per=0.02)
    for index, element in enumerate(ELEMENTS):
        sets[f"Set_Partner_{element}"] = dict(
            Item_Type="Partner", Name_Language_Key=f"Lang_Element_{element}",
            Collection_Item_Keys=[f"Item_Partner_{index + 1 + 4 * grade:02}" for grade in range(4)],
            Stat_Type="AttackPartnerPerStat", Start_Level=10, Level_Section=20, Section_Level_Max=SET_LEVELS,
            Upgrade_Per=0.05)
    for level, mode in enumerate(STAGE_MODES, 1):
        modes[str(level)] = dict(Collection_Name_Language_Key=f"Lang_Item_Stage_Collection_{mode}",
                                 Upgrade_Need_Item_Key=f"Item_Stage_Collection_{mode}")
        for number, (kind, share, cost) in enumerate(STAGE_SLOTS, 1):
            slots[f"Collection_{mode}_{number}"] = dict(
                Stage_Mode_Type=mode, Upgrade_Need_Amount_Start=cost, Upgrade_Need_Amount_Per=1,
                Upgrade_Stat_Type=kind, Upgrade_Max_Level=STAGE_SLOT_LEVELS,
                Upgrade_Stat_Level_Per=short(STAGE_GAIN[level - 1] * share))
    with Table("CollectionSTO") as table:
        table.put("CollectionSetInfoDic", sets)
        table.put("CollectionStageStatInfoDic", slots)
        table.put("CollectionStageLevelInfoDic", modes)


def make_blessings(stats, packs):
    stats.append(stat("Stat_Blessing_Vip", "AttackBuffPerStat", 0, VIP_ATTACK))
    vips = {}
    for level, used in enumerate(VIP_BLESSINGS, 1):
        packs += pack(f"Pack_Blessing_Vip_{level:02}", Diamond=20 * level)
        vips[f"Vip_{level:02}"] = dict(Vip_Level=level, Need_Ad_Count=used, Stat_Key="Stat_Blessing_Vip",
                                       Reward_Item_Pack_Key=f"Pack_Blessing_Vip_{level:02}")
    with Table("BlessingBuffSTO") as table:
        table.put("BlessingBuffInfoDic", {f"Blessing_Buff_{name}": dict(
            Name_Language_Key=f"Lang_Blessing_Buff_{name}", Duration_Time=BLESSING_SECONDS,
            Icon_Resources_Address=picture or icon(kind), Need_Ad_Count=BLESSINGS_A_LEVEL, Stat_Type=kind,
            Buff_Max_Level=BLESSING_LEVELS, Buff_Start_Value=first, Buff_Level_Up_Value=gain)
            for name, (kind, picture, first, gain) in BLESSINGS.items()})
        table.put("BlessingBuffVipInfoDic", vips)


# The slot machine beside the partners: what it pays, how much, how likely. Gold is counted in kills.
SLOT_MACHINE = [("Gold", 300, 24), ("Soul_Stone", 200, 20), ("Partner_Feed", 60, 20), ("Diamond", 20, 16),
                ("Gold", 1500, 8), ("Soul_Stone", 1000, 6), ("Partner_Feed", 300, 4), ("Diamond", 200, 2)]


def make_slot_machine(packs):
    slots = {}
    for index, (item, amount, rate) in enumerate(SLOT_MACHINE, 1):
        packs += pack(f"Pack_Slot_Machine_{index}", **{item: amount})
        slots[f"Slot_{index}"] = dict(Reward_Item_Pack_Key=f"Pack_Slot_Machine_{index}", Gacha_Rate=rate)
    with Table("PetSummonSTO") as table:
        table.put("PetSummonSlotMachineSlotInfoDic", slots)
        table.put_setting("PetSummonSlotMachineInfo",
                          dict(Recharge_Seconds=1800, Charge_Point=1, First_Charge=5, Max_Point=12))


def make_happy_hours(packs):
    packs += pack("Pack_Happy_Hour", **HAPPY_GIFT)
    days = (datetime.date(YEARS.stop, 1, 1) - FIRST_SATURDAY).days
    evenings = [FIRST_SATURDAY + datetime.timedelta(days=day) for day in range(0, days, 7)]
    begin, end = (f"{hour:02}:00:00" for hour in HAPPY_HOURS)
    with Table("EventSTO") as table:
        table.put("HotTimeInfoDic", {f"Hot_Time_{day:%Y_%m_%d}": dict(
            Start_Date_Time=f"{day} {begin}", End_Date_Time=f"{day} {end}", Get_Gold_Per=HAPPY_GAIN,
            Get_Exp_Per=HAPPY_GAIN, Reward_Pack_Key="Pack_Happy_Hour") for day in evenings})


def make_draws(packs):
    draws, rates, levels = {}, [], {}
    help_keys = dict(Equipment="Help_Rate_Equipment", Skill="Help_Rate_Skill_Gacha")
    for name, ads in [("Equipment", 3), ("Skill", 3), ("Artifact", 0)]:
        draws[f"Item_Gacha_{name}"] = dict(
            Gacha_Need_Item_Key="Item_Diamond",
            Gacha_Type_1_Need_Item_Amount=11 * DIAMONDS_A_DRAW[name], Gacha_Type_1_Get_Item_Amount=11,
            Gacha_Type_2_Need_Item_Amount=35 * DIAMONDS_A_DRAW[name], Gacha_Type_2_Get_Item_Amount=35,
            Gacha_Ad_Get_Item_Amount=11 if ads else 0, Ad_Show_Cool_Time=600, Ad_Daily_Show_Limit=ads,
            Help_Rate_Info_Key=help_keys.get(name, ""), Gacha_Ticket_Item_Key=f"Item_Gacha_{name}_Ticket" if ads else "")
    for name, grades in DRAWS.items():
        for level, start in enumerate(DRAW_LEVELS[name], 1):
            rarer = GRADE_RATE[0] + GRADE_RATE[1] * (level - 1)
            key = f"Item_Gacha_{name}"
            rates.append(dict(Gacha_Info_Key=key, Level=level,
                              Grade_Rates=[round(1e8 * rarer**grade) if level >= GRADE_OPENS[grade] else 0
                                           for grade in range(grades)]))
            end = DRAW_LEVELS[name][level] - 1 if level < len(DRAW_LEVELS[name]) else 10**12
            levels[f"{name}_{level:02}"] = dict(Gacha_Info_Key=key, Level=level, Start_Count=start, End_Count=end)
            if level == 1:
                continue
            reward = f"Pack_Gacha_{name}_{level:02}"
            levels[f"{name}_{level:02}"]["Reward_Item_Pack_Key"] = reward
            weapon = DRAW_LEVEL_WEAPONS.get(level) if name == "Equipment" else None
            packs += pack(reward, Diamond=DRAW_LEVEL_DIAMONDS * (level - 1), **{f"Gacha_{name}_Ticket": 11},
                          **{f"Weapon_{weapon:02}": 1} if weapon else {})
    with Table("ItemGachaSTO") as table:
        table.put("InfoDic", draws)
        table.put("GachaRateList", rates, ["Gacha_Info_Key", "Level"])
        table.put("GachaLevelInfoDic", levels)
        table.put_setting("GachaSetting", dict(
            Equipment_Gacha_Free_Charge_Seconds=1200, Equipment_Gacha_Free_Max_Amount=36,
            Equipment_Gacha_Free_First_Amount=10, First_Gacha_Reward_Equipment_Item_Key="Item_Weapon_04"))


def make_all(items, stats, packs):
    make_partners(items, stats, packs)
    boxes, contents = make_dragons(items, stats)
    make_artifacts(items)
    make_trees(stats)
    make_honors(stats, packs)
    make_collections()
    make_blessings(stats, packs)
    make_happy_hours(packs)
    make_slot_machine(packs)
    make_draws(packs)
    with Table("ItemSTO") as table:
        table.put("ItemPackList", packs, ["Pack_Key", "Item_Key"])
        table.put("ItemRandomBoxInfoDic", boxes)
        table.put("ItemRandomBoxList", contents, ["Random_Box_Group_Key", "Result_Item_Key"])
