#!/usr/bin/python3
"""Synthesises all sounds and the music of the game: make.py FOLDER. What is there and up to date is left alone."""
import hashlib
import subprocess
import sys
import wave
from concurrent.futures import ThreadPoolExecutor
from pathlib import Path

import numpy as np

RATE = 44100


def seconds(length):
    return np.arange(int(length * RATE)) / RATE


def tone(pitch, length, overtones=(1, 0.35, 0.12), decay=6):
    """A plucked or struck note; each overtone fades faster."""
    time = seconds(length)
    return sum(share * np.sin(2 * np.pi * pitch * (k + 1) * time) * np.exp(-decay * (1 + 0.6 * k) * time)
               for k, share in enumerate(overtones))


def noise(rng, length, low, high, decay=12):
    """What is heard of white noise between two pitches."""
    count = int(length * RATE)
    spectrum = np.fft.rfft(rng.standard_normal(count))
    pitches = np.fft.rfftfreq(count, 1 / RATE)
    spectrum *= np.exp(-((np.log(np.maximum(pitches, 1)) - np.log((low * high)**0.5)) / np.log(high / low))**2 * 4)
    sound = np.fft.irfft(spectrum, count)
    return sound / max(1e-9, np.abs(sound).max()) * np.exp(-decay * seconds(length)[:count])


def mixed(*parts):
    """Sounds that begin at given seconds: (start, sound), one over the other."""
    length = max(int(start * RATE) + len(sound) for start, sound in parts)
    whole = np.zeros(length)
    for start, sound in parts:
        begin = int(start * RATE)
        whole[begin:begin + len(sound)] += sound
    return whole


def note(step):
    """Pitch of a step of the scale on C that has no wrong neighbours."""
    octave, place = divmod(step, 5)
    return 261.63 * 2**(octave + (0, 2, 4, 7, 9)[place] / 12)


# One recipe for each kind of sound; the generator gives each of the kind its own pitch.


def click(rng):
    return mixed((0, 0.5 * tone(rng.uniform(800, 1100), 0.09, decay=55)), (0, 0.15 * noise(rng, 0.03, 2000, 6000, 90)))


def paper(rng):
    return mixed(*((start, 0.4 * noise(rng, 0.16, 1500, 7000, 22)) for start in (0, rng.uniform(0.06, 0.12))))


def tap(rng):
    return mixed((0, 0.4 * tone(rng.uniform(180, 420), 0.22, (1, 0.6, 0.4, 0.2), 28)),
                 (0, 0.17 * noise(rng, 0.05, 700, 3000, 60)))


def pop(rng):
    time = seconds(0.16)
    pitch = rng.uniform(330, 480)
    return 0.6 * np.sin(2 * np.pi * (pitch * time + pitch * 2.2 * time**2)) * np.exp(-18 * time) * (1 - time / 0.16)


def chime(rng):
    first = int(rng.integers(5, 9))
    return mixed(*((0.085 * k, 0.34 * tone(note(first + step), 0.9, decay=5)) for k, step in enumerate((0, 2, 4, 5))))


def fanfare(rng):
    """Horns call, and stay on a full chord under falling glitter: a new level is heard through everything."""
    horn = lambda place, length, decay: 0.2 * tone(note(place), length, (1, 0.7, 0.5, 0.3, 0.15), decay)
    call = ((0.13 * k, horn(place, 0.5, 7)) for k, place in enumerate((3, 5, 7, 8, 7)))
    chord = ((0.72, horn(place, 2.2, 1.8)) for place in (5, 7, 8, 10))
    glitter = ((0.8 + 0.07 * k, 0.07 * tone(note(int(rng.integers(12, 18))), 0.6, decay=9)) for k in range(14))
    return mixed(*call, *chord, *glitter)


def step(place):
    """One of a row that rises with each thing that is done in one sweep."""
    return mixed((0, 0.3 * tone(note(7 + place), 0.5, (1, 0.4, 0.15), 9)))


def money(rng):
    pitch = rng.uniform(1500, 1900)
    return mixed(*((0.05 * k, 0.25 * tone(pitch * way, 0.4, (1, 0.7, 0.5, 0.3), 12)) for k, way in enumerate((1, 1.33, 1.5))))


def harvest(rng):
    return mixed((0, 0.45 * noise(rng, 0.14, 900, 4000, 28)), (0.05, 0.35 * tone(note(int(rng.integers(7, 11))), 0.35, decay=12)))


def build(rng):
    return mixed(*((0.13 * k, 1.2 * tap(rng)) for k in range(3)), (0.3, 0.2 * noise(rng, 0.4, 200, 900, 9)))


def water(rng):
    drops = ((rng.uniform(0, 0.7), 0.3 * pop(rng)) for _ in range(9))
    return mixed((0, 0.25 * noise(rng, 0.9, 500, 2500, 3)), *drops)


def lake(rng):
    """Two slow waves that run into each other without a seam."""
    time = seconds(6)
    swell = 0.6 + 0.4 * np.sin(2 * np.pi * time / 3)
    return 0.16 * swell * noise(rng, 6, 250, 1400, 0)


def engine(rng):
    """Loops without a seam: all its pitches fit a whole number of times."""
    time = seconds(1)
    turns = 2 * int(rng.integers(11, 17))
    beat = 0.6 + 0.4 * np.sin(2 * np.pi * turns / 2 * time)
    # A phone plays nothing below some 200 Hz: the overtones have to tell of it.
    return beat * sum(np.sin(2 * np.pi * turns * k * time + k * k) / k**0.5 for k in range(3, 26))


def ride(rng):
    """An engine that comes and goes once."""
    return engine(rng) * np.sin(np.pi * seconds(1))**0.7


def air(rng):
    swell = np.sin(np.pi * seconds(0.7) / 0.7)**2
    return 0.45 * noise(rng, 0.7, 300, 2400, 0)[:len(swell)] * swell


SOUNDS = {
    tap: "Sound_Building_ClickDefault Sound_Dig Sound_MakeProduct Sound_ClickMachine UI_ClickBuilding "
        "UI_ClickWorkShop UI_MakeBamboo UI_MakeCeramic UI_MakeMetal UI_MakeWood UI_ClickCompartment "
        "UI_ClickFlowerStands",
    click: "Sound_Button_ClickDefault Sound_Plant_ChoseCut Sound_Product_ClickDefault Sound_TimeMax "
        "Sound_AdjustDirection UI_ClickTrainOrder UI_ClickDeliver UI_ClickDeliverOrders UI_ClickMessageMenu "
        "UI_ClickSocialMenu",
    chime: "Sound_Button_Success Sound_Resouce_GetExp Sound_SpeedUp Sound_LevelUp_02 "
        "Sound_CopySuccess Sound_GiftOpen Sound_checkIn UI_ClickChapel UI_MakeGlass UI_ProductComplete "
        "Sound_ClickClaim UI_ClickRareCollection",
    fanfare: "Sound_LevelUp_01",
    harvest: "Sound_Plant_Cut Sound_Resouce_GetFlower Sound_Plant Sound_Cut Sound_MakeFlower UI_ClickTree "
        "UI_ClickFlowers",
    money: "Sound_Resouce_GetCoin Sound_Resouce_GetDiamand Sound_Expend UI_ClickCion",
    pop: "Sound_Resouce_GetProduct Sound_ChatSend Sound_CollectProduct Sound_Gift_Click UI_DialogPopsUp "
        "UI_LoadingDown UI_FurnitureRecover UI_Warn",
    build: "Sound_Shop_Build01 Sound_Shop_Build02 Sound_Bomb UI_NewBuildingCon",
    engine: "Sound_Truck Sound_TrainRuning Sound_Car",
    ride: "Sound_Drilling Sound_TrainStart Sound_TrainBrake Sound_Plane Sound_TruckStart Sound_TruckStop",
    water: "Sound_Watering",
    lake: "Amb_Lake_loop",
    air: "Sound_ExcavationSand Sound_ExcavationMud Sound_ClickApiary UI_ClickFurnace UI_ChangeScene "
        "UI_RightBar_PopOut UI_RightBar_PopIn",
    paper: "Sound_PaperFloating Sound_PaperTuring Sound_PaperTuring_02 Sound_delete UI_BookOpen "
        "UI_BookTurnPage UI_WapChangeFlower UI_WapChangeWarps UI_PaperOpen",
}


def music():
    """A calm loop of sixteen bars: broken chords below, a melody that takes its time above."""
    rng, beat, bars = np.random.default_rng(11), 60 / 84, 16
    chords = [(0, 4, 7), (9, 12, 16), (5, 9, 12), (7, 11, 14)]
    pitch = lambda half_steps: 130.81 * 2**(half_steps / 12)
    parts, step = [], 7
    for bar in range(bars):
        start, chord = bar * 4 * beat, chords[bar % 4]
        parts.append((start, 0.2 * tone(pitch(chord[0] - 12), 4 * beat, (1, 0.4), 0.9)))
        for k in range(8):
            parts.append((start + k * beat / 2, 0.1 * tone(pitch(chord[(0, 1, 2, 1)[k % 4]]), 1.2, decay=3.2)))
        for k in (0, 1.5, 2.5, 3) if bar % 4 < 3 else (0, 2):
            step = int(np.clip(step + rng.integers(-2, 3), 4, 12))
            parts.append((start + k * beat, 0.16 * tone(note(step), 1.6, (1, 0.25, 0.1), 2.6)))
    whole = mixed(*parts)
    length = int(bars * 4 * beat * RATE)
    looped = whole[:length].copy()
    looped[:len(whole) - length] += whole[length:]  # the last notes ring on into the beginning
    return looped


# How loud each kind is to the ear, in decibels below full: what comes often stays behind what is rare.
LOUDNESS = {tap: -22, click: -22, chime: -18, fanfare: -14, harvest: -20, money: -19, pop: -21, build: -20, engine: -27,
            ride: -23, water: -23, lake: -31, air: -24, paper: -22, step: -20, music: -25}


def loudness(sound):
    """That of its loudest eighth of a second, as ears weigh pitches."""
    window = RATE // 8
    sound = np.concatenate([sound, np.zeros(window)])
    squares = np.fft.rfftfreq(len(sound), 1 / RATE)**2
    weights = 1.26 * 12194**2 * squares**2 / ((squares + 20.6**2) * (squares + 12194**2) * np.sqrt(
        (squares + 107.7**2) * (squares + 737.9**2)))
    power = np.cumsum(np.fft.irfft(np.fft.rfft(sound) * weights, len(sound))**2)
    return 10 * np.log10((power[window:] - power[:-window]).max() / window)


def levelled(recipe, *arguments):
    sound = recipe(*arguments)
    return sound * 10**((LOUDNESS[recipe] - loudness(sound)) / 20)


def write(folder, name, sound):
    file = folder / f"{name}.wav"
    peak = max(1.0, np.abs(sound).max())
    with wave.open(str(file), "wb") as out:
        out.setparams((1, 2, RATE, 0, "NONE", ""))
        out.writeframes((sound / peak * 32000).astype("<i2").tobytes())
    subprocess.run(["sox", file, "-C", "3", folder / f"{name}.ogg"], check=True)
    file.unlink()


def main():
    folder = Path(sys.argv[1]) / "Sounds"
    mark = folder / "made"
    version = hashlib.sha256(Path(__file__).read_bytes()).hexdigest()
    if mark.exists() and mark.read_text() == version:
        return
    folder.mkdir(parents=True, exist_ok=True)
    made = {"BGM_Verdania": levelled(music)}
    made |= {f"Sound_Button_Success_{place}": levelled(step, place) for place in range(1, 7)}
    for recipe, names in SOUNDS.items():
        made |= {name: levelled(recipe, np.random.default_rng(sum(map(ord, name)))) for name in names.split()}
    with ThreadPoolExecutor() as threads:
        list(threads.map(lambda name: write(folder, name, made[name]), made))
    mark.write_text(version)


if __name__ == "__main__":
    main()
