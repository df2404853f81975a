#!/usr/bin/env python3
"""Plays as a new player would, day after day, and prints how far the hero has come.

    tools/measure_balance.py [DAYS] [--player diligent|casual|careless] [--seed N] [--begin 2027-01-04] [--game PROGRAM]
                             [--saves FOLDER] [--go-on FOLDER/060]

A diligent player looks in twice a day and does all that can be done: follows the guide, claims, watches films, draws, wears the
best, always buys the cheapest ability, fights wherever something is open. A careless one does the same, but buys in the wrong
order. A casual one has ten minutes a day and no patience for films.

What is new in the game gets its taps in play_growth.py, play_gifts.py or play_places.py, and its name in SIGHTS. The result
stands in assets/tables/README.md: write it down anew after turning a curve.

With --saves, the game is kept there after each visit, as tools/record_careers.py reads them; --go-on plays on from one of them.
"""

import argparse
import collections
import math
import pathlib
import re
import shutil
import tempfile

import play_gifts as gifts
import play_growth as growth
import play_places as places
from played_game import Game, Player, clock_of

ROOT = pathlib.Path(__file__).resolve().parent.parent
PLAYERS = {"diligent": Player(visits=[0, 12]), "careless": Player(visits=[0, 12], is_careless=True),
           "casual": Player(visits=[0], minutes=10, watches_films=False)}

# A visit: what the guide wants, what everybody does, the bosses, all the sights, and the bosses once more.
HABITS = [gifts.fetch, gifts.bless, growth.draw, growth.spend_points, growth.spend_gold, growth.wear, places.rise]
SIGHTS = [places.battle, places.hunt, gifts.attend, growth.befriend, growth.raise_dragons, gifts.visit_fair, places.compete,
          places.sail, places.keep_shops, growth.collect, gifts.unpack, gifts.visit_shop, gifts.turn_wheel, gifts.climb_passes,
          places.run_errands, growth.dress]

SHOWN = ["TopInfoUI/Set_Level", "StageInfoUI/Set_Stage_World_Chapter", "GoodsUI/Set_Gold_Amount", "TopInfoUI/Set_Battle_Power"]
SYSTEMS = {"Gold": "AbilityGold", "Points": "AbilityStat", "Class": "Class", "Equipment": "Weapon|Necklace|Ring|Bracelet",
           "Partners": "Partner", "Dragons": "Dragon", "Collections": "Collection|StageCollection", "Hunt": "MonsterHunt",
           "Costumes": "Skin", "Level": "PlayerDefault"}  # and what their sources begin with
GOODS = ["Gold", "Diamond", "Enchant_Stone", "Soul_Stone", "Partner_Feed", "Dragon_Feed", "Mithril", "Monster_Hunt_Tech_Core",
         "Herb", "Mastery_Point", "Gacha_Equipment_Ticket", "Gacha_Skill_Ticket"]


class Income:
    """What each part of a visit brought, without what it spent."""

    def __init__(self):
        self.owned = collections.Counter()
        self.today = collections.defaultdict(collections.Counter)  # by item
        self.class_level, self.rises = 0, []

    def note(self, saved, part, seconds):
        class_level = saved["ContentPlayUseData"]["ClassChallengeLevel"]
        if class_level != self.class_level:
            self.rises.append(f"{class_level} after {seconds / 60:.0f} min")
        self.class_level = class_level
        items = saved["PlayerInventoryUseData"]["ItemInventoryDic"]
        now = collections.Counter({key.removeprefix("Item_"): item["Amount"] for key, item in items.items()})
        for item, amount in (now - self.owned).items():
            self.today[item][part] += amount
        self.owned = now

    def tell(self, day):
        """A day's goods, and which parts brought most of the diamonds and of the gold."""
        print(f"day {day} brought", ", ".join(f"{item} {short(self.today[item].total())}" for item in GOODS if self.today[item]))
        for item in ["Diamond", "Gold"]:
            print(f"  {item}:", ", ".join(f"{part} {short(amount)}" for part, amount in self.today[item].most_common(8)),
                  flush=True)
        if self.rises:
            print("  Class:", ", ".join(self.rises))
        self.today.clear()
        self.rises.clear()


def short(amount):
    return f"{amount:.3g}" if amount >= 1e6 else f"{amount:,}"


def visit_dungeons(game):
    """Before the hand leads somewhere else."""
    see = places.visit_dungeons if game.player.minutes == math.inf else places.sweep_dungeons
    see(game, places.way_to("Dungeon"))


def visit(game, income):
    begun = game.seconds

    def play(parts, share=1):
        """Until this share of the visit is over; returns how many there was time for."""
        game.visit_ends = begun + share * game.player.minutes * 60
        for done, part in enumerate(parts):
            if game.is_time_up():
                return done
            part(game)
            game.go_home()
            income.note(game.save(), part.__name__, game.seconds)
        return len(parts)

    play([visit_dungeons], 0.15)
    play([gifts.claim], 0.2)
    play(HABITS)
    if game.player.minutes == math.inf:
        play([places.call_bosses, *SIGHTS, growth.spend_gold, growth.wear, places.rise])
    else:  # the sights take turns
        game.sights_seen += play([SIGHTS[(game.sights_seen + turn) % len(SIGHTS)] for turn in range(len(SIGHTS))], 0.75)
    play([places.call_bosses])
    game.visits += 1


def tell(game, when):
    """A row of the table, and the share of each system in the damage, on a logarithmic scale."""
    strength = collections.Counter()
    for line in filter(None, game.ask("strength")):
        source, factor = line.split()
        if factor != "Infinity":  # without it there would be no attack at all
            strength[next((system for system in SYSTEMS if re.match(SYSTEMS[system], source)), source)] += math.log(float(factor))
    shares = " ".join(f"{system} {share / strength.total():.0%}" for system, share in strength.most_common()
                      if share >= strength.total() / 100)
    records = game.records()
    dungeons = [dungeon["ClearChapterIndex"] for dungeon in records["DungeonRecordDic"].values()]
    done = [records["ClassChallengeLevel"], max(dungeons, default=0), records["InfiniteTowerLastClearFloor"],
            records["MonsterHuntPlayUseData"]["BossClearedTierLevel"], len(records["CampaignPlayUseData"]["PointPlayList"])]
    calls = f"{game.lost_calls}/{game.calls}"
    game.calls = game.lost_calls = 0
    print("|", " | ".join([when, *[game.text(place) for place in SHOWN], *map(str, done), calls, shares]), "|", flush=True)


def main():
    parser = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("days", type=int, nargs="?", default=2)
    parser.add_argument("--player", choices=PLAYERS, default="diligent")
    parser.add_argument("--seed", type=int, default=1)
    parser.add_argument("--begin", help="the first day")
    parser.add_argument("--game", default=ROOT / "build/release/tovalen")
    parser.add_argument("--saves", type=pathlib.Path)
    parser.add_argument("--go-on", type=pathlib.Path, help="a game that --saves kept")
    options = parser.parse_args()

    head = ["time", "level", "stage", "gold", "battle power", "class", "dungeons", "tower", "hunt", "campaign", "calls lost",
            "shares of damage"]
    print("|", " | ".join(head), "|\n" + "|---" * len(head) + "|")
    income = Income()
    with tempfile.TemporaryDirectory() as saves:
        if options.go_on:
            shutil.copytree(options.go_on, saves, dirs_exist_ok=True)
        game = Game(options.game, saves, options.seed, PLAYERS[options.player])
        first = 0
        if options.go_on:
            game.send(f"clock {clock_of(saves):%Y-%m-%d %H:%M:%S}")
            game.visits = int(options.go_on.name)
            first = game.visits // len(game.player.visits)
            game.seconds = first * 86400
        elif options.begin:
            game.send(f"clock {options.begin} 09:00:00")
        game.start()
        for day in range(first, first + options.days):
            for hour in game.player.visits:
                game.be_away(max(0, day * 24 + hour - game.seconds / 3600))
                visit(game, income)
                if game.visits == 1 and game.player.minutes == math.inf:  # whoever is new goes on for a while
                    tell(game, f"{game.seconds / 60:.0f} min")
                    visit(game, income)
                tell(game, f"{game.seconds / 3600:.0f} h")
                if options.saves:
                    shutil.copytree(saves, options.saves / f"{game.visits:03}", dirs_exist_ok=True)
            income.tell(day + 1)


main()
