"""The parts of all windows: wooden frames with cream paper inside, like the boards and stalls of the town.
Light comes from above. Raised parts have a light upper edge and a dark lower one, and sunken parts have
a dark upper edge.

Boxes are given by their upper left corner and size, round things by their middle, in units of the 1280
x 720 screen.
"""
from collections import namedtuple

from sheet import Picture
from svg import OUTLINE, circle, ellipse, faded, moved, path, rect, stroke

INK = OUTLINE
CREAM, PAPER = "#fff1d0", "#fffaf0"
SAND, SAND_EDGE = "#f3dba9", "#dcb97c"
WOOD, WOOD_LIGHT, WOOD_DARK = "#d9985a", "#f2c084", "#a5632f"
TROUGH = "#4a2a14"
NIGHT = "#2b1a10"

Paint = namedtuple("Paint", "shine body lip")  # the three tones of a raised, coloured piece
GREEN = Paint("#b5e866", "#7fca3f", "#549a2a")
RED = Paint("#ff9a86", "#ee5f4f", "#b93a35")
BLUE = Paint("#a4ddff", "#58b4ec", "#2f80bd")
GOLD = Paint("#ffe68a", "#fbc23c", "#d08a1c")
VIOLET = Paint("#d9b8ff", "#a77be8", "#7649b8")
GRAY = Paint("#f0e8dc", "#d2c6b6", "#a39686")


def fixed(name, radius, drawn, also=()):
    """A picture with its middle at (0, 0) of the drawing."""
    side = 2 * radius
    return Picture(name, moved(radius, radius, drawn), (side, side), (radius, radius), trim=False, also=also)


def box(x, y, width, height, radius, fill, outline=0, **more):
    return rect(x, y, width, height, fill, outline, max(radius, 0), **more)


def shadow(x, y, width, height):
    """The shadow behind a window. It is 24 larger on every side."""
    blur = '<filter id="soft" x="-40%" y="-40%" width="180%" height="180%"><feGaussianBlur stdDeviation="7"/></filter>'
    return blur + box(x + 2, y + 8, width - 4, height, 28, NIGHT, opacity=0.4, filter="url(#soft)")


def window(x, y, width, height):
    return (box(x, y, width, height, 28, INK) + box(x + 3, y + 3, width - 6, height - 6, 25, WOOD_DARK)
            + box(x + 3, y + 3, width - 6, height - 11, 25, WOOD_LIGHT)
            + box(x + 3, y + 6, width - 6, height - 14, 23, WOOD)
            + box(x + 8, y + 9, width - 16, height - 21, 20, "none", 1.5, line=WOOD_DARK, opacity=0.35)
            + box(x + 13, y + 13, width - 26, height - 28, 17, WOOD_DARK)
            + box(x + 16, y + 16, width - 32, height - 34, 14, SAND)
            + box(x + 16, y + 20, width - 32, height - 38, 14, CREAM))


def card(x, y, width, height, paper=PAPER, edge=SAND_EDGE):
    """The background of one thing in a list, such as an order, a member or a building."""
    return box(x, y + 3, width, height - 3, 16, edge) + box(x, y, width, height - 3, 16, paper)


def chosen(x, y, width, height, paint=GOLD):
    """The background of a chosen thing, in place of its card. It is 4 larger on every side."""
    return (box(x - 4, y - 4, width + 8, height + 8, 20, paint.lip)
            + box(x - 4, y - 4, width + 8, height + 5, 20, paint.body)
            + box(x + 1, y + 1, width - 2, height - 5, 15, "#fff3bf"))


def well(x, y, width, height, ground=SAND, edge=SAND_EDGE):
    """A sunken background for a list, a grid, or one wanted item."""
    return box(x, y, width, height, 16, edge) + box(x, y + 3, width, height - 3, 16, ground)


def patch(x, y, width, height, fill):
    """The coloured background of a picture on a card."""
    return box(x, y, width, height, 8, fill)


def bookmark(x, y, width, height):
    """Marks the chosen one of several things at a window's left side, and points to its content."""
    def arrow(inset, fill):
        left, top, right, low = x + inset, y + inset, x + width - 18 - inset * 0.7, y + height - inset
        return path(f"M{left} {top + 12}q0 -12 12 -12H{right}l{18 - inset * 0.3:.1f} {height / 2 - inset}L{right} {low}"
                    f"H{left + 12}q-12 0 -12 -12z", fill)
    return arrow(0, INK) + arrow(3, WOOD_DARK)


def veil(x, y, width, height, fill, opacity):
    """A thin layer of colour over a coloured background."""
    return box(x, y, width, height, 12, fill, opacity=opacity)


def book_tab(x, y, width, height, fill):
    """A tab that sticks out between the pages of a book."""
    return box(x, y, width, height, 16, INK) + box(x + 3, y + 3, width - 6, height - 6, 13, fill)


def slot(x, y, width, height):
    """A field for typing."""
    return (box(x, y, width, height, 14, INK) + box(x + 3, y + 3, width - 6, height - 6, 11, SAND)
            + box(x + 3, y + 7, width - 6, height - 10, 11, PAPER))


def button(x, y, width, height, paint):
    """The middle of a button's face is 5 above the middle of its picture, so texts and signs on it must be
    too."""
    return (box(x, y + 4, width, height - 4, 20, NIGHT, opacity=0.28)
            + box(x, y, width, height - 4, 20, INK) + box(x + 3, y + 3, width - 6, height - 10, 17, paint.lip)
            + box(x + 3, y + 3, width - 6, height - 16, 17, paint.shine)
            + box(x + 3, y + 6, width - 6, height - 19, 17, paint.body)
            + box(x + 11, y + 8, width - 22, 10, 5, "#fff", opacity=0.3))


def sign(x, y, width, height):
    """The board with a window's title."""
    return (box(x, y + 4, width, height - 4, 18, NIGHT, opacity=0.3) + box(x, y, width, height - 4, 18, INK)
            + box(x + 3, y + 3, width - 6, height - 10, 15, GREEN.lip)
            + box(x + 3, y + 3, width - 6, height - 15, 15, GREEN.shine)
            + box(x + 3, y + 6, width - 6, height - 18, 15, GREEN.body)
            + box(x + 9, y + 11, width - 18, height - 28, 10, "none", 2, line="#ffffff", opacity=0.35))


def arch(x, edge, width, inset, high, foot, fill):
    """The outline of a tab, round above and open below. `edge` is the upper edge of the window."""
    left, right, radius = x + inset, x + width - inset, 20 - inset * 0.7
    return path(
        f"M{left} {edge + foot}V{edge - high + inset + radius}a{radius} {radius} 0 0 1 {radius} {-radius}"
        f"H{right - radius}a{radius} {radius} 0 0 1 {radius} {radius}V{edge + foot}z", fill)


def tab_on(x, y, width, height):
    """The open tab. It covers the window's edge below it, so that tab and window are one area."""
    edge = y + 56
    return (arch(x, edge, width, 0, 56, 3, INK) + arch(x, edge, width, 3, 56, 12, WOOD_LIGHT)
            + arch(x, edge, width, 5, 56, 12, WOOD) + arch(x, edge, width, 10, 56, 16, WOOD_DARK)
            + arch(x, edge, width, 13, 56, 21, CREAM))


def tab_off(x, y, width, height, foot=3):
    edge = y + 48
    return (arch(x, edge, width, 0, 48, foot, INK) + arch(x, edge, width, 3, 48, foot, WOOD_LIGHT)
            + arch(x, edge, width, 5, 48, foot, "#c98a4c"))


def tab_beside(x, y, width, height):
    """Looks like `tab_off`, but has the size and place of `tab_on`, for tabs that only change their
    picture."""
    return tab_off(x, y + 8, width, height, 0)


def trough(x, y, width, height):
    return box(x, y, width, height, 16, INK) + box(x + 3, y + 3, width - 6, height - 6, 13, TROUGH)


def filling(x, y, width, height, paint):
    """The filled part of a progress bar. It lies in the trough, 4 from its edge."""
    return (box(x, y, width, height, 12, paint.lip) + box(x, y, width, height - 3, 10.5, paint.body)
            + box(x + 8, y + 3, width - 16, 5, 2.5, "#fff", opacity=0.45))


def pill(x, y, width, height, fill=TROUGH, **more):
    return box(x, y, width, height, height / 2, fill, **more)


def plate(x, y, width, height):
    """A background on the map for a few round buttons."""
    return (box(x, y + 4, width, height - 4, 40, NIGHT, opacity=0.3) + box(x, y, width, height - 4, 40, INK)
            + box(x + 3, y + 3, width - 6, height - 10, 37, SAND)
            + box(x + 3, y + 3, width - 6, height - 15, 35, CREAM))


def counter(x, y, width, height):
    """The background of an amount of money on the main screen."""
    return (box(x, y + 4, width, height - 4, 20, NIGHT, opacity=0.28) + box(x, y, width, height - 4, 20, INK)
            + box(x + 3, y + 3, width - 6, height - 10, 17, SAND)
            + box(x + 3, y + 6, width - 6, height - 13, 15.5, PAPER))


def bubble(x, y, width, height):
    """The background of spoken texts and of tips."""
    return (box(x, y + 4, width, height - 4, 20, NIGHT, opacity=0.28) + box(x, y, width, height - 4, 20, INK)
            + box(x + 3, y + 3, width - 6, height - 10, 17, SAND)
            + box(x + 3, y + 3, width - 6, height - 14, 17, PAPER))


def pointer():
    """The little arrow of a bubble. It covers the bubble's edge and points down."""
    return (path("M2 10H26L14 22z", INK) + path("M6 2H22V10L14 17.8L6 10z", PAPER))


def marker():
    """A mark above a thing of the town, with a tip that points down to it."""
    around = "M48 114L35 92a45 45 0 1 1 26 0z"
    return (faded(0.28, moved(0, 3, path(around, NIGHT))) + path(around, INK)
            + path("M48 107.500L37.500 89.500a42 42 0 1 1 21 0z", SAND) + path("M48 103L39 88a41 41 0 1 1 18 0z", PAPER))


def planks(x, y, width, height):
    """The wall of a notice board."""
    return (box(x, y, width, height, 14, INK) + box(x + 3, y + 3, width - 6, height - 6, 11, "#8a5229")
            + box(x + 3, y + 9, width - 6, height - 12, 11, "#b87b40"))


def plank():
    """One board of such a wall. The game repeats it."""
    grain = path("M18 17q16 -5 34 0t40 -2M66 31q14 4 30 0", "none", 2, line="#a96d35")
    return Picture("plank", box(0, 41, 128, 3, 0, "#9c632f") + box(0, 0, 128, 2, 0, "#c78b50") + grain, (128, 44),
                   (64, 22), trim=False, repeated=True)


def note(x, y, width, height, paper=PAPER, rim=""):
    """A letter on the notice board, folded at the bottom. With `rim` it has the edge of the chosen letter."""
    right, low, fold = x + width, y + height - 6, 22
    sheet = f"M{x + 8} {y}H{right - 8}q8 0 8 8V{low - fold}L{right - fold} {low}H{x + 8}q-8 0 -8 -8V{y + 8}q0 -8 8 -8z"
    corner = f"M{right} {low - fold}L{right - fold} {low}v{6 - fold}q0 -6 6 -6z"
    edge = stroke(sheet, rim, 8) if rim else ""
    return faded(0.3, moved(0, 6, path(sheet, NIGHT))) + edge + path(sheet, paper) + path(corner, rim or SAND_EDGE)


def slip(x, y, width, height, paper=PAPER):
    """What a member of a guild asks for, on a plain sheet of paper."""
    return faded(0.3, box(x + 2, y + 6, width - 4, height - 6, 12, NIGHT)) + box(x, y, width, height - 6, 12, paper)


def shelf(x, y, width, height, back="#f0cf9a", board=WOOD):
    """A place for goods: a wooden back, and the board on which they stand."""
    return (box(x, y, width, height, 14, INK) + box(x + 3, y + 3, width - 6, height - 6, 11, back)
            + box(x + 3, y + 3, width - 6, 10, 8, NIGHT, opacity=0.18)
            + box(x, y + height - 26, width, 26, 10, INK)
            + box(x + 3, y + height - 23, width - 6, 20, 8, WOOD_DARK)
            + box(x + 3, y + height - 23, width - 6, 13, 7, board))


def frame(x, y, width, height, rim, ground):
    """The frame round an item of a collection."""
    return (box(x, y, width, height, 18, INK) + box(x + 3, y + 3, width - 6, height - 6, 15, rim)
            + box(x + 9, y + 9, width - 18, height - 18, 10, ground))


def corners(x, y, width, height, radius=16):
    """Lies on a picture in a window, and makes its corners round."""
    arc = f"a{radius} {radius} 0 0 0 "
    return path(
        f"M{x} {y}h{width}v{height}h-{width}zM{x + radius} {y}{arc}-{radius} {radius}v{height - 2 * radius}"
        f"{arc}{radius} {radius}h{width - 2 * radius}{arc}{radius} -{radius}v-{height - 2 * radius}"
        f"{arc}-{radius} -{radius}z", CREAM, fill_rule="evenodd")


def bar_of_scrolling(x, y, width, height):
    return box(x, y, width, height, 6, SAND_EDGE)


def thumb_of_scrolling(x, y, width, height):
    return box(x, y, width, height, 4, WOOD_DARK)


def stretchable(name, draw, size, border, over=0, also=(), **looks):
    """`border` is the part at each side that is never stretched: left, top, right, bottom."""
    width, height = size
    left, top, right, bottom = border
    canvas = (width + 2 * over, height + 2 * over)
    return Picture(name, draw(over, over, width, height, **looks), canvas, (canvas[0] / 2, canvas[1] / 2),
                   (left, bottom, right, top), trim=False, also=also)


def pictures():
    pills = {"gold": (GOLD.body, ("pokedex_bg_2", )), "green": (GREEN.body, ("story_bg_complete2", )),
             "blue": (BLUE.body, ()), "violet": (VIOLET.body, ()),
             "gray": (GRAY.lip, ("pokedex_bg_3", )), "sand": ("#ffedb0", ("rec", ))}
    medals = {"first": ("#ffe9a0", GOLD.body), "second": ("#eef1f4", "#b9c3cd"), "third": ("#ffdcbc", "#d99a63")}
    return [
        stretchable("shadow", shadow, (100, 100), (48, 48, 48, 48), over=24),
        stretchable("window", window, (72, 72), (32, 32, 32, 32)),
        stretchable("card", card, (40, 40), (18, 18, 18, 20), also=("rank_news_panel_playerInfo", "trade_column_shelf")),
        stretchable("card_locked", card, (40, 40), (18, 18, 18, 20), paper="#e6dac4", edge="#cbbba1",
                    also=("trade_column_shelf2", )),
        stretchable("card_pink", card, (40, 40), (18, 18, 18, 20), paper="#ffdde4", edge="#f0a3b4"),
        stretchable("chosen", chosen, (48, 48), (22, 22, 22, 24), over=4),
        *(stretchable(f"rank_list_bg_{place}", card, (40, 40), (18, 18, 18, 20), paper=paper, edge=edge)
          for place, (paper, edge) in medals.items()),
        stretchable("well", well, (40, 40), (18, 20, 18, 18)),
        # The game gives these their colours.
        stretchable("card_white", card, (40, 40), (18, 18, 18, 20), paper="#ffffff", edge="#c6c0ba"),
        stretchable("plate_white", veil, (32, 32), (14, 14, 14, 14), fill="#ffffff", opacity=1),
        stretchable("collect_Frame_4", veil, (32, 32), (14, 14, 14, 14), fill="#ffffff", opacity=0.3),
        stretchable("collect_Frame_5", veil, (32, 32), (14, 14, 14, 14), fill=NIGHT, opacity=0.08),
        stretchable("bookmark", bookmark, (60, 56), (18, 0, 24, 0)),
        *(stretchable(f"patch_{name}", patch, (24, 24), (10, 10, 10, 10), fill=fill)
          for name, fill in (("gold", "#ffeaac"), ("green", "#dff0bc"), ("pink", "#ffdde4"), ("blue", "#d8edfb"),
                             ("violet", "#e6dbff"), ("sky", "#cfe9fb"), ("meadow", "#a2d45f"))),
        stretchable("slot", slot, (40, 40), (16, 18, 16, 16)),
        stretchable("button_green", button, (56, 56), (24, 22, 24, 24), paint=GREEN, also=("common_button_speedUp", )),
        stretchable("button_red", button, (56, 56), (24, 22, 24, 24), paint=RED,
                    also=("common_button_speedUp2", "cofc_btn_leave")),
        stretchable("button_blue", button, (56, 56), (24, 22, 24, 24), paint=BLUE),
        stretchable("button_gem", button, (56, 56), (24, 22, 24, 24), paint=VIOLET),
        stretchable("button_gold", button, (56, 56), (24, 22, 24, 24), paint=GOLD),
        stretchable("button_gray", button, (56, 56), (24, 22, 24, 24), paint=GRAY),
        stretchable("sign", sign, (52, 56), (24, 0, 24, 0)),
        stretchable("tab_on", tab_on, (56, 77), (24, 0, 24, 0), also=("fs_tab_checked", )),
        stretchable("tab_off", tab_off, (48, 51), (22, 0, 22, 0)),
        stretchable("fs_tab_unchecked", tab_beside, (56, 77), (24, 0, 24, 0)),
        stretchable("book_tab", book_tab, (48, 48), (20, 20, 20, 20), fill="#e9b872"),
        stretchable("book_tab_on", book_tab, (48, 48), (20, 20, 20, 20), fill="#fff3bf"),
        stretchable("trough", trough, (36, 32), (16, 0, 16, 0)),
        stretchable("fill", filling, (28, 24), (12, 0, 12, 0), paint=GREEN, also=("common_exp", )),
        stretchable("fill_red", filling, (28, 24), (12, 0, 12, 0), paint=RED, also=("common_exp_1", )),
        stretchable("fill_gold", filling, (28, 24), (12, 0, 12, 0), paint=GOLD),
        stretchable("fill_blue", filling, (28, 24), (12, 0, 12, 0), paint=BLUE),
        stretchable("tag", pill, (36, 32), (16, 0, 16, 0), also=("story_bg_underway2", )),
        *(stretchable(f"tag_{name}", pill, (36, 32), (16, 0, 16, 0), fill=fill, also=also)
          for name, (fill, also) in pills.items()),
        stretchable("plate", plate, (84, 84), (40, 0, 40, 0)),
        stretchable("counter", counter, (44, 44), (20, 0, 20, 0), also=("purse", )),
        stretchable("bubble", bubble, (48, 48), (22, 22, 22, 24)),
        Picture("marker", marker(), (96, 120), (48, 60), trim=False),
        Picture("pointer", pointer(), (28, 24), (14, 12), trim=False),
        Picture("shade", ellipse(64, 14, 64, 14, "#000000"), (128, 28), (64, 14), trim=False),
        stretchable("planks", planks, (40, 40), (16, 18, 16, 16), also=("board", )),
        stretchable("note", note, (60, 60), (12, 12, 26, 34)),
        stretchable("note_chosen", note, (60, 60), (16, 16, 30, 38), over=4, paper="#fff3bf", rim=GOLD.body),
        stretchable("note_waiting", note, (60, 60), (12, 12, 26, 34), paper="#e9dfcf"),
        stretchable("note_waiting_chosen", note, (60, 60), (16, 16, 30, 38), over=4, paper="#f6ecd2", rim=GOLD.body),
        *(stretchable(name, slip, (36, 42), (14, 14, 14, 20), paper=paper)
          for name, paper in (("slip", PAPER), ("slip_own", "#fff3bf"), ("slip_free", "#e9dfcf"))),
        stretchable("shelf", shelf, (44, 64), (18, 18, 18, 30)),
        stretchable("shelf_locked", shelf, (44, 64), (18, 18, 18, 30), back="#cdbfae", board="#b3a08c"),
        stretchable("frame", frame, (52, 52), (22, 22, 22, 22), rim=WOOD, ground=PAPER),
        stretchable("frame_locked", frame, (52, 52), (22, 22, 22, 22), rim=GRAY.lip, ground=GRAY.shine),
        stretchable("frame_piece", frame, (52, 52), (22, 22, 22, 22), rim=VIOLET.body, ground="#f3e8ff",
                    also=("collect_Frame_6", )),
        stretchable("frame_item", frame, (52, 52), (22, 22, 22, 22), rim=GREEN.body, ground="#f0fadf",
                    also=("collect_Frame_7", )),
        stretchable("corners", corners, (40, 40), (17, 17, 17, 17)),
        stretchable("scroll_bar", bar_of_scrolling, (16, 16), (6, 6, 6, 6)),
        stretchable("scroll_thumb", thumb_of_scrolling, (12, 12), (4, 4, 4, 4)),
        stretchable("night", box, (16, 16), (4, 4, 4, 4), radius=0, fill=NIGHT),
        stretchable("white", box, (16, 16), (4, 4, 4, 4), radius=0, fill="#ffffff", also=("mask", )),
        plank(),
        Picture("line", "".join(circle(x, 2, 1.6, SAND_EDGE) for x in (4, 12, 20)), (24, 4), (12, 2), trim=False),
    ]
