// What becomes of a battle, and of what it has cost, when a captain's line or client is lost.
#include "core/lookups/match_modes.h"
#include "data/global/records.h"
#include "messages/PROTO_ACTION.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_DIAMOND_BATTLE.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_INDIVIDUAL_RACE.h"
#include "messages/PROTO_MYCAREER.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "messages/PROTO_SOCIAL_TEAM_PVP.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WORLDBOSS.h"
#include "messages/WARSHIP.h"
#include "tables/StdIndividualRace.h"
#include "tables/StdWorldBoss.h"
#include "tests/fixtures/captains_at_sea.h"
#include "tools/standin/servers/topics/matches/seats.h"
#include "tools/standin/servers/world/purse.h"
using namespace standin;

namespace {
// Cuts captains off from battles as they load, fight or have sunk, and checks whether they find
// the battle again, get back what it cost, and how it counts on the ladder. The fixtures override
// Hear, where messages to a captain arrive, to choose how far he follows a match start: not at
// all, as far as the login, or aboard. A line is lost by emptying the account's send function or
// by an isThere that returns false; Pass then lets time run for the battle to notice. Seats in the
// lobby's state show which battles are still held.
struct LostClients : CaptainsAtSea {
  void Hear(const std::string& role, Command command, const std::string& body) override {
    if (command != Command(PROTO_MATCH::SM_ROOM_MATCH_START)) return;
    ++starts;
    if (!comes) return;
    Room sea = AtSea(role);   // and loads
    // The room holds for as long as its number is the latest one: logged in as connection 1, she
    // is gone once a test or a later login raises connections to 2.
    sea.isThere = [connection = ++connections, this] { return connection == connections; };
    Ask(sea, PROTO_ARENA_MAIN::CM_LOGIN,
        {.roleid = role, .token = Decode<PROTO_MATCH::TSM_ROOM_MATCH_START>(body).check_code});
  }
  int starts = 0, connections = 0;
  bool comes = false;
};
}

// Before he has sailed: he has paid for it.
TEST_F(LostClients, FindTheBattleThatTheyWereLoading) {
  for (const bool arrived : {false, true}) {
    starts = 0;
    comes = arrived;
    Room ann = RoomOf("ann");
    Ask(ann, PROTO_MATCH::CM_ROOM_MATCH_ENTER, {.ShipID = 11012});
    Pass(10);
    ASSERT_EQ(starts, 1);
    ++connections;   // hers is cut
    Pass(10);
    // Asking from the lobby again makes the server repeat the start, which is the second one that
    // Hear counts.
    Ask(ann, PROTO_ROOM_MAIN::CM_READY);
    EXPECT_EQ(starts, 2) << arrived;
    Room sea = AtSea(ann.role);
    Ask(sea, PROTO_ARENA_LOGIC::CM_QUIT);
    Pass(200);
  }
}

namespace {
struct LostBattles : CaptainsAtSea {
  LostBattles() : CaptainsAtSea({"ann"}) {}
  void Hear(const std::string& role, Command command, const std::string& body) override {
    if (command == PROTO_DIAMOND_BATTLE::SM_DIAMOND_BATTLE_INFO)
      melee = *Decode<PROTO_DIAMOND_BATTLE::TSM_DIAMOND_BATTLE_INFO>(body).DB_info;
    if (command == PROTO_STAMINA::SM_STAMINA) fuelTold = Decode<PROTO_STAMINA::TSM_STAMINA>(body).Value;
    // The base fixture brings him fully aboard. Skipping it for a match start is what keeps him
    // out or leaves him loading; other messages still go there.
    if (command != Command(PROTO_MATCH::SM_ROOM_MATCH_START) || comes == Aboard)
      return CaptainsAtSea::Hear(role, command, body);
    Room sea = AtSea(role);
    if (comes == Loading)
      Ask(sea, PROTO_ARENA_MAIN::CM_LOGIN,
          {.roleid = role, .token = Decode<PROTO_MATCH::TSM_ROOM_MATCH_START>(body).check_code});
  }
  std::uint32_t Held(std::uint32_t item) { return HeldOf(ann, item); }
  // Needs her afloat, as the result of AfloatShip is dereferenced; the damage is far beyond what a
  // ship can take.
  void SinkHer() { Battle().Harm({.victim = *Battle().AfloatShip(Battle().IndexOf(0)), .damage = 1e9f}); }

  Room ann = RoomOf("ann");
  const std::uint32_t ship = ann.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships[0]->StdWarshipID;
  PROTO_DIAMOND_BATTLE::TDiamondBattle melee;
  std::uint32_t fuelTold = 0;
  enum { NotAtAll, Loading, Aboard } comes = Aboard;   // how far he gets
};
}

// The line is lost as it begins or amid it, and comes back when it is over. Who leaves it himself has had his battle;
// if he was sunk, he still reads how it ended, with its prizes.
TEST_F(LostBattles, GiveBackWhatTheyHaveTaken) {
  const auto fuel = [&] { return ann.Kept(PROTO_STAMINA::SM_STAMINA).Value; };
  const auto pennant = std::uint32_t(GetMetaData<StdIndividualRace>(1)->CurrencyItemId);
  constexpr std::uint32_t kTicket = 1300301, kLastShip = 801, kFloor = 1, kTower = 1;
  Give(ann, kTicket, 3);
  world.MoveClock("tomorrow");
  world.MoveClock(GetMetaData<StdWorldBoss>(1)->BossStartTime1);
  Ask(ann, PROTO_WORLDBOSS::CM_WORLDBOSS_INFO);
  Ask(ann, PROTO_FESTIVAL_PVE::CSM_FESTIVAL_PVE_INFO);
  // Here sail pays for a battle and starts it, and left reads what remains of the stake, as a
  // number that falls when he pays.
  const struct {
    const char* what;
    std::function<void()> sail;
    std::function<std::uint32_t()> left;
  } all[] = {
      {"a match's fuel", [&] { Ask(ann, PROTO_MATCH::CM_ROOM_MATCH_ENTER, {.ShipID = ship, .Mode = 1}); }, fuel},
      {"a try at the world's beast", [&] { Ask(ann, PROTO_WORLDBOSS::CM_WORLDBOSS_ENTER, {.ship_id = ship}); },
       [&] { return ann.Kept(PROTO_WORLDBOSS::SM_WORLDBOSS_INFO).times; }},
      {"an entry to the tower",
       [&] {
         Ask(ann, PROTO_FESTIVAL_PVE::CSM_FESTIVAL_PVE_BATTER,
             {.FestivalPveID = kTower, .MainShipStdID = ship, .Layer = kFloor});
       },
       [&] {
         const auto& floors =
             ann.Kept(PROTO_FESTIVAL_PVE::SCM_FESTIVAL_PVE_INFO).FestivalPveInfo[0]->ClimbingTower->Layers;
         const auto floor = FindBy(floors, &PROTO_FESTIVAL_PVE::TLayer::Layer, kFloor);
         // The tower counts entries made, not those left, so the count is turned round: one entry
         // gives 99, and a floor without a record gives 100.
         return 100 - (floor ? floor->TodayJoinNum : 0);
       }},
      {"a melee's ticket",
       [&] {
         using namespace PROTO_DIAMOND_BATTLE;
         Ask(ann, CM_DIAMOND_BATTLE_ENTER, {.DiamondBattleStdid = kLastShip});
         // The ships on offer came with the answer to the request above, where Hear stored them in
         // melee.
         Ask(ann, CM_DIAMOND_BATTLE_SHIP_SELECT,
             {.DiamondBattleStdid = kLastShip, .WarshipStdid = melee.Select_Ship_list[0]->WarshipStdid});
         Ask(ann, PROTO_MATCH::CM_DIAMOND_BATTLE_MATCH_ENTER, {.DiamondBattleStdid = kLastShip});
       },
       [&] { return Held(kTicket); }},
      {"a race's pennant",
       [&] {
         Ask(ann, PROTO_INDIVIDUAL_RACE::CM_ASK_JOIN_IRACE);
         Pass(1);
         Ask(ann, PROTO_INDIVIDUAL_RACE::CM_ACCEPT_IRF_INVITE);
       },
       [&] { return Held(pennant); }},
  };
  enum Way { AsItBegins, Amid, ByLeaving, BySinkingAndLeaving };
  auto& line = world.OfAccount("ann").send;
  for (const auto& [what, sail, left] : all)
    for (const Way way : {AsItBegins, Amid, ByLeaving, BySinkingAndLeaving}) {
      const bool isLost = way == AsItBegins || way == Amid;
      reports.clear();
      const std::uint32_t before = left();
      const bool isMelee = std::string(what).starts_with("a melee");
      comes = way == AsItBegins ? NotAtAll : Aboard;
      sail();
      Pass(20);
      // Unless the battle has cost something, the comparison of before and after further down
      // would prove nothing.
      EXPECT_LT(left(), before) << what;
      const auto send = line;
      if (!isLost) {
        Room sea = AtSea(ann.role);
        if (way == BySinkingAndLeaving) SinkHer();
        Ask(sea, PROTO_ARENA_LOGIC::CM_QUIT);
      } else {
        line = nullptr;
        if (way == Amid) Battle().Harm({.victim = *Battle().AfloatShip(1), .damage = isMelee ? 1e9f : 0});
      }
      // Having sunk, he gets his report when the others have fought it out, which takes longer
      // than clearing up after a lost or abandoned battle.
      Pass(way == BySinkingAndLeaving ? 1000 : 200);
      line = send;
      EXPECT_TRUE(ann.State<Seats>().byCode.empty()) << what << ", " << way;
      EXPECT_EQ(left() == before, isLost) << what << ", " << way;
      EXPECT_EQ(reports.contains(ann.role), way == BySinkingAndLeaving) << what << ", " << way;
      // Further starts must not give the same stake back again.
      for (int starts = 0; starts < 2; ++starts) Happen(EachStart, ann);
      EXPECT_EQ(left() == before, isLost) << what << ", " << way << ": only once";
    }
}

TEST_F(LostBattles, CountOnTheLadderAsTheyEndUnlessHeHasLeftThemAfloat) {
  gWishes.ends = "won";
  gWishes.seconds = 100;
  auto& role = *ann.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  // From 1000, a lost line changes nothing, leaving afloat costs 12, and leaving after he was sunk
  // lets the win count: 18 more, or 24 for the best captain.
  const struct {
    bool isLost, isSunk;
    List<std::int64_t> scores;   // the best captain has more
  } all[] = {{true, false, {1000}}, {true, true, {1000}}, {false, false, {988}}, {false, true, {1018, 1024}}};
  for (const auto& [isLost, isSunk, scores] : all) {
    role.LadderScore = role.LadderScore_single = 1000;
    Ask(ann, PROTO_MATCH::CM_ROOM_MATCH_ENTER, {.ShipID = ship, .Mode = emMatchMode_Athletics});
    Pass(30);
    ASSERT_FALSE(ann.State<Seats>().byCode.empty());
    Room sea = AtSea(ann.role);
    if (isSunk) SinkHer();
    // Only the battle takes him for lost; his account can still send requests from the lobby. Who
    // leaves does it twice, and the second touch must not cost him another 12.
    if (isLost)
      Battle().CaptainOf(Battle().IndexOf(0))->isThere = [] { return false; };
    else
      for (int touch = 0; touch < 2; ++touch) Ask(sea, PROTO_ARENA_LOGIC::CM_QUIT);
    EXPECT_EQ(bool(SeatAtSea(ann)), isLost) << "he may sail anew at once";
    Ask(ann, PROTO_SOCIAL_TEAM_PVP::CSM_TEAMPVP_CREATE, {.Team_Mode = 1});   // which that battle doesn't count for
    Pass(200);
    ASSERT_TRUE(ann.State<Seats>().byCode.empty());
    EXPECT_TRUE(scores.Contains(role.LadderScore)) << role.LadderScore << isLost << isSunk;
    // He had entered alone, so the single score moves along, though he is in a team by the time it
    // ends.
    EXPECT_EQ(role.LadderScore_single, role.LadderScore) << isLost << isSunk;
    Ask(ann, PROTO_SOCIAL_TEAM::CSM_TEAM_DELETE, {});
  }
}

// His client is another one by then.
TEST_F(LostBattles, TellWhatComesBackToWhoeverIsThere) {
  Room lost = ann;
  lost.isThere = [] { return false; };
  lost.send = [](Command, const std::string&) {};
  comes = NotAtAll;
  Ask(lost, PROTO_MYCAREER::CSM_MYCAREER_BATTER, {.customs_id = 1101, .shipid = ship});
  // Cleared after the stake is paid, so that the value can only come from a message sent to the
  // present client.
  fuelTold = 0;
  Pass(200);
  EXPECT_EQ(fuelTold, ann.Kept(PROTO_STAMINA::SM_STAMINA).Value);
}

// His word takes its time, and his ship comes back by herself.
TEST_F(LostBattles, AreNotLeftByWhoSaidSoAsHeWasSunk) {
  gWishes = {.mode = WARSHIP::emBattleType_Die, .seconds = 100, .ends = "won"};
  auto& role = *ann.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  // A second after her return his leaving still counts as that of a sunk captain, and the win
  // raises his score; after ten seconds he leaves a ship afloat and gains nothing.
  for (const int seconds : {1, 10}) {   // since she came back
    role.LadderScore = 1000;
    Ask(ann, PROTO_MATCH::CM_ROOM_MATCH_ENTER, {.ShipID = ship, .Mode = emMatchMode_Athletics});
    Pass(30);
    Room sea = AtSea(ann.role);
    SinkHer();
    while (!Battle().AfloatShip(Battle().IndexOf(0))) Pass(1);
    Pass(seconds);
    Ask(sea, PROTO_ARENA_LOGIC::CM_QUIT);
    Pass(200);
    EXPECT_EQ(role.LadderScore > 1000, seconds == 1) << role.LadderScore;
  }
}

// It began before five in the morning, and ended afterwards.
TEST_F(LostBattles, GiveBackABoughtEntryOnTheNextDay) {
  using namespace PROTO_FESTIVAL_PVE;
  constexpr std::uint32_t kFree = 3;
  Ask(ann, CSM_FESTIVAL_PVE_INFO);
  auto& floors = ann.Kept(SCM_FESTIVAL_PVE_INFO).FestivalPveInfo[0]->ClimbingTower->Layers;
  auto& send = world.OfAccount("ann").send;
  // With 3 entries fought the next one uses up the bought one; with 2 a free one is left, and the
  // bought one stays untouched.
  for (const std::uint32_t fought : {kFree, kFree - 1})
    for (const bool isLost : {true, false}) {
      floors = {TLayer{.Layer = 1, .TodayJoinNum = fought, .TodayBuyNum = 1}};
      Ask(ann, CSM_FESTIVAL_PVE_BATTER, {.FestivalPveID = 1, .MainShipStdID = ship, .Layer = 1});
      Pass(20);
      Happen(EachMorning, ann);
      const auto line = send;
      Room sea = AtSea(ann.role);
      if (isLost)
        send = nullptr;
      else
        Ask(sea, PROTO_ARENA_LOGIC::CM_QUIT);
      Pass(200);
      send = line;
      // The morning has already set the count to zero, so a returned entry mustn't be taken off it
      // once more.
      EXPECT_EQ(floors[0]->TodayJoinNum, 0u);
      // Only 3 fought and left by himself ends at 0: the bought entry is spent. If the line was
      // lost it comes back, though the day has changed.
      EXPECT_EQ(floors[0]->TodayBuyNum, isLost || fought < kFree ? 1u : 0u) << fought << isLost;
    }
}

// His client was started again, and is still loading the battle as it is won.
TEST_F(LostBattles, PayWhoeverIsOnHisWayBackAsTheyEnd) {
  SeaBattle& battle = BeginMission(ann, {.ship = int(ship), .fleets = {.enemies = {{.name = "Ben", .ship = 11012}}}});
  Pass(20);
  battle.CaptainOf(battle.IndexOf(0))->isThere = [] { return false; };
  Pass(5);
  // Set before the request, whose answer calls Hear: he logs in but never reports that he has
  // loaded.
  comes = Loading;
  Ask(ann, PROTO_ROOM_MAIN::CM_READY);
  Pass(1);
  ASSERT_FALSE(battle.Captains()[0].hasLoaded);
  SinkEnemies();
  Pass(2);
  EXPECT_TRUE(reports.contains(ann.role));
}

TEST_F(LostBattles, EndThoughTheirTimeStoodStillAsHeLeft) {   // for a scene of their story
  BeginMission(ann, {.ship = int(ship), .fleets = {.enemies = {{.name = "Ben", .ship = 11012}}}});
  Pass(20);
  Room sea = AtSea(ann.role);
  Ask(sea, PROTO_ARENA_LOGIC::CM_SUSPEND, {.state = true});
  Pass(100);
  ASSERT_TRUE(SeatAtSea(ann));
  Ask(sea, PROTO_ARENA_LOGIC::CM_QUIT);
  Pass(10);
  EXPECT_TRUE(ann.State<Seats>().byCode.empty());
}

TEST_F(CaptainsAtSea, NobodyRulesTheTimeOfAnothersBattle) {   // whoever can only leave it has lost his stake
  Room ann = RoomOf("ann"), ben = RoomOf("ben");
  SailTogether(ann, {{.role = ann.role, .ship = 11012}, {.role = ben.role, .ship = 11012, .side = 1}}, {.kind = 7},
               [](int) {});
  Pass(20);
  // Ten seconds pass in the world: a running battle gains about 10 and a stopped one about none,
  // so 5 tells them apart.
  const auto stops = [&](std::uint32_t who) {
    const double before = Battle().Lasted();
    Battle().Hear(who, PROTO_ARENA_LOGIC::CM_SUSPEND, {.state = true});
    Pass(10);
    return Battle().Lasted() < before + 5;
  };
  EXPECT_FALSE(stops(Battle().IndexOf(1)));
  Room sea = AtSea(ben.role);
  const double before = Battle().State().now;
  // The client's clock claims up to 19 hours, 68400 seconds, and the battle's own must hardly
  // move.
  for (int hour = 0; hour < 20; ++hour) Ask(sea, PROTO_ACTION::CM_PING, {.time = {float(3600 * hour)}});
  EXPECT_LT(Battle().State().now, before + 3) << "nor hurries it to its end";
  Battle().OnQuit(Battle().IndexOf(0));
  Battle().OnQuit(Battle().IndexOf(1));
  Pass(10);
  BeginMission(ann, {.ship = 11012, .fleets = {.enemies = {{.name = "Cid", .ship = 11012}}}});
  Pass(20);
  EXPECT_FALSE(stops(Battle().OnLookOn("ben", [] { return true; }, [](Command, const std::string&) {})));
  // Shows that the request does work for the one whose battle it is, or the refusals above would
  // mean little.
  EXPECT_TRUE(stops(Battle().IndexOf(0))) << "her own";
}

TEST_F(LostBattles, BeginOnceForTwoTouches) {
  world.MoveClock("tomorrow");
  world.MoveClock(GetMetaData<StdWorldBoss>(1)->BossStartTime1);
  Ask(ann, PROTO_WORLDBOSS::CM_WORLDBOSS_INFO);
  Ask(ann, PROTO_FESTIVAL_PVE::CSM_FESTIVAL_PVE_INFO);
  Ask(ann, PROTO_FLEET_BOSS::CM_BOSS_INFO);
  Ask(ann, PROTO_FLEET_BOSS::CM_BOSS_GET_AWARD);
  const std::function<void()> all[] = {
      [&] { Ask(ann, PROTO_WORLDBOSS::CM_WORLDBOSS_ENTER, {.ship_id = ship}); },
      [&] {
        Ask(ann, PROTO_FESTIVAL_PVE::CSM_FESTIVAL_PVE_BATTER, {.FestivalPveID = 1, .MainShipStdID = ship, .Layer = 1});
      },
      [&] { Ask(ann, PROTO_MYCAREER::CSM_MYCAREER_BATTER, {.customs_id = 1101, .shipid = ship}); },
      [&] { Ask(ann, PROTO_FLEET_BOSS::CM_BOSS_ENTER_SINGLE, {.shipid = ship}); }};
  for (const auto& sail : all) {
    // No time passes between the two, so the first has to have taken the seat by the time the
    // second is answered.
    for (int touch = 0; touch < 2; ++touch) sail();
    EXPECT_EQ(ann.State<Seats>().byCode.size(), 1u);
    ann.State<Seats>().byCode.clear();
  }
}

TEST_F(LostBattles, KeepWhoeverWasStillLoadingThem) {   // no other one may call him meanwhile
  comes = Loading;
  SeaBattle& battle = BeginMission(ann, {.ship = int(ship)});
  battle.CaptainOf(battle.IndexOf(0))->isThere = [] { return false; };
  // His client is gone before it has loaded, yet the seat stays his until he quits.
  EXPECT_TRUE(SeatAtSea(ann));
  Room sea = AtSea(ann.role);
  Ask(sea, PROTO_ARENA_LOGIC::CM_QUIT);
  EXPECT_FALSE(SeatAtSea(ann));
}
