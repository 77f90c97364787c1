#!/usr/bin/env python3
"""Writes a plain struct for every record of the game's rules: tables.py SCHEMA_FOLDER OUTPUT_FOLDER

schema/tables/TOPIC.txt gives StdX.h for each of its records and TOPIC.cpp with their columns. Files that would not change
are left alone, so that nothing is compiled again.
"""
import pathlib
import sys

# Type of a column -> its field and ColumnType.
FIELDS = {'int': ('std::int32_t {} = 0;', 'Int'), 'float': ('float {} = 0;', 'Float'), 'bool': ('bool {} = false;', 'Bool'),
          'text': ('std::string {};', 'Text'), 'text localised': ('LocalText {};', 'LocalText')}
SHAPES = {'': 'Common', 'worldmap': 'WorldMap', 'older': 'Older'}

HEADER = '''// Generated from schema/tables/{topic}.txt.
#pragma once
#include "data/tables/meta_data.h"

struct {name} {{
{fields}

  std::int32_t columnsRead = 0;   // of the stored row: an empty text behind them was never set
  static const Record kRecord;
}};
'''
RECORD = '''
static const Column k{name}[] = {{
{columns}
}};
const Record {name}::kRecord = MakeRecord<{name}>("{name}", k{name}, RecordShape::{shape});
'''


def read_records(path):
    """The records of a schema file: (name, shape, [(column, type, what it holds)])."""
    records = []
    for line in path.read_text(encoding='utf-8').splitlines():
        words, _, note = line.partition('#')
        words = words.split()
        if words[:1] == ['record']:
            records.append((words[1], ' '.join(words[2:]), []))
        elif words:
            records[-1][2].append((words[0], ' '.join(words[1:]), note.strip()))
    return records


def field(column):
    """The field of a column has its name, unless C++ keeps that for itself."""
    return 'typename_' if column == 'typename' else column


def write(path, text):
    if not path.exists() or path.read_text(encoding='utf-8') != text:
        path.write_text(text, encoding='utf-8')


def header(topic, name, columns):
    fields = '\n'.join('  ' + FIELDS[kind][0].format(field(column)) + (f'   // {note}' if note else '')
                       for column, kind, note in columns)
    return HEADER.format(topic=topic, name=name, fields=fields)


def unit(topic, records):
    """The columns of all records of a topic."""
    text = f'// Generated from schema/tables/{topic}.txt.\n'
    text += ''.join(f'#include "tables/{name}.h"\n' for name, _, _ in records)
    for name, shape, columns in records:
        lines = '\n'.join(f'    {{"{column}", offsetof({name}, {field(column)}), ColumnType::{FIELDS[kind][1]}}},' for column, kind, _ in columns)
        text += RECORD.format(name=name, shape=SHAPES[shape], columns=lines)
    return text + f'\nstatic const Records kRecords{{{", ".join(f"&{name}::kRecord" for name, _, _ in records)}}};\n'


def main(schema, output):
    output.mkdir(parents=True, exist_ok=True)
    written = set()
    for path in sorted(schema.glob('*.txt')):
        records = read_records(path)
        for name, _, columns in records:
            write(output / f'{name}.h', header(path.stem, name, columns))
        write(output / f'{path.stem}.cpp', unit(path.stem, records))
        written |= {f'{path.stem}.cpp', *(f'{name}.h' for name, _, _ in records)}
    for old in output.iterdir():
        if old.name not in written:
            old.unlink()


if __name__ == '__main__':
    main(pathlib.Path(sys.argv[1]), pathlib.Path(sys.argv[2]))
