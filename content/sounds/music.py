"""The music of the game: five minutes in six parts. Each part has its own tune, speed and chords."""
from typing import NamedTuple

import numpy as np

from tones import RATE, bass, box, burst, flute, guitar, marimba, reed, room, strings

# The notes of each chord, from low to high.
CHORDS = {
    "C": "C3 G3 C4 E4 G4", "C7": "C3 G3 Bb3 E4 G4", "D": "D3 A3 D4 F#4 A4", "D7": "D3 A3 C4 F#4 A4",
    "Dm": "D3 A3 D4 F4 A4", "Em": "E3 B3 E4 G4 B4", "F": "F2 C3 F3 A3 C4", "Fm": "F2 C3 F3 Ab3 C4",
    "G": "G2 D3 G3 B3 D4", "G4": "G2 D3 G3 C4 D4", "Gm": "G2 D3 G3 Bb3 D4", "Am": "A2 E3 A3 C4 E4",
    "Bb": "Bb2 F3 Bb3 D4 F4"
}


class Part(NamedTuple):
    speed: float  # beats per minute
    beats: int  # in a bar
    chords: str  # one for each bar
    # The guitar divides a bar into equal steps. "0 - 234" is the lowest note of the chord, then nothing, then its
    # three highest notes.
    guitar: str
    # The tunes: for each bar the notes with their beats. "-" is a rest. An empty bar is silent.
    tunes: list
    strings: float = 0  # how loud they are
    ring: float = 2.6  # how many seconds a note of the guitar sounds
    rattle: str = ""  # how loud it is in each step of a bar; a bass plays too


MORNING = Part(
    80, 4, "C G Am Em F C Dm G C G Am Em F G C C7", "0 2 3 4 1 3 4 3", [
        (box, "G4 1 C5 1 E5 1.5 D5 .5|D5 2 B4 1 G4 1|A4 1 C5 1 E5 1.5 D5 .5|B4 3 - 1|"
              "A4 1 C5 1 F5 1.5 E5 .5|E5 2 C5 1 G4 1|D5 1 F5 1 E5 1 D5 1|D5 3 - 1|"
              "E5 1 G5 1 C6 1.5 B5 .5|B5 2 G5 1 D5 1|C5 1 E5 1 A5 1.5 G5 .5|G5 3 - 1|"
              "A5 1 F5 1 C5 1 F5 1|D5 1 E5 .5 D5 .5 B4 2|C5 3 G4 1|C5 2 - 2")], strings=0.4)

WALTZ = Part(
    115, 3, "F Dm Bb F Gm C7 F C7 F Dm Bb F Gm C7 F F " +
    "Bb C Am Dm Gm C7 F C7 F Dm Bb F Gm C7 F F", "0 234 34", [
        (flute, "A5 2 G5 1|F5 2 D5 1|D5 1 F5 1 Bb5 1|A5 3|G5 1 A5 1 Bb5 1|G5 2 E5 1|F5 1 A5 1 C6 1|G5 3|"
                "A5 2 G5 1|F5 2 D5 1|D5 1 F5 1 Bb5 1|C6 2 A5 1|Bb5 1 A5 1 G5 1|E5 1 G5 1 Bb5 1|"
                "A5 1 G5 1 F5 1|F5 2 - 1" + 16 * "|"),
        (box, 16 * "|" + "D6 1.5 C6 .5 Bb5 1|C6 2 G5 1|C6 1.5 Bb5 .5 A5 1|A5 2 F5 1|"
              "Bb5 1.5 A5 .5 G5 1|G5 1 A5 1 Bb5 1|A5 2 C6 1|G5 3|"
              "A5 1.5 Bb5 .5 G5 1|F5 1.5 G5 .5 D5 1|D5 1 F5 1 Bb5 1|C6 2 F5 1|"
              "Bb5 1 G5 1 D5 1|E5 1 F5 1 G5 1|F5 3|F5 2 - 1")], strings=0.8, ring=0.9)

WORKSHOP = Part(
    104, 4, "C D7 G Em Am D G C D7 G C G Am D7 C G Am D7 G Em Am D G C D7 G", "0 34 1 34", [
        (marimba, "||D5 .5 D5 .5 E5 .5 G5 1 B5 .5 A5 1|G5 .5 E5 .5 G5 1 - 2|"
                  "C5 .5 C5 .5 E5 .5 A5 1 C6 .5 B5 1|A5 .5 F#5 .5 A5 1 - 2|"
                  "B5 1 B5 .5 A5 .5 G5 1 D5 1|E5 1 G5 1 C6 1 B5 .5 A5 .5|"
                  "A5 .5 G5 .5 F#5 .5 E5 .5 F#5 1 A5 1|G5 1 D5 .5 B4 .5 G4 1 - 1|" + 8 * "|" +
                  "D5 .5 D5 .5 E5 .5 G5 1 B5 .5 A5 1|G5 .5 E5 .5 G5 1 - 2|"
                  "C5 .5 C5 .5 E5 .5 A5 1 C6 .5 B5 1|A5 .5 F#5 .5 A5 1 - 2|"
                  "B5 .5 B5 .5 D6 .5 B5 .5 A5 .5 G5 .5 D5 1|G5 .5 G5 .5 A5 .5 G5 .5 E5 1 C5 1|"
                  "D5 .5 E5 .5 F#5 .5 A5 .5 G5 .5 F#5 .5 E5 .5 F#5 .5|G5 1 - 1 G5 1 - 1"),
        (box, 10 * "|" + "E5 .5 G5 .5 - .5 G5 .5 E5 .5 G5 .5 - 1|D5 .5 G5 .5 - .5 G5 .5 D5 .5 G5 .5 - 1|"
              "E5 .5 A5 .5 - .5 A5 .5 B5 .5 C6 .5 - 1|D6 1 C6 .5 A5 .5 F#5 1 - 1|"
              "E5 .5 G5 .5 - .5 C6 .5 B5 .5 G5 .5 - 1|D6 1 B5 1 G5 1 - 1|"
              "C6 .5 B5 .5 A5 .5 G5 .5 A5 1 E5 1|F#5 .5 G5 .5 A5 .5 B5 .5 C6 1 - 1" + 8 * "|")],
    ring=0.35, rattle="5 2 7 2 5 2 7 3")

LETTER = Part(
    66, 4, "Am F C G Am F Dm Em F C Dm Am F G C C", "0 1 2 3 4 - - -", [
        (reed, "E5 3 C5 1|A4 2 C5 1 F5 1|E5 2.5 D5 .5 C5 1|D5 3 - 1|E5 3 A5 1|A5 1.5 G5 .5 F5 1 E5 1|"
               "F5 2 E5 1 D5 1|B4 3 - 1|" + 4 * "|" +
               "A5 2 G5 1 F5 1|D5 1 E5 1 F5 1 D5 1|E5 2 D5 1 C5 1|C5 3 - 1"),
        (guitar, 8 * "|" + "- 1 A4 1 C5 1 F5 1|G5 2 E5 2|- 1 D5 1 F5 1 A5 1|A5 1.5 G5 .5 E5 2" + 4 * "|")],
    strings=0.9)

FAIR = Part(
    198, 6, "F G Em Am F G C C Am Em F C Dm G F G F G Em Am F G C C", "0 3 4 1 3 4", [
        (flute, "C6 2 C6 1 A5 2 F5 1|G5 2 A5 1 B5 3|B5 2 A5 1 G5 2 E5 1|E5 2 G5 1 A5 3|"
                "A5 1 A5 1 A5 1 C6 2 A5 1|B5 1 A5 1 G5 1 D6 2 B5 1|C6 3 G5 2 E5 1|G5 3 - 3|" + 8 * "|" +
                "C6 2 C6 1 A5 2 F5 1|G5 2 A5 1 B5 3|B5 2 A5 1 G5 2 E5 1|E5 2 G5 1 A5 3|"
                "A5 1 A5 1 A5 1 C6 2 D6 1|E6 2 D6 1 B5 2 G5 1|C6 6|C6 3 - 3"),
        (reed, 8 * "|" + "E5 1 A5 1 B5 1 C6 2 A5 1|B5 2 G5 1 E5 3|F5 1 G5 1 A5 1 C6 2 A5 1|G5 2 E5 1 C5 3|"
               "D5 1 F5 1 A5 1 D6 2 C6 1|B5 2 G5 1 D5 3|A5 2 G5 1 F5 2 C5 1|D5 3 G5 3|"
               "A5 2 A5 1 F5 2 C5 1|D5 2 F5 1 G5 3|G5 3 E5 2 B4 1|C5 2 E5 1 E5 3|"
               "F5 3 A5 3|B5 2 B5 1 G5 2 D5 1|E5 3 G5 3|E5 3 - 3")],
    strings=0.7, ring=1.2, rattle="6 1 3 5 1 3")

# It is quiet, and its last chord leads back to the beginning.
NIGHT = Part(
    72, 4, "F C Dm Am F Fm C Am Dm G G4 G", "0 - 2 - 3 - 4 -", [
        (box, "C6 2 A5 2|G5 3 E5 1|F5 2 A5 2|E5 4|C5 2 F5 2|F5 2 Ab5 2|G5 3 E5 1|C5 4|- 2 F5 1 D5 1|D5 4||")],
    strings=0.8)

PARTS = [MORNING, WALTZ, WORKSHOP, LETTER, FAIR, NIGHT]

SHARES = {box: 0.22, flute: 0.2, reed: 0.16, marimba: 0.24, guitar: 0.44}


def beats(part):
    """How many seconds a beat lasts in each bar. The last two bars are slower."""
    count = len(part.chords.split())
    return [60 / part.speed * {2: 1.05, 1: 1.15}.get(count - bar, 1) for bar in range(count)]


class Players:
    """They add their notes to the music."""

    def __init__(self, length):
        longest = 8  # seconds that a note needs after the end
        self.sound, self.rng = np.zeros((2, int((length + longest) * RATE))), np.random.default_rng(11)

    def play(self, start, sound, share, side):
        share *= 10**(self.rng.normal(0, 1) / 20)  # a little uneven, as if played by hand
        begin = int((start + abs(self.rng.normal(0, 0.006))) * RATE)
        angle = (side + 1) * np.pi / 4
        for ear, loud in zip(self.sound, (np.cos(angle), np.sin(angle))):
            ear[begin:begin + len(sound)] += share * loud * sound

    def accompany(self, part, chord, start, length):
        notes, steps, hits = CHORDS[chord].split(), part.guitar.split(), part.rattle.split()
        for step, places in enumerate(steps):
            for order, place in enumerate(places.replace("-", "")):
                at = start + step * length / len(steps) + 0.012 * order
                self.play(at, guitar(notes[int(place)], part.ring), 0.2 if place in "01" else 0.13, -0.35)
        if part.strings:
            for note, side in zip(notes[2:], (-0.7, 0.1, 0.7)):
                self.play(start, strings(note, length), 0.023 * part.strings, side)
        if hits:
            self.play(start, bass(notes[0]), 0.2, 0)
        for step, hit in enumerate(hits):
            rattle = burst(self.rng, 0.07, 3500, 9000, 60)
            self.play(start + step * length / len(hits), rattle, 0.004 * int(hit), 0.5)

    def sing(self, instrument, bar, start, beat):
        words = bar.split()
        for note, count in zip(words[::2], map(float, words[1::2])):
            if note != "-":
                # Only the notes of wind instruments last as long as they are written.
                sound = instrument(note, count * beat) if instrument in (flute, reed) else instrument(note)
                self.play(start, sound, SHARES[instrument], 0.25)
            start += count * beat


def looped(sound, count):
    """Adds what sounds after the end to the beginning. So the music can be repeated without a gap."""
    rest = sound[:, count:]
    sound[:, :rest.shape[1]] += rest
    return sound[:, :count]


def music():
    start, length = 0, sum(part.beats * sum(beats(part)) for part in PARTS)
    players = Players(length)
    for part in PARTS:
        for bar, (chord, beat) in enumerate(zip(part.chords.split(), beats(part))):
            players.accompany(part, chord, start, part.beats * beat)
            for instrument, tune in part.tunes:
                players.sing(instrument, tune.split("|")[bar], start, beat)
            start += part.beats * beat
    return looped(room(players.sound, 1.4, 0.22), int(length * RATE))
