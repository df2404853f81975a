"""The letters that the game sends by itself: to everybody on holidays and at the weekend, and those that pay for a film.

Letters of events join them: one more entry in make_letters(), with its day, its pack and its title.
"""

import datetime

import event_tables
from table_files import YEARS, Table, pack

DAY = datetime.timedelta(days=1)

FILM_DAYS = 7  # from the first of each month on


def letter(first, last, title, pack_key):
    """It comes as the first day begins and leaves with the last."""
    return dict(Publish_Date_Time=f"{first} 00:00:00", End_Date_Time=f"{last} 23:59:59",
                Title_Language_Key=f"Lang_Post_{title}", Reward_Item_Package_Key=pack_key)


def make_letters():
    letters, films = {}, {}
    for year in YEARS:
        for name, first, last in event_tables.holidays(year):
            letters[f"{name}_{year}"] = letter(first, last, name, "Pack_Holiday_Mail")
        for month in range(1, 13):
            first = datetime.date(year, month, 1)
            films[f"Film_{first:%Y_%m}"] = letter(first, first + (FILM_DAYS - 1) * DAY, "Film", "Pack_Film_Mail")
        saturday = datetime.date(year, 1, 1)
        saturday += (5 - saturday.weekday()) % 7 * DAY
        while saturday.year == year:
            letters[f"Weekend_{saturday:%Y_%m_%d}"] = letter(saturday, saturday + DAY, "Weekend", "Pack_Weekend_Mail")
            saturday += 7 * DAY
    for name, day in event_tables.ticket_days():
        letters[f"{name}_{day:%Y_%m_%d}"] = letter(day, day, name, f"Pack_{name}_Mail")
    with Table("PostboxSTO") as table:
        table.put("PostboxPushDic", dict(sorted(letters.items(), key=lambda row: row[1]["Publish_Date_Time"])))
        table.put("PostboxAdDic", films)


def make_packs():
    return (pack("Pack_Holiday_Mail", Diamond=300, Gacha_Equipment_Ticket=5, Gacha_Skill_Ticket=5)
            + pack("Pack_Weekend_Mail", Gacha_Skill_Ticket=3) + pack("Pack_Film_Mail", Diamond=200)
            + pack("Pack_Post_Ad_Remove_Plus_Daily", Diamond=100))
