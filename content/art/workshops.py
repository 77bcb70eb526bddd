"""The houses where things are made, the mine and the ferry."""
import random

from buildings import SAGE, point_under
from domes import brick_dome, round_wall, taper
from flowers import BRIGHT, bunch, wildflower
from houses import *
from iso import *
from props import WOOD, barrel, bucket_of_flowers, crate, cup, logs, round_table, steam, stool
from svg import *

CRYSTAL = "#6fd0e8"


def bakery():
    """A bakery with cream walls, an orange awning, and a great oven beside the house."""
    bread = (path("M-14 -5q-4 12 5 13h18q9 -1 5 -13z", "#f0b25e", LINE)
             + stroke("M-6 0v5M1 0v5M8 0v5", "#a8683a", 1.8))
    front = window(9, 24, 36, 36, lit=True, flowers=False) + door(58, 28, 50, "#a8683a")
    house = gable_house(0, 50, 150, 100, 84, "#ffe9c2", "#d9603f", left=front,
                        right=window(104, 28, 26, 32, shutters=SAGE), timber=TIMBER, smoke=None, seed=9, pitch=0.8,
                        board=sign(18, 4, 58, 24, "#fff3d6", bread))
    x, y = point(66, 26)
    oven = round_shadow(x + 8, y + 3, 46, 20) + brick_dome(x, y, 42) + cylinder(66, 26, 88, "z", 11, 66, "#b8624a",
                                                                                "#4a2b2b")
    return (house + awning(LEFT, (0, 147, 70), 50, "#f0a23c") + oven
            + LEFT.hang(point_under(x - 24, y + 16), moved(0, 0, oven_mouth(), 1.25)) + moved(*point(8, 20), peel()))


def oven_mouth():
    return (path("M-17 0V17a17 16 0 0 0 34 0V0z", "#e6d8c5", LINE)
            + path("M-11 0V16a11 11 0 0 0 22 0V0z", "#4a2b2b", LINE)
            + path("M-8 1q-1 10 5 14q3 -5 5 -4q4 -2 5 -10z", "#ff8a3c") + path("M-3 1q0 7 3 8q3 -3 3 -8z", "#ffd95e"))


def peel():
    """Two loaves on the baker's long shovel, which lies on a stand."""
    loaf = path("M-8 0q-1 -8 8 -8t8 8q-8 3 -16 0z", "#e9a552", 1.3) + stroke("M-3 -6v3M2 -6v3", "#a8683a", 1.4)
    return (stroke("M-18 9L24 -12", OUTLINE, 5.6) + stroke("M-18 9L24 -12", "#d9a868", 3.2)
            + ellipse(-20, 9, 15, 7, "#e8c08a", 1.5) + moved(-25, 8, loaf, 0.9) + moved(-14, 10, loaf, 0.9))


def hive(x, y, colour):
    drawn = "".join(
        rod((x + a, y + b, 0), (x + a, y + b, 8), "#8a6a5a", 1.6)
        for a, b in ((20, 20), (20, 2), (2, 20), (2, 2)))
    drawn += block(x, y, 7, 22, 22, 13, colour, left=rect(5, 3, 12, 2.6, "#4a3530"),
                   right=rect(3, 6, 16, 1.4, dark(colour, 0.3)))
    return (drawn
            + block(x, y, 20, 22, 22, 11, light(colour, 0.2), right=rect(3, 5, 16, 1.4, dark(colour, 0.2)))
            + block(x - 2, y - 2, 31, 26, 26, 4, "#e7d5b8"))


def bee(x, y, scale=1):
    return moved(
        x, y,
        ellipse(-3, -5, 3.4, 5, "#eaf6ff", 0.8) + ellipse(3, -5, 3.4, 5, "#eaf6ff", 0.8)
        + ellipse(0, 0, 6, 4.2, "#ffc933", 1.1) + stroke("M-1.6 -3.6v7.2M2 -3.4v6.8", OUTLINE, 1.7), scale)


def bee_garden():
    """Four painted beehives round a hut, in a meadow of flowers."""
    rng = random.Random(6)
    drawn = area([(3, 3, 0), (147, 3, 0), (147, 147, 0), (3, 147, 0)], "#93cf55", 1.4)
    spots = sorted(((rng.uniform(10, 140), rng.uniform(10, 140)) for _ in range(60)),
                   key=lambda spot: -spot[0] - spot[1])
    blossoms = [(x + y, wildflower(*point(x, y), rng.choice(BRIGHT), 0.8)) for x, y in spots]
    drawn += "".join(picture for depth, picture in blossoms if depth > 170)
    drawn += gable_house(62, 62, 76, 76, 54, "#f3d9a4", "#e0a93f", left=door(24, 24, 42, "#8a5a3a"),
                         right=window(26, 18, 24, 24), material=planks, surface=thatch, smoke=None, attic=False,
                         seed=5, overhang=9)
    drawn += (hive(22, 112, "#ff9fb5") + hive(114, 20, "#7fc4dd") + hive(18, 64, "#ffd95e")
              + hive(64, 16, "#a5dd77"))
    drawn += "".join(picture for depth, picture in blossoms if depth < 75)
    return (drawn + "".join(
        bee(*point(x, y, z), scale)
        for x, y, z, scale in ((20, 90, 58, 0.9), (92, 12, 56, 1), (40, 30, 62, 0.8), (60, 130, 100, 0.8))))


def tea_house():
    """A round house that looks like a teapot: its roof is the lid, and its chimney the spout."""
    blue, cream = "#4f88bd", "#fdf6e6"
    x, y = point(86, 88)
    drawn = area([(0, 0, 0), (150, 0, 0), (150, 150, 0),
                  (0, 150, 0)], "#d9e3d0", 1.2) + round_shadow(x + 12, y + 4, 78, 36)
    spout = f"M{x + 50} {y - 18}Q{x + 78} {y - 26} {x + 86} {y - 74}"
    handle = f"M{x - 56} {y - 66}Q{x - 100} {y - 70} {x - 92} {y - 38}Q{x - 86} {y - 14} {x - 58} {y - 14}"
    for line, wide in ((spout, 22), (handle, 12)):
        drawn += stroke(line, OUTLINE, wide + 4) + stroke(line, blue, wide) + stroke(
            line, light(blue, 0.35), wide * 0.3)
    drawn += ellipse(x + 86, y - 76, 13, 5, dark(blue, 0.5), 1.8)
    belly = (f"M{x - 56} {y + 2}Q{x - 84} {y - 36} {x - 54} {y - 78}H{x + 54}Q{x + 84} {y - 36} {x + 56} {y + 2}"
             f"Q{x + 40} {y + 28} {x} {y + 28}Q{x - 40} {y + 28} {x - 56} {y + 2}z")
    painted = (path(f"M{x - 90} {y - 64}Q{x} {y - 30} {x + 90} {y - 64}V{y - 90}H{x - 90}z", "#a9cdea") + "".join(
        circle(x + a, y + b, 3.4, blue)
        for a, b in ((-56, -50), (-34, -41), (-11, -37), (12, -37), (35, -41), (57, -50))) + path(
            f"M{x + 30} {y - 90}Q{x + 50} {y - 20} {x + 20} {y + 40}H{x + 100}V{y - 90}z", VIOLET_SHADE, opacity=0.13))
    drawn += path(belly, cream) + cut_out("belly", path(belly), painted) + path(belly, "none", 1.9)
    drawn += LEFT.hang(point_under(x - 46, y + 15), door(0, 28, 48, blue)) + RIGHT.hang(
        point_under(x + 20, y - 2), window(0, 0, 28, 30))
    lid = (f"M{x - 66} {y - 72}Q{x - 44} {y - 118} {x} {y - 122}Q{x + 44} {y - 118} {x + 66} {y - 72}"
           f"A66 25 0 0 1 {x - 66} {y - 72}z")
    rows = "".join(
        path(f"M{x - half} {y - up}a{half} {half * 0.38:.0f} 0 0 0 {2 * half} 0", "none", 1.3, line=dark(blue, 0.3))
        for half, up in ((62, 84), (53, 97), (40, 109)))
    drawn += path(lid, blue) + cut_out("lid", path(lid),
                                       rows + ellipse(x - 26, y - 96, 22, 9, light(blue, 0.5), opacity=0.5))
    drawn += path(lid, "none", 1.9) + ellipse(x, y - 123, 13, 5, light(blue, 0.25), 1.6) + circle(
        x, y - 132, 8, "#ffd24d", 1.6)
    table = stool(18, 40) + round_table(16, 20, 15, 20, cloth="#cfe9f5") + cup(11, 24, 24) + cup(21, 14, 24, "#ffd9e0")
    return drawn + table + stool(2, 6) + bucket_of_flowers(10, 138, seed=4) + bucket_of_flowers(136, 10, seed=6)


def perfumery():
    """A low violet house with its gable at the front. Its tower is a bottle of perfume."""
    copper, violet = "#d9824a", "#8e6bc0"
    still = (rect(14, 20, 62, 50, FRAME, LINE, 3) + rect(18, 24, 54, 42, "#5f4a6a") + rect(18, 24, 54, 5, "#b98a5a")
             + path("M28 29q-6 20 10 22h4v7h6v-7h4q14 -2 8 -22z", copper, 1.4)
             + path("M45 58q18 6 20 -16v-13", "none", 3.4, line=OUTLINE)
             + path("M45 58q18 6 20 -16v-13", "none", 1.8, line=copper) + ellipse(37, 44, 3, 6, light(copper, 0.5)))
    house = gable_house(0, 0, 150, 92, 76, "#f6e6f2", violet, front=RIGHT,
                        left=window(33, 24, 26, 34, shutters="#b39ad8"), right=still + door(92, 28, 52, violet),
                        seed=16, timber="#b08ac4", smoke=None, pitch=0.95)
    x, y = point(46, 118)
    tower = round_shadow(x + 6, y + 4, 44, 20) + round_wall(x, y, 35, 76, "#fbeef8")
    tower += LEFT.hang(point_under(x - 23, y + 9), window(0, 26, 22, 30, flowers=False))
    tower += ellipse(x, y - 76, 39, 17, dark(violet, 0.1), 1.8) + ellipse(x, y - 80, 35, 14, light(violet, 0.25), 1.4)
    return tower + moved(x, y - 82, scent_bottle()) + house + "".join(
        bucket_of_flowers(*place, colour="#d8b4e8", seed=seed, colours=("#b388eb", "#ff9bc0", "#fffdf5"))
        for place, seed in (((6, 78), 9), ((84, -8), 3)))


def scent_bottle():
    """A bottle of pink glass, with a golden neck and a ball to press. It stands on (0, 0), in pixels."""
    glass, gold = "#f5a8cf", "#ffc93a"
    bulb = stroke("M6 -66Q30 -74 40 -58", OUTLINE, 4.6) + stroke("M6 -66Q30 -74 40 -58", gold, 2.2)
    bulb += ellipse(42, -48, 9, 12, "#b388eb", 1.7) + stroke("M42 -36v10M38 -37v8M46 -37v8", "#8e6bc0", 1.8)
    body = "M-14 -4Q-36 -14 -34 -34Q-28 -56 -9 -57H9Q28 -56 34 -34Q36 -14 14 -4Q0 2 -14 -4z"
    liquid = path("M-40 -30Q-16 -36 0 -30T40 -30V10H-40z", "#e0609f") + ellipse(-17, -36, 6, 12, "#ffffff",
                                                                                opacity=0.7)
    return (bulb + path(body, glass) + cut_out("scent", path(body), liquid) + path(body, "none", 1.9)
            + rect(-9, -66, 18, 11, gold, 1.7, 2) + circle(0, -74, 9, light(gold, 0.25), 1.7)
            + circle(-3, -77, 2.6, "#fff", opacity=0.8))


def forge():
    """A stone hut beside a large chimney, which has the fire at its foot."""
    hearth = (path("M8 0V34a27 27 0 0 0 54 0V0z", "#6b5f5c", LINE)
              + path("M14 0V33a21 21 0 0 0 42 0V0z", "#4a2b2b", LINE) + rect(14, 0, 42, 12, "#6b5148", 1.2)
              + path("M18 12q-2 14 6 22q1 -8 5 -10q2 12 8 20q2 -12 6 -17q3 4 4 7q5 -10 4 -22z", "#ff8a3c", 1.2,
                     line="#c9482a") + path("M26 12q0 8 5 13q3 6 5 6q3 -8 6 -19z", "#ffd95e"))
    grey = "#a99c97"
    floor = area([(0, 0, 0), (150, 0, 0), (150, 150, 0), (0, 150, 0)], "#cdbba6", 1.2)
    house = gable_house(66, 0, 84, 150, 66, "#b8aca6", "#5f7288", left=door(104, 28, 46, "#7a4a34"),
                        right=window(28, 24, 26, 28, lit=True,
                                     flowers=False), material=stones, seed=11, smoke=None, attic=False, pitch=0.9)
    stack = taper(30, 34, 0, 76, 72, 62, 4, grey) + taper(34, 38, 62, 68, 64, 62, 19, grey) + taper(
        53, 57, 124, 30, 26, 44, 1, grey)
    stack += block(49, 53, 166, 38, 34, 7, "#8a7d78")
    x, y = point(14, 24, 18)
    iron = "#7d8796"
    anvil = (path("M-20 -17h34q2 -1 8 -1q-3 8 -13 9l-3 5h8v5h-24v-5h7l-2 -6q-12 -1 -15 -7z", iron, 1.7)
             + stroke("M-15 -14.5h27", light(iron, 0.5), 2))
    glow = blurred(ellipse(*point(20, 66), 20, 10, "#ffb04a", opacity=0.7))
    return (floor + house + stack + LEFT.hang(
        (30, 105, 0), hearth) + glow + cylinder(14, 24, 0, "z", 12, 18, "#a9713f", "#e8c08a") + moved(x, y, anvil)
            + barrel(60, 14, radius=10, colour="#8a6a5a") + crate(4, 122, 0, 20, 12, ("#4b4350", "#5f5566")))


def carpenter():
    """A high house of boards with its gable at the front, a very large saw blade, and a shed for logs."""
    front = (door(12, 34, 54, "#8a5a3a", arched=False) + window(58, 26, 34, 32, flowers=False))
    rng = random.Random(1)
    floor = area([(0, 0, 0), (150, 0, 0), (150, 150, 0), (0, 150, 0)], "#e0c08a", 1.2)
    house = gable_house(46, 0, 104, 104, 92, "#e3b078", "#7f9f62", front=RIGHT, left=front,
                        right=window(14, 34, 30, 34) + window(60, 34, 30, 34), material=boards, timber="#a9713f",
                        seed=21, smoke=None, attic=False, pitch=1.25)
    blade = LEFT.hang((44, 52, 118), saw_blade(25))
    chips = "".join(
        ellipse(*point(rng.uniform(2, 40), rng.uniform(4, 100)), 3, 1.5, rng.choice(("#f6dfb0", "#d9a868")))
        for _ in range(30))
    posts = "".join(rod((x, y, 0), (x, y, high), "#a9713f", 4) for x, y, high in ((140, 146, 66), (52, 146, 50)))
    shed = logs(58, 108, 84, 7, 3) + posts + area([(44, 154, 48), (44, 100, 76), (154, 100, 76),
                                                   (154, 154, 48)], "#9ab873")
    trestle = ("".join(
        rod((6, y, 0), (12, y, 20), "#a9713f", 3) + rod((18, y, 0), (12, y, 20), "#a9713f", 3) for y in (72, 46))
               + block(2, 40, 20, 20, 40, 4, "#f0cf98"))
    return floor + shadow(46, 0, 104, 104) + shed + house + blade + chips + trestle + logs(6, 4, 34, 6, 2)


def saw_blade(radius):
    teeth = "".join(
        f"{'ML'[k > 0]}{radius * (1.16 if k % 2 else 0.96) * math.cos(k * math.pi / 15 + (k % 2) * 0.1):.1f} "
        f"{radius * (1.16 if k % 2 else 0.96) * math.sin(k * math.pi / 15 + (k % 2) * 0.1):.1f}" for k in range(30))
    return (path(teeth + "z", "#cfd6dd", 1.6) + circle(0, 0, radius * 0.72, "#e6ebf0")
            + circle(0, 0, radius * 0.3, "#b97a45", 1.4) + circle(0, 0, radius * 0.1, OUTLINE))


def mine():
    """A gray hill with a wooden entrance, a cart and blue crystals. It covers 5 x 5 cells."""
    x, y = point(125, 125)
    drawn = round_shadow(x + 16, y + 12, 156, 66)
    for dx, dy, wide, high, colour, seed in ((12, -52, 100, 84, "#a99aa0", 5), (-84, -6, 74, 62, "#b7a8a6", 6),
                                             (86, -2, 74, 60, "#a99aa0", 7), (-30, 16, 66, 44, "#b7a8a6", 9),
                                             (30, 12, 92, 62, "#b3a4a4", 8)):
        drawn += rock(x + dx, y + dy, wide, high, colour, seed)
    mouth = (path("M0 0V48a30 24 0 0 0 60 0V0z", "#3a2b33", LINE)
             + path("M12 0V44a18 16 0 0 0 36 0V0z", "#251a22") + rect(-6, 0, 10, 66, "#b97a45", LINE, 2)
             + rect(56, 0, 10, 66, "#b97a45", LINE, 2) + rect(-12, 63, 84, 11, "#cf9058", LINE, 2)
             + circle(30, 54, 7, when_open("#ffe08a", "#8d7b74"), LINE))
    gate = "".join(rect(x, 0, 9.6, 50, "#b98a5a", 1.2, 1) for x in range(6, 54, 10)) + "".join(
        rect(4, y, 52, 6, "#cf9058", 1.2, 1) for y in (9, 35))
    drawn += LEFT.hang((30, 158, 0), f'<g transform="scale(1.35)">{mouth + when_open("", gate)}</g>')
    track = "".join(rod((k, 98, 0), (k, 136, 0), "#a9764a", 3.4) for k in (26, 14, 2, -10))
    track += "".join(rod((-16, y, 1), (32, y, 1), "#c9ced6", 2) for y in (130, 104))
    drawn += track + when_open(cart(-10, 104))
    for dx, dy, size in ((-112, -34, 9), (-92, -10, 7), (114, -30, 10), (128, -6, 7), (26, -112, 10),
                         (66, 22, 7), (52, -20, 8), (-40, -66, 8)):
        drawn += crystal(x + dx, y + dy, size)
    return drawn


def cart(x, y):
    """A little mine cart full of ore."""
    drawn = block(x, y, 6, 26, 26, 15, "#8a6a5a", left=rect(0, 6, 26, 1.4, "#5f463c"),
                  right=rect(0, 6, 26, 1.4, "#5f463c"))
    drawn += "".join(
        rock(*point(x + a, y + b, 24), 8, 6, CRYSTAL, k + 60)
        for k, (a, b) in enumerate(((19, 19), (18, 7), (7, 18), (8, 7))))
    return (drawn + "".join(
        LEFT.hang((x, y + far, 0),
                  circle(0, 5, 5, "#3d3235", 1.3) + circle(0, 5, 2, "#c9ced6")) for far in (21, 6)))


def crystal(x, y, size):
    return (path(
        f"M{x:.1f} {y - size * 1.7:.1f}l{size} {size}l{-size * 0.5} {size * 1.4:.1f}h{-size}l{-size * 0.5} {-size * 1.4:.1f}z",
        CRYSTAL, 1.4, line=dark(CRYSTAL, 0.5))
            + path(f"M{x:.1f} {y - size * 1.7:.1f}l{-size} {size}h{size}z", "#ffffff", opacity=0.6))


def rock(x, y, width, height, colour, seed):
    """A rock with flat sides, which are lighter towards the light. It is drawn in pixels."""
    rng = random.Random(seed)
    rim = hull([(x + width * math.cos(k * math.tau / 8 + 0.2) * rng.uniform(0.9, 1.06), y
                 + height * math.sin(k * math.tau / 8 + 0.2) * rng.uniform(0.9, 1.06)) for k in range(8)])
    top = [(x - width * 0.1 + (px - x) * 0.5 * rng.uniform(0.85, 1.15), y - height * 0.24 +
            (py - y) * 0.46 * rng.uniform(0.85, 1.15)) for px, py in rim]
    drawn = polygon(rim, colour, 3 if width > 20 else 1.8)
    for k in range(len(rim)):
        after = (k + 1) % len(rim)
        bright = -0.6 * ((rim[k][0] + rim[after][0]) / 2 - x) / width - 0.7 * (
            (rim[k][1] + rim[after][1]) / 2 - y) / height
        shade = light(colour, 0.55 * bright) if bright > 0 else dark(colour, -0.5 * bright)
        drawn += polygon([rim[k], rim[after], top[after], top[k]], shade, 0.8, line=shade)
    return drawn + polygon(top, light(colour, 0.34))


def kiln():
    """A round brick oven, and pots drying on a rack."""
    brick = "#cf7a55"
    x, y = point(92, 88)
    drawn = (area([(2, 2, 0), (148, 2, 0), (148, 148, 0), (2, 148, 0)], "#d9c3a0", 1.4)
             + round_shadow(x + 12, y + 4, 70, 34))
    drawn += brick_dome(x, y, 62, brick)
    drawn += cylinder(92, 88, 112, "z", 14, 26, "#b8624a", "#4a2b2b") + steam(*point(92, 88, 140), 1.1)
    mouth = (path("M-22 0V22a22 20 0 0 0 44 0V0z", "#e6d8c5", LINE)
             + path("M-15 0V20a15 14 0 0 0 30 0V0z", "#4a2b2b", LINE)
             + path("M-9 2q-2 12 5 17q4 -6 6 -5q4 -2 6 -12z", "#ff8a3c")
             + path("M-3 2q0 8 4 9q3 -3 3 -9z", "#ffd95e"))
    drawn += LEFT.hang(point_under(x - 30, y + 26), mouth)
    for z in (0, 24):
        drawn += (block(100, 8, z + 16, 44, 18, 3, WOOD) + "".join(
            pot(*point(a, 16, z + 19), colour)
            for a, colour in ((134, "#e08a5f"), (121, "#7fb0c9"), (108, "#e8c07a"))))
    drawn += "".join(rod((a, 8, 0), (a, 8, 52), "#a9713f", 2.6) for a in (144, 100))
    return (drawn + pot(*point(20, 112), "#e08a5f", 1.7) + pot(*point(14, 84), "#d9734f", 1.35)
            + pot(*point(44, 24), "#e8b07a", 1.5))


def pot(x, y, colour, scale=1):
    return moved(
        x, y,
        path("M-6 0q-5 -8 1 -13v-3h10v3q6 5 1 13z", colour, 1.4)
        + path("M-4 -4q-2 -4 1 -7", "none", 1.6, line=light(colour, 0.6))
        + ellipse(0, -16, 5, 1.8, dark(colour, 0.4), 1), scale)


def bouquet_table():
    """A long wooden table with buckets of flowers and rolls of ribbon. It covers 2 x 2 cells."""
    drawn = shadow(10, 18, 80, 64, 10)
    drawn += "".join(block(x, y, 0, 6, 6, 30, dark(WOOD, 0.1)) for x, y in ((80, 70), (80, 22), (14, 70)))
    drawn += bucket_of_flowers(60, 44, seed=1) + block(14, 22, 0, 6, 6, 30, dark(WOOD, 0.1))
    drawn += block(8, 16, 30, 84, 66, 6, WOOD, left="".join(rect(k, 0, 1, 6, "#8a5a3a") for k in (22, 44)),
                   top="".join(rect(0, k, 84, 1, "#b97a45") for k in (16, 33, 50)))
    drawn += (bucket_of_flowers(80, 70, 36, "#8fb8c9", 2, size=9)
              + bucket_of_flowers(58, 70, 36, "#ffb98a", 3, ("#ff6f91", "#ff9bc0"), 9)
              + bucket_of_flowers(80, 42, 36, "#a5dd77", 5, ("#ffd24d", "#fffdf5"), 9))
    for x, y, colour in ((28, 68, "#ff6f91"), (16, 56, "#7fc4dd"), (24, 44, "#ffd24d")):
        drawn += cylinder(x, y, 36, "z", 6, 7, colour, "#fff3d6")
    px, py = point(44, 30, 36)
    wrap = (path("M-13 4L-5 -16q9 -8 18 -2L3 8z", "#fff3d6", 1.5)
            + bunch(5, -12, 18, random.Random(8), 4, 8, 0.7) + path("M-8 -3l11 5", "none", 2.6, line="#ee4f6f"))
    return (drawn + when_open(moved(px, py, wrap)) + bucket_of_flowers(6, 92, colour="#b8a8d8", seed=6)
            + bucket_of_flowers(92, 6, colour="#8fb8c9", seed=7))


def glass_studio():
    """A greenhouse with a small furnace."""
    glass, frame = "#bfe8f2", "#fffaf0"
    rng = random.Random(19)
    panes = lambda long, high: "".join(rect(k, 0, 2.6, high, frame) for k in range(
        0,
        int(long) + 1, 25)) + rect(0, high / 2, long, 2.6, frame) + "".join(
            path(f"M{k + 6} {high * 0.3:.0f}l10 {high * 0.5:.0f}h5l-10 {-high * 0.5:.0f}z", "#ffffff", opacity=
                 0.45) for k in range(4,
                                      int(long) - 12, 50))
    drawn = shadow(0, 0, 150, 150) + area([(0, 0, 0), (150, 0, 0), (150, 150, 0), (0, 150, 0)], "#d9c3a0")
    drawn += "".join(
        bunch(*point(a, b, 14), 46, rng, 5, 24, 1.15)
        for a, b in ((112, 112), (112, 60), (60, 112), (112, 24), (30, 120)))
    drawn += (block(
        30, 34, 0, 40, 40, 38, "#c9694f", left=path("M8 0V16a12 12 0 0 0 24 0V0z", "#ff9f4a", LINE)
        + path("M14 0q0 10 6 14q6 -5 6 -14z", "#ffe08a"))
              + cylinder(50, 54, 38, "z", 7, 30, "#8d7b74", "#4a3a3a"))
    drawn += "".join(
        area(corners, glass, LINE, fill_opacity=0.5)
        for corners in ([(0, 150, 8), (0, 0, 8), (0, 0, 76), (0, 150, 76)],
                        [(0, 0, 8), (150, 0, 8), (150, 0, 76), (0, 0, 76)], [(0, 0, 76), (0, 150,
                                                                                          76), (0, 75, 128)]))
    drawn += (LEFT.hang((0, 150, 8), panes(150, 68)) + RIGHT.hang((0, 0, 8), panes(150, 68)) + LEFT.hang(
        (0, 150, 76), path("M74 0v51M37 0v26M112 0v26", "none", 2.4, line=frame)))
    slope = math.hypot(75, 52)
    drawn += area([(-6, -6, 74), (156, -6, 74), (156, 75, 130), (-6, 75, 130)], glass, LINE, fill_opacity=0.62)
    drawn += plane((-6, -6, 74), (1, 0, 0), (0, 81 / slope, 56 / slope), panes(162, slope))
    for side, corner in ((LEFT, (0, 150, 0)), (RIGHT, (0, 0, 0))):
        drawn += side.hang(corner, rect(0, 0, 150, 9, "#c98d72", LINE))
    vase = lambda colour: path("M-5 0q-6 -9 1 -15q-1 -5 -2 -7h12q-1 2 -2 7q7 6 1 15z", colour, 1.5, fill_opacity
                               =0.85) + path("M-3 -5q-2 -4 2 -8", "none", 1.8, line="#fff")
    shelf = LEFT.hang((0, 130, 0), door(0, 28, 56, "#58a5a0"))
    pipe = cylinder(60, 40, 112, "z", 7, 40, "#8d7b74", "#4a3a3a") + steam(*point(60, 40, 156), 0.8)
    return (drawn + pipe + shelf + block(-6, 22, 0, 14, 50, 16, WOOD) + "".join(
        moved(*point(1, y, 16), vase(colour), 1)
        for y, colour in ((62, "#7fc4dd"), (46, "#ff9bc0"), (30, "#a5dd77"))))


def letter_board():
    """A notice board under a little roof, with a red letter box. It covers 2 x 2 cells."""
    letters = "".join(
        rect(x, y, wide, high, shade, 1, 1) + circle(x + wide / 2, y + high - 2.5, 1.8, pin)
        for x, y, wide, high, shade, pin in ((7, 26, 18, 15, "#fffaf0",
                                              "#e2574c"), (30, 24, 15, 18, "#ffe9a8",
                                                           "#5c9ecf"), (50, 27, 20, 13, "#fffaf0", "#7cc74d"),
                                             (8, 6, 15, 16, "#cfe9f5",
                                              "#e2574c"), (28, 6, 20, 14, "#fffaf0",
                                                           "#b388eb"), (54, 7, 15, 16, "#ffd9dd", "#e2574c")))
    board = rect(0, 0, 78, 48, "#a56a3c", LINE, 2) + rect(4, 4, 70, 40, "#e2b780") + when_open(letters)
    drawn = shadow(40, 12, 8, 84, 10)
    drawn += block(46, 90, 0, 6, 6, 84, WOOD) + LEFT.hang((46, 92, 24), board) + block(46, 8, 0, 6, 6, 84, WOOD)
    drawn += gable_roof(38, 2, 22, 100, 84, 15, "#d9603f", LEFT, random.Random(4), 4)
    x, y = point(68, 4)
    return (drawn + round_shadow(x + 6, y + 2, 17, 7) + moved(x, y, pillar_box(), 1.1)
            + bunch(*point(24, 78), 26, random.Random(2), 4, 13, 0.9))


def pillar_box(red="#e2453c"):
    return (ellipse(0, 1, 12, 5.5, dark(red, 0.4), 1.6) + path("M-10 0V-36h20V0q-10 6 -20 0z", red, 1.7)
            + path("M3 3V-36h7V0z", dark(red, 0.25), opacity=0.7)
            + path("M-12 -36q2 -13 12 -13t12 13q-12 7 -24 0z", light(red, 0.1), 1.7)
            + rect(-6, -31, 11, 3.4, "#3a2b33", 0.8, 1) + rect(-6, -24, 11, 12, "#fffaf0", 1, 1)
            + path("M-6 -24l5.5 5l5.5 -5", "none", 1))


def ferry():
    """A small white steamer with an orange funnel. It covers 4 x 2 cells of the lake, and its front points
    to the lower left."""
    white, orange, glass = "#fdfaf2", "#ff9a3c", when_open(GLASS, CLOSED_SHUTTERS)
    deck = lambda z, grow: [(4 - grow, 50, z), (34 - grow, 18 - grow, z), (176, 14 - grow, z),
                            (194 + grow, 32, z), (194 + grow, 68, z), (176, 86 + grow, z),
                            (34 - grow, 82 + grow, z)]
    water, rail = [point(*place) for place in deck(-6, -6)], [point(*place) for place in deck(20, 2)]
    cx, cy = point(100, 50)
    drawn = ellipse(cx, cy + 4, 92, 34, "#ffffff", opacity=0.3)
    drawn += (polygon(hull(water + rail), white, 1.9)
              + polygon(hull(water + [point(*place) for place in deck(1, -4)]), "#e2574c", 1.4)
              + polygon(rail, "#e3b078", 1.7))
    ports = lambda count: "".join(
        circle(14 + k * 20, 15, 6, "#fff3d6", 1.3) + circle(14 + k * 20, 15, 4, glass) for k in range(count))
    drawn += block(62, 28, 20, 104, 44, 28, white, left=ports(2), right=ports(5),
                   top=rect(4, 4, 96, 36, "#e8dcc6"))
    drawn += (block(70, 34, 48, 38, 32, 22, white, left=rect(4, 7, 24, 10, glass, 1.2, 2), right=rect(
        4, 7, 30, 10, glass, 1.2, 2)) + block(66, 30, 70, 46, 40, 4, orange))
    drawn += cylinder(134, 50, 48, "z", 11, 34, orange, "#4a3a3a")
    drawn += open_line(ring((134, 50, 72), "z", 11.4, 2.4, 5.5, 12), "#fffaf0", 5)
    drawn += when_open(steam(*point(134, 50, 84), 1.2))
    flower_sign = RIGHT.hang((40, 12, 4), blossom(8, 8, 9, "#ffb02e", "#e0703a", 1))
    return (drawn + rod((22, 50, 20), (22, 50, 62), "#a9713f", 2.4)
            + when_open(path("M{0:.1f} {1:.1f}l22 6l-22 7z".format(*point(22, 50, 62)), "#ffd24d", 1.4)) + flower_sign)


def site():
    """A place where something is being built. It covers 4 x 4 cells."""
    drawn = shadow(6, 6, 188, 188, 12) + block(6, 6, 0, 188, 188, 8, "#cfc4b8")
    rng = random.Random(17)
    drawn += (wall(RIGHT, (20, 170, 8), 150, 60, "#d98f6c", rng, bricks)
              + wall(LEFT, (170, 180, 8), 160, 44, "#d98f6c", rng, bricks))
    drawn += "".join(rod((x, y, 8), (x, y, 126), WOOD, 5) for x, y in ((180, 180), (20, 180), (180, 20)))
    for z in (66, 116):
        drawn += rod((20, 180, z), (180, 180, z), WOOD, 4) + rod((180, 20, z), (180, 180, z), WOOD, 4)
    drawn += wall(LEFT, (24, 166, 8), 120, 38, "#d98f6c", rng, bricks)
    drawn += (block(14, 16, 60, 26, 170, 4, "#e3b078") + rod((20, 180, 116), (20, 20, 116), WOOD, 4) + rod(
        (20, 20, 8), (20, 20, 126), WOOD, 5) + rod((20, 20, 66), (180, 20, 66), WOOD, 4))
    drawn += (block(60, 14, 8, 60, 12, 5, "#f0cf98") + block(64, 14, 13, 54, 12, 5, "#e3b078")
              + barrel(150, 24, 8) + crate(24, 30, 64, 18, 10, ("#cf7a55", )))
    return drawn


def ribbon():
    """A new building under a cloth, which the player will cut open. It covers 4 x 4 cells."""
    cloth, red = "#fff3d6", "#ee4f6f"
    top = [(30, 170, 118), (30, 30, 118), (170, 30, 118), (170, 170, 118)]
    drawn = shadow(10, 10, 180, 180)
    for side, corner, corners in ((LEFT, (8, 192, 0), [(8, 192, 0), (8, 8, 0), top[1],
                                                       top[0]]), (RIGHT, (8, 8, 0), [(8, 8, 0), (192, 8, 0),
                                                                                     top[2], top[1]])):
        drawn += area(corners, cloth if side == LEFT else dark(cloth, 0.14))
        folds = "".join(
            path(f"M{k} 0q{(92 - k) * 0.12:.0f} 50 {(92 - k) * 0.22:.0f} 112", "none", 1.6, line=dark(
                cloth, 0.28), opacity=0.7) for k in range(16, 184, 24))
        drawn += side.hang(
            corner, folds + "".join(path(f"M{k} 0q11.5 9 23 0z", "#ffd24d", 1.2) for k in range(0, 184, 23)))
    drawn += area(top, light(cloth, 0.4))
    band = lambda corners: area(corners, red, 1.6)
    drawn += (band([(8, 112, 0), (8, 88, 0), (30, 90, 118), (30, 110, 118)]) + band([(88, 8, 0), (112, 8, 0),
                                                                                     (110, 30, 118),
                                                                                     (90, 30, 118)]))
    drawn += (band([(30, 110, 118), (30, 90, 118), (170, 90, 118), (170, 110, 118)]) + band([(90, 30, 118),
                                                                                             (110, 30, 118),
                                                                                             (110, 170, 118),
                                                                                             (90, 170, 118)]))
    x, y = point(100, 100, 118)
    bow = (path("M0 0q-12 -26 -36 -20q-12 16 4 24q18 6 32 -4z", red, 1.9)
           + path("M0 0q12 -26 36 -20q12 16 -4 24q-18 6 -32 -4z", red, 1.9)
           + path("M-27 -13q11 0 19 10M27 -13q-11 0 -19 10", "none", 2.6, line=dark(red, 0.3)))
    return (drawn + moved(
        x, y,
        path("M-4 2l-20 26l12 0l4 9l14 -32z", red, 1.8) + path("M4 2l20 26l-12 0l-4 9l-14 -32z", red, 1.8) + bow
        + ellipse(0, -1, 9, 8, light(red, 0.2), 1.9), 1.15))


def pictures():
    return [
        thing("25010001", bakery(), 3, 3, 150),
        thing("25020001", bee_garden(), 3, 3, 110),
        thing("25030001", tea_house(), 3, 3, 190),
        thing("25040001", perfumery(), 3, 3, 150),
        thing("25060001", forge(), 3, 3, 140),
        thing("25070001", carpenter(), 3, 3, 150),
        *with_sleeper("25080002", mine, 5, 5, 90, 50),
        thing("25090001", kiln(), 3, 3, 150),
        *with_sleeper("25170001", ferry, 4, 2, 130),
        *with_sleeper("27010001", bouquet_table, 2, 2, 80),
        thing("27050001", glass_studio(), 3, 3, 120),
        *with_sleeper("28100001", letter_board, 2, 2, 90),
        thing("build_1", site(), 4, 4, 110),
        thing("build_2", ribbon(), 4, 4, 160),
    ]
