"""The two hills that the railway goes into. Each covers both tracks."""
import math
import random

from flowers import BRIGHT, wildflower
from iso import LEFT, block, point, round_shadow, thing
from svg import OUTLINE, blurred, circle, curve, cut_out, dark, ellipse, light, mix, moved, path, rect, stroke
from trees import leaves, tree_shape

LENGTH, DEPTH, WALL = 500, 200, 112  # two tracks are 200 steps wide
GREEN, STONE = "#8ccb52", "#c3b3a6"


def humps(seed, start, end):
    """Circles along the middle of the tracks, and lower ones, so that the hill reaches the ground
    everywhere."""
    rng = random.Random(seed)
    for k in range(7):
        x, y = point(start + (end - start) * k / 6, DEPTH / 2, 22)
        yield x + rng.uniform(-8, 8), y + rng.uniform(-14, 10), rng.uniform(76, 90)
    for k in range(9):
        yield *point(start + (end - start - 20) * k / 8, 20), 50


def mound(lumps, foot, ground):
    """A hill that is round above. It meets the ground at the line `foot`. `ground` holds the corners
    outside of the visible part."""
    circles = lambda grown, colour, dx=0, dy=0: "".join(
        circle(x + dx, y + dy, radius + grown, colour) for x, y, radius in lumps)
    shine = blurred("".join(
        ellipse(x - 24, y - 42, radius * 0.42, radius * 0.26, light(GREEN, 0.4)) for x, y, radius in lumps[:7]))
    line = curve(foot)
    grass = circles(0, dark(GREEN, 0.2)) + circles(0, GREEN, -7, -11) + shine + blurred(
        stroke(line, dark(GREEN, 0.3), 26))
    seen = line + "L" + "L".join(f"{x:.0f} {y:.0f}" for x, y in ground) + "z"
    return cut_out(
        "seen", path(seen),
        circles(2.2, OUTLINE) + cut_out("humps", circles(0, "#fff"), grass)
        + cut_out("edge", circles(2.2, "#fff"), stroke(line, OUTLINE, 5)))


def growth(seed, start, end):
    """Trees along the top, and bushes, rocks, flowers and grass on the side that faces the player."""
    rng = random.Random(seed)
    grown = []
    for k in range(46):
        along, down = rng.uniform(start, end), rng.uniform(-0.5, 1)
        x, y = point(along, DEPTH / 2, 30)
        y += down * 62
        if k % 9 == 0:
            picture = moved(
                x, y,
                leaves([(0, -18, 12), (-12, -8, 11), (12, -7, 11), (0, -6, 12)],
                       rng.choice(("#5faf3f", "#54a653", "#79b93c"))))
        elif k % 9 == 4:
            picture = boulder(x, y, rng)
        elif k % 3 == 1:
            picture = wildflower(x, y, rng.choice(BRIGHT), 0.95)
        else:
            picture = stroke(f"M{x:.0f} {y:.0f}q-1 -5 -4 -7m4 7v-8m0 8q1 -5 4 -7", "#6da83c", 1.8)
        grown.append((y, picture))
    for k in range(4):
        x, y = point(start + 30 + (end - start - 60) * k / 3, DEPTH / 2, 30)
        y -= rng.uniform(30, 48)
        grown.append((y, moved(x, y, tree_shape(rng.choice(("oak", "pine", "birch"))), rng.uniform(0.62, 0.8))))
    return "".join(picture for _, picture in sorted(grown))


def boulder(x, y, rng):
    wide = rng.uniform(9, 14)
    shape = f"M{-wide} 2q{wide * 0.2} {-wide} {wide} {-wide}t{wide} {wide}q{-wide} {wide * 0.35} {-2 * wide} 0z"
    return moved(x, y, path(shape, "#b9aca8", 1.6) + stroke(f"M{-wide * 0.6} {-wide * 0.3}q3 -4 7 -4", "#dcd2cb", 2.2))


def wall_of_stones(length, height, seed=0):
    face = rect(0, 0, length, height, STONE, 1.6)
    for row in range(int(height / 11)):
        face += "".join(
            rect(k * 17 + row % 2 * 8 + 1, row * 11
                 + 1, 15, 9, mix(light(STONE, 0.2), dark(STONE, 0.15), (k * 7 + row * 5 + seed) % 9 / 9), radius=2.5)
            for k in range(int(length / 17)))
    return face


def mouths():
    """A wall with an arch for each track, with ivy on it and a lamp between the arches."""
    length, face = DEPTH + 20, wall_of_stones(DEPTH + 20, WALL)
    arch = lambda middle, half, top, colour: path(
        f"M{middle - half} 0V{top - half}a{half} {half} 0 0 0 {2 * half} 0V0z", colour, 1.6)
    for middle in (10 + DEPTH * 0.25, 10 + DEPTH * 0.75):
        face += arch(middle, 43, 93, "#e6d8c5") + arch(middle, 35, 85, "#3a2b33") + arch(middle, 27, 74, "#2a1f28")
        face += rect(middle - 6, 83, 12, 13, "#f4ead9", 1.4, 2)
    face += rect(-5, WALL - 4, length + 10, 10, "#e6d8c5", 1.6, 2)
    rng = random.Random(5)
    ivy = "".join(
        circle(x + rng.uniform(-4, 4), WALL + 4
               - rng.uniform(0, hang), rng.uniform(4, 6.5), rng.choice(("#5da93c", "#74bd4b",
                                                                        "#4f9a38")), 1, line="#3f7f2f")
        for x, hang in ((4, 46), (12, 34), (20, 20), (30, 12), (length - 6, 60), (length - 14, 40), (length - 24, 22),
                        (length / 2 - 8, 16), (length / 2 + 6, 22))
        for _ in range(5))
    return LEFT.hang((0, DEPTH + 10, 0), face + ivy)


def gate_from_behind():
    """The wall at the end of the other hill, seen from behind: only the part above the grass is visible."""
    drawn = block(LENGTH - 14, -10, 0, 16, DEPTH + 20, WALL, STONE, right=wall_of_stones(16, WALL))
    for y in (DEPTH - 8, DEPTH / 2 - 9, -14):
        drawn += block(LENGTH - 18, y, WALL, 24, 22, 12, "#e6d8c5")
    return drawn


def with_mouths():
    """The hill whose wall faces the player, in front of the grass."""
    foot = [point(x, y) for x, y in ((0, -14), (120, -22), (210, -10), (320, -20), (430, -10), (LENGTH + 90, -26))]
    beyond = [(point(LENGTH, 0)[0] + 150, -500), (-500, -500), point(0, DEPTH + 10)]
    return mound(list(humps(9, 70, LENGTH - 30)), foot, beyond) + growth(4, 70, LENGTH - 40) + mouths()


def from_behind():
    """The hill where the train comes out at the far end. Only the part of the wall above the grass is
    visible."""
    end = LENGTH - 14
    arch = [
        point(end, DEPTH / 2 - (DEPTH / 2 + 14) * math.cos(k * math.pi / 12), 96 * math.sin(k * math.pi / 12))
        for k in range(8)
    ]
    foot = [
        point(0, DEPTH + 40),
        point(-26, DEPTH * 0.6), *(point(x, y) for x, y in ((-20, 26), (50, -14), (160, -24), (260, -12), (370, -20))),
        *arch
    ]
    beyond = [point(end - 60, DEPTH / 2, 260), (-500, -500)]
    return gate_from_behind() + mound(list(humps(8, 30, LENGTH - 10)), foot, beyond) + growth(3, 30, LENGTH - 90)


def pictures():
    ground = round_shadow(*point(LENGTH * 0.6, -10), 150, 40)
    return [
        thing(name, ground + hill, 10, 4, 190, 70)
        for name, hill in (("tunnel_east", with_mouths()), ("tunnel_west", from_behind()))
    ]
