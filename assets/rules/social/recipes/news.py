"""What the servers tell everybody: news of captains and of the world, and what the game's own horns say.

A place names the value it takes and its kind; the client reads names in the player's language.
"""
NEWS = 1600200

TEXTS = [   # one for each kind of word; those from the twelfth on come from the social server
    ('恭喜舰长<a=1,b=char>获得<a=2,b=warship_name>！', '<a=1,b=char> has the <a=2,b=warship_name> at the quay!'),
    ('恭喜舰长<a=1,b=char>抽中<a=2,b=item_name>×<a=3,b=item_number>！', '<a=1,b=char> has drawn <a=2,b=item_name> x<a=3,b=item_number>!'),
    ('舰长<a=1,b=char>为战舰换上了<a=2,b=wea_name>。', '<a=1,b=char> has fitted <a=2,b=wea_name>.'),
    ('<a=1,b=member_type><a=2,b=wer_name>加入了舰长<a=3,b=char>的舰队。', '<a=2,b=wer_name>, <a=1,b=member_type>, sails with <a=3,b=char> now.'),
    ('舰长<a=1,b=char>的指挥官晋升为<a=2,b=commander_rank>。', 'A commander of <a=1,b=char> is promoted: <a=2,b=commander_rank>.'),
    ('指挥官突破至<a=2,b=commander_stage>，舰长<a=1,b=char>举杯相庆。', '<a=1,b=char> raises a glass: a commander is <a=2,b=commander_stage> now.'),
    ('今日<a=1,b=warship_type>作战经验加倍！', 'Twice the experience today for ships of the class <a=1,b=warship_type>!'),
    ('舰队“<a=1,b=char>”占领了<a=2,b=sea_name>！', 'The fleet "<a=1,b=char>" has taken <a=2,b=sea_name>!'),
    ('<a=1,b=char>就任<a=2,b=slgCountry_name><a=3,b=slgCountry_job>。', '<a=1,b=char> is <a=3,b=slgCountry_job> of <a=2,b=slgCountry_name> now.'),
    ('舰长<a=1,b=char>在<a=2,b=pokerRoom_name>赢下一局。', '<a=1,b=char> has won a game in <a=2,b=pokerRoom_name>.'),
    ('<a=1,b=text_name>', '<a=1,b=text_name>'),
    ('<a=1,b=server>的舰长们，领海争夺战将于<a=2,b=time>打响！', 'Captains of <a=1,b=server>: the territorial war begins at <a=2,b=time>!'),
    ('海域占领度已达<a=1,b=percentage>。', '<a=1,b=percentage> of the waters are taken.'),
    ('<a=1,b=slg_build>遭到攻击，位置<a=2,b=slg_build_XY>。', '<a=1,b=slg_build> at <a=2,b=slg_build_XY> is under attack.'),
]


def write(book):
    for number, text in enumerate(TEXTS, 1):
        book.add('StdNotice', protoID=NEWS + number, describe=text, showTimes=1)
