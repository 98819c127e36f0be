#!/usr/bin/env python3
"""Lists what the other languages still lack: keys of res/texts/English.txt that they do not have, and keys that the
sources or templates name and no table holds."""
import pathlib
import re

root = pathlib.Path(__file__).resolve().parents[2]


def keys(file):
    lines = (line for line in file.read_text().splitlines() if not line.startswith('#') and '=' in line)
    return {line.split('=', 1)[0].strip() for line in lines}


tables = {file.stem: keys(file) for file in sorted((root / 'res/texts').glob('*.txt'))}
for language, table in tables.items():
    if missing := sorted(tables['English'] - table) if language != 'Shared' else []:
        print(f'{language} lacks {len(missing)}:', *missing)

named = {}
for file in [*root.glob('res/**/*.xml'), *root.glob('src/**/*.cpp')]:
    pattern = r'="@([^"{}]+)"' if file.suffix == '.xml' else r'(?:LocalMgr|Localisation)::Get\("([^"]+)"\s*[,)]|SetKey\("([^"]+)"\)'
    for match in re.finditer(pattern, file.read_text()):
        named.setdefault(next(filter(None, match.groups())), file.relative_to(root))
for key in sorted(named.keys() - tables['English'] - tables['Shared']):
    print(f'no table has {key}, which {named[key]} names')
