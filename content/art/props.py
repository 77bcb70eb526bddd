"""Small things that stand in many places: tables, crates, buckets, lanterns, barrels."""
import random

from flowers import BRIGHT, bunch
from houses import when_open
from iso import ball, block, cylinder, point, ring
from svg import OUTLINE, circle, dark, ellipse, light, moved, open_line, path, rect, stroke

WOOD = "#c98d55"


def bucket_of_flowers(x, y, z=0, colour="#8fb8c9", seed=1, colours=BRIGHT, size=8):
    px, py = point(x, y, z + size * 1.5)
    return cylinder(x, y, z, "z", size * 0.8, size * 1.5, colour, dark(colour, 0.4), end_radius=size) + when_open(
        bunch(px, py + 1, size * 1.9, random.Random(seed), count=4, height=12, scale=0.85, colours=colours))


def round_table(x, y, radius=17, height=24, colour=WOOD, cloth=None):
    drawn = (cylinder(x, y, 0, "z", 3, height, dark(colour, 0.2))
             + cylinder(x, y, height, "z", radius, 3, cloth or colour))
    return drawn


def stool(x, y, height=13, colour=WOOD, radius=7):
    return (cylinder(x, y, 0, "z", radius * 0.5, height, dark(colour, 0.2))
            + cylinder(x, y, height, "z", radius, 3, colour))


def cup(x, y, z, colour="#fffaf0"):
    px, py = point(x, y, z)
    return (path(f"M{px - 4:.1f} {py - 5:.1f}h8q0 6 -4 6t-4 -6z", colour, 1)
            + ellipse(px, py - 5, 4, 1.7, "#b9793f", 0.8))


def crate(x, y, z=0, size=22, height=14, goods=None, colour=WOOD, depth=None):
    """A wooden crate. `goods` are the colours of the round things in it."""
    depth = depth or size
    slats = lambda wide: "".join(rect(0, up, wide, 1.2, dark(colour, 0.35)) for up in (4.5, 9))
    drawn = block(x, y, z, size, depth, height, colour, left=slats(depth), right=slats(size))
    if when_open(goods):
        columns, rows = max(2, round(size / 8)), max(2, round(depth / 8))
        for i in reversed(range(columns)):
            for j in reversed(range(rows)):
                drawn += ball(x + (i + 0.5) * size / columns, y + (j + 0.5) * depth / rows, z + height + 2, 4.6,
                              goods[(i + j) % len(goods)], 0.9)
    return drawn


def barrel(x, y, z=0, radius=10, height=24, colour="#b97a45"):
    hoops = (ring((x, y, z + height * share), "z", radius * 1.04, 2.2, 5.7, 14) for share in (0.22, 0.75))
    return (cylinder(x, y, z, "z", radius, height, colour)
            + "".join(open_line(hoop, OUTLINE, 2) for hoop in hoops))


def lantern(x, y, z, colour="#ffd35e", size=1):
    """A lantern of paper or glass. It hangs with its top at (x, y, z)."""
    px, py = point(x, y, z)
    body = (circle(0, 9, 13, "#fff2a8", opacity=0.3) + rect(-2.4, -1, 4.8, 3, "#6b4a3a", 1, 1)
            + ellipse(0, 8.5, 6.6, 7.4, colour, 1.3) + ellipse(-1.5, 7, 2.6, 4, "#fff6cf", opacity=0.8)
            + rect(-2.4, 15, 4.8, 2.6, "#6b4a3a", 1, 1))
    return moved(px, py, body, size)


def logs(x, y, length=50, radius=6.5, rows=3, colour="#a9713f", z=0):
    """A pile of logs along x. Their ends are on the left."""
    drawn = ""
    for row in range(rows):
        for k in reversed(range(rows - row)):
            drawn += cylinder(x, y + (k + row / 2) * radius * 2 + radius, z + radius + row * radius * 1.7, "x",
                              radius, length, colour, "#e8c08a")
    return drawn


def steam(x, y, size=1, opacity=0.8):
    """Three puffs of steam above a place of the picture, in pixels."""
    return "".join(
        circle(x + a * size, y + b * size, r * size, "#ffffff", opacity=o * opacity)
        for a, b, r, o in ((2, -6, 6, 1), (9, -17, 8, 0.8), (20, -30, 10, 0.55)))


def gold_cup(x, y, scale=1):
    gold = "#ffc93a"
    return moved(
        x, y,
        stroke("M-9 -27q-10 0 -8 8q2 7 10 7M9 -27q10 0 8 8q-2 7 -10 7", OUTLINE, 5)
        + stroke("M-9 -27q-10 0 -8 8q2 7 10 7M9 -27q10 0 8 8q-2 7 -10 7", gold, 2.4)
        + path("M-8 0h16v-4l-5 -2v-6h-6v6l-5 2z", dark(gold, 0.15), 1.6)
        + path("M-11 -31h22q1 20 -11 22q-12 -2 -11 -22z", gold, 1.6)
        + ellipse(-5, -24, 2.4, 6, "#fff3b8", opacity=0.9) + ellipse(0, -31, 11, 3, light(gold, 0.3), 1.4),
        scale)
