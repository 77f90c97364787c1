#!/usr/bin/env python3
"""The game where it was installed, with the checkout hidden from it: installed_test.py BUILD CHECKOUT [-k TEST]"""
import os, shutil, signal, subprocess, sys, tempfile, time, unittest
from pathlib import Path

BUILD, CHECKOUT = sys.argv[1:3]
LOBBY = 'click QuickLoginButton\nwait-for MainFrame 60\n'
NAME = 'wait-for =晨曦舰长 30\n'
ALONE = ['unshare', '--mount', *([] if os.getuid() == 0 else ['--map-root-user'])]


class Installed(unittest.TestCase):
    @classmethod
    def setUpClass(cls):
        if subprocess.run([*ALONE, 'mount', '-t', 'tmpfs', 'none', '/mnt'], stderr=subprocess.DEVNULL).returncode:
            raise unittest.SkipTest('this system hides no folders')
        cls.folder = Path(tempfile.mkdtemp(prefix='brackmoor-installed.', dir='/var/tmp'))
        cls.addClassCleanup(shutil.rmtree, cls.folder)
        subprocess.run(['cmake', '--install', BUILD, '--prefix', cls.folder / 'game'], check=True, stdout=subprocess.DEVNULL)

    def run_game(self, script, *switches):
        """In a terminal of its own, as far as signals go."""
        (self.folder / 'script.txt').write_text(script)
        hidden = ['bash', '-ec', 'mount -t tmpfs none "$0"; exec "$@"', CHECKOUT]
        environment = {'HOME': str(self.folder), 'PATH': os.environ['PATH'], '__EGL_VENDOR_LIBRARY_FILENAMES': '/dev/null'}
        game = subprocess.Popen([*ALONE, *hidden, 'game/run', '--headless', '--quality', 'lowest', '--language', 'chinese',
                                 '--script', 'script.txt', *switches], cwd=self.folder, env=environment, text=True,
                                start_new_session=True, stdin=subprocess.DEVNULL, stdout=subprocess.PIPE,
                                stderr=subprocess.STDOUT)
        self.addCleanup(self.end, game)
        return game

    def end(self, game):
        if game.poll() is None:
            os.killpg(game.pid, signal.SIGKILL)
        game.stdout.close()
        game.wait()

    def read_until(self, game, words):
        said = ''
        while words not in said:
            line = game.stdout.readline()
            self.assertTrue(line, f'it ended before it said "{words}": {said}')
            said += line
        return said

    def children(self, game):
        found = subprocess.run(['pgrep', '-s', str(game.pid), '-a'], capture_output=True, text=True).stdout.splitlines()
        return [line for line in found if '<defunct>' not in line]

    def test_stands_in_the_lobby_and_keeps_its_captain_when_the_terminal_is_closed(self):
        story = '--scenario', 'player.txt', '--captains', 'story.txt'
        game = self.run_game(LOBBY + NAME + 'tree\nwait 1000', *story)
        self.read_until(game, 'MainFrame')
        other = self.run_game(LOBBY, *story)
        self.assertIn('--launcher http://127.0.0.1:', other.communicate(timeout=600)[0])
        self.assertEqual(other.returncode, 1)
        os.killpg(game.pid, signal.SIGHUP)
        game.communicate(timeout=600)
        self.assertEqual(self.children(game), [])
        self.assertIn(' 晨曦舰长\n', (self.folder / 'story.txt').read_text())
        for _ in 'kept', 'tidied away':
            game = self.run_game(LOBBY + NAME, '--captains', 'story.txt')
            self.assertEqual(game.communicate(timeout=600)[1], None)
            self.assertEqual(game.returncode, 0)
            shutil.rmtree(self.folder / '.local/share/brackmoor')   # his captain doesn't live there

    def test_ends_with_its_servers(self):
        game = self.run_game(LOBBY + 'tree\nwait 1000')
        self.read_until(game, 'MainFrame')
        servers = [line for line in self.children(game) if 'standin_servers' in line]
        os.kill(int(servers[0].split()[0]), signal.SIGKILL)
        self.assertIn('The servers have ended', game.communicate(timeout=600)[0])
        self.assertEqual(game.returncode, 1)
        log = (self.folder / '.local/share/brackmoor-servers/log.txt').read_text()
        self.assertIn('logindata:\n', log)   # players send it to us
        self.assertNotRegex(log, r'(?i)(token|pass\w*|sign|logindata): "')

    def test_answers_before_it_starts_anything(self):
        for switch, answer in (('--help', '--captains FILE'), ('--version', 'Brackmoor ')):
            said = subprocess.run([self.folder / 'game/run', switch], env={'PATH': os.environ['PATH'], 'HOME': '/'},
                                  capture_output=True, text=True, check=True).stdout
            self.assertIn(answer, said)


unittest.main(argv=sys.argv[:1] + sys.argv[3:], verbosity=2)
