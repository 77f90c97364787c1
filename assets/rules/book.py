"""The book of rules: recipes add rows, save() writes the files of a domain.

A cell given as a pair (Chinese, English) becomes a text; equal pairs share one key.
Config tables go into rules/DOMAIN/Std*.tsv. What the lobby server sends by itself (shops, products, activities) goes into
rules/DOMAIN/server/*.tsv, with the names of the message fields as columns. Documents are files that the game reads as they stand.
"""
import csv
import json
import pathlib
import re

import icons

written = pathlib.Path(__file__).resolve().parents[2] / 'build/dev/assets'   # where everything goes; `make -o` names another folder

SMALL_WORDS = 'a an and as at by for from in into of off on or out the to under with mm'.split()


class Book:
    def __init__(self):
        self.records = {}     # record name -> {key: row}
        self.lists = {}       # name of a server list -> rows
        self.documents = {}   # path below the written assets -> text, bytes, or what becomes JSON
        self.texts = {}       # (Chinese, English) -> key
        self.named = {}       # key that the game forms by itself -> (Chinese, English)

    def add(self, record, **columns):
        """One row; the first column is the key. Columns that stay 0 or empty may be left out."""
        rows = self.records.setdefault(record, {})
        key = next(iter(columns.values()))
        assert key not in rows, f'{record} has {key} twice'
        rows[key] = self.with_keys(f'{record.removeprefix("Std")}_{key}', columns)

    def send(self, name, **columns):
        """One row of a list that the server sends."""
        rows = self.lists.setdefault(name, [])
        rows.append(self.with_keys(f'{name}_{len(rows) + 1}', columns))

    def with_keys(self, name, columns):
        return {column: self.text(f'{name}_{column}', *value) if isinstance(value, tuple) else value for column, value in columns.items()}

    def text(self, name, chinese, english):
        """The key of a text."""
        return self.texts.setdefault((chinese, english), f'ID_Rule_{name.lstrip("_")}')

    def name(self, key, texts, first=0):
        """Texts whose keys the game forms by itself: the key given and a number."""
        self.named |= {f'{key}{number}': words for number, words in enumerate(texts, first)}

    def save(self, domain):
        folder = written / 'rules' / domain
        for old in [*folder.glob('Std*.tsv'), *folder.glob('server/*.tsv')]:
            old.unlink()
        icons.put(self.records)
        for record, rows in self.records.items():
            write(folder / f'{record}.tsv', table(rows.values()))
        for name, rows in self.lists.items():
            write(folder / f'server/{name}.tsv', table(rows))
        for path, content in self.documents.items():
            (written / path).parent.mkdir(parents=True, exist_ok=True)
            text = content if isinstance(content, (str, bytes)) else json.dumps(content, ensure_ascii=False, indent=1) + '\n'
            (written / path).write_bytes(text if isinstance(text, bytes) else text.encode())
        titles = {row['item_name'] for row in self.records.get('StdItem_Stuff', {}).values()}
        texts = [(key, chinese, title(english) if key in titles else english) for (chinese, english), key in self.texts.items()]
        texts += [(key, *words) for key, words in self.named.items()]
        write(folder / 'texts.tsv', [[key, *(in_fours(words).replace('\n', '\\n') for words in (in_wan(chinese), english))] for key, chinese, english in texts])


def rows(domain, record):
    """What another domain has written: its rows, each a dict of texts."""
    return [dict(zip(head, row)) for head, *body in [read(written / f'rules/{domain}/{record}.tsv')] for row in body]


def texts(domain):
    """Key -> (Chinese, English)."""
    return {key: tuple(words) for key, *words in read(written / f'rules/{domain}/texts.tsv')}


FIGURE = re.compile(r'(?<![\w[.#,])(\d{1,3}(,\d{3})+|\d{5,})(?![\w\],])', re.ASCII)


def in_fours(words):
    """Numbers are grouped as money is: 1,2345. In English they are drawn as 12,345."""
    return FIGURE.sub(lambda number: re.sub(r'(?<=\d)(?=(\d{4})+$)', ',', number[0].replace(',', '')), words)


def in_wan(chinese):
    """Round numbers are said in words: 2.5万, 3亿."""
    return FIGURE.sub(lambda number: chinese_number(int(number[0].replace(',', ''))), chinese)


def chinese_number(count):
    unit, name = (100000000, '亿') if count >= 100000000 else (10000, '万')
    return f'{count / unit:.10g}{name}' if count % (unit // 100) == 0 else str(count)


def graded(chinese, english, grade):
    """列兵一级, Recruit I: in Chinese the capital I has serifs."""
    return f'{chinese}{"一二三四五六七八九十"[grade - 1]}级', f'{english} {"ⅠⅡⅢⅣⅤⅥⅦⅧⅨⅩ"[grade - 1]}'


def title(english):
    """Names of items are written with capitals."""
    first, *others = english.split(' ')
    return ' '.join([first[:1].upper() + first[1:], *(word if word in SMALL_WORDS else word[:1].upper() + word[1:] for word in others)])


def table(rows):
    """The names of all filled columns, each behind the one that it follows in its row, then the cells."""
    names = []
    for row in rows:
        place = 0
        for name, value in row.items():
            if name in names:
                place = names.index(name) + 1
            elif place == 0 or value not in (0, ''):
                names.insert(place, name)
                place += 1
    return [names] + [[cell(row.get(name, '')) for name in names] for row in rows]


def cell(value):
    if isinstance(value, bool):
        return str(int(value))
    if isinstance(value, float):
        return f'{value:.4f}'.rstrip('0').rstrip('.')
    return str(value)


def read(path):
    with path.open(encoding='utf-8', newline='') as file:
        return list(csv.reader(file, delimiter='\t', quoting=csv.QUOTE_NONE))


def write(path, lines):
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(''.join('\t'.join(line) + '\n' for line in lines), encoding='utf-8')


def numbered(names, groups, first=1):
    """Numbered columns: numbered(('item{}', 'count{}'), [(7, 2)]) gives item1 = 7 and count1 = 2."""
    return {name.format(n): value for n, group in enumerate(groups, first) for name, value in zip(names, group)}


def nice(value):
    """Rounds to two leading digits, so that it looks like an amount somebody chose."""
    step = 10 ** max(len(str(int(value))) - 2, 0)
    return max(int(round(value / step) * step), 1)
