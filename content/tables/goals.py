"""The tables of missions with their conditions: travels, achievements, and the tasks of the guild and the
fair."""
from source import amounts, gains, kind, subtype, things, whole
from things import found_at, jumps

TRAVEL, FAIR, GUILD, ACHIEVEMENT = 1, 85, 86, 98
ANYTHING = 11000001
STORY = 2600
NO_TEXT = "-1"

# For conditions that count any thing: the picture, and where the go button leads.
ANY = {
    101: (21010001, 2101),
    201: (40010001, 2101),
    401: (40040001, 2601),
    601: (42010001, 25010001),
    801: (43010001, 27010001),
    1001: (28120001, 2812),
    1300: (28100001, 28100001),
    1400: (28140101, 28130001),
    1700: (15000001, "FriendSysUI"),
    2300: (41030001, 0),
}
TRAVEL_PICTURE = 13000001


def mission_type(mission):
    if kind(mission) == 95:
        return ACHIEVEMENT
    return {9085: FAIR, 9086: GUILD}.get(subtype(mission), TRAVEL)


def target(row):
    """The picture for what a condition counts, and the place where it can be found."""
    counts, thing = int(row["counts"]), int(row["thing"])
    if thing == ANYTHING:
        return ANY[counts]
    return (TRAVEL_PICTURE, 0) if counts == STORY else (thing, found_at(thing))


def missions():
    rows = []
    for mission, row in things("missions").items():
        picture, _ = target(row)
        rows.append({
            "taskId": mission,
            "taskType": mission_type(mission),
            "conditionIds": mission * 10 + 1,
            "basicRewardss": gains(amounts(row["reward"])),
            "title": f"t_{mission}" if row["title"] else "",
            "text": f"d_{mission}" if mission_type(mission) == TRAVEL else "",
            "dialogue": NO_TEXT,
            "icon": picture,
            "score": whole(row["score"]),
            "level": whole(row["level"]),
        })
    return rows


def conditions():
    rows, jump = [], jumps()
    for mission, row in things("missions").items():
        counts, thing = int(row["counts"]), int(row["thing"])
        picture, place = target(row)
        rows.append({
            "conditionId": mission * 10 + 1,
            "content": f"{counts}{thing}",
            "count": int(row["count"]),
            "gemForSkipping": int(row["skip"] or -1),
            "guideId": jump.get(place, -1),
            "text": f"c_{counts}_any" if thing == ANYTHING else f"c_{counts}",
            "icon": picture,
        })
    return rows


TABLES = {"Vd_taskConfig": missions, "Vd_task_conditionConfig": conditions}
