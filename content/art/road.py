"""The guild's truck and its road, for the window of the guild's order."""
from iso import DEFINITIONS
from kit import box
from sheet import Picture
from svg import circle, dark, ellipse, faded, moved, path, stroke
from vehicles import truck_going

WIDTH, HEIGHT = 1072, 124
HILL, GRASS, SAND = "#b5dfa0", "#a0d25a", "#e9cf9d"


def repeated(x, draw):
    """Draws something also beyond the other edge, so that the picture has no seam."""
    return "".join(draw(x + shift) for shift in (-WIDTH, 0, WIDTH))


def cloud(x, y):
    return faded(0.85, "".join(circle(x + by, y, radius, "#ffffff") for by, radius in ((-14, 8), (0, 12), (14, 8))))


def tree(x, y, size):
    return (box(x - 2, y - 6, 4, 10, 1, "#b98a5c") + circle(x, y - 6 - size, size, "#93c96b")
            + circle(x - size * 0.3, y - 7 - size * 1.2, size * 0.45, "#a9d884"))


def road():
    """The game repeats this picture from left to right."""
    drawn = box(0, 0, WIDTH, HEIGHT, 0, "#c6eafa")
    for k, height in enumerate((34, 48, 38, 46)):
        drawn += repeated(60 + k * 268, lambda x, high=height: ellipse(x, HEIGHT * 0.78, 190, high, HILL))
    for x, y in ((190, 20), (560, 28), (930, 20)):
        drawn += repeated(x, lambda at, high=y: cloud(at, high))
    for x, y, size in ((22, 76, 9), (40, 79, 7), (286, 70, 8), (470, 74, 10), (640, 76, 7), (655, 78, 9), (870, 68, 8),
                       (1046, 78, 7)):
        drawn += tree(x, y, size)
    drawn += box(0, HEIGHT - 46, WIDTH, 46, 0, GRASS) + box(0, HEIGHT - 34, WIDTH, 24, 0, SAND)
    drawn += path(f"M0 {HEIGHT - 34}h{WIDTH}v2h-{WIDTH}zM0 {HEIGHT - 11}h{WIDTH}v2h-{WIDTH}z", dark(SAND, 0.15))
    marks = 26
    for k in range(marks):
        drawn += box((k + 0.28) * WIDTH / marks, HEIGHT - 24, 18, 4, 2, "#ffffff", opacity=0.8)
    for x in range(30, WIDTH, 67):
        drawn += stroke(f"M{x} {HEIGHT - 3}q1 -3 -1 -4m4 4q0 -4 2 -5", dark(GRASS, 0.18), 1.6)
    return Picture("road", drawn, (WIDTH, HEIGHT), (WIDTH / 2, HEIGHT / 2), trim=False)


def pictures():
    truck = DEFINITIONS + moved(150, 150, truck_going(), (-1, 1))
    return [Picture("guild_truck", truck, (300, 200), (150, 150), fitted=(110, 90))]
