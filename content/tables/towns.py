"""The things in a new town, and the towns of the neighbours. A town can begin as a copy of another one and
list only what is different. The files that are made from it list everything."""
import sys

from source import CONTENT, read, subtype, whole
from land import SHOP_FRONT, area, inside, land
from things import BED, POND

COLUMNS = ("what", "id", "x", "y", "count", "text", "facing")
SHOP = 2
WINDOW = 2302
EAST, WEST = 1, 3
CROP_CELLS = (2, 2)


def sizes(tables):
    return {int(row["buildingDefId"]): row for row in tables["Vd_buildingConfig"]}


def spread(row, buildings):
    """Makes one row for each thing of a filled rectangle."""
    thing = int(row["id"])
    width, depth = buildings[thing]["areas"] if row["what"] == "thing" else CROP_CELLS
    goes_back = row["x"] == row["to_x"] and row["y"] != row["to_y"] and (width, depth) == (1, 1)
    in_right_wall = subtype(thing) == WINDOW and int(row["x"]) == SHOP_FRONT[2]
    facing = EAST if goes_back or in_right_wall else WEST
    for x in range(int(row["x"]), whole(row["to_x"] or row["x"]) + 1, width):
        for y in range(int(row["y"]), whole(row["to_y"] or row["y"]) + 1, depth):
            yield {**row, "x": x, "y": y, "facing": facing}


def removed(row, rule):
    """Whether this rule removes the row. A rule names a thing, a cell or a rectangle, or a thing within
    these cells."""
    if row["what"] != "thing" or rule["id"] not in ("", row["id"]):
        return False
    corner = rule["x"], rule["y"], rule["to_x"] or rule["x"], rule["to_y"] or rule["y"]
    return not rule["x"] or inside(row["x"], row["y"], tuple(map(int, corner)))


def without(rows, rule):
    """Removes everything that the rule names. The plant in a removed bed goes too."""
    cleared = {(row["x"], row["y"]) for row in rows if removed(row, rule)}
    return [row for row in rows
            if not removed(row, rule) and not (row["what"] == "crop" and (row["x"], row["y"]) in cleared)]


def town(name, buildings):
    rows = []
    for row in read(CONTENT / "towns" / f"{name}.tsv"):
        if row["what"] == "like":
            rows = town(row["id"], buildings)
        elif row["what"] == "without":
            rows = without(rows, row)
        elif row["what"] == "name":
            rows = [other for other in rows if (other["what"], other["id"]) != ("name", row["id"])] + [row]
        elif row["what"] in ("thing", "crop"):
            rows += spread(row, buildings)
        else:
            rows.append(row)
    return rows


def without_bed(name, rows):
    """The server adds the rows one by one. So each crop needs an empty bed in one of the rows before it."""
    empty, faults = set(), []
    for row in rows:
        place = row.get("x"), row.get("y")
        if row["what"] == "thing" and subtype(int(row["id"])) in (BED, POND):
            empty.add(place)
        elif row["what"] == "crop" and place in empty:
            empty.remove(place)
        elif row["what"] == "crop":
            faults.append(f"towns/{name}.tsv: no empty bed under the crop at ({place[0]}, {place[1]})")
    return faults


def misplaced(name, rows, buildings):
    """Finds things that overlap or stand on the wrong ground. Decorations of the shop may share a cell if
    their layers differ."""
    taken = {}
    for row in rows:
        if row["what"] not in ("thing", "tree"):
            continue
        building = buildings[int(row["id"])]
        width, depth = building["areas"]
        for x in range(int(row["x"]), int(row["x"]) + width):
            for y in range(int(row["y"]), int(row["y"]) + depth):
                where = f"towns/{name}.tsv: {row['id']} at ({row['x']}, {row['y']})"
                layer = building["layer"] if building["position"] == SHOP else 0
                other = taken.setdefault((x, y, layer), row)
                if other is not row:
                    yield f"{where} overlaps {other['id']} at ({other['x']}, {other['y']})"
                block = next((block for block in land if inside(x, y, area(block))), None)
                if block is None or int(block["type"]) != building["position"]:
                    yield f"{where} doesn't stand on ground of type {building['position']}"


def what_all_have(constants):
    """The land and the things that every player has at the beginning, if the town doesn't say otherwise."""
    owned = (entry.split(":") for entry in f"{constants['initItems']};{constants['initMoneys']}".split(";"))
    return ([{"what": "block", "id": block} for block in constants["initGroundBlockIdss"].split(";")]
            + [{"what": "item", "id": entity[-8:], "count": count} for entity, count in owned])


def all_towns(tables):
    buildings = sizes(tables)
    everywhere = what_all_have(tables["Vd_gameConfig"][0])
    towns, players, faults = {}, {}, []
    for path in sorted(CONTENT.glob("towns/*.tsv")):
        rows = town(path.stem, buildings)
        own = {(row["what"], row["id"]) for row in rows}
        rows += [row for row in everywhere if (row["what"], row["id"]) not in own]
        faults += [*misplaced(path.stem, rows, buildings), *without_bed(path.stem, rows)]
        for player in (row["id"] for row in rows if row["what"] == "player"):
            if players.setdefault(player, path.stem) != path.stem:
                faults.append(f"towns/{path.stem}.tsv: player {player} lives in {players[player]} already")
        towns[path.stem] = [{column: row.get(column) for column in COLUMNS} for row in rows]
    if faults:
        sys.exit("\n".join(dict.fromkeys(faults)))
    return towns
