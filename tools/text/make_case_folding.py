#!/usr/bin/env python3
"""Writes src/engine/text/CaseFolding.inc: how each letter reads when capitals do not count (simple case folding)."""
import sys
from pathlib import Path


def fold(letter):
    folded = letter.casefold()
    if len(folded) == 1:
        return folded
    lower = letter.lower()  # the full form has several letters: take the single small one, if there is one
    return lower if len(lower) == 1 else letter


runs = []  # first, last, step, distance: neighbours that move by the same distance
for code in range(0x110000):
    if 0xD800 <= code < 0xE000 or not (distance := ord(fold(chr(code))) - code):
        continue
    if runs:
        first, last, step, before = runs[-1]
        gap = code - last
        if distance == before and gap <= 2 and (first == last or gap == step):
            runs[-1] = (first, code, gap, before)
            continue
    runs.append((code, code, 1, distance))

target = Path(sys.argv[1] if len(sys.argv) > 1 else "src/engine/text/CaseFolding.inc")
cells = [f"{{0x{first:X}, 0x{last:X}, {step}, {distance}}}," for first, last, step, distance in runs]
lines = ["// Made by tools/text/make_case_folding.py: first, last, step, distance."]
for cell in cells:
    if len(lines) > 1 and len(lines[-1]) + len(cell) < 119:
        lines[-1] += " " + cell
    else:
        lines.append(cell)
target.write_text("\n".join(lines) + "\n")
