"""Which columns of the written rules name rows of other tables."""
import csv
import re

# A column names rows of a record if its name ends like this: letters only, lower case; the longest ending counts.
REFERENCES = {
    'StdItem_Stuff': 'item itemid itemtype itemstdid award awardid reward rewardid rewardtypeid gift goodsid goodid consumeid decomposeid targetid buyid '
                     'pieceid pictureid showid simulationbox itme itmeid props instead itemcontrast itemdisplay fleetcurrency salecurrencytype '
                     'idless idmore idlose idwin',
    'StdCurrency': 'currencytype moneytype moneyid moneyleveltype currencytypefrom currencytypeto currencytyperaise',
    'StdWarship': 'ship shipid warshipstdid formwarship hangmu qianting quzhu xunyang zhanlie typespecial',
    'StdWeapon': 'weaponid', 'StdSkill': 'skill skillid skillslibrary fleetbossskill skillbuffid', 'StdBullet': 'bulletid batteryid',
    'StdPropShow': 'propid attribute suitsproperty properid properpoolid', 'StdExpend': 'expendid',
    'StdPainting': 'paintingid isreplacepainting', 'StdMemberProp': 'memberid commanderid commanderstdid appmember',
    'StdTaskManage': 'taskmanageid grouptask taskrow', 'StdSpecialDevice': 'device deviceid', 'StdKeepsake': 'keepsakeid',
    'StdFunctionUnlock': 'functionunlock taskopenid', 'StdCountryFlag': 'countryflag membercountry itemcountry', 'StdMapIcon': 'mapid ghostmap',
}
# Columns that the endings get wrong, by the record whose rows they do name ('': none; A|B: either).
OTHERS = {
    '': 'ArenaItem.item_type ItemCompose.Co_itemType FightChatTitle.itemid Item_Stuff.item_type Castship.CastStageReward_ CollectionLevel.show_reward ShipIncrease.DataConsumeID '
        'Keepsake.RefineConsumeID ARCActivityRewardCard.GMDPGoodsID CapsuleAward.IsReuseItem DDZFastBuy.ConsumeId FeelPack.gift FundActivityAward.awardid '
        'GlobalShopLibrary.item_type LotteryCoreConsume.DiscountItem Preview.StdShopGroupItemID RedPackage.reward RichManBoxShop.ItemType '
        'RichManBoxShop.ItemID CampaignHanguUpItem.item_id_ FestivalPVEDetail.AwardID GlobalPVE.RollAward GlobalPVERoundAward.PVERoundAward '
        'PVERoundAward.PVERoundAward SLGEscortParam.RevengeReward SLGWarMap.MapRewardID Sports.rewardid MemberProp.levelup_std_fight_prop_id '
        'ExtraPartPropertyGroup.properpool_id Fightparts.std_fight_prop_id SpecialDeviceStarExper.fight_prop_id Warship.levelup_std_fight_prop_id '
        'Weapon.levelup_std_fight_prop_id GlobalPVE.WarshipLimitPropId GlobalPVE.FirstWinAwardPropId GlobalPVE.AwardWinPropId PVE.WarshipLimitPropId '
        'PVE.FirstWinAwardPropId PVE.AwardWinPropId SLGWarship.Attribute_ Castship.PreWarshipId Warship.gold_ship ESportsIdentity.IsCanSwapShip '
        'ESportsIdentity.IsCanSwapNoShip TeamCtrl.CanCWarship WarshipAIObject.warshipID AmendParts.expendID PaintingSuitNew.refreshexpend_id '
        'PaintingSuitNew.leveexpend_id PaintingSuitNew.enableexpend_id PaintingSuitNewExpend.expend_id LevelupPack.mainreward PackagePush.mainreward '
        'LotteryShopPage.propid SLGEscortParam.PropId goods.ShopItemID products.ItemID boxes.ItemType',
    'StdItem_Stuff': 'LaboratoryTacticalManual.id PokemonItem.Id PokemonUpLevelItem.Id CastingWarshipsItem.id NPArsenal.Id NPShipyard.Id ShopIcon.id '
                     'AmendPartsPlan.consume Warship.DeviceShowIcon GlobalShopGroup.shop_id Period.itemicon MemberCEquipItem.PropID CampFightLike.propId boxes.BoxID',
    'StdWarship': 'NPWarshipPromote.Id AntiGunPosition.id KeepsakeTask.ID WarshipWeaponGroup.id HonorType.id ESportsWarship.id SLGWarship.id TowerShip.id '
                  'GlobalShopLibrary.item_id',
    'StdWeapon': 'NPWeaponPromote.Id WeaponSuit.ID', 'StdSkill': 'WorldBossSkill.id', 'StdTask': 'CommanderPromotion.task Task.needTesk',
    'StdTaskManage': 'TaskMainLine.taskId TaskManage.needTesk Dailyconfiguration.taskID', 'StdFunctionUnlock': 'FuncitonPreview.functionId',
    'StdCountryFlag': 'Warship.State SLGCommander.Country', 'StdCapsuleAward': 'CapsuleLevel.CapsuleAward CapsuleLevel.CapsuleSpecial',
    'StdPropShow|StdBuffer': 'Skill.propid', 'StdItem_Stuff|StdCurrency': 'MedalHonor.LightExpendID',
    'StdItem_Stuff|StdMemberProp': 'ItemCompose.Co_nsume_item',
}


def rows(path):
    with path.open(encoding='utf-8', newline='') as file:
        yield from csv.reader(file, delimiter='\t', quoting=csv.QUOTE_NONE)


def named_record(table, column, is_key):
    """The record whose rows a column names."""
    plain = re.sub(r'\d', '', f'{table.removeprefix("Std")}.{column}')
    for record, others in OTHERS.items():
        if plain in others.split():
            return record
    letters = re.sub(r'[^a-z]', '', column.lower())
    endings = [(len(ending), record) for record, endings in REFERENCES.items() for ending in endings.split() if letters.endswith(ending)]
    return max(endings)[1] if endings and not is_key else ''
