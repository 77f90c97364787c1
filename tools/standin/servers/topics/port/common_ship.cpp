// The great ship that all captains build together. Many others give too, so she grows by the clock.
#include "data/tables/queries.h"
#include "messages/PROTO_CASTING_WARSHIPS.h"
#include "tables/StdCastingWarshipsContribute.h"
#include "tables/StdCastingWarshipsItem.h"
#include "tables/StdCastingWarshipsStage.h"
#include "tables/StdItem_Stuff.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/matches/contests.h"
#include "tools/standin/servers/topics/matches/prize_items.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::common_ship {
using namespace PROTO_CASTING_WARSHIPS;
using PROTO_CASTING_WARSHIPS::SM_ERROR;

// One ship is kept in a room that all captains share, while each captain's gifts and taken rewards
// stay in his own. Gifts and the shared clock both go through Grow, which raises her stage.
// Rewards need a stage or a contribution, and bits in the award record stop a second taking.
// BeginAnew first sends what a captain hasn't fetched, then lets BuildNext replace a finished
// ship, and clears his numbers last; the order matters, as TakeDue reads both her stage and his
// contribution.
static TSM_TOTAL_CONTRIBUTE& Ship(Room& room) { return room.To("common-ship").Kept(SM_TOTAL_CONTRIBUTE); }
const NumberName kWatchesShip{"watches the common ship"};
static void RefuseGift(Room& room, std::uint32_t error) { room.Send(SM_ERROR, {.code = error}); }

// Climbs at most one stage a call and carries the rest over: 990 plus 60 against a need of 1000
// leaves 50 in the new stage. If the rest is enough for yet another stage, the next call takes it.
// After the last stage the sum just grows.
static void Grow(Room& room, std::uint64_t worth) {
  auto& ship = Ship(room);
  ship.stage_contribute += worth;
  const auto next = FindMetaData<StdCastingWarshipsStage>(int(ship.stage) + 1);
  if (!next || ship.stage_contribute < std::uint64_t(next->contributeValue)) return;
  ship.stage_contribute -= std::uint64_t(next->contributeValue);
  ++ship.stage;
  room.SendAll(room.roles(), SM_STAGE_LEVEL_UP, {.old_stage = ship.stage - 1, .new_stage = ship.stage});
}
static void OthersGive(Room& anyone) { Grow(anyone, 60); }   // in a second
// OthersGive tells captains only of new stages, so whoever has the window open gets the running
// sum every third second.
static void TellWatcher(Room& room) {
  if (room.Number(kWatchesShip) && room.time() % 3 == 0) room.Send(SM_TOTAL_CONTRIBUTE, Ship(room));
}

static void TellAll(Room& room) {
  room.Send(SM_TOTAL_CONTRIBUTE, Ship(room));
  room.Send(SM_OWN_CONTRIBUTE, room.Kept(SM_OWN_CONTRIBUTE));
  room.Send(SM_GET_AWARD_RECORD, room.Kept(SM_GET_AWARD_RECORD));
}
static void Come(Room& room) { room.Number(kWatchesShip) = 1; }
static void Go(Room& room) { room.Number(kWatchesShip) = 0; }

static void Donate(Room& room, const TCM_AKS_CONTRIBUTE_ITEM& ask) {
  const auto item = FindMetaData<StdItem_Stuff>(int(ask.item_id));
  // The item has to be in both tables: one says that she takes it, the other what it is worth.
  if (!item || !FindMetaData<StdCastingWarshipsItem>(int(ask.item_id)))
    return RefuseGift(room, PROTO_ERROR::eError_CWarship_ItemNotIllegality);
  // PayBill gets RefuseGift to report with, so there is nothing more to say here.
  if (!PayBill(room, {.money = {}, .items = {{ask.item_id, ask.count}}}, RefuseGift)) return;
  // An item worth 5, given 20 times, adds 100 to his own sum, to the ranking and to the ship
  // alike.
  const auto worth = std::uint64_t(item->item_to_xxx_param1) * ask.count;
  room.Kept(SM_OWN_CONTRIBUTE).contribute += worth;
  AddPoints(room, PROTO_RANKING::eRankingType_CastingWarships_Contribute, std::int64_t(worth));
  // Grows before the sending below, so that everybody sees the sum with this gift in it.
  Grow(room, worth);
  room.Send(SM_OWN_CONTRIBUTE, room.Kept(SM_OWN_CONTRIBUTE));
  room.SendAll(room.roles(), SM_TOTAL_CONTRIBUTE, Ship(room));
  RefuseGift(room, PROTO_ERROR::eError_CWarship_Contribute_Sucess);   // that is how thanks are said
}

template <class Row>
static void Reward(Room& room, const Row& row, std::uint64_t& taken, std::uint64_t needed) {
  // Each row has its bit, id 3 for instance the value 8. The ids of one table have to differ
  // modulo 64, or two rewards would share a bit.
  const std::uint64_t mark = row ? 1ull << (row->id & 63) : 0;
  if (!row || taken & mark) return RefuseGift(room, PROTO_ERROR::eError_CWarship_AlreadyGetAward);
  if (room.Kept(SM_OWN_CONTRIBUTE).contribute < needed)
    return RefuseGift(room, PROTO_ERROR::eError_CWarship_NotEnoughContribute);
  // This refers into the kept award record, so the message on the next line already shows the
  // reward as taken.
  taken |= mark;
  room.Send(SM_GET_AWARD_RECORD, room.Kept(SM_GET_AWARD_RECORD));
  GiveAll(room, row, "rewardItem", "count");
}
static void RewardStage(Room& room, const TCM_GET_STAGE_AWARD& ask) {
  const auto row = FindMetaData<StdCastingWarshipsStage>(int(ask.get_stage));
  // A missing row goes on to Reward, which refuses it; the 0 needed for it below is never used.
  if (ask.get_stage > Ship(room).stage) return RefuseGift(room, PROTO_ERROR::eError_CWarship_NotEnoughStage);
  Reward(room, row, room.Kept(SM_GET_AWARD_RECORD).stage_draw_mark,
         row ? std::uint64_t(row->AwardMinPlayerContribute) : 0);
}
static void RewardOwn(Room& room, const TCM_GET_PLAYER_CONTRIBUTE_AWARD& ask) {
  const auto row = FindMetaData<StdCastingWarshipsContribute>(int(ask.get_award_id));
  Reward(room, row, room.Kept(SM_GET_AWARD_RECORD).contribute_draw_mark, row ? std::uint64_t(row->contribute) : 0);
}

constexpr std::uint32_t kId = 2020;   // of the activity
static void Announce(Room& room) {
  BeginActivity(room, kId, PROTO_ACTIVITY::ID_CastingShip);
  room.Tell(PROTO_ACTIVITY::SM_ACTIVITY);
  TellAll(room);
}

// Applies the conditions of RewardStage and RewardOwn to all rows at once, but hands the items
// back for sending. It sets the same bits, so a second call finds nothing left.
static PlacePrizes TakeDue(Room& room) {
  PlacePrizes left;
  auto& taken = room.Kept(SM_GET_AWARD_RECORD);
  const auto add = [&](const auto& row, std::uint64_t& marks, std::int64_t needed) {
    const std::uint64_t mark = 1ull << (row->id & 63);
    if (marks & mark || std::int64_t(room.Kept(SM_OWN_CONTRIBUTE).contribute) < needed) return;
    marks |= mark;
    AddTo(left, ItemsIn(row, "rewardItem{0}", "count{0}"));
  };
  for (const auto& row : EveryRow<StdCastingWarshipsStage>())
    if (std::uint32_t(row->id) <= Ship(room).stage) add(row, taken.stage_draw_mark, row->AwardMinPlayerContribute);
  for (const auto& row : EveryRow<StdCastingWarshipsContribute>())
    add(row, taken.contribute_draw_mark, row->contribute);
  return left;
}
// The next ship, once this one is whole. Others may be in the midst of their round: what she owes them comes now.
static void BuildNext(Room& anyone) {
  // While a further stage exists she isn't whole, and the same ship goes on into the next round.
  if (FindMetaData<StdCastingWarshipsStage>(int(Ship(anyone).stage) + 1)) return;
  for (const std::string& role : anyone.roles()) {
    Room his = anyone.To(role);
    SendAfter(his, TakeDue(his));
    his.Tell(SM_GET_AWARD_RECORD);
  }
  // Only after the loop, since TakeDue measures each captain's stage rewards by the old ship.
  Ship(anyone) = {};
}
static void BeginAnew(Room& room, std::uint32_t activity) {
  if (activity != kId) return;
  SendAfter(room, TakeDue(room));
  BuildNext(room);
  room.Kept(SM_OWN_CONTRIBUTE) = {};
  room.Kept(SM_GET_AWARD_RECORD) = {};
}
const Rounds kShips{BeginAnew};

const Contests kHelpers{
    {.type = PROTO_RANKING::eRankingType_CastingWarships_Contribute, .activity = kId, .letter = 59}};
const Answers kCommonShip{{CM_ASK_BASE_DATA, TellAll},
                          {CM_AKS_CONTRIBUTE_ITEM, Donate},
                          {CM_GET_STAGE_AWARD, RewardStage},
                          {CM_GET_PLAYER_CONTRIBUTE_AWARD, RewardOwn},
                          {CM_OPEN_UI, Come},
                          {CM_CLOSE_UI, Go}};
const Events kCommonShipClock{
    {EachLogin, Announce}, {EachMorning, Announce}, {SharedSecond, OthersGive}, {EachSecond, TellWatcher}};
}
