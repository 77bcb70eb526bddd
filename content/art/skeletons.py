"""Writes skeletons: pictures on joints, and how they move.

Lengths are pixels at scale 1, y up; angles are degrees, counter-clockwise. A picture hangs on its bone by its origin.
"""
import json
from dataclasses import replace


class Skeleton:
    """With `atlas`, all its pictures are of that sheet; otherwise each comes `of` its own."""

    def __init__(self, atlas=None):
        self.data = {
            "atlas": f"Atlas/{atlas}.atlas" if atlas else "", "bones": [], "slots": [],
            "skins": {"default": {}}, "animations": {}
        }

    def bone(self, name, parent="", x=0, y=0, **more):
        self.data["bones"].append({"name": name, "parent": parent, "x": round(x, 2), "y": round(y, 2), **more})
        return self

    def slot(self, name, bone, picture=None, hidden=False, **others):
        """A place for pictures. `picture` shows at rest unless hidden; `others` are further ones by name."""
        attachments = {**({name: picture} if picture else {}), **others}
        shown = name if picture and not hidden else ""
        self.data["slots"].append({"name": name, "bone": bone, "attachment": shown})
        if attachments:
            self.data["skins"]["default"][name] = {key: placed(value) for key, value in attachments.items()}
        return self

    def animate(self, name, bones=None, slots=None):
        """`bones`: name > move, turn, scale; `slots`: name > attachment, color; each a list of keys [time, ...]."""
        self.data["animations"][name] = {"bones": bones or {}, "slots": slots or {}}
        return self

    def write(self, folder, name):
        folder.mkdir(parents=True, exist_ok=True)
        (folder / f"{name}.skeleton").write_text(json.dumps(self.data, separators=(",", ":")))


def of(sheet, picture):
    """A picture of a named sheet, for skeletons that mix sheets."""
    return replace(picture, name=f"Atlas/{sheet}.atlas/{picture.name}")


def placed(picture):
    """The player puts the middle of a picture where we have its origin."""
    (width, height), (x, y) = picture.size, picture.origin
    return {"image": picture.name, "x": round(width / 2 - x, 2), "y": round(y - height / 2, 2)}


def swing(length, *values):
    """Keys that go through the values in even steps and end as they began."""
    steps = [*values, values[0]]
    return [[
        round(length * k / (len(steps) - 1), 3), *(value if isinstance(value, (list, tuple)) else [value])
    ] for k, value in enumerate(steps)]


def blinking(length, at):
    return {"attachment": [[0, "eyes"], [at, "shut"], [at + 0.12, "eyes"], [length, "eyes"]]}
