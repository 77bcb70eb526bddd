"""The tables of plants and products: crops, trees, workshops with their recipes, bouquets."""
import worth
from source import EXPERIENCE, amounts, costs, entity, kind, seconds, slots, subtype, whole, COST, GAIN
from things import POND, BED

FLOWERS_WAIT, FRUIT_WAIT, WORKSHOP_WAIT, FLOWER_TABLE_WAIT = 16990002, 16990003, 16990004, 16990005
HARVEST = 3
FRUIT_EXPERIENCE = 4
REVIVALS = 2
AXE = 41010001
SLOTS, SLOTS_AT_FIRST, SLOT_GEMS = 6, 2, [6, 10, 16, 24]
SIDE_BY_SIDE, ONE_AFTER_THE_OTHER = 1, 2
BEE_GARDEN, FERRY = 25020001, 25170001

bouquets = {thing: row for thing, row in worth.recipes.items() if kind(thing) == 43}
goods = {thing: row for thing, row in worth.recipes.items() if kind(thing) != 43}


def crops():
    return [{
        "seedId": thing,
        "type": POND if subtype(thing) == 4002 else BED,
        "growth": seconds(flower["grows"]),
        "cropCount": HARVEST,
        "exp": worth.flower_experience(flower),
        "coolDownId": FLOWERS_WAIT,
        "color": int(flower["tab"]),
    } for thing, flower in worth.flowers.items()]


def fruit_trees():
    rows = []
    for thing, tree in worth.trees.items():
        given = dict(amounts(tree["clearing_gives"]))
        experience = given.pop(EXPERIENCE)
        (gift, count), = given.items()
        rows.append({
            "fruiterId": thing,
            "fruitId": entity(GAIN, int(tree["fruit"])),
            "growCycle": seconds(tree["ripens"]),
            "harvestTime": int(tree["harvests"]),
            "harvestCount": int(tree["fruits"]),
            "exp": FRUIT_EXPERIENCE,
            "resource": thing,
            "reviveCount": REVIVALS,
            "coolDownId": FRUIT_WAIT,
            "removeItemId": entity(COST, AXE),
            "removeItemQuantity": 1,
            "giftId": entity(GAIN, gift),
            "giftQuantity": count,
            "giftExp": experience,
        })
    return rows


def recipes():
    return [{
        "produceId": thing,
        **slots(costs(amounts(recipe["needs"])), "requireId_{}", "requireCount_{}"),
        "productId_1": entity(GAIN, thing),
        "productLimitLower_1": 1,
        "productLimitHigher_1": 1,
        "productProbability_1": 1,
        "produceTime": seconds(recipe["time"]),
        "exp": worth.made_experience(thing),
    } for thing, recipe in goods.items()]


def places(made):
    """The products of each building, sorted by the player's level that they need."""
    found = {}
    for thing, recipe in sorted(made.items(), key=lambda item: whole(item[1]["level"])):
        found.setdefault(int(recipe["made_in"]), []).append((thing, whole(recipe["level"])))
    return sorted(found.items())


def queue(building):
    return {"produceQueueLimit": SLOTS, "produceQueueOwen": SLOTS_AT_FIRST, "produceQueuePrices": SLOT_GEMS,
            "produceType": SIDE_BY_SIDE if building in (BEE_GARDEN, FERRY) else ONE_AFTER_THE_OTHER}


def workshops():
    return [{"workmenId": building,
             "produceLists": [thing for thing, _ in made],
             "produceListUnlocks": [level for _, level in made],
             **queue(building), "coolDownId": WORKSHOP_WAIT} for building, made in places(goods)]


def flower_tables():
    return [{"flowerWorkbenchId": building,
             "flowerArrangementLists": [thing for thing, _ in made],
             "produceListUnlocks": [level for _, level in made],
             **queue(building), "coolDownId": FLOWER_TABLE_WAIT} for building, made in places(bouquets)]


def parts(bouquet, recipe):
    """Each kind of flower in a bouquet is a part with its own id. It is the only choice of its group."""
    return [(bouquet * 10 + group, thing, count)
            for group, (thing, count) in enumerate(amounts(recipe["needs"]), 1)]


def arrangements():
    return [{
        "flowerArrangementId": thing,
        **{f"flowerRequirement_{part % 10}s": part for part, _, _ in parts(thing, recipe)},
        "itemDefId": thing,
        "productCount": 1,
        "produceTime": seconds(recipe["time"]),
        "exp": worth.made_experience(thing),
        "flowerArrangementName": f"n_{thing}",
    } for thing, recipe in bouquets.items()]


def flower_parts():
    return [{"flowerArrangementPartId": part, "flowerId": flower, "flowerCount": count}
            for thing, recipe in bouquets.items() for part, flower, count in parts(thing, recipe)]


TABLES = {
    "Vd_plant_cropConfig": crops,
    "Vd_building_fruiterConfig": fruit_trees,
    "Vd_building_produceConfig": recipes,
    "Vd_building_workmenConfig": workshops,
    "Vd_flower_workbenchConfig": flower_tables,
    "Vd_flower_arrangementConfig": arrangements,
    "Vd_flower_partConfig": flower_parts,
}
