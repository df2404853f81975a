"""The campaign: its road, the fights along it, and what is found there. make_tables.py writes them with all others.

Another point, on the road or beside it, is the last line in PLACES, one in the group of its kind, its stop and the way there in
assets/scenes/campaign.txt, and its ground in assets/maps.txt.
"""

from growth_tables import item
from table_files import Table, pack

# Kind, place, and the main stage from which on one may go there. The first fight there is as hard as that stage; when a
# player stands there tells the README of the tables. What lies beside the road says where the way there begins.
# Saves know points by their numbers: a new one comes last, never in between.
PLACES = [("Town", "Nodding_Hill", 1, None), ("Dungeon", "Rustling_Hollow", 1000, None), ("Boss", "Bears_Pantry", 1200, None),
          ("Dungeon", "Sunken_Mill", 1600, None), ("Boss", "Krakens_Bathtub", 2000, None), ("Town", "Teapot_Oasis", 2400, None),
          ("Dungeon", "Glass_Canyon", 2700, None), ("Dungeon", "Slippery_Steps", 3000, None),
          ("Tower", "Moon_Bell_Tower", 4400, None), ("Boss", "Dragons_Bedroom", 7950, None),
          ("Puzzle", "Foghorn_Fen", 1800, "Sunken_Mill"), ("BattleField", "Pillow_Dunes", 2500, "Teapot_Oasis")]
PRICE = dict(Town=0, Dungeon=1, Boss=2, Tower=1, Puzzle=1, BattleField=0)  # journey points for each play
POINTS = dict(Need_Item_Key="Item_Spare_Boots", First_Charge_Point=10, Charge_Seconds=3600, Charge_Point_Max=10)

# Who is there and who leads them, and what is found besides stones and diamonds: something of the place, and now and then
# something rare.
DUNGEONS = {
    "Rustling_Hollow": (("Fox", "Mushroom"), "Stag", "Rustling_Leaf", "Pot_of_Honey"),
    "Sunken_Mill": (("Frog", "Lotus"), "Crocodile", "Soggy_Grain", "Bath_Salt"),
    "Glass_Canyon": (("Scorpion", "Cactus"), "Eagle", "Glass_Bead", "Pot_of_Honey"),
    "Slippery_Steps": (("Penguin", "Snowman"), "Snow_Bear", "Warm_Snow", "Bath_Salt"),
}
LEVELS = dict(Stage_Level_Per=100, Max_Level=70)  # of a dungeon: so many stages harder with each
STOREYS = dict(Stage_Level_Per=100, Max_Level=10)  # of the tower, where only a crowd waits
TOWER_AHEAD = 200  # so many stages harder than the road is its first storey
# A day has some twenty points: amount, how likely at first, and how much more with each level.
FINDS = {"Enchant_Stone": (500, 30, 0), "Soul_Stone": (1000, 25, 0), "Diamond": (10, 22, 0), "Lullaby_Sheet": (1, 3, 0.2)}
PLACE_FIND, RARE_FIND = (5, 18, 0), (2, 2, 0.1)
RICHER = 0.2  # each dungeon has so many more stones than the one before

TOWER_CROWD = ("Goat", "Icicle", "Seal")

# Who has shut himself in there, what he wants to see first, how many turns of the slot machine bring it for certain, and his
# Monster_Hp_Per: a day passes before the door opens, and the hero is so much stronger then.
BOSSES = {"Bears_Pantry": ("Bear", "Skin_Weapon_02", 8, 1200), "Krakens_Bathtub": ("Kraken", "Skin_Weapon_03", 12, 1300),
          "Dragons_Bedroom": ("Dragon", "Skin_Weapon_07", 16, 2200)}
BOSS_GOODS = {"Bears_Pantry": dict(Diamond=100, Pot_of_Honey=3, Bath_Salt=2, Spare_Boots=2),
              "Krakens_Bathtub": dict(Diamond=200, Pot_of_Honey=2, Bath_Salt=4, Spare_Boots=3),
              "Dragons_Bedroom": dict(Diamond=500, Pot_of_Honey=5, Bath_Salt=5, Lullaby_Sheet=10)}
SLOT_MACHINE = [(2, dict(Skin_Weapon_02=1)), (2, dict(Skin_Weapon_03=1)), (2, dict(Skin_Weapon_07=1)),
                (28, dict(Enchant_Stone=1000)), (25, dict(Soul_Stone=2000)), (21, dict(Diamond=20)),
                (10, dict(Pot_of_Honey=1)), (10, dict(Bath_Salt=1))]

# Who listens well finds the trumpeter in the fog with eight points, and has half as much again for them as in a dungeon.
FEN_STEP = dict(Enchant_Stone=200)  # for each point
FEN_GOODS = dict(Soul_Stone=4000, Diamond=30, Lullaby_Sheet=1, Soggy_Grain=5)
# Some hundred monsters fall a minute: something is found every ten minutes, as long as the hero is seen fighting.
FIELD_RATE = 0.001
FIELD_FINDS = {"Ball_of_Wool": (2, 60), "Diamond": (3, 20), "Pot_of_Honey": (1, 9), "Bath_Salt": (1, 8), "Lullaby_Sheet": (1, 2),
               "Spare_Boots": (1, 1)}

# Friends in the towns: what brings them closer, and for each heart how much that takes in all and the diamonds of its gift.
# Who only says hello each day has all hearts after six weeks.
RELATION = dict(Visit_Exp=1, Trade_Exp=1, Quest_Exp=5)
HEARTS = [(3, 10), (8, 20), (15, 30), (25, 40), (40, 50)]

SECONDS = 90
CROWD = 10  # of each kind at once

# Key and grade. What is said of a thing tells where to find it.
THINGS = [("Spare_Boots", 3), ("Lullaby_Sheet", 4), ("Rustling_Leaf", 1), ("Soggy_Grain", 1), ("Glass_Bead", 2), ("Warm_Snow", 2),
          ("Ball_of_Wool", 2), ("Pot_of_Honey", 3), ("Bath_Salt", 3), ("Recipe_07", 3), ("Recipe_08", 3)]


def points(kind):
    """The key, place and stage of each point of a kind."""
    return [(f"Campaign_{number:03}", place, stage) for number, (of, place, stage, _) in enumerate(PLACES, 1) if of == kind]


def key_of(place):
    return next((f"Campaign_{number:03}" for number, (_, name, *_) in enumerate(PLACES, 1) if name == place), "")


def make_maps():
    return {f"Map_{place}": dict(Map_Prefab_Address=f"Map_{place}") for kind, place, *_ in PLACES if kind != "Puzzle"}


def make_items():
    items = {f"Item_{name}": item("Inventory", f"Item_{name}", 40 + number, grade, f"Item_{name}_Desc")
             for number, (name, grade) in enumerate(THINGS)}
    for number in range(1, len(PLACES) + 1):
        key = f"Item_Map_{number:03}"
        items[key] = dict(item("Inventory", key, 60 + number, 2, "Item_Map_Desc"), Icon_Resources_Address="Item_Map")
    items["Item_Heroine_01"] = item("Heroine", "Item_Heroine_01", 1, 5, "Item_Heroine_01_Desc")
    return items


def make_crowds(animal, guard, lord):
    """The packs of monsters that stand along the road."""
    def crowd(key, names):
        return [dict(Spawn_Key=key, Monster_Key=f"Monster_{name}", Spawn_Count=CROWD, **animal) for name in names]

    packs = crowd("Spawn_Moon_Bell_Tower", TOWER_CROWD)
    for place, (names, leader, *_) in DUNGEONS.items():
        packs += crowd(f"Spawn_{place}", names) + crowd(f"Spawn_{place}_Second", names)
        packs.append(dict(Spawn_Key=f"Spawn_{place}_Second", Monster_Key=f"Monster_{leader}", Spawn_Count=1, **guard))
    for place, (name, _, _, health) in BOSSES.items():
        packs.append(dict(Spawn_Key=f"Spawn_{place}", Monster_Key=f"Monster_{name}", Spawn_Count=1,
                          **dict(lord, Monster_Hp_Per=health)))
    return packs


def make_packs():
    packs = pack("Pack_Moon_Bell_Tower", Soul_Stone=2000, Lullaby_Sheet=2, Diamond=20)
    packs += pack("Pack_Moon_Bell_Tower_Top", Heroine_01=1, Lullaby_Sheet=10, Diamond=300)
    for heart, (_, diamonds) in enumerate(HEARTS, 1):
        packs += pack(f"Pack_Heart_{heart}", Diamond=diamonds)
    packs += pack("Pack_Traveller_Duel", Diamond=50)  # for the first one of the day
    packs += pack("Pack_Overheard", Diamond=30) + pack("Pack_Overheard_Recipe", Recipe_08=1, Diamond=30)
    packs += pack("Pack_Recipe_07", Soggy_Grain=10, Ball_of_Wool=3) + pack("Pack_Recipe_08", Ball_of_Wool=10, Rustling_Leaf=5)
    packs += pack("Pack_Foghorn_Fen", **FEN_GOODS) + pack("Pack_Foghorn_Fen_Step", **FEN_STEP)
    for place, goods in BOSS_GOODS.items():
        packs += pack(f"Pack_{place}", **goods)
    for number, (_, goods) in enumerate(SLOT_MACHINE, 1):
        packs += pack(f"Pack_Campaign_Slot_{number}", **goods)
    return packs


def finds():
    for number, (key, place, _) in enumerate(points("Dungeon")):
        *_, of_place, rare = DUNGEONS[place]
        for name, (amount, rate, more) in (FINDS | {of_place: PLACE_FIND, rare: RARE_FIND}).items():
            yield dict(Campaign_Group_Key=key, Reward_Item_Key=f"Item_{name}", Drop_Rate_Start=rate, Drop_Rate_Level_Per=more,
                       Reward_Item_Amount=round(amount * (1 + RICHER * number)) if name.endswith("_Stone") else amount)
    for key, *_ in points("BattleField"):
        for name, (amount, rate) in FIELD_FINDS.items():
            yield dict(Campaign_Group_Key=key, Reward_Item_Key=f"Item_{name}", Reward_Item_Amount=amount, Drop_Rate_Start=rate,
                       Drop_Rate_Level_Per=0)


def make_road():
    with Table("CampaignSTO") as table:
        table.put("CampaignInfoDic", {f"Campaign_{number:03}": dict(
            Campaign_Point_Type=kind, Title_Language_Key=f"Lang_Map_{place}", Description_Language_Key=f"Lang_Map_{place}_Desc",
            Is_Use=True, Open_Condition_Item_Key=f"Item_Map_{number:03}", Open_Condition_Stage_Level=stage,
            Play_Need_Point_Amount=PRICE[kind], Map_Key="" if kind == "Puzzle" else f"Map_{place}", From_Campaign_Key=key_of(way_from))
            for number, (kind, place, stage, way_from) in enumerate(PLACES, 1)})
        table.put_setting("CampaignSettingData", POINTS)
        table.put("CampaignDungeonInfoDic", {key: dict(
            LEVELS, Stage_Level_Start=stage, Battle_Time=SECONDS, Monster_Spawn_Key=f"Spawn_{place}",
            Second_Spawn_Key=f"Spawn_{place}_Second") for key, place, stage in points("Dungeon")})
        table.put("CampaignDungeonRewardDataList", list(finds()), ["Campaign_Group_Key", "Reward_Item_Key"])
        table.put("CampaignTowerInfoDic", {key: dict(
            STOREYS, Stage_Level_Start=stage + TOWER_AHEAD, Battle_Time=SECONDS, Monster_Spawn_Key=f"Spawn_{place}",
            Base_Clear_Reward_Pack_Key=f"Pack_{place}", Full_Clear_Reward_Pack_Key=f"Pack_{place}_Top")
            for key, place, stage in points("Tower")})
        table.put("CampaignBossInfoDic", {key: dict(
            Stage_Level=stage, Battle_Time=SECONDS, Boss_Spawn_Key=f"Spawn_{place}",
            Enter_Need_Item_Skin_Weapon_Key=f"Item_{BOSSES[place][1]}", Enter_Max_Level=BOSSES[place][2],
            Clear_Reward_Pack_Key=f"Pack_{place}") for key, place, stage in points("Boss")})
        table.put("CampaignBossRewardInfoDic", {f"Campaign_Slot_{number}": dict(
            Reward_Item_Pack_Key=f"Pack_Campaign_Slot_{number}", Pick_Rate=rate)
            for number, (rate, _) in enumerate(SLOT_MACHINE, 1)})
        table.put("CampaignPuzzleInfoDic", {key: dict(Step_Reward_Pack_Key=f"Pack_{place}_Step", Find_Reward_Pack_Key=f"Pack_{place}",
                                                      First_Reward_Item_Key="Item_Recipe_07")
                                            for key, place, _ in points("Puzzle")})
        table.put("CampaignBattleFieldInfoDic", {key: dict(Find_Rate=FIELD_RATE) for key, *_ in points("BattleField")})
        table.put_setting("CampaignRelationSettingData", RELATION)
        table.put("CampaignRelationInfoList", [dict(Need_Exp=exp, Reward_Pack_Key=f"Pack_Heart_{heart}")
                                               for heart, (exp, _) in enumerate(HEARTS, 1)], ["Need_Exp"])
        table.put("CampaignResourceInfoDic", {kind: dict(Resource_Address=f"Campaign_{kind}") for kind in PRICE})
