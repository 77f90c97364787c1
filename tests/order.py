#!/usr/bin/env python3
"""Holds the includes of src/ to the order of rooms in src/CMakeLists.txt. order_debts.txt lists the older ones that run
upwards; it only shrinks."""
import pathlib, re, sys

TESTS = pathlib.Path(__file__).resolve().parent
SOURCES = TESTS.parent / 'src'
ROOMS = re.search(r'set\(ROOMS (.+)\)', (SOURCES / 'CMakeLists.txt').read_text())[1].split()


def floor_of(path):   # engine, net and the rules' tables stand below all rooms
    if path.startswith(('engine/', 'net/', 'data/tables/')):
        return -1
    return next((i for i, room in enumerate(ROOMS) if path.startswith(room + '/')), ROOMS.index('FEATURES'))


upwards = set()
for file in SOURCES.rglob('*.[ch]*'):
    name = file.relative_to(SOURCES).as_posix()
    for other in re.findall(r'^#include "(.+)"', file.read_text(), re.M):
        if (SOURCES / other).exists() and floor_of(other) > floor_of(name):
            upwards.add(f'{name} {other}')

debts = set((TESTS / 'order_debts.txt').read_text().splitlines())
for line in sorted(upwards - debts):
    print('runs upwards:', line.replace(' ', ' includes '))
for line in sorted(debts - upwards):
    print('paid, so delete it from order_debts.txt:', line)
sys.exit(upwards != debts)
