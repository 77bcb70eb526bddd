"""Faraway places: wide views for the travels there, the same places on the cards of the travel office, and
the stops."""
import random

from emoji import emoji
from kit import GOLD, GREEN, INK, NIGHT, PAPER, RED, SAND, SAND_EDGE, Paint, box
from marks import disc, fixed, tick
from sheet import Picture
from station import slow_engine, wagon, wheel
from svg import circle, cut_out, dark, ellipse, faded, light, moved, path, polygon, rect, stroke
from title import cloud, ridge

WIDTH, HEIGHT = 1104, 690  # a travel shows the full width of a view, a card its full height
WINDOW, CARD = (1104, 560), (320, 248)
PEN = 3.5
LAMPLIGHT = "#ffd86b"


def sky(*colours, horizon=0.65):
    """The colours of the sky, from the top down to the horizon."""
    last = len(colours) - 1
    stops = "".join(f'<stop offset="{horizon * place / last:.2f}" stop-color="{colour}"/>'
                    for place, colour in enumerate(colours))
    gradients = f'<linearGradient id="sky" x1="0" y1="0" x2="0" y2="1">{stops}</linearGradient>'
    gradients += (f'<radialGradient id="glow"><stop offset=".2" stop-color="{LAMPLIGHT}" stop-opacity=".7"/>'
                  f'<stop offset="1" stop-color="{LAMPLIGHT}" stop-opacity="0"/></radialGradient>')
    return gradients + rect(0, 0, WIDTH, HEIGHT, "url(#sky)")


def glow(x, y, radius):
    return circle(x, y, radius, "url(#glow)")


def scattered(dice, count, left, top, right, bottom):
    return [(dice.uniform(left, right), dice.uniform(top, bottom)) for _ in range(count)]


# --- Windmill Coast --------------------------------------------------------------------------------


def windmill(x, y):
    """A windmill whose sails turn around (x, y)."""
    drawn = path("M-30 0L-60 168H60L30 0z", PAPER, PEN) + path("M30 0L60 168H26L14 0z", NIGHT, opacity=0.08)
    drawn += path("M-19 168v-48q0 -19 19 -19t19 19v48z", "#9a6238", PEN) + circle(0, 62, 14, "#8fd0f5", PEN)
    drawn += path("M-46 6Q-34 -62 0 -66T46 6z", RED.body, PEN) + stroke("M-27 -24Q-18 -46 -2 -52", RED.shine, 6)
    for turn in (22, 112, 202, 292):
        sail = box(7, -132, 34, 94, 6, "#fff1d0", PEN) + stroke("M8 -101H40M8 -70H40", "#d9b98a", 4)
        drawn += moved(0, 0, sail + box(-5, -138, 10, 138, 4, "#8a5a33", 2), turn=turn)
    return moved(x, y, drawn + circle(0, 0, 12, GOLD.body, PEN))


def sailing_boat(x, y, size=1.0):
    """A sailing boat. (x, y) is on the water."""
    sails = path("M-3 -112V-18H-50z", PAPER, PEN) + path("M9 -92V-18H44z", GOLD.body, PEN)
    hull = path("M-52 -12H52L36 14H-34z", RED.body, PEN) + stroke("M-38 -2H38", RED.shine, 4)
    wake = stroke("M-64 18q16 8 32 0t32 0t32 0t32 0", "#e9f9ff", 5)
    return moved(x, y, stroke("M3 -116V-12", INK, 5) + sails + hull + wake, size)


def coast():
    dice = random.Random(4)
    drawn = sky("#8ed6f6", "#bfe9fb", "#eefaff") + circle(560, 168, 46, "#fff3bf") + faded(0.35, circle(560, 168, 66, "#fff3bf"))
    drawn += cloud(330, 388, 0.7) + cloud(1010, 150, 0.9) + cloud(120, 130, 0.6)
    drawn += ridge([(-20, 424), (130, 380), (330, 402), (520, 428)], "#a5d6c4")
    drawn += rect(0, 414, WIDTH, 280, "#4fb0d9") + rect(0, 414, WIDTH, 30, "#7ccbe8")
    waves = "".join(f"M{x:.0f} {y:.0f}h{dice.randrange(34, 78)}" for x, y in scattered(dice, 22, 10, 462, 560, 680))
    drawn += stroke(waves, "#a9e2f6", 6) + sailing_boat(196, 470) + sailing_boat(440, 434, 0.42)
    rock = "M566 424L628 470L612 520L660 574L636 700H1120V420z"
    drawn += path(rock, "#d9b98a", PEN) + stroke("M660 520l40 18M700 600l54 8M820 560l46 -8M940 620l60 6", "#b98f5f", 7)
    drawn += stroke("M560 590q26 16 52 2M540 640q36 18 72 2", "#ffffff", 8)
    meadow = "M560 424Q690 318 860 304T1120 322V488Q1010 500 900 470T566 426z"
    drawn += path(meadow, "#9fd05e", PEN) + stroke("M900 322Q1010 320 1120 338", "#c3e88a", 9)
    drawn += windmill(812, 226)
    for x, y in scattered(dice, 34, 700, 404, 1090, 456):
        drawn += circle(x, y, 5, dice.choice(["#ff7fa5", "#ffd24d", "#fffdf5", "#c9a2f2"]))
    gulls = "M640 268q12 -12 22 0q10 -12 22 0M690 300q9 -9 17 0q8 -9 17 0M214 330q9 -9 17 0q8 -9 17 0"
    return drawn + stroke(gulls, "#ffffff", 5)


# --- Lantern Valley --------------------------------------------------------------------------------


def lantern(x, y, size, paint="#ff9f4a"):
    """A paper lantern that flies into the sky."""
    body = path("M-15 -18Q0 -25 15 -18L12 17Q0 22 -12 17z", paint, 3 / size) + ellipse(0, 9, 7, 8, "#fff3a8")
    return glow(x, y, 58 * size) + moved(x, y, body + stroke("M-8 -14Q-10 0 -7 12", light(paint, 0.5), 3), size)


def cottage(x, y, size, wall, roof):
    """A small house, seen from the front. (x, y) is the middle of its doorstep."""
    drawn = box(34, -112, 18, 44, 2, dark(roof, 0.3), PEN) + box(-56, -76, 112, 76, 3, wall, PEN)
    drawn += box(-13, -46, 26, 46, 10, "#8a5a33", PEN)
    drawn += "".join(box(at, -56, 22, 24, 4, LAMPLIGHT, PEN) for at in (-45, 23))
    drawn += path("M-74 -70L-40 -122H40L74 -70z", roof, PEN) + stroke("M-52 -82L-32 -112H-6", light(roof, 0.35), 5)
    return moved(x, y, drawn, size)


def valley():
    dice = random.Random(9)
    drawn = sky("#34377a", "#6d5aa8", "#c07bab", "#f6b48c", horizon=0.6)
    drawn += "".join(circle(x, y, dice.uniform(1.5, 3.2), "#fff3cf") for x, y in scattered(dice, 60, 0, 60, WIDTH, 250))
    moon = "M26 -38A46 46 0 1 0 44 22A38 38 0 0 1 26 -38z"
    drawn += faded(0.25, circle(914, 150, 74, "#fff3cf")) + moved(914, 150, path(moon, "#fff3cf"))
    drawn += ridge([(-20, 350), (160, 290), (380, 372), (620, 300), (860, 366), (1120, 290)], "#7d63a4")
    drawn += ridge([(-20, 390), (240, 410), (480, 362), (760, 414), (1120, 360)], "#565a92")
    drawn += ridge([(-20, 470), (200, 420), (460, 452), (760, 412), (1120, 438)], "#3f7a73")
    river = "M520 430Q470 448 500 470T470 520T440 570T560 700H250Q280 610 350 568T420 506T436 462T520 430z"
    drawn += path(river, "#7fa9d9") + stroke("M436 508h28M372 566h52M330 620h70M420 650h60", "#ffd9a8", 5)
    drawn += path("M520 700Q600 470 800 452T1120 470V700z", "#4f9468")
    for home in ((690, 470, 0.72, "#ffe9c2", "#c8574f"), (958, 468, 0.8, "#ffd9cf", "#7a6fc0"),
                 (820, 506, 1, "#fff3e0", "#4f86a8")):
        drawn += glow(home[0], home[1] - 34, 150 * home[2]) + cottage(*home)
    string = "M566 330Q700 408 812 352T1060 326"
    drawn += stroke("M566 478V326M1060 478V322", "#6b4426", 9) + stroke(string, INK, 3)
    for number, (x, y) in enumerate(((618, 366), (676, 388), (740, 386), (800, 368), (866, 356), (930, 352), (996, 346))):
        drawn += lantern(x, y, 0.62, ("#ff9f4a", "#ff7f8f", "#ffcf4d")[number % 3])
    floating = ((84, 330, 0.7), (206, 380, 0.55), (330, 330, 0.8), (470, 366, 0.5), (640, 180, 1), (764, 246, 0.7), (1030, 238, 0.8),
                (560, 112, 0.6), (402, 104, 0.7), (816, 112, 0.5), (270, 96, 0.5))
    return drawn + "".join(lantern(*place) for place in floating)


# --- Snow Station ----------------------------------------------------------------------------------


def mountain(x, y, width, height, colour="#8fb4d6"):
    """A mountain with its top at (x, y). Half of it is in the shade."""
    left, right, foot = x - width * 0.52, x + width * 0.48, y + height
    drawn = polygon([(left, foot), (x, y), (right, foot)], colour)
    drawn += polygon([(x, y), (right, foot), (x - width * 0.06, foot), (x + width * 0.04, y + height * 0.5)], dark(colour, 0.14))
    edge = [(-0.17, 0.33), (-0.09, 0.28), (-0.03, 0.38), (0.05, 0.27), (0.1, 0.36), (0.155, 0.32)]
    return drawn + polygon([(x, y), *((x + a * width, y + b * height) for a, b in edge)], "#ffffff")


def fir(x, y, size):
    """A fir tree with snow on its branches."""
    drawn = box(-7, -18, 14, 20, 2, "#8a5a33", PEN)
    for foot, wide, high in ((-14, 50, 60), (-48, 40, 54), (-80, 29, 50)):
        drawn += path(f"M{-wide} {foot}L0 {foot - high}L{wide} {foot}Q0 {foot + 12} {-wide} {foot}z", "#4f8f78", PEN)
        drawn += path(f"M{-wide * 0.5} {foot - high * 0.5}L0 {foot - high}L{wide * 0.5} {foot - high * 0.5}"
                      f"q{-wide * 0.25} 12 {-wide * 0.5} 0t{-wide * 0.5} 0z", "#ffffff")
    return moved(x, y, drawn, size)


def small_station(x, y):
    """A small station. (x, y) is the middle of the platform's edge."""
    drawn = box(-196, -16, 392, 22, 4, "#c9b9ae", PEN) + box(-130, -116, 260, 102, 3, "#e8a877", PEN)
    drawn += "".join(stroke(f"M{at} -112V-18", "#cf8c5c", 3) for at in range(-112, 130, 16))
    drawn += "".join(box(at, -90, 42, 42, 5, "#ffe9a0", PEN) + stroke(f"M{at + 21} -88v38M{at + 2} -69h38", INK, 3)
                     for at in (-110, 68))
    drawn += box(-24, -84, 48, 68, 6, "#8e4b35", PEN) + box(-15, -75, 30, 24, 4, "#ffe9a0", 2.5)
    drawn += path("M-172 -110L-118 -184H118L172 -110z", "#c8574f", PEN)
    snow = "M-172 -110L-118 -184H118L172 -110q-14 14 -30 0q-18 16 -38 0q-22 -22 -44 -4q-20 18 -44 0q-24 -22 -48 0q-24 18 -46 2q-22 -18 -42 2q-22 14 -40 -2q-14 12 -28 2z"
    drawn += path(snow, "#ffffff", PEN) + circle(0, -140, 25, PAPER, PEN) + stroke("M0 -140V-154M0 -140l10 6", INK, 4)
    lamp = stroke("M166 -14V-92", INK, 7) + circle(166, -100, 14, LAMPLIGHT, PEN)
    return glow(x + 166, y - 100, 70) + moved(x, y, drawn + lamp)


def train(x, y):
    """A train on the rails at y. It goes to the left."""
    wheels = "".join(moved(at, -18, wheel(18)) for at in (56, 102, 158, 242, 322))
    smoke = "".join(circle(at, up, radius, "#ffffff", opacity=0.85)
                    for at, up, radius in ((54, -154, 15), (78, -172, 20), (112, -186, 24), (152, -192, 18)))
    return moved(x, y, smoke + slow_engine() + moved(206, 0, wagon("#6fa8d8")) + wheels)


def snow():
    dice = random.Random(7)
    drawn = sky("#79aedb", "#b5d7ef", "#f1f8fd")
    drawn += mountain(330, 236, 620, 270, "#9dbfdd") + mountain(930, 196, 640, 300, "#9dbfdd") + mountain(640, 140, 640, 340)
    drawn += mountain(70, 270, 460, 220)
    drawn += ridge([(-20, 440), (240, 408), (520, 436), (820, 400), (1120, 424)], "#e3effa")
    for place in ((560, 440, 0.62), (620, 432, 0.5), (1040, 446, 0.8), (1088, 460, 1), (30, 452, 0.7), (92, 446, 0.5)):
        drawn += fir(*place)
    drawn += ridge([(-20, 470), (300, 446), (640, 468), (1120, 446)], "#ffffff") + small_station(802, 468)
    drawn += rect(0, 474, WIDTH, 220, "#f6faff") + stroke("M20 600q120 -24 260 0M420 640q160 -30 330 0M800 586q120 -20 240 4", "#dcebf8", 9)
    drawn += "".join(box(x, 494, 28, 14, 3, "#8a5a33") for x in range(-8, WIDTH, 52))
    drawn += box(-10, 486, WIDTH + 20, 11, 0, INK) + box(-10, 488, WIDTH + 20, 4, 0, "#c9c1bb") + train(186, 488)
    return drawn + "".join(circle(x, y, dice.uniform(2.5, 6), "#ffffff", opacity=0.9)
                           for x, y in scattered(dice, 90, 0, 60, WIDTH, 660))


TRAVELS = {"92000001": coast, "92000002": valley, "92000003": snow}


# --- where they are shown --------------------------------------------------------------------------


def view(name, draw, size, radius):
    """Shows as much of a place as this size allows, with round corners."""
    width, height = size
    scale = max(width / WIDTH, height / HEIGHT)
    drawn = moved((width - WIDTH * scale) / 2, (height - HEIGHT * scale) / 2, draw(), scale)
    return Picture(name, cut_out("frame", box(0, 0, width, height, radius, "#fff"), drawn), size,
                   (width / 2, height / 2), trim=False)


def ribbons():
    """Ribbons round the picture of a place that the player hasn't visited yet."""
    width, height = CARD
    red, shine = "#d3284f", "#f0708c"
    bands = rect(0, height / 2 - 16, width, 32, red) + rect(0, height / 2 - 11, width, 5, shine)
    bands += rect(width / 2 - 16, 0, 32, height, red) + rect(width / 2 - 11, 0, 5, height, shine)
    bow = emoji("Ribbon", width / 2, height / 2, 140)
    return Picture("ribbons", cut_out("frame", box(0, 0, width, height, 14, "#fff"), bands) + bow, CARD,
                   (width / 2, height / 2), trim=False)


def stops():
    """The signs for the missions of a travel: still to come, present, and done. All travels share them."""
    ahead = Paint(light(SAND), SAND, SAND_EDGE)
    def named(state):
        return tuple(f"t_{travel}_{state}" for travel in TRAVELS)
    return [
        fixed("stop_ahead", 44, disc(40, ahead), named("iclose")),
        fixed("stop_now", 60, disc(54, GOLD), named("ichapter")),
        fixed("stop_done", 52, disc(40, GREEN) + moved(30, -28, tick()), named("icomplete")),
    ]


def pictures():
    cards = [view(f"travel_{travel}", draw, CARD, 14) for travel, draw in TRAVELS.items()]
    free = fixed("free", 32, disc(27, GREEN) + emoji("Ticket", 0, -1, 36))
    new = Picture("story_bg_new", box(0, 0, 296, 96, 16, "#ffedb0"), (296, 96), (148, 48), trim=False)
    return [*cards, ribbons(), free, new, *stops()]


def views():
    return [view(f"travel_{travel}", draw, WINDOW, 14) for travel, draw in TRAVELS.items()]
