"""The round portraits that players choose from, and those of their neighbours."""
from dataclasses import dataclass

from figures import *
from kit import INK, NIGHT
from people import cast
from sheet import Picture
from skeletons import posed
from svg import *

RADIUS = 36

# Each haircut has three parts: the hair behind the face, the hair over the forehead, and the lines in it.
CUTS = {
    "short":
        ("",
         "M102 206C82 104 128 56 204 56C286 56 324 104 306 206C302 182 296 168 286 150Q250 162 216 140Q186 172 128 172"
         "Q110 186 102 206z",
         "M214 64Q150 74 122 150M222 64Q182 92 172 158M232 66Q226 104 246 150M242 68Q290 96 290 158"),
    "long":
        ("M98 190C86 80 140 48 204 48C272 48 322 84 310 190L326 380H82z",
         "M98 226C80 104 128 56 204 56C282 56 326 100 310 226C304 190 290 156 258 138Q226 120 210 92Q184 132 142 150"
         "Q110 172 98 226z", "M208 62Q150 78 118 176M210 62Q180 92 156 136M214 62Q270 84 296 176M214 62Q240 96 268 138"
        ),
    "bun": (
        "M166 62C158 26 184 6 210 6C242 6 262 30 254 64C248 92 176 94 166 62z",
        "M104 196C92 112 130 64 204 64C282 64 314 114 302 196C298 178 290 162 268 148C230 150 190 142 166 112"
        "C160 142 128 160 120 170C112 178 108 186 104 196z",
        "M166 112Q172 90 204 70M150 136Q140 100 186 72M196 134Q196 100 212 70M232 146Q236 104 222 70"
        "M268 148Q270 106 234 72"
    ),
    "tails":
        ("M92 150C40 120 26 190 44 262Q52 300 74 306Q96 250 110 190zM316 150C370 120 384 190 366 262Q358 300 336 306"
         "Q314 250 300 190z",
         "M104 212C86 112 130 60 204 60C282 60 320 112 304 212C300 186 296 172 286 152Q262 176 238 172Q246 160 242 148"
         "Q214 176 178 176Q188 164 186 150Q160 176 124 176Q112 190 104 212z",
         "M204 64V118M186 66Q146 96 132 160M194 66Q176 96 186 146M214 66Q238 96 242 144M224 66Q272 90 284 148"),
}


@dataclass
class Look:
    cut: str
    hair: str
    shirt: str
    ground: str
    skin: str = SKIN
    hat: str = None
    eyes: str = "#7a5a2c"


LOOKS = [
    Look("long", "#c0504d", "#8f7ddc", "#ffe2c9", eyes="#5c9a4a"),
    Look("short", "#4a2f1c", "#f2a65a", "#cfeaa8", hat="#f2c879"),
    Look("bun", "#7a4522", "#ff8fa3", "#bfe3ff", "#eebd90"),
    Look("short", "#e0a030", "#5aa9e6", "#ffd0dc", eyes="#4a7fb0"),
    Look("tails", "#9a6038", "#7cc74d", "#ffe9a8", eyes="#5c8a4a"),
    Look("short", "#3a2f2c", "#58b4ec", "#ffe2c9", "#b98058"),
    Look("long", "#3a2f2c", "#ffd24d", "#d9c9f5", "#cf9a6c"),
    Look("bun", "#d8d2cc", "#8f7ddc", "#cfeaa8", eyes="#4a7fb0"),
    Look("short", "#7a4522", "#7cc74d", "#bfe3ff", hat="#ee5f4f", eyes="#5c9a4a"),
    Look("tails", "#e8b04a", "#ff8fa3", "#cfe3ea", eyes="#4a7fb0"),
    Look("long", "#8a5228", "#7cc74d", "#ffd0dc", "#eebd90", hat="#fffaf0"),
    Look("short", "#d8d2cc", "#a5632f", "#ffe9a8"),
]


def person(look, number):
    behind, fringe, lines = CUTS[look.cut]
    shade, line = dark(look.skin, 0.16), combed_line(look.hair)
    skin = lambda d: path(d) + cut_out(f"skin{len(d)}", path(d),
                                       path(d, shade) + moved(-8, -4, path(d, look.skin))) + path(d, outline=7)
    drawn = lit(behind, look.hair, outline=7) if behind else ""
    drawn += lit("M60 440Q70 318 166 306H246Q342 318 352 440z", look.shirt,
                 outline=7) + skin("M172 250h68v66q-34 20 -68 0z")
    if look.cut != "long":
        drawn += skin("M120 186C88 176 88 240 122 234z") + skin("M288 186C320 176 320 240 286 234z")
    drawn += skin(FACE) + cheeks(0.6) + eye(170, 202, -1, look.eyes, look.cut != "short") + eye(
        243, 202, 1, look.eyes, look.cut != "short")
    drawn += nose(208) + (laugh(209, 236, 22) if number % 2 else smile(208, 238, 24))
    drawn += lit(fringe, look.hair, stroke(lines, line, 4), outline=7)
    return drawn + (straw_hat(look.hat) if look.hat else "")


def straw_hat(colour):
    brim = "M40 128Q60 84 204 84Q350 84 370 128Q350 160 204 156Q60 160 40 128z"
    crown = "M116 118C110 40 140 14 204 14C270 14 300 42 292 118Q204 146 116 118z"
    band = path("M100 88Q204 122 310 88V122Q204 152 100 122z", dark(colour, 0.35))
    return lit(brim, colour, outline=7) + lit(crown, colour, band, outline=7)


def nobody():
    """Only an outline, for somebody unknown."""
    return path("M60 440Q70 318 166 306V280C100 250 92 60 204 60C316 60 308 250 246 280V306Q342 318 352 440z",
                "#cdbda8", 7)


def tick():
    """Tick, the clockwork gardener, as he stands in his garden."""
    person = next(person for person in cast() if person.name == "tick")
    return posed(person.skeleton(), person.parts.values(), "idle", 0)


def badge(figure, ground):
    size = 0.146
    drawn = circle(0, 0, 26, ground) + moved(-205 * size, -174 * size, figure, size)
    rim = circle(0, 0, 26.2, "none", 3.4, line=INK) + circle(0, 0, 23.6, "none", 1.6, line="#ffffff")
    return circle(0, 3, 28, NIGHT, opacity=0.25) + cut_out("face", circle(0, 0, 25.5, "#fff"), drawn) + rim


def pictures(radius=RADIUS):
    side = round(2.22 * radius)  # there is a shadow below
    badges = [badge(nobody(), "#e9e1d6"), *(badge(person(look, k), look.ground) for k, look in enumerate(LOOKS)),
              badge(moved(205, 485, tick(), 8), "#cfeaa8")]
    return [
        Picture(f"player_icon_{number}", moved(side / 2, side / 2, drawn, radius / 28), (side, side),
                (side / 2, side / 2), trim=False) for number, drawn in enumerate(badges)
    ]


def large():
    """The same, for windows that are about one player."""
    return pictures(90)
