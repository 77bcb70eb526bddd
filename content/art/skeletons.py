"""Writes skeletons: pictures on joints, and their movements.

Lengths are in pixels at scale 1 with y upwards, and angles are in degrees, counter-clockwise. The
origin of a picture lies on its bone.
"""
import json
from dataclasses import replace


class Skeleton:
    """With `atlas`, all its pictures come from that sheet. Otherwise each picture names its sheet, see
    `of`."""

    def __init__(self, atlas=None):
        self.data = {
            "atlas": f"Atlas/{atlas}.atlas" if atlas else "", "bones": [], "slots": [],
            "skins": {"default": {}}, "animations": {}
        }

    def bone(self, name, parent="", x=0, y=0, **more):
        self.data["bones"].append({"name": name, "parent": parent, "x": round(x, 2), "y": round(y, 2), **more})
        return self

    def slot(self, name, bone, picture=None, hidden=False, **others):
        """Adds a place for pictures. `picture` is shown at rest unless it is hidden. `others` are more
        pictures, by name."""
        attachments = {**({name: picture} if picture else {}), **others}
        shown = name if picture and not hidden else ""
        self.data["slots"].append({"name": name, "bone": bone, "attachment": shown})
        if attachments:
            self.data["skins"]["default"][name] = {key: placed(value) for key, value in attachments.items()}
        return self

    def dress(self, skin, slot, picture):
        """Adds a skin in which another picture is shown at rest in this slot."""
        self.data["skins"].setdefault(skin, {})[slot] = {slot: placed(picture)}
        return self

    def animate(self, name, bones=None, slots=None):
        """Adds an animation. `bones` holds for each bone its "move", "turn" and "scale", and `slots` for
        each slot its "attachment" and "color". Each of these is a list of keys [time, ...]."""
        self.data["animations"][name] = {"bones": bones or {}, "slots": slots or {}}
        return self

    def write(self, folder, name):
        folder.mkdir(parents=True, exist_ok=True)
        (folder / f"{name}.skeleton").write_text(json.dumps(self.data, separators=(",", ":")))


def of(sheet, picture):
    """A picture from this sheet, for skeletons with pictures from several sheets."""
    return replace(picture, name=f"Atlas/{sheet}.atlas/{picture.name}")


def placed(picture):
    """The game places a picture by its middle, but here pictures have an origin. This returns the
    difference."""
    (width, height), (x, y) = picture.size, picture.origin
    return {"image": picture.name, "x": round(width / 2 - x, 2), "y": round(y - height / 2, 2)}


def swing(length, *values):
    """Keys that go through the values in even steps, and end with the first one."""
    steps = [*values, values[0]]
    return [[
        round(length * k / (len(steps) - 1), 3), *(value if isinstance(value, (list, tuple)) else [value])
    ] for k, value in enumerate(steps)]


def in_turn(length, *clips):
    """Joins several parts of the same length to one animation, one after another. Each part has the
    arguments of `animate`."""
    joined = {}, {}
    for number, clip in enumerate(clips):
        for all_tracks, parts in zip(joined, clip):
            for part, tracks in parts.items():
                for kind, keys in tracks.items():
                    later = [[round(number * length + time, 3), *values] for time, *values in keys]
                    all_tracks.setdefault(part, {}).setdefault(kind, []).extend(later)
    return joined


def blinking(length, at):
    return {"attachment": [[0, "eyes"], [at, "shut"], [at + 0.12, "eyes"], [length, "eyes"]]}


def posed(skeleton, pictures, animation, time):
    """Draws the skeleton as it is at this time of the animation, as SVG about its root. `pictures` must
    hold all that it uses."""
    shown = {picture.name: picture for picture in pictures}
    moves = skeleton.data["animations"][animation]
    joints, drawn = {"": ""}, ""
    for bone in skeleton.data["bones"]:
        tracks = moves["bones"].get(bone["name"], {})
        x, y = at(tracks.get("move"), time, (0, 0))
        (turn, ), (wide, high) = at(tracks.get("turn"), time, (0, )), at(tracks.get("scale"), time, (1, 1))
        size = bone.get("scale", 1)
        joints[bone["name"]] = (f"{joints[bone['parent']]} translate({bone['x'] + x},{-bone['y'] - y})"
                                f" rotate({-bone.get('angle', 0) - turn}) scale({size * wide},{size * high})")
    for slot in skeleton.data["slots"]:
        changes = moves["slots"].get(slot["name"], {}).get("attachment", [])
        name = ([slot["attachment"]] + [name for start, name in changes if start <= time])[-1]
        attachment = skeleton.data["skins"]["default"].get(slot["name"], {}).get(name)
        if attachment:
            picture = shown[attachment["image"]]
            x, y = attachment["x"] - picture.size[0] / 2, -attachment["y"] - picture.size[1] / 2
            drawn += f'<g transform="{joints[slot["bone"]]} translate({x},{y})">{picture.svg}</g>'
    return drawn


def at(keys, time, otherwise):
    """The values of a movement at this time."""
    if not keys:
        return otherwise
    before = max((key for key in keys if key[0] <= time), default=keys[0])
    after = min((key for key in keys if key[0] > time), default=before)
    way = (time - before[0]) / (after[0] - before[0]) if after[0] > before[0] else 0
    return [a + (b - a) * way for a, b in zip(before[1:], after[1:])]
