"""The parts of houses: walls, roofs, windows, doors, awnings and chimneys, and a whole house with gables."""
import math
import random

from iso import LEFT, LINE, RIGHT, area, block, plane, point, shadow, thing
from svg import circle, clipped, dark, ellipse, light, mix, moved, pale, path, rect, stroke

GLASS, LAMPLIGHT, FRAME = "#8fd0e6", "#ffe28a", "#fffaf0"
TIMBER = "#a56a3c"
VIOLET_SHADE = "#6b3f6b"
CLOSED_SHUTTERS = "#6fa58f"

# --- houses that aren't open yet --------------------------------------------------------------

is_asleep = False


def with_sleeper(name, draw, *size, **more):
    """Both pictures of a house that opens at a level."""
    return thing(name, draw(), *size, **more), thing(f"{name}_lock", asleep(draw), *size)


def asleep(draw):
    """The house before its level: its shutters are closed, its awnings are rolled up, and its colours are pale."""
    global is_asleep
    is_asleep = True
    drawn = draw()
    is_asleep = False
    return pale(drawn)


def when_open(picture, asleep=""):
    """For what is put away while the house sleeps. `asleep` is what is there instead."""
    return asleep if is_asleep else picture


# --- pictures for walls -----------------------------------------------------------------------


def window(x, y, width=24, height=30, lit=False, shutters=None, flowers=True):
    """A window with a cross. `shutters` is the colour of its shutters."""
    if is_asleep:
        return closed_window(x, y, width, height, shutters or CLOSED_SHUTTERS) + (
            flower_box(x - 4, y - 7, width + 8) if flowers else "")
    picture = ""
    for side in (x - 9, x + width + 1) if shutters else ():
        picture += rect(side, y, 8, height, shutters, LINE, 1.5)
        picture += "".join(
            rect(side + 1.5, y + slat, 5, 1.3, dark(shutters, 0.3)) for slat in range(4,
                                                                                      int(height) - 2, 5))
    picture += rect(x, y, width, height, FRAME, LINE, 2)
    picture += rect(x + 3, y + 3, width - 6, height - 6, LAMPLIGHT if lit else GLASS, radius=1)
    top = y + height - 3
    picture += path(f"M{x + 4} {top - 1}h{width * 0.5:.1f}L{x + 4} {y + height * 0.45:.1f}z", "#fff",
                    opacity=0.5)
    picture += (rect(x + width / 2 - 1.2, y + 2, 2.4, height - 4, FRAME)
                + rect(x + 2, y + height * 0.55, width - 4, 2.2, FRAME))
    return picture + (flower_box(x - 4, y - 7, width + 8) if flowers else "")


def closed_window(x, y, width, height, colour):
    """A window behind two closed shutters."""
    half = width / 2
    return rect(x - 2, y - 2, width + 4, height + 4, FRAME, LINE, 2) + "".join(
        rect(side, y, half, height, colour, 1.2, 1) + "".join(
            rect(side + 2, y + slat, half - 4, 1.6, dark(colour, 0.25)) for slat in range(4, int(height) - 3, 5))
        for side in (x, x + half))


def flower_box(x, y, width, colours=("#ff6f91", "#ffd24d", "#ff9bc0", "#ffffff", "#e85d9e")):
    leaves = "".join(
        circle(x + 2 + k * 4.2, y + 8 + k % 2 * 2.5, 4, "#5da23a") for k in range(int((width - 2) / 4.2) + 1))
    blossoms = "".join(
        circle(x + 3 + k * 5.2, y + 10 + k % 2 * 2.5, 2.7, colours[k % len(colours)])
        for k in range(int((width - 4) / 5.2) + 1))
    return leaves + blossoms + rect(x, y, width, 7, "#b06a35", LINE, 1.5)


def round_window(x, y, radius=8.5):
    return (circle(x, y, radius, FRAME, LINE) + circle(x, y, radius * 0.65, GLASS)
            + rect(x - 0.8, y - radius * 0.7, 1.6, radius * 1.4, FRAME)
            + rect(x - radius * 0.7, y - 0.8, radius * 1.4, 1.6, FRAME))


def door(x, width=26, height=44, colour="#b4553b", window_in_it=True, arched=True):

    def leaf(left, wide, high, fill):
        if not arched:
            return rect(left, 0, wide, high, fill, LINE, 2)
        bow = wide / 2
        return path(f"M{left} 0V{high - bow}a{bow} {bow} 0 0 0 {wide} 0V0z", fill, LINE)

    straight = height - (width / 2 if arched else 4)
    picture = leaf(x - 4, width + 8, height + 4, "#fff3d6") + leaf(x, width, height, colour)
    picture += "".join(
        rect(x + width * share, 2, 1, straight - 2, dark(colour, 0.35)) for share in (1 / 3, 2 / 3))
    picture += circle(x + width * 0.82, height * 0.42, 2, "#ffd24d")
    if window_in_it:
        picture += circle(x + width / 2, straight, width * 0.21, when_open("#ffe9a8", CLOSED_SHUTTERS), LINE)
    return picture


def clock(x, y, radius=10):
    return (circle(x, y, radius, FRAME, 3, line="#c98d55")
            + stroke(f"M{x} {y}v{radius * 0.6}M{x} {y}l{radius * 0.45} {-radius * 0.2}", "#5a3620", 1.8))


def sign(x, y, width, height, colour, pictogram=""):
    """A board without words. The pictogram is drawn about its centre, with y upwards."""
    return (rect(x, y, width, height, colour, LINE, 4)
            + rect(x + 2.5, y + 2.5, width - 5, height - 5, light(colour, 0.35), radius=2.5)
            + moved(x + width / 2, y + height / 2, pictogram))


def blossom(x, y, radius, colour, heart="#ffd84d", outline=1.2):
    petals = "".join(
        circle(x + radius * 0.62 * math.cos(k * math.tau / 5 + 0.3), y
               + radius * 0.62 * math.sin(k * math.tau / 5 + 0.3), radius * 0.5, colour, outline)
        for k in range(5))
    return petals + circle(x, y, radius * 0.36, heart)


# --- surfaces, filling width x height ------------------------------------------------------------


def plaster(width, height, colour, rng, timber=None):
    """White plaster above a row of stones. With `timber` it has wooden beams of that colour."""
    surface = rect(0, 0, width, height, colour) + rect(0, 0, width, height, "url(#wall)")
    surface += "".join(
        rect(rng.random() * (width - 14), height * (0.2 + 0.75 * rng.random()), 9
             + rng.random() * 8, 2.2, dark(colour, 0.12), radius=1) for _ in range(int(width / 16)))
    if timber:
        surface += (rect(0, 0, 6, height, timber) + rect(width - 6, 0, 6, height, timber)
                    + rect(0, height - 6, width, 6, timber))
    for course, (y, high) in enumerate(((1, 7), (9, 5))):
        surface += "".join(
            rect(k * 13 + 1 - 6 * course, y, 11.5, high, mix("#b9a48c", "#8d7b74", rng.random()), radius=2)
            for k in range(int(width / 13) + 2))
    return clipped(width, height, surface)


def planks(width, height, colour, rng, timber=None, upright=False):
    surface = rect(0, 0, width, height, colour)
    for k in range(0, int(width if upright else height) + 1, 9):
        shade = mix(colour, rng.choice(("#ffffff", "#8a5a3a")), rng.random() * 0.14)
        surface += (rect(k, 0, 9, height, shade)
                    + rect(k, 0, 1.1, height, dark(colour, 0.28)) if upright else rect(0, k, width, 9, shade)
                    + rect(0, k, width, 1.1, dark(colour, 0.28)))
    if timber:
        surface += rect(0, 0, 5, height, timber) + rect(width - 5, 0, 5, height, timber)
    return clipped(width, height, surface)


def boards(width, height, colour, rng, timber=None):
    return planks(width, height, colour, rng, timber, upright=True)


def stones(width, height, colour, rng, timber=None, long=15, high=9.5):
    surface = rect(0, 0, width, height, dark(colour, 0.3))
    for row in range(int(height / high) + 1):
        for k in range(-1, int(width / long) + 2):
            shade = mix(light(colour, 0.15), dark(colour, 0.2), rng.random())
            surface += rect(k * long + row % 2 * long / 2 + 0.7, row * high + 0.7, long - 1.4, high - 1.4,
                            shade, radius=high / 3.2)
    return clipped(width, height, surface)


def bricks(width, height, colour, rng, timber=None):
    return stones(width, height, colour, rng, timber, long=10, high=5.4)


def tiles(width, height, colour, rng, long=12, high=11):
    """Round roof tiles. Each row lies on the row below it."""
    surface = rect(0, 0, width, height, dark(colour, 0.2))
    for row in range(int(height / high) + 2):
        foot = row * high
        for k in range(-1, int(width / long) + 2):
            x = k * long + row % 2 * long / 2
            shade = mix(colour, rng.choice(("#fff0c0", "#7a2f4a", "#ffb060", colour)), rng.random() * 0.2)
            surface += path(
                f"M{x} {foot + high + 2}V{foot + 3}a{long / 2} {long / 2.4:.1f} 0 0 1 {long} 0V{foot + high + 2}z",
                shade, 0.9, line=dark(colour, 0.42))
    return clipped(width, height, surface
                   + rect(0, height * 0.72, width, height * 0.28, "#fff2b0", opacity=0.14))


def thatch(width, height, colour, rng):
    surface = rect(0, 0, width, height, colour)
    for row in range(5, 0, -1):
        y = height * row / 5
        surface += "".join(
            stroke(f"M{k * 5 + rng.uniform(-1, 1):.1f} {y:.1f}l{rng.uniform(-1, 1):.1f} {-height / 5 - 3:.1f}",
                   mix(colour, rng.choice(("#fff0c0", "#8a5a2a")),
                       rng.random() * 0.4), 3.6) for k in range(int(width / 5) + 1))
    return clipped(width, height, surface)


# --- parts of houses -----------------------------------------------------------------------------


def wall(side, corner, length, height, colour, rng, material=plaster, timber=None, picture=""):
    """An upright wall with its surface, the shade under the roof's edge, and the picture that hangs on it."""
    corners = [
        side.place(corner, along, up=up) for along, up in ((0, 0), (length, 0), (length, height), (0, height))
    ]
    drawn = side.hang(corner, material(length, height, colour, rng, timber))
    if side == RIGHT:
        drawn += area(corners, VIOLET_SHADE, 0, opacity=0.17)
    shade = rect(0, height - 9, length, 9, "#6b3a3a", opacity=0.28)
    return drawn + area(corners, "none") + side.hang(corner, shade + picture)


def awning(side, corner, length, colour, reach=14, drop=14, stripe=9, second=FRAME):
    """Striped cloth that slopes down from a wall. `corner` is the left end of its upper edge."""
    if is_asleep:
        reach, drop = 6, 5
    count = max(3, round(length / stripe))
    wide = length / count
    drawn = ""
    for k in range(count):
        fill = (colour, second)[k % 2]
        fill = fill if side == LEFT else dark(fill, 0.08)
        start, end = k * wide, (k + 1) * wide
        slope = [
            side.place(corner, start),
            side.place(corner, end),
            side.place(corner, end, reach, -drop),
            side.place(corner, start, reach, -drop)
        ]
        drawn += area(slope, fill, 1)
        hem = side.place(corner, start, reach, -drop)
        drawn += side.hang(hem,
                           path(f"M0 0a{wide / 2:.1f} {wide / 2:.1f} 0 0 0 {wide:.1f} 0z", dark(fill, 0.08), 1))
    return drawn


def curtain(side, corner, length, height, colour, stripe=18):
    """Striped cloth that closes an open side of a stall."""
    count = round(length / stripe)
    wide = length / count
    stripes = "".join(
        path(f"M{k * wide:.1f} {height}V1a{wide / 2:.1f} 3 0 0 0 {wide:.1f} 0V{height}z",
             dark((colour, FRAME)[k % 2], 0 if side == LEFT else 0.1), 1) for k in range(count))
    return side.hang(corner, stripes + rect(0, height - 6, length, 6, "#6b3a3a", opacity=0.2))


def chimney(x, y, foot, height=36, colour="#c98a6b", size=18):
    return (block(x, y, foot, size, size, height, colour, left=brick_lines(size, height), right=brick_lines(
        size, height)) + block(x - 3, y - 3, foot + height, size + 6, size + 6, 6, "#e7d5b8"))


def brick_lines(width, height):
    return "".join(rect(0, y, width, 0.9, "#8a5240", opacity=0.6) for y in range(6, int(height), 7))


def gable_roof(x, y, width, depth, eaves, rise, colour, front=LEFT, rng=None, overhang=11, surface=tiles,
               ridge=True):
    """A saddle roof. One of its slopes is visible above the front. Returns the drawing. The ridge is at
    the height eaves + rise."""
    rng = rng or random.Random(colour)
    side = RIGHT if front == LEFT else LEFT
    corner = (x, y + depth, eaves) if front == LEFT else (x, y, eaves)
    length, reach = (depth, width) if front == LEFT else (width, depth)
    steep = rise / (reach / 2)
    thick = 5

    def at(along, back, up=0):
        return front.place(corner, along, -back, up + min(back, reach - back) * steep)

    gable_end = length + overhang if front == LEFT else -overhang
    trim = [at(gable_end, -overhang), at(gable_end, reach / 2), at(gable_end, reach + overhang * 0.6)]
    raised = [(px, py, pz + thick * 1.5) for px, py, pz in trim]
    drawn = area(trim + raised[::-1], "#c98d55" if side == LEFT else "#b57c4a")
    capped = [(px, py, pz + thick * 1.9) for px, py, pz in trim]
    drawn += area([*raised, *capped[::-1]], dark(colour, 0.25), 1.2)

    start, end = -overhang, length + overhang
    slope = math.hypot(reach / 2 + overhang, rise + overhang * steep)
    up = (-front.out[0] * (reach / 2 + overhang) / slope, -front.out[1] * (reach / 2 + overhang)
          / slope, (rise + overhang * steep) / slope)
    foot = at(start, -overhang, thick)
    drawn += plane(foot, (*front.right, 0), up, surface(end - start, slope, colour, rng))
    corners = [
        at(start, -overhang, thick),
        at(end, -overhang, thick),
        at(end, reach / 2, thick),
        at(start, reach / 2, thick)
    ]
    if front == RIGHT:
        drawn += area(corners, VIOLET_SHADE, 0, opacity=0.12)
    drawn += area(corners, "none")
    drawn += area([at(start, -overhang), at(end, -overhang), corners[1], corners[0]], dark(colour, 0.35))
    if ridge:
        count = round((end - start) / 14)
        for k in range(count):
            px, py = point(*at(start + (k + 0.5) * (end - start) / count, reach / 2, thick))
            drawn += ellipse(px, py, 7, 5.4, light(colour, 0.12), 1.1)
    return drawn


def gable_house(x, y, width, depth, height, colour, roof, *, front=LEFT, pitch=0.98, left="", right="",
                material=plaster, timber=None, smoke=0.25, attic=True, seed=1, board="", surface=tiles,
                overhang=11):
    """A house under a saddle roof. `left` and `right` are the pictures on its two walls, and `board` hangs
    in front of the roof's edge. `smoke` tells how far along the ridge the chimney stands; None means no
    chimney."""
    rng = random.Random(seed)
    side = RIGHT if front == LEFT else LEFT
    corners = {LEFT: (x, y + depth, 0), RIGHT: (x, y, 0)}
    lengths = {LEFT: depth, RIGHT: width}
    pictures = {LEFT: left, RIGHT: right}
    reach = lengths[side]
    rise = reach / 2 * pitch

    drawn = shadow(x, y, width, depth)
    drawn += wall(front, corners[front], lengths[front], height, colour, rng, material, timber, pictures[front])
    drawn += gable(side, corners[side], reach, height, rise, colour, rng, material)
    drawn += wall(side, corners[side], reach, height, colour, rng, material, timber, pictures[side])
    if attic:
        drawn += side.hang(corners[side], round_window(reach / 2, height + rise * 0.4))
    drawn += gable_roof(x, y, width, depth, height, rise, roof, front, rng, overhang, surface)
    drawn += front.hang(front.place(corners[front], out=overhang + 1, up=height - 6), board)
    if smoke is not None:
        place = front.place(corners[front], lengths[front] * (smoke if front == LEFT else 1 - smoke), -reach
                            * 0.56, height + rise - 16)
        drawn += chimney(place[0] - 9, place[1] - 9, place[2])
    return drawn


def gable(side, corner, length, height, rise, colour, rng, material=plaster):
    """The triangle of wall under a saddle roof."""
    corners = [
        side.place(corner, along, up=up)
        for along, up in ((0, height), (length, height), (length / 2, height + rise))
    ]
    drawn = area(corners, colour)
    if material is not plaster:
        lines = "".join(
            rect(k / 2 * length / rise, height + k, length - k * length / rise, 1.1, dark(colour, 0.28))
            for k in range(0, int(rise), 9))
        drawn += side.hang(corner, lines)
    return drawn + (area(corners, VIOLET_SHADE, 0, opacity=0.17) if side == RIGHT else "")


def tower(x, y, size, height, colour, roof, left="", right="", flag="#ff6f91", timber="#c98d55", rise=None,
          seed=3):
    """A square tower under a pointed roof with a flag."""
    rng = random.Random(seed)
    drawn = wall(LEFT, (x, y + size, 0), size, height, colour, rng, plaster, timber, left)
    drawn += wall(RIGHT, (x, y, 0), size, height, colour, rng, plaster, timber, right)
    return drawn + pointed_roof(x, y, size, height, rise or size * 1.15, roof, flag)


def pointed_roof(x, y, size, foot, rise, colour, flag=None, overhang=11):
    x, y, size, foot = x - overhang, y - overhang, size + 2 * overhang, foot - 3
    ends = (x, y + size, foot), (x, y, foot), (x + size, y, foot)
    peak = (x + size / 2, y + size / 2, foot + rise)
    drawn = area([*ends[:2], peak], colour) + area([*ends[1:], peak], dark(colour, 0.24))
    for k in range(1, 8):
        row = [point(*(a + (b - a) * k / 8 for a, b in zip(end, peak))) for end in ends]
        d = f"M{row[0][0]:.1f} {row[0][1]:.1f}"
        for (ax, ay), (bx, by) in zip(row, row[1:]):
            d += f"Q{(ax + bx) / 2:.1f} {(ay + by) / 2 + 3:.1f} {bx:.1f} {by:.1f}"
        drawn += stroke(d, dark(colour, 0.5), 1.3, opacity=0.7)
    return drawn + (when_open(banner(*point(*peak), flag)) if flag else "")


def banner(x, y, colour, height=34):
    """A flag on its pole. The place is in pixels of the picture."""
    return (stroke(f"M{x:.1f} {y + 2:.1f}v{-height}", "#5a3620", 4) + path(
        f"M{x + 1:.1f} {y - height + 2:.1f}q12 -6 22 1q8 4 14 0v15q-8 5 -16 0q-9 -5 -20 1z", colour, LINE)
            + circle(x, y - height, 3.6, "#ffd84d", LINE))
