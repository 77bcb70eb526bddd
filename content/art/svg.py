"""Colours and flat shapes, as SVG text.

Every function for a shape returns a piece of SVG, and pieces are joined with +. `outline` is the width
of the brown line that everything in the game has round it. 0 means no line.
"""
import re

OUTLINE = "#5a3620"
SHADE = "#4b2a55"
SUNLIGHT = "#fff3cf"
WRITTEN_LINE = re.compile(r'stroke="[^"]*" stroke-width="([^"]*)"')


def mix(colour, other, share):
    """Mixes a colour with the other one. `share` (0 to 1) is the part of the other one."""
    parts = (int(colour[i:i + 2], 16) * (1 - share) + int(other[i:i + 2], 16) * share for i in (1, 3, 5))
    return "#" + "".join(f"{int(part):02x}" for part in parts)


def dark(colour, share=0.25):
    return mix(colour, SHADE, share)


def light(colour, share=0.25):
    return mix(colour, SUNLIGHT, share)


def combed_line(colour):
    """The colour of the lines in hair: darker than the hair, but lighter in dark hair."""
    return dark(colour, 0.34) if int(colour[3:5], 16) > 0x48 else light(colour, 0.22)


def shape(tag, outline=0, line=OUTLINE, opacity=1, **attributes):
    """One SVG element. Write an underscore for each hyphen in an attribute's name."""
    if outline:
        attributes |= {"stroke": line, "stroke-width": round(outline, 2), "stroke-linejoin": "round"}
    if opacity != 1:
        attributes["opacity"] = round(opacity, 2)
    written = (f'{name.replace("_", "-")}="{value:.2f}"' if isinstance(value, float) else
               f'{name.replace("_", "-")}="{value}"' for name, value in attributes.items())
    return f"<{tag} {' '.join(written)}/>"


def rect(x, y, width, height, fill, outline=0, radius=0, **more):
    return shape("rect", outline, x=x, y=y, width=width, height=height, rx=radius, fill=fill, **more)


def circle(x, y, radius, fill, outline=0, **more):
    return shape("circle", outline, cx=x, cy=y, r=radius, fill=fill, **more)


def ellipse(x, y, radius_x, radius_y, fill, outline=0, **more):
    return shape("ellipse", outline, cx=x, cy=y, rx=radius_x, ry=radius_y, fill=fill, **more)


def polygon(points, fill, outline=0, **more):
    return shape("polygon", outline, points=" ".join(f"{x:.2f},{y:.2f}" for x, y in points), fill=fill, **more)


def open_line(points, colour, width):
    """A line along these points. Its ends aren't round."""
    d = "L".join(f"{x:.1f} {y:.1f}" for x, y in points)
    return shape("path", width, line=colour, d=f"M{d}", fill="none")


def curve(points, is_closed=False):
    """A smooth path through all the points."""
    count = len(points)
    at = lambda k: points[k % count] if is_closed else points[min(max(k, 0), count - 1)]
    d = f"M{points[0][0]:.1f} {points[0][1]:.1f}"
    for k in range(count if is_closed else count - 1):
        (ax, ay), (bx, by), (cx, cy), (dx, dy) = at(k - 1), at(k), at(k + 1), at(k + 2)
        d += (f"C{bx + (cx - ax) / 6:.1f} {by + (cy - ay) / 6:.1f} {cx - (dx - bx) / 6:.1f} {cy - (dy - by) / 6:.1f}"
              f" {cx:.1f} {cy:.1f}")
    return d + "z" * is_closed


def path(d, fill="none", outline=0, **more):
    return shape("path", outline, d=d, fill=fill, **more)


def stroke(d, colour, width, **more):
    """A line with round ends along a path."""
    return shape("path", width, line=colour, d=d, fill="none", stroke_linecap="round", **more)


def outlined_stroke(d, colour, width, edge=2.4):
    """A thick line with the brown outline on both sides, for arms, beams and rails."""
    return stroke(d, OUTLINE, width + edge) + stroke(d, colour, width)


def sunlit(colour):
    """A paint with light from the upper left and shade along the lower right edge, and the fill that uses it."""
    tones = (0, light(colour, 0.12)), (0.84, colour), (0.88, dark(colour, 0.16))
    stops = "".join(f'<stop offset="{place}" stop-color="{tone}"/>' for place, tone in tones)
    name = f"lit{colour[1:]}"
    return f'<radialGradient id="{name}" cx=".4" cy=".36" r=".66">{stops}</radialGradient>', f"url(#{name})"


def part(d, colour, line=0.5):
    """A part of a small picture: in the sun, with a thin line in a darker shade of its colour."""
    paint, fill = sunlit(colour)
    return paint + path(d, fill, line, line=dark(colour, 0.45))


def inked(body, width):
    """Draws a brown line round a whole drawing: below it lies the same drawing with wider brown lines."""
    widened = WRITTEN_LINE.sub(lambda line: f'stroke="{OUTLINE}" stroke-width="{float(line[1]) + width:.2f}"', body)
    return f'<g stroke="{OUTLINE}" stroke-width="{width}" stroke-linejoin="round">{widened}</g>{body}'


def moved(x, y, body, scale=1, turn=0):
    transform = f"translate({x:.2f},{y:.2f})"
    if turn:
        transform += f" rotate({turn:.1f})"
    if scale != 1:
        transform += f" scale({scale:.3f})" if isinstance(scale,
                                                          (int, float)) else f" scale({scale[0]},{scale[1]})"
    return f'<g transform="{transform}">{body}</g>'


def faded(opacity, body):
    return f'<g opacity="{opacity}">{body}</g>'


def pale(body):
    """Softer colours, as in the first light of the morning."""
    return ('<filter id="pale" color-interpolation-filters="sRGB"><feColorMatrix values="'
            '.62 .11 .02 0 .265 .06 .66 .02 0 .23 .05 .1 .57 0 .2 0 0 0 1 0"/></filter>'
            f'<g filter="url(#pale)">{body}</g>')


def clipped(width, height, body):
    """Shows only the part between (0, 0) and (width, height)."""
    return (f'<svg x="0" y="0" width="{width:.2f}" height="{height:.2f}" viewBox="0 0 {width:.2f} {height:.2f}"'
            f' overflow="hidden">{body}</svg>')


def cut_out(name, outline, body):
    """Shows only the part inside of a shape. In one picture, each of these cuts needs another name."""
    return f'<clipPath id="{name}">{outline}</clipPath><g clip-path="url(#{name})">{body}</g>'


def blurred(body, strength=5):
    """`strength` must be 2 or 5, as only these two filters are in `DEFINITIONS`."""
    return f'<g filter="url(#blur{strength})">{body}</g>'


DEFINITIONS = (
    "<defs>" + "".join(f'<filter id="blur{strength}" x="-40%" y="-40%" width="180%" height="180%">'
                       f'<feGaussianBlur stdDeviation="{strength}"/></filter>' for strength in (2, 5))
    + '<linearGradient id="wall" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#c98a5a" stop-opacity=".26"/>'
    '<stop offset="1" stop-color="#fff" stop-opacity=".25"/></linearGradient></defs>')
