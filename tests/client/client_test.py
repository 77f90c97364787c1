#!/usr/bin/env python3
"""The program as a whole, from outside: client_test.py BRACKMOOR STANDIN_SERVERS [--slow]"""
import gzip, hashlib, http.server, json, os, random, signal, struct, subprocess, sys, tempfile, threading, time, unittest, zipfile
from pathlib import Path

PROGRAM, SERVERS = sys.argv[1:3]
SLOW = '--slow' in sys.argv
RULES = Path(PROGRAM).parent / 'assets/Datas/MetaData.bytes'
SUBSYSTEMS = '''_ConsoleSubSystem_ _LogSubsystem_ _TimerManagerSubsystem_ _EventDispatcherSubsystem_ _ResourceManagerSubsystem_
    _SceneManagerSubsystem_ _ResourceUpdateManagerSubsystem_ _StageManagerSubsystem_ _UIManagerSubsystem_ _NetSubSystem_
    _ControllerManagerSubSystem_ _LiveVoiceSubSystem_ _MetaDataManagerSubsystem_ _SoundControlSubSystem_'''.split()


class Launcher:
    """Answers the client's first question, and remembers it; serves files."""
    def __init__(self, files={}, answer={}, failures=()):
        failures = list(failures)    # (status, body) in place of the first answers
        heard = self.heard = []
        asked = self.asked = []      # for which files
        cuts = self.cuts = {}        # after so many bytes the connection breaks, once for each file
        stalls = self.stalls = {}    # after so many bytes nothing more comes, though the connection stays; one number a try

        class Handler(http.server.BaseHTTPRequestHandler):
            def do_POST(self):
                heard.append(self.rfile.read(int(self.headers['Content-Length'])))
                status, body = failures.pop(0) if failures else (200, json.dumps(answer).encode())
                self.send_response(status)
                self.end_headers()
                self.wfile.write(body)

            def do_GET(self):
                path = self.path.split('?')[0]
                asked.append(path)
                file, start = files.get(path), int(self.headers.get('Range', 'bytes=0-')[6:-1])
                self.send_response(404 if file is None else 206 if start else 200)
                self.send_header('Content-Length', len(file or b'') - start)
                self.end_headers()
                if stalls.get(path):
                    self.wfile.write(file[start:][:stalls[path].pop(0)])
                    return time.sleep(100)
                self.wfile.write((file or b'')[start:][:cuts.pop(path, None)])

            def log_message(self, *_):
                pass
        self.server = http.server.ThreadingHTTPServer(('127.0.0.1', 0), Handler)
        self.url = f'http://127.0.0.1:{self.server.server_port}'
        threading.Thread(target=self.server.serve_forever, daemon=True).start()


def md5(data):
    return hashlib.md5(data).hexdigest().upper()


def until(condition, seconds=60):   # a busy machine takes its time
    end = time.time() + seconds
    while not condition() and time.time() < end:
        time.sleep(0.02)
    return condition()


class ClientTest(unittest.TestCase):
    def setUp(self):
        self.temporary = tempfile.TemporaryDirectory()
        self.outside = Path(self.temporary.name)
        self.data = self.outside / 'home' / 'data'
        self.addCleanup(self.temporary.cleanup)

    def start(self, *switches, drawn=False):
        undrawn = os.environ if drawn else {**os.environ, '__EGL_VENDOR_LIBRARY_FILENAMES': '/dev/null'}   # saves most of the time
        client = subprocess.Popen([PROGRAM, '--headless', '--quality', 'lowest', '--data', self.data, *switches],
                                  stdout=subprocess.PIPE, stderr=subprocess.PIPE, text=True, env=undrawn)
        self.addCleanup(client.kill)
        return client

    def play(self, commands, *switches):
        """Plays a script; gives what it printed and what was logged."""
        script = self.outside / 'script.txt'
        script.write_text(commands)
        out, log = (client := self.start('--script', script, *switches)).communicate(timeout=120)
        self.assertEqual(client.returncode, 0, log)
        return out, log

    def write(self, name, content=b''):
        (self.data / name).parent.mkdir(parents=True, exist_ok=True)
        (self.data / name).write_bytes(content)

    def test_asks_the_launcher_once_and_ends_cleanly(self):
        launcher = Launcher()
        client = self.start('--launcher', launcher.url)
        self.assertTrue(until(lambda: launcher.heard))
        time.sleep(0.5)
        client.send_signal(signal.SIGTERM)
        client.communicate(timeout=10)
        self.assertEqual(client.returncode, 0)
        self.assertEqual([list(json.loads(body)) for body in launcher.heard],
                         [['packagename', 'version', 'resdata', 'deviceID', 'language']])
        self.assertIn('PrefsType_FPS', json.loads((self.data / 'preferences.json').read_text()))

    def test_downloads_assets_and_tries_again(self):
        content = random.randbytes(50000)
        digest = hashlib.sha256(content).hexdigest()
        manifest = {'files': {'Datas/New.txt': {'sha256': digest, 'size': len(content), 'tags': ['buildin']}}}
        files = {'/pak/Default.version': b'9', '/pak/Default_9.json': json.dumps(manifest).encode()}
        launcher = Launcher(files)
        client = self.start('--launcher', launcher.url, '--packages', launcher.url + '/pak')
        self.assertTrue(until(lambda: launcher.heard))
        time.sleep(0.5)
        files['/pak/files/' + digest] = content             # the first attempt has failed by now
        asset = self.data / 'Resources1200010.1.1/Pak/files' / digest
        self.assertTrue(until(asset.exists))
        client.terminate()
        client.communicate(timeout=10)
        self.assertEqual(asset.read_bytes(), content)

    def update(self, kind, *packs, spoil=lambda pack: pack, cuts={}, stalls={}, then='wait-for UpdateDialogFrame\nclick 16Button'):
        """Starts the client against a server with these packs of files; gives that server, and what was shown."""
        files, lines, answer = {}, [], {}
        for number, pack in enumerate(packs):
            content = struct.pack('<i', len(pack)) + b''.join(
                bytes([len(name)]) + name.encode() + struct.pack('<i', len(data)) + data for name, data in pack.items())
            served = gzip.compress(content, mtime=0)
            lines += [f'md5Hash={md5(served)}', f'dataFileName={number}.bin', 'dataSize=?', f'dataSizeByte={len(served)}']
            files[f'/cdn/{number}.bin'] = spoil(served)
        files['/cdn/check.txt'] = '\n'.join(lines).encode()
        launcher = Launcher(files, answer)
        launcher.cuts.update(cuts)
        launcher.stalls.update(stalls)
        answer['resdata'] = [{'Description': '', 'Type': kind, 'URL': launcher.url + '/cdn/check.txt', 'Version': '1'}]
        out, _ = self.play(f'{then}\nwait 0.5\ntree', '--launcher', launcher.url)
        return launcher, out

    def test_installs_updates_once(self):
        art = {f'Gui/{i}.asset': random.randbytes(200000) for i in range(3)}
        packs = [{'Manifest': f'{name} {md5(data)}'.encode(), md5(data): data} for name, data in art.items()]
        launcher, _ = self.update('resource', *packs, cuts={'/cdn/1.bin': 70000})
        for name, data in art.items():
            self.assertEqual((self.data / 'Resources1200010.1.1' / name).read_bytes(), data)
        self.assertEqual(launcher.asked.count('/cdn/1.bin'), 2, 'goes on where the connection broke')
        self.assertTrue((self.data / 'ResourceMD5.txt').read_bytes().startswith(b'\xef\xbb\xbfresource='))
        self.assertEqual(self.update('resource', *packs)[0].asked, ['/cdn/check.txt'])

    def test_installs_rules_once(self):
        pack = {'MetaData.bytes': RULES.read_bytes()}
        self.update('data', pack)
        self.assertEqual((self.data / '4.0.2_DABASE/MetaData.bytes').read_bytes(), pack['MetaData.bytes'])
        self.assertRegex((self.data / 'ResourceMD5.txt').read_bytes(), rb'^\xef\xbb\xbfdata=[0-9A-F]{32}\r\n$')
        self.assertEqual(self.update('data', pack)[0].asked, ['/cdn/check.txt'])

    def test_downloads_anew_what_was_changed_before_it_was_unpacked(self):
        name, data = 'Gui/a.asset', random.randbytes(100000)
        pack = {'Manifest': f'{name} {md5(data)}'.encode(), md5(data): data}
        served = []
        self.update('resource', pack, spoil=lambda pack: served.append(pack) or pack, then='wait 0')   # only to learn its digest
        self.write(f'TempZipDirectory/{md5(served[0])}', b'x' * len(served[0]))
        launcher, _ = self.update('resource', pack)
        self.assertIn('/cdn/0.bin', launcher.asked)
        self.assertEqual((self.data / 'Resources1200010.1.1' / name).read_bytes(), data)

    @unittest.skipUnless(SLOW, 'takes a minute and a half: --slow')
    def test_a_silent_server_is_told_and_may_come_back(self):
        art = {f'Gui/{i}.asset': random.randbytes(200000) for i in range(2)}
        packs = [{'Manifest': f'{name} {md5(data)}'.encode(), md5(data): data} for name, data in art.items()]
        start = time.time()
        launcher, _ = self.update('resource', *packs, stalls={'/cdn/1.bin': [70000, 0]}, then="""
            wait-for UpdateTipFrame 110
            click CancelButton
            wait-for UpdateDialogFrame
            click 16Button""")
        self.assertLess(time.time() - start, 130)
        self.assertEqual((self.data / 'Resources1200010.1.1/Gui/1.asset').read_bytes(), art['Gui/1.asset'])

    @unittest.skipUnless(SLOW, 'takes a minute: --slow')
    def test_installs_a_large_update_over_a_bad_line(self):
        art = {f'Gui/{i}.asset': random.randbytes(25 << 20) for i in range(2)}
        packs = [{'Manifest': f'{name} {md5(data)}'.encode(), md5(data): data} for name, data in art.items()]
        launcher, _ = self.update('resource', *packs, cuts={'/cdn/0.bin': 9 << 20, '/cdn/1.bin': 20 << 20},
                                  then='wait-for UpdateDialogFrame\nwait-for 16Button 100\nclick 16Button')
        for name, data in art.items():
            self.assertEqual((self.data / 'Resources1200010.1.1' / name).read_bytes(), data)
        self.assertEqual(self.update('resource', *packs)[0].asked, ['/cdn/check.txt'])

    def test_asks_again_until_the_launcher_makes_sense(self):
        launcher = Launcher(failures=[(200, b'<html>Log in to the hotel</html>'), (500, b'{}')])
        out, _ = self.play(2 * 'wait-for DialogFrame\nwait 0.6\nclick OKButton\nwait 1\n' + 'click 16Button\ntree',
                           '--launcher', launcher.url)
        self.assertEqual(len(launcher.heard), 3)
        self.assertIn('QuickLoginButton', out)

    def test_refuses_damaged_updates(self):
        pack = {'Manifest': f'Gui/a.asset {md5(b"x")}'.encode(), md5(b'x'): b'x'}
        def spoil(served):
            return served[:-1] + bytes([served[-1] ^ 1])
        for kind, buttons in (('resource', 2), ('ResMini', 1), ('data', 2)):
            _, out = self.update(kind, pack, spoil=spoil, then='wait-for UpdateTipFrame')
            self.assertIn(f'( ErrorCode : {kind[0]} - 10104 )', out)
            self.assertEqual('CancelButton' in out, buttons == 2, 'the small pack is needed')
        outside = {'Manifest': f'../../x {md5(b"x")}'.encode(), md5(b'x'): b'x'}
        self.assertIn('10104', self.update('resource', outside, then='wait-for UpdateTipFrame')[1])
        self.assertFalse(list(self.outside.rglob('x')))

    def test_goes_from_stage_to_stage(self):
        self.write('DEBUG.txt')
        servers = subprocess.Popen([SERVERS], stdout=subprocess.PIPE, stderr=subprocess.DEVNULL, text=True)
        try:
            out, log = self.play('''
                wait-for QuickLoginButton
                tree
                wait 1.5
                key Escape
                wait-for DialogFrame
                key Escape
                wait 0.6
                tree
                key Escape
                wait 1
                tree
                click QuickLoginButton
                wait-for MainFrame
                wait 1
                console disdepot
                wait 4
                tree''', '--launcher', servers.stdout.readline().strip())
        finally:
            servers.terminate()
            servers.communicate()
        first, asked, closed, lobby = out.split('_GameManager_ object\n')[1:]
        self.assertEqual([line.split()[0] for line in first.splitlines()[:14]], SUBSYSTEMS)
        self.assertIn('LoginScene', first)
        self.assertIn('DialogFrame', asked, 'the second press came too soon')
        self.assertNotIn('DialogFrame', closed)
        self.assertIn('LevelChoujiang', lobby)
        self.assertEqual([line for line in log.splitlines() if ' follows ' in line],
                         ['[app] StageType_Login follows StageType_None', '[app] StageType_Depot follows StageType_Login'])
        self.assertEqual(log.count('Connect --- CON_Depot : '), 2, 'the lobby is connected again')

    def served(self, commands):
        """Plays a script against the stand-in servers."""
        servers = subprocess.Popen([SERVERS], stdout=subprocess.PIPE, stderr=subprocess.DEVNULL, text=True)
        try:
            return self.play(commands, '--launcher', servers.stdout.readline().strip())
        finally:
            servers.terminate()
            servers.communicate()

    def test_keeps_settings_and_nobody_reads_the_password(self):
        password = f'secret{random.randrange(10 ** 9)}'
        self.write('DEBUG.txt')
        _, log = self.served(f"""
            wait-for QuickLoginButton
            wait 2
            click UsePasswordButton
            type UserNameInput captain
            type PasswordInput {password}
            click LoginButton
            wait 1.5
            click QuickLoginButton
            wait-for MainFrame
            wait 1
            click SettingButton
            wait 1
            click =低
            click SoundSwitchToggle
            wait 1""")
        prefs = json.loads((self.data / 'preferences.json').read_text())
        self.assertEqual((prefs['PrefsType_GameQuality'], prefs['PrefsType_SoundSwitch']), (0, 0))
        self.assertEqual(prefs['PrefsType_UserName'], 'captain')
        self.assertFalse([file for file in self.data.rglob('*') if file.is_file() and password.encode() in file.read_bytes()])
        self.assertNotIn(password, log)
        self.served("""
            wait-for QuickLoginButton
            wait 1
            click XiuFuBtn
            wait 1
            click OKButton
            wait 1""")
        self.assertFalse((self.data / 'ServerList.txt').exists())
        self.assertEqual(json.loads((self.data / 'preferences.json').read_text())['PrefsType_GameQuality'], 0)

    def shown_texts(self):
        return self.play('wait-for QuickLoginButton\ntree', '--clock', 'fast')[0]

    @unittest.skipUnless(SLOW, 'takes ten minutes: --slow')
    def test_an_hour_of_changing_ships_leaves_nothing_behind(self):
        script = self.outside / 'script.txt'
        change = f'click NextShipButton\nwait 5\nshot {self.outside}/ship.png\n'   # a picture: else nothing is drawn
        script.write_text('wait-for QuickLoginButton\nwait 3\nclick QuickLoginButton\nwait-for MainFrame\nwait 6\nclock fast\n'
                          + 6 * (change * 120 + 'tree\n'))       # each time twice through the player's 60 ships
        servers = subprocess.Popen([SERVERS], stdout=subprocess.PIPE, stderr=subprocess.DEVNULL, text=True)
        self.addCleanup(servers.communicate)
        self.addCleanup(servers.terminate)
        client = self.start('--launcher', servers.stdout.readline().strip(), '--script', script, '--size', '640x360', drawn=True)
        nodes, memory = [], []
        for line in client.stdout:
            if line.startswith('_GameManager_'):
                nodes.append(0)
                memory.append(int(Path(f'/proc/{client.pid}/statm').read_text().split()[1]))
            nodes[-1] += 1
        self.assertEqual(client.wait(), 0)
        self.assertEqual(nodes, 6 * nodes[:1])
        self.assertLess(memory[-1], memory[0] * 1.01, memory)

    def test_shows_a_language_pack_unless_it_is_damaged(self):
        def cell(text):
            return struct.pack('<i', len(text)) + text.encode()

        def pack(text):
            return gzip.compress(struct.pack('<i', 1) + cell('ID_Login_QuickLogin') + bytes(4) + cell(text))
        first, second = (f'text{random.randrange(10 ** 9)}' for _ in range(2))
        name = '4.0.2_DABASE/Language_SimpleChinese.bytes'
        self.write(name, pack(first))
        self.assertIn(first, self.shown_texts())
        self.write(name, pack(second)[:-20])
        self.assertIn(first, self.shown_texts())
        self.write(name, pack(second))
        self.assertIn(second, self.shown_texts())

    def test_writes_only_into_its_folder(self):
        self.write('4.0.2_DABASE/MetaData.bytes')
        with zipfile.ZipFile(self.data / '4.0.2_DABASE/MetaData.bytes', 'w') as archive:
            for name in ('../../../out', '../../../../out', '/tmp/brackmoor_out', 'a/../../../../../out'):
                archive.writestr(name, 'x')
        def others():
            return sorted(path for path in self.outside.rglob('*') if self.data not in path.parents)
        (self.outside / 'script.txt').touch()
        before = others()
        self.shown_texts()
        self.assertEqual(others(), before)
        self.assertFalse(os.path.exists('/tmp/brackmoor_out'))


unittest.main(argv=sys.argv[:1], verbosity=2)
