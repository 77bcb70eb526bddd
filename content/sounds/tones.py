"""How sounds are made: tones, noise, the echo of a room, and instruments."""
import functools

import numpy as np

RATE = 44100
STEPS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}


def seconds(length):
    return np.arange(int(length * RATE)) / RATE


def pitch(note):
    """The frequency of a note such as "E5", "F#5" or "Bb4"."""
    step = STEPS[note[0]] + note.count("#") - note.count("b")
    return 440 * 2**((step + 12 * int(note[-1]) - 57) / 12)


def fade(sound, attack=0.001, release=0.02):
    """Lets the sound begin and end softly, as a sudden beginning or end would click."""
    up, down = int(attack * RATE), int(release * RATE)
    sound[:up] *= np.sin(np.linspace(0, np.pi / 2, up))**2
    sound[-down:] *= np.cos(np.linspace(0, np.pi / 2, down))**2
    return sound


def struck(frequency, length, partials, attack=0.001):
    """A note that consists of several tones (ratio, share, decay per second). Each tone is made of two
    that are slightly out of tune."""
    time = seconds(length)
    sound = np.zeros(len(time))
    for ratio, share, decay in partials:
        for detuned in (0.9994, 1.0006):
            if ratio * frequency < 12000:
                sound += share * np.exp(-decay * time) * np.sin(2 * np.pi * frequency * ratio * detuned * time + ratio)
    return fade(sound, attack)


def noise(rng, length, low, high):
    """White noise between two frequencies. It can be repeated without a gap."""
    count = int(length * RATE)
    pitches = np.maximum(np.fft.rfftfreq(count, 1 / RATE), 1)
    spectrum = np.fft.rfft(rng.standard_normal(count)) / (1 + (low / pitches)**6) / (1 + (pitches / high)**6)
    sound = np.fft.irfft(spectrum, count)
    return sound / np.sqrt((sound**2).mean())


def burst(rng, length, low, high, decay):
    return fade(noise(rng, length, low, high) * np.exp(-decay * seconds(length)))


def mixed(*parts):
    """Adds sounds that begin at different times. Each part is (start in seconds, sound)."""
    length = max(int(start * RATE) + len(sound) for start, sound in parts)
    whole = np.zeros(length)
    for start, sound in parts:
        begin = int(start * RATE)
        whole[begin:begin + len(sound)] += sound
    return whole


def quick(count):
    """The next length for which the Fourier transform is fast."""
    return 1 << (count - 1).bit_length()


def room(sound, length, share=0.25):
    """The sound in stereo, with the echo of a room."""
    sound = np.broadcast_to(sound, (2, sound.shape[-1]))
    rng, fall = np.random.default_rng(3), np.exp(-6.9 * seconds(length) / length)
    whole = sound.shape[1] + len(fall)
    count = quick(whole)
    heard = []
    for ear in sound:
        echo = noise(rng, length, 250, 4500) * fall
        echo[:int(0.01 * RATE)] = 0
        echo *= share / np.sqrt((echo**2).sum())
        heard.append(np.fft.irfft(np.fft.rfft(ear, count) * (1 + np.fft.rfft(echo, count)), count)[:whole])
    return np.array(heard)


# Loudness


def loudness(sound):
    """The loudness of the loudest eighth of a second, as BS.1770 defines it."""
    window = RATE // 8
    count = quick(sound.shape[1] + window)
    z = np.exp(-2j * np.pi * np.fft.rfftfreq(count, 1 / RATE) / 48000)
    weights = ((1.53512486 - 2.69169619 * z + 1.19839281 * z**2) / (1 - 1.69065929 * z + 0.73248077 * z**2) *
               (1 - z)**2 / (1 - 1.99004745 * z + 0.99007225 * z**2))
    power = np.cumsum((np.fft.irfft(np.fft.rfft(sound, count) * weights, count)**2).mean(0))
    return 10 * np.log10((power[window:] - power[:-window]).max() / window)


def levelled(sound, loud, may_be_softer=True):
    """Brings the sound to this loudness. No sample may be above half of the maximum, so that two sounds can be
    played together. Sounds with higher peaks become softer."""
    sound = np.atleast_2d(sound) * 10**((loud - loudness(np.atleast_2d(sound))) / 20)
    peak = np.abs(sound).max()
    if peak > 0.5 and not may_be_softer:
        raise ValueError(f"Peaks of {peak:.2f} are too high for this loudness: play the loudest notes softer")
    return sound * min(1, 0.5 / peak)


# Instruments


@functools.cache
def box(note, length=2.4):
    """A music box."""
    return struck(pitch(note), length, [(1, 1, 2.2), (2, 0.16, 3.5), (3.01, 0.1, 6), (6.27, 0.1, 14)], 0.002)


@functools.cache
def marimba(note, length=0.6):
    return struck(pitch(note), length, [(1, 1, 8), (3.93, 0.2, 30), (9.2, 0.05, 60)], 0.0015)


@functools.cache
def guitar(note, length=2.6):
    f = pitch(note)
    return 0.8 * struck(f, length, [(k * (1 + 0.0001 * k * k)**0.5, abs(np.sin(np.pi * k * 0.19)) / k**1.15,
                                     1.1 + 0.45 * k + f / 500) for k in range(1, 15)], 0.004)


def blown(note, length, tones, breath):
    """A wind instrument. `tones` are the shares of its overtones."""
    time, f = seconds(length + 0.25), pitch(note)
    bend = 0.0035 * np.clip(2 * time - 0.6, 0, 1) * np.sin(2 * np.pi * 4.8 * time) - 0.006 * np.exp(-30 * time)
    phase = 2 * np.pi * f * np.cumsum(1 + bend) / RATE
    air = breath * noise(np.random.default_rng(5), length + 0.25, f, 3 * f)
    tone = sum(share * np.sin(k * phase) for k, share in enumerate(tones, 1))
    return 0.8 * fade(air + tone, 0.07, 0.22)


@functools.cache
def flute(note, length):
    return blown(note, length, (1, 0.32, 0.14, 0.05), 0.05)


@functools.cache
def reed(note, length):
    """A clarinet: mostly odd overtones."""
    return blown(note, length, (1, 0.05, 0.42, 0.04, 0.16, 0.02, 0.06), 0.015)


@functools.cache
def horn(note, length):
    """The sound of a horn. It becomes brighter as it gets louder."""
    time, f = seconds(length), pitch(note)
    swell = 1 - np.exp(-22 * time)
    tone = sum(swell**k * np.sin(2 * np.pi * f * k * time) / k**1.3 for k in range(1, 9))
    return fade(tone * np.exp(-1.2 * time), 0.01, 0.15)


@functools.cache
def strings(note, length):
    time, f = seconds(length + 0.9), pitch(note)
    return fade(sum(np.sin(2 * np.pi * f * k * (1 + d) * time + 9e3 * k * d) / k**1.7
                    for k in range(1, 8) for d in (-0.0016, 0, 0.0019)), 0.9, 0.9)




@functools.cache
def bass(note):
    """A double bass, plucked. Its upper tones can also be heard on a phone."""
    return struck(pitch(note), 1.1, [(1, 1, 3), (2, 0.5, 4.5), (3, 0.25, 7), (4, 0.12, 10)], 0.006)
