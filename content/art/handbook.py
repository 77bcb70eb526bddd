"""The handbook of flowers: the open book, the places where the flowers grow, and larger icons of
everything that is collected."""
import math
from dataclasses import replace

import icons
from kit import INK, PAPER, SAND_EDGE, box
from sheet import Picture
from svg import cut_out, dark, ellipse, moved, path
from tsv import rows

HALF, HEIGHT = 552, 612  # the size of half the book, from its fold to its edge
SCENE = (460, 320)
LARGE = 160
COVER, SPINE = "#4f8f5b", "#37683f"
EDGE = "#8a5a2e"


def sheet_of_paper(shift, colour):
    """A right sheet. A sheet that lies lower in the book sticks out further."""
    edge, low = HALF - 14 - shift, HEIGHT - 22 - shift * 0.6
    return path(f"M-4 22Q120 4 {edge} 14V{low:.1f}Q120 {low - 8:.1f} -4 {low + 8:.1f}z", colour, 1.4, line=EDGE)


def half_cover():
    """The right half of the cover. The left half is the same, mirrored."""
    return (box(-40, 0, HALF + 40, HEIGHT, 22, INK) + box(-40, 3, HALF + 37, HEIGHT - 6, 19, COVER)
            + box(-40, HEIGHT - 14, HALF + 37, 11, 8, SPINE) + sheet_of_paper(0, SAND_EDGE) + sheet_of_paper(5, "#f0dcae"))


def page():
    """A right page with the shadow of the fold."""
    fold = ('<linearGradient id="fold"><stop offset="0" stop-color="#8a5a2e" stop-opacity=".32"/>'
            '<stop offset="1" stop-color="#8a5a2e" stop-opacity="0"/></linearGradient>')
    paper = sheet_of_paper(10, PAPER)
    return paper + fold + cut_out("paper", paper, box(0, 0, 52, HEIGHT, 0, "url(#fold)"))


def beams(x, y, radius, count=14):
    drawn = ""
    for k in range(count):
        ends = (math.tau * (k - 0.24) / count, math.tau * (k + 0.24) / count)
        drawn += f"M{x} {y}" + "".join(f"L{x + radius * math.cos(end):.0f} {y + radius * math.sin(end):.0f}"
                                       for end in ends) + "z"
    return path(drawn, "#ffffff", opacity=0.4)


def scene(near):
    """Sky and hills, with `near` in front, on which the flower grows."""
    width, height = SCENE
    drawn = box(0, 0, width, height, 0, "#cfeafd") + beams(230, 102, 360) + "".join(
        ellipse(x, 232, radius, 70, "#b5dfa0") for x, radius in ((50, 150), (260, 200), (440, 130)))
    return cut_out("scene", box(0, 0, width, height, 16, "#fff"), drawn + near)


def meadow():
    blades = "".join(path(f"M{x} {y}l3 -9l3 9z", "#8cc74a") for x, y in
                     ((30, 250), (96, 244), (178, 252), (250, 243), (322, 250), (398, 244), (436, 256)))
    return box(0, 228, 460, 100, 0, "#a0d25a") + blades


def pond():
    waves = "".join(path(f"M{x} {y}q10 -6 20 0t20 0", "none", 2.6, line="#c4ecf7") for x, y in
                    ((20, 256), (120, 246), (214, 262), (300, 246), (396, 258), (60, 306), (360, 308)))
    leaf = ellipse(0, 0, 20, 7, "#5da93c", 1.4, line=dark("#5da93c"))
    return (box(0, 228, 460, 100, 0, "#6cc3e0") + box(0, 226, 460, 6, 0, "#a0d25a") + waves + moved(26, 286, leaf)
            + moved(436, 292, leaf))


def shine():
    """Light behind something that is complete. The game stretches it to the size of its place."""
    return cut_out("shine", box(0, 0, 256, 192, 12, "#fff"), beams(128, 100, 200, 12))


def large_icons():
    """The icons of things that have a page or a window of their own."""
    shown = {f"i{row['id']}" for table in ("collected", "flowers") for row in rows(table)}
    for picture in icons.pictures():
        if picture.name not in shown:
            continue
        # A fitted picture is only ever made smaller, so it must begin large enough.
        scale = 3 if picture.fitted else LARGE / icons.SIDE
        yield replace(picture, svg=moved(0, 0, picture.svg, scale), size=tuple(side * scale for side in picture.size),
                      fitted=picture.fitted and (LARGE, LARGE), origin=(LARGE / 2, LARGE / 2), also=())


def pictures():
    half = (HALF, HEIGHT), (0, HEIGHT / 2)
    return [
        Picture("cover", half_cover(), *half, trim=False),
        Picture("page", page(), *half, trim=False),
        Picture("4001", scene(meadow()), SCENE, (230, 160), trim=False),
        Picture("4002", scene(pond()), SCENE, (230, 160), trim=False),
        Picture("shine", shine(), (256, 192), (128, 96), trim=False),
        *large_icons(),
    ]
