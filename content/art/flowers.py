"""Single flowers for beds, buckets, vases and meadows. They are drawn in pixels, with the foot of the stem
at (x, y). Each kind has a head, which is drawn about its own centre and is about 16 pixels wide at
scale 1."""
import math

from svg import circle, dark, ellipse, light, moved, path, stroke

GREEN, DARK_GREEN = "#5da93c", "#3f7f2f"


def petals(count, distance, radius_x, radius_y, colour, turn=0, outline=0.9):
    """A ring of petals, the lower ones in front."""
    angles = sorted((k * 360 / count + turn for k in range(count)),
                    key=lambda angle: -math.cos(math.radians(angle)))
    return "".join(
        moved(0, 0, ellipse(0, -distance, radius_x, radius_y, colour, outline, line=dark(colour, 0.4)),
              turn=angle) for angle in angles)


def tulip(colour):
    line = dark(colour, 0.45)
    return (path("M-6.5 -5q-2 12 6.5 12q8.5 0 6.5 -12l-3.5 3.6l-3 -5.6l-3 5.6z", colour, 1.1, line=line)
            + path("M-3 -1.6q-2 6 3 8.4q5 -2.4 3 -8.4l-3 -5.4z", light(colour, 0.25), 0.8, line=line))


def daisy(colour, heart="#ffc933"):
    return petals(9, 5.2, 2.3, 3.8, colour, outline=0.7) + circle(0, 0, 3.2, heart, 0.7, line="#c9861f")


def chamomile(colour):
    """Its petals hang down below a high yellow heart."""
    hanging = "".join(moved(0, 0, ellipse(0, -6.2, 2.5, 4.6, colour, 0.8, line=dark(colour, 0.4)), turn=turn)
                      for turn in (84, -84, 112, -112, 138, -138, 162, -162, 180))
    return hanging + path("M-5 0.5Q-4.6 -8.6 0 -8.6Q4.6 -8.6 5 0.5Q0 4 -5 0.5z", "#ffb02e", 0.8, line="#c9861f")


def sunflower(colour):
    return (petals(11, 6.4, 2.6, 4.4, colour, outline=0.8) + circle(0, 0, 4.8, "#8a5128", 0.9)
            + circle(-1, -1, 2.4, "#a96a35"))


def spike(colour):
    """Lavender: many small cups along the stem."""
    rows = [(0, -9, 2.2), (-2, -6, 2.3), (2, -5, 2.3), (-2.8, -1.8, 2.6), (2.8, -1, 2.6), (0, -3, 2.5),
            (-2.6, 2.6, 2.5), (2.6, 3.2, 2.5), (0, 5.4, 2.5), (0, 1.4, 2.5)]
    return "".join(
        circle(x, y, r,
               light(colour, 0.2) if x < 0 else colour, 0.7, line=dark(colour, 0.4)) for x, y, r in rows)


def rose(colour):
    line = dark(colour, 0.45)
    return (petals(5, 3.6, 4.2, 4.2, colour, 10) + circle(0, 0, 4.6, light(colour, 0.15), 0.9, line=line)
            + stroke("M-2.4 0.6a2.6 2.6 0 1 1 4.2 1.6a3.6 3.6 0 0 1 -4.6 -0.4M-0.4 0.4a1 1 0 1 1 1.4 0.6", line,
                     0.9))


def lily(colour):
    return (petals(6, 5.4, 2.4, 5, colour, 30)
            + "".join(stroke(f"M0 0L{x} {y}", "#e0903a", 0.9) for x, y in ((-3, -3), (3, -3), (0, -4.4)))
            + circle(0, 0, 1.6, "#ffe08a"))


def puff(colour):
    """Hydrangea: a round cluster."""
    spots = [(-5, -2), (5, -2), (0, -6), (-3.6, 3.4), (3.6, 3.4), (0, 0), (-6, 2), (6, 2), (-2.6, -3), (3, -3)]
    return (circle(0, 0, 8.6, dark(colour, 0.35)) + circle(0, 0, 7.8, colour) + "".join(
        circle(x, y, 2.3, light(colour, 0.3), 0.5, line=dark(colour, 0.25)) + circle(x, y, 0.7, "#fff")
        for x, y in spots))


def peony(colour):
    return (petals(7, 4.8, 3.8, 4, colour) + petals(5, 2.6, 3, 3, light(colour, 0.2), 20, 0.7)
            + circle(0, 0, 2, "#ffd95e"))


def dahlia(colour):
    rings = ((11, 6.2, 0), (9, 4.2, 16), (7, 2.2, 8))
    return "".join(petals(count, distance, 2.5, 3.4, light(colour, 0.14 * k), turn, 0.8)
                   for k, (count, distance, turn) in enumerate(rings)) + circle(0, 0, 1.8, dark(colour, 0.15))


def iris(colour):
    line = dark(colour, 0.45)
    return (path("M0 -9q-6 3 -2.6 9h5.2q3.4 -6 -2.6 -9z", light(colour, 0.3), 0.9, line=line)
            + path("M-1 -1q-8 -2 -8 5q4 3.4 8.4 -2z", colour, 0.9, line=line)
            + path("M1 -1q8 -2 8 5q-4 3.4 -8.4 -2z", colour, 0.9, line=line)
            + path("M0 -2q-4 5 0 9q4 -4 0 -9z", colour, 0.9, line=line)
            + stroke("M0 0v4M-3.4 1.4l-2.6 1.6M3.4 1.4l2.6 1.6", "#ffd84d", 1.3))


def orchid(colour):
    return (petals(3, 5, 2.8, 4.4, light(colour, 0.25))
            + ellipse(-4.4, -1, 4.6, 3.8, colour, 0.9, line=dark(colour, 0.4))
            + ellipse(4.4, -1, 4.6, 3.8, colour, 0.9, line=dark(colour, 0.4))
            + path("M-2 0q2 -2 4 0q0.6 4 -2 5q-2.6 -1 -2 -5z", "#d6487f", 0.7) + circle(0, 0, 1.2, "#ffd84d"))


def moonflower(colour):
    return petals(5, 4.4, 4, 4.6, colour) + circle(0, 0, 2.4, "#cfd8ff")


def lotus(colour):
    line = dark(colour, 0.4)
    back = "".join(
        moved(0, 3, path("M0 0q-4.4 -6 0 -13q4.4 7 0 13z", light(colour, 0.15), 0.9, line=line), turn=turn)
        for turn in (-62, 62, -34, 34))
    front = "".join(
        moved(0, 4, path("M0 0q-4.4 -5 0 -11q4.4 6 0 11z", light(colour, 0.38), 0.9, line=line), turn=turn)
        for turn in (-18, 18, 0))
    return back + front


def bud(colour):
    return (ellipse(0, -1, 2.6, 4, colour, 0.8, line=dark(colour, 0.4))
            + path("M-3 0q3 6 6 0l-1.4 -2.4l-1.6 2l-1.6 -2z", GREEN, 0.8, line=DARK_GREEN))


KINDS = {  # for each picture of a flower: its head, the colour of its buds, the height of its stem
    "Tulip": (tulip("#ff5f8a"), "#ff5f8a", 19),
    "Daisy": (daisy("#fffdf8", "#ffb02e"), "#fffdf8", 15),
    "Sunflower": (sunflower("#ffc933"), "#ffd95e", 25),
    "Lavender": (spike("#a583e0"), "#a583e0", 20),
    "Chamomile": (chamomile("#fffdf0"), "#fff6cf", 14),
    "Rose": (rose("#ee4458"), "#ee4458", 20),
    "Lily": (lily("#fff4f4"), "#fff4f4", 21),
    "Hydrangea": (puff("#7fa8ee"), "#7fa8ee", 17),
    "Peony": (peony("#ff8fb4"), "#ff8fb4", 18),
    "Iris": (iris("#6f7fe0"), "#6f7fe0", 22),
    "Orchid": (orchid("#e58fd8"), "#e58fd8", 21),
    "Moonflower": (moonflower("#e6e9ff"), "#e6e9ff", 20),
    "Dahlia": (dahlia("#ff9a36"), "#ff9a36", 20),
}
WATER_KINDS = {
    "Water lily": (lotus("#ff7fa8"), "#ff7fa8"),
    "Blue lotus": (lotus("#5f9be8"), "#5f9be8"),
}


def stem(x, y, height, leaves=2):
    d = f"M{x:.1f} {y:.1f}q1 {-height / 2:.1f} 0 {-height:.1f}"
    grown = stroke(d, DARK_GREEN, 3) + stroke(d, GREEN, 1.8)
    for k in range(leaves):
        side, foot = (-1, 1)[k % 2], y - height * (0.1 + 0.18 * k)
        grown += path(f"M{x:.1f} {foot:.1f}q{side * 2} -7 {side * 8} -9q{side * 1} 7 {-side * 8} 9z", GREEN,
                      0.9, line=DARK_GREEN)
    return grown


def flower(x, y, head, height=20, scale=1, leaves=2):
    return stem(x, y, height, leaves) + moved(x, y - height, head, scale)


def lily_pad(x, y):
    return (path(f"M{x:.1f} {y:.1f}l12 -2a13 6.5 0 1 0 -2 5z", "#57a848", 1.1, line="#377a35")
            + ellipse(x - 4, y - 1, 5, 2, "#7cc560"))


def sprout(x, y, scale=1):
    return moved(
        x, y,
        path("M-0.8 0v-6q-6 0 -7 -6q6 -1 7.6 4q1.4 -6 7.4 -6q-0.6 7 -6 7.6v6.4z", "#82cc50", 1.1,
             line=DARK_GREEN), scale)


def wildflower(x, y, colour, scale=1, height=13):
    """The small flowers of meadows."""
    return flower(x, y,
                  petals(5, 3.4, 2.6, 2.8, colour, outline=0.7) + circle(0, 0, 2, "#ffd84d"), height * scale,
                  scale * 0.95)


BRIGHT = ("#ff6f91", "#ffd24d", "#b388eb", "#fffdf5", "#ff9f68")


def bunch(x, y, width, rng, count=5, height=14, scale=0.75, colours=BRIGHT):
    """Mixed flowers side by side, for buckets and boxes."""
    return "".join(
        wildflower(x + (k + 0.5) * width / count - width / 2, y
                   - rng.uniform(0, 3), colours[(k + rng.randrange(5))
                                                % len(colours)], scale, height * rng.uniform(0.8, 1.2))
        for k in range(count))
