// What happens to items: used ones shrink, bought ones arrive.
#include "messages/PROTO_ITEM.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/captain/purse.h"
using namespace PROTO_ITEM;
using namespace WARSHIP;

namespace standin {
// What items of the scenario give; others give nothing.
struct Gain {
  std::uint32_t kind, becomes, amount;
};
constexpr std::uint32_t kFuel = 2106, kGold = 2101;
constexpr Gain kGains[] = {{1200101, kFuel, 30}, {1200102, kFuel, 60}, {1200201, kGold, 1000}, {1200202, kGold, 10000}};

static void Use(Room& room, std::uint32_t id, std::uint32_t count) {
  const auto item = ItemOf(room, id);
  // Take has already told him why when it returns false, so nothing more is sent and nothing is
  // given.
  if (!Take(room, item, count)) return;
  // The gain grows with the count: two of 1200102 give 60 * 2 = 120 of kFuel. An item without a
  // row here is still used up and answered.
  for (const Gain& gain : kGains)
    if (gain.kind == item->StdItemId) Give(room, gain.becomes, gain.amount * count);
  room.Send(SM_ITEM_USE, {.ItemID = id, .ItemStdID = item->StdItemId, .Count = count});
}
static void Use(Room& room, const TCM_ITEM_USE& ask) { Use(room, ask.ItemID, ask.Count); }
static void Confirm(Room& room, const TCM_ITEM_USE_CONFIRM& ask) { Use(room, ask.ItemID, ask.Count); }

static void Sell(Room& room, const TCM_ITEM_SELL& ask) {
  // Money comes only after the pieces are gone, so a refused Take earns nothing.
  if (Take(room, ItemOf(room, ask.ItemID), ask.Count)) Earn(room, ask.CurrencyType, ask.Price * ask.Count);
}
static void QuickBuy(Room& room, const TCM_ITEM_QUICK_BUY& ask) {
  // Payment comes first here; a failed Pay has told him already.
  if (Pay(room, ask.CurrencyType, ask.Price * ask.Count)) Give(room, ask.ItemStdID, ask.Count);
}
static void UseSelect(Room& room, const TCM_ITEM_USE_SELECT& ask) {
  // The box is looked up by its kind, not by its own id as in Use.
  if (!Take(room, ItemOfKind(room, ask.baoxiangID), ask.count)) return;
  // Each choice is given once per opened box: 5 pieces with a count of 3 make 15.
  for (const auto& chosen : ask.list) Give(room, chosen->id, chosen->num * ask.count);
}
static void UseCondition(Room& room, const TCM_ITEM_USE_CONDITION& ask) {
  // No count is read: one request opens one box for a fixed sum.
  if (Take(room, ItemOfKind(room, ask.baoxiangID), 1)) Earn(room, ECurrencyType_Gold, 5000);
}

const Answers kItems{{CM_ITEM_USE, Use},
                     {CM_ITEM_USE_CONFIRM, Confirm},
                     {CM_ITEM_SELL, Sell},
                     {CM_ITEM_QUICK_BUY, QuickBuy},
                     {CM_ITEM_USE_SELECT, UseSelect},
                     {CM_ITEM_USE_CONDITION, UseCondition}};
}
