"""Where there is something to fight, to sail to or to bring home."""

import math
import re

from played_game import MENU, PLACES, TAKEN, number

DUNGEONS = ["Gold", "Exp", "Enchant_Stone", "Soul_Stone", "Partner_Feed", "Dragon_Feed", "Mithril"]
STOP_LEVELS = {2: 70, 3: 9, 4: 70, 5: 13, 7: 70, 8: 70, 10: 17}  # of the campaign's dungeons and bosses; of its tower 10
SONGS = 7  # of a heroine


def way_to(place):
    return [PLACES, f"ContentInventoryUI/Content_{place}/Content_Button"]


MANY = "BattleBarUI/Button_W_Boss_Speed_Up_Fold"  # how many bosses come at once
TAPS_TO_ONE = {"x2": 4, "x3": 3, "x5": 2, "x10": 1}


def call_bosses(game):
    """As long as the hero wins: several at once when they fall fast. Who loses to several goes on with one at a time."""
    stage = game.text("StageInfoUI/Set_Stage_World_Chapter")
    if (at_once := fight_bosses(game)) in TAPS_TO_ONE and not game.is_time_up():
        game.tap("StageInfoUI/Button_Boss_Challenge", then=3.5)
        game.tap(*[MANY] * TAPS_TO_ONE[at_once], "BattleBarUI/Button_Exit")
        game.see_through()
        fight_bosses(game, is_careful=True)
    game.calls += 1
    game.lost_calls += game.text("StageInfoUI/Set_Stage_World_Chapter") == stage


def fight_bosses(game, is_careful=False):
    """Until the hero loses; returns how many stood there then. Who is careful never calls several."""
    game.tap("StageInfoUI/Button_Boss_Challenge", then=3.5)
    at_once, name, began = "", "", game.seconds
    while not game.shows("MainIconUI"):
        if game.is_time_up():
            game.tap("BattleBarUI/Button_Exit")
        if name != (name := game.text("BattleBarUI/Set_Boss_Name")):
            at_once = game.text("BattleBarUI/Set_Speed_Up_Fold")
            if not is_careful and game.seconds - began < 10 and at_once != "x10":
                game.tap(MANY)
            elif game.seconds - began > 22:
                game.tap(*[MANY] * TAPS_TO_ONE.get(at_once, 0), then=0.1)
            began = game.seconds
        game.wait(3)
    return at_once


def rise(game):
    """The next class. Who has little time tries again when he has come a little further."""
    stage = number(game.text("StageInfoUI/Set_Stage_World_Chapter"))
    if game.player.minutes < math.inf and stage < game.class_lost_at * 1.05:
        return
    before = game.records()["ClassChallengeLevel"]
    game.fight(MENU, "MenuUI/Class_Challenge/Button_Go", "ClassChallengeSectionUI/Button_Challenge")
    game.tap("ClassChallengeSectionUI/Button_Close", "MenuUI/Close_Button")
    if game.records()["ClassChallengeLevel"] == before:
        game.class_lost_at = stage


def run_errands(game):
    if game.open(*way_to("Mission_Quest"), "MissionQuestUI"):
        for row in range(5):
            slot = f"MissionQuestUI/Slot_Content_List/MissionQuestSlotUI[{row}]"
            game.tap(f"{slot}/Button_Claim", TAKEN, f"{slot}/Button_Play", "MissionQuestUI/Button_Auto_Select",
                     "MissionQuestUI/Button_Mission_Start", "MissionQuestUI/Button_W_Mission_Info_Close")


def sail(game):
    """Boats leave with partners who stay together, two by two, and bring home what lies on the islands."""
    if not game.open(*way_to("World_Exploration"), "WorldExplorationUI"):
        return
    if not game.save()["PartnerFormationPlayUseData"]["FormationPartnerDic"]:
        game.open("GlobalMenuUI/FriendsUI_Button/Button_Go", "PartnerUI/Button_Formation", "PartnerFormationUI")
        for party in range(5):
            game.tap(f"PartnerFormationUI/Formation_{party + 1}/Tab_Button",
                     *[f"PartnerFormationUI/PartnerFormationInventorySlotUI[{party * 2 + seat}]/Button_Select"
                       for seat in range(2)])
        game.open(*way_to("World_Exploration"), "WorldExplorationUI")
    for _ in range(5):  # who lands leaves the list
        game.tap("WorldExplorationUI/Button_Claim", TAKEN)
    game.tap(*[f"WorldExplorationUI/Button_Spawn[{kind}]" for kind in range(3)] * 2)
    for island in range(10):
        game.tap(f"WorldExplorationUI/Button_Explore[{island}]", "WorldExplorationUI/Button_Explore_Start")


def keep_shops(game):
    """The places of the adventure make something each hour; a fight opens them, and others make them better."""
    if not game.open(*way_to("Adventure"), "AdventureUI"):
        return
    game.tap("AdventureUI/Button_Batch_Reward", TAKEN, *["AdventureUI/Button_Quick", TAKEN] * 3)
    for place in game.names_in("AdventureUI/Slot_Content_Map"):
        before = None
        while not game.is_time_up() and before != (before := game.records()["AdventureExpPlayUseData"]["PointPlayList"]):
            game.open(*way_to("Adventure"), f"AdventureUI/{place}/Button_Point", "AdventureUI")
            game.fight("AdventureUI/Button_W_Unlock_Open", "AdventureUI/Button_W_Info_Challenge")


def battle(game):
    """The free visits of the dungeons, and whatever else is open, each day from another one on."""
    game.tap(PLACES)
    opened = [place for place in BATTLES if game.shows(f"ContentInventoryUI/Content_{place}")
              and not game.shows(f"ContentInventoryUI/Content_{place}/Get_Lock_Panel")]
    first = game.visits % max(len(opened), 1)
    for place in opened[first:] + opened[:first]:
        if game.is_time_up():
            return
        game.go_home()
        BATTLES[place](game, way_to(place))


def visit_dungeons(game, way):
    """Further, as long as the hero wins; then the best chapter again."""
    for dungeon in DUNGEONS:
        if game.is_time_up():
            return
        slot = f"ContentDungeonUI/Content_Dungeon_{dungeon}"
        game.open(*way, "ContentDungeonUI")
        if not re.search(r"\+ [1-9]", game.text(f"{slot}/Set_Point_Amount")) or game.shows(f"{slot}/Get_Lock_Panel"):  # free ones
            continue
        game.fight(f"{slot}/Button_Enter", "ContentDungeonUI/Button_Auto_Play")
        game.open(*way, f"{slot}/Button_Enter", "ContentDungeonUI")
        game.tap(*["ContentDungeonUI/Button_Quick_One_Play", TAKEN] * 3)


def sweep_dungeons(game, way):
    """Who has little time fetches what they pay, and goes on in one of them each third day."""
    if game.open(*way, "ContentDungeonUI") and game.visits % 3 == 0:
        game.fight(f"ContentDungeonUI/Content_Dungeon_{DUNGEONS[game.visits % len(DUNGEONS)]}/Button_Enter",
                   "ContentDungeonUI/Button_Auto_Play")
        game.open(*way, "ContentDungeonUI")
    for dungeon in DUNGEONS:
        game.tap(f"ContentDungeonUI/Content_Dungeon_{dungeon}/Button_Enter",
                 *["ContentDungeonUI/Button_Quick_One_Play", TAKEN] * 3, "ContentDungeonUI/Button_W_Dungeon_Back_Close", then=0.15)


def climb(game, way):
    game.fight(*way, "ContentTowerUI/Button_Auto_Play")


def measure(game, way):
    game.fight(*way, "GeneralBossUI/Button_Challenge")
    game.go_home()
    game.tap(*way, *[f"GeneralBossUI/Button_Claim[{step}]" for step in range(12)])


def listen(game, way):
    """Stories, one after the other, as long as the hero wins."""
    before, won = -2, -1
    while before < won:
        game.open(*way, "ContentStoryUI")
        before, won = won, "".join(game.ask("tree ContentStoryUI")).count("Get_Cleared_Layer")
        game.fight(f"ContentStoryUI/Button_Select_Episode[{won}]")
        game.tap("ContentStoryUI/Button_Close")


def catch(game, way):
    """Whoever is still wanted stands there with a button, the weakest first."""
    for area in range(3):
        caught = -1
        while caught < (caught := len(game.records()["WantedClearMissionKeyList"])):
            game.open(*way, f"ContentWantedUI/Button_Castle[{area}]", "ContentWantedUI")
            if game.shows("ContentWantedUI/Button_Select[0]"):
                game.fight("ContentWantedUI/Button_Select[0]")
            game.go_home()


def sew(game, way):
    game.tap(*way, *[f"MonthlyDungeonUI/Button_Open[{patch}]" for patch in range(25)], "MonthlyDungeonUI/Button_Milestone",
             "MonthlyDungeonUI/Button_Milestone_Claim", TAKEN)


def travel(game, way):
    """Each stop of the road as long as the hero wins there, the farthest first; what is left of the points goes into the last
    dungeon."""
    for stop in range(10, 0, -1):
        before = None
        while before != (before := level_of(game, stop)) and before < STOP_LEVELS.get(stop, 10) and not game.is_time_up():
            game.open(*way, f"CampaignMapUI/Stop_{stop}", "CampaignMapUI")
            game.tap(*["CampaignBossUI/Button_Slot_Machine_Play"] * 5, then=2)
            game.fight("CampaignMapUI/Button_W_Town_Enter", "CampaignBossUI/Button_Boss_Play",
                       "CampaignMapUI/Button_W_Tower_Play", "CampaignMapUI/Button_W_Info_Play")
            game.tap(TAKEN)
    listen_in_fog(game, way)
    game.open(*way, "CampaignMapUI")
    for stop in [8, 7, 4, 2]:
        game.tap(f"CampaignMapUI/Stop_{stop}", *["CampaignMapUI/Button_W_Info_Quick"] * 5, "CampaignMapUI/Button_W_Info_Close")
    if game.visits % 2 == 0:
        call_on_friends(game, way)


def listen_in_fog(game, way):
    """The nearest of the spots from which the trumpet could sound, as long as there are points for the way."""
    game.open(*way, "CampaignMapUI/Stop_11", "CampaignPuzzleUI")
    points = None
    while points != (points := game.ask("text CampaignPuzzleUI/Set_Goods_Amount")):
        spots = re.split(r"Spot_\d+ button", "\n".join(game.ask("tree CampaignPuzzleUI")))[1:]
        heard = {spot: int(sign[1]) for spot, text in enumerate(spots) if (sign := re.search(r'Set_Loudness "(\d+)"', text))}
        prices = {spot: int(sign[1]) for spot, text in enumerate(spots) if (sign := re.search(r'Set_Price "(\d+)"', text))}
        left = [spot for spot in prices if all(steps_between(spot, ear) == steps for ear, steps in heard.items())]
        if left:
            game.tap(f"CampaignPuzzleUI/Spot_{min(left, key=prices.get) + 1}", then=3)


def steps_between(spot, other):
    return math.ceil(math.hypot(spot % 5 - other % 5, spot // 5 - other // 5))


def level_of(game, stop):
    points = game.records()["CampaignPlayUseData"]["PointPlayList"]
    return next((point.get("Level", 1) for point in points if point["CampaignKey"] == f"Campaign_{stop:03}"), 0)


def call_on_friends(game, way):
    """In the towns: favours, trades, and what can be made of the finds. The heroine sings for who found her."""
    for town, people in {1: ["Albo", "Greta", "Wim", "Pip"], 6: ["Lova", "Hob", "Tumba"]}.items():
        game.open(*way, f"CampaignMapUI/Stop_{town}", "CampaignMapUI")
        if not game.shows("CampaignMapUI/Button_W_Town_Enter"):
            continue
        game.tap("CampaignMapUI/Button_W_Town_Enter", then=4)
        for person in people:
            for wish in [line.split()[0] for line in ask_for(game, person) if line.split()[0].startswith("Quest_")]:
                game.tap(f"NpcInteractionUI/{wish}/Button_Command", *["DialogueUI/Button_Next"] * 12, TAKEN)
            if any("Trade" in line for line in ask_for(game, person)):
                game.tap("NpcInteractionUI/Trade/Button_Command", *[f"NpcTradeUI/Button_Trade[{row}]" for row in range(4)] * 3)
            if any("Recipe" in line for line in ask_for(game, person)):
                game.tap("NpcInteractionUI/Recipe/Button_Command")
                for row in range(8):
                    game.hold(f"NpcRecipeUI/UpgradeSlot[{row}]/Set_Upgrade_Button", 1)
    if game.open(*way, "CampaignMapUI/Button_Tab_Heroine", "HeroineUI"):
        for song in range(SONGS):
            game.hold(f"HeroineUI/UpgradeSlot[{song}]/Set_Upgrade_Button", 1)


def ask_for(game, person):
    """What somebody in this town offers."""
    game.go_home()
    game.tap(f"Npc_{person}", then=3)
    return [line for line in game.ask("tree NpcInteractionUI/Slot_Content_Command") if line.startswith("  ")]


def hunt(game):
    """Three bosses a day, and what their cores teach."""
    way = [MENU, "MenuUI/Button_Monter_Hunt/Button_Go", "MonsterHuntUI/Button_Tab_Boss"]
    if not game.open(*way, "MonsterHuntUI"):
        return
    for _ in range(3):
        game.fight("MonsterHuntUI/Button_W_Boss_Challenge")
        game.tap(*way)
    game.tap(*["MonsterHuntUI/Button_W_Boss_Quick"] * 3, "MonsterHuntUI/Button_Tab_Pass",
             "MonsterHuntUI/Button_Pass_All_Claim", TAKEN, "MonsterHuntUI/Button_Tab_Tech_Tree")
    for technique in range(17)[::-1 if game.player.is_careless else 1]:
        game.tap(f"MonsterHuntUI/Slot_Content_Tech/ItemSlot[{technique}]/Item_Button")
        game.hold("MonsterHuntUI/Slot_Content_Tech_Chosen/Set_Upgrade_Button", 1)


def compete(game):
    """The five fights a day of the world boss and of the arena, and their passes."""
    if game.open(MENU, "MenuUI/Event_World_Boss/Button_Go", "EventWorldBossUI"):
        game.fight("EventWorldBossUI/Button_Challenge")
        game.open(MENU, "MenuUI/Event_World_Boss/Button_Go", "EventWorldBossUI")
        game.tap(*["EventWorldBossUI/Button_Quick_Challenge", TAKEN] * 5)
        climb_contest(game, "EventWorldBossUI")
    if game.open(MENU, "MenuUI/Event_Arena/Button_Go", "EventArenaUI"):
        if not game.shows("EventArenaUI/Get_Quick_Challenge_Check_Layer"):
            game.tap("EventArenaUI/Button_Quick_Challenge")
        for fight in range(6):
            game.tap(f"EventArenaUI/EventArenaPlayerSlotUI[{fight % 3}]/Button_Challenge", then=4)
        climb_contest(game, "EventArenaUI")


def climb_contest(game, screen):
    game.tap(f"{screen}/Button_Tab_Pass/Tab_Button", f"{screen}/Button_Pass_All_Claim", TAKEN)


BATTLES = {"Dungeon": visit_dungeons, "Infinite_Tower": climb, "General_Boss": measure, "Story": listen, "Wanted": catch,
           "Monthly_Dungeon": sew, "Campaign": travel}
