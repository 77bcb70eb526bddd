"""The icons of all things. Each is 72 pixels high, and its name is "i" with the thing's id."""
from dataclasses import replace

import buildings
import decorations
import plants
import shop
import sights
import trees
import vehicles
import workshops
import wrapping
from emoji import emoji
from sheet import Picture
from svg import circle, moved
from tsv import rows
from wares import SIDE, WARES

GOODS_SIDE = wrapping.SIDE
GROWN = "_2"  # the picture of a full-grown tree
DEPOTS = {"24010001": "Barn", "24020001": "Flower cellar"}
CALLED_BY_CODE = {"i10000001": "igem", "i11000001": "icoin", "i24010001": "icon_warehouse1",
                  "i24020001": "icon_warehouse2"}


def called_by_code(name):
    return (CALLED_BY_CODE[name], ) if name in CALLED_BY_CODE else ()


def icon(name, drawn, trim=True):
    return Picture(name, drawn, (SIDE, SIDE), (SIDE / 2, SIDE / 2), trim=trim, also=called_by_code(name))


def named_pictures():
    """The things whose icon is a small picture with a name: for each id, that name."""
    named = {row["fruit"]: row["fruit_picture"] for row in rows("trees") if row["fruit_picture"]}
    for table in ("currencies", "flowers", "materials", "recipes", "wrapping"):
        # A material that is also made in a workshop has its picture only in the first table.
        named |= {row["id"]: row["picture"] for row in rows(table) if row["picture"]}
    return named | DEPOTS


def line_of(thing):
    """The width of the line round an icon. Windows show coins, gems, other gains and depots at half their size, so these
    need a wider one."""
    return 3.2 if thing.startswith("1") or thing in DEPOTS else None


def wrapper(name):
    """Wrapping paper without flowers. It is drawn larger than round a flower."""
    behind, in_front = wrapping.layers(name)
    scale = 1.25 * SIDE / wrapping.SIDE
    return moved(SIDE / 2 - 64 * scale, SIDE / 2 - 83 * scale, behind + in_front, scale)


def piece_mark():
    """A mark over the icon, for a single piece of a thing."""
    return circle(57, 57, 14, "#ffffff") + emoji("Jigsaw puzzle piece", 57, 57, 22)


def map_pictures():
    """Things of the town, as they look on the map."""
    families = (buildings, workshops, shop, decorations, sights, plants, trees, vehicles)
    found = {picture.name: picture for family in families for picture in family.pictures()}
    found |= {row["id"]: found[f"a{row['id']}{GROWN}"] for row in rows("trees") if f"a{row['id']}{GROWN}" in found}
    found |= {row["id"]: found[f"{row['id']}l"] for row in rows("decorations") if f"{row['id']}l" in found}
    return found


def pictures():
    drawn = [icon(f"i{thing}", emoji(picture, SIDE / 2, SIDE / 2, SIDE, line=line_of(thing)))
             for thing, picture in named_pictures().items()]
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
    """A picture that the game loads alone. It has the size of the wrapping pictures, at scale 1."""
    return Picture(name, picture, (GOODS_SIDE, GOODS_SIDE), (GOODS_SIDE / 2, GOODS_SIDE), trim=False)


def all_goods():
    """The pictures of all goods, and of gems and pieces, which the mine gives too. Each is 88 pixels large, with its
    middle at (0, 0)."""
    drawn = {thing: emoji(picture, 0, 0, 88) for thing, picture in named_pictures().items()}
    drawn |= {thing: moved(-44, -44, picture, 88 / SIDE) for thing, picture in WARES.items()}
    return {thing: picture for thing, picture in drawn.items() if thing.startswith(("4", "10", "12"))}


def goods():
    """The goods on flower stands. Flowers are higher, so that the wrapping goes round their stems."""
    flowers = {row["id"] for row in rows("flowers")}
    return [
        standing(f"{thing}fs", moved(GOODS_SIDE / 2, 46 if thing in flowers else 70, picture))
        for thing, picture in all_goods().items()
    ]


def carried():
    """What customers carry away in paper with strong lines: three flowers or fruits."""
    places = ((38, 50, 0.8), (90, 50, 0.8), (64, 43, 0.95))
    bunch = lambda picture: "".join(moved(x, y, picture, size) for x, y, size in places)
    return wrapping.pictures(line=7) + [
        standing(f"{thing}fs", bunch(picture)) for thing, picture in all_goods().items() if thing.startswith("40")
    ]


def gifts():
    return [standing(row["id"], emoji(row["picture"], GOODS_SIDE / 2, 70, 88))
            for row in rows("wrapping") if row["picture"]]
