"""Trees and bushes, both wild ones and those with fruit. The trunk stands in the middle of the cell."""
import random

from flowers import BRIGHT, daisy, flower, lotus, rose, spike, tulip, wildflower
from iso import CELL, point, round_shadow, thing
from svg import OUTLINE, circle, dark, ellipse, light, mix, moved, path, stroke

BARK = "#9b6238"
CROWN = [(0, -92, 23), (-20, -72, 22), (21, -70, 22), (-26, -50, 18), (27, -48, 18), (0, -56, 26)]
SLIM = [(0, -98, 18), (-13, -80, 18), (13, -78, 18), (-15, -58, 17), (15, -56, 17), (0, -66, 21)]
WIDE = [(0, -84, 24), (-26, -68, 22), (27, -66, 22), (-38, -50, 16), (39, -48, 16), (0, -54, 28),
        (-18, -48, 20), (19, -46, 20)]

ROUND = [(0, -80, 27), (-24, -62, 24), (25, -60, 24), (0, -54, 27)]
TALL = [(0, -110, 16), (-13, -94, 17), (14, -92, 17), (-21, -72, 18), (21, -70, 18), (0, -78, 20), (-15, -52, 15),
        (16, -52, 15), (0, -56, 19)]
HEART = [(0, -100, 20), (-17, -84, 21), (18, -82, 21), (-29, -62, 20), (30, -60, 20), (0, -66, 26), (-14, -46, 17),
         (15, -46, 17)]
LEANING = [(-14, -90, 20), (8, -84, 22), (-34, -70, 18), (34, -66, 20), (-12, -62, 24), (18, -54, 20), (-32, -50, 14),
           (42, -50, 13)]


def sunlit(colour, share):
    """The colour of leaves in the sun. Green leaves become more yellow, and blossoms more white."""
    return mix(colour, "#e8f56a" if colour[3:5] > colour[1:3] else "#ffffff", share)


def leaves(lumps, colour):
    """The leaves of a tree: round parts with one outline round all of them. The upper ones are lighter and
    cover the lower ones."""
    rng = random.Random(len(lumps) * 7)
    top, low = min(y - r for _, y, r in lumps), max(y for _, y, _ in lumps)
    drawn = "".join(circle(x, y, r + 1.8, OUTLINE) for x, y, r in lumps)
    drawn += "".join(circle(x, y, r, dark(colour, 0.2)) for x, y, r in lumps)
    for x, y, r in sorted(lumps, key=lambda lump: -lump[1]):
        tone = sunlit(colour, 0.26 * (low - y) / max(1, low - top))
        drawn += circle(x - r * 0.03, y - r * 0.03, r * 0.96, dark(tone, 0.13)) + circle(
            x - r * 0.1, y - r * 0.13, r * 0.87, tone)
        drawn += ellipse(x - r * 0.3, y - r * 0.42, r * 0.46, r * 0.34, sunlit(tone, 0.3))
        for _ in range(round(r / 9) if r > 12 else 0):
            leaf_x, leaf_y = x + rng.uniform(-0.5, 0.5) * r, y + rng.uniform(-0.1, 0.55) * r
            drawn += stroke(f"M{leaf_x - 3:.1f} {leaf_y:.1f}q3 3.4 6 0", dark(tone, 0.16), 1.3)
    return drawn


def trunk(height=38, width=11, colour=BARK):
    half = width / 2
    return path(
        f"M{-half - 2} 1q4 {-height / 2} 2 {-height}h{width}q-2 {height / 2} 3 {height}q{-half} 4 {-width - 5} 0z",
        colour, 1.6)


def fruits(lumps, colour, rng, count=11, size=4.6):
    drawn = ""
    for k in range(count):
        x, y, r = lumps[k % len(lumps)]
        x, y = x + rng.uniform(-0.6, 0.6) * r, y + rng.uniform(-0.5, 0.6) * r
        drawn += (circle(x, y, size, colour, 1, line=dark(colour, 0.4))
                  + circle(x - size * 0.3, y - size * 0.33, size * 0.3, "#fff", opacity=0.8))
    return drawn


def standing(body, shadow_width=34, scale=1):
    """Puts the drawing into the middle of one cell, with a shadow."""
    x, y = point(CELL / 2, CELL / 2)
    return round_shadow(x + 12 * scale, y + 3, shadow_width * scale, 14 * scale) + moved(x, y, body, scale)


def tree(colour, lumps=CROWN, fruit=None, scale=1, seed=1):
    drawn = trunk() + leaves(lumps, colour)
    return standing(drawn + (fruits(lumps, fruit, random.Random(seed)) if fruit else ""), scale=scale)


def tree_shape(kind):
    """A small tree without ground, for things that have trees on them."""
    if kind == "pine":
        return pine_shape("#3f9160")
    if kind == "birch":
        return trunk(42, 8, "#f4efe6") + leaves(SLIM, "#a5cf4f")
    return trunk() + leaves(CROWN, "#5faf3f")


def pine(scale=1, colour="#3f9160"):
    return standing(pine_shape(colour), 28, scale)


def pine_shape(colour):
    drawn = trunk(20, 9)
    for y, half, height in ((-10, 28, 42), (-34, 23, 38), (-58, 17, 36)):
        skirt = "".join(f"q{-half / 6:.1f} 5 {-half / 3:.1f} 0" for _ in range(6))
        drawn += path(
            f"M0 {y - height}q{half * 0.3:.1f} {height * 0.7:.1f} {half} {height}{skirt}q{half * 0.7:.1f} {-height * 0.3:.1f} {half} {-height}z",
            colour, 1.8)
        drawn += path(
            f"M-1 {y - height + 6}q{-half * 0.25:.1f} {height * 0.6:.1f} {-half * 0.78:.1f} {height - 9}q{half * 0.7:.1f} 2 {half * 0.9:.1f} -3z",
            light(colour, 0.22))
    return drawn


def bush(colour="#6bb844", blossom=None, seed=3):
    lumps = [(-14, -9, 11), (14, -9, 11), (-6, -18, 11), (8, -18, 10), (0, -9, 12)]
    rng = random.Random(seed)
    spots = "".join(
        circle(rng.uniform(-20, 20), -rng.uniform(4, 25), 2.9, blossom, 0.6, line=dark(blossom, 0.3))
        for _ in range(9)) if blossom else ""
    return standing(leaves(lumps, colour) + spots, 24)


def stump():
    drawn = path("M-15 -2q3 -8 2 -17h26q-1 9 3 17q-4 6 -9 3q-7 5 -13 1q-6 2 -9 -4z", BARK, 1.6)
    drawn += (ellipse(0, -19, 13, 6.4, "#e8c08a", 1.6) + ellipse(0, -19, 8, 3.8, "none", 1, line="#b98850")
              + ellipse(0, -19, 3.6, 1.7, "none", 1, line="#b98850"))
    return standing(drawn + moved(15, -3, leaves([(0, -3, 4), (5, -2, 3.4)], "#6bb844")), 20)


def meadow(seed):
    rng = random.Random(seed)
    spots = sorted((rng.uniform(4, 46), rng.uniform(4, 46)) for _ in range(9))[::-1]
    return "".join(wildflower(*point(x, y), rng.choice(BRIGHT), 0.85) for x, y in spots)


def fern_clump():
    """A fern whose leaves lean out to all sides."""
    drawn = ""
    for turn, long, colour in ((-74, 17, "#5da93c"), (74, 17, "#5da93c"), (-48, 20, "#74bd4b"), (48, 20, "#74bd4b"),
                               (-20, 21, "#86cc58"), (22, 21, "#86cc58")):
        frond = path(f"M0 0q-7 {-long * 0.5:.1f} 0 {-long}q7 {long * 0.5:.1f} 0 {long}z", colour, 1.1, line="#3f7f2f")
        drawn += moved(0, -2, frond + stroke(f"M0 -2v{-long * 0.7:.1f}", "#4f9a38", 1), turn=turn)
    return standing(drawn, 15)


def mushrooms():
    cap = path("M-8 -8q1 -9 8 -9t8 9q-8 4 -16 0z", "#e8604f", 1.2)
    dots = "".join(circle(x, y, 1.5, "#fffaf0") for x, y in ((-4, -11), (1, -14), (4, -10)))
    one = path("M-2.6 0q1 -5 0 -9h5.2q-1 4 0 9q-2.6 2 -5.2 0z", "#fff3dd", 1.2) + cap + dots
    return standing(moved(5, -3, one, 0.8) + moved(-7, -1, one, 1.05) + moved(1, 3, one, 0.65), 12)


def rocks():
    large = path("M-17 1q-2 -12 7 -15q9 -3 13 4q4 7 1 12q-10 4 -21 -1z", "#b9aca8", 1.6)
    small = path("M3 3q-1 -8 6 -9q8 0 9 8q-7 4 -15 1z", "#cbbfb6", 1.6)
    moss = path("M-15 2q4 -4 7 -1q4 -3 8 1z", "#86c24c", 1)
    return standing(large + stroke("M-13 -7q3 -5 9 -4", "#dcd2cb", 2.4) + small + moss, 20)


def log():
    bark = path("M-17 -1l29 -15q8 1 6 13l-31 15q-9 -2 -6 -13z", BARK, 1.6)
    end = ellipse(-15, 5, 6, 7.4, "#e8c08a", 1.6) + ellipse(-15, 5, 2.8, 3.6, "none", 1, line="#b98850")
    twig = moved(15, -13, leaves([(0, -2, 4), (6, 0, 3.6)], "#6bb844"))
    return standing(bark + stroke("M-11 4L16 -9M-9 -1L8 -9", dark(BARK, 0.25), 1.3) + end + twig, 22)


def birch():
    marks = "".join(
        stroke(f"M{x} {y}h{wide}", "#7a6a5c", 1.6) for x, y, wide in ((-3, -8, 4), (0, -16, 4), (-3, -25, 3), (1, -33, 3)))
    return standing(trunk(42, 8, "#f4efe6") + marks + leaves(SLIM, "#a5cf4f"), 28)


def garden_row(head, height, seed):
    """A cell full of one kind of flower, as behind a garden fence."""
    rng = random.Random(seed)
    drawn = ellipse(*point(25, 25), 27, 13, "#7cb544", opacity=0.8)
    for x, y in ((40, 40), (40, 14), (14, 40), (27, 27), (14, 14)):
        px, py = point(x + rng.uniform(-3, 3), y + rng.uniform(-3, 3))
        drawn += flower(px, py, head, height * rng.uniform(0.85, 1.1), 0.95, leaves=3)
    return drawn


def box_tree():
    """A bush cut to a ball. Several in a row make a hedge."""
    return standing(leaves([(-15, -7, 9), (15, -7, 9), (0, -4, 11), (-7, -13, 10), (8, -13, 10)], "#5aa845"), 22)


GARDEN = {  # head and height of the stem
    "garden_tulips": (tulip("#ff7f9f"), 17), "garden_daisies": (daisy("#fffdf5"), 14),
    "garden_lavender": (spike("#a583e0"), 18), "garden_roses": (rose("#ee5f72"), 16),
    "garden_marigolds": (daisy("#ffc04a", "#e8862e"), 14),
}


def reeds():
    rng = random.Random(4)
    drawn = ellipse(*point(25, 25), 24, 10, "#ffffff", opacity=0.25)
    for k in range(13):
        x, y = point(rng.uniform(10, 40), rng.uniform(10, 40))
        lean, height = rng.uniform(-4, 4), rng.uniform(20, 36)
        drawn += stroke(f"M{x:.1f} {y:.1f}q0 {-height / 2:.1f} {lean:.1f} {-height:.1f}",
                        rng.choice(("#5f9d3c", "#7fb548", "#4c8a38")), 2.6)
        if k % 3 == 0:
            drawn += ellipse(x + lean, y - height, 2.8, 6, "#8a5a33", 1)
    return drawn


def water_lilies():
    drawn = ""
    for x, y, size, blooms in ((36, 40, 1, True), (14, 36, 0.8, False), (38, 12, 0.85, False), (16, 12, 1.05, True)):
        pad = path("M0 0l11 -3a12 6 0 1 0 -2 6z", "#57a848", 1.1, line="#377a35") + ellipse(-4, -1, 5, 2, "#7cc560")
        drawn += moved(*point(x, y), pad + (moved(1, -5, lotus("#ff9fbd"), 0.8) if blooms else ""), size)
    return drawn


def sapling(colour):
    return standing(
        stroke("M0 0q2 -14 0 -26", OUTLINE, 5.6) + stroke("M0 0q2 -14 0 -26", BARK, 3.2)
        + leaves([(-7, -28, 6), (7, -30, 6), (0, -37, 7)], colour), 14)


def bare_tree():
    """A withered tree without leaves. It needs water."""
    branches = "M0 2Q3 -26 0 -48M0 -26Q-14 -40 -22 -60M0 -32Q14 -44 24 -58M0 -46Q-6 -62 -8 -80M0 -46Q8 -60 14 -78M-14 -45Q-24 -48 -32 -46M14 -46Q24 -46 32 -42"
    bark = "#a39a90"
    return standing(
        stroke(branches, OUTLINE, 8) + stroke("M0 2Q3 -26 0 -48", OUTLINE, 13) + stroke(branches, bark, 5)
        + stroke("M0 2Q3 -26 0 -48", bark, 10)
        + "".join(ellipse(x, y, 3.4, 2, "#c9a05a", 0.8) for x, y in ((-20, 2), (12, 5), (-8, 7), (24, 0))))


FRUIT_TREES = {  # for each id: the colours of leaves and fruit
    26010001: ("#5faf3f", "#f2503b"), 26010002: ("#54a653", "#d42a4d"), 26010003: ("#79b93c", "#ffe04a"),
    26010004: ("#6bb05a", "#ffab7a"), 26010005: ("#4f9f48", "#ff9a2e"), 26020001: ("#7fb8a4", "#e3eef5"),
}


def pictures():
    drawn = [
        thing("oak", tree("#5faf3f"), height=110),
        thing("oak_round", tree("#69b544", ROUND), height=110),
        thing("oak_tall", tree("#57a53f", TALL), height=130),
        thing("blossom", tree("#f5a3bd", scale=0.95), height=110),
        thing("blossom_heart", tree("#f7b1c6", HEART, scale=0.9), height=110),
        thing("pine", pine(), height=110),
        thing("bush", bush(blossom="#ff8fb0"), height=40),
        thing("stump", stump(), height=40),
        thing("flowers", meadow(5), height=40),
        thing("reeds", reeds(), height=50),
        thing("water_lilies", water_lilies(), height=30),
        thing("fern", fern_clump(), height=40),
        thing("mushrooms", mushrooms(), height=40),
        thing("rocks", rocks(), height=40),
        thing("log", log(), height=40),
        thing("birch", birch(), height=130),
        thing("box_tree", box_tree(), height=40),
        *(thing(name, garden_row(*kind, seed=name), height=40) for name, kind in GARDEN.items()),
        thing("22020003", tree("#8fcb4a", WIDE), height=120, margin=40),
        thing("22020003-2", tree("#88c548", HEART), height=120, margin=40),
        thing("22020003-3", tree("#96d052", LEANING), height=120, margin=40),
    ]
    for number, (colour, fruit) in FRUIT_TREES.items():
        young = tree(colour, scale=0.72)
        stages = sapling(colour), young, tree(colour, fruit=fruit, seed=number), tree(colour), bare_tree()
        drawn += [
            thing(f"a{number}_{stage}", picture, height=120, margin=40, outlined=True)
            for stage, picture in enumerate(stages)
        ]
    return drawn
