"""The tables of orders: letters, the wishes of the café, and trains."""
import worth
from source import COINS, EXPERIENCE, amounts, costs, gains, slots, subtype, things, whole

# When the player's level is higher than the order's, it asks for a little more, and also pays more.
RISE_A_LEVEL = 0.06
TEAR_WAIT, WISH_WAIT = 600, 1200
SLOW_TRAIN, EXPRESS = 10, 11
CAFE_FIRST_TYPE = 21
FRIENDSHIP, FRIENDSHIP_POINTS = 15000001, 10
# Somebody who plays once a day meets each train twice.
TRAIN_ARRIVES, TRAIN_STAYS = 20 * 60, 52 * 3600
TRAIN_RETURNS = {SLOW_TRAIN: 3600, EXPRESS: 2 * 3600}
WAGON_SHARE = 0.9


def counted(pairs, thing, base, increase):
    columns = slots(pairs, thing, base)
    for number, (entity, count) in enumerate(pairs, 1):
        rise = 0 if str(entity).endswith(str(FRIENDSHIP)) else RISE_A_LEVEL
        columns[increase.format(number)] = round(count * rise, 2)
    return columns


def order(number, order_type, level, asked, paid, text="", sender="", wait=0):
    return {
        "orderId": number,
        "orderType": order_type,
        "orderLevel": level,
        "title": f"t_{number}",
        "quality": 1,
        **counted(costs(asked), "targetId_{}", "baseCount_{}", "increaseValue_{}"),
        **counted(gains(paid), "rewardId_{}", "rewardBaseCount_{}", "rewardIncreaseValue_{}"),
        "completeCd": wait,
        "tearCd": TEAR_WAIT,
        "icon": sender,
        "text": text,
    }


def orders():
    rows = []
    for number, letter in things("letters").items():
        asked = amounts(letter["asks"])
        paid = [(COINS, worth.letter_coins(asked)), (EXPERIENCE, worth.letter_experience(asked))]
        rows.append(order(number, int(letter["slot"]), whole(letter["level"]), asked, paid,
                          sender=letter["from"]))
    for number, wish in things("cafe_orders").items():
        paid = amounts(wish["pays"]) + [(FRIENDSHIP, FRIENDSHIP_POINTS)]
        rows.append(order(number, CAFE_FIRST_TYPE + int(wish["rank"]), 1, amounts(wish["asks"]), paid,
                          text=f"d_{number}", wait=WISH_WAIT))
    return rows


def wagon(train, number):
    """What a wagon needs, what the player gets for it at once, and what the wagon brings back."""
    (thing, count), = amounts(train[f"load_{number}"])
    coins = worth.nearest(WAGON_SHARE * worth.total([(thing, count)]))
    paid = [(COINS, coins), (EXPERIENCE, worth.letter_experience([(thing, count)]))]
    return costs([(thing, count)]), gains(paid), gains(amounts(train[f"brings_{number}"]))


def trains():
    rows = []
    for number, train in things("trains").items():
        order_type = SLOW_TRAIN if subtype(number) == 8110 else EXPRESS
        wagons = [wagon(train, place) for place in range(1, 6) if train[f"load_{place}"]]
        columns = {}
        for place, (load, paid, _) in enumerate(wagons, 1):
            columns[f"target_{place}"] = load
            columns[f"reward_{place}"] = paid
        rows.append({
            "orderId": number,
            "orderType": order_type,
            "orderLevel": whole(train["level"]),
            **columns,
            "finalReward": [back for _, _, brought in wagons for back in brought],
            "trainArriveTime": TRAIN_ARRIVES,
            "trainStopTime": TRAIN_STAYS,
            "rewardBackTime": TRAIN_RETURNS[order_type],
        })
    return rows


TABLES = {"Vd_orderConfig": orders, "Vd_order_trainConfig": trains}
