"""Small pictures of what is also in the town, so that it looks the same on buttons and in lists. They are 32 wide and
high, and `emoji` draws the line round them."""
from flowers import KINDS, WATER_KINDS, flower, lily_pad
from heads import LOOKS, person
from houses import blossom
from kit import GOLD, box
from station import PEN, slow_engine, wheel
from svg import circle, dark, ellipse, inked, moved, part, path, rect, stroke, sunlit
from trees import tree_shape
from workshops import pillar_box
from wrapping import behind, in_front

PLASTER, RED_TILES, VIOLET_TILES = "#fbe3b8", "#d9604f", "#7a6fc0"


def coin(colour, mark):
    paint, metal = sunlit(colour)
    return paint + circle(16, 16, 14, metal) + circle(16, 16, 10.6, dark(colour, 0.2)) + mark


def coin_of_town():
    """A coin with the flower of the game's name."""
    petals = "".join(moved(16, 16, circle(0, -5.2, 4.2, "#ffe08a"), turn=72 * k) for k in range(5))
    return coin(GOLD.body, petals + circle(16, 16, 2.6, "#e0a02c"))


def coin_of_collectors():
    star = "M16 7.2L18.6 12.9L24.8 13.6L20.2 17.8L21.5 24L16 20.9L10.5 24L11.8 17.8L7.2 13.6L13.4 12.9z"
    return coin("#6fd6a4", path(star, "#d8fbe6", 1.4, line="#d8fbe6"))


def friends():
    both = moved(-50, 0, person(LOOKS[3], 3)) + moved(108, 30, person(LOOKS[0], 0))
    return moved(1, 1, inked(both, 12), 0.064)


def train():
    wheels = "".join(moved(x, -radius, wheel(radius)) for x, radius in ((48, 16), (96, 20), (150, 20)))
    return moved(1.6, 27, inked(slow_engine() + wheels, 5), 0.142)


def truck():
    """The truck that brings orders away, from the side."""
    red, cream = "#ff8060", "#fff3d6"
    drawn = box(4, -36, 202, 16, 6, "#8a6a5a", PEN) + box(76, -140, 130, 110, 8, cream, PEN)
    drawn += box(88, -118, 106, 56, 8, "#8fd06a") + blossom(141, -90, 27, "#ff6f91", outline=PEN)
    drawn += path("M6 -30V-68q0 -8 8 -12l14 -32q3 -8 12 -8H80V-30z", red, PEN)
    drawn += path("M26 -72l12 -28q2 -4 6 -4H66V-72z", "#bfe6f7", PEN) + circle(14, -50, 6, "#fff3bf", PEN)
    drawn += "".join(circle(x, -20, 20, "#3d3235", PEN) + circle(x, -20, 9, "#c9ced6") for x in (46, 160))
    return moved(0.8, 27, inked(drawn, 5), 0.145)


def tiled(roof, colour, rows):
    """A roof with round tiles. For each row: its left end, its height, and the number of tiles."""
    tiles = "".join(f"M{x} {y}" + "q1.25 1.8 2.5 0" * count for x, y, count in rows)
    return part(roof, colour) + stroke(tiles, dark(colour, 0.3), 0.6)


def door(foot, width, height, colour):
    """A round door in the middle."""
    half = width / 2
    return part(f"M{16 - half} {foot}v{half - height}a{half} {half} 0 0 1 {width} 0v{height - half}z", colour)


def flag(colour):
    """A flag on a roof, in the middle."""
    return stroke("M16 6V1", "#8a5a33", 1) + part("M16.3 0.8l5.4 1.8l-5.4 1.8z", colour)


def house():
    """A cottage with a tiled roof."""
    panes = "".join(rect(x, 18.5, 5, 4.5, "#8fd0e6", 0.8) + rect(x - 0.8, 22.6, 6.6, 1.8, "#ff6f91", 0.4)
                    for x in (6, 21))  # with flowers below
    return (part("M21 2.5h4.5v8h-4.5z", "#c98a6b") + part("M4 14H28V29.5H4z", PLASTER) + panes
            + door(29.5, 6.4, 10, "#4fa08f")
            + tiled("M8.5 4.5H23.5L31 16H1z", RED_TILES, ((7.25, 8.5, 7), (5, 12, 9))))


def barn():
    """The barn of the town, with a white cross on its door."""
    white = "#fffaf0"
    return (part("M4 14L16 4L28 14V29.5H4z", "#d4564c") + rect(9.5, 18.5, 13, 11, "#b8443c", 1.1, line=white)
            + stroke("M10 19L22 29M22 19L10 29", white, 1.1) + rect(13.5, 10, 5, 5, "#f0c659", 0.9, line=white)
            + part("M16 2L31 14.5L29 17L16 6.4L3 17L1 14.5z", "#9a7b6d"))


def flower_cellar():
    """A mound of grass with flowers, and a round door in it."""
    wood, blooms = "#4f9f6f", ((6.5, 16.5), (10.5, 9.5), (23, 9.2), (27, 17.5))
    grown = "".join(circle(x, y, 1.9, colour, 0.5, line=dark(colour, 0.45)) + circle(x, y, 0.7, "#ffd95e")
                    for (x, y), colour in zip(blooms, ("#ff8fb4", "#fffaf0") * 2))
    petals = "".join(moved(16, 20.5, circle(0, -2.3, 1.9, "#ff8fb4"), turn=72 * k) for k in range(5))
    return (part("M1.5 29.5Q0 6 16 4.5Q32 6 30.5 29.5z", "#86c24c") + grown
            + part("M6.8 29.5V21a9.2 9.2 0 0 1 18.4 0V29.5z", "#efe2d0") + door(29.5, 14, 15.5, wood)
            + stroke("M12.5 15V29.5M19.5 15V29.5", dark(wood, 0.4), 0.7) + petals + circle(16, 20.5, 1.3, "#ffd95e"))


def guild_hall():
    """The guild's hall with its tower."""
    panes = "".join(rect(x, 21.5, 3.6, 4.6, "#8fd0e6", 0.8) for x in (4.4, 24))
    tower = (part("M10.5 12H21.5V29.5H10.5z", PLASTER) + circle(16, 15.6, 2.6, "#fffaf0", 0.8)
             + stroke("M16 14.2V15.6H17.2", "#5a3620", 0.7) + door(29.5, 5.4, 8.4, "#b4553b"))
    wings = part("M2.5 18H29.5V29.5H2.5z", PLASTER) + panes + tiled("M5 12H27L31 19.5H1z", VIOLET_TILES,
                                                                      ((4.2, 15.6, 3), (20.5, 15.6, 3)))
    return wings + tower + flag("#ff6f91") + tiled("M16 4.5L23.5 13H8.5z", VIOLET_TILES, ((12.25, 10.2, 3), ))


def tent():
    """The tent of the fair, with its entrance open."""
    drawn = flag("#ffd24d")
    for k in range(5):
        cloth, x, foot = ("#ee5566", "#fff6e6")[k % 2], 2 + 5.6 * k, 4 + 4.8 * k
        drawn += part(f"M{foot:g} 14h4.8V29.5h-4.8z", cloth)
        drawn += part(f"M16 5.5L{x:g} 14.5a2.8 3 0 0 0 5.6 0z", cloth)
    return drawn + part("M16 18.5Q15.5 25 11.5 29.5H20.5Q16.5 25 16 18.5z", "#7a3a4a")


def mail():
    """The red letter box of the town, with a letter before it."""
    letter = (part("M0 0H15V10.5H0z", "#fffaf0") + stroke("M0.5 0.5L7.5 6L14.5 0.5", "#c9a88a", 0.9)
              + circle(7.5, 5.6, 1.9, "#ee5f4f"))
    return moved(9, 27.2, pillar_box(), 0.53) + moved(13.5, 18.5, inked(letter, 1.2), 1, -6)


def tree():
    return moved(16, 30.2, tree_shape("oak"), 0.25)


def heart():
    return part("M16 29.5C-4 16 2 2.5 10 3.5Q14.5 4.2 16 8.2Q17.5 4.2 22 3.5C30 2.5 36 16 16 29.5z",
                "#ff5f7f") + ellipse(8.6, 9.4, 2.8, 2, "#ffffff", opacity=0.8)


def bouquet(blooms, paper, inside, ribbon):
    """Three or five flowers in paper, as the shop of the town wraps them. The last ones are in front."""
    places = ((32, 44), (96, 44), (64, 36)) if len(blooms) == 3 else ((44, 30), (84, 30), (30, 50), (98, 50), (64, 46))
    leaves = "".join(moved(x, 44, part("M0 0Q-16 -12 -4 -34Q14 -18 0 0z", "#6fbf45", 2), turn=turn)
                     for x, turn in ((30, -50), (98, 62), (52, -14), (76, 22)))
    heads = "".join(moved(x, y, inked(KINDS[bloom][0], 1), 2.7) for bloom, (x, y) in zip(blooms, places))
    return moved(0.4, 0.8, behind(inside, 2) + leaves + heads + in_front(paper, ribbon, 2), 0.244)


def cherries():
    fruit = lambda x, y: part(f"M{x - 6.4} {y}a6.4 6.4 0 1 0 12.8 0a6.4 6.4 0 1 0 -12.8 0z",
                              "#d42a4d") + ellipse(x - 2.4, y - 2.6, 1.7, 1.2, "#ffffff", opacity=0.8)
    return (stroke("M9 20Q10 10 20 4.5M22.5 22Q23 12 20 4.5", "#5f8f3a", 1.8)
            + part("M20 4.5Q22 0.5 30 3.5Q28 11 20 4.5z", "#7cc74d") + fruit(9, 22) + fruit(22.5, 23.2))


def peach():
    body = part("M16 29.5C6 29.5 2.5 22 3 16.5C3.5 9.5 10 6 16 8.5C22 6 28.5 9.5 29 16.5C29.5 22 26 29.5 16 29.5z",
                "#ffab7a")
    return (body + ellipse(22, 21, 5, 4.4, "#ff7f6a", opacity=0.45) + stroke("M16 8.5Q12.5 15 15.5 21", "#e0784f", 1)
            + part("M16 8.5Q6 9.5 6.5 3Q14 1 16 8.5z", "#7cc74d")
            + part("M16 8.5Q17 1.5 24.5 3Q24.5 9 16 8.5z", "#8fd06a"))


def honey_pot(clay, rim):
    honey = ("M5 6H27V12q0 2 -1.7 2t-1.7 -2q0 -1.5 -1.7 -1.5t-1.7 1.5v6q0 2.2 -2 2.2t-2 -2.2v-4.5q0 -1.5 -1.6 -1.5"
             "t-1.6 1.5v1.5q0 2 -1.7 2t-1.7 -2v-1q0 -1.5 -1.3 -1.5t-1.3 -1.5z")
    return (stroke("M20 8L24.5 1.5", "#a5632f", 2.4) + part("M6 10Q-1 22 9 29.5H23Q33 22 26 10z", clay)
            + part("M4 6H28V11H4z", rim) + part(honey, "#ffc933") + stroke("M8 8.5V11", "#fff3cf", 1.2))


def cup_of_tea():
    """Tea with a flower on the cup."""
    steam = "M11 8.5q-2 -1.8 0 -3.6t0 -3.6M18.5 8.5q-2 -1.8 0 -3.6t0 -3.6"
    return (stroke(steam, "#e9dccb", 1.4) + ellipse(14.5, 28, 12.5, 2.2, "#e9dccb", 0.6, line="#a8927c")
            + stroke("M24 14.5q6 -0.5 5 4.5t-7.5 4.5", "#fffaf0", 2.2)
            + part("M4 12.5H25q0 15 -10.5 15T4 12.5z", "#fffaf0")
            + ellipse(14.5, 12.5, 10.5, 2.5, "#f0b63c", 0.6, line="#b98a4a")
            + moved(14.5, 20.5, KINDS["Chamomile"][0], 0.5))


EMBLEMS = {
    "Barn": barn(),
    "Bouquet": bouquet(("Daisy", "Tulip", "Sunflower"), "#ffb3c8", "#f58fae", "#ffffff"),
    "Cherries": cherries(),
    "Coin": coin_of_town(),
    "Collector's coin": coin_of_collectors(),
    "Cup of tea": cup_of_tea(),
    "Flower cellar": flower_cellar(),
    "Friends": friends(),
    "Guild hall": guild_hall(),
    "Heart": heart(),
    "Honey pot": honey_pot("#e08a4a", "#f2b77c"),
    "House": house(),
    "Mail": mail(),
    "Peach": peach(),
    "Pink honey pot": honey_pot("#f58fae", "#ffd0dc"),
    "Tent": tent(),
    "Train": train(),
    "Tree": tree(),
    "Truck": truck(),
}
EMBLEMS |= {name: moved(16, 29.4, flower(0, 0, head, 14), 1.12) for name, (head, _, _) in KINDS.items()}
EMBLEMS |= {name: moved(17, 17, lily_pad(0, 6) + head, 1.1) for name, (head, _) in WATER_KINDS.items()}
