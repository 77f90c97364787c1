"""The mall: its shops and what stands on their shelves, as its service tells the client. Its purchases are in `limitSell`."""
from . import items
from .goods import *
from .goods import material as part
from .recharge import gift
from book import rows

COIN = 29                               # the mall's own currency
mall_coins = 2143
GIFTS, GOODS = 1, 2                     # types of malls
DAY, WEEK, ONCE = 1, 2, 4               # after which time a limit begins anew
ONE, BUNDLE = (1, 1), (1, 2)            # template and kind
CHOICE, LINK = (2, 1), (3, 1)
CHANGING, CARD_HOLDERS = 2, 3           # shops with a foot of their own
YUAN = 'sys_1697189799848'

ENTRANCES = [   # place in the client, mall, shop, type
    (1, 101, 1, GOODS), (51, 151, 510, GOODS), (52, 152, 520, GOODS), (53, 153, 530, GOODS), (54, 154, 540, GOODS), (55, 155, 550, GOODS),
    (3, 203, 300, GIFTS), (4, 204, 400, GIFTS), (5, 205, 500, GIFTS), (6, 206, 600, GIFTS), (12, 212, 1200, GIFTS), (13, 213, 1300, GIFTS),
    (14, 214, 1400, GIFTS), (15, 215, 1500, GIFTS), (16, 216, 1600, GIFTS), (17, 217, 1700, GIFTS)]

SHOPS = [   # mall, id, parent, Chinese, English, kind, currencies, remark
    (101, 1, 0, '每日特惠', 'Daily Offers', 0, [COIN, DIAMOND], ('每天五点上新，折扣商品先到先得。', 'New offers every day at five.')),
    (101, 11, 1, '今日', 'Today', 0, [COIN, DIAMOND], None), (101, 12, 1, '本周', 'This Week', 0, [COIN, DIAMOND], None),
    (101, 2, 0, '材料仓库', 'Warehouse', 0, [COIN, DIAMOND, GOLD], ('船坞要用的一切，应有尽有。', 'All that a shipyard asks for.')),
    (101, 3, 0, '名舰名炮', 'Ships and Guns', 0, [COIN, SUPER_DIAMOND], ('传世名舰，一步到港。', 'Famous ships, straight to your quay.')),
    (101, 4, 0, '超值组合', 'Packs', 0, [COIN], ('每份礼包都附赠商城币。', 'Each pack brings mall coins along.')),
    (101, 5, 0, '轮换货架', 'Changing Shelf', CHANGING, [COIN, GOLD], ('看看今天的码头又来了什么。', 'See what the tide has brought.')),
    (101, 6, 0, '月卡专享', 'Card Holders', CARD_HOLDERS, [DIAMOND], ('开通月卡，享受更多好物。', 'Month cards unlock the best shelves.')),
    (151, 510, 0, '狂欢船坞', 'Carnival Dock', 0, [COIN], ('狂欢期间，天天开张。', 'Open every day of the carnival.')),
    (151, 511, 0, '狂欢军械', 'Carnival Arms', 0, [COIN], None), (151, 512, 0, '狂欢补给', 'Carnival Stores', 0, [COIN], None),
    (152, 520, 0, '抽奖补给', 'For Your Draws', 0, [DIAMOND], None), (153, 530, 0, '渔场补给', 'For the Fishing Ground', 0, [DIAMOND], None),
    (154, 540, 0, '战斗道具', 'Battle Items', 0, [DIAMOND], None), (155, 550, 0, '调拨补给', 'For Draws', 0, [DIAMOND], None),
    (203, 300, 0, '限时礼包', 'Timed Packs', 0, [], None),
    (203, 301, 300, '今夜', 'Tonight', 0, [], None), (203, 302, 300, '本周', 'This Week', 0, [], None),
    (204, 400, 0, '每周礼包', 'Weekly Packs', 0, [], None),
    (204, 401, 400, '舰长', 'Captain', 0, [], None), (204, 402, 400, '船坞', 'Shipyard', 0, [], None),
    (204, 403, 400, '军械', 'Armoury', 0, [], None),
    (205, 500, 0, '自选礼包', 'Your Choice', 0, [], None), (206, 600, 0, '连购礼包', 'Step by Step', 0, [], None),
    (212, 1200, 0, '战令', 'Passes', 0, [], None), (213, 1300, 0, '七日礼', 'Seven Gifts', 0, [], None),
    (214, 1400, 0, '商城币礼包', 'Mall Coin Packs', 0, [], ('每份礼包都附赠商城币，可在特惠商城使用。', 'Each pack brings mall coins to spend in the Discount Mall.')), (215, 1500, 0, '主题礼包', 'Theme Packs', 0, [], None),
    (216, 1600, 0, '周卡', 'Week Cards', 0, [], None), (217, 1700, 0, '抽奖礼包', 'Draw Packs', 0, [], None)]


def rebate(left):
    """The mark of goods that cost only this part of their price: in tenths that are left, or what is off."""
    return {'coinDiscount': (f'{round(10 * left, 1):g}折', f'{100 - round(100 * left)}% off'), 'coinDiscountShowSwitch': 1}


def coins(price, old=0, coin=COIN):
    """A price in coins, and what it was before."""
    cut = {'coinScribePriceFen': old * 100, **rebate(price / old)} if old else {}
    return {'payMethod': 1, 'coinType': coin, 'coinPriceFen': price * 100, **cut}


def money(yuan, worth=0, product=0):
    """Real money; the product that pays for it is named behind the comma."""
    cut = rebate(1 / worth) if worth else {}
    return {'payMethod': 3, 'legalTenderTypeData': [{'legalTenderCode': YUAN, 'legalTenderPriceFen': str(yuan * 100),
            'legalTenderLevelCode': f'1,{product or gift(yuan)}', 'legalTenderScribePriceFen': str(yuan * worth * 100)}], **cut}


FREE = {'payMethod': 4}

# Shop: [(thing, count, price, purchases, until when)]
THINGS = {
    11: [(oil_tanker, 1, coins(30, 60), 2, DAY), (captain_log, 3, coins(24, 40), 2, DAY), (star_prayer, 1, coins(60, 100), 1, DAY),
         (hull_choice + 4, 1, coins(96, 160), 1, DAY), (supply + 4, 1, coins(90, 150, DIAMOND), 2, DAY), (blueprint, 2, coins(60, 120), 2, DAY),
         (hours8, 1, coins(60, 100, DIAMOND), 3, DAY), (zoom_core, 1, coins(120, 180), 1, DAY)],
    12: [(legend_blueprint, 1, coins(120), 5, WEEK), (star_core, 1, coins(160), 3, WEEK), (items.supply_order, 1, coins(180), 5, WEEK),
         (medal_choice, 1, coins(200), 1, WEEK), (recruiting, 1, coins(100), 3, WEEK), (weapon_choice + 4, 1, coins(110), 5, WEEK),
         (items.tide_key, 1, coins(48), 10, WEEK), (rune_dust, 10, coins(60), 5, WEEK), (keepsake_shard, 5, coins(80), 4, WEEK),
         (large_chip, 1, coins(90), 5, WEEK)],
    3: [(ship(id), 1, coins(price), 1, ONCE) for id, price in [(12012, 880), (11012, 880), (13012, 980), (14012, 1280), (NIGHTINGALE, 1880),
                                                               (SHIELD, 2480), (ALBATROSS, 2680)]]
    + [(weapon(id), 1, coins(price), 3, ONCE) for id, price in [(21004, 380), (22004, 380), (21005, 680), (22005, 680), (21006, 980)]],
    5: [(part(kind, 4), 5, coins(45, 60), 2, DAY) for kind in range(1, 9)] + [(steel, 50, coins(30000, 0, GOLD), 3, DAY), (alloy, 20, coins(40000, 0, GOLD), 3, DAY)]
    + [(part(kind, 4), 5, coins(45, 60), 2, DAY) for kind in range(9, 13)] + [(gears, 30, coins(40000, 0, GOLD), 3, DAY), (oil_tanker, 1, coins(40, 50), 2, DAY),
        (captain_log, 2, coins(18, 24), 2, DAY), (hours2, 2, coins(40, 48), 2, DAY), (lock_seal, 3, coins(12, 15), 2, DAY), (hull_choice + 3, 2, coins(60, 90), 2, DAY)]
    + [(choice + 3, 2, coins(60, 90), 2, DAY) for choice in (weapon_choice, part_choice, shell_choice, device_choice)] + [(refit_drawing, 3, coins(48, 60), 2, DAY),
        (blueprint, 1, coins(30, 60), 2, DAY), (star_prayer, 1, coins(80, 100), 1, DAY), (rune_dust, 5, coins(30, 40), 2, DAY), (admiral_log, 1, coins(50, 60), 2, DAY),
        (oil_barrel, 3, coins(15000, 0, GOLD), 3, DAY)],
    6: [(item, count, coins(price, old, DIAMOND), 3, WEEK) for item, count, price, old in [
        (star_prayer, 2, 120, 200), (hull_choice + 4, 1, 96, 160), (oil_tanker, 3, 90, 180), (blueprint, 3, 120, 180), (admiral_log, 2, 96, 160)]],
    510: [(ship(DRAGON_BOAT), 1, coins(2400), 1, ONCE), (blueprint, 5, coins(180), 5, ONCE), (hull_choice + 4, 1, coins(90), 10, ONCE),
          (steel, 100, coins(60), 10, ONCE), (alloy, 50, coins(90), 10, ONCE), (gears, 50, coins(60), 10, ONCE)],
    511: [(weapon_choice + 4, 1, coins(90), 10, ONCE), (refit_drawing, 5, coins(80), 10, ONCE), (armament + 5, 1, coins(150), 5, ONCE),
          (lock_seal, 2, coins(30), 10, ONCE)],
    512: [(oil_tanker, 1, coins(40), 10, ONCE), (fireworks, 10, coins(20), 10, ONCE), (double_gold, 1, coins(50), 5, ONCE),
          (double_exp, 1, coins(50), 5, ONCE), (star_prayer, 1, coins(80), 5, ONCE)],
    520: [(items.officer_key, 1, coins(95, 0, DIAMOND), 20, WEEK), (items.crown_key, 1, coins(95, 0, DIAMOND), 20, WEEK), (items.tide_key, 1, coins(58, 0, DIAMOND), 20, WEEK)],
    530: [(items.harpoon, 1, coins(29, 0, DIAMOND), 50, WEEK), (items.harpoon, 10, coins(270, 290, DIAMOND), 5, WEEK)],
    550: [(items.supply_order, 1, coins(270, 0, DIAMOND), 20, WEEK), (items.supply_order, 10, coins(2430, 2700, DIAMOND), 2, WEEK)],
}

# Shop: [(Chinese, English, contents, price, purchases, until when)]
PACKS = {
    4: [('起航礼包', 'Setting Sail', [(mall_coins, 60), (gold, 60000), (oil_tanker, 2), (captain_log, 5)], money(6, 5), 1, WEEK),
        ('水手礼包', "Sailor's Pack", [(mall_coins, 200), (hull_choice + 3, 5), (steel, 100)], money(18, 5), 3, WEEK),
        ('大副礼包', "Mate's Pack", [(mall_coins, 360), (weapon_choice + 4, 3), (refit_drawing, 10), (star_prayer, 3)], money(30, 6), 3, WEEK),
        ('舰长礼包', "Captain's Pack", [(mall_coins, 850), (blueprint, 10), (hull_choice + 4, 5), (items.supply_order, 2), (diamonds, 600), (oil_tanker, 5)], money(68, 6), 2, WEEK),
        ('提督礼包', "Admiral's Pack", [(mall_coins, 1700), (legend_blueprint, 8), (star_core, 5), (medal_choice, 2), (items.supply_order, 5), (diamonds, 1200), (zoom_core, 5)], money(128, 7), 1, WEEK)],
    301: [('晚风礼包', 'Evening Breeze', [(diamonds, 80), (oil_tanker, 2), (captain_log, 3)], money(6, 5), 1, DAY),
          ('渔火礼包', 'Fishing Lights', [(diamonds, 200), (star_prayer, 2), (hull_choice + 3, 3)], money(18, 5), 1, DAY),
          ('满潮礼包', 'High Tide', [(diamonds, 350), (blueprint, 4), (weapon_choice + 4, 2)], money(30, 6), 1, DAY)],
    302: [('周末出航', 'Weekend Cruise', [(gold, 100000), (oil_tanker, 5), (double_gold, 2)], money(12, 5), 2, WEEK),
          ('集结号', 'All Hands', [(items.supply_order, 3), (recruiting, 2), (diamonds, 500)], money(68, 6), 1, WEEK)],
    401: [('晋升之路', 'Road to Promotion', [(captain_log, 10), (admiral_log, 3), (gold, 80000)], coins(240, 480, DIAMOND), 3, WEEK),
          ('舰长行囊', "Captain's Bag", [(captain_log, 5), (oil_tanker, 3), (diamonds, 100)], money(6, 5), 2, WEEK),
          ('名将之选', 'For Great Captains', [(medal_choice, 1), (recruiting, 3), (admiral_log, 5)], money(68, 6), 1, WEEK)],
    402: [('龙骨礼包', 'Keel Pack', [(hull_choice + 3, 6), (steel, 100), (gears, 50)], coins(280, 560, DIAMOND), 3, WEEK),
          ('船坞全开', 'Full Yard', [(hull_choice + 4, 5), (blueprint, 6), (alloy, 60)], money(30, 6), 2, WEEK),
          ('传世之舰', 'Ship of Legend', [(legend_blueprint, 6), (star_core, 4), (zoom_core, 4)], money(98, 7), 1, WEEK)],
    403: [('炮手礼包', "Gunner's Pack", [(weapon_choice + 3, 6), (refit_drawing, 5)], coins(280, 560, DIAMOND), 3, WEEK),
          ('齐射礼包', 'Broadside', [(weapon_choice + 4, 5), (armament + 4, 3), (lock_seal, 10)], money(30, 6), 2, WEEK)],
    1400: [('启航狂欢', 'Gala Start', [(mall_coins, 80), (fireworks, 20), (gold, 50000)], money(6, 5), 1, ONCE),
           ('海上游园', 'Fair at Sea', [(mall_coins, 400), (star_prayer, 5), (gala, 100)], money(30, 6), 1, ONCE),
           ('彩灯之夜', 'Night of Lanterns', [(mall_coins, 900), (items.supply_order, 4), (gala, 300)], money(68, 6), 1, ONCE),
           ('谢幕烟火', 'Last Fireworks', [(mall_coins, 1800), (ship(FIREWORKS), 1), (gala, 500)], money(128, 8), 1, ONCE)],
    1500: [('灯塔礼包', 'Lighthouse Pack', [(2202, 200), (oil_tanker, 3)], money(12, 5), 3, ONCE),
           ('海神礼包', "Sea God's Pack", [(2202, 800), (blueprint, 6), (star_prayer, 4)], money(68, 6), 2, ONCE),
           ('庆典礼包', 'Festival Pack', [(2202, 1600), (legend_blueprint, 6), (medal_choice, 1)], money(128, 7), 1, ONCE)],
    1700: [('十发礼包', 'Ten Shots', [(items.harpoon, 12), (diamonds, 60)], money(30, 5), 3, ONCE),
           ('满弹礼包', 'Full Magazine', [(items.harpoon, 30), (diamonds, 200)], money(68, 5), 2, ONCE)],
}

CHOICES = [   # Chinese, English, price, purchases a week, packages of which one thing each is chosen
    ('随心礼包', 'As You Like It', money(30, 6), 2, [[(diamonds, 300)], [(hull_choice + 4, 3), (weapon_choice + 4, 3), (part_choice + 4, 3), (device_choice + 4, 3)],
                                                   [(star_prayer, 3), (blueprint, 5), (recruiting, 2), (rune_dust, 40), (keepsake_shard, 12), (large_chip, 4)]]),
    ('四季礼包', 'Four Seasons', coins(480, 960, DIAMOND), 1, [[(steel, 100), (alloy, 60), (gears, 100)], [(captain_log, 8), (oil_tanker, 5)],
                                                         [(hull_choice + 3, 6), (weapon_choice + 3, 6)], [(star_prayer, 2), (blueprint, 3)]]),
    ('名舰之梦', 'Dream of Ships', money(98, 8), 1, [[(diamonds, 900)], [(ship(NIGHTINGALE), 1), (ship(SHIELD), 1), (ship(NORTHERN_LIGHTS), 1)], [(star_core, 4), (zoom_core, 5), (legend_blueprint, 5)]]),
]
LINKS = [     # Chinese, English, stages: price, contents; each opens the next
    ('潮汐礼链', 'Rising Tide', [(FREE, [(gold, 20000), (oil_drum, 2)]), (money(1), [(diamonds, 60), (captain_log, 3)]), (money(6), [(diamonds, 120), (hull_choice + 3, 3), (mall_coins, 60)]),
                              (coins(120, 240, DIAMOND), [(star_prayer, 2), (oil_tanker, 3)]), (money(18), [(blueprint, 6), (weapon_choice + 4, 3), (mall_coins, 200), (diamonds, 200), (star_prayer, 2), (gold, 100000)])]),
    ('造船礼链', "Shipwright's Chain", [(coins(30, 60, DIAMOND), [(steel, 50)]), (coins(60, 120, DIAMOND), [(alloy, 30), (gears, 30)]), (money(12), [(hull_choice + 4, 4), (blueprint, 2)])]),
]


class Shelf:
    """Collects the goods, with the names of all items that other rules have written."""
    def __init__(self, book):
        self.book, self.goods, self.next = book, [], 1
        self.names = {int(row['id']): row['item_name'] for domain in ('battle', 'crew', 'player', 'port', 'ships', 'social')
                      for row in rows(domain, 'StdItem_Stuff')}
        self.names |= {row['id']: row['item_name'] for row in book.records['StdItem_Stuff'].values()}

    def text(self, chinese, english):
        return self.book.text(f'Mall_{len(self.book.texts)}', chinese, english)

    def price(self, pay):
        return pay | {'coinDiscount': self.text(*pay['coinDiscount'])} if 'coinDiscount' in pay else pay

    def add(self, shop, title, packages, kind, price, limit=0, cycle=ONCE, id=0, **more):
        if not id:
            id, self.next = 700000 + self.next, self.next + 1
        steps = [{'pkgSortNo': place, 'innerItems': [{'itemId': str(thing), 'itemBizId': str(place * 100 + at), 'itemAmount': count}
                                                     for at, (thing, count) in enumerate(things, 1)]} for place, things in enumerate(packages, 1)]
        self.goods.append({
            'id': id, 'title': title, 'version': 1, 'storeIds': [shop], 'pays': [self.price(price)],
            **({'limitSellEnable': True, 'limitSell': {'cycleBuyTotalCount': limit}, 'limitSellRule': {'limitPerPlaySellRule': {
                'limitSellType': 1 if cycle == ONCE else 2, 'sellCycleType': cycle, 'sellCycleDay': 1, 'sellCycleWeekNo': 1, 'sellCycleTimeHour': 5}}}
               if limit else {}),
            'itemPkgList': [{'innerItems': steps[0]['innerItems']}] if steps else [],
            'goodsPkg': {'templateCode': kind[0], 'goodsItemType': kind[1], 'itemPkgs': steps}, **more})
        return self.goods[-1]


def write(book):
    shelf = Shelf(book)
    for shop, things in THINGS.items():
        for place, (thing, count, price, limit, cycle) in enumerate(things):
            shelf.add(shop, shelf.names[thing], [[(thing, count)]], ONE, price, limit, cycle, isNew=int(place == 1 and shop in (12, 3)),
                      limitUnit='SUM' if cycle == WEEK else 'COUNT')
    for thing, count, price, limit in warehouse():
        shelf.add(2, shelf.names[thing], [[(thing, count)]], ONE, price, limit, WEEK, limitUnit='SUM')
    for shop, packs in PACKS.items():
        for chinese, english, contents, price, limit, cycle in packs:
            shelf.add(shop, shelf.text(chinese, english), [contents], BUNDLE, price, limit, cycle,
                      node=shelf.text('一次到手，即刻入库。', 'All of it at once, straight into your storage.'))
    for chinese, english, price, limit, packages in CHOICES:
        shelf.add(500, shelf.text(chinese, english), packages, CHOICE, price, limit, WEEK,
                  node=shelf.text('每格选一件，凑成你的礼包。', 'Choose one thing for each place.'))
    for chinese, english, stages in LINKS:
        link = shelf.add(600, shelf.text(chinese, english), [things for _, things in stages], LINK, stages[0][0], len(stages), ONCE,
                         node=shelf.text('依次购买，越往后越超值。', 'Each pack opens a better one.'))
        for step, (price, _) in zip(link['goodsPkg']['itemPkgs'], stages):
            step['pays'] = [shelf.price(price)]
    write_others(book, shelf)
    by_time(shelf)
    book.documents['rules/shops/server/mall.json'] = {
        'entrances': [dict(zip(('place', 'mall', 'shop', 'type'), entrance)) for entrance in ENTRANCES],
        'shops': [{'mall': mall, 'id': id, 'parentStoreId': parent or -1, 'name': shelf.text(chinese, english), 'remark': shelf.text(*remark) if remark else '',
                   'storeTemplateType': kind, 'coins': coins} for mall, id, parent, chinese, english, kind, coins, remark in SHOPS],
        'goods': shelf.goods}


def warehouse():
    """A hundred things for the yard."""
    for kind in range(1, 13):
        for quality, price in (1, coins(800, 0, GOLD)), (2, coins(3500, 0, GOLD)), (3, coins(15)), (4, coins(45)):
            yield part(kind, quality), 10 if quality < 3 else 5, price, 20
    for crate in supply, engineering, armament, ammunition, harbour:
        for quality, price in enumerate((4, 8, 20, 50, 140), 1):
            yield crate + quality, 1, coins(price), 10
    for choice in hull_choice, weapon_choice, part_choice, shell_choice, device_choice:
        for quality, price in (2, 20), (3, 45), (4, 110):
            yield choice + quality, 1, coins(price), 10
    for thing, price in zip((oil_can, oil_barrel, oil_drum, oil_tanker, minutes5, minutes30, hours2, hours8, day1, learning, plenty, steel),
                            (4, 8, 16, 50, 2, 8, 24, 80, 200, 40, 40, 2)):
        yield thing, 1, coins(price), 10


def write_others(book, shelf):
    """What passes, cards and battles name by a number of their own."""
    for row in rows('battle', 'StdArenaItem'):
        item = int(row['item_id'])
        price = next(int(stuff['quick_buy_price']) for stuff in rows('battle', 'StdItem_Stuff') if int(stuff['id']) == item)
        price -= price // 10    # the mall has prices of its own
        shelf.add(540, shelf.names[item], [[(item, 1)]], ONE, coins(price, 0, DIAMOND), 99, DAY, id=int(row['BDCGoodsId']), limitUnit='SUM')
    for row in book.records['StdInvitation'].values():
        for column, yuan in ('BDCrecharge1', 68), ('BDCrecharge2', 68), ('BDCrecharge3', 128):   # the track, the rest, both; they bring no things
            if row.get(column):
                shelf.add(1200, row['name'], [], ONE, money(yuan), 1, ONCE, id=row[column])
    for row in book.records['StdRechargeLogin'].values():
        shelf.add(1300, shelf.text('七日礼', 'Gift of the Day'), [[(diamonds, 60), (captain_log, 3)]], BUNDLE, money(6), 1, ONCE, id=row['BdcShopId'])
    for row, (price, contents) in zip(book.records['StdARCActivityRewardCard'].values(),
                                      [(money(12, 8), [(diamonds, 120), (mall_coins, 60)]), (money(30, 6), [(hull_choice + 4, 2), (mall_coins, 200)])]):
        shelf.add(1600, row['name'], [contents], BUNDLE, price, 1, ONCE, id=row['GMDPGoodsID'])


def by_time(shelf):
    """Some are sold at their hours only: `Hours` are the first and the last, and how long before they are shown."""
    shops = {}
    for goods in shelf.goods:
        shops.setdefault(goods['storeIds'][0], []).append(goods)
    shops[11][7]['Hours'] = [20, 24, 24]
    for goods in shops[301]:
        goods['Hours'] = [0, 24, 0]
