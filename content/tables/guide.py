"""The table of the beginner's guide: June, her arrow, and what ends each step."""
import worth
from source import CONTENT, read, subtype, whole
from things import collected, levels, placeable

# The ways to show a step.
DIALOG, ON_THE_MAP, WINDOW, ANIMATION, WINDOW_AND_MAP, OPENED_WINDOW, NARRATION, TRUCK, THING, SCRIPT = (
    1, 2, 3, 4, 5, 6, 7, 8, 9, 11)
AT_CELL, AT_THING = 1, 2
NO_TEXT = "-1"
NOWHERE = -1
BESIDE_THE_TRUCK = [55, 67]
UNDER_THE_TRUCK = [0, 0, 1]  # counted from the truck's own cell
IN_VIEW = {"focusOnSomeoneWithOffset": ("Arrow", 130, 60)}  # keeps room on the screen for June
TALKING, POINTING = ["june_large", "talk"], ["june_large", "point"]
FIRST_LESSONS = ("1", "2")
# The lesson that follows another one at any level. The player's level starts all others.
NEXT = {1: 2}
# How far beside or above its widget the bubble begins, and then how far the hand drags the widget. If its goal is in
# the town, the game finds that.
BESIDE, FROM_THE_SHOP = [(-80, 0)], [(320, 60), (500, -60)]
BUBBLES = {
    ("1", "3"): [(-66, 0), (0, -130)],
    ("1", "5"): [(0, 100), (480, 300)],
    ("2", "2"): [(88, 0)],
    ("2", "3"): [(-130, 0)],
    ("2", "6"): [(60, -110)],
    ("3", "4"): [(-130, 0)],
    ("4", "5"): [(0, 110), (0, -120)],
    ("5", "1"): [(0, 60)],
    ("6", "3"): [(0, 100), (480, 300)],
    ("11", "4"): [(-160, 0)],
    ("11", "6"): [(-160, 0)],
    ("12", "2"): [(320, 130), (500, -60)],
    ("13", "1"): [(70, 0)],
    ("14", "3"): [(0, 110)],
    ("21", "1"): [(110, 0)],
    ("23", "1"): [(70, 0)],
}
# The bright part of the dark screen, if it is more than the widget.
CUT_OUT = {("1", "3"): "PlantUI/Scissors"}
# The thing over which the widget is dragged. It isn't dark either.
OVER = {("1", "3"): 40010001, ("1", "5"): 21010001}
# On the left June would cover the blue arrow, about which she speaks.
ON_THE_RIGHT = [("20", "1")]
SEED_MENU, SEEDS_ON_A_PAGE = "PlantUI/Menu/Frame/List", 7
# All widgets that end the step, if the hand shows only one of them: products, seeds, wagons.
ANY_OF = {
    ("4", "5"): ("BuildingWorkmenPanel/CenterAnchor/PageGridList/GridList/children_{}", 2),
    ("6", "3"): (f"{SEED_MENU}/Seed{{}}", SEEDS_ON_A_PAGE),
    ("14", "3"): ("TrainStationPanel/CenterAnchor/Normal/TrainOrder/children_{}/Open/Sprite", 5),
}
# What the player chooses first, as the widget is gray until then. The hand shows that first too.
BEFORE = {("11", "4"): "TradingSystemSellGoodsUI/Frame/List/View/Grid/0"}
DEMONSTRATIONS = {4: "drag_build", 32: "wrap"}
CROP_CELLS = [2, 2]
SIZES = {row["buildingDefId"]: row["areas"] for row in placeable()}


def widget(path):
    """The path with a seed's place in the menu instead of its id. The menu sorts the seeds by level, and those that
    must be collected first come last."""
    menu, _, seed = path.rpartition("/")
    if menu != SEED_MENU or not seed.isdigit():
        return path
    bed = [flower for flower in worth.flowers if subtype(flower) == subtype(int(seed))]
    first_page = sorted(bed, key=lambda flower: (flower in collected, levels[flower]))[:SEEDS_ON_A_PAGE]
    if int(seed) not in first_page:
        raise SystemExit(f"guide.tsv: June can't point at {seed}: it isn't on the first page of the seed menu. Give "
                         "flowers before it a higher level, or let her show another seed")
    return f"{menu}/Seed{first_page.index(int(seed)) + 1}"


def middle(thing):
    """The cell to which the hand points, counted from the thing's first cell. It belongs to the thing also after
    the player has turned it."""
    half = min(SIZES.get(thing, CROP_CELLS)) // 2
    return [half, half]


def places(row):
    """June stands beside the thing, and the arrow is above it."""
    if row["at"] == "truck":
        return {**IN_VIEW, "rolePositionType": AT_CELL, "rolePositionValues": BESIDE_THE_TRUCK,
                "tagPositionType": AT_THING, "tagPositionValues": UNDER_THE_TRUCK}
    if not row["at"]:  # there is nothing to tap
        return {"rolePositionType": AT_CELL, "rolePositionValues": BESIDE_THE_TRUCK}
    thing = int(row["at"])
    return {**IN_VIEW, "rolePositionType": AT_THING, "rolePositionValues": [thing, -2, 1],
            "tagPositionType": AT_THING, "tagPositionValues": [thing, *middle(thing)]}


def on_the_map(row, text):
    """Touching the thing ends the step. So do the events that are named after it."""
    touch, _, events = row["ends_by"].partition("|")
    return {"relayOnBuildingBehaviour": touch, "endBehaviour": events, "guideRoles": POINTING,
            "guideDialogue": text or NO_TEXT, **places(row)}


def in_a_window(row, text):
    """In the first lessons the player can touch only this widget."""
    step = (row["group"], row["step"])
    (x, y), *ways = BUBBLES.get(step, FROM_THE_SHOP if int(row["type"]) == OPENED_WINDOW else BESIDE)
    path = widget(row["path"])
    cut_out = CUT_OUT.get(step, path) if text and row["group"] in FIRST_LESSONS else ""
    name, count = ANY_OF.get(step, ("", 0))
    targets = [BEFORE[step]] if step in BEFORE else [name.format(number + 1) for number in range(count)]
    return {"endTargetDisplay": path, "endTargets": targets,
            "fretwork": cut_out, "animatedType": "Scale",
            "endBehaviour": row["ends_by"], "tipUiGuide": text,
            "tipUiPositions": [x, y, 0, *(ways[0] if ways else ())] if text else "", "isTipUiFlip": x > 0,
            "tagPositionValues": [OVER[step], 0, 0] if step in OVER else ""}


def narration():
    """The captions explain two trays: the one that bakes, and the one that can be bought. Like the window with the
    trays, they are placed from the lower edge of the screen."""
    pages = read(CONTENT / "things" / "guide_pages.tsv")
    words, trays = (0, 430), [(-316, 167, -184, 43), (-76, 130, 16, 80)]
    return {"narrates": [(page["text"], *words, *tray) for page, tray in zip(pages, trays)]}


def shown(row, text):
    """The columns that this kind of step needs."""
    way = int(row["type"])
    if way == DIALOG:
        return {"chatRoles": TALKING, "chatDialogue": text, "endBehaviour": row["ends_by"],
                "guideRoleFlip": (row["group"], row["step"]) in ON_THE_RIGHT}
    if way in (ON_THE_MAP, TRUCK):
        return on_the_map(row, text)
    if way == WINDOW_AND_MAP:
        # June opens the window herself and would stand behind it, so her text is shown over the window.
        return in_a_window(row, text)
    if way == ANIMATION:
        return {"demonstrateAnimations": ["demo", DEMONSTRATIONS[int(row["group"])]],
                "demonstrateAnimationTitle": text}
    if way == NARRATION:
        return narration()
    if way == THING:
        return {"endBehaviour": row["ends_by"]}
    return in_a_window(row, text)


def steps():
    rows = []
    for row in read(CONTENT / "things" / "guide.tsv"):
        group, step = int(row["group"]), int(row["step"])
        text = f"guide_{group}_{step}" if row["says"] else ""
        rows.append({
            "indexId": group * 100 + step,
            "guideGroup": group,
            "step": step,
            "committedStep": bool(row["key"]),
            "midway": bool(row["restart"]),
            "guideType": int(row["type"]),
            "trigger": whole(row["trigger"]),
            "next": NEXT.get(group, -1),
            "triggerValue": int(row["value"] or -1),
            "endUIPanel": row["path"].split("/")[0],
            "parentLevel": row["at"] if row["at"] != "truck" else "",
            "additionalLogic": row["runs"],
            "rolePositionValues": row["train"],
            "tagPositionType": NOWHERE,
            **shown(row, text),
        })
    return rows


TABLES = {"Vd_game_guideConfig": steps}
