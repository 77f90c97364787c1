"""What is in crates, chests and bags. Servers read it: the preview of a box, its use and the fleet's wheel."""
from common import BARREL, FUSE, HULL_PLATE, PENETRATOR, PROPELLANT, SHELL_ITEMS, SHELL_KINDS, box, material
from . import items, ladders

GOLD, DIAMONDS, FUEL, BUILDING_GOODS = 2101, 2102, 2106, 2116
LOGBOOK, SPEED_UP = 1200500, 1200600                             # + size
HULL_CHOICE, WEAPON_CHOICE, STAR_WISH = 1203200, 1203300, 1203008

# By quality, 1 to 5
COINS = (0, 500, 1000, 3000, 8000, 25000)
OIL = (0, 5, 10, 20, 40, 100)
PIECES = (0, 2, 3, 4, 6, 8)
BUILDING = (0, 100, 250, 600, 1500, 4000)


def write(book):
    for quality in range(1, 6):
        for row, contents in enumerate((fleet_crate, engineering_crate, armament_crate, ammunition_crate, harbour_crate)):
            box(book, 1202000 + 10 * row + quality, *contents(quality))
    for first, goods, sizes in bags():
        for number, (_, _, amount, _) in enumerate(sizes):
            box(book, first + number, [(goods, amount)])
    for number in range(1, len(ladders.TITLES) + 1):
        quality = min(2 + number // 5, 5)
        box(book, 1202100 + number, [(GOLD, 2000 * number), (DIAMONDS, 10 * number), (LOGBOOK + min(1 + number // 7, 3), 2)], choices(quality))
    for star in range(2, len(ladders.STAR_AT_RANK) + 1):
        box(book, 1202200 + star, [(GOLD, 2000 * star), (BUILDING_GOODS, 300 * star)], [(SPEED_UP + size, 6 - size) for size in range(1, 6)])
    for level in range(1, 7):
        box(book, 1202300 + level, [(GOLD, 5000 * level), (DIAMONDS, 20 * level), (FUEL, 30 * level)], choices(min(2 + level // 2, 5)))
    for number, _ in enumerate(items.WAITING, 1):                 # the longer the wait, the better
        box(book, 1202400 + number, [(GOLD, 4000 * 3 ** (number - 1)), (DIAMONDS, 5 * 4 ** (number - 1))], treasure(number + 1))
    for number, (*_, quality) in enumerate(items.LOCKED, 1):
        box(book, 1202500 + number, [(GOLD, 4000 * number), (FUEL, 15 * number)], treasure(quality))
    box(book, 3034, [(GOLD, 20000), (DIAMONDS, 50), (FUEL, 120), (LOGBOOK + 2, 2)])


def materials(tabs, quality):
    rows = [row for row, (tab, *_) in enumerate(items.MATERIALS, 1) if tab in tabs]
    return [(material(row, quality), PIECES[quality]) for row in rows]


def fleet_crate(quality):
    return [(GOLD, COINS[quality]), (FUEL, OIL[quality])], materials((items.HULL, items.WEAPON, items.VICE, items.SHELL, items.DEVICE), quality)


def engineering_crate(quality):
    return [(material(HULL_PLATE, quality), 2 * PIECES[quality])], materials((items.HULL,), quality)


def armament_crate(quality):
    return [(material(BARREL, quality), 2 * PIECES[quality])], materials((items.WEAPON,), quality)


def ammunition_crate(quality):
    made_of = [(material(row, quality), PIECES[quality]) for row in (PROPELLANT, PENETRATOR, FUSE)]
    return made_of, [(SHELL_ITEMS + 10 * kind + quality, 1 + PIECES[quality]) for kind in range(1, SHELL_KINDS + 1)]


def harbour_crate(quality):
    return [(BUILDING_GOODS, BUILDING[quality])], [(SPEED_UP + size, 1 + quality - size) for size in range(1, quality + 1)]


def bags():
    return [(first, {'gold': GOLD, 'gem': DIAMONDS}[icon], sizes) for first, kind, _, icon, *_, sizes in items.PACKS if kind == items.DROP]


def choices(quality):
    """Boxes of which he picks the contents."""
    grade = min(quality, 4)
    return [(HULL_CHOICE + grade, 1), (WEAPON_CHOICE + grade, 1)]


def treasure(quality):
    rare = [(STAR_WISH, 1), (1203005, 1), (1203007, 1)] if quality >= 4 else [(1203002, 1), (1203006, 1)]
    return choices(quality) + materials((items.VICE, items.DEVICE), quality) + [(SPEED_UP + quality, 1)] + rare
