"""The value of things. All prices and rewards are computed from one number, the value of a thing in coins."""
from math import ceil, floor, sqrt

from source import amounts, kind, seconds, things, whole

COINS_A_GEM = 25
POSIES = 43

flowers = things("flowers")
trees = things("trees")
materials = things("materials")
recipes = things("recipes")
fruits = {int(tree["fruit"]): tree for tree in trees.values()}


def nearest(number):
    return floor(number + 0.5)


def minutes(text):
    return seconds(text) / 60


def flower_value(flower):
    return 2 + 2.6 * sqrt(minutes(flower["grows"]))


def fruit_value(tree):
    return 4 + 2.6 * sqrt(minutes(tree["ripens"]))


def made_value(recipe):
    return 1.2 * total(amounts(recipe["needs"])) + 3 * sqrt(minutes(recipe["time"]))


def value(thing):
    """The value of one piece. 0 for things without a value."""
    if thing in flowers:
        return nearest(flower_value(flowers[thing]))
    if thing in fruits:
        return nearest(fruit_value(fruits[thing]))
    if thing in materials:
        return whole(materials[thing]["value"])
    if thing in recipes:
        return ceil(made_value(recipes[thing]))
    return 0


def total(pairs):
    return sum(value(thing) * count for thing, count in pairs)


def flower_experience(flower):
    return nearest(1.2 + 0.7 * sqrt(minutes(flower["grows"])))


def made_experience(thing):
    return nearest(2 + 0.12 * value(thing) ** 0.95)


def building_experience(price):
    return nearest(5 + sqrt(price))


def letter_coins(asked):
    return nearest(1.3 * total(asked) + 3)


def letter_experience(asked):
    return nearest(3 + 0.45 * total(asked) ** 0.97)


def quick_buy(thing):
    """The price in gems for buying one piece at once."""
    return max(0.2, round(1.3 * value(thing) / COINS_A_GEM, 2)) if value(thing) else 0


def stand_price(thing):
    """Customers come for flowers and posies, and pay less for anything else."""
    return value(thing) - 1 if thing in flowers or kind(thing) == POSIES else nearest(0.8 * value(thing))


def stand_seconds(thing):
    return nearest(8 + 2.5 * value(thing))


def market_prices(thing):
    """The lowest and the highest price that a seller may ask for."""
    return max(1, nearest(0.7 * value(thing))), nearest(1.4 * value(thing))


def market_experience(thing):
    return value(thing) // 10 + 1


def guild_score(thing):
    return value(thing) // 5 + 1


def guild_medals(thing):
    return value(thing) // 20 + 1


def shop_price(thing):
    """The price of one piece in shops. It is always more than customers, the market and trains pay."""
    return nearest(1.4 * value(thing)) + (3 if thing in flowers else 0)
