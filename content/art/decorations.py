"""The decorations that players put on their land, and what lies on land that isn't cleared yet."""
import random

from flowers import bunch, lotus
from ground import cobbles
from houses import *
from iso import *
from props import WOOD, lantern
from svg import *
from trees import leaves
from workshops import rock

STONE, IRON = "#cfc6bd", "#4f6b62"


def picket_fence():
    """A white picket fence along x, from one edge of the cell to the other."""
    white = "#fffaf0"
    rails = "".join(
        RIGHT.hang((0, 25, 0),
                   rect(0, z, CELL, 5, dark(white, 0.12)) + rect(0, z, CELL, 1.3, OUTLINE)
                   + rect(0, z + 4.6, CELL, 1.3, OUTLINE)) for z in (8, 20))
    return (rails + "".join(
        RIGHT.hang((x, 24, 0), path("M-3.6 0V27L0 32L3.6 27V0z", white, 1.4))
        for x in (43.75, 31.25, 18.75, 6.25)))


def wattle_fence():
    """A fence of woven branches."""
    drawn = "".join(
        RIGHT.hang((0, 25, 0),
                   path(f"M0 {z}" + "".join(f"q6.25 {bend} 12.5 0q6.25 {-bend} 12.5 0"
                                            for _ in range(2)), "none", 4.6)
                   + path(f"M0 {z}" + "".join(f"q6.25 {bend} 12.5 0q6.25 {-bend} 12.5 0"
                                              for _ in range(2)), "none", 2.6, line=shade))
        for z, bend, shade in ((5, 4, "#b98250"), (10, -4, "#a9713f"), (15, 4, "#c79560"), (20, -4, "#b98250")))
    return (drawn
            + "".join(RIGHT.hang((x, 24, 0), rect(-2.2, 0, 4.4, 27, "#9b6238", 1.4, 2)) for x in (37.5, 12.5)))


def rose_arch():
    """Two posts with an arch full of pink roses. It covers 2 x 1 cells."""
    rng = random.Random(7)
    drawn = block(84, 20, 0, 8, 10, 62, "#fffaf0") + block(8, 20, 0, 8, 10, 62, "#fffaf0")
    wreath = ""
    for k in range(56):
        bend = k / 55 * math.pi
        x, y = 50 - 40 * math.cos(bend) + rng.uniform(-5, 5), 54 + 42 * math.sin(bend) + rng.uniform(-5, 5)
        wreath += circle(x, y, rng.uniform(5, 7), rng.choice(("#5da93c", "#74bd4b", "#4f9a38")), 1,
                         line="#3f7f2f")
    for k in range(15):
        bend = (k + 0.5) / 15 * math.pi
        x, y = 50 - 40 * math.cos(bend) + rng.uniform(-4, 4), 54 + 42 * math.sin(bend) + rng.uniform(-4, 4)
        wreath += circle(x, y, 4.8, "#ff86a8", 1, line="#b8486e") + circle(x, y, 2.2, "#ffb9cc")
    return shadow(8, 18, 84, 14, 6) + drawn + RIGHT.hang((0, 22, 0), wreath)


def bench():
    green = "#5fa968"
    drawn = shadow(4, 14, 42, 20, 6) + "".join(block(x, 16, 0, 3, 17, 12, IRON) for x in (40, 7))
    drawn += (RIGHT.hang((3, 34, 15), "".join(rect(0, z, 44, 5, green, 1.3, 1.5) for z in (4, 11.5)))
              + "".join(rod((x, 34, 12), (x, 35, 32), IRON, 1.8) for x in (42, 8)))
    return drawn + "".join(block(3, y, 12, 44, 5, 3, green) for y in (28, 21, 14))


def street_lamp():
    x, y = point(25, 25)
    drawn = (round_shadow(x + 6, y + 1, 12, 6) + blurred(circle(x, y - 78, 15, "#fff0a0", opacity=0.5))
             + ellipse(x, y, 7, 3.6, IRON, 1.6))
    drawn += (stroke(f"M{x} {y - 2}V{y - 66}", OUTLINE, 6) + stroke(f"M{x} {y - 2}V{y - 66}", IRON, 3.4)
              + ellipse(x, y - 10, 4.6, 2.6, light(IRON, 0.2), 1.3))
    drawn += (stroke(f"M{x - 7} {y - 63}q7 -6 14 0", OUTLINE, 4)
              + path(f"M{x - 7} {y - 68}l-3 -18h20l-3 18z", "#ffe58a", 1.6)
              + path(f"M{x - 4} {y - 70}l-1.6 -14h5v14z", "#fffbe0", opacity=0.9))
    return drawn + path(f"M{x - 13} {y - 86}q13 -15 26 0z", IRON, 1.6) + circle(x, y - 95, 2.6, "#ffd84d", 1.2)


def swing():
    """A rope swing on a beam. It covers 2 x 1 cells."""
    drawn = shadow(6, 12, 88, 26, 8)
    for x in (92, 8):
        drawn += rod((x, 44, 0), (x, 25, 92), WOOD, 4.4) + rod((x, 6, 0), (x, 25, 92), WOOD, 4.4)
    seat = 26
    drawn += rod((6, 25, 92), (94, 25, 92), "#a9713f", 5)
    drawn += ("".join(rod((x, 25, 92), (x, 25, seat), "#f0dcae", 1) for x in (66, 34))
              + block(30, 19, seat - 3, 40, 12, 3, "#e2574c"))
    return (drawn + bunch(*point(8, 25, 90), 16, random.Random(2), 3, 8, 0.8)
            + bunch(*point(92, 25, 90), 16, random.Random(3), 3, 8, 0.8))


def stone_rabbit():
    """A stone rabbit with moss, and one ear with a piece missing."""
    x, y = point(25, 25)
    moss = "#86b95a"
    drawn = (round_shadow(x + 8, y, 20, 8) + ellipse(x, y - 2, 18, 8, dark(STONE, 0.12), 1.6)
             + ellipse(x, y - 5, 16, 6.5, light(STONE, 0.2), 1.2))
    rabbit = (path("M-5 -33q-8 -17 -3 -22q6 2 7 20zM3 -34q1 -12 5 -16l3 4l3 -2q1 8 -5 16z", STONE, 1.6)
              + path("M-11 0q-5 -16 6 -20q12 -3 16 8q3 9 -2 12z", STONE, 1.7)
              + ellipse(0, -27, 10, 9, light(STONE, 0.15), 1.7) + circle(12, -5, 4, light(STONE, 0.3), 1.3)
              + circle(-4, -28, 1.4, OUTLINE) + circle(4, -28, 1.4, OUTLINE)
              + path("M-1.6 -24.5h3.2l-1.6 2z", "#a98a86") + stroke("M-8 -4q2 3 6 3", dark(STONE, 0.35), 1.3))
    return (drawn + moved(
        x, y - 5, rabbit + path("M-11 -8q5 -6 10 -1q-2 6 -9 8zM2 -36q6 2 7 7q-5 0 -8 -3z", moss, opacity=0.85)))


def sundial():
    dial = on_floor(
        0, 0, 0,
        circle(0, 0, 17, "#fff0cf", LINE) + circle(0, 0, 13, "none", 1) + "".join(
            stroke(
                f"M{10 * math.cos(a):.1f} {10 * math.sin(a):.1f}L{13 * math.cos(a):.1f} {13 * math.sin(a):.1f}",
                OUTLINE, 1.3) for a in (k * math.tau / 12 for k in range(12))))
    x, y = point(25, 25, 36)
    return (round_shadow(*point(32, 22), 18, 8) + cylinder(25, 25, 0, "z", 14, 5, STONE)
            + cylinder(25, 25, 5, "z", 8, 26, STONE, end_radius=7) + cylinder(25, 25, 31, "z", 17, 5, STONE)
            + moved(x, y, dial + path("M0 0l-9 -1l7 -13z", "#e8ae3c", 1.5)))


def windmill():
    """A white tower with blue sails. It covers 2 x 2 cells."""
    x, y = point(50, 50)
    white, blue = "#fffaf0", "#5fa8d8"
    drawn = round_shadow(x + 10, y + 3, 48, 22) + ellipse(x, y, 40, 19, "#c3b3a6", 1.7)
    drawn += (path(f"M{x - 33} {y - 2}L{x - 22} {y - 84}h44L{x + 33} {y - 2}q-33 24 -66 0z", white, 1.8) + path(
        f"M{x + 12} {y + 8}L{x + 8} {y - 84}h14L{x + 33} {y - 2}q-8 8 -21 10z", VIOLET_SHADE, opacity=0.14))
    drawn += (path(f"M{x - 27} {y - 80}q2 -34 27 -40q25 6 27 40q-27 13 -54 0z", "#d9603f", 1.8)
              + stroke(f"M{x - 20} {y - 92}q20 9 40 0", dark("#d9603f", 0.35), 1.2))
    drawn += (moved(x - 13, y + 8, path("M-8 0v-17a8 8 0 0 1 16 0v20z", "#5c8fc7", LINE))
              + moved(x - 4, y - 40,
                      rect(-6, -8, 12, 15, FRAME, 1.5, 2) + rect(-4, -6, 8, 11, GLASS)))
    sail = (path("M-2 0L-3 -50h6L2 0z", WOOD, 1.4) + rect(2, -50, 15, 36, blue, 1.5, 1)
            + path("M2 -41h15M2 -32h15M2 -23h15M9 -50v36", "none", 1.1, line="#eaf6ff"))
    return (drawn + moved(
        x - 7, y - 82, "".join(moved(0, 0, sail, turn=turn)
                               for turn in (22, 112, 202, 292)) + circle(0, 0, 5, "#ffd84d", 1.6)))


def signpost():
    """Three boards that point to three faraway places."""
    x, y = point(25, 25)
    boards = ""
    for high, turn, colour, way in ((-60, -4, "#8fd0f5", 1), (-45, 5, "#ffd35c", -1), (-30, -2, "#ffb9cc", 1)):
        board = (path("M-15 -5.5h27l7 5.5l-7 5.5h-27z", colour, 1.6) + stroke("M-10 0h17", dark(colour, 0.3), 1.6)
                 + circle(0, 0, 1.3, OUTLINE))
        boards += moved(x, y + high, board, (way, 1), turn=turn)
    grass = moved(x, y, stroke("M-8 1l-2 -7M-5 2l1 -8M6 2l3 -7M9 1l3 -4", "#5da93c", 2.2))
    return (round_shadow(x + 6, y + 1, 13, 6) + stroke(f"M{x} {y}V{y - 70}", OUTLINE, 7.4)
            + stroke(f"M{x} {y}V{y - 70}", WOOD, 4.6) + boards + grass)


def weathercock():
    """A golden rooster on a post, above an arrow."""
    x, y = point(25, 25)
    cock = (path("M-17 -7q-6 -12 2 -17q1 7 6 9q7 3 13 -2q1 -9 7 -9q6 1 5 8l4 2l-5 1.6q-1 12 -12 14h-8q-9 -1 -12 -6.6z",
                 "#ffc93a", 1.7)
            + path("M7 -26q-1 -5 2 -5q1 -4 4 -1q4 -1 3 4q-4 -1 -9 2z", "#ee5f4f", 1.3) + circle(11, -20, 1.3, OUTLINE)
            + path("M14 -14q3 3 0 6q-3 -2 0 -6z", "#ee5f4f", 1) + path("M-8 -9q6 4 11 -1q-2 7 -8 6z", "#e8a32e"))
    arrow = (stroke("M-18 0H17", OUTLINE, 4.4) + stroke("M-18 0H17", "#ffc93a", 2)
             + path("M15 -5l9 5l-9 5z", "#ffc93a", 1.4) + path("M-23 -5h6l3 5l-3 5h-6l3 -5z", "#ffc93a", 1.4))
    return (round_shadow(x + 7, y + 1, 15, 7) + cylinder(25, 25, 0, "z", 12, 5, STONE)
            + cylinder(25, 25, 5, "z", 2.6, 55, IRON) + moved(x, y - 50, arrow) + moved(x, y - 54, cock))


def old_anchor():
    """An anchor that leans against a heap of rope."""
    x, y = point(25, 25)
    iron = "#6f8f9c"
    line = "M0 -50V-8M-11 -38H11M-20 -20q2 17 20 17q18 0 20 -17"
    anchor = (stroke(line, OUTLINE, 9) + stroke(line, iron, 5.6) + circle(0, -55, 6, "none", 6)
              + circle(0, -55, 6, "none", 3, line=iron)
              + "".join(path(f"M{side * 20} -30l{side * 6} 12l{side * -12} 1z", iron, 1.6) for side in (-1, 1))
              + stroke("M-1.5 -47V-12", light(iron, 0.45), 1.6))
    rope = "".join(ellipse(x + 9, y - high, 13, 6, "#e8cf9a", 1.5) for high in (2, 6, 10))
    return (round_shadow(x + 8, y + 1, 24, 9) + moved(x - 3, y, anchor, turn=-9) + rope
            + ellipse(x + 9, y - 10, 6, 2.6, "#b9935c", 1))


def stone_lantern():
    """A light in a small stone house."""
    x, y = point(25, 25)
    roof = (path("M-21 -42q12 -3 15 -13h12q3 10 15 13q-21 10 -42 0z", light(STONE, 0.1), 1.7) + circle(
        0, -58, 4, STONE, 1.5) + path("M-12 -45q4 -3 5 -8l4 1q-1 6 -5 9z", "#86b95a", opacity=0.85))
    return (round_shadow(x + 8, y + 1, 18, 8) + cylinder(25, 25, 0, "z", 13, 5, STONE)
            + cylinder(25, 25, 5, "z", 6, 14, STONE) + cylinder(25, 25, 19, "z", 13, 4, STONE)
            + moved(x, y, circle(0, -33, 17, "#fff2a8", opacity=0.35) + rect(-9, -42, 18, 17, STONE, 1.6, 2)
                    + rect(-5.5, -40, 11, 13, "#ffe58a", 1.3, 4) + ellipse(0, -32, 2, 3.6, "#ff9d3c") + roof))


def little_lighthouse():
    """A red and white lighthouse that lights the whole garden."""
    x, y = point(25, 25)
    white, red = "#fffaf0", "#e2574c"
    tower = path("M-13 0L-8.5 -62h17L13 0q-13 8 -26 0z", white, 1.8)
    for low, high in ((-10, -23), (-36, -49)):
        a, b = 13 + low * 4.5 / 62, 13 + high * 4.5 / 62
        tower += path(f"M{-a:.1f} {low}q{a:.1f} 7 {2 * a:.1f} 0L{b:.1f} {high}q{-b:.1f} 6 {-2 * b:.1f} 0z", red, 1.2)
    head = (ellipse(0, -62, 12.5, 4.5, IRON, 1.6) + circle(0, -70, 17, "#fff0a0", opacity=0.45)
            + rect(-6.5, -77, 13, 14, "#ffe58a", 1.5, 1) + stroke("M0 -77v14", OUTLINE, 1.2)
            + path("M-10 -76q10 -17 20 0z", red, 1.6) + circle(0, -86, 2.4, "#ffd84d", 1.2))
    return (round_shadow(x + 9, y + 2, 22, 10) + ellipse(x, y, 20, 9, "#c3b3a6", 1.7)
            + moved(x, y - 2, tower + path("M-4 2v-7a4 4 0 0 1 8 0v7q-4 1.4 -8 0z", "#5c8fc7", 1.3) + head))


def snowman():
    """A snowman with a scarf, a carrot for his nose, and cherries for buttons."""
    x, y = point(25, 25)
    snow, shade = "#fbfdff", "#d5e4f2"
    ball_ = lambda up, r: (circle(0, up, r, snow, 1.8)
                           + path(f"M{r * 0.5:.1f} {up - r * 0.78:.1f}A{r - 1} {r - 1} 0 0 1 {-r * 0.4:.1f} "
                                  f"{up + r * 0.85:.1f}Q{r * 0.6:.1f} {up + r * 0.5:.1f} {r * 0.5:.1f} {up - r * 0.78:.1f}z",
                                  shade, opacity=0.7))
    man = (stroke("M-11 -32l-14 -10M-21 -39l-1 -6M11 -32l15 -9M21 -38l5 0", "#7a5236", 2.4) + ball_(-14, 17)
           + ball_(-36, 12.5) + ball_(-55, 10))
    man += "".join(circle(-1, up, 2.3, "#e2574c", 1.1) for up in (-41, -34, -22, -13))
    man += (path("M-10 -48q10 6 20 0l1 5q-11 6 -22 0z", "#58b4ec", 1.5) + path("M4 -44l7 -1l2 13l-7 1z", "#58b4ec", 1.4)
            + circle(-4.5, -56.4, 1.5, OUTLINE) + circle(3, -56.4, 1.5, OUTLINE)
            + path("M-1 -55l-12 3l12 1.6z", "#ff9d3c", 1.2) + stroke("M-3 -49.6q3 2 6 -1", OUTLINE, 1.2))
    hat = path("M-12 -64.5h24v3h-24zM-7.5 -64.5v-11h15v11z", "#5a4a6b", 1.5) + rect(-7.5, -67.5, 15, 3, "#ffd35c", 1)
    return round_shadow(x + 9, y + 2, 22, 9) + ellipse(x, y, 23, 8, snow, 1.5, line=shade) + moved(x, y - 1, man + hat)


def telescope():
    """A brass telescope on three legs."""
    x, y = point(25, 25)
    brass = "#e8ae3c"
    legs = "M0 -36L-15 1M0 -36L15 -1M0 -36L3 8"
    tube = (rect(-23, -6, 21, 12, brass, 1.7, 2) + rect(-3, -7.5, 22, 15, light(brass, 0.2), 1.7, 2)
            + rect(18, -9.5, 8, 19, brass, 1.7, 2) + rect(-29, -4, 7, 8, "#6b4a3a", 1.5, 2)
            + ellipse(26, 0, 2.6, 7.6, "#bfe9ff", 1.3) + stroke("M-19 -2.6H16", "#fff3bf", 1.7))
    return (round_shadow(x + 6, y + 1, 20, 8) + moved(x, y, stroke(legs, OUTLINE, 5.4) + stroke(legs, WOOD, 2.8))
            + moved(x, y - 41, tube, turn=-28) + circle(x, y - 36, 4, "#6b4a3a", 1.5))


def bird_bath():
    """A stone bowl with two sparrows."""
    sparrow = (ellipse(0, -5, 7, 5, "#b9855a", 1.4) + circle(-6, -9, 4, "#c99a6c", 1.3)
               + path("M-10 -9l-4 1.4l4 1.4z", "#ffb02e", 0.9) + path("M5 -6l8 -3l-6 6z", "#8a5a3a", 1.2)
               + circle(-7, -10, 0.9, OUTLINE) + path("M-3 -6q5 -2 7 2q-4 3 -7 -2z", "#8a5a3a"))
    drawn = (round_shadow(*point(32, 22), 18, 8) + cylinder(25, 25, 0, "z", 12, 4, STONE)
             + cylinder(25, 25, 4, "z", 6, 22, STONE)
             + cylinder(25, 25, 26, "z", 19, 7, STONE, "#6cc3e0", end_radius=22))
    x, y = point(25, 25, 33)
    return (drawn + ellipse(x - 4, y - 1, 10, 3, "#c4ecf7") + moved(x - 12, y - 4, sparrow)
            + moved(x + 13, y - 2, sparrow, (-0.95, 0.95)))


def fountain():
    """Three bowls with lilies. It covers 2 x 2 cells."""
    water = "#6cc3e0"
    x, y = point(50, 50)
    drawn = round_shadow(x + 10, y + 4, 56, 26) + cylinder(50, 50, 0, "z", 46, 13, STONE, light(STONE, 0.3))
    px, py = point(50, 50, 13)
    drawn += ellipse(px, py, 36, 18, water, 1.4) + ellipse(px - 5, py - 3, 24, 9, "#9adcf0")
    drawn += "".join(
        moved(px + a, py + b,
              ellipse(0, 1, 7, 3.4, "#5da93c", 1) + moved(0, -2, lotus(colour), 0.6))
        for a, b, colour in ((-22, 3, "#ff9bc0"), (18, 8, "#fffdf5"), (24, -5, "#ff9bc0")))
    for foot, high, narrow, wide in ((13, 22, 8, 26), (40, 17, 5, 16)):
        drawn += (cylinder(50, 50, foot, "z", narrow, high, STONE)
                  + cylinder(50, 50, foot + high, "z", wide * 0.6, 7, STONE, water, end_radius=wide))
    tx, ty = point(50, 50, 64)
    jets = "".join(
        stroke(f"M{tx} {ty}q{a * 0.4:.0f} -18 {a} {b}", "#eaf9ff", 2.6, opacity=0.9)
        for a, b in ((-17, 12), (17, 12), (-7, 18), (7, 18)))
    return drawn + jets + stroke(f"M{tx} {ty}v-14", "#eaf9ff", 3) + circle(tx, ty - 16, 3.4, "#ffffff")


def poles(height=78):
    return rod((94, 25, 0), (94, 25, height), WOOD, 3.6), rod((6, 25, 0), (6, 25, height), WOOD, 3.6)


def paper_lanterns():
    """Lanterns on a string. They cover 2 x 1 cells."""
    far, near = poles()
    (ax, ay), (bx, by) = point(94, 25, 76), point(6, 25, 76)
    drawn = (far + near + path(
        f"M{ax:.1f} {ay:.1f}Q{(ax + bx) / 2:.1f} {(ay + by) / 2 + 26:.1f} {bx:.1f} {by:.1f}", "none", 1.8))
    for share, colour in ((0.16, "#ff7d6b"), (0.39, "#ffd24d"), (0.62, "#8fd06a"), (0.85, "#7fc4dd")):
        x, y = ax + (bx - ax) * share, ay + (by - ay) * share + 52 * share * (1 - share)
        drawn += moved(x, y, lantern(0, 0, 0, colour))
    return drawn


def fair_flags():
    """Small flags between two poles. They cover 2 x 1 cells."""
    far, near = poles()
    drawn = far + near
    for high in (74, 52):
        (ax, ay), (bx, by) = point(94, 25, high), point(6, 25, high)
        drawn += path(f"M{ax:.1f} {ay:.1f}Q{(ax + bx) / 2:.1f} {(ay + by) / 2 + 16:.1f} {bx:.1f} {by:.1f}",
                      "none", 1.6)
        for k in range(7):
            share = (k + 0.5) / 7
            x, y = ax + (bx - ax) * share, ay + (by - ay) * share + 32 * share * (1 - share)
            drawn += path(f"M{x - 3.6:.1f} {y - 1.8:.1f}l7.2 -3.6l-2.6 14z",
                          ("#ee5f6f", "#ffd24d", "#6fb5de", "#8fd06a", "#b388eb")[(k + high) % 5], 1.2)
    return drawn


def bramble():
    """Thorns with blackberries. They cover 2 x 2 cells."""
    rng = random.Random(5)
    x, y = point(50, 50)
    lumps = [(-34, -8, 16), (34, -8, 16), (-16, -26, 17), (16, -26, 17), (0, -10, 22), (-18, 4, 15),
             (18, 4, 15), (0, -32, 14)]
    drawn = round_shadow(x + 10, y + 6, 56, 24) + moved(x, y, leaves(lumps, "#5f9a4a"))
    for _ in range(9):
        a, b = x + rng.uniform(-36, 24), y - rng.uniform(-6, 34)
        drawn += (path(f"M{a:.1f} {b:.1f}q12 -16 24 -2", "none", 3, line="#7a4a52")
                  + stroke(f"M{a + 7:.1f} {b - 7:.1f}l-1 -5M{a + 14:.1f} {b - 9:.1f}l2 -5", "#7a4a52", 1.3))
    for _ in range(12):
        a, b = x + rng.uniform(-38, 38), y - rng.uniform(-8, 36)
        drawn += "".join(circle(a + p, b + q, 2.5, "#5b3a7a", 0.8) for p, q in ((-2, 0), (2, 0), (0, 3), (0, -2.6)))
        drawn += circle(a - 1, b - 1.4, 0.9, "#c9a8e8")
    return drawn


def boulder():
    """A rock with moss. It covers 2 x 2 cells."""
    x, y = point(50, 50)
    drawn = (round_shadow(x + 12, y + 8, 56, 24) + rock(x + 2, y - 10, 46, 34, "#b3aaa6", 12)
             + rock(x - 34, y + 6, 17, 12, "#c3bab4", 13))
    moss = path(f"M{x - 26} {y - 32}q10 -12 28 -10q20 0 24 10q-4 8 -10 3q-4 10 -12 3q-8 9 -14 1q-10 5 -16 -7z",
                "#86b95a", 1.3, line="#5f8f3f")
    return drawn + moss + bunch(x + 36, y + 12, 18, random.Random(4), 3, 10, 0.8)


def pictures():
    path_stones = cobbles("22010003", 1)
    return [
        thing("22010001", wattle_fence(), 1, 1, 30),
        thing("22010002", picket_fence(), 1, 1, 30),
        path_stones,
        thing("22010004", rose_arch(), 2, 1, 90),
        thing("22020001", bench(), 1, 1, 30),
        thing("22020002", street_lamp(), 1, 1, 110),
        thing("22020004", swing(), 2, 1, 90),
        thing("22020005", signpost(), 1, 1, 80),
        thing("22020006", weathercock(), 1, 1, 100),
        thing("22030001", stone_rabbit(), 1, 1, 60),
        thing("22030002", sundial(), 1, 1, 50),
        thing("22030003", windmill(), 2, 2, 130),
        thing("22030004", old_anchor(), 1, 1, 70),
        thing("22030005", stone_lantern(), 1, 1, 70),
        thing("22030006", little_lighthouse(), 1, 1, 100),
        thing("22030007", snowman(), 1, 1, 90),
        thing("22030008", telescope(), 1, 1, 80),
        thing("22040001", bird_bath(), 1, 1, 50),
        thing("22040002", fountain(), 2, 2, 90),
        thing("22050001", paper_lanterns(), 2, 1, 70),
        thing("22050002", fair_flags(), 2, 1, 70),
        thing("22070001", bramble(), 2, 2, 40),
        thing("22070002", boulder(), 2, 2, 40),
    ]
