"""Packages for players who came from a platform: for its members, for all who came through its game hall, and for
those who tell others of the game.
"""
from book import numbered
from shops.recipes.goods import *

DAILY, NEWCOMER, GROWTH = 1, 2, 3
NORMAL, YEARLY, SUPER = 1, 2, 3
RANKS = 5, 10, 15, 20, 25, 30, 35, 40, 45, 50
LIKE, INVITE, SHARE = 1, 2, 3


def package(contents):
    return numbered(('id{}', 'Num{}'), contents)


def write(book):
    packages = [(NORMAL, DAILY, level, 0, [(gold, 4000 * level), (oil_can, 1 + level // 2), (captain_log, 1 + level // 3)]) for level in range(1, 8)]
    packages += [(NORMAL, GROWTH, 0, rank, [(supply + min(2 + rank // 15, 5), 1 + rank // 10)]) for rank in RANKS]
    packages += [(NORMAL, NEWCOMER, 0, 0, [(diamonds, 100), (oil_tanker, 1), (star_prayer, 1)]),
                 (SUPER, DAILY, 0, 0, [(diamonds, 20), (oil_drum, 1)]), (YEARLY, DAILY, 0, 0, [(diamonds, 10), (gold, 20000)])]
    for id, (member, kind, level, rank, contents) in enumerate(packages, 1):
        book.add('StdBlueDiamond', indexid=id, BlueDiamondtypid=member, BlueDiamondlv=level, Lv=rank, Package=kind, **package(contents))

    hall = [(DAILY, 0, [(gold, 10000), (oil_can, 2)]), (NEWCOMER, 0, [(diamonds, 60), (captain_log, 3), (oil_drum, 2)])]
    hall += [(GROWTH, rank, [(engineering + min(2 + rank // 15, 5), 1 + rank // 10)]) for rank in RANKS]
    for id, (kind, rank, contents) in enumerate(hall, 1):
        book.add('StdQQgame', indexid=id, Lv=rank, Package=kind, **package(contents))

    gifts = [(LIKE, 1, 0, [(gold, 10000)]), (LIKE, 10000, 0, [(diamonds, 50)]), (LIKE, 50000, 0, [(star_prayer, 2)]),
             (INVITE, 1, 0, [(oil_drum, 2)]), (INVITE, 3, 0, [(diamonds, 60)]), (INVITE, 5, 0, [(blueprint, 3)]), (INVITE, 10, 0, [(hull_choice + 4, 2), (diamonds, 200)]),
             (SHARE, 0, 5, [(gold, 5000)]), (SHARE, 0, 3, [(captain_log, 1)]), (SHARE, 0, 3, [(oil_can, 1)])]
    ids = {LIKE: 1, INVITE: 4, SHARE: 9}                       # of the first one; shares are named by their id
    for place, (kind, needed, times, contents) in enumerate(gifts, 1):
        id, ids[kind] = ids[kind], ids[kind] + 1
        columns = {('item_id' if n == 0 else f'item_id{n}'): thing for n, (thing, _) in enumerate(contents)}
        columns |= {('Num' if n == 0 else f'Num{n}'): count for n, (_, count) in enumerate(contents)}
        book.add('StdFacebook', id=id, package_typ=kind, condition=needed, receive=times, sort=place, **columns)
