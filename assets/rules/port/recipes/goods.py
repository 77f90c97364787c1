"""Currencies and materials by name, the port's own items, and a look into the rules of others."""
from book import nice, rows, texts
from common import *

DIAMOND, GOLD, BUILDING_MATERIAL = 1, 2, 12                      # currencies
DIAMONDS, GOLD_COINS, EXPERIENCE, BUILDING_GOODS = 2102, 2101, 2104, 2116   # the items that stand for them in rewards
FUEL_CAN = 1200102
SPEED_UPS = range(1200601, 1200606)                              # 5 minutes to 24 hours

PLAIN, CAST_GIFT, PORT_SKIN, MATERIAL = 9999, 26, 29, 0          # item kinds
BUILDING_CARD, BREAKTHROUGH, MASTER_PATTERN, SKIN_CARD = 1700000, 1700100, 1700110, 1702000   # the first is followed by the id of a building
CAST_INGOT, CAST_STEEL, LUCKY_RIVET, STAR_IRON = range(1700201, 1700205)
CAST_GIFTS = range(1700301, 1700307)

WEAPON_GROUPS = [('主炮', 'Main gun', 'salvo'), ('副炮', 'Secondary gun', 'attack'), ('鱼雷', 'Torpedo', 'torpedo'), ('水雷', 'Mine', 'mine'),
                 ('防空', 'Anti-air', 'flak'), ('舰载机', 'Aircraft', 'strike')]
CASTING_METALS = [   # id, Chinese, English, icon, quality, where it comes from
    (CAST_INGOT, '铸造钢锭', 'Casting ingot', 'ingot', 3, '造船厂炼出的纯净钢锭，铸造战舰的基本材料。', 'Clean steel from the shipyard, the staple of every casting.'),
    (CAST_STEEL, '千锤钢', 'Thousand-blow steel', 'armour', 4, '锻打千次，敲击时有清亮的回声。', 'Forged a thousand times. Strike it and it sings.'),
    (LUCKY_RIVET, '幸运铆钉', 'Lucky rivet', 'luck', 4, '老船匠说，每艘好船都有一颗。', 'Old shipwrights say that every good ship has one.'),
    (STAR_IRON, '星陨铁', 'Star iron', 'star', 5, '从天而降的铁，只够铸一根龙骨。', 'Iron that fell from the sky. Enough for one keel.')]
GIFTS = [   # Chinese, English, icon, quality, what one of them adds to the common ship
    ('一箱铆钉', 'Box of rivets', 'crate', 1, 1), ('一桶船漆', 'Barrel of paint', 'barrel', 2, 3), ('成捆钢缆', 'Coil of cable', 'gear', 2, 5),
    ('黄铜船钟', 'Brass bell', 'honour', 3, 10), ('绣金舰旗', 'Embroidered ensign', 'guild', 4, 30), ('舰首像', 'Figurehead', 'ship', 5, 100)]


def harbour_crate(grade):
    return 1202040 + grade


def item(book, id, name, about, icon, quality, kind=PLAIN, **more):
    kinds = {PLAIN: ('港口', 'Port'), CAST_GIFT: ('建舰献礼', 'Shipbuilding gift'), PORT_SKIN: ('港口装扮', 'Port decoration'), MATERIAL: ('材料', 'Material')}
    book.add('StdItem_Stuff', id=id, item_name=name, item_desc=about, item_icon=icon, item_type_name=kinds[kind], item_type=kind,
             item_quality=quality, stack_limit=9999, effect_type=1 if quality >= 5 else 2 if quality == 4 else 0,
             showsort=100 * (6 - quality), **more)


def write(book):
    arsenal = {'item_source': ('母港兵工厂', 'The arsenal'), 'jump_ctrl': '1002', 'material_class': 2, 'material_class_2': 6}
    shipyard = {'item_source': ('母港造船厂', 'The shipyard'), 'jump_ctrl': '1003', 'material_class': 1, 'material_class_2': 6}
    for group, (chinese, english, icon) in enumerate(WEAPON_GROUPS, 1):
        item(book, BREAKTHROUGH + group, (f'{chinese}突破芯', f'{english} core'), (f'五星{chinese}武器突破六星所需。', f'Takes five-star weapons to six stars: {english.lower()}.'),
             f'{icon}+', 5, MATERIAL, **arsenal)
        item(book, MASTER_PATTERN + group, (f'{chinese}母模', f'{english} master pattern'), ('只此一副的铸模，每次突破都会用尽。', 'The only mould of its kind, used up by each breakthrough.'),
             'blueprint+', 6, MATERIAL, **arsenal)
    for id, chinese, english, icon, quality, about, about_english in CASTING_METALS:
        item(book, id, (chinese, english), (about, about_english), icon, quality, MATERIAL, **shipyard)
    for id, (chinese, english, icon, quality, worth) in zip(CAST_GIFTS, GIFTS):
        item(book, id, (chinese, english), (f'献给众人共建的战舰，贡献 +{worth}。', f'A gift for the ship that everyone builds. Contribution +{worth}.'), icon, quality,
             CAST_GIFT, item_to_xxx_param1=worth, item_source=('海战与每日任务', 'Battles and daily tasks'), jump_ctrl='100;14', material_class_2=6)
