"""What the shop sells: its offers, diamonds, monthly cards and what mileage buys.

A new offer is one line in OFFERS, with its name in assets/lang/texts.tsv under Lang_Shop_KEY.
"""

import collections

from table_files import Table, pack

PRICES = {0.99: (1500, 160, 33), 1.99: (3000, 320, 66), 2.99: (4400, 480, 100), 4.99: (7500, 800, 170),
          9.99: (15000, 1600, 330), 14.99: (22000, 2400, 490), 19.99: (29000, 3200, 660), 29.99: (44000, 4800, 990),
          49.99: (75000, 8000, 1650), 99.99: (149000, 16000, 3290)}  # dollars: won, yen, Taiwan dollars
MILEAGE_PER_DOLLAR = 50
FREE_MILEAGE = 10  # with each free offer and each one for an ad
FIRST_DAY, LAST_DAY = "2026-01-01", "2099-12-31"

# What a day brings to who plays eagerly and pays nothing, from the second week to the end of the year. Packs are counted in such
# days, so that they are worth as much at any time: a dollar buys a sixth of a day of diamonds, or half a day of another good.
A_DAY = dict(Diamond=3000, Enchant_Stone=50000, Soul_Stone=80000, Partner_Feed=40000, Dragon_Feed=20000, Mithril=4500,
             Gacha_Equipment_Ticket=44, Gacha_Skill_Ticket=22)


def days(count, *goods):
    return {item: round(A_DAY[item] * count) for item in goods}


# Tab, price, limit, goods. A list of more than four needs a big card.
OFFERS = {
    "Ad_Remove": ("Limited", 9.99, "Once", dict(Ad_Pass=1, Auto_Buff=1, Diamond=1000)),
    "Summoner": ("Limited", 19.99, "Once", dict(Diamond=6000, **days(2, "Soul_Stone", "Gacha_Equipment_Ticket",
                                                                     "Gacha_Skill_Ticket", "Enchant_Stone"))),
    "Gift": ("Limited", "Free", "Day 1", dict(Diamond=20, Enchant_Stone=200)),
    "First_Steps": ("Limited", 0.99, "Once", dict(Diamond=300, Gacha_Equipment_Ticket=10, Gacha_Skill_Ticket=10)),
    "Blacksmith": ("Limited", 4.99, "Week 3", dict(Diamond=800, **days(1, "Enchant_Stone", "Gacha_Equipment_Ticket"))),
    "Miner": ("Limited", 4.99, "Week 3", dict(Diamond=1000, **days(2, "Mithril"))),
    "Pepper": ("Limited", 4.99, "Week 3", dict(Diamond=800, Dragon_Egg_Random=2, **days(2, "Dragon_Feed"))),
    "Lantern": ("Limited", 4.99, "Week 3", days(1.5, "Soul_Stone", "Gacha_Skill_Ticket")),
    "Dragon_Rider": ("Limited", 9.99, "Once", dict(Diamond=2000, Dragon_Egg_Random=20, **days(3, "Dragon_Feed"))),
    "Partner_Party": ("Limited", 9.99, "Once", dict(Diamond=2000, Random_Box_Partner_Gear_Grade_4=2,
                                                  **days(3, "Partner_Feed"))),
    "Wardrobe": ("Limited", 4.99, "Once", dict(Skin_Player_07=1, Diamond=1000)),
    "Traveller": ("Limited", 19.99, "Month 2", dict(Diamond=8000, Dungeon_Key=10,
                                                    **days(2, "Gacha_Equipment_Ticket", "Gacha_Skill_Ticket"))),
    "Blanket": ("Limited", 49.99, "Month 2", dict(Diamond=22000, **days(4, "Gacha_Equipment_Ticket", "Gacha_Skill_Ticket",
                                                                         "Soul_Stone"))),
    "Partner_Snacks": ("Special", "Ad", "Day 2", days(0.05, "Partner_Feed")),
    "Ticket_Booth": ("Special", 0.99, "Day 2", dict(Gacha_Equipment_Ticket=11, Gacha_Skill_Ticket=11)),
    "Key_Ring": ("Special", 1.99, "Day 1", dict(Dungeon_Key=3, Diamond=300)),
    "Dragon_Egg": ("Special", 1.99, "Day 1", dict(Dragon_Egg_Random=3, **days(0.5, "Dragon_Feed"))),
}
BY_MAIL = ["Traveller"]
DIAMONDS = [("Ad", 30), (0.99, 300), (4.99, 1800), (9.99, 4000), (29.99, 14000), (99.99, 50000)]
HEAPS = 4  # the dearest lie in chests
SECONDS_BETWEEN_ADS = 300

# Mileage, limit, goods, and whether many can be had at once.
EXCHANGES = {
    "Equipment_Ticket": (200, "Week 10", dict(Gacha_Equipment_Ticket=8), True),
    "Skill_Ticket": (200, "Week 10", dict(Gacha_Skill_Ticket=5), True),
    "Dungeon_Key": (250, "Week 5", dict(Dungeon_Key=1), True),
    "Enchant_Stone": (100, "None", days(0.1, "Enchant_Stone"), True),
    "Partner_Feed": (100, "None", days(0.1, "Partner_Feed"), True),
    "Dragon_Egg": (150, "Day 1", dict(Dragon_Egg_Random=1), False),
    "Gear_Search": (150, "Week 3", dict(Gear_Search_Ticket=1), True),
    "Egg_Search": (200, "Week 3", dict(Egg_Search_Ticket=1), True),
    "Shortcut": (100, "Week 7", dict(Shortcut_Ticket=1), True),
    "Spin": (100, "Week 10", dict(Spin_Ticket=1), True),  # also sold at the wheel
    "Weapon_Skin": (3000, "Once", dict(Skin_Weapon_09=1), False),
    "Skin": (5000, "Once", dict(Skin_Player_06=1), False),
}

# Price, what comes at once, what comes each day. The last one never ends.
CARDS = {
    "Moonlight": (4.99, dict(Diamond=500), dict(Diamond=150)),
    "Starlight": (14.99, dict(Diamond=1500, **days(1, "Soul_Stone")),
                  dict(Diamond=250, Gacha_Skill_Ticket=3, **days(0.1, "Soul_Stone"))),
    "Dragon_Keeper": (9.99, dict(Diamond=1000, Dragon_Egg_Random=5), dict(Diamond=150, **days(0.1, "Dragon_Feed"))),
    "Founder": (49.99, dict(Diamond=5000, Gacha_Equipment_Ticket=50, Gacha_Skill_Ticket=50),
                dict(Diamond=150, Dungeon_Key=1)),
}
CARD_DAYS = 30
WEEK_PASS = 4.99

TABS = {"Package_Limited": "Offers", "Package_Daily": "Daily", "Monthly": "Monthly", "Mileage": "Mileage"}


def money(key, dollars):
    """A product for money: its id at both stores and its price in all currencies."""
    if not isinstance(dollars, float):
        return dict(Product_Id_Google="", Product_Id_Ios="", Price_Google_Kor=0, Price_Google_Usd=0, Price_Google_Jpy=0,
                    Price_Google_Ntd=0)
    won, yen, taiwan = PRICES[dollars]
    return dict(Product_Id_Google=f"tovalen.{key.lower()}", Product_Id_Ios=f"com.tovalen.{key.lower()}",
                Price_Google_Kor=won, Price_Google_Usd=dollars, Price_Google_Jpy=yen, Price_Google_Ntd=taiwan)


def mileage_of(price):
    return round(price * MILEAGE_PER_DOLLAR, -1) if isinstance(price, float) else FREE_MILEAGE


def limits(limit):
    kind, count = (limit + " 0").split()[:2]
    return dict(Purchase_Limit_Type=kind, Purchase_Limit_Language_Key="" if kind == "None" else f"Lang_Shop_Limit_{kind}",
                **{f"{name}_Limit": int(count) if name == kind else 0 for name in ["Day", "Week", "Month"]})


def package(key, category, index, price, limit, **others):
    row = dict(Shop_Category_Type=category, Sort_Index=index, Is_Show=True, Is_Big_Slot=False, Pre_Required_Package_Key="",
               Title_Language_Key=f"Lang_Shop_{key}", Title_Icon_Address="", Product_Pack_Key=f"Pack_Shop_{key}",
               Ad_Time_Seconds=SECONDS_BETWEEN_ADS if price == "Ad" else 0,
               Ad_Limit_Count=int(limit.split()[1]) if price == "Ad" else 0, **money(f"Shop_{key}", price),
               Price_Item_Pack_Key="", Purchase_Type=price if isinstance(price, str) else "Cash", **limits(limit),
               Shop_Send_Type="Quick", Reward_Pack_Key="", Show_Start_Utc_Time=FIRST_DAY, Show_End_Utc_Time=LAST_DAY)
    return row | others


def make_shop(contests):
    """Fills the shop's table, except for the passes, and returns the packs."""
    packs = pack("Pack_Shop_Daily_Gift", Diamond=20, Mileage=FREE_MILEAGE)
    mileage = sorted({mileage_of(price) for price in [*PRICES, "Free"]})
    for amount in mileage:
        packs += pack(f"Pack_Mileage_{amount:g}", Mileage=amount)

    def reward(price):
        return f"Pack_Mileage_{mileage_of(price):g}"

    offers, diamonds, exchanges, cards = {}, {}, {}, {}
    places = collections.Counter()  # in each tab, so that another offer moves only those after it

    def place_in(category):
        places[category] += 1
        return category, places[category]

    for key, (tab, price, limit, goods) in OFFERS.items():
        offers[f"Shop_Package_{key}"] = package(
            key, *place_in(f"Package{tab}"), price, limit, Is_Big_Slot=len(goods) > 4, Reward_Pack_Key=reward(price),
            Shop_Send_Type="Post" if key in BY_MAIL else "Quick")
        packs += pack(f"Pack_Shop_{key}", **goods)
    offers["Shop_Package_Daily_Pass"] = package(  # sold by the calendar of the week, and no goods of its own
        "Daily_Pass", *place_in("Etc"), WEEK_PASS, "Week 1", Product_Pack_Key="")
    offers["Shop_Package_Slot_Machine_Pass"] = package(  # sold by the Midnight Kitchen
        "Slot_Machine_Pass", *place_in("Etc"), WEEK_PASS, "Month 1", Product_Pack_Key="")
    for season, *_ in contests:  # each season of the world boss and the arena sells a pass of its own
        offers[f"Shop_Package_{season}"] = package(season, *place_in("Etc"), WEEK_PASS, "Once", Product_Pack_Key="",
                                                   Title_Language_Key="Lang_Shop_Season_Pass")
    for index, (price, amount) in enumerate(DIAMONDS, 1):
        key = f"Diamond_{index}"
        diamonds[f"Shop_{key}"] = package(
            key, "Diamond", index, price, "Day 3" if price == "Ad" else "None", Title_Language_Key="Lang_Shop_Diamond",
            Title_Icon_Address=f"Shop_{key}" if index <= HEAPS else "", Reward_Pack_Key=reward(price))
        packs += pack(f"Pack_Shop_{key}", Diamond=amount)
    for index, (key, (price, limit, goods, _)) in enumerate(EXCHANGES.items(), 1):
        item = next(iter(goods))
        exchanges[f"Shop_Mileage_{key}"] = package(
            f"Mileage_{key}", "Mileage", index, "Mileage", limit, Title_Language_Key=f"Lang_Item_{item}",
            Price_Item_Pack_Key=f"Pack_Shop_Mileage_{key}_Price")
        packs += pack(f"Pack_Shop_Mileage_{key}", **goods) + pack(f"Pack_Shop_Mileage_{key}_Price", Mileage=price)
    for key, (price, at_once, daily) in CARDS.items():
        is_forever = key == list(CARDS)[-1]
        cards[f"Shop_Monthly_{key}"] = dict(
            Title_Language_Key=f"Lang_Shop_{key}", Shop_Monthly_Type="Forever" if is_forever else "Month",
            Title_Banner_Address=f"Shop_{key}", Immediately_Reward_Pack_Key=f"Pack_Shop_{key}",
            Daily_Reward_Pack_Key=f"Pack_Shop_{key}_Daily", Post_Title_Language_Key="Lang_Shop_Monthly_Post_Title",
            Max_Day=9999 if is_forever else CARD_DAYS, **money(f"Shop_{key}", price))
        packs += pack(f"Pack_Shop_{key}", **at_once) + pack(f"Pack_Shop_{key}_Daily", **daily)
    with Table("ShopSTO") as table:
        table.put("ShopInfoDic", {f"Shop_{key}": dict(Title_Language_Key=f"Lang_Shop_Title_{name}",
                                                      Notice_Language_Key=f"Lang_Shop_Notice_{name}")
                                  for key, name in TABS.items()})
        table.put("ShopPackageDic", offers)
        table.put("ShopDiamondDic", diamonds)
        table.put("ShopMileageDic", exchanges)
        table.put("ShopMonthlyInfoDic", cards)
        table.put("ShopMileageExchangeInfoDic", {f"Shop_Mileage_{key}": dict(Is_Use_Slider=has_slider)
                                                 for key, (_, _, _, has_slider) in EXCHANGES.items()})
        table.put_setting("Shop_Setting_Info", dict(Daily_Reward_Item_Pack_Key="Pack_Shop_Daily_Gift"))
    return packs
