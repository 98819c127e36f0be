"""The house band: vibraphone, electric piano, organ, bass, horns and brushed drums."""
import re

import numpy as np

from waves import RATE, add, add_around, chance, hall, hall_around, hertz, highpass, lowpass, noise, silence, times
from wood import BLOCK, struck

NAMES = {"c": 0, "d": 2, "e": 4, "f": 5, "g": 7, "a": 9, "b": 11}


def key(name):
    """c4 is in the middle of the piano; f#5, eb3."""
    letter, sign, octave = re.fullmatch(r"([a-g])([#b]?)(\d)", name).groups()
    return 12 * int(octave) + 12 + NAMES[letter] + {"": 0, "#": 1, "b": -1}[sign]


def held(wave, seconds, release=0.05):
    """Let go after so long."""
    t = np.arange(len(wave)) / RATE
    return wave * np.clip((seconds + release - t) / release, 0, 1)


# ---- instruments: one note each, as hard as `force`

def vibes(note, seconds=1.5, force=1.0):
    t = times(min(seconds + 0.4, 4.0))
    f = hertz(note)
    wave = np.exp(-t / 1.1) * np.sin(2 * np.pi * f * t) + 0.22 * force * np.exp(-t / 0.16) * np.sin(2 * np.pi * 3.98 * f * t)
    wave += 0.10 * force**2 * np.exp(-t / 0.03) * np.sin(2 * np.pi * 9.8 * f * t)
    return force * held(wave * np.minimum(t / 0.002, 1) * (1 + 0.16 * np.sin(2 * np.pi * 5.4 * t)), seconds, 0.35)


def piano(note, seconds=0.5, force=1.0):
    """Electric: a hammer strikes a tine."""
    t = times(seconds + 0.1)
    f = hertz(note)
    tine = 0.35 * force * np.exp(-t / 0.05) * np.sin(2 * np.pi * 14 * f * t) if 14 * f < 12000 else 0
    bar = np.sin(2 * np.pi * f * t + (1.1 * force * np.exp(-t / 0.35) + 0.15) * np.sin(2 * np.pi * f * t) + tine)
    return force * held(bar * np.exp(-t / 0.9) * np.minimum(t / 0.003, 1), seconds, 0.06)


def organ(note, seconds=0.5, force=1.0):
    t = times(seconds + 0.1)
    f, turn = hertz(note), 0.0025 * np.sin(2 * np.pi * 6.3 * times(seconds + 0.1))
    wave = sum(volume * np.sin(2 * np.pi * f * pipe * (t + turn / f * 40)) for pipe, volume in ((0.5, 0.6), (1, 1), (1.5, 0.45), (2, 0.5), (3, 0.25), (4, 0.2)))
    return 0.5 * force * held(wave * np.minimum(t / 0.008, 1), seconds, 0.03)


def bass(note, seconds=0.4, force=1.0):
    """A finger on a thick string: the upper partials go first."""
    t = times(seconds + 0.1)
    f = hertz(note)
    wave = sum(np.sin(np.pi * n * 0.22) / n**0.85 * np.exp(-t * (0.9 + 1.5 * n)) * np.sin(2 * np.pi * n * f * np.sqrt(1 + 0.0002 * n * n) * t) for n in range(1, 12))
    add(wave, lowpass(noise(0.02, 200, 2500), 2500) * np.exp(-times(0.02) / 0.004), 0, 0.08 * force)
    return force * held(wave * np.minimum(t / 0.003, 1), seconds, 0.04)


def guitar(note, seconds=0.09, force=1.0):
    """Damped with the left hand, and a pedal that opens."""
    t = times(0.3)
    f = hertz(note)
    wah = 700 + 1500 * np.exp(-t / 0.07)
    wave = sum(np.exp(-((n * f / wah - 1) ** 2) * 2.2) * np.sin(2 * np.pi * n * f * t + n) for n in range(1, 14)) * np.exp(-t / seconds)
    return force * wave * np.minimum(t / 0.001, 1)


def horn(notes, seconds, force=1.0, players=3, wah=None):
    """Brass gets bright as it gets loud. Several notes are one slide; `wah` opens and closes the mute so often."""
    count = int((seconds + 0.12) * RATE)
    t = np.arange(count) / RATE
    loud = np.minimum(t / 0.035, 1) * (0.72 + 0.28 * np.exp(-t / 0.12)) * np.clip((seconds + 0.12 - t) / 0.12, 0, 1)
    wave = np.zeros(count)
    for _ in range(players):
        line = np.interp(t, np.linspace(0, seconds, len(notes)), notes) if len(notes) > 1 else np.full(count, float(notes[0]))
        line = line - 0.7 * np.exp(-t / 0.02) + chance.uniform(-0.06, 0.06) + 0.16 * np.clip((t - 0.25) / 0.3, 0, 1) * np.sin(2 * np.pi * chance.uniform(4.8, 5.6) * t)
        pitch = hertz(line)
        turn = np.exp(2j * np.pi * np.cumsum(pitch) / RATE)
        harmonic = np.ones(count, complex)
        bright = 900 + 2600 * force * loud**2
        if wah:
            bright = bright * (0.35 + 0.65 * np.abs(np.sin(np.pi * wah * t / seconds)) ** 0.7)
        for n in range(1, int(min(26, 9000 / pitch.max())) + 1):
            harmonic = harmonic * turn
            wave += np.exp(-(n * pitch) / bright) * (1 + 0.8 * np.exp(-((n * pitch / 1250 - 1) ** 2) * 4)) * harmonic.imag
    return force * loud * wave / players * 1.6


def drum(kind):
    if kind == "k":  # felt
        t = times(0.35)
        return 0.85 * np.sin(2 * np.pi * (47 * t + 0.9 * (1 - np.exp(-t / 0.022)))) * np.exp(-t / 0.10) * np.minimum(t / 0.002, 1)
    if kind in "tg":  # a tap with the brush, and its ghost
        t = times(0.3)
        skin = 0.35 * np.sin(2 * np.pi * 205 * t) * np.exp(-t / 0.05)
        return (0.30 if kind == "t" else 0.07) * (noise(0.3, 1400, 9000) * (np.exp(-t / 0.045) + 0.12 * np.exp(-t / 0.12)) * np.minimum(t / 0.004, 1) + skin)
    if kind == "w":  # the brush goes round
        return 0.055 * noise(0.5, 2200, 9000) * np.sin(np.pi * times(0.5) / 0.5) ** 1.5
    if kind == "r":  # the ride
        t = times(0.9)
        metal = sum(np.sin(2 * np.pi * f * t + f) for f in (2210, 3170, 3890, 4630, 5570, 6410, 7730, 8870)) / 8
        return 0.13 * (metal * np.exp(-t / 0.22) + 0.5 * noise(0.9, 5000, 12000) * np.exp(-t / 0.10)) + 0.1 * noise(0.9, 3000) * np.exp(-t / 0.004)
    if kind == "h":  # the hat, shut by foot
        return 0.2 * noise(0.08, 6500) * np.exp(-times(0.08) / 0.014)
    if kind == "o":
        return 0.13 * noise(0.3, 6500) * np.exp(-times(0.3) / 0.08)
    if kind == "s":  # fingers
        t = times(0.1)
        return 0.35 * noise(0.1, 1300, 3600) * (np.exp(-t / 0.006) + 0.5 * np.exp(-np.abs(t - 0.011) / 0.004))
    return 0.12 * struck(BLOCK, 1, 1150)  # the rim


# ---- chords

# What the hands play: no root, that is the bass player's.
CHORDS = {"maj9": (4, 7, 11, 14), "m9": (3, 7, 10, 14), "13": (4, 10, 14, 21), "7#9": (4, 10, 15), "m7": (3, 7, 10), "6": (4, 7, 9, 14), "sus": (5, 10, 14)}


def chord(name):
    """Root and kind: "c#m9"."""
    root, kind = re.fullmatch(r"([a-g][#b]?)(.*)", name).groups()
    return key(root + "2"), CHORDS[kind]


def hands(name, lowest=56):
    """Close together and always in the same place, so that the voices move by steps."""
    root, tones = chord(name)
    return sorted(lowest + (root + tone - lowest) % 12 for tone in tones)


# ---- the band plays

def play(tempo, chords, drums, walk, comp, melody, swing=0.0, keys=piano, lead=vibes, lead_volume=0.27, chops="", room=0.16):
    """A loop. Every line is a bar of sixteenths, repeated to the end; dots are rests.
    walk: 0 the root, 5 the fifth, 7 the seventh, 8 the octave, a half a tone below the root that comes next.
    comp: x short, o held. melody: names of notes, each held until the next one; "." ends it."""
    chords = chords.split()
    step = 60 / tempo / 4
    track = np.zeros((2, int(round(16 * step * len(chords) * RATE))))

    def put(wave, bar, place, volume, side=0.0):
        late = swing * step if place % 2 else 0
        at = (bar * 16 + place) * step + late + chance.normal(0, 0.003)
        add_around(track, np.outer([np.sqrt((1 - side) / 2), np.sqrt((1 + side) / 2)], wave), max(at, 0), volume)

    for bar, name in enumerate(chords):
        root, tones = chord(name)
        coming = chord(chords[(bar + 1) % len(chords)])[0]
        rhythm, line, hits = comp[bar % len(comp)], walk[bar % len(walk)], drums[bar % len(drums)]
        for place in range(16):
            for voice in hits[place]:
                if voice != ".":
                    put(drum(voice), bar, place, chance.uniform(0.85, 1), {"r": 0.45, "h": -0.35, "o": -0.35, "s": 0.3}.get(voice, 0.05))
            if line[place] != ".":
                note = {"0": root, "5": root + 7, "7": root + (11 if 11 in tones else 10), "8": root + 12, "a": coming - 1}[line[place]]
                note += 12 if note < 28 else 0
                long = next((i for i in range(1, 17) if line[(place + i) % 16] != "."), 4)
                put(bass(note, min(long, 5) * step * 0.9, chance.uniform(0.85, 1)), bar, place, 0.38)
            if rhythm[place] != ".":
                for note in hands(name):
                    put(keys(note, (1.2 if rhythm[place] == "x" else 6) * step, chance.uniform(0.6, 0.8)), bar, place, 0.19, -0.4)
            if chops and chops[place] != ".":
                for note in hands(name, 62)[-3:]:
                    put(guitar(note, 0.05 if chops[place] == "x" else 0.12, 0.8), bar, place, 0.065, 0.55)
    notes = [(i, name) for i, name in enumerate(" ".join(melody).split())]
    heard = [(i, name) for i, name in notes if name != "-"]
    for (i, name), (ends, _) in zip(heard, heard[1:] + [(len(notes), "")]):
        if name != ".":
            put(lead(key(name), min((ends - i) * step, 2.5), chance.uniform(0.75, 1)), i // 16, i % 16, lead_volume, 0.2)
    track = np.roll(hall_around(highpass(track, 30), room), int(0.02 * RATE), axis=1)  # the seam lies before the first beat
    return np.tanh(1.3 * track / np.abs(track).max())


# ---- a few bars of nothing but horns

def phrase(beat, *notes, lead=None, room=0.3):
    """(when in beats, how long, names of the notes)."""
    lead = lead or (lambda note, seconds: horn([note], seconds))
    sounds = [(at * beat, lead(key(name), long * beat)) for at, long, names in notes for name in names.split()]
    track = silence(max(at + len(sound) / RATE for at, sound in sounds))
    for at, sound in sounds:
        add(track, sound, at, 0.3)
    return hall(track, room, 1.1)
