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
from svg import circle, ellipse, moved, path, stroke

THINGS = Path(__file__).resolve().parents[1] / "things"
SIDE = 72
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


def ball(name, bright, deep):
    """A soft round shading, as the pictures of the package have; light falls from the upper left."""
    return (f'<radialGradient id="{name}" cx=".35" cy=".25" r=".85"><stop offset="0" stop-color="{bright}"/>'
            f'<stop offset="1" stop-color="{deep}"/></radialGradient>')


def sand():
    heap = path("M5 60q8 -6 14 -20q9 -20 17 -21q10 2 18 21q6 14 14 20q-31 9 -63 0z", "url(#sand)")
    places = (32, 36), (42, 34), (24, 52), (38, 48), (50, 54), (32, 59)
    grains = "".join(circle(x, y, 1.6, "#c1924a") for x, y in places)
    return ball("sand", "#ffeebb", "#dba95c") + heap + grains


def clay():
    """A lump as it was dug, with the marks of two thumbs and a smaller lump before it."""
    lump = path("M6 48Q3 30 18 24Q24 8 42 11Q58 12 61 28Q72 38 66 52Q56 64 34 63Q12 63 6 48z", "url(#clay)")
    marks = ellipse(32, 28, 9, 5, "#a8552f", opacity=0.45) + ellipse(50, 36, 6, 4, "#a8552f", opacity=0.45)
    small = path("M10 60Q8 48 20 47Q33 46 34 57Q32 67 21 67Q12 67 10 60z", "url(#lump)")
    return ball("clay", "#eba075", "#b15c36") + ball("lump", "#f3b189", "#bd683f") + lump + marks + small


def beeswax():
    """A cut piece of comb."""
    cell = path("M0 -8.5L7.4 -4.2V4.2L0 8.5L-7.4 4.2V-4.2z", "url(#cell)")
    places = [(20, 24), (36, 24), (52, 24), (12, 38), (28, 38), (44, 38), (60, 38), (20, 52), (36, 52), (52, 52)]
    ground = path("M10 13H62L70 38L61 62H11L2 38z", "url(#wax)")
    return (ball("wax", "#ffe07a", "#e9a52c") + ball("cell", "#d98a1f", "#f6bd45") + ground
            + "".join(moved(x, y, cell) for x, y in places))


def pearl():
    """In an open shell."""
    lid = "M36 46L8 34Q2 24 10 20Q10 10 20 11Q26 2 36 7Q46 2 52 11Q62 10 62 20Q70 24 64 34z"
    ribs = stroke("M36 44L14 22M36 44L23 14M36 44V10M36 44L49 14M36 44L58 22", "#f08fa6", 2)
    bowl = path("M4 44Q36 30 68 44Q64 66 36 67Q8 66 4 44z", "url(#bowl)") + ellipse(36, 44, 27, 6.5, "#d9738e")
    return (ball("lid", "#ffd9df", "#f59cb2") + ball("bowl", "#ffc3cf", "#e77f9a") + ball("pearl", "#ffffff", "#cfc3e6")
            + path(lid, "url(#lid)") + ribs + bowl + circle(36, 38, 11, "url(#pearl)"))


def lily(petal, shade, heart):
    """Six pointed petals on a stem with two leaves."""
    leaves = (stroke("M36 36Q38 54 35 70", "#4fa03f", 5)
              + path("M36 66Q18 64 12 48Q30 48 36 66zM37 62Q52 60 60 46Q42 44 37 62z", "#6fc04f"))
    blade = path("M0 0Q-11 -12 0 -29Q11 -12 0 0z", "url(#petal)")
    back = "".join(moved(36, 30, blade, 1, turn) for turn in (0, 120, 240))
    front = "".join(moved(36, 30, blade, 0.92, turn) for turn in (60, 180, 300))
    pollen = "".join(moved(36, 30, stroke("M0 0V-9", shade, 1.4) + circle(0, -10, 2, heart), 1, turn)
                     for turn in range(20, 380, 72))
    return ball("petal", petal, shade) + leaves + back + front + pollen + circle(36, 30, 3, "#a8d873")


def moon_petal():
    return (ball("petal", "#ffffff", "#8f9cf0") + path("M20 62Q2 30 44 8Q72 40 20 62z", "url(#petal)")
            + stroke("M24 56Q34 36 44 18", "#ffffff", 3, opacity=0.8))


OWN = {
    "41020005": clay(),
    "41020006": sand(),
    "42020002": beeswax(),
    "42170002": pearl(),
    "40010007": lily("#ffffff", "#f3c9d8", "#f2953a"),
    "40010012": lily("#f4f6ff", "#97a6f2", "#ffe27a"),
    "12000003": moon_petal(),
}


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
    drawn += [icon(f"i{thing}", picture) for thing, picture in OWN.items()]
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


def goods():
    """What stands on flower stands. Wrapping is laid round the stems of flowers."""
    flowers = {row["id"] for row in rows("flowers")}
    drawn = {thing: emoji(picture, 0, 0, 88) for thing, picture in named_pictures().items()}
    drawn |= {thing: moved(-44, -44, picture, 88 / SIDE) for thing, picture in OWN.items()}
    return [
        standing(f"{thing}fs", moved(GOODS_SIDE / 2, 46 if thing in flowers else 70, picture))
        for thing, picture in drawn.items() if thing[0] == "4"
    ]


def gifts():
    return [standing(row["id"], emoji(row["picture"], GOODS_SIDE / 2, 70, 88))
            for row in rows("wrapping") if row["picture"]]
