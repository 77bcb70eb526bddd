"""The truck and the two trains. They drive along x, towards the lower left, unless a function says
something else."""
import random

from flowers import bunch
from houses import FRAME, GLASS, blossom
from iso import *
from props import logs
from svg import *

TRIM = "#ffd166"


def wheel(x, radius, rim="#c9ced6"):
    """A wheel for a picture on a face. It touches the ground at x."""
    return (circle(x, radius, radius, "#3d3235", LINE) + circle(x, radius, radius * 0.6, rim)
            + circle(x, radius, radius * 0.2, "#fff3d6"))


def truck_coming():
    """The truck from the front. Its cab is at the lower left."""
    red, cream = "#ff8060", "#fff3d6"
    far_wheels = LEFT.hang((22, 74, 0), rect(0, 0, 12, 16, "#3d3235", 1.4, 3))
    drawn = shadow(14, 20, 124, 58, 14) + far_wheels + block(16, 22, 10, 120, 56, 7, "#8a6a5a")
    side = (rect(4, 5, 72, 42, "#8fd06a", radius=5, opacity=0.9) + rect(9, 18, 62, 16, FRAME, radius=4)
            + blossom(40, 26, 13, "#ff6f91"))
    drawn += block(54, 20, 17, 82, 60, 54, cream, right=side, left=rect(4, 40, 52, 3, dark(cream, 0.2)))
    front = (rect(6, 23, 46, 19, GLASS, LINE, 4) + path("M10 26l14 13h6l-14 -13z", "#fff", opacity=0.6)
             + rect(17, 6, 24, 8, FRAME, LINE, 2) + rect(19, 9.2, 20, 1.4, "#8a6a5a"))
    front += circle(9, 10, 5, "#fff3a0", LINE) + circle(49, 10, 5, "#fff3a0", LINE)
    drawn += block(14, 21, 14, 38, 58, 46, red, left=front, right=rect(8, 24, 22, 17, GLASS, LINE, 3)
                   + rect(24, 17, 6, 2, dark(red, 0.4)))
    drawn += block(10, 22, 10, 6, 56, 6, "#c9ced6")
    return drawn + RIGHT.hang((0, 19, 0), wheel(33, 12.5) + wheel(110, 12.5))


def truck_going():
    """The truck from behind, on its way to the upper left."""
    red, cream = "#ff8060", "#fff3d6"
    drawn = shadow(20, 14, 60, 124, 12) + block(22, 16, 10, 56, 120, 7, "#8a6a5a")
    drawn += block(21, 96, 14, 58, 38, 46, red, left=rect(8, 24, 22, 17, GLASS, LINE, 3)
                   + rect(24, 17, 6, 2, dark(red, 0.4)))
    side = (rect(5, 5, 72, 42, "#8fd06a", radius=5, opacity=0.9) + rect(10, 18, 62, 16, FRAME, radius=4)
            + blossom(41, 26, 13, "#ff6f91"))
    doors = (rect(4, 4, 25, 46, light(cream, 0.4), LINE, 2) + rect(31, 4, 25, 46, light(cream, 0.4), LINE, 2)
             + rect(26, 20, 2, 12, "#8a6a5a") + rect(32, 20, 2, 12, "#8a6a5a"))
    drawn += block(20, 14, 17, 60, 82, 54, cream, left=side, right=doors)
    drawn += RIGHT.hang((22, 13, 8),
                        rect(0, 0, 56, 5, "#c9ced6", LINE, 1) + rect(2, 6, 7, 4, "#e2453c", 1, 1)
                        + rect(47, 6, 7, 4, "#e2453c", 1, 1))
    return drawn + LEFT.hang((19, 150, 0), wheel(31, 12.5) + wheel(116, 12.5))


def band(x, y, z, radius, colour, width=4):
    """A ring round the upper half of a boiler along x."""
    half = ring((x, y, z), "x", radius, -0.75, 2.45, 20)
    return open_line(half, OUTLINE, width + 2.4) + open_line(half, colour, width)


def locomotive(colour="#4fa08f", second="#c0504d"):
    """A small steam engine without its smoke."""
    drawn = shadow(0, 20, 126, 58, 10) + block(0, 22, 13, 126, 56, 9, second)
    drawn += cylinder(10, 50, 45, "x", 21, 80, colour, dark(colour, 0.25))
    drawn += (LEFT.hang((10, 50, 45),
                        circle(0, 0, 9, TRIM, LINE) + circle(0, 0, 4.6, FRAME))
              + "".join(band(x, 50, 45, 21.4, TRIM) for x in (66, 34)))
    drawn += (cylinder(56, 50, 64, "z", 8, 11, TRIM) + cylinder(24, 50, 62, "z", 7, 24, "#4b4350", end_radius=8)
              + cylinder(24, 50, 84, "z", 11, 7, second, "#3d3235"))
    cabin = rect(8, 24, 24, 22, "#ffe9a8", LINE, 3) + rect(4, 6, 32, 12, dark(colour, 0.15), 1, 2)
    drawn += (block(84, 22, 22, 40, 56, 52, colour, right=cabin, left=rect(6, 34, 16, 13, GLASS, LINE, 2)
                    + rect(34, 34, 16, 13, GLASS, LINE, 2)) + block(80, 18, 74, 48, 64, 6, second))
    drawn += LEFT.hang((-1, 74, 8),
                       path("M0 10L6 0H42L48 10z", dark(second, 0.15), LINE)
                       + "".join(stroke(f"M{12 + k * 8} 1v8", OUTLINE, 1.2) for k in range(4)))
    wheels = (wheel(28, 10, TRIM) + wheel(56, 14, second) + wheel(94, 14, second)
              + rect(54, 12, 42, 3.6, TRIM, LINE, 1.5))
    return drawn + RIGHT.hang((0, 21, 0), wheels)


def express_locomotive():
    """The engine of the express, in blue and silver, with a round nose."""
    blue, silver = "#4f86c6", "#dfe6ec"
    drawn = shadow(0, 20, 126, 58, 10) + block(16, 22, 10, 110, 56, 9, "#5f6b78")
    windows = ("".join(circle(x, 26, 7, FRAME, LINE) + circle(x, 26, 4.8, "#ffe9a8") for x in (46, 68, 90))
               + rect(0, 8, 108, 6, blue))
    drawn += block(18, 22, 19, 108, 56, 42, silver, right=windows) + block(22, 26, 61, 100, 48, 5, blue)
    nose = [
        point(*place) for place in ((18, 78, 12), (18, 22, 12), (2, 32, 12), (2, 68, 12), (18, 78, 61),
                                    (18, 22, 61), (8, 34, 52), (8, 66, 52))
    ]
    drawn += polygon(hull(nose), light(silver, 0.2), 1.8)
    face = (rect(2, 20, 28, 13, GLASS, LINE, 5) + path("M6 22l8 9h5l-8 -9z", "#fff", opacity=0.6)
            + circle(16, 10, 5.4, "#fff3a0", LINE) + stroke("M-3 5h38", blue, 4))
    drawn += LEFT.hang((4, 66, 18), face)
    return drawn + RIGHT.hang((0, 21, 0), "".join(wheel(x, 10, silver) for x in (32, 56, 88, 112)))


def wagon(colour):
    """An open wagon, 78 steps long."""
    ribs = lambda long: "".join(rect(3, up, long - 6, 1.6, dark(colour, 0.35)) for up in (8, 16)) + "".join(
        rect(x, 0, 4, 25, dark(colour, 0.22)) for x in (0, long / 2 - 2, long - 4))
    drawn = (shadow(0, 20, 78, 58, 10) + block(-4, 46, 15, 86, 8, 4, "#4b4350")
             + block(0, 22, 13, 78, 56, 7, "#6b5148"))
    drawn += block(2, 22, 20, 74, 56, 25, colour, left=ribs(56), right=ribs(74))
    drawn += area([(6, 26, 45), (72, 26, 45), (72, 74, 45), (6, 74, 45)], dark(colour, 0.5), 1.3)
    return drawn + RIGHT.hang((0, 21, 0), wheel(18, 10) + wheel(60, 10))


def coach():
    """A wagon of the express: silver, with round windows."""
    blue, silver = "#4f86c6", "#dfe6ec"
    drawn = (shadow(0, 20, 78, 58, 10) + block(-4, 46, 15, 86, 8, 4, "#4b4350")
             + block(0, 22, 11, 78, 56, 8, "#5f6b78"))
    windows = ("".join(circle(x, 20, 7, FRAME, LINE) + circle(x, 20, 4.8, GLASS) for x in (14, 37, 60))
               + rect(0, 5, 74, 5, blue))
    drawn += block(2, 22, 19, 74, 56, 32, silver, left=rect(20, 3, 16, 25, blue, LINE, 2), right=windows)
    drawn += area([(6, 26, 51), (72, 26, 51), (72, 74, 51), (6, 74, 51)], dark(silver, 0.45), 1.3)
    return drawn + RIGHT.hang((0, 21, 0), wheel(18, 10, silver) + wheel(60, 10, silver))


def cargo(kind, high):
    """The goods that are visible above the edge of a full wagon."""
    if kind == "flowers":
        rng = random.Random(3)
        behind = [bunch(*point(40 + (y - 50) * 0.1, y, high), 40, rng, 6, 14, 1.05) for y in (68, 54, 38)]
        in_front = [bunch(*point(x, 34, high), 26, rng, 4, 13, 1) for x in (58, 22)]
        return "".join(behind + in_front)
    if kind == "logs":
        return logs(8, 30, 62, 7, 3, z=high - 5)
    goods = ("#f2503b", "#ffd24d", "#8fd06a")
    below = [ball(x, y, high + 3, 6.2, goods[(x + y) // 7 % 3]) for x in (64, 51, 38, 25, 13) for y in (68, 56, 44, 32)]
    above = [ball(x, y, high + 12, 6.2, goods[(x + y) // 5 % 3]) for x in (52, 38, 25) for y in (58, 44)]
    return "".join(below + above)


def butterfly(colour):
    """Both wings of a butterfly, seen from above. The body is at (0, 0)."""
    wing = (path("M0 -1q5 -11 12 -9q5 5 -3 10q4 5 0 8q-6 2 -9 -7z", colour, 1.2)
            + circle(7, -5, 2, light(colour, 0.5)) + circle(5.6, 4, 1.3, light(colour, 0.5)))
    return wing, stroke("M0 -4v8", OUTLINE, 2.6) + path("M0 -4l-2.6 -4M0 -4l2.6 -4", "none", 0.9)


WAGONS = {
    "wagon_red": ("#e8837a", "flowers"), "wagon_blue": ("#79b2d8", "logs"),
    "wagon_yellow": ("#f2a65a", "fruit"), "wagon_pink": ("#ff9fb5", "flowers")
}


def pictures():
    drawn = [
        thing("truck_coming", truck_coming(), 3, 2, 80),
        thing("truck_going", truck_going(), 2, 3, 80),
        thing("28140101", locomotive(), 3, 2, 90),
        thing("28140201", express_locomotive(), 3, 2, 70),
        thing("coach", coach(), 2, 2, 60),
        thing("coach_cargo", cargo("flowers", 51), 2, 2, 70)
    ]
    for name, (colour, load) in WAGONS.items():
        drawn += [thing(name, wagon(colour), 2, 2, 50), thing(name + "_cargo", cargo(load, 45), 2, 2, 70)]
    return drawn
