"""Passes: ladders of rewards for levels, stages, monsters, draws and days. Steps and their worth follow these rows.

A new ladder is one line in PASSES; its texts are Lang_Game_Pass_..._KIND.
"""

from shop_tables import money
from table_files import WORTH, Table, pack

STEPS = 40
DAYS_OF_WEEK = 7
FREE_WORTH, PAID_WORTH, FILM_WORTH, WEEKLY_WORTH = 20, 100, 40, 40  # diamonds a step

# Kind, step, first goal, from one to the next, price, worth of the bonus. Those of a week count seven days.
PASSES = [
    ("Level", 1, 100, 100, 4.99, PAID_WORTH),
    ("Level", 2, 100 + STEPS * 100, 100, 4.99, PAID_WORTH),
    ("Level", 3, 8200, 200, 4.99, PAID_WORTH),
    ("Level", 4, 16500, 500, 4.99, PAID_WORTH),
    ("Level", 5, 37000, 1000, 4.99, PAID_WORTH),
    ("Level", 6, 77000, 1000, 4.99, PAID_WORTH),  # ends after a year
    *[("Stage", number, 50 + (number - 1) * STEPS * 50, 50, 4.99, PAID_WORTH) for number in (1, 3, 4, 5, 6)],
    ("Stage", 2, 50 + STEPS * 50, 50, 4.99, PAID_WORTH),
    ("Monster", 1, 750, 750, "Ad", FILM_WORTH),  # 170 fall in a minute: all steps take three hours
    ("Summon", 1, 20 * DAYS_OF_WEEK, 20 * DAYS_OF_WEEK, 19.99, WEEKLY_WORTH),  # bought once, it pays each week
]

DAYS = 28
DAY_WORTH = (20, 100)  # free, paid
LAST_OF_WEEK = 3  # times as much

# In the order in which steps pay.
GOODS = ["Diamond", "Enchant_Stone", "Gacha_Skill_Ticket", "Soul_Stone", "Partner_Feed", "Gacha_Equipment_Ticket"]


def make_passes():
    """Fills the passes of the shop's table, and returns the packs."""
    packs = {}

    def goods(worth, step):
        item = GOODS[(step - 1) % len(GOODS)]
        amount = worth * WORTH[item] / 100
        if amount < 1:  # half a ticket
            item, amount = "Diamond", worth
        key = f"Pack_Pass_{item}_{worth}"
        packs[key] = pack(key, **{item: int(amount)})
        return key

    passes, sections = {}, {}
    for kind, number, first, distance, price, worth in PASSES:
        key = f"Shop_Pass_{kind}_{number:02}"
        passes[key] = dict(
            Game_Pass_Type=kind, Pass_Step=number, Pass_Count_Start=first, Pass_Count_Per=distance,
            Title_Language_Key=f"Lang_Game_Pass_Title_{kind}", Desc_Language_Key=f"Lang_Game_Pass_Desc_{kind}",
            Condition_Language_Key=f"Lang_Game_Pass_Condition_{kind}" if kind in ["Monster", "Summon"] else "",
            List_Pass_Language_Key=f"Lang_Game_Pass_List_{kind}", Purchase_Type="Ad" if price == "Ad" else "Cash",
            **money(key, price))
        for step in range(1, STEPS + 1):
            bonus = goods(worth, step)
            sections[f"{key}_{step:02}"] = dict(
                Pass_Info_Key=key, Section_Index=step,
                Reward_Item_Free_Pack_Key=goods(FREE_WORTH, step),
                Reward_Item_Paid_Pack_Key="" if price == "Ad" else bonus,
                Reward_Item_Ad_Pack_Key=bonus if price == "Ad" else "")
    key = "Shop_Attendance_Pass_01"
    days = []
    for day in range(1, DAYS + 1):
        is_special = day % DAYS_OF_WEEK == 0
        free, paid = (goods(worth * (LAST_OF_WEEK if is_special else 1), day) for worth in DAY_WORTH)
        days.append(dict(Info_Key=key, Day=day, Reward_Item_Free_Pack_Key=free, Reward_Item_Paid_Pack_Key=paid,
                         Effect_Light="Show" if is_special else "None"))
    with Table("ShopSTO") as table:
        table.put("PassInfoDic", passes)
        table.put("PassSectionInfoDic", sections)
        table.put("ShopAttendancePassInfoDic", {key: dict(
            Name_Language_Key="Lang_Attendance_Pass_UI_Title", Banner_Address="Menu_Attendance_Pass", **money(key, 4.99),
            Start_Date_UTC_Time="2026-01-01", End_Date_UTC_Time="2099-12-31")})
        table.put("AttendancePassRewardList", days, ["Info_Key", "Day"])
    return [row for rows in packs.values() for row in rows]
