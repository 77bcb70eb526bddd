"""Small pictures of a fixed size for windows: round buttons, marks on corners, signs on buttons and tabs."""
import math

from emoji import emoji
from kit import BLUE, GOLD, GREEN, INK, NIGHT, PAPER, RED, SAND, WOOD_DARK, Paint, box, fixed
from sheet import Picture
from svg import circle, cut_out, dark, faded, moved, path, polygon, stroke

GLYPHS = {  # pen strokes around (0, 0), 24 wide at most
    "close": "M-7 -7L7 7M7 -7L-7 7",
    "tick": "M-8 1L-3 6L8 -6",
    "plus": "M-8 0H8M0 -8V8",
    "minus": "M-8 0H8",
    "left": "M4 -8L-4 0L4 8",
    "right": "M-4 -8L4 0L-4 8",
    "up": "M-8 4L0 -4L8 4",
    "down": "M-8 -4L0 4L8 -4",
    "back": "M8 0H-7M-1 -7L-8 0L-1 7",
    "turn": "M8.5 2.5A9 9 0 1 1 5 -7M6.5 -12.5L5.6 -6.6L-.4 -7.2",
    "help": "M-5 -5.5A5.2 5.2 0 1 1 1.6 0Q0 .8 0 3M0 8.6v.2",
    "bin": "M-9 -6H9M-3 -6V-9H3V-6M-7 -6L-5.8 9H5.8L7 -6M-2 -2L-1.6 5M2 -2L1.6 5",
    "store": "M0 -10V1M-5 -4L0 1L5 -4M-9 2V8H9V2",
    "edit": "M-8 8L-7 3L4 -8L8 -4L-3 7z",
    "search": "M5.5 -1.5A7 7 0 1 1 5.4 -2M3.5 3.5L9 9",
    "send": "M-9 -1L9 -8L3 9L-1 1z",
}
FINE = ("bin", "store", "edit", "search", "send")  # glyphs that need a thinner pen

ROUND_BUTTONS = {  # radius, paint, glyph, and more names
    "close": (28, RED, "close"),
    "help": (28, BLUE, "help"),
    "search": (28, BLUE, "search"),
    "refresh": (28, BLUE, "turn", "common_button_refresh"),
    "send": (28, GREEN, "send"),
    "arrow_left": (22, GOLD, "left"),
    "arrow_right": (22, GOLD, "right"),
    "arrow_up": (22, GOLD, "up"),
    "arrow_down": (22, GOLD, "down"),
    "plus": (22, GREEN, "plus"),
    "minus": (22, GREEN, "minus"),
    "edit": (22, BLUE, "edit"),
    "more": (18, GREEN, "plus"),
    "no": (32, RED, "close"),
    "yes": (32, GREEN, "tick"),
    "turn": (32, BLUE, "turn"),
    "store": (32, BLUE, "store"),
    "bin": (36, RED, "bin", "tear"),
    "back": (40, BLUE, "back"),
}

GROUNDS = {  # the backgrounds of the large buttons on the main screen
    "gold": Paint("#ffe49a", "#ffd35c", "#f0a52e"),
    "green": Paint("#d0f0a2", "#b6e37c", "#82bd48"),
    "pink": Paint("#ffdfe6", "#ffc2cf", "#ef8ea4"),
    "blue": Paint("#dff1ff", "#bfe3ff", "#7fb9e8"),
    "cream": Paint("#fff1e0", "#ffe2c9", "#efb386"),
    "gray": Paint("#e9f5f9", "#cfe3ea", "#9dbcc8"),
}

SIGNS = {  # for each height: the names, and those of the small pictures
    144: {
        "large_clock": "Hourglass with flowing sand", "large_cup": "Trophy", "large_friends": "Friends",
        "large_lock": "Lock", "large_mail": "Mail", "large_star": "White medium star",
    },
    96: {"plug": "Electric plug"},
    72: {
        "specialBuilt_icon_bubble_newQuest120": "Memo",
        "specialBuilt_icon_intimacy_120x120": "Sparkling heart",
    },
    64: {
        "to_board": "Clipboard", "to_build": "House", "to_collection": "Jigsaw puzzle piece",
        "to_developer": "Wrench", "to_fair": "Tent", "to_friends": "Friends",
        "to_guild": "Guild hall", "to_handbook": "Open book", "to_mail": "Mail",
        "to_messages": "Speech balloon", "to_news": "Newspaper", "to_offer": "Shopping bags", "to_orders": "Truck",
        "to_presents": "Wrapped present", "to_settings": "Gear", "to_trains": "Train",
        "icoupon": "Admission tickets", "iticket": "Ticket", "main_photo_1": "Link symbol",
        "main_photo_2": "Waving hand sign", "bulb": "Electric light bulb",
    },
    60: {
        "activity_icon": "Party popper", "activity_icon1": "Newspaper", "activity_icon2": "Calendar",
        "activity_icon3": "Tent", "activity_qian": "Money bag",
    },
    48: {"icoin": "Coin", "igem": "Gem stone", "istar": "White medium star"},
    44: {
        "crop_tab_all": "Bouquet", "crop_tab_blue": "Lavender", "crop_tab_red": "Tulip",
        "crop_tab_white": "Lily", "crop_tab_yellow": "Sunflower",
        "flowershop_ted_icon_1": "Bouquet", "flowershop_ted_icon_2": "Package",
        "fs_tab_icon_decoration": "Fountain", "fs_tab_icon_field": "Seedling", "fs_tab_icon_flowerShop": "Bouquet",
        "fs_tab_icon_trees": "Tree", "fs_tab_icon_workshop": "House",
        "mail_tag_read": "Envelope", "mail_tag_unread": "Love letter",
        "shop_tag_flower": "Tulip", "shop_tag_gift": "Wrapped present", "shop_tag_packing": "Ribbon",
        "suit_16900001": "Potted plant", "suit_16900003": "Airplane", "suit_16900004": "Tulip",
        "suit_16900005": "Rose", "suit_16900006": "Carousel horse", "suit_16900008": "Bouquet",
        "clippings": "Black scissors", "clock": "Hourglass with flowing sand", "cup": "Trophy", "film": "Clapper board", "gift": "Wrapped present",
        "globe": "Earth globe europe-africa", "guild_deputy": "Glowing star", "guild_head": "Crown",
        "home": "House", "key": "Key", "like": "Heart",
        "lock": "Lock", "members": "Friends", "music": "Musical note", "pencil": "Pencil",
        "search_for": "Left-pointing magnifying glass", "shop": "Shopping bags", "sound": "Bell",
        "sparkles": "Sparkles", "tasks": "Scroll",
    },
}
SMALL_TABS = {  # the chosen tab is larger, and its name ends with 2
    "fs_button_class_activity": "Balloon",
    "fs_button_class_floor": "Frame with picture",
    "fs_button_class_furniture": "Couch and lamp",
    "fs_button_class_planter": "Shopping bags",
    "fs_button_class_statue": "Rabbit face",
    "fs_button_class_water": "Droplet",
    "fs_button_class_wattle": "Brick",
    "fs_button_class_wood": "Wood",
}


def disc(radius, paint):
    """The body of a round button."""
    bend = radius * 0.7
    gloss = f"M{-radius * 0.55} {-radius * 0.38}A{bend} {bend} 0 0 1 {radius * 0.3} {-radius * 0.62}"
    return (circle(0, 4, radius, NIGHT, opacity=0.3) + circle(0, 0, radius, INK)
            + circle(0, 0, radius - 3, paint.lip) + circle(0, -2, radius - 4.5, paint.shine)
            + circle(0, -0.5, radius - 6, paint.body) + faded(0.6, stroke(gloss, "#ffffff", radius * 0.12)))


def round_button(name, radius, paint, glyph, *also):
    pen = 4 if glyph in FINE else 4.6
    sign = stroke(GLYPHS[glyph], INK, pen + 3.4) + stroke(GLYPHS[glyph], "#ffffff", pen)
    return fixed(name, radius + 4, disc(radius, paint) + moved(0, -1, sign, radius / 24), also)


def way(turn, paint=GOLD):
    """An arrow from one thing to another. It isn't a button, as buttons are round."""
    return moved(0, 0, path("M-13 -5.5H0V-13L14 0L0 13V5.5H-13z", paint.body, 2.6, line=INK), turn=turn)


def grounds():
    """The backgrounds of large buttons. The game puts a picture over them."""
    return [fixed(f"{name}_{colour}", radius + 4, disc(radius, paint))
            for name, radius in (("place", 46), ("spot", 32)) for colour, paint in GROUNDS.items()]


def signs():
    drawn = [fixed(name, size / 2, emoji(picture, 0, 0, size))
             for size, named in SIGNS.items() for name, picture in named.items()]
    for name, picture in SMALL_TABS.items():
        drawn += [fixed(name, 20, emoji(picture, 0, 0, 40)), fixed(name + "2", 24, emoji(picture, 0, 0, 48))]
    return drawn


def flower(x, y, radius, petals="#ff7fa5", heart="#ffd84d"):
    """The flower of the game's name. It turns while the game loads something."""
    turns = [k * math.tau / 5 for k in range(5)]
    places = [(x + radius * 0.62 * math.sin(turn), y - radius * 0.62 * math.cos(turn)) for turn in turns]
    return ("".join(circle(a, b, radius * 0.5, petals, radius * 0.12) for a, b in places)
            + "".join(circle(a, b, radius * 0.42, petals) for a, b in places)
            + circle(x, y, radius * 0.36, heart, radius * 0.08, line=dark(heart, 0.3)))


def tick():
    """The mark for something that is reached or ready."""
    return (circle(0, 0, 17, "#ffffff") + circle(0, 0, 14.5, "#5fae2e")
            + stroke("M-6.5 .7l4.6 4.9l8.1 -9", "#ffffff", 4))


def dot(radius):
    """The mark for something new. The larger one has room for a number."""
    return (circle(0, 2, radius, NIGHT, opacity=0.3) + circle(0, 0, radius, "#ffffff")
            + circle(0, 0, radius - 2.5, "#ee4438"))


def starred_dot():
    corners = [((9 if k % 2 == 0 else 4.2) * math.sin(k * math.pi / 5),
                (9 if k % 2 == 0 else 4.2) * -math.cos(k * math.pi / 5)) for k in range(10)]
    return dot(15) + polygon(corners, "#ffe68a")


def sold_out():
    """A mark over a place of a shelf whose goods are sold."""
    sign = "M-13 1L-4 11L14 -11"
    return faded(0.9, circle(0, 0, 30, PAPER, 3)) + stroke(sign, INK, 12) + stroke(sign, GREEN.body, 7)


def pin(color):
    return (circle(0, 3, 9, NIGHT, opacity=0.25) + circle(0, 0, 9, INK) + circle(0, 0, 7, color)
            + circle(-2, -3, 2.4, "#ffffff", opacity=0.8))


def awning():
    """Striped cloth for the top of shops and boards. The tile has two stripes."""
    drawn = box(0, 8, 64, 40, 0, NIGHT, opacity=0.2)
    for x, cloth in ((0, "#ff8a7a"), (32, PAPER)):
        drawn += path(f"M{x} 5h32v30a16 13 0 0 1 -32 0z", cloth, 2)
        drawn += path(f"M{x + 1} 29h30v6a15 12 0 0 1 -30 0z", dark(cloth, 0.3), opacity=0.35)
    drawn += box(-4, 0, 72, 13, 0, INK) + box(-4, 3, 72, 7, 0, "#f2c084")
    return Picture("awning", drawn, (64, 50), (32, 0), trim=False, repeated=True)


def foot():
    """Points from a plate or bubble to the thing that it belongs to."""
    drawn = path("M2 0h36l-18 22z", INK, 3) + path("M5 -2h30l-15 19z", SAND)
    return Picture("foot", drawn, (40, 26), (20, 0), trim=False)


def ring(paint):
    """A circle that fills while a finger is held on something."""
    return circle(0, 0, 30, "none", 9, line=paint)


def rays(count=14, radius=200, colour="#ffe9a0"):
    """Beams of light around a celebration. The game shows them much larger."""
    turns = [(math.tau * (k - 0.24) / count, math.tau * (k + 0.24) / count) for k in range(count)]
    beams = "".join("M0 0" + "".join(f"L{radius * math.cos(turn):.1f} {radius * math.sin(turn):.1f}" for turn in pair)
                    + "z" for pair in turns)
    return path(beams, colour) + circle(0, 0, radius * 0.2, colour)


def beams():
    """Beams of light on a coloured background, for behind something valuable."""
    side = 160
    lit = moved(side / 2, side / 2, rays(radius=side, colour="#ffffff"))
    return Picture("beams", cut_out("beams", box(0, 0, side, side, 12, "#fff"), lit), (side, side),
                   (side / 2, side / 2), trim=False)


def pictures():
    return [
        *(round_button(name, *look) for name, look in ROUND_BUTTONS.items()),
        *(fixed(f"way_{name}", 20, way(turn)) for name, turn in (("right", 0), ("down", 90), ("up", -90))),
        fixed("way_down_blue", 20, way(90, BLUE)),
        *grounds(),
        *signs(),
        fixed("tick", 17, tick(), ("tag_okey", )),
        fixed("large_tick", 34, f'<g transform="scale(2)">{tick()}</g>'),
        fixed("heart", 13, emoji("Heart", 0, 0, 26)),
        fixed("new", 12, dot(10)),
        fixed("badge", 17, dot(15)),
        fixed("new_mark", 17, starred_dot()),
        fixed("sold_out", 34, sold_out()),
        fixed("level", 46, circle(0, 5, 38, NIGHT, opacity=0.3) + circle(0, 0, 38, WOOD_DARK) + circle(0, -1, 33, "#fff3cf")
              + emoji("White medium star", 0, -2, 66, line=0)),  # without a brown line, as a number stands on it
        fixed("avatar", 36, circle(0, 3, 32, NIGHT, opacity=0.25) + circle(0, 0, 32, PAPER, 3)),
        fixed("wait", 48, flower(0, 0, 40)),
        fixed("rays", 200, rays()),
        fixed("rays_white", 200, rays(colour="#ffffff")),
        fixed("ring", 38, ring(GREEN.body)),
        fixed("ring_back", 38, circle(0, 0, 30, "none", 15, line=INK) + ring(PAPER)),
        fixed("cofc_icon_invitation", 40, disc(36, GROUNDS["blue"]) + emoji("Envelope", 0, -2, 46)),
        fixed("cofc_icon_order", 40, disc(36, GROUNDS["green"]) + emoji("Truck", 0, -1, 48)),
        fixed("cofc_icon_order_reward", 40, disc(36, GROUNDS["gold"]) + emoji("Wrapped present", 0, -2, 48)),
        *(fixed(f"pin{i + 1}", 13, pin(color)) for i, color in enumerate((RED.body, BLUE.body, GOLD.body))),
        fixed("train_call", 25, circle(0, 3, 22, NIGHT, opacity=0.25) + circle(0, 0, 22, PAPER, 3)
              + emoji("Cheering megaphone", 0, -1, 32)),
        beams(),
        awning(),
        foot(),
    ]
