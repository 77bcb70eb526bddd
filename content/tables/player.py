"""The tables of the player's levels, and the constants of the game."""
import worth
from source import COINS, CONTENT, GEMS, amounts, expand, gains, kind, read, whole
from things import collected, decorations, depot_levels, levels

GEMS_A_LEVEL, GEMS_EVERY_FIFTH = 5, 20
COINS_A_LEVEL = 20
SEEDS = 3
GOAL_PRICE = 1000
RESTORED_INN = 28990002
# The last row isn't a real level. It only tells where the last level ends.
CLOSING_EXPERIENCE = 200000

table = read(CONTENT / "things" / "levels.tsv")


def curve():
    rows = [{"level": int(row["level"]), "exp": int(row["exp"])} for row in table]
    return rows + [{"level": len(rows) + 1, "exp": max(CLOSING_EXPERIENCE, rows[-1]["exp"] * 3 // 2)}]


def is_goal(thing):
    """Whether this is a decoration that players save for."""
    return whole(decorations.get(thing, {}).get("price")) >= GOAL_PRICE


def is_news(thing):
    """Whether the level-up window shows this thing: buildings, flowers, fruit, products and large
    decorations."""
    return is_goal(thing) or (kind(thing) in (25, 27, 28, 40, 42, 43) and thing != RESTORED_INN and thing not in depot_levels
            and (thing not in worth.materials or thing in worth.recipes))


def level_up(row):
    level = int(row["level"])
    new = sorted((thing for thing, needed in levels.items() if needed == level and is_news(thing)), key=is_goal)
    gems = GEMS_EVERY_FIFTH if level >= 10 and level % 5 == 0 else GEMS_A_LEVEL
    # Flowers are planted from flowers, so the player gets some as seeds. Collected flowers come from their
    # collection.
    seeds = [(thing, SEEDS) for thing in new if thing in worth.flowers and thing not in collected]
    rewards = [(GEMS, gems), (COINS, COINS_A_LEVEL * level)] + seeds + amounts(row["extra"])
    # A count of 0 means that the thing is only unlocked, not given.
    return {"level": level, "rewards": gains(rewards), "unlockResources": new, "counts": [0] * len(new),
            "isNews": [1] * len(new) + [0] * len(rewards)}


def level_ups():
    return [level_up(row) for row in table]


def constants():
    return [{row["constant"]: expand(row["value"]) for row in read(CONTENT / "things" / "constants.tsv")}]


TABLES = {
    "Module_profile_levelConfig": curve,
    "Module_profile_levelup_bonusConfig": level_ups,
    "Vd_gameConfig": constants,
}
