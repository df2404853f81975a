"""The calendar of the games that come for two weeks at a time, and the letters that bring what they are played with.

A new game is one line in GAMES.
"""

import datetime

from table_files import Table, pack

YEARS = range(2026, 2029)
DAY = datetime.timedelta(days=1)
DAYS = 14  # of a season
PLAYS_A_DAY = 10

# Kind of event, its name, the name and picture of its tab (none: it has an entry in the menu), the ticket that letters bring
# (none: it has free plays), and the months in which it begins: on the 1st, those with a half on the 15th.
GAMES = {"Docks": ("Roulette", "Lang_Map_Old_Docks", "Lang_Event_Inventory_UI_Tab_Docks", "Menu_Docks", "Roulette_Ticket",
                   (4, 7, 11)),
         "Sheep": ("Bingo", "Lang_Event_Sheep", "Lang_Event_Inventory_UI_Tab_Sheep", "Menu_Bingo", "Bingo_Ticket",
                   (2, 6.5, 9.5, 12.5)),
         "Roofs": ("Board_Roulette", "Lang_Map_Crooked_Roofs", None, None, "Board_Roulette_Ticket", (1.5, 5.5, 8.5, 12)),
         "Oasis": ("Dice_Marble", "Lang_Event_Teapot_Oasis", "Lang_Event_Inventory_UI_Tab_Oasis", "Menu_Oasis", None,
                   (3, 6, 10))}
OASIS = dict(Need_Item_Key="Item_Dice_Marble_Ticket", Need_Item_Amount=1, Dice_Number_Rates=[1] * 6,
             Start_Pass_Reward_Pack_Key="Pack_Dice_Complete", Daily_Charge_Point=PLAYS_A_DAY,
             Show_Item_Key="Item_Dragon_Feed")


def seasons():
    """The name of a game, its first and its last day."""
    for year in YEARS:
        for name, (*_, months) in GAMES.items():
            for month in months:
                first = datetime.date(year, int(month), 15 if month % 1 else 1)
                yield name, first, first + (DAYS - 1) * DAY


def make_events():
    events = {}
    for name, first, last in seasons():
        kind, title, tab, picture, _, _ = GAMES[name]
        in_window = dict(Is_Show_Inventory=True, Tab_Sort_No=30, Tab_Icon_Address=picture) if tab else {}
        events[f"Event_{name}_{first:%Y_%m}"] = dict(
            Event_Type=kind, Name_Language_Key=title, **(dict(Tab_Name_Language_Key=tab) if tab else {}),
            Start_Date_UTC_Time=f"{first}", End_Date_UTC_Time=f"{last} 23:59:59", **in_window)
    with Table("EventSTO") as table:
        table.put("InfoDic", events)
        table.put("DiceMarbleInfoDic", {key: OASIS for key, row in events.items() if row["Event_Type"] == "Dice_Marble"})


def ticket_days():
    """Each day of a game brings a letter that ends with it."""
    for name, first, _ in seasons():
        if GAMES[name][-2]:
            yield from ((name, first + number * DAY) for number in range(DAYS))


def make_packs():
    return sum((pack(f"Pack_{name}_Mail", **{ticket: PLAYS_A_DAY}) for name, (*_, ticket, _) in GAMES.items()
                if ticket), [])
