#!/usr/bin/python3
"""Shows a town as the game will show it, from the sheets that make.py wrote:

    preview.py SHEETS OUT.png [--town start] [--at 57 62] [--size 1280 720] [--open] [--nobody]

SHEETS is the folder that was given to make.py. `--at` is the cell in the middle. With `--open` all land
is open, and with `--nobody` the streets are empty.
"""
import argparse
import json
import sys
from pathlib import Path

from PIL import Image, ImageOps

sys.path.insert(1, str(Path(__file__).resolve().parent.parent / "tables"))

import land
import towns
from source import read

TREES, BEDS, CARPETS, COBBLE_PATH = 26, 2101, 2304, 22010003
SHOP_ROOM, SHOP_DOOR = (49, 64, 55, 72), (69, 70)
OF_OTHER_TABLES = {28990001: (4, 4), 24010001: (3, 3), 24020001: (3, 3)}
PASSERS_BY = [("99010001", 59, 55), ("99010002", 60, 60), ("99010004", 57, 64), ("99010006", 63, 58),
              ("99010007", 52, 67), ("99010018", 58, 61), ("99010019", 57, 57), ("june", 58, 67),
              ("99010005", 70, 59), ("clara", 64, 59), ("tick", 46, 54), ("99010021", 58, 63)]


class Sheets:
    """Finds pictures by their names, each with the place of its origin."""

    def __init__(self, folder):
        self.folder, self.places, self.pages = folder, {}, {}
        for file in sorted((folder / "Atlas").glob("*.atlas")):
            sheet = json.loads(file.read_text())
            for image in sheet["images"]:  # later sheets have window pictures with some of the same names
                self.places.setdefault(image["name"], (file.parent / sheet["pages"][0]["texture"], image))

    def picture(self, name):
        texture, image = self.places[name]
        if texture not in self.pages:
            self.pages[texture] = Image.open(texture)
        x, y, width, height, left, above = image["places"][0]
        origin = image["size"][0] * image["pivot"][0] - left, image["size"][1] * (1 - image["pivot"][1]) - above
        return self.pages[texture].crop((x, y, x + width, y + height)), origin

    def shape(self, name, number):
        """Returns the name of one of the thing's pictures. A thing can have several shapes."""
        shapes = [name, *(f"{name}-{k}" for k in range(2, 9) if f"{name}-{k}" in self.places)]
        return shapes[number % len(shapes)]

    def person(self, name):
        """The pictures of a person who stands still, with the places of their middles."""
        data = json.loads((self.folder / "Skeletons" / f"{name}.skeleton").read_text())
        joints = {"": (0, 0)}
        for bone in data["bones"]:
            x, y = joints[bone["parent"]]
            joints[bone["name"]] = x + bone["x"], y + bone["y"]
        for slot in data["slots"]:
            if slot["attachment"]:
                shown = data["skins"]["default"][slot["name"]][slot["attachment"]]
                x, y = joints[slot["bone"]]
                yield shown["image"], x + shown["x"], y + shown["y"]


def corner(x, y):
    """The lowest corner of a cell, in pixels."""
    return (x - y) * 32, -(x + y) * 16


class Town:

    def __init__(self, name, everything_open):
        self.flat, self.standing = [], []
        self.sizes = {
            int(row["id"]): (int(row["width"]), int(row["depth"])) for kind in ("buildings", "decorations")
            for row in read(land.CONTENT / "things" / f"{kind}.tsv") if row["width"]
        } | OF_OTHER_TABLES
        self.lay_ground()
        self.grow_wild(everything_open)
        self.build_shop()
        self.place_things(name)
        self.add_traffic()

    def put(self, picture, x, y, size=(1, 1), flat=False, mirrored=False):
        (self.flat if flat else self.standing).append((str(picture), x, y, *size, mirrored))

    def lay_ground(self):
        tiles = {}  # in each layer, the last tile for a cell counts
        for row in land.tiles():
            across, along = row["sizes"]
            for x in range(row["startingX"], row["endingX"] + 1, across):
                for y in range(row["startingY"], row["endingY"] + 1, along):
                    tiles[row["layer"], x, y] = row["resource"]
        for (_, x, y), picture in sorted(tiles.items(), key=lambda tile: tile[0][0]):
            self.put(picture, x, y, flat=True)

    def grow_wild(self, everything_open):
        shut = {int(block["block"]) for block in land.land if not block["open"] and not everything_open}
        for piece in land.wild_pieces():
            if piece["blockId"] in shut | {land.NEVER_OPENS}:
                self.put(piece["resource"], piece["anchorX"], piece["anchorY"], (10, 4) if piece["layer"] else
                         (1, 1))

    def build_shop(self):
        left, low, right, high = SHOP_ROOM
        for x in reversed(range(left, right)):  # nearer cells must be drawn later, over the edges of those behind
            self.put("default_wall_left", x, high)
            for y in reversed(range(low, high)):
                self.put("default_floor", x, y, flat=True)
        for y in range(low, high):
            if y not in SHOP_DOOR:
                self.put("default_wall_right", right, y)
        self.put("22060005_back", right, SHOP_DOOR[0])

    def place_things(self, name):
        for row in towns.town(name, {thing: {"areas": size} for thing, size in self.sizes.items()}):
            if row["what"] not in ("thing", "tree", "crop"):
                continue
            thing = int(row["id"])
            grows = row["what"] == "crop" or thing // 1_000_000 == TREES
            self.put(f"a{thing}_2" if grows else thing, int(row["x"]), int(row["y"]),
                     self.sizes.get(thing, (1, 1)), flat=thing // 10_000 in (BEDS, CARPETS)
                     or thing == COBBLE_PATH, mirrored=row.get("facing") == towns.EAST)

    def add_traffic(self):
        self.put("truck_going", 57, 66, (2, 3))
        self.put("party_unopen", 61, 79, (4, 4))
        self.put("28140101", 50, 86, (2, 2))
        for k, wagon in enumerate(("wagon_red", "wagon_blue", "wagon_yellow", "wagon_pink")):
            for part in (wagon, wagon + "_cargo"):
                self.put(part, 52.55 + k * 1.68, 86, (2, 2))

    def add_people(self):
        for name, x, y in PASSERS_BY:
            self.put("person " + name, x, y)

    def draw(self, sheets, middle, size):
        shown = Image.new("RGBA", size)
        middle_x, middle_y = corner(*middle)
        left, above = middle_x - size[0] / 2, middle_y - 16 - size[1] / 2

        def is_near(thing):
            x, y = corner(thing[1], thing[2])
            return -400 < x - left < size[0] + 400 and -60 < y - above < size[1] + 330

        def paste(name, x, y, mirrored=False, by_middle=False):
            picture, (origin_x, origin_y) = sheets.picture(name)
            if by_middle:
                _, image = sheets.places[name]
                cut = image["places"][0][4:]
                origin_x, origin_y = image["size"][0] / 2 - cut[0], image["size"][1] / 2 - cut[1]
            if mirrored:
                picture, origin_x = ImageOps.mirror(picture), picture.width - origin_x
            corner_x, corner_y = round(x - left - origin_x), round(y - above - origin_y)
            layer = Image.new("RGBA", picture.size)
            layer.paste(picture)
            box = max(0, -corner_x), max(0, -corner_y)
            if box[0] < picture.width and box[1] < picture.height and corner_x < size[0] and corner_y < size[1]:
                shown.alpha_composite(layer, (max(0, corner_x), max(0, corner_y)), box)

        for name, cell_x, cell_y, _, _, mirrored in [
                *filter(is_near, self.flat), *in_order(filter(is_near, self.standing))
        ]:
            x, y = corner(cell_x, cell_y)
            if name.startswith("person "):
                for part, part_x, part_y in sheets.person(name.split()[1]):
                    paste(part, x + part_x, y - 16 - part_y, by_middle=True)
            else:
                paste(sheets.shape(name, int(cell_x + cell_y)), x, y, mirrored)
        return shown


def in_order(things):
    """Sorts the things from back to front. A thing is in front of another one if it is nearer to the
    player on one side and farther away on none."""

    def hides(a, b):
        nearer = a[1] + a[3] <= b[1] or a[2] + a[4] <= b[2]
        further = b[1] + b[3] <= a[1] or b[2] + b[4] <= a[2]
        return nearer and not further

    waiting = sorted(things, key=lambda thing: -(thing[1] + thing[2] + (thing[3] + thing[4]) / 2))
    while waiting:
        first = next((thing for thing in waiting if not any(hides(thing, other) for other in waiting)),
                     waiting[0])
        waiting.remove(first)
        yield first


def main():
    options = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    options.add_argument("sheets", type=Path)
    options.add_argument("out")
    options.add_argument("--town", default="start")
    options.add_argument("--at", nargs=2, type=int, default=(57, 62))
    options.add_argument("--size", nargs=2, type=int, default=(1280, 720))
    options.add_argument("--open", action="store_true")
    options.add_argument("--nobody", action="store_true")
    chosen = options.parse_args()
    town = Town(chosen.town, chosen.open)
    if not chosen.nobody:
        town.add_people()
    town.draw(Sheets(chosen.sheets), chosen.at, tuple(chosen.size)).convert("RGB").save(chosen.out)


if __name__ == "__main__":
    main()
