// What a captain has earned, and what waits for him, isn't lost with the day or the week on which it was there.
#include <gtest/gtest.h>

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_COMPANION.h"
#include "messages/PROTO_COMPANION_TASK.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "messages/PROTO_FLEET_BOSS.h"
#include "messages/PROTO_NAVALPORT_TASK.h"
#include "messages/PROTO_SPECIALTASK.h"
#include "messages/PROTO_TASK.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_WISHPOOL.h"
#include "tables/StdFleetBossLayerAward.h"
#include "tables/StdFriendshipTask.h"
#include "tables/StdTask.h"
#include "tables/StdTaskManage.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/port/port.h"
#include "tools/standin/servers/topics/social/bonds.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;

namespace {
// Ann and ben enter one world, and each test moves its clock or calls its answers and then counts
// their letters. What is sent to them is swallowed, since the checks read the records kept for
// them instead.
struct LeftWaiting : testing::Test {
  static void SetUpTestSuite() { OpenMetaData(); }
  LeftWaiting() {
    for (const char* login : {"ann", "ben"}) {
      Captain& captain = world.OfAccount(login);
      captain.send = [](Command, const std::string&) {};
      world.Meet(captain);
      world.Enter(captain);
    }
  }
  // Counting empties: every letter of template 67 is erased, also when the wanted item isn't in
  // it. So a second call in a row gives 0, and a call whose result is dropped serves to clear the
  // box before the step under test.
  static std::uint32_t SentTo(Room& room, std::uint32_t item = 0) {   // 0: any; the letter is read and gone then
    constexpr std::uint32_t kLeftBehind = 67;
    std::uint32_t sum = 0;
    std::erase_if(room.Kept(PROTO_EMAIL::SM_LIST).Emails, [&](const auto& letter) {
      for (const auto& one : letter->items)
        if (letter->Template == kLeftBehind && (!item || one->id == item)) sum += one->count;
      return letter->Template == kLeftBehind;
    });
    return sum;
  }
  const Scenario scenario = ReadScenario(SCENARIOS "/player.txt");
  World world{scenario};
  Room ann = world.RoomOf(world.OfAccount("ann")), ben = world.RoomOf(world.OfAccount("ben"));
};
}

// Ben earns nothing here and is the measure: whatever a day brings to both comes to him too, so
// only what ann has beyond him is her prize.
TEST_F(LeftWaiting, PrizesOfADayFollowHimOnce) {
  constexpr std::uint32_t kBattles = 1010, kOfFestival = 1509201, kOfPort = 103100, kChest = 20;
  const std::pair<const char*, std::function<void()>> all[] = {
      {"everyday task",
       [&] {
         // The found entry is used without a check, so task 1010 must stand in her list already;
         // the list is asked for once before the loop.
         FindBy(ann.Kept(PROTO_TASK::SM_LIST).tasks, &PROTO_TASK::TTaskInfo::taskid, kBattles)->status =
             PROTO_TASK::ETaskStatus_waitReward;
       }},
      {"chest of the day", [&] { ann.Kept(PROTO_TASK::SM_LIVENESS).Liveness = kChest; }},
      {"challenge", [&] { ann.Kept(PROTO_SPECIALTASK::SM_SPECIALTASK_LIST).list[0]->status = 1; }},
      {"port",
       [&] {
         using namespace PROTO_NAVALPORT_TASK;
         (*FindAnswer(CM_NP_TASK_LIST))(ann, "");
         const int building =
             GetMetaData<StdTaskManage>(int(kOfPort + 1))->buildingtype;   // one for each of its levels
         // With the building at level 3, say, this is 103100 + 3 = 103103.
         const std::uint32_t his = kOfPort + PortLevel(ann, std::uint32_t(building));
         FindBy(ann.Kept(SM_NP_TASK_LIST).tasklist, &TTask::taskstdid, his)->status =
             PROTO_TASKMANAGE::ETaskStatus_complete;
       }},
      {"festival", [&] {
         using namespace PROTO_TASKMANAGE;
         // Added when she has none, so this case needs no festival task in her list beforehand.
         FindOrAdd(ann.Kept(SM_LIST).task_list, &TaskInfo::taskstdid,
                   {.taskid = "task", .taskstdid = kOfFestival, .src = Src_FestivalPVE})
             .status = ETaskStatus_complete;
       }}};
  (*FindAnswer(PROTO_TASK::CM_LIST))(ann, "");
  for (const auto& [what, earn] : all) {
    // The day changes once before anything is earned, and both boxes are cleared after it, so that
    // letters of the round before don't count.
    world.MoveClock("tomorrow");
    SentTo(ann);
    SentTo(ben);
    earn();
    world.MoveClock("tomorrow");
    EXPECT_GT(SentTo(ann), SentTo(ben)) << what;
    world.MoveClock("tomorrow");
    // The prize was paid at the first change of day; were it still waiting, she would be ahead of
    // ben again.
    EXPECT_EQ(SentTo(ann), SentTo(ben)) << what;   // a month may have ended
  }
}

TEST_F(LeftWaiting, RedPackagesThatTheFleetHasFilledAreForAllWhoWereThere) {
  constexpr std::uint32_t kDiamonds = 908888, kFull = 1'000'000;
  Room fleet = FleetOf(ann);
  TakeIn(fleet, CardOf(ben));
  AddActivity(fleet, kFull);
  AddPurchase(fleet, kFull);
  world.OfAccount("ben").send = nullptr;   // he leaves, and opens none
  world.MoveClock("2 weeks");
  constexpr std::uint32_t kPackages = 7, kLeast = 5;
  // Ben is counted too, though he is away: 7 packages of at least 5 make 35 diamonds for each.
  // Counting also clears the boxes for the second half.
  for (Room* one : {&ann, &ben}) EXPECT_GE(SentTo(*one, kDiamonds), kPackages * kLeast);
  // Filled again while ben is still away: now ann alone is to have diamonds, though the test never
  // takes him out of the fleet.
  AddActivity(fleet, kFull);
  world.MoveClock("tomorrow");
  EXPECT_GT(SentTo(ann, kDiamonds), 0u);
  EXPECT_EQ(SentTo(ben, kDiamonds), 0u);
}

TEST_F(LeftWaiting, WhoeverLeavesAFleetHasWhatIsInHerRedPackages) {
  using namespace PROTO_CLIENT_FLEET;
  constexpr std::uint32_t kDiamonds = 908888, kFull = 1'000'000;
  const auto ask = [](Room& room, auto command, const std::string& body) { (*FindAnswer(command))(room, body); };
  const std::pair<const char*, std::function<void()>> all[] = {
      {"goes", [&] { ask(ben, CM_QUIT_FLEET, ""); }},
      {"is expelled", [&] { ask(ann, CM_KICK, Encode(TCM_KICK{.roleid = ben.role})); }},
      {"it ends", [&] { ask(ann, CM_ASK_DISBAND, ""); }}};
  for (const auto& [how, leave] : all) {
    world.MoveClock("2 weeks");
    Room fleet = FleetOf(ann);
    TakeIn(fleet, CardOf(ben));
    AddActivity(fleet, kFull);
    AddPurchase(fleet, kFull);
    // Cleared just before he leaves, and the clock stands still until the count, so what is found
    // came by the leaving itself.
    SentTo(ben);
    leave();
    EXPECT_FALSE(IsInFleet(ben)) << how;
    EXPECT_GT(SentTo(ben, kDiamonds), 0u) << how;
    // He is taken back and a day passes: packages paid for at his leaving must not pay a second
    // time.
    TakeIn(fleet, CardOf(ben));
    world.MoveClock("tomorrow");
    EXPECT_EQ(SentTo(ben, kDiamonds), 0u) << how << ", and comes back";
  }
}

TEST_F(LeftWaiting, WhoeverLeavesAFleetHasHisBoxOfHerBeast) {
  using namespace PROTO_FLEET_BOSS;
  enum { kWaits = 1, kTaken };
  Room fleet = FleetOf(ann);
  TakeIn(fleet, CardOf(ben));
  auto& box = ben.Kept(SM_BOSS_AWARD_INFO);
  box = {.awardidpre = std::uint32_t(EveryRow<StdFleetBossLayerAward>()[0]->Id), .award = kWaits};
  SentTo(ben);
  (*FindAnswer(PROTO_CLIENT_FLEET::CM_QUIT_FLEET))(ben, "");
  EXPECT_GT(SentTo(ben), 0u);
  EXPECT_EQ(box.award, std::uint32_t(kTaken)) << "once";
}

TEST_F(LeftWaiting, WhatPartnersHaveDoneIsPaidBeforeTheirNextTasksBegin) {
  using namespace PROTO_COMPANION_TASK;
  const Bond bond{.friendid = ben.role, .unRelationType = PROTO_COMPANION::ERelationShip_Battle, .unLevel = 1};
  // This call gives ann tasks with ben; the one further down replaces them and must pay the
  // finished one first.
  NewTasks(ann, bond);
  const auto tasks = FindBy(ann.Kept(SM_TASK_LIST).tasks, &TTaskInfo::friendid, ben.role);
  ASSERT_FALSE(tasks->tasks.empty());
  // Looked up before the second call, while tasks[0] is still the finished task.
  const auto row = GetMetaData<StdFriendshipTask>(int(tasks->tasks[0]->taskid));
  tasks->tasks[0]->status = ETaskStatus_waitReward;
  SentTo(ann);
  NewTasks(ann, bond);
  // Only one task was marked, so the sum is exactly that row's first reward.
  EXPECT_EQ(SentTo(ann, std::uint32_t(row->RewardID1)), std::uint32_t(row->RewardNum1));
}

TEST_F(LeftWaiting, AWishForWhichHeHasOpenedPresentsGoesOn) {
  using namespace PROTO_WISHPOOL;
  constexpr std::uint32_t kShip = 101;
  auto& pool = ann.Kept(SM_WISHPOOL_INFO);
  pool.WishValue = 100'000;
  (*FindAnswer(CM_WISHPOOL_TARGET))(ann, Encode(TCM_WISHPOOL_TARGET{.WishItemId = kShip}));
  ASSERT_EQ(pool.TargetWishItemId, kShip);
  pool.TargetShootItems = {TShootItem{.WishItemId = kShip, .ModuleIndex = 1}};
  world.MoveClock("2 weeks");
  // Read after the clock has moved, so that a change made by the two weeks isn't taken for the
  // price of the shot.
  const std::uint32_t before = pool.WishValue;
  (*FindAnswer(CM_WISHPOOL_SHOOTING))(ann, Encode(TCM_WISHPOOL_SHOOTING{.WishItemId = kShip, .ModuleIndex = 4}));
  EXPECT_LT(pool.WishValue, before);
}

TEST_F(LeftWaiting, EntriesThatHeHasBoughtAreGoodForTheNextFestival) {
  using namespace PROTO_FESTIVAL_PVE;
  (*FindAnswer(CSM_FESTIVAL_PVE_INFO))(ann, "");
  auto& festivals = ann.Kept(SCM_FESTIVAL_PVE_INFO).FestivalPveInfo;
  festivals[0]->ClimbingTower->Layers = {TLayer{.Layer = 1, .TodayBuyNum = 2}};
  festivals[1]->TeamSurvival->TodayBuyNum = 1;
  // A copy, because festivals refers to the live record, whose end moves on with the clock.
  const std::uint32_t end = festivals[0]->EndTime;
  world.MoveClock("5 weeks");
  // Without a later end the same festival would still be on, and the counts below would prove
  // nothing.
  ASSERT_GT(festivals[0]->EndTime, end);
  ASSERT_EQ(festivals[0]->ClimbingTower->Layers.size(), 1u);
  EXPECT_EQ(festivals[0]->ClimbingTower->Layers[0]->TodayBuyNum, 2u);
  EXPECT_EQ(festivals[1]->TeamSurvival->TodayBuyNum, 1u);
}
