"""The tables of the ground: blocks of land, the plants on them while they are locked, and the forest
around the town."""
from math import floor

from source import CONTENT, read, whole

TILES = {  # for each picture of the ground: its layer, and the side of a tile in cells
    "grass": (1, 4), "lake": (2, 14), "cobbles": (3, 2), "rails": (3, 2), "planks": (3, 2),
}
SPRINKLED = {  # for each picture on the grass: its distances along x and y, chosen so that no pattern is visible
    "meadow_tufts": (7, 5), "meadow_clover": (8, 11), "meadow_daisies": (13, 9), "meadow_buttercups": (10, 17),
    "meadow_pinks": (17, 11), "meadow_pebbles": (19, 13),
}
ON_GRASS, ON_ROADS, FOREST = 2, 3, 4  # layers
EVERYWHERE = (-60, -60, 159, 159)
NEVER_OPENS = 999
ROADS_BEYOND = [(56, -40, 59, 31), (90, 58, 159, 59), (88, 60, 89, 73)]  # out of sight, and round a corner
TALL = ("oak", "oak_round", "oak_tall", "pine", "blossom", "blossom_heart", "birch")
NO_TALL = 3  # so many cells in front of a thing have no tall trees, which would hide it
GROVE = 5  # so many cells have the same kind of plants
TUNNELS = [("tunnel_east", 64, 86), ("tunnel_west", 24, 86)]
OVER_TRAINS = 250
SQUARES = [("square_mosaic", 61, 79), ("square_green", 56, 79), ("platform_garden", 44, 90)]  # on large paved places
TUNNEL_AREA = (18, 86, 74, 89)
SHOP_FRONT = (42, 60, 55, 72)
MIRRORED = 3

# What the camera shows on a wide screen when it is as far away as possible: first in world units, then in
# cells.
VIEW = (66, 30)
CELL_WIDTH, CELL_HEIGHT = 1.28, 0.64
SEEN_CELLS = (-40, -40, 160, 160)
STEP = 2  # cells between two plants
GARDEN = ("garden_tulips", "garden_daisies", "garden_lavender", "garden_marigolds", "garden_roses")

land = read(CONTENT / "things" / "land.tsv")
constants = {row["constant"]: row["value"] for row in read(CONTENT / "things" / "constants.tsv")}
growth = read(CONTENT / "things" / "wild.tsv")
in_the_way = [(int(row["anchorX"]), int(row["anchorY"]), int(row["anchorX"]) + 1, int(row["anchorY"]) + 1)
              for row in read(CONTENT / "tables" / "Vd_ground_resourceConfig.tsv")]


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


def tile_row(picture, rectangle, layer, step):
    left, low, right, high = rectangle
    return {"startingX": left, "startingY": low, "endingX": right, "endingY": high, "resource": picture, "carvel": 1,
            "layer": layer, "sizes": list(step), "direction": 1}


def roads():
    return [area(block) for block in land if block["ground"] in ("cobbles", "rails")] + ROADS_BEYOND


def tiles():
    rows = [tile_row(picture, (*(start + number for start in SEEN_CELLS[:2]), *SEEN_CELLS[2:]), ON_GRASS, step)
            for number, (picture, step) in enumerate(SPRINKLED.items())]
    rectangles = [("grass", EVERYWHERE)] + [("cobbles", road) for road in ROADS_BEYOND]
    for block in land:
        if block["ground"]:
            rectangles.append((block["ground"], area(block)))
    for picture, rectangle in rectangles:
        layer, side = TILES[picture]
        rows.append(tile_row(picture, rectangle, layer, (side, side)))
    rows += [*roadsides(), *(tile_row(picture, (x, y, x, y), FOREST, (1, 1)) for picture, x, y in SQUARES), *forest()]
    return [{"indexId": number, **row} for number, row in enumerate(rows, 1)]


def roadsides():
    """The rough edges between roads and grass, two cells long. They lie on odd cells, because the tiles of
    roads lie on even ones."""
    paved = [area(block) for block in land if block["ground"]] + ROADS_BEYOND
    is_grass = lambda x, y: not any(inside(x, y, rectangle) for rectangle in paved)
    for left, low, right, high in roads():
        for x in range(left, right + 1, 2):
            for name, beyond, y in (("low", low - 1, low), ("high", high + 1, high + 1)):
                if is_grass(x, beyond):
                    yield tile_row(f"roadside_{name}_y", (x, y + 1, x, y + 1), ON_ROADS, (2, 2))
        for y in range(low, high + 1, 2):
            for name, beyond, x in (("low", left - 1, left), ("high", right + 1, right + 1)):
                if is_grass(beyond, y):
                    yield tile_row(f"roadside_{name}_x", (x + 1, y, x + 1, y), ON_ROADS, (2, 2))


def scattered(x, y):
    """A number from 0 to 1 that looks random and is the same in every build."""
    mixed = (x * 73856093 ^ y * 19349663) & 0xFFFFFF
    return (mixed * 2654435761 % 2**32) / 2**32


def seen(x, y):
    low, high = (tuple(map(int, constants[corner].split(";"))) for corner in ("screenLeftLowers", "screenRightUppers"))
    return (low[0] - VIEW[0] <= (x - y) * CELL_WIDTH <= high[0] + VIEW[0]
            and low[1] - VIEW[1] <= (x + y) * CELL_HEIGHT <= high[1] + VIEW[1])


def grown(grove, chance):
    """Chooses one of the grove's plants, or none. `chance` is from 0 to 1, and each plant has a share of
    it."""
    rows = [row for row in growth if row["grove"] == grove]
    place = chance * sum(int(row["share"]) for row in rows)
    for row in rows:
        place -= int(row["share"])
        if place < 0:
            return row["picture"]
    return ""


def hides(picture, x, y, rectangles):
    """Wild plants are drawn behind everything in the town. So a tall plant must not stand in front of a
    thing of the town."""
    return picture in TALL and any(inside(x + k, y + k, rectangle, margin=1) for rectangle in rectangles
                                   for k in (0, NO_TALL))


def plants(rectangle, groves, is_there=lambda x, y: True):
    """Places at most one plant in each field of a grid, at a slightly different place each time. The kind
    of grove changes every few cells."""
    left, low, right, high = rectangle
    for across in range(left, right + 1, STEP):
        for along in range(low, high + 1, STEP):
            chance = scattered(across, along)
            x, y = across + floor(chance * STEP), along + floor(chance * 10 % 1 * STEP)
            grove = groves[floor(scattered(x // GROVE, y // GROVE + 1000) * len(groves))]
            picture = grown(grove, chance * 100 % 1)
            is_free = not any(inside(x, y, thing, margin=1) for thing in in_the_way)
            if picture and x <= right and y <= high and is_free and is_there(x, y) and not hides(picture, x, y,
                                                                                                 in_the_way):
                yield picture, x, y


def forest():
    """The forest round the town. It gets thicker further away. It never changes, so it is drawn with the
    ground. The nearest trees come last."""
    town = [area(block) for block in land] + [TUNNEL_AREA, SHOP_FRONT, *ROADS_BEYOND]
    is_near = lambda x, y, margin: any(inside(x, y, rectangle, margin) for rectangle in town)
    rows = []
    for picture, x, y in (*plants(SEEN_CELLS, ("leafy", "pines", "glade"), lambda x, y: is_near(x, y, 7)),
                          *plants(SEEN_CELLS, ("deep", "deep", "pines"), lambda x, y: not is_near(x, y, 7))):
        if seen(x, y) and not is_near(x, y, 1) and not hides(picture, x, y, town):
            rows.append(tile_row(picture, (x, y, x, y), FOREST, (1, 1)))
    return sorted(rows, key=lambda row: -(row["startingX"] + row["startingY"]))


def shop_garden(left, low, right, high):
    """Rows of flowers in the place where the shop can still grow."""
    for x in range(left, right + 1):
        for y in range(low, high + 1):
            yield GARDEN[(x - y) // 3 % len(GARDEN)], x, y


def hedge():
    left, low, right, high = SHOP_FRONT
    yield from (("box_tree", x, low) for x in range(left, right + 1))
    yield from (("box_tree", left, y) for y in range(low + 1, high + 1))


def in_the_water(lake):
    """Returns a function that tells whether a cell is in the lake, and not on its curved shore."""
    left, low, right, high = lake

    def is_there(x, y):
        across, along = min(x - left, right - x), min(y - low, high - y)
        return min(across, along) >= 2 and across + along >= 6

    return is_there


def wild_pieces():
    pieces = []
    for block in land:
        rectangle = area(block)
        if block["wild"] == "garden":
            grows = shop_garden(*rectangle)
        elif block["wild"]:
            is_there = in_the_water(rectangle) if block["ground"] == "lake" else lambda x, y: True
            grows = plants(rectangle, block["wild"].split(";"), is_there)
        else:
            continue
        back = rectangle[2] - NO_TALL, rectangle[3] - NO_TALL
        pieces += [(int(block["block"]), picture, x, y, 0) for picture, x, y in grows
                   if picture not in TALL or (x <= back[0] and y <= back[1])]
    pieces += [(NEVER_OPENS, picture, x, y, 0) for picture, x, y in hedge()]
    pieces += [(NEVER_OPENS, picture, x, y, OVER_TRAINS) for picture, x, y in TUNNELS]
    return [{"indexId": number, "blockId": block, "anchorX": x, "anchorY": y, "direction": 1,
             "resource": picture, "layer": layer}
            for number, (block, picture, x, y, layer) in enumerate(pieces, 1)]


def shores():
    """Reeds every few cells, where the open lake meets land that is still locked."""
    rows, apart = [], 3
    for shore in read(CONTENT / "things" / "shores.tsv"):
        left, low, right, high = area(shore)
        for x in range(left, right + 1, apart):
            for y in range(low, high + 1, apart):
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
