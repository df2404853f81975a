"""The calendar of the games that come for two weeks at a time, and the letters that bring what they are played with. The plant
that grows all month, Dungeon Rounds in the other months, the gifts of holidays, and the first steps of new players.

A new game is one line in GAMES.
"""

import datetime

import contest_tables
from table_files import WORTH, YEARS, Table, pack

DAY = datetime.timedelta(days=1)
DAYS = 14  # of a season
PLAYS_A_DAY = 10
IN_MENU = ["Roofs"]  # they have an entry there in place of a tab in the events window

# Kind of event, its name, the name and picture of its tab, the ticket that letters bring (none: it has free plays), and the
# months in which it begins: on the 1st, those with a half on the 15th.
GAMES = {"Docks": ("Roulette", "Lang_Map_Old_Docks", "Lang_Event_Inventory_UI_Tab_Docks", "Menu_Docks", "Roulette_Ticket",
                   (4, 7, 11)),
         "Sheep": ("Bingo", "Lang_Event_Sheep", "Lang_Event_Inventory_UI_Tab_Sheep", "Menu_Bingo", "Bingo_Ticket",
                   (2, 6.5, 9.5, 12.5)),
         "Roofs": ("Board_Roulette", "Lang_Map_Crooked_Roofs", "Lang_Main_Icon_UI_Event_Board_Roulette",
                   "Menu_Board_Roulette", "Board_Roulette_Ticket", (1.5, 5.5, 8.5, 12)),
         "Oasis": ("Dice_Marble", "Lang_Map_Teapot_Oasis", "Lang_Event_Inventory_UI_Tab_Oasis", "Menu_Oasis", None,
                   (3, 6, 10)),
         "Kitchen": ("Slot_Machine", "Lang_Map_Midnight_Kitchen", "Lang_Event_Inventory_UI_Tab_Kitchen",
                     "Menu_Slot_Machine", None, (1, 4.5, 9, 11.5)),
         "Garden": ("Merge_Garden", "Lang_Event_Merge_Garden", "Lang_Event_Inventory_UI_Tab_Garden", "Item_Sunflower",
                    "Garden_Seed", (3.5, 5, 8)),
         "Escape_Room": ("Escape_Room", "Lang_Event_Escape_Room", "", "Menu_Escape_Room", None, (2.5, 7.5, 10.5))}
OASIS = dict(Need_Item_Key="Item_Dice_Marble_Ticket", Need_Item_Amount=1, Dice_Number_Rates=[1] * 6,
             Start_Pass_Reward_Pack_Key="Pack_Dice_Complete", Daily_Charge_Point=PLAYS_A_DAY,
             Show_Item_Key="Item_Dragon_Feed")

# The patient plant: its months, with what stands outside its window then; its gift of each day, and after how many days each
# fruit is ripe. The gaps widen, so that who comes a week late still sees the last one. All of it is worth 2,500 diamonds.
PLANT_MONTHS = {3: "🌷", 6: "🌻", 9: "🍂", 12: "⛄"}
PLANT_GIFT = dict(Partner_Feed=500)
FRUITS = [(1, "🍒", dict(Enchant_Stone=1500, Partner_Feed=1000)),
          (4, "🍇", dict(Soul_Stone=4000, Dragon_Feed=300, Mithril=50)),
          (9, "🍋", dict(Gacha_Skill_Ticket=5, Enchant_Stone=2250)),
          (15, "🍑", dict(Gacha_Equipment_Ticket=5, Dragon_Feed=600, Mithril=50)),
          (22, "⭐", dict(Gacha_Skill_Ticket=5, Soul_Stone=8000, Mithril=150))]

# Greta's barn is open all year. Each monster loses a tooth, and a player meets 20,000 to 200,000 a day: how many hundred
# diamonds each trade is worth, and how often a week.
TEETH_A_HUNDRED = 10000
TEETH = {item: (round(worth * WORTH[item]), round(worth * TEETH_A_HUNDRED), limit) for item, worth, limit in [
    ("Gacha_Equipment_Ticket", 2, 6), ("Gacha_Skill_Ticket", 2, 6), ("Enchant_Stone", 1, 6), ("Soul_Stone", 1, 6),
    ("Partner_Feed", 1, 5), ("Dragon_Feed", 1, 5), ("Dungeon_Key", 2.5, 5), ("Diamond", 1, 5)]}

# Partners bring knots from errands: nine a day, once all places on the board are open. Prices and how often a week.
KNOTS = {"Random_Box_Partner_Gear_Grade_2": (1, 20, 1), "Random_Box_Partner_Gear_Grade_3": (1, 45, 1),
         "Partner_Feed": (2000, 10, 2), "Mithril": (100, 10, 2)}

# A season of the garden brings some thirty sunflowers; they can be spent for a week more. Prices and how often.
SUNFLOWERS = {"Gacha_Skill_Ticket": (5, 8, 1), "Partner_Feed": (2000, 4, 2), "Soul_Stone": (4000, 4, 2),
              "Diamond": (50, 2, 2)}
DAYS_TO_SPEND = 7

# A season of the kitchen bakes some forty-five croissants, which keep as long. Prices and how often.
CROISSANTS = {"Gacha_Equipment_Ticket": (5, 12, 1), "Enchant_Stone": (1500, 6, 2), "Dragon_Feed": (300, 6, 2),
              "Diamond": (50, 3, 2)}

# What the games bring for the barn, and its kind there.
BARN = {"Garden": ("Sunflowers", "Item_Sunflower", SUNFLOWERS, "MergeGarden"),
        "Kitchen": ("Croissants", "Item_Croissant", CROISSANTS, "SlotMachine")}

# Dungeon Rounds, from the 22nd to the end of the months without the plant. Who clears all dungeons each day comes to 147 in
# February, and to 210 otherwise. The milestones are worth 1,000 diamonds.
ROUNDS_FIRST_DAY = 22
ROUNDS = [(5, dict(Diamond=50)), (15, dict(Partner_Feed=2000)), (30, dict(Gacha_Equipment_Ticket=5)),
          (45, dict(Enchant_Stone=1500)), (65, dict(Soul_Stone=4000)), (90, dict(Gacha_Skill_Ticket=5)),
          (115, dict(Mithril=100)), (140, dict(Diamond=250))]

# Each run brings a cheese meanwhile; it can be spent as long as the sunflowers. 140 buy everything, worth 900 diamonds.
CHEESE = {"Gacha_Equipment_Ticket": (5, 30, 1), "Dragon_Feed": (300, 15, 2), "Enchant_Stone": (1500, 15, 2),
          "Mithril": (100, 15, 2), "Diamond": (50, 10, 2)}

# First and last day, and the picture of its gifts. Two more move with the moon.
HOLIDAYS = {"New_Year": ((1, 1), (1, 3), None), "Odd_Sock": ((4, 1), (4, 7), "🧦"), "Sleep_In": ((4, 29), (5, 9), "🛏️"),
            "Longest_Nap": ((6, 18), (6, 27), "🌞"), "Pillow_Fight": ((8, 6), (8, 15), "Menu_Pillow_Fight"),
            "Pumpkin_Night": ((10, 23), (11, 1), "🎃"), "Starlight": ((12, 24), (12, 31), "🌟")}
MOVING_HOLIDAYS = {"Lanterns": "🏮", "Harvest_Moon": "🌕"}
STARLIGHT_ENDS = (1, 24)  # its gifts go on in the new year
NEW_MOON, MONTH = datetime.datetime(2000, 1, 6, 18), datetime.timedelta(days=29.530589)

# Seven gifts, in the month that has no holiday.
SEVEN_DAYS_MONTH = 7

# The gifts of a week, each day another one, with a column for who has the pass: from the week in which the calendars begin.
FIRST_WEEK = datetime.date.fromisocalendar(YEARS.start, 1, 1)

# First steps of a new player: the name, the picture and the goals of each thing that grows. Twenty minutes a day reach half of
# them in four days.
# A goal pays by its place: all together 1,000 diamonds, 35 tickets, and stones worth 600. One has a weapon
# instead: draws alone bring most heroes no better one from the first half hour to the next morning, when the fifth draw level
# pays the one after it.
NOVICE_QUEST = "Lang_Quest_Default_Name_"
NOVICE = {"Level": ("Level", NOVICE_QUEST + "Current_Level", "Menu_Growth", (10, 30, 60, 150, 400, 800)),
          "Battle_Power": ("BattlePower", "Lang_Event_Novice_Goal_Battle_Power", "Icon_Power", (5, 7, 9, 11, 14, 17)),
          "Play_Time": ("PlayTime", NOVICE_QUEST + "Play_Time_Count", "Icon_Time", (10, 30, 60, 90, 300, 600)),
          "Summon": ("Summon", "Lang_Event_Novice_Goal_Summon", "Menu_Summon", (30, 100, 250, 500, 900, 1500)),
          "Equip_Level": ("EquipmentLevel", NOVICE_QUEST + "Equip_Upgrade_Count", "Menu_Gear", (10, 30, 60, 100, 150, 200))}
NOVICE_PAY = [dict(Diamond=50), dict(Gacha_Skill_Ticket=3), dict(Enchant_Stone=1000), dict(Gacha_Equipment_Ticket=5),
              dict(Soul_Stone=2000), dict(Diamond=150)]
NOVICE_WEAPON_GOAL = "Novice_Play_Time_4"


def seasons():
    """The name of a game, its first and its last day."""
    for year in YEARS:
        for name, (*_, months) in GAMES.items():
            for month in months:
                first = datetime.date(year, int(month), 15 if month % 1 else 1)
                yield name, first, first + (DAYS - 1) * DAY


def moon(near, phase):
    """The day of the moon's phase (0 is new, 0.5 full) that lies nearest to a day."""
    first = NEW_MOON + phase * MONTH
    return (first + round((datetime.datetime.combine(near, datetime.time()) - first) / MONTH) * MONTH).date()


def holidays(year):
    """The name of each holiday, its first and its last day."""
    for name, (first, last, _) in HOLIDAYS.items():
        yield name, datetime.date(year, *first), datetime.date(year, *last)
    lanterns, harvest = moon(datetime.date(year, 2, 5), 0), moon(datetime.date(year, 9, 22), 0.5)
    yield "Lanterns", max(lanterns - 2 * DAY, datetime.date(year, *STARLIGHT_ENDS) + DAY), lanterns + 12 * DAY
    yield "Harvest_Moon", harvest - 5 * DAY, harvest + 5 * DAY


def holiday_gifts():
    """The name of each holiday with gifts, its picture, its first and its last day."""
    for name, first, last in (holiday for year in YEARS for holiday in holidays(year)):
        picture = MOVING_HOLIDAYS.get(name) or HOLIDAYS[name][2]
        if name == "Starlight":
            last = datetime.date(last.year + 1, *STARLIGHT_ENDS)
        if picture:
            yield name, picture, first, last


def rounds():
    """Its first and its last day."""
    for year in YEARS:
        for month in range(1, 13):
            if month not in PLANT_MONTHS:
                first = datetime.date(year, month, ROUNDS_FIRST_DAY)
                yield first, (first + 14 * DAY).replace(day=1) - DAY


def weeks():
    """The Monday of each."""
    for number in range((datetime.date(YEARS.stop, 1, 1) - FIRST_WEEK).days // 7 + 1):
        yield FIRST_WEEK + number * 7 * DAY


def make_events():
    events = {}
    for name, first, last in seasons():
        kind, title, tab, picture, _, _ = GAMES[name]
        in_window = {} if name in IN_MENU else dict(Is_Show_Inventory=True, Tab_Sort_No=30)
        events[f"Event_{name}_{first:%Y_%m}"] = dict(
            Event_Type=kind, Name_Language_Key=title, Tab_Name_Language_Key=tab, Start_Date_UTC_Time=f"{first}",
            End_Date_UTC_Time=f"{last} 23:59:59", **in_window, Tab_Icon_Address=picture)
    for name, picture, first, last in holiday_gifts():
        events[f"Event_{name}_{last:%Y}"] = dict(
            Event_Type="Attendance_Holiday", Name_Language_Key=f"Lang_Event_{name}", Start_Date_UTC_Time=f"{first}",
            End_Date_UTC_Time=f"{last} 23:59:59", Is_Show_Inventory=True, Tab_Sort_No=10, Tab_Icon_Address=picture)
    plants, fruits = {}, {}
    for first in (datetime.date(year, month, 1) for year in YEARS for month in PLANT_MONTHS):
        key = f"Event_Plant_{first:%Y_%m}"
        last = (first + 31 * DAY).replace(day=1) - DAY
        events[key] = dict(Event_Type="Maturing_Pot", Name_Language_Key="Lang_Maturing_Pot_Section_UI_Title",
                           Tab_Name_Language_Key="Lang_Main_Icon_UI_Event_Maturing_Pot", Tab_Icon_Address="Menu_Pot",
                           Start_Date_UTC_Time=f"{first}", End_Date_UTC_Time=f"{last} 23:59:59")
        plants[key] = dict(Background_Address=PLANT_MONTHS[first.month], Daily_Reward_Item_Pack_Key="Pack_Plant_Gift")
        for number, (days, picture, _) in enumerate(FRUITS, 1):
            fruits[f"Plant_{first:%Y_%m}_{number}"] = dict(
                Event_Key=key, Wait_Time_Seconds=days * 86400, Reward_Item_Pack_Key=f"Pack_Plant_{number}",
                Pod_Icon_Address=picture)
    gifts = []
    for year in YEARS:
        key, first = f"Event_Seven_Days_{year}", datetime.date(year, SEVEN_DAYS_MONTH, 1)
        events[key] = dict(Event_Type="Seven_Day_Attendance", Name_Language_Key="Lang_Attendance_Seven_Day_UI_Title",
                           Tab_Name_Language_Key="Lang_Main_Icon_UI_Seven_Day_Event", Tab_Icon_Address="Menu_Seven_Days",
                           Start_Date_UTC_Time=f"{first}", End_Date_UTC_Time=f"{first + (DAYS - 1) * DAY} 23:59:59")
        gifts += [dict(Event_Key=key, Day=day, Reward_Item_Pack_Key=f"Pack_Seven_Day_{day}") for day in range(1, 8)]
    first, end = f"{YEARS.start}-01-01", f"{YEARS.stop}-01-01"
    events["Event_Exchange"] = dict(Event_Type="Exchange", Name_Language_Key="Lang_Event_Exchange",
                                    Start_Date_UTC_Time=first, End_Date_UTC_Time=f"{YEARS.stop - 1}-12-31 23:59:59")
    categories, trades = {}, {}

    def open_barn(key, goods, item, prices, **category):
        categories[key] = dict(Tab_Name_Language_Key=f"Lang_{item}", Main_Need_Item_Key=item, **category)
        for index, (gain, (_, price, limit)) in enumerate(prices.items(), 1):
            trades[f"{key}_{gain}"] = dict(
                Category_Key=key, Sort_Index=index, Need_Item_Key=item, Need_Item_Amount=price,
                Reward_Item_Pack_Key=f"Pack_Exchange_{goods}_{gain}", Exchange_Limit=limit)

    open_barn("Exchange_Teeth", "Teeth", "Item_Milk_Tooth", TEETH, Category_Type="MonsterHunt", Sort_Index=20,
              Start_Date_UTC_Time=first, End_Date_UTC_Time=end, Reset_Type="Weekly")
    open_barn("Exchange_Knots", "Knots", "Item_Friendship_Knot", KNOTS, Category_Type="Partner", Sort_Index=25,
              Start_Date_UTC_Time=first, End_Date_UTC_Time=end, Reset_Type="Weekly")
    for name, start, last in seasons():
        if name in BARN:
            goods, item, prices, kind = BARN[name]
            open_barn(f"Exchange_{name}_{start:%Y_%m}", goods, item, prices, Category_Type=kind, Sort_Index=10,
                      Start_Date_UTC_Time=f"{start}", End_Date_UTC_Time=f"{last + (1 + DAYS_TO_SPEND) * DAY}",
                      Reset_Type="None")
    round_weeks, milestones, cheeses = {}, [], {}
    for start, last in rounds():
        season = f"Rounds_{start:%Y_%m}"
        dates = dict(Start_Date_UTC_Time=f"{start}", End_Date_UTC_Time=f"{last} 23:59:59")
        events[f"Event_{season}"] = dict(
            Event_Type="Dungeon_Milestone", Name_Language_Key="Lang_Dungeon_Milestone_UI_Title",
            Tab_Name_Language_Key="Lang_Event_Inventory_UI_Tab_Rounds", **dates, Is_Show_Inventory=True, Tab_Sort_No=40,
            Tab_Icon_Address="Item_Cellar_Cheese")
        round_weeks[season] = dates
        milestones += [dict(Week_Key=season, Milestone_No=number, Required_Play_Count=runs, Pack_Key=f"Pack_Rounds_{number}")
                       for number, (runs, _) in enumerate(ROUNDS, 1)]
        cheeses[season] = dict(Event_Pack_Key="Pack_Rounds_Cheese", Start_Date_UTC_Time=f"{start}",
                               End_Date_UTC_Time=f"{last + DAY}")
        open_barn(f"Exchange_{season}", "Cheese", "Item_Cellar_Cheese", CHEESE, Category_Type="Dungeon", Sort_Index=15,
                  Start_Date_UTC_Time=f"{start}", End_Date_UTC_Time=f"{last + (1 + DAYS_TO_SPEND) * DAY}",
                  Reset_Type="None")
    with Table("DungeonSTO") as table:
        table.put("DungeonEventRewardInfoDic", cheeses)
    contests = contest_tables.make_contests(YEARS, events, open_barn)
    with Table("StageSTO") as table:
        table.put("StageEventItemInfoDic", {"Milk_Tooth": dict(
            Start_Utc_Date_Time=f"{first} 00:00:00", End_Utc_Date_Time=f"{end} 00:00:00", Item_Key="Item_Milk_Tooth",
            Item_Amount=1, Drop_Chance=1)})
    with Table("EventSTO") as table:
        for member, rows in contests.items():
            table.put(member, rows)
        table.put("ExchangeCategoryInfoDic", categories)
        table.put("ExchangeInfoDic", trades)
        table.put("InfoDic", events)
        table.put("SevenDayAttendanceList", gifts, ["Event_Key", "Day"])
        table.put("AttendanceDailyWeekInfoDic", {f"Week_{monday:%G_%V}": dict(
            Start_Date_UTC_Time=f"{monday}", End_Date_UTC_Time=f"{monday + 6 * DAY} 23:59:59.9999999",
            Shop_Pass_Key="Shop_Package_Daily_Pass") for monday in weeks()})
        table.put("DungeonMilestoneWeekInfoDic", round_weeks)
        table.put("DungeonMilestoneList", milestones, ["Week_Key", "Milestone_No"])
        table.put("EventNoviceInfoDic", {
            f"Novice_{name}": dict(Name_Language_Key=f"Lang_Event_Novice_{name}", Banner_Address=picture, Condition_Type=kind)
            for name, (kind, _, picture, _) in NOVICE.items()})
        steps = {f"Novice_{name}_{number}": dict(Info_Key=f"Novice_{name}", Name_Language_Key=text, Condition_Count=goal,
                                                 Reward_Key=f"Pack_Novice_{number}")
                 for name, (_, text, _, goals) in NOVICE.items() for number, goal in enumerate(goals, 1)}
        steps[NOVICE_WEAPON_GOAL]["Reward_Key"] = f"Pack_{NOVICE_WEAPON_GOAL}"
        table.put("EventNoviceConditionInfoDic", steps)
        table.put("DiceMarbleInfoDic", {key: OASIS for key, row in events.items() if row["Event_Type"] == "Dice_Marble"})
        table.put("MaturingPotInfoDic", plants)
        table.put("MaturingPotMilestoneDic", fruits)


def ticket_days():
    """Each day of a game brings a letter that ends with it."""
    for name, first, _ in seasons():
        if GAMES[name][-2]:
            yield from ((name, first + number * DAY) for number in range(DAYS))


def make_packs():
    letters = [pack(f"Pack_{name}_Mail", **{ticket: PLAYS_A_DAY}) for name, (*_, ticket, _) in GAMES.items()
               if ticket]
    fruits = [pack(f"Pack_Plant_{number}", **goods) for number, (*_, goods) in enumerate(FRUITS, 1)]
    trades = [pack(f"Pack_Exchange_{goods}_{item}", **{item: amount})
              for goods, prices in dict(Teeth=TEETH, Knots=KNOTS, Sunflowers=SUNFLOWERS, Croissants=CROISSANTS,
                                        Cheese=CHEESE).items()
              for item, (amount, _, _) in prices.items()]
    steps = [pack(f"Pack_{name}_{number}", **goods) for name, rows in dict(
        Rounds=[goods for _, goods in ROUNDS], Novice=NOVICE_PAY).items() for number, goods in enumerate(rows, 1)]
    return sum(letters + fruits + trades + steps,
               pack("Pack_Plant_Gift", **PLANT_GIFT) + pack("Pack_Rounds_Cheese", Cellar_Cheese=1)
               + pack(f"Pack_{NOVICE_WEAPON_GOAL}", Weapon_10=1))
