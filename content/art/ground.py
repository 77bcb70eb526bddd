"""The ground: tiles that join without gaps, and the things that lie on them."""
import random

from iso import CELL, LEFT, RIGHT, on_floor, point, thing
from svg import OUTLINE, circle, cut_out, dark, ellipse, mix, moved, rect, stroke

GRASS, DARK_GRASS = "#a6d760", "#a1d35b"
SAND = "#f2dfae"
OVERLAP = 1.2  # how far a tile reaches under the next ones, in steps


def tile(name, cells, picture):
    """A square of ground. `picture` lies flat on it, in steps, and is cut off at the edge."""
    side = cells * CELL
    return thing(name, on_floor(0, 0, 0, cut_out(name, everywhere(side, "#fff"), picture)), cells, cells, 4, 4)


def everywhere(side, colour):
    return rect(-OVERLAP, -OVERLAP, side + 2 * OVERLAP, side + 2 * OVERLAP, colour)


def upright(x, y, picture):
    """Makes something small stand upright in a picture that lies on the ground. Its y points down."""
    return f'<g transform="translate({x:.1f},{y:.1f}) matrix(0.78 -0.78 -1.56 -1.56 0 0)">{picture}</g>'


def grass():
    rng = random.Random(7)
    drawn = (everywhere(200, GRASS) + rect(100, -OVERLAP, 100 + OVERLAP, 100 + OVERLAP, DARK_GRASS)
             + rect(-OVERLAP, 100, 100 + OVERLAP, 100 + OVERLAP, DARK_GRASS))
    for _ in range(22):
        x, y = rng.uniform(12, 186), rng.uniform(12, 186)
        drawn += upright(x, y, stroke("M0 0q-1 -4 -4 -6M0 0v-7M0 0q1 -4 4 -6", "#84bb44", 1.6))
    return tile("grass", 4, drawn)


def sprinkled(name, count, draw, seed):
    """Small things that lie here and there on the grass, in 2 x 2 cells."""
    rng = random.Random(seed)
    spots = sorted((rng.uniform(8, 92), rng.uniform(8, 92)) for _ in range(count))[::-1]
    return thing(name, "".join(draw(*point(x, y), rng) for x, y in spots), 2, 2, 16, 8)


def tuft(x, y, rng):
    size = rng.uniform(0.8, 1.3)
    return moved(x, y, stroke("M0 0q-1 -5 -5 -7M0 0v-9M0 0q1 -5 5 -7M0 0q-2 -2 -7 -3M0 0q2 -2 7 -3", "#7fb63f", 1.7),
                 size)


def clover(x, y, rng):
    leaf = "".join(circle(dx, dy, 2.5, "#86c24c", 0.6, line="#6aa437") for dx, dy in ((-2.4, 0), (2.4, 0), (0, -2.6)))
    return moved(x, y, leaf, rng.uniform(0.8, 1.2))


def low_blossom(*colours):
    """A blossom seen from above. People can walk over it."""

    def draw(x, y, rng):
        petals = "".join(ellipse(dx, dy, 1.9, 1.4, colour, 0.5, line=dark(colour, 0.35))
                         for colour in [rng.choice(colours)] for dx, dy in ((-2.1, 0), (2.1, 0), (0, -1.7), (0, 1.7)))
        return moved(x, y, ellipse(0, 1.8, 5, 2, "#7fb63f") + petals + circle(0, 0, 1.2, "#ffd24d"),
                     rng.uniform(0.9, 1.4))

    return draw


def pebble(x, y, rng):
    return ellipse(x, y, rng.uniform(3, 5.5), rng.uniform(2, 3.4), rng.choice(("#d9cfc2", "#c8bdb4", "#e9dcc6")),
                   0.9, line="#a8998a")


def meadow_pieces():
    return [
        sprinkled("meadow_tufts", 6, tuft, 2),
        sprinkled("meadow_clover", 14, clover, 4),
        sprinkled("meadow_daisies", 8, low_blossom("#fffdf5"), 6),
        sprinkled("meadow_buttercups", 7, low_blossom("#ffe27a", "#fffdf5"), 8),
        sprinkled("meadow_pinks", 7, low_blossom("#ff9fc0", "#ffd0dd", "#c9a4f0"), 10),
        sprinkled("meadow_pebbles", 4, pebble, 12),
    ]


def roadside(name, side, high):
    """The edge of a road, two cells long, with uneven stones and grass that grows over it."""
    rng = random.Random(name)
    place = lambda along, out: point(*((out - CELL, along) if side == LEFT else (along, out - CELL)))
    way = 1 if high else -1
    drawn = ""
    for k in range(9):
        x, y = place(k * 11.4 + rng.uniform(0, 6), way * rng.uniform(-1, 4))
        if k % 3:
            drawn += ellipse(x, y, rng.uniform(5, 8), rng.uniform(3.4, 4.6),
                             rng.choice(("#efddb5", "#e0c697", "#f6e8c6")), 1, line="#b8935f")
        else:
            drawn += tuft(x, y + 2, rng)
    for k in range(5):
        x, y = place(k * 20 + rng.uniform(2, 16), way * rng.uniform(3, 9))
        drawn += tuft(x, y + 2, rng)
    return thing(name, drawn, 2, 2, 48, 48)


def joined(side, spots, draw):
    """Draws the thing at each spot. Things near an edge are drawn at the opposite edge too, so that the
    tiles fit together."""
    return "".join(
        draw(x + dx, y + dy, *more) for x, y, *more in spots for dx in (-side, 0, side)
        for dy in (-side, 0, side) if -20 < x + dx < side + 20 and -20 < y + dy < side + 20)


def cobbles(name="cobbles", cells=2):
    rng = random.Random(3)
    base, side = "#e9d2a4", cells * CELL
    step = 25
    stones = [((i + 0.5 + rng.uniform(-0.12, 0.12)) * step, (j + 0.5 * (i % 2) + 0.25 + rng.uniform(-0.1, 0.1))
               * step, rng.uniform(11, 13.4), rng.uniform(10.4, 12.4),
               mix(mix(base, "#c9a77a", 0.45), "#fff1cf",
                   rng.random() * 0.85)) for i in range(side // step) for j in range(side // step)]
    stone = lambda x, y, long, wide, colour: (rect(
        x - long, y - wide, 2 * long, 2 * wide, colour, 1, wide * 0.72, line="#b8935f") + rect(
            x - long * 0.6, y - wide * 0.1, long * 1.1, wide * 0.75, "#fff6dc", radius=wide * 0.36, opacity=0.35
        ))
    return tile(name, cells, everywhere(side, "#d3b17c") + joined(side, stones, stone))


def rails():
    drawn = everywhere(100, "#d9c3a0")
    rng = random.Random(5)
    drawn += "".join(
        circle(rng.uniform(0, 100), rng.uniform(4, 96), rng.uniform(1, 2), rng.choice(("#c4ab85", "#ecdcc0")))
        for _ in range(60))
    drawn += "".join(
        rect(x, 14, 11, 72, "#a9764a", 1.2, 1.5) + rect(x + 2, 16, 2.4, 68, "#c99a6a") for x in (7, 32, 57, 82))
    for y in (29, 67):
        drawn += (rect(-5, y - 0.6, 110, 6.2, OUTLINE) + rect(-5, y + 0.8, 110, 3.4, "#c9ced6")
                  + rect(-5, y + 2.8, 110, 1.2, "#f2f5f8"))
    return tile("rails", 2, drawn)


def planks():
    rng = random.Random(6)
    drawn = everywhere(100, "#dcb47e")
    for row in range(8):
        drawn += rect(-OVERLAP, row * 12.5, 103, 12.5,
                      mix("#dcb47e", rng.choice(("#fff3cf", "#a9764a")),
                          rng.random() * 0.25))
        drawn += (rect(-OVERLAP, row * 12.5, 103, 1.1, "#a9764a")
                  + rect(row * 37 % 100, row * 12.5, 1.1, 12.5, "#a9764a"))
    return tile("planks", 2, drawn)


def shore():
    """Stones and reeds where the water meets land that is still locked."""
    rng = random.Random(8)
    drawn = ellipse(*point(25, 25), 27, 12, SAND, 1, line="#c9ab6f")
    for _ in range(5):
        x, y = point(rng.uniform(8, 42), rng.uniform(8, 42))
        drawn += ellipse(x, y - 2, rng.uniform(5, 8), rng.uniform(4, 5),
                         rng.choice(("#c8bdb4", "#b3a6a3", "#d9cfc2")), 1.3)
    for k in range(6):
        x, y = point(rng.uniform(12, 40), rng.uniform(12, 40))
        drawn += stroke(f"M{x:.1f} {y:.1f}l{rng.uniform(-3, 3):.1f} {-rng.uniform(12, 20):.1f}", "#6fae45", 2.4)
    return thing("shore", drawn, height=20)


def pictures():
    return [
        grass(),
        cobbles(),
        rails(),
        planks(),
        shore(),
        *meadow_pieces(),
        *(roadside(f"roadside_{'high' if high else 'low'}_{axis}", side, high)
          for side, axis in ((LEFT, "x"), (RIGHT, "y")) for high in (False, True)),
    ]
