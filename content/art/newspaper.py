"""The newspaper: its sheets, and photos of the town, which are printed brown."""
import random

from buildings import barn, cafe, inn, kiosk, market_hall, station
from decorations import bench, street_lamp
from flowers import KINDS
from iso import CELL, point
from kit import INK, PAPER, box
from plants import bed, crop
from sheet import Picture
from shop import little_stall
from svg import DEFINITIONS, circle, clipped, ellipse, moved, path, rect, stroke
from trees import bush, pine, tree
from workshops import bakery, bouquet_table, pillar_box

NEWSPRINT = "#f9f0da"
PRINT = """<filter id="print" x="0" y="0" width="100%" height="100%" color-interpolation-filters="sRGB"><feColorMatrix
 values=".38 .72 .13 0 -.06  .38 .72 .13 0 -.14  .35 .68 .12 0 -.27  0 0 0 1 0"/></filter>"""


def rows(begin, end, step):
    return range(begin, end, step)


def ground(width, height):
    """Stones like those of the high street."""
    rng, drawn = random.Random(width), rect(0, 0, width, height, "#d8cbb4")
    for k, y in enumerate(rows(0, height + 14, 12)):
        for x in rows(-(k % 2) * 12, width + 24, 24):
            tone = rng.choice(("#e6dac4", "#dfd2ba", "#ece2cf"))
            drawn += ellipse(x + rng.uniform(-2, 2), y + rng.uniform(-1, 1), 11, 5.4, tone, 0.8, line="#b7a584")
    return drawn


def photo(name, width, height, things, zoom=1.0):
    """`things` are placed in cells around the picture's middle. The ones that stand farthest back come
    first."""
    body = "".join(moved(*point(x * CELL, y * CELL), drawn) for x, y, drawn in things)
    view = ground(width, height) + moved(width / 2, height * 0.78, body, zoom)
    dots = "".join(circle(x + (y // 5 % 2) * 2.5, y, 0.9, INK) for y in rows(2, height, 5) for x in rows(2, width, 5))
    drawn = (PRINT + f'<g filter="url(#print)">{clipped(width, height, view)}</g><g opacity="0.13">{dots}</g>'
             + rect(5, 5, width - 10, height - 10, "none", 1.5, line=NEWSPRINT)
             + rect(1.2, 1.2, width - 2.4, height - 2.4, "none", 2.5))
    return Picture(f"news_{name}", DEFINITIONS + drawn, (width, height), (width / 2, height / 2), trim=False)


def field():
    """Four beds of different flowers."""
    drawn = []
    for (x, y), (head, colour, height) in zip(((1, 1), (1, -1), (-1, 1), (-1, -1)), KINDS.values()):
        drawn.append((x, y, bed() + crop(2, head, colour, height)))
    return drawn


def photos():
    small = (232, 168)
    return [
        photo("96010001", *small, [(2, 3, tree("#5faf3f")), (4, -1, tree("#6bb844")), (-1.5, -1.5, cafe()),
                                   (-2.4, 1.6, bush(blossom="#f2a0b5")), (0.6, -2.8, street_lamp())], 0.74),
        photo("96020001", *small, [(3.6, 2.6, tree("#5faf3f")), (3.4, -1.2, pine()), *field(),
                                   (-2.6, 1.2, bush(blossom="#f7d354"))], 0.82),
        photo("96030001", *small, [(3, 2, pine()), (2.6, -2, tree("#6bb844")), (-1.2, -1, barn()),
                                   (-0.4, -2.6, pillar_box())], 0.72),
        photo("96040001", *small, [(3, 2, tree("#6bb844")), (3, -2, pine()), (-1, -1, bakery()),
                                   (-1.8, 1.8, bush())], 0.86),
        photo("96050001", *small, [(3, 2, tree("#5faf3f")), (3, -1.4, tree("#6bb844")), (-0.6, -0.6, bouquet_table()),
                                   (-1.6, 1.6, bush(blossom="#f2a0b5")), (0.8, -2.4, bush(blossom="#ffffff"))], 1.0),
        photo("96060001", *small, [(7, 4, pine()), (2, 6, tree("#6bb844")), (-2.4, -0.6, station()),
                                   (-3.4, 3.4, bush(blossom="#f7d354"))], 0.52),
        photo("96070001", *small, [(2.2, 2.2, pine()), (2.4, -0.4, tree("#6bb844")), (-1, -1, little_stall()),
                                   (-1.4, 1.4, bush(blossom="#ffffff")), (0.2, -2.1, street_lamp())], 0.96),
        photo("96080001", *small, [(-0.8, -1.4, cafe()), (-1.2, 1.6, bush(blossom="#f7d354"))], 1.3),
        photo("96090001", *small, [(4, 3.4, tree("#5faf3f")), (4.4, -1, pine()), (-0.8, -1.2, market_hall()),
                                   (-2, 2.6, bush(blossom="#f2a0b5")), (0.4, -3, street_lamp())], 0.7),
        photo("next", 496, 208, [(5, 3, tree("#5faf3f")), (5.4, 0.4, pine()), (3, 5.4, inn()), (4.6, -2.4, tree("#6bb844")),
                                 (-1, -1, kiosk()), (-0.4, -3.4, bench()), (-2.6, 2, bush(blossom="#f2a0b5")),
                                 (2, -4.6, street_lamp())], 0.86),
    ]


def page():
    """A right page. Its left edge is the fold. Mirrored it is a left page."""
    return path("M0 1.5H34q4.5 0 4.5 4.5V34q0 4.5 -4.5 4.5H0z", NEWSPRINT) + path(
        "M0 1.5H34q4.5 0 4.5 4.5V34q0 4.5 -4.5 4.5H0", "none", 3)


def sheet_of_paper(x, y, width, height, paper=NEWSPRINT):
    return box(x, y, width, height, 4, paper, 3)


def sheets_below(x, y, width, height):
    """The pages that aren't turned yet. Their edges show below and beside the upper one."""
    return "".join(sheet_of_paper(x + shift, y + shift, width - 2 * shift, height - shift, paper)
                   for shift, paper in ((0, "#d9c08c"), (5, "#ecdcb4")))


def fold(side):
    """The shadow along the fold: dark on the left page, light on the right one."""
    stops = ((0, "#a5632f", 0), (0.94, "#a5632f", 0.3), (1, INK, 0.5)) if side == "left" else (
        (0, INK, 0.4), (0.06, "#ffffff", 0.8), (1, "#ffffff", 0))
    shades = "".join(f'<stop offset="{at}" stop-color="{colour}" stop-opacity="{strength}"/>'
                     for at, colour, strength in stops)
    drawn = f'<linearGradient id="fold">{shades}</linearGradient>' + rect(0, 0, 60, 16, "url(#fold)")
    return Picture(f"news_fold_{side}", drawn, (60, 16), (30, 8), trim=False)


def roll():
    """The newspaper as it arrives: rolled up, with a ribbon."""
    drawn = path("M-150 -34H150q20 34 0 68H-150q-20 -34 0 -68z", NEWSPRINT, 4)
    drawn += path("M-150 8H150q8 14 0 26H-150q-8 -12 0 -26z", "#e3d0a4")
    for y, length in ((-20, 90), (-10, 120), (0, 76)):
        drawn += stroke(f"M-132 {y}h{length}", INK, 3, opacity=0.45) + stroke(f"M40 {y}h{length * 0.7:.0f}", INK, 3, opacity=0.45)
    drawn += ellipse(150, 0, 14, 34, "#ecdcb4", 4) + path("M150 -20q10 8 8 20t-10 12q-6 -4 -4 -12t4 -6", "none", 2.6)
    drawn += rect(-14, -36, 28, 72, "#ee5f4f", 3.4, 4) + rect(-8, -33, 6, 66, "#ff9a86")
    bow = "".join(path(f"M0 -36q{side * 14} -34 {side * 40} -24q{side * 6} 22 {-side * 40 + side * 0} 24z", "#ee5f4f", 3.4)
                  for side in (-1, 1))
    drawn += bow + circle(0, -38, 9, "#ff9a86", 3)
    return Picture("news_roll", moved(180, 84, drawn), (360, 132), (180, 84), trim=False)


def blossom(size):
    petals = "".join(moved(0, 0, ellipse(0, -size * 0.7, size * 0.42, size * 0.5, "#e98a9b", 1.4), turn=turn)
                     for turn in range(0, 360, 72))
    return petals + circle(0, 0, size * 0.36, "#f3cf5a", 1.4)


def marker():
    """Marks the player's own name like a thick yellow pen."""
    drawn = path("M4 5Q20 1 36 4L39 16L35 27Q18 31 3 27L1 15z", "#ffdf6b", opacity=0.75)
    return Picture("news_marker", drawn, (40, 32), (20, 16), (10, 10, 10, 10), trim=False)


def ear():
    """The turned-up corner that shows where to turn the page."""
    drawn = path("M52 0V52H0z", "#ecdcb4", 3) + path("M52 0q-34 8 -44 2q-2 22 -8 50z", PAPER, 3)
    return Picture("news_ear", moved(2, 2, drawn), (56, 56), (28, 28), trim=False)


def paws():
    """The paw prints of the office cat."""
    toes = "".join(ellipse(x, y, 4.2, 5.6, "#8a5a2e") for x, y in ((-11, -5), (-4, -13), (5, -13), (12, -5)))
    paw = toes + path("M0 -5q7 0 10 8q2 8 -5 8q-5 -2 -10 0q-7 0 -5 -8q3 -8 10 -8z", "#8a5a2e")
    drawn = "".join(moved(22 + 42 * k, (46, 18)[k % 2], paw, turn=72) for k in range(4))
    return Picture("news_paws", f'<g opacity="0.26">{drawn}</g>', (170, 66), (85, 33), trim=False)


def pictures():
    size, border = (40, 40), (10, 10, 10, 10)
    return [
        Picture("news_sheet", sheet_of_paper(1.5, 1.5, 37, 37), size, (20, 20), border, trim=False),
        Picture("news_page", page(), size, (20, 20), (2, 10, 10, 10), trim=False),
        Picture("news_flower", moved(12, 12, blossom(8)), (24, 24), (12, 12), trim=False),
        Picture("news_sheets", sheets_below(1.5, 1.5, 57, 57), (60, 60), (30, 30), (16, 16, 16, 16), trim=False),
        fold("left"), fold("right"), roll(), ear(), marker(), paws(), *photos()
    ]
