"""Small pictures by name: our own ones, and those of the installed icon package in the style of our town."""
import colorsys
import re
import unicodedata
from functools import lru_cache

from emblems import EMBLEMS
from figures import SKIN, SKIN_LINE
from packages import ICONS
from svg import dark, inked, light, mix, moved, sunlit

OURS = {  # colours of the package, and what our town has instead
    "#F8312F": "#f2503b",  # apples
    "#F70A8D": "#ff6f91",  # petals
    "#00D26A": "#7cc74d", "#00F397": "#9bd85f",  # leaves
    "#6D4534": "#a56a3c", "#7D4533": "#a5632f", "#8C5543": "#a86a3f", "#A56953": "#c98a5a",  # wood
    "#402A32": "#7a4a2a",  # dark wood
    "#FFC83D": SKIN, "#D67D00": SKIN_LINE,  # hands
}
COLOUR = re.compile("#[0-9A-Fa-f]{6}")


def emoji(name, x, y, size, line=None):
    """The picture with this name. Its middle is at (x, y). "Tulip~40" is a tulip with its colours turned by 40 of 256.
    `line` is the width of the brown line round it. Without it, larger pictures get wider lines."""
    kind, turn = parts_of(name)
    drawn = EMBLEMS.get(kind) or packaged(kind)
    if turn:
        drawn = recoloured(drawn, turn)
    if kind not in EMBLEMS:
        drawn = in_our_style(drawn)
    line = 1.5 + size / 90 if line is None else line
    scale = (size - 2 * line) / 32
    return moved(x, y, moved(-16, -16, inked(drawn, 2 * line / scale) if line else drawn), scale)


@lru_cache(None)
def packaged(name):
    drawn = re.search("<svg[^>]*>(.*)</svg>", file_of(name).read_text(), re.DOTALL)[1]
    return drawn.replace('"white"', '"#ffffff"').replace('"black"', '"#000000"')


def in_our_style(drawn):
    """Gives each part the colours of our town, light and a thin line."""
    return re.sub('(<[^>]*)fill="(#[^"]*)"', lambda part: painted(part[1], in_our_colours(part[2])), drawn)


def in_our_colours(colour):
    """Greys become warm. All other colours become lighter, the dark ones most."""
    if colour in OURS:
        return OURS[colour]
    red, green, blue = (int(colour[i:i + 2], 16) / 255 for i in (1, 3, 5))
    brightness = 0.3 * red + 0.59 * green + 0.11 * blue
    if max(red, green, blue) - min(red, green, blue) < 0.1:
        return mix("#3d3235", "#fffaf0", brightness**0.7)
    return light(colour, 0.1 + 0.25 * (1 - brightness))


def painted(shape, colour):
    paint, fill = sunlit(colour)
    return f'{paint}{shape}fill="{fill}" stroke="{dark(colour, 0.45)}" stroke-width="0.5"'


def file_of(name):
    if not ICONS.exists():
        raise SystemExit("The icons aren't installed: tools/icons-and-fonts does it.")
    try:
        code = f"{ord(unicodedata.lookup(name.upper())):x}"
    except KeyError:
        code = name
    for file in ICONS / f"{code}.svg", ICONS / f"{code}-fe0f.svg":
        if file.exists():
            return file
    raise SystemExit(f'The icon package has no picture called "{name}".')


def parts_of(name):
    """Splits "Tulip~40" into the picture and the number that turns its colours."""
    kind, _, turn = name.partition("~")
    if turn and not turn.isdecimal():
        raise SystemExit(f'The picture "{name}" needs a number from 0 to 255 after "~".')
    return kind, int(turn or 0)


def recoloured(drawn, turn):
    """Makes another kind of the same flower. Leaves and stems stay green."""
    return COLOUR.sub(lambda colour: turned(colour[0], turn / 256), drawn)


def turned(colour, turn):
    hue, lightness, saturation = colorsys.rgb_to_hls(*(int(colour[i:i + 2], 16) / 255 for i in (1, 3, 5)))
    if 1 / 6 < hue < 1 / 2:
        return colour
    parts = colorsys.hls_to_rgb((hue + turn) % 1, lightness, 0.85 * saturation)
    return "#" + "".join(f"{round(255 * part):02x}" for part in parts)
