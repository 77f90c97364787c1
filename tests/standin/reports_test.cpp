// What captains get for a battle: the report says it, the purse has it, the tasks know of it.
#include <gtest/gtest.h>

#include "core/lookups/report_fields.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_LADDER.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_MEDAL_WALL.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROLETITLE.h"
#include "messages/PROTO_TASK.h"
#include "messages/PROTO_TIPOFF.h"
#include "messages/PROTO_VIP.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdRandomWarshipTaskTask.h"
#include "tables/StdSports.h"
#include "tools/standin/servers/topics/matches/ladder.h"
#include "tools/standin/servers/topics/matches/reports.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/topics/player/profiles.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;
using namespace PROTO_MATCH;
using PROTO_ROLE::SM_ROLE_INFO;

namespace {
// Ann fights one battle, and its end calls Settle, which pays her room and sends the report to
// told. Some tests let the battle run out; others call Settle themselves to choose the winner or
// to settle the same battle again under other conditions.
struct Homecoming : testing::Test {
  static void SetUpTestSuite() { OpenMetaData(); }
  Homecoming() {
    // Drops whatever is put off until later, so that nothing but the steps of a test changes the
    // room.
    room.after = [](float, const std::function<void()>&) {};
    room.Kept(PROTO_VIP::SM_VIP_LEVEL) = {};   // which would add to each pay
    world.MoveClock("Monday 12:00");           // and so would its hour
    captain.send = [this](Command command, const std::string& body) { told.push_back({command, body}); };
    // Her messages from the sea are thrown away here; told gets those that go through her
    // account's line.
    battle.OnLogin(1, room.role, [] { return true; }, [](Command, const std::string&) {});
    battle.OnLoaded(1);
    battle.onEnd.push_back([this](int winner) { Settle(room, battle, battle.Captains()[0], winner); });
  }
  // Reads from the back, as several tests settle more than once. It throws when there is none, so
  // that a test can't go on with an empty report.
  TSM_ROOM_BATTLE_REPORT Report() const {   // the last one
    for (auto one = told.rbegin(); one != told.rend(); ++one)
      if (one->first == SM_ROOM_BATTLE_REPORT) return Decode<TSM_ROOM_BATTLE_REPORT>(one->second);
    throw GameError("there is no report");
  }
  // World, captain and room each build on the one before, so the order matters.
  const Scenario scenario = ReadScenario(SCENARIOS "/player.txt");
  World world{scenario};
  Captain& captain = world.OfAccount("ann");
  Room room = world.RoomOf(captain);
  SeaBattle battle{"Dawnmist", {{.name = "Ann", .ship = 11012}}, 0, 2};
  // Kept in the order of sending, since some tests ask what came before the report or how often
  // something came.
  List<std::pair<Command, std::string>> told;
};
}

TEST_F(Homecoming, PaysWhatTheReportSays) {
  room.Kept(PROTO_TASK::SM_LIST);
  constexpr std::uint32_t kHonour = 2108;
  const std::uint32_t gold = room.Kept(SM_ROLE_INFO).RoleInfo->Gold;
  std::uint32_t honour = AmountOf(room, WARSHIP::ECurrencyType_Honor);
  // Long enough for the battle to run out, which the next line makes sure of.
  battle.Pass(700);
  ASSERT_TRUE(battle.IsOver());
  // The first report, because its place in the list is checked as well.
  const auto sent =
      std::find_if(told.begin(), told.end(), [](auto& one) { return one.first == SM_ROOM_BATTLE_REPORT; });
  ASSERT_GE(sent - told.begin(), 2) << "after the two records";
  ASSERT_NE(sent, told.end());
  const auto report = Decode<TSM_ROOM_BATTLE_REPORT>(sent->second);
  ASSERT_EQ(report.Players.size(), 12u);
  const TReportPlayer& own = *report.Players[0];
  EXPECT_EQ(own.RoleID, room.role);
  std::uint32_t earned = 0;
  // Adds up the gold, type 1, from the usual awards and from those for the best of a side.
  for (const auto* awards : {&own.Awards, &own.MVP_Awards})
    for (const auto& award : *awards)
      if (award->Type == 1) earned += award->Count;
  // The doubled part isn't in the two lists above, so the first award, the gold, is added once
  // more: 100 in the list would mean 200 earned.
  if (!own.Mul_Awards.empty()) earned += own.Awards[0]->Count;   // the day's first victory pays double
  EXPECT_EQ(room.Kept(SM_ROLE_INFO).RoleInfo->Gold, gold + earned);
  EXPECT_GT(earned, 0u);
  // Honour is listed among the items but held as a currency, so it goes into the sum; the other
  // items must lie in the store.
  for (const auto& item : own.DropItems)
    if (item->stdId == kHonour)
      honour += item->num;
    else
      EXPECT_TRUE(ItemOfKind(room, item->stdId)) << item->stdId;
  EXPECT_EQ(AmountOf(room, WARSHIP::ECurrencyType_Honor), honour);
  const auto tasks = room.Kept(PROTO_TASK::SM_LIST).tasks;
  EXPECT_TRUE(std::ranges::any_of(tasks, [](auto& task) { return task->progress > 0; }));
}

TEST_F(Homecoming, WhoseLineWasLostAsTheBattleEndedReadsItsReportOnceHeIsBack) {
  // Takes the line away and keeps it for later; with no line nothing can be told while the battle
  // ends.
  const auto hear = std::exchange(captain.send, nullptr);
  battle.Pass(700);
  captain.send = hear;
  ASSERT_TRUE(told.empty());
  // Coming back is what delivers the report that had to wait.
  world.Enter(captain);
  EXPECT_EQ(Report().Players.size(), 12u);
  const auto ofBest = std::ranges::count(told, Command(SM_ROOM_REPORT_SHIP), [](auto& one) { return one.first; });
  EXPECT_EQ(ofBest, 2);
}

TEST_F(Homecoming, TheBestOfEachSideIsItsFirstInTheList) {
  battle.Pass(700);
  // Pairs compare their first half first: three kills with little damage stand above two with
  // much, and damage decides between equal kills.
  const auto deeds = [](const TReportPlayer& one) {
    return std::pair(DeedIn(one, EReportField_AtkKill), DeedIn(one, EReportField_AtkOut));
  };
  const TSM_ROOM_BATTLE_REPORT report = Report();
  // Each best one is held against his own side, not against the enemy's; meeting himself does no
  // harm, as equal is enough.
  for (const auto& best : report.Players)
    for (const auto& other : report.Players)
      if (best->is_mvp && other->Camp == best->Camp) {
        EXPECT_GE(deeds(*best), deeds(*other));
      }
}

TEST_F(Homecoming, FillsANewcomersPage) {
  // Clears what the scenario brings, so that the page shows this one battle.
  room.Kept(PROTO_WARSHIP::SM_QUERY_ADEPT) = {};
  room.Kept(PROTO_WARSHIP::SM_TOTAL, 0).Totals.clear();
  const auto points = room.Kept(SM_ROLE_INFO).RoleInfo->Score;
  battle.Pass(700);
  const Profile page = ProfileOf(room);
  EXPECT_EQ(page.AdeptWarshipID, 11012u);
  EXPECT_EQ(page.AdeptWarshipFightCount, 1u);
  // After a single battle the highest damage and the sum of all damage are the same number.
  EXPECT_EQ(TotalOf(page, WARSHIP::E_WARSHIP_TOTAL_AtkOutMax), TotalOf(page, WARSHIP::E_WARSHIP_TOTAL_AtkOut));
  EXPECT_GT(page.Score, points);
  EXPECT_EQ(room.Kept(PROTO_WARSHIP::SM_COLLECTION_INFO).WarshipReportLog.back()->WarshipStdId, 11012u);
}

TEST_F(Homecoming, GivesNothingToThoseWhoLeftEarlyButALoss) {
  // Reads the total afresh and gives 0 when there is none yet, as after the clearing below.
  const auto fought = [&] {
    for (const auto& total : room.Kept(PROTO_WARSHIP::SM_TOTAL, WARSHIP::E_TOTAL_TYPE_Global).Totals)
      if (total->total_id == WARSHIP::E_WARSHIP_TOTAL_FightCount) return total->total_value;
    return std::uint64_t(0);
  };
  using namespace PROTO_TASK;
  constexpr std::uint32_t kTenBattles = 2001;   // an achievement
  room.Kept(PROTO_WARSHIP::SM_TOTAL, WARSHIP::E_TOTAL_TYPE_Global).Totals.clear();
  room.Kept(PROTO_TASK::SM_LIST).tasks = {TTaskInfo{.taskid = kTenBattles, .status = ETaskStatus_runing}};
  battle.Pass(100);
  battle.OnQuit(1);
  // The battle goes on without her, and its end must send her nothing.
  battle.Pass(700);
  EXPECT_TRUE(told.empty());
  CountAsLost(room, battle, battle.Captains()[0]);
  // Counted once, by CountAsLost; 2 would mean that the end of the battle had counted her as well.
  EXPECT_EQ(fought(), 1u);
  EXPECT_EQ(room.Kept(PROTO_TASK::SM_LIST).tasks[0]->progress, 1u);
}

TEST_F(Homecoming, WhoeverLeavesADuelHasLostIt) {
  constexpr int kCruiser = 11012;
  SeaBattle duel{"Dawnmist", {{.name = "Ann", .ship = kCruiser}, {.name = "Ben", .ship = kCruiser}}, 0, 2, false};
  // This told is a counter and hides the fixture's list.
  int won = 0, told = 0;
  duel.onEnd.push_back([&](int winner) { won = winner; });
  for (const std::uint32_t index : {1u, 2u}) {
    duel.OnLogin(
        index, "", [] { return true; },
        [&](Command command, const std::string&) { told += command == PROTO_ARENA_LOGIC::SM_FIGHT_NOTICE; });
    duel.OnLoaded(index);
  }
  duel.Pass(20);
  EXPECT_EQ(won, 0);
  duel.OnQuit(1);
  // Forgets the notices so far, so that the one counted below was caused by the leaving.
  told = 0;
  duel.Pass(22);
  EXPECT_EQ(told, 1) << "why it ends";
  // The notice comes first and the end some time after it, so the winner is asked for only now.
  duel.Pass(25);
  EXPECT_EQ(won, 2);
}

TEST_F(Homecoming, ASideIsntLeftWhileOneOfHersWasSunkBeforeHeWentHome) {
  constexpr int kCruiser = 11012, kWholeSide = 2, kAll = 4;
  // Two of four is the whole first side. Gone unhurt, they leave the victory to side 2; with one
  // of them sunk before, the battle goes on. When all four go, nobody wins, unless one was sunk in
  // battle: then his side, 1, counts as the one that wasn't left.
  const struct {
    bool isSunk;   // the first one, before he goes home
    int gone;
    bool isOver;
    int winner;   // 0: nobody
  } all[] = {{false, kWholeSide, true, 2}, {true, kWholeSide, false, 0}, {false, kAll, true, 0}, {true, kAll, true, 1}};
  for (const auto& [isSunk, gone, isOver, winner] : all) {
    List<SeaCaptain> captains(kAll, {.ship = kCruiser});
    // Whole division puts 0 and 1 on side 0, 2 and 3 on side 1. Winners are counted from 1, so
    // side 0 wins as 1.
    for (int i = 0; i < kAll; ++i) captains[std::size_t(i)].side = i / kWholeSide;
    SeaBattle battle{"Dawnmist", captains, 0, 2, false};
    int won = 0;
    battle.onEnd.push_back([&](int side) { won = side; });
    for (std::size_t i = 0; i < kAll; ++i) {
      battle.OnLogin(battle.IndexOf(i), "", [] { return true; }, [](Command, const std::string&) {});
      battle.OnLoaded(battle.IndexOf(i));
    }
    battle.Pass(20);
    // Far more damage than a ship can bear. It has to come before the leaving, as that order is
    // what the test is about.
    if (isSunk) battle.Harm({.victim = *battle.AfloatShip(battle.IndexOf(0)), .damage = 1e9f});
    // Leaves in the order of the list, so the first two are one side and not one of each.
    for (int i = 0; i < gone; ++i) battle.OnQuit(battle.IndexOf(std::size_t(i)));
    battle.Pass(25);
    EXPECT_EQ(battle.IsOver(), isOver) << isSunk << gone;
    EXPECT_EQ(won, winner) << isSunk << gone;
  }
}

TEST_F(Homecoming, LetsCaptainsGiveFlowers) {
  using namespace PROTO_TIPOFF;
  Captain& other = world.OfAccount("ben");
  List<Command> heard;
  other.send = [&](Command command, const std::string&) { heard.push_back(command); };
  // Exactly one, so that the first gift empties the store and the second must fail.
  Give(room, 1203015, 1);
  const auto give = [&] {
    const TCM_ROOM_TIP_GIVE_REWARD gift{.TargetID = other.role, .GiveType = 1, .ItemID = 1203015, .ItemCnt = 1};
    (*FindAnswer(CM_ROOM_TIP_GIVE_REWARD))(room, Encode(gift));
  };
  give();
  // The giver is answered and the receiver is told; the second gift must not reach the receiver at
  // all.
  EXPECT_EQ(told.back().first, SM_ROOM_TIP_GIVE_REWARD);
  EXPECT_TRUE(heard.Contains(SM_ROOM_TIP_GIVE_REWARD));
  heard.clear();
  give();
  EXPECT_TRUE(heard.empty()) << "he has no more";
}

TEST_F(Homecoming, BringsRanksAndStars) {
  auto& role = *room.Kept(SM_ROLE_INFO).RoleInfo;
  role.Level = 1;
  role.MilitaryRank = 1;
  role.Exp = 0;
  // Not yet enough for the next rank.
  Learn(room, 79);
  EXPECT_EQ(role.MilitaryRank, 1u);
  Learn(room, 481);   // 480 more bring rank 4, and the second star
  EXPECT_EQ(role.MilitaryRank, 4u);
  EXPECT_EQ(role.Level, 2u);
  // 79 and 481 make 560, and the hint's 80 make 640; 160 left over means that the ranks have taken
  // 480.
  EXPECT_EQ(role.Exp, 160u);   // with the hint's 80 for a second ship, which he has
}

TEST_F(Homecoming, ADivisionOfTheLadderPaysOnce) {
  constexpr int kGoldItem = 2101;
  auto& role = *room.Kept(SM_ROLE_INFO).RoleInfo;
  // Pays whatever the scenario's score has already earned, so that the gold below starts from a
  // settled state.
  PayDivisions(room);
  const std::uint32_t gold = role.Gold;
  // A division above the present score whose first reward is gold, as the purse is what the test
  // reads.
  const auto next = FirstRow<StdSports>([&](const StdSports& division) {
    return division.ranktype == 2 && division.min > role.LadderScore_single && division.rewardid1 == kGoldItem;
  });
  role.LadderScore_single = next->min;
  // The second call finds the same score and must pay nothing.
  for (int i = 0; i < 2; ++i) PayDivisions(room);
  EXPECT_EQ(role.Gold, gold + std::uint32_t(next->rewardnum1));
}

TEST_F(Homecoming, TheBattlesOwnTaskPaysWhatItsCardSays) {
  constexpr int kFiveShips = 21;
  const auto row = GetMetaData<StdRandomWarshipTaskTask>(kFiveShips);
  SeaCaptain& self = *battle.CaptainOf(1);
  self.task = kFiveShips;
  // Undone first, then done. The sums held are read anew in each round, so the second isn't
  // measured from the start of the first.
  for (const bool isDone : {false, true}) {
    const auto held = [&](int currency) { return AmountOf(room, std::uint32_t(currency)); };
    const auto merit = held(WARSHIP::ECurrencyType_Military), money = held(row->currency_type);
    self.hasDoneTask = isDone;
    // Camps are 1 and 2, so 3 less her own is the other one: she has lost, and the task pays all
    // the same.
    Settle(room, battle, self, 3 - battle.Fighters()[0].camp);
    // A copy, since the report that Report gives back is gone at the end of the line.
    const TReportPlayer own = *Report().Players[0];
    EXPECT_EQ(own.random_task->id, std::uint32_t(kFiveShips)) << "who hasn't done it reads so";
    EXPECT_EQ(own.random_task->state, isDone);
    // isDone counts as 0 or 1, so one line says both: nothing more, or the whole amount.
    EXPECT_EQ(held(WARSHIP::ECurrencyType_Military), merit + isDone * std::uint32_t(row->Merit));
    EXPECT_EQ(held(row->currency_type), money + isDone * std::uint32_t(row->price));
    EXPECT_EQ(own.random_task->award_value, isDone * std::uint32_t(row->Merit));
    EXPECT_EQ(own.RTask_Awards.size(), std::size_t(isDone));
  }
}

TEST_F(Homecoming, LadderBattlesAboutTowersPayTwice) {
  battle.wishes.kind = kLadderMatch;
  const int camp = battle.Fighters()[0].camp;
  // Settles the same battle under another mode, so that nothing else differs between the two
  // reports.
  const auto report = [&](std::uint32_t mode, int winner) {
    battle.wishes.mode = mode;
    Settle(room, battle, battle.Captains()[0], winner);
    return *Report().Players[0];
  };
  for (const int winner : {camp, 3 - camp}) {
    const TReportPlayer usual = report(WARSHIP::emBattleType_Die, winner),
                        towers = report(WARSHIP::emBattleType_Moba, winner);
    // Points on the ladder double for a victory alone; a defeat must cost no more than usual. The
    // awards below double either way.
    EXPECT_EQ(towers.Ladder_AwardScore, usual.Ladder_AwardScore * (winner == camp ? 2 : 1));
    for (std::size_t i = 0; i < usual.Awards.size(); ++i)
      EXPECT_EQ(towers.Awards[i]->Count, 2 * usual.Awards[i]->Count) << usual.Awards[i]->Type;
    // Asks only for even numbers, which is what doubling leaves whatever was dropped.
    for (const auto& item : towers.DropItems) EXPECT_EQ(item->num % 2, 0u);
  }
}

TEST_F(Homecoming, BoostsAddToTheBasePay) {
  constexpr std::uint32_t kFlagOfPlenty = 1200721, kRibbon = 1200751;
  StartBoost(room, kFlagOfPlenty, 1);
  StartBoost(room, kRibbon, 1);
  battle.wishes.kind = kLadderMatch;   // whose report tells each award
  const std::uint32_t honour = AmountOf(room, WARSHIP::ECurrencyType_Honor);
  battle.Pass(700);
  const auto sent =
      std::find_if(told.begin(), told.end(), [](auto& one) { return one.first == SM_ROOM_BATTLE_REPORT; });
  ASSERT_NE(sent, told.end());
  const TReportPlayer own = *Decode<TSM_ROOM_BATTLE_REPORT>(sent->second).Players[0];
  // Summed by type, as one type may stand in several entries of a list.
  std::map<std::uint32_t, std::uint32_t> base, more;
  for (const auto& award : own.Awards) base[award->Type] += award->Count;
  for (const auto& award : own.Ex_Awards) more[award->Type] += award->Count;
  // Half as much gold and three tenths as much honour, both of the base pay and rounded down: 25
  // would bring 12 and 7.
  EXPECT_EQ(more[1], base[1] / 2);
  EXPECT_EQ(more[3], base[3] * 3 / 10);
  EXPECT_EQ(more.size(), 2u) << "no experience";
  // The extras must reach the purse too, not just the report.
  EXPECT_EQ(AmountOf(room, WARSHIP::ECurrencyType_Honor), honour + base[3] + more[3]);
}

TEST_F(Homecoming, CardsAddToThePayWhatTheirPagesSay) {
  using namespace PROTO_DIAMOND;
  // Replaces all cards by those given, settles, and gives back the report together with the gold
  // that really came in.
  const auto pay = [&](const List<ECardId>& held) {
    auto& cards = room.Kept(SM_CARD_LIST).Cards;
    cards.clear();
    for (const ECardId id : held) cards.push_back(TCard{.Id = id, .Remain = 1});
    const std::uint32_t before = AmountOf(room, WARSHIP::ECurrencyType_Gold);
    Settle(room, battle, battle.Captains()[0], 2);
    return std::pair(TReportPlayer(*Report().Players[0]), AmountOf(room, WARSHIP::ECurrencyType_Gold) - before);
  };
  battle.Pass(15);
  // Without cards first: this is the base from which the shares below are worked out.
  const auto [usual, gold] = pay({});
  const auto [more, moreGold] = pay({ECardId_Member, ECardId_Month, ECardId_SeniorMonth});
  EXPECT_EQ(usual.MCard_Awards.size() + usual.YCard_Awards.size(), 0u);
  // Three cards are held, but two awards are due, one of gold and one of experience.
  ASSERT_EQ(more.MCard_Awards.size() + more.YCard_Awards.size(), 2u);
  const auto base = [&](std::uint32_t type) { return FindBy(usual.Awards, &TValueAward::Type, type)->Count; };
  EXPECT_EQ(more.MCard_Awards[0]->Count, base(1) / 10) << "gold";
  EXPECT_EQ(more.YCard_Awards[0]->Count, base(0) * 3 / 10) << "experience";
  // The gold that came in beyond the usual must be just what the report lists for the card.
  EXPECT_EQ(moreGold - gold, more.MCard_Awards[0]->Count);
}

TEST_F(Homecoming, WhatTeachesMoreCountsOnce) {
  constexpr int kBattleExperience = 211;
  constexpr std::uint32_t kExperience = 0;
  // A fresh battle for each call, settled before any time has passed in it, so that the two
  // results differ by the gain alone.
  const auto learned = [&](float percent) {
    SeaCaptain ann{.name = "Ann", .ship = 11012};
    ann.gains.push_back({.property = kBattleExperience, .value = percent, .unit = "%"});
    SeaBattle quiet{"Dawnmist", {ann}, 0, 2};
    quiet.OnLogin(1, room.role, [] { return true; }, [](Command, const std::string&) {});
    quiet.OnLoaded(1);
    Settle(room, quiet, quiet.Captains()[0], 2);
    const TReportPlayer own = *Report().Players[0];
    std::uint32_t sum = 0;
    // Adds the base and the extras together, or a gain that went into both would pass unseen: 100
    // with 50 per cent must come to 150, not 200.
    for (const auto* awards : {&own.Awards, &own.Ex_Awards})
      for (const auto& award : *awards) sum += award->Type == kExperience ? award->Count : 0;
    return sum;
  };
  EXPECT_EQ(learned(50), learned(0) * 3 / 2);
}

TEST_F(Homecoming, APetAddsToThePayOfItsShip) {
  using namespace PROTO_POKEMON;
  constexpr std::uint32_t kMerit = 2, kHonour = 3,
                          kClockworkJellyfish = 18;   // 9 per cent of both, 0.12 more each level
  room.Kept(SM_POKEMON_LIST).pokemon_list = {
      TPokemonData{.pokemon_stdid = kClockworkJellyfish, .pokemon_lv = 51, .warshipid = 11012}};
  battle.wishes.kind = kLadderMatch;   // whose report tells each award
  battle.Pass(700);
  const auto sent =
      std::find_if(told.begin(), told.end(), [](auto& one) { return one.first == SM_ROOM_BATTLE_REPORT; });
  ASSERT_NE(sent, told.end());
  const auto own = Decode<TSM_ROOM_BATTLE_REPORT>(sent->second).Players[0];
  const auto of = [](const List<Ref<TValueAward>>& awards, std::uint32_t type) {
    for (const auto& award : awards)
      if (award->Type == type) return award->Count;
    return 0u;
  };
  // With no base pay the extra would be 0 as well, and the comparison would prove nothing.
  ASSERT_GT(of(own->Awards, kMerit), 0u);
  // One either way is allowed for rounding.
  for (const std::uint32_t award : {kMerit, kHonour})
    EXPECT_NEAR(of(own->Ex_Awards, award), of(own->Awards, award) * 0.15f, 1) << award;
}

TEST_F(Homecoming, ADaysFirstBattlesPayMoreForSomeShipsAndTitles) {
  constexpr std::uint32_t kKingOfThePeaks = 18;
  // Settles one more battle at each call, so calling it also uses up one of the day's first ones.
  const auto more = [&] {   // gold beside the base pay: per cent for the ship, and for the title
    Settle(room, battle, battle.Captains()[0], 2);
    const TReportPlayer own = *Report().Players[0];
    const auto gold = [](const auto& awards) {
      const auto award = FindBy(awards, &TValueAward::Type, 1u);
      // A list without gold counts as 0, which is what the sixth battle of a day must show.
      return award ? award->Count : 0;
    };
    return std::pair(std::lround(100.f * gold(own.Ex_Awards) / gold(own.Awards)), gold(own.title_Awards));
  };
  world.Meet(captain);
  GiveShip(room, 11012);
  room.Kept(PROTO_ROLETITLE::SM_ROLETITLE_LIST) = {
      .roletileinfo = {PROTO_ROLETITLE::RoleTitleInfo{.titlestdid = kKingOfThePeaks}},
      .equipedtitlestdid = kKingOfThePeaks};
  for (int day = 1; day <= 2; ++day) {
    // Five battles bring 30 per cent for the ship and 3000 gold for the title, and the sixth
    // brings neither; the second day shows that the count begins anew.
    for (int i = 0; i < 5; ++i) EXPECT_EQ(more(), std::pair(30l, 3000u)) << day;
    EXPECT_EQ(more(), std::pair(0l, 0u));
    world.MoveClock("tomorrow");
  }
}

TEST_F(Homecoming, ComradesEarnMoreBesideEachOther) {
  using namespace PROTO_COMPANION;
  // The name has to be the one with which the second captain logs in below, for that is how the
  // two are known as comrades.
  room.Kept(SM_COMPANION_LIST).companion_list = {
      CompanionUnit{.friendid = "ben", .unRelationType = ERelationShip_Battle, .unLevel = 5}};
  // Both on side 0, as the bonus is for those who fight beside each other.
  SeaBattle together{
      "Dawnmist", {{.name = "Ann", .ship = 11012, .side = 0}, {.name = "Ben", .ship = 11012, .side = 0}}, 0, 2};
  for (const int place : {1, 2}) {
    together.OnLogin(place, place == 1 ? room.role : "ben", [] { return true; }, [](Command, const std::string&) {});
    together.OnLoaded(place);
  }
  Settle(room, together, together.Captains()[0], 2);
  const TReportPlayer own = *Report().Players[0];
  ASSERT_EQ(own.Companion_Awards.size(), 2u);   // gold and experience
  // A tenth of the base pay of the same type, rounded down.
  for (const auto& more : own.Companion_Awards)
    EXPECT_EQ(more->Count, FindBy(own.Awards, &TValueAward::Type, more->Type)->Count / 10) << more->Type;
}

TEST_F(Homecoming, ACharmSavesThePointsOfOneLostLadderBattle) {
  using namespace PROTO_LADDER;
  constexpr std::uint32_t kCharm = 1203010;
  const auto heard = [&](const Command& command) {
    return std::ranges::count(told, command, [](auto& one) { return one.first; });
  };
  battle.wishes.kind = kLadderMatch;
  // The end of this battle settles it once, before the charm is in use.
  battle.Pass(700);
  const int winner = 3 - battle.Fighters()[0].camp;
  Give(room, kCharm, 1);
  (*FindAnswer(PROTO_ITEM::CM_ITEM_USE))(
      room, Encode(PROTO_ITEM::TCM_ITEM_USE{.ItemID = ItemOfKind(room, kCharm)->ItemID, .Count = 1}));
  EXPECT_EQ(heard(SM_PROTECT_SCORE_INFO), 1);
  auto& role = *room.Kept(SM_ROLE_INFO).RoleInfo;
  // A copy of the whole role, because settling changes more of it than the points.
  const auto had = role;
  // At 0 a defeat takes no points, so the charm must stay unused.
  role.LadderScore = role.LadderScore_single = 0;
  Settle(room, battle, battle.Captains()[0], winner);
  ASSERT_EQ(heard(SM_PROTECT_SCORE_NOTENOUGH), 0) << "he had none to lose";
  role = had;
  const std::int64_t score = role.LadderScore;
  // Now there are points to lose: they stay as they were, and the charm is spent.
  Settle(room, battle, battle.Captains()[0], winner);
  EXPECT_EQ(role.LadderScore, score);
  EXPECT_EQ(heard(SM_PROTECT_SCORE_NOTENOUGH), 1);
  // The same defeat without a charm, which shows that it saved one battle and no more.
  Settle(room, battle, battle.Captains()[0], winner);
  EXPECT_LT(role.LadderScore, score);
}

TEST_F(Homecoming, BringsTheMedalsOfWhatHeDid) {
  constexpr std::uint32_t kDolphinsGift = 6;   // for a torpedo that hit
  // The second deed is listed with 0, so it must bring no medal; exactly one is expected.
  CountForMedals(room, 1, {1}, {{EReportField_TorpedoFishHit_Warship, 2}, {EReportField_AtkKill, 0}});
  ASSERT_EQ(told.back().first, PROTO_MEDAL_WALL::SCM_MEDAL_UPDATE);
  const auto found = Decode<PROTO_MEDAL_WALL::TSCM_MEDAL_UPDATE>(told.back().second).MedalDropList;
  ASSERT_EQ(found.size(), 1u);
  EXPECT_EQ(found[0]->MedalStdID, kDolphinsGift);
}
