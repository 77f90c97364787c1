#!/usr/bin/env python3
"""Holds the includes of src/ to the order of rooms in src/CMakeLists.txt."""
import pathlib, re, sys

TESTS = pathlib.Path(__file__).resolve().parent
SOURCES = TESTS.parent / 'src'
ROOMS = re.search(r'set\(ROOMS (.+)\)', (SOURCES / 'CMakeLists.txt').read_text())[1].split()


def floor_of(path):   # engine, net and the rules' tables stand below all rooms; between them, the game's own pictures
    if path.startswith(('engine/', 'net/', 'data/tables/', 'data/cards/')):
        return -2
    if path.startswith('art/'):
        return -1
    return next((i for i, room in enumerate(ROOMS) if path.startswith(room + '/')), ROOMS.index('FEATURES'))


upwards = set()
for file in SOURCES.rglob('*.[ch]*'):
    name = file.relative_to(SOURCES).as_posix()
    for other in re.findall(r'^#include "(.+)"', file.read_text(), re.M):
        if (SOURCES / other).exists() and floor_of(other) > floor_of(name):
            upwards.add(f'{name} {other}')

for line in sorted(upwards):
    print('runs upwards:', line.replace(' ', ' includes '))
sys.exit(bool(upwards))
