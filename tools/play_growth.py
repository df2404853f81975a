"""What makes the hero stronger: draws, gear, abilities, collections, partners, dragons."""

import math

from played_game import FILM_SECONDS, MENU, TAKEN, number

GROWTH, GEAR, DRAWS, PARTNERS = "AbilityInventoryUI", "EquipmentInventoryUI", "GachaInventoryUI", "PartnerUI"
SPENDING = ["Equipment", "Skill", "Equipment", "Artifact", "Equipment", "Skill", "Equipment", "Skill", "Artifact",
            "Equipment"]  # what the diamonds of each visit go into
MASTERIES = 16  # in the greater of the two trees
DRAGON_LEVELS = 300
FRIENDS, STARS = 16, 10  # partners, and the stars that copies alone bring


def draw(game):
    """What is free, then tickets, then one kind of thing for all diamonds; partners for soul stones. It takes a while, so who has
    little time draws every other day."""
    if game.player.minutes < math.inf and game.visits % 2:
        return
    game.tap("GlobalMenuUI/GachaUI_Button/Button_Go")
    what = "Skill" if game.player.is_careless else SPENDING[game.visits % len(SPENDING)]
    if what == "Artifact" and game.records()["ClassChallengeLevel"] < 8:
        what = "Equipment"
    for tab in ["Equipment", "Skill"]:
        content = f"{DRAWS}/Tab_Content_{tab}"
        game.tap(f"{DRAWS}/Tab_Button_{tab}/Tab_Button")
        game.reveal(f"{content}/Button_Equipment_Free", "GachaUI")
        if game.player.watches_films:
            game.reveal(f"{content}/Ad_Gacha_Button", "GachaUI", wait=FILM_SECONDS)
        game.tap(f"{content}/Button_Level_Reward")
        if game.shows("GachaLevelRewardUI"):
            game.tap(*[f"GachaLevelRewardUI/Slot_Content_Level_Reward/GachaLevelRewardSlot[{level}]/Button_Claim"
                       for level in range(10)], TAKEN, "GachaLevelRewardUI/Button_Back_Close", then=0.15)
        while number(game.text(f"{DRAWS}/Button_First_Item_Info/Set_Ticket_Amount")) >= 11:
            if not game.reveal(f"{content}/Slot_Type_1/Buy_Button", "GachaUI"):
                break
        if what == tab:
            for kind in [2, 1]:
                while game.reveal(f"{content}/Slot_Type_{kind}/Buy_Button", "GachaUI"):
                    pass
    draw_partners(game, f"{DRAWS}/Tab_Content_Partner")
    game.tap(f"{DRAWS}/Button_Close")
    if what == "Artifact":
        mode = ["Hard", "Normal", "Easy"][game.visits % 3]
        game.tap("GlobalMenuUI/AbilityUI_Button/Button_Go", f"{GROWTH}/Tab_Button_Artifact/Tab_Button",
                 f"{GROWTH}/Tab_Content_Artifact/Button_Tab_Artifact_{mode}")
        while game.reveal(f"{GROWTH}/Tab_Content_Artifact/Get_Summon/Buy_Button", "GachaUI"):
            pass
        game.tap(f"{GROWTH}/Tab_Content_Artifact/Button_Artifact_Upgrade", "RevealUI/Close_Button",
                 f"{GROWTH}/Tab_Gold_Button/Tab_Button")


def draw_partners(game, content):
    """The free ones, then for soul stones; the slot machine spends its points."""
    game.tap(f"{DRAWS}/Tab_Button_Partner/Tab_Button")
    if game.player.watches_films:
        summon(game, f"{content}/Button_Ad", wait=FILM_SECONDS)
    friends = game.save()["PlayerInventoryUseData"]["PartnerInventoryDic"].values()
    is_saving = len(friends) == FRIENDS and all(friend["TierLevel"] == STARS for friend in friends)  # for stars past the tenth
    for kind in [2, 1] if not is_saving or game.visits % 4 == 0 else []:
        while not game.is_time_up() and summon(game, f"{content}/Slot_Type_{kind}/Buy_Button"):
            pass
    for _ in range(int(number(game.text(f"{content}/Set_Slot_Machine_Point").split("/")[0]))):
        if not game.is_time_up():
            game.tap(f"{content}/Button_Slot_Machine_Play", then=2)
    game.tap(f"{content}/Button_Bonus_Claim", TAKEN)


def summon(game, path, wait=0):
    """Partners, and a look at who is new."""
    has_come = game.reveal(path, "PartnerSummonUI", "Button_Gacha_Win_Close", wait)
    while game.shows("ToastGetPartnerPopupUI"):
        game.tap("ToastGetPartnerPopupUI/Button_Close")
    return has_come


def wear(game):
    """The best gear, some levels more, and the best skills. Who is careless begins with the bracelets, and pays for levels of
    what he takes off right after."""
    careless = game.player.is_careless
    game.tap("GlobalMenuUI/EquipmentUI_Button/Button_Go")
    for kind in ["Weapon", "Necklace", "Ring", "Bracelet"][::-1 if careless else 1]:
        game.tap(f"{GEAR}/Button_Sub_Tab_{kind}")
        if careless:
            game.hold(f"{GEAR}/Upgrade_Button", 6)
        game.reveal(f"{GEAR}/Button_Batch_Merge_Equipment")
        game.tap(f"{GEAR}/Button_Recommend_Equip")
        if not careless:
            game.hold(f"{GEAR}/Upgrade_Button", 4)
    game.tap(f"{GEAR}/Tab_Button_Collection", "CollectionSectionUI/Button_All_Batch_Upgrade", f"{GEAR}/Tab_Button_Skill",
             "SkillInventorySectionUI/Button_Skill_Upgrade", "SkillUpgradeUI/Button_Close",
             "SkillInventorySectionUI/Button_Skill_Equip")
    game.tap(*[f"SkillEquipUI/SkillPresetSlot[{slot}]/Slot_Item/Item_Button" for slot in range(6)],
             *[f"SkillEquipUI/SkillCard[{card}]/Slot_Item/Item_Button" for card in range(24)[::1 if careless else -1]], then=0)
    game.tap("SkillEquipUI/Button_Back_Close", f"{GEAR}/Tab_Button_Equipment")


def dress(game):
    """Costumes, every other day."""
    if game.visits % 4 or not game.open("GlobalMenuUI/EquipmentUI_Button/Button_Go", f"{GEAR}/Tab_Button_Skin",
                                        "SkinInventorySectionUI"):
        return
    for kind in ["Skin", "Skin_Weapon"]:
        game.tap(f"SkinInventorySectionUI/Button_Sub_Tab_{kind}")
        for card in range(1, 12):
            game.tap(f"SkinInventorySectionUI/Slot_Content_{kind}/SkinCard[{card}]/Slot_Item/Item_Button",
                     "SkinPopupUI/Button_Skin_Maker", "SkinMakerUI/Button_Make", "RevealUI/Close_Button",
                     "SkinMakerUI/Button_Close", "SkinPopupUI/Close_Button", then=0.15)
    game.tap(f"{GEAR}/Tab_Button_Equipment")


def spend_gold(game):
    """Always the cheapest ability, as many levels at once as can be paid; health only when it costs a quarter."""
    game.tap("GlobalMenuUI/AbilityUI_Button/Button_Go", f"{GROWTH}/Tab_Gold_Button/Tab_Button")
    for step, most in [(100, 60), (10, 25), (1, 15)]:
        game.tap(f"{GROWTH}/Button_Up_Per_{step}")
        for _ in range(most):
            prices, gold = [], 0
            for line in map(str.strip, game.ask(f"tree {GROWTH}")):
                if line.startswith("Set_Currency_Amount"):
                    gold = number(line)
                elif line.startswith("Set_Level "):
                    prices.append(math.inf)
                elif line.startswith("Set_Cost") and "Item_Gold" in line and prices:
                    prices[-1] = number(line) * (4 if len(prices) == 2 else 1)
            if not prices or min(prices) > gold:
                break
            game.tap(f"{GROWTH}/Tab_Content_Gold/UpgradeSlot[{prices.index(min(prices))}]/Set_Upgrade_Button")


def spend_points(game):
    """Stat points go into attack, all others into what is open. Who is careless tries the rest first."""
    rows = [6, 1, 2, 0] if game.player.is_careless else [0]
    game.tap("GlobalMenuUI/AbilityUI_Button/Button_Go", f"{GROWTH}/Tab_Stat_Point_Button/Tab_Button")
    for step in [100, 10, 1]:
        game.tap(f"{GROWTH}/Button_Up_Per_{step}")
        for row in rows:
            game.hold(f"{GROWTH}/Tab_Content_Stat_Point/UpgradeSlot[{row}]/Set_Upgrade_Button", 2)
    order = range(6)[::-1 if game.player.is_careless else 1]
    game.tap(f"{GROWTH}/Tab_Button_Herb/Tab_Button")
    for row in order:
        game.hold(f"{GROWTH}/Tab_Content_Herb/UpgradeSlot[{row}]/Set_Upgrade_Button", 0.6 if row else 4)
    game.tap(f"{GROWTH}/Tab_Button_Rite/Tab_Button")
    for rite in order:
        game.tap(f"{GROWTH}/Tab_Content_Rite/Rite_{rite + 1}/Button_Choose", then=0.1)
        game.hold(f"{GROWTH}/Tab_Content_Rite/Slot_Content_Rite/Set_Upgrade_Button", 0.6 if rite else 4)
    masteries = f"{GROWTH}/Tab_Content_Mastery"
    game.tap(f"{GROWTH}/Tab_Button_Mastery/Tab_Button")
    for tree in ["Easy", "Normal"] if game.shows(masteries) else []:
        game.tap(f"{masteries}/Button_Sub_Tab_{tree}")
        for mastery in reversed(range(MASTERIES)):  # the tree grows upwards
            game.tap(f"{masteries}/Slot_Content_Master/ItemSlot[{mastery}]/Item_Button", then=0.1)
            game.hold(f"{masteries}/Slot_Content_Chosen/Set_Upgrade_Button", 0.6)
    game.tap(f"{GROWTH}/Tab_Gold_Button/Tab_Button")


def collect(game):
    """Levels for what the stages dropped."""
    game.tap("StageInfoUI/Button_Collection")
    for row in range(5):
        game.hold(f"StageCollectionListUI/UpgradeSlot[{row}]/Set_Upgrade_Button", 1)
    game.tap("StageCollectionListUI/Button_Back_Close")


def befriend(game):
    """The best five partners walk along, or the first who come; their stars, levels, gear and training."""
    if not game.open("GlobalMenuUI/FriendsUI_Button/Button_Go", PARTNERS):
        return
    game.tap(f"{PARTNERS}/Button_Batch_Upgrade_Star_Tier", "PartnerStarUI/Button_W_Start_Upgrade_Close")
    for slot in range(5) if game.visits % 3 == 0 else []:  # whoever walks along rests, so that others may come
        game.tap(f"{PARTNERS}/Slot_Content_Equip_Slot/PartnerEquipSlotUI[{slot}]/Button_Select")
        if game.shows("PartnerInfoUI"):
            game.tap("PartnerInfoUI/Button_Equip", "PartnerInfoUI/Button_W_Partner_Close")
    for row in [12, 11, 10, 9, 8, 0] if game.player.is_careless else [*range(5), 5 + game.visits % (FRIENDS - 5)]:
        game.tap(f"{PARTNERS}/Slot_Content_Partner/Button_Select[{row}]")
        if row < 5 or game.player.is_careless:
            game.join("PartnerInfoUI/Button_Equip")
            game.tap("PartnerInfoUI/Button_W_Partner_Gear_Recommend_Equip")
        game.hold("PartnerInfoUI/Button_W_Partner_Level_Upgrade", 1)
        game.tap("PartnerInfoUI/Button_W_Partner_Star_Upgrade", "PartnerStarUI/Button_W_Transcendence_Accept",
                 "PartnerStarUI/Button_W_Start_Upgrade_Close", "PartnerStarUI/Button_W_Transcendence_Cancel",
                 "PartnerInfoUI/Button_W_Partner_Close")
    game.tap(f"{PARTNERS}/Button_Enhance")
    for kind in range(3):
        game.hold(f"PartnerEnhanceUI/Slot_Content_List/PartnerEnhanceSlotUI[{kind}]/Button_Upgrade", 1)
    game.tap("PartnerEnhanceUI/Button_Close_Back_Wall")
    forge(game)


def forge(game):
    """Gear for a partner: one piece grows, on the next visit another is made."""
    turn = game.visits // 2
    piece = ["Weapon", "Armor", "Helmet", "Boots"][turn // 5 % 4]
    game.tap(f"{PARTNERS}/Slot_Content_Partner/Button_Select[{turn % 5}]", f"PartnerInfoUI/Slot_{piece}/Item_Button")
    if game.shows("PartnerGearEnchantUI"):
        if game.visits % 2:
            return game.hold("PartnerGearEnchantUI/Button_Upgrade", 1)
        game.tap("PartnerGearEnchantUI/Button_Change")
    game.tap("PartnerGearEquipUI/Button_Forge")
    if game.shows("PartnerForgeUI"):
        game.reveal("PartnerForgeUI/Button_Claim")
        game.tap(TAKEN, "PartnerForgeUI/Tab_Synth_Button")
        for row in range(16):  # a touch lays it on the anvil
            game.tap(f"PartnerForgeUI/Slot_Content_Synth/PartnerForgeSynthSlotUI[{row}]/Button_Forge",
                     "PartnerForgeUI/Button_Merge", then=0.1)
        game.tap("RevealUI/Close_Button", "PartnerForgeUI/Tab_Recipes_Button", then=0.1)
        for tier in range(3, -1, -1):
            game.tap(f"PartnerForgeUI/Slot_Content_Recipes/PartnerForgeSlotUI[{tier * 4 + turn % 4}]/Button_Forge",
                     "PartnerForgeUI/Button_Make", then=0.1)


def raise_dragons(game):
    """Eggs hatch, and the best dragon comes along; the best that still can grow gets the food."""
    if not game.open(MENU, "MenuUI/Button_Dragon_Raising/Button_Go", "DragonInventoryUI"):
        return
    while game.text("DragonInventoryUI/Set_Hatch").startswith("Hatch") and game.reveal("DragonInventoryUI/Button_Hatch"):
        pass
    game.reveal("DragonInventoryUI/Button_Batch_Merge")
    dragons = game.save()["PlayerInventoryUseData"]["DragonInventoryDic"]
    levels = {int(key[-2:]) - 1: dragon["Level"] for key, dragon in dragons.items() if dragon["IsGet"]}
    owned = sorted(levels, key=lambda place: (-(place % 5), place))  # each element has a chain of five
    for dragon in owned[:1] + [place for place in owned if levels[place] < DRAGON_LEVELS][:1]:
        game.tap(f"DragonInventoryUI/GearSlot[{dragon}]/Item_Button")
        if dragon == owned[0]:
            game.join("DragonEnchantUI/Button_Equip")
        game.hold("DragonEnchantUI/Button_Upgrade", 3)
        game.tap("DragonEnchantUI/Button_Close")
