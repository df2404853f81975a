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

GROWTH, GEAR, DRAWS, CLASS = "AbilityInventoryUI", "EquipmentInventoryUI", "GachaInventoryUI", "ClassChallengeSectionUI"


def claim():
    """What quests pay."""
    return ["tap MainIconUI/Button_Quest/Button_Go", "wait 0.5"] + [
        f"tap QuestListUI/{button}" for tab in ["Tab_Daily", "Tab_Weekly", "Tab_Achieve"]
        for button in [tab, "Button_All_Claim"]] + ["tap QuestListUI/Button_Close"]


def draw():
    """Free gear, then skills and gear for diamonds."""
    lines = ["tap GlobalMenuUI/GachaUI_Button/Button_Go", "wait 0.5"]
    for tab, button in [("Equipment", "Button_Equipment_Free"), ("Skill", "Get_Gacha/Slot_Type_1/Buy_Button"),
                        ("Equipment", "Get_Gacha/Slot_Type_1/Buy_Button")]:
        lines += [f"tap {DRAWS}/Tab_Button_{tab}/Tab_Button", f"tap {DRAWS}/Tab_Content_{tab}/{button}", "wait 6",
                  "tap GachaUI/Close_Button", "wait 1"]
    return lines + [f"tap {DRAWS}/Button_Close"]


def wear():
    """The best gear, some levels more, and the best skills."""
    lines = ["tap GlobalMenuUI/EquipmentUI_Button/Button_Go", "wait 0.5"]
    for kind in ["Weapon", "Necklace", "Ring", "Bracelet"]:
        lines += [
            f"tap {GEAR}/Button_Sub_Tab_{kind}", f"tap {GEAR}/Button_Batch_Merge_Equipment", "wait 4",
            "tap RevealUI/Close_Button", "wait 0.5", f"tap {GEAR}/Button_Recommend_Equip", f"hold {GEAR}/Upgrade_Button 1"]
    lines += [f"tap {GEAR}/Tab_Button_Skill", "wait 0.5", "tap SkillInventorySectionUI/Button_Skill_Upgrade", "wait 1",
              "tap SkillUpgradeUI/Button_Close", "wait 0.5", "tap SkillInventorySectionUI/Button_Skill_Equip", "wait 0.5"]
    lines += [f"tap SkillEquipUI/SkillPresetSlot[{slot}]/Slot_Item/Item_Button" for slot in range(6)]
    lines += [f"tap SkillEquipUI/SkillCard[{card}]/Slot_Item/Item_Button" for card in range(23, -1, -1)]
    return lines + ["tap SkillEquipUI/Button_Back_Close", "wait 0.5", f"tap {GEAR}/Tab_Button_Equipment", f"tap {GEAR}/Button_Close"]


def grow():
    """Some levels of each ability, again and again, until none can be paid."""
    rows = [""] + [f"[{row}]" for row in range(1, 8)]
    return (["tap GlobalMenuUI/AbilityUI_Button/Button_Go", "wait 0.5"]
            + [f"hold {GROWTH}/Tab_Content_Gold/UpgradeSlot{row}/Set_Upgrade_Button 0.4" for row in rows] * 6
            + [f"tap {GROWTH}/Tab_Stat_Point_Button/Tab_Button",
               f"hold {GROWTH}/Tab_Content_Stat_Point/UpgradeSlot/Set_Upgrade_Button 3",
               f"tap {GROWTH}/Tab_Gold_Button/Tab_Button", f"tap {GROWTH}/Button_Close"])


def collect():
    """Levels for what the stages dropped, and for sets that are complete."""
    finds = "StageCollectionListUI"
    return (["tap StageInfoUI/Button_Collection", "wait 0.5"]
            + [f"hold {finds}/UpgradeSlot{row}/Set_Upgrade_Button 1" for row in ["", "[1]", "[2]", "[3]", "[4]"]]
            + [f"tap {finds}/Button_Back_Close", "tap GlobalMenuUI/EquipmentUI_Button/Button_Go", "wait 0.5",
               f"tap {GEAR}/Tab_Button_Collection", "wait 0.5", "tap CollectionSectionUI/Button_All_Batch_Upgrade",
               f"tap {GEAR}/Tab_Button_Equipment", f"tap {GEAR}/Button_Close"])


def rise():
    """The next class."""
    return ["tap MainIconUI/Menu_Button/Button_Go", "wait 0.5", "tap MenuUI/Class_Challenge/Button_Go", "wait 0.5",
            f"tap {CLASS}/Button_Challenge", "wait 75", f"tap {CLASS}/Button_Close", "wait 0.5", "tap MenuUI/Close_Button",
            "wait 0.5"]


def unpack():
    """The chests that the hero found."""
    lines = ["tap MainIconUI/Menu_Button/Button_Go", "wait 0.5", "tap MenuUI/Treasure_Box/Button_Go", "wait 0.5"]
    for box in ["", "[1]", "[2]", "[3]", "[4]"]:
        lines += [f"tap TreasureBoxUI/Slot_Content_Stage/TreasureBoxStageSlotUI{box}/Button_Use", "wait 0.5",
                  "tap ToastGetItemPopupUI/Button_Close", "wait 0.5"]
    return lines + ["tap TreasureBoxUI/Button_Close", "wait 0.5", "tap MenuUI/Close_Button", "wait 0.5"]


VISIT = claim() + unpack() + draw() + wear() + grow() + collect() + rise()
VISIT_SECONDS = 165
BOSS = ["try tap StageInfoUI/Button_Boss_Challenge"]  # the fight goes on as long as the hero wins


def script():
    lines, now = list(START), 0
    for minute, following in zip(VISITS, VISITS[1:] + [None]):
        lines += [f"wait {max(0, minute * 60 - now)}"]
        if minute in MINUTES:
            lines += [f"text {place}" for place in SHOWN]
        lines += [line if line.startswith("wait") else f"try {line}" for line in VISIT]  # nothing is open during a fight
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
