#!/usr/bin/env python3
"""Times the lobby at each level of the settings: levels.py [BUILD FOLDER [FOLDER FOR PICTURES]]"""
import subprocess
import sys
import tempfile

build = sys.argv[1] if len(sys.argv) > 1 else 'build/dev'
pictures = sys.argv[2] if len(sys.argv) > 2 else ''
LEVELS = ['Low', 'Medium', 'High', 'Ultra']
ROUNDS = 3

road = 'watch\nwait-for QuickLoginButton\nwait 2\nclick QuickLoginButton\nwait-for MainFrame 90\nwait 8\n'
for turn in range(ROUNDS):
    for level in LEVELS:
        road += f'click SettingButton\nwait-for QualityGrid\nwait 1\nclick ={level}\nwait 1\nclick CloseButton\nwait 3\nframes 4\n'
        if pictures and turn == 0:
            road += f'shot {pictures}/{level}.png\n'

with tempfile.TemporaryDirectory() as folder:
    servers = subprocess.Popen([build + '/tools/standin/standin_servers'], stdout=subprocess.PIPE,
                               stderr=subprocess.DEVNULL, text=True)
    launcher = servers.stdout.readline().strip()
    with open(folder + '/script', 'w') as file:
        file.write(road + 'quit\n')
    client = subprocess.run([build + '/brackmoor', '--headless', '--language', 'english', '--data', folder, '--launcher',
                             launcher, '--script', folder + '/script'], capture_output=True, text=True)
    servers.terminate()

times = [float(line.split()[0]) for line in client.stdout.splitlines() if line.endswith(' ms')]
if len(times) < ROUNDS * len(LEVELS):
    sys.exit(client.stdout + client.stderr[-2000:])
medians = [sorted(times[i::len(LEVELS)])[ROUNDS // 2] for i in range(len(LEVELS))]
for level, time in zip(LEVELS, medians):
    print(f'{level:8} {time:7.1f} ms a frame   {medians[-1] / time:4.1f} times as fast as ultra')
