"""The tables of all things: what they are, where they may stand, and their prices in the shop."""
import json

import worth
from source import (COINS, COLLECTION_COINS, CONTENT, COST, GAIN, GEMS, amounts, costs, entity, gains, kind,
                    read, seconds, slots, subtype, things, whole)

GOODS_DEPOT, FLOWER_DEPOT = 2401, 2402
BED, POND, SHOP_DOOR, FAIR, TREE_WOOD, STAND = 2101, 2102, 2206, 2205, 2601, 2812
PLANE_TICKET, PLANE_TICKET_GEMS = 13000001, 8
SPARE_PIECE_COINS = 3
NO_LIMIT = 9999
TREE_LIMITS = "5:2;8:4;11:6;14:8;18:10"
TREE_PRICE_RISE = 40
HANDBOOK_STAGES = [2, 5, 10]
HANDBOOK_LINES = 4
WRAPPERS = 20
PATHS = 2201  # and fences
FACING_WEST = 3
LAND, SHOP, PAVING = 1, 2, "3"
BUILDING_LAYER = 3
BUILDING_WAIT = 16990006

currencies = things("currencies")
buildings = things("buildings")
decorations = things("decorations")
wrapping = things("wrapping")
vehicles = things("vehicles")
collected = things("collected")
depots = read(CONTENT / "things" / "depots.tsv")

# Each level of a depot is a building of its own.
depot_levels = {first + number: depot
                for first in (24010001, 24020001) for number, depot in enumerate(depots)}


def all_things():
    """The player's level that each thing needs. The things are sorted by id."""
    levels = {thing: 0 for thing in currencies}
    for table in (worth.flowers, worth.trees, worth.materials, buildings, decorations, wrapping, vehicles):
        levels.update((thing, whole(row["level"])) for thing, row in table.items())
    levels.update((thing, whole(tree["level"])) for thing, tree in worth.fruits.items())
    levels.update((thing, whole(depot["level"])) for thing, depot in depot_levels.items())
    for thing, recipe in worth.recipes.items():
        levels.setdefault(thing, whole(recipe["level"]))
    return dict(sorted(levels.items()))


levels = all_things()


def depot(thing):
    if subtype(thing) in (4001, 4002) or kind(thing) == 43:
        return FLOWER_DEPOT
    return GOODS_DEPOT if kind(thing) in (40, 41, 42) else 0


def found_at(thing):
    """The building that a thing comes from. For several buildings it is their common subtype."""
    if thing in worth.flowers:
        return POND if subtype(thing) == 4002 else BED
    if thing in worth.fruits:
        return TREE_WOOD
    if thing in worth.materials:
        return whole(worth.materials[thing]["found_at"])
    return whole(worth.recipes[thing]["made_in"]) if thing in worth.recipes else 0


def jumps():
    """For each building, subtype or window, the row that tells where the go buttons lead."""
    rows = read(CONTENT / "tables" / "Vd_game_guide_goConfig.tsv")
    return {int(target) if target.isdigit() else target: int(row["Id"]) for row in rows
            for target in row["buildingIds"].split(";")}


def family(thing):
    """The id of a thing's look and texts. All levels of a depot use those of the first level."""
    return thing // 10000 * 10000 + 1 if thing in depot_levels else thing


def handbook(thing):
    """A flower's page in the handbook: its texts, how many flowers to hand in, and the reward for the last
    one."""
    lines = [f"d_{thing}"] + [f"f_{thing}_{line}" for line in range(1, HANDBOOK_LINES + 1)]
    thanks = {entity(GAIN, GEMS): 1, entity(GAIN, COINS): 10 * worth.value(thing)}
    return {"isHandbook": True, "handbookDatas": lines, "handbookSubmits": HANDBOOK_STAGES,
            "handbookReward": json.dumps([thanks], separators=(",", ":"))}


def collecting(thing):
    """What the player needs to complete the collection of a thing. The handbook needs an entry for every
    flower. A count of 0 means that there is nothing to collect."""
    row = collected.get(thing)
    if row:
        return {"isCollection": True, "collectionRequests": costs(amounts(row["needs"])),
                "collectionRewards": gains(amounts(row["gives"]))}
    if thing in worth.flowers:
        return {"collectionRequests": costs([(thing, 0)])}
    return {}


def definition(thing, level, jump):
    first = family(thing)
    row = {
        "itemDefId": thing,
        "name": f"n_{first}",
        "resourceId": first,
        "category": kind(thing),
        "type": subtype(thing),
        "description": f"d_{first}",
        "source": f"s_{first}",
        "warehouseId": depot(thing),
        "quickBuyCost": PLANE_TICKET_GEMS if thing == PLANE_TICKET else worth.quick_buy(thing),
        # Decorations that belong to the town are there from the beginning, so they are unlocked. The shop
        # checks the level by itself.
        "unlockLv": 1 if thing in decorations and thing not in collected else level,
        "point": worth.guild_score(thing) if worth.value(thing) else 0,
        "donation": subtype(thing) in (4102, 4103),
        "cocMoney": worth.guild_medals(thing) if worth.value(thing) else 0,
        "isCollection": False,
        "changeToCollectionCoin": SPARE_PIECE_COINS if kind(thing) == 12 else 0,
        "guideId": jump or "",
    }
    row.update(collecting(thing))
    if thing in worth.flowers:
        row.update(handbook(thing))
    return row


def item_definitions():
    jump = jumps()
    return [definition(thing, level, jump.get(found_at(thing))) for thing, level in levels.items()]


def building(thing, width, depth, ground, layer=BUILDING_LAYER, limits="", fixed=False, storable=False,
             serial=0):
    is_fence = serial and subtype(thing) == PATHS and layer == BUILDING_LAYER
    return {
        "buildingDefId": thing,
        "type": kind(thing),
        "layer": layer,
        "movable": not fixed,
        "rotatable": bool(width != depth or is_fence) and not fixed,
        "storable": storable,
        "orient": FACING_WEST,
        "areas": [width, depth],
        "collision": True,
        "position": ground,
        "serial": serial,
        "limits": limits,
        "isDisable": False,  # not gray while locked, as each of them has a picture for this
    }


def decoration(thing, row):
    fixed = row["kept"] == "fixed"
    ground = SHOP if kind(thing) in (20, 23) or subtype(thing) == SHOP_DOOR else LAND
    return building(thing, int(row["width"]), int(row["depth"]), ground,
                    layer=int(row["layer"]), limits=f"1:{1 if row['kept'] else NO_LIMIT}", fixed=fixed,
                    storable=not row["kept"], serial=whole(row["in_rows"]))


def placeable():
    rows = [building(thing, int(row["width"]), int(row["depth"]), whole(row["ground"]),
                     layer=1 if kind(thing) == 21 else BUILDING_LAYER, limits=row["limits"],
                     fixed=row["ground"] == PAVING, storable=subtype(thing) == STAND)
            for thing, row in buildings.items()]
    rows += [building(thing, 3, 3, LAND, limits="1:1") for thing in depot_levels]
    rows += [building(thing, 1, 1, LAND, limits=TREE_LIMITS) for thing in worth.trees]
    rows += [decoration(thing, row) for thing, row in decorations.items()]
    return sorted(rows, key=lambda row: row["buildingDefId"])


def step(thing, level, **columns):
    return {"buildingDefId": thing, "playerLevel": level, "upgradeType": 1, "upgradeTime": 0, "exp": 0,
            "upgradeBuildingId": -1, "coolDownId": BUILDING_WAIT, "cutRibbon": False, **columns}


def materials(pairs):
    return slots(costs(pairs), "upgradeItemId_{}", "upgradeItemCount_{}")


def building_steps():
    """The next building for each one: a workshop for its building site, a house for its ruin, and the next
    level for a depot."""
    rows = []
    for thing, row in buildings.items():
        if row["time"]:
            experience = worth.building_experience(whole(row["price"]))
            rows.append(step(subtype(thing) * 10000, whole(row["level"]), upgradeTime=seconds(row["time"]),
                             exp=experience, upgradeBuildingId=thing))
            rows.append(step(thing, whole(row["level"]), exp=experience, cutRibbon=True))
    for ruin in read(CONTENT / "things" / "ruins.tsv"):
        level, experience = whole(buildings[int(ruin["id"])]["level"]), whole(ruin["exp"])
        rows.append(step(int(ruin["id"]), level, upgradeTime=seconds(ruin["time"]), exp=experience,
                         upgradeBuildingId=int(ruin["becomes"]), **materials(amounts(ruin["needs"]))))
        rows.append(step(int(ruin["becomes"]), level, exp=experience, cutRibbon=True))
    for thing, row in depot_levels.items():
        after = depot_levels.get(thing + 1)
        columns = {} if after is None else {
            "upgradeTime": seconds(after["time"]), "exp": whole(after["exp"]), "upgradeBuildingId": thing + 1,
            **materials(amounts(after["needs"]))}
        rows.append(step(thing, whole(row["level"]), upgradeType=2, **columns))
    return rows


def depot_sizes():
    return [{"buildingDefId": thing, "warehouseId": subtype(thing), "itemLimit": int(row["holds"])}
            for thing, row in depot_levels.items()]


TABS = {21: "1_fs_tab_icon_field", 25: "2_fs_tab_icon_workshop", 27: "2_fs_tab_icon_workshop",
        26: "3_fs_tab_icon_trees", 20: "4_fs_tab_icon_flowerShop", 23: "4_fs_tab_icon_flowerShop",
        28: "4_fs_tab_icon_flowerShop", 22: "6_fs_tab_icon_decoration"}
SMALL_TABS = {
    2001: "1_fs_button_class_floor", 2002: "1_fs_button_class_floor",
    2301: "1_fs_button_class_floor", 2302: "1_fs_button_class_floor",
    STAND: "2_fs_button_class_planter",
    2303: "3_fs_button_class_furniture", 2304: "3_fs_button_class_furniture",
    2201: "1_fs_button_class_wattle", 2202: "2_fs_button_class_wood", 2203: "3_fs_button_class_statue",
    2204: "4_fs_button_class_water",
}
# Things on this tab can only be won. Similar things that are sold are on the tab for wooden things.
FAIR_TAB = "5_fs_button_class_activity"


def small_tab(thing, price):
    if subtype(thing) == FAIR:
        return SMALL_TABS[2202] if price else FAIR_TAB
    return SMALL_TABS.get(subtype(thing), "-1")


def offer(thing, level, price, **columns):
    return {
        "itemDefId": thing,
        "storeType": 1,
        "weight": TABS.get(kind(thing), ""),
        "count": 1,
        "discount": 1,
        "level": level,
        "moneyType": entity(COST, COINS),
        "priceBase": price,
        "weight_secondary": small_tab(thing, price),
        "isMark": True,
        **columns,
    }


def store():
    rows = [offer(thing, whole(row["level"]), int(row["price"]), priceRiseRate=whole(row["more_each"]))
            for thing, row in buildings.items() if row["price"]]
    rows += [offer(thing, whole(tree["level"]), int(tree["price"]), priceRiseRate=TREE_PRICE_RISE)
             for thing, tree in worth.trees.items()]
    for thing, row in decorations.items():
        price = whole(row["price"])
        if price or subtype(thing) == FAIR:
            currency = COLLECTION_COINS if row["paid_in"] == "collection coins" else COINS
            # No red dot, as it stays until the player has bought the thing. Nobody wants one of each.
            rows.append(offer(thing, whole(row["level"]), price, moneyType=entity(COST, currency),
                              priceRiseRate=worth.nearest(price / 10), isMark=False))
    rows += [offer(thing, whole(row["level"]), int(row["price"]), storeType=2, count=WRAPPERS,
                   priceForSale=int(row["adds"]), isMark=False) for thing, row in wrapping.items()]
    return rows


TABLES = {
    "Module_item_defConfig": item_definitions,
    "Module_item_storeConfig": store,
    "Vd_buildingConfig": placeable,
    "Vd_building_upgradeConfig": building_steps,
    "Vd_building_warehouseConfig": depot_sizes,
}
