// The pages of the activity centre, each with an activity of its kind.
#include "../opener.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_tasks.h"
#include "data/global/activities/funds.h"
#include "data/global/activities/sign_in.h"
#include "data/global/matches/rank_rewards.h"
#include "data/global/player/daily_gains.h"
#include "data/global/player/player.h"
#include "data/global/player/tasks.h"
#include "data/global/shops/cards.h"
#include "data/global/shops/exchange.h"
#include "data/global/shops/shop_records.h"
#include "data/global/shops/shops.h"
#include "handlers/matches/rankings.h"
#include "messages/PROTO_ACTIVITY_TASK.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_EXCHANGE.h"
#include "messages/PROTO_FUNDTASK.h"
#include "messages/PROTO_RANKING.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_SIGN_IN.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_TASK.h"
#include "tables/StdItem_Stuff.h"
#include "ui/common/QuickUI.h"
#include "ui/lists/ActivityPage.h"
using namespace PROTO_ACTIVITY;

// Fills the global data with made-up entries for one activity and opens its page by class name.
// Running supplies the activity itself, begun a day ago and ending in six days by the server
// clock, so that it is under way whenever the check runs. Entries that belong to an activity carry
// the same id as the one passed to Running, and that shared number is what joins them. Data is
// written before the page opens, except that the ranking sheets of ShowRace and ShowFirsts are
// handed over afterwards.
static Ref<TActivity> Running(std::uint32_t type, std::uint32_t id, const char* content) {
  const auto now = std::uint32_t(CurServerTime());
  return TActivity{.id = id, .type = type, .Content = content, .StartTime = now - 86'400, .StopTime = now + 6 * 86'400};
}

static void ShowSignIn() {
  using namespace PROTO_SIGN_IN;
  // Seven prizes repeat through the month by (day - 1) % 7: day 8 gets 2101 again, and day 31 has
  // index 2, which is 1200502.
  constexpr std::uint32_t kPrizes[] = {2101, 1200103, 1200502, 1202002, 1203008, 1200204, 2102};
  TSignInInfo calendar{.MaxDayCout = 31};
  // Days 1 to 9 are marked as signed and day 10 is the first that is not. The amount equals the
  // day, so every cell shows a different number.
  for (int day = 1; day <= 31; ++day)
    calendar.Data.push_back(
        TSignInData{.CurDay = day, .bSignIn = day < 10, .id = kPrizes[(day - 1) % 7], .num = std::uint32_t(day)});
  Datas<SignIn>().AddSignInData(0, calendar);
  // The month's count and its prize record are a separate value, not worked out from the calendar
  // above, so both have to be set.
  Datas<SignIn>().MonthSignInfo =
      TMonthSign{.Cur_Month = 12, .MonthSignCount = 15, .MonthSignRecord = {TMonthRecord{7, true}}};
  OpenByName("SigninLogic", Running(ID_Signin, 2001, ""));
}
static void ShowFuel() {
  // Both times come from one reading of the game clock, so they lie ahead of it and stay exactly
  // 1000 apart.
  const auto soon = std::uint32_t(GameTime()) + 4000;
  Datas<DailyGains>().AddStaminaGetInfo(1, PROTO_STAMINA::TStaminaGetInfo{1, soon, soon + 1000, 60, false});
  OpenByName("StaminaLogic", Running(ID_Stamina, 2002, "Report to the mess at noon and in the evening."));
}
static void ShowTasks() {
  using namespace PROTO_ACTIVITY_TASK;
  for (std::uint32_t i = 1; i <= 8; ++i) {
    // A task is stored in two halves, its description here and the player's state below; TaskID
    // and ActivityID must agree in both. Odd tasks get a GuideButton of 100, even ones 0.
    Datas<ActivityTasks>().AddActTaskData(
        TTaskData{.TaskID = i,
                  .ActivityID = 2003,
                  .Name = "Win naval battles",
                  .GuideButton = i % 2 ? 100u : 0u,
                  .IsShowCount = 1,
                  .Target = i * 5,
                  .Rewards = {TItem{2101, 8000}, TItem{1200502, 2}, TItem{2102, 20}}});
    // i % 4 + 1 runs through 2, 3, 4, 1 twice, so each of the four status values appears on two
    // tasks. Progress stays at 5 while the target grows, from 5 of 5 on the first task to 5 of 40
    // on the last; the status is not derived from it.
    Datas<ActivityTasks>().AddActTaskInfo(
        TTaskInfo{.TaskID = i, .ActivityID = 2003, .Progress = 5, .Status = ETaskStatus(i % 4 + 1)});
  }
  OpenByName("ActivityTaskLogic", Running(ID_Task, 2003, "Finish the tour and get to know every part of the islands."));
}
static void ShowGoods() {
  using namespace PROTO_SHOP;
  TSM_SHOP_ITEM_LIST shop{.ShopID = 2005};
  constexpr std::uint32_t kGoods[] = {1200502, 1202002, 1203008, 1200204, 1200103, 2101};
  // Each item differs from the one before: prices run from 30 to 230 in steps of 40, discounts
  // from 5 to 10. CurBuyCount runs from 0 to 5 against a maximum of 5, so the first is untouched
  // and the last is used up.
  for (std::uint32_t i = 0; i < 6; ++i)
    shop.items.push_back(TShopItem{.ShopItemID = 1 + i,
                                   .ShopGoods = {TShopGoods{.ItemStdID = kGoods[i],
                                                            .BuyCount = 1,
                                                            .MaxBuyCount = 5,
                                                            .CurrencyType = 1,
                                                            .Price = 30 + 40 * i,
                                                            .Discount = 5 + i,
                                                            .CurBuyCount = i}}});
  Datas<Shops>().ShopDatas[2005] = sShopDatas{.itemList = shop};
  auto activity = Running(ID_Recharge, 2005, "For seven days the best goods at fair prices, while stocks last.");
  // The activity finds its goods through ShopID, a field of its own that Running leaves unset. It
  // must be the key used in ShopDatas above.
  activity->ShopID = 2005;
  OpenByName("PurchaseLogic", activity);
}
static void ShowExchanges() {
  using namespace PROTO_EXCHANGE;
  auto& all = Datas<Exchange>();
  // The list is appended to below, so without this a second opening would show each exchange
  // twice. StdTExchangeDatas needs no clearing, as its entries are overwritten by key.
  all.ListTExchange[2015].clear();
  for (std::uint32_t i = 1; i <= 5; ++i) {
    // LimitCount is twice the Count pushed below, so every exchange stands at half: number 3 has 3
    // of 6 and asks for 30 of item 1600101.
    all.StdTExchangeDatas[i] = TExchangeData{.ExchangeID = i,
                                             .ActivityID = 2015,
                                             .LimitCount = i * 2,
                                             .TimeRange = {TTimeRange{0, 24}},
                                             .ItemFrom = {TItem{1600101, 10 * i}, TItem{1600102, 2}},
                                             .ItemTo = {TItem{1200602, 1}}};
    all.ListTExchange[2015].push_back(TExchange{.ExchangeID = i, .Count = i});
  }
  OpenByName("ExChangeLogic", Running(ID_ExChange, 2015, "Trade the keepsakes of events for rare goods."));
}
static void ShowCard() {
  using namespace PROTO_DIAMOND;
  // Assigning the whole list drops whatever cards were there, so exactly one is left.
  Datas<Cards>().ListCard = {TCard{.Id = ECardId_Week,
                                   .Remain = 5,
                                   .CanGet = true,
                                   .Items = {TItem{2102, 60}, TItem{2101, 8000}, TItem{1200502, 1}}}};
  OpenByName("CardLogic", Running(ID_WeekCard, 2012, "Stores every day for seven days."));
}
static void ShowFirstRecharge() {
  using namespace PROTO_DIAMOND;
  Datas<Cards>().mFirstRecharge = TSM_FIRST_RECHARGE{.status = ERewardStatus_waitReward,
                                                     .Items = {TItem{2102, 60}, TItem{2101, 8000}, TItem{1200502, 1}}};
  OpenByName("FirstRechargeLogic", Running(ID_FirstRecharge, 2011, ""));
}
static void ShowRace() {
  using namespace PROTO_RANKING;
  // The bands of places join without gap or overlap, since i * i + 2 * i is one less than the next
  // square: 1 to 3, 4 to 8, 9 to 15, 16 to 24, 25 to 35. Rewards shrink by whole-number division,
  // so the third band gets 333 of item 2102.
  for (std::uint32_t i = 1; i <= 5; ++i)
    Datas<RankRewards>().StdRankingDatas[i] = TRankRewardData{.ID = i,
                                                              .RankType = 102,
                                                              .ActivityID = 2010,
                                                              .RankMax = i * i,
                                                              .RankMin = i * i + 2 * i,
                                                              .Link = 1,
                                                              .Reward = {TItem{2102, 1000 / i}, TItem{2101, 9000 / i}}};
  OpenByName("ActivityRankLogic",
             Running(ID_TimingRank, 2010, "Collect merit for one week and be paid by your place."));
  // Every row below has to give its three values in the order of these labels. The ranking_type is
  // the RankType of the rewards above.
  TSM_RANKING_RESULT_TEMPLATE_2 sheet{
      .ranking_type = 102,
      .Labels = {TSheetLabel{0, "ID_Rank_Ranking", 20, 1}, TSheetLabel{1, "ID_Rank_PlayerName", 45, 2},
                 TSheetLabel{2, "ID_Rank_Score", 35, 3}},
      .own_rank = 4};
  for (int i = 1; i <= 9; ++i)
    sheet.row.push_back(TSheetRow{.value = {ToText(i), Format("Captain {0}", i), ToText(90000 / i)}});
  // Index 3 is the fourth row, Captain 4 with 22500, to match own_rank. The copy can only be taken
  // once the loop has filled the rows.
  sheet.own_row = sheet.row[3];
  OnReceiveRankDataSimple2(sheet);
}
static void ShowFirsts() {
  using namespace PROTO_RANKING;
  // The page comes first here, and the places reach it through the handler, as in ShowRace.
  OpenByName("FirstReachLogic", Running(ID_FirstReach, 1015, ""));
  TSM_RANKING_RESULT_TEMPLATE_1 places{.ranking_type = 100, .child_id = 1, .rank_count = 6};
  // The number of rows must agree with rank_count. The values run 1, 2, 3, 0, 1, 2, so one captain
  // has none.
  for (std::uint32_t i = 1; i <= 6; ++i)
    places.rows.push_back(TRankingResultRow{.rank = i, .role_name = Format("Captain {0}", i), .value1 = i % 4});
  OnReceiveRankDataSimple(places);
}
static void ShowCommonFund() {
  // The entry is keyed by the activity's id, which it also repeats as its first value.
  Datas<Funds>().FundBuyNumActive[2028] = PROTO_FUNDTASK::TSM_FUND_BUYNUMACTIVE{2028, 640, 640};
  OpenByName("ActivityFundTaskLogic", Running(ID_FundTask, 2028, "The more captains join in, the more everyone gets."));
}
static void ShowTrial() {
  using namespace PROTO_TASK;
  auto& tasks = Datas<Tasks>().MTaskInfos;
  tasks[2016] = {TTaskInfo{.taskid = 1508010, .status = ETaskStatus_runing}};
  // These ids, 1508011 to 1508016, follow on from the one task kept under the activity's own id.
  // Only the second is finished; the rest are still running.
  for (std::uint32_t i = 1; i <= 6; ++i)
    tasks[0].push_back(
        TTaskInfo{.taskid = 1508010 + i, .progress = i, .status = i == 2 ? ETaskStatus_finish : ETaskStatus_runing});
  OpenByName("MuchConditionTaskPanel",
             Running(ID_MuchConditionTask, 2016, "Each set of trials brings you closer to being an ace."));
}
// A const at namespace scope is local to its file in C++, so the files in this folder can share
// the name kOpeners. Captureless lambdas convert to the plain function pointer that Opener takes,
// and serve for pages that need no data beyond the activity.
const Opener kOpeners[] = {
    {"PurchaseLogic", ShowGoods},
    {"ExChangeLogic", ShowExchanges},
    {"CardLogic", ShowCard},
    {"FirstRechargeLogic", ShowFirstRecharge},
    {"ActivityRankLogic", ShowRace},
    {"FirstReachLogic", ShowFirsts},
    {"ActivityFundTaskLogic", ShowCommonFund},
    {"MuchConditionTaskPanel", ShowTrial},
    {"CDKeyLogic",
     [] { OpenByName("CDKeyLogic", Running(ID_CDKey, 2007, "Enter a gift code to receive its contents.")); }},
    {"FundLogic",
     [] { OpenByName("FundLogic", Running(ID_Fund, 2006, "Invest once and be paid back with every promotion.")); }},
    {"SigninLogic", ShowSignIn},
    {"StaminaLogic", ShowFuel},
    {"ActivityTaskLogic", ShowTasks},
    {"BreakawayActivityUILogic", [] { QuickUI::ShowQuickUI(QuickUI_Breakaway, std::string("2003")); }},
    {"ActivityNotice", [] { OpenByName("ActivityNotice", Running(ID_Notice, 2008, "ID_Rank_RedPacket_Help")); }},
};
