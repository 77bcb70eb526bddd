"""The table at which the guests of a fair sit, with the meadow behind it."""
import math

from emoji import emoji
from sheet import Picture
from svg import OUTLINE, circle, cut_out, ellipse, path, rect, stroke

WIDTH, HEIGHT = 688, 296
TABLE = 188  # the y of the table's upper edge
FLAGS = ("#ee5f4f", "#fbc23c", "#7fca3f", "#58b4ec")
FOOD = "Shortcake", "Cup of tea", "Pie", "Cookie"


def meadow():
    hills = "".join(ellipse(x, 206, radius, 90, "#b5dfa0") for x, radius in ((76, 200), (366, 240), (636, 170)))
    return rect(0, 0, WIDTH, HEIGHT, "#cfeafd") + hills + rect(0, 196, WIDTH, 100, "#a0d25a")


def bunting():
    drawn = stroke("M-4 14Q344 26 692 14", OUTLINE, 2.5)
    for k in range(18):
        x, y = 6 + k * 38, 17 + 6 * math.sin(math.pi * (k + 0.5) / 18)
        drawn += path(f"M{x} {y:.1f}h30l-15 26z", FLAGS[k % len(FLAGS)], 2)
    return drawn


def table():
    hem = "".join(path(f"M{k * 32} {TABLE + 30}h32v34a16 14 0 0 1 -32 0z", ("#fffaf0", "#ff8a7a")[k % 2], 2)
                  for k in range(22))
    food = "".join(ellipse(x, TABLE + 20, 26, 5, "#2b1a10", opacity=0.15) + emoji(name, x, TABLE - 4, 50)
                   for name, x in zip(FOOD, (34, 88, 600, 654)))
    return hem + rect(-4, TABLE, WIDTH + 8, 30, "#fffaf0", 3) + food


def seat():
    """A free seat."""
    return circle(44, 44, 40, "#ffffff", opacity=0.55) + circle(44, 44, 40, "none", 3, stroke_dasharray="9 9")


def pictures():
    scene = cut_out("scene", rect(0, 0, WIDTH, HEIGHT, "#fff", radius=16), meadow() + bunting() + table())
    return [
        Picture("feast", scene, (WIDTH, HEIGHT), (WIDTH / 2, HEIGHT / 2), trim=False),
        Picture("seat", seat(), (88, 88), (44, 44), trim=False)
    ]
