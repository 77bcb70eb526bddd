"""Round portraits that players choose from, and those of their neighbours."""
from dataclasses import dataclass

from kit import INK, NIGHT
from sheet import Picture
from svg import circle, cut_out, moved, path, stroke

RADIUS = 36

HAIR = {  # behind the head, over the forehead
    "short": ("", "M-15.5 0q-2 -18 15.5 -18q17.5 0 15.5 18q-2 -8 -8 -10q-10 3 -16 0q-5 3 -7 10z"),
    "long": ("M-17 -4q0 -17 17 -17q17 0 17 17v20q-17 6 -34 0z",
             "M-15.5 2q-2 -20 15.5 -20q17.5 0 15.5 20q-3 -11 -13 -14q-8 9 -18 14z"),
    "bun": ("M-7 -21a7 7 0 1 1 14 0a7 7 0 1 1 -14 0z",
            "M-15.5 0q-1 -18 15.5 -18q16.5 0 15.5 18q-4 -10 -15.5 -11q-11.5 1 -15.5 11z"),
    "tails": ("M-25 3a6 10 0 1 1 12 0a6 10 0 1 1 -12 0zM13 3a6 10 0 1 1 12 0a6 10 0 1 1 -12 0z",
              "M-15.5 1q-1 -19 15.5 -19q16.5 0 15.5 19q-5 -9 -11 -12q-4 4 -9 -1q-6 6 -11 13z"),
}


@dataclass
class Look:
    cut: str
    hair: str
    shirt: str
    ground: str
    skin: str = "#ffd9b3"
    hat: str = None


LOOKS = [  # the first stands for somebody unknown
    Look("short", "#b9a48c", "#d2c6b6", "#e9e1d6", "#efe4d6"),
    Look("long", "#c0504d", "#8f7ddc", "#ffe2c9"), Look("short", "#3b2412", "#f2a65a", "#cfeaa8", hat="#f2c879"),
    Look("bun", "#7a4522", "#ff8fa3", "#bfe3ff", "#e9b488"), Look("short", "#e0a030", "#5aa9e6", "#ffd0dc"),
    Look("tails", "#8e5b3a", "#7cc74d", "#ffe9a8"), Look("short", "#2f2622", "#58b4ec", "#ffe2c9", "#b07850"),
    Look("long", "#2f2622", "#ffd24d", "#d9c9f5", "#c98f63"), Look("bun", "#d8d2cc", "#8f7ddc", "#cfeaa8"),
    Look("short", "#7a4522", "#7cc74d", "#bfe3ff", hat="#ee5f4f"), Look("tails", "#e0a030", "#ff8fa3", "#cfe3ea"),
    Look("long", "#7a4522", "#7cc74d", "#ffd0dc", "#e9b488", hat="#fffaf0"),
    Look("short", "#d8d2cc", "#a5632f", "#ffe9a8"),
]


def head(look):
    behind, fringe = HAIR[look.cut]
    drawn = circle(0, 0, 26, look.ground) + path(behind, look.hair, 2 if behind else 0)
    drawn += path("M-17 30q0 -14 17 -14q17 0 17 14z", look.shirt, 2) + circle(0, 1, 14.3, look.skin, 2)
    for side in (-1, 1):
        drawn += circle(side * 5, 2, 1.9, "#3b2412") + circle(side * 8.5, 6.5, 2.8, "#ff8f8f", opacity=0.6)
    drawn += stroke("M-3 7.5q3 3 6 0", "#b4553b", 1.8) + path(fringe, look.hair, 2)
    if look.hat:
        drawn += path("M-12 -10q0 -13 12 -13q12 0 12 13z", look.hat, 2)
        drawn += path("M-20 -9.5a20 4.5 0 0 1 40 0a20 4.5 0 0 1 -40 0z", look.hat, 2)
    rim = circle(0, 0, 26.2, "none", 3.4, line=INK) + circle(0, 0, 23.6, "none", 1.6, line="#ffffff")
    return circle(0, 3, 28, NIGHT, opacity=0.25) + cut_out("face", circle(0, 0, 25.5, "#fff"), drawn) + rim


def pictures():
    side = 2 * RADIUS + 8
    return [
        Picture(f"player_icon_{number}", moved(side / 2, side / 2, head(look), RADIUS / 28), (side, side),
                (side / 2, side / 2), trim=False) for number, look in enumerate(LOOKS)
    ]
