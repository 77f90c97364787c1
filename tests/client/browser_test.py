#!/usr/bin/env python3
"""Pages of the web, on a display that nobody sees: browser_test.py BROWSER BRACKMOOR STANDIN_SERVERS"""
import ctypes, http.server, json, os, re, socket, subprocess, sys, tempfile, threading, unittest
from pathlib import Path

PROGRAM, GAME, SERVERS = sys.argv[1:4]
SCENARIO = Path(__file__).resolve().parents[2] / 'tools/standin/scenarios/platforms/web_mall.txt'
PAGE = '''<img src="{other}/picture.png"><iframe src="{other}/frame"></iframe><a id="away" href="{other}/link">away</a>
<script src="{other}/script.js"></script>
<script>
  const say = (path, arguments) => webkit.messageHandlers.game.postMessage({{path, arguments}});
  fetch('{other}/fetched', {{mode: 'no-cors'}}).catch(() => {{}});
  open('{other}/window'), say('DeleteAll', {{}}), document.getElementById('away').click();
  setTimeout(() => say('OnClickBuyGood', {{goodsinfo: 7, host: location.host}}), 1000);
</script>'''


class Server(http.server.ThreadingHTTPServer):
    def __init__(self, page=''):
        class Handler(http.server.BaseHTTPRequestHandler):
            def do_GET(self):
                self.server.asked.append(self.path)
                self.send_response(200)
                self.send_header('Content-Type', 'text/html')
                self.end_headers()
                self.wfile.write(page.encode())

            def log_message(self, *_):
                pass
        super().__init__(('127.0.0.1', 0), Handler)
        self.asked, self.address = [], f'http://127.0.0.1:{self.server_port}'
        threading.Thread(target=self.serve_forever, daemon=True).start()


class Browser(unittest.TestCase):
    def setUp(self):
        self.game, end = socket.socketpair()
        self.program = subprocess.Popen([PROGRAM], stdin=end, stdout=end)
        end.close()
        self.game.settimeout(120)   # a busy machine takes its time
        self.lines = self.game.makefile('r')

    def tearDown(self):
        self.lines.close(), self.game.close()
        self.assertEqual(self.program.wait(60), 0, 'it ends with the game')

    def tell(self, **line):
        self.game.sendall(json.dumps(line).encode() + b'\n')

    def test_reaches_one_server_only_and_passes_on_what_the_mall_may_say(self):
        other = Server()
        shop = Server(PAGE.format(other=other.address))
        self.tell(window=0, place=[0, 0, 600, 400, 1])
        self.tell(load=shop.address + '/mall?who=me')
        said = json.loads(self.lines.readline())   # by the page, once all else was tried
        host = shop.address.removeprefix('http://')
        self.assertEqual(said, {'path': 'OnClickBuyGood', 'arguments': {'goodsinfo': '7', 'host': host}})
        self.assertEqual((shop.asked[0], other.asked), ('/mall?who=me', []))

    def test_tells_that_nobody_answers(self):
        with socket.create_server(('127.0.0.1', 0)) as closed:
            port = closed.getsockname()[1]
        self.tell(load=f'http://127.0.0.1:{port}/mall')
        self.assertEqual(json.loads(self.lines.readline())['error'], -2)


def press_until(enough):
    """The page's golden button, once a second, as a player's mouse would."""
    x11, test = ctypes.CDLL('libX11.so.6'), ctypes.CDLL('libXtst.so.6')
    x11.XOpenDisplay.restype = ctypes.c_void_p
    display = ctypes.c_void_p(x11.XOpenDisplay(None))
    while not enough.wait(1):
        test.XTestFakeMotionEvent(display, -1, 640, 368, 0)
        for pressed in (1, 0):
            test.XTestFakeButtonEvent(display, 1, pressed, 50)
        x11.XFlush(display)


class Mall(unittest.TestCase):
    def setUp(self):
        self.folder = tempfile.TemporaryDirectory()
        self.addCleanup(self.folder.cleanup)
        servers = subprocess.Popen([SERVERS, SCENARIO], stdin=subprocess.DEVNULL, stdout=subprocess.PIPE,
                                   stderr=subprocess.DEVNULL, text=True)
        self.addCleanup(servers.communicate), self.addCleanup(servers.terminate)
        launcher, services = servers.stdout.readline().strip(), servers.stdout.readline().strip()
        words = Path(self.folder.name) / 'words'
        os.mkfifo(words)
        self.game = subprocess.Popen([GAME, '--quality', 'lowest', '--language', 'english', '--size', '1280x720', '--data',
                                      self.folder.name + '/data', '--script', words, '--launcher', launcher, services],
                                     stdout=subprocess.PIPE, stderr=subprocess.STDOUT, text=True)
        self.addCleanup(self.game.communicate), self.addCleanup(self.game.kill)
        self.script = open(words, 'w', buffering=1)
        self.addCleanup(self.script.close)

    def purse(self, *lines):
        """What the player has when the game has done all that, but for his fuel, which comes back by itself."""
        print(*lines, 'purse', sep='\n', file=self.script)
        for line in self.game.stdout:
            self.assertFalse(line.startswith('script, line'), line)
            if line.startswith('purse'):
                return {name: int(count) for name, count in re.findall(r'(\w+ \d+): (\d+)', line) if name != 'money 0'}
        self.fail('the game has ended')

    def test_is_opened_from_the_lobby_and_sells_what_the_player_agrees_to(self):
        before = self.purse('click QuickLoginButton', 'wait-for MainFrame 100')
        while 'money 29' not in before:
            before = self.purse('wait 0.2')
        self.purse('click SwitchButton', 'click WebShopButton')
        buying = threading.Event()
        threading.Thread(target=press_until, args=(buying,), daemon=True).start()
        self.purse('wait-for OKButton 100')
        buying.set()
        self.purse('click OKButton')
        changes = {}
        while len(changes) < 2:   # money and goods come one after the other
            after = self.purse('wait 0.2')
            changes = {name: after[name] - before.get(name, 0) for name in after if after[name] != before.get(name, 0)}
        self.assertEqual(sorted(changes.values()), [-120, 1])


if __name__ == '__main__':
    unittest.main(argv=[sys.argv[0], *sys.argv[4:]])
