#!/usr/bin/env python3
"""Plays as a new player would and prints how far the hero has come: the first two hours in full, then four visits a day.

    tools/measure_balance.py [DAYS] [GAME]     2 days and the optimised build, unless told otherwise

The player claims, draws, wears the best, buys what the money allows, and fights wherever something is open. A feature that
makes the hero stronger adds its taps to a visit. The result stands in assets/tables/README.md: write it down anew after
turning a curve.
"""

import json
import math
import pathlib
import re
import subprocess
import sys
import tempfile

ROOT = pathlib.Path(__file__).resolve().parent.parent
FIRST_LOOKS = [1, *range(5, 60, 5), *range(60, 121, 15)]  # minutes at which the player looks in during the first two hours
DAY_VISITS = [3, 8, 14, 23.5]  # hours of each day; a visit lasts VISIT_MINUTES, the hero earns on by itself in between
VISIT_MINUTES = 20
SHOWN = ["TopInfoUI/Set_Level", "StageInfoUI/Set_Stage_World_Chapter", "GoodsUI/Set_Gold_Amount",
         "GoodsUI/Set_Diamond_Amount", "TopInfoUI/Set_Battle_Power"]
HOME = {"", "DamageUI", "JoystickUI", "ActiveSkillUI", "GlobalMenuUI", "GuideQuestUI", "MainIconUI", "HotTimeUI", "StageInfoUI",
        "TopInfoUI", "GoodsUI", "ScreenTouchEffectUI", "ToastGetItemUI", "ToastBattlePowerUI", "GuidePointerUI", "FlowNoticeUI",
        "WorldEffectUI", "LoadingUI", "BlackWallUI", "ToastGuideUI", "ToastGetBestItemUI", "OpenNoticeUI"}
END = "AppleShutdownUI"  # a screen that this player never sees: "is not shown" ends each answer

GROWTH, GEAR, DRAWS, PARTNERS = "AbilityInventoryUI", "EquipmentInventoryUI", "GachaInventoryUI", "PartnerUI"
DUNGEONS = ["Gold", "Exp", "Enchant_Stone", "Soul_Stone", "Partner_Feed", "Dragon_Feed", "Mithril"]
SYSTEMS = {"Gold": "AbilityGold", "Points": "AbilityStat", "Class": "Class", "Equipment": "Weapon|Necklace|Ring|Bracelet",
           "Partners": "Partner", "Dragons": "Dragon", "Collections": "Collection|StageCollection", "Hunt": "MonsterHunt",
           "Costumes": "Skin", "Level": "PlayerDefault"}  # and what their sources begin with


class Game:
    """The game, played by commands; what can't be done now is left out."""

    def __init__(self, program, saves):
        self.process = subprocess.Popen(
            [program, "--headless", "--lang", "en", "--seed", "1", "--save", saves, "--script", "-"],
            stdin=subprocess.PIPE, stdout=subprocess.PIPE, stderr=subprocess.DEVNULL, text=True)
        self.saved = pathlib.Path(saves, "saves", "PlayerData@1")
        self.seconds = 0  # that have passed in the game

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

    def class_level(self):
        while True:
            try:
                saved = self.saved.read_text().split("\n", 1)[1]
                return json.loads(saved)["ContentPlayUseData"]["ClassChallengeLevel"]
            except FileNotFoundError:  # it is being written
                pass

    def go_home(self):
        """Closes whatever is open."""
        for _ in range(20):
            if all(line[:1] == " " or line in HOME for line in self.ask("tree")):
                break
            self.tap("DialogueGuideUI/Button_Guide_Next")
            self.send("back")
            self.wait(1)

    def reveal(self, path, screen="RevealUI", close="Close_Button"):
        """Presses what reveals something, if it can be pressed, and looks at that."""
        self.tap(path)
        if self.shows(screen):
            self.wait(6)
            self.tap(f"{screen}/{close}", then=0.5)

    def join(self, path):
        """Takes somebody along who isn't there yet."""
        if self.text(path) in ["Fly together", "Equip"]:
            self.tap(path)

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
    """What quests, the guide, the calendar and letters pay."""
    quest = ""
    while quest != (quest := game.text("GuideQuestUI/Set_Quest_Name")):
        game.follow(5)
        game.tap("GuideQuestUI/Button_Check", then=1)
        game.follow(5)
        game.go_home()
    game.tap("MainIconUI/Button_Quest/Button_Go")
    for tab in ["Tab_Daily", "Tab_Weekly", "Tab_Achieve"]:
        game.tap(f"QuestListUI/{tab}", "QuestListUI/Button_All_Claim")
    game.tap("QuestListUI/Button_Close", "MainIconUI/Post_List/Button_Go", "PostBoxUI/Button_All_Claim",
             "ToastGetItemPopupUI/Button_Close", "PostBoxUI/Button_Close")


def bless(game):
    game.tap("MainIconUI/Button_Buff/Button_Go", *[f"BlessingBuffInventoryUI/Button_Active[{row}]" for row in range(3)],
             "BlessingBuffInventoryUI/Button_Back_Close")


def unpack(game):
    """The chests that the hero found."""
    game.tap("MainIconUI/Menu_Button/Button_Go", "MenuUI/Treasure_Box/Button_Go")
    for box in range(5):
        game.tap(f"TreasureBoxUI/Slot_Content_Stage/TreasureBoxStageSlotUI[{box}]/Button_Use",
                 "ToastGetItemPopupUI/Button_Close")
    game.tap("TreasureBoxUI/Button_Close", "MenuUI/Close_Button")


def draw(game):
    """Free gear, then skills and gear for diamonds, and partners for soul stones."""
    game.tap("GlobalMenuUI/GachaUI_Button/Button_Go")
    for tab, button in [("Equipment", "Button_Equipment_Free"), ("Skill", "Get_Gacha/Slot_Type_1/Buy_Button"),
                        ("Equipment", "Get_Gacha/Slot_Type_1/Buy_Button")] * 2:
        game.tap(f"{DRAWS}/Tab_Button_{tab}/Tab_Button")
        game.reveal(f"{DRAWS}/Tab_Content_{tab}/{button}", "GachaUI")
    game.tap(f"{DRAWS}/Tab_Button_Partner/Tab_Button")
    for many in [2, 2, 2, 2, 1, 1]:
        game.reveal(f"{DRAWS}/Tab_Content_Partner/Slot_Type_{many}/Buy_Button", "PartnerSummonUI", "Button_Gacha_Win_Close")
    game.tap(f"{DRAWS}/Tab_Content_Partner/Button_Bonus_Claim", f"{DRAWS}/Button_Close")


def wear(game):
    """The best gear, some levels more, and the best skills."""
    game.tap("GlobalMenuUI/EquipmentUI_Button/Button_Go")
    for kind in ["Weapon", "Necklace", "Ring", "Bracelet"]:
        game.tap(f"{GEAR}/Button_Sub_Tab_{kind}")
        game.reveal(f"{GEAR}/Button_Batch_Merge_Equipment")
        game.tap(f"{GEAR}/Button_Recommend_Equip")
        game.hold(f"{GEAR}/Upgrade_Button", 2)
    game.tap(f"{GEAR}/Tab_Button_Collection", "CollectionSectionUI/Button_All_Batch_Upgrade", f"{GEAR}/Tab_Button_Skill",
             "SkillInventorySectionUI/Button_Skill_Upgrade", "SkillUpgradeUI/Button_Close",
             "SkillInventorySectionUI/Button_Skill_Equip")
    game.tap(*[f"SkillEquipUI/SkillPresetSlot[{slot}]/Slot_Item/Item_Button" for slot in range(6)],
             *[f"SkillEquipUI/SkillCard[{card}]/Slot_Item/Item_Button" for card in range(23, -1, -1)], then=0)
    game.tap("SkillEquipUI/Button_Back_Close", f"{GEAR}/Tab_Button_Equipment", f"{GEAR}/Button_Close")


def grow(game):
    """Some levels of each ability, again and again, until none can be paid; then what points buy."""
    game.tap("GlobalMenuUI/AbilityUI_Button/Button_Go")
    for step in [100, 100, 10, 10, 1, 1]:
        game.tap(f"{GROWTH}/Button_Up_Per_{step}")
        for row in range(8):
            game.hold(f"{GROWTH}/Tab_Content_Gold/UpgradeSlot[{row}]/Set_Upgrade_Button", 0.4)
    game.tap(f"{GROWTH}/Tab_Stat_Point_Button/Tab_Button")
    game.hold(f"{GROWTH}/Tab_Content_Stat_Point/UpgradeSlot/Set_Upgrade_Button", 3)
    for tab in ["Herb", "Rite"]:
        game.tap(f"{GROWTH}/Tab_Button_{tab}/Tab_Button")
        for row in range(4):
            game.hold(f"{GROWTH}/Tab_Content_{tab}/UpgradeSlot[{row}]/Set_Upgrade_Button", 0.4)
    game.tap(f"{GROWTH}/Tab_Button_Artifact/Tab_Button")
    game.tap(f"{GROWTH}/Tab_Content_Artifact/Get_Summon/Buy_Button", then=6)
    game.tap("RevealUI/Close_Button", "GachaUI/Close_Button", f"{GROWTH}/Tab_Content_Artifact/Button_Artifact_Upgrade",
             "RevealUI/Close_Button", f"{GROWTH}/Tab_Gold_Button/Tab_Button", f"{GROWTH}/Button_Close")


def collect(game):
    """Levels for what the stages dropped."""
    game.tap("StageInfoUI/Button_Collection")
    for row in range(5):
        game.hold(f"StageCollectionListUI/UpgradeSlot[{row}]/Set_Upgrade_Button", 1)
    game.tap("StageCollectionListUI/Button_Back_Close")


def befriend(game):
    """The partners who walk along, their stars and levels; then the dragon."""
    game.tap("GlobalMenuUI/FriendsUI_Button/Button_Go", f"{PARTNERS}/Button_Batch_Upgrade_Star_Tier",
             "PartnerStarUI/Button_W_Start_Upgrade_Close")
    for row in range(5):
        game.tap(f"{PARTNERS}/Slot_Content_Partner/Button_Select[{row}]")
        game.join("PartnerInfoUI/Button_Equip")
        game.hold("PartnerInfoUI/Button_W_Partner_Level_Upgrade", 1)
        game.tap("PartnerInfoUI/Button_W_Partner_Close")
    game.tap(f"{PARTNERS}/Button_Close", "MainIconUI/Menu_Button/Button_Go", "MenuUI/Button_Dragon_Raising/Button_Go",
             "DragonInventoryUI/Button_Hatch", "RevealUI/Close_Button", "DragonInventoryUI/Button_Batch_Merge",
             "RevealUI/Close_Button", "DragonInventoryUI/GearSlot/Item_Button")
    game.join("DragonEnchantUI/Button_Equip")
    game.hold("DragonEnchantUI/Button_Upgrade", 2)
    game.tap("DragonEnchantUI/Button_Close", "DragonInventoryUI/Button_Close", "MenuUI/Close_Button")


def battle(game):
    """The free visits of the dungeons, and whatever else is open."""
    places = "GlobalMenuUI/ContentsUI_Button/Button_Go"
    game.tap(places)
    opened = [place for place in ["Dungeon", "Infinite_Tower", "General_Boss", "Story", "Wanted", "Monthly_Dungeon"]
              if game.shows(f"ContentInventoryUI/Content_{place}")
              and not game.shows(f"ContentInventoryUI/Content_{place}/Get_Lock_Panel")]
    game.tap("ContentInventoryUI/Button_Close")
    for place in opened:
        way = [places, f"ContentInventoryUI/Content_{place}/Content_Button"]
        {"Dungeon": visit_dungeons, "Infinite_Tower": climb, "General_Boss": measure, "Story": listen, "Wanted": catch,
         "Monthly_Dungeon": sew}[place](game, way)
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
                 *["ContentDungeonUI/Button_Quick_One_Play", "ToastGetItemPopupUI/Button_Close"] * 3,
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
    for area in range(3):
        win_all(game, [*way, f"ContentWantedUI/Button_Castle[{area}]"], "ContentWantedUI", "Button_Select")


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


def hunt(game):
    """Three bosses a day, and what their cores teach."""
    way = ["MainIconUI/Menu_Button/Button_Go", "MenuUI/Button_Monter_Hunt/Button_Go", "MonsterHuntUI/Button_Tab_Boss"]
    game.tap(*way)
    if game.shows("MonsterHuntUI"):
        for _ in range(3):
            game.fight("MonsterHuntUI/Button_W_Boss_Challenge")
            game.tap(*way)
        game.tap(*["MonsterHuntUI/Button_W_Boss_Quick"] * 3, "MonsterHuntUI/Button_Tab_Tech_Tree")
        for technique in range(17):
            game.tap(f"MonsterHuntUI/Slot_Content_Tech/ItemSlot[{technique}]/Item_Button")
            game.hold("MonsterHuntUI/Slot_Content_Tech_Chosen/Set_Upgrade_Button", 1)
    game.tap("MonsterHuntUI/Button_Close", "MenuUI/Close_Button")


def rise(game):
    """The next class."""
    game.fight("MainIconUI/Menu_Button/Button_Go", "MenuUI/Class_Challenge/Button_Go",
               "ClassChallengeSectionUI/Button_Challenge")
    game.tap("ClassChallengeSectionUI/Button_Close", "MenuUI/Close_Button")


def visit(game):
    for part in [claim, bless, unpack, draw, wear, grow, collect, befriend, rise, battle]:
        part(game)
        game.go_home()
    game.fight("StageInfoUI/Button_Boss_Challenge")  # it goes on as long as the hero wins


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
    days = float(sys.argv[1]) if len(sys.argv) > 1 else 2
    program = sys.argv[2] if len(sys.argv) > 2 else ROOT / "build/release/tovalen"
    print("| time | level | stage | gold | diamonds | battle power | class | shares of damage |\n" + "|---" * 8 + "|")
    with tempfile.TemporaryDirectory() as saves:
        game = Game(program, saves)
        game.start()
        for minute in FIRST_LOOKS:
            game.wait(max(0, minute * 60 - game.seconds))
            tell(game, f"{game.seconds // 60:.0f} min")
            visit(game)
        hours = [day * 24 + hour for day in range(round(days)) for hour in DAY_VISITS]
        for hour in hours:
            if hour * 3600 < game.seconds:
                continue
            game.be_away(hour - game.seconds / 3600)
            visit(game)
            game.wait(max(0, hour * 3600 + VISIT_MINUTES * 60 - game.seconds))
            tell(game, f"{game.seconds / 3600:.0f} h")


main()
