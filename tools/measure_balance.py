#!/usr/bin/env python3
"""Plays a day as a new player would and prints how far the hero has come after a minute, ten minutes, an hour, a day.

The player calls for the bosses now and then and buys what there is to buy; a feature that makes the hero stronger adds
its taps to VISIT. The result stands in assets/tables/README.md: write it down anew after turning a curve.
"""

import pathlib
import subprocess
import tempfile

ROOT = pathlib.Path(__file__).resolve().parent.parent
MINUTES = [1, 10, 20, 30, 60, 120, 240, 480, 960, 1440]
LONGEST_FIGHT = 500  # seconds; a fight goes on as long as the hero wins
START = ["wait 4", "tap ServerSelectUI/Button_Start", "wait 10"]
SHOWN = ["TopInfoUI/Set_Level", "StageInfoUI/Set_Stage_World_Chapter", "GoodsUI/Set_Gold_Amount", "TopInfoUI/Set_Battle_Power"]
BUY = "hold AbilityInventoryUI/Tab_Content_{}/UpgradeSlot{}/Set_Upgrade_Button {}"
GOLD = [BUY.format("Gold", row, 0.6) for row in ["", "[1]", "[2]"]]  # some levels of each, until none can be paid
GROW = (["tap GlobalMenuUI/AbilityUI_Button/Button_Go", "wait 0.5"] + GOLD * 20 +
        ["tap AbilityInventoryUI/Tab_Stat_Point_Button/Tab_Button", BUY.format("Stat_Point", "", 5),
         "tap AbilityInventoryUI/Tab_Gold_Button/Tab_Button", "tap AbilityInventoryUI/Button_Close"])
GROW_SECONDS = 0.5 + 0.6 * len(GOLD) * 20 + 5
VISIT = GROW + ["tap StageInfoUI/Button_Boss_Challenge", f"wait {LONGEST_FIGHT - GROW_SECONDS:.1f}"]


def script():
    lines, now = list(START), 0
    for minute in MINUTES:
        lines += [f"wait {minute * 60 - now}"] + [f"text {place}" for place in SHOWN] + VISIT
        now = minute * 60 + LONGEST_FIGHT
    return "\n".join(lines) + "\n"


def main():
    with tempfile.TemporaryDirectory() as saves:
        played = subprocess.run([ROOT / "play", "--headless", "--lang", "en", "--seed", "1", "--save", saves, "--script", "-"],
                                input=script(), capture_output=True, text=True, check=True)
    texts = played.stdout.split("\n")
    print("| minutes | level | stage | gold | battle power |\n|---|---|---|---|---|")
    for row, minute in enumerate(MINUTES):
        print("|", " | ".join([str(minute)] + texts[row * len(SHOWN):(row + 1) * len(SHOWN)]), "|")


main()
