#!/usr/bin/env python3
"""Fights battles as a beginner would, and counts how they go: fights.py --help"""
import argparse
import os
import re
from concurrent.futures import ThreadPoolExecutor

import game

words = argparse.ArgumentParser(description=__doc__)
words.add_argument('--battles', type=int, default=10)
words.add_argument('--at-once', type=int, default=2)
words.add_argument('--seconds', type=int, default=300, help='of each battle, at most')
words.add_argument('--blind', action='store_true', help='draws nothing: then ten at once are no trouble')
words.add_argument('--scenario', default='tools/standin/scenarios/player.txt')
words.add_argument('--quality', default='low')
words.add_argument('--size', default='1280x720')
words.add_argument('--build', default='build/dev')
words.add_argument('--logs', help='a folder for the logs of clients and servers')
wanted = words.parse_args()
surroundings = os.environ | ({'__EGL_VENDOR_LIBRARY_FILENAMES': '/dev/null'} if wanted.blind else {})

ROAD = game.TO_THE_LOBBY + '''click PlayButton
wait-for ModeGridNew/ModeItemNew
wait 1
click ModeGridNew/ModeItemNew
wait-for btn_Ok
wait 1
click btn_Ok
wait-for CommonFire 120
'''


def log(name):
    return open(f'{wanted.logs}/{name}.txt' if wanted.logs else os.devnull, 'w')


def fight(number):
    """One battle, with servers of its own. Returns what the client's script has printed of it."""
    with log(f'servers{number}') as servers, log(f'client{number}') as errors:
        client = game.play(wanted.build, ROAD + f'pilot {wanted.seconds}\n', '--size', wanted.size, '--quality',
                           wanted.quality, scenario=[wanted.scenario], server_log=servers, stderr=errors, env=surroundings)
    report = client.stdout.strip().splitlines()
    return report[-1] if report else f'failed with status {client.returncode}'


if wanted.logs:
    os.makedirs(wanted.logs, exist_ok=True)
won = 0
with ThreadPoolExecutor(wanted.at_once) as pool:
    for number, report in enumerate(pool.map(fight, range(1, wanted.battles + 1)), 1):
        won += bool(re.match('sank [1-9]', report))
        print(f'{number:3} {report}', flush=True)
print(f'An enemy was sunk in {won} of {wanted.battles} battles')
