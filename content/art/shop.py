"""The inside of the flower shop: walls and floor cell by cell, windows, furniture and stands. The two
visible walls are at the back, so they are low. The left wall faces the lower right."""
import random

from flowers import BRIGHT, bunch
from houses import *
from iso import *
from props import WOOD, crate, lantern
from svg import *

WALL_HEIGHT, PANEL_HEIGHT, THICK = 54, 21, 8


def wall_piece(name, side, paper, panels="#c08a55"):
    """One cell of wall above a wooden panel. It is a little longer at the back, to close the corner."""
    board = (rect(0, 0, CELL, PANEL_HEIGHT, panels)
             + "".join(rect(x, 5, 20, PANEL_HEIGHT - 9, light(panels, 0.2), 1, 1.5, line=dark(panels, 0.35))
                       for x in (2.5, 27.5))
             + rect(0, 0, CELL, 3, dark(panels, 0.25)) + rect(0, PANEL_HEIGHT - 2, CELL, 3.4, light(panels, 0.35), 0.9))
    shade = rect(0, WALL_HEIGHT - 4, CELL, 4, "#6b3a3a", opacity=0.16)
    long, top = CELL + THICK, WALL_HEIGHT + 4
    width, depth = (long, THICK) if side == RIGHT else (THICK, long)
    start = (0, 0, 0) if side == RIGHT else (0, CELL, 0)
    drawn = side.hang(start, clipped(CELL, WALL_HEIGHT, paper + board + shade))
    if side == RIGHT:
        drawn += area([(0, 0, 0), (CELL, 0, 0), (CELL, 0, WALL_HEIGHT), (0, 0, WALL_HEIGHT)], VIOLET_SHADE, 0,
                      opacity=0.13)
    # The end of this piece, which the next piece covers.
    outer, inner = ((0, THICK), (0, 0)) if side == RIGHT else ((THICK, 0), (0, 0))
    drawn += area([(*outer, 0), (*inner, 0), (*inner, top), (*outer, top)],
                  dark(panels, 0.1 if side == RIGHT else 0.3), 0)
    drawn += open_line([point(*inner, 0), point(*outer, 0), point(*outer, top)], OUTLINE, 1.3)
    return thing(name, drawn + wall_cap(side, width, depth, top), 1, 1, 50, 12)


def wall_cap(side, width, depth, top):
    """The beam on top of a wall. Only its long sides have an outline, so that the pieces join."""
    wood, over = "#d9a066", 2
    corners = [(-over * (side == LEFT), depth), (-over * (side == LEFT), -over * (side == RIGHT)),
               (width, -over * (side == RIGHT)), (width, depth)]
    near = (corners[1], corners[2]) if side == RIGHT else (corners[0], corners[1])
    face = [(*place, z) for place, z in ((near[0], WALL_HEIGHT), (near[1], WALL_HEIGHT), (near[1], top),
                                         (near[0], top))]
    drawn = area(face, dark(wood, 0.22) if side == RIGHT else wood, 0) + area([(*corner, top) for corner in corners],
                                                                              light(wood, 0.35), 0)
    far = (corners[0], corners[3]) if side == RIGHT else (corners[3], corners[2])
    for (a, b), z in ((near, WALL_HEIGHT), (near, top), (far, top)):
        drawn += open_line([point(*a, z), point(*b, z)], OUTLINE, 1.3)
    return drawn


def whitewash():
    return (rect(0, 0, CELL, WALL_HEIGHT, "#fdf0d8")
            + "".join(rect(x, y, 9, 1.8, "#f0dfc0", radius=1) for x, y in ((6, 44), (28, 34), (14, 27))))


def stripes():
    return (rect(0, 0, CELL, WALL_HEIGHT, "#fff3dd")
            + "".join(rect(x, 0, 5, WALL_HEIGHT, "#f7b8c0") for x in (2.5, 12.5, 22.5, 32.5, 42.5)))


def leaf_pattern():
    leaf = lambda x, y, turn: moved(
        x, y,
        path("M0 0q-4 -5 0 -10q4 5 0 10z", "#8fb58a") + stroke("M0 0v-8", "#6f9a72", 0.8), turn=turn)
    return (rect(0, 0, CELL, WALL_HEIGHT, "#e4eedb") + "".join(
        leaf(x, y, turn)
        for x, y, turn in ((8, 20, 30), (21, 36, -25), (34, 20, 30), (46, 36, -25), (8, 48, 40), (34, 48, 20))))


def floor_piece(name, picture, edge="#b98552"):
    """One cell of floor. It reaches a little under the next cells. Where no cell is in front of it, the
    edge shows that the floor lies on a low step."""
    step = (area([(0, CELL, -7), (0, 0, -7), (0, 0, 0), (0, CELL, 0)], edge, 1.2)
            + area([(0, 0, -7), (CELL, 0, -7), (CELL, 0, 0), (0, 0, 0)], dark(edge, 0.25), 1.2))
    return thing(
        name,
        step + on_floor(-0.8, -0.8, 0,
                        f'<g transform="scale({(CELL + 1.6) / CELL:.4f})">{clipped(CELL, CELL, picture)}</g>'), 1, 1,
        4, 10)


def floor_boards(colour, seed):
    rng = random.Random(seed)
    return "".join(
        rect(0, row * 10, CELL, 10.5, mix(colour, rng.choice(("#fff3cf", "#9a6a3a")),
                                          rng.random() * 0.22))
        + rect(0, row * 10, CELL, 0.9, dark(colour, 0.3))
        + rect(rng.uniform(6, 44), row * 10, 0.9, 10, dark(colour, 0.3)) for row in range(5))


def checkered():
    return "".join(
        rect(x, y, 25, 25, "#fffaf0" if (x + y) % 50 == 0 else "#a9c9a4") + rect(x, y, 25, 0.8, "#cfc4b0")
        + rect(x, y, 0.8, 25, "#cfc4b0") for x in (0, 25) for y in (0, 25))


def pane(width, height, curtains=False):
    drawn = (rect(0, 0, width, height, FRAME, LINE, 2) + rect(3, 3, width - 6, height - 6, GLASS) + path(
        f"M5 {height * 0.35:.0f}l{width * 0.5:.0f} {height * 0.5:.0f}h5l{-width * 0.6:.0f} {-height * 0.6:.0f}z",
        "#fff", opacity=0.5))
    drawn += rect(width / 2 - 1, 2, 2, height - 4, FRAME)
    if curtains:
        drawn += path(
            f"M3 3q5 {height * 0.4:.0f} 1 {height - 6}h{width * 0.3:.0f}q-2 {-height * 0.5:.0f} {-width * 0.3:.0f} {-height + 6}z",
            "#f7b8c0", 1)
    return drawn


def round_shop_window():
    picture = (circle(25, 32, 15, FRAME, LINE) + circle(25, 32, 11.5, GLASS)
               + path("M17 30l12 10h4l-13 -14z", "#fff", opacity=0.5) + rect(24, 21, 2, 22, FRAME)
               + rect(14, 31, 22, 2, FRAME))
    pot = (rect(20, 15, 10, 7, "#d9734f", 1.2, 1) + circle(22, 24, 3.4, "#5da93c", 0.8)
           + circle(28, 24, 3.4, "#5da93c", 0.8) + circle(25, 27, 3, "#ff6f91", 0.8))
    return RIGHT.hang((0, 0, 0), picture + rect(10, 12, 30, 3.6, WOOD, 1.2, 1) + pot)


def bay_window():
    drawn = area([(2, -6, 14), (48, -6, 14), (50, 0, 14), (0, 0, 14)], WOOD)
    drawn += (RIGHT.hang((12, -6, 16), pane(26, 32)) + plane(
        (0, 0, 16), (1, -0.5, 0), (0, 0, 1), pane(12, 32, True)) + plane((38, -6, 16), (1, 0.5, 0),
                                                                         (0, 0, 1), pane(12, 32)))
    return (drawn + area([(0, 0, 48), (12, -7, 48), (38, -7, 48), (50, 0, 48), (38, -7, 52),
                          (12, -7, 52)], WOOD) + RIGHT.hang(
                              (8, -8, 8),
                              rect(0, 0, 34, 7, "#b06a35", LINE, 1) + "".join(
                                  circle(4 + k * 5, 9 + k % 2 * 2, 3.4, (*BRIGHT, "#5da93c", "#ff6f91")[k], 0.7)
                                  for k in range(6))))


DOOR_FRAME, DOOR_LENGTH, DOOR_POST = "#4f9f8f", 2 * CELL, 11


def door_wing(width):
    """One half of the glass door, with a knob."""
    glass = rect(0, 0, width, 60, "#c9eef7", LINE, fill_opacity=0.55) + path("M6 14l24 34h-9l-15 -21z", "#fff",
                                                                             opacity=0.5)
    frame = (rect(0, 0, width, 13, DOOR_FRAME, 1.2) + rect(0, 0, 4, 60, DOOR_FRAME, 1.1)
             + rect(width - 4, 0, 4, 60, DOOR_FRAME, 1.1) + rect(0, 55, width, 5, DOOR_FRAME, 1.1))
    return glass + frame + circle(width - 7, 27, 2.2, "#ffd24d", 1)


def door_post(y):
    return block(0, y, 0, THICK, DOOR_POST, 64, DOOR_FRAME) + block(-1.5, y - 1.5, 0, THICK + 3, DOOR_POST + 3, 8,
                                                                    "#f6e6cc")


def shop_door():
    """The parts of the door in front of a customer who stands in it: the near post, and the arch with the
    bell."""
    arch = f"M0 58v6q6 30 50 30t50 -30v-6h-{DOOR_POST}q-4 22 -39 22t-39 -22z"
    back, front = (LEFT.hang((x, DOOR_LENGTH, 0), path(arch, colour, LINE))
                   for x, colour in ((THICK, dark(DOOR_FRAME, 0.3)), (0, light(DOOR_FRAME, 0.12))))
    bell = path("M43 70q1 11 7 11t7 -11z", "#ffd84d", LINE) + circle(50, 68.6, 2.4, dark("#ffd84d", 0.3), 1)
    sign = circle(50, 92, 13, "#fff3d6", LINE) + blossom(50, 92, 9.6, "#ff7f9f")
    return door_post(0) + back + front + LEFT.hang((0, DOOR_LENGTH, 0), bell + sign)


def shop_door_back(is_open):
    """The parts of the door behind a customer: the far post, the two halves and the stones between them.
    Open halves point to the street."""
    far = DOOR_LENGTH - DOOR_POST
    slabs = rect(0, DOOR_POST, CELL, far - DOOR_POST, "#d3b17c") + "".join(
        rect(x, y, 23, 24, mix("#dcbd8a", "#fff1cf", (x + y) % 7 / 7), 1, 5, line="#b8935f")
        for x in (1, 26) for y in (12, 38, 64))
    if is_open:
        wings = [RIGHT.hang((THICK, y, 2), door_wing(36)) for y in (far, DOOR_POST)]
        return on_floor(0, 0, 0, slabs) + wings[0] + door_post(far) + wings[1]
    width = (far - DOOR_POST) / 2
    wings = [LEFT.hang((THICK / 2, far - at, 2), door_wing(width)) for at in (0, width)]
    return on_floor(0, 0, 0, slabs) + door_post(far) + "".join(wings)


def ivy_doorway():
    """Ivy that grows round the frame of the door."""
    rng = random.Random(8)
    drawn = ""
    for k in range(44):
        share = k / 43
        if share < 0.3:
            x, y = 5, share / 0.3 * 56
        elif share > 0.7:
            x, y = 95, (1 - share) / 0.3 * 56
        else:
            bend = (share - 0.3) / 0.4 * math.pi
            x, y = 50 - 45 * math.cos(bend), 56 + 32 * math.sin(bend)**0.7
        x, y = x + rng.uniform(-4, 4), y + rng.uniform(-3, 3)
        drawn += circle(x, y, rng.uniform(4, 5.6), rng.choice(("#5da93c", "#74bd4b", "#4f9a38")), 0.9,
                        line="#3f7f2f")
        if k % 7 == 3:
            drawn += blossom(x, y, 5, "#fffdf5", outline=0.7)
    return LEFT.hang((0, 100, 0), drawn)


def fern():
    """A big fern in a clay pot."""
    fronds = ""
    for k, (turn, long) in enumerate(((-78, 30), (78, 30), (-52, 34), (52, 34), (-26, 36), (26, 36), (0, 36))):
        frond = "".join(
            path(f"M0 {-j * long / 8:.1f}q-6 -1 -8 4q6 1 8 -4q6 -1 8 4q-6 1 -8 -4z", (
                "#5da93c", "#74bd4b")[k % 2], 0.8, line="#3f7f2f") for j in range(1, 8))
        fronds += moved(0, -17, stroke(f"M0 0v{-long}", "#3f7f2f", 1.6) + frond, turn=turn)
    x, y = point(25, 25)
    pot = path("M-11 -18h22l-3 18q-8 4 -16 0z", "#d9734f", LINE) + rect(-13, -21, 26, 6, "#e08a62", LINE, 2)
    return round_shadow(x + 5, y + 1, 18, 8) + moved(x, y, pot + fronds)


def bookshelf():
    """Books about flowers, and a cat. It covers 2 x 1 cells."""
    rng = random.Random(3)
    books = rect(3, 4, 84, 64, "#6b4a36")
    for shelf in (6, 27, 48):
        x = 6
        while x < 80:
            wide, high = rng.uniform(4, 7.4), rng.uniform(12, 17)
            books += rect(
                x, shelf, wide, high,
                rng.choice(("#e2574c", "#5c9ecf", "#7cc74d", "#ffd24d", "#b388eb", "#fff3d6", "#4f9f8f")), 0.9)
            x += wide + (8 if rng.random() < 0.12 else 0.6)
        books += rect(3, shelf - 3, 84, 3, WOOD, 1)
    drawn = shadow(5, 12, 90, 26, 6) + block(5, 14, 0, 90, 24, 72, WOOD, right=books)
    x, y = point(68, 26, 72)
    cat = (path("M-11 0q-2 -12 8 -14l-1 -9l5 4h5l5 -4l1 10q4 6 0 13z", "#f0a656", LINE)
           + path("M11 -2q9 -1 8 -10", "none", 5) + path("M11 -2q9 -1 8 -10", "none", 2.8, line="#f0a656")
           + circle(1, -15, 1, OUTLINE) + circle(7, -15, 1, OUTLINE)
           + stroke("M-6 -9l5 1M-7 -5l5 0", "#d07f35", 1.6))
    return drawn + moved(x, y, cat)


def counter():
    """Grandmother's counter with worn wood, scissors and string. It covers 1 x 2 cells."""
    panels = "".join(rect(k, 6, 25, 24, "#b97a48", 1.1, 2) for k in (5, 33, 61))
    drawn = (shadow(8, 4, 32, 92, 8) + block(9, 4, 0, 31, 92, 36, "#c88d58", left=panels)
             + block(6, 2, 36, 37, 96, 5, "#e0ac74"))
    x, y = point(24, 72, 41)
    scissors = moved(
        x, y,
        stroke("M-9 -5L8 3M-9 3L8 -5", "#cfd6dd", 2.2) + circle(10, 4.6, 3, "none", 2, line="#e2574c")
        + circle(10, -6, 3, "none", 2, line="#e2574c"))
    string = cylinder(24, 48, 41, "z", 6, 9, "#e8d3a4", "#c9a868")
    paper = (on_floor(12, 12, 41, rect(0, 0, 20, 24, "#fff3d6", 1, 1))
             + bunch(*point(22, 22, 42), 18, random.Random(3), 3, 9, 0.8))
    return drawn + scissors + string + paper


def till():
    """A brass till on a counter. It covers 1 x 2 cells."""
    drawn = (shadow(8, 4, 32, 92, 8)
             + block(9, 4, 0, 31, 92, 34, "#8fb8a8", left="".join(
                 rect(k, 6, 25, 22, "#a9cdbf", 1.1, 2) for k in (5, 33, 61)))
             + block(6, 2, 34, 37, 96, 5, "#fffaf0"))
    brass = "#e8ae3c"
    keys = "".join(circle(7 + k % 4 * 7.4, 5 + k // 4 * 6, 2.4, "#fffaf0", 0.9) for k in range(8))
    drawn += (block(13, 42, 39, 24, 38, 9, brass, left=rect(3, 2.5, 32, 4.6, light(brass, 0.3), 1))
              + block(19, 43, 48, 18, 36, 15, brass, left=keys))
    drawn += block(25, 50, 63, 8, 22, 9, light(brass, 0.2), left=rect(3, 2, 16, 5, "#cfe9f5", 0.9))
    return drawn + "".join(cylinder(18, 22, 39 + k * 2.4, "z", 5, 2.4, "#ffd24d") for k in range(3))


# The places of the buckets on a stand. content/layouts/pieces/FlowerStand.xml puts the goods there.
BUCKETS = ((22, 37, 34), (50, 24, 23), (78, 11, 12))


def empty_bucket(x, y, z, colour):
    """It is dark inside, so that players see from far away that nothing is in it."""
    inside, high = "#3d2a3a", 17
    px, py = point(x, y, z + high)
    return (cylinder(x, y, z, "z", 9, high, colour, light(inside, 0.3), end_radius=12)
            + ellipse(px, py + 1.3, 8.6, 4.1, inside))


def stand(colour, top, style, bucket):
    """A stand with three steps, and an empty bucket on each. It covers 2 x 1 cells."""
    drawn = shadow(4, 4, 92, 42, 8)
    if style == "wood":
        for k, high in ((2, 34), (1, 23), (0, 12)):
            drawn += block(6, 5 + k * 13, 0, 88, 13, high, colour,
                           right="".join(rect(x, 0, 1.1, high, dark(colour, 0.35)) for x in (22, 44, 66)))
    elif style == "iron":
        for k, high in ((2, 38), (1, 26), (0, 14)):
            y = 6 + k * 13
            drawn += "".join(rod((x, y + 6, 0), (x, y + 6, high), colour, 2) for x in (90, 50, 10))
            drawn += (block(6, y, high, 88, 12, 3, light(colour, 0.15)) + RIGHT.hang(
                (6, y, high - 7), stroke("M0 6" + "q5.5 -8 11 0" * 8, colour, 1.6)))
    else:
        for k, high in ((2, 36), (1, 24), (0, 13)):
            drawn += block(
                6 - (2 - k), 5 + k * 13, 0, 88 + 2 * (2 - k), 13, high, colour, right=stroke(
                    f"M12 3q10 {high * 0.3:.0f} 22 {high * 0.5:.0f}M52 2q8 {high * 0.4:.0f} 24 {high * 0.6:.0f}",
                    "#c9c4d0", 1) + rect(0, high - 3.4, 96, 3, top))
    return drawn + "".join(empty_bucket(*place, bucket) for place in BUCKETS)


def little_stall():
    """A stall with blue stripes and a lantern. It covers 2 x 2 cells."""
    drawn = shadow(8, 8, 84, 84, 10)
    drawn += "".join(block(x, y, 0, 5, 5, high, WOOD) for x, y, high in ((85, 85, 56), (8, 85, 60), (85, 10, 66)))
    drawn += block(12, 28, 0, 74, 46, 26, WOOD,
                   left="".join(rect(k, 0, 1.2, 26, dark(WOOD, 0.3)) for k in (11, 23, 35)),
                   right="".join(rect(k, 0, 1.2, 26, dark(WOOD, 0.3)) for k in (15, 30, 45, 60)))
    drawn += (crate(54, 32, 26, 28, 6, ("#f2503b", "#ffd24d"), depth=38)
              + crate(17, 32, 26, 32, 6, ("#7cc74d", "#ffab7a"), depth=38))
    drawn += block(8, 10, 0, 5, 5, 66, WOOD) + when_open(
        lantern(4, 8, 64),
        curtain(LEFT, (8, 90, 0), 82, 64, "#6fb5de", 12) + curtain(RIGHT, (8, 8, 0), 82, 64, "#6fb5de", 12))
    blue, white = "#6fb5de", "#fffaf0"
    for k in range(8):
        start = -1 + k * 12.75
        fill = dark((blue, white)[k % 2], 0.05)
        drawn += area([(start, 4, 64), (start + 12.75, 4, 64), (start + 12.75, 50, 86), (start, 50, 86)], fill,
                      1)
        drawn += RIGHT.hang((start, 4, 64), path("M0 0a6.4 6.4 0 0 0 12.75 0z", dark(fill, 0.12), 1))
    return (drawn + area([(-1, 4, 64), (-1, 50, 86), (-1, 96, 64)], dark(blue, 0.05))
            + area([(-1, 4, 64), (101, 4, 64), (101, 50, 86), (-1, 50, 86)], "none"))


def rug():
    """A rug of woven rings. It covers 2 x 2 cells."""
    return on_floor(
        0, 0, 0, "".join(
            circle(50, 50, r, colour, 1.2 if r == 46 else 0.6)
            for r, colour in ((46, "#d9685f"), (40, "#ffe9c2"), (34, "#6fa8a0"), (26, "#ffe9c2"),
                              (20, "#f0a23c"), (11, "#d9685f"))))


def runner():
    """A long carpet with roses. It covers 1 x 3 cells."""
    roses = "".join(
        circle(25, y, 8, "#f7b8c0", 0.8) + circle(25, y, 4.4, "#ee6f86") + circle(14, y + 12, 3, "#7fae6a")
        + circle(36, y + 12, 3, "#7fae6a") for y in (24, 50, 76, 102, 128))
    return on_floor(
        0, 0, 0,
        rect(5, 4, 40, 142, "#b04a5a", 1.3, 2) + rect(9, 8, 32, 134, "#fff0dc", 0.8, 2) + roses
        + "".join(rect(x, y, 1.6, 4, "#ffe9c2") for x in range(7, 44, 4) for y in (0, 146)))


def pictures():
    return [
        wall_piece("default_wall_left", RIGHT, whitewash()),
        wall_piece("default_wall_right", LEFT, whitewash()),
        wall_piece("20010001l", RIGHT, stripes()),
        wall_piece("20010001r", LEFT, stripes()),
        wall_piece("20010002l", RIGHT, leaf_pattern(), "#a9794f"),
        wall_piece("20010002r", LEFT, leaf_pattern(), "#a9794f"),
        floor_piece("default_floor", floor_boards("#d9b78a", 1)),
        floor_piece("20020001", floor_boards("#e8ae62", 2)),
        floor_piece("20020002", checkered()),
        thing("22060005", shop_door(), 1, 2, 80),
        thing("22060005_back", shop_door_back(False), 1, 2, 80),
        thing("22060005_open", shop_door_back(True), 1, 2, 80),
        thing("23010001", ivy_doorway(), 1, 2, 80),
        thing("23020001", round_shop_window(), 1, 1, 50),
        thing("23020002", bay_window(), 1, 1, 50),
        thing("23030001", fern(), 1, 1, 50),
        thing("23030002", bookshelf(), 2, 1, 90),
        thing("23030003", counter(), 1, 2, 50),
        thing("23040001", rug(), 2, 2, 4),
        thing("23040002", runner(), 1, 3, 4),
        thing("28110001", till(), 1, 2, 70),
        thing("28120001", stand("#d9a468", None, "wood", "#a9c6d3"), 2, 1, 40),
        thing("28120002", stand("#5f9f78", None, "iron", "#d9734f"), 2, 1, 40),
        thing("28120003", stand("#f4f1ee", "#f0c04a", "marble", "#f0c04a"), 2, 1, 40),
        *with_sleeper("28910001", little_stall, 2, 2, 80),
    ]
