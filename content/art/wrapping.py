"""The wrapping of flowers that are sold: one layer behind the flowers and one in front. Both have the size
of the flowers' pictures, so the game only has to draw them over each other."""
from iso import Picture
from svg import *

SIDE = 128
STYLES = {  # the colours of the paper, of its inside and of the ribbon
    "default_wrapping": ("#efe3cb", "#d9c7a4", None),
    "50010001": ("#d9a86c", "#b98850", "#8a5a33"),
    "50010002": ("#ffb3c8", "#f58fae", "#ffffff"),
    "50010003": ("#8fc7e8", "#64a6d0", "#ee4f6f"),
}


def behind(inside, line):
    return path("M20 52q10 -16 24 -4q8 -18 20 -6q12 -12 20 6q14 -12 24 4L78 120q-14 4 -28 0z", inside, line)


def in_front(paper, ribbon, line):
    drawn = path("M18 60q24 22 46 24q22 -2 46 -24L80 121q-16 5 -32 0z", paper, line)
    drawn += path("M64 84L54 119M64 84L76 119", "none", 2, line=dark(paper, 0.25))
    drawn += path("M29 73q14 11 27 15", "none", 3, line=light(paper, 0.6), opacity=0.7)
    if ribbon:
        drawn += path("M45 98q19 7 38 0l-3 9q-16 5 -32 0z", ribbon, 2.4)
        drawn += (path("M64 102q-14 -14 -24 -6q0 13 24 6q24 7 24 -6q-10 -8 -24 6z", ribbon, 2.4)
                  + circle(64, 102, 4.6, light(ribbon, 0.3), 2.2))
    return drawn


def box(paper, inside, ribbon, line):
    """The gift box of the third wrapping: its back with the lid, and its front."""
    back = path("M22 66L64 50L106 66L64 82z", inside, line)
    front = (path("M22 66L64 82L106 66V102L64 120L22 102z", paper, line) + path("M64 82V120", "none", 2.4)
             + path("M64 82L106 66V102L64 120z", "#4b2a55", opacity=0.14))
    front += path("M38 72l10 4v37l-10 -4zM90 72l-10 4v37l10 -4z", ribbon, 2.2)
    bow = (path("M64 92q-16 -16 -27 -7q0 15 27 7q27 8 27 -7q-11 -9 -27 7z", ribbon, 2.6)
           + circle(64, 92, 5, light(ribbon, 0.3), 2.4))
    return back, front + bow


def layers(name, line=3):
    paper, inside, ribbon = STYLES[name]
    if name == "50010003":
        return box(paper, inside, ribbon, line)
    return behind(inside, line), in_front(paper, ribbon, line)


def pictures(line=3):
    """The names end with "f" for the layer in front and "b" for the one behind, as the game expects."""
    drawn = []
    for name in STYLES:
        back, front = layers(name, line)
        drawn += [
            Picture(name + end, layer, (SIDE, SIDE), (SIDE / 2, SIDE), trim=False)
            for end, layer in (("b", back), ("f", front))
        ]
    return drawn
