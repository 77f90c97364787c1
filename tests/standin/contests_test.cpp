// Rankings follow what captains do, and pay when their time is over.
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/matches/rankings.h"
#include "tools/standin/servers/topics/matches/seasons.h"

#include <gtest/gtest.h>

#include "data/global/records.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_ACTIVITY_CYCLE.h"
#include "messages/PROTO_CAMP_FIGHT.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_FUNDTASK.h"
#include "messages/PROTO_RED_PACKET.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WARSHIPTASK.h"
#include "messages/WARSHIP.h"
#include "tables/StdESportsSeason.h"
#include "tables/StdFund.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/esports/season.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;
using namespace PROTO_RANKING;

namespace {
using Prizes = std::map<std::uint32_t, std::uint32_t>;
// Three captains in one world, without real battles: the tests write scores and deeds into their
// rooms, move the clock, and read the letters that come of it. The third, Cid, mostly does nothing
// and shows who isn't paid. The prizes that the server announces on entry are kept in shown, and
// the letters are compared with them, not with numbers written here.
struct ContestsOfTwo : testing::Test {
  ContestsOfTwo() {
    OpenMetaData();
    for (const char* login : {"ann", "ben", "cid"}) {
      Captain& captain = world.OfAccount(login);
      // Catches the announcement of prizes while the captain enters; other messages are dropped.
      // Each captain's announcement replaces the one before.
      captain.send = [&](Command command, const std::string& body) {
        if (command == SM_RANK_REWARD_DATA) shown = Decode<TSM_RANK_REWARD_DATA>(body).RewardDatas;
      };
      world.Meet(captain);
      world.Enter(captain);
      captain.send = nullptr;   // he has left
      // Letters that came with the entry would be counted among those that a test expects.
      RoomOf(login).Kept(PROTO_EMAIL::SM_LIST).Emails.clear();
    }
    world.Pass();
  }
  Room RoomOf(const char* login) { return world.RoomOf(world.OfAccount(login)); }
  // Whole minutes are cut off, so one is added to land past the end: with 150 seconds left it
  // moves 2 + 1 = 3 minutes.
  void EndSeason() {
    Room ann = RoomOf("ann");
    world.MoveClock(Format("{0} minutes", (EndOfSeason(ann) - ann.time()) / 60 + 1));
  }
  // What was announced for one place. RankMax is the better end of a band and so the smaller
  // number: a band with RankMax 4 and RankMin 10 covers place 7. Goods named twice are summed, and
  // a place outside the bands gives an empty result.
  Prizes ShownFor(std::uint32_t type, std::uint32_t place) {
    Prizes goods;
    for (const auto& band : shown)
      if (band->RankType == type && band->RankMax <= place && place <= band->RankMin)
        for (const auto& prize : band->Reward) goods[prize->StdItemId] += prize->Count;
    return goods;
  }
  // One entry for each letter with this template, also for a letter without goods, so the size of
  // the result is the number of letters. The letters stay where they are, and a later call finds
  // them again.
  List<Prizes> Letters(const char* login, std::uint32_t letter, std::optional<std::uint32_t> place = {}) {
    List<Prizes> all;
    for (const auto& mail : RoomOf(login).Kept(PROTO_EMAIL::SM_LIST).Emails) {
      if (mail->Template != letter) continue;
      // A wrong place fails the test but doesn't drop the letter from the result.
      if (place) EXPECT_EQ(mail->TemplateParam[0], ToText(*place));
      all.push_back({});
      for (const auto& item : mail->items) all.back()[item->id] += item->count;
    }
    return all;
  }
  // Declared before the world that is built from it, as members are made in this order.
  const Scenario scenario = ReadScenario(SCENARIOS "/player.txt");
  World world{scenario};
  List<Ref<TRankRewardData>> shown;
};
}

TEST_F(ContestsOfTwo, PayEachPlaceOnceWhatIsShown) {
  // The kind of ranking, the template of its letter, and a score high enough to stand above the
  // computer's captains.
  struct Case {
    std::uint32_t type, letter, most;
  };
  constexpr Case kCases[] = {{eRankingType_ActPhoto_Score_Role, 28, 3000},   // an event's
                             {eRankingType_Redpackage, 29, 100'000},         // of each week
                             {eRankingType_WorldBoss, 27, 90'000'000},       // twice a day
                             {eRankingType_IndividualRace_RankRaward, 40, 2000},
                             {eRankingType_ExchangeGold_GetMax1, 60, 50'000'000},
                             {15001, 45, 50'000}};   // of a draw
  for (const auto& [type, letter, most] : kCases) {
    Room ann = RoomOf("ann"), ben = RoomOf("ben"), cid = RoomOf("cid");
    // Ben gets his points first and Ann then passes him by 5: in the first ranking 3005 against
    // 3000. A ranking that went by who came first would turn them round.
    AddPoints(ben, type, most);
    AddPoints(ann, type, most);
    AddPoints(ann, type, 5);
    EXPECT_EQ(PlaceIn(ann, type), 1u);
    EXPECT_EQ(PlaceIn(ben, type), 2u) << "behind a captain whom another client plays";
    EXPECT_EQ(PlaceIn(cid, type), 0u) << "he did nothing";
  }
  // Nobody earns anything in the second round and no letter is removed. The same single letter
  // must be found again, so a second payment would show as two.
  for (int times = 0; times < 2; ++times) {
    // Long enough for rankings of half a day, of a week and of an event to end in one move.
    world.MoveClock("3 weeks");
    for (const auto& [type, letter, most] : kCases) {
      EXPECT_EQ(Letters("ann", letter, 1), List<Prizes>{ShownFor(type, 1)}) << type;
      EXPECT_EQ(Letters("ben", letter, 2), List<Prizes>{ShownFor(type, 2)}) << type;
      // The place is compared for letters that exist. Here there should be none, so 0 is merely a
      // place that nobody can have.
      EXPECT_TRUE(Letters("cid", letter, 0).empty());
      Room ann = RoomOf("ann");
      EXPECT_EQ(PlaceIn(ann, type), 0u) << "all begin anew";
    }
  }
}

TEST_F(ContestsOfTwo, ASeasonPaysAndTheNextOneBeginsAtZero) {
  // The two differ by one battle, which puts them on either side of the 30 that the ladder asks
  // for. Their scores are high enough for the first places.
  for (const auto& [login, battles] : {std::pair("ann", 30u), {"ben", 29u}}) {
    const auto role = RoomOf(login).Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
    role->ScoreSeason = 90'000'000 + battles;
    role->LadderScore_single = 90'000 + battles;
    role->LadderFightCount = battles;
  }
  EndSeason();
  EXPECT_EQ(Letters("ann", 57, 1), List<Prizes>{ShownFor(eRankingType_ScoreSeason, 1)});
  EXPECT_EQ(RoomOf("ann").Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->ScoreSeason, 0u);
  EXPECT_FALSE(Letters("ann", 22).empty());
  EXPECT_TRUE(Letters("ben", 22).empty()) << "too few battles on the ladder";
  // Letter 22 of the first season would otherwise be taken for one of the second.
  RoomOf("ann").Kept(PROTO_EMAIL::SM_LIST).Emails.clear();
  // Nothing was fought since. If the ladder's count of battles outlived the season, Ann's 30 would
  // earn her a second letter.
  EndSeason();
  EXPECT_TRUE(Letters("ann", 22).empty()) << "none in this season";
}

TEST_F(ContestsOfTwo, ASeasonHasOneFirstPlace) {
  Room ann = RoomOf("ann"), ben = RoomOf("ben");
  ann.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->ScoreSeason = 90'000'000;
  ben.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->ScoreSeason = 80'000'000;
  // Each place is looked up from the other captain's room, so both must see the same order and not
  // each himself in front.
  EXPECT_EQ(RowAt(ben, eRankingType_ScoreSeason, 1).role_id.Get(), ann.role);
  EXPECT_EQ(RowAt(ann, eRankingType_ScoreSeason, 2).role_id.Get(), ben.role);
  EndSeason();
  EXPECT_EQ(Letters("ann", 57, 1), List<Prizes>{ShownFor(eRankingType_ScoreSeason, 1)});
  EXPECT_EQ(Letters("ben", 57, 2), List<Prizes>{ShownFor(eRankingType_ScoreSeason, 2)});
}

TEST_F(ContestsOfTwo, EachMeleePaysByWhatWasEarnedThereThisWeek) {
  constexpr std::uint32_t kDiamonds = 2102;
  (*RoomOf("ann").numbers)["earned this week in royale 801"] = 90'000;
  // The earnings are written once. The first week pays for them, and the second must find them
  // cleared; as letters stay, a repeated payment would make the list longer than one.
  for (int weeks = 0; weeks < 2; ++weeks) {
    world.MoveClock("1 weeks");
    EXPECT_EQ(Letters("ann", 26, 1), (List<Prizes>{{{kDiamonds, 300}}}));
  }
}

TEST_F(ContestsOfTwo, FleetsOfOthersStandInTheirRankings) {
  constexpr std::uint32_t kHunts = eRankingType_FleetBoss_Damage;
  for (const auto& [login, damage] : {std::pair("ann", 18'000'000u), {"ben", 19'000'000u}}) {
    // A fleet has a room of its own, under a name made from the login. The captain's room holds
    // its number and the fleet's room its name, members and damage.
    Room his = RoomOf(login), fleet = his.To(std::string("fleet of ") + login);
    his.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO).fleetid = fleet.role;
    fleet.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO) = {.name = fleet.role, .fleetid = fleet.role};
    fleet.Kept(PROTO_CLIENT_FLEET::SM_FLEET_INFO).member = {PROTO_CLIENT_FLEET::TMember{.role_id = his.role}};
    // The damage belongs to the fleet, not to its captain. With 19 million against 18 million,
    // Ben's fleet comes first though Ann's was entered before it.
    fleet.Kept(PROTO_FLEET_BOSS::SM_BOSS_PERSONAL_INFO).fleetdamage = damage;
  }
  Room ann = RoomOf("ann"), ben = RoomOf("ben"), cid = RoomOf("cid");
  EXPECT_EQ(PlaceIn(ann, kHunts), 2u);
  EXPECT_EQ(PlaceIn(ben, kHunts), 1u);
  // Cid belongs to neither fleet and yet finds both, under the fleets' names and not the
  // captains'.
  EXPECT_EQ(RowAt(cid, kHunts, 1).role_name, "fleet of ben");
  EXPECT_EQ(RowAt(cid, kHunts, 2).role_name, "fleet of ann");
  world.MoveClock("1 days");
  EXPECT_EQ(Letters("ben", 16, 1), List<Prizes>{ShownFor(kHunts, 1)});
  EXPECT_EQ(PlaceIn(ben, kHunts), 0u) << "another hunt";
}

TEST_F(ContestsOfTwo, WhoIsAmongTheFirstIsListedAndPaid) {
  Room ann = RoomOf("ann");
  // A jump to rank 15 passes several goals in one step, which is what puts more than one place
  // into the letter below.
  Did(ann, Goal::RANK, 15);
  world.Pass();
  // The list of the first is common to all captains and lies in a room of its own, not in Ann's.
  const auto& list = ann.To("firsts").Kept(SM_RANKING_RESULT_TEMPLATE_1, 1);
  const auto hers = FindBy(list.rows, &TRankingResultRow::role_id, ann.role);
  ASSERT_TRUE(hers);
  const auto letters = Where(ann.Kept(PROTO_EMAIL::SM_LIST).Emails, [](auto& mail) { return mail->Template == 49; });
  ASSERT_EQ(letters.size(), 1u) << "one for all that she has reached at once";
  const std::string places = ToText(letters[0]->TemplateParam[0]);
  // The places stand in one text, separated by commas. The comma after hers shows that at least
  // one more follows.
  EXPECT_TRUE(places.starts_with(ToText(hers->rank) + ", ")) << places;
  EXPECT_FALSE(letters[0]->items.empty());
}

TEST_F(ContestsOfTwo, EachStepOfTheCommonLighthousePaysEverybodyOnce) {
  // Counts the letters for each step, leaving out those without goods. A step that paid twice
  // shows as 2.
  const auto steps = [&] {   // that his letters tell of
    std::map<std::string, int> told;
    for (const auto& mail : RoomOf("cid").Kept(PROTO_EMAIL::SM_LIST).Emails)
      if (mail->Template == 50 && !mail->items.empty()) ++told[ToText(mail->TemplateParam[0])];
    return told;
  };
  world.MoveClock("5 days");
  EXPECT_EQ(steps(), (std::map<std::string, int>{{"100", 1}, {"500", 1}}));
  // From here on the steps of 100 and 500 can be told of again only by new letters, so the last
  // check sees the next lighthouse and not the first.
  RoomOf("cid").Kept(PROTO_EMAIL::SM_LIST).Emails.clear();
  world.MoveClock("25 days");
  EXPECT_EQ(steps()["2000"] + steps()["5000"], 2) << "also what was reached while he was away";
  world.MoveClock("5 days");
  world.MoveClock("1 hour");
  EXPECT_EQ(steps()["100"], 1) << "the next lighthouse";
}

TEST_F(ContestsOfTwo, AFundIsSoldFromItsRankOn) {
  using namespace PROTO_FUNDTASK;
  constexpr std::uint32_t kFlagship = 3;
  Room ann = RoomOf("ann");
  // Enough diamonds that the rank alone decides.
  Earn(ann, WARSHIP::ECurrencyType_Diamond, 100'000);
  (*FindAnswer(CM_FUND_LIST))(ann, "");
  // Sets the rank, tries to buy, and returns the state that the fund has afterwards. A purchase
  // stays, so the rank that is too low must be tried first.
  const auto stateAt = [&](int rank) {
    ann.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->MilitaryRank = std::uint32_t(rank);
    (*FindAnswer(CM_FUND_BUY))(ann, Encode(TCM_FUND_BUY{.fundID = kFlagship}));
    return FindBy(ann.Kept(SM_FUND_LIST).FundList, &TFundInfo::fundID, kFlagship)->fundState;
  };
  // Read from the table, so the two tries are one rank short and exactly enough whatever the table
  // says.
  const int needed = GetMetaData<StdFund>(int(kFlagship))->limitrank;
  EXPECT_EQ(stateAt(needed - 1), EFundState_Open);
  EXPECT_EQ(stateAt(needed), EFundState_Activate);
}

TEST_F(ContestsOfTwo, TheBrighterCampWinsAndItsShopStaysOpen) {
  using namespace PROTO_CAMP_FIGHT;
  for (const auto& [login, camp] : {std::pair("ann", ECampType_Red), {"ben", ECampType_Blue}}) {
    Room room = RoomOf(login);
    (*FindAnswer(CM_ASK_JOIN_CAMP))(room, Encode(TCM_ASK_JOIN_CAMP{.campId = std::uint32_t(camp)}));
  }
  world.MoveClock("8 days");
  EXPECT_EQ(RoomOf("ann").Kept(SM_CAMP_BASE_DATA).WinCampId, std::uint32_t(ECampType_Red));
  const auto won = Letters("ann", 47), thanks = Letters("ben", 48);
  ASSERT_EQ(won.size(), 1u);
  ASSERT_EQ(thanks.size(), 1u);
  // Letter 47 goes to the winning camp and 48 to the other. Both pay in the same item, the winners
  // more of it.
  EXPECT_GT(won[0].at(2111), thanks[0].at(2111)) << "the money of camps";
  EXPECT_TRUE(Letters("cid", 47).empty() && Letters("cid", 48).empty()) << "he chose none";
  // Null once the shop is gone from the activities, hence the checks before its time is read.
  const auto shop = [&] {
    return FindBy(RoomOf("ann").Kept(PROTO_ACTIVITY::SM_ACTIVITY).Activitys, &PROTO_ACTIVITY::TActivity::id, 2017u);
  };
  EXPECT_TRUE(shop());
  // Until now she was away. With somewhere to send to, she counts as present when the clock moves
  // on.
  world.OfAccount("ann").send = [](Command, const std::string&) {};
  world.MoveClock("2 days");
  ASSERT_TRUE(shop()) << "it has waited for her";
  // The closing time still lies three days, or 259200 seconds, ahead of the clock, though the shop
  // was already there before the last two days went by. A minute of difference is allowed.
  EXPECT_NEAR(double(shop()->ShowStopTime), double(RoomOf("ann").time() + 3 * 86400), 60);
}

// Puts power into the captain's first ship and then names it for the ranking through the request
// that a client would send.
static void EnterStrongShip(Room& room) {
  const std::uint32_t ship = room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships[0]->StdWarshipID;
  RaisePower(room, ship, PROTO_WARSHIP::EFIGHT_CAPACITY_Warship, 200'000);
  (*FindAnswer(PROTO_WARSHIP::CM_FIGHT_CAPACITY_WARSHIP_SELECT))(
      room, Encode(PROTO_WARSHIP::TCM_FIGHT_CAPACITY_WARSHIP_SELECT{.StdWarshipID = ship}));
}
TEST_F(ContestsOfTwo, PayByWhatCountsInEachEvent) {
  // A ranking, its letter, and the deed that brings a captain into it. The deeds capture nothing,
  // so they fit a plain function pointer. One deed may lead into several rankings that write the
  // same letter, which is what lists counts.
  struct Case {
    std::uint32_t type, letter;
    void (*deed)(Room&);
    std::size_t lists = 1;
  };
  // Ships are ranked by their type, and the ranking's number is 312 plus that type: a ship of type
  // 2 belongs to 314. It is derived from the ship that EnterStrongShip uses, so the two must
  // choose alike.
  const std::uint32_t ship = RoomOf("ann").Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships[0]->StdWarshipID;
  const Case cases[] = {
      {312 + std::uint32_t(GetMetaData<StdWarship>(int(ship))->type), 35, EnterStrongShip},
      {15014, 36,
       [](Room& room) {
         room.Kept(PROTO_CARNIVAL_PARTY::SM_INVITATION).InvitationGroups = {
             PROTO_CARNIVAL_PARTY::TInvitationGroup{.Level = 80, .GroupID = 3001}};
       },
       2},   // of all servers, and of his own
      {eRankingType_CampFightScore, 37,
       [](Room& room) { room.Kept(PROTO_CAMP_FIGHT::SM_UPDATE_OWN_SCORE).score = 5000; }},
      {eRankingType_ClimbingTower, 38,
       [](Room& room) {
         room.Kept(PROTO_FESTIVAL_PVE::SCM_FESTIVAL_PVE_INFO).FestivalPveInfo[0]->ClimbingTower->HistoryTopLayer = 12;
       }},
      {eRankingType_TeamSurvival, 39,
       [](Room& room) { room.Kept(PROTO_FESTIVAL_PVE::SCM_FESTIVAL_PVE_INFO).ScoreGet = 100'000; }},
      {100'000 + 11005, 46, [](Room& room) { AddPoints(room, 100'000 + 11005, 700); }},   // of a ship's merit
      {3001, 65, [](Room& room) { ReachPoints(room, 3001, 9000); }}};                     // of voyages on the board
  Room ann = RoomOf("ann");
  for (const Case& one : cases) {
    // Looked up before and after the deed, so the place must come from the deed and not from an
    // earlier row of this list.
    EXPECT_EQ(PlaceIn(ann, one.type), 0u) << one.type;
    one.deed(ann);
    EXPECT_EQ(PlaceIn(ann, one.type), 1u) << one.type;
  }
  // All the rankings above have ended by then, and their letters are read together.
  world.MoveClock("5 weeks");
  for (const Case& one : cases) {
    const auto letters = Letters("ann", one.letter, 1);
    ASSERT_EQ(letters.size(), one.lists) << one.type;
    EXPECT_FALSE(letters[0].empty()) << one.type;
  }
}

TEST_F(ContestsOfTwo, AShipsRankingNamesTheBestOfLastWeek) {
  using namespace PROTO_WARSHIPTASK;
  constexpr std::uint32_t kShip = 11005;
  Room ann = RoomOf("ann");
  std::string best;
  // Each answer overwrites the name, so what is read after a request is what that request brought.
  ann.send = [&](Command command, const std::string& body) {
    if (command == SM_WARSHIPTASK_RANKLIST) best = Decode<TSM_WARSHIPTASK_RANKLIST>(body).lastweekfirstname;
  };
  const auto ask = [&] {
    (*FindAnswer(CM_WARSHIPTASK_REQUESTRANK))(ann, Encode(TCM_WARSHIPTASK_REQUESTRANK{.warshipid = kShip}));
  };
  ask();
  EXPECT_EQ(best, "") << "no week is over yet";
  // A ship's ranking has the number 100'000 plus the ship's own, here 111005. The points must be
  // there before the week ends, since the answer names the best of the week that is over.
  AddPoints(ann, 100'000 + kShip, 5000);
  world.MoveClock("1 week");
  ask();
  EXPECT_EQ(best, ToText(ann.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->Name));
}

TEST_F(ContestsOfTwo, ALadderSeasonsFirstWinLooks) {
  const auto role = RoomOf("ann").Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  role->LadderScore_single = 90'000;
  role->LadderFightCount = 30;
  EndSeason();
  const auto won = Letters("ann", 22, 1);
  ASSERT_EQ(won.size(), 1u);
  // The letter pays for first place. It may hold other goods too; these three have to be among
  // them.
  for (const std::uint32_t card : {1502008, 1502115, 1502318}) EXPECT_TRUE(won[0].contains(card)) << card;
}

TEST_F(ContestsOfTwo, ThePeaksPassRunsWithItsSeasonAndBeginsAnewWithTheNext) {
  using namespace PROTO_CARNIVAL_PARTY;
  constexpr std::uint32_t kPass = 5001, kActivity = 2052;
  world.MoveClock("11:00");   // seasons begin in the morning
  world.Pass();
  Room ann = RoomOf("ann");
  const auto end = [&] { return EndOfActivity(ann, kActivity); };
  // Asks for the data anew each time, as a client does on opening the page. What it returns is the
  // kept record itself, so the level written below stays in the room.
  const auto pass = [&] {
    (*FindAnswer(CM_GET_ACTIVITY_DATA))(ann, Encode(TCM_GET_ACTIVITY_DATA{.ActivityDataType = eInvitation}));
    return FindBy(ann.Kept(SM_INVITATION).InvitationGroups, &TInvitationGroup::GroupID, kPass);
  };
  // The pass has no end of its own to compare with: it must match that of the running season.
  const std::int64_t first = TimeIn(esports_season::SeasonAt(ann.time())->EndTime);
  EXPECT_EQ(end(), first);
  pass()->Level = 20;
  // Whole hours are cut off and 12 are added, so the clock lands more than 11 hours after the end.
  // With 100.5 hours left it moves 112.
  world.MoveClock(Format("{0} hours", (first - ann.time()) / 3600 + 12));
  world.Pass();
  // SeasonAt now finds the next season, because the clock has moved; first still holds the end of
  // the old one.
  EXPECT_EQ(end(), TimeIn(esports_season::SeasonAt(ann.time())->EndTime));
  EXPECT_GT(end(), first);
  EXPECT_EQ(pass()->Level, 1u);
}

TEST_F(ContestsOfTwo, ThePeakSeasonIsSettledWhenItsPageSays) {
  using namespace PROTO_ACTIVITY_CYCLE;
  constexpr std::uint32_t kPeaks = 101051, kSettled = 200, kLetter = 25;
  Room ann = RoomOf("ann");
  AddPoints(ann, eRankingType_ESports_Season, 5000);
  std::int64_t settles = 0;
  // The time is taken from the list that the client's page is drawn from. If there is no such
  // entry it stays 0, and the next check stops the test before the clock is moved by a negative
  // span.
  for (const auto& time : ann.Kept(SCM_AC_TIME_NODE_LIST).TimeNode_List)
    if (time->ACID == kPeaks && time->NodeStatus == kSettled) settles = time->NextExeTime;
  ASSERT_GT(settles, ann.time());
  world.MoveClock(Format("{0} minutes", (settles - ann.time()) / 60 + 1));
  EXPECT_EQ(Letters("ann", kLetter, 1).size(), 1u);
  // The points aren't lost: they leave the current ranking and are found, with the same captain in
  // front, in the one of the season before.
  EXPECT_EQ(PlaceIn(ann, eRankingType_ESports_Season), 0u);
  EXPECT_EQ(RowAt(ann, eRankingType_ESports_Season_pre, 1).role_id.Get(), ann.role);
  EXPECT_EQ(FindBy(ann.Kept(SCM_AC_LIST).ac_list, &TAC::id, kPeaks)->Status, kSettled);
}
