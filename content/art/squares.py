"""What stands on the town's large paved places: a small park on the square, and things on the platform."""
import math
import random

from decorations import bench, street_lamp
from flowers import daisy, flower, rose, spike, tulip
from iso import block, cylinder, on_floor, point, round_shadow, thing
from props import crate
from svg import circle, dark, ellipse, light, mix, moved, rect
from trees import WIDE, box_tree, leaves, trunk

GRASS, CURB = "#9fd457", "#e6d8c5"
HEADS = [(tulip("#ff7f9f"), 13), (daisy("#fffdf5"), 11), (spike("#a583e0"), 14), (daisy("#ffc04a", "#e8862e"), 11),
         (rose("#ee5f72"), 12)]


def at(x, y, picture):
    """A picture for a thing that covers one cell. (x, y) is the cell's lowest corner."""
    return x + y, moved(*point(x, y), picture)


def from_behind(things):
    """Joins the pictures, beginning with the thing that stands farthest back."""
    return "".join(picture for _, picture in sorted(things, key=lambda one: -one[0]))


def flowers_along(places, rng, seed=0):
    """Low flowers close together. After several flowers the next kind follows."""
    for k, (x, y) in enumerate(places):
        head, height = HEADS[(k // 9 + seed) % len(HEADS)]
        px, py = point(x + rng.uniform(-3, 3), y + rng.uniform(-3, 3))
        yield x + y, flower(px, py, head, height * rng.uniform(0.85, 1.1), 0.72, leaves=2)


def green():
    """An oval lawn with an old tree, flowers round it, and benches. It covers 5 x 7 cells."""
    rng = random.Random(4)
    x, y, across, along = 125, 175, 106, 152
    oval = lambda inset, colour, outline=0: ellipse(x, y, across - inset, along - inset, colour, outline)
    ground = oval(0, CURB, 1.8) + oval(9, "#8d6a48", 1.4) + oval(27, dark(GRASS, 0.14), 1.2) + oval(30, GRASS)
    ring = []
    for k in range(90):
        turn = k / 90 * 6.2832
        for inset in (14, 22):
            ring.append((x + (across - inset) * math.cos(turn), y + (along - inset) * math.sin(turn)))
    px, py = point(x, y)
    linden = (round_shadow(px + 14, py + 4, 44, 17) + cylinder(x, y, 0, "z", 26, 12, "#c98d55", light("#c98d55", 0.2))
              + moved(px, py - 3,
                      trunk(42, 13) + leaves(WIDE, "#8fcb4a"), 1.12))
    things = [*flowers_along(ring, rng), (x + y, linden), at(98, 56, bench()), at(98, 246, bench())]
    return on_floor(0, 0, 0, ground) + from_behind(things)


def mosaic():
    """A flower of coloured stones in the ground. It is flat, and covers 4 x 4 cells."""
    rng = random.Random(2)
    drawn = circle(100, 100, 92, "#d3b17c")
    for ring, radius in enumerate(range(86, 8, -13)):
        count = max(6, round(radius * 0.42))
        for k in range(count):
            turn = (k + ring % 2 / 2) / count * math.tau
            petal = radius < 14 + 52 * abs(math.cos(2.5 * turn))
            colour = "#d9c9ae" if radius > 80 else "#e79a92" if petal and radius > 24 else "#f3cf6e" if radius < 25 else "#f3e6c8"
            stone = rect(-6.4, -5.6, 12.8, 11.2, mix(colour, "#fff6dc", rng.random() * 0.3), 1, 4, line="#b8935f")
            drawn += moved(100 + radius * math.cos(turn), 100 + radius * math.sin(turn), stone,
                           turn=math.degrees(turn) + 90)
    return on_floor(0, 0, 0, drawn + circle(100, 100, 11, "#f3cf6e", 1, line="#b8935f"))


def tub(x, y, seed):
    """A wooden tub with flowers."""
    rng = random.Random(seed)
    drawn = block(x, y, 0, 34, 20, 13, "#c98d55")
    head, height = HEADS[seed % len(HEADS)]
    for k in range(9):
        px, py = point(x + 30 - k % 5 * 6, y + 15 - k // 5 * 9, 12)
        drawn += flower(px, py, head, height * rng.uniform(0.9, 1.2), 0.78)
    return x + y, drawn


def platform():
    """The platform's end with a garden, then benches, lamps, tubs and luggage. It covers 13 x 4 cells."""
    rng = random.Random(9)
    lawn = (rect(-2, -2, 160, 204, CURB, 1.8, 14) + rect(6, 6, 144, 188, "#8d6a48", 1.4, 10)
            + rect(22, 22, 112, 156, GRASS, 1.2, 8))
    edge = [(14 + k * 7.5, y) for k in range(18) for y in (12, 186)
           ] + [(x, 22 + k * 7.5) for k in range(21) for x in (13, 142)]
    hedge = [at(x, 152, box_tree()) for x in range(176, 640, 44)]
    luggage = crate(0, 0, 0, 24, 16, colour="#b06a5a") + crate(4, 4, 16, 16, 12, colour="#6f9ac0")
    things = [
        *flowers_along(edge, rng, 2),
        at(52, 75, moved(0, 0, leafy_tree())), *hedge,
        at(210, 96, bench()),
        at(330, 96, bench()),
        at(450, 96, bench()),
        at(270, 96, street_lamp()),
        at(510, 96, street_lamp()),
        tub(392, 106, 1),
        tub(176, 106, 3),
        at(570, 100, luggage)
    ]
    return on_floor(0, 0, 0, lawn) + from_behind(things)


def leafy_tree():
    x, y = point(25, 25)
    return round_shadow(x + 12, y + 3, 34, 14) + moved(x, y, trunk() + leaves(WIDE, "#79b93c"), 0.86)


def pictures():
    return [
        thing("square_green", green(), 5, 7, 90, 20),
        thing("square_mosaic", mosaic(), 4, 4, 4, 4),
        thing("platform_garden", platform(), 13, 4, 110, 20)
    ]
