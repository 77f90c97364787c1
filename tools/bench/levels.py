#!/usr/bin/env python3
"""Times the lobby at each level of the settings: levels.py [BUILD FOLDER [FOLDER FOR PICTURES]]"""
import sys

import game

build = sys.argv[1] if len(sys.argv) > 1 else 'build/dev'
pictures = sys.argv[2] if len(sys.argv) > 2 else ''
LEVELS = ['Low', 'Medium', 'High', 'Ultra']
ROUNDS = 3

road = 'watch\n' + game.TO_THE_LOBBY
for turn in range(ROUNDS):
    for level in LEVELS:
        road += f'click SettingButton\nwait-for QualityGrid\nwait 1\nclick ={level}\nwait 1\nclick CloseButton\nwait 3\nframes 4\n'
        if pictures and turn == 0:
            road += f'shot {pictures}/{level}.png\n'

times = game.frame_times(build, road, ROUNDS * len(LEVELS))
medians = [sorted(times[i::len(LEVELS)])[ROUNDS // 2] for i in range(len(LEVELS))]
for level, time in zip(LEVELS, medians):
    print(f'{level:8} {time:7.1f} ms a frame   {medians[-1] / time:4.1f} times as fast as ultra')
