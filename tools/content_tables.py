"""The places beside the stages: dungeons with their chapters and monsters. make_tables.py writes them with all others."""

from table_files import Table, pack

# What a dungeon pays, its place, its crowd and its boss, and the element they are made of.
DUNGEONS = {
    "Gold": ("Piggy_Vault", "Penny_Pig", "Boar_the_Banker", "Thunder"),
    "Exp": ("Night_School", "Grumpy_Textbook", "Final_Exam", "Wind"),
    "Enchant_Stone": ("Stubborn_Quarry", "Stubborn_Brick", "Poker_Face", "Thunder"),
    "Soul_Stone": ("Lantern_Yard", "Nosy_Lantern", "Chatty_Gravestone", "Water"),
    "Partner_Feed": ("Midnight_Kitchen", "Runaway_Cupcake", "Yesterdays_Cake", "Wind"),
    "Dragon_Feed": ("Pepper_Patch", "Cheeky_Chilli", "Furious_Tomato", "Fire"),
    "Mithril": ("Moonlight_Mine", "Tunnel_Imp", "Shouting_Foreman", "Fire"),
}
CROWD = 24
CHAPTERS, CHAPTER_EXPONENT = 45, 2.2  # chapter c is as hard as stage c ^ 2.2
DAILY_PLAYS = 3
BATTLE_SECONDS = 60

# Wanted for waking people, each once in every area, a little stronger each time. Areas open with class levels; who is wanted
# there asks for that class or one of the next two.
WANTED = {
    "Three_OClock_Rooster": "Wind", "Mosquito_at_Your_Ear": "Wind", "Sock_Thief": "Water", "Midnight_Nibbler": "Water",
    "Monday_Alarm_Clock": "Thunder", "Drum_Next_Door": "Thunder", "Runaway_Pyjamas": "Fire", "Snoring_Bison": "Fire",
}
WANTED_AREAS = {"Crooked_Roofs": (6, (-270, 330)), "Night_Market": (8, (250, 20)), "Old_Docks": (10, (-250, -330))}
CLASS_STAGE = {6: 85, 7: 170, 8: 330, 9: 560, 10: 850, 11: 1150, 12: 1400}
WANTED_HELPERS = 10
WANTED_HERBS = 8

# The tower's floors: who waits on the stairs, and what lies there. They come again every ten floors.
TOWER = [
    ("Fox", "Mushroom", "Diamond", 50), ("Frog", "Lotus", "Soul_Stone", 1000), ("Lizard", "Cactus", "Partner_Feed", 1000),
    ("Penguin", "Snowman", "Mithril", 100), ("Ghost", "Pumpkin", "Diamond", 100), ("Wolf", "Stump", "Enchant_Stone", 2000),
    ("Spider", "Blossom", "Dragon_Feed", 500), ("Snake", "Boulder", "Soul_Stone", 2000),
    ("Goat", "Icicle", "Mithril", 200), ("Goblin", "Candle", "Diamond", 300),
]
TOWER_CROWD = 8  # of each
TOWER_HP_PER = 0.4  # the first floor has the stage level 550, but the tower opens long before
TOWER_FLOORS = 1000


# Stories: whose night is sleepless, who keeps them awake, where, and how strong the nights are.
STORIES = [
    (3, "Three_OClock_Rooster", "Crooked_Roofs", 170), (2, "Sock_Thief", "Old_Docks", 250),
    (1, "Drum_Next_Door", "Night_Market", 350), (4, "Midnight_Nibbler", "Midnight_Kitchen", 480),
    (5, "Snoring_Bison", "Midnight_Kitchen", 650), (7, "Mosquito_at_Your_Ear", "Lantern_Yard", 850),
    (12, "Runaway_Pyjamas", "Crooked_Roofs", 1100), (16, "Monday_Alarm_Clock", "Endless_Stairs", 1400),
]
STORY_LINES = 3


def add_monster(monsters, bodies, name, element):
    key = f"Monster_{name}"
    monsters[key] = dict(Monster_Kind_Type="Human", Monster_Name_Language_Key=f"Lang_{key}", Monster_Image_Address=key,
                         Elemental_Type=element)
    bodies[key] = dict(Bone_Type="Default", Parts_Body=key, Animation_Key="Beast")
    return key


def make_dungeons(animal, lord, monsters, bodies, packs):
    infos, chapters = {}, []
    for pays, (place, crowd, boss, element) in DUNGEONS.items():
        dungeon = f"Content_Dungeon_{pays}"
        for name, count, stats in [(crowd, CROWD, animal), (boss, 1, dict(lord, Monster_Hp_Per=120))]:
            key = add_monster(monsters, bodies, name, element)
            packs.append(dict(Spawn_Key=f"Spawn_{place}", Monster_Key=key, Spawn_Count=count, **stats))
        infos[dungeon] = dict(Name_Language_Key=f"Lang_Open_{dungeon}", Place_Language_Key=f"Lang_Map_{place}",
                              Background_Image_Address=f"Monster_{boss}", Map_Key=f"Map_{place}",
                              Need_Entrance_Ticket_Item_Key="Item_Dungeon_Key", Need_Entrance_Item_Amount=1,
                              Daily_Charge_Max_Point=DAILY_PLAYS, Reward_Item_Key=f"Item_{pays}")
        for chapter in range(1, CHAPTERS + 1):
            chapters.append(dict(Dungeon_Key=dungeon, Chapter_Index=chapter,
                                 Stage_Level=round(chapter**CHAPTER_EXPONENT), Battle_Time=BATTLE_SECONDS,
                                 Monster_Spawn_Key=f"Spawn_{place}", Clear_Reward_Pack_Key=f"Pack_Dungeon_{pays}"))
    with Table("DungeonSTO") as table:
        table.put("DungeonInfoDic", infos)
        table.put("DungeonChapterList", chapters, ["Dungeon_Key", "Chapter_Index"])


def make_wanted(animal, lord, monsters, bodies, packs):
    areas, missions = {}, {}
    keys = {name: add_monster(monsters, bodies, name, element) for name, element in WANTED.items()}
    for number, (area, (class_level, place)) in enumerate(WANTED_AREAS.items(), 1):
        areas[f"Wanted_{number:02}"] = dict(
            Main_Name_Language_Key=f"Lang_Map_{area}", Area_Icon_Address=f"Wanted_{area}", Position_X=place[0],
            Position_Y=place[1], Open_Level_Condition=class_level, Map_Key=f"Map_{area}")
        for index, (name, key) in enumerate(keys.items()):
            needed = class_level + index * 3 // len(keys)
            spawn = f"Spawn_Wanted_{name}"
            if number == 1:
                packs.append(dict(Spawn_Key=spawn, Monster_Key=key, Spawn_Count=1, **dict(lord, Monster_Hp_Per=300)))
                packs.append(dict(Spawn_Key=f"{spawn}_Friends", Monster_Key=key, Spawn_Count=WANTED_HELPERS, **animal))
            missions[f"Wanted_{number:02}_{index + 1:02}"] = dict(
                Info_Key=f"Wanted_{number:02}", Index_No=index + 1, Stage_Level=CLASS_STAGE[needed] + 5 * index,
                Wanted_Condition_Level=needed, Monster_Spawn_Pack_Key=f"{spawn}_Friends", Spawn_Boss_Pack_Key=spawn,
                Battle_Time=BATTLE_SECONDS, Reward_Item_Pack_Key="Pack_Wanted")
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
        episodes[key] = dict(
            Sort_Index=index, Story_Episode_Lang_Key="Lang_Story_Episode_Title", Stage_Level=level,
            Monster_Spawn_Key=f"Spawn_Wanted_{boss}_Friends", Boss_Spanw_Key=f"Spawn_Wanted_{boss}",
            Story_Clear_Reward_Pack_Key=f"Pack_{key}", Battle_Time=BATTLE_SECONDS, Map_Key=f"Map_{place}",
            Partner_Key=who, Talk_Keys=talk)
    with Table("StorySTO") as table:
        table.put("StoryEpisodeInfoDic", episodes)
    with Table("DialogueSTO") as table:
        table.put("DialogueInfoDic", lines)


def make_general_boss(lord, monsters, bodies, packs):
    key = add_monster(monsters, bodies, "Mount_Grumble", "Fire")
    packs.append(dict(Spawn_Key="Spawn_Mount_Grumble", Monster_Key=key, Spawn_Count=1, **dict(lord, Monster_Size=3.6)))
    with Table("GeneralBossSTO") as table:
        table.put_setting("GeneralBossInfoData", dict(
            Reward_Item_Pack_Key="Pack_General_Boss", Monthly_Reward_Pack_Key="Pack_General_Boss_Month",
            Boss_Spawn_Key="Spawn_Mount_Grumble", Stage_Level=40, Battle_Time=BATTLE_SECONDS, Map_Key="Map_Mount_Grumble",
            Max_Step_Level=8))


def make_all(animal, lord):
    """Returns the monsters, their bodies and their packs."""
    monsters, bodies, packs = {}, {}, []
    make_dungeons(animal, lord, monsters, bodies, packs)
    make_wanted(animal, lord, monsters, bodies, packs)
    make_tower(animal, packs)
    make_stories()
    make_general_boss(lord, monsters, bodies, packs)
    return monsters, bodies, packs


def make_packs():
    """What is won there, besides the dungeons' own."""
    packs = pack("Pack_Wanted", Herb=WANTED_HERBS, Diamond=50)
    packs += pack("Pack_General_Boss", Enchant_Stone=1)
    packs += pack("Pack_General_Boss_Month", Diamond=300, Soul_Stone=3000)
    for step, (_, _, item, amount) in enumerate(TOWER, 1):
        packs += pack(f"Pack_Tower_{step:02}", **{item: amount})
    for index, (partner, *_) in enumerate(STORIES, 1):
        packs += pack(f"Pack_Story_{index:02}", **{f"Partner_Piece_{partner:02}": 30, "Diamond": 200})
    return packs
