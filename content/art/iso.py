"""Isometric drawing: solid shapes, and flat pictures on their faces.

Lengths are in steps, 50 to a cell of the map. x points to the upper right of the screen, y to the upper
left, and z up. (0, 0, 0) is the lowest corner of a thing's start cell, where the map puts the picture's
origin. Three faces of a solid are visible: its left wall (at its smallest x), its right wall (at its
smallest y) and its top. Light comes from the left.

The picture for a face is drawn flat and in the same steps, with x to the right and y UP, from the lower
left corner of the face. One affine matrix then puts it in place. So windows, doors and tiles are plain
drawings that fit on every face.
"""
import math
from dataclasses import dataclass

from sheet import Picture
from svg import DEFINITIONS, OUTLINE, blurred, circle, dark, ellipse, light, polygon, stroke

CELL = 50
PIXELS_ACROSS, PIXELS_DOWN, PIXELS_UP = 0.64, 0.32, 0.784
LINE = 1.6
GROUND_SHADOW = "#2f5a2a"


def point(x, y, z=0):
    """The pixel of the picture, at scale 1, that shows this place in space."""
    return (x - y) * PIXELS_ACROSS, -(x + y) * PIXELS_DOWN - z * PIXELS_UP


def thing(name, body, width=1, depth=1, height=60, margin=30, **more):
    """The picture of a thing that covers width x depth cells. Its origin is the lowest corner of its start
    cell."""
    left, right, up = depth * 32 + margin, width * 32 + margin, (width + depth) * 16 + height
    return Picture(name, DEFINITIONS + f'<g transform="translate({left},{up})">{body}</g>',
                   (left + right, up + margin), (left, up), **more)


def area(corners, fill, outline=LINE, **more):
    """A flat polygon anywhere in space."""
    return polygon([point(*corner) for corner in corners], fill, outline, **more)


def plane(corner, right, up, picture):
    """Puts the picture of a face in place, with its lower left corner at `corner`. `right` and `up` are
    the directions of one step of the picture in space."""
    if not picture:
        return ""
    ox, oy = point(*corner)
    (rx, ry), (ux, uy) = point(*right), point(*up)
    return f'<g transform="matrix({rx:.4f} {ry:.4f} {ux:.4f} {uy:.4f} {ox:.2f} {oy:.2f})">{picture}</g>'


@dataclass(frozen=True)
class Wall:
    """One of the two visible sides. `right` is the direction to its right end, and `out` points away from
    the wall."""
    right: tuple
    out: tuple

    def place(self, corner, along=0, out=0, up=0):
        """A place in space, counted from the wall's lower left corner."""
        return (corner[0] + self.right[0] * along + self.out[0] * out, corner[1] + self.right[1] * along
                + self.out[1] * out, corner[2] + up)

    def hang(self, corner, picture):
        return plane(corner, (*self.right, 0), (0, 0, 1), picture)


LEFT = Wall(right=(0, -1), out=(-1, 0))
RIGHT = Wall(right=(1, 0), out=(0, -1))


def on_floor(x, y, z, picture):
    """A picture that lies flat. Its x and y are those of the ground."""
    return plane((x, y, z), (1, 0, 0), (0, 1, 0), picture)


def block(x, y, z, width, depth, height, colour, left="", right="", top="", outline=LINE):
    """A box with pictures on its faces. Its width is along x and its depth along y."""
    far_x, far_y, up = x + width, y + depth, z + height
    return (area([(x, far_y, z), (x, y, z), (x, y, up), (x, far_y, up)], light(colour, 0.12), outline)
            + LEFT.hang((x, far_y, z), left) + area([(x, y, z), (far_x, y, z), (far_x, y, up),
                                                     (x, y, up)], dark(colour, 0.2), outline) + RIGHT.hang(
                                                         (x, y, z), right)
            + area([(x, y, up), (far_x, y, up), (far_x, far_y, up),
                    (x, far_y, up)], light(colour, 0.35), outline) + on_floor(x, y, up, top))


def hull(points):
    """The convex outline round these points of the picture."""
    ordered = sorted(set(points))
    outline = []
    for run in (ordered, ordered[::-1]):
        half = []
        for px, py in run:
            while len(half) > 1 and ((half[-1][0] - half[-2][0]) * (py - half[-2][1]) <=
                                     (half[-1][1] - half[-2][1]) * (px - half[-2][0])):
                half.pop()
            half.append((px, py))
        outline += half[:-1]
    return outline


def ring(centre, axis, radius, start=0, end=math.tau, corners=28):
    """The points of the picture that form a circle round an axis: "x", "y" or "z"."""
    first, second = (i for i in range(3) if i != "xyz".index(axis))
    points = []
    for k in range(corners + 1):
        angle = start + (end - start) * k / corners
        place = list(centre)
        place[first] += radius * math.cos(angle)
        place[second] += radius * math.sin(angle)
        points.append(point(*place))
    return points


def cylinder(x, y, z, axis, radius, length, colour, cap=None, end_radius=None):
    """A cylinder. It begins with its centre at (x, y, z) and goes along the axis. The visible end has the
    colour `cap`."""
    start, end = (x, y, z), tuple(a + length * (name == axis) for a, name in zip((x, y, z), "xyz"))
    rings = ring(start, axis, radius), ring(end, axis, radius if end_radius is None else end_radius)
    shine = (0, radius * 0.5, 0) if axis == "z" else (0, 0, radius * 0.5)
    (ax, ay), (bx, by) = (point(*(a + b for a, b in zip(place, shine))) for place in (start, end))
    return (polygon(hull(rings[0] + rings[1]), colour, LINE)
            + stroke(f"M{ax:.1f} {ay:.1f}L{bx:.1f} {by:.1f}", light(colour, 0.5), radius * 0.4, opacity=0.5)
            + polygon(rings[axis == "z"], cap or light(colour, 0.3), LINE))


def pyramid(x, y, z, width, depth, height, colour):
    """A roof with four slopes, of which two are visible."""
    peak = (x + width / 2, y + depth / 2, z + height)
    return (area([(x, y + depth, z), (x, y, z), peak], colour)
            + area([(x, y, z), (x + width, y, z), peak], dark(colour, 0.24)))


def rod(start, end, colour, width=3):
    """A thin round bar between two places in space."""
    (ax, ay), (bx, by) = point(*start), point(*end)
    d = f"M{ax:.1f} {ay:.1f}L{bx:.1f} {by:.1f}"
    return stroke(d, OUTLINE, width + 2.4) + stroke(d, colour, width)


def ball(x, y, z, radius, colour, outline=1.2):
    """A shiny ball with its middle at a place in space. Its radius is in pixels."""
    px, py = point(x, y, z)
    return (circle(px, py, radius, colour, outline)
            + circle(px - radius * 0.3, py - radius * 0.35, radius * 0.3, "#fff", opacity=0.75))


def shadow(x, y, width, depth, length=16):
    """The soft shadow of a solid on the ground, to its right."""
    far_x, far_y = x + width, y + depth
    corners = [(x - 2, far_y), (x - 3, y - 3), (x + width * 0.5, y - 7), (far_x + length * 0.5, y - 6),
               (far_x + length, y + depth * 0.35), (far_x, far_y)]
    return blurred(area(corners, GROUND_SHADOW, 0, opacity=0.3))


def round_shadow(x, y, radius_x, radius_y):
    """The soft shadow of something round. The place is in pixels of the picture."""
    return blurred(ellipse(x, y, radius_x, radius_y, GROUND_SHADOW, opacity=0.3))
