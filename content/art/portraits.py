"""People as large pictures for windows, each a moment of their animations."""
from dataclasses import replace

from effects import heart
from iso import DEFINITIONS, Picture
from people import PEOPLE, Person
from skeletons import posed
from svg import *

SIZE, CANVAS, FOOT = 6, (300, 400), (150, 375)
CLARA = [("idle", 0, 0), ("talk", 0.1, 0), ("wave", 0.45, 0), ("wave", 0.45, 1), ("point", 0.2, 2),
         ("wave", 0.65, 3)]


def portrait(name, who, animation, time, beside=""):
    person = Person(who, replace(PEOPLE[who], ink=0.5), SIZE)
    drawn = posed(person.skeleton(), person.parts.values(), animation, time)
    return Picture(name, DEFINITIONS + moved(*FOOT, drawn + beside), CANVAS, FOOT)


def hearts(count):
    """The better she likes you."""
    return "".join(moved(-96 + 62 * k, -318 - 16 * (k % 2), heart(), 2) for k in range(count))


def characters():
    """Clara, by how far the friendship has come."""
    return [
        portrait(str(rank), "clara", animation, time, hearts(count))
        for rank, (animation, time, count) in enumerate(CLARA)
    ]


def partners():
    return [portrait("basil", "99010021", "wave", 0.45)]


def face(name, who, ground):
    person = Person(who, replace(PEOPLE[who], ink=0.7), 4)
    drawn = posed(person.skeleton(), person.parts.values(), "idle", 0)
    return Picture(
        name, DEFINITIONS + circle(60, 60, 56, ground)
        + cut_out("face", circle(60, 60, 56, "#fff"), moved(62, 196, drawn)) + circle(60, 60, 56, "none", 4), (120, 120),
        (60, 60))


def faces():
    """Round pictures of those who give orders and hints, for buttons and bubbles."""
    return [face("clara_0", "clara", "#ffe9c2"), face("june_0", "june", "#cfe9f7")]
