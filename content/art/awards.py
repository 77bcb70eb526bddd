"""Medals and badges for rankings, guilds and the market, and pictures of what the store sells."""
from emoji import emoji
from kit import BLUE, GOLD, GRAY, GREEN, INK, NIGHT, PAPER, RED, VIOLET, Paint, box
from marks import GROUNDS, disc, fixed
from svg import circle, dark, faded, light, moved, path, stroke

BRONZE, MOSS = Paint("#f3c197", "#d99a63", "#a8683a"), Paint("#cfe3c0", "#9cc285", "#6d9457")
GRADES = (GOLD, GRAY, BRONZE, MOSS)
PLACES = ("first", "second", "third")
MOST_MEMBERS = 20

RANKINGS = {
    "96010001": ("Heart", "pink"),
    "96020001": ("Tulip", "green"),
    "96030001": ("Love letter", "cream"),
    "96040001": ("Honey pot", "gold"),
    "96050001": ("Bouquet", "blue"),
    "96060001": ("Train", "cream"),
    "96070001": ("Coin", "green"),
    "96080001": ("Cup of tea", "pink"),
    "96090001": ("Shopping bags", "green"),
    "96100001": ("White medium star", "gray"),
}
GUILD_SIGNS = {
    "tulip": "Tulip", "bee": "Honeybee", "acorn": "Chestnut", "fox": "Fox face", "kite": "Kite", "kettle": "Teapot"
}
GUILD_COLOURS = {"sun": "#ffc93a", "leaf": "#7fca3f", "sea": "#58b4ec", "night": "#7a66c9"}


def digits(number, size, y=0):
    """A number with the outline of white texts. Its middle is at (0, y)."""
    place = (f'y="{y + size * 0.345:.1f}" text-anchor="middle" font-family="Fredoka" font-weight="600"'
             f' font-size="{size}"')
    return (f'<text {place} fill="none" stroke="{INK}" stroke-width="{size * 0.2:.1f}"'
            f' stroke-linejoin="round">{number}</text><text {place} fill="#ffffff">{number}</text>')


def rosette(paint, inside):
    """A medal with two ribbons below."""
    ribbons = "".join(
        path(f"M{side * 4} 8L{side * 20} 30L{side * 11} 29L{side * 5} 36L{-side * 4} 12z", paint.lip, 2.4)
        for side in (-1, 1))
    edge = "".join(moved(0, 0, circle(0, -20, 6.5, paint.body, 2.4), turn=turn) for turn in range(0, 360, 30))
    middle = circle(0, 0, 20, paint.body) + circle(0, 0, 15, paint.shine, 1.6, line=paint.lip)
    return ribbons + edge + middle + inside


def rankings():
    drawn = [fixed(f"rank_list_icon_{name}", 38, rosette(paint, digits(place, 24)))
             for place, (name, paint) in enumerate(zip(PLACES, GRADES), 1)]
    for ranking, (picture, ground) in RANKINGS.items():
        paint = GROUNDS[ground]
        drawn += [
            fixed(f"rank_{ranking}", 38, disc(34, paint) + emoji(picture, 0, -2, 44)),
            fixed(f"rank_{ranking}_s", 26, disc(22, paint) + emoji(picture, 0, -1, 28)),
            fixed(f"rank_score_{ranking}", 18, emoji(picture, 0, 0, 34)),
        ]
        drawn += [fixed(f"rank_{ranking}_{grade}", 38, rosette(metal, emoji(picture, 0, 0, 26)))
                  for grade, metal in enumerate(GRADES, 1)]
    return drawn


def crest(colour):
    """A guild's shield, without the sign on it."""
    half = "M0 -58Q24 -44 48 -50V6Q46 42 0 60"
    shield = half + "Q-46 42 -48 6V-50Q-24 -44 0 -58z"
    field = path(shield, light(colour, 0.2), 3, line=GOLD.lip) + path(half + "z", dark(colour, 0.12), opacity=0.55)
    rim = faded(0.3, moved(0, 5, path(shield, NIGHT))) + path(shield, GOLD.body, 4)
    return rim + moved(0, 0, field, 0.82)


def guilds():
    """The guilds' signs and shields, the medals for the places of their members, and the stages of their
    orders."""
    drawn = [fixed(f"guild_sign_{name}", 36, emoji(picture, 0, 0, 66)) for name, picture in GUILD_SIGNS.items()]
    drawn += [fixed(f"guild_colour_{name}", 66, crest(colour)) for name, colour in GUILD_COLOURS.items()]
    for rank in range(MOST_MEMBERS + 1):
        metal = GRADES[min(rank, 4) - 1] if rank else MOSS
        drawn.append(fixed(f"CofC_icon_num_{rank}", 38, rosette(metal, digits(rank or "–", 22))))
    return drawn + [fixed(f"CofC_icon_stage_{stage}", 38, rosette(paint, emoji("Wrapped present", 0, 0, 26)))
                    for stage, paint in enumerate((GREEN, BLUE, RED, VIOLET, GOLD, GRAY), 1)]


def calendar(days):
    """A calendar that shows for how many days somebody is hired."""
    rings = "M-13 -31v12M13 -31v12"
    return (box(-30, -26, 60, 60, 10, INK) + box(-27, -23, 54, 54, 8, PAPER)
            + path("M-27 -9v-6q0 -8 8 -8h38q8 0 8 8v6z", RED.body) + stroke(rings, INK, 7)
            + stroke(rings, GRAY.shine, 3) + digits(days, 32, 11))


def heap(picture, count):
    """A heap of the same picture. A larger `count` makes a larger heap."""
    places = [(0, 8), (-24, 14), (24, 14), (-12, -12), (13, -12), (0, 26), (-34, -4), (34, -4)][:count]
    return "".join(emoji(picture, x, y, 46) for x, y in sorted(places, key=lambda place: place[1]))


def store():
    spring = emoji("Wrapped present", 0, 8, 92) + emoji("Tulip", -34, -16, 44) + emoji("Gem stone", 32, 30, 40)
    return [
        *(fixed(f"gems_{size}", 60, heap("Gem stone", count)) for size, count in enumerate((1, 3, 5, 8), 1)),
        *(fixed(f"coins_{size}", 60, heap("Coin", count)) for size, count in enumerate((2, 5, 8), 1)),
        fixed("pack_spring", 60, spring),
    ]


def pictures():
    hire = [fixed(f"Hire_icon_Contract_D{days}", 36, calendar(days)) for days in (1, 3, 7, 30)]
    market = [fixed(f"trade_tag_marketLv_{level}", 38, rosette(paint, digits(level, 22)))
              for level, paint in enumerate((BRONZE, GRAY, GOLD), 1)]
    sparkles = emoji("Sparkles", -60, -34, 30) + emoji("Sparkles", 58, 36, 34)
    market.append(fixed("advert", 76, sparkles + emoji("Cheering megaphone", 0, 0, 112)))
    return hire + market + rankings() + guilds() + store()
