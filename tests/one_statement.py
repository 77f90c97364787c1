#!/usr/bin/env python3
"""Each statement has a line of its own, for no breakpoint reaches the second half of `a = 1, b = 2;`. Commas hold
together what stands in the heads of loops, declarations of a kind, and in brackets what a value needs beforehand."""
import pathlib, re, sys

ROOT = pathlib.Path(__file__).resolve().parent.parent
NO_CODE = re.compile(r'R"(\w*)\((?s:.*?)\)\1"|"(?:\\.|[^"\\\n])*"|(?<!\d)\'(?:\\.|[^\'\\\n])+\'|//[^\n]*'
                     r'|^ *#(?:\\\n|[^\n])*', re.M)
IN_ANGLES = re.compile(r'(?<=[\w:])<(?:[\w\s:,*&.]|\((?:[^<>()]|\([^<>()]*\))*\))*>')   # the innermost types
HEAD = re.compile(r'\s*(?:else\b|do\b|case [^?]*?[^:]:(?!:)|default:|(?:public|private|protected):'
                  r'|(?:if constexpr|if|for|while|switch) *\(\))\s*')
DECLARATION = re.compile(
    r'\s*(?:static|const|constexpr|auto|using|typedef|friend|struct|class|enum|extern|mutable|inline|unsigned'
    r'|template)\b|\s*(?!(?:return|co_return|throw|delete|new|co_await)\b)[A-Za-z_:][\w:]*(?:\s*[*&]+\s*|\s+)\w+\s*'
    r'(?:[=,;:]|\(\)|\{\}|\[\])')
OPENS_BODY = re.compile(   # else { is a list
    r'[);:{}]$|\b(?:else|do|try|const|override|noexcept|mutable|final)$|(?<!\w)\[\]$|-> *[\w:*& ]+$'
    r'|^\s*(?:struct|class|enum|union|inline namespace|namespace|extern)\b')
GOES_ON = re.compile(      # a lambda's body, and a type's with its first variables
    r'(?:\]|\]\s*\(\)[^=;]*|\bdo\s*|^[\s\w]*\b(?:struct|class|union|enum)\b[^()]*)\{\}$')


def blank(found):   # lines keep their numbers
    return re.sub(r'[^\n]', '_' if found[0][0] in 'R"\'<' else ' ', found[0])


def statements(text):
    """Each with the place where it begins, and with nothing in its brackets."""
    around, start, said = [], 0, ''
    for at, sign in enumerate(text):
        if sign in '([{':
            before = said.rstrip()
            isInList = around and around[-1][0] != 'body'
            isBody = sign == '{' and (OPENS_BODY.search(before) if before else not isInList)
            around.append(('body' if isBody else 'list', start, said + sign))
            start, said = at + 1, ''
        elif sign in ')]}' and around:
            kind, start, before = around.pop()
            said = before + sign
            isInList = around and around[-1][0] != 'body'
            if kind == 'body' and not isInList and not GOES_ON.search(said):
                start, said = at + 1, ''
        elif sign == ';' and (not around or around[-1][0] == 'body'):
            yield start, said + sign
            start, said = at + 1, ''
        else:
            said += sign


def joined(text):
    text = NO_CODE.sub(blank, text)
    while IN_ANGLES.search(text):
        text = IN_ANGLES.sub(blank, text)
    for start, statement in statements(text):
        while head := HEAD.match(statement):
            statement = statement[head.end():]
        if ',' in statement and not DECLARATION.match(statement):
            yield text.count('\n', 0, re.compile(r'\S').search(text, start).start()) + 1


faults = [f'{file.relative_to(ROOT)}:{line}: one statement a line' for room in ('src', 'tools', 'tests')
          for file in sorted((ROOT / room).rglob('*.[ch]*')) for line in joined(file.read_text(errors='replace'))]
sys.exit('\n'.join(faults) or 0)
