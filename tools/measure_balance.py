#!/usr/bin/env python3
"""Plays as a new player would, twice a day, and prints how far the hero has come after each visit.

    tools/measure_balance.py [DAYS] [GAME] [SEED]     2 days, the optimised build and luck 1, unless told otherwise

The player does what an eager person does: claims all there is, watches films, draws, wears the best, always buys the cheapest
ability, takes the best partners along, and fights wherever something is open. A feature that makes the hero stronger adds its
taps to a visit. The result stands in assets/tables/README.md: write it down anew after turning a curve.
"""

import json
import math
import pathlib
import re
import subprocess
import sys
import tempfile
import time

ROOT = pathlib.Path(__file__).resolve().parent.parent
VISITS = [0, 12]  # hours of each day; one lasts as long as there is something to do, the hero earns on by itself in between
SHOWN = ["TopInfoUI/Set_Level", "StageInfoUI/Set_Stage_World_Chapter", "GoodsUI/Set_Gold_Amount",
         "GoodsUI/Set_Diamond_Amount", "TopInfoUI/Set_Battle_Power"]
HOME = {"", "DamageUI", "JoystickUI", "ActiveSkillUI", "GlobalMenuUI", "GuideQuestUI", "MainIconUI", "HotTimeUI", "StageInfoUI",
        "TopInfoUI", "GoodsUI", "ScreenTouchEffectUI", "ToastGetItemUI", "ToastBattlePowerUI", "GuidePointerUI", "FlowNoticeUI",
        "WorldEffectUI", "LoadingUI", "BlackWallUI", "ToastGetBestItemUI", "OpenNoticeUI"}
END = "AppleShutdownUI"  # a screen that this player never sees: "is not shown" ends each answer

FILM_SECONDS = 8
UNITS = ["", "K", "M", "B", "T", "aa", "ab", "ac", "ad"]  # of short numbers
SPENDING = ["Equipment", "Skill", "Equipment", "Artifact", "Equipment", "Skill", "Equipment", "Skill", "Artifact",
            "Equipment"]  # what the diamonds of each visit go into
TAKEN = "ToastGetItemPopupUI/Button_Close"

GROWTH, GEAR, DRAWS, PARTNERS = "AbilityInventoryUI", "EquipmentInventoryUI", "GachaInventoryUI", "PartnerUI"
DUNGEONS = ["Gold", "Exp", "Enchant_Stone", "Soul_Stone", "Partner_Feed", "Dragon_Feed", "Mithril"]
SYSTEMS = {"Gold": "AbilityGold", "Points": "AbilityStat", "Class": "Class", "Equipment": "Weapon|Necklace|Ring|Bracelet",
           "Partners": "Partner", "Dragons": "Dragon", "Collections": "Collection|StageCollection", "Hunt": "MonsterHunt",
           "Costumes": "Skin", "Level": "PlayerDefault"}  # and what their sources begin with


class Game:
    """The game, played by commands; what can't be done now is left out."""

    def __init__(self, program, saves, seed):
        self.process = subprocess.Popen(
            [program, "--headless", "--lang", "en", "--seed", seed, "--save", saves, "--script", "-"],
            stdin=subprocess.PIPE, stdout=subprocess.PIPE, stderr=subprocess.DEVNULL, text=True)
        self.saved = pathlib.Path(saves, "saves", "PlayerData@1")
        self.seconds = 0  # that have passed in the game
        self.visits = 0

    def send(self, line):
        self.process.stdin.write(f"{line}\n")

    def wait(self, seconds):
        self.seconds += seconds
        self.send(f"wait {seconds}")

    def tap(self, *paths, then=0.3):
        for path in paths:
            self.send(f"try tap {path}")
            self.wait(then)

    def hold(self, path, seconds):
        self.seconds += seconds
        self.send(f"try hold {path} {seconds}")

    def follow(self, seconds):
        """Presses what the guide points at."""
        self.seconds += seconds
        self.send(f"follow {seconds}")

    def ask(self, command):
        """What the game prints, line by line; nothing when there is no such thing."""
        self.send(f"tree {END}")
        self.send(f"try {command}")
        self.send(f"tree {END}")
        self.process.stdin.flush()
        self.read_to_end()  # why earlier commands could not be done
        return [line for line in self.read_to_end() if not line.startswith("there is no ")]

    def read_to_end(self):
        lines = []
        while (line := self.process.stdout.readline()).strip() != f"{END} is not shown":
            if not line:
                raise SystemExit("The game ended.")
            lines.append(line.rstrip("\n"))
        return lines

    def text(self, path):
        return (self.ask(f"text {path}") or ["-"])[0]

    def shows(self, screen):
        return "is not shown" not in (self.ask(f"tree {screen}") or ["is not shown"])[0]

    def save(self):
        """The saved game, as of now."""
        self.wait(1.5)
        self.ask("tree GoodsUI")  # until then it has been written
        while True:
            try:
                return json.loads(self.saved.read_text().split("\n", 1)[1])
            except (FileNotFoundError, ValueError, IndexError):  # it is being written
                time.sleep(0.02)

    def class_level(self):
        return self.save()["ContentPlayUseData"]["ClassChallengeLevel"]

    def go_home(self):
        """Closes whatever is open."""
        for _ in range(20):
            if all(line[:1] == " " or line in HOME for line in self.ask("tree")):
                break
            self.tap("DialogueGuideUI/Button_Guide_Next")
            self.send("back")
            self.wait(1)

    def reveal(self, path, screen="RevealUI", close="Close_Button", wait=0):
        """Presses what reveals something, and looks at that. False: it can't be pressed."""
        self.tap(path)
        self.wait(wait)
        if not self.shows(screen):
            return False
        self.wait(6)
        self.tap(f"{screen}/{close}", then=0.5)
        return True

    def join(self, path):
        """Takes somebody along who isn't there yet."""
        if self.text(path) in ["Fly together", "Equip", "Take along"]:
            self.tap(path)

    def film(self, path):
        """Watches a film, where one is offered."""
        if self.shows(path):
            self.tap(path, then=FILM_SECONDS)
            self.tap(TAKEN)

    def fight(self, *paths):
        """Goes there and sees it through: the menu is only shown at home."""
        self.tap(*paths)
        self.wait(3)
        while not self.shows("MainIconUI"):
            self.wait(3)

    def start(self):
        self.wait(4)
        self.tap("ServerSelectUI/Button_Start", then=10)
        self.go_home()

    def be_away(self, hours):
        self.send(f"clock +{round(hours * 60)}m")
        self.seconds += hours * 3600
        self.send("restart")
        self.start()


def claim(game):
    """What the guide, quests and letters pay."""
    quest = ""
    while quest != (quest := game.text("GuideQuestUI/Set_Quest_Name")):
        game.follow(5)
        game.tap("GuideQuestUI/Button_Check", then=1)
        game.follow(5)
        while not game.shows("MainIconUI"):  # the guide has led into a fight
            game.wait(3)
        game.go_home()
    game.tap("MainIconUI/Button_Quest/Button_Go")
    for tab in ["Tab_Daily", "Tab_Weekly", "Tab_Achieve", "Tab_Daily"]:
        game.tap(f"QuestListUI/{tab}", "QuestListUI/Button_All_Claim", TAKEN)
    for _ in range(3):
        game.film("QuestListUI/Button_Daily_Ad")
    game.tap("QuestListUI/Button_Close", "MainIconUI/Post_List/Button_Go", "PostBoxUI/Button_All_Claim", TAKEN,
             "PostBoxUI/Button_Close")


def attend(game):
    """The calendars, the quests of the first week, and honours."""
    game.tap("MainIconUI/Event_Attendance_Login_Day/Button_Go", "AttendanceLoginDayUI/Button_Claim", TAKEN)
    game.go_home()
    game.tap("MainIconUI/Seven_Day_Event/Button_Go", "AttendanceSevenDayUI/Accept_Button", TAKEN)
    game.go_home()
    game.tap("MainIconUI/Event_Inventory/Button_Go")
    if game.shows("EventInventoryUI"):
        for tab in range(2):
            game.tap(f"EventInventoryUI/Slot_Content_Tab/TabEntry[{tab}]/Tab_Button", "AttendanceDailyUI/Button_Claim", TAKEN)
            if game.shows("AttendanceHolidayUI"):
                game.tap(*[f"AttendanceHolidayUI/Slot_Content_Days/DayCell[{day}]/Day_Button" for day in range(12)], TAKEN)
        game.go_home()
    game.tap("MainIconUI/Menu_Button/Button_Go", "MenuUI/Attendance_Month/Button_Go",
             "RotationAttendanceUI/Accept_Button", TAKEN)
    game.go_home()
    game.tap("MainIconUI/Quest_Seven_Day/Button_Go")
    if game.shows("SevenDayQuestUI"):
        for day in range(7):
            game.tap(f"SevenDayQuestUI/Get_Days/SevenDayQuestTabSlotUI[{day}]/Button_Tab", "SevenDayQuestUI/Button_All_Claim",
                     TAKEN, then=0.2)
        for bonus in range(7):
            game.tap(f"SevenDayQuestUI/Slot_Bonus/Slot_Content_Milestones/Milestone[{bonus}]/Slot_Reward/Item_Button", TAKEN,
                     then=0.1)
        game.go_home()
    game.tap("MainIconUI/Menu_Button/Button_Go", "MenuUI/Button_Honor/Button_Go")
    if game.shows("HonorUI"):
        for honor in range(16):
            game.tap(f"HonorUI/Slot_Content_Honor_List/HonorSlot[{honor}]/Slot_Item/Item_Button", "HonorUI/Button_Claim",
                     TAKEN, then=0.1)


def bless(game):
    game.tap("MainIconUI/Button_Buff/Button_Go", *[f"BlessingBuffInventoryUI/Button_Active[{row}]" for row in range(3)],
             "BlessingBuffInventoryUI/Button_Back_Close")


def unpack(game):
    """The chests that the hero found, those that films open, and what lies in the bag."""
    game.tap("MainIconUI/Menu_Button/Button_Go", "MenuUI/Treasure_Box/Button_Go")
    if game.shows("TreasureBoxUI"):
        for box in range(5):
            game.tap(f"TreasureBoxUI/Slot_Content_Stage/TreasureBoxStageSlotUI[{box}]/Button_Use", TAKEN)
        for box in range(3):
            game.film(f"TreasureBoxUI/Slot_Content_Time/TreasureBoxTimeSlotUI[{box}]/Button_Use")
    game.go_home()
    game.tap("GlobalMenuUI/EquipmentUI_Button/Button_Go", f"{GEAR}/Tab_Button_Inventory")
    for item in range(8, 26):
        game.tap(f"{GEAR}/Slot_Content_Inventory/ItemSlot[{item}]/Item_Button", then=0.15)
        if game.shows("ItemUseInfoPopupUI"):
            game.tap("ItemUseInfoPopupUI/Button_Max", "ItemUseInfoPopupUI/Button_Use", TAKEN, then=0.15)
            if game.shows("ItemUseInfoPopupUI"):
                game.send("back")
                game.wait(0.2)


def draw(game):
    """What is free, then tickets, then one kind of thing for all diamonds; partners for soul stones."""
    game.tap("GlobalMenuUI/GachaUI_Button/Button_Go")
    what = SPENDING[game.visits % len(SPENDING)]
    if what == "Artifact" and game.class_level() < 8:
        what = "Equipment"
    for tab in ["Equipment", "Skill"]:
        content = f"{DRAWS}/Tab_Content_{tab}"
        game.tap(f"{DRAWS}/Tab_Button_{tab}/Tab_Button")
        game.reveal(f"{content}/Button_Equipment_Free", "GachaUI")
        game.reveal(f"{content}/Get_Gacha/Ad_Gacha_Button", "GachaUI", wait=FILM_SECONDS)
        game.tap(f"{content}/Button_Level_Reward")
        if game.shows("GachaLevelRewardUI"):
            game.tap(*[f"GachaLevelRewardUI/Slot_Content_Level_Reward/GachaLevelRewardSlot[{level}]/Button_Claim"
                       for level in range(10)], TAKEN, "GachaLevelRewardUI/Button_Back_Close", then=0.15)
        while number(game.text(f"{DRAWS}/Button_First_Item_Info/Set_Ticket_Amount")) >= 11:
            if not game.reveal(f"{content}/Get_Gacha/Slot_Type_1/Buy_Button", "GachaUI"):
                break
        if what == tab:
            for kind in [2, 1]:
                while game.reveal(f"{content}/Get_Gacha/Slot_Type_{kind}/Buy_Button", "GachaUI"):
                    pass
    game.tap(f"{DRAWS}/Tab_Button_Partner/Tab_Button")
    for kind in [2, 1]:
        while game.reveal(f"{DRAWS}/Tab_Content_Partner/Slot_Type_{kind}/Buy_Button", "PartnerSummonUI",
                          "Button_Gacha_Win_Close"):
            while game.shows("ToastGetPartnerPopupUI"):
                game.tap("ToastGetPartnerPopupUI/Button_Close")
    game.tap(*[f"{DRAWS}/Tab_Content_Partner/Button_Slot_Machine"] * 10,
             f"{DRAWS}/Tab_Content_Partner/Button_Bonus_Claim", TAKEN, f"{DRAWS}/Button_Close")
    if what == "Artifact":
        mode = ["Hard", "Normal", "Easy"][game.visits % 3]
        game.tap("GlobalMenuUI/AbilityUI_Button/Button_Go", f"{GROWTH}/Tab_Button_Artifact/Tab_Button",
                 f"{GROWTH}/Tab_Content_Artifact/Button_Tab_Artifact_{mode}")
        while game.reveal(f"{GROWTH}/Tab_Content_Artifact/Get_Summon/Buy_Button", "GachaUI"):
            pass
        game.tap(f"{GROWTH}/Tab_Content_Artifact/Button_Artifact_Upgrade", "RevealUI/Close_Button",
                 f"{GROWTH}/Tab_Gold_Button/Tab_Button")


def wear(game):
    """The best gear, some levels more, the best skills, and costumes."""
    game.tap("GlobalMenuUI/EquipmentUI_Button/Button_Go")
    for kind in ["Weapon", "Necklace", "Ring", "Bracelet"]:
        game.tap(f"{GEAR}/Button_Sub_Tab_{kind}")
        game.reveal(f"{GEAR}/Button_Batch_Merge_Equipment")
        game.tap(f"{GEAR}/Button_Recommend_Equip")
        game.hold(f"{GEAR}/Upgrade_Button", 4)
    game.tap(f"{GEAR}/Tab_Button_Collection", "CollectionSectionUI/Button_All_Batch_Upgrade", f"{GEAR}/Tab_Button_Skill",
             "SkillInventorySectionUI/Button_Skill_Upgrade", "SkillUpgradeUI/Button_Close",
             "SkillInventorySectionUI/Button_Skill_Equip")
    game.tap(*[f"SkillEquipUI/SkillPresetSlot[{slot}]/Slot_Item/Item_Button" for slot in range(6)],
             *[f"SkillEquipUI/SkillCard[{card}]/Slot_Item/Item_Button" for card in range(23, -1, -1)], then=0)
    game.tap("SkillEquipUI/Button_Back_Close", f"{GEAR}/Tab_Button_Skin")
    if game.visits % 4 == 0 and game.shows("SkinInventorySectionUI"):
        for kind in ["Skin", "Skin_Weapon"]:
            game.tap(f"SkinInventorySectionUI/Button_Sub_Tab_{kind}")
            for card in range(1, 12):
                game.tap(f"SkinInventorySectionUI/Slot_Content_{kind}/SkinCard[{card}]/Slot_Item/Item_Button",
                         "SkinPopupUI/Button_Skin_Maker", "SkinMakerUI/Button_Make", "RevealUI/Close_Button",
                         "SkinMakerUI/Button_Close", "SkinPopupUI/Close_Button", then=0.15)
    game.tap(f"{GEAR}/Tab_Button_Equipment")


def number(text):
    """12,345 or 1.2M, also behind a picture; 0 for what is none."""
    found = re.search(r"([\d,.]+)([A-Za-z]*)\"?$", text)
    return float(found[1].replace(",", "")) * 1000 ** UNITS.index(found[2]) if found and found[2] in UNITS else 0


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
    """Stat points go into attack, all others into what is open."""
    game.tap("GlobalMenuUI/AbilityUI_Button/Button_Go", f"{GROWTH}/Tab_Stat_Point_Button/Tab_Button")
    for step in [100, 10, 1]:
        game.tap(f"{GROWTH}/Button_Up_Per_{step}")
        game.hold(f"{GROWTH}/Tab_Content_Stat_Point/UpgradeSlot/Set_Upgrade_Button", 2)
    for tab in ["Herb", "Rite"]:
        game.tap(f"{GROWTH}/Tab_Button_{tab}/Tab_Button")
        for row in range(6):
            game.hold(f"{GROWTH}/Tab_Content_{tab}/UpgradeSlot[{row}]/Set_Upgrade_Button", 0.6 if row else 4)
    game.tap(f"{GROWTH}/Tab_Button_Mastery/Tab_Button")
    game.hold(f"{GROWTH}/Tab_Content_Mastery/Slot_Content_Chosen/Set_Upgrade_Button", 1)
    game.tap(f"{GROWTH}/Tab_Gold_Button/Tab_Button")


def collect(game):
    """Levels for what the stages dropped."""
    game.tap("StageInfoUI/Button_Collection")
    for row in range(5):
        game.hold(f"StageCollectionListUI/UpgradeSlot[{row}]/Set_Upgrade_Button", 1)
    game.tap("StageCollectionListUI/Button_Back_Close")


def befriend(game):
    """The best five partners walk along; their stars, levels, gear and training. Then the dragon."""
    game.tap("GlobalMenuUI/FriendsUI_Button/Button_Go")
    if game.shows(PARTNERS):
        game.tap(f"{PARTNERS}/Button_Batch_Upgrade_Star_Tier", "PartnerStarUI/Button_W_Start_Upgrade_Close")
        for slot in range(5) if game.visits % 3 == 0 else []:  # whoever walks along rests, so that the best five may come
            game.tap(f"{PARTNERS}/Slot_Content_Equip_Slot/PartnerEquipSlotUI[{slot}]/Button_Select")
            if game.shows("PartnerInfoUI"):
                game.tap("PartnerInfoUI/Button_Equip", "PartnerInfoUI/Button_W_Partner_Close")
        for row in range(5):
            game.tap(f"{PARTNERS}/Slot_Content_Partner/Button_Select[{row}]")
            game.join("PartnerInfoUI/Button_Equip")
            game.tap("PartnerInfoUI/Button_W_Partner_Gear_Recommend_Equip")
            game.hold("PartnerInfoUI/Button_W_Partner_Level_Upgrade", 1)
            game.tap("PartnerInfoUI/Button_W_Partner_Close")
        game.tap(f"{PARTNERS}/Button_Enhance")
        for kind in range(3):
            game.hold(f"PartnerEnhanceUI/Slot_Content_List/PartnerEnhanceSlotUI[{kind}]/Button_Upgrade", 1)
        game.tap("PartnerEnhanceUI/Button_Close_Back_Wall")
        forge(game)
    game.go_home()
    game.tap("MainIconUI/Menu_Button/Button_Go", "MenuUI/Button_Dragon_Raising/Button_Go")
    if game.shows("DragonInventoryUI"):
        while game.reveal("DragonInventoryUI/Button_Hatch"):
            pass
        game.reveal("DragonInventoryUI/Button_Batch_Merge")
        dragons = game.save()["PlayerInventoryUseData"]["DragonInventoryDic"]
        owned = [int(key[-2:]) - 1 for key, dragon in dragons.items() if dragon["IsGet"]]
        if owned:
            best = max(owned, key=lambda place: (place % 5, -place))  # each element has a chain of five
            game.tap(f"DragonInventoryUI/GearSlot[{best}]/Item_Button")
            game.join("DragonEnchantUI/Button_Equip")
            game.hold("DragonEnchantUI/Button_Upgrade", 3)


def forge(game):
    """Gear for a partner: one piece grows, another is made."""
    game.tap(f"{PARTNERS}/Slot_Content_Partner/Button_Select[{game.visits % 5}]", "PartnerInfoUI/Slot_Weapon/Item_Button")
    if game.shows("PartnerGearEnchantUI"):
        game.hold("PartnerGearEnchantUI/Button_Upgrade", 1)
        game.tap("PartnerGearEnchantUI/Button_Change")
    game.tap("PartnerGearEquipUI/Button_Forge")
    if game.shows("PartnerForgeUI"):
        game.tap("PartnerForgeUI/Button_Claim", "RevealUI/Close_Button", TAKEN, "PartnerForgeUI/Tab_Synth_Button")
        for row in range(12):  # a touch lays it on the anvil
            game.tap(f"PartnerForgeUI/Slot_Content_Synth/PartnerForgeSynthSlotUI[{row}]/Button_Forge",
                     "PartnerForgeUI/Button_Merge", then=0.1)
        game.tap("RevealUI/Close_Button", "PartnerForgeUI/Tab_Recipes_Button", then=0.1)
        for tier in range(3, -1, -1):
            game.tap(f"PartnerForgeUI/Slot_Content_Recipes/PartnerForgeSlotUI[{tier * 4 + game.visits % 4}]/Button_Forge",
                     "PartnerForgeUI/Button_Make", then=0.1)


def run_errands(game):
    game.tap("GlobalMenuUI/ContentsUI_Button/Button_Go", "ContentInventoryUI/Content_Mission_Quest/Content_Button")
    if game.shows("MissionQuestUI"):
        for row in range(5):
            slot = f"MissionQuestUI/Slot_Content_List/MissionQuestSlotUI[{row}]"
            game.tap(f"{slot}/Button_Claim", TAKEN, f"{slot}/Button_Play", "MissionQuestUI/Button_Auto_Select",
                     "MissionQuestUI/Button_Mission_Start", "MissionQuestUI/Button_W_Mission_Info_Close")


def battle(game):
    """The free visits of the dungeons, and whatever else is open."""
    places = "GlobalMenuUI/ContentsUI_Button/Button_Go"
    game.tap(places)
    opened = [place for place in ["Dungeon", "Infinite_Tower", "General_Boss", "Story", "Wanted", "Monthly_Dungeon", "Campaign"]
              if game.shows(f"ContentInventoryUI/Content_{place}")
              and not game.shows(f"ContentInventoryUI/Content_{place}/Get_Lock_Panel")]
    game.tap("ContentInventoryUI/Button_Close")
    for place in opened:
        way = [places, f"ContentInventoryUI/Content_{place}/Content_Button"]
        {"Dungeon": visit_dungeons, "Infinite_Tower": climb, "General_Boss": measure, "Story": listen, "Wanted": catch,
         "Monthly_Dungeon": sew, "Campaign": travel}[place](game, way)
    hunt(game)


def visit_dungeons(game, way):
    """Further, as long as the hero wins; then the best chapter again."""
    for dungeon in DUNGEONS:
        slot = f"ContentDungeonUI/Content_Dungeon_{dungeon}"
        game.tap(*way)
        if game.text(f"{slot}/Set_Point_Amount")[0] in "0-" or game.shows(f"{slot}/Get_Lock_Panel"):
            game.tap("ContentDungeonUI/Button_Close", "ContentInventoryUI/Button_Close")
            continue
        game.fight(f"{slot}/Button_Enter", "ContentDungeonUI/Button_Auto_Play")
        game.tap(*way, f"{slot}/Button_Enter",
                 *["ContentDungeonUI/Button_Quick_One_Play", TAKEN] * 3,
                 "ContentDungeonUI/Button_W_Dungeon_Back_Close", "ContentDungeonUI/Button_Close",
                 "ContentInventoryUI/Button_Close")


def climb(game, way):
    game.fight(*way, "ContentTowerUI/Button_Auto_Play")
    game.tap("ContentTowerUI/Button_Close", "ContentInventoryUI/Button_Close")


def measure(game, way):
    game.fight(*way, "GeneralBossUI/Button_Challenge")
    game.tap(*way, *[f"GeneralBossUI/Button_Claim[{step}]" for step in range(8)], "GeneralBossUI/Button_Close",
             "ContentInventoryUI/Button_Close")


def listen(game, way):
    win_all(game, way, "ContentStoryUI", "Button_Select_Episode")


def catch(game, way):
    """Whoever is still wanted stands there with a button, the weakest first."""
    for area in range(3):
        caught = -1
        while caught < (caught := len(game.save()["ContentPlayUseData"]["WantedClearMissionKeyList"])):
            game.tap(*way, f"ContentWantedUI/Button_Castle[{area}]")
            if game.shows("ContentWantedUI/Button_Select[0]"):
                game.fight("ContentWantedUI/Button_Select[0]")
            game.go_home()


def win_all(game, way, screen, button):
    """One after the other, as long as the hero wins."""
    before, won = -2, -1
    while before < won:
        game.tap(*way)
        before, won = won, "".join(game.ask(f"tree {screen}")).count("Get_Cleared_Layer")
        game.fight(f"{screen}/{button}[{won}]")
        game.tap(f"{screen}/Button_Cancel", f"{screen}/Button_Close", "ContentInventoryUI/Button_Close")


def sew(game, way):
    game.tap(*way, *[f"MonthlyDungeonUI/Button_Open[{patch}]" for patch in range(25)], "MonthlyDungeonUI/Button_Close",
             "ContentInventoryUI/Button_Close")


def travel(game, way):
    """Whatever comes next on the road, a few times; what is left of the points goes into the last dungeon."""
    for _ in range(4):
        game.tap(*way)
        for stop in range(10, 0, -1):
            game.tap(f"CampaignMapUI/Stop_{stop}")
            if game.shows("CampaignMapUI/Back_Wall") or game.shows("CampaignBossUI"):
                break
        game.tap(*["CampaignBossUI/Button_Slot_Machine_Play"] * 5, then=2)
        game.fight("CampaignMapUI/Button_W_Town_Enter", "CampaignBossUI/Button_Boss_Play", "CampaignMapUI/Button_W_Tower_Play",
                   "CampaignMapUI/Button_W_Info_Play")
        game.tap(TAKEN)
        game.go_home()
    game.tap(*way)
    for stop in [8, 7, 4, 2]:
        game.tap(f"CampaignMapUI/Stop_{stop}", *["CampaignMapUI/Button_W_Info_Quick"] * 5, "CampaignMapUI/Button_W_Info_Close")


def hunt(game):
    """Three bosses a day, and what their cores teach."""
    way = ["MainIconUI/Menu_Button/Button_Go", "MenuUI/Button_Monter_Hunt/Button_Go", "MonsterHuntUI/Button_Tab_Boss"]
    game.tap(*way)
    if game.shows("MonsterHuntUI"):
        for _ in range(3):
            game.fight("MonsterHuntUI/Button_W_Boss_Challenge")
            game.tap(*way)
        game.tap(*["MonsterHuntUI/Button_W_Boss_Quick"] * 3, "MonsterHuntUI/Button_Tab_Pass",
                 "MonsterHuntUI/Button_Pass_All_Claim", TAKEN, "MonsterHuntUI/Button_Tab_Tech_Tree")
        for technique in range(17):
            game.tap(f"MonsterHuntUI/Slot_Content_Tech/ItemSlot[{technique}]/Item_Button")
            game.hold("MonsterHuntUI/Slot_Content_Tech_Chosen/Set_Upgrade_Button", 1)
    game.tap("MonsterHuntUI/Button_Close", "MenuUI/Close_Button")


def rise(game):
    """The next class."""
    game.fight("MainIconUI/Menu_Button/Button_Go", "MenuUI/Class_Challenge/Button_Go",
               "ClassChallengeSectionUI/Button_Challenge")
    game.tap("ClassChallengeSectionUI/Button_Close", "MenuUI/Close_Button")


def call_bosses(game):
    game.fight("StageInfoUI/Button_Boss_Challenge")  # it goes on as long as the hero wins


def visit(game):
    for part in [claim, attend, bless, unpack, draw, wear, spend_gold, spend_points, collect, befriend, rise, battle,
                 run_errands, rise, call_bosses, spend_gold, call_bosses]:
        part(game)
        game.go_home()
    game.visits += 1


def tell(game, when):
    """A row of the table, and the share of each system in the damage, on a logarithmic scale."""
    strength = {}
    for line in filter(None, game.ask("strength")):
        source, factor = line.split()
        if factor == "Infinity":  # without it there would be no attack at all
            continue
        system = next((system for system in SYSTEMS if re.match(SYSTEMS[system], source)), source)
        strength[system] = strength.get(system, 0) + math.log(float(factor))
    shares = sorted(((value / sum(strength.values()), system) for system, value in strength.items()), reverse=True)
    print("|", " | ".join([when, *[game.text(place) for place in SHOWN], str(game.class_level()),
                           " ".join(f"{system} {share:.0%}" for share, system in shares if share >= 0.01)]), "|", flush=True)


def main():
    days = int(sys.argv[1]) if len(sys.argv) > 1 else 2
    program = sys.argv[2] if len(sys.argv) > 2 else ROOT / "build/release/tovalen"
    seed = sys.argv[3] if len(sys.argv) > 3 else "1"
    print("| time | level | stage | gold | diamonds | battle power | class | shares of damage |\n" + "|---" * 8 + "|")
    with tempfile.TemporaryDirectory() as saves:
        game = Game(program, saves, seed)
        game.start()
        for day in range(days):
            for hour in VISITS:
                game.be_away(max(0, day * 24 + hour - game.seconds / 3600))
                visit(game)
                if game.visits == 1:  # whoever is new goes on for a while
                    tell(game, f"{game.seconds / 60:.0f} min")
                    visit(game)
                tell(game, f"{game.seconds / 3600:.0f} h")


main()
