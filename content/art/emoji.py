"""Small pictures of the installed icon package, for use in our own drawings."""
import base64
import io
import re
import unicodedata
from functools import lru_cache
from pathlib import Path

from PIL import Image

PACKAGES = Path(__file__).resolve().parents[2] / "build/npm/node_modules"
ICONS = PACKAGES / "@lobehub/fluent-emoji-3d/assets"
NEWER = {"Hyacinth": "1fabb"}  # names that this Python doesn't know yet
LINK = re.compile(r'href="emoji:([^"@]+)@(\d+)"')


def emoji(name, x, y, size):
    """The picture with this name. Its middle is at (x, y). "Tulip~40" is a tulip with its colours turned
    by 40 of 256."""
    # This only names the picture. The file is read when the drawing becomes pixels, so unchanged sheets never
    # need it.
    return (f'<image x="{x - size / 2:g}" y="{y - size / 2:g}" width="{size}" height="{size}"'
            f' href="emoji:{name}@{size:.0f}"/>')


def with_emoji(svg):
    """Puts the pictures into a drawing that only names them."""
    return LINK.sub(lambda link: f'href="{embedded(link[1], int(link[2]))}"', svg)


@lru_cache(None)
def embedded(name, size):
    name, _, turn = name.partition("~")
    picture = Image.open(file_of(name)).convert("RGBA")
    if turn:
        picture = recoloured(picture, int(turn))
    png = io.BytesIO()
    picture.resize((2 * size, 2 * size), Image.LANCZOS).save(png, "PNG", compress_level=1)
    return "data:image/png;base64," + base64.b64encode(png.getvalue()).decode()


def file_of(name):
    if not ICONS.exists():
        raise SystemExit("The icons aren't installed: tools/icons-and-fonts does it.")
    try:
        code = NEWER.get(name) or f"{ord(unicodedata.lookup(name.upper())):x}"
    except KeyError:
        code = name
    for file in ICONS / f"{code}.webp", ICONS / f"{code}-fe0f.webp":
        if file.exists():
            return file
    raise SystemExit(f'The icon package has no picture called "{name}".')


def recoloured(picture, turn):
    """Makes another kind of the same flower. Leaves and stems stay green."""
    alpha = picture.getchannel("A")
    hue, saturation, value = picture.convert("RGB").convert("HSV").split()
    is_green = hue.point(lambda tone: 255 if 42 < tone < 128 else 0)
    turned = Image.composite(hue, hue.point(lambda tone: (tone + turn) % 256), is_green)
    made = Image.merge("HSV", (turned, saturation, value)).convert("RGB")
    made.putalpha(alpha)
    return made
