"""The ship's properties that crews, officers, pets and books can change. The rules of ships name them and say how they are shown."""
import re

from book import rows, texts

TEXTS = texts('ships')
ROWS = {int(row['Id']): row for row in rows('ships', 'StdPropShow')}


def clear(chinese, english):
    """In a sentence: less reload time, not less reload."""
    return re.sub('装填$', '装填时间', chinese), re.sub('reload$', 'reload time', english)


NAMES = {id: clear(*TEXTS[row['Name']]) for id, row in ROWS.items()}
IN_PER_CENT = {id for id, row in ROWS.items() if row['AttrFormat'] == '1'}   # stored as hundredths of a per cent

HULL, ARMOUR, SPEED, ACCELERATION, TURNING, RUDDER, SIGHT, DETECTION = 1, 142, 5, 6, 9, 10, 19, 12
GUNS, PENETRATION, GUN_RELOAD, GUN_RANGE, SPREAD, SMALL_GUNS, SMALL_RELOAD, FLAK, FLAK_AIM = 45, 46, 30, 24, 17, 53, 32, 56, 57
TORPEDOES, FLOODING, TORPEDO_SPEED, TORPEDO_RELOAD, TORPEDO_RANGE, DEPTH_CHARGES, DIVING = 48, 49, 50, 31, 26, 76, 20
PLANES, PLANE_SPEED, BOMBS, DOGFIGHT, TURNAROUND, BOMBER_TURNAROUND, PLANE_SIGHT = 65, 66, 62, 63, 35, 36, 160
MISSILES, MISSILE_RELOAD = 9700, 9794
(DAMAGE, REDUCTION, CRITICAL, CRITICAL_DAMAGE, DAMAGE_CONTROL, FIREPROOF, FLOODPROOF, STEALTH, IGNITION, COOLDOWN, EXPERIENCE,
 SILVER, TORPEDO_BELT, REPAIR) = range(201, 215)

# What makes a clear difference on a grown ship, some five per cent. Values are as stored; per cent as the player sees them.
NOTABLE = {HULL: 1000, ARMOUR: 10, SPEED: 24, ACCELERATION: 15, TURNING: 80, RUDDER: 15, SIGHT: 900, DETECTION: 700,
           GUNS: 70, PENETRATION: 14, GUN_RELOAD: -450, GUN_RANGE: 800, SPREAD: -24, SMALL_GUNS: 25, SMALL_RELOAD: -220, FLAK: 8, FLAK_AIM: 4,
           TORPEDOES: 300, FLOODING: 4, TORPEDO_SPEED: 90, TORPEDO_RELOAD: -2000, TORPEDO_RANGE: 800, DEPTH_CHARGES: 200, DIVING: 3000,
           PLANES: 110, PLANE_SPEED: 300, BOMBS: 200, DOGFIGHT: 13, TURNAROUND: -2000, BOMBER_TURNAROUND: -2000, PLANE_SIGHT: 600,
           MISSILES: 500, MISSILE_RELOAD: -3000,
           DAMAGE: 3, REDUCTION: 3, CRITICAL: 3, CRITICAL_DAMAGE: 8, DAMAGE_CONTROL: 10, FIREPROOF: 8, FLOODPROOF: 8, STEALTH: 4, IGNITION: 3,
           COOLDOWN: 5, EXPERIENCE: 8, SILVER: 8, TORPEDO_BELT: 6, REPAIR: 8}


def stored(property, share=1.0):
    """A share of what is notable, as tables keep it."""
    return round(NOTABLE[property] * share * (100 if property in IN_PER_CENT else 1))


def better(property, per_cent):
    """The same per cent, but for the better: times get shorter."""
    return property, -per_cent if NOTABLE[property] < 0 else per_cent
