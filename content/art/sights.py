"""Landmarks: large decorations for players of higher levels. They cover 3 x 3 cells, the balloon 2 x 2."""
import random

from domes import round_wall
from flowers import bunch, flower, lily, orchid, rose, tulip
from houses import FRAME, GLASS, banner, door, gable_house, planks, window
from iso import *
from props import WOOD, lantern, round_table, stool
from svg import *
from trees import WIDE, leaves

PANELS = 12
STONE, GOLD, WHITE = "#dccfc0", "#f2c65a", "#fffaf0"


def rim(x, y, radius, height):
    """The front half of a ring, from the right to the left."""
    angles = (math.pi * k / PANELS for k in range(PANELS + 1))
    return [(x + radius * math.cos(angle), y - height + radius * 0.5 * math.sin(angle)) for angle in angles]


def round_roof(x, y, steps, colours):
    """A round roof of coloured strips. `steps` are its radius and height from the eaves to the peak."""
    rings = [rim(x, y, *step) for step in steps]
    drawn = ""
    for k in range(PANELS):
        colour = dark(colours[k % len(colours)], 0.2 * max(0, 1 - 2 * k / PANELS))
        for low, high in zip(rings, rings[1:]):
            drawn += polygon([low[k], low[k + 1], high[k + 1], high[k]], colour, 0.7, line=dark(colour, 0.2))
    outline = rings[0] + [ring[-1] for ring in rings[1:]] + [ring[0] for ring in rings[:0:-1]]
    return drawn + polygon(outline, "none", 1.8)


def scallops(x, y, radius, height, colours, drop=13):
    """Cloth in small bows below the eaves."""
    edge, drawn = rim(x, y, radius, height), ""
    for k, ((ax, ay), (bx, by)) in enumerate(zip(edge, edge[1:])):
        bow = f"M{ax:.1f} {ay:.1f}Q{(ax + bx) / 2:.1f} {(ay + by) / 2 + 2 * drop:.1f} {bx:.1f} {by:.1f}z"
        drawn += path(bow, colours[k % len(colours)], 1.2)
    return drawn


def climbing_roses(x, y, height, seed, colours=("#ff9bb8", "#ee5f7f", "#ffd0dc")):
    """Roses that grow up a post. The place is in pixels of the picture."""
    rng, drawn = random.Random(seed), ""
    for up in range(0, height, 5):
        px, py = x + rng.uniform(-5, 5), y - up
        drawn += circle(px, py, rng.uniform(3.6, 5.4), rng.choice(("#5da93c", "#74bd4b")), 0.9, line="#3f7f2f")
        if up % 10 == 0:
            drawn += moved(px + rng.uniform(-3, 3), py, rose(rng.choice(colours)), 0.55)
    return drawn


def rose_pavilion():
    """A round pavilion with roses on its posts, and a table for tea."""
    x, y = point(75, 75)
    drawn = round_shadow(x + 16, y + 6, 92, 42) + cylinder(75, 75, 0, "z", 70, 6, STONE) + cylinder(
        75, 75, 6, "z", 62, 6, STONE, "#f0dcb8")
    turns = (math.tau * (k + 0.5) / 6 for k in range(6))
    places = sorted(((x + 50 * math.cos(turn), y - 10 + 25 * math.sin(turn)) for turn in turns), key=lambda at: at[1])
    posts = [rect(px - 3, py - 86, 6, 86, WHITE, 1.5, 2) + climbing_roses(px, py, 78, k)
             for k, (px, py) in enumerate(places)]
    pot = circle(0, -27, 5, "#8fc9e8", 1.2) + path("M4 -28l6 -3l-5 7z", "#8fc9e8", 1)
    tea = moved(*point(75, 75, 12), round_table(0, 0, 17, 20, cloth="#ffe3ec") + pot)
    seats = moved(*point(52, 100, 12), stool(0, 0)) + moved(*point(100, 52, 12), stool(0, 0))
    roof = round_roof(x, y, [(68, 96), (60, 112), (43, 128), (20, 139), (4, 144)], ("#f59ab4", "#fbb9cb"))
    edge = "".join(moved(px, py, rose(("#ff7f9f", "#fff0f4", "#ee5f7f")[k % 3]), 0.8)
                   for k, (px, py) in enumerate(rim(x, y, 67, 94)))
    return (drawn + "".join(posts[:3]) + seats + tea + "".join(posts[3:]) + roof + edge
            + circle(x, y - 148, 6, GOLD, 1.6))


def horse(colour, saddle):
    """A wooden horse on a golden pole, seen from the side. It is about 44 pixels long."""
    mane = GOLD if colour == WHITE else dark(colour, 0.35)
    legs = "M-12 4l-6 9l4 2l8 -8zM-7 5l0 11h4l2 -10zM9 4l8 7l-2 5l-10 -9zM5 5l1 11h-4l-1 -10z"
    body = ("M-15 -3q2 -7 12 -5q8 2 12 -3l5 -10q1 -4 6 -4l5 4l4 6q-1 4 -5 2l-5 -1q-2 4 -4 11q-2 9 -11 9h-10"
            "q-9 0 -9 -9z")
    return (stroke("M0 -46V16", OUTLINE, 4.6) + stroke("M0 -46V16", GOLD, 2.4)
            + path("M-14 -2q-9 2 -9 12q5 -1 6 -6q2 -3 5 -3z", mane, 1.2) + path(legs, dark(colour, 0.12), 1.3)
            + path(body, colour, 1.6) + path("M9 -10q1 -12 8 -17q3 2 1 5q-4 4 -6 11z", mane, 1.1)
            + circle(20, -18, 1.2, OUTLINE) + path("M-7 -8q6 4 12 1q2 6 -1 9q-5 2 -9 -1z", saddle, 1.2))


def carousel():
    """Wooden horses under a striped roof with lights."""
    x, y = point(75, 75)
    red, blue = "#ee5f6f", "#58b4ec"
    drawn = round_shadow(x + 16, y + 6, 98, 44) + cylinder(75, 75, 0, "z", 72, 7, "#c98d55") + cylinder(
        75, 75, 7, "z", 68, 5, red, "#ffe3b0")
    looks = [(WHITE, red), ("#f2b77c", blue), ("#9fd0ee", "#ffd24d"), ("#ffc1d4", "#8b6fd0"), (WHITE, "#5fb87a"),
             ("#d9a06c", red)]
    behind = in_front = ""
    for k, look in sorted(enumerate(looks), key=lambda one: math.sin(math.tau * (one[0] + 0.25) / len(looks))):
        turn = math.tau * (k + 0.25) / len(looks)
        px, py = x + 57 * math.cos(turn), y - 28 + 26 * math.sin(turn) - k % 2 * 6
        if math.sin(turn) < 0:
            behind += moved(px, py, horse(*look), (-0.95, 1.05))
        else:
            in_front += moved(px, py, horse(*look), (1.12, 1.05))
    mirrors = "".join(ellipse(x + a, y - 40 + b, 6, 10, "#bfe9ff", 1.4, line="#c9953a")
                      for a, b in ((-12, -3), (1, 2), (13, -2)))
    drawn += behind + round_wall(x, y - 10, 20, 78, "#ffe9b8", GOLD) + mirrors + in_front
    drawn += round_roof(x, y, [(84, 92), (45, 124), (16, 148), (3, 158)], (red, WHITE))
    drawn += scallops(x, y, 84, 92, ("#ffd24d", blue))
    drawn += "".join(circle(px, py, 3, "#fff6b0", 1.1) for px, py in rim(x, y, 84, 92))
    return drawn + banner(x, y - 156, "#ffd24d", 26)


def panes(width, height, across, rows):
    """White bars with pale glass between them."""
    drawn = rect(0, 0, width, height, GLASS, opacity=0.26)
    for k in range(across):
        left = k * width / across + 4
        drawn += path(f"M{left:.1f} {height - 4}h8L{left:.1f} {height * 0.45:.1f}z", "#ffffff", opacity=0.4)
    drawn += "".join(rect(k * width / across - 1.6, 0, 3.2, height, FRAME, 0.8) for k in range(1, across))
    return drawn + "".join(rect(0, k * height / rows - 1.4, width, 2.8, FRAME, 0.8) for k in range(1, rows))


def glass_slope(low_left, low_right, high_right, high_left, count=5):
    """A slope of glass with bars from the eaves to the ridge."""
    corners = low_left, low_right, high_right, high_left
    drawn = area(corners, "#c4ecf7", 0, opacity=0.4)
    for k in range(1, count):
        ends = [tuple(a + (b - a) * k / count for a, b in zip(*edge))
                for edge in ((low_left, low_right), (high_left, high_right))]
        drawn += rod(*ends, FRAME, 1.6)
    return drawn + area(corners, "none")


def palm():
    frond = path("M0 0q16 -16 34 -2q-18 -4 -34 6z", "#4f9f48", 1.2)
    return stroke("M0 0q2 -24 0 -44", "#8a5a33", 6) + "".join(
        moved(0, -44, frond, (side, 1), turn) for side in (-1, 1) for turn in (-28, 2, 26))


def glasshouse():
    """A glasshouse full of flowers from warm countries."""
    low, side, sill, high, inner, rise = 4, 142, 12, 62, 40, 32
    far, rng = low + side, random.Random(8)
    drawn = shadow(low, low, side, side) + block(low, low, 0, side, side, sill, "#c98a6b")
    near, back = low + 5, far - 5
    drawn += area([(near, near, sill), (back, near, sill), (back, back, sill), (near, back, sill)], "#8fc46a")
    heads = orchid("#e58fd8"), lily("#fff4f4"), tulip("#ff9f68"), orchid("#ffd24d"), rose("#ee4458")
    places = sorted(((rng.uniform(14, 136), rng.uniform(14, 136)) for _ in range(40)), key=lambda one: -sum(one))
    for k, place in enumerate(places):
        drawn += flower(*point(*place, sill), heads[k % len(heads)], rng.uniform(22, 42), 1.35, leaves=3)
    drawn += moved(*point(75, 75, sill), palm())
    glass = panes(side, high - sill, 5, 2)
    door_ = (rect(0, 0, 28, 44, "#7fc4b0", LINE, 3) + rect(5, 16, 18, 22, "#d8f3fa", 1.2, 2) + circle(23, 14, 2, GOLD))
    drawn += LEFT.hang((low, far, sill), glass) + RIGHT.hang((low, low, sill), glass)
    drawn += LEFT.hang((low, far, 0), moved(side / 2 - 14, 0, door_))
    drawn += "".join(rod((*corner, sill), (*corner, high), FRAME, 4) for corner in ((low, far), (low, low), (far, low)))
    eaves, near, back, top = low - 4, low + inner, far - inner, high + rise
    drawn += glass_slope((eaves, far + 4, high), (eaves, eaves, high), (near, near, top), (near, back, top))
    drawn += glass_slope((eaves, eaves, high), (far + 4, eaves, high), (back, near, top), (near, near, top))
    small = panes(back - near, 14, 3, 1)
    drawn += block(near, near, top, back - near, back - near, 14, "#d9f3fa", left=small, right=small)
    drawn += pyramid(near - 5, near - 5, top + 14, back - near + 10, back - near + 10, 26, "#7fc4b0")
    return drawn + ball(75, 75, top + 43, 4.6, GOLD) + bunch(*point(4, 30), 26, random.Random(4), 4, 12, 0.9)


def envelope(x, foot, top, radius):
    """The cloth of a balloon in coloured strips. It is narrow at its foot."""

    def side(way):
        return (f"C{x + way * 22:.1f} {foot - 34} {x + way * radius:.1f} {foot - 48} {x + way * radius:.1f} {top + 55}"
                f"Q{x + way * radius:.1f} {top + 11} {x} {top}")

    drawn = ""
    for share, colour in ((1, "#ff8f6b"), (0.72, "#fff3dd"), (0.4, "#58b4ec"), (0.13, "#ffd35c")):
        for way in (-share, share):
            drawn += path(f"M{x} {foot}{side(way)}z", colour, 1.2, line=dark(colour, 0.3))
        drawn += path(f"M{x} {foot}V{top}", "none", 2.4, line=colour)
    shade = f"M{x + radius + 4} {top - 4}V{foot}H{x + 6}Q{x + 50} {foot - 60} {x + 22} {top - 4}z"
    outline = (f"M{x - 12} {foot}C{x - 22} {foot - 34} {x - radius} {foot - 48} {x - radius} {top + 55}"
               f"A{radius} {radius - 4} 0 0 1 {x + radius} {top + 55}C{x + radius} {foot - 48} {x + 22} {foot - 34}"
               f" {x + 12} {foot}z")
    light_ = ellipse(x - 27, top + 39, 10, 22, "#ffffff", opacity=0.45)
    return (path(outline, "#ff8f6b") + cut_out("envelope", path(outline), drawn + path(shade, SHADE, opacity=0.13) + light_)
            + path(outline, "none", 1.9))


def balloon():
    """A hot-air balloon on its ropes, with flowers round its basket."""
    x, y = point(50, 50)
    foot = y - 66
    ropes = ""
    for a, b, c in ((-24, -54, 2), (24, 54, 2), (0, 4, 26)):
        ropes += stroke(f"M{x + a} {y - 100}L{x + b} {y + c}", "#8a6a52", 1.6)
        ropes += rect(x + b - 2, y + c - 6, 4, 9, WOOD, 1.2, 1)
    lines = f"M{x - 11} {foot}L{x - 14} {y - 30}M{x + 11} {foot}L{x + 14} {y - 30}M{x} {foot}V{y - 30}"
    flame = path(f"M{x - 5} {foot + 8}q-2 -9 5 -14q7 5 5 14z", "#ffb02e", 1)
    basket = cylinder(50, 50, 0, "z", 17, 26, "#c98d55", "#6b4a3a") + "".join(
        stroke(f"M{x - 15} {y - k}q15 9 30 0", "#9b6238", 1.6) for k in (4, 10, 16))
    sacks = "".join(ellipse(x + a, y - 8 + b, 4.4, 6, "#e8cf9a", 1.2) for a, b in ((-16, 1), (15, 2)))
    flowers = "".join(bunch(x + a, y + 13, 26, random.Random(a), 4, 11, 0.85) for a in (-30, 30))
    return (round_shadow(x + 10, y + 4, 46, 20) + ropes + envelope(x, foot, y - 215, 58)
            + stroke(lines, "#6b4a3a", 1.8) + flame + basket + sacks + flowers)


def tree_house():
    """A small house in an old tree, with a ladder and a lamp."""
    x, y = point(75, 75)
    bark = f"M{x - 24} {y + 8}q12 -30 6 -72h36q-6 42 8 72q-10 10 -20 4q-8 8 -16 2q-8 4 -14 -6z"
    trunk = path(bark, "#9b6238", 1.9) + stroke(f"M{x - 8} {y - 6}q6 -26 2 -50M{x + 6} {y}q-2 -30 2 -56", "#6d4426",
                                                1.8, opacity=0.6)
    behind = moved(x, y - 28, leaves([(a * 1.5, b * 1.45, r * 1.5) for a, b, r in WIDE], "#6fb04a"))
    front = door(8, 18, 30, "#5c8fc7") + window(34, 10, 18, 18, lit=True, flowers=False)
    house = block(-12, -12, -7, 86, 86, 7, WOOD) + gable_house(
        0, 0, 62, 62, 38, "#f2c88d", "#ee6f5f", left=front, right=window(20, 10, 22, 20, lit=True), material=planks,
        smoke=None, attic=False, seed=7, overhang=7)
    middle_x, middle_y = point(30, 30)
    twigs = moved(x, y, leaves([(-62, -92, 17), (-48, -78, 13), (58, -96, 18), (46, -80, 12)], "#84c254"))
    rails = f"M{x - 44} {y + 20}L{x - 34} {y - 52}M{x - 30} {y + 26}L{x - 20} {y - 48}"
    ladder = outlined_stroke(rails, "#d9a868", 3) + "".join(
        stroke(f"M{x - 43 + k * 1.6:.1f} {y + 12 - k * 11}l14 5", "#b97a45", 3) for k in range(6))
    return (round_shadow(x + 18, y + 8, 80, 34) + trunk + behind + moved(x - 2 - middle_x, y - 56 - middle_y, house)
            + ladder + moved(x + 42, y - 48, lantern(0, 0, 0, "#ffd35e", 0.9)) + twigs
            + bunch(x + 36, y + 14, 30, random.Random(5), 5, 12, 0.9))


def pictures():
    return [
        thing("22030009", rose_pavilion(), 3, 3, 110),
        thing("22020007", carousel(), 3, 3, 140, 40),
        thing("22030010", glasshouse(), 3, 3, 110),
        thing("22020008", balloon(), 2, 2, 190, 40),
        thing("22020009", tree_house(), 3, 3, 190, 70),
    ]
