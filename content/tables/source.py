"""Reads the tables that people write, and writes those that the game reads."""
import csv
import re
from pathlib import Path

CONTENT = Path(__file__).resolve().parent.parent

GEMS, COINS, EXPERIENCE, GUILD_MEDALS, COLLECTION_COINS = 10000001, 11000001, 14000001, 18000001, 18000002
CURRENCIES = {"gems": GEMS, "coins": COINS, "experience": EXPERIENCE}

# For each kind of thing, the part of the game that counts it. All other things are items in a depot.
MODULES = {10: 10, 11: 11, 12: 12, 13: 13, 14: 14, 15: 15, 16: 16, 18: 18, 50: 50}
ITEMS = 1
GAIN, COST = 72, 74

SECONDS = {"s": 1, "min": 60, "h": 3600, "d": 86400}


def read(path):
    """The rows of a file, each as a dictionary of texts. Cells may have quotes around them, as spreadsheet
    programs write them, and the file may begin with a mark of its encoding."""
    with open(path, encoding="utf-8-sig", newline="") as file:
        rows = [row for row in csv.reader(file, delimiter="\t") if any(row)]
    columns = rows[0]
    for number, row in enumerate(rows, 1):
        if len(row) > len(columns):
            raise SystemExit(f"{path}:{number}: more cells than columns")
    return [dict(zip(columns, row + [""] * (len(columns) - len(row)))) for row in rows[1:]]


def things(name):
    """The rows of a table in content/things, by id."""
    return {int(row["id"]): row for row in read(CONTENT / "things" / f"{name}.tsv")}


def seconds(text):
    """The seconds of a text such as "20 s" or "2.5 h". 0 for an empty cell."""
    if not text:
        return 0
    count, unit = text.split()
    return round(float(count) * SECONDS[unit])


def whole(text):
    return int(text or 0)


def amounts(text):
    """The pairs of id and count in "coins:50;41030001:2"."""
    pairs = (entry.split(":") for entry in text.split(";") if entry)
    return [(CURRENCIES.get(thing) or int(thing), int(count)) for thing, count in pairs]


def kind(thing):
    return thing // 1_000_000


def subtype(thing):
    return thing // 10_000


def entity(behaviour, thing):
    return f"{behaviour}{MODULES.get(kind(thing), ITEMS):02}{thing}"


def gains(pairs):
    return [(entity(GAIN, thing), count) for thing, count in pairs]


def costs(pairs):
    return [(entity(COST, thing), count) for thing, count in pairs]


def slots(pairs, thing_column, count_column, first=1):
    """Spreads pairs over numbered columns. The names of the columns have a {} for the number."""
    columns = {}
    for number, (thing, count) in enumerate(pairs, first):
        columns[thing_column.format(number)] = thing
        columns[count_column.format(number)] = count
    return columns


def expand(text):
    """Replaces texts such as "gain coins" and "cost 41030001" by their entity ids."""
    def replace(match):
        behaviour = GAIN if match[1] == "gain" else COST
        return entity(behaviour, CURRENCIES.get(match[2]) or int(match[2]))
    return re.sub(r"\b(gain|cost) (gems|coins|experience|\d{8})\b", replace, text)


def cell(value):
    if value is None:
        return ""
    if isinstance(value, bool):
        return "true" if value else "false"
    if isinstance(value, tuple):
        return ":".join(map(cell, value))
    if isinstance(value, list):
        return ";".join(map(cell, value))
    return str(value)


def write(path, rows):
    """Writes a table if it has changed."""
    columns = list(dict.fromkeys(column for row in rows for column in row))
    lines = [columns] + [[cell(row.get(column)) for column in columns] for row in rows]
    text = "".join("\t".join(line) + "\n" for line in lines)
    if path.exists() and path.read_text(encoding="utf-8") == text:
        return
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(text, encoding="utf-8")
