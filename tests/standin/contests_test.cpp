// Rankings follow what captains do, and pay when their time is over.
#include "tools/standin/servers/topics/matches/contests.h"

#include <gtest/gtest.h>

#include "data/global/records.h"
#include "engine/device/files.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_RED_PACKET.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;
using namespace PROTO_RANKING;

static const bool kContestFolder = (SetPersistentFolder(testing::TempDir() + "standin_test/"), true);

namespace {
using Prizes = std::map<std::uint32_t, std::uint32_t>;
struct ContestsOfTwo : testing::Test {
  ContestsOfTwo() {
    OpenMetaData();
    for (const char* login : {"ann", "ben", "cid"}) {
      Captain& captain = world.OfAccount(login);
      captain.send = [&](Command command, const std::string& body) {
        if (command == SM_RANK_REWARD_DATA) shown = Decode<TSM_RANK_REWARD_DATA>(body).RewardDatas;
      };
      world.Meet(captain), world.Enter(captain);
      captain.send = nullptr;   // he has left
    }
    world.Pass();
  }
  Room RoomOf(const char* login) { return world.RoomOf(world.OfAccount(login)); }
  Prizes ShownFor(std::uint32_t type, std::uint32_t place) {
    Prizes goods;
    for (const auto& band : shown)
      if (band->RankType == type && band->RankMax <= place && place <= band->RankMin)
        for (const auto& prize : band->Reward) goods[prize->StdItemId] += prize->Count;
    return goods;
  }
  List<Prizes> Letters(const char* login, std::uint32_t letter, std::uint32_t place) {
    List<Prizes> all;
    for (const auto& mail : RoomOf(login).Kept(PROTO_EMAIL::SM_LIST).Emails) {
      if (mail->Template != letter) continue;
      EXPECT_EQ(mail->TemplateParam[0], ToText(place));
      all.push_back({});
      for (const auto& item : mail->items) all.back()[item->id] += item->count;
    }
    return all;
  }
  const Scenario scenario = ReadScenario(SCENARIOS "/player.txt");
  World world{scenario};
  List<Ref<TRankRewardData>> shown;
};
}

TEST_F(ContestsOfTwo, PayEachPlaceOnceWhatIsShown) {
  struct Case {
    std::uint32_t type, letter, most;
  };
  constexpr Case kCases[] = {{eRankingType_ActPhoto_Score_Role, 28, 3000},   // an event's
                             {eRankingType_Redpackage, 29, 100'000}};        // of each week
  for (const auto& [type, letter, most] : kCases) {
    Room ann = RoomOf("ann"), ben = RoomOf("ben"), cid = RoomOf("cid");
    AddPoints(ben, type, most), AddPoints(ann, type, most), AddPoints(ann, type, 5);
    EXPECT_EQ(PlaceIn(ann, type), 1u);
    EXPECT_EQ(PlaceIn(ben, type), 2u) << "behind a captain whom another client plays";
    EXPECT_EQ(PlaceIn(cid, type), 0u) << "he did nothing";
  }
  for (int times = 0; times < 2; ++times) {
    world.MoveClock("3 weeks");
    for (const auto& [type, letter, most] : kCases) {
      EXPECT_EQ(Letters("ann", letter, 1), List<Prizes>{ShownFor(type, 1)}) << type;
      EXPECT_EQ(Letters("ben", letter, 2), List<Prizes>{ShownFor(type, 2)}) << type;
      EXPECT_TRUE(Letters("cid", letter, 0).empty());
      Room ann = RoomOf("ann");
      EXPECT_EQ(PlaceIn(ann, type), 0u) << "all begin anew";
    }
  }
}

TEST_F(ContestsOfTwo, PayTheStrongestShipOfEachTypeEachWeek) {
  Room ann = RoomOf("ann");
  const std::uint32_t ship = ann.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships[0]->StdWarshipID;
  const std::uint32_t type = 312 + std::uint32_t(GetMetaData<StdWarship>(int(ship))->type);
  EXPECT_EQ(PlaceIn(ann, type), 0u) << "no ship is entered";
  RaisePower(ann, ship, PROTO_WARSHIP::EFIGHT_CAPACITY_Warship, 200'000);
  (*FindAnswer(PROTO_WARSHIP::CM_FIGHT_CAPACITY_WARSHIP_SELECT))(
      ann, Encode(PROTO_WARSHIP::TCM_FIGHT_CAPACITY_WARSHIP_SELECT{.StdWarshipID = ship}));
  EXPECT_EQ(PlaceIn(ann, type), 1u);
  world.MoveClock("1 weeks");
  EXPECT_EQ(Letters("ann", 35, 1).size(), 1u);
}
