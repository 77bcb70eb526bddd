"""The picture that is shown while the game loads: the town on its hill under a morning sky, and the game's
name."""
import random
import re
from dataclasses import replace
from functools import partial

from PIL import ImageFont

import ground
import icons
from flowers import BRIGHT, wildflower
from iso import DEFINITIONS
from kit import GREEN, INK, NIGHT, PAPER
from marks import flower
from packages import FREDOKA
from people import PEOPLE, Person
from sheet import Picture
from skeletons import posed
from svg import circle, cut_out, faded, moved, path, rect, stroke
from vehicles import butterfly

WIDTH, HEIGHT = 1680, 960  # for screens of all shapes; everything important is in the middle 1280 x 720
ZOOM = 0.85
FRONT = (WIDTH / 2, 760)
ACROSS, AWAY = 32 * ZOOM, 16 * ZOOM  # one cell to the right, and one row towards the horizon
HILL = f"M-20 492C240 426 540 410 840 410S1440 426 1700 492V{HEIGHT + 20}H-20z"

TOWN = [  # thing, cells to the right of the middle, rows into the distance
    ("25030001", 0.4, 18), ("28950001", -9.4, 15.4), ("25010001", 9.6, 16.4), ("28990002", -18.6, 15.2),
    ("28930001", 17.8, 14.6), ("24010001", -26.6, 13.6), ("22030003", 26, 15.6),
    ("oak", -4.6, 19.6), ("26010001", 5.2, 19.2), ("blossom", -13.6, 17.6), ("blossom", 13.4, 19), ("pine", -22.6, 18.2),
    ("26010003", 22.4, 17.4), ("26010002", -21, 9), ("blossom", 21, 8.4), ("oak", 27, 6), ("26010004", -27, 5),
    ("21010001", -14.6, 8.6), ("40010001", -14.6, 8.6), ("21010001", -12.5, 6.5), ("40010003", -12.5, 6.5),
    ("21010001", -16.7, 6.5), ("40010004", -16.7, 6.5), ("21010001", -14.6, 4.4), ("40010006", -14.6, 4.4),
    ("28910001", 13.4, 8.8), ("22020001", 18.4, 11.4), ("22020002", -10.6, 10.6), ("22020002", 10.4, 10.8),
]
# These people stand still, as a picture of somebody in the middle of a step looks strange.
PASSERS_BY = [("99010001", "wave", 0.45, -11.4, 12), ("99010005", "idle", 0, 11.2, 12.2),
              ("99010004", "wave", 0.3, 15.4, 3.6), ("99010002", "idle", 0, -18.6, 11)]


def spot(across, away):
    return FRONT[0] + across * ACROSS, FRONT[1] - away * AWAY


def with_own_ids(picture):
    """Makes the ids inside a picture unique, because pictures of different things may use the same ones."""
    drawn = re.sub(r'id="([^"]+)"', rf'id="{picture.name}-\1"', picture.svg)
    return re.sub(r"url\(#([^)]+)\)", rf"url(#{picture.name}-\1)", drawn)


class Scene:
    """Places pictures of the map on the hill. Each picture is drawn only once, however many times it is
    placed."""

    def __init__(self):
        self.known, self.drawn = set(), ""

    def draw(self, drawn):
        self.drawn += drawn

    def add(self, picture, across, away):
        if picture.name not in self.known:
            self.known.add(picture.name)
            self.drawn += f'<defs><g id="thing-{picture.name}">{with_own_ids(picture)}</g></defs>'
        x, y = spot(across, away)
        left, top = x - picture.origin[0] * ZOOM, y - picture.origin[1] * ZOOM
        self.drawn += moved(left, top, f'<use href="#thing-{picture.name}"/>', ZOOM)


def meadow():
    """Grass, and two roads that meet at the front."""
    scene = Scene()
    tiles = {picture.name: picture for picture in (ground.grass(), ground.cobbles())}
    for x in range(-32, 44, 4):
        for y in range(-32, 44, 4):
            if -28 <= x + y <= 28 and abs(x - y) < 40:
                scene.add(tiles["grass"], x - y, x + y)
    for away in range(26, -20, -2):
        scene.add(tiles["cobbles"], away, away)
        scene.add(tiles["cobbles"], -away, away)
    return scene.drawn


def people():
    """Draws the people, each with the row in which the person stands."""
    for who, animation, time, across, away in PASSERS_BY:
        person = Person(who, PEOPLE[who])
        x, y = spot(across, away)
        yield away, moved(x, y, posed(person.skeleton(), person.parts.values(), animation, time), 1.05)


def wildflowers():
    dice = random.Random(5)
    for _ in range(80):
        across, away = dice.uniform(-28, 28), dice.uniform(-14, 17)
        if abs(abs(across) - abs(away)) > 2.4:
            yield away, moved(*spot(across, away), wildflower(0, 0, dice.choice(BRIGHT), 0.9))


def town():
    pictures = icons.map_pictures()
    pictures |= {name[1:-2]: picture for name, picture in pictures.items() if re.fullmatch(r"a4\d{7}_2", name)}
    scene = Scene()
    standing = [(away, partial(scene.add, pictures[name], across, away)) for name, across, away in TOWN]
    standing += [(away, partial(scene.draw, drawn)) for away, drawn in (*wildflowers(), *people())]
    for _, put in sorted(standing, key=lambda entry: -entry[0]):
        put()
    return scene.drawn


def ridge(points, colour):
    """Soft hills through these points."""
    d = f"M{points[0][0]} {points[0][1]}"
    for (a, b), (c, e) in zip(points, points[1:]):
        d += f"C{(a + c) / 2} {b} {(a + c) / 2} {e} {c} {e}"
    return path(f"{d}V{HEIGHT + 40}H{points[0][0]}z", colour)


def cloud(x, y, size):
    puffs = ((-46, 4, 24), (-18, -10, 32), (18, -6, 28), (46, 6, 20))
    return moved(x, y, "".join(circle(a, b + 7, r, "#cfe9f7") for a, b, r in puffs)
                 + "".join(circle(a, b, r, "#ffffff") for a, b, r in puffs), size)


FAR_CLOUDS = [(486, 300, 0.6), (1190, 326, 0.5), (90, 310, 0.7)]
DRIFTING_CLOUDS = [(330, 200, 1.2), (1350, 214, 1.4), (1190, 120, 0.7), (1570, 110, 0.8), (740, 80, 0.9),
                   (130, 80, 0.7), (1020, 220, 0.6)]
SKY = 280  # clouds stay above this y, so they are above all roofs
FAR_HILLS = [(0, 390), (200, 420), (420, 360), (670, 420), (960, 355), (1240, 420), (1480, 370), (1680, 410)]
NEAR_HILLS = [(0, 450), (200, 400), (380, 450), (620, 400), (900, 445), (1180, 395), (1480, 450), (1680, 410)]


def sky():
    stops = "".join(f'<stop offset="{at}" stop-color="{colour}"/>'
                    for at, colour in ((0.1, "#6cc4ef"), (0.35, "#b4e6fa"), (0.46, "#fff3cf")))
    drawn = f'<linearGradient id="sky" x1="0" y1="0" x2="0" y2="1">{stops}</linearGradient>'
    drawn += rect(0, 0, WIDTH, HEIGHT, "url(#sky)") + "".join(cloud(*place) for place in FAR_CLOUDS)
    return drawn + ridge(FAR_HILLS, "#c4e7b4") + ridge(NEAR_HILLS, "#a9dc83")


def background():
    return (DEFINITIONS + sky() + cut_out("hill", path(HILL, "#fff"), meadow()) + stroke(HILL, "#7fb63f", 3) + town())


def butterfly_at_rest():
    wing, body = butterfly("#ff9fc0")
    return f'{wing}<g transform="scale(-1 1)">{wing}</g>{body}'


# --- the name --------------------------------------------------------------------------------------


def letter(sign, x, y, turn, size, colour, pen=0):
    ink = f'fill="{colour}"'
    if pen:
        ink = f'fill="none" stroke="{colour}" stroke-width="{pen * size / 150:.1f}" stroke-linejoin="round"'
    return (f'<text transform="translate({x:.1f} {y:.1f}) rotate({turn:.1f})" text-anchor="middle"'
            f' font-family="Fredoka" font-weight="700" font-size="{size}" {ink}>{sign}</text>')


def logo(middle, line, size=140, name="Verdan\u0131a"):
    """The game's name on a slight arc. A flower is the dot of the i."""
    font = ImageFont.truetype(str(FREDOKA / "700Bold/Fredoka_700Bold.ttf"), size)
    gap = size * 0.035
    left = middle - (font.getlength(name) + gap * (len(name) - 1)) / 2
    letters = []
    for number, sign in enumerate(name):
        x = left + font.getlength(name[:number]) + number * gap + font.getlength(sign) / 2
        letters.append((sign, x, line + (x - middle)**2 / 4800, (x - middle) / 42))

    def layer(down, colour, pen=0):
        return [letter(sign, x, y + down, turn, size, colour, pen) for sign, x, y, turn in letters]

    drawn = ('<linearGradient id="logo" x1="0" y1="0" x2="0" y2="1"><stop offset=".15" stop-color="#f4f78f"/>'
             '<stop offset=".55" stop-color="#a5dc4e"/><stop offset=".9" stop-color="#58ab35"/></linearGradient>')
    drawn += faded(0.25, "".join(layer(13, NIGHT, 38))) + "".join(layer(7, INK, 36) + layer(0, INK, 36))
    drawn += "".join(a + b + c for a, b, c in zip(layer(5, GREEN.lip, 14), layer(0, PAPER, 15), layer(0, "url(#logo)")))
    _, x, y, _ = letters[name.index("\u0131")]
    return drawn + flower(x + size * 0.07, y - size * 0.66, size * 0.15)


def pictures():
    return [
        Picture("town", background(), (WIDTH, HEIGHT), (WIDTH / 2, HEIGHT / 2), trim=False),
        Picture("clouds", "".join(cloud(*place) for place in DRIFTING_CLOUDS), (WIDTH, SKY), (0, 0), trim=False),
        Picture("butterfly", moved(16, 16, butterfly_at_rest()), (32, 32), (16, 16), trim=False),
        Picture("logo", logo(340, 140), (680, 210), (340, 105), trim=False),
        Picture("icon", flower(64, 64, 50), (128, 128), (64, 64), trim=False),
    ]


def behind_notices():
    return [replace(pictures()[0], name="background", fitted=(WIDTH // 2, HEIGHT // 2))]
