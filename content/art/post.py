"""The paper of letters, and the faces that only letters and the friends' window show."""
from emoji import emoji
from heads import RADIUS, badge, tick
from june import june
from kit import BLUE, PAPER, RED, SAND, box
from sheet import Picture
from svg import circle, moved, path, stroke

FADED_INK = "#8a5a2e"


def airmail():
    """The coloured edge of a letter. The game repeats this tile in both directions."""
    drawn = box(0, 0, 104, 16, 0, PAPER)
    for x, colour in ((0, RED.body), (52, BLUE.body), (104, RED.body), (-52, BLUE.body)):
        drawn += path(f"M{x} 0h26l-14 16h-26z", colour)
    return Picture("airmail", drawn, (104, 16), (52, 8), trim=False, repeated=True)


def stamp():
    """A stamp with its teeth, and the waves of a postmark."""
    teeth = "".join(circle(x, y, 4, PAPER) for x in range(6, 92, 11) for y in (2, 108))
    teeth += "".join(circle(x, y, 4, PAPER) for y in range(6, 108, 11) for x in (2, 90))
    paper = box(0, 0, 92, 110, 2, SAND) + teeth + box(9, 9, 74, 92, 2, "#cfeafd") + emoji("Tulip", 46, 55, 66)
    rings = "".join(circle(34, 60, radius, "none", 2.5, line=FADED_INK, opacity=0.45) for radius in (30, 22))
    waves = "".join(f"M56 {42 + 12 * row}q10 -7 20 0t20 0t20 0t20 0" for row in range(4))
    drawn = moved(72, 8, paper, 1, 5) + rings + stroke(waves, FADED_INK, 2.5, opacity=0.45)
    return Picture("stamp", drawn, (170, 130), (85, 65), trim=False)


def pictures():
    side = 2 * RADIUS + 8
    face = moved(side / 2, side / 2, badge(june(), "#cfe9f7"), RADIUS / 28)
    return [airmail(), stamp(),
            Picture("tick_stands", moved(76, 116, tick(), 1.9), (152, 118), (76, 59), trim=False),
            Picture("player_june", face, (side, side), (side / 2, side / 2), trim=False)]
