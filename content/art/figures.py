"""The parts of large people for speech bubbles and cards. The pictures are 400 pixels wide and 500 high,
and end at the hip.

Light comes from the upper left. `lit` draws each shape in its shade, and over it a moved copy in its
own colour, so that the shade shows along the right and lower edge.
"""
import math
import zlib

from svg import OUTLINE, circle, cut_out, dark, ellipse, light, moved, path, stroke

WIDTH, HEIGHT = 400, 500
MIDDLE, NECK = 204, 276  # where the head begins on the body
LINE = 5
SKIN, SKIN_SHADE, SKIN_LINE, BLUSH = "#ffd9b3", "#f4b78e", "#d08a62", "#ff8f8f"
PUPIL, MOUTH, WHITE = "#3a2113", "#9c3434", "#fffdf8"
GOLD, DARK_GOLD = "#fbc23c", "#d08a1c"


def lit(d, colour, inside="", light_from=(-9, -5), outline=LINE):
    """A shape with its shade. The drawing `inside` is cut off at the shape's edge."""
    shade = SKIN_SHADE if colour == SKIN else dark(colour, 0.2)
    name = f"lit{zlib.crc32((d + colour).encode())}"
    return cut_out(name, path(d),
                   path(d, shade) + moved(*light_from, path(d, colour)) + inside) + path(d, outline=outline)


def limb(d, colour, width):
    """An arm, or the sleeve of an arm."""
    return (stroke(d, OUTLINE, width + 2 * LINE) + stroke(d,
                                                          dark(colour, 0.2) if colour != SKIN else SKIN_SHADE, width)
            + moved(-3, -2, stroke(d, colour, width - 9)))


def ribbon(d, colour, width, outline=LINE):
    """A flat band."""
    return stroke(d, OUTLINE, width + 2 * outline) + stroke(d, colour, width)


def leaning(body, turn):
    """Turns the head to one side."""
    return f'<g transform="rotate({turn} {MIDDLE} {NECK})">{body}</g>'


def mirrored(body):
    """The same drawing on the other side of the body."""
    return f'<g transform="translate(412 0) scale(-1 1)">{body}</g>'


def both(body):
    return mirrored(body) + body


# --- hair ----------------------------------------------------------------------------------------


def strand(root, bend, tip, width):
    """A strand of hair from its root over a bend to a fine tip. It is thickest in its first half."""
    left, right = [], []
    for k in range(25):
        t = k / 24
        x, y = ((1 - t)**2 * root[i] + 2 * t * (1 - t) * bend[i] + t * t * tip[i] for i in (0, 1))
        along, down = (2 * (1 - t) * (bend[i] - root[i]) + 2 * t * (tip[i] - bend[i]) for i in (0, 1))
        length = math.hypot(along, down) or 1
        half = width / 2 * (1 - t**2.4) * (0.72 + 0.56 * math.sin(min(t * 2.2, 1) * math.pi / 2) * (1 - t * 0.3))
        left.append((x - down / length * half, y + along / length * half))
        right.append((x + down / length * half, y - along / length * half))
    return "M" + "L".join(f"{x:.1f} {y:.1f}" for x, y in left + right[::-1]) + "z"


def hair(strands, colour, outline=LINE):
    """Strands of hair with one outline round all of them, and soft lines between them."""
    paths = [strand(*one) for one in strands]
    tones = light(colour, 0.1), colour, dark(colour, 0.07)
    return "".join(path(d, OUTLINE, 2 * outline) for d in paths) + "".join(
        path(d, tones[k % 3], 2.4, line=dark(colour, 0.38)) for k, d in enumerate(paths))


# --- faces ---------------------------------------------------------------------------------------

FACE = ("M112 186C110 132 150 104 202 104C256 104 290 134 288 188C287 224 272 246 252 260Q228 275 206 275"
        "Q182 275 156 260C128 246 114 220 112 186z")


def eye(x, y, side, iris, has_lashes=True):
    """`side` is -1 for the left eye. The lashes point outwards."""
    drawn = ellipse(0, 0, 13, 18.5, PUPIL) + path("M-10 5q10 12 20 0q-1 12 -10 12.5q-9 -0.5 -10 -12.5z", iris)
    drawn += circle(-1, -7, 5.6, "#fff") + circle(7, 7, 2.6, "#fff", opacity=0.85)
    lashes = f"l{6 * side} -4" if has_lashes else ""
    return moved(x, y, drawn + stroke(f"M{-13 * side} -12Q0 -25 {15 * side} -11{lashes}", PUPIL, 4.6))


def shut_eye(x, y, is_happy=True):
    """A closed eye: an arch when the person is happy, otherwise a bow, for sleeping and blinking."""
    return stroke(f"M{x - 15} {y + 5}q15 {-18 if is_happy else 12} 30 0", PUPIL, 5.5)


def brow(x, y, side, colour, lift=0, width=6):
    return stroke(f"M{x - 17 * side} {y + 2 - lift}Q{x} {y - 8} {x + 17 * side} {y + 4}", colour, width)


def ears():
    return "".join(
        lit(f"M{x} 194C{x - 22 * side} 180 {x - 24 * side} 232 {x} 230z", SKIN)
        + stroke(f"M{x - 9 * side} 202q{-5 * side} 7 {2 * side} 15", SKIN_LINE, 3.4)
        for x, side in ((117, 1), (285, -1)))


def laugh(x, y, width=23):
    """An open mouth with teeth and tongue."""
    mouth = (f"M{x - width} {y}Q{x} {y + 9} {x + width} {y - 1}Q{x + width - 3} {y + 27} {x + 1} {y + 28}"
             f"Q{x - width + 3} {y + 27} {x - width} {y}z")
    teeth = f"M{x - width} {y - 4}Q{x} {y + 9} {x + width} {y - 5}v7Q{x} {y + 17} {x - width} {y + 7}z"
    inside = path(mouth, MOUTH) + ellipse(x + 2, y + 28, 14, 9, "#ff8d84") + path(teeth, "#fff")
    return cut_out(f"mouth{x}-{y}", path(mouth), inside) + path(mouth, outline=4)


def smile(x, y, width=24):
    return stroke(f"M{x - width} {y}Q{x} {y + width - 1} {x + width + 2} {y - 1}", OUTLINE, 5) + stroke(
        f"M{x - 8} {y + 17}q9 5 18 -1", "#e98a78", 4)


def cheeks(strength=0.55, has_freckles=False):
    drawn = "".join(
        ellipse(x, y, radius, 13, BLUSH, opacity=strength) for x, y, radius in ((146, 231, 19), (267, 230, 17)))
    freckles = ((138, 224), (150, 219), (160, 227), (252, 226), (262, 218), (273, 224)) if has_freckles else ()
    return drawn + "".join(circle(x, y, 2.1, "#c9764a", opacity=0.8) for x, y in freckles)


def nose(x=212, y=225):
    return stroke(f"M{x - 4} {y + 2}q6 5 10 -1", SKIN_LINE, 4)


def neck():
    return lit("M175 250h62v72h-62z", SKIN, path("M160 262q50 34 90 4v25q-50 14 -90 -6z", SKIN_SHADE))


# --- hands ---------------------------------------------------------------------------------------


def hand(palm, fingers, width, creases=""):
    """A hand: each finger is a thick line, and one outline runs round the fingers and the palm."""
    skin = "".join(stroke(d, SKIN_SHADE, width) + moved(-1.5, -1, stroke(d, SKIN, width - 3)) for d in fingers)
    return (path(palm, OUTLINE, 2 * LINE) + "".join(stroke(d, OUTLINE, width + 2 * LINE) for d in fingers) + skin
            + path(palm, SKIN) + (stroke(creases, SKIN_LINE, 3) if creases else ""))


def open_hand():
    """An upright open hand. (0, 0) is its wrist."""
    return hand("M-17 2Q-24 -22 -20 -38Q0 -50 20 -38Q24 -20 15 2z",
                ["M-14 -36L-23 -66", "M-5 -40L-8 -76", "M6 -40L9 -74", "M15 -36L25 -62", "M-13 -12Q-30 -20 -37 -36"],
                13.5, "M-10 -14Q0 -26 13 -24")


def pointing_hand():
    """A hand whose first finger points upwards. (0, 0) is its wrist."""
    return (
        stroke("M-8 -34L-9 -80", OUTLINE, 15 + 2 * LINE) + stroke("M-8 -34L-9 -80", SKIN_SHADE, 15)
        + stroke("M-9.5 -34L-10.5 -80", SKIN, 12)
        + hand("M-17 2Q-22 -22 -18 -40Q0 -46 17 -40Q22 -20 15 2z",
               ["M4 -42Q7 -28 1 -22", "M13 -38Q17 -26 11 -19", "M18 -30Q20 -20 14 -13", "M-14 -12Q-8 -27 3 -26"], 13))


# --- clothes -------------------------------------------------------------------------------------


def bow(x, y, colour, turn=0, size=1):
    wing = "M0 0C-10 -26 -36 -26 -32 -4C-36 18 -12 18 0 0z"
    other = "M0 0C10 -26 36 -26 32 -4C36 18 12 18 0 0z"
    drawn = lit(wing, colour, light_from=(-4, -4)) + lit(other, colour, light_from=(-4, -4))
    return moved(x, y, drawn + circle(0, -1, 8.5, colour, 4), size, turn)


def pointed_collar():
    return lit("M206 321L168 286Q142 302 144 324L182 350z", WHITE) + lit("M206 321L244 286Q268 302 266 324L230 350z",
                                                                         WHITE)


def buttons(x, *heights):
    return "".join(circle(x, y, 5.5, GOLD, 2.6) for y in heights)
