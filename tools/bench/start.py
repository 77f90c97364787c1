#!/usr/bin/env python3
"""Times the client from its start to the title screen, beside its bare start, and weighs it: start.py [BUILD FOLDER]"""
import os
import subprocess
import sys
import tempfile
import time

import game

build = sys.argv[1] if len(sys.argv) > 1 else 'build/dev'
client = build + '/brackmoor'


def run(words):
    """Seconds and megabytes of one run."""
    start = time.perf_counter()
    process = subprocess.Popen([client, *words], stdout=subprocess.DEVNULL, stderr=subprocess.DEVNULL)
    usage = os.wait4(process.pid, 0)[2]
    process.returncode = 0
    return time.perf_counter() - start, usage.ru_maxrss / 1024


def median(words):
    seconds, megabytes = zip(*(run(words) for _ in range(7)))
    return sorted(seconds)[3], sorted(megabytes)[3]


with tempfile.TemporaryDirectory() as folder, game.servers(build) as launcher:
    script = folder + '/script'
    with open(script, 'w') as file:
        file.write('watch\nwait-for QuickLoginButton\nquit\n')
    title = ['--headless', '--data', folder, '--launcher', launcher, '--script', script]
    run(title)  # fills the caches
    seconds, megabytes = median(title)
    bare, bare_megabytes = median(['--size', 'none'])  # refused at once

print(f'title screen   {seconds:6.2f} s   {seconds / bare:5.0f} times a bare start ({bare * 1000:.1f} ms)')
print(f'its memory     {megabytes:6.0f} MB  {megabytes / bare_megabytes:5.0f} times a bare start ({bare_megabytes:.0f} MB)')
