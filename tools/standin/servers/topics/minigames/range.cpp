// The target range: ten prizes at a time. A shot takes a target shell, or oil once those are gone.
#include "messages/PROTO_SHOOTING.h"
#include "messages/PROTO_STAMINA.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/StdShootingExpend.h"
#include "tables/StdShootingReward.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/strangers.h"
#include "tools/standin/servers/world/told_again.h"

namespace standin::range {
using namespace PROTO_SHOOTING;
using PROTO_SHOOTING::LogUnit;
using PROTO_SHOOTING::SM_ERROR;

// Sells shots at a list of ten prizes and pays out what they hit in two steps. Shoot takes the
// price and writes the hits into the kept SM_HITITEMLIST; Settle hands them over, adds a reward
// for the captain's best ship and draws new prizes. While hits wait there, no further shot is
// allowed, so each shot must be settled before the next. The day's count of shots sets the price
// and is reset in the morning.
constexpr std::uint32_t kShotsADay = 100, kPrizes = 10, kTargetShell = 40319;

static void NewPrizes(Room& room) {   // each kind once
  auto& prizes = room.Kept(SM_SHOOTINGITEMLIST).items;
  // A list of its own, as drawn kinds are struck from it below.
  List<ServerRow> left = ServerList("shops/server/range");
  prizes.clear();
  while (prizes.size() < kPrizes && !left.empty()) {
    // The weights are built anew for each draw because the list shrinks. Of weights 6, 3 and 1 the
    // first has a chance of 60%; once it is gone, the others have 75% and 25%.
    List<double> weights;
    for (const ServerRow& row : left) weights.push_back(row.Number("weight"));
    const auto drawn = std::discrete_distribution<std::size_t>(weights.begin(), weights.end())(gChance);
    // A copy, since the erasure below moves the rows about while it still compares with this id.
    // It strikes every row of that id, and a list with fewer than ten kinds simply gives fewer
    // prizes.
    const ServerRow prize = left[drawn];
    prizes.push_back(ShootingItem{prize.Number("id"), prize.Number("num")});
    std::erase_if(left, [&](auto& row) { return row.Number("id") == prize.Number("id"); });
  }
}
static std::uint32_t BestStars(Room& room) {   // of his ships
  // Without ships, or with ships that have no row in the table, the answer is 1.
  int best = 1;
  for (const auto& ship : room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships)
    if (const auto row = FindMetaData<StdWarship>(int(ship->StdWarshipID))) best = std::max(best, row->level);
  return std::uint32_t(best);
}
const NumberName kShotsToday{"shots today"};
static void TellInfo(Room& room, std::uint32_t opt) {
  const auto shots = std::uint32_t(room.Number(kShotsToday));
  room.Send(SM_SHOOTINGINFO, {.DayShootingTimes_Total = kShotsADay,
                              .ShootingTimes_Total = shots,
                              .ActivationShootingTimes = kShotsADay - shots,
                              .WarShipStar = BestStars(room),
                              .Opt = opt});
}
static void Open(Room& room) {
  // Only an empty list is filled, so opening the range again doesn't change the prizes.
  if (room.Kept(SM_SHOOTINGITEMLIST).items.empty()) NewPrizes(room);
  room.Tell(SM_SHOOTINGITEMLIST);
  TellInfo(room, 0);
  TSM_SHOOTINGLOG log;
  const auto& all = ServerList("shops/server/range");
  for (std::uint32_t i = 1; i <= 8; ++i) {
    // The log is made up: eight strangers with prizes from the whole list, not just from the ten
    // on show.
    const ServerRow& prize = Drawn(all);
    const auto he = Stranger(i);
    log.log.push_back(LogUnit{.ownerid = he.role_id,
                              .owner_name = he.name,
                              .item_id = prize.Number("id"),
                              .item_count = prize.Number("num")});
  }
  room.Send(SM_SHOOTINGLOG, log);
}

static void Shoot(Room& room) {
  const auto& prizes = room.Kept(SM_SHOOTINGITEMLIST).items;
  if (prizes.empty()) NewPrizes(room);   // he hadn't looked at them
  auto& shots = room.Number(kShotsToday);
  auto& hits = room.Kept(SM_HITITEMLIST).items;
  auto& oil = room.Kept(PROTO_STAMINA::SM_STAMINA);
  // The row is the number of shots left in tens, rounded up: none fired gives 109 / 10 = 10, ten
  // fired give 99 / 10 = 9, and the last shot gives 10 / 10 = 1. Without a row the price is 20.
  const auto row = FindMetaData<StdShootingExpend>(int((kShotsADay - shots + 9) / 10));
  const auto price = row ? row->Expend : 20;
  if (shots >= kShotsADay || !hits.empty() || std::int64_t(oil.Value) < price)
    return room.Send(SM_ERROR, {.error = PROTO_ERROR::eError_ShootingCondition_Lack});
  if (const auto shells = ItemOfKind(room, kTargetShell)) {
    Take(room, shells, 1);
  } else {
    oil.Value -= std::uint32_t(price);
    room.Tell(PROTO_STAMINA::SM_STAMINA);
  }
  ++shots;
  // One shot in eight hits three times. Each hit is drawn from the full list, so the same prize
  // can come up again.
  const std::size_t count = gChance() % 8 ? 1 : 3;
  for (std::size_t i = 0; i < count; ++i) {
    const auto& prize = Drawn(prizes);
    hits.push_back(HitItem{prize->id, prize->num});
  }
  room.Tell(SM_HITITEMLIST);
}
static void Settle(Room& room) {   // at the end of the show, or when he leaves
  // The hits are taken out before anything is given, so when both the end of the show and the
  // closing call this, the second finds none and pays nothing.
  const auto hits = std::exchange(room.Kept(SM_HITITEMLIST).items, {});
  if (hits.empty()) return;
  for (const auto& hit : hits) Give(room, hit->id, hit->num, Telling::Silently);
  GiveAll(room, GetMetaData<StdShootingReward>(int(BestStars(room))), "unLvReward", "unLvRewardNum");
  NewPrizes(room);
  room.Tell(SM_SHOOTINGITEMLIST);
  TellInfo(room, 0);
}
static void SettleLate(Room& room) {   // he left amid the show, or his line broke
  const LateGains late(room);
  Settle(room);
}

const Answers kRange{{CM_SHOOTING_OPEN, Open},
                     {CM_SHOOTING, Shoot},
                     {CM_SHOOTING_EFFECT_END, Settle},
                     {CM_SHOOTING_CLOSE, Settle},
                     {CM_SHOOTING_INFO, [](Room& room) { TellInfo(room, 1); }}};
// The morning resets only the count. At a login without waiting hits, Settle returns at once.
const Events kRangeDays{{EachMorning, [](Room& room) { room.Number(kShotsToday) = 0; }}, {EachLogin, SettleLate}};
}
