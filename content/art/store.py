"""What the store sells: gems and coins, in things of different sizes."""
from emoji import emoji
from flowers import daisy
from sheet import Picture
from svg import OUTLINE, circle, dark, ellipse, faded, moved, path, rect, stroke

WIDTH, HEIGHT = 264, 264
MIDDLE, FLOOR = WIDTH / 2, HEIGHT - 20  # where each thing stands
LINE = 4
GEM, COIN = "Gem stone", "Coin"
GOLD, SHINING_GOLD = "#fbc23c", "#ffe68a"


def heap(of, y, rows, size, closeness=0.8):
    """A heap of things. `rows` holds the number of things in each row, the lowest row first, and `y` is
    the middle of that row. Lower rows cover those behind them."""
    places = [(-level, (k - (count - 1) / 2) * size * closeness) for level, count in enumerate(rows) for k in range(count)]
    return "".join(emoji(of, x, y + level * size * 0.48, size) for level, x in sorted(places))


def shine(d, width=7, strength=0.6):
    return stroke(d, "#ffffff", width, opacity=strength)


def handful():
    return emoji("Palms up together", 0, -58, 156) + heap(GEM, -98, (2, 1), 60)


def cup():
    ear = "M50 -84q38 -4 34 24q-4 24 -40 22"
    bowl = "M-62 -102q62 30 124 0q0 76 -28 98q-34 12 -68 0q-28 -22 -28 -98z"
    return (stroke(ear, OUTLINE, 17) + stroke(ear, "#f7a8bd", 9) + ellipse(0, -102, 62, 15, "#c9667f", LINE)
            + heap(GEM, -110, (2, 3, 2, 1), 48) + path(bowl, "#ffc4d3", LINE) + shine("M-46 -76q2 32 10 48")
            + moved(4, -40, daisy("#fffaf0"), 2))


def hat():
    brim = "M-104 -82q22 22 104 22t104 -22q-8 26 -48 32q-4 40 -20 46q-36 10 -72 0q-16 -6 -20 -46q-40 -6 -48 -32z"
    return (ellipse(0, -86, 106, 25, "#f2c879", LINE) + ellipse(0, -88, 64, 14, "#b97f3a", 3)
            + heap(GEM, -98, (3, 4, 3, 2), 48) + path(brim, "#ffd98f", LINE)
            + path("M-56 -50q56 13 112 0l-3 19q-53 13 -106 0z", "#ee5f4f", 3) + shine("M-84 -69q32 15 72 16", 5))


def wheelbarrow():
    handles = "M-52 -44L108 -76M34 -50V-6"
    wheel = "".join(circle(-66, -25, radius, colour)
                    for radius, colour in ((26, OUTLINE), (21, "#8b7468"), (13, "#d9c49a"), (5, OUTLINE)))
    return (stroke(handles, OUTLINE, 13) + stroke(handles, "#c58a4e", 6) + heap(GEM, -112, (4, 5, 4, 3), 48)
            + path("M-104 -112H76L44 -48H-62z", "#7cc7b4", LINE) + path("M-110 -118h192v13h-192z", "#a5e0d0", LINE)
            + shine("M-82 -92l14 28", 6) + wheel)


def purse():
    body = "M-54 -116q54 24 108 0q50 46 34 92q-12 24 -88 24t-88 -24q-16 -46 34 -92z"
    clasp = rect(-64, -126, 128, 20, GOLD, LINE, 10) + rect(-58, -122, 116, 7, SHINING_GOLD, radius=3.5)
    return (heap(COIN, -122, (2, 3, 2), 54) + path(body, "#e98a9b", LINE) + shine("M-66 -74q-16 30 -4 50", strength=0.5)
            + clasp + "".join(circle(x, -134, 10, GOLD, LINE) for x in (-9, 9)) + moved(6, -52, daisy("#fffaf0"), 2.4))


def jar():
    glass = ("M-62 -164h124q2 14 14 22q12 10 12 30v88q0 24 -24 24h-128q-24 0 -24 -24v-88q0 -20 12 -30q12 -8 14 -22z")
    lid = rect(-70, -186, 140, 28, "#c58a4e", LINE, 9) + rect(-62, -181, 124, 8, "#e9b872", radius=4)
    return (path(glass, "#d3eefa") + heap(COIN, -28, (4, 3, 4, 3, 2), 52, 0.72) + faded(0.14, path(glass, "#d3eefa"))
            + path(glass, "none", LINE) + shine("M-70 -110v76", 9, 0.8) + shine("M-52 -118v30", 6, 0.7) + lid)


def chest():
    lid = "M-116 -96l14 -78q6 -26 34 -26h136q28 0 34 26l14 78z"
    inside = "M-96 -100l10 -62q4 -18 22 -18h128q18 0 22 18l10 62z"
    bands = "".join(rect(x - 11, -98, 22, 98, GOLD, 3.5, 3) for x in (-82, 82))
    lock = rect(-22, -108, 44, 48, GOLD, LINE, 9) + circle(0, -89, 6, OUTLINE) + stroke("M0 -88v12", OUTLINE, 5)
    return (path(lid, "#a5632f", LINE) + path(inside, "#6b3d1c") + heap(COIN, -100, (5, 4, 5, 3), 54, 0.72)
            + rect(-118, -98, 236, 98, "#c58a4e", LINE, 12) + rect(-110, -92, 220, 10, "#e9b872", radius=5)
            + stroke("M-112 -50h224", dark("#c58a4e", 0.35), 3.5) + bands + lock)


def pictures():
    """The names are those of the products' pictures in the tables."""
    drawn = {"gems_1": handful(), "gems_2": cup(), "gems_3": hat(), "gems_4": wheelbarrow(), "coins_1": purse(),
             "coins_2": jar(), "coins_3": chest()}
    shade = ellipse(0, 4, 100, 12, "#2b1a10", opacity=0.16)
    return [Picture(name, moved(MIDDLE, FLOOR, shade + goods), (WIDTH, HEIGHT), (MIDDLE, HEIGHT / 2), trim=False)
            for name, goods in drawn.items()]
