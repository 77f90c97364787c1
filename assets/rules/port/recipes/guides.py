"""The first walk through the port, and the words of the port's news."""
from .buildings import ACADEMY, ARSENAL, COMMERCE, HALL, SHIPYARD, SUPPLIES

GUIDE = '港务官', 'Harbour Master'
FINGER, FRAME = 'tap', 'frame'   # shown at a target wherever a name stands
TASKS = 'NavalPortMainFrame/TaskScrollView'   # are only spoken of
TASK = 'NavalPortMainFrame/TaskGrid/Template'   # controls, by the path of their nodes
NEWS = 'NavalPortMainFrame/MessageButton'
FRIENDS = 'NavalPortMainFrame/FriendButton'
VISIT = 'NavalPortBuildingFriendsFrame/VisitButton'
LIKE = 'NavalPortMainFrame/BuildQueueGrid/DianZanButton'

GUIDES = [   # step file, and its steps: the building or control they point at, what the guide says, the tip beside the target
    ('', []),
    ('welcome', [
        (None, ('舰长，港里现在有些冷清，但码头很深，风向也好。', 'Captain, it is a little quiet here now, but the water is deep and the wind is fair.'), None),
        (TASKS, ('下方的任务会带你认识每一座建筑。', 'The tasks below lead you from building to building.'), None)]),
    ('first_task', [(TASK, ('第一项任务就是来到这里，你已经做到了。领取奖励吧。', 'The first task was to come here, and here you are. Claim its reward.'), ('点击领取奖励', 'Tap to claim'))]),
    ('shipyard', [(None, ('造船厂可以开工了！战舰和船体材料都从这里来。', 'The shipyard is ready! Ships and hull materials come from here.'), None), (SHIPYARD, None, None)]),
    ('news', [(NEWS, ('母港发生的每件事都会记在动态里。', 'Whatever happens in the port is written down in the news.'), ('看看今天的动态', "See today's news"))]),
    ('supplies', [(None, ('物资中心开张了。建材是一切建筑的根本。', 'The supply centre is open. Every building starts with its materials.'), None), (SUPPLIES, None, None)]),
    ('hall', [(HALL, None, None)]),
    ('visit', [(FRIENDS, ('别的舰长也有母港，去拜访一位吧。', 'Other captains have ports, too. Let us visit one.'), ('看看有哪些舰长', 'See who is there')),
               (VISIT, None, ('拜访他的母港', 'Visit the port')), (LIKE, None, ('为他的工程点个赞', 'Like the work in progress'))]),
    ('arsenal', [(None, ('炉火烧起来了！兵工厂可以为你制造武器。', 'The furnaces are lit! The arsenal can make weapons for you.'), None), (ARSENAL, None, None)]),
    ('commerce', [(None, ('商船靠岸了。商会每时每刻都在为你赚取金币。', 'The merchant ships are in. Commerce earns gold for you at any hour.'), None), (COMMERCE, None, None)]),
    ('academy', [(None, ('最后是军事学院。再好的船，也需要好的船员。', 'And last, the academy. The best ship still needs a good crew.'), None), (ACADEMY, None, None)]),
]

REPORTS = {   # the parts in braces are filled in by the kind of news
    1001: ('{0}建成了。', 'A new building: {0}.'),
    1002: ('{0}升到了{1}级。', '{0} has reached level {1}.'),
    1003: ('{0}的科技达到{1}级。', '{0}: research has reached level {1}.'),
    1004: ('{0}制造了{2}×{1}，还多得了{4}×{3}。', '{0} made {2} ×{1}, and {4} ×{3} on top.'),
    1005: ('{0}制造了{2}×{1}。', '{0} made {2} ×{1}.'),
    1006: ('在{0}收取了{2}{1}。', '{0}: you collected {2} {1}.'),
    1007: ('母港迎来了“{0}”。', 'The port enjoys "{0}".'),
    1008: ('{0}前来拜访，并为你点了赞。', '{0} came by and liked your port.'),
    1009: ('{0}的来访带来了“{1}”。', 'A visit from {0} brought "{1}".'),
    1010: ('{0}星{1}{2}{3}前来报到。', '{3} reports for duty: {2}, {1}, {0}★.'),
    1011: ('{0}星{1}{2}{3}前来报到，还带来了{4}星{5}{6}{7}。', '{3} ({2}, {1}, {0}★) reports for duty and brings {7} ({6}, {5}, {4}★).'),
    1012: ('{0}完成训练，获得{1}经验，达到{2}级。', '{0} finished training: {1} EXP, now level {2}.'),
    1013: ('指挥官{0}完成训练，获得{1}经验，达到{2}级。', 'Commander {0} finished training: {1} EXP, now level {2}.'),
    1014: ('{0}超常发挥！获得{1}经验，额外{2}，达到{3}级。', '{0} surpassed everyone: {1} EXP and {2} more, now level {3}.'),
    1015: ('指挥官{0}灵光一现！获得{1}经验，额外{2}，达到{3}级。', 'A flash of genius: commander {0} gained {1} EXP and {2} more, now level {3}.'),
    1016: ('{0}光荣退役。', 'Retired with honours: {0}.'),
    1017: ('从{0}带回了{1}×{2}。', 'Back from {0} with {1} ×{2}.'),
    1018: ('在{0}意外发现了{1}×{2}！', 'A surprise at {0}: {1} ×{2}!'),
    1019: ('{0}晋升成功，正式入列。', '{0} has joined the fleet after her promotion.'),
    1020: ('建筑装扮“{0}”到期了。', 'Time is up for the decoration "{0}".'),
    1021: ('{0}突破成功。', '{0}: breakthrough complete.'),
}


def steps():
    """Every step of every guide: its number, and its row as in GUIDES."""
    for stage, (_, rows) in enumerate(GUIDES):
        for n, row in enumerate(rows, 1):
            yield 100000 + stage * 1000 + n, row


def write(book):
    for stage, (name, _) in enumerate(GUIDES):
        book.add('StdNPGuid', id=100000 + stage * 1000, guid=name)
    for id, (target, words, tip) in steps():
        is_touched = target and target != TASKS
        book.add('StdNPGuid', id=id, cartoon=FINGER if is_touched else '', specialHigh=FRAME if is_touched else '', tips=tip or '', NPCname=GUIDE if words else '', model='guide_harbourmaster_smile' if words else '', des=words or '')
    for id, words in REPORTS.items():
        book.add('StdNPMassage', protoID=id, des=words)
    write_step_files(book)


def write_step_files(book):
    """What each step points at."""
    for stage, (name, rows) in enumerate(GUIDES):
        if name:
            targets = [f'NavalPortBuilding/NavalPort/Building{target}' if isinstance(target, int) else target or '' for target, *_ in rows]
            book.documents[f'Datas/NPGuids/{name}.txt'] = ''.join(f'{target}|{100000 + stage * 1000 + n}\n' for n, target in enumerate(targets, 1))
