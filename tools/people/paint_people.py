#!/usr/bin/python3
"""Paints the faces of the people whom the social network's stand-in knows: res/people/ID.png for each line of faces.txt.
Needs what tools/art/build has fetched: paint_people.py [FOLDER OF THE EMOJI]"""
import sys
from pathlib import Path

from PIL import Image

SIZE = 160
GROUNDS = ["#7FE9F0 #15A9C4", "#FFC2A8 #F06A6E", "#FFE58A #FFB521", "#BFE8A8 #4FB56A", "#D9C6FF #8E74DB", "#A8D4FF #4D86E0"]

here = Path(__file__).resolve().parent
emoji = Path(sys.argv[1] if len(sys.argv) > 1 else here.parent / "art/node_modules/@lobehub/fluent-emoji-3d/assets")


def rgb(text):
    return tuple(int(text[i:i + 2], 16) for i in (1, 3, 5))


def paint(identity, code):
    ground = Image.new("RGB", (1, 2))
    for y, color in enumerate(GROUNDS[int(identity) % len(GROUNDS)].split()):
        ground.putpixel((0, y), rgb(color))
    picture = ground.resize((SIZE, SIZE), Image.BILINEAR)
    file = next(f for f in (emoji / f"{code}.webp", emoji / f"{code}-fe0f.webp") if f.exists())
    face = Image.open(file).convert("RGBA")
    face = face.crop(face.getbbox())
    if code.startswith("1f9d5"):  # the only one with shoulders
        face = face.crop((0, 0, face.width, round(face.height * 0.62)))
    scale = SIZE * 0.76 / max(face.size)
    face = face.convert("RGBa").resize([round(side * scale) for side in face.size], Image.LANCZOS).convert("RGBA")
    picture.paste(face, ((SIZE - face.width) // 2, (SIZE - face.height) // 2), face)
    return picture


for line in (here / "faces.txt").read_text(encoding="utf-8").splitlines():
    if "=" in line and not line.startswith("#"):
        identity, code = (word.strip() for word in line.split("="))
        paint(identity, code).quantize(160).save(here.parents[1] / f"res/people/{identity}.png", optimize=True)
