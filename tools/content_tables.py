"""The places beside the stages: dungeons with their chapters and monsters. make_tables.py writes them with all others."""

from table_files import Table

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


def make_dungeons(animal, lord):
    """Returns its monsters, their bodies and their packs."""
    monsters, bodies, packs, infos, chapters = {}, {}, [], {}, []
    for pays, (place, crowd, boss, element) in DUNGEONS.items():
        dungeon = f"Content_Dungeon_{pays}"
        for name, count, stats in [(crowd, CROWD, animal), (boss, 1, dict(lord, Monster_Hp_Per=120))]:
            key = f"Monster_{name}"
            monsters[key] = dict(Monster_Kind_Type="Human", Monster_Name_Language_Key=f"Lang_{key}",
                                 Monster_Image_Address=key, Elemental_Type=element)
            bodies[key] = dict(Bone_Type="Default", Parts_Body=key, Animation_Key="Beast")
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
    return monsters, bodies, packs
