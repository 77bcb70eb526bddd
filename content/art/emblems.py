"""Small pictures of what is also in the town, so that it looks the same on buttons and in lists. They are 32 wide and
high."""
from flowers import KINDS, WATER_KINDS, flower, lily_pad
from heads import LOOKS, person
from houses import blossom
from kit import GOLD, box
from station import PEN, slow_engine, wheel
from svg import circle, inked, moved, path, sunlit


def coin():
    """A coin with the flower of the game's name."""
    paint, gold = sunlit(GOLD.body)
    petals = "".join(moved(16, 16, circle(0, -5.2, 4.2, "#ffdc7a"), turn=72 * k) for k in range(5))
    return (paint + circle(16, 16, 14, gold) + circle(16, 16, 10.6, "#f0a92c", 0.9, line="#d9922a") + petals
            + circle(16, 16, 2.6, "#f0a92c"))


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


EMBLEMS = {"Coin": coin(), "Friends": friends(), "Train": train(), "Truck": truck()}
EMBLEMS |= {name: moved(16, 29.4, flower(0, 0, head, 14), 1.12) for name, (_, head, _, _) in KINDS.items()}
EMBLEMS |= {name: moved(17, 17, lily_pad(0, 6) + head, 1.1) for name, (_, head, _) in WATER_KINDS.items()}
