#!/usr/bin/env python3
"""brackmoor_browser alone, on a display that nobody sees: browser_test.py PROGRAM"""
import http.server, json, socket, subprocess, sys, threading, unittest

PROGRAM = sys.argv.pop(1)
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


if __name__ == '__main__':
    unittest.main()
