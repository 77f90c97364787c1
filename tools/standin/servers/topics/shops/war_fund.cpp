// Diamonds for gold: dearer and richer each time, five times a day.
#include "messages/PROTO_SUPPLIES.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::war_fund {
using namespace PROTO_SUPPLIES;
using PROTO_SUPPLIES::SM_ERROR;

// Sells gold for diamonds. Count works out the next price and yield from the raises made so far
// and keeps them in SM_RAISE_COUNT; Raise charges and pays by these, then calls Count with one
// more. The first raise costs 10 diamonds for 8000 gold, the fifth 50 for 16000.
static void Count(Room& room, std::uint32_t raised) {
  constexpr std::uint32_t kMost = 5;
  room.Kept(SM_RAISE_COUNT) = {.RaisedCount = raised,
                               .MaxRaiseCount = kMost,
                               .NextCostDiamond = 10 + 10 * raised,
                               .NextReapGold = 8000 + 2000 * raised,
                               .RaiseFull = raised >= kMost};
  room.Tell(SM_RAISE_COUNT);
}
static void Raise(Room& room) {
  const auto next = room.Kept(SM_RAISE_COUNT);
  if (next.RaiseFull) return room.Send(SM_ERROR, {.error = PROTO_ERROR::eError_Task_CannotGetReward});
  if (!Pay(room, WARSHIP::ECurrencyType_Diamond, next.NextCostDiamond)) return;
  // With two raises behind him the third is tripled: 12000 gold become 36000, for 30 diamonds. The
  // sixth would be next, but the day ends at five.
  const std::uint32_t multiple = next.RaisedCount % 3 == 2 ? 3 : 1, gold = next.NextReapGold * multiple;
  Earn(room, WARSHIP::ECurrencyType_Gold, gold);
  room.Send(SM_MULTIPLE, {.Multiple = multiple, .Diamond = next.NextCostDiamond, .Gold = gold});
  Count(room, next.RaisedCount + 1);
}
static void BeginDay(Room& room) { Count(room, 0); }
static void TellCount(Room& room) {
  // A limit of zero means that nothing has been counted for him yet.
  room.Kept(SM_RAISE_COUNT).MaxRaiseCount ? room.Tell(SM_RAISE_COUNT) : Count(room, 0);
}
const Answers kWarFund{{CM_RAISE, Raise}};
const Events kDays{{EachLogin, TellCount}, {EachMorning, BeginDay}};
}
