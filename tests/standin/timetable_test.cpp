// When activities are open.
#include <gtest/gtest.h>

#include "data/global/records.h"
#include "messages/PROTO_ACTIVITY_CYCLE.h"
#include "messages/PROTO_DAILY_RECHARGE.h"
#include "messages/PROTO_ESPORTS_SEASON.h"
#include "messages/PROTO_INDIVIDUAL_RACE.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_SEASON.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_SOCIAL_DDZ.h"
#include "tables/StdDailyrecharge.h"
#include "tools/standin/servers/lobby_here.h"
#include "tools/standin/servers/world/clock.h"
using namespace PROTO_ACTIVITY_CYCLE;
using namespace standin;

// Drives a lobby through time and looks at the kept or sent messages to see what is open, what is
// told and what begins anew. Where a test holds the clock in a variable, it moves the time first
// and then lets a second happen, for the lists are brought up to date by that second. The other
// tests go by the world's clock or ask the answers directly.
TEST(Timetable, OpensActivitiesOnTheirDays) {
  constexpr std::uint32_t kRoyale = 101101, kDestroyers = 103002, kMondayShop = 1, kOpen = 100;
  LobbyHere lobby;
  lobby.captain.send = [](Command, const std::string&) {};
  std::int64_t now = 0;
  lobby.room.time = [&] { return now; };
  const auto isOpen = [&](std::uint32_t activity, const char* moment) {
    // The first moment is sought from a fixed start, since now is still 0; each later one is
    // sought from the moment before. The calls therefore depend on their order: after Friday
    // 12:00, "Saturday 04:00" lies 16 hours ahead.
    now = Later(std::max<std::int64_t>(now, 1'800'000'000), moment);
    Happen(EachSecond, lobby.room);
    // A closed activity has to be in the list too, with another status; one that is absent can't
    // be asked about here.
    return FindBy(lobby.room.Kept(SCM_AC_LIST).ac_list, &TAC::id, activity)->Status == kOpen;
  };
  EXPECT_FALSE(isOpen(kDestroyers, "Thursday 12:00"));
  EXPECT_TRUE(isOpen(kRoyale, "Thursday 12:01"));
  EXPECT_TRUE(isOpen(kDestroyers, "Friday 12:00"));
  EXPECT_TRUE(isOpen(kDestroyers, "Saturday 04:00")) << "it is the same day";
  // The activity's day ends somewhere between 04:00 and 06:00, not at midnight.
  EXPECT_FALSE(isOpen(kDestroyers, "Saturday 06:00"));
  EXPECT_FALSE(isOpen(kMondayShop, "Sunday 23:00"));
  // This shop has changed by ten minutes past midnight, so it doesn't wait for the morning as the
  // activity above does.
  EXPECT_TRUE(isOpen(kMondayShop, "Monday 00:10"));
  EXPECT_FALSE(isOpen(kRoyale, "Monday 09:00"));
  const auto& times = lobby.room.Kept(SCM_AC_TIME_NODE_LIST).TimeNode_List;
  const auto opens = std::ranges::find_if(times, [](const auto& time) {
    return time->ACID == kRoyale && time->NodeStatus == kOpen && time->NodeTime->WeekDay == 1;
  });
  // It is Monday 09:00 after the last question, and the node for Monday's opening must point to
  // 10:00, which is 3600 seconds away.
  EXPECT_EQ(std::int64_t((*opens)->NextExeTime), now + 3600);
}

TEST(Timetable, IsToldToWhoWasAwayWhenItWasMade) {
  LobbyHere lobby;
  lobby.captain.send = [](Command, const std::string&) {};
  // The timetable is made in this second, while whatever is sent is dropped.
  Happen(EachSecond, lobby.room);
  std::set<Command> told;
  lobby.captain.send = [&](Command command, const std::string&) { told.insert(command); };
  // Nothing may have changed since, so the lists must still be there for the request that follows.
  Happen(EachSecond, lobby.room);
  (*FindAnswer(CSM_AC_LIST))(lobby.room, "");
  EXPECT_TRUE(told.contains(SCM_AC_LIST) && told.contains(SCM_AC_TIME_NODE_LIST));
}

// Whose page counts down hears what is new there, without asking.
TEST(Timetable, TellsWhatIsNewWhenItsTimeIsUp) {
  constexpr std::uint32_t kExchange = 2;   // a shop that is filled again
  LobbyHere lobby;
  std::set<Command> told;
  lobby.captain.send = [&](Command command, const std::string&) { told.insert(command); };
  lobby.world.Meet(lobby.captain);
  lobby.world.Enter(lobby.captain);
  (*FindAnswer(PROTO_SHOP::CM_SHOP_GET))(lobby.room, Encode(PROTO_SHOP::TCM_SHOP_GET{.ShopID = kExchange}));
  (*FindAnswer(PROTO_SOCIAL_DDZ::CSM_DDZ_SHOP_INFO))(lobby.room, "");
  lobby.world.Pass();
  // Forgets the answers to the two requests and the news of entering, so only what the passing
  // time brings is counted.
  told.clear();
  // Long enough for the time of each page below to run out, however far off its end was.
  lobby.world.MoveClock("14 weeks");
  for (const Command news :
       {Command(PROTO_SHOP::SM_SHOP_ITEM_LIST), Command(PROTO_SOCIAL_DDZ::SCM_DDZ_SHOP_INFO),
        Command(PROTO_DAILY_RECHARGE::SM_RECHARGE_LISTINFO), Command(PROTO_RECHARGE::SM_ITEM_LIST),
        Command(PROTO_ESPORTS_SEASON::SCM_ESPORTS_SEASON_INFO), Command(PROTO_SEASON::SM_SEASON_INFO),
        Command(PROTO_INDIVIDUAL_RACE::SM_UPDATE_RACE_STATUS)})
    EXPECT_TRUE(told.contains(news)) << NameOf(Direction::FromServer, news);
}

TEST(Timetable, DailyPacksBeginAnewWhenTheirSaleEnds) {
  LobbyHere lobby;
  lobby.captain.send = [](Command, const std::string&) {};
  std::int64_t now = Later(1'800'000'000, "23:50");
  lobby.room.time = [&] { return now; };
  Happen(EachSecond, lobby.room);
  // A handle to the kept pack and not a copy, so the last line sees what the new sale did to it.
  const auto pack = lobby.room.Kept(PROTO_DAILY_RECHARGE::SM_RECHARGE_LISTINFO).dailyrecdata[0];
  pack->BuyCnt = 1;
  // Both sides are the seconds until the sale ends. 23:50 is second 85800 of the day, so an
  // Endtime of 86400 would leave 600, just what is added below.
  EXPECT_EQ(std::int64_t(pack->ResetTime) - now, GetMetaData<StdDailyrecharge>(1)->Endtime - SecondsOfDay(now));
  now += 600;
  Happen(EachSecond, lobby.room);
  EXPECT_EQ(pack->BuyCnt, 0u);
}
