"""Sound as arrays: one row of samples, or two for left and right."""
import subprocess
import zlib

import numpy as np
from scipy.signal import butter, fftconvolve, lfilter, sosfilt

RATE = 44100
chance = np.random.default_rng(1)


def seed(name):
    """The same name always gives the same sound."""
    chance.bit_generator.state = np.random.PCG64(zlib.crc32(name.encode())).state


def silence(seconds):
    return np.zeros(int(seconds * RATE))


def times(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def hertz(key):
    """69 is the tuning fork's A, twelve keys an octave."""
    return 440 * 2 ** ((key - 69) / 12)


def noise(seconds, low=20, high=16000, colour=None):
    """Between two frequencies, or with the given strength at each one. Its end runs on into its beginning."""
    count = int(seconds * RATE)
    f = np.fft.rfftfreq(count, 1 / RATE)
    strength = colour(np.maximum(f, 1)) if colour else 1 / np.sqrt((1 + (low / np.maximum(f, 1)) ** 4) * (1 + (f / high) ** 4))
    wave = np.fft.irfft(strength * np.exp(2j * np.pi * chance.random(len(f))), count)
    return wave / np.sqrt(np.mean(wave**2))


def lowpass(wave, cut, order=2):
    return sosfilt(butter(order, cut, fs=RATE, output="sos"), wave)


def highpass(wave, cut, order=2):
    return sosfilt(butter(order, cut, "high", fs=RATE, output="sos"), wave)


def add(track, wave, at, volume=1.0):
    """What does not fit any more fades out."""
    begin = int(at * RATE)
    room = len(track) - begin
    if room < len(wave):
        wave = wave[: max(room, 0)] * np.minimum(np.arange(max(room, 0), 0, -1) / 900, 1)
    track[begin : begin + len(wave)] += volume * wave


def add_around(track, wave, at, volume=1.0):
    """What rings on after the end is heard at the beginning: for loops."""
    begin = int(at * RATE) % track.shape[-1]
    while wave.shape[-1]:
        count = min(wave.shape[-1], track.shape[-1] - begin)
        track[..., begin : begin + count] += volume * wave[..., :count]
        wave, begin = wave[..., count:], 0


def answer(seconds):
    """What a hall makes of a clap: a few early walls, then a tail that loses its treble first."""
    t = times(seconds)
    tail = sum(noise(seconds, low, 2 * low) * 10 ** (-3 * t / (seconds * long)) * strength
               for low, long, strength in ((90, 0.9, 1), (250, 1, 1), (700, 0.85, 0.9), (1900, 0.6, 0.6), (5000, 0.35, 0.25)))
    tail *= np.minimum(t / 0.02, 1)
    for wall in (0.007, 0.013, 0.019, 0.029, 0.041):
        tail[int(wall * chance.uniform(0.9, 1.1) * RATE)] += chance.choice([-1, 1]) * 9
    return tail / np.sqrt(np.sum(tail**2))


def hall(wave, wet=0.3, seconds=0.9):
    """`wet` is how loud the room is beside the sound itself."""
    wet = wet * fftconvolve(wave, answer(seconds))
    wet[: len(wave)] += wave
    return wet


def hall_around(track, wet=0.2, seconds=1.2):
    """For loops, with an answer of its own at each ear."""
    count = track.shape[-1]
    return np.array([side + wet * np.fft.irfft(np.fft.rfft(side) * np.fft.rfft(answer(seconds), count), count) for side in track])


def loudness(wave):
    """As the ear has it, in decibels: of the loudest moment, 0.4 s long, and of the whole."""
    rows = np.atleast_2d(wave)
    # what the head and the outer ear do: a shelf above 1500 Hz, little below 40
    for f, q, gain in ((1500, 0.7071, 4), (38, 0.5, None)):
        w = 2 * np.pi * f / RATE
        alpha, c = np.sin(w) / (2 * q), np.cos(w)
        if gain is None:
            b, a = [(1 + c) / 2, -(1 + c), (1 + c) / 2], [1 + alpha, -2 * c, 1 - alpha]
        else:
            A = 10 ** (gain / 40)
            r = 2 * np.sqrt(A) * alpha
            b = [A * (A + 1 + (A - 1) * c + r), -2 * A * (A - 1 + (A + 1) * c), A * (A + 1 + (A - 1) * c - r)]
            a = [A + 1 - (A - 1) * c + r, 2 * (A - 1 - (A + 1) * c), A + 1 - (A - 1) * c - r]
        rows = lfilter(b, a, rows)
    power = np.concatenate([[0], np.cumsum(np.sum(rows**2, axis=0))])
    window = int(0.4 * RATE)
    padded = np.concatenate([power, np.full(window, power[-1])])
    moments = (padded[window::441] - padded[:-window:441]) / window
    return [-0.691 + 10 * np.log10(max(power, 1e-12)) for power in (moments.max(), power[-1] / rows.shape[-1])]


def to_loudness(wave, wanted, whole=False, ceiling=0.89):
    """So loud at its loudest moment, or on the whole. Peaks are rounded off under the ceiling."""
    wave = wave * 10 ** ((wanted - loudness(wave)[whole]) / 20)
    knee = 0.6 * ceiling
    over = np.maximum(np.abs(wave) - knee, 0)
    return np.sign(wave) * (np.minimum(np.abs(wave), knee) + (ceiling - knee) * np.tanh(over / (ceiling - knee)))


def trimmed(wave, begin=0.0005, end=0.03):
    """Without the silence at both ends, and from nothing to nothing."""
    wave = np.concatenate([np.zeros(256), wave])  # a few thousandths of a second for what the encoder smears
    heard = np.nonzero(np.abs(wave) > 0.001)[0]
    wave = wave[max(heard[0] - 256, 0) : heard[-1] + 1].copy()
    for count, part in ((int(begin * RATE), wave), (int(end * RATE), wave[::-1])):
        part[:count] *= np.linspace(0, 1, count)
    return wave


def write(path, wave, quality):
    path.parent.mkdir(parents=True, exist_ok=True)
    subprocess.run(["ffmpeg", "-v", "error", "-y", "-f", "f32le", "-ar", str(RATE), "-ac", str(wave.ndim), "-i", "-", "-c:a", "libvorbis",
                    "-q:a", str(quality), "-fflags", "+bitexact", "-flags:a", "+bitexact", "-map_metadata", "-1", path],
                   input=wave.T.astype(np.float32).tobytes(), check=True)


def read(path):
    raw = subprocess.run(["ffmpeg", "-v", "error", "-i", path, "-f", "f32le", "-ar", str(RATE), "-"], stdout=subprocess.PIPE, check=True).stdout
    channels = subprocess.run(["ffprobe", "-v", "error", "-show_entries", "stream=channels", "-of", "csv=p=0", path], stdout=subprocess.PIPE, check=True)
    wave = np.frombuffer(raw, np.float32).reshape(-1, int(channels.stdout)).T
    return wave if len(wave) > 1 else wave[0]
