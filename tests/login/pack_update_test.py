#!/usr/bin/env python3
"""Updates as an operator packs them: pack_update_test.py PACK_UPDATE RULES"""
import pathlib, subprocess, sys, tempfile, unittest

PROGRAM, RULES = sys.argv[1:3]


class PackUpdateTest(unittest.TestCase):
    def pack(self, kind, **files):
        """What it says, and the list that it makes; names have a dot for each "__"."""
        with tempfile.TemporaryDirectory() as folder:
            folder, out = pathlib.Path(folder, 'in'), pathlib.Path(folder, 'out')
            folder.mkdir()
            for name, content in files.items():
                file = folder / name.replace('__', '.').replace('_in_', '/')
                file.parent.mkdir(exist_ok=True)
                file.write_bytes(content)
            done = subprocess.run([PROGRAM, kind, folder, out], capture_output=True, text=True)
            list = out / 'check.txt'
            return done.stderr, list.read_text() if list.exists() else ''

    def test_packs_nothing_that_clients_refuse(self):
        rules = pathlib.Path(RULES).read_bytes()
        for kind, files, fault in (('data', {'Other__bytes': b'x'}, 'MetaData.bytes'),
                                   ('data', {'MetaData__bytes': b'x'}, 'no archive of rules'),
                                   ('data', {'MetaData__bytes': rules, 'more_in_a__txt': b'x'}, 'more/a.txt lies in a folder'),
                                   ('resource', {'a b__png': b'x'}, 'blanks'),
                                   ('resource', {}, 'empty')):
            said, list = self.pack(kind, **files)
            self.assertIn(fault, said)
            self.assertEqual(list, '', fault)
        said, list = self.pack('data', MetaData__bytes=rules)
        self.assertEqual(said, '')
        self.assertRegex(list, r'^md5Hash=[0-9A-F]{32}\ndataFileName=0.bin\ndataSize=.*\ndataSizeByte=\d+\nkind=data\n$')


unittest.main(argv=sys.argv[:1] + sys.argv[3:])
