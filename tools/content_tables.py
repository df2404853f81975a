"""The places beside the stages: dungeons with their chapters and monsters. make_tables.py writes them with all others."""

import calendar
import datetime

from contest_tables import WORLD_BOSSES
from table_files import YEARS, Table, icon, pack, stat, tree

# What a dungeon pays, its place, its crowd and its boss; and how much it pays: as many kills' worth, or so much in the first
# chapter and so much more in each further one.
DUNGEONS = {
    "Gold": ("Piggy_Vault", "Penny_Pig", "Boar_the_Banker", 2000),
    "Exp": ("Night_School", "Grumpy_Textbook", "Final_Exam", 1000),
    "Enchant_Stone": ("Stubborn_Quarry", "Stubborn_Brick", "Poker_Face", (100, 200)),
    "Soul_Stone": ("Lantern_Yard", "Nosy_Lantern", "Chatty_Gravestone", (1000, 300)),
    "Partner_Feed": ("Midnight_Kitchen", "Runaway_Cupcake", "Yesterdays_Cake", (200, 200)),
    "Dragon_Feed": ("Pepper_Patch", "Cheeky_Chilli", "Furious_Tomato", (200, 100)),
    "Mithril": ("Moonlight_Mine", "Tunnel_Imp", "Shouting_Foreman", (50, 20)),
}
LIES_THERE = {"Dragon_Feed": "Pack_Dungeon_Dragon_Feed"}  # besides
CROWD = 24
CHAPTERS, CHAPTER_EXPONENT = 80, 2.2  # chapter c is as hard as stage c ^ 2.2
DAILY_PLAYS = 3
BATTLE_SECONDS = 60

# The class challenge: at which stage level each class is won. Eight in the first hour, since each opens something; one in two
# days after a week, one in a month after half a year.
CLASS_STAGES = [4, 9, 14, 21, 33, 45, 55, 66, 90, 140, 300, 600, 1300, *range(1600, 5351, 250), 5700, 6050, 6400, 6750, 7100,
                7450, 7850, 8400, 9000, 9650, 10400]

# Wanted for waking people, each of them in every area, and again so many classes later, stronger each time. Areas open with
# class levels; who is wanted there asks for that class or one of the next two. Saves know by number who was caught, so new
# ones are a list of their own, the last one. The hunt has them all, too.
WANTED_GROUPS = [
    ["Three_OClock_Rooster", "Mosquito_at_Your_Ear", "Sock_Thief", "Midnight_Nibbler", "Monday_Alarm_Clock", "Drum_Next_Door",
     "Runaway_Pyjamas", "Snoring_Bison"],
]
WANTED = sum(WANTED_GROUPS, [])
WANTED_AREAS = {"Crooked_Roofs": (6, (-270, 260)), "Night_Market": (10, (250, -160)), "Old_Docks": (14, (-240, -680))}
WANTED_ROUNDS, WANTED_AGAIN = 3, 12
WANTED_HELPERS = 10
WANTED_HERBS = [3, 8, 13]  # for each who is caught there
WANTED_LATER = [dict(Diamond=50, Partner_Feed=2000), dict(Diamond=50, Mithril=100)]  # in the later rounds

# The tower's floors: who waits on the stairs, and what lies there. They come again every ten floors.
TOWER = [
    ("Fox", "Mushroom", "Diamond", 50), ("Frog", "Lotus", "Soul_Stone", 1000), ("Lizard", "Cactus", "Partner_Feed", 1000),
    ("Penguin", "Snowman", "Mithril", 100), ("Ghost", "Pumpkin", "Diamond", 100), ("Wolf", "Stump", "Enchant_Stone", 2000),
    ("Spider", "Blossom", "Dragon_Feed", 500), ("Snake", "Boulder", "Soul_Stone", 2000),
    ("Goat", "Icicle", "Mithril", 200), ("Goblin", "Candle", "Diamond", 300),
]
TOWER_CROWD = 8  # of each
TOWER_HP_PER = 0.08  # the first floor has the stage level 550, but the tower opens long before
TOWER_FLOORS = 1000


# Stories: whose night is sleepless, who keeps them awake, where, and how strong the nights are. Bosses of dungeons bring their
# crowd along.
STORIES = [
    (3, "Three_OClock_Rooster", "Crooked_Roofs", 80), (2, "Sock_Thief", "Old_Docks", 160),
    (1, "Drum_Next_Door", "Night_Market", 240), (4, "Midnight_Nibbler", "Midnight_Kitchen", 330),
    (5, "Snoring_Bison", "Midnight_Kitchen", 510), (7, "Mosquito_at_Your_Ear", "Lantern_Yard", 610),
    (12, "Runaway_Pyjamas", "Crooked_Roofs", 750), (16, "Monday_Alarm_Clock", "Endless_Stairs", 1000),
    (6, "Boar_the_Banker", "Piggy_Vault", 1500), (8, "Final_Exam", "Night_School", 2200),
    (9, "Chatty_Gravestone", "Lantern_Yard", 3000), (10, "Shouting_Foreman", "Moonlight_Mine", 3900),
    (11, "Poker_Face", "Stubborn_Quarry", 4900), (14, "Furious_Tomato", "Pepper_Patch", 6000),
    (15, "Yesterdays_Cake", "Midnight_Kitchen", 7200), (13, "Three_OClock_Rooster", "Crooked_Roofs", 8500),
]
STORY_LINES, STORY_HELPERS = 3, 10


# The hunt: all who are known, again and again, each tier stronger than the one before. Three fall each day in the first month,
# then two or three a week: they are as strong as the stages that a player has reached by then.
HUNTED = ["Bear", "Kraken", "Lion", "Mammoth", "Dragon", *(boss for _, _, boss, _ in DUNGEONS.values()), *WANTED]
HUNT_TIERS = 300
HUNT_STAGES = [(1, 40), (4, 90), (7, 250), (10, 600), (16, 1400), (22, 2200), (43, 3400), (64, 4100), (90, 4900),
               (120, 5900), (150, 6800), (190, 7800), (300, 10500)]  # by tier
HUNT_CORES = (50, 7)  # at the first tier, and more with each
HUNT_PASS = [500, 1500, 3000, 5000, 8000, 12000, 16000]  # kills of the week, each from its weekday on
TECHNIQUES = ["MonterHuntAttack", "DecreaseBossHp MonterHuntAttack CriticalAttack", "GetGold SkillDamage GetExp",
              "DecreaseBossHp MonterHuntAttack Smite", "GetGold SkillDamage GetExp", "CriticalAttack MonterHuntAttack Smite",
              "MonterHuntAttack"]  # the rows of their tree
TECHNIQUE_GAIN = {"MonterHuntAttack": 0.045, "GetGold": 0.004, "GetExp": 0.004, "DecreaseBossHp": 0.0015}  # others 0.02
TECHNIQUE_LEVELS, TECHNIQUE_OPENS = 100, 5
TECHNIQUE_PRICE = {"MonterHuntAttack": 200}  # all others 50: attack alone would be cheaper than planned
ROW_PRICES = [1, 1, 3, 6, 10, 20, 32]  # so many times as much in each row


# The monthly dungeon: what lies on the 25 patches of a quilt, how often, and how much the rites learn from it. Three quilts
# take turns; each has something else beneath its empty patches and in one of its chests.
PATCHES = {"Normal": (15, 8, dict(Rite_Point=1)), "Chest": (4, 12, dict(Diamond=50, Rite_Point=1)),
           "Boss": (2, 25, dict(Rite_Point=3, Diamond=30))}
SPECIAL_PATCHES = [  # of each quilt: its three empty patches and its own chest
    (dict(Soul_Stone=5000), dict(Gacha_Skill_Ticket=3, Rite_Point=1)),
    (dict(Partner_Feed=2500), dict(Gacha_Equipment_Ticket=3, Rite_Point=1)),
    (dict(Enchant_Stone=2000), dict(Dragon_Egg_Random=1, Rite_Point=1))]
SPECIAL_EXP = (5, 12)
PATCHES_A_DAY = 6
PATCH_GOALS = [10, 25, 50, 75, 100, 150]


# Errands: level, partners, their stars, hours, what they bring. Each partner also brings a knot for the barn.
ERRANDS = {
    "Sock": (1, 1, 1, 1, dict(Partner_Feed=400)), "Sheep": (1, 1, 1, 2, dict(Soul_Stone=2000)),
    "Ladder": (1, 1, 1, 1.5, dict(Enchant_Stone=2500)), "Market": (2, 2, 1, 3, dict(Mithril=100)),
    "Sentence": (2, 2, 2, 3, dict(Dragon_Feed=600)), "Clock": (2, 2, 1, 4, dict(Soul_Stone=4000)),
    "Bell": (3, 3, 2, 6, dict(Diamond=100, Partner_Feed=1000)), "Dragon": (3, 3, 3, 8, dict(Diamond=150)),
    "Tent": (3, 3, 2, 6, dict(Mithril=250)),
}
ERRAND_PLACES = [(1, 9), (1, 9), (2, 10), (2, 11), (3, 12)]  # level, class that opens it

# Islands to which parties of partners sail. What is searched for: its kind, picture, searches for each part of a day, parts,
# what further ones take, and how much herb each island of it has.
SEARCHES = {
    "Gear": ("PartnerGear", "Exploration_Gear", 1, 1, "Item_Gear_Search_Ticket", 3),
    "Egg": ("DragonEgg", "Exploration_Egg", 1, 1, "Item_Egg_Search_Ticket", 3),
    "Pet": ("Pet", "Exploration_Pet", 1, 2, "", 1),
}
# Each island: its ground, how often it is found, hours, and what it has besides.
ISLANDS = {
    "Gear": {
        "Lost_Button_Bay": ("Sand", 4, 1.5, dict(Random_Box_Partner_Gear_Grade_1=1)),
        "Shell_Hotel": ("Sand", 4, 2, dict(Random_Box_Partner_Gear_Grade_1=1)),
        "Hut_of_Echoes": ("Grass", 4, 2, dict(Random_Box_Partner_Gear_Grade_1=1)),
        "Anvil_Reef": ("Snow", 3, 2.5, dict(Random_Box_Partner_Gear_Grade_1=1)),
        "Knights_Laundry": ("Grass", 3, 2.5, dict(Random_Box_Partner_Gear_Grade_1=1)),
        "Ship_in_a_Bottle": ("Violet", 1, 4, dict(Random_Box_Partner_Gear_Grade_2=1)),
    },
    "Egg": {
        "Nest_Rock": ("Grass", 4, 3, dict(Dragon_Egg_Random=1)),
        "Pillow_Peak": ("Snow", 2, 4, dict(Dragon_Egg_Wind=1)),
        "Snoring_Crater": ("Violet", 2, 4, dict(Dragon_Egg_Fire=1)),
        "Eggcup_Atoll": ("Sand", 4, 3, dict(Dragon_Egg_Random=1)),
        "Hot_Tub_Springs": ("Snow", 2, 4, dict(Dragon_Egg_Water=1)),
        "Rainbows_End": ("Grass", 2, 4, dict(Dragon_Egg_Thunder=1)),
    },
    "Pet": {
        "Creaky_Isle": ("Violet", 3, 1, dict(Partner_Feed=1000)),
        "Camp_Wideawake": ("Grass", 3, 1, dict(Partner_Feed=1100)),
        "Paw_Print_Beach": ("Sand", 3, 1, dict(Partner_Feed=1200)),
        "Bone_Cove": ("Sand", 2, 1.5, dict(Partner_Feed=1400)),
        "Yarn_Ball_Hill": ("Grass", 2, 1.5, dict(Partner_Feed=1500)),
        "Carousel_Island": ("Violet", 1, 2, dict(Partner_Feed=1750)),
    },
}
SEA_HOLDS = 10  # islands at once
STRONG_PARTY = 50_000  # times the hours squared: who is as strong is back in half the time
RICH_VOYAGE = 10  # every tenth of a kind brings twice as much

# Places that make goods once the hero has won there: what, hours, how much, more with each level, the highest level, where
# they lie, the main stage that opens them, what the first win takes. Gold and experience are counted in kills.
ADVENTURE = [
    ("Gold", 1, 20, 2, 40, (290, 1330), 110, 0), ("Exp", 1, 20, 2, 40, (790, 1270), 240, 500),
    ("Enchant_Stone", 1, 30, 3, 40, (290, 1000), 420, 1000), ("Soul_Stone", 1, 50, 5, 40, (790, 940), 530, 1500),
    ("Partner_Feed", 1, 20, 2, 40, (290, 670), 700, 2000), ("Dragon_Feed", 1, 60, 5, 40, (790, 610), 900, 2500),
    ("Mithril", 1, 12, 1, 40, (290, 340), 1200, 3000), ("Diamond", 3, 2, 1, 20, (790, 280), 1600, 4000),
]
ADVENTURE_STAGES = 250  # from one level of a place to the next
ADVENTURE_HOURS, ADVENTURE_SHORTCUTS = 21, 3  # what a store holds, and free hours a day: who looks in daily misses none
ADVENTURE_LEVELS = (2200, 6)  # each gives a point, so many fill all masteries; in a day


def add_monster(monsters, bodies, name):
    key = f"Monster_{name}"
    monsters[key] = dict(Monster_Kind_Type="Human", Monster_Name_Language_Key=f"Lang_{key}", Monster_Image_Address=key)
    bodies[key] = dict(Bone_Type="Default", Parts_Body=key, Animation_Key="Beast")
    return key


def make_maps():
    places = [*(place for place, *_ in DUNGEONS.values()), *WANTED_AREAS]
    return {f"Map_{place}": dict(Map_Prefab_Address=f"Map_{place}") for place in places}


def make_dungeons(animal, lord, monsters, bodies, packs):
    infos, chapters = {}, []
    for pays, (place, crowd, boss, amount) in DUNGEONS.items():
        kills, (base, step) = (0, amount) if isinstance(amount, tuple) else (amount, (0, 0))
        dungeon = f"Content_Dungeon_{pays}"
        for name, count, stats in [(crowd, CROWD, animal), (boss, 1, dict(lord, Monster_Hp_Per=120))]:
            key = add_monster(monsters, bodies, name)
            packs.append(dict(Spawn_Key=f"Spawn_{place}", Monster_Key=key, Spawn_Count=count, **stats))
            if name == crowd:
                packs.append(dict(Spawn_Key=f"Spawn_Hunt_{boss}_Friends", Monster_Key=key, Spawn_Count=STORY_HELPERS, **stats))
        infos[dungeon] = dict(Name_Language_Key=f"Lang_Open_{dungeon}", Place_Language_Key=f"Lang_Map_{place}",
                              Background_Image_Address=f"Monster_{boss}", Map_Key=f"Map_{place}",
                              Need_Entrance_Ticket_Item_Key="Item_Dungeon_Key", Need_Entrance_Item_Amount=1,
                              Daily_Charge_Max_Point=DAILY_PLAYS, Reward_Item_Key=f"Item_{pays}",
                              Reward_Kill_Count=kills, Reward_Base_Amount=base, Reward_Step_Per_Chapter=step)
        for chapter in range(1, CHAPTERS + 1):
            chapters.append(dict(Dungeon_Key=dungeon, Chapter_Index=chapter,
                                 Stage_Level=round(chapter**CHAPTER_EXPONENT), Battle_Time=BATTLE_SECONDS,
                                 Monster_Spawn_Key=f"Spawn_{place}", Clear_Reward_Pack_Key=LIES_THERE.get(pays, "")))
    with Table("DungeonSTO") as table:
        table.put("DungeonInfoDic", infos)
        table.put("DungeonChapterList", chapters, ["Dungeon_Key", "Chapter_Index"])


def make_wanted(animal, lord, monsters, bodies, packs):
    for name in WANTED:
        key, spawn = add_monster(monsters, bodies, name), f"Spawn_Wanted_{name}"
        packs.append(dict(Spawn_Key=spawn, Monster_Key=key, Spawn_Count=1, **dict(lord, Monster_Hp_Per=100)))
        packs.append(dict(Spawn_Key=f"{spawn}_Friends", Monster_Key=key, Spawn_Count=WANTED_HELPERS, **animal))
    areas, missions = {}, {}
    for number, (area, (class_level, place)) in enumerate(WANTED_AREAS.items(), 1):
        areas[f"Wanted_{number:02}"] = dict(
            Main_Name_Language_Key=f"Lang_Map_{area}", Position_X=place[0],
            Position_Y=place[1], Open_Level_Condition=class_level, Map_Key=f"Map_{area}")
        posters = []
        for group in WANTED_GROUPS:
            for index, name in enumerate(group * WANTED_ROUNDS):
                round_number, place_in_round = divmod(index, len(group))
                needed = class_level + round_number * WANTED_AGAIN + place_in_round * 3 // len(group)
                reward = f"Later_{round_number}" if round_number else number
                posters.append(dict(
                    Info_Key=f"Wanted_{number:02}", Index_No=0, Stage_Level=CLASS_STAGES[needed - 1] + 5 * place_in_round,
                    Wanted_Condition_Level=needed, Monster_Spawn_Pack_Key=f"Spawn_Wanted_{name}_Friends",
                    Spawn_Boss_Pack_Key=f"Spawn_Wanted_{name}", Battle_Time=BATTLE_SECONDS,
                    Reward_Item_Pack_Key=f"Pack_Wanted_{reward}"))
        for index, poster in enumerate(sorted(posters, key=lambda poster: poster["Stage_Level"]), 1):
            poster["Index_No"] = index  # they hang there from the weakest on
        missions |= {f"Wanted_{number:02}_{index:02}": poster for index, poster in enumerate(posters, 1)}
    with Table("WantedSTO") as table:
        table.put("WantedInfoDic", areas)
        table.put("WantedMissionDic", missions)


def make_tower(animal, packs):
    floors = []
    for step, (beast, thing, _, _) in enumerate(TOWER, 1):
        for name in (beast, thing):
            packs.append(dict(Spawn_Key=f"Spawn_Tower_{step:02}", Monster_Key=f"Monster_{name}", Spawn_Count=TOWER_CROWD,
                              **dict(animal, Monster_Hp_Per=TOWER_HP_PER, Monster_Attack_Stat=0.02)))
        floors.append(dict(Floor_Step=step, Monster_Spawn_Key=f"Spawn_Tower_{step:02}", Battle_Time=BATTLE_SECONDS,
                           Reward_Item_Pack_Key=f"Pack_Tower_{step:02}", Map_Key="Map_Endless_Stairs"))
    with Table("TowerSTO") as table:
        table.put("InfiniteTowerInfoList", floors, ["Floor_Step"])
        table.put_setting("InfiniteTowerSettingInfoData", dict(Max_Floor_Level=TOWER_FLOORS))


def make_stories():
    episodes, lines = {}, {}
    for index, (partner, boss, place, level) in enumerate(STORIES, 1):
        key, who = f"Story_{index:02}", f"Item_Partner_{partner:02}"
        talk = [f"{key}_{line}" for line in range(1, STORY_LINES + 1)]
        lines |= {line: dict(Char_Icon_Address=who, Char_Name_Language_Key=f"Lang_{who}",
                             Talk_Language_Key=f"Lang_{line}") for line in talk}
        spawn = f"Spawn_{'Wanted' if boss in WANTED else 'Hunt'}_{boss}"
        episodes[key] = dict(
            Sort_Index=index, Story_Episode_Lang_Key="Lang_Story_Episode_Title", Stage_Level=level,
            Monster_Spawn_Key=f"{spawn}_Friends", Boss_Spanw_Key=spawn,
            Story_Clear_Reward_Pack_Key=f"Pack_{key}", Battle_Time=BATTLE_SECONDS, Map_Key=f"Map_{place}",
            Partner_Key=who, Talk_Keys=talk)
    with Table("StorySTO") as table:
        table.put("StoryEpisodeInfoDic", episodes)
    with Table("DialogueSTO") as table:
        table.put("DialogueInfoDic", lines)


def make_general_boss(lord, monsters, bodies, packs):
    key = add_monster(monsters, bodies, "Mount_Grumble")
    packs.append(dict(Spawn_Key="Spawn_Mount_Grumble", Monster_Key=key, Spawn_Count=1, **dict(lord, Monster_Size=3.6)))
    with Table("GeneralBossSTO") as table:
        table.put_setting("GeneralBossInfoData", dict(
            Reward_Item_Pack_Key="Pack_General_Boss", Monthly_Reward_Pack_Key="Pack_General_Boss_Month",
            Boss_Spawn_Key="Spawn_Mount_Grumble", Stage_Level=40, Battle_Time=BATTLE_SECONDS, Map_Key="Map_Mount_Grumble",
            Max_Step_Level=8))


def make_world_bosses(lord, monsters, bodies, packs):
    for name in WORLD_BOSSES:
        bodies[add_monster(monsters, bodies, name)].update(Bone_Type="Boss", Animation_Key="Lord")  # as a lord of a land
        packs.append(dict(Spawn_Key=f"Spawn_World_{name}", Monster_Key=f"Monster_{name}", Spawn_Count=1,
                          **dict(lord, Monster_Size=2.7, Monster_Hp_Per=500)))


def hunt_stage(tier):
    """Between the two rows of HUNT_STAGES that lie around it."""
    for (start, low), (end, high) in zip(HUNT_STAGES, HUNT_STAGES[1:]):
        if tier <= end:
            return round(low + (high - low) * (tier - start) / (end - start))
    raise ValueError(f"HUNT_STAGES ends before tier {tier}")


def make_hunt(lord, packs):
    bosses = []
    for tier in range(1, HUNT_TIERS + 1):
        name = HUNTED[(tier - 1) % len(HUNTED)]
        if tier <= len(HUNTED):
            packs.append(dict(Spawn_Key=f"Spawn_Hunt_{name}", Monster_Key=f"Monster_{name}", Spawn_Count=1,
                              **dict(lord, Monster_Hp_Per=400)))
        bosses.append(dict(Level=tier, Boss_Spawn_Key=f"Spawn_Hunt_{name}", Stage_Level=hunt_stage(tier),
                           Clear_Reward_Item_Pack_Key="Pack_Hunt_Boss"))
    techniques = {key: dict(Row_Index=row, Col_Index=column, Line_Type=lines, Open_Condition_Key=needs,
                            Open_Condition_Level=[TECHNIQUE_OPENS] * len(needs), Max_Level=TECHNIQUE_LEVELS,
                            Upgrade_Need_Item_Key="Item_Monster_Hunt_Tech_Core",
                            Upgrade_Need_Item_Amount=TECHNIQUE_PRICE.get(name, 50) * ROW_PRICES[row - 1],
                            Stat_Key=f"Stat_Hunt_{name}", Icon_Address=icon(f"{name}PerStat"))
                  for key, name, row, column, lines, needs in tree("Hunt", TECHNIQUES)}
    with Table("MonsterHuntSTO") as table:
        table.put("BossInfoList", bosses, ["Level"])
        table.put("TechInfoDic", techniques)
        table.put("PassInfoDic", {f"Hunt_Pass_{day}": dict(Available_Day=day, Need_Online_Kill_Count=kills,
                                                           Reward_Item_Pack_Key=f"Pack_Hunt_Pass_{day}")
                                  for day, kills in enumerate(HUNT_PASS, 1)})
        table.put_setting("BossConfigData", dict(
            Daily_Challenge_Count=DAILY_PLAYS, Ticket_Item_Key="Item_Dungeon_Key", Battle_Time=BATTLE_SECONDS,
            Tech_Core_Base_Amount=HUNT_CORES[0], Tech_Core_Step_Per_Level=HUNT_CORES[1]))


def make_monthly_dungeon():
    months, patches = {}, {}
    for month in range(12 * len(YEARS)):
        year, number = YEARS.start + month // 12, month % 12 + 1
        first = datetime.date(year, number, 1)
        last = first + datetime.timedelta(days=calendar.monthrange(year, number)[1])
        months[f"Monthly_{year}_{number:02}"] = dict(
            Name_Language_Key=f"Lang_Monthly_Dungeon_Quilt_{month % len(SPECIAL_PATCHES) + 1}",
            Start_Date_UTC_Time=f"{first} 00:00:00",
            End_Date_UTC_Time=f"{last} 00:00:00", Daily_Play_Limit=PATCHES_A_DAY)
    for number in range(1, len(SPECIAL_PATCHES) + 1):
        rows = [(kind, f"Pack_Patch_{kind}", exp) for kind, (count, exp, _) in PATCHES.items() for _ in range(count)]
        rows += [("Empty", f"Pack_Patch_Empty_{number}", SPECIAL_EXP[0])] * 3
        rows.append(("Chest", f"Pack_Patch_Chest_{number}", SPECIAL_EXP[1]))
        for index, (kind, pack_key, exp) in enumerate(rows, 1):
            patches[f"Quilt_{number}_Patch_{index:02}"] = dict(
                Monthly_Dungeon_Info_Key=list(months)[number - 1::len(SPECIAL_PATCHES)], Monthly_Dungeon_Type=kind,
                Reward_Item_Pack_Key=pack_key, Rite_Exp_Reward=exp)
    with Table("MonthlyDungeonSTO") as table:
        table.put("MonthlyDungeonInfoDic", months)
        table.put("MonthlyDungeonTileDic", patches)
        table.put("MonthlyDungeonMilestoneInfoList", [
            dict(Milestone_No=number, Required_Play_Count=goal, Pack_Key=f"Pack_Patch_Goal_{number}")
            for number, goal in enumerate(PATCH_GOALS, 1)], ["Milestone_No"])
        table.put_setting("MonthlyDungeonSettingData", dict(Need_Ticket_Item_Key="Item_Dungeon_Key", Max_Board_Level=0))


def make_errands():
    with Table("MissionQuestSTO") as table:
        table.put("MissionQuestInfoList", [
            dict(Slot_Index=index, Order_Level=level, Open_Class_Level_Condition=opens)
            for index, (level, opens) in enumerate(ERRAND_PLACES)], ["Slot_Index"])
        table.put("MissionQuestOrderInfoDic", {f"Mission_{name}": dict(
            Mission_Name_Language_Key=f"Lang_Mission_{name}", Order_Level=level, Partner_Need_Star_Tier=stars,
            Icon_Address=f"Mission_{name}", Pick_Rate=1, Mission_Reward_Pack_Key=f"Pack_Mission_{name}",
            Mission_Time_Seconds=round(hours * 3600), Partner_Need_Amount=partners)
            for name, (level, partners, stars, hours, _) in ERRANDS.items()})
        table.put_setting("MissionQuestSetting", dict(Reset_Need_Item_Key="Item_Dungeon_Key", Charge_Reset_Point=3))


def make_islands():
    with Table("WorldSTO") as table:
        table.put("WorldExplorationInfoDic", {f"Exploration_{kind}": dict(
            Category_Type=category, Category_Name_Language_Key=f"Lang_Exploration_{kind}", Area_Icon_Address=picture,
            Refresh_Count=parts, Charge_Play_Point=searches, Ticket_Item_Key=ticket)
            for kind, (category, picture, searches, parts, ticket, _) in SEARCHES.items()})
        table.put("WorldExplorationAreaInfoList", [dict(
            Category_Key=f"Exploration_{kind}", Area_Key=name, Area_Name_Language_Key=f"Lang_Island_{name}",
            Area_Icon_Address=f"Island_{name}", Ground=ground, Discover_Weight=weight, Delay_Seconds=round(hours * 3600),
            Need_Group_CombatPower=round(STRONG_PARTY * hours**2, -4), Reward_Pack_Key=f"Pack_Island_{name}")
            for kind, islands in ISLANDS.items() for name, (ground, weight, hours, _) in islands.items()], ["Area_Key"])
        table.put_setting("WorldExplorationSettingInfoData", dict(Max_Spawn_Count=SEA_HOLDS, Rich_Clear_Count=RICH_VOYAGE))


def make_adventure():
    with Table("AdventureSTO") as table:
        table.put("AdventureInfoDic", {f"Adventure_Slot_{number:02}": dict(
            Is_Use=True, Slot_Name=f"Lang_Adventure_Slot_{number:02}", Slot_Description=f"Lang_Adventure_Slot_{number:02}_Desc",
            Icon_Address=f"Adventure_Slot_{number:02}", PositionX=place[0], PositionY=place[1], Open_Stage_Level=stage,
            Play_Stage_Level_Per=ADVENTURE_STAGES, Open_Slot_Item_Key="Item_Enchant_Stone", Open_Slot_Item_Amount=price,
            Chapter_Level_Max=levels, Produce_Seconds=hours * 3600, Produce_Item_Key=f"Item_{item}",
            Produce_Item_Amount_Start=amount, Produce_Item_Amount_Level_Per=more)
            for number, (item, hours, amount, more, levels, place, stage, price) in enumerate(ADVENTURE, 1)})
        table.put_setting("AdventureSetting", dict(
            Daily_Free_Quick_Play_Limit=ADVENTURE_SHORTCUTS, Quick_Ticket_Item_Key="Item_Shortcut_Ticket",
            Slot_Produce_Max_Per=ADVENTURE_HOURS, Adventure_Max_Level=ADVENTURE_LEVELS[0], Levels_A_Day=ADVENTURE_LEVELS[1],
            Monitor_First_Item_Key="Item_Mastery_Point"))


def make_all(animal, lord):
    """Returns the monsters, their bodies and their packs."""
    monsters, bodies, packs = {}, {}, []
    make_dungeons(animal, lord, monsters, bodies, packs)
    make_wanted(animal, lord, monsters, bodies, packs)
    make_tower(animal, packs)
    make_stories()
    make_general_boss(lord, monsters, bodies, packs)
    make_world_bosses(lord, monsters, bodies, packs)
    make_hunt(lord, packs)
    make_monthly_dungeon()
    make_errands()
    make_islands()
    make_adventure()
    return monsters, bodies, packs


def make_stats():
    return [stat(f"Stat_Hunt_{name}", f"{name}PerStat", 0, TECHNIQUE_GAIN.get(name, 0.02))
            for name in sorted({name for names in TECHNIQUES for name in names.split()})]


def make_packs():
    """What is won there, besides the dungeons' own."""
    packs = []
    for number, herbs in enumerate(WANTED_HERBS, 1):
        packs += pack(f"Pack_Wanted_{number}", Herb=herbs, Diamond=50)
    for number, items in enumerate(WANTED_LATER, 1):
        packs += pack(f"Pack_Wanted_Later_{number}", **items)
    for kind, (_, _, items) in PATCHES.items():
        packs += pack(f"Pack_Patch_{kind}", **items)
    for number, (empty, chest) in enumerate(SPECIAL_PATCHES, 1):
        packs += pack(f"Pack_Patch_Empty_{number}", **empty) + pack(f"Pack_Patch_Chest_{number}", **chest)
    for number in range(1, len(PATCH_GOALS) + 1):
        packs += pack(f"Pack_Patch_Goal_{number}", Diamond=100 * number, Rite_Point=number, Dungeon_Key=1)
    for name, (_, partners, *_, items) in ERRANDS.items():
        packs += pack(f"Pack_Mission_{name}", **items, Friendship_Knot=partners)
    for kind, islands in ISLANDS.items():
        for name, (*_, items) in islands.items():
            packs += pack(f"Pack_Island_{name}", **items, Herb=SEARCHES[kind][-1])
    packs += pack("Pack_Hunt_Boss", Monster_Hunt_Tech_Core=1)
    for day in range(1, len(HUNT_PASS) + 1):
        packs += pack(f"Pack_Hunt_Pass_{day}", Diamond=50 + 50 * day, Monster_Hunt_Tech_Core=20 * day,
                      **{"Dungeon_Key": 1} if day % 3 == 0 else {})
    packs += pack("Pack_General_Boss", Partner_Feed=1)  # step x 10,000 of it: of enchant stones, that is a week in an hour
    packs += pack("Pack_General_Boss_Month", Diamond=300, Soul_Stone=3000)
    for step, (_, _, item, amount) in enumerate(TOWER, 1):
        packs += pack(f"Pack_Tower_{step:02}", **{item: amount})
    for index, (partner, *_) in enumerate(STORIES, 1):
        packs += pack(f"Pack_Story_{index:02}", **{f"Partner_Piece_{partner:02}": 30, "Diamond": 200})
    return packs
