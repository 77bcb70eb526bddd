"""The fair: a tent on the square by the railway. It is closed until the fair opens, and then grows with
each stage."""
import math

from buildings import striped_roof
from houses import banner
from iso import block, point, round_shadow, shadow, thing
from props import WOOD, crate, lantern
from svg import OUTLINE, dark, ellipse, moved, pale, path, polygon, stroke

CLOTHS = ("#ee5f6f", "#ffd24d", "#6fb5de", "#8fd06a", "#b388eb")


def fair_tent(opened):
    """A tent of striped cloth with flags, four cells wide. While there is no fair, it is laced up and sleeps."""
    red, white, yellow = "#ee5f6f", "#fffaf0", "#ffd24d"
    x, y = point(100, 100)
    panels = 12

    def rim(radius, height):
        """The front half of a ring, from the right to the left."""
        angles = (math.pi * k / panels for k in range(panels + 1))
        return [(x + radius * math.cos(angle), y - height + radius * 0.5 * math.sin(angle)) for angle in angles]

    def shaded(colour, k, depth):
        return dark(colour, depth * max(0, 1 - 2 * k / panels))

    foot, top, eaves, neck, peak = rim(104, 0), rim(105, 66), rim(112, 66), rim(40, 118), (x, y - 172)
    drawn = round_shadow(x + 12, y + 6, 118, 52)
    for k in range(panels):
        drawn += polygon([foot[k], foot[k + 1], top[k + 1], top[k]], shaded((red, white)[k % 2], k, 0.16), 1.2)
    drawn += open_entrance(x, y, white) if opened else laces(x, y)
    for k in range(panels):
        colour = (white, red)[k % 2]
        drawn += polygon([eaves[k], eaves[k + 1], neck[k + 1], neck[k]], shaded(colour, k, 0.14), 1.2)
        drawn += polygon([neck[k], neck[k + 1], peak], shaded(colour, k, 0.1), 1)
        (ax, ay), (bx, by) = eaves[k], eaves[k + 1]
        drawn += path(f"M{ax:.1f} {ay:.1f}Q{(ax + bx) / 2:.1f} {(ay + by) / 2 + 22:.1f} {bx:.1f} {by:.1f}z",
                      (yellow, red)[k % 2], 1.2)
    if not opened:
        return pale(drawn)
    drawn += banner(x, y - 170, yellow)
    return drawn + "".join(banner(x + side * 108, y - 60, "#7fc4dd", 26) for side in (-1, 1))


def open_entrance(x, y, cloth):
    return (path(f"M{x - 40} {y + 48}q12 -30 18 -74h14q8 44 32 76q-32 6 -64 -2z", "#5a2f3f", 1.6)
            + path(f"M{x - 40} {y + 48}q12 -30 18 -74q-18 20 -30 70z", cloth, 1.4)
            + path(f"M{x + 24} {y + 50}q-24 -32 -32 -76q24 20 44 72z", cloth, 1.4))


def laces(x, y):
    crosses = (f"M{x - 15} {y - 12 + k * 12}l10 5M{x - 5} {y - 12 + k * 12}l-10 5" for k in range(5))
    return stroke(f"M{x - 10} {y - 20}v70", OUTLINE, 2) + "".join(stroke(d, "#c98d55", 2) for d in crosses)


def stall(x, y, colour, goods):
    """A counter with sweets under a striped roof, 60 x 40 steps."""
    posts = "".join(block(a, b, 0, 4, 4, 54, WOOD) for a, b in ((x + 56, y + 36), (x + 56, y), (x, y + 36)))
    return (shadow(x, y, 60, 40, 8) + posts + block(x, y, 0, 60, 40, 20, "#b97a45")
            + crate(x + 4, y + 4, 20, 24, 5, goods, depth=32) + crate(x + 32, y + 4, 20, 24, 5, goods[::-1], depth=32)
            + block(x, y, 0, 4, 4, 54, WOOD) + striped_roof(x, y, 60, 40, 54, 16, colour, 12))


def balloons(x, y, height=96):
    """A bunch of balloons on one string."""
    foot_x, foot_y = point(x, y)
    places = ((-13, -12, 0), (12, -15, 1), (0, -2, 2), (-3, -27, 3), (15, 3, 4))
    drawn = "".join(stroke(f"M{foot_x} {foot_y}Q{foot_x} {foot_y - height / 2} {foot_x + a} {foot_y - height + b + 12}",
                           "#8a6a52", 1.1) for a, b, _ in places)
    for a, b, k in places:
        drawn += ellipse(foot_x + a, foot_y - height + b, 10, 12.5, CLOTHS[k], 1.3) + ellipse(
            foot_x + a - 3, foot_y - height + b - 4, 2.4, 4, "#ffffff", opacity=0.75)
    return drawn


def garland(start, end, sag=16):
    """Small flags on a line between two places in space."""
    (ax, ay), (bx, by) = point(*start), point(*end)
    count = max(4, round(math.hypot(bx - ax, by - ay) / 12))
    drawn = path(f"M{ax:.1f} {ay:.1f}Q{(ax + bx) / 2:.1f} {(ay + by) / 2 + 2 * sag:.1f} {bx:.1f} {by:.1f}", "none", 1.3)
    for k in range(count):
        share = (k + 0.5) / count
        x, y = ax + (bx - ax) * share, ay + (by - ay) * share + 4 * sag * share * (1 - share)
        drawn += path(f"M{x - 4:.1f} {y - 1:.1f}h8l-4 10z", CLOTHS[k % len(CLOTHS)], 1)
    return drawn


def pole(x, y, height=84):
    return block(x - 2, y - 2, 0, 4, 4, height, WOOD)


def tent_of_size(size):
    """The open tent in this size, at the middle of the square."""
    x, y = point(100, 100)
    return moved(x, y, moved(-x, -y, fair_tent(True)), size)


def opened():
    """The first stage: a small tent, flags and lanterns."""
    drawn = pole(184, 184) + tent_of_size(0.78) + pole(16, 184) + pole(184, 16)
    drawn += garland((16, 184, 82), (100, 100, 128), 8) + garland((100, 100, 128), (184, 16, 82), 8)
    return drawn + lantern(16, 184, 74, "#ffb35a") + lantern(184, 16, 74, "#ffb35a")


def visited():
    """The second stage: the large tent, with sweets beside it."""
    return tent_of_size(0.94) + stall(2, 128, "#58b4ec", ("#ff9bc0", "#fff1d0")) + garland(
        (4, 150, 70), (100, 100, 150), 10) + balloons(150, 4, 92)


def full():
    """The last stage: stalls on both sides, balloons and lights."""
    drawn = tent_of_size(1) + stall(2, 130, "#58b4ec", ("#ff9bc0", "#fff1d0")) + stall(
        124, 0, "#8fd06a", ("#ffb02e", "#f2503b"))
    drawn += garland((4, 150, 72), (100, 100, 158), 10) + garland((100, 100, 158), (150, 4, 72), 10)
    drawn += balloons(2, 112, 92) + balloons(112, 2, 92)
    return drawn + lantern(4, 130, 48, "#ffd35e", 0.9) + lantern(124, 0, 48, "#ffd35e", 0.9)


def pictures():
    looks = {"party_unopen": fair_tent(False), "party_activity": fair_tent(True), "fair_1": opened(),
             "fair_2": visited(), "fair_3": full()}
    return [thing(name, drawn, 4, 4, 190, 60) for name, drawn in looks.items()]
