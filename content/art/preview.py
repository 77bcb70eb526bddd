#!/usr/bin/python3
"""Shows a town as the game will: preview.py OUT.png [TOWN] [X Y] [WIDTH HEIGHT] [open]

X Y is the cell in the middle. With "open", all land is free. It draws from the same pictures as the sheets, and
from the towns and the land of the game's tables.
"""
import subprocess
import sys
from pathlib import Path

sys.path.insert(1, str(Path(__file__).resolve().parent.parent / "tables"))

import buildings
import decorations
import effects
import ground
import land
import people
import plants
import shop
import towns
import trees
import vehicles
import workshops
from source import read

FAMILIES = (ground, trees, plants, buildings, workshops, shop, decorations, vehicles, people, effects)
SHOP_ROOM = (49, 64, 55, 72)
FOLK = [("99010001", 59, 55), ("99010002", 61, 63), ("99010004", 57, 61), ("99010006", 63, 58),
        ("99010007", 52, 67), ("99010018", 59, 53), ("99010019", 59, 57), ("june", 58, 67),
        ("99010005", 70, 59), ("clara", 64, 59), ("tick", 47, 55), ("99010021", 58, 63)]


def corner(x, y):
    """The lowest corner of a cell, in pixels."""
    return (x - y) * 32, -(x + y) * 16


class Town:

    def __init__(self, name, everything_open):
        self.pictures = {picture.name: picture for family in FAMILIES for picture in family.pictures()}
        self.flat, self.standing = [], []
        self.sizes = {
            int(row["id"]): (int(row["width"]), int(row["depth"])) for kind in ("buildings", "decorations")
            for row in read(land.CONTENT / "things" / f"{kind}.tsv") if row["width"]
        }
        self.sizes |= {28990001: (4, 4), 24010001: (3, 3), 24020001: (3, 3)}
        self.lay_ground()
        self.grow_wild(everything_open)
        self.furnish()
        self.place_things(name)
        self.add_people()

    def put(self, picture, x, y, width=1, depth=1, flat=False, mirrored=False):
        if str(picture) in self.pictures:
            (self.flat if flat else self.standing).append((str(picture), x, y, width, depth, mirrored))
        else:
            print(f"no picture {picture}")

    def lay_ground(self):
        tiles = {}  # of one layer, the last one at a cell counts
        for row in land.tiles():
            side = row["sizes"][0]
            for x in range(row["startingX"], row["endingX"] + 1, side):
                for y in range(row["startingY"], row["endingY"] + 1, side):
                    tiles[row["layer"], x, y] = row["resource"]
        for (_, x, y), picture in sorted(tiles.items(), key=lambda tile: tile[0][0]):
            self.put(picture, x, y, flat=True)

    def grow_wild(self, everything_open):
        shut = {int(block["block"]) for block in land.land if not block["open"] and not everything_open}
        for piece in land.wild_pieces():
            if piece["blockId"] in shut or piece["blockId"] == land.NEVER_OPENS:
                self.put(piece["resource"], piece["anchorX"], piece["anchorY"],
                         *((10, 4) if piece["layer"] else (1, 1)))

    def furnish(self):
        left, low, right, high = SHOP_ROOM
        for x in range(left, right):
            for y in range(low, high):
                self.put("default_floor", x, y, flat=True)
        for x in range(left, right):
            self.put("default_wall_left", x, high)
        for y in range(low, high):
            if y not in (69, 70):
                self.put("default_wall_right", right, y)
        self.put("22060005_back", 55, 69)

    def place_things(self, name):
        rows = towns.town(name, {thing: {"areas": size} for thing, size in self.sizes.items()})
        for row in rows:
            if row["what"] in ("thing", "tree", "crop"):
                thing, x, y = int(row["id"]), int(row["x"]), int(row["y"])
                width, depth = self.sizes.get(thing, (1, 1))
                if row["what"] == "crop":
                    self.put(f"a{thing}_2", x, y)
                else:
                    self.put(f"a{thing}_2" if thing // 1000000 == 26 else thing, x, y, width, depth,
                             flat=thing // 10000 in (2101, 2304) or thing == 22010003,
                             mirrored=row["facing"] == towns.EAST)

    def add_people(self):
        self.put("truck_going", 57, 66, 2, 3)
        self.put("party_unopen", 61, 79, 4, 4)
        self.put("28140101", 50, 86, 2, 2)
        for k, wagon in enumerate(("wagon_red", "wagon_blue", "wagon_yellow", "wagon_pink")):
            self.put(wagon, 52.55 + k * 1.68, 86, 2, 2)
            self.put(wagon + "_cargo", 52.54 + k * 1.68, 86, 2, 2)
        for who, x, y in FOLK:
            self.standing.append((f"@{who}", x, y, 1, 1, False))

    def in_order(self):
        """From back to front: whoever lies nearer by one side only is in front."""

        def nearer(a, b):
            by_x, by_y = a[1] + a[3] <= b[1], a[2] + a[4] <= b[2]
            behind_x, behind_y = b[1] + b[3] <= a[1], b[2] + b[4] <= a[2]
            return (by_x or by_y) and not (behind_x or behind_y)

        waiting = sorted(self.standing, key=lambda thing: -(thing[1] + thing[2] + (thing[3] + thing[4]) / 2))
        drawn = []
        while waiting:
            first = next((thing for thing in waiting
                          if not any(nearer(thing, other) for other in waiting if other is not thing)),
                         waiting[0])
            waiting.remove(first)
            drawn.append(first)
        return drawn

    def draw(self, out, x, y, width, height):
        middle_x, middle_y = corner(x + 0.5, y + 0.5)
        used, placed = {}, []

        def visible(thing):
            px, py = corner(thing[1], thing[2])
            return abs(px - middle_x) < width / 2 + 400 and -height / 2 - 60 < py - middle_y < height / 2 + 330

        self.standing = list(filter(visible, self.standing))
        for name, cell_x, cell_y, _, _, mirrored in [*filter(visible, self.flat), *self.in_order()]:
            px, py = corner(cell_x, cell_y)
            px, py = px - middle_x + width / 2, py - middle_y + height / 2
            if name.startswith("@"):
                placed.append(f'<use href="#{name[1:]}" x="{px:.1f}" y="{py - 16:.1f}"/>')
                used[name[1:]] = standing_person(name[1:])
                continue
            picture = self.pictures[name]
            used[f"p{name}"] = picture.svg
            placed.append(
                f'<use href="#p{name}" transform="translate({px:.1f},{py:.1f}) scale({-1 if mirrored else 1},1) translate({-picture.origin[0]},{-picture.origin[1]})"/>'
            )
        defined = "".join(f'<g id="{name}">{svg}</g>' for name, svg in used.items())
        svg = f'<svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}"><defs>{defined}</defs>{"".join(placed)}</svg>'
        subprocess.run(["rsvg-convert", "--unlimited", "-o", out], input=svg.encode(), check=True)


def standing_person(name):
    """Somebody in the pose of rest."""
    person = people.Person(name, people.PEOPLE[name])
    parts = {picture.name: picture for picture in person.parts.values()}
    data = person.skeleton().data
    joints, drawn = {"": (0, 0)}, ""
    for bone in data["bones"]:
        x, y = joints[bone["parent"]]
        joints[bone["name"]] = x + bone["x"], y - bone["y"]
    for slot in data["slots"]:
        if slot["attachment"]:
            shown = parts[data["skins"]["default"][slot["name"]][slot["attachment"]]["image"]]
            x, y = joints[slot["bone"]]
            drawn += f'<g transform="translate({x - shown.origin[0]:.2f},{y - shown.origin[1]:.2f})">{shown.svg}</g>'
    return people.DEFINITIONS + drawn


def main():
    words = [word for word in sys.argv[1:] if word != "open"]
    out, name, numbers = words[0], next((word for word in words[1:] if not word.isdigit()),
                                        "start"), [int(word) for word in words[1:] if word.isdigit()]
    x, y, width, height = numbers + [57, 62, 1280, 720][len(numbers):]
    Town(name, "open" in sys.argv).draw(out, x, y, width, height)


if __name__ == "__main__":
    main()
