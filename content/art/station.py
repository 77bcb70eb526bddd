"""The trains in the window of the station, seen from the side."""
import math

from kit import GOLD, INK, box, fixed
from sheet import Picture
from svg import *

PEN = 3.5
WAGONS = {"1": "#e58597", "2": "#6fa8d8", "3": "#f0b04f", "4": "#8fc26a", "5": "#a58ad6", "express": "#d3dde6"}
ENGINE_SIZE, WAGON_SIZE = (216, 158), (168, 108)


def wheel(radius):
    """A wheel. It is a picture of its own, because it turns."""
    spokes = "".join(f"M0 0l{radius * 0.66 * math.cos(turn):.1f} {radius * 0.66 * math.sin(turn):.1f}"
                     for turn in (0.4, 1.97, 3.54, 5.11))
    return (circle(0, 0, radius, INK) + circle(0, 0, radius - 3.5, "#8b7468") + circle(0, 0, radius - 7, "#5b4a4a")
            + stroke(spokes, "#b9a596", 2.5) + circle(0, 0, 3.5, GOLD.body))


def slow_engine(colour="#4fa08f", trim="#ffd166", cabin="#d9604f"):
    """The engine of the slow train, without its wheels. It looks to the left. (0, 0) is its lower left
    corner on the rails."""
    drawn = path("M36 -100l-6 -30h34l-6 30z", dark(colour, 0.45), PEN) + box(26, -138, 42, 12, 5, trim, PEN)
    drawn += circle(96, -102, 15, trim, PEN) + box(14, -104, 122, 62, 22, colour, PEN)
    drawn += box(30, -97, 84, 9, 4.5, "#ffffff", opacity=0.35) + box(58, -103, 8, 60, 0, trim, opacity=0.9)
    drawn += box(120, -138, 74, 98, 8, cabin, PEN) + box(134, -122, 46, 36, 6, "#bfe6f7", PEN)
    drawn += stroke("M142 -92L154 -116", "#ffffff", 5, opacity=0.6) + box(110, -150, 94, 16, 8, dark(colour), PEN)
    drawn += box(8, -46, 190, 16, 6, dark(colour, 0.35), PEN) + path("M12 -34h22v26H-2z", "#c9c1bb", PEN)
    return drawn + circle(16, -74, 9, "#fff3bf", PEN)


def express_engine(blue="#4f86c6", silver="#dfe6ec"):
    nose = "M204 -40H2q-4 -26 22 -48q26 -22 66 -22h114z"
    drawn = path("M60 -108l4 -14h24l4 14z", dark(blue, 0.3), PEN) + path(nose, silver, PEN)
    drawn += path("M204 -62H-0q1 -8 5 -14H204z", blue) + stroke("M44 -100q20 -5 50 -5h90", "#ffffff", 5, opacity=0.6)
    drawn += path("M84 -98h26v18H60q6 -14 24 -18z", "#bfe6f7", PEN)
    drawn += "".join(circle(x, -88, 10, "#ffe9a8", PEN) for x in (136, 164, 190))
    drawn += path("M0 -46h204v16H8q-8 0 -8 -16z", dark(blue, 0.35), PEN)
    return drawn + circle(14, -54, 7, "#fff3bf", PEN)


def wagon(colour):
    """An open wagon, 152 wide and 100 high, without wheels. A hook reaches to the engine or wagon in
    front."""
    drawn = stroke("M-10 -28H2", INK, 7) + box(6, -92, 140, 62, 8, colour, PEN)
    drawn += stroke("M12 -72H140M12 -52H140", dark(colour, 0.3), 2.5, opacity=0.6)
    return drawn + box(0, -100, 152, 14, 6, light(colour, 0.35), PEN) + box(10, -34, 132, 9, 4, "#5b4a4a", PEN)


def standing(name, drawn, size, also=()):
    """A picture of something that stands on the rails. The game places it by the middle of its canvas."""
    width, height = size
    return Picture(name, moved(8, height - 4, drawn), size, (width / 2, height / 2), trim=False, also=also)


def meadow(width=536, height=128):
    """Sky and hills behind both trains. The game shows them at twice this size."""
    hills = f"M0 {height * 0.6}q75 -29 150 -7t161 -4t225 3V{height}H0z"
    near = f"M0 {height * 0.74}q134 -18 268 -3t268 -5V{height}H0z"
    body = box(0, 0, width, height, 0, "#c6eafa") + path(hills, "#b5dfa0") + path(near, "#a0d25a")
    clouds = ((0.33, 0.2, 6.5), (0.35, 0.16, 8.5), (0.37, 0.2, 6.5), (0.92, 0.3, 5.5), (0.935, 0.25, 7.5),
              (0.952, 0.3, 5.5))
    body += faded(0.8, "".join(circle(width * x, height * y, radius, "#ffffff") for x, y, radius in clouds))
    body += box(0, height - 15, width, 15, 0, "#d9c49a")
    return Picture("train_meadow", cut_out("pane", box(0, 0, width, height, 8, "#ffffff"), body), (width, height),
                   (width / 2, height / 2), trim=False)


def rails():
    """A short piece of the rails. The game repeats it."""
    drawn = box(6, 5, 18, 9, 3, "#8a5a33") + box(0, 0, 34, 7, 0, INK) + box(0, 1.5, 34, 3, 0, "#c9c1bb")
    return Picture("train_rails", drawn, (34, 14), (17, 7), trim=False, repeated=True)


def pictures():
    return [
        standing("train_slow", slow_engine(), ENGINE_SIZE),
        standing("train_express", express_engine(), ENGINE_SIZE),
        *(standing(f"train_wagon_{name}", wagon(colour), WAGON_SIZE) for name, colour in WAGONS.items()),
        fixed("train_wheel", 18, wheel(18)),
        fixed("train_smoke", 18, circle(0, 0, 17, "#ffffff", opacity=0.85)),
        meadow(),
        rails(),
    ]
