#!/usr/bin/env python3
"""Holds the includes of src/ to the order of rooms in src/CMakeLists.txt, and features out of each other's circles."""
import graphlib, pathlib, re, sys

TESTS = pathlib.Path(__file__).resolve().parent
SOURCES = TESTS.parent / 'src'
CMAKE = (SOURCES / 'CMakeLists.txt').read_text()
ROOMS, FEATURES = (re.search(rf'set\({name} ([^)]+)\)', CMAKE)[1].split() for name in ('ROOMS', 'FEATURES'))


def floor_of(path):   # engine, net and the rules' tables stand below all rooms; between them, the game's own pictures
    if path.startswith(('engine/', 'net/', 'data/tables/', 'data/gains/', 'data/cards/')):
        return -2
    if path.startswith('art/'):
        return -1
    return next((i for i, room in enumerate(ROOMS) if path.startswith(room + '/')), ROOMS.index('FEATURES'))


upwards = set()
leans = {feature: {} for feature in FEATURES}   # on which others, and by which include
for file in SOURCES.rglob('*.[ch]*'):
    name = file.relative_to(SOURCES).as_posix()
    for other in re.findall(r'^#include "(.+)"', file.read_text(), re.M):
        if not (SOURCES / other).exists():
            continue
        if floor_of(other) > floor_of(name):
            upwards.add(f'{name} includes {other}')
        ours, theirs = name.split('/')[0], other.split('/')[0]
        if ours != theirs and ours in leans and theirs in leans:
            leans[ours][theirs] = f'{name} includes {other}'

for line in sorted(upwards):
    print('runs upwards:', line)
try:
    graphlib.TopologicalSorter(leans).prepare()
except graphlib.CycleError as error:
    circle = error.args[1][::-1]
    print('features run in a circle:', *(leans[ours][theirs] for ours, theirs in zip(circle, circle[1:])), sep='\n  ')
    sys.exit(1)
sys.exit(bool(upwards))
