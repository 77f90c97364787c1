"""Turns schema/messages/*.proto and schema/registry.txt into plain structs, one header a file, and the codec's tables.

usage: messages.py SCHEMA_FOLDER OUTPUT_FOLDER
"""
import re
import sys
import zlib
from collections import defaultdict
from dataclasses import dataclass, field
from pathlib import Path

GENERATED = "// Generated from schema/messages"
UNITS = 24  # sources that share the tables: more cost more headers, fewer compile one after the other
NUMBERS = {"int32": "std::int32_t", "int64": "std::int64_t", "uint32": "std::uint32_t", "uint64": "std::uint64_t",
           "bool": "bool", "float": "float"}
TEXTS = ("string", "bytes")
KEYWORDS = {"new", "friend", "typename", "default", "delete", "class", "operator", "register", "switch", "union"}


@dataclass
class Field:
    rule: str
    type: str
    name: str
    number: int
    note: str  # what it holds, where the schema says so


@dataclass
class Message:
    name: str  # in C++, where Log.Content is Log_Content
    path: str  # in the schema
    fields: list = field(default_factory=list)


@dataclass
class Enumeration:
    name: str
    members: list = field(default_factory=list)  # (name, value)
    constants: set = field(default_factory=set)  # members that are commands: they stand outside


@dataclass
class Module:
    file: str
    name: str = ""  # the package; none: its enumerations are global
    messages: list = field(default_factory=list)
    enums: list = field(default_factory=list)
    commands: list = field(default_factory=list)


@dataclass
class Command:
    direction: str  # FromServer or ToServer
    module: int
    number: int
    name: str
    body: str
    is_paid: bool = False
    answers: list = field(default_factory=list)  # their names


# Reading -------------------------------------------------------------------------------------------------------------

LINE = re.compile(r"""\s*(?:
    (?P<open>message|enum)\s+(?P<opened>\w+)\s*\{\s*(?P<empty>\})? |
    (?P<rule>required|optional|repeated)\s+(?P<type>\w+)\s+(?P<name>\w+)\s*=\s*(?P<number>\d+)
        \s*(?:\[\s*default\s*=\s*(?P<default>.*)\])?\s*; |
    (?P<member>\w+)\s*=\s*(?P<value>-?\d+)\s*; |
    package\s+(?P<package>\w+)\s*; |
    (?P<close>\}) |
    (?:syntax|option)\b.*;
)?\s*(?://\s*(?P<note>.*))?$""", re.X)


def read_module(path):
    module, opened = Module(path.stem), []
    for count, text in enumerate(path.read_text().splitlines(), 1):
        line = LINE.match(text)
        if not line:
            sys.exit(f"{path}:{count}: not understood: {text.strip()}")
        if re.match(r'[1-9]|true|"[^"]', line["default"] or "") or (line["rule"], line["type"]) == ("repeated", "bool"):
            sys.exit(f"{path}:{count}: the codec knows neither defaults but 0, false and \"\", nor lists of flags")
        if line["package"]:
            module.name = line["package"]
        elif line["open"]:
            path = ".".join([outer.path for outer in opened] + [line["opened"]])
            if line["open"] == "message":
                record = Message(path.replace(".", "_"), path)
                module.messages.append(record)
            else:
                record = Enumeration(path.replace(".", "_"))
                module.enums.append(record)
            if not line["empty"]:
                opened.append(record)
        elif line["rule"]:
            opened[-1].fields.append(Field(line["rule"], line["type"], line["name"], int(line["number"]),
                                            line["note"] or ""))
        elif line["member"]:
            opened[-1].members.append((line["member"], int(line["value"])))
        elif line["close"]:
            opened.pop()
    return module


def read_registry(path, modules):
    by_name = {module.name: module for module in modules}
    for line in path.read_text().splitlines():
        if line and not line.startswith("#"):
            number, name, direction, command, command_number, body, *marks = line.split()
            direction = "FromServer" if direction == "s2c" else "ToServer"
            by_name[name].commands.append(
                Command(direction, int(number), int(command_number), command, "" if body == "-" else body, bool(marks),
                        marks[1:]))


def settle_commands(module):
    """Commands become constants that know their body, and leave their enumeration."""
    registered = {command.name: command for command in module.commands}
    for enum in module.enums:
        known = [registered[name] for name, _ in enum.members if name in registered]
        if not known:
            continue
        enum.constants = {command.name for command in known}
        if known[0].direction == "FromServer":  # others may still arrive, and then without a body
            module.commands += [Command("FromServer", known[0].module, value, name, "") for name, value in enum.members
                                if name not in registered]
            enum.constants = {name for name, _ in enum.members}
    used = {field.type for message in module.messages for field in message.fields}
    module.enums = [enum for enum in module.enums if enum.name in used or len(enum.constants) < len(enum.members)]


# Writing -------------------------------------------------------------------------------------------------------------

def member_name(name):
    return name + "_" if name in KEYWORDS else name


def is_own_type(name):
    return name not in NUMBERS and name not in TEXTS


class Types:
    """What the fields of one module's messages are in C++."""

    def __init__(self, module):
        self.module = module
        self.messages = {message.name for message in module.messages}
        self.enums = {enum.name for enum in module.enums}

    def resolve(self, message, name):
        """A record's or an enumeration's own name: the ones inside the message come first."""
        for found in (f"{message.name}_{name}", name):
            if found in self.messages or found in self.enums:
                return found
        sys.exit(f"{self.module.file}: {message.name} uses {name}, which is nowhere")

    def cpp(self, message, field):
        # Fully qualified where needed: some fields are named like their type.
        names = {other.name for other in message.fields}
        text, ref, list_of = (f"::{name}" if name in names else name for name in ("Text", "Ref", "List"))
        name = field.type
        if name in NUMBERS:
            one = NUMBERS[name]
        elif name in TEXTS:
            one = text
        else:
            found = self.resolve(message, name)
            one = f"{self.module.name}::{found}" if found in names else found
            if found in self.messages:
                one = f"{ref}<{one}>"
            elif field.rule == "repeated":
                one = "std::int32_t"  # the codec knows only lists of plain numbers
        return f"{list_of}<{one}>" if field.rule == "repeated" else one

    def row(self, message, field):
        name, rule = field.type, field.rule.capitalize()
        more = ""
        if name in NUMBERS:
            kind = name.capitalize()
        elif name in TEXTS:
            kind = "Text"
            if name == "bytes" and rule == "Optional":
                rule = "Required"  # its default is none, not empty
        elif (found := self.resolve(message, name)) in self.messages:
            kind = "Record"
            more = f", &{found}::kSchema"
        else:
            kind = "Int32"
            more = f", nullptr, k{found}"
        offset = f"offsetof({message.name}, {member_name(field.name)})"
        wire = {"Text": "kCounted", "Record": "kCounted", "Float": "kFour"}.get(kind, "kVarint")
        return f'    {{{field.number} << 3 | {wire}, Rule::{rule}, Kind::{kind}, {offset}, "{field.name}"{more}}},\n'


def start_value(cpp):
    if cpp.endswith(("Text", ">")):
        return ""
    return " = false" if cpp == "bool" else " = 0" if cpp in NUMBERS.values() else "{}"


def write_struct(out, types, message):
    out.append(f"struct {message.name} {{\n")
    for field in message.fields:
        cpp = types.cpp(message, field)
        note = f"   // {field.note}" if field.note else ""
        out.append(f"  {cpp} {member_name(field.name)}{start_value(cpp)};{note}\n")
    out.append("  UnknownFields unknownFields;\n  static const Schema kSchema;\n};\n")


def used_early(types):
    """The records that stand behind a message that uses them."""
    seen, early = set(), set()
    for message in types.module.messages:
        used = {types.resolve(message, field.type) for field in message.fields if is_own_type(field.type)}
        early |= used & types.messages - seen
        seen.add(message.name)
    return sorted(early)


def command_constants(module):
    owners = defaultdict(set)
    for command in module.commands:
        owners[command.name].add(command.module)
    for command in module.commands:
        # Two modules may share a namespace: then the names that both have carry their module's number.
        suffix = f"_{command.module}" if len(owners[command.name]) > 1 else ""
        yield (f"inline constexpr {command.direction}<{command.body}> {command.name}{suffix}"
               f"{{{command.module}, {command.number}}};\n")


def header(module):
    types = Types(module)
    out = [f"{GENERATED}/{module.file}.proto and schema/registry.txt.\n#pragma once\n",
           '#include "net/codec/message.h"\n\n']
    if module.name:
        out.append(f"namespace {module.name} {{\n")
    for enum in module.enums:
        members = "".join(f"  {name} = {value},\n" for name, value in enum.members if name not in enum.constants)
        out.append(f"enum {enum.name} : std::int32_t {{\n{members}}};\nstd::string ToText({enum.name} value);\n")
    out += [f"struct {name};\n" for name in used_early(types)]
    for message in module.messages:
        write_struct(out, types, message)
    out += command_constants(module)
    if module.name:
        out.append("}\n")
    return "".join(out)


def write_enum_names(out, enum):
    names = {}
    for name, value in enum.members:
        names.setdefault(value, name)
    rows = "".join(f'    {{{value}, "{names[value]}"}},\n' for value in sorted(names))
    out.append(f"static constexpr EnumMember k{enum.name}[] = {{\n{rows}}};\n"
               f"std::string ToText({enum.name} value) {{ return NameOf(k{enum.name}, value); }}\n")


def write_schema(out, types, message):
    rows = "".join(types.row(message, field) for field in sorted(message.fields, key=lambda field: field.number))
    fields = "{}"
    if rows:
        fields = f"{message.name}_fields"
        out.append(f"static constexpr Field {fields}[] = {{\n{rows}}};\n")
    path = f"{types.module.name}.{message.path}"
    out.append(f'constinit const Schema {message.name}::kSchema{{"{path}", {fields}, sizeof({message.name}), '
               f"offsetof({message.name}, unknownFields), Construct<{message.name}>, Destroy<{message.name}>}};\n")


def source(unit, modules, told):
    out = [f'{GENERATED}: the tables of some modules, for the codec.\n#include "net/codec/registry.h"\n'
           '#include "net/codec/schema.h"\n']
    out += [f'#include "messages/{module.file}.h"\n' for module in modules]
    commands, answers = [], []
    for module in modules:
        types = Types(module)
        out.append(f"\nnamespace {module.name} {{\n" if module.name else "\n")
        for enum in module.enums:
            write_enum_names(out, enum)
        for message in module.messages:
            write_schema(out, types, message)
        out.append("}\n" if module.name else "")
        for command in module.commands:
            body = f"&{module.name}::{command.body}::kSchema" if command.body else "nullptr"
            heard = [told.get(name) or told[f"{module.name}.{name}"] for name in command.answers]
            paid = ", true" * command.is_paid + f", {{kAnswers + {len(answers)}, {len(heard)}}}" * bool(heard)
            answers += [f"    {{{one.module}, {one.number}}},   // {one.name}\n" for one in heard]
            commands.append(f"    {{Direction::{command.direction}, {{{command.module}, {command.number}}}, "
                            f'"{module.name}.{command.name}", {body}{paid}}},\n')
    schemas = [f"    &{module.name}::{message.name}::kSchema,\n" for module in modules for message in module.messages]
    if answers:
        out.append(f"\nstatic constexpr Command kAnswers[] = {{\n{''.join(answers)}}};\n")
    out.append(f"\nstatic constexpr CommandEntry kCommands[] = {{\n{''.join(commands)}}};\n"
               f"static constexpr const Schema* kMessages[] = {{\n{''.join(schemas)}}};\n"
               f"MessageTables Tables{unit}() {{ return {{kCommands, kMessages}}; }}\n")
    return "".join(out)


def all_tables():
    declared = "".join(f"MessageTables Tables{unit}();\n" for unit in range(UNITS))
    listed = ", ".join(f"Tables{unit}" for unit in range(UNITS))
    return (f'{GENERATED}: where the registry finds all commands and messages.\n#include "net/codec/registry.h"\n\n'
            f"{declared}\nstatic constexpr MessageTables (*kTables[])() = {{{listed}}};\n"
            "extern constinit const std::span<MessageTables (*const)()> kMessageTables{kTables};\n")


def handler_names(path, table):
    rows = [line.split() for line in path.read_text().splitlines() if line and line[0] != "#"]
    entries = "".join(f'    {{{{{module}, {number}}}, "{handler}"}},\n' for module, number, _, handler in rows)
    return (f'{GENERATED}: the names of {path.name}.\n#include "net/codec/handlers.h"\n\n'
            f"static constexpr NamedHandler kRows[] = {{\n{entries}}};\n"
            f"constinit const std::span<const NamedHandler> {table}{{kRows}};\n")


def write_files(folder, texts):
    """Leaves files alone that stay the same: nothing that uses them is compiled again."""
    folder.mkdir(parents=True, exist_ok=True)
    for name, text in texts.items():
        path = folder / name
        if not path.exists() or path.read_text() != text:
            path.write_text(text)
    for path in folder.iterdir():
        if path.name not in texts and path.read_text().startswith(GENERATED):
            path.unlink()


def main(schema, output):
    modules = [read_module(path) for path in sorted((schema / "messages").glob("*.proto"))]
    read_registry(schema / "registry.txt", modules)
    units = defaultdict(list)
    for module in modules:
        settle_commands(module)
        units[zlib.crc32(module.file.encode()) % UNITS].append(module)  # a new module moves no other one
    texts = {f"{module.file}.h": header(module) for module in modules}
    told = {f"{module.name}.{command.name}": command
            for module in modules for command in module.commands if command.direction == "FromServer"}
    texts |= {f"tables_{unit}.cpp": source(unit, units[unit], told) for unit in range(UNITS)}
    texts["all_tables.cpp"] = all_tables()
    for server, table in ("lobby", "kLobbyHandlers"), ("arena", "kArenaHandlers"):
        texts[f"{server}_handlers.cpp"] = handler_names(schema / f"{server}_handlers.txt", table)
    write_files(output, texts)


main(Path(sys.argv[1]), Path(sys.argv[2]))
