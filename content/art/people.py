"""The people of the town in parts: head, body, arms and legs, seen from the front and from behind.

Seen from the front they look to the lower left, and seen from behind they go to the upper right. The
game mirrors them for the other two directions. Each part is drawn about its joint, in pixels at scale
1.
"""
from dataclasses import dataclass, replace
from math import asin, cos, degrees, hypot

from iso import GROUND_SHADOW, Picture
from props import crate
from skeletons import Skeleton, blinking, in_turn, swing
from svg import *

LINE = 1.5


@dataclass
class Look:
    """The look of a person. `hair`, `hat` and `extra` are names of drawings below."""
    shirt: str
    trousers: str = "#4a6fa5"
    skirt: str = ""
    hair: str = "short"
    hair_colour: str = "#7a4522"
    hat: str = ""
    hat_colour: str = "#f2c879"
    apron: str = ""
    extra: str = ""
    skin: str = "#ffd9b3"
    shoes: str = "#6b4030"
    width: float = 1
    height: float = 1


PEOPLE = {
    "june": Look("#4f9fd0", skirt="#3d6fa8", hair="ponytail", hair_colour="#c8623a", hat="cap",
                 hat_colour="#3d6fa8", extra="satchel"),
    "tick": Look("#d9a441", "#8a6a3a", hair="none", hat="straw", hat_colour="#f2d58a", extra="clockwork",
                 skin="#f0c878", shoes="#8a5a2a"),
    "clara": Look("#fff3e0", skirt="#c8574f", hair="bun", hair_colour="#5a3420", apron="#ffd46a"),
    "99010001": Look("#c9a8d8", skirt="#8a7ab0", hair="bun", hair_colour="#c9c6cc", hat="straw", extra="cane",
                     height=0.92),
    "99010002": Look("#f4efe4", "#6b5a4a", hair="short", hair_colour="#8a6a4a", hat="cap", hat_colour="#e2453c",
                     extra="braces", width=1.25, height=0.96),
    "99010004": Look("#5fae6a", skirt="#4f9f5a", hair="curly", hair_colour="#4a2a1c", skin="#c98f62"),
    "99010005": Look("#f0a23c", "#5c7fb0", hair="short", hair_colour="#e0b050", extra="satchel", height=0.82),
    "99010006": Look("#fffaf0", "#4a5a78", hair="bob", hair_colour="#2b2430", apron="#5c9ecf"),
    "99010007": Look("#7d8fb8", "#5a4a44", hair="short", hair_colour="#3b2412", extra="scarf", skin="#b97a50",
                     height=1.1),
    "99010018": Look("#8e6bb0", "#5f4a3a", hair="short", hair_colour="#b0703a", hat="brim",
                     hat_colour="#5f8a5a", extra="moustache"),
    "99010019": Look("#ffb3c4", skirt="#7fae6a", hair="plaits", hair_colour="#9a5a2c", extra="parcels",
                     height=0.9),
    "99010021": Look("#fff3e0", "#6b5a4a", hair="messy", hair_colour="#a86a3a", extra="waistcoat", width=0.9,
                     height=1.1),
}

VISITORS = "99010018", "99010019"  # they stand in the street, and wave while they have something to give

# Other clothes for customers, so that equal people don't meet. Everybody has these skins besides the usual
# look.
WARDROBE = {
    "99010001": [dict(shirt="#8fc0b0", skirt="#4f7f78", hair_colour="#e6e2dc", hat_colour="#cfe0f2"),
                 dict(shirt="#f0b48a", skirt="#a8574a", hair_colour="#a9a4ac", skin="#c98f62", hat_colour="#f7e3b0"),
                 dict(shirt="#fff3e0", skirt="#5a6fa8", hair_colour="#d8cfc0", skin="#f2c79a", hat_colour="#e8a0b4")],
    "99010002": [dict(shirt="#a9cbe8", trousers="#3f4a68", hair_colour="#3b2412", hat_colour="#3d6fa8",
                      skin="#b97a50"),
                 dict(shirt="#f7d98a", trousers="#7a4f3a", hair_colour="#c9c6cc", hat_colour="#4f8f5a"),
                 dict(shirt="#d9b8e0", trousers="#4a5a4a", hair_colour="#b0603a", hat_colour="#8a5a33")],
    "99010004": [dict(shirt="#f2a0a8", skirt="#c8574f", hair_colour="#1f1a24", skin="#8f5a3a"),
                 dict(shirt="#f7d060", skirt="#d98a3a", hair_colour="#a8532a", skin="#ffd9b3"),
                 dict(shirt="#8fb8e8", skirt="#4a6fb5", hair_colour="#6b4030", skin="#e8b48a")],
    "99010005": [dict(shirt="#6fb0d8", trousers="#7a5a44", hair_colour="#3b2412", skin="#b97a50"),
                 dict(shirt="#7fbf6a", trousers="#4a4a68", hair_colour="#b0502a"),
                 dict(shirt="#e06a6a", trousers="#5a6a7a", hair_colour="#1f1a24", skin="#f2c79a")],
    "99010006": [dict(shirt="#f7d98a", trousers="#6b5a4a", hair_colour="#7a4522", apron="#d9707a"),
                 dict(shirt="#cfe8d8", trousers="#3f5a50", hair_colour="#e0b050", apron="#7fae6a"),
                 dict(shirt="#f2d0dc", trousers="#5a4a68", hair_colour="#2b2430", apron="#8e6bb0", skin="#c98f62")],
    "99010007": [dict(shirt="#b8805a", trousers="#3f4a58", hair_colour="#c9a070", skin="#ffd9b3"),
                 dict(shirt="#6fa88a", trousers="#4a3f58", hair_colour="#1f1a24", skin="#f2c79a"),
                 dict(shirt="#c86a7a", trousers="#6a6a5a", hair_colour="#8a8a90", skin="#e8b48a")],
}

# In units a second. The people's layouts must have the same speed, otherwise the feet slide on the ground.
WALKING_SPEED = 1.7
STEP = 0.32  # seconds

# --- parts ---------------------------------------------------------------------------------------


def leg(look):
    d = "M0 0V-0.1L0 11"
    colour = dark(look.skirt, 0.1) if look.skirt else look.trousers
    bare = look.skin if look.skirt else colour
    return (stroke(d, OUTLINE, 7) + stroke(d, bare, 4.4)
            + path("M-5.4 13.4q-0.6 -4.6 4 -4.6h3.4q1.6 0 1.4 4.6z", look.shoes, LINE))


def arm(look):
    d = "M0 0Q-1.6 5 -1 10"
    return (stroke(d, OUTLINE, 6.2) + circle(-1, 11.4, 3, look.skin, 1.3)
            + stroke("M0 0Q-1.6 5 -1.2 8.4", light(look.shirt, 0.12), 3.8))


def body(look, back=False):
    wide = 7.4 * look.width
    drawn = path(f"M{-wide} 1q-1 -15 {wide} -16q{wide + 1} 1 {wide} 16q{-wide} 3 {-2 * wide} 0z", look.shirt,
                 LINE)
    if look.extra == "waistcoat":
        drawn += path(
            f"M{-wide} 1q-1 -14 {wide * 0.6} -15.6l1.6 16.6zM{wide} 1q1 -14 {-wide * 0.6} -15.6l-1 16.6z"
            if not back else f"M{-wide} 1q-1 -15 {wide} -16q{wide + 1} 1 {wide} 16z", "#5f9a5a", 1.2)
    if look.extra == "braces":
        drawn += stroke(f"M{-wide * 0.5} -13L{-wide * 0.6} 0M{wide * 0.5} -13L{wide * 0.6} 0", "#c8574f", 1.7)
    if look.extra == "clockwork":
        drawn += circle(-1, -7, 4.6, "#fffaf0", 1.3) + stroke(
            "M-1 -7v-3M-1 -7h2", OUTLINE, 1) if not back else path("M-1 -9v4M-5 -9h8", "none", 3.4) + stroke(
                "M-5 -9h8M-1 -9v4", "#b9855a", 1.6)
    if look.skirt:
        drawn += path(f"M{-wide} -4.4h{2 * wide}l4.4 11.4q{-wide - 4.4} 4 {-2 * wide - 8.8} 0z", look.skirt,
                      LINE)
    if look.apron and not back:
        drawn += path(f"M{-wide * 0.65} -12h{wide * 1.1}l2 17q{-wide} 2 {-wide * 1.6} 0z", look.apron, 1.2)
    elif look.apron:
        drawn += stroke(f"M{-wide} -4h{2 * wide}", look.apron, 2.4)
    if look.extra == "satchel":
        drawn += (stroke(f"M{-wide * 0.7} -13L{wide} 1", "#8a5a33", 2.2)
                  + rect(wide * 0.35, -1, 9, 8, "#a9713f", 1.3, 2)
                  + stroke(f"M{wide * 0.35 + 1.4} 2.4h6", "#8a5a33", 1))
    return drawn


def hair_behind(look):
    """The hair that hangs behind the head when seen from the front, or over the back when seen from
    behind."""
    colour = look.hair_colour
    return {
        "ponytail":
            path("M7 -18q15 -3 12.4 15l-3 -3l-2 4l-2.6 -4.4q-3 0 -4.8 -6z", colour, LINE)
            + stroke("M9.6 -15q6.4 1 6.6 9M10 -12q3 1 3.6 6", combed_line(colour), 1.1),
        "bun":
            circle(3, -24, 6, colour, LINE)
            + stroke("M-0.4 -24.4q2.6 -4 6 -1.6q1.6 3 -1.6 4", combed_line(colour), 1.1),
        "curly":
            "".join(
                circle(x, y, 5.4, colour, LINE) + stroke(f"M{x - 2.4} {y + 0.4}q0 -3 3 -3", light(colour, 0.25), 1.2)
                for x, y in ((-10, -14), (-9, -5), (10, -14), (10, -5), (-6, -21), (6, -21), (0, -23))),
        "plaits":
            "".join(
                path(f"M{x} -9q{s * 8} 3 {s * 6} 14q{-s * 5} 1 {-s * 7} -4z", colour, LINE)
                + circle(x + s * 4.6, 5.4, 2, "#ff7d8a", 1) for x, s in ((-9, -1), (9, 1))),
    }.get(look.hair, "")


# The hair seen from behind: its outline, and the lines in which it is combed.
CROP = ("M-11.6 -11Q-12.4 -23 0 -23Q12.4 -23 11.6 -11Q11.4 -5 9 -1.4"
        "L6.6 -3.2L4.4 0.6L1.6 -1.8L-1 1L-3.6 -1.8L-6 0.8L-8.4 -2.4Q-11.4 -5 -11.6 -11z")
FROM_CROWN = "".join(f"M1 -18Q{to}" for to in ("-6 -17 -8.4 -7", "-3 -12 -4.4 -4.4", "1.6 -11 0.4 -4.4",
                                               "6 -14 5.4 -5", "8.6 -17 9 -8"))
BACKS = {
    "short": (CROP, FROM_CROWN),
    "messy":
        ("M-11.4 -9L-14 -11.6L-11.4 -14L-13 -18.4L-8.8 -19L-8.4 -23.4L-3.6 -21.8L0 -25.6L3.2 -22L8 -23.6L8.8 -19"
         "L13 -17.6L11.4 -13.6L14 -10.6L11 -8.4Q10.6 -4.4 8.6 -1.2L6 -3.2L3.6 0.8L0.6 -1.8L-2.6 1L-5.2 -2.2L-8 0.2"
         "Q-10.8 -4 -11.4 -9z", FROM_CROWN),
    "bob": ("M-12 -11Q-12.4 -23 0 -23Q12.4 -23 12 -11Q13 -3 12.4 2.4Q0 4.6 -12.4 2.4Q-13 -3 -12 -11z",
            "M0 -20Q-8 -17 -9 1M0 -20Q-4 -12 -4.6 2M0 -20Q0.6 -10 0 2.4M0 -20Q5 -12 4.8 2M0 -20Q9 -16 9.2 1"),
    "bun":
        ("M-11.6 -11Q-12 -23 0 -23Q12 -23 11.6 -11Q11 -3 5 -0.6Q0 1.4 -5 -0.6Q-11 -3 -11.6 -11z",
         "M3 -20Q-8 -16 -9 -6M3 -20Q-3 -11 -4.6 -2.4M3 -20Q2.6 -10 0.6 -1.4M3 -20Q7 -11 5.4 -2.6M3 -20Q10 -15 9.4 -7"),
    "ponytail": ("M-11.6 -11Q-12 -23 0 -23Q12 -23 11.6 -11Q11 -3 5 -0.6Q0 1.4 -5 -0.6Q-11 -3 -11.6 -11z",
                 "M10 -13Q0 -15 -10 -10M10 -13Q2 -10 -6 -3.4M10 -13Q5 -8 2 -1.6"),
    "plaits": ("M-11.6 -11Q-12 -23 0 -23Q12 -23 11.6 -11Q11 -3 7 -1.4L0 -4L-7 -1.4Q-11 -3 -11.6 -11z",
               "M0 -22.4V-4.4M-2 -18Q-8 -14 -9.4 -6M-2 -12Q-6 -8 -7 -4M2 -18Q8 -14 9.4 -6M2 -12Q6 -8 7 -4"),
}


def back_of_head(look):
    colour = look.hair_colour
    neck = path("M-4 -3h8v6.4q-4 2 -8 0z", dark(look.skin, 0.1), 1)
    if look.hair == "curly":
        return neck + circle(0, -11, 10.4, colour) + hair_behind(look)
    outline, combed = BACKS[look.hair]
    ears = "".join(circle(x, -8.6, 2.6, look.skin, 1.2) for x in (-11.4, 11.4)) if look.hair != "bob" else ""
    return (neck + ears + path(outline, colour, LINE) + stroke(combed, combed_line(colour), 1.1)
            + stroke("M-7 -17.4q2.4 -3.4 6 -3.8", light(colour, 0.4), 1.8, opacity=0.9) + hair_behind(look))


# The hair over the forehead.
FRINGES = {
    "bob": "M-10.6 -8q-1 -12 10 -13q12 0 11.4 13l1 8h-5v-11q-8 1 -13 -2z",
    "messy":
        "M-11.4 -8.6L-13.6 -12.4L-11 -14.4L-12 -19L-7.6 -19.4L-6 -24L-1.6 -21.6L2.4 -25.4L4.6 -21.4L9.6 -22.4L9.6 -17.6"
        "L13.4 -15.4L11.4 -11.6L13 -7.6L9.6 -5.4L8 -12L4.6 -10.4L3.4 -13.4L-1 -9.6L-2.4 -13L-7.4 -9.4z",
    "short": "M-11 -10.6Q-13 -23 0 -23Q12.6 -23 11.6 -10L9.8 -4.4L7.6 -11.4Q2 -11.6 -0.6 -15Q-3.6 -11.4 -11 -10.6z",
}


def front_of_head(look):
    colour, skin = look.hair_colour, look.skin
    if look.hair in ("short", "messy"):
        drawn = circle(0, -11, 11.2, skin, LINE) + path(FRINGES[look.hair], colour, 1.2)
        drawn += stroke("M-7 -17.6q2.4 -3 6 -3.2", light(colour, 0.35), 1.6) + circle(9.6, -7.4, 2.5, skin, 1.1)
    else:
        drawn = hair_behind(look) + circle(0, -11, 11.4, colour, LINE)
        drawn += path("M8 -12.6q-9 -7 -17.6 0q-0.6 11.4 8.4 12.4q9.4 -1 9.2 -12.4z", skin, 1,
                      line=mix(skin, "#b4553b", 0.4))
        fringe = FRINGES.get(look.hair)
        drawn += path(fringe, colour, 1.2) if fringe else path(
            "M-9.6 -12q2 -7 9 -7.6q8 0 9.4 7.4q-6 0 -9.4 -3.4q-3 3.6 -9 3.6z", colour)
    drawn += "".join(circle(x, -6.4, 1.9, "#ff9d9d", opacity=0.65) for x in (-7, 4.6))
    if look.extra == "moustache":
        drawn += path("M-1.6 -5q-4 -2 -6 1.4q3 1.4 6 0.2q3 1.2 6.4 -0.2q-2 -3.4 -6.4 -1.4z", dark(colour, 0.2), 0.8)
    return drawn


def clockwork_head(skin, back):
    drawn = circle(0, -11, 11, skin, LINE) + stroke("M-9 -14q9 -5 18 0", dark(skin, 0.25), 1.2)
    if back:
        return drawn + circle(0, -9, 3, dark(skin, 0.25), 1) + circle(0, -9, 1, OUTLINE)
    return drawn + circle(8, -10, 1.2, dark(skin, 0.35))


def head(look, back=False):
    if look.hair == "none":
        drawn = clockwork_head(look.skin, back)
    else:
        drawn = back_of_head(look) if back else front_of_head(look)
    return drawn + hat(look, back) + scarf(look)


def hat(look, back):
    colour = look.hat_colour
    crown = path("M-8.8 -17.4q0 -10 8.8 -10q8.8 0 8.8 10q-8.8 4 -17.6 0z", colour, LINE)
    if look.hat == "straw":
        return (ellipse(0, -16.6, 15.4, 5.2, colour, LINE) + crown
                + stroke("M-8.6 -18.6q8.6 4 17.2 0", "#e2574c", 2.2))
    if look.hat == "brim":
        return (ellipse(0, -16.6, 14, 4.4, colour, LINE) + crown
                + stroke("M-8.6 -18.6q8.6 4 17.2 0", dark(colour, 0.4), 2.2))
    if look.hat == "cap":
        peak = "" if back else path("M-11.6 -14q-5 0.4 -6.4 3.4q9 -1 14.4 -1.6q-4 -1.6 -8 -1.8z",
                                    dark(colour, 0.15), LINE)
        return path("M-11 -14.6q-0.6 -11.4 11 -11.8q11.6 0.4 11.2 11.4q-11 3.4 -22.2 0.4z", colour, LINE) + peak
    return ""


def scarf(look):
    return path("M-7.6 -2.4q7.6 4 15 0l0.6 4q-8 4 -16 0z", "#e2574c", 1.2) + path(
        "M4 1l5 1.4l0.6 8l-4.6 -0.4z", "#e2574c", 1.2) if look.extra == "scarf" else ""


def in_hand(look):
    """What a person always carries in the hand. It is drawn about the hand."""
    if look.extra == "cane":
        return stroke("M-4 -3q0 -4 3 -4t3 4V16", OUTLINE, 4) + stroke("M-4 -3q0 -4 3 -4t3 4V16", "#a9713f", 2)
    if look.extra == "parcels":
        return (rect(-9, 1, 17, 9, "#d9a468", 1.4, 2) + stroke("M-8 2q7.6 -15 15 0", "#a9713f", 1.8)
                + rect(-7, -4, 7, 6, "#ff9fb5", 1.1, 1) + rect(0.6, -3, 6, 5, "#7fc4dd", 1.1, 1))
    return ""


EYES = (stroke("M-4.6 0v1.4M1.6 0v1.4", "#3b2412", 2.5) + circle(-5, -0.3, 0.55, "#ffffff")
        + circle(1.2, -0.3, 0.55, "#ffffff"))
SHUT_EYES = path("M-6 0.6q1.4 1.4 2.8 0M0.2 0.6q1.4 1.4 2.8 0", "none", 1.2, line="#3b2412")
SMILE = path("M-3.2 0q1.6 2 3.4 0", "none", 1.2, line="#b4553b")
OPEN_MOUTH = path("M-3.6 -0.6h4.2q-0.2 4 -2.2 4t-2 -4z", "#b4473f", 0.8)

SHADE = "".join(
    ellipse(2, 0, 12.5 * share, 5 * share, GROUND_SHADOW, opacity=0.11) for share in (1.3, 1.1, 0.9, 0.7))


def part(name, drawn, reach, size):
    """`reach` is how far the drawing goes from its joint, in pixels at size 1."""
    side = reach * size * 2
    return Picture(name, f'<g transform="translate({side / 2:.2f},{side / 2:.2f}) scale({size})">{drawn}</g>',
                   (side, side), (side / 2, side / 2))


def clothes(look):
    """The parts that look different in other clothes."""
    return [("head", head(look), 34), ("head_back", head(look, True), 34), ("body", body(look), 20),
            ("body_back", body(look, True), 20), ("arm", arm(look), 18), ("leg", leg(look), 18)]


class Person:
    """The pictures of one person, and the two skeletons that use them."""

    def __init__(self, name, look, size=1.05):
        self.name, self.look, self.size = name, look, size
        self.parts = {}
        for key, drawn, reach in (*clothes(look), ("eyes", EYES, 9),
                                  ("shut", SHUT_EYES, 9), ("smile", SMILE, 8), ("talking", OPEN_MOUTH, 8),
                                  ("box", crate(-11, -11, 0, 22, 16), 26), ("shade", SHADE, 26)):
            self.draw(key, drawn, reach)
        self.holds = bool(in_hand(look))
        if self.holds:
            self.draw("hand", in_hand(look), 20)
        self.outfits = [replace(look, **others) for others in WARDROBE.get(name, [])]
        for number, outfit in enumerate(self.outfits, 2):
            for key, drawn, reach in clothes(outfit):
                self.draw(f"{key}_{number}", drawn, reach)

    def draw(self, key, drawn, reach):
        self.parts[key] = part(f"{self.name}_{key}", drawn, reach, self.size)

    def skeleton(self, back=False):
        look, parts, size = self.look, self.parts, self.size
        view = "_back" if back else ""
        long = 13 * look.height * size
        side = 1 if not back else -1  # seen from behind, the arm nearer to the player is on the other side
        made = Skeleton("people")
        made.bone("root").bone("hips", "root", 0, long).bone("body", "hips")
        made.bone("leg1", "hips", -4 * size, 0).bone("leg2", "hips", 4 * size, 0)
        made.bone("arm1", "body", -7 * look.width * size, 11.6 * size).bone("arm2", "body", 7 * look.width
                                                                            * size, 11.6 * size)
        made.bone("head", "body", 0, 13.4 * size).bone("face", "head", 0, 10 * size)
        made.bone("hand", "arm1", -1 * size, -11 * size)
        made.bone("carried", "body", -7 * side * size, -7 * size, angle=85, scale=round(0.23 * size, 3))
        made.bone("box", "body", -6 * side * size, 0)
        made.slot("shade", "root", parts["shade"]).slot("leg2", "leg2",
                                                        parts["leg"]).slot("leg1", "leg1", parts["leg"])
        if back:
            self.carried(made)
        made.slot("arm2", "arm2", parts["arm"]).slot("body", "body",
                                                     parts["body"
                                                           + view]).slot("head", "head", parts["head" + view])
        if not back:
            made.slot("eyes", "face", parts["eyes"], shut=parts["shut"])
            made.bone("mouth", "face", 0, -5.4 * size).slot("smile", "mouth", parts["smile"],
                                                            talking=parts["talking"])
            self.carried(made)
        made.slot("arm1", "arm1", parts["arm"])
        if self.holds:
            made.slot("hand", "hand", parts["hand"])
        for number in range(2, len(self.outfits) + 2):
            for slot, key in (("arm1", "arm"), ("arm2", "arm"), ("leg1", "leg"), ("leg2", "leg"),
                              ("body", "body" + view), ("head", "head" + view)):
                made.dress(str(number), slot, parts[f"{key}_{number}"])
        self.animate(made, back)
        if self.holds:
            keep_level(made)
        return made

    def steps(self, back, bounce, beginning):
        """How a leg moves. During one step its foot stays on the ground while the body moves on. Then the
        foot is lifted and put down in front of the body. `beginning` is the quarter of this movement
        with which it begins."""
        long, lift = 13 * self.size, 3 * self.size
        forward = (1, 0.5) if back else (-1, -0.5)
        reach = WALKING_SPEED * 25 * STEP / 2 / hypot(1, 0.5)
        quarters = [(1, 0), (0, 0), (-1, 0), (0, lift)]  # how far in front of the body, and how high above the ground
        turn, move = [], []
        for place, height in quarters[beginning:] + quarters[:beginning]:
            x, y = forward[0] * reach * place, forward[1] * reach * place
            angle = asin(x / long)
            turn.append(round(degrees(angle), 2))
            up = bounce if place == 0 else 0
            move.append((0, round(y + height - up - long * (1 - cos(angle)), 2)))
        return {"turn": swing(2 * STEP, *turn), "move": swing(2 * STEP, *move)}

    def carried(self, made):
        """A box, and the places for wrapped flowers: paper behind, flowers, paper in front."""
        made.slot("box", "box", self.parts["box"], hidden=True)
        for name in ("change2/0001-2", "change3/flower", "change1/0001-1"):
            made.slot(name, "carried")

    def animate(self, made, back):
        bounce = self.size * 1.4
        breath = {
            "body": {"scale": swing(2.4, (1, 1), (1.015, 1.03))}, "head": {"turn": swing(2.4, 0, 1.5, 0, -1.5)}
        }
        steps = {
            "leg1": self.steps(back, bounce, 0), "leg2": self.steps(back, bounce, 2),
            "hips": {"move": swing(0.64, (0, 0), (0, bounce), (0, 0),
                                   (0, bounce))}, "head": {"turn": swing(0.64, 1.5, 0, -1.5, 0)}
        }
        side = 1 if not back else -1
        arms = {
            "arm1": {"turn": swing(0.64, 26 * side, 0, -26 * side, 0)},
            "arm2": {"turn": swing(0.64, -26 * side, 0, 26 * side, 0)}
        }
        holding = {"arm1": {"turn": swing(0.64, -62, -58)}, "arm2": {"turn": swing(0.64, -40, -36)}}
        if back:
            holding = {"arm1": {"turn": swing(0.64, 40, 36)}, "arm2": {"turn": swing(0.64, 62, 58)}}
        eyes = {} if back else {"eyes": blinking(2.4, 1.7)}
        wrapped = {
            name: {"attachment": [[0, name], [0.64, name]]}
            for name in ("change2/0001-2", "change3/flower", "change1/0001-1")
        }
        with_box = {"box": {"attachment": [[0, "box"], [0.64, "box"]]}}
        made.animate("idle", breath, eyes)
        made.animate(
            "look", {
                "head": {
                    "move": swing(2, (0, 0), (-1.4, 0), (-1.4, 0), (1.4, 0),
                                  (0, 0)), "turn": swing(2, 0, 7, 7, -7, 0)
                }
            }, {} if back else {"eyes": blinking(2, 0.9)})
        waving = {
            **breath, "arm2": {
                "turn": [[0, 0], [0.25, 150], [0.45, 128], [0.65, 156], [0.85, 128], [1.05, 150], [1.4, 0], [2.4, 0]]
            }
        }
        made.animate("wave", waving, eyes)
        if self.name in VISITORS:
            made.animate("idle1", *in_turn(2.4, (breath, eyes), (breath, eyes), (waving, eyes)))
        standing = {**breath, **{arm: {"turn": moves["turn"][:1]} for arm, moves in holding.items()}}
        made.animate("walk", {**steps, **arms})
        made.animate("hold_flower", standing, {**wrapped, **eyes})
        made.animate("hold_item", standing, {**with_box, **eyes})
        made.animate("walk_flower", {**steps, **holding}, wrapped)
        made.animate("walk_item", {**steps, **holding}, with_box)
        made.animate("walk_box", {**steps, **holding}, with_box)
        made.animate(
            "purchase", {
                "arm1": {"turn": [[0, 0], [0.3, -95], [0.7, -80], [1, -95], [1.3, 0]]},
                "body": {"turn": [[0, 0], [0.3, 5], [1, 5], [1.3, 0]]}
            }, eyes)
        if back:
            return
        speech = {
            "smile": {
                "attachment": [[0, "talking"], [0.18, "smile"], [0.32, "talking"], [0.5, "smile"],
                               [0.62, "talking"], [0.9, "smile"], [1.2, "smile"]]
            }, "eyes": blinking(1.2, 0.95)
        }
        made.animate(
            "talk", {
                "head": {"turn": swing(1.2, 0, 4, -2, 3)}, "arm2": {"turn": swing(1.2, 10, 42, 18, 36)},
                "body": {"scale": swing(1.2, (1, 1), (1.01, 1.02))}
            }, speech)
        made.animate(
            "point", {
                "arm1": {"turn": swing(1, -98, -90)}, "body": {"turn": swing(1, 2, 4)},
                "head": {"turn": swing(1, 3, 5)}
            }, {"eyes": blinking(1, 0.6)})


def keep_level(made):
    """Keeps things in the hand upright while the arm swings."""
    for animation in made.data["animations"].values():
        if "turn" in animation["bones"].get("arm1", {}):
            animation["bones"]["hand"] = {
                "turn": [[time, -angle] for time, angle in animation["bones"]["arm1"]["turn"]]
            }


def cast():
    return [Person(name, look) for name, look in PEOPLE.items()]


def pictures():
    return [picture for person in cast() for picture in person.parts.values()]


def skeletons(folder):
    for person in cast():
        person.skeleton().write(folder, person.name)
        person.skeleton(back=True).write(folder, person.name + "_back")
