#!/usr/bin/python3
"""Makes all sounds and the music of the game: make.py FOLDER. Sounds that are up to date aren't made
again."""
import hashlib
import subprocess
import sys
import wave
import zlib
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

import numpy as np

from music import music
from tones import RATE, box, burst, fade, horn, levelled, marimba, mixed, noise, pitch, room, seconds, struck

# The recipes. `made` gives each sound its own noise.

MATERIALS = {  # its tones, its frequency, and the two frequencies between which a blow sounds
    "wood": ([(1, 1, 30), (2.57, 0.5, 45), (4.9, 0.25, 70)], 380, 500, 2500),
    "bamboo": ([(1, 1, 22), (3.1, 0.35, 50)], 620, 1200, 5000),
    "ceramic": ([(1, 1, 16), (1.83, 0.5, 22), (2.9, 0.35, 30)], 1100, 2000, 6000),
    "metal": ([(1, 0.7, 9), (2.76, 0.5, 12), (5.4, 0.2, 18)], 523.25, 2000, 6000),
    "glass": ([(1, 1, 8), (2.32, 0.3, 12), (4.25, 0.1, 18)], 1568, 3000, 7000),
}


def blow(rng, material, height=1.0):
    partials, frequency, low, high = MATERIALS[material]
    return mixed((0, struck(height * frequency, 0.5, partials)), (0, 0.15 * burst(rng, 0.03, low, high, 150)))


def click(rng, height=1.0):
    return mixed((0, struck(height * 1250, 0.06, [(1, 1, 90), (1.62, 0.5, 120)])),
                 (0, 0.1 * burst(rng, 0.025, 1500, 5000, 200)))


def jingle(rng, notes, apart=0.09, instrument=box):
    return mixed(*((apart * k, instrument(note, 1)) for k, note in enumerate(notes.split())))


def fanfare(rng):
    """For a new level: horns, and above them quick notes of the music box."""
    call = ((0.14 * k, 0.2 * horn(note, 0.35)) for k, note in enumerate(("G4", "C5", "E5")))
    chord = ((0.42, 0.16 * horn(note, 2.4)) for note in ("C4", "G4", "C5", "E5", "G5"))
    run = ((0.5 + 0.075 * k, 0.13 * box(note, 1.2)) for k, note in enumerate("C6 E6 G6 C7 G6 E6 G6 C7 E7 C7".split()))
    return mixed(*call, *chord, *run)


def star(rng):
    """For new experience points. The player hears it hundreds of times an hour, so it is one soft note."""
    return struck(pitch("G6"), 0.3, [(1, 1, 15), (2, 0.08, 30)], 0.004)


def coins(rng, notes):
    ring = [(1, 1, 14), (2.4, 0.25, 25), (3.9, 0.1, 40)]
    return mixed(*((0.06 * k, struck(pitch(note), 0.35, ring)) for k, note in enumerate(notes.split())))


def snip(rng):
    """Two blades meet. It has no pitch of its own, because rising notes are played with it."""
    return mixed((0, 0.5 * burst(rng, 0.05, 1800, 5000, 90)), (0.05, burst(rng, 0.07, 1200, 4000, 70)),
                 (0.055, 0.4 * struck(1900, 0.08, [(1, 1, 60), (1.51, 0.6, 70)])))


def leaves(rng, earth=0.0):
    grains = ((0.02 * k, rng.uniform(0.3, 1) * burst(rng, 0.05, 900, 3800, 70)) for k in range(7))
    return mixed(*grains, (0, 2 * earth * struck(230, 0.15, [(1, 1, 32), (1.9, 0.8, 40), (3.1, 0.5, 50)])))


def pop(rng, first=380, last=760):
    time = seconds(0.13)
    glide = first * (last / first)**np.clip(time / 0.07, 0, 1)
    return fade(np.sin(2 * np.pi * np.cumsum(glide) / RATE) * np.exp(-24 * time), 0.003, 0.03)


def build(rng, material="wood"):
    blows = ((0, 0.7, 1), (0.15, 0.8, 1.06), (0.3, 1, 0.8))
    return mixed(*((at, share * blow(rng, material, height)) for at, share, height in blows),
                 (0.3, 0.1 * burst(rng, 0.4, 200, 900, 11)))


def blast(rng):
    return mixed((0, burst(rng, 0.9, 90, 700, 6)), (0, 0.4 * burst(rng, 0.2, 600, 3000, 25)),
                 *((rng.uniform(0.15, 0.7), 0.25 * burst(rng, 0.06, 700, 2500, 60)) for _ in range(9)))


def engine(rng, turns, length=2, low=260):
    """A small quiet motor. All its tones fit into the length a whole number of times, so it can be
    repeated without a gap."""
    time = seconds(length)
    strokes = np.clip(np.sin(2 * np.pi * turns * time), 0, 1)**1.5 + 0.15
    body = sum(np.sin(2 * np.pi * turns * k * time + 1.7 * k * k) * np.exp(-((k * turns - low) / 170)**2)
               for k in range(8, 60))
    return strokes * (body / 3 + 0.5 * noise(rng, length, 150, 700))


def ride(rng, begin, end, length=1.1):
    """A motor that changes its speed and fades away."""
    time = seconds(length)
    speed = begin + (end - begin) * (time / length)**0.8
    turned = np.cumsum(speed) / RATE
    strokes = np.clip(np.sin(2 * np.pi * turned), 0, 1)**1.5 + 0.1
    body = sum(np.sin(2 * np.pi * k * turned + 1.7 * k * k) * np.exp(-((k * speed - 280) / 180)**2)
               for k in range(5, 50))
    return fade(strokes * (body / 3 + 0.4 * noise(rng, length, 200, 900)), 0.03, 0.5)


def hiss(rng, sound):
    return mixed((0, sound), (len(sound) / RATE * 0.7, 0.5 * fade(burst(rng, 0.6, 1200, 4000, 6), 0.03)))


def water(rng):
    drops = ((0.05 * k, rng.uniform(0.1, 0.4) * pop(rng, first, 1.7 * first))
             for k, first in enumerate(rng.uniform(500, 900, 14)))
    return mixed((0, 0.06 * fade(noise(rng, 0.95, 500, 2500), 0.06, 0.4)), *drops)


def lake(rng):
    """Two slow waves. They can be repeated without a gap."""
    return (0.6 + 0.4 * np.sin(2 * np.pi * seconds(6) / 3)) * noise(rng, 6, 250, 1400)


def air(rng, first=500, last=1500, length=0.5):
    """Moving air whose pitch rises or falls."""
    place = seconds(length) / length
    bands = [noise(rng, length, 0.7 * f, 1.4 * f) for f in np.geomspace(first, last, 4)]
    return np.sin(np.pi * place)**2 * sum(band * np.clip(1 - abs(3 * place - k), 0, 1) for k, band in enumerate(bands))


def bees(rng):
    time = seconds(0.8)
    hum = sum(np.sin(2 * np.pi * np.cumsum(f * k * (1 + 0.02 * np.sin(w * time))) / RATE) / k
              for f, w in ((215, 17), (232, 23), (249, 13)) for k in range(1, 7))
    return fade(hum * np.exp(-3 * time), 0.015, 0.2)


def fire(rng):
    crackles = ((0.5 * (k + rng.uniform()) * k / 81, rng.uniform(0.2, 1) * burst(rng, 0.02, 1200, 5000, 250))
                for k in range(9))
    return mixed((0, 0.25 * fade(noise(rng, 0.7, 120, 600), 0.05, 0.5)), *crackles)


def paper(rng, grains=6, length=0.22):
    """Many short noises. This is softer than noise alone."""
    return mixed((0, 0.25 * fade(noise(rng, length, 700, 3200), 0.03, 0.12)),
                 *((k * (length - 0.05) / grains, rng.uniform(0.2, 1) * burst(rng, 0.04, 900, 4000, 90))
                   for k in range(grains)))


# Each row has the loudness in dB of the loudest eighth of a second, the length of the room's echo in seconds
# (0 for sounds that are repeated), and the sounds. Frequent sounds are softer than rare ones, and motors are
# softer than the music.
SOUNDS = [
    (-12, 0.8, {"Sound_LevelUp_01": fanfare}),
    (-15, 0.5, {
        "Sound_Button_Success": (jingle, "G5 C6 E6"), "Sound_LevelUp_02": (jingle, "C5 E5 G5 C6 E6"),
        "Sound_CopySuccess": (jingle, "E5 G5 C6 E6"), "Sound_GiftOpen": (jingle, "C6 G5 C6 E6 G6"),
        "Sound_checkIn": (jingle, "G5 A5 C6"), "UI_ProductComplete": (jingle, "E6 G6"),
        "Sound_ClickClaim": (jingle, "C6 G6", 0.07), "UI_ClickRareCollection": (jingle, "A5 C6 E6 A6"),
        "UI_ClickChapel": (jingle, "G4 C5", 0.25), "Sound_SpeedUp": (jingle, "C5 D5 E5 G5 A5 C6", 0.045, marimba)}),
    (-15, 0.4, {
        **{f"Sound_Button_Success_{k}": (jingle, note, 0, marimba)
           for k, note in enumerate("C5 D5 E5 G5 A5 C6".split(), 1)},
        "Sound_Shop_Build01": build, "Sound_Shop_Build02": (leaves, 1), "UI_NewBuildingCon": build, "Sound_Bomb": blast}),
    (-18, 0.3, {
        "UI_Warn": (jingle, "E4 C4", 0.12, marimba),
        "UI_MakeWood": (blow, "wood"), "UI_MakeBamboo": (blow, "bamboo"), "UI_MakeCeramic": (blow, "ceramic"),
        "UI_MakeMetal": (blow, "metal"), "UI_MakeGlass": (blow, "glass"), "Sound_MakeProduct": (blow, "wood", 1.3),
        "UI_ClickWorkShop": (blow, "wood", 0.8), "UI_ClickCompartment": (blow, "metal", 0.75),
        "UI_ClickFlowerStands": (blow, "bamboo", 0.7), "Sound_ClickMachine": (blow, "metal", 0.6),
        "Sound_Dig": (leaves, 1.5), "Sound_Resouce_GetDiamand": (coins, "C7 G6 C7"),
        "UI_ClickCion": (coins, "E6 A6 E6"),
        "Sound_Expend": (coins, "A6 E6")}),
    (-19, 0.25, {
        "Sound_Resouce_GetCoin": (coins, "E6 A6"), "Sound_Building_ClickDefault": (blow, "wood", 1.1),
        "UI_ClickBuilding": (blow, "wood"), "Sound_Plant_Cut": snip, "Sound_Cut": snip, "UI_ClickTree": leaves,
        "UI_ClickFlowers": leaves, "Sound_MakeFlower": leaves, "Sound_Plant": (leaves, 0.7),
        "Sound_CollectProduct": pop, "Sound_Gift_Click": (pop, 300, 700), "Sound_ChatSend": (pop, 450, 1000),
        "UI_DialogPopsUp": (pop, 420, 700), "UI_LoadingDown": (pop, 500, 300), "UI_FurnitureRecover": (pop, 700, 350),
        "Sound_PaperFloating": paper, "Sound_PaperTuring": paper, "Sound_PaperTuring_02": paper,
        "Sound_delete": (paper, 12), "UI_BookOpen": (paper, 9, 0.35), "UI_BookTurnPage": paper,
        "UI_WapChangeFlower": paper, "UI_WapChangeWarps": paper, "UI_PaperOpen": (paper, 9)}),
    (-20, 0.15, {name: (click, 1 + 0.04 * k) for k, name in enumerate((
        "Sound_Button_ClickDefault", "Sound_Plant_ChoseCut", "Sound_Product_ClickDefault", "Sound_AdjustDirection",
        "UI_ClickTrainOrder", "UI_ClickDeliver", "UI_ClickDeliverOrders", "UI_ClickMessageMenu", "UI_ClickSocialMenu",
        "Sound_TimeMax"))}),
    (-22, 0.25, {
        "Sound_Resouce_GetExp": star, "Sound_Resouce_GetFlower": (pop, 600, 900), "Sound_Resouce_GetProduct": pop,
        "Sound_ExcavationSand": (paper, 14, 0.4), "Sound_ExcavationMud": (leaves, 1), "Sound_ClickApiary": bees, "Sound_Watering": water,
        "UI_ClickFurnace": fire, "UI_ChangeScene": air, "UI_RightBar_PopOut": (air, 600, 1800, 0.25),
        "UI_RightBar_PopIn": (air, 1800, 600, 0.25)}),
    (-27, 0.3, {
        "Sound_Drilling": (ride, 30, 34), "Sound_TrainStart": (ride, 4, 14, 1.6), "Sound_Plane": (ride, 24, 60, 1.6),
        "Sound_TruckStart": (ride, 9, 16), "Sound_TruckStop": lambda rng: hiss(rng, ride(rng, 14, 7)),
        "Sound_TrainBrake": lambda rng: hiss(rng, ride(rng, 14, 3, 1.6))}),
    (-35, 0, {
        "Sound_Truck": (engine, 11), "Sound_TrainRuning": (engine, 7), "Sound_Car": (engine, 16),
        "Amb_Lake_loop": lake}),
]


def made(name, recipe, loud, size):
    recipe, *details = recipe if isinstance(recipe, tuple) else (recipe,)
    sound = recipe(np.random.default_rng(zlib.crc32(name.encode())), *details)
    return levelled(room(sound, size) if size else sound, loud)


def write(folder, name, sound):
    file = folder / f"{name}.wav"
    with wave.open(str(file), "wb") as out:
        out.setparams((len(sound), 2, RATE, 0, "NONE", ""))
        out.writeframes((sound.T * 32767).astype("<i2").tobytes())
    # With -R the same sound always gives the same file, so players don't download it again.
    subprocess.run(["sox", "-R", file, "-C", "3", folder / f"{name}.ogg"], check=True)
    file.unlink()


def main():
    folder = Path(sys.argv[1]) / "Sounds"
    mark = folder / "made"
    sources = sorted(Path(__file__).parent.glob("*.py"))
    version = hashlib.sha256(b"".join(file.read_bytes() for file in sources)).hexdigest()
    if mark.exists() and mark.read_text() == version:
        return
    folder.mkdir(parents=True, exist_ok=True)
    mark.unlink(missing_ok=True)  # if this is interrupted, the next call starts again
    sounds = {"BGM_Verdania": levelled(music(), -17, may_be_softer=False)}
    for loud, size, recipes in SOUNDS:
        sounds |= {name: made(name, recipe, loud, size) for name, recipe in recipes.items()}
    with ThreadPoolExecutor() as threads:
        list(threads.map(lambda name: write(folder, name, sounds[name]), sounds))
    mark.write_text(version)


if __name__ == "__main__":
    main()
