"""Which picture each item shows: DRAWING:COLOUR.MARK, so that a family is told by its base and a member by its mark.

One line a series: first id, last id and what they show. Several names go to the ids in turn and begin anew; one name is for all.
`*` is the colour of the item's quality, `#` that of its place in the series. Items that no line names keep the icon of
their recipe.
"""
TONES = ('', 'silver', 'green', 'blue', 'violet', 'gold', 'red', 'pink')
FOOD = 'fish:sky wool:red candy:pink biscuit fish:orange cake tin:blue sunfruit:orange'
SHIPS = 'chartcruiser chartdestroyer chartbattleship chartcarrier chartsubmarine star'

TITLES = ('watch wind attack sonar heavygun3 dock trident armour sabre flakgun2 whale lantern fish chest cardfan league_4 league_6 league_8 guild '
          'anchor:silver anchor crown')
FIGURES = ('uniform:white uniform:navy uniform:brown airflask:brass uniform:green cloak:sky cloak:yellow uniform:violet uniform:red cloak:red '
           'scale cloak:black')

SERIES = f"""
# money, in the order of its ids
2103 2104   coin:violet.paint stars
2107 2107   coin:gold.crown
2109 2113   coin:violet.rank coin:red.guild medal:orange guild coin:cyan.event
2115 2121   supergem bricks heart coin:sky.emblem3 ticket:pink.firework medal:red coin:green.dock
2123 2126   coin:orange.capsule shards:orange coin:blue.capsule shards:blue
2129 2134   stardust - starshard:green starshard:cyan starshard:orange starshard:red
2137 2141   ticket:green.cardfan pokerchip - - coin:brass.compassbox
2143 2143   coin:cyan.anchor
2160 2160   cardfan+
2202 2203   coin:red.lantern blackgem
2006 2007   crate:olive crate:olive+
2669 2672   badge:red.star - coin:pink.shop coin:lime.shop
3034 3215   gift horn
40319 40319 shell:white
49206 49206 coin:red.attack
# ready to use
1200101 1200105 jerrycan:red barrel:red barrel:navy tanker ship.oil
1200201 1200205 coins pouch:wood casket:wood.gold chest:gold.gold ship.gold
1200301 1200303 gems pouch:violet.gem casket:violet
1200401 1200403 vipcard:copper vipcard:silver vipcard:gold
1200501 1200503 manual:*.compass
1200601 1200605 hourglass:#
1200711 1200712 pennant:*.star
1200721 1200722 pennant:*.gold
1200731 1200732 order:*.star
1200741 1200742 order:*.gold
1200751 1200751 pennant:red.honour
1200761 1200761 order:green.oil
# materials, five qualities of each
1201011 1201015 plates:*
1201021 1201025 armourplate:*
1201031 1201035 piston:*
1201041 1201045 boost:*
1201051 1201055 lens:*
1201061 1201065 keel:*
1201071 1201075 gunbarrel:*
1201081 1201085 bearing:*
1201091 1201095 loader:*
1201101 1201105 torpedomotor:*
1201111 1201115 ringsight:*
1201121 1201125 sheetroll:*
1201131 1201135 gauge:*
1201141 1201145 valve:*
1201151 1201155 coil:*
1201161 1201165 powder:*
1201171 1201175 dart:*
1201181 1201185 fuse:*
1201191 1201195 crystal:*
1201201 1201205 gearset:*
1201211 1201215 gyro:*
1201811 1201813 pages:blue.chartcruiser blueprint.chartcruiser blueprint:navy.chartcruiser+
1201821 1201823 pages:blue.chartdestroyer blueprint.chartdestroyer blueprint:navy.chartdestroyer+
1201831 1201833 pages:blue.chartbattleship blueprint.chartbattleship blueprint:navy.chartbattleship+
1201841 1201843 pages:blue.chartcarrier blueprint.chartcarrier blueprint:navy.chartcarrier+
1201851 1201853 pages:blue.chartsubmarine blueprint.chartsubmarine blueprint:navy.chartsubmarine+
1201861 1201863 pages:blue.star blueprint.star blueprint:navy.star+
# crates and chests
1202001 1202005 crate:*.emblem3
1202011 1202015 crate:*.plates
1202021 1202025 crate:*.maingun2
1202031 1202035 crate:*.shell
1202041 1202045 crate:*.bricks
1202101 1202120 {' '.join(f'chest:*.rank_{rank:02}_1' for rank in range(1, 21))}
1202202 1202210 {' '.join(f'chest:*.star{stars}' for stars in range(2, 11))}
1202301 1202306 {' '.join(f'chest:*.vip{level}' for level in range(1, 7))}
1202401 1202403 chest:*.hourglass
1202501 1202505 chest:brass chest:silver chest:gold chest:red.anchor chest:cyan.pearl
1202551 1202555 key:brass key:silver key:gold key:red.anchor key:cyan.pearl
1203202 1203204 bag:*.plates
1203302 1203304 bag:*.maingun2
1203502 1203504 bag:*.gauge
1203602 1203604 bag:*.shell
1203702 1203704 bag:*.gyro
1203801 1203802 bag.barrel bag.medal
# vouchers
1203001 1203007 vipcard:blue.crew ticket:brass.off10 ticket:brass.off30 ticket:brass.off50 ticket:brass.gift ticket:orange.off10 ticket:gold.gift
1203008 1203016 starcard:violet order:blue.crew horseshoe ticket:cyan.map manual:green.cardfan task firework flower egg
2112 2112   vipcard:red.guild
# the yard
1190001 1190004 ingot armourplate+ - gearset
1190007 1190008 blueprint.maingun2 blueprint:orange.star
1190011 1190016 blueprint:green.repair waxseal:gold.lock jerrycan:green bar:silver crystal:white.sun starshard:violet
1190018 1190024 compassbox.star chart.morale leapcore shards:gold tin:violet.star ticket:pink.paint paintcan:pink
1190025 1190030 jerrycan:violet.paint chip:green chip:blue chip:orange boiler key:silver.shell
1190040 1190046 crystal:gold.star {' '.join(f'crystal:{tone}.{ship}' for tone, ship in zip('red green blue violet cyan orange'.split(), SHIPS.split()))}
1181000 1181004 blueprint.hull blueprint:violet.hull+ blueprint:violet.armour blueprint:violet.fire blueprint:violet.flood
1181010 1181013 blueprint.engine blueprint:violet.speed blueprint:violet.boost blueprint:violet.repair
1181020 1181023 blueprint.rudder blueprint:violet.wheel blueprint:violet.rudder blueprint:violet.armourplate
1181030 1181033 blueprint.antenna blueprint:violet.binoculars blueprint:violet.antenna blueprint:violet.aim
1131011 1131017 shell:#.armour
1131021 1131027 shell:#.firework
1131031 1131037 shell:#.wind
1131041 1131047 shell:#.fire
1131051 1131057 shellrack:#
1131061 1131067 torpedo:#
1131071 1131077 torpedomotor:#.boost
1131081 1131087 fuse:#.radar
1131091 1131097 torpedoplane:#
1131101 1131107 bomb:#
1141101 1141106 tower:#
1141201 1141206 turbine:#
1141301 1141306 fusebox:#
1141401 1141406 converter:#
1150101 1150104 lighthouse.sight gearset.salvo gyro watch.crown
1150201 1150204 boost:iron gauge.torpedo airflask:cyan engine
1150301 1150304 valve binoculars.tower keel converter.storm
1150401 1150404 horseshoe.plane antenna.rain extinguisher.fire plane.steamflask
1150501 1150504 airflask:green sonar plates.stealth crystal:blue.heart
1150601 1150604 tower.antenna toolbox:blue antenna.cross boiler.energy
1161001 1161013 sabre prism drum:red compassbox ring:gold bell starshard:orange.fire record shipinbottle.storm tooth.moon scale fire porthole
1161014 1161026 scroll.star crown.armour dagger:red chart horseshoe:gold scarab brooch:blue record:sky lens anchor:blue sight waxseal:blue photo
1171011 1171363 RUNES
# crew
1316 1316   order:gold.crew3
1350 1353   manual:blue.crew manual:green.engine manual:cyan.compass manual:gold.crew3
8000001 8000005 toolbox:brass - - - ticket:blue.sabre
1490001 1490004 pages:green pages:blue.ship manual:navy.ship manual:red.crew3
1490005 1490013 waxseal:gold trident:red order:green.crew medal:violet crown badge:brass.crew order:red.horn letter:gold gearset.axe
1490021 1490026 letter.emblem1 letter.emblem2 letter.emblem3 letter.emblem4 letter.emblem5 letter.emblem6
1490031 1490036 badge:blue.star medal:pink badge:gold.star - manual:green pages:red.stealth
1490041 1490045 mug postcard pearl record:violet watch:navy
1490051 1490060 fish biscuit tin crab wool bell.pet_1_head uniform candy cake sunfruit
1490061 1490067 comb bow flask - ticket:green.pet_1_head ticket:pink.off20 ticket:pink.off50
1490071 1490076 jerrycan:navy pages scroll.skilltree manual:gold.skilltree waxseal:blue.map chip:gold.map
1480201 1480208 uniform:navy.moon uniform:white.flask uniform:sky.sun uniform:violet.record uniform:blue.anchor uniform:white.flower uniform:orange.flower uniform:amber.tower
1480209 1480216 uniform:red.lighthouse uniform:violet.firework uniform:cream.scroll uniform:red.drum uniform:white.photo uniform:gold.horn uniform:gold.star uniform:amber
1481201 1481218 {' '.join(f'{food}.pet_{pet}_head' for pet, food in enumerate(FOOD.split() * 2 + ['fish:sky', 'wool:red'], 1))}
1482101 1482108 badge:brass badge:sky.gull badge:green.compassbox medal:red.sabre badge:violet.ship badge:gold.wings laurel.anchor laurel.star
1482209 1482216 axe dagger pistol:red sabre:blue sabre:white pistol:white trident sabre:cyan
1482317 1482324 cloak:yellow uniform.anchor scarf glove cloak:red uniform:brown uniform:violet airflask:brass
1482425 1482442 fan sextant stealth horn.wind crystal:amber.emblem5 coin:brass.sun watch fan:green tooth pipe earring:black cane brooch whistle dagger:white crystal:white hourglass scroll
1483013 1483016 manual:*.attack
1483023 1483026 manual:*.armour
1483033 1483036 manual:*.heal
1484001 1484013 chart.emblem3 chart.attack chart.ship chart.torpedo chart.smoke chart.maingun3 chart.armour chart.plane chart.storm chart.sonar chart.mine chart.missile chart.gearset
1485001 1485010 uniform:black uniform:orange.fan cloak:white uniform:red.firework cloak:blue.moon uniform:brown.pipe uniform:navy.stars uniform:black.stealth uniform:violet.sabre scarf:sky
1485011 1485020 cloak:green uniform:sky.wind uniform:navy.letter cloak:silver uniform:red.crown cloak:blue.fish cloak:gold.compass uniform:violet.moon uniform:green.wings uniform:gold.sabre
# battles and the port
1300100 1300100 manual:red.map
1300301 1300301 ticket:red.crown
1700101 1700106 crystal:orange.maingun2 crystal:orange.secondarygun crystal:orange.torpedo crystal:orange.mine crystal:orange.flakgun crystal:orange.plane
1700111 1700116 blueprint:red.maingun2 blueprint:red.secondarygun blueprint:red.tubes3 blueprint:red.mine blueprint:red.flakgun blueprint:red.plane
1700201 1700204 ingot.fire anvil bearing:gold.horseshoe starshard:steel
1700301 1700306 crate.bearing paintcan:red coil bell.dock guild:blue trident:green
1701001 1701008 picture:wood.guild picture:wood.maingun2 picture:wood.dock picture:wood.scales picture:wood.crate picture:wood.manual picture:wood.wheel picture:wood.flask
1702001 1702008 picture:gold.guild picture:gold.maingun2 picture:gold.dock picture:gold.scales picture:gold.crate picture:gold.manual picture:gold.wheel picture:gold.flask
# shops and events
1500001 1500004 ticket:green.off10 ticket:blue.off20 ticket:violet.off50 ticket:red.gift
1500011 1500014 ticket:green.off10+ ticket:blue.off30+ ticket:violet.off50+ ticket:red.gift+
1500021 1500028 order:blue.ship compassbox:cyan shell:cyan.fish key:violet key:gold.crew3 ticket:gold.luckywheel shell:pink.gift coin:gold.slotmachine
1500031 1500038 scroll.sight pennant:pink.heart star.heart badge:blue badge:red.event shovel ticket:cyan.dock dice6
1500041 1500043 casket:pink casket:orange casket:cyan
1500051 1500054 tomato glove.heart torpedo:pink.heart maingun3
1500061 1500063 gift.ship medal:green laurel:gold
1500111 1500116 {' '.join(f'order:blue.{ship}' for ship in SHIPS.split())}
1500121 1500126 {' '.join(f'order:gold.{ship}+' for ship in SHIPS.split())}
1500201 1500209 starcard:blue.dice5 starcard:wood.paperboat starcard:red.sabre starcard:sky.gull starcard:navy.mine starcard:cyan.anchor starcard:green.heal starcard:orange.maingun3 starcard:violet.blueprint
1500301 1500304 {' '.join(f'title:brass.star{wreck}' for wreck in range(1, 5))}
1500901 1500904 gift.emblem3 gift.maingun3 gift.dock gift.crown
1502201 1502212 {' '.join(f'picture:brass.{clothes}' for clothes in FIGURES.split())}
1502301 1502322 {' '.join(f'title:*.{mark}' for mark in TITLES.split())}
1600001 1600009 order:green.ship letter:red.map ticket:cyan.binoculars pennant:orange anchor:silver heart:blue lifebuoy record:red guild:red
1600010 1600018 toolbox:orange emblem3 powder drum pages:green.crate binoculars blueprint.map medal:gold jerrycan:gold.lighthouse
1600101 1600112 postcard.heart mug:green crystal:green.wind paperboat pearl.bell tin:gold trident:blue watch:brass shipinbottle chart:violet lighthouse compassbox.stars
4167 4195   {' '.join(f'casket:{tone}.ship - casket:{tone}.maingun3 - casket:{tone}.crew -' for tone in 'red green blue violet cyan'.split())}
4004 4012   crate:blue.chartbattleship - crate:blue.chartdestroyer - crate:blue.chartcruiser - crate:blue.chartcarrier - crate:blue.chartsubmarine
"""

RUNES = ('aim sonar fire flakgun signal crown emblem3 torpedo dagger mine porthole stealth shell armourplate bomb secondarygun plates lifebuoy '
         'wings crate plane reload binoculars guild lock tubes3 attack airflask keel moon flask gauge energy armour repair help').split()


def read():
    """Item id -> icon."""
    icons = {}
    for line in SERIES.splitlines():
        if not line or line[0] == '#':
            continue
        first, last, *names = line.split()
        for n, id in enumerate(range(int(first), int(last) + 1)):
            if names == ['RUNES']:
                kind, grade = divmod(id - 1171000, 10)
                icons[id] = f'rune:{("", "silver", "gold", "pink")[grade]}.{RUNES[kind - 1]}' if 1 <= grade <= 3 else ''
            elif names[n % len(names)] != '-':
                icons[id] = names[n % len(names)].replace('#', TONES[min(n + 1, 7)])
    return icons


ICONS = read()


COLUMNS = {   # where a table shows an item: the columns with its id and with its icons
    'StdItem_Stuff': ('id', 'item_icon'), 'StdCurrency': ('ItemStdID', 'Icon'), 'StdRunes': ('ItemID', 'RunesIcon'),
    'StdExtraPart': ('item_id', 'icon'), 'StdSpecialDevice': ('item_id', 'small_res'),
    'StdMemberCEquipItem': ('PropID', 'EquipIcon'), 'StdKeepsake': ('ItemID', 'BigRes', 'SmallRes')}


def put(records):
    """Into all tables of a domain: record name -> {key: row}."""
    for record, (id, *icons) in COLUMNS.items():
        for row in records.get(record, {}).values():
            if row[id] in ICONS:
                row.update(dict.fromkeys(icons, ICONS[row[id]].replace('*', TONES[min(row.get('item_quality', 1), 7)])))
