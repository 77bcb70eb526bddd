"""The tables of events and daily presents. An event that comes again has a row with another id for each time."""
import json
import sys
from datetime import datetime, timezone

from source import GEMS, amounts, gains, seconds, things, whole

LAST = datetime(2038, 1, 1, tzinfo=timezone.utc)  # times are stored in 32 bits, which end shortly after this day
TIMES = 1000  # event 3 has the ids 3001, 3002 and so on
MONTH, MONTHS = 30, 60  # days, and how many months there are presents
NORMAL, LARGE = 1, 2  # how large a present is shown


def moment(day):
    try:
        return int(datetime.fromisoformat(day).replace(tzinfo=timezone.utc).timestamp())
    except ValueError:
        sys.exit(f"events.tsv: {day} is no date such as 2027-02-11")


def described(event, row):
    return {
        "indexId": event,
        "type": row["type"],
        "eventId": row["link"],
        "triggerLv": whole(row["level"]),
        "duration": seconds(row["offer"]),
        "name": f"event_{event}",
        "description": f"event_{event}_d",
        "npcId": row["npc"],
        "npcDialogues": json.dumps([row["says"]]) if row["says"] else "",
        "npcPositions": row["cell"],
    }


def each_time(event, row):
    begins, every = moment(row["begins"]), seconds(row["every"])
    starts = range(begins, int(LAST.timestamp()), every) if every else [begins]
    for number, start in enumerate(starts, 1):
        yield {
            **described(event, row), "indexId": event * TIMES + number,
            "preview": start - seconds(row["notice"]),
            "starting": start,
            "ending": start + seconds(row["lasts"]) - 1,  # the last second of the event
        }


def events():
    """The game shows the first fair in the table that isn't over, so they are in the order of their times."""
    rows = []
    for event, row in things("events").items():
        rows += each_time(event, row) if row["begins"] else [described(event, row)]
    return sorted(rows, key=lambda row: row.get("starting", 0))


def daily_presents():
    """After the last row of this table the game begins again with the first one. So that players don't go back to the
    small presents of the first days, the last month comes again and again."""
    presents = [amounts(row["present"]) for row in things("presents").values()]
    while len(presents) < MONTH * MONTHS:
        presents += presents[-MONTH:]
    rows = []
    for day, present in enumerate(presents, 1):
        (thing, count), = gains(present)
        rows.append({"indexId": day, "day": day, "bonusId": thing, "bonusCount": count,
                     "rare": LARGE if present[0][0] == GEMS else NORMAL})
    return rows


TABLES = {"Vd_game_eventConfig": events, "Vd_game_daily_bonusConfig": daily_presents}
