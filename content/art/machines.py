"""The skeletons of everything that moves but isn't a person: workshops at work, building sites, truck,
trains, till and tools."""
from dataclasses import replace
from functools import cache

import effects
import shop
import vehicles
import workshops
from iso import point
from skeletons import Skeleton, of, swing
from svg import moved

PUFFS = 3
BOUQUET = ("paper_back", "bunch", "paper_front")
LARGE = 2.5  # how much larger a few things are in windows than on the map
AT_WORK = {  # for each workshop, what rises from it and where, in steps
    25010001: ("smoke", (66, 26, 156)), 25020001: ("pollen", (40, 40, 44)), 25030001: ("smoke", (141, 9, 109)),
    25040001: ("petal", (46, 118, 206)), 25060001: ("spark", (22, 70, 40)), 25070001: ("chip", (12, 59, 30)),
    25080002: ("dust", (20, 116, 40)), 25090001: ("smoke", (92, 88, 142)), 25170001: ("smoke", (134, 50, 88)),
    27010001: ("petal", (50, 50, 46)), 27050001: ("smoke", (60, 40, 156)),
}


@cache
def drawings(family):
    return {picture.name: picture for picture in family.pictures()}


def effect(name):
    return of("effects", drawings(effects)[name])


def pictures():
    """Things of the map for windows, where the pictures of the map would be blurred."""
    shown = [drawings(vehicles)["truck_coming"], *(drawings(effects)[name] for name in ("heart", *BOUQUET))]
    return [
        replace(picture, name=f"large_{picture.name}", svg=moved(0, 0, picture.svg, LARGE),
                size=tuple(LARGE * side for side in picture.size),
                origin=tuple(LARGE * side for side in picture.origin)) for picture in shown
    ]


def large(name):
    return of("presents", next(picture for picture in pictures() if picture.name == f"large_{name}"))


def rising(length, phase, far=(14, 58), sizes=(0.6, 2)):
    """A puff that rises, grows, fades and then begins again. `phase` is its state at the start, from 0 to
    1."""
    moves, scales, colours = [], [], []
    turn = 1 - phase

    def add(time, reached):
        size = sizes[0] + (sizes[1] - sizes[0]) * reached
        moves.append([round(time * length, 3), far[0] * reached**2, far[1] * reached])
        scales.append([round(time * length, 3), size, size])
        colours.append([round(time * length, 3), see_through(min(1, 2 * (1 - reached)))])

    for step in range(7):
        add(turn * step / 6, phase + turn * step / 6)
    for step in range(7 if phase else 0):
        add(max(turn + phase * step / 6, turn + 0.001), phase * step / 6)
    return {"move": moves, "scale": scales}, {"color": colours}


def see_through(share):
    return f"ffffff{round(share * 255):02x}"


def puffs(made, picture, place, parent="root"):
    """Puffs that stay hidden until an animation shows them with `puffing`."""
    x, y = point(*place)
    for k in range(PUFFS):
        made.bone(f"puff{k}", parent, x, -y).slot(f"puff{k}", f"puff{k}", picture, hidden=True)


def puffing(length):
    bones, slots = {}, {}
    for k in range(PUFFS):
        bones[f"puff{k}"], slots[f"puff{k}"] = rising(length, k / PUFFS)
        slots[f"puff{k}"]["attachment"] = [[0, f"puff{k}"]]
    return bones, slots


def workshop(number):
    what, place = AT_WORK[number]
    made = Skeleton().bone("root").slot("house", "root", of("workshops", drawings(workshops)[str(number)]))
    puffs(made, effect(what), place)
    bones, slots = puffing(1.8)
    hop = {"root": {"scale": [[0, 1, 1], [0.12, 1.03, 0.96], [0.26, 0.985, 1.03], [0.4, 1, 1]]}}
    made.animate("idle", {"root": {"scale": [[0, 1, 1], [1, 1, 1]]}})
    made.animate("start", hop)
    made.animate("working",
                 {"root": {"scale": swing(1.8, (1, 1), (1.006, 0.988), (1, 1),
                                          (1.006, 0.988))}, **bones}, slots)
    return made.animate("off", hop)


def site():
    """A building site with hammering, which goes on until the building is finished."""
    made = Skeleton().bone("root").slot("site", "root", of("workshops", drawings(workshops)["build_1"]))
    puffs(made, effect("dust"), (16, 104, 70))
    x, y = point(10, 96, 78)
    made.bone("hammer", "root", x + 16, -y - 14, scale=0.75).slot("hammer", "hammer", effect("hammer"))
    bones, slots = puffing(1.2)
    return made.animate(
        "build", {
            "hammer": {
                "turn": [[0, -20], [0.22, 55], [0.3, 48], [0.6, -20], [0.82, 55], [0.9, 48], [1.2, -20]]
            }, **bones
        }, slots)


def ribbon():
    """A new house under a cloth. The cloth moves until the player opens it."""
    made = Skeleton().bone("root").slot("cloth", "root", of("workshops", drawings(workshops)["build_2"]))
    return made.animate("wait", {"root": {"scale": swing(1.6, (1, 1), (1.02, 0.975), (0.99, 1.02))}})


def truck(picture, middle):
    """`middle` is the x of the middle of the truck's top, counted from its origin."""
    made = Skeleton().bone("root").slot("truck", "root", of("vehicles", drawings(vehicles)[picture]))
    made.bone("crate", "root", middle, 84, scale=0.9).slot("crate", "crate", effect("bunch"), hidden=True)
    for k, x in enumerate((-11, 0, 11)):
        made.bone(f"coin{k}", "root", middle + x, 104 + 5 * (k == 1)).slot(f"coin{k}", f"coin{k}",
                                                                           effect("coin"), hidden=True)
    coins = {f"coin{k}": {"attachment": [[0, f"coin{k}"]]} for k in range(3)}
    breath = swing(1.6, (1, 1), (1.012, 0.98))
    shaking = {"root": {"move": swing(0.24, (0, 0), (0, 1.4))}}
    made.animate("idle_huxi", {"root": {"scale": breath}})
    made.animate("idle_hushou",
                 {"root": {"scale": swing(2.4, (1, 1), (1, 1), (1.03, 0.95), (0.98, 1.03), (1, 1), (1, 1))}})
    made.animate(
        "pickup_item", {
            "crate": {
                "move": [[0, 0, 40], [0.5, 0, -34], [0.9, 0, -34]], "scale": [[0, 0.6, 0.6], [0.3, 0.6, 0.6],
                                                                              [0.5, 0.1, 0.1]]
            }, "root": {"scale": [[0, 1, 1], [0.5, 1, 1], [0.62, 1.05, 0.92], [0.9, 1, 1]]}
        }, {"crate": {"attachment": [[0, "crate"], [0.5, ""]]}})
    made.animate("pickup_move", shaking).animate("move_empty", shaking)
    made.animate("pickup_shiningcoin", {
        f"coin{k}": {"move": swing(0.9, (0, 0), (0, 5)) if k % 2 else swing(0.9, (0, 5), (0, 0))}
        for k in range(3)
    }, coins)
    return made.animate("pickup_getcoin", {
        f"coin{k}": {"move": [[0, 0, 0], [0.5, 14 * (k - 1), 46]]} for k in range(3)
    }, {
        slot: {**tracks, "color": [[0, see_through(1)], [0.3, see_through(1)], [0.6, see_through(0)]]}
        for slot, tracks in coins.items()
    })


def locomotive(number, chimney):
    made = Skeleton().bone("root").bone("engine", "root").slot("engine", "engine",
                                                               of("vehicles",
                                                                  drawings(vehicles)[number]))
    if chimney:
        puffs(made, effect("smoke"), chimney)
    bones, slots = puffing(1.4) if chimney else ({}, {})
    slow, slow_slots = puffing(3) if chimney else ({}, {})
    made.animate("idle", {"engine": {"scale": swing(3, (1, 1), (1.004, 0.99))}, **slow}, slow_slots)
    return made.animate("move", {"engine": {"move": swing(0.35, (0, 0), (0, 1.2))}, **bones}, slots)


def wagon(name):
    parts = drawings(vehicles)
    made = Skeleton().bone("root").bone("cargo", "root").slot("wagon", "root", of("vehicles", parts[name]))
    made.slot("cargo", "cargo", of("vehicles", parts[name + "_cargo"]), hidden=True)
    full = {"cargo": {"attachment": [[0, "cargo"]]}}
    shaking = {"root": {"move": swing(0.35, (0, 0.8), (0, 0))}}
    still = {"root": {"move": [[0, 0, 0], [1, 0, 0]]}}
    made.animate("idle_empty", still).animate("idle_full", still,
                                              full).animate("move_empty",
                                                            shaking).animate("move_full", shaking, full)
    return made.animate("fill", {"cargo": {"move": [[0, 0, 50], [0.35, 0, 0], [0.45, 0, 4], [0.55, 0, 0]]}},
                        full)


def till():
    made = Skeleton().bone("root").slot("till", "root", of("shop", drawings(shop)["28110001"]))
    x, y = point(24, 50, 76)
    for k in range(3):
        made.bone(f"coin{k}", "root", x + (k - 1) * 9, -y).slot(f"coin{k}", f"coin{k}", effect("coin"),
                                                                hidden=True)
    shown = {
        f"coin{k}": {
            "attachment": [[0, f"coin{k}"]], "color": [[0, see_through(1)], [0.45, see_through(1)],
                                                       [0.7, see_through(0)]]
        } for k in range(3)
    }
    made.animate("cashingmachine_check",
                 {"root": {"scale": [[0, 1, 1], [0.15, 1.03, 0.95], [0.3, 0.99, 1.03], [0.45, 1, 1]]}})
    return made.animate("cashingmachine_getcoins",
                        {f"coin{k}": {"move": [[0, 0, -6], [0.7, (k - 1) * 12, 40]]} for k in range(3)}, shown)


def butterfly(colour):
    made = Skeleton().bone("root").bone("left", "root", scale=[-1, 1]).bone("right", "root")
    wing = effect(f"wing_{colour}")
    made.slot("left", "left", wing).slot("right", "right", wing).slot("body", "root",
                                                                      effect(f"butterfly_{colour}"))
    beat = {"scale": swing(0.3, (1, 1), (0.25, 1))}
    return made.animate("fly", {"left": beat, "right": beat})


def shears():
    """The scissors are open, and close for each cut."""
    made = Skeleton().bone("root")
    for side, angle in (("left", 22), ("right", -22)):
        made.bone(side, "root", angle=angle).slot(side, side, effect(f"shear_{side}"))
    made.slot("screw", "root", effect("shear_screw"))
    return made.animate("animation", {"left": {"turn": swing(0.5, 0, -20)}, "right": {"turn": swing(0.5, 0, 20)}})


def tool(picture, keys, thrown):
    """A tool that works on the mine's rock. Places are counted from the corner in front of it."""
    made = Skeleton().bone("root", y=74).bone("tool", "root").slot("tool", "tool", effect(picture))
    puffs(made, effect(thrown), (0, 0, -20))
    bones, slots = puffing(1)
    return made.animate("animation", {"tool": keys, **bones}, slots)


def demonstration():
    """What June shows with her hand: how to drag a house onto the grass, and how to wrap flowers."""
    made = Skeleton().bone("root")
    made.bone("meadow", "root", 90, -30).slot("meadow", "meadow", effect("meadow"), hidden=True)
    made.bone("shop_place", "root", -210, 40).slot("shop_place", "shop_place", effect("shop_place"), hidden=True)
    made.bone("house", "root", 0, -70, scale=0.9).slot("house", "house",
                                                       of("workshops",
                                                          drawings(workshops)["25010001"]), hidden=True)
    made.bone("bouquet", "root", 0, -20, scale=2.4)
    for name in BOUQUET:
        made.bone(name, "bouquet", scale=1 / LARGE).slot(name, name, large(name), hidden=True)
    made.bone("hand", "root").slot("hand", "hand", effect("hand"))
    made.animate(
        "drag_build", {
            "house": {
                "move": [[0, -210, 66], [0.5, -210, 66], [1.7, 90, -8], [2.6, 90, -8]],
                "scale": [[0, 0.5, 0.5], [0.5, 0.5, 0.5], [1, 1, 1]]
            },
            "hand": {
                "move": [[0, -140, -50], [0.5, -196, 0], [1.7, 112, -66], [2.2, 170, -110], [2.6, 170, -110]]
            }
        }, {name: {"attachment": [[0, name]]} for name in ("meadow", "shop_place", "house")})
    return made.animate(
        "wrap", {
            "paper_back": {"scale": [[0, 0.2, 0.2], [0.4, 1, 1]]}, "bunch": {
                "move": [[0, 0, 36], [0.5, 0, 36], [1.1, 0, 14], [2.6, 0, 14]]
            }, "paper_front": {"scale": [[0, 0.01, 1], [1.2, 0.01, 1], [1.6, 1, 1]]},
            "hand": {"move": [[0, 70, 90], [0.5, 70, 90], [1.1, 70, -20], [1.6, 30, -70], [2.6, 130, -110]]}
        }, {name: {"attachment": [[0, ""], [start, name]]} for name, start in zip(BOUQUET, (0, 0, 1.2))})


def first_order():
    """The truck brings the first reward, with flying hearts above it."""
    made = Skeleton().bone("root").bone("truck", "root", scale=1.6 / LARGE)
    made.slot("truck", "truck", large("truck_coming"))
    for k in range(5):
        made.bone(f"heart{k}", "root", 24 + 44 * (k - 2), 176 + 16 * (k % 2),
                  scale=1.4 / LARGE).slot(f"heart{k}", f"heart{k}", large("heart"))
    hearts = {
        f"heart{k}": {
            "scale": [[0, 0.01, 0.01], [0.9 + 0.1 * k, 0.01, 0.01], [1.15 + 0.1 * k, 1.2, 1.2],
                      [1.3 + 0.1 * k, 1, 1]], "move": [[0, 0, 0], [1.3, 0, 0], [2.6, 0, 16]]
        } for k in range(5)
    }
    return made.animate(
        "story_order", {
            "truck": {
                "move": [[0, 420, 210], [0.9, 0, 0], [2.6, 0, 0]], "scale": [[0, 1, 1], [0.9, 1, 1],
                                                                             [1, 1.06, 0.92], [1.15, 1, 1]]
            }, **hearts
        })


def skeletons(folder):
    made = {f"a{number}": workshop(number) for number in AT_WORK}
    made |= {
        "build_1": site(), "build_2": ribbon(), "truck_coming": truck("truck_coming", 16),
        "truck_going": truck("truck_going", -16), "28140101": locomotive("28140101", (24, 50, 96)),
        "28140201": locomotive("28140201", None), "coach": wagon("coach"), "28110001": till(),
        "scissors": shears(), "demo": demonstration(), "first_order": first_order()
    }
    made |= {name: wagon(name) for name in vehicles.WAGONS}
    made |= {f"butterfly_{colour}": butterfly(colour) for colour in ("pink", "blue", "yellow")}
    made |= {
        "chutou": tool("pickaxe", {"turn": [[0, -35], [0.3, 50], [0.4, 44], [1, -35]]}, "stone"),
        "i42070002": tool("drill", {"move": swing(0.12, (0, 0), (1.5, -2), (-1.5, 0))}, "dust"),
        "i42070003": tool("charge", {"scale": swing(0.5, (1, 1), (1.08, 0.94))}, "spark")
    }
    for name, skeleton in made.items():
        skeleton.write(folder, name)
