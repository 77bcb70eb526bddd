"""The houses of the town in which nothing is made: depots, offices, café, market, guild and station."""
import random

from flowers import BRIGHT, bunch, petals, wildflower
from houses import *
from iso import *
from props import WOOD, barrel, bucket_of_flowers, crate, cup, gold_cup, lantern, round_table, stool
from svg import *

SAGE, SKY_BLUE, ROSE, CREAM = "#6fa8a0", "#79b2d8", "#ff86a0", "#fff0d2"


def barn():
    """A barn with red boards, white doors and a hay loft."""
    white = "#fffaf0"
    cross = lambda x, wide, high: (rect(x, 0, wide, high, white, LINE, 1) + rect(
        x + 4, 4, wide - 8, high - 8, "#c9504a", 1) + stroke(
            f"M{x + 5} 5L{x + wide - 5} {high - 5}M{x + 5} {high - 5}L{x + wide - 5} 5", white, 3.4))
    hay = (rect(59, 92, 32, 30, white, LINE, 2) + rect(63, 96, 24, 22, "#5a3a2c")
           + path("M63 96h24v9q-3 5 -6 1q-3 6 -7 1q-4 5 -7 0q-2 2 -4 -2z", "#f0c659", 1.2))
    return gable_house(
        0, 0, 150, 150, 84, "#d4564c", "#9a7b6d", front=RIGHT, left=cross(42, 34, 62) + cross(75, 34, 62) + hay,
        right=window(18, 30, 24, 26, flowers=False) + window(63, 30, 24, 26, flowers=False)
        + window(108, 30, 24, 26, flowers=False), material=boards, timber=white, smoke=None, attic=False,
        seed=4)


def cellar():
    """A mound of grass with a great round door, buckets of flowers in front, and a little window on top."""
    green = "#86c24c"
    x, y = point(75, 75)
    drawn = round_shadow(x + 10, y + 4, 98, 46)
    drawn += path(f"M{x - 95} {y + 2}q2 -70 58 -90q37 -12 74 0q56 20 58 90q-10 34 -95 46q-85 -12 -95 -46z",
                  green, 2)
    drawn += ellipse(x + 4, y - 64, 54, 22, light(green, 0.3), opacity=0.55)
    rng = random.Random(3)
    for _ in range(22):
        a, b = x + rng.uniform(-40, 80), y + rng.uniform(-70, 24)
        drawn += stroke(f"M{a:.0f} {b:.0f}q-1 -5 -4 -7m4 7v-8m0 8q1 -5 4 -7", "#69a63a", 1.8)
    for a, b, colour in ((48, 26, BRIGHT[1]), (74, 2, BRIGHT[2]), (40, -22, BRIGHT[3]), (-34, -70, BRIGHT[4]),
                         (62, -44, BRIGHT[0]), (24, 8, BRIGHT[0])):
        drawn += wildflower(x + a, y + b, colour, 0.95)
    drawn += (ellipse(x + 10, y - 88, 20, 8, "#e6d8c5", 1.8)
              + path(f"M{x - 6} {y - 89}q0 -20 16 -20q16 0 16 20q-5 5 -16 5t-16 -5z", "#a8e0f0", 1.8)
              + stroke(f"M{x + 10} {y - 109}v24", "#fffaf0", 2))
    stones = "".join(circle(50 + 40 * math.cos(k * math.pi / 10), 34 + 40 * math.sin(k * math.pi / 10), 6.6,
                            mix("#efe2d0", "#b9a796", k % 3 / 2.4), 1) for k in range(11))
    wood = "#4f9f6f"
    porch = (path("M4 0V34a46 46 0 0 0 92 0V0z", "#d8c7b4", LINE) + stones + circle(50, 34, 33, wood, LINE)
             + stroke("M33 7V61M50 2V66M67 7V61", dark(wood, 0.4), 1.6) + moved(50, 34, petals(6, 9, 5.4, 7.4, "#ff8fb4")) + circle(50, 34, 5.6, "#ffd95e", 1)
             + circle(74, 30, 3, "#ffd24d", LINE))
    drawn += LEFT.hang((0, 140, 0), moved(0, 0, porch, 1.25))
    return drawn + bucket_of_flowers(-8, 2, seed=5)


def cafe():
    """A yellow café with two floors, cups on its sign, ivy, and two tables in front."""
    cups = moved(-12, 0, steaming_cup()) + moved(12, 0, steaming_cup())
    front = window(10, 22, 32, 34, lit=True) + door(60, 28, 48, "#c96a4a") + window(108, 22, 32, 34, lit=True)
    front += rect(0, 76, 150, 5, TIMBER) + "".join(window(x, 94, 24, 26) for x in (18, 62, 108))
    flank = rect(0, 76, 112, 5, TIMBER) + "".join(window(x, y, 24, 28) for x in (18, 68) for y in (26, 92))
    house = gable_house(38, 0, 112, 150, 128, "#ffdf8a", "#c8674f", left=front, right=flank + ivy(112, 120), seed=12,
                        timber=TIMBER, pitch=0.72, smoke=0.2)
    terrace = area([(0, 0, 0), (38, 0, 0), (38, 150, 0), (0, 150, 0)], "#e3c79c", 1.2)
    drawn = terrace + house + awning(LEFT, (38, 146, 74), 142, "#e8735a", reach=17)
    drawn += LEFT.hang((20, 106, 58), sign(0, 0, 62, 24, "#fff3d6", cups))
    for x, y, cloth in when_open(((15, 114, "#fffaf0"), (15, 36, "#fffaf0"))):
        drawn += (stool(x + 9, y + 19) + round_table(x, y, 15, 22, cloth=cloth) + cup(x - 3, y + 4, 26)
                  + cup(x + 5, y - 5, 26) + stool(x - 4, y - 20))
    return drawn


def ivy(width, height, seed=3):
    """Ivy that climbs up the right end of a wall."""
    rng = random.Random(seed)
    drawn = ""
    for k in range(58):
        up = k / 58
        x = width - 4 - rng.uniform(0, 16 + 10 * math.sin(up * 9)) * (1.15 - up)
        drawn += circle(x, 4 + up * height * 0.94, rng.uniform(3.4, 5.6), rng.choice(
            ("#5da93c", "#74bd4b", "#4f9a38")), 0.9, line="#3f7f2f")
    return drawn


def steaming_cup():
    """A steaming cup for signs, with y upwards."""
    return (path("M-7 3h14q0 -10 -7 -10t-7 10z", "#e8735a", 1.4) + path("M7 1q5 0 4 -4t-6 -3", "none", 1.6)
            + stroke("M-2 5q-2 2 0 4M2 5q-2 2 0 4", "#8a6a5a", 1.3))


def trophy_house():
    """A small white temple, with a big gold cup on its gable."""
    white, blue, rng = "#f4f2ee", "#5f8fc0", random.Random(6)
    wreath = path("M-15 8q-7 -16 6 -26M15 8q7 -16 -6 -26", "none", 4, line="#6fae45")
    laurel = moved(69, 22, wreath + circle(0, -3, 8, "#ffc93a", 1.4))
    drawn = shadow(0, 0, 150, 150) + block(0, 0, 0, 150, 150, 5, "#d8cfc4") + block(5, 5, 5, 140, 140, 5, "#e6ded2")
    drawn += wall(LEFT, (34, 140, 10), 130, 74, "#dfe8f2", rng, plaster, None,
                  door(50, 30, 54, "#5c8fc7") + window(10, 24, 26, 32) + window(96, 24, 26, 32))
    drawn += wall(RIGHT, (34, 10, 10), 106, 74, "#e8eef5", rng, plaster, None,
                  "".join(window(x, 24, 24, 32) for x in (12, 44, 76)))
    for y in (128, 94, 60, 24):
        drawn += block(8, y - 9, 10, 18, 18, 4, white) + cylinder(17, y, 14, "z", 6.5, 64, white) + block(
            8, y - 9, 76, 18, 18, 6, white)
    drawn += block(4, 6, 82, 142, 138, 7, white) + gable(LEFT, (4, 144, 0), 138, 89, 46, "#eaf1f8", rng) + LEFT.hang(
        (4, 144, 89), laurel)
    return drawn + gable_roof(4, 6, 142, 138, 89, 46, blue, RIGHT, rng, 8) + when_open(
        gold_cup(*point(4, 75, 144), 1.5))


def travel_office():
    """A white house with a tower for watching the sky, a globe on top, and a red biplane beside it."""
    plane_sign = path("M-14 -1l10 3l6 8l3 -1l-3 -7l9 1l3 4l2 -1l-2 -6l2 -6l-2 -1l-3 4h-9l3 -7l-3 -1l-6 8z",
                      "#e2574c", 1.3)
    rng, teal = random.Random(8), "#58a5a0"
    front = window(8, 24, 28, 34) + door(50, 28, 50, "#e2574c") + window(96, 24, 28, 34)
    house = gable_house(0, 0, 132, 96, 78, "#fffaf2", teal, front=RIGHT, right=front,
                        left=window(34, 26, 28, 34, shutters="#e2574c"), smoke=None, seed=8, pitch=0.9,
                        board=sign(10, 2, 62, 24, "#cfe9f5", plane_sign))
    stripes = "".join(rect(0, y, 48, 14, "#e2574c") for y in (96, 124))
    tower_ = shadow(4, 98, 48, 48) + wall(LEFT, (4, 146, 0), 48, 146, "#fffaf2", rng, plaster, None,
                                          stripes + window(12, 34, 24, 30))
    tower_ += wall(RIGHT, (4, 98, 0), 48, 146, "#fffaf2", rng, plaster, None, stripes)
    panes = lambda side: rect(4, 4, side - 8, 22, when_open(GLASS, CLOSED_SHUTTERS), 1.2, 2) + "".join(
        rect(x, 4, 2.4, 22, FRAME) for x in (20, 42))
    tower_ += block(-4, 90, 146, 64, 64, 30, "#fffaf2", left=panes(64), right=panes(64)) + block(
        -9, 85, 176, 74, 74, 6, teal)
    x, y = point(28, 122, 182)
    return tower_ + globe(x, y) + house + when_open(moved(*point(178, 22), biplane(), 0.95))


def globe(x, y):
    """A globe on its stand. (x, y) is its foot, in pixels."""
    land = (f"M{x - 14} {y - 28}q9 -6 15 0q3 6 -3 8q-2 7 -8 4q-6 -4 -4 -12z"
            f"M{x + 4} {y - 12}q8 -5 12 0q-2 9 -9 10q-5 -4 -3 -10z")
    return (stroke(f"M{x} {y + 2}v-6", OUTLINE, 6) + circle(x, y - 18, 19, "#6cc0e6", 1.8) + path(land, "#86c858", 1)
            + path(f"M{x - 19} {y - 30}q-6 25 19 32q12 1 18 -5", "none", 3, line="#c98d55")
            + ellipse(x - 7, y - 26, 5, 3.6, "#ffffff", opacity=0.7))


def biplane():
    """A biplane that faces the lower left. It stands on (0, 0), in pixels."""
    red = "#e2574c"
    drawn = round_shadow(4, 0, 44, 16)
    drawn += (path("M30 -34l14 -12l5 3l-5 15z", dark(red, 0.1), 1.5)
              + path("M26 -26l20 -4l4 3l-18 8z", light(red, 0.15), 1.5))
    drawn += path("M-36 -7L24 -37l18 10L-18 2z", light(red, 0.12), 1.5)
    drawn += (path("M-27 -16q2 -12 14 -15l40 -6l16 6q-16 16 -42 25q-20 6 -28 -10z", red, 1.6)
              + path("M-20 -22q12 -8 34 -9", "none", 3, line="#fff3d6"))
    drawn += "".join(
        stroke(f"M{a} {b}v-22", OUTLINE, 2.4) for a, b in ((-24, -12), (-10, -5), (14, -30), (30, -24)))
    drawn += (path("M-37 -32L23 -62l18 10L-19 -23z", light(red, 0.2), 1.6)
              + path("M-28 -34L21 -58l5 3L-23 -31z", "#fff3d6"))
    drawn += (ellipse(-27, -15, 6.4, 8.6, "#4b4350", 1.6) + ellipse(-31, -14, 3, 17, "#f2dfae", 1.4)
              + circle(-31, -14, 3, "#ffd84d", 1.2))
    return (drawn + "".join(
        circle(a, b, 6.4, "#3d3235", 1.4) + circle(a, b, 2.6, "#fff3d6") for a, b in ((-14, 0), (2, 0))))


def clock_hall():
    """A square tower with clocks and notice boards."""
    note = lambda x: (rect(x, 24, 34, 36, "#b97a45", LINE, 2) + rect(x + 3, 27, 28, 30, "#e6c79a") + when_open(
        rect(x + 5, 42, 10, 13, "#fffaf0", 0.8) + rect(x + 18, 45, 11, 10, "#ffe9a8", 0.8)
        + rect(x + 6, 29, 12, 10, "#cfe9f5", 0.8) + rect(x + 20, 29, 9, 13, "#ffd9dd", 0.8)))
    rng = random.Random(5)
    drawn = shadow(0, 0, 150, 150)
    base = {
        LEFT: note(12) + door(60, 30, 52, "#5c6fb0") + note(104), RIGHT: note(14) + window(62, 28, 26, 32)
        + note(102)
    }
    drawn += (wall(LEFT, (0, 150, 0), 150, 74, "#f2e3c4", rng, plaster, TIMBER, base[LEFT])
              + wall(RIGHT, (0, 0, 0), 150, 74, "#f2e3c4", rng, plaster, TIMBER, base[RIGHT]))
    drawn += hipped_roof(0, 0, 150, 150, 74, 28, 36, "#6c86c4")
    x, size = 36, 78
    for side, corner in ((LEFT, (x, x + size, 96)), (RIGHT, (x, x, 96))):
        drawn += wall(side, corner, size, 92, "#fbeccb", rng, boards, "#c98d55",
                      clock(size / 2, 52, 25) + window(27, 3, 24, 20, flowers=False))
    return drawn + pointed_roof(x, x, size, 188, 74, "#6c86c4", "#ffd24d")


def hipped_roof(x, y, width, depth, foot, rise, inset, colour, overhang=10):
    """A roof that slopes on all sides up to a flat top."""
    low = [(x - overhang, y + depth + overhang), (x - overhang, y - overhang),
           (x + width + overhang, y - overhang), (x + width + overhang, y + depth + overhang)]
    high = [(x + inset, y + depth - inset), (x + inset, y + inset), (x + width - inset, y + inset),
            (x + width - inset, y + depth - inset)]
    rng = random.Random(colour)
    drawn = ""
    for side, a, b in ((LEFT, 0, 1), (RIGHT, 1, 2)):
        long = (depth if side == LEFT else width) + 2 * overhang
        run = inset + overhang
        slope = math.hypot(run, rise)
        up = (-side.out[0] * run / slope, -side.out[1] * run / slope, rise / slope)
        outline = path(f"M0 0H{long}L{long - run} {slope}H{run}z")
        drawn += plane((*low[a], foot), (*side.right, 0), up,
                       cut_out(f"slope{a}", outline, tiles(long, slope, colour, rng)))
        corners = [(*low[a], foot), (*low[b], foot), (*high[b], foot + rise), (*high[a], foot + rise)]
        drawn += (area(corners, VIOLET_SHADE, 0, opacity=0.2) if side == RIGHT else "") + area(corners, "none")
        drawn += area([(*low[a], foot - 4), (*low[b], foot - 4), (*low[b], foot), (*low[a], foot)],
                      dark(colour, 0.35))
    return drawn + area([(px, py, foot + rise) for px, py in high], light(colour, 0.2))


def market_hall():
    """An open hall: striped roofs over crates of fruit and flowers."""
    drawn = shadow(0, 0, 200, 150)
    drawn += area([(0, 0, 0), (200, 0, 0), (200, 150, 0), (0, 150, 0)], "#e9d2a4")
    posts = [(x, y) for x in (193, 97, 2) for y in (143, 72, 2)]
    drawn += "".join(block(x, y, 0, 6, 6, 78, WOOD) for x, y in posts if x > 100 or y > 100)
    goods = (("#f2503b", "#ff8a6b"), ("#ffd24d", "#ffb02e"), ("#7cc74d", "#a5dd77"), ("#b388eb", "#ff8fb0"),
             ("#ffab7a", "#f2503b"), ("#fffdf5", "#ffd24d"))
    stalls = [(x, y) for x in (140, 78, 16) for y in (96, 24)]
    for k, (x, y) in enumerate(when_open(stalls)):
        drawn += (block(x, y, 0, 44, 34, 18, "#b97a45") + crate(x + 2, y + 3, 18, 19, 7, goods[k], depth=28)
                  + crate(x + 23, y + 3, 18, 19, 7, goods[(k + 2) % 6], depth=28))
    drawn += when_open(bucket_of_flowers(68, 12, 0, seed=2) + bucket_of_flowers(12, 78, 0, "#ffb98a", seed=5)
                       + bucket_of_flowers(130, 10, 0, seed=8))
    drawn += "".join(block(x, y, 0, 6, 6, 78, WOOD) for x, y in posts if x < 100 and y < 100)
    drawn += when_open("", curtain(LEFT, (0, 150, 0), 150, 80, "#ffd9a0")
                       + curtain(RIGHT, (0, 0, 0), 200, 80, "#ffd9a0"))
    drawn += striped_roof(0, 76, 200, 74, 84, 30, "#5fa8d8") + striped_roof(0, 0, 200, 74, 84, 30, "#f0905a")
    return drawn


def striped_roof(x, y, width, depth, foot, rise, colour, stripe=18):
    """A saddle roof of cloth along x, with a scalloped hem."""
    front, ridge, over = y - 8, y + depth / 2, 6
    count = round((width + 2 * over) / stripe)
    wide = (width + 2 * over) / count
    drawn = area([(x - over, y + depth + 8, foot - 6), (x - over, ridge, foot + rise),
                  (x - over, front, foot - 6)], dark(colour, 0.12))
    for k in reversed(range(count)):
        fill = (colour, "#fffaf0")[k % 2]
        start = x - over + k * wide
        drawn += area([(start, front, foot - 6), (start + wide, front, foot - 6),
                       (start + wide, ridge, foot + rise), (start, ridge, foot + rise)], dark(fill, 0.06), 1)
        drawn += RIGHT.hang((start, front, foot - 6),
                            path(f"M0 0a{wide / 2:.1f} {wide / 2:.1f} 0 0 0 {wide:.1f} 0z", dark(fill, 0.14),
                                 1))
    return (drawn + area([(x - over, front, foot - 6), (x + width + over, front, foot - 6),
                          (x + width + over, ridge, foot + rise), (x - over, ridge, foot + rise)], "none"))


def guild_hall():
    """A long hall with a corner tower under violet roofs."""
    crest = (path("M-9 8h18q1 -13 -9 -18q-10 5 -9 18z", "#7a6fc0", 1.4)
             + blossom(0, 1, 6, "#ffd24d", "#fff", 0.8))
    front = ("".join(
        window(x, 36, 30, 44, lit=lit) for x, lit in ((84, False), (126, True), (222, True), (262, False)))
             + door(168, 44, 72, "#8e4b35"))
    hall = gable_house(0, 20, 300, 180, 110, "#fbe3b8", "#7a6fc0", front=RIGHT, pitch=0.78, right=front,
                       left=window(20, 38, 30, 42) + window(74, 38, 30, 42), timber=TIMBER, smoke=0.2, seed=31,
                       board=sign(152, 6, 76, 28, "#fff3d6", crest))
    clocked = window(23, 98, 28, 38) + clock(37, 162, 15) + window(23, 32, 28, 38)
    steps = block(160, 8, 0, 60, 12, 5, "#d8c7b4") + block(165, 0, 0, 50, 10, 2.5, "#d8c7b4")
    return hall + steps + tower(0, 0, 74, 196, "#fbe3b8", "#7a6fc0", clocked, clocked)


def gift_house():
    """A round house, tied up with a ribbon like a present."""
    wall_colour, ribbon = "#ffd9e0", "#ee4f6f"
    x, y = point(75, 75)
    drawn = round_shadow(x + 10, y + 6, 98, 44)
    drawn += (path(f"M{x - 82} {y - 74}V{y}a82 41 0 0 0 164 0V{y - 74}z", wall_colour, 1.8)
              + path(f"M{x + 34} {y - 74}V{y + 37}q40 -10 48 -37V{y - 74}z", VIOLET_SHADE, opacity=0.14))
    drawn += path(f"M{x - 82} {y - 8}a82 41 0 0 0 164 0v8a82 41 0 0 1 -164 0z", "#c3b3a6", 1.4)
    drawn += path(f"M{x - 16} {y - 70}V{y + 40}q16 2 32 0V{y - 70}z", ribbon, 1.6)
    drawn += (LEFT.hang((point_under(x - 52, y + 32)), door(0, 28, 48, "#4f9f8f"))
              + RIGHT.hang(point_under(x + 34, y + 18), window(0, 0, 28, 32, flowers=True)))
    drawn += path(f"M{x - 94} {y - 66}q8 -40 94 -78q86 38 94 78a94 45 0 0 1 -188 0z", "#f58aa6", 1.8)
    for row in range(4):
        half, high = 84 - row * 19, y - 50 - row * 20
        drawn += path(f"M{x - half} {high}a{half} {half * 0.46:.0f} 0 0 0 {half * 2} 0", "none", 1.3,
                      line="#c9607e", opacity=0.7)
    drawn += path(f"M{x - 18} {y - 23}q0 -60 12 -118h12q12 58 12 118q-18 4 -36 0z", ribbon, 1.6)
    bow = (path("M0 0q-12 -24 -32 -18q-10 14 4 22q16 6 28 -4z", ribbon, 1.8)
           + path("M0 0q12 -24 32 -18q10 14 -4 22q-16 6 -28 -4z", ribbon, 1.8))
    bow += (path("M-24 -12q10 0 17 9M24 -12q-10 0 -17 9", "none", 2.4, line=dark(ribbon, 0.3))
            + ellipse(0, -1, 8, 7, light(ribbon, 0.2), 1.8))
    return drawn + moved(x, y - 142, bow, 1.1)


def point_under(px, py):
    """The place on the ground that is shown at this pixel of the picture."""
    along, back = px / PIXELS_ACROSS, -py / PIXELS_DOWN
    return (along + back) / 2, (back - along) / 2, 0


def guild_order_house():
    """An open shed with a huge scale."""
    drawn = shadow(0, 0, 150, 150) + area([(0, 0, 0), (150, 0, 0), (150, 150, 0), (0, 150, 0)], "#e0c49a")
    rng = random.Random(14)
    drawn += (wall(RIGHT, (0, 140, 0), 150, 92, "#e8b27a", rng, boards)
              + wall(LEFT, (140, 150, 0), 150, 92, "#e8b27a", rng, boards))
    drawn += (crate(108, 96, 0, 26, 18, ("#f2503b", "#ffd24d")) + crate(78, 112, 0, 24, 18, ("#7cc74d", ))
              + barrel(122, 60) + barrel(122, 34))
    drawn += (bucket_of_flowers(30, 126, 0, seed=3, size=10)
              + bucket_of_flowers(54, 124, 0, "#ffb98a", seed=4, size=10))
    x, y = point(92, 48)
    brass = "#f0b93a"
    drawn += (ellipse(x, y + 2, 26, 12, dark(brass, 0.2), 1.6) + stroke(f"M{x} {y}v-66", OUTLINE, 9)
              + stroke(f"M{x} {y}v-66", brass, 5.5))
    drawn += (stroke(f"M{x - 44} {y - 58}L{x + 44} {y - 70}", OUTLINE, 7.5)
              + stroke(f"M{x - 44} {y - 58}L{x + 44} {y - 70}", brass, 4.4)
              + circle(x, y - 66, 6, light(brass, 0.4), 1.6))
    for dx, top, load in ((-44, -58, ("#f2503b", "#ffd24d", "#ff8a6b")), (44, -70, ("#7cc74d", "#b388eb"))):
        dish = top + 38
        drawn += stroke(f"M{x + dx} {y + top}l-18 36M{x + dx} {y + top}l18 36", OUTLINE, 1.6)
        drawn += "".join(
            circle(x + dx + (k - len(load) / 2 + 0.5) * 10, y + dish - 6, 5.6, colour, 1.2)
            for k, colour in enumerate(load))
        drawn += path(f"M{x + dx - 22} {y + dish - 3}h44q-4 13 -22 13t-22 -13z", brass, 1.6)
    drawn += when_open("", curtain(LEFT, (0, 150, 0), 150, 94, "#b9aee0")
                       + curtain(RIGHT, (0, 0, 0), 150, 94, "#b9aee0"))
    drawn += block(2, 2, 0, 7, 7, 96, WOOD)
    return drawn + hipped_roof(0, 0, 150, 150, 98, 56, 62, "#7a6fc0", 8)


def kiosk():
    """A green kiosk with newspapers on strings."""
    green = "#4f9f6f"
    rng = random.Random(2)
    papers = lambda width: stroke(f"M5 52h{width - 10}", "#fff3d6", 1.4) + "".join(
        rect(x, 34, 13, 18, shade, 1, 1) + rect(x + 2.5, 44, 8, 4, "#8a8f98") + rect(
            x + 2.5, 37, 8, 1.2, "#b9bec6") + rect(x + 2.5, 40, 8, 1.2, "#b9bec6")
        for x, shade in zip(range(9,
                                  int(width) - 14, 17), ("#fffaf0", "#ffe9c9", "#fffaf0", "#e8f1f5")))
    counter = (rect(12, 24, 66, 34, "#4a3a34", LINE, 2) + rect(14, 24, 62, 12, "#f0c659")
               + rect(8, 20, 74, 5, "#fff3d6", LINE, 1))
    drawn = shadow(4, 4, 90, 90, 12)
    drawn += (wall(LEFT, (5, 95, 0), 90, 66, green, rng, boards, "#fff3d6",
                   when_open(counter, closed_window(14, 24, 62, 34, "#e8cfa0")))
              + wall(RIGHT, (5, 5, 0), 90, 66, green, rng, boards, "#fff3d6", when_open(papers(90))))
    drawn += pointed_roof(5, 5, 90, 68, 44, "#3f8a5f", overhang=9)
    x, y = point(50, 50, 112)
    news = (rect(-15, -20, 30, 20, "#fffaf0", 1.6, 2) + rect(-11, -16, 10, 8, "#8fb8d0")
            + "".join(rect(2, -16 + k * 4, 9, 1.8, "#8a8f98") for k in range(4))
            + rect(-11, -5.5, 22, 1.8, "#8a8f98"))
    return drawn + awning(LEFT, (5, 92, 62), 84, "#f2c14e", reach=12, drop=9) + moved(x, y + 4, news)


def station():
    """A long house with a clock and a blue canopy on the side of the rails."""
    train = (path("M-14 -7h26v8h-9v7h-17z", "#e2574c", 1.4) + circle(-8, -7, 3.4, "#3d3235", 1)
             + circle(3, -7, 3.4, "#3d3235", 1) + rect(6, 1, 4, 7, "#4b4350", 1))
    windows = "".join(window(x, 30, 30, 38, flowers=False, lit=True) for x in (14, 58, 212, 256))
    front = windows + door(102, 34, 58, "#8e4b35") + door(164, 34, 58, "#8e4b35") + clock(150, 62, 11)
    house = gable_house(0, 0, 300, 150, 98, "#f6c9a0", "#5f86a8", front=RIGHT, pitch=0.85, right=front,
                        left=window(26, 32, 28, 38) + window(96, 32, 28, 38), seed=12, smoke=0.18,
                        board=sign(112, 6, 76, 27, "#39617f", train))
    return house + awning(RIGHT, (4, 0, 84), 292, "#5c9ecf", reach=22, drop=13, stripe=13, second="#f4fbff")


def inn(ruined=False):
    """An inn with two floors and a tall tiled roof. As a ruin it is boarded up and has a hole in the roof."""
    colour, roof = ("#d9cbb8", "#a3785f") if ruined else ("#ffe6bd", "#c9573f")
    boarded = lambda x, y, wide, high: (rect(x, y, wide, high, "#5a463c", LINE, 1) + "".join(
        moved(x + wide / 2, y + high * share, rect(-wide / 2 - 3, -3, wide + 6, 6, "#b98a5a", 1.2, 1), turn=turn
              ) for share, turn in ((0.2, -6), (0.5, 5), (0.8, -3))))
    opening = boarded if ruined else (lambda x, y, wide, high: window(x, y, wide, high, lit=(x + y) % 3 != 0))
    front = ("".join(opening(x, 92, 26, 32) for x in (18, 62, 112, 156)) + opening(20, 26, 30, 34)
             + opening(150, 26, 30, 34))
    front += boarded(82, 2, 36, 56) if ruined else door(82, 36, 60, "#8e4b35")
    flank = "".join(opening(x, y, 26, 32) for x in (26, 87, 148) for y in (28, 92))
    beam = rect(0, 74, 200, 6, TIMBER, 1)
    house = gable_house(0, 0, 200, 200, 138, colour, roof, pitch=0.92, left=beam + front, right=beam + flank,
                        timber=TIMBER, seed=41, smoke=None if ruined else 0.25, attic=not ruined,
                        board="" if ruined else sign(70, 4, 60, 26, "#fff3d6", bed_pictogram()))
    if ruined:
        torn = path("M-34 6l9 -16l-4 -12l17 -6l8 -15l16 5l13 -6l4 16l13 7l-8 15l3 13l-16 5l-7 14l-16 -7l-15 6l-3 -13z",
                    "#3f2c2a")
        rafters = "".join(outlined_stroke(f"M{k * 17 - 20} {k * 8.5 + 32}l36 -58", "#a8794e", 4.6) for k in (-1, 0, 1))
        hole = cut_out("hole", torn, torn + rafters) + torn.replace('fill="#3f2c2a"', f'fill="none" stroke="{OUTLINE}" stroke-width="2"')
        x, y = point(58, 96, 196)
        leaves = ((0, 20), (6, 10), (1, 0), (8, -8), (3, -16), (12, 2), (14, 18), (10, -24))
        ivy = "".join(
            circle(a, b, 5.4, ("#5da93c", "#6fb84a")[k % 2], 1, line="#3f7f2f")
            for k, (a, b) in enumerate(leaves))
        return house + moved(x, y, hole, 0.9) + moved(*point(0, 190, 40), ivy)
    return (house + "".join(lantern(-12, y, 70, "#ff9f5a") for y in (140, 62))
            + lantern(20, -12, 72, "#ff9f5a") + lantern(180, -12, 72, "#ff9f5a"))


def bed_pictogram():
    return (path("M-13 -7v13M-13 -3h26M13 -7v8", "none", 3) + rect(-10, -2, 7, 5, "#fffaf0", 1.2, 2)
            + rect(-3, -2, 15, 6, "#e2574c", 1.2, 2))


def guild_houses():
    """The three guild houses as they stand on the map. While they sleep, they are one picture."""
    return moved(*point(50, 200), guild_hall()) + moved(*point(200, 0), guild_order_house()) + gift_house()


def pictures():
    return [
        thing("24010001", barn(), 3, 3, 170),
        thing("24020001", cellar(), 3, 3, 100),
        *with_sleeper("28130001", station, 6, 3, 170, 50),
        *with_sleeper("28150001", market_hall, 4, 3, 110),
        *with_sleeper("28160001", cafe, 3, 3, 150),
        *with_sleeper("28920001", trophy_house, 3, 3, 200),
        *with_sleeper("28930001", travel_office, 4, 3, 190),
        *with_sleeper("28940001", clock_hall, 3, 3, 260),
        thing("28950001", guild_hall(), 6, 4, 260),
        thing("28960001", gift_house(), 3, 3, 150),
        thing("28970001", guild_order_house(), 3, 3, 140),
        *with_sleeper("28980001", kiosk, 2, 2, 130),
        *with_sleeper("28990001", lambda: inn(ruined=True), 4, 4, 230, also=("build_0", )),
        thing("28990002", inn(), 4, 4, 240),
        thing("28950001_lock", asleep(guild_houses), 7, 8, 260),
    ]
