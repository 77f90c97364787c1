#!/usr/bin/env python3
"""The program as a whole, from outside: client_test.py BRACKMOOR STANDIN_SERVERS [--slow] [-k TEST]"""
import base64, gzip, hashlib, http.server, io, json, os, random, re, shutil, signal, struct, subprocess, sys, tempfile, threading, time, unittest, zipfile
from pathlib import Path

PROGRAM, SERVERS = sys.argv[1:3]
SLOW = '--slow' in sys.argv
RULES = Path(PROGRAM).parent / 'assets/Datas/MetaData.bytes'
SCENARIOS = Path(__file__).resolve().parents[2] / 'tools/standin/scenarios'
SUBSYSTEMS = '''_ConsoleSubSystem_ _LogSubsystem_ _TimerManagerSubsystem_ _EventDispatcherSubsystem_ _ResourceManagerSubsystem_
    _SceneManagerSubsystem_ _ResourceUpdateManagerSubsystem_ _StageManagerSubsystem_ _UIManagerSubsystem_ _NetSubSystem_
    _ControllerManagerSubSystem_ _LiveVoiceSubSystem_ _MetaDataManagerSubsystem_ _SoundControlSubSystem_
    _SocialChatManager_'''.split()


NOBODY = {'ListSvr': {'Address': '127.0.0.1', 'Port': 1, 'ServerProtoType': 2}}   # the login server is away


class Launcher:
    """Answers the client's first question, and remembers it; serves files."""
    def __init__(self, files={}, answer={}, failures=()):
        failures = list(failures)    # (status, body) in place of the first answers; no status: silence
        heard = self.heard = []
        asked = self.asked = []      # for which files
        cuts = self.cuts = {}        # after so many bytes the connection breaks, once for each file
        stalls = self.stalls = {}    # after so many bytes nothing more comes, though the connection stays; one number a try

        class Handler(http.server.BaseHTTPRequestHandler):
            def do_POST(self):
                heard.append(self.rfile.read(int(self.headers['Content-Length'])))
                status, body = failures.pop(0) if failures else (200, json.dumps({**NOBODY, **answer}).encode())
                if not status:
                    return time.sleep(100)
                self.send_response(status)
                self.end_headers()
                self.wfile.write(body)

            def do_GET(self):
                path = self.path.split('?')[0]
                file, start = files.get(path), int(self.headers.get('Range', 'bytes=0-')[6:-1])
                asked.append(path)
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


def archive(**files):
    with zipfile.ZipFile(packed := io.BytesIO(), 'w') as zip:
        for name, content in files.items():
            zip.writestr(name, content)
    return packed.getvalue()


def traces(secret):
    """What would betray it: in clear, or written in a way that everybody can undo."""
    text = secret.encode()
    yield from (text, secret.encode('utf-16-le'), text[::-1], text.hex().encode(), text.hex().upper().encode())
    for before in range(3):   # base64 depends on what stands before
        yield base64.b64encode(b'-' * before + text)[(before * 4 + 2) // 3:len(text) * 4 // 3 - 2]


PATIENCE = 600   # seconds: a busy machine takes its time, and only what hangs takes so long


def until(condition):
    end = time.time() + PATIENCE
    while not condition() and time.time() < end:
        time.sleep(0.02)
    return condition()


class ClientTest(unittest.TestCase):
    def setUp(self):
        self.temporary = tempfile.TemporaryDirectory()
        self.outside = Path(self.temporary.name)
        self.data = self.outside / 'home' / 'data'
        self.addCleanup(self.temporary.cleanup)

    def start(self, *switches, drawn=False, **environment):
        environment = {**os.environ, **environment}
        if not drawn:                                                # saves most of the time
            environment['__EGL_VENDOR_LIBRARY_FILENAMES'] = '/dev/null'
        client = subprocess.Popen([PROGRAM, '--headless', '--quality', 'lowest', '--language', 'chinese',
                                   '--data', self.data, *switches],
                                  stdout=subprocess.PIPE, stderr=subprocess.PIPE, text=True, env=environment)
        self.addCleanup(client.kill)
        return client

    def play(self, commands, *switches):
        """Plays a script; gives what it printed and what was logged."""
        script = self.outside / 'script.txt'
        script.write_text(commands)
        out, log = (client := self.start('--script', script, *switches)).communicate(timeout=PATIENCE)
        self.assertEqual(client.returncode, 0, log)
        return out, log

    def write(self, name, content=b''):
        (self.data / name).parent.mkdir(parents=True, exist_ok=True)
        (self.data / name).write_bytes(content)

    def test_asks_the_launcher_once_and_ends_cleanly(self):
        launcher = Launcher()
        (self.outside / 'script.txt').write_text('wait-for QuickLoginButton 100\nwait 1\ntree\nwait 1000')
        client = self.start('--launcher', launcher.url, '--script', self.outside / 'script.txt')
        self.assertTrue(client.stdout.readline())
        client.send_signal(signal.SIGTERM)
        client.communicate(timeout=PATIENCE)
        self.assertEqual(client.returncode, 0)
        self.assertEqual([list(json.loads(body)) for body in launcher.heard],
                         [['packagename', 'version', 'resdata', 'deviceID', 'language']])
        self.assertIn('PrefsType_FPS', json.loads((self.data / 'preferences.json').read_text()))

    def test_two_first_starts_at_once_make_one_guest(self):
        launcher = Launcher()
        for count in (2, 1):
            before = len(launcher.heard)
            clients = [self.start('--launcher', launcher.url) for _ in range(count)]
            self.assertTrue(until(lambda: len(launcher.heard) == before + count))
            for client in clients:
                client.send_signal(signal.SIGTERM)
                client.communicate(timeout=PATIENCE)
        self.assertEqual(len({json.loads(body)['deviceID'] for body in launcher.heard}), 1)

    def test_a_machine_that_was_named_by_a_launcher_keeps_its_name(self):
        launcher = Launcher()
        for words in (['DEVICE_ID=hall-7'], []):
            before = len(launcher.heard)
            client = self.start('--launcher', launcher.url, *words)
            self.assertTrue(until(lambda: len(launcher.heard) > before))
            client.send_signal(signal.SIGTERM)
            client.communicate(timeout=PATIENCE)
        self.assertEqual({json.loads(body)['deviceID'] for body in launcher.heard}, {'hall-7'})

    def test_downloads_assets_and_tries_again(self):
        content = random.randbytes(50000)
        digest = hashlib.sha256(content).hexdigest()
        manifest = {'files': {'Datas/New.txt': {'sha256': digest, 'size': len(content), 'tags': ['buildin']}}}
        files = {'/pak/Default.version': b'9', '/pak/Default_9.json': json.dumps(manifest).encode()}
        launcher = Launcher(files)
        client = self.start('--launcher', launcher.url, '--packages', launcher.url + '/pak')
        self.assertTrue(until(lambda: '/pak/files/' + digest in launcher.asked))
        files['/pak/files/' + digest] = content
        asset = self.data / 'Resources1200010.1.1/Pak/files' / digest
        self.assertTrue(until(asset.exists))
        client.terminate()
        client.communicate(timeout=PATIENCE)
        self.assertEqual(asset.read_bytes(), content)

    def offer(self, kind, *packs, spoil=lambda pack: pack, cuts={}, stalls={}):
        """A server with these packs of files."""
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
        return launcher

    def update(self, kind, *packs, then='wait-for UpdateDialogFrame\nclick 16Button', **server):
        """Starts the client against such a server; gives that server, and what was shown."""
        launcher = self.offer(kind, *packs, **server)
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

    def test_downloads_anew_what_was_changed_while_it_wasnt_running(self):
        art = {f'Gui/{i}.asset': random.randbytes(100000) for i in range(2)}
        packs = [{'Manifest': f'{name} {md5(data)}'.encode(), md5(data): data} for name, data in art.items()]
        launcher = self.offer('resource', *packs, stalls={'/cdn/1.bin': [1000]})
        client = self.start('--launcher', launcher.url)
        self.assertTrue(until(lambda: '/cdn/1.bin' in launcher.asked))
        client.kill()
        client.communicate()
        saved, = (self.data / 'TempZipDirectory').iterdir()   # downloaded, and not unpacked yet
        content = saved.read_bytes()
        saved.write_bytes(content[:-1] + bytes([content[-1] ^ 1]))
        self.write('TempZipDirectory/OLD', b'of an earlier update')
        self.play('wait-for UpdateDialogFrame\nclick 16Button', '--launcher', launcher.url)
        self.assertEqual(launcher.asked.count('/cdn/0.bin'), 2)
        self.assertFalse((self.data / 'TempZipDirectory').exists())
        for name, data in art.items():
            self.assertEqual((self.data / 'Resources1200010.1.1' / name).read_bytes(), data)

    @unittest.skipUnless(SLOW, 'takes a minute and a half: --slow')
    def test_a_silent_server_is_told_and_may_come_back(self):
        art = {f'Gui/{i}.asset': random.randbytes(200000) for i in range(2)}
        packs = [{'Manifest': f'{name} {md5(data)}'.encode(), md5(data): data} for name, data in art.items()]
        launcher, _ = self.update('resource', *packs, stalls={'/cdn/1.bin': [70000, 0]}, then="""
            wait-for UpdateTipFrame 110
            click CancelButton
            wait-for UpdateDialogFrame
            click 16Button""")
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
        launcher = Launcher(failures=[(200, b'<html>Log in to the hotel</html>'), (500, b'{}'), (None, b'')])
        out, log = self.play(3 * 'wait-for DialogFrame\nwait 0.6\nclick OKButton\nwait 1\n' + 'click 16Button\ntree',
                           '--launcher', launcher.url)
        self.assertEqual(len(launcher.heard), 4)
        for why in ('no JSON object', 'status 500'):   # whoever asks the player what was printed reads it
            self.assertIn(why, log)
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
        for kind, pack in (('resource', outside), ('data', {'../../x': b'x'}), ('data', {'MetaData.bytes': archive(**{'../../x': 'x'})})):
            log = self.play('wait-for NetWorkOutageFrame', '--launcher', self.offer(kind, pack).url)[1]   # it goes on
            self.assertIn(f'the update of {kind} is left out: ', log, 'another download would bring the same')
        self.assertFalse(list(self.outside.rglob('x')))

    def test_goes_from_stage_to_stage(self):
        self.write('DEBUG.txt')
        out, log = self.served('''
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
            tree''')
        first, asked, closed, lobby = out.split('_GameManager_ object\n')[1:]
        self.assertEqual([line.split()[0] for line in first.splitlines()[:len(SUBSYSTEMS)]], SUBSYSTEMS)
        self.assertIn('LoginScene', first)
        self.assertIn('DialogFrame', asked, 'the second press came too soon')
        self.assertNotIn('DialogFrame', closed)
        self.assertIn('LevelChoujiang', lobby)
        self.assertEqual([line.split(' ', 1)[1] for line in log.splitlines() if ' follows ' in line],
                         ['[app] StageType_Login follows StageType_None', '[app] StageType_Depot follows StageType_Login'])
        self.assertEqual(log.count('Connect --- CON_Depot : '), 2, 'the lobby is connected again')

    def servers(self, changes=''):
        """Starts the stand-in servers, with changes to what they say; gives their launcher's address."""
        scenario = self.outside / 'scenario.txt'
        scenario.write_text(f'include {SCENARIOS}/player.txt\n{changes}')
        servers = subprocess.Popen([SERVERS, scenario], stdout=subprocess.PIPE, stderr=subprocess.DEVNULL, text=True)
        self.addCleanup(servers.communicate)
        self.addCleanup(servers.terminate)
        return servers.stdout.readline().strip()

    def served(self, commands, changes=''):
        return self.play(commands, '--launcher', self.servers(changes))

    def test_keeps_settings_and_nobody_reads_the_password(self):
        password, token, sign = (f'secret{random.randrange(10 ** 9)}' for _ in range(3))
        self.write('DEBUG.txt')
        out, log = self.served(f"""
            wait-for QuickLoginButton
            wait 2
            click UsePasswordButton
            type UserNameInput captain
            type PasswordInput {password}
            click LoginButton
            wait-for OKButton
            wait 1
            click OKButton
            wait 1
            type PasswordInput {password}
            click LoginButton
            wait 1.5
            click QuickLoginButton
            wait-for MainFrame
            wait 1
            click SettingButton
            wait 1
            click =低
            wait 1""", f"""
server login
on PROTO_SVRLIST.CM_LOGIN2
  PROTO_SVRLIST.SM_LOGIN2 Error: 1 UserID: "70001" NickName: "Ann" UserInfo: "{{}}" inside_token: "{token}" sign_all: "{sign}"
""")
        prefs = json.loads((self.data / 'preferences.json').read_text())
        self.assertEqual(prefs['PrefsType_GameQuality'], 0)
        self.assertIn('captain', self.play('wait-for QuickLoginButton\nclick UsePasswordButton\nwait 1\ntree')[0])
        written = [file.read_bytes() for file in self.data.rglob('*') if file.is_file()] + [log.encode(), out.encode()]
        for secret in (password, token, sign):
            for trace in traces(secret):
                self.assertFalse([text for text in written if trace in text], trace)
        self.served("""
            wait-for OKButton
            wait 1
            click OKButton
            wait 1
            click XiuFuBtn
            wait 1
            click OKButton
            wait 1""")
        self.assertFalse((self.data / 'ServerList.txt').exists())
        self.assertEqual(json.loads((self.data / 'preferences.json').read_text())['PrefsType_GameQuality'], 0)

    def test_remembers_the_servers_while_the_login_server_is_away(self):
        self.served('wait-for QuickLoginButton\nwait 3')
        away = Launcher()
        out, _ = self.play("""
            wait-for QuickLoginButton
            wait 2
            click NewCurServer
            wait 1
            click "=ID_NewServerList_AllServer"
            wait 1
            tree""", '--launcher', away.url)
        for name in ('S1 · 晨曦港', 'S5 · 赤潮堡', 'S12 · 远星港'):
            self.assertIn(name, out)

    def listen(self, commands):
        """Plays a script against the stand-in servers; gives what was heard, in turns: sound and silence. Only their
        order counts, and what lasts: on a busy machine each comes late."""
        record = self.outside / 'sound.wav'
        (self.outside / 'alsoft.conf').write_text(f'[general]\nsample-type = int16\nchannels = mono\nfrequency = 44100\n'
                                                  f'dither = false\n[wave]\nfile = {record}\n')
        (self.outside / 'script.txt').write_text(commands)
        client = self.start('--launcher', self.servers(), '--script', self.outside / 'script.txt',
                            ALSOFT_DRIVERS='wave', ALSOFT_CONF=str(self.outside / 'alsoft.conf'))
        log = client.communicate()[1]
        self.assertEqual(client.returncode, 0, log)
        tenths = 4410 * 2   # bytes
        sound = record.read_bytes().split(b'data', 1)[1][4:]
        heard = ''.join('x' if any(sound[at:at + tenths]) else ' ' for at in range(0, len(sound), tenths))
        return re.sub('x+', 'sound ', re.sub(' {15,}', 'silence ', re.sub('(?<=x) {1,14}(?=x)', 'x', heard))).split()

    def test_sound_follows_the_settings_at_once_and_after_a_restart(self):
        lobby = 'wait-for QuickLoginButton\nwait 3\nclick QuickLoginButton\nwait-for MainFrame\nwait 4\n'
        turns = self.listen(lobby + 'click SettingButton\nwait 1\ndrag BattleSoundEffect -600 0\nwait 5\n'   # gulls, guns
                            'click SoundSwitchToggle\nwait 5\nclick SoundSwitchToggle\nwait 5\n'
                            'drag BackMusic -600 0\nwait 5\nclick SoundSwitchToggle\nwait 3')   # the click is heard
        self.assertEqual(turns[-6:], 3 * ['sound', 'silence'], turns)
        self.assertEqual(self.listen(lobby), ['silence'])

    @unittest.skipUnless(SLOW, 'takes a minute, and a machine with time for 60 frames: --slow')
    def test_battles_keep_the_chosen_frame_rate(self):
        lobby = 'wait-for QuickLoginButton\nwait 3\nclick QuickLoginButton\nwait-for MainFrame\nwait 3\n'
        battle = 'click PlayButton\nwait 1\nclick ModeGridNew/ModeItemNew\nwait 2\nclick btn_Ok\nwait-for CommonFire 120\nwait 8\n'

        def rates(commands):
            return [int(rate) for rate in re.findall(r'FPS label "FPS：(\d+)"', self.served(lobby + commands)[0])]
        look = 'tree\nwait 0.3\n' * 5
        self.served(lobby + 'click SettingButton\nwait 1\nclick =60\nwait 1')
        shown = rates(battle + look + 'click SettingButton\nwait 1\nclick =30\nwait 1\nkey Escape\nwait 1\n' + look)
        before, after = sorted(shown[:5])[2], sorted(shown[5:])[2]
        self.assertGreater(before, 45)
        self.assertLess(after, 35)

    def shown_texts(self):
        return self.play('wait-for QuickLoginButton\ntree', '--clock', 'fast')[0]

    @unittest.skipUnless(SLOW, 'takes ten minutes: --slow')
    def test_an_hour_of_changing_ships_leaves_nothing_behind(self):
        script = self.outside / 'script.txt'
        change = f'click NextShipButton\nwait 5\nshot {self.outside}/ship.png\n'   # a picture: else nothing is drawn
        script.write_text('wait-for QuickLoginButton\nwait 3\nclick QuickLoginButton\nwait-for MainFrame\nwait 6\nclock fast\n'
                          + 6 * (change * 120 + 'tree\n'))       # each time twice through the player's 60 ships
        client = self.start('--launcher', self.servers(), '--script', script, '--size', '640x360', drawn=True)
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

    def test_tells_that_a_full_disk_leaves_no_room(self):
        out, _ = self.play('wait-for DialogFrame\ntree\nclick OKButton\nwait 9', '--data', '/dev/null/nowhere')
        self.assertIn('存储空间不足', out)

    def damage(self, content, chance):
        """Cut off, emptied, or with some bytes changed."""
        content = bytearray(content)
        if chance.random() < 0.1:
            return b''
        if chance.random() < 0.2:
            return bytes(content[:chance.randrange(len(content) + 1)])
        for _ in range(chance.choice((1, 5, 50)) if content else 0):
            content[chance.randrange(len(content))] = chance.choice((0, 127, 255, chance.randrange(256)))
        return bytes(content)

    def damaged_rules(self, chance, part):
        """An archive that is whole, but whose tables are not."""
        with zipfile.ZipFile(RULES) as rules, zipfile.ZipFile(packed := io.BytesIO(), 'w') as damaged:
            for table in rules.namelist():
                content = rules.read(table)
                damaged.writestr(table, self.damage(content, chance) if chance.random() < part else content)
        return packed.getvalue()

    def wander(self, seed):
        """Into the lobby, and round in it."""
        script = self.outside / 'script.txt'
        seconds = 60 if SLOW else 15
        script.write_text(
            f'wait-for QuickLoginButton\nwait 3\nclick QuickLoginButton\nwait 8\nwander {seconds} {seed}')
        client = self.start('--launcher', self.servers('match\n  seconds 20'), '--script', script)
        try:
            log = client.communicate(timeout=PATIENCE)[1]
        except subprocess.TimeoutExpired:
            self.fail(f'seed {seed} hangs')
        self.assertIn(client.returncode, (0, 1), f'seed {seed}: {log[-3000:]}')   # 1: the script found nothing to touch

    def test_damaged_files_end_no_game(self):
        first = int(os.environ.get('SEED', 0))
        for seed in range(first, first + (100 if SLOW else 1)):
            chance = random.Random(seed)
            shutil.rmtree(self.data, ignore_errors=True)
            self.write('4.0.2_DABASE/MetaData.bytes', self.damaged_rules(chance, chance.choice((0.01, 0.1, 1))))
            self.wander(seed)
            for file in sorted(self.data.rglob('*')):
                if file.is_file():
                    file.write_bytes(self.damage(file.read_bytes(), chance))
            self.wander(seed)

    def test_leaves_the_logs_of_three_runs_also_of_a_crash(self):
        for _ in range(3):
            self.play('wait 0.1')
        (self.data / 'log.txt').write_text('Brackmoor of before')
        client = self.start()
        while not (self.data / 'log.txt').exists() or 'StageType_Login' not in (self.data / 'log.txt').read_text():
            time.sleep(0.1)
        client.send_signal(signal.SIGSEGV)
        client.communicate()
        logs = [path.read_text() for path in sorted(self.data.glob('log*.txt'))]
        self.assertEqual([log.split(' ')[0] for log in logs], 3 * ['Brackmoor'])
        self.assertIn('ended by signal 11', (self.data / 'log.txt').read_text())
        tool = Path(__file__).resolve().parents[2] / 'tools/crash'
        calls = subprocess.run([tool, self.data / 'log.txt', PROGRAM], capture_output=True, text=True, check=True).stdout
        self.assertRegex(calls, r'(?m)^main at .*main\.cpp:\d+$')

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


unittest.main(argv=sys.argv[:1] + [word for word in sys.argv[3:] if word != '--slow'], verbosity=2)
