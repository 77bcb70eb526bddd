"""The icon of every thing, 72 high, called "i" and its id."""
import csv
from dataclasses import replace
from pathlib import Path

import buildings
import decorations
import plants
import shop
import trees
import vehicles
import workshops
import wrapping
from emoji import emoji
from sheet import Picture
from svg import circle, moved
from wares import SIDE, WARES

THINGS = Path(__file__).resolve().parents[1] / "things"
GOODS_SIDE = wrapping.SIDE
GROWN = "_2"  # the full tree
CALLED_BY_CODE = {"i10000001": "igem", "i11000001": "icoin", "i24010001": "icon_warehouse1",
                  "i24020001": "icon_warehouse2"}


def called_by_code(name):
    return (CALLED_BY_CODE[name], ) if name in CALLED_BY_CODE else ()


def icon(name, drawn, trim=True):
    return Picture(name, drawn, (SIDE, SIDE), (SIDE / 2, SIDE / 2), trim=trim, also=called_by_code(name))


def rows(table):
    with open(THINGS / f"{table}.tsv", encoding="utf-8", newline="") as file:
        return list(csv.DictReader(file, delimiter="\t"))


def named_pictures():
    """The things whose icon is a picture of the package: id and name of the picture."""
    named = {row["fruit"]: row["fruit_picture"] for row in rows("trees")}
    for table in ("currencies", "flowers", "materials", "recipes", "wrapping"):
        # A material that is also made in a workshop has its picture only in the first table.
        named |= {row["id"]: row["picture"] for row in rows(table) if row["picture"]}
    return named


def wrapper(name):
    """Larger than round a flower: here it is alone."""
    behind, in_front = wrapping.layers(name)
    scale = 1.25 * SIDE / wrapping.SIDE
    return moved(SIDE / 2 - 64 * scale, SIDE / 2 - 83 * scale, behind + in_front, scale)


def piece_mark():
    """Lies over the icon of something of which one has but a piece."""
    return circle(57, 57, 14, "#ffffff") + emoji("Jigsaw puzzle piece", 57, 57, 22)


def map_pictures():
    """What stands in the town, as it looks there."""
    families = (buildings, workshops, shop, decorations, plants, trees, vehicles)
    found = {picture.name: picture for family in families for picture in family.pictures()}
    found |= {row["id"]: found[f"a{row['id']}{GROWN}"] for row in rows("trees")}
    found |= {row["id"]: found[f"{row['id']}l"] for row in rows("decorations") if f"{row['id']}l" in found}
    return found


def pictures():
    drawn = [icon(f"i{thing}", emoji(picture, SIDE / 2, SIDE / 2, SIDE)) for thing, picture in named_pictures().items()]
    drawn += [icon(f"i{thing}", picture) for thing, picture in WARES.items()]
    drawn.append(icon("ipart_coin_1", piece_mark(), trim=False))
    drawn.append(icon("mission_rewards_mystery", emoji("Wrapped present~150", SIDE / 2, SIDE / 2, SIDE)))
    drawn += [icon(f"i{name}", wrapper(name)) for name in wrapping.STYLES]
    known = {picture.name for picture in drawn}
    drawn += [
        replace(picture, name=f"i{thing}", fitted=(SIDE, SIDE), origin=(SIDE / 2, SIDE / 2), outlined=False,
                also=called_by_code(f"i{thing}"))
        for thing, picture in map_pictures().items() if thing.isdigit() and f"i{thing}" not in known
    ]
    return drawn


def standing(name, picture):
    """As large as the pictures of wrapping, at scale 1: the game loads these one by one."""
    return Picture(name, picture, (GOODS_SIDE, GOODS_SIDE), (GOODS_SIDE / 2, GOODS_SIDE), trim=False)


def all_goods():
    """Pictures of all that can be sold, 88 large about their middles."""
    drawn = {thing: emoji(picture, 0, 0, 88) for thing, picture in named_pictures().items()}
    drawn |= {thing: moved(-44, -44, picture, 88 / SIDE) for thing, picture in WARES.items()}
    return {thing: picture for thing, picture in drawn.items() if thing[0] == "4"}


def goods():
    """What stands on flower stands. Wrapping is laid round the stems of flowers."""
    flowers = {row["id"] for row in rows("flowers")}
    return [
        standing(f"{thing}fs", moved(GOODS_SIDE / 2, 46 if thing in flowers else 70, picture))
        for thing, picture in all_goods().items()
    ]


def carried():
    """What customers walk away with: wrapping with strong lines, and three flowers in it."""
    pictures, places = all_goods(), ((38, 50, 0.82), (90, 50, 0.82), (64, 40, 1.02))
    bunch = lambda flower: "".join(moved(x, y, pictures[flower], size) for x, y, size in places)
    return wrapping.pictures(line=7) + [standing(f"{row['id']}fs", bunch(row["id"])) for row in rows("flowers")]


def gifts():
    return [standing(row["id"], emoji(row["picture"], GOODS_SIDE / 2, 70, 88))
            for row in rows("wrapping") if row["picture"]]
