#!/usr/bin/env python3
"""Times the frames in which a page opens and closes, beside those of the resting lobby: movements.py [BUILD FOLDER]"""
import subprocess
import sys
import tempfile

build = sys.argv[1] if len(sys.argv) > 1 else 'build/dev'
ROUNDS = 9

road = 'wait-for QuickLoginButton\nwait 2\nclick QuickLoginButton\nwait-for MainFrame 90\nwait 6\n'
road += 'click SettingButton\nwait 1\nkey Escape\nwait 1\n'  # made once
road += 'frames 0.25\nclick SettingButton\nframes 0.25\nwait 0.6\nkey Escape\nframes 0.25\nwait 0.6\n' * ROUNDS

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
if len(times) < ROUNDS * 3:
    sys.exit(client.stdout + client.stderr[-2000:])
rest, opening, closing = (sorted(times[i::3])[ROUNDS // 2] for i in range(3))
for name, time in ('at rest', rest), ('a page opens', opening), ('a page closes', closing):
    print(f'{name:14} {time:7.1f} ms a frame   {time / rest:4.1f} times the resting lobby')
