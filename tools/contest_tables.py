"""The contests of each month: a world boss from the 1st on, the arena from the 15th."""

import datetime
import json
import re

from table_files import TABLES, pack

# First and last day, the ticket for further fights, and what each fight brings for the barn.
CONTESTS = {"World_Boss": (1, 12, "World_Boss_Ticket", "Snore_Bubble"), "Arena": (15, 28, "Duel_Ticket", "Arena_Rosette")}
BOARDS = {"World_Boss": "WorldBoss", "Arena": "PvpDuel"}
CONTEST = dict(Daily_Play_Limit=5, Ranking_Reward_Grace_Day=14)
CONTEST_GIFT = 5  # diamonds; the goods for the barn are worth as much
# Six bosses, each twice a year from January on, and where they are fought.
WORLD_BOSSES = {"Elephant": "Crooked_Roofs", "Whale": "Old_Docks", "Lion": "Amber_Dunes", "Kraken": "Misty_Marsh",
                "Island": "Old_Docks", "Mammoth": "Frostbell_Peak"}
WORLD_BOSS_SECONDS = 60

# The pass of both: so many steps, each after so many fights. What is free is worth 20 diamonds, the rest 100; they take turns.
PASS_STEPS, PASS_FIGHTS = 20, 3
PASS_FREE = [dict(Diamond=20), dict(Enchant_Stone=300), dict(Soul_Stone=800), "two tickets"]
PASS_PAID = [dict(Diamond=100), dict(Enchant_Stone=1500), dict(Gacha_Equipment_Ticket=3), dict(Soul_Stone=4000),
             dict(Partner_Feed=2000)]
# The last place of each band, its name, and what it brings: 2,000, 1,500, 1,000, 500 and 200 diamonds' worth.
CONTEST_RANKS = [(1, "Star", dict(Diamond=1000, Gacha_Equipment_Ticket=15, Gacha_Skill_Ticket=10)),
                 (3, "Stage", dict(Diamond=800, Gacha_Equipment_Ticket=10, Gacha_Skill_Ticket=8)),
                 (10, "Front", dict(Diamond=600, Gacha_Equipment_Ticket=5, Gacha_Skill_Ticket=5)),
                 (100, "Seats", dict(Diamond=300, Gacha_Equipment_Ticket=5)),
                 (9999999, "Crowd", dict(Diamond=100, Soul_Stone=4000))]

# A season brings some sixty of either to who fights each day. Prices and how often.
DAYS_TO_SPEND = 7
CONTEST_GOODS = {"Gacha_Skill_Ticket": (5, 40, 1), "Enchant_Stone": (1500, 20, 2), "Soul_Stone": (4000, 20, 2),
                 "Diamond": (50, 10, 2)}


def contests(years):
    """The key of each season, its contest, its first and its last day."""
    for year in years:
        for month in range(1, 13):
            for kind, (start, end, _, _) in CONTESTS.items():
                yield f"{kind}_{year}_{month:02}", kind, datetime.date(year, month, start), datetime.date(year, month, end)


def make_contests(years, events, open_barn):
    """Adds them to the events and to the barn; returns the members of the table."""
    infos, bosses, steps, ranks = {}, {}, {}, {}
    for season, kind, first, last in contests(years):
        key, boss = f"Event_{season}", list(WORLD_BOSSES)[(first.month - 1) % len(WORLD_BOSSES)]
        name = f"World_Boss_{boss}" if kind == "World_Boss" else f"Arena_Season_{first.month:02}"
        events[key] = dict(Event_Type=kind, Name_Language_Key=f"Lang_Event_{name}",
                           Tab_Name_Language_Key=f"Lang_Main_Icon_UI_Event_{kind}", Tab_Icon_Address=f"Menu_{kind}",
                           Start_Date_UTC_Time=f"{first}",
                           End_Date_UTC_Time=f"{last} 23:59:59")
        infos[key] = dict(CONTEST, Ticket_Item_Key=f"Item_{CONTESTS[kind][2]}", Pass_Shop_Key=f"Shop_Package_{season}",
                          Participation_Reward_Pack_Key=f"Pack_{kind}_Fight")
        if kind == "World_Boss":
            bosses[key] = dict(Boss_Spawn_Key=f"Spawn_World_{boss}", Stage_Level=0, Map_Key=f"Map_{WORLD_BOSSES[boss]}",
                               Battle_Time=WORLD_BOSS_SECONDS, Scene=f"worldboss_{boss.lower()}")
        open_barn(f"Exchange_{season}", "Contest", f"Item_{CONTESTS[kind][3]}", CONTEST_GOODS,
                  Category_Type=kind.replace("_", ""), Sort_Index=10, Start_Date_UTC_Time=f"{first}",
                  End_Date_UTC_Time=f"{last + datetime.timedelta(days=1 + DAYS_TO_SPEND)}", Reset_Type="None")
    for kind in CONTESTS:
        for step in range(1, PASS_STEPS + 1):
            free, paid = (step - 1) % len(PASS_FREE) + 1, (step - 1) % len(PASS_PAID) + 1
            is_ticket = free == len(PASS_FREE)
            steps[f"{kind}_Pass_{step:02}"] = dict(
                Event_Type=kind, Need_Play_Count=step * PASS_FIGHTS, Paid_Reward_Pack_Key=f"Pack_Contest_Paid_{paid}",
                Free_Reward_Pack_Key=f"Pack_{kind}_Tickets" if is_ticket else f"Pack_Contest_Free_{free}")
    best = 1
    for last, name, _ in CONTEST_RANKS:
        ranks[f"Contest_Rank_{name}"] = dict(Name_Language_Key=f"Lang_Contest_Rank_{name}", Rank_Min=best, Rank_Max=last,
                                             Reward_Item_Pack_Key=f"Pack_Contest_Rank_{name}")
        best = last + 1
    return dict(ContestInfoDic=infos, EventWorldBossInfoDic=bosses, ContestPassInfoDic=steps, ContestRankingRewardInfoDic=ranks)


def publish_boards(years):
    """The boards of the servers begin anew with each season."""
    path = TABLES.parent / "services/published.json"
    text = path.read_text()
    for contest, board in BOARDS.items():
        dates = json.dumps([str(first) for _, kind, first, _ in contests(years) if kind == contest])
        text = re.sub(rf'("{board}": .*"Beginnings": )\[.*?\]', lambda found: found[1] + dates, text)
    path.write_text(text)


def make_packs():
    prizes = [pack(f"Pack_Contest_Rank_{name}", **goods) for _, name, goods in CONTEST_RANKS]
    prizes += [pack(f"Pack_Contest_{name}_{number}", **goods) for name, rows in dict(Free=PASS_FREE[:-1], Paid=PASS_PAID).items()
               for number, goods in enumerate(rows, 1)]
    for kind, (*_, ticket, goods) in CONTESTS.items():
        prizes += [pack(f"Pack_{kind}_Fight", Diamond=CONTEST_GIFT, **{goods: 1}), pack(f"Pack_{kind}_Tickets", **{ticket: 2})]
    prizes += [pack(f"Pack_Exchange_Contest_{item}", **{item: amount}) for item, (amount, _, _) in CONTEST_GOODS.items()]
    return sum(prizes, [])
