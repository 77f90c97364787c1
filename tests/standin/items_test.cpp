// What items give: as their texts and previews say, or they stay.
#include <gtest/gtest.h>

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_AMENDPART.h"
#include "messages/PROTO_CANNONBALL.h"
#include "messages/PROTO_EXCHANGE.h"
#include "messages/PROTO_EXTRAPART.h"
#include "messages/PROTO_GLOBAL_PVE.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_LABORATORY.h"
#include "messages/PROTO_LUCKYSHOOTING.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_MEMBER_RECRUIT.h"
#include "messages/PROTO_NAVALPORTSKIN.h"
#include "messages/PROTO_NP_MILITARY_ACADEMY.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_RATEMANAGE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROLETITLE.h"
#include "messages/PROTO_SHOOTING.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_SKIN.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_STARMAP.h"
#include "messages/PROTO_TIPOFF.h"
#include "messages/PROTO_VIP.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WARSHIPFACTORY.h"
#include "messages/PROTO_WARSHIPTASK.h"
#include "messages/PROTO_WEAPON.h"
#include "messages/PROTO_WISHPOOL.h"
#include "messages/WARSHIP.h"
#include "tables/StdInlay.h"
#include "tables/StdItemCompose.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdKeepsake.h"
#include "tables/StdKeepsakeProp.h"
#include "tables/StdLaboratoryFormula.h"
#include "tables/StdLaboratoryTacticalManual.h"
#include "tables/StdRoleInfo.h"
#include "tables/StdRoleRank.h"
#include "tables/StdVip.h"
#include "tools/standin/servers/topics/matches/coop.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/topics/player/boxes.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;
using namespace PROTO_ITEM;

namespace {
// Use gives this number to whatever it puts into the pack, so a test that leaves something unused
// must erase it before the next Use, or ItemOf would find the old one.
constexpr std::uint32_t kItem = 99999;   // the number of what he uses

// Lets a test act as the client of one captain from the player scenario. Ask sends a request and
// records the answers in told, Heard reads them back, and Use and Open do the same for things in
// his pack. What he owns is read from the room, which the tests also alter directly to set up a
// case.
struct UsedItems : testing::Test {
  // Runs once before the first of these tests, since they read rows of the tables from the start.
  static void SetUpTestSuite() { OpenMetaData(); }
  // The recorder is put in after Meet, so what the meeting itself sends is not in told.
  UsedItems() {
    world.Meet(captain);
    captain.send = [this](Command command, const std::string& body) { told.push_back({command, body}); };
  }
  template <class Body>
  void Ask(ToServer<Body> command, const std::type_identity_t<Body>& body) {
    // Keeps told to the answers of the latest request. Calls that don't go through Ask add to it
    // instead, which is why a test clears it by hand before a login.
    told.clear();
    (*FindAnswer(command))(room, Encode(body));
  }
  // Puts the pile straight into the pack instead of calling Give, which may turn an item into
  // something else, such as money. The request names the whole pile; some items still take just
  // one of it.
  void Use(std::uint32_t kind, std::uint32_t count = 1) {
    room.Kept(SM_ITEM_PACK).Items.push_back(TCltItemInfo{.ItemID = kItem, .StdItemId = kind, .Count = count});
    Ask(CM_ITEM_USE, {.ItemID = kItem, .Count = count});
  }
  // Tells success by the chest being gone from the pack, not by an answer, so a refusal of
  // whatever kind counts as false.
  bool Open(std::uint32_t chest) {
    const std::uint32_t before = HeldOf(room, chest);
    Ask(CM_ITEM_USE_CONDITION, {.baoxiangID = chest});
    return HeldOf(room, chest) < before;
  }
  // Walks backwards, so of several messages with the same command the latest wins. It is empty
  // when none came; tests that call value() on it then fail with an exception.
  template <class Body>
  std::optional<Body> Heard(FromServer<Body> command) const {   // the last one
    for (auto one = told.rbegin(); one != told.rend(); ++one)
      if (one->first == command) return Decode<Body>(one->second);
    return std::nullopt;
  }

  // These four are declared in the order in which they need each other: the world is built from
  // the scenario, the captain is found in the world, and the room belongs to the captain.
  const Scenario scenario = ReadScenario(SCENARIOS "/player.txt");
  World world{scenario};
  Captain& captain = world.OfAccount("ann");
  Room room = world.RoomOf(captain);
  List<std::pair<Command, std::string>> told;
};
}

TEST_F(UsedItems, GiveSomethingOrStay) {
  // These messages speak of the used item itself and would come even if it brought nothing, so
  // they are no proof of a gain.
  const auto tellsOfItself = [](const Command& command) {
    return command == SM_ITEM_USE || command == SM_ITEM_REMOVE || command == SM_ITEM_SHOW;
  };
  for (const auto& item : EveryRow<StdItem_Stuff>()) {
    Use(std::uint32_t(item->id));
    const auto refusal = Heard(SM_ITEM_ERROR);
    const bool gave = std::ranges::any_of(told, [&](auto& one) { return !tellsOfItself(one.first); });
    // Either outcome is fine, but not a mixture: what stays must come with the refusal CannotUse,
    // and what is gone must have brought some other message and no error.
    if (const auto left = ItemOf(room, kItem)) {
      EXPECT_TRUE(refusal && refusal->error == PROTO_ERROR::eError_ItemPack_CannotUse) << item->id;
      // The next row uses the same number again.
      std::erase(room.Kept(SM_ITEM_PACK).Items, left);
    } else {
      EXPECT_TRUE(gave && !refusal) << item->id;
    }
  }
}

TEST_F(UsedItems, PayWhatStandsInTheirText) {
  // A reference into the room, so role.Gold below is read afresh after each use.
  const auto& role = *room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  const auto fuel = [&] { return room.Kept(PROTO_STAMINA::SM_STAMINA).Value; };
  std::uint32_t before = fuel();
  Use(1200102, 3);   // barrels of 30
  // 3 barrels of 30 make 90.
  EXPECT_EQ(fuel(), before + 90);
  before = role.Gold;
  Use(1200202, 2);   // bags of 5,000
  EXPECT_EQ(role.Gold, before + 10'000);
  // Starts from no experience, so that the 10 points of one card can be compared as they are.
  room.Kept(PROTO_VIP::SM_VIP_LEVEL) = {};
  Use(1200401);
  EXPECT_EQ(room.Kept(PROTO_VIP::SM_VIP_LEVEL).exp, 10u);
}

TEST_F(UsedItems, StayWithWhoeverHasReachedTheTop) {
  constexpr std::uint32_t kLogbook = 1200501, kVipCard = 1200403;
  auto& role = *room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  auto& vip = room.Kept(PROTO_VIP::SM_VIP_LEVEL);
  // The last row of each table is taken for the top, which relies on the rows being in rising
  // order.
  role.Level = std::uint32_t(EveryRow<StdRoleInfo>().back()->level);
  role.MilitaryRank = std::uint32_t(EveryRow<StdRoleRank>().back()->rank);
  vip.level = std::uint32_t(EveryRow<StdVip>().back()->vipLv);
  for (const auto& [item, error] :
       {std::pair(kLogbook, PROTO_ERROR::eError_ExpFull), {kVipCard, PROTO_ERROR::eError_VipExpFull}}) {
    Use(item, 2);
    // Both stay: a refused use must not take part of the pile.
    EXPECT_EQ(ItemOf(room, kItem)->Count, 2u);
    EXPECT_EQ(Heard(SM_ITEM_ERROR)->error, std::uint32_t(error));
    std::erase(room.Kept(SM_ITEM_PACK).Items, ItemOf(room, kItem));
  }
  // The rank alone goes down by one while the level stays at the top; that is enough for the
  // logbook to be accepted again.
  --role.MilitaryRank;
  --vip.level;
  for (const std::uint32_t item : {kLogbook, kVipCard}) {
    Use(item);
    EXPECT_FALSE(ItemOf(room, kItem));
  }
}

TEST_F(UsedItems, BringWhatTheirTextNames) {
  constexpr std::uint32_t kRange = 2019, kRaids = 1;
  // The gain that one item brings, and where it shows. The functions look it up anew at each call,
  // since the first use may create the entry they read.
  const struct {
    std::uint32_t item, more;
    std::function<std::uint32_t()> count;
  } cases[] = {
      {1203009, 1, [&] { return room.Kept(PROTO_MEMBER_RECRUIT::SCM_MEMBER_RECRUIT_INFO).ExtraUseItemCnt; }},
      {1203011, 1, [&] { return AttemptsAt(room, kRaids).count; }},
      {1500027, 1, [&] { return room.Kept(PROTO_LUCKYSHOOTING::SM_LUCKYSHOOTING_INFO, kRange).LuckyShootingTicket; }},
      {1500037, 1, [&] { return room.Kept(PROTO_WARSHIPFACTORY::SM_WARSHIPFACTORY_INFO).salvagetimes; }},
      {1500033, 100, [&] { return room.Kept(PROTO_WISHPOOL::SM_WISHPOOL_INFO).WishValue; }}};
  for (const auto& [item, more, count] : cases) {
    Use(item);   // the second one finds what the first has begun
    const std::uint32_t before = count();
    Use(item, 2);
    // Two more items bring twice the gain: for the last row that is 2 * 100 = 200.
    EXPECT_EQ(count(), before + 2 * more) << item;
  }
}
TEST_F(UsedItems, BringOtherConvoysAndTheRestIsHisStill) {
  constexpr std::uint32_t kManifest = 1600014, kScoutReport = 1600015;
  // A pile of three is offered, but one new list of cargoes costs one manifest, so two are left.
  Use(kManifest, 3);
  EXPECT_FALSE(Heard(PROTO_SOCIAL_SLG_ESCORT::SCM_ESCORT_CARGOLIST).value().CargoList.empty());
  EXPECT_EQ(HeldOf(room, kManifest), 2u);
  // The first convoy on offer in the latest answer, as text to compare.
  const auto prey = [&] {
    return ToText(Heard(PROTO_SOCIAL_SLG_ESCORT::SCM_ESCORT_PLUNDERLIST).value().PlunderList[0]->EscortId);
  };
  Use(kScoutReport);
  const std::string before = prey();
  // The first report was used up, so this pile of two is what he holds; one is spent and one
  // remains.
  Use(kScoutReport, 2);
  EXPECT_NE(prey(), before);
  EXPECT_EQ(HeldOf(room, kScoutReport), 1u);
}
TEST_F(UsedItems, ConvoysLeaveTheOtherCargoesThatWerePaidFor) {
  using namespace PROTO_SOCIAL_SLG_ESCORT;
  (*FindAnswer(CSM_ESCORT_SEARCH_CARGO))(room, "");
  auto& offers = room.Kept(SCM_ESCORT_CARGOLIST).CargoList;
  // Marks the offers with a time that a new cargo is unlikely to have, so that those left
  // untouched can be counted afterwards.
  for (const auto& offer : offers) offer->EscortTime = 12'345;
  const std::uint32_t chosen = offers[1]->CargoIndexId;
  // The second touch names a cargo that has already left; it must not send a second convoy.
  for (int touch = 0; touch < 2; ++touch) Ask(CSM_ESCORT_CARGO, {.CargoIndexId = chosen});
  ASSERT_EQ(room.Kept(SCM_ESCORT_LIST).EscortList.size(), 1u);
  // The one that left was replaced and lost its mark; the others still have theirs.
  EXPECT_EQ(std::ranges::count(offers, 12'345u, &TCargo::EscortTime), std::ptrdiff_t(offers.size()) - 1);
}
TEST_F(UsedItems, ShellsAreMadeOfTheirMaterials) {
  constexpr std::uint32_t kRecipe = 2011, kShell = 31011, kPropellant = 1201161, kCore = 1201171, kFuse = 1201181;
  for (const std::uint32_t part : {kPropellant, kCore, kFuse}) Give(room, part, 10);
  const std::uint32_t before = HeldOf(room, kPropellant);
  Ask(CM_ITEM_COMPOSE, {.ItemComposeId = kRecipe, .Count = 1});
  // One shell takes 10 propellants, which is just what was given above.
  EXPECT_EQ(HeldOf(room, kPropellant), before - 10);
  const auto& shells = room.Kept(PROTO_CANNONBALL::SM_CANNONBALL_LIST).CannonBalls;
  // The shell goes to the list of cannonballs, not into the pack, so HeldOf is not asked.
  EXPECT_TRUE(FindBy(shells, &PROTO_CANNONBALL::TCannonBallData::CannonBallStdID, kShell));
}
TEST_F(UsedItems, ACardPaysForANewName) {
  constexpr std::uint32_t kCard = 1203001;
  const auto diamonds = [&] { return AmountOf(room, WARSHIP::ECurrencyType_Diamond); };
  const std::uint32_t before = diamonds();
  Give(room, kCard, 1);
  // Counted after Give, because the scenario may have given him some already.
  const std::uint32_t cards = HeldOf(room, kCard);
  Ask(PROTO_ROLE::CM_CHANGE_ROLENAME, {.RoleName = "Tessa"});
  EXPECT_EQ(room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Name, "Tessa");
  EXPECT_EQ(HeldOf(room, kCard), cards - 1);
  EXPECT_EQ(diamonds(), before);
  // Asking for the name he has must not cost diamonds now that the card is spent.
  Ask(PROTO_ROLE::CM_CHANGE_ROLENAME, {.RoleName = "Tessa"});
  EXPECT_EQ(diamonds(), before) << "it is his already";
}

TEST_F(UsedItems, BoxesHoldWhatTheirPreviewShows) {
  enum { kCrates = 23, kChests = 14 };
  for (const auto& box : EveryRow<StdItem_Stuff>()) {
    if (box->item_type != kCrates && box->item_type != kChests) continue;
    Ask(PROTO_SHOP::CM_SHOP_GET_ALLITEM, {.ItemID = std::uint32_t(box->id)});
    const auto shown = Heard(PROTO_SHOP::SM_SHOP_ALLITEM);
    ASSERT_TRUE(shown && !shown->Items.empty()) << box->id << " is empty";
  }
  constexpr std::uint32_t kCrate = 1202011, kPlate = 1201011;   // hull materials, plates for sure
  // The test relies on the order: the first entry comes for sure each time, and the later ones are
  // drawn from.
  const auto contents = ContentsOf(kCrate);
  List<std::uint32_t> before;
  // Has one amount for each entry of contents, at the same index; the sum below pairs them up by
  // it.
  for (const auto& item : contents) before.push_back(HeldOf(room, item.ItemID));
  const std::uint32_t plates = HeldOf(room, kPlate);
  Use(kCrate, 20);
  EXPECT_GE(HeldOf(room, kPlate), plates + 20 * contents[0].ItemCount);
  std::uint32_t maybe = 0;
  // Adds up the gains of the entries that are left to chance, as nobody can say which of them a
  // single crate brings.
  for (std::size_t i = 1; i < contents.size(); ++i) maybe += HeldOf(room, contents[i].ItemID) - before[i];
  EXPECT_GE(maybe, 20 * contents[1].ItemCount) << "one of the others each time";
}

TEST_F(UsedItems, ChestsOpenAtTheirTime) {
  constexpr std::uint32_t kOfVip3 = 1202303, kTide = 1202401, kBrass = 1202501, kBrassKey = 1202551;
  // What the scenario gave him would spoil the count of keys and of tide chests.
  std::erase_if(room.Kept(SM_ITEM_PACK).Items,
                [](auto& item) { return item->StdItemId == kTide || item->StdItemId == kBrassKey; });
  for (const std::uint32_t chest : {kOfVip3, kTide, kBrass}) Give(room, chest, 1);
  // One level below what the chest asks for, then exactly that level, to test both sides of the
  // limit.
  room.Kept(PROTO_VIP::SM_VIP_LEVEL).level = 2;
  EXPECT_FALSE(Open(kOfVip3));
  room.Kept(PROTO_VIP::SM_VIP_LEVEL).level = 3;
  EXPECT_TRUE(Open(kOfVip3));
  EXPECT_FALSE(Open(kBrass));
  Give(room, kBrassKey, 1);
  EXPECT_TRUE(Open(kBrass));
  // Opening takes the key along with the chest.
  EXPECT_EQ(HeldOf(room, kBrassKey), 0u);
  world.Pass();
  EXPECT_FALSE(Open(kTide));
  // The tide chest stayed shut on the day he got it; two days later it opens.
  world.MoveClock("tomorrow");
  world.MoveClock("tomorrow");
  EXPECT_TRUE(Open(kTide));
}

TEST_F(UsedItems, BoostsAddUpAndRunOnAfterALogin) {
  constexpr std::uint32_t kFlag = 1200711, kFlagForADay = 1200712, kOrder = 1200731, kHour = 3600;
  // Clears the VIP level, so that the percentages below come from the boosts alone.
  room.Kept(PROTO_VIP::SM_VIP_LEVEL) = {};
  // A fixed hour makes the result independent of when the test is run.
  world.MoveClock("Monday 12:00");
  Use(kFlag, 2);
  Use(kFlagForADay);
  EXPECT_EQ(PercentOf(room, Boost::Experience), 50u) << "it is the same flag";
  const auto unit = Heard(PROTO_RATEMANAGE::SM_RATEMANAGE_UPDATE)->unit;
  EXPECT_EQ(unit->stdid, kFlag);
  // Two flags of an hour and one of a day add up in time, not in strength: 2 + 24 = 26 hours, or
  // 93,600 seconds. The tolerance covers a second or two that pass meanwhile.
  EXPECT_NEAR(unit->time, 26 * kHour, 2);
  Use(kOrder);
  // A different boost does add to the strength: the flag's 50 and the order's 100.
  EXPECT_EQ(PercentOf(room, Boost::Experience), 150u);
  EXPECT_EQ(PercentOf(room, Boost::Gold), 0u);
  // Enter doesn't go through Ask, so the old answers have to be dropped here. The list then holds
  // the flag and the order, not one entry for each item used.
  told.clear();
  world.Enter(captain);
  EXPECT_EQ(Heard(PROTO_RATEMANAGE::SM_RATEMANAGE_LIST)->list.size(), 2u);
  world.MoveClock("3 weeks");
  EXPECT_LT(PercentOf(room, Boost::Experience), 50u) << "his country may raise it by a little";
}

TEST_F(UsedItems, AnOrderToSaveFuelCountsInEveryBattle) {
  constexpr std::uint32_t kEconomyOrder = 1200761;   // 20 %
  // A reference to the kept value, so the last line sees what Burn left. With 40 he is short of 50
  // until the order takes off 20 %: 50 * 0.8 = 40, exactly what he has.
  std::uint32_t& fuel = room.Kept(PROTO_STAMINA::SM_STAMINA).Value = 40;
  EXPECT_FALSE(CanBurn(room, 50));
  StartBoost(room, kEconomyOrder, 1);
  EXPECT_TRUE(CanBurn(room, 50));
  Burn(room, 50);
  EXPECT_EQ(fuel, 0u);
}

TEST_F(UsedItems, ASinkingEffectThatHeHasIsBrokenUp) {
  constexpr std::uint32_t kProclamation = 1190102, kPaintChip = 1190024;
  const std::uint32_t before = HeldOf(room, kPaintChip);
  Give(room, kProclamation, 1);
  EXPECT_TRUE(HasForGood(room, kProclamation));
  // The first one is kept as the effect itself; just the second, which he can't have twice, turns
  // into 4 chips.
  EXPECT_EQ(HeldOf(room, kPaintChip), before);
  Give(room, kProclamation, 1);
  EXPECT_EQ(HeldOf(room, kPaintChip), before + 4);
}

TEST_F(UsedItems, OffersThatCostThemTakeThem) {
  for (const ServerRow& offer : ServerList("shops/server/exchanges")) {
    const std::uint32_t id = offer.Number("ExchangeID"), goods = offer.Number("TarItem1");
    // An offer has up to four costs, numbered from 1, and the first empty one ends them. He gets
    // precisely these, so an offer that wants anything else fails.
    for (int n = 1; n <= 4 && offer.Number(Format("SrcItem{0}", n)); ++n)
      Give(room, offer.Number(Format("SrcItem{0}", n)), offer.Number(Format("SrcCount{0}", n)));
    if (offer.Number("MoneyNum")) Earn(room, offer.Number("MoneyType"), offer.Number("MoneyNum"));
    // Goods that he already has for good are left out, as a second one may be refused for that
    // reason and not for its price.
    if (HasForGood(room, goods)) continue;
    Ask(PROTO_EXCHANGE::CM_EXCHANGE, {.ExchangeID = id, .Count = 1});
    EXPECT_TRUE(Heard(PROTO_EXCHANGE::SM_COUNT)) << id << " can't be paid";
  }
  const auto& offers = room.Kept(PROTO_EXCHANGE::SM_LIST_DATA).ExchangeDatas;
  const std::size_t count = offers.size();
  // Puts a false limit in the kept list and remembers the right one; the start must restore it
  // without adding offers or losing some.
  const std::uint32_t limit = std::exchange(offers[0]->LimitCount, 12345);   // as an earlier version had it
  Happen(EachStart, room);
  (*FindAnswer(PROTO_EXCHANGE::CM_LIST_DATA))(room, "");
  EXPECT_EQ(offers.size(), count);
  EXPECT_EQ(offers[0]->LimitCount, limit);
}

TEST_F(UsedItems, MoneyMayBeAskedForByItsItem) {
  constexpr std::uint32_t kTickets = 2119, kTicketMoney = 16;
  Give(room, kTickets, 50);
  // One more than he has: it must fail without taking a part. The next two lines prove it, as 50 -
  // 30 leaves 20 only if nothing went before.
  EXPECT_FALSE(TakeAll(room, {{kTickets, 51}}));
  EXPECT_TRUE(TakeAll(room, {{kTickets, 30}}));
  EXPECT_EQ(AmountOf(room, kTicketMoney), 20u);
}

TEST_F(UsedItems, ARefreshBringsOtherGoods) {
  constexpr std::uint32_t kMaterialTrader = 4;
  std::set<std::uint32_t> before;
  // Collects the goods from the latest answer, so it needs a shop request just before it. After a
  // refresh the answer stays in told until the next Ask, and the next round reads it again as
  // before.
  const auto look = [&] {
    std::set<std::uint32_t> goods;
    const auto shelves = Heard(PROTO_SHOP::SM_SHOP_ITEM_LIST);
    for (const auto& item : shelves.value().items) goods.insert(item->ShopGoods[0]->ItemStdID);
    return goods;
  };
  Ask(PROTO_SHOP::CM_SHOP_GET, {.ShopID = kMaterialTrader});
  for (int times = 0; times < 3; ++times) {
    before = look();
    Ask(PROTO_SHOP::CM_SHOP_REFRESH, {.ShopID = kMaterialTrader});
    const auto now = look();
    // More than ten of the goods must be ones that the previous shelves didn't have.
    EXPECT_GT(std::ranges::count_if(now, [&](std::uint32_t item) { return !before.contains(item); }), 10);
  }
}

TEST_F(UsedItems, PayForNoRollThatChangesNothing) {
  using namespace PROTO_EXTRAPART;
  constexpr std::uint32_t kTower = 1141101, kOil = 1190013, kAlloy = 1190014, kRedAlloy = 1190015;
  Give(room, kTower, 1);
  // Give adds the new part at the end of the list.
  const auto part = room.Kept(SM_EXTRAPART_LIST).list.back();
  for (const std::uint32_t item : {kOil, kAlloy, kRedAlloy}) Give(room, item, 100);
  const auto left = [&] { return HeldOf(room, kOil) + HeldOf(room, kAlloy) + HeldOf(room, kRedAlloy); };
  const Text first = part->props[0]->szpropid;
  // With a value of 0 the roll has something to improve, so it must cost; it leaves the property
  // red, which the second request for it relies on.
  part->props[0]->propval = 0;   // it may be red by luck
  const std::uint32_t before = left();
  Ask(CM_EXTRAPART_SUPER_REFINE, {.partid = part->partid, .superpropid = {first}});
  const std::uint32_t after = left();
  EXPECT_LT(after, before);
  List<Text> all;
  for (const auto& property : part->props) {
    // Locking the properties leaves the reform nothing to change.
    all.push_back(property->szpropid);
    property->islock = true;
  }
  Ask(CM_EXTRAPART_SUPER_REFINE, {.partid = part->partid, .superpropid = {first}});   // it is red already
  Ask(CM_EXTRAPART_REFORM, {.partid = part->partid});
  Ask(CM_EXTRAPART_REFINE, {.partid = part->partid, .propids = all});
  // One comparison for the three requests above: had one of them taken materials, the sum would be
  // lower.
  EXPECT_EQ(left(), after);
}

TEST_F(UsedItems, StayWhereAStepDoesntNeedThem) {   // by another client
  using namespace PROTO_WARSHIP;
  constexpr std::uint32_t kShip = 12010;   // for money alone
  const auto& pile = room.Kept(SM_ITEM_PACK).Items[0];
  const std::uint32_t held = pile->Count, gold = AmountOf(room, WARSHIP::ECurrencyType_Gold);
  // Names the whole pile as the price, though this step asks for money alone.
  Ask(CM_RANKUP_WARSHIP, {.StdWarshipID = kShip, .Items = {TExpendItem{.ItemID = pile->ItemID, .Count = held}}});
  // Proves that the step was carried out; otherwise the untouched pile would say nothing.
  EXPECT_LT(AmountOf(room, WARSHIP::ECurrencyType_Gold), gold);
  ASSERT_EQ(room.Kept(SM_ITEM_PACK).Items[0], pile);
  EXPECT_EQ(pile->Count, held);
}

TEST_F(UsedItems, PayForAPrizeAtTheRangeThoughHeHasntSeenThem) {
  using namespace PROTO_SHOOTING;
  Give(room, 40319, 1);   // a target shell
  // The prizes on show are gone, as if he had not opened the range yet; the shot has to set them
  // out itself.
  room.Kept(SM_SHOOTINGITEMLIST).items.clear();
  Ask(CM_SHOOTING, {});
  EXPECT_FALSE(room.Kept(SM_HITITEMLIST).items.empty());
}

TEST_F(UsedItems, PayForAnInlayThatHeHasntHad) {
  using namespace PROTO_SKIN;
  const auto rules = GetMetaData<StdInlay>(1010);
  // The discount is the percentage he still pays: at 80, a price of 50 becomes 50 * 80 / 100 = 40.
  const auto price = std::uint32_t(rules->CommonConsume * rules->CommonDiscount / 100);
  // Twice what the 50 rolls cost, so money is not what stops them.
  Earn(room, std::uint32_t(rules->CurrencyType), 100 * price);
  const auto& places = room.Kept(SM_SKIN_INLAY_LIST).skin_inlays;
  std::uint32_t before = 0;
  for (int roll = 0; roll < 50; ++roll) {
    Ask(CM_INLAY_SKIN,
        {.skin_stdid = std::uint32_t(rules->InlayID), .inlay_type = ECommonInlay, .currency_num = price});
    ASSERT_FALSE(places.empty());
    // Compares the new roll with the one before and stores it in the same step: exchange returns
    // the old value and leaves the new one in before.
    EXPECT_NE(places[0]->rand_prop->id, std::exchange(before, places[0]->rand_prop->id));
    EXPECT_NE(places[0]->rand_prop->id, places[0]->inlay_prop->id);
    // Takes every third roll as his inlay, beginning with the first, so that later rolls are
    // compared with a changing one. By now before holds the latest roll.
    if (roll % 3 == 0) Ask(CM_INLAY_SELECT, {.skin_stdid = std::uint32_t(rules->InlayID), .id = before});
  }
}

TEST_F(UsedItems, AndMoneyAreKeptWhereNothingBecomesOfThem) {
  constexpr std::uint32_t kMap = 1, kPaid = 1, kNobodys = 15018;
  Earn(room, WARSHIP::ECurrencyType_Diamond, 10'000);
  const auto diamonds = [&] { return AmountOf(room, WARSHIP::ECurrencyType_Diamond); };
  const auto breakUp = [&] {
    Ask(PROTO_LABORATORY::CM_LABORATORY_CHART_BREAK, {.SelectChartStdID = kMap, .BreakType = kPaid});
  };
  // The first time there may be something to give back, so it happens before the diamonds are
  // counted.
  breakUp();
  const std::uint32_t before = diamonds();
  breakUp();   // there is nothing more to come back
  const auto& titles = room.Kept(PROTO_ROLETITLE::SM_ROLETITLE_LIST).roletileinfo;
  // The look is kept by the title's kind, while the request names the title by its own id.
  titles[0]->titleshowstdid = titles[1]->titlestdid;   // it looks like that one already
  Ask(PROTO_ROLETITLE::CM_ROLETITLE_CHANGE_SHOW, {.titleid = titles[0]->titleid, .titleshowid = titles[1]->titleid});
  titles[1]->titleshowstdid = 0;   // and this one like itself
  Ask(PROTO_ROLETITLE::CM_ROLETITLE_CHANGE_SHOW, {.titleid = titles[1]->titleid, .titleshowid = titles[1]->titleid});
  Ask(PROTO_WARSHIPTASK::CM_WARSHIPTASK_MAINTENANCE, {.warshipid = kNobodys});
  constexpr std::uint32_t kLanterns = 10011;   // sold by days
  // The skin is in his list with its other fields at their defaults, so buying a day of it must
  // not cost him.
  room.Kept(PROTO_NAVALPORTSKIN::SM_NP_SKINLIST).skins.push_back(PROTO_NAVALPORTSKIN::NPSkin{.skinid = kLanterns});
  Ask(PROTO_NAVALPORTSKIN::CM_NP_BUYSKIN, {.skinid = kLanterns, .num = 1});
  // Stands for the requests since the count: had one of them taken diamonds, it would show here.
  EXPECT_EQ(diamonds(), before);
  const auto& pack = room.Kept(SM_ITEM_PACK).Items[0];
  const std::uint32_t held = pack->Count;
  Ask(PROTO_TIPOFF::CM_ROOM_TIP_GIVE_REWARD,
      {.TargetID = "he", .GiveType = 1, .ItemID = pack->StdItemId, .ItemCnt = 1});
  EXPECT_EQ(pack->Count, held) << "it is neither flower nor egg";
}

TEST_F(UsedItems, KeepAPartsTrainingWhenThePlanBringsWhatItHas) {
  using namespace PROTO_AMENDPART;
  constexpr std::uint32_t kPart = 1101600, kTrained = 10104, kSame = 1181001, kOther = 1181002;
  Earn(room, WARSHIP::ECurrencyType_Gold, 1'000'000);
  for (const std::uint32_t item : {kSame, kOther, 1201015u, 1201024u}) Give(room, item, 100);
  // Replaces the list by a single part with a known property, which makes index 0 below the right
  // one.
  room.Kept(SM_AMENDPART_LIST).AmendParts = {TAmendPart{.AmendPartStdId = kPart, .AmendPartPropId = kTrained}};
  const auto property = [&] { return room.Kept(SM_AMENDPART_LIST).AmendParts[0]->AmendPartPropId; };
  const std::uint32_t held = HeldOf(room, 1201015);
  // This plan leads to the property that the part already has, so neither the property nor the
  // materials may change.
  Ask(CM_AMENDPART_REFORM, {.AmendPartStdId = kPart, .PlanItemId = kSame, .PlanItemNum = 1});
  EXPECT_EQ(property(), kTrained);
  EXPECT_EQ(HeldOf(room, 1201015), held);
  // A plan that leads elsewhere is carried out and paid for, which shows that the first was not
  // refused for lack of something.
  Ask(CM_AMENDPART_REFORM, {.AmendPartStdId = kPart, .PlanItemId = kOther, .PlanItemNum = 1});
  EXPECT_NE(property(), kTrained);
  EXPECT_LT(HeldOf(room, 1201015), held);
}

// By another client: ours names nobody where nobody is needed.
TEST_F(UsedItems, CostNoSailorWhomTheRecipeDoesntNeed) {
  const auto& crew = room.Kept(PROTO_MEMBER::SM_MEMBER_LIST).members;
  const auto recipe = FirstRow<StdItemCompose>([](const StdItemCompose& row) { return row.Co_itemType1 != 5; });
  // He gets the price of making it once, so that a refusal can't come from a missing material.
  Earn(room, std::uint32_t(recipe->Currency_type), std::uint32_t(recipe->Currency_num));
  Give(room, std::uint32_t(recipe->Co_nsume_item1), std::uint32_t(recipe->Co_nsume_num1));
  const std::size_t before = crew.size();
  const std::uint32_t made = HeldOf(room, std::uint32_t(recipe->Target_id));
  Ask(CM_ITEM_COMPOSE, {.ItemComposeId = std::uint32_t(recipe->ID), .Count = 1, .MemberSID = {crew[0]->obj_id}});
  // Shows that something was made, without which the full crew would prove nothing.
  EXPECT_GT(HeldOf(room, std::uint32_t(recipe->Target_id)), made);
  EXPECT_EQ(crew.size(), before);
}

TEST_F(UsedItems, ThatTwoKeepsakesHaveRefinedAreKeptByOne) {
  using namespace PROTO_KEEPSAKE;
  auto& keepsakes = room.Kept(SCM_KEEPSAKE_LIST).KeepsakeList;
  const std::uint32_t kind = keepsakes[0]->KeepsakeStdID;
  // The properties must come from the library of this kind of keepsake, so their numbers are read
  // from the tables.
  const auto properties =
      RowsWhere(&StdKeepsakeProp::PropLibraryID, GetMetaData<StdKeepsake>(int(kind))->SubPropLibrary);
  const auto refined = [&](int property, int value) {
    return TSubProp{.PropStdID = std::uint32_t(properties[std::size_t(property)]->ID),
                    .Value = value,
                    .Num = 1,
                    .Percent = std::uint32_t(value)};
  };
  // In the first two rows the better of two different properties stays, whoever had it. In the
  // third both have the same one and 900 beats 100. In the last the 900 stays as well, and the
  // other property joins it, so two are left.
  const struct {
    std::uint32_t rank;   // of the one that goes; the other one has 2
    List<Ref<TSubProp>> given, own, left;
  } cases[] = {{2, {refined(0, 900)}, {refined(1, 100)}, {refined(0, 900)}},
               {2, {refined(0, 100)}, {refined(1, 900)}, {refined(1, 900)}},
               {1, {refined(0, 900)}, {refined(0, 100)}, {refined(0, 900)}},
               {3, {refined(0, 100), refined(1, 50)}, {refined(0, 900)}, {refined(0, 900), refined(1, 50)}}};
  for (const auto& [rank, given, own, left] : cases) {
    for (int currency = 1; currency < 4; ++currency) Earn(room, std::uint32_t(currency), 1'000'000);
    if (const auto price = GetMetaData<StdKeepsake>(int(kind)); price->InheritItem1ID)
      Give(room, std::uint32_t(price->InheritItem1ID), std::uint32_t(price->InheritItem1Num));
    // Builds both keepsakes anew for each row, as the one before has used up its source.
    keepsakes = {TKeepsake{.KeepsakeID = "goes", .KeepsakeStdID = kind, .Rank = rank, .Level = 9, .SubPropS = given},
                 TKeepsake{.KeepsakeID = "stays", .KeepsakeStdID = kind, .Rank = 2, .Level = 1, .SubPropS = own}};
    Ask(CSM_KEEPSAKE_INHERIT, {.SrcKeepsakeID = "goes", .TarKeepsakeID = "stays"});
    // The source is gone and the target remains, so index 0 is the one that stays.
    ASSERT_EQ(keepsakes.size(), 1u);
    ASSERT_EQ(keepsakes[0]->SubPropS.size(), left.size());
    for (std::size_t i = 0; i < left.size(); ++i) {
      EXPECT_EQ(keepsakes[0]->SubPropS[i]->PropStdID, left[i]->PropStdID);
      EXPECT_EQ(keepsakes[0]->SubPropS[i]->Value, left[i]->Value);
    }
  }
}

TEST_F(UsedItems, AreNoBooksWhenHisShelfIsFullAndHeReadsWhy) {
  using namespace PROTO_LABORATORY;
  const auto kind = std::uint32_t(EveryRow<StdLaboratoryTacticalManual>()[0]->id);
  // Fills the shelf with empty books up to the limit from the tables, so one more is too many.
  room.Kept(SM_LABORATORY_MANUAL_LIST).TacticalManual.resize(std::size_t(GetMetaData<StdLaboratoryFormula>(2)->param1));
  Ask(CM_LABORATORY_MANUAL_AUTHENTICATE, {.ManualStdID = kind, .Cnt = 1});
  EXPECT_EQ(Heard(SM_LABORATORY_ERROR)->Error, std::uint32_t(PROTO_ERROR::eError_Laboratory_ManualMaxCnt));
}

TEST_F(UsedItems, AreNoMaterialWhileTheyAreKeptFromBreakingUp) {
  using namespace PROTO_STARMAP;
  auto& cards = room.Kept(SM_STARMAP_STARCARD_INFO).StarCardData;
  TCM_STARMAP_STARCARD_UPGRADE merge;
  // The first one named is the card that rises; the others are its materials.
  for (const char* id : {"s4", "s5", "s6"}) merge.StarCardSIDs.push_back(id);
  const auto risen = FindBy(cards, &TStarCardData::StarCardSId, Text("s4")),
             kept = FindBy(cards, &TStarCardData::StarCardSId, Text("s6"));
  // Both are locked, and the request must fail as a whole: the material stays and the other card
  // keeps its level.
  risen->IsBreakLock = kept->IsBreakLock = true;
  Ask(CM_STARMAP_STARCARD_UPGRADE, merge);
  EXPECT_EQ(Heard(SM_STARMAP_ERROR)->Error, std::uint32_t(PROTO_ERROR::eError_StarMap_BreakLock));
  EXPECT_TRUE(cards.Contains(kept) && !risen->Level);
  // Only the material is set free. The card that rises is still locked, which doesn't hinder it.
  kept->IsBreakLock = false;
  Ask(CM_STARMAP_STARCARD_UPGRADE, merge);
  EXPECT_TRUE(!cards.Contains(kept) && risen->Level == 1);
}

TEST_F(UsedItems, OfThingsThatAreBrokenUpComeOnceThoughAClientNamesThemTwice) {
  // Adds up what is in the pack, whatever it is, so the test needn't know what each thing breaks
  // up into.
  const auto held = [](Room& his) {
    std::uint64_t all = 0;
    for (const auto& item : his.Kept(SM_ITEM_PACK).Items) all += item->Count;
    return all;
  };
  using Ask = std::function<void(Room&, std::size_t times)>;
  // Builds a function that breaks up one thing of a given kind, naming it the given number of
  // times. The kinds differ in their messages and field names, so these come in as commands and
  // member pointers.
  const auto breakUp = [&](auto command, auto list, auto things, auto id, auto named) -> Ask {
    return [=](Room& his, std::size_t times) {
      const std::uint64_t before = held(his);
      // Goes through a copy, because a successful request removes things from the kept list.
      for (const auto& thing : List(his.Kept(list).*things)) {   // until one isn't in use
        // The inner lambda is there to find the request's type from its command and return an
        // empty one.
        auto ask = [&]<class Body>(ToServer<Body>) { return Body(); }(command);
        (ask.*named).resize(times, (*thing).*id);
        // Compiled just for requests that have such a field; the others go without it.
        if constexpr (requires { ask.BreakType; }) ask.BreakType = PROTO_WEAPON::EBREAKTYPE_Item;
        (*FindAnswer(command))(his, Encode(ask));
        // Something came, so this thing was free to be broken up and the search ends.
        if (held(his) > before) return;
      }
    };
  };
  using namespace PROTO_MEMBER;
  using namespace PROTO_POKEMON;
  using namespace PROTO_STARMAP;
  using namespace PROTO_WEAPON;
  using namespace PROTO_LABORATORY;
  using namespace PROTO_NP_MILITARY_ACADEMY;
  const std::pair<const char*, Ask> all[] = {
      {"a weapon", breakUp(CM_WEAPON_BREAK, SM_WEAPON_LIST, &TSM_WEAPON_LIST::Weapons, &TWeaponData::WeaponID,
                           &TCM_WEAPON_BREAK::WeaponIDVec)},
      {"a pet", breakUp(CM_POKEMON_FREE, SM_POKEMON_LIST, &TSM_POKEMON_LIST::pokemon_list, &TPokemonData::pokemon_uid,
                        &TCM_POKEMON_FREE::pokemon_uid)},
      {"a star card",
       breakUp(CM_STARMAP_STARCARD_BREAK, SM_STARMAP_STARCARD_INFO, &TSM_STARMAP_STARCARD_INFO::StarCardData,
               &TStarCardData::StarCardSId, &TCM_STARMAP_STARCARD_BREAK::StarCardId)},
      {"a commander's equipment",
       breakUp(CM_MEMBER_EQUIP_BREAK, SM_MEMBER_EQUIP_LIST, &TSM_MEMBER_EQUIP_LIST::MemberEquipInfo,
               &TMemberEquipInfo::EquipSID, &TCM_MEMBER_EQUIP_BREAK::EquipSID)},
      {"a book",
       breakUp(CM_LABORATORY_MANUAL_BREAK, SM_LABORATORY_MANUAL_LIST, &TSM_LABORATORY_MANUAL_LIST::TacticalManual,
               &TTacticalManual::ManualSID, &TCM_LABORATORY_MANUAL_BREAK::ManualSID)},
      {"a sailor", breakUp(CM_RETIRE_MEMBER, SM_MEMBER_LIST, &TSM_MEMBER_LIST::members, &TMemberProp::obj_id,
                           &TCM_RETIRE_MEMBER::member_obj_ids)}};
  for (const auto& [what, ask] : all) {
    std::uint64_t gains[2] = {};
    // A new account for each run, so that both begin with the same things and the first takes
    // nothing from the second.
    for (const int twice : {0, 1}) {
      Captain& one = world.OfAccount(Format("{0} {1}", what, twice));
      world.Meet(one);
      Room his = world.RoomOf(one);
      const std::uint64_t before = held(his);
      ask(his, twice ? 2 : 1);
      gains[twice] = held(his) - before;
    }
    // If neither run had gained something, the two would be equal for no good reason.
    EXPECT_GT(gains[0], 0u) << what;
    EXPECT_EQ(gains[1], gains[0]) << what;
  }
}
