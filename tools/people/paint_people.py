#!/usr/bin/env python3
"""Paints the faces of the people whom the social network's stand-in knows: res/people/ID.png for each line of people.txt."""
import random
from pathlib import Path

from PIL import Image, ImageDraw

SIZE, SCALE = 160, 4
GROUNDS = ["#7FE9F0 #15A9C4", "#FFC2A8 #F06A6E", "#FFDE63 #FFB521", "#BFE8A8 #4FB56A", "#D9C6FF #8E74DB", "#A8D4FF #4D86E0"]
SKINS = ["#FFE0C2", "#F6C9A0", "#E0A878", "#B97B4E", "#8A5634"]
HAIRS = ["#2B2230", "#5A3825", "#A8642A", "#E8BC5A", "#8C8C98", "#C2562E"]
SHIRTS = ["#FFFFFF", "#3D5BD9", "#E0464F", "#2E9E74", "#F0A32A", "#6B4FB8"]


def rgb(text):
    return tuple(int(text[i:i + 2], 16) for i in (1, 3, 5))


def paint(identity):
    chance = random.Random(identity)
    top, bottom = (rgb(c) for c in chance.choice(GROUNDS).split())
    side = SIZE * SCALE
    ground = Image.new("RGB", (1, 2))
    ground.putpixel((0, 0), top)
    ground.putpixel((0, 1), bottom)
    picture = ground.resize((side, side), Image.Resampling.BILINEAR)
    draw = ImageDraw.Draw(picture)
    unit = side / 100

    def oval(x, y, width, height, color):
        draw.ellipse([(x - width) * unit, (y - height) * unit, (x + width) * unit, (y + height) * unit], fill=color)

    skin, shirt = chance.choice(SKINS), chance.choice(SHIRTS)
    hair = chance.choice(HAIRS if skin in SKINS[:2] else HAIRS[:2])
    shade = tuple(int(c * 0.86) for c in rgb(skin))
    has_long_hair = chance.random() < 0.5
    if has_long_hair:
        oval(50, 50, 30, 33, hair)
        draw.rectangle([20 * unit, 50 * unit, 80 * unit, 80 * unit], fill=hair)
    else:
        oval(50, 38, 26, 25, hair)
    oval(50, 108, 40, 32, shirt)
    draw.rounded_rectangle([42 * unit, 60 * unit, 58 * unit, 84 * unit], 8 * unit, fill=shade)
    oval(26.5, 50, 4.5, 6, skin)
    oval(73.5, 50, 4.5, 6, skin)
    oval(50, 48, 23.5, 26, skin)
    fringe = chance.choice([-10, 0, 10])
    draw.chord([26 * unit, 18 * unit, 74 * unit, 62 * unit], 188 + fringe, 352 + fringe, fill=hair)
    for x in (41, 59):
        oval(x, 51, 3, 3.6, "#2B2230")
        oval(x + 1, 49.8, 1, 1.2, "#FFFFFF")
        oval(x + (x - 50) * 0.75, 58, 3.6, 2.4, tuple((c * 3 + d) // 4 for c, d in zip(rgb(skin), (240, 90, 90))))
        draw.arc([(x - 5) * unit, 41 * unit, (x + 5) * unit, 49 * unit], 205, 335, fill=hair, width=int(1.4 * unit))
    if chance.random() < 0.3:
        for x in (41, 59):
            draw.ellipse([(x - 7) * unit, 44 * unit, (x + 7) * unit, 58 * unit], outline="#33406B", width=int(1.5 * unit))
        draw.line([48 * unit, 50 * unit, 52 * unit, 50 * unit], fill="#33406B", width=int(1.5 * unit))
    draw.chord([42 * unit, 55 * unit, 58 * unit, 69 * unit], 10, 170, fill="#A8323E")
    return picture.resize((SIZE, SIZE), Image.Resampling.LANCZOS)


folder = Path(__file__).parents[2] / "res/people"
for line in (folder / "people.txt").read_text(encoding="utf-8").splitlines():
    if "=" in line and not line.startswith("#"):
        identity = line.split("=")[0].strip()
        paint(identity).quantize(128).save(folder / f"{identity}.png", optimize=True)
