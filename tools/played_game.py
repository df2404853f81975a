"""The game, played through its own buttons by a script, and who plays it: what the player's days in `play_*.py` share."""

import dataclasses
import datetime
import json
import math
import os
import pathlib
import re
import subprocess
import time
import zlib

HOME = {"", "DamageUI", "JoystickUI", "ActiveSkillUI", "GlobalMenuUI", "GuideQuestUI", "MainIconUI", "HotTimeUI", "StageInfoUI",
        "TopInfoUI", "GoodsUI", "ScreenTouchEffectUI", "ToastGetItemUI", "ToastBattlePowerUI", "GuidePointerUI", "FlowNoticeUI",
        "WorldEffectUI", "LoadingUI", "BlackWallUI", "ToastGetBestItemUI", "OpenNoticeUI"}
END = "AppleShutdownUI"  # a screen that this player never sees: "is not shown" ends each answer

ROOT = pathlib.Path(__file__).resolve().parent.parent
MENU = "MainIconUI/Menu_Button/Button_Go"
PLACES = "GlobalMenuUI/ContentsUI_Button/Button_Go"
TAKEN = "ToastGetItemPopupUI/Button_Close"
FILM_SECONDS = 8
BAGS = {"ActiveSkill": "Skill", "Artifact": "Artifact", "Dragon": "Dragon", "Heroine": "Heroine", "Partner": "Partner", "Skin": "Skin",
        "WeaponSkin": "SkinWeapon", "Weapon": "Equipment", "Necklace": "Equipment", "Ring": "Equipment",
        "Bracelet": "Equipment"}  # by the type of an item; all others lie in the common one
UNITS = ["", "K", "M", "B", "T", "aa", "ab", "ac", "ad", "ae", "af", "ag"]  # of short numbers


def number(text):
    """12,345 or 1.2M, also coloured or behind a picture; 0 for what is none."""
    found = re.search(r"([\d,.]+)([A-Za-z]*)\"?$", re.sub("<.*?>", "", text))
    return float(found[1].replace(",", "")) * 1000 ** UNITS.index(found[2]) if found and found[2] in UNITS else 0


@dataclasses.dataclass
class Player:
    """How somebody plays. A visit lasts `minutes`, or as long as there is something to do."""

    visits: list  # hours of each day
    minutes: float = math.inf
    watches_films: bool = True
    is_careless: bool = False  # does all there is, but buys in the wrong order


class Row(dict):
    """Of a save, whose rows leave out what they have by default: mostly 0, false or blank."""

    def __missing__(self, name):
        return 0


def read_save(folder):
    """The player of a folder of saves."""
    text = pathlib.Path(folder, "saves/PlayerData@1").read_text().split("\n", 1)[1]
    return json.loads(text, object_hook=Row)


class Script:
    """The game as it is told by commands: without a window, or in one on a display."""

    def __init__(self, program, saves, language="en", seed=1, stderr=None, height=1920, display=None, more=()):
        look = [] if display else ["--headless", "--canvas", str(height)]
        environment = {**os.environ, "DISPLAY": display, "SDL_AUDIODRIVER": "dummy"} if display else None
        self.process = subprocess.Popen(
            [program, *look, "--lang", language, "--seed", str(seed), "--save", saves, "--script", "-", *more],
            stdin=subprocess.PIPE, stdout=subprocess.PIPE, stderr=stderr, env=environment, text=True)

    def send(self, *lines):
        self.process.stdin.write("".join(f"{line}\n" for line in lines))

    def ask(self, command):
        """What the game prints, line by line; nothing when there is no such thing."""
        self.send(f"tree {END}", f"try {command}", f"tree {END}")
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


class Game(Script):
    """The game, as a player plays it; what can't be done now is left out."""

    def __init__(self, program, saves, seed, player, display=None):
        super().__init__(program, saves, seed=seed, stderr=subprocess.DEVNULL, display=display)
        self.saves = saves
        self.player = player
        self.seconds = 0  # that have passed in the game
        self.visit_ends = math.inf
        self.visits, self.sights_seen = 0, 0
        self.calls, self.lost_calls = 0, 0  # of bosses; those that brought no stage further
        self.class_lost_at = 0  # the stage reached when the last fight for a class was lost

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

    def text(self, path):
        return (self.ask(f"text {path}") or ["-"])[0]

    def shows(self, screen):
        return "is not shown" not in (self.ask(f"tree {screen}") or ["is not shown"])[0]

    def names_in(self, path):
        """Those of the slots of a list, such as the tabs of a window."""
        return [line.split()[0] for line in self.ask(f"tree {path}") if re.match(r"  \S", line)]

    def save(self):
        """The saved game, as of now."""
        self.wait(1.5)
        self.ask("tree GoodsUI")  # until then it has been written
        while True:
            try:
                return read_save(self.saves)
            except (FileNotFoundError, ValueError, IndexError):  # it is being written
                time.sleep(0.02)

    def records(self):
        """What was done in the places, as of now."""
        return self.save()["ContentPlayUseData"]

    def is_time_up(self):
        return self.seconds >= self.visit_ends

    def go_home(self):
        """Closes whatever is open."""
        for _ in range(20):
            if all(line[:1] == " " or line in HOME for line in self.ask("tree")):
                break
            self.tap("DialogueGuideUI/Button_Guide_Next")
            self.send("back")
            self.wait(1)

    def open(self, *way):
        """Opens the last screen of the way, from home: open(MENU, "MenuUI/Ranking/Button_Go", "RankingUI")."""
        self.go_home()
        self.tap(*way[:-1])
        return self.shows(way[-1])

    def take(self, *paths):
        """Presses what may bring a reward, and closes what that shows: the goods, or only what they are."""
        for path in paths:
            self.tap(path, TAKEN, then=0.15)
            if self.shows("ItemUseInfoPopupUI"):
                self.send("back")
                self.wait(0.2)

    def reveal(self, path, screen="RevealUI", close="Close_Button", wait=0):
        """Presses what reveals something, and looks at that. False: it can't be pressed."""
        self.tap(path)
        self.wait(wait)
        if not self.shows(screen):
            return False
        is_hurried = self.player.minutes < math.inf and self.shows(f"{screen}/Button_Effect_Skip")
        if is_hurried and not self.shows(f"{screen}/Get_Effect_Skip_Check"):
            self.tap(f"{screen}/Button_Effect_Skip")
        self.wait(1 if is_hurried else 6)
        self.tap(f"{screen}/{close}", then=0.5)
        return True

    def join(self, path):
        """Takes somebody along who isn't there yet."""
        if self.text(path) in ["Fly together", "Equip", "Take along"]:
            self.tap(path)

    def film(self, path):
        """Watches a film, where one is offered."""
        if self.player.watches_films and self.shows(path):
            self.tap(path, then=FILM_SECONDS)
            self.tap(TAKEN)

    def fight(self, *paths):
        """Goes there and sees it through, as long as the visit lasts."""
        self.tap(*paths)
        self.wait(3)
        self.see_through()

    def see_through(self):
        while not self.shows("MainIconUI"):  # it is only shown at home
            if self.is_time_up():
                self.tap("BattleBarUI/Button_Exit")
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


def make_rich(program, saves):
    """Plays for a minute, and puts plenty of everything into that save; every fourth thing stays missing."""
    game = Script(program, saves)
    game.send("wait 4", "tap ServerSelectUI/Button_Start", "wait 60", "quit")
    game.process.communicate()
    path = pathlib.Path(saves, "saves/PlayerData@1")
    player = read_save(saves)
    player["PlayerTitleUseData"]["Level"] = 200
    classes = json.loads((ROOT / "assets/tables/AbilitySTO.json").read_text())["ClassChallengeInfoDic"]
    won = [key for key, info in classes.items() if info["Class_Level"] <= 12]
    player["ContentPlayUseData"].update(ClassChallengeLevel=len(won), ClassChallengePlayList=[
        {"ClassKey": key, "ClearMinimumSeconds": 20} for key in won])
    player["MainStagePlayUseData"].update(StageLevel=128, PlayStageLevel=128)
    names, *rows = [line.split("\t") for line in (ROOT / "assets/tables/ItemSTO.ItemInfoDic.tsv").read_text().splitlines()]
    for number, row in enumerate(rows):
        item = dict(zip(names, row))
        kind = item["Item_Type"]
        if kind == "Point" or kind in ["PartnerArmor", "PartnerBoots", "PartnerHelmet", "PartnerWeapon"]:
            continue
        bag = player["PlayerInventoryUseData"][BAGS.get(kind, "Item") + "InventoryDic"]
        thing = bag.setdefault(item["Key"], {"ItemKey": item["Key"]})
        if kind not in BAGS:
            thing.update(IsGet=True, Amount=123456789 if kind == "Inventory" else 37)
        elif number % 4:
            thing.update(IsGet=True, Amount=7 + number % 9, Level=1 + number % 60, TierLevel=int(kind == "Partner") * (1 + number % 9))
    text = json.dumps(player, separators=(",", ":"), ensure_ascii=False).encode()
    path.write_bytes(b"SAVE %08x %09d\n" % (zlib.crc32(text), len(text)) + text)
    for online in pathlib.Path(saves).glob("services.db*"):  # the servers have a newer one otherwise
        if "user" not in online.name:
            online.unlink()


def clock_of(saves):
    """A night after the save was written."""
    saved = pathlib.Path(saves, "saves/PlayerData@1").read_text()
    last = re.search('"ServerVersionLastDateTime":"([^".]+)', saved).group(1)
    return datetime.datetime.fromisoformat(last) + datetime.timedelta(hours=10)
