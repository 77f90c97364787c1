// A fleet's raids: which are open, and what they bring members and stores.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_PVE_ROOM.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdPVE.h"
#include "tables/StdPVEAward.h"
#include "tables/StdPVERoundAward.h"
#include "tests/fixtures/captains_at_sea.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
using namespace standin;
using namespace PROTO_PVE_ROOM;
using PROTO_CLIENT_FLEET::SM_ALLOT_PERMISSION, PROTO_CLIENT_FLEET::SM_DYNAMIC, PROTO_CLIENT_FLEET::TAllotPermission,
    PROTO_CLIENT_FLEET::TDynamicNode;
using PROTO_MATCH::TReportPlayer;
using enum PROTO_CLIENT_FLEET::EDynamicType;

namespace {
// Opens raids, sends a team of two out and checks what comes back to the members, the fleet's
// store and the raid's status. A captain's request goes in through Ask, and the answers reach
// Hear, which keeps the list of raids, the statuses told unasked and the name in a refusal. Sail
// takes both captains through a whole departure, and Pass lets the battle run, with gWishes fixing
// its end and length where the fight itself doesn't matter. Many tests write straight into Kept,
// InfoOf or InStore, which give access to the live records, to set up levels, tries and funds.
constexpr std::uint32_t kReef = 1001, kGraveyard = 1002, kTideLine = 2010;

struct RaidsOfFleet : CaptainsAtSea {
  RaidsOfFleet() {
    ann = RoomOf("ann");
    ben = RoomOf("ben");
    fleet = FleetOf(ann);   // she leads it
    TakeIn(fleet, CardOf(ben));
    InfoOf(fleet).level = 1;
  }
  // Asks anew each time and reads the list that Hear has just filled, so it also refreshes all for
  // the lines after it. The raid must be on the list, since the result of the search isn't tested.
  PVE_STATUS Status(std::uint32_t raid) {   // as she reads it
    Ask(ann, CM_ASK_PVE_INFO);
    return FindBy(all, &TPVE::pve_id, raid)->status;
  }
  // Only Ann's list is kept, but a change of status is noted whoever is told. A refusal without
  // parameters leaves the former name standing.
  void Hear(const std::string& role, Command command, const std::string& body) override {
    CaptainsAtSea::Hear(role, command, body);
    if (command == SM_PVE_INFO && role == ann.role) all = Decode<TSM_PVE_INFO>(body).pve_list;
    if (command == SM_UPDATE_PVE_STATUS) {
      const auto news = Decode<TSM_UPDATE_PVE_STATUS>(body);
      heard[news.pve_id] = news.status;
    }
    if (command != PROTO_CLIENT_FLEET::SM_ERROR) return;
    const auto error = Decode<PROTO_CLIENT_FLEET::TSM_ERROR>(body);
    if (!error.param.empty()) named = error.param[0].Get();
  }
  // Both join and offer every ship they have, then Ben reports ready and Ann gives the order to
  // enter. His word must come before hers, or the team isn't complete when she asks.
  void Sail(std::uint32_t raid) {
    for (Room* room : {&ann, &ben}) {
      Ask(*room, CM_JOIN_PVE_TEAM, {.pve_id = raid});
      const auto& ships = room->Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships;
      for (const auto& ship : ships)
        Ask(*room, CM_CHANGE_WARSHIP, {.pve_id = raid, .WarshipStdID = ship->StdWarshipID});
    }
    Ask(ben, CM_READY, {.pve_id = raid});
    Ask(ann, CM_MATCH_ENTER, {.pve_id = raid});
  }
  // Takes a captain's entry from the report sent to himself. It throws if he got none, so the
  // tests assert the number of reports first.
  const TReportPlayer& EntryOf(const Room& room) {
    return *FindBy(reports.at(room.role).Players, &TReportPlayer::RoleID, room.role);
  }
  Room ann, ben, fleet;
  List<Ref<TPVE>> all;
  std::map<std::uint32_t, PVE_STATUS> heard;
  std::string named;   // in the last refusal
};
}

TEST_F(RaidsOfFleet, OneOpensTheNextAndStaysOpen) {
  EXPECT_EQ(Status(kReef), PVE_STATUS_COST_OPEN);
  EXPECT_EQ(Status(kGraveyard), PVE_STATUS_CLOSE) << "the fleet is small";
  // Exactly the experience that the level asks for, so size is no longer the obstacle and only the
  // unbeaten raid before it keeps this one shut.
  GainExperience(fleet, std::uint32_t(InfoOf(fleet).max_exp));
  EXPECT_EQ(Status(kGraveyard), PVE_STATUS_CLOSE) << "an earlier one comes first";
  const auto& row = *GetMetaData<StdPVE>(int(kReef));
  Give(ann, std::uint32_t(row.OpenCostItemId), std::uint32_t(row.Count));
  Ask(ann, CM_ASK_OPEN_PVE, {.pve_id = kReef});
  // A fixed seed gives the same random drops on every run.
  gChance.seed(1);
  gWishes.ends = "won";
  gWishes.seconds = 5;
  const auto award = GetMetaData<StdPVEAward>(row.FirstWinAwardPropId);
  // Store and hold are read before the departure, as the prizes are checked by their growth.
  const std::uint64_t silver = InStore(fleet, std::uint32_t(award->FleetAwardId_1));
  const std::uint32_t supplies = std::uint32_t(award->MustAwardId_3), had = HeldOf(ann, supplies);
  Sail(kReef);
  Pass(300);
  ASSERT_EQ(reports.size(), 2u);
  EXPECT_EQ(InStore(fleet, std::uint32_t(award->FleetAwardId_1)), silver + std::uint64_t(award->FleetAwardCount_1));
  // Adds up this item over the fixed and the random list. If they show 2 and 1, she must hold 3
  // more than before; 6 would mean that she was paid twice.
  std::uint32_t listed = 0;
  for (const auto* items : {&EntryOf(ann).PVEAwardItems, &EntryOf(ann).PVE_RandItems})
    for (const auto& item : *items) listed += item->stdId == supplies ? item->num : 0;
  EXPECT_EQ(HeldOf(ann, supplies), had + listed) << "once";
  // Each random item must be one of those that the award's numbered columns offer.
  for (const Room* member : {&ann, &ben})
    for (const auto& item : EntryOf(*member).PVE_RandItems)
      EXPECT_TRUE(
          FindBy(ItemsIn(award, "AccessAwardId_{0}", "AccessAwardCount_{0}"), &PROTO_MATCH::TItem::stdId, item->stdId));
  for (const auto type : {EDynamicType_PVEOpen, EDynamicType_FirstPVEPass, EDynamicType_PVERandDrop})
    EXPECT_TRUE(FindBy(fleet.Kept(SM_DYNAMIC).dynamic, &TDynamicNode::type, type)) << type;
  // Read from what was told unasked, so the news of the next raid has to go out with the victory.
  EXPECT_EQ(heard[kGraveyard], PVE_STATUS_COST_OPEN);
  EXPECT_EQ(Status(kReef), PVE_STATUS_PASS) << "she may sail there again";
}

TEST_F(RaidsOfFleet, WhoLeadsExpeditionsOpensThemWithTheFleetsFunds) {
  const auto& row = *GetMetaData<StdPVE>(int(kReef));
  const std::uint32_t key = std::uint32_t(row.OpenCostItemId), silver = std::uint32_t(row.FleetOpenCostItemId_1);
  // Funds for exactly one opening: the zero at the end shows that the fleet paid, and paid once.
  InStore(fleet, silver) = std::uint64_t(row.FleetOpenCostCount_1);
  // Without a key of his own he can't open the raid at his own expense.
  if (const std::uint32_t keys = HeldOf(ben, key)) TakeAll(ben, {{key, keys}});
  fleet.Kept(SM_ALLOT_PERMISSION).permisoninfo = {
      TAllotPermission{.powerID = std::uint32_t(Power::ExpeditionLeader), .roleID = {ben.role}}};
  Ask(ben, CM_ASK_OPEN_PVE, {.pve_id = kReef});
  EXPECT_EQ(InStore(fleet, silver), 0u);
}

// Both have read that the fleet pays, and her funds are enough for one.
TEST_F(RaidsOfFleet, WhoOpensOneAsAnotherOfficerTakesTheFundsDoesntPayHimself) {
  const auto& row = *GetMetaData<StdPVE>(int(kReef));
  const std::uint32_t key = std::uint32_t(row.OpenCostItemId), funds = std::uint32_t(row.FleetOpenCostItemId_1);
  // Both kinds of funds are emptied first, so that only the one filled next can pay.
  for (const int item : {row.FleetOpenCostItemId_1, row.FleetOpenCostItemId_2}) InStore(fleet, std::uint32_t(item)) = 0;
  InStore(fleet, funds) = std::uint64_t(row.FleetOpenCostCount_1);
  if (const std::uint32_t keys = HeldOf(ann, key)) TakeAll(ann, {{key, keys}});
  Earn(ann, WARSHIP::ECurrencyType_Diamond, 1000);
  const std::uint32_t before = AmountOf(ann, WARSHIP::ECurrencyType_Diamond);
  // Another officer's purchase, played by hand: the funds go and the store is announced, but no
  // time passes before she asks. Her request still counts as made at the old price and must not
  // fall back on her diamonds.
  InStore(fleet, funds) = 0;
  TellStore(fleet, funds);
  Ask(ann, CM_ASK_OPEN_PVE, {.pve_id = kReef});
  EXPECT_EQ(AmountOf(ann, WARSHIP::ECurrencyType_Diamond), before);
  Pass(4);   // she reads what it costs now
  Ask(ann, CM_ASK_OPEN_PVE, {.pve_id = kReef});
  // The same request, four seconds later, is charged to her.
  EXPECT_LT(AmountOf(ann, WARSHIP::ECurrencyType_Diamond), before);
}

TEST_F(RaidsOfFleet, ATeamWaitsForNobodyWhoHasLeftTheFleet) {
  // A fleet of this level finds the raid open without paying for it, so no key is needed.
  InfoOf(fleet).level = 4;
  // Ben is in the team before Ann. When he is expelled his place has to go as well, and the
  // captain's rank with it.
  Ask(ben, CM_JOIN_PVE_TEAM, {.pve_id = kTideLine});
  Ask(ann, CM_JOIN_PVE_TEAM, {.pve_id = kTideLine});
  Ask(ann, PROTO_CLIENT_FLEET::CM_KICK, {.roleid = ben.role});
  // She is in the team already, so asking again must not list her twice.
  Ask(ann, CM_JOIN_PVE_TEAM, {.pve_id = kTideLine});
  Status(kTideLine);
  const auto team = FindBy(all, &TPVE::pve_id, kTideLine)->show_team_info->member_info;
  ASSERT_EQ(team.size(), 1u);
  EXPECT_TRUE(team[0]->IsCaptain);
}

TEST_F(RaidsOfFleet, WhoHasNoShipYetIsNamed) {
  InfoOf(fleet).level = 4;
  // Both join, but only Ann offers ships, so the refusal to enter has to carry Ben's name.
  for (Room* room : {&ann, &ben}) Ask(*room, CM_JOIN_PVE_TEAM, {.pve_id = kTideLine});
  for (const auto& ship : ann.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships)
    Ask(ann, CM_CHANGE_WARSHIP, {.pve_id = kTideLine, .WarshipStdID = ship->StdWarshipID});
  Ask(ann, CM_MATCH_ENTER, {.pve_id = kTideLine});
  EXPECT_EQ(named, MemberOf(fleet, ben.role)->name.Get());
}

TEST_F(RaidsOfFleet, WavesPayAlsoAfterADefeat) {
  InfoOf(fleet).level = 4;
  EXPECT_EQ(Status(kTideLine), PVE_STATUS_OPEN);
  Sail(kTideLine);
  Pass(20);
  // Sinks three waves, with eight seconds after each for the next one to come up. The fight is
  // then lost with three waves behind them.
  for (int wave = 1; wave < 4; ++wave) {
    SinkEnemies();
    Pass(8);
  }
  // Read after the waves and before the defeat, since the pay comes when the battle ends.
  const std::uint32_t gold = AmountOf(ann, WARSHIP::ECurrencyType_Gold);
  // Goes through a copy, as ships sink meanwhile, and looks each one up again by its index, so
  // that only those still afloat on side 1 are hit.
  for (const Ship& ship : List<Ship>(Battle().State().ships))
    if (Ship* own = Battle().AfloatShip(ship.index); own && own->camp == 1)
      Battle().Harm({.victim = *own, .damage = 1e9f});
  Pass(3);
  // The row's number is the group times 10000 plus the waves beaten: group 7 after three waves
  // would be 70003.
  const auto step = GetMetaData<StdPVERoundAward>(GetMetaData<StdPVE>(int(kTideLine))->RoundAwardGroupId * 10000 + 3);
  EXPECT_EQ(AmountOf(ann, WARSHIP::ECurrencyType_Gold), gold + std::uint32_t(step->Personal1RewardNum));
  EXPECT_EQ(reports.at(ann.role).FleetAward[0]->num, std::uint32_t(step->Fleet1RewardNum));
  EXPECT_EQ(Status(kTideLine), PVE_STATUS_OPEN);
}

// He would buy tries that only make up for those.
TEST_F(RaidsOfFleet, NobodySailsWithoutATryOrBeforeHeHasRested) {
  InfoOf(fleet).level = 4;
  gWishes.ends = "won";
  gWishes.seconds = 5;
  // Tries to set out once more with the team that already exists, and tells by the arrival of any
  // report whether it did. Old reports are cleared first, or they would count as a success.
  const auto sails = [&] {
    reports.clear();
    Ask(ben, CM_READY, {.pve_id = kTideLine});
    Ask(ann, CM_MATCH_ENTER, {.pve_id = kTideLine});
    Pass(300);
    return !reports.empty();
  };
  Sail(kTideLine);
  Pass(300);
  ASSERT_EQ(reports.size(), 2u);
  EXPECT_FALSE(sails()) << "they rest, and are still a team";
  // An empty record takes the rest away at once, without payment or waiting.
  for (Room* room : {&ann, &ben}) room->Kept(SM_UPDATE_PVE_CD) = {};
  EXPECT_TRUE(sails());
  ben.Kept(SM_UPDATE_PVE_CD) = {};
  auto& counts = *ben.Kept(SM_UPDATE_CHALLENGE).challenge_count;
  // As many tries used as the day gives free, so none is left. Ann could sail, but the team has to
  // stay because of Ben.
  counts.use_count = counts.free_max_count;
  ann.Kept(SM_UPDATE_PVE_CD) = {};
  EXPECT_FALSE(sails());
  Earn(ben, WARSHIP::ECurrencyType_Diamond, 1000);
  Ask(ben, CM_ASK_BUY_CHALLENGE);
  // The try he buys is enough for one departure and is used up by it, which the last check relies
  // on.
  EXPECT_TRUE(sails());
  const std::uint32_t before = AmountOf(ben, WARSHIP::ECurrencyType_Diamond);
  Ask(ben, CM_ASK_CLEAR_CD, {.pve_id = kTideLine});
  EXPECT_EQ(AmountOf(ben, WARSHIP::ECurrencyType_Diamond), before) << "he rests, but has no try left either";
}

TEST_F(RaidsOfFleet, TakeATryOfTheDayOnWhichTheyBegan) {
  InfoOf(fleet).level = 4;
  // With 60 seconds to fight, the battle is still going on after 20, when the date changes.
  gWishes = {.seconds = 60, .ends = "won"};
  for (const bool isBought : {false, true}) {
    Ask(ann, CM_ASK_PVE_INFO);
    for (Room* room : {&ann, &ben}) room->Kept(SM_UPDATE_PVE_CD) = {};
    auto& counts = *ann.Kept(SM_UPDATE_CHALLENGE).challenge_count;
    // With 3 free tries, the first round sets 2 used, so a free one is left. The second sets 3, so
    // only the bought one can be taken.
    counts.use_count = counts.free_max_count - !isBought;
    counts.buy_count = 1;
    reports.clear();
    Sail(kTideLine);
    Pass(20);
    world.MoveClock("tomorrow");
    Pass(300);
    ASSERT_EQ(reports.size(), 2u);
    // The new day starts with no free try used, although the battle ends on it. The bought try
    // outlives the night if a free one was taken, and is gone if it was the one they sailed on.
    EXPECT_EQ(counts.use_count, 0u) << isBought;
    EXPECT_EQ(counts.buy_count, isBought ? 0u : 1u);
  }
}

// Else the next one that he buys would only make up for it.
TEST_F(RaidsOfFleet, WhoIsHomeWhileHisLastTryGoesOnHasNoneLeft) {
  InfoOf(fleet).level = 4;
  // The other raid is opened too, as he needs somewhere to go while the first is still under way.
  const auto& row = *GetMetaData<StdPVE>(int(kReef));
  Give(ann, std::uint32_t(row.OpenCostItemId), std::uint32_t(row.Count));
  Ask(ann, CM_ASK_OPEN_PVE, {.pve_id = kReef});
  Ask(ben, CM_ASK_PVE_INFO);
  auto& counts = *ben.Kept(SM_UPDATE_CHALLENGE).challenge_count;
  // One free try remains, and the departure below takes it.
  counts.use_count = counts.free_max_count - 1;
  // Tells whether Ben got into the team by its having any member at all. That works because nobody
  // else joins this raid.
  const auto joins = [&] {
    Ask(ben, CM_JOIN_PVE_TEAM, {.pve_id = kReef});
    Status(kReef);
    return !FindBy(all, &TPVE::pve_id, kReef)->show_team_info->member_info.empty();
  };
  Sail(kTideLine);
  Pass(20);
  SinkEnemies();
  // Ben's ship is sunk and he leaves, while Ann's is still afloat, so the battle goes on and the
  // try isn't settled yet.
  const std::uint32_t own = Battle().IndexOf(1);
  Battle().Harm({.victim = *Battle().AfloatShip(own), .damage = 1e9f});
  Battle().OnQuit(own);
  Ask(ben, CM_QUIT_PVE_TEAM, {.pve_id = kTideLine});
  EXPECT_FALSE(joins());
  Earn(ben, WARSHIP::ECurrencyType_Diamond, 1000);
  Ask(ben, CM_ASK_BUY_CHALLENGE);
  // A bought try counts in full at once, because the one at sea was already taken off.
  EXPECT_TRUE(joins());
}

TEST_F(RaidsOfFleet, AreFreeAgainWhenAllHaveLeftTheBattle) {
  InfoOf(fleet).level = 4;
  Sail(kTideLine);
  Pass(20);
  EXPECT_EQ(Status(kTideLine), PVE_STATUS_IN_CHALLENGE);
  // Both captains leave, by their places 0 and 1 in the battle. With nobody left in it, the raid
  // must be free within three seconds, without a victory or a defeat.
  Battle().OnQuit(Battle().IndexOf(0));
  Battle().OnQuit(Battle().IndexOf(1));
  Pass(3);
  EXPECT_EQ(Status(kTideLine), PVE_STATUS_OPEN);
}

TEST_F(RaidsOfFleet, WhoIsExpelledMeanwhileIsPaid) {
  const auto& row = *GetMetaData<StdPVE>(int(kReef));
  Give(ann, std::uint32_t(row.OpenCostItemId), std::uint32_t(row.Count));
  Ask(ann, CM_ASK_OPEN_PVE, {.pve_id = kReef});
  gWishes.ends = "won";
  gWishes.seconds = 5;
  Sail(kReef);
  // He is expelled after the departure and before the battle's end, so his pay can't depend on his
  // still being a member then.
  Ask(ann, PROTO_CLIENT_FLEET::CM_KICK, {.roleid = ben.role});
  Pass(300);
  ASSERT_EQ(reports.size(), 2u);
  EXPECT_TRUE(EntryOf(ben).isFirstPass) << "the first victory's prize, not only the usual pay";
}

TEST_F(RaidsOfFleet, EscortsSailAgainstTheBeastUnderTheirOrders) {
  using namespace PROTO_FLEET_BOSS;
  Ask(ann, CM_BOSS_INFO);
  Ask(ann, CM_BOSS_GET_AWARD);   // yesterday's box comes first
  const auto& ships = ann.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships;
  // The first ship is her own and the two others carry orders 12 and 13. In the battle they stand
  // at places 1 and 2 in the same sequence, with kEscorts and kSkirmishes as their orders.
  Ask(ann, CM_BOSS_ENTER_SINGLE,
      {.shipid = ships[0]->StdWarshipID,
       .shipailist = {TShipAi{ships[1]->StdWarshipID, 12}, TShipAi{ships[2]->StdWarshipID, 13}}});
  EXPECT_EQ(Battle().State().ships[1].order, kEscorts);
  EXPECT_EQ(Battle().State().ships[2].order, kSkirmishes);
}
