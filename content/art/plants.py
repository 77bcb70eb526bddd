"""Flower beds, and the plants in them."""
import math
import random

from emoji import parts_of, recoloured
from flowers import KINDS, WATER_KINDS, bud, flower, lily_pad, sprout
from iso import area, block, point, thing
from svg import ellipse, moved, stroke
from tsv import rows

SOIL = "#a86a3f"
NINE = [(x, y) for x in (82, 50, 18) for y in (82, 50, 18)]


def bed():
    """Dug earth in a low wooden frame."""
    wood, inner = "#c08a55", 6
    drawn = block(1, 1, 0, 98, 98, 8, wood)
    drawn += area([(inner, inner, 7), (100 - inner, inner, 7), (100 - inner, 100 - inner, 7),
                   (inner, 100 - inner, 7)], SOIL, 1.2)
    for y in range(18, 90, 16):
        (ax, ay), (bx, by) = point(13, y, 7), point(87, y, 7)
        d = f"M{ax:.1f} {ay:.1f}L{bx:.1f} {by:.1f}"
        drawn += stroke(d, "#7b4729", 6) + moved(0, -1.6, stroke(d, "#bd7d4c", 3))
    return drawn


def pond_bed():
    """A floating ring of reeds."""
    x, y = point(50, 50)
    drawn = (ellipse(x, y, 52, 26, "#c9a868", 1.6) + ellipse(x, y, 43, 20, "#4fb2d8", 1.2)
             + ellipse(x - 4, y - 2, 32, 13, "#7ccdea"))
    rng = random.Random(21)
    reeds = []
    for k in range(34):
        angle = k * math.tau / 34
        rx, ry = x + 48 * math.cos(angle), y + 23.5 * math.sin(angle)
        reeds.append((ry,
                      stroke(f"M{rx:.1f} {ry + 2:.1f}l{rng.uniform(-3, 3):.1f} {-rng.uniform(7, 12):.1f}",
                             rng.choice(("#6fae45", "#8dbb4f", "#568f38")), 2.2)))
    return drawn + "".join(reed for _, reed in sorted(reeds))


def crop(stage, head, colour, height):
    rng = random.Random(colour)
    drawn = ""
    for x, y in NINE:
        px, py = point(x + rng.uniform(-3, 3), y + rng.uniform(-3, 3), 8)
        drawn += ellipse(px, py + 1, 7.5, 3.6, "#7b4729", opacity=0.75)
        if stage == 0:
            drawn += sprout(px, py)
        elif stage == 1:
            drawn += flower(px, py, bud(colour), height * 0.7, 1, leaves=3)
        else:
            drawn += flower(px, py, head, height, 1.08)
    return drawn


def water_crop(stage, head, colour):
    drawn = ""
    for x, y in ((78, 78), (50, 50), (78, 36), (36, 78), (22, 22)):
        px, py = point(50 + (x - 50) * 0.7, 50 + (y - 50) * 0.7)
        drawn += lily_pad(px, py)
        if stage == 1:
            drawn += moved(px, py - 5, bud(colour), 1.3)
        elif stage == 2:
            drawn += moved(px, py - 5, head, 1.15)
    return drawn


def grown(seed, picture):
    """A flower from its seed until it is cut. "Tulip~40" is a tulip with other colours, as for its icon."""
    name, turn = parts_of(picture)
    kind = KINDS.get(name) or WATER_KINDS.get(name)
    if not kind:
        raise SystemExit(f'things/flowers.tsv: {seed} would be invisible in its bed. art/flowers.py has no "{name}".')
    head, colour = (recoloured(part, turn) for part in kind[:2]) if turn else kind[:2]
    if name in WATER_KINDS:
        beds, cut = [water_crop(stage, head, colour) for stage in range(3)], moved(0, -10, head, 0.9)
    else:
        height = kind[2]
        beds = [crop(stage, head, colour, height) for stage in range(3)]
        cut = flower(0, 0, head, height * 0.7, 0.9, leaves=2)
    above = 40 if name in WATER_KINDS else 60
    return [*(thing(f"a{seed}_{stage}", drawn, 2, 2, above) for stage, drawn in enumerate(beds)),
            thing(f"a{seed}_3", cut, 1, 1, 60)]


def pictures():
    drawn = [thing("21010001", bed(), 2, 2, 20), thing("21020001", pond_bed(), 2, 2, 20)]
    for row in rows("flowers"):
        drawn += grown(row["id"], row["picture"])
    return drawn
