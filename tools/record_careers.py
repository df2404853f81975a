#!/usr/bin/env python3
"""Writes assets/services/careers.json: how the inhabitants of the stand-in fight at each stage of their way.

    tools/record_careers.py GAME SAVES ...     folders that `--save` filled, copied from time to time while somebody played

tools/measure_balance.py --saves makes such folders. Each is started once more, so that the game publishes how its
player fights; that is what is recorded.
"""

import json
import pathlib
import shutil
import sqlite3
import subprocess
import sys
import tempfile

from played_game import read_save

ROOT = pathlib.Path(__file__).resolve().parent.parent
# Where a year of play leads, for those who are further than the records: reckoned from the tables.
PLANNED = {"Stage": 9800, "Level": 107000, "ClassLevel": 39, "Tower": 125, "BattlePower": 2e52, "GeneralBoss": 6e33}
LEAST_GROWTH = 1.25  # of the stage, from one record to the next
SCRIPT = "wait 4\ntap ServerSelectUI/Button_Start\nwait 10\nleave\nwait 1\nreturn\nwait 1\nquit\n"


def record(program, folder):
    saved = read_save(folder)
    content = saved["ContentPlayUseData"]
    row = {"Stage": saved["MainStagePlayUseData"]["StageLevel"], "Level": saved["PlayerTitleUseData"]["Level"],
           "ClassLevel": content["ClassChallengeLevel"], "Tower": content["InfiniteTowerLastClearFloor"],
           "GeneralBoss": content["GeneralBossRecordUseData"]["MyBestRecord"]}
    with tempfile.TemporaryDirectory() as copy:
        shutil.copytree(folder, copy, dirs_exist_ok=True)
        subprocess.run([program, "--headless", "--lang", "en", "--save", copy, "--script", "-"], input=SCRIPT, text=True,
                       capture_output=True, check=True)
        found = sqlite3.connect(f"{copy}/services.db").execute(
            "SELECT json FROM document WHERE collection = 'PlayerBattleSnapshot@1'").fetchone()
    if found:
        snapshot = json.loads(found[0])
        row |= {key: snapshot[key] for key in ["BattlePower", "DisplayJson", "CombatJson", "SnapshotHash"]}
    return row


def main():
    program, *folders = sys.argv[1:]
    rows = []
    for row in sorted((record(program, pathlib.Path(folder)) for folder in folders), key=lambda row: row["Stage"]):
        is_later = rows and "DisplayJson" in row and row["Stage"] >= rows[-1]["Stage"] * LEAST_GROWTH
        if is_later or not rows:  # beginners publish nothing yet; the first one only begins the curves
            rows.append(row)
    (ROOT / "assets/services/careers.json").write_text(json.dumps({"Rows": rows, "Planned": PLANNED}, indent=1, ensure_ascii=False) + "\n")


main()
