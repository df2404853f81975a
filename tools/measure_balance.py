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
VISITS = [1, *range(5, 60, 5), *range(60, 240, 20), *range(240, 1441, 60)]  # minutes at which the player looks in
START = ["wait 4", "tap ServerSelectUI/Button_Start", "wait 10"]
SHOWN = ["TopInfoUI/Set_Level", "StageInfoUI/Set_Stage_World_Chapter", "GoodsUI/Set_Gold_Amount", "TopInfoUI/Set_Battle_Power"]

GROWTH, GEAR, CLASS, HALL = "AbilityInventoryUI", "EquipmentInventoryUI", "ClassChallengeSectionUI", "GachaInventoryUI"
BUY = [f"try hold {GROWTH}/Tab_Content_Gold/UpgradeSlot{row}/Set_Upgrade_Button 0.4"
       for row in [""] + [f"[{row}]" for row in range(1, 8)]]
VISIT = [
    "try tap BattleBarUI/Button_Exit", "wait 5",  # the hero may still be winning against bosses
    # some levels of each ability, again and again, until none can be paid
    "tap GlobalMenuUI/AbilityUI_Button/Button_Go", "wait 0.5", *BUY * 6, f"tap {GROWTH}/Tab_Stat_Point_Button/Tab_Button",
    f"try hold {GROWTH}/Tab_Content_Stat_Point/UpgradeSlot/Set_Upgrade_Button 3", f"tap {GROWTH}/Tab_Gold_Button/Tab_Button",
    # whatever can be drawn: free gear first, then by tickets and diamonds
    "tap GlobalMenuUI/GachaUI_Button/Button_Go", "wait 0.5",
    *[command for draw in [f"{HALL}/Button_Equipment_Free", f"{HALL}/Tab_Content_Equipment/Slot_Type_2/Buy_Button",
                           f"{HALL}/Tab_Button_Skill/Tab_Button", f"{HALL}/Tab_Content_Skill/Slot_Type_1/Buy_Button",
                           f"{HALL}/Tab_Button_Equipment/Tab_Button"]
      for command in [f"try tap {draw}", "try tap GachaUI/Skip_Button", "try tap GachaUI/Close_Button", "wait 0.5"]],
    # the best gear, and some levels more
    "tap GlobalMenuUI/EquipmentUI_Button/Button_Go", "wait 0.5",
    *[f"try {command}" for kind in ["Weapon", "Necklace", "Ring", "Bracelet"] for command in [
        f"tap {GEAR}/Button_Sub_Tab_{kind}", f"tap {GEAR}/Button_Batch_Merge_Equipment", "tap RevealUI/Skip_Button",
        "tap RevealUI/Close_Button", f"tap {GEAR}/Button_Recommend_Equip",
        f"hold {GEAR}/Upgrade_Button 1"]],
    f"tap {GEAR}/Button_Close",
    # the next class
    "tap MainIconUI/Menu_Button/Button_Go", "wait 0.5", "tap MenuUI/Class_Challenge/Button_Go", "wait 0.5",
    f"try tap {CLASS}/Button_Challenge", "wait 75", f"try tap {CLASS}/Button_Close", "wait 1"]
VISIT_SECONDS = 119
BOSS = ["try tap StageInfoUI/Button_Boss_Challenge"]  # the fight goes on as long as the hero wins


def script():
    lines, now = list(START), 0
    for minute, following in zip(VISITS, VISITS[1:] + [None]):
        lines += [f"wait {max(0, minute * 60 - now)}"]
        if minute in MINUTES:
            lines += [f"text {place}" for place in SHOWN]
        lines += VISIT
        if following not in MINUTES:  # what is read then isn't shown during a fight
            lines += BOSS
        now = minute * 60 + VISIT_SECONDS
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
