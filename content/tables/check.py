"""Finds mistakes that would otherwise only show in the running game: unknown ids, missing texts, lost
placeholders."""
import re
import sys
from collections import Counter
from datetime import datetime, timezone
from fnmatch import fnmatch

import worth
from events import TIMES
from goals import ACHIEVEMENT, FAIR, GUILD, TRAVEL, mission_type
from production import bouquets, goods
from shops import is_tool
from source import CONTENT, GAIN, ITEMS, MODULES, amounts, cell, entity, kind, read, subtype, things, whole
from things import WRAPPERS, collected, depots, levels, wrapping

NOTHING = ("", "-1")
FAIR_EVENT = "3"  # the type in events.tsv
NEW_FLOWERS = 4  # as many as the window for the new flowers of a level shows
REWARDS = {TRAVEL: 5, FAIR: 2, GUILD: 3, ACHIEVEMENT: 2}  # as many as the windows for missions show


def names_in(value):
    """The ids in a cell. The id is the first field of each entry."""
    return [entry.split(":")[0] for entry in cell(value).split(";")]


def is_entity(name):
    match = re.fullmatch(r"7[1-4](\d\d)(\d{8})", name)
    if not match:
        return False
    module, thing = int(match[1]), int(match[2])
    return thing in levels and module == MODULES.get(kind(thing), ITEMS)


class References:
    """Tells whether an id exists, for each kind of id in references.tsv."""

    def __init__(self, tables, texts):
        self.keys = {name: {cell(next(iter(row.values()))) for row in rows} for name, rows in tables.items()}
        self.known = {"thing": lambda name: name.isdigit() and int(name) in levels, "entity": is_entity,
                      "text": texts.__contains__}

    def exists(self, name, kind_of_id):
        if " or " in kind_of_id:
            return any(self.exists(name, each) for each in kind_of_id.split(" or "))
        if kind_of_id in self.known:
            return self.known[kind_of_id](name)
        return any(name in keys for table, keys in self.keys.items() if fnmatch(table, kind_of_id))


def dangling(tables, texts):
    references = References(tables, texts)
    rules = [tuple(rule.values()) for rule in read(CONTENT / "tables" / "references.tsv")]
    for table, rows in tables.items():
        columns = {column for row in rows for column in row}
        for pattern, column_pattern, names in rules:
            if not fnmatch(table, pattern):
                continue
            for column in filter(lambda name: fnmatch(name, column_pattern), columns):
                for row in rows:
                    for name in names_in(row.get(column)):
                        if name not in NOTHING and not references.exists(name, names):
                            yield f"{table}, {next(iter(row.values()))}, {column}: there is no {names} {name}"


def bad_texts(languages):
    first, *others = languages
    yield from (f"texts: there is no {name} in {first}" for name in sorted(languages[first].missing))
    for other in others:
        for name in sorted(languages[first].keys() ^ languages[other].keys()):
            yield f"texts: {name} is only in {first if name in languages[first] else other}"
        for name in languages[first].keys() & languages[other].keys():
            places = [sorted(re.findall(r"{\d}", languages[language][name])) for language in (first, other)]
            if places[0] != places[1]:
                yield f"texts: {name} has other placeholders in {other}"


def misworded(languages):
    """Texts that call a thing by another word than texts/glossary.tsv does."""
    for thing in read(CONTENT / "texts" / "glossary.tsv"):
        for language, texts in languages.items():
            for word in filter(None, thing.get(f"not {language}", "").split(";")):
                # English words also stand inside others ("ad" in "bread"), Chinese has no spaces.
                pattern = re.compile(rf"\b{word}s?\b" if word.isascii() else word, re.IGNORECASE)
                for name, text in texts.items():
                    if pattern.search(text):
                        yield f"texts: {name} in {language} says \"{word}\", not \"{thing[language]}\""


def misnamed(texts):
    """The names in content/things are only there for people who read the tables. They must be the same as
    in the texts."""
    for path in sorted(CONTENT.glob("things/*.tsv")):
        for row in read(path):
            for column, prefix in (("name", "n_"), ("title", "t_")):
                name = row.get(column)
                if name and "id" in row and texts.get(prefix + row["id"]) != name:
                    yield f"{path.name}: {row['id']} is called {texts.get(prefix + row['id'])}, not {name}"


def misnamed_land(texts):
    """Players read the names of the land that they can open."""
    for land in read(CONTENT / "things" / "land.tsv"):
        name = texts.get(f"land_{land['block']}")
        if not land["open"] and name != land["name"]:
            yield f"land.tsv: {land['block']} is called {name}, not {land['name']}"


def unpriced_land(tables):
    """Land without a price would open by itself."""
    free = len(tables["Vd_gameConfig"][0]["initGroundBlockIdss"].split(";"))
    priced = {int(row["indexId"]) for row in tables["Vd_ground_block_costConfig"]}
    for number in range(free + 1, len(tables["Vd_ground_blockConfig"]) + 1):
        if number not in priced:
            yield f"Vd_ground_block_costConfig: no price for the {number}th block"


def free_money():
    """Neighbours must ask for more than customers pay, with wrapping and tip. Otherwise players could buy and
    sell the same things to get coins. Shops never ask for less than neighbours."""
    gains = {thing: int(row["adds"]) - int(row["price"]) / WRAPPERS for thing, row in wrapping.items()}
    # One wrapping, and any gifts.
    added = (max(gain for thing, gain in gains.items() if subtype(thing) == 5001)
             + sum(gain for thing, gain in gains.items() if subtype(thing) == 5002 and gain > 0))
    for thing in levels:
        if not worth.value(thing) or is_tool(thing):
            continue
        if worth.market_prices(thing)[1] <= max(worth.value(thing), 1.1 * worth.stand_price(thing) + added):
            yield (f"{thing} is worth too little: players could buy it from neighbours and sell it for more. Things "
                   "that take longer are worth more")


def without_seeds(tables):
    """Each new level brings seeds of its flowers. But players begin with level 1, so they must own these."""
    owned = names_in(tables["Vd_gameConfig"][0]["initItems"])
    for thing, flower in worth.flowers.items():
        if whole(flower["level"]) <= 1 and thing not in collected and entity(GAIN, thing) not in owned:
            yield f"flowers.tsv: {thing} opens at the start, but initItems in constants.tsv gives no seed of it"


def crowded():
    """Cells with more things than a window shows, and levels with more flowers."""
    trains = things("trains")
    for name, rows, column, room in (
            ("letters", things("letters"), "asks", 4), ("cafe_orders", things("cafe_orders"), "pays", 3),
            ("recipes", goods, "needs", 2), ("recipes", bouquets, "needs", 3),
            ("collected", collected, "needs", 1), ("collected", collected, "gives", 3),
            ("depots", {row["step"]: row for row in depots}, "needs", 3), ("ruins", things("ruins"), "needs", 3),
            *(("missions", {mission: row}, "reward", REWARDS[mission_type(mission)])
              for mission, row in things("missions").items()),
            *(("trains", trains, f"brings_{wagon}", 1) for wagon in range(1, 6))):
        for thing, row in rows.items():
            if len(amounts(row[column])) > room:
                yield f"{name}.tsv, {thing}, {column}: there is only room for {room}"
    for level, count in Counter(whole(flower["level"]) for flower in worth.flowers.values()).items():
        if level > 1 and count > NEW_FLOWERS:
            yield f"flowers.tsv: level {level} has {count} flowers, but its window shows only {NEW_FLOWERS}"


def hidden_fairs(tables):
    """Only one fair is open at a time. The next one in the table waits until it ends. A longer one may replace later
    times of a fair that comes again, but not its first time."""
    before = None
    for fair in (row for row in tables["Vd_game_eventConfig"] if row["type"] == FAIR_EVENT):
        if "ending" not in fair:
            yield f"events.tsv: fair {fair['indexId']} would never open, because it has no day in \"begins\""
        elif not before or fair["ending"] > before["ending"]:
            before = fair
        elif fair["indexId"] % TIMES == 1:
            begins, ends = (datetime.fromtimestamp(at, timezone.utc).date()
                            for at in (fair["starting"], before["ending"]))
            yield f"events.tsv: the fair of {begins} would never open, because another one is open until {ends}"


def check(tables, languages):
    texts = next(iter(languages.values()))
    faults = [*dangling(tables, texts), *bad_texts(languages), *misworded(languages), *misnamed(texts),
              *misnamed_land(texts), *unpriced_land(tables), *free_money(),
              *without_seeds(tables), *crowded(), *hidden_fairs(tables)]
    if faults:
        sys.exit("\n".join(faults))
