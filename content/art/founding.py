"""The guild house in its garden, for the page on which players found a guild."""
from awards import GUILD_COLOURS, GUILD_SIGNS, crest
from buildings import guild_hall
from emoji import emoji
from flowers import daisy, flower, rose, spike, tulip
from iso import DEFINITIONS
from kit import INK, box
from sheet import Picture
from svg import cut_out, dark, ellipse, moved, stroke
from title import cloud, ridge

WIDTH, HEIGHT = 560, 486
SKY, HILLS, MEADOW = "#cfeafc", "#b4dfa0", "#a0d25a"
SIGNS = [("bee", "sun"), ("kite", "sea"), ("tulip", "night"), ("fox", "leaf"), ("acorn", "sun")]
CLUMPS = [(56, 410, tulip("#ff8fa9")), (504, 404, rose("#ee5f74")), (176, 452, daisy("#fffdf5")), (404, 448, spike("#a583e0"))]


def line(x):
    """How high the line with the signs is at this place: it hangs down in the middle."""
    return 62 - 26 * ((x - WIDTH / 2) / (WIDTH / 2))**2


def signs():
    drawn = stroke(f"M-4 {line(-4):.1f}Q{WIDTH / 2} {2 * line(WIDTH / 2) - line(-4):.1f} {WIDTH + 4} {line(-4):.1f}", INK, 3)
    for k, (sign, colour) in enumerate(SIGNS):
        x = WIDTH / 2 + 108 * (k - 2)
        drawn += moved(x, line(x) + 32, crest(GUILD_COLOURS[colour]) + emoji(GUILD_SIGNS[sign], 0, -4, 64), 0.64)
    return drawn


def clump(x, y, head):
    """Five flowers of one kind on a round piece of darker grass."""
    drawn = ellipse(x, y, 52, 22, "#8fc74b")
    for across, down, height in ((-6, -12, 22), (-30, -4, 17), (28, -4, 17), (14, 6, 17), (-12, 9, 17)):
        drawn += moved(x + across, y + down, flower(0, 0, head, height, 1.05), 1.75)
    return drawn


def garden():
    drawn = box(0, 0, WIDTH, HEIGHT, 0, SKY) + cloud(84, 196, 0.62) + cloud(492, 232, 0.5)
    drawn += ridge([(-20, 330), (90, 292), (290, 322), (470, 296), (580, 318)], HILLS)
    drawn += ridge([(-20, 384), (140, 376), (400, 382), (580, 374)], MEADOW)
    drawn += "".join(stroke(f"M{x} {y}q1 -5 -2 -8m5 8q0 -6 4 -8", dark(MEADOW, 0.2), 2)
                     for x, y in ((30, 462), (118, 398), (300, 470), (344, 420), (470, 470), (530, 448)))
    drawn += DEFINITIONS + moved(256, 424, guild_hall(), 0.95)
    return drawn + "".join(clump(*place) for place in CLUMPS) + signs()


def picture():
    return Picture("garden", cut_out("frame", box(0, 0, WIDTH, HEIGHT, 12, "#fff"), garden()), (WIDTH, HEIGHT),
                   (WIDTH / 2, HEIGHT / 2), trim=False)
