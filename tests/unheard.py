#!/usr/bin/env python3
"""Whatever the client tells itself is heard: each of its own events (core/local_messages.h) and each notification.
Each request that it can send has somebody who sends it."""
import collections, pathlib, re, sys

SOURCES = pathlib.Path(__file__).resolve().parent.parent / 'src'
UNHEARD = {   # why it's told all the same
    'onPulledPastTop': 'a list that wants it names it by UILoopDrag',
    'onFlipEnd': 'templates can hold a book whose pages turn; none does yet',
    'onFliping': 'the same book',
    'onGestureEventCall': 'swipes for such a book',
    'endCallBack': 'its cover, a row of pictures',
}
UNSENT = {   # why it's there all the same
}
COMMENT = re.compile(r'//.*')
NOTIFICATION = re.compile(r'Notification<(?:[^<>;{}()]|<(?:[^<>]|<[^<>]*>)*>)*>\s+(\w+(?:,\s*\w+)*);')
EVENT = re.compile(r'MsgCmd_\w+')
LISTENS = re.compile(r'[({]this,\s')   # an object and its method
REQUEST = re.compile(r'^(?:  static )?void ((?:On)?(?:Send|Request)\w+)\(', re.M)

texts = {path: COMMENT.sub('', path.read_text()) for path in SOURCES.rglob('*.[ch]*')}
told = set(EVENT.findall(texts[SOURCES / 'core/local_messages.h']))
for text in texts.values():
    for names in NOTIFICATION.findall(text):
        told.update(re.split(r',\s*', names))

heard = set()
for text in texts.values():
    for statement in NOTIFICATION.sub('', text).split(';'):
        names = told.intersection(re.findall(r'\w+(?!\w|\()', statement))
        if LISTENS.search(statement):
            heard |= names
        heard |= {name for name in names if re.search(rf'\b{name} \+?= ', statement)}

named = collections.Counter(word for text in texts.values() for word in re.findall(r'\w+', text))
requests = {name for path, text in texts.items() if path.suffix == '.h' and 'handlers' in path.parts
            for name in REQUEST.findall(text)}
unsent = {name for name in requests if named[name] <= 2}   # declared and defined

faults = [f'nobody hears {name}' for name in told - heard - UNHEARD.keys()]
faults += [f'nobody sends {name}' for name in unsent - UNSENT.keys()]
excused = UNHEARD.keys() - (told - heard) | UNSENT.keys() - unsent
faults += [f'{name} needs no excuse any more' for name in excused]
print(*sorted(faults), sep='\n')
sys.exit(bool(faults))
