// What the player owns and can buy: items, parts, skills, cards, great ships, shops.
#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/gains/AProperty.h"
#include "data/global/activities/cycle_activities.h"
#include "data/global/battle/battle_items.h"
#include "data/global/items/extra_parts.h"
#include "data/global/items/storage.h"
#include "data/global/minigames/ship_factory.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/casting.h"
#include "data/global/ships/ship_skills.h"
#include "data/global/ships/skins.h"
#include "data/global/ships/star_maps.h"
#include "data/global/ships/win_rates.h"
#include "data/global/shops/daily_recharge.h"
#include "data/global/shops/monday_shop.h"
#include "data/global/shops/recharge.h"
#include "data/global/shops/recharge_ads.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "data/global/shops/special_shops.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_FINANCE_SHOP.h"
#include "messages/PROTO_GLOBAL_SHOP.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_RECHARGE_IMAGE.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_SKILL.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "messages/PROTO_STARMAP.h"
#include "messages/PROTO_VIP.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WARSHIPFACTORY.h"
#include "tables/StdArenaItemControl.h"
#include "tables/StdArenaItemMode.h"
#include "tables/StdCastship.h"
#include "tables/StdCastsys.h"
#include "tables/StdDailyrecharge.h"
#include "tables/StdExtraPart.h"
#include "tables/StdGlobalShopGroup.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdMondayShopQuests.h"
#include "tables/StdPainting.h"
#include "tables/StdPropShow.h"
#include "tables/StdStarAtlas.h"
#include "tables/StdStarCardSpecies.h"
#include "tables/StdStarCardsuits.h"
#include "tables/StdWarship.h"
#include "tests/fixtures/ids.h"
#include "tests/fixtures/state.h"

using Belongings = State;

// Both the name and the search text are compared in lower case without blanks: "lRUD" is found in
// "steelrudder" across the gap between the words. An empty search fits every name, and type 0
// every type.
TEST_F(Belongings, TheStoragesSearchIgnoresCapitalsAndBlanks) {
  using PROTO_EXTRAPART::ExtraPartUnit;
  SetLocalTexts({{"rudder", "Steel Rudder"}});
  SetMetaData(StdExtraPart{.id = kId, .name = {"rudder"}, .type = 3});
  auto& parts = Datas<ExtraParts>();
  // The repeated "a" must not make a third entry, because parts are told apart by partid and not
  // by stdpartid, which all of them share here.
  for (const char* id : {"a", "b", "a"}) parts.AddExtraPart(ExtraPartUnit{.partid = id, .stdpartid = kId});
  EXPECT_EQ(parts.mExtraPartList.size(), 2u);
  // A part fitted to a ship is left out of the list, so only "a" can be found and no search below
  // yields more than 1.
  parts.GetExtraPart("b")->warshipid = 7;
  for (auto [search, type, found] :
       {std::tuple("", 0, 1), {"lRUD", 3, 1}, {"steel  r", 0, 1}, {"keel", 0, 0}, {"", 4, 0}}) {
    Datas<Storage>().StrogeSearchString = search;
    EXPECT_EQ(int(parts.GetViceEquipListByType(type).size()), found) << search;
  }
}

// Two stacks of 3,000,000,000 make 6,000,000,000, more than 32 bits can hold. The sum has to be
// formed in a wider type and then capped at the largest int; a wrapped sum would make a rich
// player look poorer.
TEST_F(Belongings, WhoHasMoreThanPricesGoIsRich) {
  for (const std::uint32_t id : {1, 2})
    Datas<Storage>().AddStorageItem(PROTO_ITEM::TCltItemInfo{.ItemID = id, .StdItemId = kId, .Count = 3'000'000'000});
  EXPECT_EQ(int(Datas<Storage>().GetStuffCountByStdID(kId)), std::numeric_limits<int>::max());
}

// The ship's own row allows 5 of kind 1 and 5 of kind 2; its third slot is empty, so kind 3 in the
// fourth is not reached. In the mode's row the first limit for kind 1, which is 3, wins over the
// later 1. The -1 ends that row, so the 0 for kind 2 is not read and its 5 stays. Together that
// gives "35".
TEST_F(Belongings, OfBattleItemsTheFirstLimitOfAKindCountsAndAGapEndsThem) {
  SetMetaData(StdArenaItemControl{.id = kId, .type1 = 1, .num1 = 5, .type2 = 2, .num2 = 5, .type4 = 3, .num4 = 5});
  SetMetaData(StdWarship{.id = kId, .Ship_consum = kId});
  SetMetaData(StdArenaItemMode{
      .id = kId, .type1 = 1, .num1 = 3, .type2 = 1, .num2 = 1, .type3 = -1, .num3 = 9, .type4 = 2, .num4 = 0});
  std::string limits;
  for (const CarriedItem& item : ItemsOfShip(kId, GetMetaData<StdArenaItemMode>(kId))) limits += ToText(item.limit);
  EXPECT_EQ(limits, "35");
  EXPECT_EQ(AllowedItems(GetMetaData<StdArenaItemMode>(kId)).size(), 1u);
}

// Paintings 1 and 2 share type 9, while 3 has type 8. Putting on 2 replaces 1 at its place in the
// list, hence "2 3" and not "3 2". The id 0 takes off the painting of that type, and doing so
// again changes nothing.
TEST_F(Belongings, AShipWearsOnePaintingOfEachType) {
  for (int id : {1, 2, 3}) SetMetaData(StdPainting{.id = kId + id, .type = id == 3 ? 8 : 9});
  const auto ship = New<AWarship>(Ref<PROTO_WARSHIP::TWarshipData>(PROTO_WARSHIP::TWarshipData{}), false);
  const auto worn = [&] {
    std::string ids;
    for (std::uint32_t id : ship->Warship->Skins) ids += ToText(id - kId) + " ";
    return ids;
  };
  UpdateSkin(ship, 9, kId + 1);
  UpdateSkin(ship, 8, kId + 3);
  UpdateSkin(ship, 9, kId + 2);
  EXPECT_EQ(worn(), "2 3 ");
  UpdateSkin(ship, 9, 0);
  UpdateSkin(ship, 9, 0);
  EXPECT_EQ(worn(), "3 ");
}

// A card fits when its species has the wanted speciesId and its suit is among those asked for.
// Species 1 is tied to the map by starAtlasId; for species 2, supStarSpecies has to equal the
// map's starAtlasType, here 2, which rules out "other element" with its 3. "laid" would fit as
// well, but it already lies in a map and so is not free.
TEST_F(Belongings, FreeCardsThatFitAStarMap) {
  using namespace PROTO_STARMAP;
  SetMetaData(StdStarAtlas{.id = kId, .starAtlasType = 2});
  SetMetaData(StdStarCardSpecies{.id = kId, .speciesId = 1, .starAtlasId = kId});
  SetMetaData(StdStarCardSpecies{.id = kId + 1, .speciesId = 2, .supStarSpecies = 2});
  SetMetaData(StdStarCardSpecies{.id = kId + 2, .speciesId = 2, .supStarSpecies = 3});
  SetMetaData(StdStarCardsuits{.id = kId, .cardSuitsId = 5});
  auto& maps = Datas<StarMaps>();
  for (auto [id, type, map] :
       {std::tuple("scattered", 0, 0), {"main", 1, 0}, {"other element", 2, 0}, {"laid", 1, kId}})
    maps.UpdateStarMapCardInfo(TStarCardData{.StarMapId = std::uint32_t(map),
                                             .StarSlotId = 3,
                                             .StarCardSId = id,
                                             .CardType = std::uint32_t(kId + type),
                                             .CardSuit = kId});
  const auto fitting = [&](std::uint32_t type) {
    std::string ids;
    for (auto& card : maps.GetStarMapCards(kId, type, {5})) ids += card->StarCardSId;
    return ids;
  };
  EXPECT_EQ(fitting(1) + ", " + fitting(2), "scattered, main");
  maps.UpdateStarMapInfo(TStarMapData{.StarMapStdID = kId, .WarshipId = {7}});
  // Laying the same slot twice must leave one card in the map, not two.
  for (int twice = 0; twice < 2; ++twice) maps.InlayStarMapInfoCard(kId, 3);
  EXPECT_EQ(maps.GetStarMapData(kId)->StarCardData.size(), 1u);
  EXPECT_EQ(maps.GetWarshipWearStarMapID(7), std::uint32_t(kId));
  maps.RemoveStarMapInfoCard(kId, 3);
  EXPECT_FALSE(maps.CheckStarMapAllegationInlayInfoByStarMap(kId, 3));
}

// Rates count in ten-thousandths: with a Castprogress of 1000, the stages at 3000 and 6000 are
// reached at 300 and 600. The ship's 650 passes both, so an award can be fetched until the log
// lists rewards 11 and 12.
TEST_F(Belongings, AGreatShipGrowsSystemBySystem) {
  using namespace PROTO_SOCIAL_CASTSHIP;
  SetMetaData(StdCastship{.Id = kId,
                          .CastsysGroupId = kId,
                          .Castprogress = 1000,
                          .CastStageReward_1 = 11,
                          .ProgressRate_1 = 3000,
                          .StageRewardGroupID_1 = 1,
                          .CastStageReward_2 = 12,
                          .ProgressRate_2 = 6000,
                          .StageRewardGroupID_2 = 1});
  // Names within one step are parted by "||", and a step of -1 ends the list. The first system has
  // 650 of its 600, so the steps at 0 and at 10000 are both passed and keel, mast and flag all
  // show.
  SetMetaData(StdCastsys{.Id = kId,
                         .CastsysGroupId = kId,
                         .CastValueAll = 600,
                         .modelprogress1 = 0,
                         .modelname1 = "keel||mast",
                         .modelprogress2 = 10000,
                         .modelname2 = "flag",
                         .modelprogress3 = -1});
  SetMetaData(StdCastsys{.Id = kId + 1, .CastsysGroupId = kId, .PreSerieId1 = kId});
  auto& ships = Datas<CastShips>();
  const Ref<TCastship> ship =
      TCastship{.CastshipStdID = kId,
                .Castship_Status = ECastshipStatus_Casting,
                .Castsys = {TCastsys{.CastsysStdID = kId, .CastValue_Self = 600, .CastValue_Fans = 50},
                            TCastsys{.CastsysStdID = kId + 1, .CastValue_Self = 100, .Damped_CastValue = 200}}};
  ships.CastShipSelfShipDic[kId] = ship;
  // The first system adds 600 + 50 = 650. In the second, 200 damped outweigh the 100 given; it
  // adds nothing, but must not pull the sum below 650 either.
  EXPECT_EQ(CashShipAllProgressValue(ship), 650);
  EXPECT_TRUE(ships.CastShipCanGetStageAward(kId));
  ships.CastShipSelfStageAwardGetLog[kId] = TSCM_CASTSHIP_SELF_SHIP_STAGE_GETLOG{.Index_List = {11, 12}};
  EXPECT_FALSE(ships.CastShipCanGetStageAward(kId));
  EXPECT_EQ(CastShipUnLockModelNames(ship, 0), (List<std::string>{"keel", "mast", "flag"}));
  const auto second = GetMetaData<StdCastsys>(kId + 1);
  // The first system already has all the value it needs, yet the second stays locked: what opens
  // it is the status Castend of the system named in PreSerieId1.
  EXPECT_FALSE(bTheCastShipSystemIsUnlock(second, ship));
  ship->Castsys[0]->Castsys_Status = ECastsysStatus_Castend;
  EXPECT_TRUE(bTheCastShipSystemIsUnlock(second, ship));
  EXPECT_EQ(ships.GetMainRoomCurCastingShip(), ship);
}

// For a role title the second number is a percentage in hundredths, so 250 gives 2.5 % and the
// row's own unit is not used. Otherwise the first number is multiplied by Conversion: 12 × 0.5 = 6
// t. For a weapon the second number is a share added on top: 100 × 1.25 × 0.5 = 62.5 t. Zero is
// written without a plus sign.
TEST_F(Belongings, PropertiesAsTheGuideWritesThem) {
  SetMetaData(StdPropShow{.Id = kId, .Conversion = 0.5f, .Display = {"t"}});
  const auto written = [](WinningRatePropertyType type, List<float> values) {
    const Ref<PropDetail> detail = PropDetail{.mPropShow = GetMetaData<StdPropShow>(kId), .mList = values};
    return GetPropText(GetPropNumber(detail, type), GetPropSymbol(detail, type));
  };
  EXPECT_EQ(written(Property_RoleTitle, {0, 250, 0}), "+2.5 %");
  EXPECT_EQ(written(Property_RoleTitle, {12, 0, 0}), "+6 t");
  EXPECT_EQ(written(Property_Weapon, {100, 0.25f}), "+62.5 t");
  EXPECT_EQ(written(Property_Weapon, {0, 0}), "0 t");
}

// Goods without a row in the rules have no sort value and keep their place, and the stretches on
// either side are sorted by themselves: 9 1 becomes 1 9, the unknown 99 stays third, 7 2 becomes 2
// 7.
TEST_F(Belongings, GoodsAreSortedOnceRoundThoseThatTheRulesLack) {
  using namespace PROTO_SHOP;
  const auto list = [](std::initializer_list<int> places) {   // 0: unknown
    TSM_SHOP_ITEM_LIST items;
    for (int place : places) {
      if (place) SetMetaData(StdItem_Stuff{.id = kId + place, .showsort = place});
      items.items.push_back(
          TShopItem{.ShopGoods = {TShopGoods{.ItemStdID = std::uint32_t(kId + (place ? place : 99))}}});
    }
    return items;
  };
  auto& shops = Datas<Shops>();
  const auto order = [&] {
    std::string places;
    for (auto& item : shops.GetShopData(7)->itemList->items)
      places += ToText(item->ShopGoods[0]->ItemStdID - kId) + " ";
    return places;
  };
  shops.ShopDatas[7] = sShopDatas{.itemList = list({9, 1, 0, 7, 2})};
  shops.ShopItemSort(7);
  EXPECT_EQ(order(), "1 9 99 2 7 ");
  // A shop is sorted only the first time, so a new list for the same shop keeps the order in which
  // it came.
  shops.GetShopData(7)->itemList = list({9, 1});
  shops.ShopItemSort(7);
  EXPECT_EQ(order(), "9 1 ");
}

// The first advertisement may be shown twice a day; the other has a show_count of 0, which means
// no limit. Both are listed for two rounds, and in the third only the one with id 2 is left.
TEST_F(Belongings, AnAdvertisementIsShownOnlySoOftenADay) {
  using namespace PROTO_RECHARGE_IMAGE;
  SetTimeZone("UTC");
  const auto ad = [](std::uint32_t id, std::uint32_t index, std::uint32_t most) {
    return Ref<TImageInfo>(
        TImageInfo{.image_data = TImageData{.id = id, .index = index, .show_count = most}, .is_can_buy = true});
  };
  auto& ads = Datas<RechargeAds>();
  ads.RechargeAdInfoList = {ad(12, 3, 2), ad(2, 1, 0)};
  for (std::size_t shown : {2, 2, 1}) {
    EXPECT_EQ(ads.ShowRechargeAdList().size(), shown);
    ads.AddRechargeAdTodayShowCount();
  }
  EXPECT_EQ(ads.ShowRechargeAdList()[0]->image_data->id, 2u);
  // In UTC this is the first moment of the second day of Unix time. The counts belong to a day, so
  // the first advertisement is listed again.
  gClock.startUnixMilliseconds = std::int64_t(24 * 3600) * 1000;
  EXPECT_EQ(ads.ShowRechargeAdList().size(), 2u);
  SetTimeZone(nullptr);
}

// Positions count from 0. At level 3 an untaken gift at position 2 lights the red point, while
// untaken ones at 0, 3 and 4 do not. A list of two entries is too short to reach position 2 and
// lights nothing, and neither does level 1 with all three untaken.
TEST_F(Belongings, AFreeVipGiftWaitsBelowTheOwnLevel) {
  using namespace PROTO_VIP;
  struct {
    std::uint32_t level;
    std::initializer_list<bool> taken;
    bool isWaiting;
  } cases[] = {{3, {}, false},
               {3, {false, false}, false},
               {1, {false, false, false}, false},
               {3, {false, true, true, false, false}, false},
               {3, {true, true, false, true, true}, true}};
  for (auto& [level, taken, isWaiting] : cases) {
    TSM_GET_STATE states;
    for (bool isTaken : taken) states.nocost_state.push_back(TVipGiftState{.state = isTaken});
    Datas<Recharge>().CurVIPLV = level;
    Datas<Recharge>().SetVIPRedPointState(states);
    EXPECT_EQ(Datas<Recharge>().MainUIVIPRedPointState, isWaiting) << taken.size();
  }
}

// The numbers are those of the key columns that hold an answer, so the empty third one is skipped.
// The order is random, which is why the first check compares sets. Asking again must give the same
// order, or the answers would change places while the player looks at them.
TEST_F(Belongings, AQuestionsAnswersKeepTheirOrder) {
  SetMetaData(StdMondayShopQuests{.AnswerId = kId, .key1 = {"a"}, .key2 = {"b"}, .key4 = {"d"}});
  auto& shop = Datas<MondayShop>();
  const List<int> order = shop.GetRandomQuestIndex(kId);
  EXPECT_EQ(std::set<int>(order.begin(), order.end()), (std::set{1, 2, 4}));
  EXPECT_EQ(shop.GetRandomQuestIndex(kId), order);
  EXPECT_EQ(GetMondayShopCurStatus(), 0);
}

// The list keeps the very objects it was given, so a change to entry 5 shows through "held". An
// update for the unknown id 7 adds nothing, though it claims to be on sale, and 6 is not on sale,
// which leaves "held" alone in the list.
TEST_F(Belongings, AShopsEntryIsChangedInPlace) {
  using PROTO_FINANCE_SHOP::TShopInfo;
  auto& shop = Datas<CrowdFundingShop>();
  const Ref<TShopInfo> held = TShopInfo{.StdIndexId = 5, .IsOnFinance = true};
  shop.InitCrownFundingShopList({held, TShopInfo{.StdIndexId = 6}});
  shop.UpdateCrownFundingShop({.StdIndexId = 5, .IsOnFinance = true, .Price = 30});
  shop.UpdateCrownFundingShop({.StdIndexId = 7, .IsOnFinance = true});
  EXPECT_EQ(held->Price, 30u);
  EXPECT_EQ(shop.GetFinanceOnSaleList(), List<Ref<TShopInfo>>{held});
  shop.RemoveCrowdFundingShop(5);
  EXPECT_TRUE(shop.GetFinanceOnSaleList().empty());
}

// A part can be split off as long as no part of the same number has been taken before; a salvaged
// item never qualifies. The update moves part 2 from position 4 to the split ones, so its area is
// taken. A further part 2 is then refused at another position too, while part 3 is still welcome.
TEST_F(Belongings, APartOfAWreckFindsItsPlace) {
  using namespace PROTO_WARSHIPFACTORY;
  auto& factory = Datas<ShipFactory>();
  factory.mShipFactorySalvageStates[1] = {SalvagePosUnit{.Pos = 4, .Part = 2}, SalvagePosUnit{.Pos = 5, .Itemid = 9}};
  factory.mShipFactorySplitStates[1] = TSM_WARSHIPFACTORY_SPLITJOINTLIST{.index = 1};
  EXPECT_TRUE(factory.CanSalvageItemSplit(1, 4));
  EXPECT_FALSE(factory.CanSalvageItemSplit(1, 5)) << "an item";
  factory.UpdateShipFactoryStates({.index = 1, .pos = 4, .part = 2});
  EXPECT_FALSE(factory.HasCanSplitItem(1) || factory.HasSplitArea(1, 2));
  EXPECT_EQ(factory.GetSplitedNumber(1), 1);
  factory.mShipFactorySalvageStates[1] = {SalvagePosUnit{.Pos = 1, .Part = 2}};
  EXPECT_FALSE(factory.HasCanSplitItem(1)) << "a second one of its kind";
  factory.mShipFactorySalvageStates[1] = {SalvagePosUnit{.Pos = 1, .Part = 3}};
  EXPECT_TRUE(factory.HasCanSplitItem(1));
}

// Goods whose row has broadcast set are written into the log of each lottery, wherever they were
// drawn. The others stay with the lottery that reported them, so the first one has 2 entries and
// the second 1.
TEST_F(Belongings, AnAnnouncedDrawIsReadInEveryLottery) {
  using namespace PROTO_GLOBAL_SHOP;
  SetMetaData(StdGlobalShopGroup{.shop_id = kId, .broadcast = 1});
  SetMetaData(StdGlobalShopGroup{.shop_id = kId + 1});
  auto& lottery = Datas<LotteryShop>();
  lottery.InitLotteryShopList({TShopInfo{.StdIndexId = 1}, TShopInfo{.StdIndexId = 2}});
  for (const int goods : {kId, kId + 1}) lottery.AddHistory(1, {TBuyLog{.Goods = TItem{std::uint32_t(goods)}}});
  EXPECT_EQ(lottery.GetLotteryShopList()[0]->BugLogList.size(), 2u);
  EXPECT_EQ(lottery.GetLotteryShopList()[1]->BugLogList.size(), 1u);
}

// Endtime counts seconds since midnight and is itself excluded: at 86398 the packs are still due,
// at 86399, the last second of the day, no longer.
TEST_F(Belongings, DailyPacksAreGoneWhenTheDayIs) {
  SetTimeZone("UTC");
  SetMetaData(StdDailyrecharge{.sequenceId = 1, .Endtime = 86399});
  // This is a multiple of 86400, so it falls on midnight only in UTC, which is why the zone is set
  // first.
  constexpr std::int64_t kMidnight = 1'766'534'400;
  for (const auto& [second, isDue] : {std::pair(0, true), {86398, true}, {86399, false}}) {
    SetServerTime(kMidnight + second);
    EXPECT_EQ(IsDailyRechargeDue(), isDue) << second;
  }
  SetTimeZone(nullptr);
}
