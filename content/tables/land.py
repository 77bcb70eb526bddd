"""Tables of the ground: blocks of land, what grows on them while they are locked, the forest around."""
from math import floor

from source import CONTENT, read, whole

TILES = {  # the ground's pictures: layer, side of a tile in cells
    "grass": (1, 4), "lake": (2, 2), "cobbles": (3, 2), "rails": (3, 2), "planks": (3, 2),
}
EVERYWHERE = (-60, -60, 159, 159)
NEVER_OPENS = 999
LOT = 14
TALL, NO_TALL_FROM = ("oak", "pine", "blossom"), 10  # at the back of a lot, trees would hide what stands behind
TUNNELS = [("tunnel_east", 64, 86), ("tunnel_west", 24, 86)]
OVER_TRAINS = 250
TUNNEL_AREA = (18, 86, 74, 89)
SHOP_FRONT = (42, 60, 55, 72)
MIRRORED = 3

# The forest fills what the camera can show, in world units, and keeps a cell away from the town.
SEEN = (-90, 36, 80, 120)
CELL_WIDTH, CELL_HEIGHT = 1.28, 0.64
FOREST_STEP = 3
FOREST_MIX = ["oak", "pine", "oak", "bush", "pine", "blossom", "flowers", "pine", "oak", "stump", "pine", "bush"]

land = read(CONTENT / "things" / "land.tsv")


def area(block):
    return tuple(int(block[side]) for side in ("x1", "y1", "x2", "y2"))


def inside(x, y, rectangle, margin=0):
    left, low, right, high = rectangle
    return left - margin <= x <= right + margin and low - margin <= y <= high + margin


def areas():
    return [{"areaId": int(block["block"]), "startingX": int(block["x1"]), "startingY": int(block["y1"]),
             "endingX": int(block["x2"]), "endingY": int(block["y2"])} for block in land]


def blocks():
    return [{"blockId": int(block["block"]), "areaIds": int(block["block"]), "preBlocks": block["after"],
             "unlockLv": whole(block["level"]), "blockType": int(block["type"])}
            for block in land]


def banks(left, low, right, high):
    """The edges of a lake, over its open water: the four sides, then the corners."""
    sides = {"low_x": (left, low, left + 1, high), "high_x": (right - 1, low, right, high),
             "low_y": (left, low, right, low + 1), "high_y": (left, high - 1, right, high)}
    corners = {f"{x}_{y}": (sides[x][0], sides[y][1], sides[x][2], sides[y][3])
               for x in ("low_x", "high_x") for y in ("low_y", "high_y")}
    return [(f"lake_{name}", rectangle) for name, rectangle in {**sides, **corners}.items()]


def tiles():
    rectangles = [("grass", EVERYWHERE)]
    for block in land:
        if block["ground"]:
            rectangles.append((block["ground"], area(block)))
        if block["ground"] == "lake":
            rectangles += banks(*area(block))
    rows = []
    for number, (picture, (left, low, right, high)) in enumerate(rectangles, 1):
        layer, side = TILES[picture.split("_")[0]]
        rows.append({"indexId": number, "startingX": left, "startingY": low, "endingX": right,
                     "endingY": high, "resource": picture, "carvel": 1, "layer": layer,
                     "sizes": [side, side], "direction": 1})
    return rows


def scattered(x, y):
    """A number from 0 to 1 that looks random and is the same in every build."""
    mixed = (x * 73856093 ^ y * 19349663) & 0xFFFFFF
    return (mixed * 2654435761 % 2**32) / 2**32


def seen(x, y):
    left, low, right, high = SEEN
    return left <= (x - y) * CELL_WIDTH <= right and low <= (x + y) * CELL_HEIGHT <= high


def forest():
    """One piece in each field of a loose grid, moved a little, where no town is."""
    town = [area(block) for block in land] + [TUNNEL_AREA, SHOP_FRONT]
    for left in range(-20, 140, FOREST_STEP):
        for low in range(-20, 140, FOREST_STEP):
            chance = scattered(left, low)
            x, y = left + floor(chance * FOREST_STEP), low + floor(chance * 10 % 1 * FOREST_STEP)
            if seen(x, y) and not any(inside(x, y, rectangle, margin=1) for rectangle in town):
                yield FOREST_MIX[floor(chance * 100 % 1 * len(FOREST_MIX))], x, y


def turned(lot, x, y):
    """The same plants in another arrangement for each lot."""
    last = LOT - 1
    if lot % 2:
        x, y = y, x
    return (last - x if lot // 2 % 2 else x), (last - y if lot // 4 % 2 else y)


def wild_pieces():
    pieces = []
    growth = read(CONTENT / "things" / "wild.tsv")
    for block in land:
        left, low, right, high = area(block)
        for piece in growth:
            x, y = turned(int(block["block"]), int(piece["x"]), int(piece["y"]))
            if piece["picture"] in TALL and max(x, y) > NO_TALL_FROM:
                continue
            x, y = left + x, low + y
            if piece["kind"] == block["wild"] and x <= right and y <= high:
                pieces.append((int(block["block"]), piece["picture"], x, y, 0))
    pieces += [(NEVER_OPENS, picture, x, y, 0) for picture, x, y in forest()]
    pieces += [(NEVER_OPENS, picture, x, y, OVER_TRAINS) for picture, x, y in TUNNELS]
    return [{"indexId": number, "blockId": block, "anchorX": x, "anchorY": y, "direction": 1,
             "resource": picture, "layer": layer}
            for number, (block, picture, x, y, layer) in enumerate(pieces, 1)]


def shores():
    """Where the opened lake meets land that is still locked."""
    rows = []
    for shore in read(CONTENT / "things" / "shores.tsv"):
        left, low, right, high = area(shore)
        for x in range(left, right + 1):
            for y in range(low, high + 1):
                rows.append({"indexId": len(rows) + 1, "blockId": int(shore["block"]),
                             "triggerBlockId": int(shore["until"]), "anchorX": x, "anchorY": y,
                             "direction": MIRRORED if shore["mirrored"] else 1,
                             "resource": "shore", "layer": 0})
    return rows


TABLES = {
    "Vd_ground_areaConfig": areas,
    "Vd_ground_blockConfig": blocks,
    "Vd_bgConfig": tiles,
    "Vd_bg_resourceConfig": wild_pieces,
    "Vd_bg_sideConfig": shores,
}
