#!/usr/bin/env python3
"""The rules promise nothing that the servers don't keep. Whatever can be had is good for something.
Whatever a price, a growth or a collection asks for can be had by a captain who begins anew, and on each later day: what
only events give or take comes round again with them. Each table of prizes or bonuses that the client shows is read by
the servers, too, with every column that makes ships stronger. What rules raise ashore is asked for by some server, and
what tasks ask for is counted.
promises.py FOLDER: where the written rules stand, such as build/dev/assets."""
import collections, functools, pathlib, re, sys

ROOT = pathlib.Path(__file__).resolve().parent.parent
sys.path.insert(0, str(ROOT / 'assets/rules'))
sys.dont_write_bytecode = True
from player.recipes import goals
from references import named_record, rows

# Things that pages show as to be had, by item_type
COLLECTED = {'18': 'titles', '30': 'frames', '37': 'portraits', '42': 'tickets for pets', '50': 'figures', '73': "commanders' equipment", '79': "pets' skins", '81': "commanders' skins", '87': "officers' skins"}
# TABLE.COLUMN, that names what is asked for, or what is given
ASKS = re.compile(r'''consum|expend|cost|need|voucher|UpItem|SpecialItem|TicketItem|StakeItem|ItemInstead|OpenItemId|FreshItem|ChangeItem|TransferItem
    |SrcItem|rankitem|starLelItemId|IntimacyItem|UpStarItem|Currency(Exclusive)?ItemId|FleetShareItemID|GetCondition
    |Std(SupportOfficer(Formula|Intimacy|LvUP)|Keepsake(RankLevel|Star)|MunitionStore|NPWeaponPromote|PokemonStarExper|ZoomConsume)\.
    |Std(LaboratoryUp(Lv|Rank)\.(item_id|Universal)|WorldBoss(Encourage|Resurgence)\.)''', re.I | re.X)
GIVES = re.compile(r'''award|reward|gift|TarItem|Target|Get_?Item|Decom|break|drop|itemselect|Pack|Resolveitem|retireitem|ReturnItem|PlunderItem
    |Role|freeItem|rechargeItem|boxes\.ItemID|goods\.ItemStdID|^Std(Item_Select|LotteryCorePool|Factory|Disassembly|MondayShop|SaleShop|FinanceShop
    |Sudoku|WishItem|JackpotItem|FestivalPVEShop|CampaignHangu|Vip|Monthsign|Liveness|CapsuleComm|InvitationTurn|SLGCargo|The7day|Daily|Facebook
    |FleetSupplies|Goods|GlobalShop|LotteryShopPage|PaintingShopGift|NPArsenal|NPShipyard|NPMoneyCapital|SupportOfficerStarUP\.Give)''', re.I | re.X)

# Tables that name what is taken or used, in any column
TAKERS = '''6StarWeaponRank AmendPartsPlan ArenaItem CampaignCheckPoint CampFightLike CastingWarshipsItem Castitem Factory InvitationTurntable LaboratoryTacticalManual
    LotteryCoreDiscount MemberExpItem PaintingSuitNewExpend PokemonUpLevelItem ShopDiscount SLGWarParam SpecialDeviceStarExper WhachLimit'''.split()
USED = {'2': 'ships', '12': 'opened with a choice', '42': 'tickets for pets', '74': "oil for commanders' equipment", '75': 'the crew reads them'}     # item_type: how

HAD = {   # how they can be had all the same: first and last item
    (1502001, 1502005): 'the first frame is for everybody, others are on sale', (1502010, 1502012): 'on sale',
    (1502101, 1502114): 'deeds earn these portraits', (1502116, 1502119): 'these, too', (1502123, 1502123): 'a gift code brings it',
    (1502201, 1502208): 'the first figure is for everybody, others are on sale',
    (1502301, 1502310): 'deeds earn these titles', (1502315, 1502315): 'this one, too',
    (1300301, 1300301): 'the royale sells its tickets',
}
ONLY_SHOWN = {   # tables that no server needs, and why
    'StdComparison': 'how long bars are',
    'StdDropDisplay': 'a look at what battles bring',
    'StdFestivalPVEBuff': 'the list lanterns says the same to servers',
    'StdFleetBossSkill': 'StdWarshipAI says the same to servers',
    'StdGiftItemGroup': 'StdNewPlayGift gives all that it lists',
    'StdGlobalShopGroup': 'the names of goods',
    'StdLotteryShopPage': 'pages of the supply office',
    'StdMatchBuyItemEffect': 'a guess at what an offer brings',
}


ONLY_NAMED = {'StdKeepsake.BanSkillID': 'the skill that stays beside the keepsake'}     # columns that no server needs

SERVERS = ROOT / 'tools/standin/servers'
BOOSTS_H = SERVERS / 'topics/player/boosts.h'
BOOSTS = 'StdItem_Buff.value_type', 'StdSLGEffect.EffectType', 'holders.raises', 'vip_levels.raises', 'happy_hours.raises'     # columns that name them
GOAL = 'completeCondition'
COUNTED_APART = {1000, *range(2201, 2217)}     # the tasks that a task names, and deeds in the port


EVENT = re.compile(r'(activity|ShopID|promotion)(_?id)?$|Activity\.id$', re.I)     # columns that name the event to which a row belongs
LEADS = {'StdLotteryCore.LotteryStyleID': 'StdLotteryCoreConsume.Id', 'StdLotteryCore.Id': 'StdLotteryCorePool.LotteryLib'}     # from its rows to others


def files_under(folder):
    return [path.read_text() for path in folder.rglob('*.[ch]*')]


def read_by_servers():
    """Their own code, and what it calls in src/data."""
    files, seen = files_under(SERVERS), set()
    while new := {name for file in files for name in re.findall(r'#include "(data/(?!global)[\w/]+)\.h"', file)} - seen:
        seen |= new
        files += [path.read_text() for name in new for path in (ROOT / 'src').glob(name + '.*')]
    return files


def by_table(files):
    """Which files name it."""
    tables = collections.defaultdict(list)
    for file in files:
        for name in set(re.findall(r'\bStd\w+', file)):
            tables[name].append(file)
    return tables


@functools.cache
def named(table, name, is_key):
    return named_record(table, name, table.startswith('Std') and is_key)


def is_read(column, files):
    """Somewhere beside its table."""
    table, name = column.split('.')
    return any(re.search(rf'\b{name}\d*\b', file) for file in files[table])


def plain(name):
    return re.sub('[0-9]', '', name)


def over_for_good(tables):
    """Rows that belong to events which don't come round again: table and place."""
    ended = {row['id'] for row in tables['activities'] if row['Days'] != '0' == row['Every']}
    gone = {(table, place) for table, all in tables.items() for place, row in enumerate(all)
            if any(value in ended and EVENT.search(f'{table}.{name}') for name, value in row.items())}
    for column, other in LEADS.items():
        (table, name), (led, key) = column.split('.'), other.split('.')
        values = {value for place, row in enumerate(tables[table]) if (table, place) in gone for each, value in row.items() if plain(each) == name}
        gone |= {(led, place) for place, row in enumerate(tables[led]) if row[key] in values - {'', '0'}}
    return gone


served, shown = by_table(read_by_servers()), by_table(files_under(ROOT / 'src'))
book = collections.defaultdict(list)     # table -> its rows, from all domains
for path in sorted([*pathlib.Path(sys.argv[1]).glob('rules/*/Std*.tsv'), *pathlib.Path(sys.argv[1]).glob('rules/*/server/*.tsv')]):
    head, *body = rows(path)
    book[path.stem] += [dict(zip(head, row)) for row in body if row]
items = {int(row['id']): row for row in book['StdItem_Stuff']}
numbers = collections.defaultdict(set)     # in columns of boosts, and in all of goals
tables, lasting = (collections.defaultdict(lambda: collections.defaultdict(set)) for _ in range(2))     # TABLE.COLUMN -> what it names: record -> ids
gone = over_for_good(book)
for table, all in book.items():
    for place, row in enumerate(all):
        for name, value in row.items():
            column = f'{table}.{plain(name)}'
            if value.isdigit() and (column in BOOSTS or name == GOAL):
                numbers[name if name == GOAL else column].add(int(value))
            record = 'StdItem_Stuff' if name == 'GetCondition' else named(table, name, name == next(iter(row)))
            ids = {int(id) for id in re.findall(r'(?<![\d.-])\d+(?![\d.])', value)} - {0} if record else ()
            if ids:
                tables[column][record] |= ids
                if (table, place) not in gone:
                    lasting[column][record] |= ids


def good_for_something(servers):
    """Items that servers take, use or turn into something, or that can be made into such."""
    types = {number for line in re.findall('(.*)// item_type', servers) for number in re.findall(r'= (\d+)', line)} | USED.keys()
    good = {id for id, item in items.items() if item['item_type'] in types}
    good |= {int(number.replace("'", '')) for number in re.findall(r"\b\d[\d']{3,}\b", servers)}
    good |= {int(value) for table in TAKERS for row in book[f'Std{table}'] for value in row.values() if value.isdigit()}
    good |= {int(item['item_to_xxx_param3'] or 0) for item in book['StdItem_Stuff'] if item.get('item_to_xxx_param3')}     # keys
    for column, names in lasting.items():
        if ASKS.search(column) and 'Award' not in column and (column[:3] != 'Std' or column.split('.')[0] in served):
            good |= items_in(names)
    recipes = [(int(row['Target_id']), {int(row[name]) for name in row if 'Co_nsume_item' in name and row[name]}) for row in book['StdItemCompose']]
    while more := set().union(*(parts for target, parts in recipes if target in good)) - good:
        good |= more
    return good


def items_in(named):
    return set().union(*(ids for record, ids in named.items() if 'StdItem_Stuff' in record)) & items.keys()


wanted = {id for id, item in items.items() if item['item_type'] in COLLECTED}
given = {id for id, item in items.items() if item.get('can_quick_buy') == '1'}
asked = set()
for column, names in tables.items():
    if ASKS.search(column):
        wanted |= items_in(names)
        asked |= items_in(lasting[column])
    elif GIVES.search(column) and (column[:3] != 'Std' or column.split('.')[0] in served):
        given |= items_in(lasting[column])
lacking = wanted - given

faults, excused = [], set()
for (first, last), reason in HAD.items():
    span = set(range(first, last + 1))
    excused |= span
    if not span & lacking:
        faults.append(f'{first} to {last} ({reason}) needs no excuse any more')
faults += [f'nothing gives item {id}' for id in sorted(lacking - excused)]
faults += [f'item {id} is for an event that is over for good' for id in sorted((wanted & given) - asked) if items[id]['item_type'] not in COLLECTED]

faults += [f'item {id} is good for nothing' for id in sorted(given - good_for_something('\n'.join(files_under(SERVERS))))]

BONUSES = 'StdPropShow', 'StdSkill', 'StdBuffer', 'StdFightProp'
strengthening = {column for column, names in tables.items() if any(bonus in record for record in names for bonus in BONUSES)}
number, kinds = 0, {}      # of servers' boosts
for name, value in re.findall(r'^  ([A-Z]\w+)(?: = (\d+))?', re.search(r'enum class Boost \{(.*?)\n\};', BOOSTS_H.read_text(), re.S)[1], re.M):
    number = kinds[name] = int(value or number + 1)
asked = {kinds[name] for file in files_under(SERVERS) for name in re.findall(r'(?<!case )(?<!== )Boost::(\w+)', file)}
faults += [f'no server asks for what {column} {kind} raises' for column in BOOSTS for kind in sorted(numbers[column] - asked)]

counted = {getattr(goals, name) for file in files_under(SERVERS) for name in re.findall(r'Goal::([A-Z]\w*)', file)}
counted |= {int(number) for file in files_under(SERVERS) for number in re.findall(r'\bGoal\((\d+)\)', file)}
faults += [f'no server counts what tasks ask for as {goal}' for goal in sorted(numbers[GOAL] - counted - COUNTED_APART)]

promising = {table for table in book if re.search('Award|Reward|(Buff|Effect)$', table)}
promising |= {column.split('.')[0] for column in tables if GIVES.search(column) or column in strengthening}
unread = (promising & shown.keys()) - served.keys()
excused = ONLY_SHOWN.keys()
faults += [f'no server reads {table}' for table in sorted(unread - excused)]
faults += [f'no server reads {column}' for column in sorted(strengthening - ONLY_NAMED.keys())
           if column.split('.')[0] not in unread and is_read(column, shown) and not is_read(column, served)]
faults += [f'{table} needs no excuse any more' for table in sorted(excused - unread)]
print(*faults, sep='\n')
sys.exit(bool(faults))
