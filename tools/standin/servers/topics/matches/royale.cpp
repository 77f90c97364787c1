// All against all: tickets, three ships on offer, the battle, and the crates on its sea.
#include "core/lookups/match_modes.h"
#include "core/lookups/report_fields.h"
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_DIAMOND_BATTLE.h"
#include "messages/PROTO_MATCH.h"
#include "messages/PROTO_ROLE.h"
#include "messages/WARSHIP.h"
#include "tables/StdDiamondBattle.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/matches/queue.h"
#include "tools/standin/servers/topics/matches/reports.h"
#include "tools/standin/servers/topics/matches/seats.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::royale {
using namespace PROTO_DIAMOND_BATTLE;

// Looks up the kept record of one royale and adds one if there is none yet, so callers always get
// a reference they can change in place. It doesn't check the id against the table: an id from a
// request has to pass IsHeld or a row lookup first, or a record for a royale that doesn't exist
// would join the list.
static TDiamondBattle& BattleOf(Room& room, std::uint32_t id) {
  auto& battles = room.Kept(SM_DIAMOND_BATTLE_LIST).DB_list;
  for (auto& battle : battles)
    if (battle->DB_Stdid == id) return *battle;
  battles.push_back(TDiamondBattle{.DB_Stdid = id, .Status = 100});
  return *battles.back();
}
static void TellBattle(Room& room, std::uint32_t id) {
  room.Send(SM_DIAMOND_BATTLE_INFO, {.DB_info = BattleOf(room, id)});
}

static void TellAll(Room& room) {
  // Called only for its side effect: each royale in the table gets a record before the list is
  // sent, even one he has never entered.
  for (const auto [id, row] : GetMetaDataMap<StdDiamondBattle>()) BattleOf(room, std::uint32_t(id));
  room.Tell(SM_DIAMOND_BATTLE_LIST);
  room.Tell(SM_DIAMOND_BATTLE_SCORE);
}

// Replaces the three ships on offer and drops the ship chosen from the old ones, so nobody can
// sail with a ship that is no longer offered.
static void Offer(Room& room, TDiamondBattle& battle) {
  constexpr int kLargest = 6;
  constexpr std::uint32_t kGood = 10;
  const auto ships = RowsWhere<StdWarship>([](const StdWarship& ship) { return ship.type <= 3 && ship.level >= 4; });
  battle.Select_Ship_list.clear();
  battle.WarshipStdid = 0;
  battle.EnterTime = std::uint32_t(room.time());
  // The start moves with the clock and by 5 for each refresh, so a refresh within the same tick
  // still starts elsewhere. At time 1000 with RefreshCount 2 it is 1010, and the ships are taken
  // at 1010, 1017 and 1024.
  const std::size_t first = std::size_t(room.time()) + battle.RefreshCount * 5;
  for (std::size_t i = 0; i < 3; ++i) {
    const auto& ship = InTurn(ships, first + i * 7);
    battle.Select_Ship_list.push_back(TDiamondWarship{.WarshipStdid = std::uint32_t(ship->id),
                                                      .WarshipRank = std::uint32_t(ship->rank_max),
                                                      .Quality = ship->level >= kLargest ? kGood : 3});
  }
  TellBattle(room, battle.DB_Stdid);
}

static void RefuseBattle(Room& room, std::uint32_t error) { room.Send(SM_DIAMOND_BATTLE_ERROR, {.Error = error}); }
// Sends the refusal itself, so a caller only has to return on false. Handlers call it before
// BattleOf, which would otherwise create a record for the unknown id.
static bool IsHeld(Room& room, std::uint32_t id) {   // else he is told that there is no such battle
  const bool isHeld = bool(FindMetaData<StdDiamondBattle>(int(id)));
  if (!isHeld) RefuseBattle(room, PROTO_ERROR::eError_DiamondBattle_NotFind);
  return isHeld;
}
static void Enter(Room& room, const TCM_DIAMOND_BATTLE_ENTER& ask) {
  if (!IsHeld(room, ask.DiamondBattleStdid)) return;
  TDiamondBattle& battle = BattleOf(room, ask.DiamondBattleStdid);
  if (!battle.Select_Ship_list.empty()) return TellBattle(room, battle.DB_Stdid);   // he may have paid for these
  // Only a fresh offer starts the count again. An offer still standing keeps its count, so
  // entering twice doesn't bring back the free refreshes.
  battle.RefreshCount = 0;
  Offer(room, battle);
}
static void BuyTicket(Room& room, const TCM_DIAMOND_BATTLE_BUY_TICKET& ask) {
  const auto rules = GetMetaData<StdDiamondBattle>(int(ask.DiamondBattleStdid));
  if (!rules) return RefuseBattle(room, PROTO_ERROR::eError_DiamondBattle_NotFind);
  // Payment comes first: if Pay fails, no ticket is given and no battle is sent.
  if (!Pay(room, rules->TicketCurrencyType, rules->TicketCurrencyNum)) return;
  Give(room, rules->TicketItemID1, 1);
  TellBattle(room, ask.DiamondBattleStdid);
}
static void Refresh(Room& room, const TCM_DIAMOND_BATTLE_SHIP_REFRESH& ask) {
  if (!IsHeld(room, ask.DiamondBattleStdid)) return;
  TDiamondBattle& battle = BattleOf(room, ask.DiamondBattleStdid);
  const auto rules = GetMetaData<StdDiamondBattle>(int(ask.DiamondBattleStdid));
  if (int(battle.RefreshCount) >= rules->MostRefreshCount)
    return RefuseBattle(room, PROTO_ERROR::eError_DiamondBattle_RefreshCountMax);
  // Index of the price for this refresh, negative while refreshes are free. With FreeRefreshCount
  // 1, the first refresh gives -1 and costs nothing, the second gives 0 and takes the first price,
  // the third gives 1. The table needs a price for each paid refresh up to MostRefreshCount.
  const int paid = int(battle.RefreshCount) - rules->FreeRefreshCount;
  if (paid >= 0 && !Pay(room, GetPropertyList<int>(rules, "RefreshCurrencyType_")[paid],
                        GetPropertyList<int>(rules, "RefreshCurrencyNum_")[paid]))
    return;
  // Counted only after payment, so a failed one doesn't use up a refresh, and before Offer, which
  // picks the ships by this count.
  ++battle.RefreshCount;
  Offer(room, battle);
}
static void Select(Room& room, const TCM_DIAMOND_BATTLE_SHIP_SELECT& ask) {
  if (!IsHeld(room, ask.DiamondBattleStdid)) return;
  TDiamondBattle& battle = BattleOf(room, ask.DiamondBattleStdid);
  // Only a ship of the current offer is accepted, so with no offer open every choice is refused. A
  // later choice simply replaces the earlier one.
  if (!FindBy(battle.Select_Ship_list, &TDiamondWarship::WarshipStdid, ask.WarshipStdid))
    return RefuseBattle(room, PROTO_ERROR::eError_DiamondBattle_InvalidWarship);
  battle.WarshipStdid = ask.WarshipStdid;
  room.Send(SM_DIAMOND_BATTLE_SELECT_SHIP,
            {.DB_Stdid = battle.DB_Stdid, .WarshipStdid = ask.WarshipStdid, .WarshipRank = 1});
}

// Adds up what the refreshes of this offer have cost, for giving it back later. With
// FreeRefreshCount 1 and RefreshCount 3, two were paid, so it is the first two prices. If all were
// free, the loop doesn't run and the sum is 0.
static std::int64_t PaidForShips(const Row<StdDiamondBattle>& rules, const TDiamondBattle& battle) {
  const auto prices = GetPropertyList<int>(rules, "RefreshCurrencyNum_");
  std::int64_t sum = 0;
  const int paid = std::min(int(battle.RefreshCount) - rules->FreeRefreshCount, int(prices.size()));
  for (int i = 0; i < paid; ++i) sum += prices[std::size_t(i)];
  return sum;
}
const NumberName kTicketsInUse{"tickets {0} in the queue of royales"},   // and at sea
    kShipsInUse{"money {0} paid for ships in royales"};
static void ReturnTickets(Room& room) {   // the battle ended with the servers
  for (const auto& rules : EveryRow<StdDiamondBattle>()) {
    const auto ticket = std::uint32_t(rules->TicketItemID1);
    // The counter is emptied as it is read. Royales that share a ticket or a currency share the
    // counter too, so the second of them finds 0 and nothing is paid back twice.
    const std::int64_t count = std::exchange(room.Number(kTicketsInUse, ticket), 0);
    if (count > 0) Give(room, ticket, std::uint32_t(count));
    const auto currency = std::uint32_t(rules->RefreshCurrencyType_1);
    const std::int64_t paid = std::exchange(room.Number(kShipsInUse, currency), 0);
    if (paid > 0) Earn(room, currency, std::uint32_t(paid));
  }
}

// Kept apart for each royale id: the prize in Sail adds to it and BeginWeek sets it back to 0.
const NumberName kEarnedThisWeek{"earned this week in royale {0}"};
static void CountVictory(Room& room) {   // his profile shows them
  auto& count = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo->chicken_count_all;
  room.Send(SM_DIAMOND_BATTLE_CHICKENCOUNT, {.ChickenCountAll = ++count});
}
static void Sail(Room& room, const PROTO_MATCH::TCM_DIAMOND_BATTLE_MATCH_ENTER& ask) {
  constexpr std::uint32_t kRoyale = 18;   // EMATCH_TYPE
  constexpr int kOthers = 19, kStars = 4;
  constexpr std::uint32_t kPoints = 49206;   // an item: one for each ship that sank before
  if (!IsHeld(room, ask.DiamondBattleStdid)) return;
  TDiamondBattle& battle = BattleOf(room, ask.DiamondBattleStdid);
  const auto rules = GetMetaData<StdDiamondBattle>(int(battle.DB_Stdid));
  // The order matters: a ticket is taken only once a ship has been chosen. If either is lacking,
  // he just gets the battle as it stands.
  if (!battle.WarshipStdid || !TakeAll(room, {{std::uint32_t(rules->TicketItemID1), 1u}}))
    return TellBattle(room, battle.DB_Stdid);
  Mission mission{.ship = int(battle.WarshipStdid),
                  .mode = WARSHIP::emBattleType_DiamondBattle,
                  .kind = kRoyale,
                  .stage = battle.DB_Stdid,
                  .hasUsualPay = false};   // his report has no place for it
  mission.fleets.areRivals = true;
  // Rivals are mustered in pairs, so 19 of them need (19 + 1) / 2 = 10 pairs. The last rival, i =
  // 18, is the first sailor of pair 9, and the second one of that pair stays out.
  const List<Pair> others = Muster(gChance, List<int>((kOthers + 1) / 2), kStars);
  for (int i = 0; i < kOthers; ++i)
    mission.fleets.enemies.push_back(
        {others[i / 2].sailors[i % 2].name, int(battle.Select_Ship_list[i % 3]->WarshipStdid), 20});
  // Runs when the battle is reported, long after Sail has returned, so it holds only the id and
  // looks up the row and the record again.
  mission.prize = [id = battle.DB_Stdid](Room& lobby, PROTO_MATCH::TReportPlayer& entry, bool) {
    const auto row = GetMetaData<StdDiamondBattle>(int(id));
    const std::uint32_t kills = DeedIn(entry, EReportField_AtkKill);
    const auto least = GetPropertyList<int>(row, "KillGet_KillMin_"),
               most = GetPropertyList<int>(row, "KillGet_KillMax_"),
               each = GetPropertyList<int>(row, "KillGet_ItemNum_");
    std::uint32_t sum = 0;
    // Each kill is paid by its own number, from every band that holds it. If kills 1 to 3 give 2
    // each and kills 4 to 10 give 5, then four kills make 2 + 2 + 2 + 5 = 11.
    for (int kill = 1; kill <= int(kills); ++kill)
      for (std::size_t i = 0; i < each.size(); ++i)
        if (least[i] <= kill && kill <= most[i]) sum += std::uint32_t(each[i]);
    const PROTO_MATCH::TItem income{.stdId = std::uint32_t(row->KillGet_ItemID), .num = sum};
    // Falls by one with each place and never below 1: rank 1 gets 19 + 2 - 1 = 20, rank 20 gets 1.
    const PROTO_MATCH::TItem points{.stdId = kPoints,
                                    .num = std::uint32_t(std::max(kOthers + 2 - int(entry.Rank_index), 1))};
    entry.Reward_Item = {PROTO_MATCH::TRewardItem{.type = 1, .item = {income}},
                         PROTO_MATCH::TRewardItem{.type = 2, .item = {points}}};
    // The points are added to the score here and not handed out with Give, unlike the income
    // below.
    lobby.Kept(SM_DIAMOND_BATTLE_SCORE).DB_Score += points.num;
    lobby.Tell(SM_DIAMOND_BATTLE_SCORE);
    if (sum) Give(lobby, row->KillGet_ItemID, int(sum));
    // The same income goes into two sums: this one is never reset here and feeds EarnedInAll, the
    // next starts anew each week.
    BattleOf(lobby, id).IncomeValue += sum;
    lobby.Number(kEarnedThisWeek, id) += sum;
    TellBattle(lobby, id);
    if (entry.Rank_index == 1) CountVictory(lobby);
  };
  // The offer is used up, so the next Enter makes a new one. RefreshCount stays, because
  // PaidForShips still has to read it below.
  battle.Select_Ship_list.clear();
  battle.EnterTime = 0;
  battle.WarshipStdid = 0;
  TellBattle(room, battle.DB_Stdid);
  constexpr float kQueue = 5;   // seconds
  room.Send(PROTO_MATCH::SM_ROOM_MATCH_ENTER, {.waittime = std::uint32_t(kQueue),
                                               .Mode = emMatchMode_DiamondBattle,
                                               .selectWarshipId = std::uint32_t(mission.ship)});
  const int ticket = rules->TicketItemID1;
  // Worked out now and kept by value: if he enters again while he waits, RefreshCount goes back to
  // 0 and the sum would be lost.
  const std::int64_t paid = PaidForShips(rules, battle);
  const int currency = rules->RefreshCurrencyType_1;
  // Books the ticket and the ship money as in use, or takes them off again with -1. While they are
  // booked, ReturnTickets can give them back at the next start.
  const std::function<void(int)> use = [room, ticket, paid, currency](int times) mutable {
    room.Number(kTicketsInUse, ticket) += times;
    room.Number(kShipsInUse, currency) += times * paid;
  };
  use(1);
  // Everything is captured by value, since Sail has returned by the time this runs.
  room.after(kQueue, [=]() mutable {
    // The booking for the queue ends here whichever way it goes on. Left standing, it would be
    // paid back once more at the next start, on top of the refund below or the count at sea.
    use(-1);
    if (IsBusy(room)) {   // his team has taken him along meanwhile
      Give(room, std::uint32_t(ticket), 1);
      return Earn(room, std::uint32_t(currency), std::uint32_t(paid));
    }
    SeaBattle& battle = BeginMission(room, mission);
    CountAtSea(battle, room, room.Number(kTicketsInUse, ticket), ReturnTickets);
    CountAtSea(battle, room, room.Number(kShipsInUse, currency), ReturnTickets, paid);
  });
}

// Who earns most: in each of them this week, which pays, and in all of them so far.
static List<std::uint32_t> AllBattles() {
  // The ids come from the table, not from his records, so the weekly reset also reaches royales he
  // has no record of.
  List<std::uint32_t> ids;
  for (const auto& [id, row] : GetMetaDataMap<StdDiamondBattle>()) ids.push_back(std::uint32_t(id));
  return ids;
}
static std::uint64_t EarnedThisWeek(Room& room, std::uint32_t battle) {
  return std::uint64_t(room.Number(kEarnedThisWeek, battle));
}
// The royale id is ignored: this ranking is a single one over all of them. A royale without a
// record adds nothing.
static std::uint64_t EarnedInAll(Room& room, std::uint32_t) {
  std::uint64_t earned = 0;
  for (const auto& one : room.Kept(SM_DIAMOND_BATTLE_LIST).DB_list) earned += one->IncomeValue;
  return earned;
}
static void BeginWeek(Room& room) {
  for (const std::uint32_t battle : AllBattles()) room.Number(kEarnedThisWeek, battle) = 0;
}
// The weekly contest is held once for each id from AllBattles and clears its sums through
// BeginWeek. The second has no end and no bands, so its sum just keeps growing.
const Contests kEarners{{.type = PROTO_RANKING::eRankingType_DiamondBattleActivity,
                         .deed = EarnedThisWeek,
                         .best = 2300,
                         .end = EndOfWeek,
                         .bands = {{1, 3, 300, 0}, {4, 10, 100, 0}, {11, 30, 30, 0}},
                         .letter = 26,
                         .events = AllBattles,
                         .whenOver = BeginWeek},
                        {.type = PROTO_RANKING::eRankingType_DiamondBattleSum, .deed = EarnedInAll}};

const Answers kRoyale{{CM_DIAMOND_BATTLE_LIST, TellAll},         {CM_DIAMOND_BATTLE_ENTER, Enter},
                      {CM_DIAMOND_BATTLE_BUY_TICKET, BuyTicket}, {CM_DIAMOND_BATTLE_SHIP_REFRESH, Refresh},
                      {CM_DIAMOND_BATTLE_SHIP_SELECT, Select},   {PROTO_MATCH::CM_DIAMOND_BATTLE_MATCH_ENTER, Sail}};
const Events kQueue{{EachStart, ReturnTickets}};
}
