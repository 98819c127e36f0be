"""Ball, pins, lane and pit, in metres and seconds."""
import numpy as np

from waves import RATE, add, chance, hall, highpass, lowpass, noise, silence, times

# A body rings in its modes: (Hz, seconds until it has lost most of it, strength). The first number says for how many
# milliseconds it touches what strikes it at a metre a second: soft ones longer, which leaves the high modes asleep.
PIN = 0.22, [(1, 0.028, 1.0), (1.52, 0.016, 0.4), (2.71, 0.016, 0.9), (4.05, 0.010, 0.8), (5.6, 0.007, 0.7), (0.42, 0.014, 0.5)]
BALL = 0.9, [(175, 0.018, 0.7), (420, 0.012, 0.8), (980, 0.006, 0.5)]
DECK = 1.1, [(92, 0.050, 1.0), (168, 0.036, 0.9), (287, 0.024, 0.7), (510, 0.014, 0.5), (860, 0.008, 0.3)]
WALL = 0.7, [(131, 0.060, 0.7), (236, 0.048, 1.0), (388, 0.034, 0.9), (655, 0.020, 0.7), (1130, 0.010, 0.4)]
PIT = 4.0, [(48, 0.110, 1.0), (83, 0.080, 1.0), (140, 0.040, 0.5)]
METAL = 0.25, [(410, 0.30, 0.6), (1070, 0.24, 1), (1760, 0.18, 0.9), (2930, 0.12, 0.8), (4400, 0.07, 0.6)]
STONE = 0.3, [(310, 0.016, 1), (900, 0.010, 1), (2100, 0.006, 0.9), (3700, 0.004, 0.7)]
GLASS = 0.15, [(2300, 0.20, 1), (3700, 0.14, 0.8), (5300, 0.09, 0.6), (8100, 0.05, 0.4)]
BLOCK = 0.25, [(1, 0.030, 1), (2.42, 0.014, 0.5), (4.1, 0.006, 0.3)]

# Ten pins are ten pieces of maple. Ours happen to be a scale, so that a strike has something of a marimba.
TUNING = [1046.5, 1174.7, 1318.5, 1568.0, 1760.0, 932.3, 1244.5, 1396.9, 1661.2, 880.0]


def struck(body, speed, pitch=1.0):
    """Where the blow lands decides which modes are heard, how hard it is how bright they are."""
    touch, modes = body
    touch = touch / 1000 * max(speed, 0.05) ** -0.2
    t = times(max(ring for _, ring, _ in modes) * 6)
    wave = np.zeros(len(t))
    for hertz, ring, strength in modes:
        hertz *= pitch
        x = 2 * hertz * touch
        push = abs(np.cos(np.pi * x / 2) / (1 - x * x)) if abs(x - 1) > 1e-3 else np.pi / 4
        wave += strength * chance.uniform(0.55, 1) * push * np.exp(-t / ring) * np.sin(2 * np.pi * hertz * t)
    # the jolt itself, over before anything rings
    jolt = np.diff(np.sin(np.pi * np.linspace(0, 1, max(int(1.3 * touch * RATE), 8))) ** 2)
    add(wave, jolt / np.abs(jolt).max(), 0, 0.35)
    return wave * speed


def fall(standing, speed):
    """Yields (when, what happens, how hard, which pin) for a ball that comes into these pins, 0 the first of the rack."""
    Spacing, Radius, PitEdge, Curtain, Side = 0.3048, 0.0605, 1.15, 1.85, 0.72
    row = np.array([0, 1, 1, 2, 2, 2, 3, 3, 3, 3])
    column = np.array([0, -0.5, 0.5, -1, 0, 1, -1.5, -0.5, 0.5, 1.5])
    at = np.array([(0.0, 0.0)] + [(Spacing * column[i], Spacing * 0.866 * row[i]) for i in standing])
    first = at[1:][np.argmin(at[1:, 1])]
    beside, turn = chance.normal(0.07, 0.02), np.radians(chance.uniform(-6, -2))
    v = np.zeros_like(at)
    v[0] = speed * np.array([np.sin(turn), np.cos(turn)])
    at[0] = first + (beside, 0) - v[0] * 0.19 / speed
    weight, radius = np.array([6.8] + [1.55] * len(standing)), np.array([0.108] + [Radius] * len(standing))
    one, other = np.triu_indices(len(at), 1)
    gone = np.zeros(len(at), bool)
    step, moment = 0.0005, 0.0
    while moment < 1.4 and (np.abs(v).max() > 0.15):
        moment += step
        at += v * step
        slow = np.linalg.norm(v[1:], axis=1, keepdims=True)
        v[1:] *= np.maximum(1 - 2.6 * step / np.maximum(slow, 1e-6), 0)  # they slide and tumble
        apart = at[other] - at[one]
        distance = np.linalg.norm(apart, axis=1)
        for k in np.nonzero((distance < radius[one] + radius[other]) & ~gone[one] & ~gone[other])[0]:
            a, b, normal = one[k], other[k], apart[k] / max(distance[k], 1e-6)
            closing = np.dot(v[a] - v[b], normal)
            if closing <= 0:
                continue
            push = 1.7 * closing / (1 / weight[a] + 1 / weight[b])
            v[a] -= push / weight[a] * normal
            v[b] += push / weight[b] * normal
            if closing > 0.15:
                yield moment, "ball" if a == 0 else "pin", closing, standing[b - 1]
                if a:
                    yield moment, "pin", closing, standing[a - 1]
        for i in np.nonzero(~gone)[0]:
            if abs(at[i, 0]) > Side and at[i, 0] * v[i, 0] > 0:
                yield moment, "wall", abs(v[i, 0]) * (3 if i == 0 else 1), standing[i - 1]
                v[i, 0] *= -0.5
            if at[i, 1] > Curtain:
                yield moment, "curtain", np.linalg.norm(v[i]) * (1.6 if i == 0 else 0.7), standing[i - 1]
                gone[i], v[i] = True, 0
                for k in range(chance.poisson(5)):  # it comes to rest among the others
                    yield moment + 0.08 + chance.exponential(0.24), "heap", chance.uniform(0.8, 3.4) * 0.82**k, standing[i - 1]
            elif i and at[i, 1] < PitEdge and chance.random() < step * 9 * min(np.linalg.norm(v[i]), 3):
                yield moment, "deck", np.linalg.norm(v[i]) * chance.uniform(0.15, 0.5), standing[i - 1]


def crash(standing, speed, room=0.3):
    """The pit is behind a board: it sounds darker. Speed in metres a second; a good throw has 8."""
    front, pit = silence(2.6), silence(2.6)
    for when, what, force, pin in fall(standing, speed):
        pitch = TUNING[pin] * chance.uniform(0.985, 1.015)
        if what in ("ball", "pin", "deck"):
            add(front, struck(PIN, force, pitch), when)
        if what == "ball":
            add(front, struck(BALL, force), when, 0.9)
            add(front, struck(DECK, force), when, 0.3)
        elif what == "deck":
            add(front, struck(DECK, force), when, 0.35)
        elif what == "wall":
            add(front, struck(WALL, force), when, 0.5)
            add(front, struck(PIN, force, pitch), when, 0.5)
        elif what == "curtain":
            add(pit, struck(PIT, force), when, 0.13)
        elif what == "heap":
            add(pit, struck(PIN, force, pitch), when)
            add(pit, struck(DECK, force), when, 0.3)
    track = front + 1.5 * lowpass(pit, 2600)
    track = np.tanh(2 * track / np.abs(track).max())  # as close to it as an ear likes to be
    return hall(track, room, 1.0)


def rolling(seconds, speed, resonances, body=1.0):
    """The ball's skin runs over the grain of the boards: the faster, the brighter. Loops."""
    grain = 42 * speed  # Hz, above which the spot where they touch is too large to feel it

    def colour(f):
        answers = sum(strength / (1 + ((f - hertz) / (0.16 * hertz)) ** 2) for hertz, strength in resonances)
        return (1 + (38 / f) ** 4) ** -0.5 * (1 + (f / grain) ** 2) ** -0.9 * (0.25 + body * answers)

    return noise(seconds, colour=colour)


LANE = [(62, 1.0), (98, 1.6), (155, 1.3), (240, 1.1), (375, 0.9), (560, 0.7), (840, 0.6), (1250, 0.45), (1900, 0.3)]
GUTTER = [(118, 1.4), (236, 2.6), (354, 2.2), (475, 2.0), (710, 1.5), (950, 1.0), (1420, 0.7)]


def turning(seconds, speed, depth):
    """Finger holes come round once a turn, and the weight is never quite in the middle."""
    turns = max(round(seconds * speed / (2 * np.pi * 0.108)), 1) / seconds
    phase = 2 * np.pi * turns * times(seconds)
    return 1 + depth * (np.sin(phase) + 0.6 * np.maximum(np.cos(phase + 1), 0) ** 6 + 0.3 * np.sin(2 * phase + 2))


def roll(seconds=6.0):
    """One throw: it lands, runs, and the nearer the pins, the more one hears of it."""
    t = times(seconds)
    near = np.clip(t / 2.4, 0, 1) ** 1.3
    dark, bright = rolling(seconds, 5.5, LANE), rolling(seconds, 15, LANE)
    wave = (dark * (1 - near) + 1.1 * bright * near) * turning(seconds, 8, 0.22) * (0.62 + 0.38 * near)
    return wave * np.minimum(t / 0.09, 1) * np.minimum((seconds - t) / 0.8, 1)


def endless_roll(seconds=4.0):
    return rolling(seconds, 12, LANE) * turning(seconds, 8, 0.22)


def gutter(seconds=2.3):
    """It drops in, swings from side to side, and is gone."""
    t = times(seconds)
    swing = 1 + 0.45 * np.sin(2 * np.pi * (2.6 * t + 0.9 * t**2))
    wave = 0.22 * (rolling(seconds, 9, GUTTER, 1.6) * swing + 0.5 * rolling(seconds, 4, GUTTER))
    wave *= np.minimum(t / 0.05, 1) * np.clip((seconds - 0.25 - t) / 0.5, 0, 1)
    for at, force in ((0.0, 1.6), (0.13, 0.7), (0.21, 0.3)):
        add(wave, struck(WALL, force, 0.85), at, 0.55)
    add(wave, struck(PIT, 2.2), seconds - 0.45, 0.5)
    return hall(wave, 0.25)


def drop():
    wave = silence(0.5)
    add(wave, struck(DECK, 2.4), 0, 1.0)
    add(wave, struck(BALL, 2.0), 0, 0.8)
    add(wave, struck(DECK, 0.7), 0.085, 0.8)  # it never lands only once
    return hall(wave, 0.2, 0.7)


def miss():
    """Nothing but the curtain."""
    wave = silence(0.9)
    add(wave, struck(PIT, 3), 0)
    add(wave, noise(0.3, 120, 900) * np.exp(-times(0.3) / 0.05), 0, 0.25)
    add(wave, struck(PIT, 1), 0.24)
    return hall(highpass(wave, 35), 0.35, 1.1)


def blow(*bodies, speed=3.0, room=0.25, pitch=1.0):
    rings = [struck(body, speed, pitch) for body in bodies]
    wave = silence(max(map(len, rings)) / RATE)
    for ring in rings:
        add(wave, ring, 0)
    return hall(wave, room, 0.8)


def tock(key=1.0, speed=1.0, room=0.05):
    """A woodblock, or a finger on a bar."""
    return hall(struck(BLOCK, speed, key), room, 0.3)
