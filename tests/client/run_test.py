#!/usr/bin/env python3
"""./run itself, with a home of its own and what was built: run_test.py BRACKMOOR STANDIN_SERVERS [-k TEST]"""
import hashlib, os, re, shutil, signal, subprocess, sys, tempfile, unittest
from pathlib import Path

PROGRAM, SERVERS = (Path(path).resolve() for path in sys.argv[1:3])
CHECKOUT = Path(__file__).resolve().parents[2]
TITLE = 'wait-for QuickLoginButton 60\nwait 2\n'
LOBBY = TITLE + 'click QuickLoginButton\nwait-for MainFrame 60\n'
NEWCOMER = TITLE + 'click QuickLoginButton\nwait-for NewRoleFrame 60\n'


def sees(name):
    return f'{LOBBY}wait-for ={name} 30\n'


class RunTest(unittest.TestCase):
    """Laid out as where it was installed, so that it builds nothing. The game plays a script of which ./run knows nothing."""
    def setUp(self):
        temporary = tempfile.TemporaryDirectory()
        self.addCleanup(temporary.cleanup)
        self.folder = Path(temporary.name)
        self.home = self.folder / 'home'
        self.kept = self.home / 'brackmoor-servers'
        self.build = self.folder / 'game/build'
        self.build.mkdir(parents=True)
        shutil.copy(CHECKOUT / 'run', self.folder / 'game/run')
        (self.folder / 'game/standin_servers').symlink_to(SERVERS)
        (self.folder / 'game/scenarios').symlink_to(CHECKOUT / 'tools/standin/scenarios')
        game = self.folder / 'game/brackmoor'
        game.write_text(f'#!/bin/sh\nexec {PROGRAM} "$@" --script {self.folder}/script.txt\n')
        game.chmod(0o755)

    def play(self, script, *switches, around=(), status=0):
        (self.folder / 'script.txt').write_text(script)
        environment = {'HOME': str(self.home), 'XDG_DATA_HOME': str(self.home), 'PATH': os.environ['PATH'],
                       '__EGL_VENDOR_LIBRARY_FILENAMES': '/dev/null'}
        game = subprocess.Popen([*around, self.folder / 'game/run', '--headless', '--quality', 'lowest', '--language',
                                 'chinese', *switches], env=environment, text=True, stdin=subprocess.DEVNULL,
                                stdout=subprocess.PIPE, stderr=subprocess.STDOUT, start_new_session=True)
        self.addCleanup(lambda: game.poll() is None and os.killpg(game.pid, signal.SIGKILL))
        said = game.communicate(timeout=600)[0]
        self.assertEqual(game.returncode, status, said)
        return said

    def captain(self, name):
        """As today's version keeps him."""
        file = self.folder / 'captain.txt'
        self.play(LOBBY, '--scenario', 'player.txt', '--captains', file)
        text = file.read_text().replace('晨曦舰长', name)
        for left in self.folder.glob('captain.txt*'):
            left.unlink()
        return text

    def test_captains_of_earlier_versions_are_found_beside_todays(self):
        earlier = re.sub(r'\Asha256 .*\n(time .*\n)scenario .*\n', r'\1', self.captain('老船长'))
        shutil.rmtree(self.home)

        self.play(NEWCOMER)   # the new version was opened once, and nobody has a name yet
        (self.build / 'captains.txt').write_text(earlier)
        self.assertNotIn('./run --captains', self.play(sees('老船长')), 'he goes on as if nothing had happened')
        self.play(sees('老船长'))

        other = earlier.replace('老船长', '旧船长')
        since = other.replace('\n', '\nscenario player.txt\n', 1)   # played on with by --captains
        first = re.sub(r'(?m)^  said 0 ', '  said ', re.sub(r'(?m)^  said -?[1-9].*\n', '', other))   # one of each message
        (self.build / 'captains').mkdir()
        for place, began, text in (
                ('captains.txt', 'player.txt', other), ('captains.txt', 'battles/room.txt', other),
                ('captains/room.txt', 'battles/room.txt', first),
                ('captains.txt', 'player.txt', f'sha256 {hashlib.sha256(since.encode()).hexdigest()}\n{since}')):
            (self.build / place).write_text(text)
            (self.build / 'scenario.txt').write_text(f'tools/standin/scenarios/{began}\n')
            kept = re.search(r'run --captains (.*)', self.play(sees('老船长')))[1].strip("'")
            self.assertIn(f'scenario {began}', Path(kept).read_text().splitlines()[:3])
            self.assertNotIn('damaged', self.play(sees('旧船长'), '--captains', kept))
            self.assertFalse((self.build / place).exists())

        shutil.rmtree(self.home)   # the file was damaged there, and his last good start stands beside it
        (self.build / 'captains.txt').write_text(f'sha256 {hashlib.sha256(since.encode()).hexdigest()}\n{since}damage')
        (self.build / 'captains.txt.good').write_text(f'sha256 {hashlib.sha256(since.encode()).hexdigest()}\n{since}')
        self.play(sees('旧船长'))

    def test_nobody_gets_the_captain_of_another_data_folder(self):
        file = self.folder / 'captains.txt'
        for switches, name in ((['--data', self.folder / 'ann'], '晨曦舰长'), ([], '远帆舰长'), ([], '远帆舰长'),
                               (['--data', self.folder / 'ann'], '晨曦舰长')):
            self.play(sees(name), '--captains', file, '--scenario', 'player.txt', *switches)
            shutil.rmtree(self.home / 'brackmoor', ignore_errors=True)

    def test_an_account_of_another_file_hides_nobody(self):
        here, elsewhere = (['--captains', self.folder / name, '--scenario', 'player.txt'] for name in ('a.txt', 'b.txt'))
        self.play(LOBBY, *here)
        log_in = 'type PasswordInput sea\nclick LoginButton\n'
        self.play(f'{TITLE}click UsePasswordButton\nwait 1\ntype UserNameInput ann\n{log_in}wait-for =ID_Login_NewName 20\n'
                  f'click OKButton\nwait 1\n{log_in}wait 3\nclick QuickLoginButton\nwait-for MainFrame 60\n', *elsewhere)
        self.play('wait-for =ID_Login_NewNameHere 60\nclick OKButton\nwait 1\n' + sees('晨曦舰长'), *here)

    def test_without_a_display_it_plays_by_itself(self):
        (self.folder / 'game/brackmoor').write_text('#!/bin/sh\necho "switches: $*"\n')
        environment = {'HOME': str(self.home), 'XDG_DATA_HOME': str(self.home), 'PATH': os.environ['PATH']}
        for switches, status, words in (([], 0, f'--headless --script {self.folder}/game/scripts/battle.txt'),
                                        (['--script', 'own.txt'], 0, '--script own.txt --headless '),
                                        (['--captains', 'story.txt'], 1, 'There is no display'),
                                        (['--launcher', 'http://127.0.0.1:1'], 1, 'There is no display')):
            game = subprocess.run([self.folder / 'game/run', *switches], env=environment, text=True, cwd=self.folder,
                                  stdin=subprocess.DEVNULL, stdout=subprocess.PIPE, stderr=subprocess.STDOUT, timeout=600)
            self.assertEqual(game.returncode, status, game.stdout)
            self.assertIn(words, game.stdout)

    def test_servers_whose_starter_was_killed_leave_the_captain_to_the_next_ones(self):
        reader, writer = os.pipe()
        os.close(reader)
        self.addCleanup(os.close, writer)
        subprocess.run([SERVERS, 'player.txt', self.folder / 'captains.txt', 'device'], stdin=subprocess.DEVNULL,
                       stdout=writer, stderr=subprocess.DEVNULL, timeout=600, env={**os.environ, 'XDG_DATA_HOME': str(self.home)})

    def test_plays_also_where_it_can_write_nothing(self):
        self.play(LOBBY, '--captains', self.kept / 'captains.txt', '--scenario', 'player.txt')
        alone = ['unshare', '--mount', *([] if os.getuid() == 0 else ['--map-root-user']), 'bash', '-ec',
                 'mount --bind "$0" "$0" && mount -o remount,bind,ro "$0"; exec "$@"', self.home]
        if subprocess.run([*alone, 'true'], stderr=subprocess.DEVNULL).returncode:
            self.skipTest('this system lets nobody make a folder read-only')
        self.play(sees('晨曦舰长'), '--scenario', 'player.txt', around=alone)
        self.assertIn("can't be saved", self.play(sees('晨曦舰长'), around=alone, status=1))
        shutil.rmtree(self.home / 'brackmoor')
        shutil.rmtree(self.kept)
        self.play(sees('晨曦舰长'), '--scenario', 'player.txt', around=alone)

    def test_without_rules_nobody_touches_what_a_captain_has(self):
        self.play(LOBBY, '--captains', self.kept / 'captains.txt', '--scenario', 'player.txt')
        before = (self.kept / 'captains.txt').read_bytes()
        for rules in self.kept.glob('*/*_DABASE'):   # as on a full disk
            shutil.rmtree(rules)
            rules.touch()
        self.assertIn('Free about 50 MB', self.play(LOBBY, status=1))
        self.assertEqual((self.kept / 'captains.txt').read_bytes(), before)


unittest.main(argv=sys.argv[:1] + sys.argv[3:], verbosity=2)
