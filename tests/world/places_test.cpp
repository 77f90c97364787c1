// Places on the world map: the stronger takes them, they bring what their page promises, and supplies help or stay.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_SOCIAL_SLG_WAR_FIGHTGROUP.h"
#include "tables/StdSLGWarItem.h"
#include "tables/StdSLGWarMap.h"
#include "tables/StdSLGWarMapReward.h"
#include "tests/world/sea_war.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_SOCIAL_SLG_WAR;
using namespace PROTO_SOCIAL_SLG_WAR_FIGHTGROUP;

namespace {
// Plays out the fight for one fishery, partly through the client's commands and partly by reaching
// into the server. GiveTo decides who holds the place and with how many guards, Storm sends a team
// there and lets it arrive at once, and Use calls the server's answer without passing through a
// page. Results are read from the room, which keeps the captain's teams, supplies and letters, and
// from the war, which keeps the grids and gatherings. The captain starts with two of each supply,
// enough for the tests that use one twice.
struct Places : SeaWar {
  static constexpr std::uint32_t kEnemy = 3, kMusterOrder = 1600009;
  Places() {
    for (const auto& item : EveryRow<StdSLGWarItem>()) standin::Give(room, std::uint32_t(item->ConsumeID), 2);
    standin::Give(room, kMusterOrder, 2);
  }
  // Returns the server's own team and not a copy, so tests can damage ships or remove them through
  // it.
  Ref<TSLGWarTeam> Own(std::size_t index) { return standin::TeamsOf(room)[index]; }
  standin::Room War() { return standin::WarOf(room); }
  // This one is a copy. A change to it only takes effect once it is handed to ChangeGrid.
  TGridInfo Place(std::uint32_t grid = kFishery) {
    standin::Room war = War();
    return standin::GridOf(war, grid);
  }
  void GiveTo(std::uint32_t country, std::uint32_t guards) {
    standin::Room war = War();
    TGridInfo place = Place();
    place.CountryID = country;
    place.TeamNum = guards;
    place.OccupyTime = 0;
    // The guards get a team name made from the grid, and an unguarded place has an empty one.
    place.MapTeamID = guards ? Format("guard-{0}", kFishery) : "";
    standin::ChangeGrid(war, place, true);
  }
  void Storm(std::size_t team) {
    SendSLGTeamAttack({Team(team)}, kFishery);
    // Skips the voyage, so the outcome can be read right after the call.
    ArriveNow();
  }
  void Use(int kind, const List<Text>& teams, const List<std::uint32_t>& grids = {}) {
    const auto item = FirstRow<StdSLGWarItem>([=](const StdSLGWarItem& row) { return row.Type == kind; });
    (*standin::FindAnswer(CSM_SLGWAR_USE_ITEM))(
        room,
        Encode(TCSM_SLGWAR_USE_ITEM{.TeamIDs = teams, .SLGWarItemID = std::uint32_t(item->ID), .GridIDs = grids}));
  }
  std::uint32_t HeldFor(int kind) {   // supplies of that kind
    const auto item = FirstRow<StdSLGWarItem>([=](const StdSLGWarItem& row) { return row.Type == kind; });
    return standin::HeldOf(room, std::uint32_t(item->ConsumeID));
  }
  int Letters(std::uint32_t letter) {
    return int(AllBy(room.Kept(PROTO_EMAIL::SM_LIST).Emails, &PROTO_EMAIL::TEmail::Template, letter).size());
  }
};
}

TEST_F(Places, GoToTheStrongerAndTheOtherRecovers) {
  GiveTo(kEnemy, 5);
  Storm(4);   // a single ship
  EXPECT_EQ(Place().CountryID, kEnemy);
  const auto loser = Own(4);
  ASSERT_EQ(loser->Status, std::uint32_t(standin::kWaits));
  EXPECT_LT(loser->WarshipList[0]->CurHp, loser->WarshipList[0]->MaxHp / 2);
  lobby.world.MoveClock("2 hours");
  // Two hours at home are enough to bring the ship from below half back to full strength.
  EXPECT_EQ(Own(4)->WarshipList[0]->CurHp, loser->WarshipList[0]->MaxHp);

  GiveTo(kEnemy, 1);
  Storm(0);
  EXPECT_EQ(Place().CountryID, 1u);
}

TEST_F(Places, AreTakenFromTheirCaptainToo) {
  GiveTo(kEnemy, 0);
  Storm(0);
  ASSERT_EQ(Place().CountryID, 1u);
  // Sends a march of the enemy against the place as it stands, with whoever holds it now. The
  // OccupyTime is reset first, so that a recent capture plays no part.
  const auto attack = [&] {
    standin::Room war = War();
    TGridInfo place = Place();
    place.OccupyTime = 0;
    standin::ChangeGrid(war, place, false);
    standin::SetOut(war, "march-1", 20010, kFishery, kEnemy, standin::kAttack, "He", 1);
    ArriveNow();
  };
  attack();
  EXPECT_EQ(Place().CountryID, 1u) << "five ships hold out";
  EXPECT_GT(Place().DefendNum, 0u);
  // Sinks all five and clears their repair times too, so that none recovers before the next attack
  // arrives.
  for (const auto& ship : Own(0)->WarshipList) ship->CurHp = ship->RecoverEndTime = ship->RecoverStartTime = 0;
  const int letters = Letters(54);
  attack();
  EXPECT_EQ(Place().CountryID, kEnemy);
  EXPECT_EQ(Own(0)->Status, std::uint32_t(standin::kWaits));
  EXPECT_EQ(Letters(54), letters + 1) << "he is told, also when he is away";
}

TEST_F(Places, BringWhatTheirPageSaysWhileTheyAreHeld) {
  GiveTo(kEnemy, 0);
  Storm(0);
  const auto reward = GetMetaData<StdSLGWarMapReward>(GetMetaData<StdSLGWarMap>(int(kFishery))->MapRewardID);
  const auto medal = std::uint32_t(reward->OccupyRewardTypeID1);
  const std::uint32_t before = standin::HeldOf(room, medal);
  const auto collect = [&] { (*standin::FindAnswer(CSM_SLGWAR_GET_STATIONED_REWARD))(room, ""); };
  collect();
  EXPECT_EQ(standin::HeldOf(room, medal), before) << "too early";
  // Moves the start of the holding back by two reward periods, as if that time had passed.
  room.Number(standin::kHeldSince, kFishery) -= 2 * reward->OccupyRewardCD;
  collect();
  collect();
  // Two periods are due and collected twice in a row. With 10 a period that is 20 or a little
  // more; 40 would mean that the second call paid again.
  EXPECT_GE(standin::HeldOf(room, medal), before + 2 * std::uint32_t(reward->OccupyRewardTypeNum1));
  EXPECT_LT(standin::HeldOf(room, medal), before + 4 * std::uint32_t(reward->OccupyRewardTypeNum1)) << "once";

  room.Number(standin::kHeldSince, kFishery) -= reward->OccupyRewardCD;
  const std::uint32_t held = standin::HeldOf(room, medal);
  // Nobody collects here. Leaving has to pay out the period that has passed since.
  standin::GoHome(room, Own(0));
  EXPECT_GT(standin::HeldOf(room, medal), held) << "what it brought until he left is his";
}

TEST_F(Places, SuppliesThatHelpNobodyAreKept) {
  enum { kRecover = 1, kHurry, kDemolish };
  struct Case {
    int kind;
    List<Text> teams;
    List<std::uint32_t> grids;
  };
  // The place belongs to his own country and the team is whole and at anchor, so none of the three
  // supplies has anything to act on.
  GiveTo(1, 1);
  for (const Case& one : {Case{kRecover, {Team(0)}, {}}, {kHurry, {Team(0)}, {}}, {kDemolish, {}, {kFishery}}}) {
    const std::uint32_t held = HeldFor(one.kind);
    Use(one.kind, one.teams, one.grids);
    EXPECT_EQ(HeldFor(one.kind), held) << one.kind;
  }
  GiveTo(kEnemy, 2);
  // One ship without a commander against two guards, so that the team surely loses and has damage
  // to repair.
  Own(0)->WarshipList.resize(1);
  Own(0)->CommandID = 0;
  Storm(0);
  EXPECT_EQ(Place().CountryID, kEnemy);
  const std::uint32_t held = HeldFor(kRecover);
  Use(kRecover, {Team(0)});
  EXPECT_EQ(HeldFor(kRecover), held - 1);
  Use(kRecover, {Team(0)});
  EXPECT_EQ(Own(0)->WarshipList[0]->CurHp, Own(0)->WarshipList[0]->MaxHp) << "half of it each time";
}

TEST_F(Places, AGatheringHoldsThoseWhoJoinedAndIsPaidOnceTheFreeOnesAreGone) {
  const auto own = [&] {   // strangers call some, too
    return FindBy(War().Kept(SCM_SLGWAR_FIGHTGROUP_LIST).FightGroups, &TFightGroup::Originator, room.role);
  };
  const auto teams = [&] {
    standin::Room war = War();
    return standin::MapTeamOf(war, own()->MapTeamID).SLGWarTeams;
  };
  const std::uint32_t orders = standin::HeldOf(room, kMusterOrder);
  // Two gatherings are free and the third costs an order. The same number also picks the team, so
  // the third is called by Team(1).
  for (const std::uint32_t paid : {0, 0, 1}) {
    SendSLGStartFightGroup(kFishery, 0, {Team(paid)}, 0);
    EXPECT_EQ(standin::HeldOf(room, kMusterOrder), orders - paid);
    ASSERT_EQ(teams().size(), 1u) << "his own";
    // The paid gathering stays open for the checks after the loop, while the free ones sail and
    // return so that Team(0) can be used again.
    if (paid) continue;
    GiveTo(kEnemy, 0);
    SendSLGWarGetFightGroupDepart(own()->FightGroupID);
    ArriveNow();
    standin::GoHome(room, Own(0));
  }
  const auto rally = own();
  lobby.world.MoveClock("1 minute");
  ASSERT_EQ(teams().size(), 2u) << "somebody joins";
  EXPECT_EQ(rally->PlayerNum, 2u);
  // His own team is the first in the list, so the one at index 1 is the stranger who joined.
  SendSLGWarFightGroupKick(rally->FightGroupID, {ToText(teams()[1]->TeamID)});
  EXPECT_EQ(teams().size(), 1u);
  EXPECT_EQ(rally->PlayerNum, 1u);
}

TEST_F(Places, AGatheringThatFightsNobodyIsPaidBack) {
  const std::uint32_t orders = standin::HeldOf(room, kMusterOrder);
  const auto call = [&] {
    // Marks both free gatherings as used, so that each call costs an order and there is something
    // to pay back.
    room.Number(standin::kFreeRallies) = 2;
    GiveTo(kEnemy, 0);
    SendSLGStartFightGroup(kFishery, 0, {Team(0)}, 0);
    EXPECT_EQ(standin::HeldOf(room, kMusterOrder), orders - 1);
    return ToText(
        FindBy(War().Kept(SCM_SLGWAR_FIGHTGROUP_LIST).FightGroups, &TFightGroup::Originator, room.role)->FightGroupID);
  };
  SendSLGCannelFightGroup(call());
  EXPECT_EQ(standin::HeldOf(room, kMusterOrder), orders) << "he called it off";
  SendSLGWarGetFightGroupDepart(call());
  // While the fleet is under way the place goes to his own country, which leaves nobody to fight
  // on arrival.
  GiveTo(1, 0);
  ArriveNow();
  EXPECT_EQ(standin::HeldOf(room, kMusterOrder), orders) << "others of his country were quicker";
  standin::GoHome(room, Own(0));
  SendSLGWarGetFightGroupDepart(call());
  ArriveNow();
  // This time the place is still the enemy's when the fleet arrives, so the order stays spent.
  EXPECT_EQ(standin::HeldOf(room, kMusterOrder), orders - 1);
}

TEST_F(Places, SuppliesForAnHourLastTwoHoursIfTwoAreUsed) {
  constexpr int kStrengthen = 4;
  for (int hours = 1; hours <= 2; ++hours) {
    Use(kStrengthen, {Team(0)});
    // Both uses are seen in the same effect: its end lies 3600 seconds ahead after the first and
    // 7200 after the second, with 2 seconds of leeway.
    EXPECT_NEAR(Own(0)->Effects[0]->EndTime, lobby.world.Time() + 3600 * hours, 2);
  }
}
