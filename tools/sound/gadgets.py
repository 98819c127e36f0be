"""Obstacles, machines, money and buttons."""
import numpy as np

import wood
from people import murmur, voice
from waves import RATE, add, add_around, chance, hall, hertz, highpass, lowpass, noise, silence, times
from wood import struck

CHIP = 0.06, [(2350, 0.009, 1), (3720, 0.007, 0.8), (6100, 0.004, 0.6), (940, 0.006, 0.5)]  # clay: dry
PAWL = 0.08, [(1650, 0.012, 0.8), (2900, 0.016, 1), (4700, 0.010, 0.8), (380, 0.010, 0.6)]
BELL = 0.15, [(1568, 0.55, 1), (2822, 0.40, 0.5), (3136, 0.5, 0.6), (4230, 0.25, 0.4), (6272, 0.12, 0.3)]


def glide(seconds, *pitches, wobble=0.0, soft=0.5):
    """A whistle from pitch to pitch."""
    t = times(seconds)
    pitch = np.exp(np.interp(t, np.linspace(0, seconds, len(pitches)), np.log(pitches))) * (1 + wobble * np.sin(2 * np.pi * 18 * t))
    phase = 2 * np.pi * np.cumsum(pitch) / RATE
    return (np.sin(phase) + 0.3 * np.sin(2 * phase)) * np.sin(np.pi * t / seconds) ** soft


def several(body, blows, room=0.15, speed=2.0):
    """(when, pitch, how hard) each."""
    rings = [struck(body, speed * force, pitch) for _, pitch, force in blows]
    track = silence(max(at for at, _, _ in blows) + len(rings[0]) / RATE)
    for (at, _, _), ring in zip(blows, rings):
        add(track, ring, at)
    return hall(track, room, 0.5)


def cork():
    """Soft: the bottle was half empty."""
    t = times(0.16)
    neck = np.sin(2 * np.pi * np.cumsum(330 + 520 * np.minimum(t / 0.035, 1)) / RATE) * np.exp(-t / 0.022) * np.minimum(t / 0.002, 1)
    return hall(neck + 0.08 * noise(0.16, 500, 3500) * np.exp(-t / 0.012), 0.08, 0.3)


def chips(count=7, rising=0.035, every=0.055):
    at = np.cumsum([every * chance.uniform(0.7, 1.3) for _ in range(count)])
    return several(CHIP, [(when, 0.9 * (1 + rising) ** i, chance.uniform(0.6, 1)) for i, when in enumerate(at)], 0.1)


def whoosh(seconds=0.5, low=300, high=2600):
    t = times(seconds)
    return noise(seconds, low, high) * np.sin(np.pi * (t / seconds) ** 1.3) ** 3


def spring():
    t = times(0.6)
    bounce = np.sin(2 * np.pi * np.cumsum(190 + 800 * t + 45 * np.exp(-t / 0.2) * np.sin(2 * np.pi * 21 * t)) / RATE) * np.exp(-t / 0.16)
    add(bounce, struck(wood.DECK, 3), 0, 0.2)
    return hall(bounce, 0.2, 0.5)


def blast():
    wave = noise(1.2, 40, 700) * np.exp(-times(1.2) / 0.20) + 0.4 * noise(1.2, 500, 6000) * np.exp(-times(1.2) / 0.05)
    add(wave, struck(wood.DECK, 4), 0, 0.5)
    return hall(np.tanh(1.8 * wave), 0.4, 1.4)


def splat():
    wave = noise(0.4, 250, 2600) * np.exp(-times(0.4) / 0.05)
    add(wave, glide(0.12, 520, 130), 0.01, 1.5)
    add(wave, noise(0.1, 400, 1800) * np.exp(-times(0.1) / 0.02), 0.13, 0.5)
    return hall(wave, 0.15, 0.5)


def meow():
    return hall(voice(0.75, [520, 690, 560, 430], "iaau", 0.4), 0.15, 0.6)


def purr():
    t = times(2)
    return noise(2, 60, 500) * np.maximum(np.sin(2 * np.pi * 25 * t), 0) ** 2 * (0.7 + 0.3 * np.sin(np.pi * t))


def wind():
    return noise(3, 180, 900) * (1 + 0.3 * np.sin(2 * np.pi * times(3) / 1.5))


def hum():
    return sum(np.sin(2 * np.pi * 100 * n * times(2)) / n for n in (1, 2, 3, 5))


def reels(seconds=1.2, clicks=26, pitch=1.0):
    """A wheel runs over its pawl. Loops."""
    track = silence(seconds)
    for i in range(clicks):
        click = struck(PAWL, chance.uniform(0.5, 0.8), pitch)
        place = (int(i * len(track) / clicks) + np.arange(len(click))) % len(track)
        np.add.at(track, place, click)
    motor = sum(np.sin(2 * np.pi * round(f * seconds) / seconds * times(seconds)) / n for n, f in enumerate((92, 184, 276), 1))
    return track + 0.06 * motor + 0.04 * noise(seconds, 700, 3000)


def landing(seconds=2.5, clicks=54):
    """The same wheel runs out, as the reels of the slot machine do."""
    track, left = silence(seconds), times(seconds) / seconds - 1
    way = np.maximum.accumulate(1 + left**2 * (1.5 * left + 0.5))
    for i in range(clicks):
        add(track, struck(PAWL, chance.uniform(0.5, 0.8)), np.searchsorted(way, i / clicks) / RATE)
    return track + 0.04 * noise(seconds, 700, 3000) * (1 - way)


def bell(rings=1, every=0.11, pitch=1.0):
    return several(BELL, [(i * every, pitch, 1 - 0.3 * (i % 2)) for i in range(rings)], 0.25, 1)


def woodblocks(*keys, every=0.14):
    return several(wood.BLOCK, [(i * every, hertz(key), 1) for i, key in enumerate(keys)], 0.12, 1)


def clock(seconds, *ticks):
    """(when, pitch) each. Loops."""
    track = silence(seconds)
    for at, pitch in ticks:
        add_around(track, struck(wood.BLOCK, 1, pitch), at)
    return track


def clank():
    """It ends in a thud and goes on in the ear."""
    wave = silence(0.5)
    add(wave, struck(PAWL, 2, 0.6), 0)
    add(wave, struck(wood.WALL, 2), 0.004, 0.7)
    return hall(wave, 0.15, 0.5)


def lanes(seconds=16):
    """What comes over from the other lanes, in a loop."""
    track = murmur(seconds).mean(axis=0)
    track *= 0.05 / np.sqrt(np.mean(track**2))
    for at, pins in ((1.5, range(10)), (5.2, (1, 4)), (9.1, (0, 2, 5, 6)), (13.4, range(10))):
        add_around(track, wood.roll(2.0), at - 1.9, 0.02)
        add_around(track, wood.crash(list(pins), 7, 1.0), at, 0.25)
    track = np.concatenate([track, track])  # the filter has swung in when the second round begins
    return highpass(lowpass(track, 1300), 70)[len(track) // 2 :]
