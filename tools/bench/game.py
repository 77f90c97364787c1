"""The built game, played by a script on stand-in servers of its own."""
import contextlib
import subprocess
import tempfile

TO_THE_LOBBY = '''wait-for QuickLoginButton
wait 2
click QuickLoginButton
wait-for MainFrame 90
wait 6
'''


@contextlib.contextmanager
def servers(build, *scenario, log=subprocess.DEVNULL):
    """Runs them meanwhile; gives the launcher's address."""
    process = subprocess.Popen([build + '/tools/standin/standin_servers', *scenario], stdout=subprocess.PIPE, stderr=log,
                               text=True)
    try:
        yield process.stdout.readline().strip()
    finally:
        process.terminate()


def play(build, script, *switches, scenario=(), server_log=subprocess.DEVNULL, **streams):
    """Plays the lines of a script as a new player; gives the client's finished process with what it printed."""
    with tempfile.TemporaryDirectory() as folder, servers(build, *scenario, log=server_log) as launcher:
        with open(folder + '/script', 'w') as file:
            file.write(script + 'quit\n')
        return subprocess.run([build + '/brackmoor', '--headless', '--language', 'english', '--data', folder, '--launcher', launcher, '--script',
                               folder + '/script', *switches], stdout=subprocess.PIPE, text=True, **streams)


def frame_times(build, script, count, *switches):
    """What its `frames` lines printed, in milliseconds; ends this program when there are fewer."""
    client = play(build, script, *switches, stderr=subprocess.PIPE)
    times = [float(line.split()[0]) for line in client.stdout.splitlines() if line.endswith(' ms')]
    if len(times) < count:
        raise SystemExit(client.stdout + client.stderr[-2000:])
    return times
