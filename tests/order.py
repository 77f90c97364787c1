#!/usr/bin/env python3
"""Holds the includes of src/ to the order of rooms in src/CMakeLists.txt, features out of each other's circles, and the
stand-in servers to an order of their own."""
import graphlib, pathlib, re, sys

TESTS = pathlib.Path(__file__).resolve().parent
SOURCES = TESTS.parent / 'src'
CMAKE = (SOURCES / 'CMakeLists.txt').read_text()
ROOMS, FEATURES = (re.search(rf'set\({name} ([^)]+)\)', CMAKE)[1].split() for name in ('ROOMS', 'FEATURES'))


def floor_of(path):   # engine, net and the rules' tables stand below all rooms; between them, the game's own pictures
    if path.startswith(('engine/', 'net/', 'data/tables/', 'data/gains/', 'data/prices/', 'data/cards/')):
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

SERVERS, BESIDE = 'tools/standin/servers/', {'cards': 'battle'}   # those two know nothing of each other
FLOORS = 'world', 'battle', 'topics', 'host'
for file in (TESTS.parent / SERVERS).glob('*/**/*.[ch]*'):
    name = file.relative_to(TESTS.parent).as_posix()
    for other in re.findall(rf'^#include "({SERVERS}\w+/.+)"', file.read_text(), re.M):
        ours, theirs = name.split('/')[3], other.split('/')[3]
        if ours != theirs and FLOORS.index(BESIDE.get(theirs, theirs)) >= FLOORS.index(BESIDE.get(ours, ours)):
            upwards.add(f'{name} includes {other}')

for line in sorted(upwards):
    print('runs upwards:', line)
try:
    graphlib.TopologicalSorter(leans).prepare()
except graphlib.CycleError as error:
    circle = error.args[1][::-1]
    print('features run in a circle:', *(leans[ours][theirs] for ours, theirs in zip(circle, circle[1:])), sep='\n  ')
    sys.exit(1)
sys.exit(bool(upwards))
