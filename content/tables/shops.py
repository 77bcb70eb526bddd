"""The tables of selling and buying: flower stands, the market, the shops of the towns, and the price of
waiting."""
import worth
from source import COINS, COST, CONTENT, GAIN, entity, read, seconds, subtype
from things import levels

STANDS_WAIT = 16990001
PRICE_LISTS = range(16990001, 16990012)
MARKET_SHELF = 10
IN_COINS, IN_GEMS = 1, 2
PEARL, PEARL_GEMS = 42170002, (8, 20)
ROBOT_SHOP = 16950002
AXE, LAND_PAPERS = 41010001, 4103
BATCH = 3


def is_tool(thing):
    return thing in worth.materials and subtype(thing) not in (4102, 4103)


def sold_on_stands():
    """All that players have too much of, also what the mine brings. Only axes and what opens land are kept."""
    return [thing for thing in levels if worth.value(thing) and thing != AXE and subtype(thing) != LAND_PAPERS]


def stand_goods():
    return [{"goodsId": thing, "itemIncreaseRate": 1, "price": worth.stand_price(thing), "exp": 0,
             "sellTime": worth.stand_seconds(thing), "coolDownId": STANDS_WAIT} for thing in sold_on_stands()]


def market_goods():
    rows = []
    for thing in levels:
        if not worth.value(thing) or is_tool(thing):
            continue
        low, high = PEARL_GEMS if thing == PEARL else worth.market_prices(thing)
        rows.append({"itemDefId": thing, "moneyType": IN_GEMS if thing == PEARL else IN_COINS,
                     "priceLimitLow": low, "priceLimitHigh": high, "countLimit": 1 if thing == PEARL else MARKET_SHELF,
                     "tradeExp": worth.market_experience(thing), "salable": True})
    return rows


def shop_goods():
    """The goods that the robot's shop and the little stall can offer: flowers, fruit and building
    materials."""
    goods = [*worth.flowers, *worth.fruits, *(thing for thing in worth.materials if subtype(thing) == 4102)]
    return [{"luckyGoodsId": thing, "luckyShopId": ROBOT_SHOP, "weight": 10,
             "itemId": entity(GAIN, thing), "level": levels[thing], "count": BATCH,
             "moneyType": entity(COST, COINS), "cost": BATCH * worth.shop_price(thing), "discount": 0}
            for thing in goods]


def waiting():
    """All waits have the same prices. But each feature has its own list, so that its prices can be
    changed."""
    steps = [(seconds(row["left"]), int(row["gems"])) for row in read(CONTENT / "things" / "waiting.tsv")]
    return [{"coolDownId": price_list, "gemCosts": steps} for price_list in PRICE_LISTS]


TABLES = {
    "Vd_item_flowersellConfig": stand_goods,
    "Vd_item_tradeConfig": market_goods,
    "Vd_item_lucky_goodsConfig": shop_goods,
    "Vd_game_speedupConfig": waiting,
}
