"""Small pictures for effects, signs on the map, butterflies and tools."""
import math

from emoji import emoji
from flowers import flower, tulip
from iso import CELL, Picture, on_floor, point, round_shadow, thing
from props import WOOD
from svg import *
from vehicles import butterfly

GOLD = "#ffc93a"


def centred(name, drawn, reach, border=None):
    """A picture whose middle is (0, 0)."""
    return Picture(name, DEFINITIONS + moved(reach, reach, drawn), (2 * reach, 2 * reach), (reach, reach),
                   border)


def star(radius, colour, points=5, inner=0.48, outline=1.4):
    corners = [(radius * (inner if k % 2 else 1) * math.sin(k * math.pi / points), -radius *
                (inner if k % 2 else 1) * math.cos(k * math.pi / points)) for k in range(2 * points)]
    return polygon(corners, colour, outline)


def glow(radius, colour):
    return "".join(circle(0, 0, radius * share, colour, opacity=0.2) for share in (1, 0.8, 0.6, 0.4, 0.25))


def laurel():
    branch = "".join(
        moved(11 * math.cos(a), 11
              * math.sin(a), path("M0 0q-4 -5 0 -10q4 5 0 10z", "#7cbf4d", 1), turn=math.degrees(a) + 10)
        for a in (k * 0.36 + 1.9 for k in range(7)))
    return branch + moved(0, 0, branch, (-1, 1)) + star(7, GOLD)


def little_pictures():
    """Pictures that particles draw. The particles set their size on the map."""
    confetti = {"red": "#ff6f7f", "yellow": "#ffd24d", "blue": "#6fb5de", "green": "#8fd06a"}
    return [
        centred("star", star(10, GOLD), 12),
        centred("spark",
                star(9, "#fff3a0", 4, 0.25, 0) + star(5, "#ffffff", 4, 0.3, 0), 10),
        centred("ring",
                circle(0, 0, 26, "none", 5, line="#fff6c8", opacity=0.9) + circle(0, 0, 22, "none", 2, line="#ffffff"),
                32),
        *(centred(f"confetti_{name}", rect(-4, -2.6, 8, 5.2, colour, 0.8, 1), 6) for name, colour in confetti.items()),
        centred("glint", star(12, "#ffffff", 4, 0.16, 0), 13),
        centred("leaf",
                path("M0 9q-8 -8 0 -18q8 10 0 18z", "#7cc74d", 1.2) + stroke("M0 7v-12", "#4f9a38", 1), 11),
        centred("dust",
                circle(0, 0, 10, "#e9d9b8", opacity=0.55) + circle(-2, -2, 6, "#f8eed8", opacity=0.6), 12),
        centred("smoke",
                circle(0, 0, 10, "#ffffff", opacity=0.75) + circle(-2.5, -2.5, 5, "#ffffff"), 12),
        centred("coin", emoji("Coin", 0, 0, 20), 10),
        centred("petal", path("M0 6q-7 -4 -3 -11q3 2 3 4q0 -2 3 -4q4 7 -3 11z", "#ffa8c0", 0.9, line="#d9708f"), 9),
        centred("clock_hand",
                stroke("M0 0v-16", OUTLINE, 6) + stroke("M0 0v-16", "#ffd24d", 3.4) + circle(0, 0, 4, "#ffd24d", 1.4),
                20),
        centred("ray", path("M0 0L-7 -40h14z", "#fff6c8", opacity=0.6), 42),
        centred("chip", path("M-5 2l3 -6l7 1l-2 6z", "#c98d55", 1.1), 8),
        centred("pollen",
                circle(0, 0, 4, "#ffe36b", opacity=0.9) + circle(-1, -1, 1.6, "#ffffff"), 6),
        centred("heart", emoji("Heart", 0, 0, 24), 12),
        centred("laurel", laurel(), 26),
        centred("stone",
                path("M-6 1l2 -6l6 -1l4 5l-3 6l-6 0z", "#b9aca6", 1.2) + path("M-4 -4l6 -1l-2 4z", "#d9cfc8"), 9),
        centred("drop",
                path("M0 -8q-8 10 0 14q8 -4 0 -14z", "#6cc3e0", 1.1) + ellipse(-1.6, 1, 1.2, 2.4, "#fff"), 10),
        centred("glow", glow(30, "#fff0a0"), 31),
        centred(
            "cloud",
            moved(
                0,
                0,
                blurred("".join(  # drawn at half its size, so that its edge is twice as soft
                    ellipse(x, y, r, r * 0.72, "#ffffff")
                    for x, y, r in ((-19, 4, 12), (-6, -3, 16), (12, 0, 15), (23, 5, 10), (2, 6, 19)))),
                2),
            96),
        centred(
            "note",
            path("M-2 6V-8l9 -2V3", "none", 2.4) + ellipse(-4.6, 6, 3.4, 2.6, OUTLINE)
            + ellipse(4.4, 3.4, 3.4, 2.6, OUTLINE), 12),
    ]


def frame_of_gold():
    return (rect(-30, -30, 60, 60, "none", 9, 12) + rect(-30, -30, 60, 60, "none", 5, 12, line=GOLD)
            + "".join(moved(x, y, star(7, "#fff3a0")) for x in (-30, 30) for y in (-30, 30)))


def speech_bubble(colour="#fffaf0"):
    """A speech bubble that points down to its thing."""
    return (path("M-26 -58h52q12 0 12 12v24q0 12 -12 12h-17l-9 13l-9 -13h-17q-12 0 -12 -12v-24q0 -12 12 -12z",
                 colour, 2.6) + rect(-30, -54, 60, 4, "#ffffff", radius=2))


def goods_bubble():
    """The round bubble of finished goods."""
    return path("M0 3l-8 -11a25 25 0 1 1 16 0z", "#fffaf0", 2.4) + circle(0, -31, 20, "#fff0cc")


def sign_post(board):
    return round_shadow(4, 0, 14, 5) + stroke("M0 0v-32", OUTLINE, 7.4) + stroke("M0 0v-32", WOOD, 4.6) + board


def flag_board():
    """For land and rooms that can be opened now."""
    return (rect(-22, -62, 44, 33, WOOD, 1.8, 4) + rect(-18, -58, 36, 25, "#fff3d6", 1.1, 3)
            + stroke("M-7 -36v-19", OUTLINE, 2.6) + path("M-6 -55q6 -3 10 0t8 0v10q-5 3 -9 0t-9 0z", "#e2574c", 1.3))


def level_board():
    """For what opens at a level. The game writes the level on the star."""
    return circle(0, -46, 19, WOOD, 1.8) + circle(0, -46, 16, "#fff3d6", 1.1) + emoji(
        "White medium star", 0, -46.5, 36, line=0)


def price_tag():
    return (path("M-16 -9h24l10 9l-10 9h-24q-4 0 -4 -4v-10q0 -4 4 -4z", "#ee5f6f", 1.8)
            + circle(10, 0, 2.4, "#fffaf0", 1.1) + emoji("Coin", -6, 0, 14))


def horn():
    """A loudspeaker, for players who ask their friends for help."""
    return (stroke("M-4 6l3 9", OUTLINE, 6.5) + path("M-13 -5h8v10h-8q-4 0 -4 -5t4 -5z", "#e2574c", 2)
            + path("M-5 -5L11 -14v28L-5 5z", GOLD, 2) + stroke("M16 -6l5 -3M17 0h6M16 6l5 3", OUTLINE, 2.2))


def marks():
    white = on_floor(0, 0, 0, rect(0, 0, CELL, CELL, "#ffffff"))
    edge = rect(0, 0, 40, 8, "#ffffff", 1.4, 3, line="#c9e8a8")
    return [
        thing("cell", white, 1, 1, 4, 4),
        thing("cell_edge", on_floor(0, 0, 0, rect(1.5, 1.5, CELL - 3, CELL - 3, "none", 2.6, 4,
                                                  line="#ffffff")), 1, 1, 4, 4),
        Picture("pad", edge, (40, 8), (0, 4), (8, 2, 8, 2), False),
        thing("bubble", speech_bubble(), 1, 1, 70, 20),
        thing("goods_bubble", goods_bubble(), 1, 1, 70, 20),
        thing("sign_level", moved(*point(25, 25), sign_post(level_board())), 1, 1, 80),
        thing("sign_open", moved(*point(25, 25), sign_post(flag_board())), 1, 1, 80),
        centred("sell", price_tag(), 24),
        centred("golden_frame", frame_of_gold(), 44),
        centred("arrow",
                path("M0 24l-19 -21h10v-27h18v27h10z", "#ffcf3f", 2.6) + path("M-5 -20h4v24h-4z", "#fff3b0"),
                30),
        centred(
            "thirsty",
            speech_bubble("#e8f7fd")
            + moved(0, -34,
                    path("M0 -14q-14 17 0 24q14 -7 0 -24z", "#5fbfe0", 1.8) + ellipse(-3, 1, 2, 4.4, "#fff")),
            62),
        centred("call", speech_bubble("#fff3d0") + moved(-1, -34, horn()), 62),
        centred("join", speech_bubble("#fff3d0") + emoji("Tent", 0, -34, 36), 62),
        centred("present", speech_bubble("#fff3d0") + emoji("Wrapped present", 0, -34, 34), 62),
        centred("offer", speech_bubble("#fff3d0") + emoji("Shopping bags", 0, -34, 34), 62),
    ]


def tools():
    """The mine's tools and the scissors. They are larger than things on the map, because they are also
    shown over windows."""
    wood, iron = WOOD, "#c3ccd6"
    pickaxe = (stroke("M0 30L0 -26", OUTLINE, 10) + stroke("M0 30L0 -26", wood, 6.4)
               + path("M-34 -12q14 -22 34 -22t34 22q-16 -11 -34 -11t-34 11z", iron, 2.2)
               + stroke("M-24 -21q24 -13 46 -1", "#ffffff", 2, opacity=0.7))
    drill = (rect(-14, -34, 28, 26, "#f0a23c", 2.2, 6) + rect(-24, -30, 10, 7, "#5f6b78", 2, 3)
             + rect(14, -30, 10, 7, "#5f6b78", 2, 3) + rect(-9, -8, 18, 8, "#5f6b78", 2, 2)
             + path("M-7 0h14l-3 12l2 2l-6 18l-6 -18l2 -2z", iron, 2)
             + stroke("M-6 5l12 4M-4 13l9 4", OUTLINE, 1.6))
    charge = ("".join(
        rect(x, -18, 13, 40, "#e2453c", 2, 4) + rect(x, -6, 13, 8, "#fff3d6", 1.4) for x in (-20, -6.5, 7))
              + path("M0 -18q0 -14 12 -14", "none", 3.6)
              + path("M0 -18q0 -14 12 -14", "none", 1.6, line="#e8d3a4")
              + moved(14, -33, star(8, "#ffd24d", 6)))
    blade = (path("M-3 6L-5 -34q7 -2 8 8l2 32z", iron, 2)
             + path("M0 4q-12 8 -10 20q4 10 13 4q7 -8 2 -24z", "#e2574c", 2.2)
             + ellipse(-1, 20, 4, 6, "#a6d760", 1.6))
    hammer = (stroke("M0 30V-14", OUTLINE, 9) + stroke("M0 30V-14", wood, 5.6)
              + rect(-17, -29, 34, 17, iron, 2.2, 4) + rect(-13, -26, 22, 4, "#ffffff", radius=2, opacity=0.6))
    return [
        centred("hammer", hammer, 36),
        centred("pickaxe", pickaxe, 40),
        centred("drill", drill, 40),
        centred("charge", charge, 40),
        centred("shear_left", blade, 42),
        centred("shear_right", moved(0, 0, blade, (-1, 1)), 42),
        centred("shear_screw", circle(0, 0, 3.4, "#ffd24d", 1.5), 6)
    ]


def shown_by_hand():
    """The pictures for June's demonstrations: a pointing hand, a meadow and the shop's place for a house,
    and a bunch of tulips with the two halves of its paper."""
    skin, cuff = "#ffd9b3", "#4f9fd0"
    hand = (path(
        "M-9 26v-14q-9 -10 -10 -17q4 -3 8 2l4 5v-28q0 -6 5 -6t5 6v17q4 -3 7 0q4 -2 6 1q5 -1 5 4v14q0 8 -4 16z",
        skin, 2.4) + stroke("M3 -8v8M10 -7v7M16 -5v6", dark(skin, 0.3), 1.6)
            + rect(-11, 25, 30, 11, cuff, 2.4, 3))
    tulips = "".join(
        flower(x, 34, tulip(colour), high, 1.9, 1)
        for x, high, colour in ((-17, 50, "#ff9bc0"), (17, 50, "#ffd24d"), (0, 62, "#ff5f8a")))
    back = path("M-36 -14q10 -8 20 0q8 -9 17 0q8 -9 17 0q8 -8 17 0L8 44h-16z", "#f3dcb0", 2.2)
    front = (path("M-35 -6L0 14L35 -6L9 46h-18z", "#fff0cf", 2.2) + path("M-12 28h24l-3 8h-18z", "#ee5f6f", 1.8)
             + moved(0, 32, path("M0 0q-9 -10 -16 -4q0 9 16 4q16 5 16 -4q-7 -6 -16 4z", "#ee5f6f", 1.8)))
    meadow = polygon([(0, -84), (168, 0), (0, 84), (-168, 0)], "#a5d75c", 2.6, line="#6fa83a")
    for x, y in ((-104, 6), (-64, 34), (-20, 62), (62, 40), (112, -6), (52, -44), (-50, -40)):
        meadow += stroke(f"M{x - 5} {y}l2 -7M{x} {y}v-9M{x + 5} {y}l-2 -7", "#7fbb45", 2)
    return [
        centred("hand", hand, 42),
        centred("meadow", meadow, 172),
        centred("shop_place", rect(-62, -62, 124, 124, "#f3dcae", 0, 16), 64),
        centred("bunch", tulips, 60),
        centred("paper_back", back, 50),
        centred("paper_front", front, 50)
    ]


def butterflies():
    drawn = []
    for name, colour in (("pink", "#ff9fc0"), ("blue", "#8fc4f0"), ("yellow", "#ffe07a")):
        wing, trunk = butterfly(colour)
        drawn += [centred(f"wing_{name}", wing, 16), centred(f"butterfly_{name}", trunk, 10)]
    return drawn


def pictures():
    return little_pictures() + marks() + tools() + shown_by_hand() + butterflies()
