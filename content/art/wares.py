"""Icons of things that the icon package doesn't have. They are 72 x 72."""
from emblems import bouquet
from emoji import emoji
from svg import circle, ellipse, faded, inked, mix, moved, part, path, rect, stroke

SIDE = 72
GLASS, DEEP_GLASS = "#e2f7ff", "#8fc4e8"


def soft(d, bright, deep):
    """A part whose colour is between these two."""
    return part(d, mix(bright, deep, 0.35), 1.2)


def orb(x, y, radius, bright, deep):
    return soft(f"M{x - radius} {y}a{radius} {radius} 0 1 0 {2 * radius} 0a{radius} {radius} 0 1 0 {-2 * radius} 0z",
                bright, deep)


def ring(count, x, y, body, scale=1, turn=0):
    """Repeats a drawing in a circle."""
    return "".join(moved(x, y, body, scale, turn + k * 360 / count) for k in range(count))


# Materials that are dug or gathered


def sand():
    places = (32, 36), (42, 34), (24, 52), (38, 48), (50, 54), (32, 59)
    grains = "".join(circle(x, y, 1.6, "#c1924a") for x, y in places)
    return soft("M5 60q8 -6 14 -20q9 -20 17 -21q10 2 18 21q6 14 14 20q-31 9 -63 0z", "#ffeebb", "#dba95c") + grains


def clay():
    """Wet clay on a potter's wheel, already half a pot."""
    pot = soft("M20 56Q12 44 17 34Q20 28 17 22Q36 28 55 22Q52 28 55 34Q60 44 52 56Q36 62 20 56z", "#eba075", "#b15c36")
    return (ellipse(36, 60, 31, 9, "#9aa4b8") + ellipse(36, 57, 31, 9, "#d5dbe6") + pot
            + stroke("M17 34Q36 41 55 34M15.5 43Q36 50 56.5 43", "#a8552f", 2, opacity=0.55)
            + ellipse(36, 22, 19, 6.5, "#f6c09a") + ellipse(36, 22.6, 13.5, 3.8, "#9a4d2c"))


def beeswax():
    """A piece of honeycomb."""
    cell = soft("M0 -8.5L7.4 -4.2V4.2L0 8.5L-7.4 4.2V-4.2z", "#d98a1f", "#f6bd45")
    places = [(20, 24), (36, 24), (52, 24), (12, 38), (28, 38), (44, 38), (60, 38), (20, 52), (36, 52), (52, 52)]
    return (soft("M10 13H62L70 38L61 62H11L2 38z", "#ffe07a", "#e9a52c")
            + "".join(moved(x, y, cell) for x, y in places))


def pearl():
    """A pearl in an open shell."""
    lid = soft("M36 46L8 34Q2 24 10 20Q10 10 20 11Q26 2 36 7Q46 2 52 11Q62 10 62 20Q70 24 64 34z", "#ffd9df", "#f59cb2")
    ribs = stroke("M36 44L14 22M36 44L23 14M36 44V10M36 44L49 14M36 44L58 22", "#f08fa6", 2)
    bowl = soft("M4 44Q36 30 68 44Q64 66 36 67Q8 66 4 44z", "#ffc3cf", "#e77f9a") + ellipse(36, 44, 27, 6.5, "#d9738e")
    return lid + ribs + bowl + orb(36, 38, 11, "#ffffff", "#cfc3e6")


def nails():
    """Three nails side by side, so that each head is seen."""
    nail = (soft("M-3.2 -24H3.2V20L0 29L-3.2 20z", "#f2f5fa", "#8d97ab")
            + soft("M-10 -30Q0 -34 10 -30V-25Q0 -21.5 -10 -25z", "#ffffff", "#9aa4b8"))
    return moved(17, 37, nail, 0.95, -14) + moved(55, 37, nail, 0.95, 14) + moved(36, 38, nail)


def silver_seed():
    return (soft("M36 6Q62 30 58 48Q52 67 36 67Q20 67 14 48Q10 30 36 6z", "#ffffff", "#93a3bd")
            + stroke("M36 16Q29 38 36 60", "#8797b3", 2.4, opacity=0.6) + ellipse(26, 40, 4, 9, "#ffffff", opacity=0.8))


def moon_petal():
    return (soft("M20 62Q2 30 44 8Q72 40 20 62z", "#ffffff", "#8f9cf0")
            + stroke("M24 56Q34 36 44 18", "#ffffff", 3, opacity=0.8))


def silver_pear():
    return (soft("M36 18Q46 18 47 30Q48 37 56 45Q62 52 58 60Q52 69 36 69Q20 69 14 60Q10 52 16 45Q24 37 25 30Q26 18 36 18z",
                 "#ffffff", "#93a3bd") + ellipse(24, 50, 3.6, 8, "#ffffff", opacity=0.8)
            + stroke("M36 20Q36 12 32 6", "#8a5a33", 4) + soft("M37 15Q44 2 58 6Q54 19 37 15z", "#a5dd8f", "#5fa050"))


# Products of workshops


def cherry_tart():
    cherry = orb(0, 0, 8, "#ff8a94", "#b5122f") + ellipse(-2.6, -3, 2, 1.4, "#ffffff", opacity=0.8)
    places = (20, 27), (36, 23), (52, 27), (28, 35), (44, 35)
    crust = soft("M4 36Q36 50 68 36L60 58Q36 68 12 58z", "#ffdc9c", "#cf8a3c")
    folds = stroke("M16 45L19 57M26 48L28 60M36 49V61M46 48L44 60M56 45L53 57", "#b9742c", 2, opacity=0.55)
    return (ellipse(36, 36, 33, 12, "#e5a656") + ellipse(36, 35, 28, 9, "#a8203a")
            + "".join(moved(x, y, cherry) for x, y in places) + crust + folds)


def lemonade():
    """A cold glass with a straw and a slice of lemon."""
    slice_ = (orb(0, 0, 13, "#fff27a", "#f2c01e") + circle(0, 0, 10.4, "#fffbe0")
              + ring(6, 0, 0, path("M0 -1.5L-4 -8.4Q0 -10.4 4 -8.4z", "#ffdf45")))
    return (stroke("M38 50L48 5", "#ff6f91", 4.5) + soft("M14 16H58L52 66Q36 71 20 66z", GLASS, "#b9e2f2")
            + soft("M16.5 26H55.5L50.5 63Q36 67 21.5 63z", "#fff6a0", "#f5cf3a") + circle(30, 40, 2, "#ffffff")
            + circle(41, 52, 2.4, "#ffffff") + circle(33, 56, 1.6, "#ffffff") + moved(56, 18, slice_)
            + stroke("M22 32L25 56", "#ffffff", 3, opacity=0.7))


def jam(fruit, bright, deep, *lid):
    """A jar with the fruit on its label."""
    return (soft("M12 24Q12 18 18 18H54Q60 18 60 24V60Q60 68 52 68H20Q12 68 12 60z", GLASS, DEEP_GLASS)
            + soft("M15 26H57V59Q57 65 51 65H21Q15 65 15 59z", bright, deep)
            + soft("M10 8Q36 0 62 8L65 20Q36 26 7 20z", *lid)
            + stroke("M11 17Q36 22 61 17", "#ffffff", 2.4) + circle(36, 45, 14, "#fffaf0")
            + emoji(fruit, 36, 45, 21, line=0))


def perfume():
    return (soft("M14 38Q14 28 24 28H48Q58 28 58 38V60Q58 68 50 68H22Q14 68 14 60z", "#ffe6f4", "#e58bc4")
            + soft("M19 44H53V59Q53 64 48 64H24Q19 64 19 59z", "#ffc0e2", "#c95aa6")
            + rect(28, 20, 16, 9, "#f2c65a", radius=2)
            + orb(36, 13, 9, "#fff0b0", "#dca032") + stroke("M21 36V54", "#ffffff", 3, opacity=0.8)
            + ring(5, 36, 53, ellipse(0, -4, 2.4, 3.6, "#fff3fa")) + circle(36, 53, 1.8, "#ffd95e"))


def crate():
    """A crate of boards, with another board across."""
    board = "#f0c285", "#bd7f45"
    boards = "".join(soft(f"M10 {y}H62V{y + 12}H10z", *board) for y in (13, 27, 41, 55))
    posts = "".join(soft(f"M{x} 8H{x + 11}V68H{x}z", "#ffd9a0", "#a8693a") for x in (6, 55))
    heads = "".join(circle(x, y, 1.6, "#6d4426") for x in (11.5, 60.5) for y in (19, 33, 47, 61))
    slat = soft("M17 57L47 13H57L27 67H17z", "#ffd9a0", "#b4743f")
    return rect(9, 11, 54, 56, "#7a4a2a") + boards + slat + posts + heads


def drill():
    """An electric drill, as yellow as the one that works in the mine."""
    steel, deep_steel = "#f2f5fa", "#8d97ab"
    return (soft("M10 12Q10 5 17 5H43Q49 5 49 11V23Q49 30 42 30H17Q10 30 10 23z", "#ffd066", "#ee9a2e")
            + soft("M15 28H31L29 54H34Q37 54 37 58V63Q37 67 33 67H12Q8 67 8 63V58Q8 54 11 54H13z", "#ffc454", "#e0872a")
            + soft("M30 33H37Q37 40 30 41z", "#6d5a52", "#4a3a34") + soft("M49 9L57 13V22L49 26z", steel, deep_steel)
            + soft("M57 14.5H66L71 17.5L66 20.5H57z", steel, deep_steel)
            + stroke("M60 14.5L62 20.5M64.5 14.5L66 20", "#6d7484", 1.6)
            + stroke("M17 12H34", "#ffffff", 3, opacity=0.6))


# Vases, bowls and the flowers in them


def vase_body():
    glass = soft("M26 8H46Q45 20 50 28Q60 44 50 62Q47 68 36 68Q25 68 22 62Q12 44 22 28Q27 20 26 8z", GLASS, DEEP_GLASS)
    return (faded(0.85, glass) + ellipse(36, 8, 10, 2.6, "#ffffff", opacity=0.9)
            + stroke("M23 36Q19 48 25 58", "#ffffff", 3.6, opacity=0.9))


def glass_vase():
    return vase_body() + path("M18.5 44Q36 49 53.5 44Q54 54 50 62Q47 68 36 68Q25 68 22 62Q18 54 18.5 44z", "#5fb4e6",
                              opacity=0.4)


def fan(blooms, x, y, size, spread):
    """Flowers side by side. Their stems meet in one point, and the middle ones are in front."""
    last = len(blooms) - 1
    turned = [((k / last - 0.5) * spread, bloom) for k, bloom in enumerate(blooms)]
    return "".join(moved(x, y, emoji(bloom, 0, -size / 2, size, line=0.5), 1, turn)
                   for turn, bloom in sorted(turned, key=lambda one: -abs(one[0])))


def in_vase(bloom):
    return fan([bloom] * 3, 36, 50, 47, 84) + moved(15.8, 32.5, vase_body(), 0.56)


def lotus_bowl():
    return (emoji("Water lily~235", 36, 32, 64, line=0)
            + soft("M3 43Q36 53 69 43Q66 68 36 69Q6 68 3 43z", "#f7b184", "#b5623c")
            + stroke("M9 52Q36 62 63 52", "#ffe3c4", 2.6))


def posy(*look):
    """The same bouquet as on buttons, at the size of an icon."""
    return moved(0, 0, bouquet(*look), SIDE / 32)


def lavender_wreath():
    sprig = moved(0, -23, emoji("Lavender", 0, 0, 25, line=0), 1, 62)
    pink = "#ffe3ef", "#f07fa8"
    bow = soft("M0 0Q-15 -11 -16 1Q-14 11 0 0z", *pink) + soft("M0 0Q15 -11 16 1Q14 11 0 0z", *pink)
    return (circle(36, 35, 23, "none", 5, line="#8a6a3c") + ring(11, 36, 35, sprig)
            + stroke("M35 60L29 70M37 60L43 70", "#f07fa8", 4) + moved(36, 59, bow) + orb(36, 59, 4, *pink))


def lily_basket():
    return fan(["Lily"] * 3, 36, 56, 46, 84) + emoji("Basket", 36, 46, 50, line=0)


WARES = {
    "12000002": silver_seed(),
    "12000003": moon_petal(),
    "40050001": silver_pear(),
    "41020002": nails(),
    "41020005": clay(),
    "41020006": sand(),
    "42010005": cherry_tart(),
    "42020002": beeswax(),
    "42030002": lemonade(),
    "42030003": jam("Peach", "#ffc27a", "#f0823c", "#ff9db0", "#e0567a"),
    "42030004": jam("Tangerine", "#ffd65c", "#f08a1e", "#bfe3ff", "#4f8fd0"),
    "42040003": perfume(),
    "42050002": crate(),
    "42070002": drill(),
    "42090002": glass_vase(),
    "42170002": pearl(),
    "43010001": posy(["Tulip"] * 3, "#d9f0fb", "#a8d8f0", "#ffd24d"),
    "43010002": posy(["Sunflower", "Sunflower", "Daisy", "Daisy", "Sunflower"], "#ffe9c4", "#d9a066", "#8cc8f0"),
    "43010003": lavender_wreath(),
    "43010004": posy(["Rose"] * 5, "#ffdbe6", "#ee8fae", "#ffffff"),
    "43010005": lily_basket(),
    "43010006": posy(["Lily", "Lily", "Peony", "Peony", "Lily"], "#ffffff", "#d5d3ee", "#e8bf5a"),
    "43050001": lotus_bowl(),
    "43050002": in_vase("Iris"),
    "43050003": in_vase("Orchid"),
    "43050004": in_vase("Dahlia"),
}
for thing, drawn in WARES.items():
    WARES[thing] = moved(1.8, 1.8, inked(drawn, 3.4), 0.95)  # a little smaller, so that the line has room
