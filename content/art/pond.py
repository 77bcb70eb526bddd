"""The lake: 14 x 14 cells of curved shore, shallow and deep water."""
import random

from iso import on_floor, point, thing
from svg import OUTLINE, curve, cut_out, ellipse, light, moved, path, rect, stroke

CELLS = 14
SHORE = [(130, 62), (262, 40), (402, 74), (540, 46), (636, 116), (660, 246), (628, 384), (662, 520), (606, 634),
         (480, 662), (350, 672), (220, 664), (104, 624), (42, 520), (74, 392), (38, 258), (58, 132)]
SAND, SHALLOW, WATER, DEEP = "#f2dfae", "#a9e6ea", "#7fd3e6", "#64c3e3"


def water():
    """The flat water, in steps, with sand round it. It gets deeper towards the middle."""
    line = curve(SHORE, is_closed=True)
    inside = (path(line, DEEP) + stroke(line, "#70cae5", 210) + stroke(line, WATER, 140) + stroke(line, SHALLOW, 66)
              + stroke(line, "#d6f5f1", 20))
    return (stroke(line, "#93c950", 76) + stroke(line, "#cdb073", 62) + stroke(line, SAND, 56)
            + cut_out("water", path(line), inside) + path(line, "none", 3, line="#d9bd82"))


def along_the_shore(rng):
    """The stones, reeds and lilies along the shore, with their places."""
    for k in range(len(SHORE)):
        (ax, ay), (bx, by) = SHORE[k], SHORE[(k + 1) % len(SHORE)]
        for _ in range(3):
            part = rng.random()
            x, y = ax + (bx - ax) * part, ay + (by - ay) * part
            if k % 4 == 1:
                yield x + rng.uniform(-8, 8), y + rng.uniform(-8, 8), reed(rng)
            elif rng.random() < 0.6:
                yield x + rng.uniform(-14, 14), y + rng.uniform(-14, 14), stone(rng)
    for x, y in ((520, 180), (560, 220), (500, 240), (150, 480), (190, 520), (130, 430)):
        yield x, y, lily_pad(rng)


def reed(rng):
    drawn = ""
    for _ in range(4):
        x, lean, height = rng.uniform(-8, 8), rng.uniform(-4, 4), rng.uniform(16, 30)
        drawn += stroke(f"M{x:.1f} 0q0 {-height / 2:.1f} {lean:.1f} {-height:.1f}",
                        rng.choice(("#5f9d3c", "#7fb548", "#4c8a38")), 2.6)
    return drawn + ellipse(x + lean, -height, 2.8, 6, "#8a5a33", 1)


def stone(rng):
    wide = rng.uniform(4, 9)
    colour = rng.choice(("#c8bdb4", "#b3a6a3", "#d9cfc2"))
    return ellipse(0, 0, wide, wide * 0.6, colour, 1.3) + ellipse(-wide * 0.25, -wide * 0.2, wide * 0.4, wide * 0.2,
                                                                  light(colour, 0.4))


def lily_pad(rng):
    pad = path("M0 0l11 -3a12 6 0 1 0 -2 6z", "#57a848", 1.1, line="#377a35") + ellipse(-4, -1, 5, 2, "#7cc560")
    blossom = "".join(
        ellipse(x, -5, 3, 4, "#ffc2d4", 0.8, line="#d9809c") for x in (-3, 3, 0)) if rng.random() < 0.5 else ""
    return pad + blossom


def waves(rng):
    for _ in range(16):
        x, y = point(rng.uniform(150, 540), rng.uniform(150, 540))
        yield moved(x, y, stroke("M-11 0q5.5 -4 11 0t11 0", "#ffffff", 1.8, opacity=0.7))


def jetty():
    """The jetty from the shore to the ferry."""
    boards = rect(0, 0, 44, 104, "#c99763", 2) + "".join(rect(0, y, 44, 1.6, "#8a5a33") for y in range(13, 104, 13))
    posts = "".join(
        stroke(f"M{x:.1f} {y + 9:.1f}v-14", OUTLINE, 7) + stroke(f"M{x:.1f} {y + 9:.1f}v-14", "#a9713f", 4.4)
        for x, y in (point(248, 604), point(292, 604)))
    return on_floor(248, 600, 0, boards) + posts


def pictures():
    rng = random.Random(12)
    things = sorted(along_the_shore(rng), key=lambda thing_: -(thing_[0] + thing_[1]))
    standing = "".join(moved(*point(x, y), drawn) for x, y, drawn in things)
    return [thing("lake", on_floor(0, 0, 0, water()) + "".join(waves(rng)) + jetty() + standing, CELLS, CELLS, 40, 6)]
