#!/usr/bin/env python3
"""Times the frames in which a page opens and closes, beside those of the resting lobby: movements.py [BUILD FOLDER]"""
import sys

import game

build = sys.argv[1] if len(sys.argv) > 1 else 'build/dev'
ROUNDS = 9

road = game.TO_THE_LOBBY + 'click SettingButton\nwait 1\nkey Escape\nwait 1\n'  # made once
road += 'frames 0.25\nclick SettingButton\nframes 0.25\nwait 0.6\nkey Escape\nframes 0.25\nwait 0.6\n' * ROUNDS

times = game.frame_times(build, road, ROUNDS * 3)
rest, opening, closing = (sorted(times[i::3])[ROUNDS // 2] for i in range(3))
for name, time in ('at rest', rest), ('a page opens', opening), ('a page closes', closing):
    print(f'{name:14} {time:7.1f} ms a frame   {time / rest:4.1f} times the resting lobby')
