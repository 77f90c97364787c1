// The career's prizes, and what is told of it.
#include "core/lookups/career_stages.h"
#include "data/global/records.h"
#include "data/tables/item_ids.h"
#include "data/tables/queries.h"
#include "messages/PROTO_MYCAREER.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/PROTO_WORLDBOSS.h"
#include "messages/WARSHIP.h"
#include "tables/StdCampaignCheckPoint.h"
#include "tests/fixtures/captains_at_sea.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/purse.h"
using namespace standin;
using namespace PROTO_MYCAREER;

// Compares the purse before and after a won stage with what the report lists. The balances must be
// read before the request, since the battle's end changes them.
TEST_F(CaptainsAtSea, AStageOfTheCareerPaysOnce) {
  constexpr std::uint32_t kFirst = 1101, kDiamonds = 908888;
  Room ann = RoomOf("ann");
  gWishes.ends = "won";
  gWishes.seconds = 5;
  const std::uint32_t had = AmountOf(ann, WARSHIP::ECurrencyType_Diamond),
                      gold = AmountOf(ann, WARSHIP::ECurrencyType_Gold);
  Ask(ann, CSM_MYCAREER_BATTER,
      {.customs_id = kFirst, .shipid = ann.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships[0]->StdWarshipID});
  Pass(300);
  const auto& entry = *FindBy(reports.at(ann.role).Players, &PROTO_MATCH::TReportPlayer::RoleID, ann.role);
  const auto listed = FindBy(entry.PVEAwardItems, &PROTO_MATCH::TItem::stdId, kDiamonds);
  ASSERT_TRUE(listed);
  EXPECT_EQ(AmountOf(ann, WARSHIP::ECurrencyType_Diamond), had + listed->num);
  // Gold may stand in several lines of the report, so they are summed: lines of 300 and 200 must
  // raise the purse by 500.
  std::uint32_t listedGold = 0;
  for (const auto& item : entry.PVE_RandItems)
    if (item->stdId == ItemId::Gold) listedGold += item->num;
  EXPECT_EQ(AmountOf(ann, WARSHIP::ECurrencyType_Gold), gold + listedGold) << "its report has no other line for pay";
  const auto isEnemy = [&](auto& player) { return player->Camp != entry.Camp; };
  EXPECT_TRUE(std::ranges::any_of(reports.at(ann.role).Players, isEnemy));
  // This deed keeps the number of the stage, not a count of stages.
  EXPECT_EQ(DoneSoFar(ann, Goal::CAREER_STAGE), kFirst);
}

TEST_F(CaptainsAtSea, AStageCountsForTheDayOnWhichItBegan) {
  Room ann = RoomOf("ann");
  // A battle of a minute is still going on after the 20 seconds below, which leaves room to change
  // the day in its midst.
  gWishes = {.seconds = 60, .ends = "won"};
  const auto elite = FirstRow<StdCampaignCheckPoint>(&StdCampaignCheckPoint::type, EliteStage);
  ann.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->MilitaryRank = std::uint32_t(elite->rank);
  // The captain's list and this test hold the same record, so the count of battles can be read
  // here after each round.
  const Ref<TCustoms> stage = TCustoms{.customs_id = std::uint32_t(elite->id), .isfirstpass = 1};
  ann.Kept(SCM_MYCAREER_CUSTOMS).customs_info = {stage};
  // The order matters. The first round leaves the count at 1. In the second the new day has to
  // clear it and the late victory must not add to it, so 0 shows both.
  for (const bool isLate : {false, true}) {
    // Without this the report of the first round would satisfy the check of the second.
    reports.clear();
    Ask(ann, CSM_MYCAREER_BATTER,
        {.customs_id = stage->customs_id,
         .shipid = ann.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships[0]->StdWarshipID});
    Pass(20);
    if (isLate) world.MoveClock("tomorrow");
    Pass(300);
    ASSERT_TRUE(reports.contains(ann.role));
    EXPECT_EQ(stage->times, isLate ? 0u : 1u);
  }
}

TEST_F(CaptainsAtSea, TheFirstStagesEnemyIsAMinuteAway) {
  constexpr float kMinute = 60;   // seconds
  Room ann = RoomOf("ann");
  Ask(ann, CSM_MYCAREER_BATTER,
      {.customs_id = 1101, .shipid = ann.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships[0]->StdWarshipID});
  const auto& ships = Battle().State().ships;
  // The first ship is the captain's and the last an enemy's. At a speed of 15 they must be less
  // than 900 apart.
  EXPECT_LT(glm::distance(ships.front().place, ships.back().place), kMinute * ships.front().figures.speed);
}

TEST_F(CaptainsAtSea, AShipThatIsTakenAlongMakesForTheEnemy) {
  Room ann = RoomOf("ann");
  const auto& ships = ann.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships;
  Ask(ann, CSM_MYCAREER_BATTER,
      {.customs_id = 1101,
       .shipid = ships[0]->StdWarshipID,
       .warshiplist = {TWarshipInfo{.warship_id = ships[1]->StdWarshipID}}});
  // The mate follows the flagship in the list. This refers to the ship in the battle and moves
  // with it, which is why the starting place is copied.
  const Ship& mate = Battle().State().ships[1];
  const glm::vec2 start = mate.place;
  Pass(60);
  EXPECT_GT(glm::distance(mate.place, start), 50);
}

TEST_F(CaptainsAtSea, AShipThatIsTakenAlongIsIsAsStrongAsAlone) {
  Room ann = RoomOf("ann");
  const auto& ships = ann.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships;
  const std::uint32_t first = ships[0]->StdWarshipID, second = ships[1]->StdWarshipID;
  // Begins a battle and reads the hull of the second ship, whichever of the two leads. It searches
  // by the ship's number because its place in the fleet changes with its part.
  const auto hullOfSecond = [&](std::uint32_t flagship, std::uint32_t other) {
    // Frees the captain from the battle before, which was never fought out.
    ann.State<Seats>().byCode.clear();
    Ask(ann, CSM_MYCAREER_BATTER,
        {.customs_id = 1101, .shipid = flagship, .warshiplist = {TWarshipInfo{.warship_id = other}}});
    const auto& fleet = Battle().State().ships;
    return std::ranges::find_if(fleet, [=](const Ship& ship) { return ship.whole.id == int(second); })->whole.hitPoints;
  };
  ships[1]->Parts.clear();
  // Has to be measured before the part is fitted in the next line.
  const float bare = hullOfSecond(first, second);
  ships[1]->Parts = {PROTO_WARSHIP::TWarshipPartData{.Index = 0, .Rank = int(ships[1]->Rank)}};
  EXPECT_GT(hullOfSecond(first, second), bare);
  EXPECT_EQ(hullOfSecond(first, second), hullOfSecond(second, first));
}

TEST_F(CaptainsAtSea, ABattleThatEndsWithTheServersTakesNothing) {
  Room ann = RoomOf("ann");
  const std::uint32_t ship = ann.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships[0]->StdWarshipID;
  const auto fuel = [&] { return ann.Kept(PROTO_STAMINA::SM_STAMINA).Value; };
  const auto fights = [&] { return std::int64_t(ann.Kept(PROTO_WORLDBOSS::SM_WORLDBOSS_INFO).times); };
  world.MoveClock("20:30");   // the world's boss is there
  Ask(ann, PROTO_WORLDBOSS::CM_WORLDBOSS_INFO);
  // One row for each kind of battle: how it begins, and what it costs. For the boss that is the
  // number of fights left, for the others fuel.
  const struct {
    const char* name;
    std::function<void()> begin;
    std::function<std::int64_t()> has;
  } cases[] = {{"career", [&] { Ask(ann, CSM_MYCAREER_BATTER, {.customs_id = 1101, .shipid = ship}); }, fuel},
               {"match",
                [&] {
                  Ask(ann, PROTO_MATCH::CM_ROOM_MATCH_ENTER, {.ShipID = ship, .Mode = 1});
                  Pass(1);
                },
                fuel},
               {"boss", [&] { Ask(ann, PROTO_WORLDBOSS::CM_WORLDBOSS_ENTER, {.ship_id = ship}); }, fights}};
  gWishes.ends = "won";
  gWishes.seconds = 5;
  for (const auto& [name, begin, has] : cases) {
    SCOPED_TRACE(name);
    const std::int64_t before = has();
    begin();
    // Without a price taken at the start, the check after the restart would pass without anything
    // being given back.
    EXPECT_LT(has(), before);
    for (int times = 0; times < 2; ++times) Happen(EachStart, ann);
    EXPECT_EQ(has(), before) << "once";
    // The interrupted battle and whatever was still due to happen are dropped, so that the second
    // one is begun and fought by itself.
    ann.State<Seats>().byCode.clear();
    later.clear();
    begin();
    Pass(300);
    const std::int64_t after = has();
    // A restart after the end must not pay back the price of a finished battle.
    Happen(EachStart, ann);
    EXPECT_EQ(has(), after) << "it was fought";
  }
}
