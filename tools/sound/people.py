"""The audience, and the voice from the loudspeakers of the hall."""
import subprocess
import tempfile

import numpy as np
from scipy.io import wavfile
from scipy.signal import fftconvolve, resample_poly

from waves import RATE, add, add_around, chance, hall, highpass, lowpass, noise, silence, times

# Where the mouth resonates, in Hz.
MOUTH = {"a": (800, 1250, 2700), "e": (550, 1850, 2600), "i": (320, 2300, 3000), "o": (480, 850, 2550), "u": (350, 700, 2400)}


def voice(seconds, pitches, vowels, effort=1.0):
    """One throat. Pitches (Hz) and vowels follow each other evenly. With effort 1 it shouts, with 0 it talks."""
    count = int(seconds * RATE)
    slow = np.linspace(0, 1, max(int(seconds * 100), 4))  # what a mouth does, it does slowly
    spread = lambda points: np.interp(slow, np.linspace(0, 1, len(points)), points)
    size = chance.uniform(0.88, 1.15)  # of the head
    mouth = [spread([MOUTH[vowel][i] * size for vowel in vowels]) for i in range(3)]
    pitch = np.exp(spread(np.log(pitches))) * (1 + 0.012 * np.sin(2 * np.pi * chance.uniform(4.5, 6.5) * slow * seconds + chance.uniform(0, 6)))
    pitch *= 1 + 0.01 * np.convolve(chance.standard_normal(len(slow)), np.ones(4) / 2, "same")
    fast = np.linspace(0, 1, count)
    turn = np.exp(2j * np.pi * np.cumsum(np.interp(fast, slow, pitch)) / RATE)
    wave, harmonic = np.zeros(count), np.ones(count, complex)
    for n in range(1, int(min(36, 5200 / np.min(pitch))) + 1):
        harmonic = harmonic * turn
        f = n * pitch
        gain = sum(strength * (f / centre) / np.sqrt((1 - (f / centre) ** 2) ** 2 + (f * width / centre**2) ** 2)
                   for centre, width, strength in zip(mouth, (110, 140, 220), (1, 0.6, 0.4)))
        wave += np.interp(fast, slow, gain * n ** (0.8 * effort - 1)) * harmonic.imag
    air = noise(seconds, mouth[0].mean() * 0.8, mouth[1].mean() * 1.5) * 0.25 * np.sqrt(np.mean(wave**2))
    return (wave + air) * np.minimum(fast / 0.12, 1) * np.minimum((1 - fast) / 0.35, 1) ** 1.5


def clapping(people, seconds):
    """Everybody claps in a time of their own and tires of it."""
    track = silence(seconds)
    for _ in range(people):
        every, hands, at = chance.uniform(0.17, 0.27), chance.uniform(700, 1700), chance.uniform(0, 0.5)
        clap = noise(0.05, hands * 0.6, hands * 2.2) * np.exp(-times(0.05) / chance.uniform(0.004, 0.009))
        ends, volume = seconds * chance.uniform(0.55, 1), chance.uniform(0.3, 1)
        while at < ends:
            add(track, clap, at, volume * chance.uniform(0.7, 1) * min(1, 2.5 * (ends - at) / ends))
            at += every * chance.uniform(0.93, 1.07)
    return track


def calls(people, seconds, kinds, effort=1.0):
    """Each calls one of the kinds: (low, high) pitch of a deep voice as it goes along, and its vowels."""
    track = silence(seconds + 0.3)
    for _ in range(people):
        pitches, vowels = kinds[chance.integers(len(kinds))]
        throat = chance.choice([1, 1.25, 1.7, 2]) * chance.uniform(0.9, 1.12)
        long = seconds * chance.uniform(0.4, 0.85)
        call = voice(long, [hertz * throat for hertz in pitches], vowels, effort)
        add(track, call / np.abs(call).max(), chance.exponential(0.15), chance.uniform(0.35, 1))
    return track


def whistle(pitches, seconds):
    t = times(seconds)
    pitch = np.interp(t, np.linspace(0, seconds, len(pitches)), pitches)
    return np.sin(2 * np.pi * np.cumsum(pitch) / RATE) * np.sin(np.pi * t / seconds) ** 0.5 + 0.05 * noise(seconds, 1500, 4000) * np.sin(np.pi * t / seconds)


YEAH, WOO, AAH, OHH, OOH = ([190, 260, 210], "iea"), ([210, 330, 370, 300], "uu"), ([180, 230, 200], "aa"), ([190, 170, 115], "oou"), ([125, 150], "ou")


def cheer(people, seconds, whistles=0):
    track = calls(people, seconds, [YEAH, WOO, AAH, YEAH])
    track /= np.sqrt(np.mean(track**2))
    hands = clapping(people, seconds)
    add(track, hands / np.sqrt(np.mean(hands**2)), 0.15, 0.8)
    for i in range(whistles):
        add(track, whistle(*[([1700, 2900, 2300], 0.5), ([2100, 2900], 0.35)][i % 2]), 0.35 + 0.6 * i, 1.3)
    return hall(track, 0.6, 1.2)


def applause(people=22, seconds=2.4):
    return hall(clapping(people, seconds), 0.5, 1.0)


def groan():
    return hall(calls(30, 1.5, [OHH], 0.6), 0.5, 1.1)


def hush():
    """They draw breath: the ball is on its way."""
    breath = calls(16, 1.3, [OOH], effort=0.3)
    return hall(breath * np.sin(np.pi * np.linspace(0, 1, len(breath)) ** 1.4), 0.6, 1.1)


def murmur(seconds, people=14):
    """Talk from which nobody can make out a word. Loops, with an ear on each side."""
    track = np.zeros((2, int(seconds * RATE)))
    for _ in range(people):
        throat, at, ends = chance.choice([105, 125, 190, 215]) * chance.uniform(0.9, 1.1), chance.uniform(0, seconds), seconds * chance.uniform(0.4, 0.9)
        place, far, begin = chance.uniform(0.15, 0.85), chance.uniform(0.3, 1), at
        while at < begin + ends:
            long = chance.uniform(0.09, 0.24)
            syllable = voice(long, throat * chance.uniform(0.88, 1.25, 2), "".join(chance.choice(list("aeiou"), 2)), 0)
            syllable *= far / np.abs(syllable).max()
            add_around(track, np.outer([1 - place, place], syllable), at)
            at += long * chance.uniform(0.9, 1.3) + (chance.random() < 0.14) * chance.uniform(0.3, 1.4)
    return track


def say(text, pitch=128, lively=38, haste=1.0, room=0.15):
    """Through the loudspeaker over the lanes: a horn that has neither bass nor treble."""
    with tempfile.NamedTemporaryFile(suffix=".wav") as file:
        subprocess.run(["flite", "-voice", "rms", "--setf", f"int_f0_target_mean={pitch}", "--setf", f"int_f0_target_stddev={lively}",
                        "--setf", f"duration_stretch={haste}", "-t", text, "-o", file.name], check=True)
        rate, words = wavfile.read(file.name)
    wave = resample_poly(words / 32768, RATE, rate)
    wave = lowpass(highpass(wave, 420, 1), 6000, 1)
    horn = noise(0.004, 900, 3400) * np.exp(-times(0.004) / 0.0009)
    wave = wave + 0.5 * fftconvolve(wave, horn / np.sqrt(np.sum(horn**2)))[: len(wave)]
    wave = np.tanh(1.5 * wave / np.abs(wave).max())
    return hall(wave, room, 1.0)
