"""What the house band plays."""
import numpy as np

from band import horn, organ, play, vibes
from people import murmur



def bar(text):
    """Sixteenths, four to a group: what is written together sounds together."""
    places = text.split()
    assert len(places) == 16, text
    return places


BRUSHES = [bar("kwr . . g  twhr . r .  wr . k g  twhr . r ."), bar("kwr . . g  twhr . r k  wr . k .  twhr . gr g")]
FUNK = [bar("kh . h .  th . hk .  h . kh g  th . h g"), bar("kh . h k  th . h .  h . kh .  th g o .")]
SLOW = [bar("kh . . .  h . g .  ts . . k  h . . ."), bar("kh . . .  h . g k  ts . . .  h . g .")]


def lobby():
    """Somebody is always bowling, somebody is always talking, and the vibraphone does not mind."""
    music = play(96, "dm9 g13 cmaj9 a7#9 dm9 g13 cmaj9 cmaj9 fmaj9 fm9 em7 a7#9 dm9 g13 cmaj9 a7#9", BRUSHES,
                 ["0..0..5...7.8.a.", "0..0....5.7...a."], ["..o.....x.......", "..x..x....o....."], [
                     "- - a4 c5  - d5 - e5  f5 - e5 -  c5 - . -", "- - b4 d5  - e5 - d5  b4 - a4 -  g4 - . -",
                     "- - g4 b4  - c5 - d5  e5 - - -  d5 - b4 -", "- - c#5 e5  - g5 - e5  c5 - a4 -  . - - -",
                     "- - a4 c5  - d5 - e5  f5 - a5 -  g5 - f5 -", "e5 - - d5  - - b4 -  . - d5 -  e5 - f5 -",
                     "e5 - - -  - - - -  . - g4 -  c5 - d5 -", "e5 - - -  - - - -  . - - -  - - - -",
                     "a5 - - g5  - - e5 -  c5 - - -  e5 - g5 -", "ab5 - - g5  - - eb5 -  c5 - - -  . - - -",
                     "g5 - - e5  - - d5 -  b4 - - -  d5 - e5 -", "g5 - - e5  - - c#5 -  a4 - - -  . - - -",
                     "- - f5 e5  - d5 - c5  a4 - c5 -  d5 - . -", "- - f5 e5  - d5 - b4  g4 - a4 -  b4 - d5 -",
                     "c5 - - -  e5 - - -  g5 - - -  b5 - - -", "a5 - - -  - - - -  . - - -  - - - -"], swing=0.22)
    talk = murmur(music.shape[1] / 44100)[:, : music.shape[1]]
    return music + np.pad(talk, ((0, 0), (0, music.shape[1] - talk.shape[1]))) * 0.02 / np.sqrt(np.mean(talk**2))


def game():
    """Leaves room for the pins."""
    return play(106, "am9 d13 am9 d13 am9 d13 fmaj9 e7#9 am9 d13 am9 d13 fmaj9 g13 am9 e7#9", FUNK,
                ["0..0..8.0..5.7.8", "0..0..8...7.5.a."], ["......x..x......", "......x.....o..."], [
                    "a4 - c5 -  e5 - - d5  - - . -  - - - -", ". - - -  - - - -  - - - -  - - - -",
                    "- - g5 -  e5 - - d5  - c5 - a4  - - . -", ". - - -  - - - -  - - - -  - - - -",
                    "a4 - c5 -  e5 - - g5  - - . -  - - - -", ". - - -  - - - -  - - f#5 -  e5 - d5 -",
                    "e5 - - -  - - c5 -  a4 - - -  . - - -", "g#4 - - b4  - - d5 -  e5 - - -  . - - -",
                    ". - - -  - - - -  - - - -  - - - -", "- - a5 -  f#5 - - e5  - - . -  - - - -",
                    ". - - -  - - - -  - - - -  - - - -", "- - a5 -  f#5 - - e5  - d5 - c5  - - . -",
                    "a5 - - g5  - - e5 -  c5 - - -  . - - -", "b5 - - a5  - - g5 -  d5 - - -  . - - -",
                    "a5 - - -  - - - -  . - - -  - - - -", ". - - -  - - - -  - - - -  - - - -"],
                lead_volume=0.22, chops="..x.x.o...x.x.x.")


def result():
    """Shoes off."""
    return play(84, "fmaj9 em7 dm9 g13 cmaj9 a7#9 dm9 g13 fmaj9 em7 dm9 g13", SLOW, ["0.....5.0..7..a.", "0.....8...5...a."],
                ["o.......x..x....", "o.........x....."], [
                    "- - a4 -  c5 - e5 -  g5 - - e5  - - - -", "d5 - - -  b4 - - -  . - - -  - - - -",
                    "- - f4 -  a4 - c5 -  e5 - - c5  - - - -", "b4 - - -  a4 - g4 -  . - - -  - - - -",
                    "- - e5 -  - d5 - c5  g4 - - -  . - - -", "- - e5 -  - c#5 - a4  g4 - - -  . - - -",
                    "f5 - - e5  - - d5 -  c5 - a4 -  - - . -", "b4 - - d5  - - e5 -  - - - -  . - - -",
                    "- - a5 -  g5 - e5 -  c5 - - e5  - - - -", "d5 - - -  b4 - - -  . - - -  - - - -",
                    "- - f5 -  e5 - c5 -  a4 - - c5  - - - -", "d5 - - -  - - - -  . - - -  - - - -"], swing=0.3, keys=organ)


def ready():
    """Somebody is looking for somebody to play with. Fingers snap."""
    return play(100, "em7 a13 em7 a13 cmaj9 b7#9 em7 b7#9", [bar("kh . . .  s . . h  h . k .  s . . ."), bar("kh . . h  s . . .  h . k .  s . k .")],
                ["0.....0.5...7.8.", "0.....0.8...5.a."], ["................", "..........x..x.."], [
                    "- - - -  - - b4 -  d5 - e5 -  - - . -", ". - - -  - - - -  - - - -  - - - -", "- - - -  - - b4 -  d5 - g5 -  e5 - . -", ". - - -  - - - -  - - - -  - - - -",
                    "- - g5 -  - - e5 -  b4 - - -  . - - -", "- - f#5 -  - - d#5 -  a4 - - -  . - - -", "- - - -  - - b4 -  d5 - e5 -  - - . -", "b5 - - a5  - - f#5 -  d#5 - - -  . - - -"],
                swing=0.25, lead_volume=0.22)


def arcade():
    """Wheels, reels and coins: two trumpets and an organ on holiday."""
    trumpets = lambda note, seconds, force: horn([note], seconds, 0.5 * force, 2)
    return play(122, "c6 a7#9 dm9 g13 c6 a7#9 dm9 g13 fmaj9 em7 dm9 g13", [bar("kh . r h  t . r g  kr . h k  t . r h")],
                ["0..5..8.0..5.7.a"], ["x..x..x...x.x...", "..x..x..x...x..."], [
                    "g4 - c5 -  e5 - - g5  - - e5 -  . - - -", "- - c#5 -  e5 - - g5  - - e5 -  . - - -", "a5 - - f5  - - d5 -  . - - -  - - - -", "b4 - d5 -  - f5 - -  e5 - d5 -  . - - -",
                    "g4 - c5 -  e5 - - g5  - - e5 -  . - - -", "- - a5 -  g5 - - e5  - - c#5 -  . - - -", "d5 - - f5  - - a5 -  . - - -  - - - -", "g5 - f5 -  d5 - b4 -  . - - -  - - - -",
                    "a5 - - -  g5 - e5 -  c5 - - -  . - - -", "b4 - - -  d5 - - -  . - - -  - - - -", "f5 - - -  e5 - c5 -  a4 - - -  . - - -", "b4 - - d5  - - g5 -  . - - -  - - - -"],
                keys=organ, lead=trumpets, lead_volume=0.21)


def final():
    """The cup is in sight, and nobody sits."""
    stabs = lambda note, seconds, force: horn([note - 12, note], min(seconds, 0.25), 0.8 * force, 3) if seconds < 0.3 else horn([note], seconds, 0.7 * force, 3)
    return play(124, "dm9 g13 dm9 g13 bbmaj9 a7#9 dm9 a7#9", FUNK, ["0.00..8.0.5..7.8", "0.00..8.7.5..5.a"], ["....x.....x.....", "....x..x..x....."], [
        ". - - -  - - - -  - - - -  - - d5 f5", "- - . -  - - - -  - - - -  - - - -", "- - - -  - - - -  - - a4 -  c5 - d5 -", "- - . -  - - - -  - - - -  - - - -",
        "f5 - - -  - - d5 -  . - - -  - - - -", "e5 - - -  - - c#5 -  . - - -  - - - -", "d5 - - -  . - - -  - - a4 c5  d5 - . -", "e5 - - g5  - - a5 -  . - - -  - - - -"],
                lead=stabs, lead_volume=0.16, chops="x.x..xx.x.x..xox")


def rush():
    """The lane comes at the ball, and the band does not look back."""
    stabs = lambda note, seconds, force: horn([note - 12, note], min(seconds, 0.2), 0.8 * force, 3) if seconds < 0.3 else vibes(note, seconds)
    return play(138, "em7 em7 cmaj9 d13 em7 em7 cmaj9 b7#9 am9 d13 gmaj9 cmaj9 am9 b7#9 em7 b7#9", [bar("kh . h .  th . h k  kh . h .  th . h g"), bar("kh . h k  th . h .  kh . k .  th g th o")],
                ["0.0.0.0.0.0.5.7.", "0.0.0.0.8.8.7.5."], ["..x...x...x..x..", "..x...x..x..x.x."], [
                    "e5 - - -  - - b4 -  d5 - e5 -  - - . -", ". - - -  - - b4 d5  e5 - g5 -  - - . -", "g5 - - e5  - - c5 -  . - - -  - - - -", "f#5 - - d5  - - a4 -  . - d5 -  - - . -",
                    "e5 - - -  - - b4 -  d5 - e5 -  - - . -", ". - - -  - - e5 g5  a5 - b5 -  - - . -", "g5 - - e5  - - c5 -  . - - -  e5 - g5 -", "f#5 - - -  d#5 - - -  b4 - - -  . - - -",
                    "c5 - e5 -  a5 - - g5  - - e5 -  . - - -", "f#5 - - a5  - - f#5 -  d5 - - -  . - - -", "b4 - d5 -  g5 - - f#5  - - d5 -  . - - -", "e5 - - g5  - - e5 -  c5 - - -  . - - -",
                    "c5 - e5 -  a5 - - g5  - - e5 -  . - - -", "d#5 - - f#5  - - a5 -  b5 - - -  . - - -", "e5 - - -  - - - -  . - b4 d5  e5 - . -", "b5 - - a5  - - f#5 -  d#5 - - -  . - - -"],
                lead=stabs, lead_volume=0.2, chops="x.xxx.x.x.xxx.xo")
