"""Reads and writes the files of assets/tables/ for scripts that make rows from curves, and keeps what was tuned by hand."""

import json
import pathlib

TOOLS = pathlib.Path(__file__).resolve().parent
TABLES = TOOLS.parent / "assets" / "tables"
MADE = TOOLS / "made_rows.json"
LONG_LIST = 12  # a new list of so many rows gets a file of its own
WORTH = {"Diamond": 100, "Enchant_Stone": 1500, "Gacha_Skill_Ticket": 2.5, "Soul_Stone": 4000, "Partner_Feed": 2000,
         "Gacha_Equipment_Ticket": 4, "Dragon_Feed": 1000, "Dungeon_Key": 0.4}  # each as much as 100 diamonds
YEARS = range(2026, 2032)  # of all calendars: events, letters, monthly dungeons, happy hours


def short(number):
    """Four digits are enough for any cell, and whole numbers need no point."""
    number = float(f"{number:.4g}")
    return int(number) if number == int(number) else number


def cell(value):
    """A value as it stands in a tab-separated file; two values that look the same there are the same."""
    if isinstance(value, bool):
        return str(value).lower()
    if isinstance(value, list):
        return ", ".join(cell(part) for part in value)
    return str(int(value) if isinstance(value, float) and value == int(value) else value)


def pack(key, **amounts):
    return [dict(Pack_Key=key, Item_Key=f"Item_{name}", Sort_Index=index + 1, Item_Amount=amount)
            for index, (name, amount) in enumerate(amounts.items())]


def icon(kind):
    """Bonuses to attack from one source look like attack itself."""
    source = kind.startswith("Attack") and kind.endswith("PerStat") and "Speed" not in kind
    return "Ability_" + ("AttackStat" if source else "MoveSpeedStat" if kind == "MoveSpeedPerStat" else kind)


LINES = {(1, 3): "OneToThree", (3, 3): "ThreeToThree", (3, 1): "ThreeToOne"}


def tree(prefix, rows):
    """Each thing of a tree, row by row: key, name, row, column, its lines from above, and the keys that open it."""
    above = []
    for row, names in enumerate(rows, 1):
        keys = [f"{prefix}_{row}_{column}" for column in range(1, len(names.split()) + 1)]
        for column, (key, name) in enumerate(zip(keys, names.split()), 1):
            yield (key, name, row, column, LINES.get((len(above), len(keys)), "None"),
                   [above[column - 1]] if len(above) == len(keys) else above)
        above = keys


def merge(rows, made, new):
    """Brings rows up to what the curves give now, except where somebody changed what they gave last."""
    kept = 0
    for key, row in new.items():
        if key in rows:
            for column, value in row.items():
                if cell(rows[key].get(column, "")) == cell(made.get(key, {}).get(column, "")):
                    rows[key][column] = value
                elif cell(rows[key].get(column, "")) != cell(value):
                    kept += 1
        elif key not in made:
            rows[key] = dict(row)
    for key in made.keys() - new.keys():
        if key in rows and all(cell(rows[key].get(column, "")) == cell(value) for column, value in made[key].items()):
            del rows[key]
    return kept


class Table:
    """The files of one table: NAME.json and a NAME.MEMBER.tsv for each long list. Leaving the `with` block writes them."""

    made = json.loads(MADE.read_text()) if MADE.exists() else {}

    def __init__(self, name):
        self.name = name
        self.path = TABLES / f"{name}.json"
        self.members = json.loads(self.path.read_text()) if self.path.exists() else {}
        self.lists = {}  # the members that have a file of their own
        for path in sorted(TABLES.glob(f"{name}.*.tsv")):
            header, *lines = [line.split("\t") for line in path.read_text().splitlines() if line]
            self.lists[path.suffixes[0][1:]] = path, header, [dict(zip(header, line)) for line in lines]

    def __enter__(self):
        return self

    def __exit__(self, fault, *_):
        if fault:
            return
        if self.members:
            self.path.write_text(table_text(self.members))
        for path, header, rows in self.lists.values():
            header += [column for column in dict.fromkeys(sum(map(list, rows), [])) if column not in header]
            lines = [header] + [[cell(row.get(column, "")) for column in header] for row in rows]
            path.write_text("".join("\t".join(line) + "\n" for line in lines))

    def put(self, name, rows, known_by=None):
        """Merges rows into a dictionary, or into a list whose rows are known by the texts of some columns."""
        def key_of(row):
            return "/".join(cell(row[column]) for column in known_by)

        new = {key_of(row): row for row in rows} if known_by else rows
        made = self.made.get(f"{self.name}.{name}", {})
        self.made[f"{self.name}.{name}"] = new
        if name not in self.lists and name not in self.members and len(new) >= LONG_LIST:
            self.lists[name] = TABLES / f"{self.name}.{name}.tsv", [] if known_by else ["Key"], []
        if name in self.lists:
            path, header, old = self.lists[name]
            old = {key_of(row) if known_by else row.pop("Key"): row for row in old}
        else:
            old = self.members.setdefault(name, [] if known_by else {})
            old = {key_of(row): row for row in old} if known_by else old
        kept = merge(old, made, new)
        if kept:
            print(f"{self.name}.{name}: cells that stay as they were tuned by hand: {kept}")
        if name in self.lists:
            self.lists[name] = path, header, [row if known_by else {"Key": key, **row} for key, row in old.items()]
        elif known_by:
            self.members[name] = list(old.values())

    def put_setting(self, name, row):
        rows = {"": self.members.setdefault(name, {})}
        merge(rows, {"": self.made.get(f"{self.name}.{name}", {})}, {"": row})
        self.made[f"{self.name}.{name}"] = row


def table_text(members):
    def line(value):
        return json.dumps(value, ensure_ascii=False)

    def member(value):
        rows = list(value.values()) if isinstance(value, dict) else value if isinstance(value, list) else []
        if not rows or not all(isinstance(row, dict) for row in rows):
            return line(value)
        if isinstance(value, list):
            return "[\n" + ",\n".join("    " + line(row) for row in value) + "\n  ]"
        return "{\n" + ",\n".join(f"    {line(key)}: {line(row)}" for key, row in value.items()) + "\n  }"

    return "{\n" + ",\n".join(f"  {line(name)}: {member(value)}" for name, value in members.items()) + "\n}\n"


def remember_made_rows():
    MADE.write_text(table_text(Table.made))


def stat(key, kind, start, per_level=0):
    """A row of StatSTO.InfoList, to which other tables point by its key."""
    return dict(Stat_Info_Key=key, Stat_Type=kind, Start_Value=short(start), Upgrade_Per=short(per_level))
