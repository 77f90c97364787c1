// The festival: a tower whose floors are climbed alone, a night watch with a team, tasks, and a shop for its merit.
#include "tools/standin/servers/topics/activities/festival.h"

#include "data/gains/gains.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
#include "messages/PROTO_TASKMANAGE.h"
#include "messages/PROTO_WARSHIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdFestivalPVEDetail.h"
#include "tables/StdFestivalPVERank.h"
#include "tables/StdFestivalPVEReward.h"
#include "tables/StdFestivalPVEShop.h"
#include "tables/StdTaskManage.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/matches/aboard.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/matches/reports.h"
#include "tools/standin/servers/topics/matches/seats.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/world/attempts.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/spoken.h"
using namespace PROTO_FESTIVAL_PVE;
using PROTO_TASKMANAGE::Src_FestivalPVE;

namespace standin {
// Runs the festival from one kept record, SCM_FESTIVAL_PVE_INFO, which Festival fills when it is
// empty. Climb and BeginWatch spend an entry at the start and count it as at sea; ReturnEntries
// gives back those whose battle ended without the captain. Wins and watches are paid through
// PrizeOf, whose merit raises the score, which in turn lights lanterns that strengthen ships and
// later merit. RenewEntries settles the day's entries each morning, and HoldNextFestival empties
// the record when the time is up, carrying over what was bought.
enum Mode : std::uint32_t { Tower = 1, Survival, Monster };   // PVEType
constexpr std::uint32_t kMerit = 2202;                        // of StdItem_Stuff; it also counts as the score

static void RefuseFestival(Room& room, std::uint32_t error) { room.Send(SCM_FESTIVAL_PVE_ERROR, {.error = error}); }
// Floor 0 is looked up as floor 1. The row is null when the table has none for this mode and
// floor, which Climb and SellEntry turn into a refusal.
static Row<StdFestivalPVEDetail> BattleOf(std::uint32_t mode, std::uint32_t floor) {
  return FirstRow<StdFestivalPVEDetail>([=](const StdFestivalPVEDetail& row) {
    return row.PVEType == int(mode) && row.Layer == int(std::max(floor, 1u));
  });
}

// An empty list means that no festival has begun, so whoever asks first starts one of 30 days from
// now. HoldNextFestival relies on this: it empties the record and lets the next call build the new
// one.
static TSCM_FESTIVAL_PVE_INFO& Festival(Room& room) {
  auto& info = room.Kept(SCM_FESTIVAL_PVE_INFO);
  if (!info.FestivalPveInfo.empty()) return info;
  constexpr std::uint32_t kDays = 30 * 86'400;
  const auto now = std::uint32_t(room.time());
  const auto entry = [&](Mode mode) {
    return TFestivalPveInfo{
        .FestivalPveID = mode, .StartTime = now, .EndTime = now + kDays, .ShowEndTime = now + kDays};
  };
  auto tower = entry(Tower), survival = entry(Survival), monster = entry(Monster);
  tower.ClimbingTower = TClimbingTower{};
  survival.TeamSurvival = TTeamSurvival{.TodayCanGetRewardNum = 3};
  monster.MonsterNian = TMonsterNian{};
  // TowerOf, WatchOf and EndOfFestival reach into this list by position, so the order must stay
  // tower, survival, monster.
  info.FestivalPveInfo = {tower, survival, monster};
  constexpr int kDaily = 2;   // Taskgroup
  for (const auto& task : RowsWhere(&StdTaskManage::src, Src_FestivalPVE))
    (task->Taskgroup == kDaily ? info.DailyTask : info.MainTask).push_back(std::uint32_t(task->protoID));
  return info;
}
static std::int64_t EndOfFestival(Room& room) {   // 0: it is over
  const std::int64_t end = Festival(room).FestivalPveInfo[0]->EndTime;
  return end > room.time() ? end : 0;
}
static TClimbingTower& TowerOf(Room& room) { return *Festival(room).FestivalPveInfo[0]->ClimbingTower; }
static TTeamSurvival& WatchOf(Room& room) { return *Festival(room).FestivalPveInfo[1]->TeamSurvival; }
// Asking for a floor adds it, even if the caller just wants to read, so the list can hold floors
// that were never climbed.
static TLayer& FloorOf(Room& room, std::uint32_t floor) {
  return FindOrAdd(TowerOf(room).Layers, &TLayer::Layer, {.Layer = floor});
}
static void TellFestival(Room& room) {
  Festival(room);
  room.Tell(SCM_FESTIVAL_PVE_INFO);
}
static void TellTowerAndWatch(Room& room) {
  room.Send(SCM_FESTIVAL_PVE_UPDATE, {.FestivalPveInfo = Festival(room).FestivalPveInfo});
}

// What the lanterns give that his score has lit: per cents by property, the best of each.
constexpr int kForMerit = 0, kForAll = -1;
// Only lanterns whose points the score has reached count, and the best one for a property replaces
// lesser ones instead of adding to them. The gain for all then raises the others by its share,
// rounded down: 20 with 10 for all becomes 22, but 5 stays 5.
static std::map<int, int> LanternsGive(Room& room) {
  std::map<int, int> gains;
  for (const ServerRow& lantern : ServerList("social/server/lanterns"))
    if (lantern.Number("points") <= FestivalScore(room)) {
      int& gain = gains[ParseOrZero(lantern.Words("property"))];
      gain = std::max(gain, int(lantern.Number("percent")));
    }
  // Without a lantern for all, gains[kForAll] adds a 0 during the loop. A std::map keeps its
  // iterators valid through that, and the new key -1 sorts before the properties from 0 up.
  for (auto& [property, percent] : gains)
    if (property != kForAll) percent += percent * gains[kForAll] / 100;
  return gains;
}
static void AddLanterns(Boarding& boarding) {   // as long as the festival lasts
  if (!EndOfFestival(boarding.room)) return;
  // The gain for all is already worked into the others and merit is no property of a ship, so both
  // are left out here.
  for (const auto& [property, percent] : LanternsGive(boarding.room))
    if (property > kForMerit)
      boarding.captain.gains.push_back(
          {.source = ShipGain::Unlisted, .property = property, .value = float(percent), .unit = "%"});
}
const Aboard kLanternsAboard{AddLanterns};

// Merit is raised by its lantern's per cents, rounded down: 50 with 15 per cent becomes 57. The
// same raised number goes into the score right here, while the items are returned for the caller
// to put into the report. Without a prize row nothing is sent.
static PrizeItems PrizeOf(Room& room, const Row<StdFestivalPVEReward>& prize) {   // his report pays it
  if (!prize) return {};
  const auto items = ItemsIn(prize, "RewardItem{0}", "RewardNum{0}");
  for (const auto& item : items)
    if (item->stdId == kMerit) {
      item->num = item->num * (100 + std::uint32_t(LanternsGive(room)[kForMerit])) / 100;
      Festival(room).ScoreGet += item->num;
    }
  room.Send(SCM_FESTIVAL_PVE_SCORE_CONSUME, {.ScoreGet = Festival(room).ScoreGet});
  return items;
}

std::uint32_t FestivalScore(Room& room) { return Festival(room).ScoreGet; }

// The tower

const NumberName kTowerSeconds{"seconds on the tower's highest floor"};
TowerRecord HighestClimb(Room& room) {
  return {TowerOf(room).HistoryTopLayer, std::uint32_t(room.Number(kTowerSeconds))};
}
// Climb fills in a role just before it begins the mission and erases it right after, so ClimbsWith
// finds companions only in between and is empty at other times.
struct Climbers {
  std::map<std::string, Companions> with;   // by role
};
std::optional<Companions> ClimbsWith(Room& room) {
  const auto& with = room.State<Climbers>().with;
  const auto his = with.find(room.role);
  return his == with.end() ? std::nullopt : std::optional(his->second);
}
const NumberName kClimbs{"battles on floor {0} that go on"}, kWatches{"watches that go on"};
// Each counter is set to 0 as it is read, so a second call returns nothing twice. Entries come off
// today's used ones first, and the rest can only stem from before the morning's renewal, so they
// come back as bought: with 2 to return and 1 used today, TodayJoinNum drops to 0 and TodayBuyNum
// grows by 1.
static void ReturnEntries(Room& room) {   // of battles that ended without him, or with the servers
  const auto giveBack = [](auto& entries, std::int64_t& taken) {
    const auto back = std::uint32_t(std::exchange(taken, 0)), today = std::min(entries.TodayJoinNum, back);
    entries.TodayJoinNum -= today;
    entries.TodayBuyNum += back - today;   // bought before this morning
    return back - today;
  };
  auto& watch = WatchOf(room);
  // RenewEntries set the rewards by the bought entries it knew of, without those at sea. One that
  // comes back as bought must bring its reward along, or the watch it allows would pay nothing.
  watch.TodayCanGetRewardNum += giveBack(watch, room.Number(kWatches));
  for (const auto& floor : TowerOf(room).Layers) giveBack(*floor, room.Number(kClimbs, floor->Layer));
}
// Every check comes before the entry is counted, so a refusal costs nothing. A floor needs the one
// below it passed, and today's climbs must be fewer than the free ones plus the bought: 2 free and
// 1 bought allow 3.
static void Climb(Room& room, const TCSM_FESTIVAL_PVE_BATTER& ask) {
  if (IsBoarding(room)) return RefuseFestival(room, PROTO_ERROR::eError_PVE_In_Challenge);
  const auto battle = BattleOf(Tower, ask.Layer);
  if (!battle || ask.FestivalPveID != Tower || !WarshipOf(room, ask.MainShipStdID))
    return RefuseFestival(room, PROTO_ERROR::eError_FestivalPVE_StdFestivalPVEDetail);
  auto& floor = FloorOf(room, ask.Layer);
  const bool isNext = ask.Layer <= 1 || FloorOf(room, ask.Layer - 1).IsPass;
  if (!isNext || int(floor.TodayJoinNum) >= battle->DailyJoinNum + int(floor.TodayBuyNum))
    return RefuseFestival(room, PROTO_ERROR::eError_Task_CannotGetReward);
  ++floor.TodayJoinNum;
  constexpr int kEnemies = 3;
  Mission mission{.ship = int(ask.MainShipStdID),
                  .mode = WARSHIP::emBattleType_ClimbingTowerSingle,
                  .kind = 27,   // EMatch_Type_Festival_PVE
                  .stage = std::uint32_t(battle->LogicMapID),
                  .hasUsualPay = false};
  for (const std::uint32_t ship : ask.HelpShipStdIDs) mission.fleets.friends.push_back(OwnEscort(room, ship));
  // Three enemies whose ships step by 1000 and grow with the floor up to 9, while their rank goes
  // on rising: floor 5 has ships 11006, 12006 and 13006 at rank 2, floor 12 has 11010, 12010 and
  // 13010 at rank 5.
  for (int i = 0; i < kEnemies; ++i)
    mission.fleets.enemies.push_back({.name = Spoken("守灯人|Lamplighter"),
                                      .ship = 11001 + 1000 * i + std::min(int(ask.Layer), 9),
                                      .rank = 1 + int(ask.Layer) / 3});
  // Holds its own copies of the request and the battle, because Climb's locals may be gone when
  // the outcome is known. The room is handed in for the same reason.
  mission.prize = [ask, battle, begin = room.time()](Room& home, PROTO_MATCH::TReportPlayer& entry, bool hasWon) {
    auto& record = FloorOf(home, ask.Layer);
    if (hasWon) {
      record.UseWarshipStdID = {ask.MainShipStdID};
      for (const std::uint32_t ship : ask.HelpShipStdIDs) record.UseWarshipStdID.push_back(ship);
      record.UseCommanderID = ask.CommanderStdID;
      record.UsePokemonUID = ask.PokemonUID;
      // Only the first win on a floor pays, so this must look at IsPass before the next line sets
      // it. Later wins still replace the crew on record.
      if (!record.IsPass) entry.PVEAwardItems = PrizeOf(home, FindMetaData<StdFestivalPVEReward>(battle->AwardID));
      record.IsPass = record.IsGetReward = true;
      // Only a higher floor replaces the record. Winning the top floor again, even faster, leaves
      // its seconds as they were.
      if (ask.Layer > TowerOf(home).HistoryTopLayer) {
        TowerOf(home).HistoryTopLayer = ask.Layer;
        home.Number(kTowerSeconds) = home.time() - begin;
      }
    }
    TellTowerAndWatch(home);
  };
  room.State<Climbers>().with[room.role] = {ask.CommanderStdID, ask.PokemonUID};
  // The entry stays counted under this floor's number while the battle goes on, so that
  // ReturnEntries can give it back should the battle end without him.
  CountAtSea(BeginMission(room, mission), room, room.Number(kClimbs, ask.Layer), ReturnEntries);
  room.State<Climbers>().with.erase(room.role);
}
static void ClearFloor(Room& room, const TCSM_FESTIVAL_PVE_RESET& ask) {   // its crew may sail again
  auto& floor = FloorOf(room, ask.Layer);
  // Both entry counts are carried over, so clearing a floor wins no extra climbs. IsPass is
  // dropped, which closes the floor above until this one is won again; HistoryTopLayer lives in
  // the tower and stays.
  floor = {.Layer = ask.Layer, .TodayJoinNum = floor.TodayJoinNum, .TodayBuyNum = floor.TodayBuyNum};
  room.Send(SCM_FESTIVAL_PVE_RESET, {.FestivalPveID = ask.FestivalPveID, .Layer = floor});
}
static void SellEntry(Room& room, const TCSM_FESTIVAL_PVE_BUY_JOIN_NUM& ask) {
  const auto battle = BattleOf(ask.FestivalPVEID, ask.Layer);
  if (!battle) return RefuseFestival(room, PROTO_ERROR::eError_FestivalPVE_StdFestivalPVEDetail);
  auto& bought = ask.FestivalPVEID == Tower ? FloorOf(room, ask.Layer).TodayBuyNum : WatchOf(room).TodayBuyNum;
  // Bought entries left over from earlier days still stand in TodayBuyNum and so count towards the
  // limit: with CanBuyNum 3 and one left over, two more can be bought.
  if (int(bought) >= battle->CanBuyNum) return RefuseFestival(room, PROTO_ERROR::eError_Task_CannotGetReward);
  // The last check, since it takes the money; nothing below may refuse any more.
  if (!Pay(room, std::uint32_t(battle->CurrencyType), std::uint32_t(battle->CurrencyNum))) return;
  ++bought;
  if (ask.FestivalPVEID == Survival) ++WatchOf(room).TodayCanGetRewardNum;   // it pays, too
  TellTowerAndWatch(room);   // it may be a floor that his client didn't know
  room.Send(SCM_FESTIVAL_PVE_BUY_JOIN_NUM,
            {.FestivalPVEID = ask.FestivalPVEID, .Layer = ask.Layer, .BuyJoinNum = bought});
}

// BeginWatch counts an entry without checking, so this has to be asked before it.
bool HasWatchLeft(Room& room) {
  const auto& watch = WatchOf(room);
  return watch.TodayJoinNum < std::uint32_t(BattleOf(Survival, 1)->DailyJoinNum) + watch.TodayBuyNum;
}
// Takes the entry only. The right to a reward is used up in HeldOut, so a watch that never gets
// there doesn't cost one.
void BeginWatch(Room& room, SeaBattle& battle) {
  ++WatchOf(room).TodayJoinNum;
  CountAtSea(battle, room, room.Number(kWatches), ReturnEntries);
  TellTowerAndWatch(room);
}
PrizeItems HeldOut(Room& room, std::uint32_t seconds, std::int64_t began) {
  auto& watch = WatchOf(room);
  watch.HistorySurvialTime = std::max(watch.HistorySurvialTime, seconds);
  Row<StdFestivalPVEReward> prize;
  // Keeps the last row whose time he has outlasted, and the first row in any case. With rows at
  // 60, 120 and 180 seconds, 150 earns the one for 120, exactly 120 still earns the one for 60,
  // and so does 30.
  for (const auto& row :
       SortedBy(&StdFestivalPVEReward::Time, RowsWhere(&StdFestivalPVEReward::AwardType, int(Survival))))
    if (!prize || row->Time < int(seconds)) prize = row;
  PrizeItems won;
  const bool isOfToday = began >= MorningOf(room.time());   // else it counted for the day on which it began
  // With no rewards left he gets no items, though his longest time has been recorded above. A
  // watch begun before this morning is paid without using one of today's: isOfToday is subtracted
  // as 1 or 0, and the check keeps the count from wrapping below zero.
  if (watch.TodayCanGetRewardNum) {
    watch.TodayCanGetRewardNum -= isOfToday;
    won = PrizeOf(room, prize);
  }
  TellTowerAndWatch(room);
  return won;
}

// Tasks and shop

static void RewardTask(Room& room, const TCSM_FESTIVAL_PVE_GET_TASK_REWARD& ask) {
  auto& tasks = room.Kept(PROTO_TASKMANAGE::SM_LIST).task_list;   // kept with all others
  const auto task = FindBy(tasks, &PROTO_TASKMANAGE::TaskInfo::taskstdid, ask.TaskStdID);
  if (!task || task->status != PROTO_TASKMANAGE::ETaskStatus_complete)
    return RefuseFestival(room, PROTO_ERROR::eError_Task_CannotGetReward);
  // Set before the reward is given, so asking again finds the task no longer complete and is
  // refused.
  task->status = PROTO_TASKMANAGE::ETaskStatus_getaward;
  GiveAll(room, GetMetaData<StdTaskManage>(int(ask.TaskStdID)), "unLvReward", "unLvRewardNum");
  room.Send(PROTO_TASKMANAGE::SM_UPDATE, {.taskid = task->taskid,
                                          .taskstdid = task->taskstdid,
                                          .status = task->status,
                                          .progress = task->progress,
                                          .src = Src_FestivalPVE});
}
// Fills the list when it is empty, then looks at the captain's belongings on every call, so an
// item he got elsewhere in the meantime is sold out as well. Both the list sent to him and Sell go
// through here.
static auto& GoodsOf(Room& room) {
  auto& goods = room.Kept(SCM_FESTIVAL_PVE_SHOP).Goods;
  if (goods.empty())
    for (const auto& row : EveryRow<StdFestivalPVEShop>()) goods.push_back(TGoods{.ShopStdID = std::uint32_t(row->ID)});
  for (const auto& one : goods)
    if (const auto row = FindMetaData<StdFestivalPVEShop>(int(one->ShopStdID));
        row && HasForGood(room, std::uint32_t(row->ItemID)))
      one->BuyNum = std::uint32_t(row->LimitNum);   // sold out for him
  return goods;
}
static void TellFestivalShop(Room& room) { room.Send(SCM_FESTIVAL_PVE_SHOP, {.Goods = GoodsOf(room)}); }
static void Sell(Room& room, const TCSM_FESTIVAL_PVE_SHOP_BUY& ask) {
  const auto goods = FindBy(GoodsOf(room), &TGoods::ShopStdID, ask.ShopStdID);
  const auto row = FindMetaData<StdFestivalPVEShop>(int(ask.ShopStdID));
  // The limit is for the whole festival, not for one purchase: with LimitNum 5 and 3 bought, 2
  // more pass and 3 are refused. A purchase of 0 is refused too.
  if (!goods || !ask.BuyNum || int(goods->BuyNum + ask.BuyNum) > row->LimitNum)
    return RefuseFestival(room, PROTO_ERROR::eError_FestivalPVE_StdFestivalPVEShop);
  if (!Pay(room, std::uint32_t(row->CurrencyType1), Times(std::uint32_t(row->CurrencyNum), ask.BuyNum))) return;
  goods->BuyNum += ask.BuyNum;
  Give(room, std::uint32_t(row->ItemID), std::uint32_t(row->ItemNum) * ask.BuyNum);
  room.Send(SCM_FESTIVAL_PVE_SHOP_UPDATE, {.Goods = {goods}});
}

static void RenewEntries(Room& room) {   // bought ones that he hasn't used stay his
  // Works out what is left of the bought entries twice, first as if those at sea had not been
  // used, then as they were; the difference is the bought ones at sea. If free entries go first, 2
  // free, 2 bought, 3 used and 1 at sea leave 2, then 1, so 1 may come back. The first sum needs
  // the old TodayBuyNum and so must precede its overwriting.
  const auto renew = [](auto& entries, const Row<StdFestivalPVEDetail>& battle, std::int64_t& atSea) {
    const auto free = std::uint32_t(battle ? battle->DailyJoinNum : 0), used = entries.TodayJoinNum;
    const std::uint32_t unused = LeftOfBought(entries.TodayBuyNum, free, used - std::min(used, std::uint32_t(atSea)));
    entries.TodayBuyNum = LeftOfBought(entries.TodayBuyNum, free, used);
    entries.TodayJoinNum = 0;
    atSea = unused - entries.TodayBuyNum;   // only these can still come back: free ones have just done
  };
  for (const auto& floor : TowerOf(room).Layers)
    renew(*floor, BattleOf(Tower, floor->Layer), room.Number(kClimbs, floor->Layer));
  auto& watch = WatchOf(room);
  renew(watch, BattleOf(Survival, 1), room.Number(kWatches));
  watch.TodayCanGetRewardNum = 3 + watch.TodayBuyNum;
}
// Daily tasks and entries are settled first, so that the record sent last already shows the new
// day.
static void BeginFestivalDay(Room& room) {
  RenewEntries(room);
  EndTasks(room, [&](const auto& task) { return Festival(room).DailyTask.Contains(task.taskstdid); });
  TellFestival(room);
}
static void TellFestivalWeek(Room& room) { room.Tell(SCM_WEEK_PVE_INFO); }

// The next one follows at once. What merit he has left is his to spend there.
static void HoldNextFestival(Room& room) {
  if (EndOfFestival(room)) return;
  EndTasksOf(room, Src_FestivalPVE);
  RenewEntries(room);
  const auto floors = TowerOf(room).Layers;
  const TTeamSurvival watch = WatchOf(room);
  room.Kept(SCM_FESTIVAL_PVE_INFO) = {};
  for (const auto& floor : floors)
    if (floor->TodayBuyNum || room.Number(kClimbs, floor->Layer))
      FloorOf(room, floor->Layer).TodayBuyNum = floor->TodayBuyNum;
  WatchOf(room).TodayBuyNum = watch.TodayBuyNum;
  WatchOf(room).TodayCanGetRewardNum = watch.TodayCanGetRewardNum;
  room.Kept(SCM_FESTIVAL_PVE_SHOP) = {};
  room.Number(kTowerSeconds) = 0;
  TellFestival(room);
  TellFestivalShop(room);
}

const Answers kFestival{{CSM_FESTIVAL_PVE_INFO, TellFestival},      {CSM_FESTIVAL_PVE_SHOP, TellFestivalShop},
                        {CSM_FESTIVAL_PVE_BUY_JOIN_NUM, SellEntry}, {CSM_FESTIVAL_PVE_GET_TASK_REWARD, RewardTask},
                        {CSM_FESTIVAL_PVE_SHOP_BUY, Sell},          {CSM_FESTIVAL_PVE_BATTER, Climb},
                        {CSM_FESTIVAL_PVE_RESET, ClearFloor},       {CSM_WEEK_PVE_INFO, TellFestivalWeek}};
// One function for each mode, because a contest's prizes are asked for by place alone.
template <Mode mode>
static PlacePrizes PrizesOf(std::uint32_t place) {
  return PrizesAt(place, RowsWhere(&StdFestivalPVERank::FestivalPVEid, int(mode)), &StdFestivalPVERank::RankMax,
                  &StdFestivalPVERank::RankMin, "RankRewardItem{0}", "RankRewardItem{0}Count");
}
// The made-up rivals score less the further down they stand. In the tower, places 0 to 8 reach
// floor 12, 9 to 17 floor 11, and from 99 on it stays at 1. In the watch, places 3 to 5 all get
// 98200 / 4 = 24550 and 6 to 8 get 98200 / 7 = 14028.
const Contests kFestivalPlaces{
    {.type = PROTO_RANKING::eRankingType_ClimbingTower,
     .deed = [](Room& room, std::uint32_t) { return std::uint64_t(HighestClimb(room).floor); },
     .others = [](std::uint32_t place) { return std::uint64_t(12 - std::min(place / 9, 11u)); },
     .end = EndOfFestival,
     .prizes = PrizesOf<Tower>,
     .letter = 38},
    {.type = PROTO_RANKING::eRankingType_TeamSurvival,   // three share a place
     .deed = [](Room& room, std::uint32_t) { return std::uint64_t(FestivalScore(room)); },
     .others = [](std::uint32_t place) { return std::uint64_t(98'200 / ((place > 3 ? place / 3 * 3 : place) + 1)); },
     .end = EndOfFestival,
     .prizes = PrizesOf<Survival>,
     .letter = 39}};
// Entries still counted as at sea when the servers start belong to battles that ended with them,
// so they are returned then.
const Events kFestivalDays{{EachStart, ReturnEntries}, {EachMorning, BeginFestivalDay}, {EachSecond, HoldNextFestival}};
}
