// VIP levels: what they raise, their gifts, a free one and one for diamonds, and the gift of the day.
#include "messages/PROTO_VIP.h"
#include "tables/StdVip.h"
#include "tools/standin/servers/topics/player/boosts.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::vip {
using namespace PROTO_VIP;
using PROTO_VIP::TItem;

// Handles what a VIP level brings: gifts claimed once for a level, a gift renewed daily, and
// raised limits. GiftsOf makes both lists of gift states on first use, and Due checks a claim
// against them before GiveFree or Sell marks it and hands over the goods. The daily gift passes
// from Renew to GiveDaily by its status. Table rows count from 1 and levels from 0, so level 0 is
// row 1.
static Row<StdVip> RowOf(std::uint32_t level) { return FindMetaData<StdVip>(int(level) + 1); }

// He has had those below his level; his own waits.
static auto& GiftsOf(Room& room) {
  auto& gifts = room.Kept(SM_GET_STATE);
  const std::uint32_t own = room.Kept(SM_VIP_LEVEL).level;
  // Made once, so the states outlast later rises in level. At level 3 the free gifts of 0, 1 and 2
  // begin as taken and that of 3 is open, while the paid ones all begin open. Levels are pushed
  // from 0 without a gap, so a level is also its index, which Due relies on.
  if (gifts.nocost_state.empty())
    for (std::uint32_t level = 0; RowOf(level); ++level) {
      gifts.nocost_state.push_back(TVipGiftState{.level = level, .state = level < own});
      gifts.cost_state.push_back(TVipGiftState{.level = level});
    }
  return gifts;
}
static void Refuse(Room& room) { room.Send(SM_VIP_ERROR, {.error = PROTO_ERROR::eError_Task_CannotGetReward}); }
static Ref<TVipGiftState> Due(Room& room, const List<Ref<TVipGiftState>>& gifts,
                              std::uint32_t level) {   // or he is refused
  // The bound has to be checked before gifts[level] is read. Level 0 has nothing to claim, and a
  // level above his own must wait.
  const bool isDue =
      level > 0 && level < gifts.size() && level <= room.Kept(SM_VIP_LEVEL).level && !gifts[level]->state;
  return isDue ? gifts[level] : (Refuse(room), nullptr);
}

static void TellGifts(Room& room) { room.Send(SM_GET_STATE, GiftsOf(room)); }
static void GiveFree(Room& room, const TCM_GET_NOCOST_GIFT& ask) {
  const auto gift = Due(room, GiftsOf(room).nocost_state, ask.level);
  if (!gift) return;
  gift->state = true;
  GiveAll(room, RowOf(ask.level), "oneOffReward", "oneOffRewardNum");
  room.Send(SM_GET_NOCOST_GIFT, {.level_state = gift});
}
static Bill PriceOf(const StdVip& row) {
  Bill bill{.money = {{std::uint32_t(row.CostType), std::uint32_t(row.CostPrice)}}};
  // Added, not assigned, in case both prices are in one currency: 100 and 50 of it make a bill of
  // 150.
  if (row.CostPrice1 > 0) bill.money[std::uint32_t(row.CostType1)] += std::uint32_t(row.CostPrice1);
  return bill;
}
static void Sell(Room& room, const TCM_GET_COST_GIFT& ask) {
  const auto gift = Due(room, GiftsOf(room).cost_state, ask.level);
  const auto row = RowOf(ask.level);
  // A gift that is due lies within the list, so its row exists; hence gift is tested before *row
  // is read. The Refuse of this namespace takes only the room, so the other one is named in full.
  if (!gift || !PayBill(room, PriceOf(*row), standin::Refuse)) return;
  gift->state = true;
  const PaidPack pack(room, std::uint32_t(row->CostType), std::uint32_t(row->CostPrice));
  GiveAll(room, row, "buyReward", "buyRewardNum");
  room.Send(SM_GET_COST_GIFT, {.level_state = gift});
}

// The gift of the day

static void Renew(Room& room) {
  constexpr std::uint32_t kGold = 2101, kDiamonds = 2102;
  const std::uint32_t level = room.Kept(SM_VIP_LEVEL).level;
  auto& gift = room.Kept(SM_GET_GIVE_ITEM);
  // At level 3 this makes 8000 gold and 20 diamonds. At level 0 the items are shown, but the
  // status lets GiveDaily refuse them.
  gift = {.level = level,
          .status = level ? EGetStatus_Get : EGetStatus_NotGet,
          .items = {TItem{.item_stdid = kGold, .item_num = 2000 * (level + 1)},
                    TItem{.item_stdid = kDiamonds, .item_num = 5 * (level + 1)}}};
  room.Send(SM_GET_GIVE_ITEM, gift);
}
static void TellDaily(Room& room) {
  if (room.Kept(SM_GET_GIVE_ITEM).items.empty()) return Renew(room);
  room.Tell(SM_GET_GIVE_ITEM);
}
static void GiveDaily(Room& room) {
  auto& gift = room.Kept(SM_GET_GIVE_ITEM);
  if (gift.status != EGetStatus_Get) return Refuse(room);
  gift.status = EGetStatus_Geted;
  for (const auto& item : gift.items) Give(room, item->item_stdid, item->item_num);
  room.Send(SM_GET_GIVE_ITEM, gift);
}

const Answers kVip{
    {CM_GET_STATE, TellGifts}, {CM_GET_NOCOST_GIFT, GiveFree}, {CM_GET_COST_GIFT, Sell}, {CM_GET_GIVE_ITEM, GiveDaily}};
static void BeginToGive(Room& room) {   // on his first level, not only the next morning
  // A gift already taken today stays taken, and one that still waits keeps its size until the next
  // morning.
  if (room.Kept(SM_GET_GIVE_ITEM).status == EGetStatus_NotGet) Renew(room);
}

// What levels promise beside their gifts
static int RaisedByLevel(Room& room, Boost kind) {
  int by = 0;
  // Only rows of exactly his level count, not those of the levels below; if several fit, they add
  // up.
  for (const ServerRow& row : ServerList("shops/server/vip_levels"))
    if (row.Number("level") == room.Kept(SM_VIP_LEVEL).level && row.Number("raises") == std::uint32_t(kind))
      by += int(row.Number("by"));
  return by;
}
const Boosts kLevels{RaisedByLevel};
const Events kDaily{{EachLogin, TellDaily}, {EachMorning, Renew}, {EachVipLevel, BeginToGive}};
}
