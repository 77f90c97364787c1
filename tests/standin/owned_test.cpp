// A captain who has everything: what he chooses isn't sold to him again, and what comes by chance or as a gift becomes
// something of use.
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_EXCHANGE.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "messages/PROTO_FINANCE_SHOP.h"
#include "messages/PROTO_FRAME.h"
#include "messages/PROTO_GASHAPON.h"
#include "messages/PROTO_GLOBAL_SHOP.h"
#include "messages/PROTO_HEAD_ICON.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/PROTO_MUNITION_STORE.h"
#include "messages/PROTO_MYSTERY_GIFT.h"
#include "messages/PROTO_NAVALPORTBUILDING.h"
#include "messages/PROTO_NAVALPORT_SHIPYARD.h"
#include "messages/PROTO_PAINTING_SHOP.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "messages/PROTO_SOCIAL_DDZ.h"
#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"
#include "messages/PROTO_SOCIAL_RICH_MAN.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "messages/PROTO_VIP.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WARSHIPFACTORY.h"
#include "messages/PROTO_WISHPOOL.h"
#include "messages/WARSHIP.h"
#include "tables/StdCapsuleCommodity.h"
#include "tables/StdCastship.h"
#include "tables/StdCurrency.h"
#include "tables/StdDDZShop.h"
#include "tables/StdFactory.h"
#include "tables/StdFestivalPVEShop.h"
#include "tables/StdFrame.h"
#include "tables/StdGoods.h"
#include "tables/StdHeadSkin.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdNPShipyard.h"
#include "tables/StdRichManBoxShop.h"
#include "tables/StdSLGWarShop.h"
#include "tables/StdVip.h"
#include "tables/StdWarship.h"
#include "tables/StdWishItem.h"
#include "tools/standin/servers/topics/port/port.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/topics/shops/mall.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;

namespace {
// The fixture lets a captain enter the world, gives him one of every item in the table and fills
// his purse, so that whatever is offered to him afterwards is mostly his already. A test then
// sends a command through Ask and compares his wealth before and after, together with the kinds of
// messages he was told meanwhile. Take joins both into one verdict for a whole shop: nothing he
// has for good may cost him anything, and every payment must bring something. The sets told and
// arrivals and the two counters are shared by these steps, and told has to be emptied before each
// action that is to be judged.
struct Collector : testing::Test {
  Collector() {
    world.Meet(captain);
    world.Enter(captain);
    // Only the kind of each message is noted, not its body; that is enough to see that something
    // was announced.
    captain.send = [this](Command command, const std::string&) { told.insert(command); };
    told.clear();
    // Besides filling his possession, this teaches the fixture which messages announce a gain:
    // they are copied to arrivals right after.
    for (const auto& item : EveryRow<StdItem_Stuff>()) Give(room, std::uint32_t(item->id), 1);
    arrivals = told;   // but for what tells of payments, too
    // A payment sends these as well, since it changes money or items. Left in, they would let a
    // purchase that brings nothing pass as an arrival.
    for (const Command command :
         {Command(PROTO_ROLE::SM_GOLD), Command(PROTO_DIAMOND::SM_DIAMOND), Command(PROTO_DIAMOND::SM_SUPER_DIAMOND),
          Command(PROTO_ROLE::SM_UPDATE_CURRENCY_INFO), Command(PROTO_ITEM::SM_ITEM_UPDATE)})
      arrivals.erase(command);
    arrivals.insert(PROTO_FRAME::SM_FRAME_UPDATE);              // his for longer
    arrivals.insert(PROTO_NAVALPORTBUILDING::SM_NP_WORK_ADD);   // it is being made
    // A high level and a full purse leave fewer reasons for a refusal other than that he has the
    // thing already.
    room.Kept(PROTO_VIP::SM_VIP_LEVEL).level = 15;
    // The same thirty currencies that Wealth reads.
    for (std::uint32_t currency = 1; currency <= 30; ++currency) Earn(room, currency, 100'000'000);
  }
  template <class Body>
  void Ask(ToServer<Body> command, const std::type_identity_t<Body>& body) {
    // From here on told holds the answers to this command only, without what earlier commands or
    // gifts caused.
    told.clear();
    (*FindAnswer(command))(room, Encode(body));
  }
  // The sign keeps items and currencies apart in one map: currency 3 is at key -3, while item
  // 1111001 keeps its own number. Several stacks of one item are added up.
  std::map<std::int64_t, std::uint64_t> Wealth() {   // items, and money as a negative number
    std::map<std::int64_t, std::uint64_t> all;
    for (const auto& item : room.Kept(PROTO_ITEM::SM_ITEM_PACK).Items) all[item->StdItemId] += item->Count;
    for (std::uint32_t currency = 1; currency <= 30; ++currency)
      all[-std::int64_t(currency)] = AmountOf(room, currency);
    return all;
  }
  // What he has isn't sold to him, and for every other price something comes.
  template <class Body>
  void Take(std::uint32_t goods, ToServer<Body> command, const std::type_identity_t<Body>& body) {
    // The snapshot must be taken before the command, as the room is changed in place.
    const auto before = Wealth();
    Ask(command, body);
    // Not const, because the next step looks up with [], which adds a missing key with 0. An item
    // spent to the last piece thus counts as a fall, say from 5 to 0, and the added zeros can't
    // look like a gain later.
    auto after = Wealth();
    const bool isPaid = std::ranges::any_of(before, [&](auto& one) { return after[one.first] < one.second; });
    // An item that he didn't have before counts from 0, so a single piece of a new kind is a gain.
    const bool hasMore = std::ranges::any_of(after, [&](auto& one) {
      const auto had = before.find(one.first);
      return one.second > (had == before.end() ? 0 : had->second);
    });
    // Ships, frames and the like aren't part of Wealth; the message that announces them is the
    // only trace of their coming.
    const bool hasArrived = std::ranges::any_of(told, [&](auto& one) { return arrivals.contains(one); });
    const std::string what = Format("{0} of {1}", NameOf(Direction::ToServer, command), goods);
    // Ownership is asked after the command, so goods that become his for good by this very
    // purchase would fail too. That suits a captain who had them all beforehand.
    EXPECT_FALSE(isPaid && HasForGood(room, goods)) << what << " sells it again";
    EXPECT_TRUE(!isPaid || hasMore || hasArrived) << what << " brings nothing";
    // Refused means only that nothing went down; something that comes free of charge is counted
    // there as well.
    isPaid ? ++bought : ++refused;
  }
  // A card for something he has for good can't be of use any more, so none may remain in the pack.
  void HasNoDeadCards() {
    for (const auto& item : room.Kept(PROTO_ITEM::SM_ITEM_PACK).Items)
      EXPECT_FALSE(HasForGood(room, item->StdItemId)) << item->StdItemId << " lies there for nothing";
  }
  // The order matters: the world is built from the scenario, the captain is a reference into the
  // world, and the room is made for that captain. All exist before the constructor's body uses
  // them.
  const Scenario scenario = ReadScenario(SCENARIOS "/player.txt");
  World world{scenario};
  Captain& captain = world.OfAccount("ann");
  Room room = world.RoomOf(captain);
  std::set<Command> told, arrivals;
  int bought = 0, refused = 0;
};
}

TEST_F(Collector, GetsSomethingOfUseForEachSecondOne) {
  int kinds = 0;
  // The gifts and earnings of the constructor have left messages here, which the first kind would
  // otherwise be blamed for.
  told.clear();
  for (const auto& item : EveryRow<StdItem_Stuff>()) {
    const auto id = std::uint32_t(item->id);
    if (!HasForGood(room, id)) continue;
    // Asked before the gift, so that the expected substitute doesn't depend on what the gift
    // changes.
    const Substitute other = InsteadOf(room, id);
    const auto before = Wealth();
    Give(room, id, 2);
    EXPECT_TRUE(other.item && other.count && Wealth() != before) << id;
    // The message about a ship turned into items must come for ship cards and for no other type.
    EXPECT_EQ(told.contains(PROTO_WARSHIP::SM_WARSHIP_TO_ITEMS), item->item_type == kShipType) << id;
    // Give doesn't go through Ask, so told has to be emptied by hand for the next kind.
    told.clear();
    ++kinds;
  }
  // The loop skips what he doesn't have for good; without this floor it could skip everything and
  // still pass.
  EXPECT_GT(kinds, 300);
  HasNoDeadCards();
}

TEST_F(Collector, RedeemsCardsThatLieThereFromEarlier) {
  // Put straight into the pack, past Give, which would have exchanged them at once. Entering again
  // must then clear them away.
  room.Kept(PROTO_ITEM::SM_ITEM_PACK)
      .Items.push_back(PROTO_ITEM::TCltItemInfo{.ItemID = 99999, .StdItemId = 1111001, .Count = 2});
  world.Enter(captain);
  HasNoDeadCards();
}

TEST_F(Collector, GetsSomethingForEachPriceOrIsRefused) {
  // The price is sent along with the request, taken from the same list of goods.
  for (const ServerRow& goods : ServerList("shops/server/goods"))
    Take(goods.Number("ItemStdID"), PROTO_SHOP::CM_SHOP_BUY,
         {.ShopID = goods.Number("ShopID"),
          .ShopItemID = goods.Number("ShopItemID"),
          .ItemID = goods.Number("ItemStdID"),
          .BuyCount = 1,
          .Price = goods.Number("Price")});
  for (const ServerRow& offer : ServerList("shops/server/exchanges")) {
    // The source item of an exchange is often something he has just one of, and a refusal for want
    // of it would tell nothing about the goods.
    Give(room, offer.Number("SrcItem1"), 10'000);
    Take(offer.Number("TarItem1"), PROTO_EXCHANGE::CM_EXCHANGE, {.ExchangeID = offer.Number("ExchangeID"), .Count = 1});
  }
  for (const auto& row : EveryRow<StdDDZShop>())
    Take(std::uint32_t(row->TargetItemId), PROTO_SOCIAL_DDZ::CSM_DDZ_BUY, {std::uint32_t(row->Id), 1});
  for (const auto& row : EveryRow<StdSLGWarShop>())
    Take(std::uint32_t(row->TargetItemId), PROTO_SOCIAL_SLG_WAR::CSM_SLGWAR_BUY, {std::uint32_t(row->ID), 1});
  for (const auto& row : EveryRow<StdCapsuleCommodity>())
    Take(std::uint32_t(row->CommodityItem), PROTO_GASHAPON::CSM_GASHAPON_EXCHANGE,
         {1, 11, std::uint32_t(row->StdCapsuleCommodityID)});
  for (const auto& row : EveryRow<StdFestivalPVEShop>())
    Take(std::uint32_t(row->ItemID), PROTO_FESTIVAL_PVE::CSM_FESTIVAL_PVE_SHOP_BUY, {std::uint32_t(row->ID), 1});
  for (const auto& row : EveryRow<StdRichManBoxShop>())
    if (row->ItemType != PROTO_SOCIAL_RICH_MAN::EShopBuyItemType_CardItem)
      Take(std::uint32_t(row->ItemID), PROTO_SOCIAL_RICH_MAN::CSM_RICH_MAN_GRID_SHOP, {std::uint32_t(row->ID), 1});
  // What a shipyard makes isn't there at once. Take accepts the message about the new work as the
  // arrival.
  for (const auto& row : EveryRow<StdNPShipyard>())
    Take(std::uint32_t(row->ItemId), PROTO_NAVALPORT_SHIPYARD::CM_PRODUCE, {std::uint32_t(row->Id), 1});
  for (const auto& row : EveryRow<StdGoods>())
    Take(std::uint32_t(row->ItemId), PROTO_MUNITION_STORE::CSM_MUNITION_STORE_BUY, {std::uint32_t(row->id), 1});
  for (const auto& row : EveryRow<StdItem_Stuff>())
    if (row->can_quick_buy)
      Take(std::uint32_t(row->id), PROTO_ITEM::CM_ITEM_QUICK_BUY,
           {.ItemStdID = std::uint32_t(row->id), .Price = std::uint32_t(row->quick_buy_price), .Count = 1});
  // What a draw brings isn't known beforehand, so 0 is passed for the goods and the check that
  // matters is that a paid draw brings something.
  for (const auto& row : EveryRow<StdLotteryCore>())
    for (const int way : {1, 2, 3})
      Take(0, PROTO_LOTTERY_CORE::CSM_LOTTERY_CORE_WAY,
           {.StdLotteryCorelID = std::uint32_t(row->Id), .LotteryWay = PROTO_LOTTERY_CORE::ELotteryWay(way)});
  // Only wishes for what he has for good are tried. Each must be refused, so no target may be set
  // when the loop is done.
  for (const auto& row : EveryRow<StdWishItem>())
    if (HasForGood(room, std::uint32_t(row->itemID)))
      Take(std::uint32_t(row->itemID), PROTO_WISHPOOL::CM_WISHPOOL_TARGET, {std::uint32_t(row->Id), 1});
  EXPECT_EQ(room.Kept(PROTO_WISHPOOL::SM_WISHPOOL_INFO).TargetWishItemId, 0u);
  // The item of a frame is 1502000 plus its id, so frame 7 is item 1502007. Head skins below count
  // from 1502200 in the same way.
  for (const auto& row : EveryRow<StdFrame>())
    Take(1502000 + std::uint32_t(row->id), PROTO_FRAME::CM_FRAME_GET, {std::uint32_t(row->id)});
  for (const auto& row : EveryRow<StdHeadSkin>())
    Take(1502200 + std::uint32_t(row->HeadSkin_ID), PROTO_HEAD_ICON::CM_HEAD_SKIN_BUY,
         {std::uint32_t(row->HeadSkin_ID)});
  HasNoDeadCards();
  // Both floors keep the test honest: if everything were refused, or everything sold, the checks
  // in Take would hardly be put to work.
  EXPECT_GT(refused, 90);
  EXPECT_GT(bought, 250);
}

TEST_F(Collector, ExchangesNothingForWhatHeHasWhereverNoLimitIsSet) {
  using namespace PROTO_EXCHANGE;
  // The card of a ship is 1100000 plus her id, here that of ship 11001.
  constexpr std::uint32_t kShipCard = 1111001;
  (*FindAnswer(CM_LIST_DATA))(room, "");
  // This points at the offer that the room keeps, filled by the request above, so the changes
  // below are what the exchange will find.
  const auto offer = room.Kept(SM_LIST_DATA).ExchangeDatas[0];
  offer->ItemTo = {TItem{kShipCard, 1}};
  // With 0 there is no limit that could refuse him in place of his owning the ship.
  offer->LimitCount = 0;
  // Each part of the price is there in plenty, so the refusal can't come from a lack of it.
  for (const auto& price : offer->ItemFrom) Give(room, price->StdItemId, 10'000);
  Take(kShipCard, CM_EXCHANGE, {.ExchangeID = offer->ExchangeID, .Count = 1});
  EXPECT_EQ(refused, 1);
}

TEST_F(Collector, IsntSoldASecondShipInTheMall) {
  using namespace PROTO_SOCIAL_GMDP_SHOP;
  for (const std::uint32_t goods : {700020u, 700209u}) {   // for coins, and for real money
    const auto before = Wealth();
    // The version is read from the goods themselves, so that the request isn't turned down as
    // outdated.
    Ask(CSM_GMDP_SHOP_BUY, {.GoodsID = goods, .Num = 1, .Version = MallGoods(goods)["version"]});
    EXPECT_EQ(Wealth(), before) << goods;
    // Goods for real money are paid outside the game, so unchanged wealth alone wouldn't show a
    // sale; no request to pay may be sent either.
    EXPECT_FALSE(told.contains(SCM_GMDP_SHOP_RECHARGE)) << goods;
  }
}

TEST_F(Collector, TakesNoSharesInAShipThatHeHas) {
  const auto before = Wealth();
  // These shares lead to a ship that he has; the refusal is seen by his wealth staying exactly as
  // it was.
  Ask(PROTO_FINANCE_SHOP::CM_ASK_BUY, {.StdIndexId = 1, .BuyCount = 1});
  EXPECT_EQ(Wealth(), before);
}

TEST_F(Collector, BuysNoBoxesForAShipThatHeHas) {
  const auto before = Wealth();
  Ask(PROTO_GLOBAL_SHOP::CM_ASK_BUY, {.StdIndexId = 1, .TabId = 1, .BuyIndex = 1});
  // The error tells him why nothing happened, and the unchanged wealth shows that nothing was
  // taken.
  EXPECT_TRUE(told.contains(PROTO_GLOBAL_SHOP::SM_ERROR));
  EXPECT_EQ(Wealth(), before);
}

TEST_F(Collector, SalvagesAShipThatHeHasForNothing) {
  using namespace PROTO_WARSHIPFACTORY;
  constexpr std::uint32_t kDock = 1;
  const auto wreck = GetMetaData<StdFactory>(kDock);
  const auto diamonds = [&] { return AmountOf(room, WARSHIP::ECurrencyType_Diamond); };
  auto& ships = room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships;
  // A copy of the list, since ships is a reference to the kept one and is emptied further down.
  const auto had = ships;
  const std::uint32_t before = diamonds();
  Ask(CM_WARSHIPFACTORY_START, {.index = kDock});
  room.Kept(SM_WARSHIPFACTORY_INFO).salvagetimes = 0;
  // As long as he has the ship, salvaging must end in an error and cost no diamonds.
  Ask(CM_WARSHIPFACTORY_SALVAGE, {.index = kDock});
  EXPECT_TRUE(told.contains(SM_WARSHIPFACTORY_ERROR));
  EXPECT_EQ(diamonds(), before);

  ships.clear();   // he pays for her, and she comes from elsewhere
  Ask(CM_WARSHIPFACTORY_SALVAGE, {.index = kDock});
  // The same request goes through once the ship isn't his, which shows that the refusal above was
  // due to her.
  EXPECT_LT(diamonds(), before);
  ships = had;
  // All the pieces needed are given at once instead of being salvaged one after another; the work
  // can then be ended and the ship fetched, in that order.
  Give(room, std::uint32_t(wreck->pieceid), std::uint32_t(wreck->needpiece));
  Ask(CM_WARSHIPFACTORY_OVER, {.index = kDock});
  Ask(CM_WARSHIPFACTORY_GETWARSHIP, {.index = kDock});
  EXPECT_TRUE(told.contains(SM_WARSHIPFACTORY_GETWARSHIPOK));
  // The ship is fetched without an error, but as he has her by now, the diamonds he paid are back
  // in full.
  EXPECT_EQ(diamonds(), before);
}

TEST_F(Collector, HasBackWhatHePaidAShipyardForAShipThatHeHas) {
  namespace Shipyard = PROTO_NAVALPORT_SHIPYARD;
  int ships = 0;
  for (const auto& product : EveryRow<StdNPShipyard>()) {
    if (GetMetaData<StdItem_Stuff>(product->ItemId)->item_type != kShipType) continue;
    // The whole list is replaced for each product, so just one finished work is there to be
    // fetched.
    PortWorks(room) = {PortWork{.workid = "hers",   // begun before she came from elsewhere
                                .buildingid = 1004,
                                .worktype = PROTO_NAVALPORTBUILDING::WorkType_07,
                                .status = PROTO_NAVALPORTBUILDING::WorkStatus_finish,
                                .produceid = std::uint32_t(product->Id),
                                .producenum = 1}};
    const std::uint32_t before = AmountOf(room, std::uint32_t(product->moneytype));
    Ask(Shipyard::CM_GET_ITEM, {.workid = "hers", .id = std::uint32_t(product->Id)});
    // One piece was ordered, so exactly one price comes back, in the currency of that product.
    EXPECT_EQ(AmountOf(room, std::uint32_t(product->moneytype)) - before, std::uint32_t(product->moneynum))
        << product->Id;
    ++ships;
  }
  // Guards against a table in which no product is a ship, where the loop would check nothing.
  EXPECT_GT(ships, 0);
}

TEST_F(Collector, HasBackWhatHeHasCastForAShipThatHeHas) {
  using namespace PROTO_SOCIAL_CASTSHIP;
  constexpr std::uint32_t kShip = 2, kValue = 100'000;
  const auto row = GetMetaData<StdCastship>(kShip);
  auto& casts = room.Kept(SCM_CASTSHIP_SELF_SHIP_LIST).Castships;
  casts.clear();
  // Beginning a cast for a ship that he has must be refused, so the list stays empty.
  Ask(CSM_CASTSHIP_SELF_SHIP_OPEN, {.CastshipStdID = kShip});
  EXPECT_TRUE(casts.empty());
  // The casting is over and the launch is set for the present moment, so it falls due as soon as
  // the clock moves on.
  casts.push_back(TCastship{.CastshipStdID = kShip,   // begun before she came from elsewhere
                            .DownWaterTime = std::uint32_t(room.time()),
                            .Castship_Status = ECastshipStatus_Castend,
                            .Castsys = {TCastsys{.CastValue_Self = kValue}}});
  const std::uint32_t metal = HeldOf(room, std::uint32_t(row->ReturnItem));
  world.MoveClock("1 minute");
  // Moving the clock alone settles nothing here; Pass lets the world deal with what has become
  // due.
  world.Pass();
  EXPECT_EQ(casts[0]->Castship_Status, std::uint32_t(ECastshipStatus_GetSuccess));
  // The value he put in is divided by CalibrateValue and the fraction is dropped: with 300, for
  // example, 100000 would give back 333 pieces.
  EXPECT_EQ(HeldOf(room, std::uint32_t(row->ReturnItem)) - metal, kValue / std::uint32_t(row->CalibrateValue));
}

TEST_F(Collector, HasThePriceBackOfAPackWithAShipThatHeHas) {
  constexpr std::uint32_t kBlueprints = 1190020, kPrice = 32800;
  const std::uint32_t had = AmountOf(room, WARSHIP::ECurrencyType_SuperDiamond), prints = HeldOf(room, kBlueprints);
  // Doubled braces come out of Format as single ones, so the text is one JSON object with order,
  // role, item and amount.
  TakePayment(room, Format(R"({{"orderId": "{0}", "roleId": "{1}", "itemId": "career_8", "amount": {2}}})",
                           NewOrder(room), room.role, kPrice));
  // A tenth of the amount paid: 32800 brings 3280 super diamonds.
  EXPECT_EQ(AmountOf(room, WARSHIP::ECurrencyType_SuperDiamond) - had, kPrice / 10);
  // The blueprints of the same pack must not come as well, or he would have both the price and
  // part of the goods.
  EXPECT_EQ(HeldOf(room, kBlueprints), prints);
}

TEST_F(Collector, HasThePriceBackOfAGiftForHisVipLevelToo) {
  constexpr std::uint32_t kWithShip = 12;
  const auto diamonds = [&] { return AmountOf(room, WARSHIP::ECurrencyType_Diamond); };
  const std::uint32_t had = diamonds();
  Ask(PROTO_VIP::CM_GET_COST_GIFT, {.level = kWithShip});
  // The gift is answered as granted, not refused; what he paid for it is returned, so the diamonds
  // end where they began.
  EXPECT_TRUE(told.contains(PROTO_VIP::SM_GET_COST_GIFT));
  EXPECT_EQ(diamonds(), had);
}

TEST_F(Collector, PaysBothPricesOfAGiftForHisVipLevel) {
  constexpr std::uint32_t kLevel = 4;
  // A gift for level 4 is in row 5, since rows count from one and levels from zero. The row is
  // copied so that it can be changed.
  StdVip row = *GetMetaData<StdVip>(int(kLevel) + 1);
  row.CostType1 = WARSHIP::ECurrencyType_Gold;
  row.CostPrice1 = 700;
  // Puts the changed row in place of the one from the table, so that the gift has a second price,
  // in gold.
  SetMetaData(row);
  const std::uint32_t diamonds = AmountOf(room, WARSHIP::ECurrencyType_Diamond), gold = AmountOf(room, row.CostType1);
  Ask(PROTO_VIP::CM_GET_COST_GIFT, {.level = kLevel});
  // The table is shared with other tests, so the change is taken back as soon as the gift has been
  // asked for. The local copy still holds both prices for the checks.
  ForgetSetMetaData();
  EXPECT_EQ(diamonds - AmountOf(room, WARSHIP::ECurrencyType_Diamond), std::uint32_t(row.CostPrice));
  EXPECT_EQ(gold - AmountOf(room, row.CostType1), 700u);
}

TEST_F(Collector, HasThePriceBackOfAPassThatEndsWithAShipThatHeHas) {
  using namespace PROTO_CARNIVAL_PARTY;
  constexpr std::uint32_t kSeason = 1001, kTrack = 10012, kPrice = 680, kLast = 50;
  const auto money = [&] { return AmountOf(room, WARSHIP::ECurrencyType_SuperDiamond); };
  const std::uint32_t before = money();
  world.Pass();
  // Fills the kept list of passes; without this there would be no season to find below.
  Ask(CM_GET_ACTIVITY_DATA, {.ActivityDataType = eInvitation});
  const auto pass = FindBy(room.Kept(SM_INVITATION).InvitationGroups, &TInvitationGroup::GroupID, kSeason);
  // Stops here if the season isn't there, because pass is dereferenced next.
  ASSERT_TRUE(pass);
  // The last level is set directly, so that the reward with the ship is due without playing for
  // it.
  pass->Level = kLast;
  Ask(CM_BUY_INVITATION, {.InvitationId = kTrack});
  EXPECT_EQ(money(), before - kPrice);
  Ask(CM_GET_INVITATION_REWARD, {.GroupID = kSeason});
  // Claiming the rewards gives back the 680 that the pass cost, as the ship at its end is already
  // his.
  EXPECT_EQ(money(), before);
  EXPECT_TRUE(told.contains(PROTO_WARSHIP::SM_WARSHIP_TO_ITEMS));

  const auto track = FindBy(pass->Invitations, &TInvitation::InvitationId, kTrack);
  // Makes the last reward claimable again, so that the end of the season has something left to
  // send him.
  FindBy(track->RewardList, &Reward::Level, kLast)->Status = EComplete;   // he forgets to take it
  world.MoveClock("70 days");
  world.Pass();
  // Money travels in a letter as an item, so the currency's own item id is looked up and compared,
  // together with the full price.
  const auto isPrice = [&](const auto& item) {
    return item->id == std::uint32_t(GetMetaData<StdCurrency>(WARSHIP::ECurrencyType_SuperDiamond)->ItemStdID) &&
           item->count == kPrice;
  };
  EXPECT_TRUE(std::ranges::any_of(room.Kept(PROTO_EMAIL::SM_LIST).Emails,
                                  [&](auto& letter) { return std::ranges::any_of(letter->items, isPrice); }));
}

TEST_F(Collector, IsntOfferedAGiftWithAShipThatHeHas) {
  using namespace PROTO_MYSTERY_GIFT;
  constexpr std::uint32_t kWithShip = 12, kOther = 9;
  // The list of gifts is drawn up by what happens each morning, so that has to run first.
  Happen(EachMorning, room);
  const auto& gifts = room.Kept(SCM_MYSTERY_GIFT_LIST).GiftInfo;
  EXPECT_FALSE(FindBy(gifts, &TGiftInfo::GiftID, kWithShip));
  // Without this an empty list would pass the check above it.
  EXPECT_TRUE(FindBy(gifts, &TGiftInfo::GiftID, kOther));
}

TEST_F(Collector, DrawsNothingThatIsDead) {
  constexpr std::uint32_t kTicket = 1190023;
  Give(room, kTicket, 10'000);
  // Twenty draws of ten in each of two workshops make up to 400 prizes, enough for chance to bring
  // up things he already has.
  for (const std::uint32_t workshop : {1, 2})
    for (int i = 0; i < 20; ++i) {
      const auto before = Wealth();
      Ask(PROTO_PAINTING_SHOP::CSM_PAINTING_LOTTERY_WAY,
          {workshop, PROTO_PAINTING_SHOP::ELotteryWay(PROTO_PAINTING_SHOP::ELotteryWay_ten)});
      EXPECT_TRUE(told.contains(PROTO_PAINTING_SHOP::SCM_PAINTING_LOTTERY_ERROR) || Wealth() != before);
    }
  // Whatever was drawn, no card for something he has for good may be left.
  HasNoDeadCards();
}

// A ship whose parts he is still researching isn't his yet.
TEST(Gifts, FinishAShipThatIsOnlyBegun) {
  constexpr std::uint32_t kShip = 12003, kItem = 1100000 + kShip;
  const Scenario scenario = ReadScenario(SCENARIOS "/newcomer.txt");
  World world(scenario);
  Room room = world.RoomOf(world.OfAccount("ann"));
  // She is in the list, but without a rank and with a part still unfinished, so being listed isn't
  // enough to make her his.
  room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships = {
      PROTO_WARSHIP::TWarshipData{.StdWarshipID = kShip, .Parts = {PROTO_WARSHIP::TWarshipPartData{.Index = 0}}}};
  EXPECT_FALSE(HasForGood(room, kItem));
  Give(room, kItem, 1);
  // The gift completes the ship that was begun: she has a rank, her part is finished and her
  // weapons are mounted.
  const auto ship = WarshipOf(room, kShip);
  EXPECT_EQ(ship->Rank, 1u);
  EXPECT_EQ(ship->Parts[0]->Rank, 1);
  EXPECT_FALSE(ship->InstalledWeapons.empty());
  EXPECT_TRUE(HasForGood(room, kItem));
}

TEST_F(Collector, CountsCardsWithWhatTheShopSells) {
  constexpr std::uint32_t kCounters = 1203012;
  std::uint32_t counters = 0;
  // This takes the place of the fixture's own listener, so told isn't filled any more in this
  // test; the latest number of counters is kept instead.
  captain.send = [&](Command command, const std::string& body) {
    if (command == PROTO_SOCIAL_DDZ::SCM_DDZ_ROLE_INFO)
      counters = Decode<PROTO_SOCIAL_DDZ::TSCM_DDZ_ROLE_INFO>(body).CardRecorder;
  };
  // The first gift only serves to learn the present number, because the messages of the
  // constructor came before this listener.
  Give(room, kCounters, 1);
  const std::uint32_t before = counters;
  Give(room, kCounters, 5);
  EXPECT_EQ(counters, before + 5);
  // The cards are turned into the counter and don't stay in the pack too.
  EXPECT_EQ(HeldOf(room, kCounters), 0u);
}

TEST(Production, CalledOffCostsNothing) {
  namespace Shipyard = PROTO_NAVALPORT_SHIPYARD;
  const Scenario scenario = ReadScenario(SCENARIOS "/player.txt");
  World world(scenario);
  Captain& captain = world.OfAccount("ann");
  Room room = world.RoomOf(captain);
  world.Meet(captain);
  world.Enter(captain);
  // Works from the scenario are removed, so the first entry below is sure to be the one begun
  // here.
  PortWorks(room).clear();
  Earn(room, WARSHIP::ECurrencyType_Gold, 100'000'000);
  const std::uint32_t before = AmountOf(room, WARSHIP::ECurrencyType_Gold);
  // The product must be open from the first level and have a price, or the order would be refused
  // or the refund would show nothing.
  const auto product = FirstRow<StdNPShipyard>([](auto& row) { return row.UnLockLeve <= 1 && row.moneynum > 0; });
  // Takes a body of full type, since a generic parameter can't be deduced from a bare braced list.
  const auto ask = [&](auto command, const auto& body) { (*FindAnswer(command))(room, Encode(body)); };
  ask(Shipyard::CM_PRODUCE, Shipyard::TCM_PRODUCE{std::uint32_t(product->Id), 3});
  ASSERT_EQ(PortWorks(room).size(), 1u);
  // Three pieces are paid for when the work begins: at a price of 500 that would be 1500.
  EXPECT_EQ(AmountOf(room, WARSHIP::ECurrencyType_Gold), before - 3 * std::uint32_t(product->moneynum));
  // The world gives each work its id, so it is read from the list before the work is called off.
  ask(Shipyard::CM_UN_PRODUCE, Shipyard::TCM_UN_PRODUCE{PortWorks(room)[0]->workid, std::uint32_t(product->Id)});
  EXPECT_TRUE(PortWorks(room).empty());
  // The price of all three pieces comes back, with nothing kept for the work begun.
  EXPECT_EQ(AmountOf(room, WARSHIP::ECurrencyType_Gold), before);
}
