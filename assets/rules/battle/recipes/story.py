"""What the adjutant tells during the courses for types of ships: words, and a card with a hint in each first round."""
from player.recipes.guides import ADJUTANT, ALERT, CALM, CHEER, SMILE
from .maps import MAPS, add_weather

INSTRUCTOR = '舰种教官', 'Ship Instructor'
ADJUTANT_PANEL = 2000   # Provit
FROM_ABOVE, TYPED = 4, 1
FIRE, FIRST_SKILL, SECOND_SKILL, CHART = 901, 902, 903, 906   # lights on controls, see modes.py

CARDS = {   # type of ship: picture, title, hint
    1: ('advert_cruiser', ('侧舷齐射', 'Broadsides'), ('让侧面对着敌人，所有主炮才能一起开火。', 'Turn your side to the enemy, and all guns fire at once.')),
    2: ('advert_destroyer', ('打提前量', 'Lead Your Target'), ('鱼雷要打向敌舰将要到达的地方。', 'Torpedoes go to where the enemy is going to be.')),
    3: ('advert_battleship', ('斜着迎敌', 'Angle Your Armour'), ('船头斜对炮火，装甲更容易弹开炮弹。', 'Meet shells with an angled bow, and they glance off.')),
    4: ('advert_carrier', ('远离战线', 'Keep Your Distance'), ('待在队友身后，让机群替你作战。', 'Stay behind your friends and let the squadrons fight.')),
    5: ('advert_submarine', ('潜伏与上浮', 'Dive and Surface'), ('潜入水下躲避炮火，记得留一点氧气。', 'Dive to escape the guns, and save some air.')),
}
ROUNDS = {   # type of ship: before each of the three rounds
    1: [(SMILE, FIRE, ('巡洋舰什么都会一点。先从主炮开始吧。', 'A cruiser does a little of everything. Begin with her guns.')),
        (CALM, CHART, ('这一课讲配合：看小地图，跟上队友。', 'This lesson is about friends. Watch the chart and stay close.')),
        (CHEER, 0, ('毕业考核！把学会的都用上。', 'Your final exam! Use all that you have learned.'))],
    2: [(SMILE, FIRST_SKILL, ('驱逐舰最快，也最脆。鱼雷是你的王牌。', 'Fast and fragile. Torpedoes are your trump.')),
        (CALM, CHART, ('绕到侧面再出手，别和大船对射。', 'Strike from the side. Never trade shots with a big ship.')),
        (CHEER, 0, ('毕业考核！像风一样来，像风一样走。', 'Your final exam! Come and go like the wind.'))],
    3: [(SMILE, FIRE, ('战列舰转得慢，打得狠。别急，瞄准再开火。', 'She turns slowly and hits hard. Take your time to aim.')),
        (ALERT, 0, ('敌人会集火你。贴着岛屿前进。', 'They will all aim at you. Keep to the islands.')),
        (CHEER, 0, ('毕业考核！你就是这支舰队的城墙。', 'Your final exam! You are the wall of this fleet.'))],
    4: [(SMILE, FIRST_SKILL, ('甲板上的飞机等着你的命令。', 'The planes on deck wait for your word.')),
        (ALERT, CHART, ('别让敌舰靠近。常看小地图。', 'Let nobody come near. Look at the chart often.')),
        (CHEER, 0, ('毕业考核！天空属于你。', 'Your final exam! The sky is yours.'))],
    5: [(SMILE, SECOND_SKILL, ('潜艇的武器是耐心。先潜下去吧。', 'Patience is her weapon. Dive first.')),
        (CALM, 0, ('等他们从你头顶经过，再发射鱼雷。', 'Let them pass above you, then launch.')),
        (CHEER, 0, ('毕业考核！没有人知道你来过。', 'Your final exam! Nobody will know that you were there.'))],
}


def write(book):
    for ship_type, rounds in ROUNDS.items():
        for number, (mood, light, words) in enumerate(rounds, 1):
            course = 100 * ship_type + number
            first, has_card = 10 * course + 20000, number == 1
            book.add('StdPveDialog', Id=first, Provit=ADJUTANT_PANEL, Head=mood, HeadEffect=1, Name=ADJUTANT, Title=INSTRUCTOR, Detail=words, DetailShowType=TYPED,
                     DetailSound=mood + '_voice', OpenDialogEffect=FROM_ABOVE, StopBattleField=int(has_card), SpecialEffect=light, Next=first + 1 if has_card else 0)
            if has_card:
                picture, title, hint = CARDS[ship_type]
                book.add('StdPvePicture', Id=first + 1, PictureName=picture, Title=title, Detail=hint, DetailSound='ui_card', StopBattleField=1)
            if course > MAPS[11][0]:   # the first course sails the same waters as everybody
                _, scene, chinese, english, weathers, *_ = MAPS[course % 12]
                book.add('StdMapIcon', Id=course, MapName=(chinese, english), Mapicon=scene)
                add_weather(book, course, scene, weathers[0], weathers)
