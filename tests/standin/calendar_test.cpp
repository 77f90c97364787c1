// Events come round again, each from a fresh start, so that what they give and take keeps its use.
#include <gtest/gtest.h>

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CAMP_FIGHT.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "messages/PROTO_CHAIN_PACK.h"
#include "messages/PROTO_EMAIL.h"
#include "messages/PROTO_EXCHANGE.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "messages/PROTO_GLOBAL_PVE.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_JACKPOT.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "messages/PROTO_PVE_ROOM.h"
#include "messages/PROTO_SOCIAL_SLG_ESCORT.h"
#include "messages/PROTO_WARSHIPFACTORY.h"
#include "messages/WARSHIP.h"
#include "tables/StdJackpotActivity.h"
#include "tables/StdJackpotRewardEx.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreConsume.h"
#include "tables/StdSLGEscortParam.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/world.h"
using namespace standin;
using PROTO_ACTIVITY::SM_ACTIVITY;

namespace {
// A captain who visits, leaves and comes back while the clock moves on. The members below are set
// up before the constructor's body runs, so Visit already finds the world and the captain.
struct Calendar : testing::Test {
  Calendar() { Visit(); }
  // He needs somewhere to send to before he enters; what is sent is dropped, since the tests read
  // the kept messages instead.
  void Visit() {
    captain.send = [](Command, const std::string&) {};
    world.Meet(captain);
    world.Enter(captain);
    world.Pass();
  }
  // Without a send function he counts as away.
  void Leave() { captain.send = nullptr; }
  // He leaves before the clock moves, so that whatever falls due in between happens in his
  // absence, and he meets the result on his return.
  void ComeBackAfter(const char* time) {
    Leave();
    world.MoveClock(time);
    Visit();
  }
  Ref<PROTO_ACTIVITY::TActivity> Activity(std::uint32_t id) {
    return FindBy(room.Kept(SM_ACTIVITY).Activitys, &PROTO_ACTIVITY::TActivity::id, id);
  }
  // The order of these four matters: the world is built from the scenario, the captain lives in
  // the world, and the room is found through the captain.
  const Scenario scenario = ReadScenario(SCENARIOS "/newcomer.txt");
  World world{scenario};
  Captain& captain = world.OfAccount("ann");
  Room room = world.RoomOf(captain);
};
}

// Maps each ticket's item to the events that take it. Lotteries and jackpots are gathered into the
// same map, as one ticket may serve several events; a lottery without a price row is passed over.
static std::map<std::uint32_t, std::set<std::uint32_t>> TicketsOnSale() {   // and the events that take them
  std::map<std::uint32_t, std::set<std::uint32_t>> tickets;
  for (const auto& lottery : EveryRow<StdLotteryCore>())
    if (const auto price = FindMetaData<StdLotteryCoreConsume>(lottery->LotteryStyleID1))
      tickets[std::uint32_t(price->ConsumeItemID1)].insert(std::uint32_t(lottery->LotteryActivity));
  for (const auto& bay : EveryRow<StdJackpotActivity>())
    tickets[std::uint32_t(bay->voucheritemid)].insert(std::uint32_t(bay->id));
  // A ticket that no shop sells makes no promise to a buyer, so it is dropped.
  std::erase_if(tickets, [](auto& ticket) {
    return std::ranges::none_of(ServerList("shops/server/goods"),
                                [&](auto& goods) { return goods.Number("ItemStdID") == ticket.first; });
  });
  return tickets;
}

// Visits fall on days 0, 2, 4, 7, 9, 11, 14 and so on, so an event's start and end are seen only
// as a player would see them, and not on each day.
TEST_F(Calendar, KeepsItsPromisesForNinetyDays) {
  const auto tickets = TicketsOnSale();
  // With few or no tickets the loop over them below would pass without checking much.
  ASSERT_GE(tickets.size(), 5u);
  std::map<std::uint32_t, std::set<std::uint32_t>> begun;   // when each activity did
  for (int day = 0; day < 91;) {
    for (const auto& activity : room.Kept(SM_ACTIVITY).Activitys) {
      EXPECT_GE(activity->ShowStopTime, room.time()) << activity->id << " on day " << day;
      // Only starts that have come are counted. The set takes the same start once, however many
      // visits fall within that round.
      if (activity->StartTime <= room.time()) begun[activity->id].insert(activity->StartTime);
    }
    // One running event is enough for a ticket to be of use; the others that take it may be
    // between rounds.
    for (const auto& [ticket, events] : tickets)
      EXPECT_TRUE(std::ranges::any_of(events, [&](auto event) { return EndOfActivity(room, event) > 0; }))
          << "ticket " << ticket << " is on sale for nothing on day " << day;
    for (const auto& festival : room.Kept(PROTO_FESTIVAL_PVE::SCM_FESTIVAL_PVE_INFO).FestivalPveInfo)
      EXPECT_GT(festival->EndTime, room.time()) << day;
    const int pause = day % 7 < 4 ? 2 : 3;   // three visits a week
    ComeBackAfter(Format("{0} days", pause).c_str());
    day += pause;
  }
  // How often an activity must have begun depends on its cycle: one of 28 days three times in the
  // 91, one of 45 days twice, one of 60 or more once. Rows with 0 in Every do not come round and
  // are left out. An activity that was never seen gets an empty set here, and so fails.
  for (const ServerRow& row : ServerList("shops/server/activities"))
    if (const std::uint32_t every = row.Number("Every"))
      EXPECT_GE(begun[row.Number("id")].size(), every < 30 ? 3u : every < 60 ? 2u : 1u) << row.Number("id");
}

// Uses up an offer, a pack, a jackpot and a draw, stays away for 31 days, and looks at which
// counts were cleared and which were kept.
TEST_F(Calendar, BeginsEventsAnew) {
  using namespace PROTO_CHAIN_PACK;
  constexpr std::uint32_t kOffer = 201502, kDraw = 151, kDeepSea = 2044;
  FindBy(room.Kept(PROTO_EXCHANGE::SM_LIST).Exchanges, &PROTO_EXCHANGE::TExchange::ExchangeID, kOffer);
  (*FindAnswer(PROTO_EXCHANGE::CM_LIST))(room, "");
  (*FindAnswer(CM_PACK_LIST))(room, "");
  // The offer is looked up afresh at each call, so the check after the month sees the entry that
  // is in the list by then.
  const auto taken = [&] {
    return FindBy(room.Kept(PROTO_EXCHANGE::SM_LIST).Exchanges, &PROTO_EXCHANGE::TExchange::ExchangeID, kOffer);
  };
  taken()->Count = 5;
  room.Kept(SM_PACK_LIST).packs[0]->BuyCount = 1;
  room.Kept(SM_PACK_LIST).packs[0]->IsCanBuy = false;
  // This reference and the one to the draw are read again after the month, so the test relies on
  // both records staying in place and being changed there.
  auto& jackpot = room.Kept(PROTO_JACKPOT::SM_JACKPOT_INFO);
  jackpot.LuckyValue = 60;
  jackpot.RewardExRecords = {1};
  auto& draws = FindOrAdd(room.Kept(PROTO_LOTTERY_CORE::SCM_LOTTERY_CORE_INFO).LotteryInfo,
                          &PROTO_LOTTERY_CORE::TLotteryInfo::StdLotteryCorelID, {.StdLotteryCorelID = kDraw});
  // The two counts fare differently: the 40 of the stage goes back to 0 with the new round, the 7
  // stays.
  draws.AccumulativeCnt = PROTO_LOTTERY_CORE::TAccumulativeCnt{.StageCnt = 40, .MustCnt = 7};
  draws.StageGotAward = {0};
  // Noted before he leaves; only a later start proves that a new round began, and not that the old
  // one went on.
  const std::uint32_t first = Activity(kDeepSea)->StartTime;
  ComeBackAfter("31 days");
  EXPECT_GT(Activity(kDeepSea)->StartTime, first);
  EXPECT_EQ(taken()->Count, 0u);
  EXPECT_TRUE(room.Kept(SM_PACK_LIST).packs[0]->IsCanBuy);
  EXPECT_TRUE(jackpot.RewardExRecords.empty());
  EXPECT_EQ(jackpot.LuckyValue, 60u) << "he has paid for it";
  EXPECT_TRUE(draws.StageGotAward.empty());
  EXPECT_EQ(draws.AccumulativeCnt->StageCnt, 0u);
  EXPECT_EQ(draws.AccumulativeCnt->MustCnt, 7u) << "he has paid for these, too";
}

// Follows two rewards he could have taken and did not, one of the season's pass and one of the
// jackpot, until each comes by letter after its event.
TEST_F(Calendar, SendsWhatWasLeftAtAnEvent) {
  using namespace PROTO_CARNIVAL_PARTY;
  constexpr std::uint32_t kLeftBehind = 67, kSeason = 1001;
  const auto letters = [&] {
    return AllBy(room.Kept(PROTO_EMAIL::SM_LIST).Emails, &PROTO_EMAIL::TEmail::Template, kLeftBehind);
  };
  (*FindAnswer(CM_GET_ACTIVITY_DATA))(room, Encode(TCM_GET_ACTIVITY_DATA{.ActivityDataType = eInvitation}));
  // Keeps hold of this round's group, so that it can still be read when the list has another under
  // the same number.
  const auto pass = FindBy(room.Kept(SM_INVITATION).InvitationGroups, &TInvitationGroup::GroupID, kSeason);
  ASSERT_TRUE(pass);
  world.Pass();
  EXPECT_TRUE(letters().empty()) << "he may still take it himself";
  EXPECT_EQ(pass->Invitations[0]->RewardList[0]->Status, EComplete);
  // A high count makes the jackpot's extra rewards due, and he takes none of them.
  room.Kept(PROTO_JACKPOT::SM_JACKPOT_INFO).CountOfRewardEx = 1000;
  ComeBackAfter("15 days");
  // The item of the first reward row tells the jackpot's letter from others written on the same
  // template.
  const auto fromBay = std::uint32_t(EveryRow<StdJackpotRewardEx>()[0]->itemid);
  EXPECT_TRUE(AnyOf(letters(),
                    [=](auto& letter) { return bool(FindBy(letter->items, &PROTO_EMAIL::TItemInfo::id, fromBay)); }));
  // That makes 65 days in all, enough for the season to end and the next to begin.
  ComeBackAfter("50 days");
  EXPECT_EQ(pass->Invitations[0]->RewardList[0]->Status, EGetaward) << "sent, before the next one began";
  // The number 1001 is the same, but the group behind it must be another one, with its own rewards
  // to earn.
  EXPECT_NE(FindBy(room.Kept(SM_INVITATION).InvitationGroups, &TInvitationGroup::GroupID, kSeason), pass);
}

// Whoever was away finds the camps' shop open, as his letter says, and joins the next fight later.
TEST_F(Calendar, CampsShopWaitsForWhoWasAway) {
  using namespace PROTO_CAMP_FIGHT;
  constexpr std::uint32_t kFight = 2017, kDay = 86400;
  (*FindAnswer(CM_ASK_JOIN_CAMP))(room, Encode(TCM_ASK_JOIN_CAMP{.campId = ECampType_Red}));
  world.Pass();
  ComeBackAfter("2 weeks");
  EXPECT_NE(room.Kept(SM_CAMP_BASE_DATA).WinCampId, 0u);
  ASSERT_TRUE(Activity(kFight));
  // The fight is over, yet the activity is shown for more than two days still, which is the time
  // he has for the shop.
  EXPECT_LT(Activity(kFight)->StopTime, room.time());
  EXPECT_GT(Activity(kFight)->ShowStopTime, room.time() + 2 * kDay);
  // Goes on day by day until the winner is cleared, which marks the start of the next fight. The
  // limit of 21 days ends the loop if that never happens, and the check below then fails.
  for (int days = 0; days < 21 && room.Kept(SM_CAMP_BASE_DATA).WinCampId; ++days) ComeBackAfter("1 day");
  EXPECT_GT(EndOfActivity(room, kFight), 0);
  EXPECT_EQ(room.Kept(SM_CAMP_BASE_DATA).JoincampId, 0u);
}

// Each count keeps its books in its own way. Raids have 5 free attempts and 2 bought ones; with 6
// used, one bought attempt is left, and the morning keeps just that one.
TEST_F(Calendar, BringsBackAttemptsThatWereBoughtAndNotUsed) {
  auto& raids = room.Kept(PROTO_PVE_ROOM::SM_UPDATE_CHALLENGE).challenge_count;
  raids = PROTO_PVE_ROOM::TChallengeCount{};
  auto& convoys = room.Kept(PROTO_SOCIAL_SLG_ESCORT::SCM_ESCORT_INFO);
  const auto freeConvoys = std::uint32_t(GetMetaData<StdSLGEscortParam>(1)->DailyPlunderTimes);
  auto& coop = room.Kept(PROTO_GLOBAL_PVE::SM_PVE_INFO).challenge_count;
  const std::uint32_t freeCoop = coop[0]->count;
  const auto& festival = room.Kept(PROTO_FESTIVAL_PVE::SCM_FESTIVAL_PVE_INFO).FestivalPveInfo;
  auto& watch = *festival[1]->TeamSurvival;
  raids->buy_count = convoys.BuyPlunderNumToday = watch.TodayBuyNum = 2;
  raids->use_count = 5 + 1;
  convoys.PlunderNumToday = freeConvoys + 1;
  // This one counts what is left, not what was used, so one above the free number means one bought
  // attempt, and the morning leaves it as it is.
  coop[0]->count = freeCoop + 1;
  Happen(EachMorning, room);
  EXPECT_EQ(raids->buy_count, 1u);
  EXPECT_EQ(convoys.BuyPlunderNumToday, 1u);
  EXPECT_EQ(coop[0]->count, freeCoop + 1);
  // None of these were used, so both bought ones stay.
  EXPECT_EQ(watch.TodayBuyNum, 2u);
  EXPECT_EQ(raids->use_count + convoys.PlunderNumToday + watch.TodayJoinNum, 0u);
  coop[0]->count = 0;
  // Now the last bought raid is used as well: 5 free and 1 bought make 6, and nothing is carried
  // over.
  raids->use_count = 5 + 1;
  Happen(EachMorning, room);
  EXPECT_EQ(raids->buy_count, 0u);
  EXPECT_EQ(coop[0]->count, freeCoop);
}

// Who has used the day's free ones, and buys more late in the evening, has all that he paid for on the next day.
TEST_F(Calendar, BringsBackWhatWasBoughtAfterTheFreeOnes) {
  constexpr std::uint32_t kRaids = 1, kVoucher = 1500037, kVouchers = 3;
  const auto& coop = room.Kept(PROTO_GLOBAL_PVE::SM_PVE_INFO).challenge_count;
  const auto& docks = room.Kept(PROTO_WARSHIPFACTORY::SM_WARSHIPFACTORY_INFO);
  // The free numbers are read before the counts are set to 0, as they cannot be read from them
  // afterwards.
  const std::uint32_t freeCoop = coop[0]->count, freeDocks = docks.salvagetimes;
  coop[0]->count = 0;
  room.Kept(PROTO_WARSHIPFACTORY::SM_WARSHIPFACTORY_INFO).salvagetimes = 0;
  Earn(room, WARSHIP::ECurrencyType_Gold, 50'000);
  Earn(room, WARSHIP::ECurrencyType_Diamond, 20);
  for (int i = 0; i < 2; ++i)
    (*FindAnswer(PROTO_GLOBAL_PVE::CM_ASK_BUY_CHALLENGE))(
        room, Encode(PROTO_GLOBAL_PVE::TCM_ASK_BUY_CHALLENGE{.group = kRaids}));
  // All three vouchers are used in one request, which names the item by its own ID and not by its
  // kind.
  Give(room, kVoucher, kVouchers);
  (*FindAnswer(PROTO_ITEM::CM_ITEM_USE))(
      room, Encode(PROTO_ITEM::TCM_ITEM_USE{.ItemID = ItemOfKind(room, kVoucher)->ItemID, .Count = kVouchers}));
  for (int morning = 0; morning < 2; ++morning) {   // they don't become more, either
    Happen(EachMorning, room);
    EXPECT_EQ(coop[0]->count, freeCoop + 2);
    EXPECT_EQ(docks.salvagetimes, freeDocks + kVouchers);
  }
  // The free ones are used first, so the single one left of each is a bought one. The next morning
  // adds it to the free number, where the morning before had added 2 and 3.
  coop[0]->count = room.Kept(PROTO_WARSHIPFACTORY::SM_WARSHIPFACTORY_INFO).salvagetimes = 1;   // a bought one is left
  Happen(EachMorning, room);
  EXPECT_EQ(coop[0]->count, freeCoop + 1);
  EXPECT_EQ(docks.salvagetimes, freeDocks + 1);
}
