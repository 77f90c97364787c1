#!/usr/bin/env python3
"""A type's name means one type in the whole program: where two files give different types the same name, the linker
keeps the functions of one for both. What only its own file uses may stand in an unnamed namespace."""
import collections, pathlib, re, sys

ROOT = pathlib.Path(__file__).resolve().parent.parent
NO_CODE = re.compile(r'//.*|"(?:\\.|[^"\\])*"|\'(?:\\.|[^\'\\])+\'')
TYPE = re.compile(r'(?:struct|class|enum class|enum|union) (\w+)(?: final)?(?: :(?!:).*[^;]| \{.*)$')


def types_of(text):
    spaces, depth = [], 0   # the open namespaces with the depth inside them
    for line in text.splitlines():
        line = NO_CODE.sub('', line).rstrip()
        names = [name for name, _ in spaces]
        if (found := TYPE.match(line)) and '' not in names:
            yield '::'.join(names + [found[1]])
        depth += line.count('{') - line.count('}')
        if space := re.match(r'namespace ?([\w:]*) ?\{$', line):
            spaces.append((space[1], depth))
        while spaces and depth < spaces[-1][1]:
            spaces.pop()


places = collections.defaultdict(set)
for file in (path for room in ('src', 'tools', 'tests') for path in (ROOT / room).rglob('*.[ch]*')):
    for name in types_of(file.read_text(errors='replace')):
        places[name].add(file.relative_to(ROOT).as_posix())

twice = {name: files for name, files in places.items() if len(files) > 1}
for name, files in sorted(twice.items()):
    print(f'{name} is defined in', ' and '.join(sorted(files)))
sys.exit(bool(twice))
