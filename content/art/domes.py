"""The round and narrowing parts of houses, such as ovens, lids and chimneys. Places are in pixels from the
middle of their foot."""
import math

from houses import VIOLET_SHADE
from iso import area, point
from svg import cut_out, dark, ellipse, light, path, stroke


def brick_dome(x, y, radius, colour="#cf7a55"):
    """A round oven of bricks."""
    high, flat, line = radius * 0.97, radius / 2, dark(colour, 0.35)
    outline = (f"M{x - radius} {y}V{y - radius * 0.55}q{radius * 0.1} {-high} {radius} {-high}q{radius * 0.9} 0.03"
               f" {radius} {high}V{y}a{radius} {flat} 0 0 1 {-2 * radius} 0z")
    courses = ""
    for row in range(int(radius * 1.8 / 11) + 1):
        foot = y - row * 11
        courses += path(f"M{x - radius} {foot}a{radius} {flat} 0 0 0 {2 * radius} 0", "none", 1.1, line=line)
        angles = ((k + row % 2 / 2) * math.pi / 9 for k in range(1, 9))
        courses += "".join(
            stroke(f"M{x + radius * math.cos(a):.1f} {foot + flat * math.sin(a):.1f}v-10", line, 1) for a in angles)
    return (
        path(outline, colour) + cut_out(f"dome{x:.0f}", path(outline), courses) + path(outline, "none", 1.8)
        + ellipse(x - radius * 0.42, y - radius * 0.87, radius * 0.2, radius * 0.32, light(colour, 0.5), opacity=0.4))


def taper(x, y, z, width, depth, height, inset, colour, stone=13):
    """Stones that get narrower on all sides towards the top, in steps. `inset` is by how much."""
    low = (x, y + depth, z), (x, y, z), (x + width, y, z)
    high = ((x + inset, y + depth - inset, z + height), (x + inset, y + inset, z + height), (x + width - inset,
                                                                                             y + inset, z + height))
    drawn = ""
    for side in (0, 1):
        ends = low[side], low[side + 1], high[side + 1], high[side]
        shade = light(colour, 0.12) if side == 0 else dark(colour, 0.2)
        drawn += area(ends, shade)
        rows = max(2, round(height / 11))
        for row in range(rows):
            left, right = (tuple(a + (b - a) * row / rows for a, b in zip(ends[k], ends[3 - k])) for k in (0, 1))
            (ax, ay), (bx, by) = point(*left), point(*right)
            drawn += stroke(f"M{ax:.1f} {ay:.1f}L{bx:.1f} {by:.1f}", dark(shade, 0.25), 1)
            count = max(2, round(math.hypot(bx - ax, by - ay) / stone))
            for k in range(count):
                part = (k + 0.25 + row % 2 / 2) / count
                px, py = ax + (bx - ax) * part, ay + (by - ay) * part
                drawn += stroke(f"M{px:.1f} {py:.1f}v{-height * 0.784 / rows:.1f}", dark(shade, 0.25), 1)
        drawn += area(ends, "none")
    return drawn + area([*high, (x + width - inset, y + depth - inset, z + height)], light(colour, 0.3))


def round_wall(x, y, radius, height, colour, foot="#c3b3a6"):
    """A round wall that stands on stones. It is darker on the right."""
    flat = radius / 2
    wall = f"M{x - radius} {y - height}V{y}a{radius} {flat} 0 0 0 {2 * radius} 0V{y - height}z"
    shade = (f"M{x + radius * 0.4} {y - height}V{y + flat * 0.92}q{radius * 0.5} {-flat * 0.25} {radius * 0.6}"
             f" {-flat * 0.92}V{y - height}z")
    base = f"M{x - radius} {y - 8}a{radius} {flat} 0 0 0 {2 * radius} 0v8a{radius} {flat} 0 0 1 {-2 * radius} 0z"
    return path(wall, colour, 1.8) + path(shade, VIOLET_SHADE, opacity=0.14) + path(base, foot, 1.4)
