"""What can be given or sold: the items of all domains by name, and bundles that grow with a level."""
from book import nice, rows
from common import *

# Currencies, as the game numbers them, and the items that stand for them.
DIAMOND, GOLD, POINTS, HONOUR, CONTEST, CAMP_SCORE, GOLD_STAR, SUPER_DIAMOND = 1, 2, 4, 7, 8, 9, 10, 11
GALA, CAPSULE_COIN, CAPSULE_SHARD, STARDUST, STAR_COIN, STAR_SHARD, BEAN, VOYAGE, FESTIVAL, MERIT = 16, 17, 18, 19, 21, 22, 23, 24, 25, 27
gold, diamonds, points, oil, vip_exp, honour, super_diamonds, building, merit = 2101, 2102, 2105, 2106, 2107, 2108, 2115, 2116, 2120
gala, capsule_coin, capsule_shard, star_coin, star_shard, stardust, card_voucher, beans, voyage = 2119, 2123, 2124, 2125, 2126, 2129, 2137, 2138, 2141
CURRENCY_ITEM = {DIAMOND: diamonds, GOLD: gold, POINTS: points, HONOUR: honour, SUPER_DIAMOND: super_diamonds, GALA: gala,
                 CAPSULE_COIN: capsule_coin, STAR_COIN: star_coin, BEAN: beans, MERIT: merit}

# Everyday goods.
oil_can, oil_barrel, oil_drum, oil_tanker = 1200101, 1200102, 1200103, 1200104
gold_box, gold_chest = 1200203, 1200204
logbook, captain_log, admiral_log = 1200501, 1200502, 1200503
minutes5, minutes30, hours2, hours8, day1 = range(1200601, 1200606)
learning, plenty, double_exp, double_gold, ribbon, economy = 1200712, 1200722, 1200732, 1200742, 1200751, 1200761
horn, rename, fireworks, flower, egg = 3215, 1203001, 1203014, 1203015, 1203016
stores, fine_stores = 2006, 2007
supply9, supply7, supply5, supply_free, lottery9, lottery_free = range(1203002, 1203008)   # coupons: the tenths of the price that are left
star_prayer, recruiting, expedition, recorder, super_double = 1203008, 1203009, 1203011, 1203012, 2160
supply, engineering, armament, ammunition, harbour = (1202000 + 10 * row for row in range(5))   # + quality 1 to 5
hull_choice, weapon_choice, part_choice, shell_choice, device_choice = 1203200, 1203300, 1203500, 1203600, 1203700   # + quality 2 to 4
medal_choice = 1203802


def ship(id):
    """The item of a ship."""
    return 1100000 + id


def weapon(id):
    """The item of a weapon."""
    return 1100000 + id


# From the shipyards.
steel, alloy, gears, blueprint, legend_blueprint, refit_drawing, lock_seal = 1190001, 1190002, 1190004, 1190007, 1190008, 1190011, 1190012
rune_dust, star_compass, zoom_core, keepsake_shard, paint_ticket, large_chip, star_core = 1190016, 1190018, 1190020, 1190021, 1190023, 1190028, 1190040

# Famous ships that events and draws give away.
DRAGON_BOAT, FIREWORKS, SPHINX, MAGPIE_BRIDGE, LANTERNFISH, MIRAGE, COMET = 11014, 12014, 13014, 14014, 15024, 16007, 16005
EVERLASTING_DAWN, AZURE_DRAGON, CRIMSON_HEAVEN, RIVER_OF_STARS, LEVIATHAN, NIGHTMARE_THRONE = 11018, 12018, 13018, 14018, 15028, 16010
NORTHERN_LIGHTS, NIGHTINGALE, SHIELD, ALBATROSS, VOICE_UNDER_ICE, FIRST_VOYAGE = 11013, 12013, 13013, 14013, 15023, 16004


def times(factor, bundle):
    """A bundle with all counts multiplied."""
    return [(item, nice(count * factor)) for item, count in bundle]


def provisions(level, size=5):
    """A generous mixture for level 1 upwards: gold and fuel, then whatever suits the level."""
    grade = min(2 + level // 4, 5)
    return [(gold, nice(5000 * 1.35 ** level)), (supply + grade, 1 + level // 3), (engineering + grade, 1 + level // 3),
            (armament + grade, 1 + level // 4), (captain_log if level < 10 else admiral_log, 2 + level // 2),
            (oil_drum, 1 + level // 2), (hull_choice + min(grade, 4), 1 + level // 5), (star_prayer, 1 + level // 3)][:size]


def of_kind(*kinds):
    """Items of these kinds that the other rules have written so far: number, kind, quality and stars."""
    for domain in 'battle', 'crew', 'player', 'port', 'ships', 'social':
        for row in rows(domain, 'StdItem_Stuff'):
            if int(row.get('item_type') or 0) in kinds:
                yield int(row['id']), int(row.get('item_type') or 0), int(row['item_quality'] or 1), int(row.get('warshiporweapon_star') or 0)
