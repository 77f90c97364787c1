// The war for the seas: whoever has prepared for it fights, and is paid for it.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "messages/PROTO_SOCIAL_DDZ.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdClanWarsWeapon.h"
#include "tables/StdDDZMatchQueue.h"
#include "tests/fixtures/captains_at_sea.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/guild/sea_wars.h"
#include "tools/standin/servers/topics/matches/queue.h"
#include "tools/standin/servers/topics/matches/reports.h"
#include "tools/standin/servers/world/purse.h"
using namespace standin;
using namespace PROTO_FLEET_CLANWARS;

namespace {
// Puts a war at the point where its first round has been announced but not begun. The fleet signs
// up and Ben joins with a ship before the calculation is made to end, and the first Second then
// takes the war into battle.
struct WarForSeas : CaptainsAtSea {   // Ann leads the fleet, and Ben fights for her
  WarForSeas() {
    // The world takes its time from the clock below, so the tests move through a war by adding to
    // it instead of waiting.
    world.machineTime = [this] { return clock; };
    world.isMachineTimeSure = [] { return true; };
    Room fleet = FleetOf(ann);
    TakeIn(fleet, CardOf(ben));
    fleet.Kept(SM_CLANWARS_CHANGESIGN) = {.signup = true, .areaid = 1, .position = 1};
    ben.Kept(SM_CLANWARS_CHOSSESHIP).warship = {TWarship{kShip, true}};
    Ask(ben, CM_PLAYER_JOIN_CW);
    war.state = EClanWarsState_calculate;
    war.endtime = std::uint32_t(clock);
    Second();   // the first round is announced
  }
  // Moves the clock before each tick, so whatever handles the tick sees the new time. Only the
  // room of the seas gets it.
  void Second(int count = 1) {
    for (; count > 0; --count) {
      ++clock;
      Happen(SharedSecond, seas);
    }
  }
  // Ben has a seat in a battle from the moment he is called to it until it ends or the servers do.
  bool IsCalled() { return !ben.State<Seats>().byCode.empty(); }
  // Imitates servers that stop and start again: the seats are lost, the clock runs on meanwhile,
  // and both captains go through their start. What is Kept stays as it was.
  void EndServers(int minutes) {
    ben.State<Seats>().byCode.clear();
    clock += 60 * minutes;
    for (Room* captain : {&ann, &ben}) Happen(EachStart, *captain);
  }

  static constexpr std::uint32_t kShip = 12013;
  std::int64_t clock = std::time(nullptr);
  // Members are made in the order in which they are declared: seas is reached through ann, and war
  // refers to a record kept in seas, so neither may move up.
  Room ann = RoomOf("ann"), ben = RoomOf("ben"), seas = ann.To("territorial-war");
  TSM_CLANWARS_INFO& war = seas.Kept(SM_CLANWARS_INFO);
};
}

TEST_F(WarForSeas, WhoIsKeptWhenARoundBeginsFightsLater) {
  // A reference to the account's own way of sending: setting it to nullptr cuts the line, and
  // putting the saved copy back restores it.
  auto& send = world.OfAccount("ben").send;
  const auto client = send;
  // The round hasn't begun after 25 seconds. It has after 35, but then Ben can't be reached, so he
  // is called only in the ten seconds after his return.
  Second(25);
  ASSERT_FALSE(IsCalled());
  send = nullptr;
  Second(10);
  EXPECT_FALSE(IsCalled()) << "his line is lost";
  send = client;
  Second(10);
  EXPECT_TRUE(IsCalled());
  Second(100);
  EXPECT_EQ(ben.State<Seats>().byCode.size(), 1u) << "once";
}

TEST_F(WarForSeas, WhoPlaysCardsFinishesTheHandThatHeHasPaidFor) {
  using namespace PROTO_SOCIAL_DDZ;
  Ask(ben, CSM_DDZ_MATCH_ENTER, {.StdMatchQueueID = std::uint32_t(EveryRow<StdDDZMatchQueue>()[0]->Id)});
  Pass(3);
  ASSERT_TRUE(PlaysCards(ben));
  // This goes well past the beginning of the round, so only the cards can be keeping him.
  Second(50);
  EXPECT_FALSE(IsCalled());
  // Ten minutes at most, so that a hand which never ends fails the next check instead of holding
  // up the test for good.
  for (int minutes = 0; minutes < 10 && PlaysCards(ben); ++minutes) Pass(60);   // the computer plays for him
  ASSERT_FALSE(PlaysCards(ben));
  Second(10);
  EXPECT_TRUE(IsCalled());
}

TEST_F(WarForSeas, WhoseLineIsLostUntilHisFightIsOverFightsAgain) {
  auto& send = world.OfAccount("ben").send;
  const auto client = send;
  Second(35);
  ASSERT_TRUE(IsCalled());
  send = nullptr;
  // Long enough for the fight to end without him, which frees his seat. He must then be called
  // anew rather than count as having fought.
  Pass(100);
  ASSERT_FALSE(IsCalled()) << "it ended, as nobody was there";
  send = client;
  Second(10);
  EXPECT_TRUE(IsCalled());
}

TEST_F(WarForSeas, WhoIsSunkAndGoesHomeKeepsWhatHeHasDone) {
  const auto& score = ben.Kept(SM_CLANWARS_BATTLESCORE);
  const std::uint32_t supports = ben.Kept(SM_CLANWARS_SUPPORCOUNT).supportcount = 1;
  // He leaves afloat first and sunk second. The score is kept from one turn to the next, so this
  // order is needed: it must still be 0 after the first, and above 0 after the second.
  for (const bool isSunk : {false, true}) {
    for (int tries = 0; tries < 500 && !IsCalled(); ++tries) Second(5);
    ASSERT_TRUE(IsCalled());
    Pass(20);
    Ship& own = *Battle().AfloatShip(Battle().IndexOf(0));
    // Goes over a copy of the ships and looks each one up again by its index, so that what Harm
    // does to the battle's own list can't upset the loop.
    for (const Ship& ship : List<Ship>(Battle().State().ships))
      if (ship.camp != own.camp)
        Battle().Harm({.victim = *Battle().AfloatShip(ship.index), .by = &own, .damage = 5000});
    if (isSunk) Battle().Harm({.victim = own, .damage = 1e9f});
    Room sea = AtSea(ben.role);
    Ask(sea, PROTO_ARENA_LOGIC::CM_QUIT);
    Pass(1500);
    ASSERT_FALSE(IsCalled());
    EXPECT_EQ(score.score > 0, isSunk);
    EXPECT_EQ(ben.Kept(SM_CLANWARS_SUPPORCOUNT).supportcount, supports) << "his ship doesn't come back for one";
  }
}

TEST_F(WarForSeas, WhoseServersEndFightsAfterwards) {
  ASSERT_EQ(war.state, std::uint32_t(EClanWarsState_battle));
  // The servers stop before the round begins and come back half an hour later, long after its
  // time. The second stop falls in the fight itself and takes his seat away; both times he has to
  // be called within 40 seconds.
  EndServers(30);
  Second(40);
  EXPECT_TRUE(IsCalled()) << "they rested while the round should have begun";
  EndServers(1);
  Second(40);
  EXPECT_TRUE(IsCalled()) << "they ended in its fight";
  EXPECT_EQ(war.state, std::uint32_t(EClanWarsState_battle));
}

TEST_F(WarForSeas, WhoIsExpelledAfterItHasThePrizeForHisPlace) {
  constexpr std::uint32_t kOwnPlace = 19;
  Second(40);
  ASSERT_TRUE(IsCalled());
  ben.Kept(SM_CLANWARS_BATTLESCORE).score = 5000;
  // He is expelled after fighting but before the prizes are given out. An end time of 1 is long
  // past, so the next second closes the balance and sends them.
  Ask(ann, PROTO_CLIENT_FLEET::CM_KICK, {.roleid = ben.role});
  war.state = EClanWarsState_balance;
  war.endtime = 1;
  Second();
  ASSERT_EQ(war.state, std::uint32_t(EClanWarsState_ShowAfter));
  EXPECT_TRUE(FindBy(ben.Kept(PROTO_EMAIL::SM_LIST).Emails, &PROTO_EMAIL::TEmail::Template, kOwnPlace));
}

TEST_F(WarForSeas, WhatAFleetHasBoughtIsThereUntilSheHasFought) {
  Room fleet = FleetOf(ben);
  Earn(ben, WARSHIP::ECurrencyType_Diamond, 1000);
  const auto& ready = fleet.Kept(SM_CLANWARS_READYINFO);
  // Each turn lets the present state end at once, so one second moves the war on by one state
  // until fleets can sign up again.
  const auto nextWar = [&] {
    do {
      war.endtime = std::uint32_t(clock);
      Second();
    } while (war.state != EClanWarsState_sign);
  };
  Ask(ben, CM_PLAYER_QUIT_CW);   // he is kept elsewhere
  for (int weapon = 0; weapon < 2; ++weapon)
    Ask(ben, CM_CLANWARS_BUYWEAPON, {.weaponstdid = std::uint32_t(EveryRow<StdClanWarsWeapon>()[0]->id)});
  ASSERT_EQ(ready.weapon.size(), 2u);
  Ask(ann, CM_CLANWARS_GIVEWEAPON, {.weaponid = ready.weapon[0]->weaponid, .roleid = ben.role});
  // Nobody of the fleet fights in this war, so both weapons have to outlast it, the one given to
  // Ben included.
  nextWar();
  EXPECT_EQ(ready.weapon.size(), 2u);
  fleet.Kept(SM_CLANWARS_CHANGESIGN) = {.signup = true, .areaid = 1, .position = 1};
  Ask(ben, CM_PLAYER_JOIN_CW);
  war.state = EClanWarsState_calculate;
  war.endtime = std::uint32_t(clock);
  Second(40);
  ASSERT_TRUE(IsCalled());
  nextWar();
  // Ben has fought this time, so the weapon he held is used up. The one left over has no holder.
  ASSERT_EQ(ready.weapon.size(), 1u);
  EXPECT_TRUE(ToText(ready.weapon[0]->roleid).empty()) << "nobody could use it";
}

TEST_F(WarForSeas, AWeaponStaysWithTheFleetWhenItsHolderFightsForAnother) {
  Room fleet = FleetOf(ann);
  Earn(ann, WARSHIP::ECurrencyType_Diamond, 1000);
  const auto& ready = fleet.Kept(SM_CLANWARS_READYINFO);
  war.state = EClanWarsState_ready;
  Ask(ann, CM_CLANWARS_BUYWEAPON, {.weaponstdid = std::uint32_t(EveryRow<StdClanWarsWeapon>()[0]->id)});
  ASSERT_EQ(ready.weapon.size(), 1u);
  Ask(ann, CM_CLANWARS_GIVEWEAPON, {.weaponid = ready.weapon[0]->weaponid, .roleid = ben.role});
  Ask(ann, PROTO_CLIENT_FLEET::CM_KICK, {.roleid = ben.role});
  ben.Number(sea_wars::kFoughtFor) = 1;   // for his next one
  // Runs the war to its end. Ben has been expelled and is marked as fighting for another fleet, so
  // the weapon must be neither used up nor still in his name.
  do {
    war.endtime = std::uint32_t(clock);
    Second();
  } while (war.state != EClanWarsState_sign);
  ASSERT_EQ(ready.weapon.size(), 1u);
  EXPECT_TRUE(ToText(ready.weapon[0]->roleid).empty()) << "he can't bring it along any more";
}

TEST_F(WarForSeas, NobodyPaysForWeaponsOnceTheLastRoundIsOn) {
  Earn(ann, WARSHIP::ECurrencyType_Diamond, 1000);
  auto& round = seas.Kept(SM_ZONE_SECOND_DOWN);
  // Tries to buy a weapon and returns what it cost, which is 0 if the purchase was refused.
  const auto costs = [&] {
    const std::uint32_t before = AmountOf(ann, WARSHIP::ECurrencyType_Diamond);
    Ask(ann, CM_CLANWARS_BUYWEAPON, {.weaponstdid = std::uint32_t(EveryRow<StdClanWarsWeapon>()[0]->id)});
    return before - AmountOf(ann, WARSHIP::ECurrencyType_Diamond);
  };
  for (const std::uint32_t number : {1, 2}) {
    round.Round = number;
    round.Second = std::uint32_t(clock) + 10;
    EXPECT_GT(costs(), 0u) << "round " << number << " is announced";
    // The round begins now. During round 1 weapons still sell, as round 2 is to come; during round
    // 2 there is nothing left to use them in.
    round.Second = std::uint32_t(clock);
    EXPECT_EQ(costs() > 0, number == 1);
  }
}

TEST_F(WarForSeas, ASupportIsUsedWhereItHelps) {
  const auto left = [&] { return ben.Kept(SM_CLANWARS_SUPPORCOUNT).supportcount; };
  const auto& zone = *sea_wars::ArenasOf(ben, 1)[0];
  ben.Kept(SM_CLANWARS_SUPPORCOUNT).supportcount = 2;
  const std::uint32_t alone = zone.ceattact;
  Ask(ben, CM_CLANWARS_SUPPORT, {.FightUnitId = {zone.arenaid}});
  const std::uint32_t helped = zone.ceattact;
  EXPECT_GT(helped, alone);
  EXPECT_EQ(left(), 1u);
  ben.State<Seats>();
  // Throws away what the room holds only while the servers run. The strength must afterwards equal
  // what it was with help, so the support is neither lost nor counted twice at the start.
  ben.states->clear();   // the servers end
  EndServers(0);
  EXPECT_EQ(sea_wars::ArenasOf(ben, 1)[0]->ceattact, helped);
  Ask(ben, CM_CLANWARS_UNSUPPORT, {.FightUnitId = {sea_wars::ArenasOf(ben, 1)[0]->arenaid}});
  EXPECT_EQ(left(), 2u) << "he may have paid for it";
  war.state = EClanWarsState_balance;
  Ask(ben, CM_CLANWARS_SUPPORT, {.FightUnitId = {sea_wars::ArenasOf(ben, 1)[0]->arenaid}});
  EXPECT_EQ(left(), 2u) << "the fight is over";
}
