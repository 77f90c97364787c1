// Offers of an event: things that he gives, and what he gets for them, so many times.
#include "data/global/records.h"
#include "messages/PROTO_EXCHANGE.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/captain/purse.h"
using namespace PROTO_EXCHANGE;

namespace standin {
// Finds his count for an offer, or adds one that starts at zero. It is a reference into the kept
// list, so changes to it last.
static TExchange& Taken(Room& room, std::uint32_t offer) {
  return FindOrAdd(room.Said(SM_LIST).Exchanges, &TExchange::ExchangeID, {.ExchangeID = offer});
}
static void Offers(Room& room) { room.Send(SM_LIST_DATA, room.Said(SM_LIST_DATA)); }
static void Counts(Room& room) {
  // Run for its side effect: offers that he has never taken get their entry, and the list names
  // them too.
  for (const auto& offer : room.Said(SM_LIST_DATA).ExchangeDatas) Taken(room, offer->ExchangeID);
  room.Send(SM_LIST, room.Said(SM_LIST));
}
static void RefuseIt(Room& room, std::uint32_t error) { room.Send(SM_ERROR, {.error = error}); }

// All refusals come before anything changes hands. Goods are given and the count raised only once
// the bill is paid.
static void Swap(Room& room, const TCM_EXCHANGE& ask) {
  const auto offer = FindBy(room.Said(SM_LIST_DATA).ExchangeDatas, &TExchangeData::ExchangeID, ask.ExchangeID);
  if (!offer) return RefuseIt(room, PROTO_ERROR::eError_Exchange_NotTimeRange);
  TExchange& taken = Taken(room, ask.ExchangeID);
  if (taken.Count >= offer->LimitCount) return RefuseIt(room, PROTO_ERROR::eError_Exchange_LimitCount_Max);
  Bill bill;
  // Added up, as an offer may name one item twice: 2 and 3 of it make a bill of 5.
  for (const auto& item : offer->ItemFrom) bill.items[item->StdItemId] += item->Count;
  if (offer->MoneyNum) bill.money[offer->MoneyType] = offer->MoneyNum;
  if (!PayBill(room, bill, RefuseIt)) return;
  for (const auto& item : offer->ItemTo) Give(room, item->StdItemId, item->Count);
  // Raised as it is sent, so he is told the number that includes this exchange.
  room.Send(SM_COUNT, {.ExchangeID = ask.ExchangeID, .Count = ++taken.Count});
}
static void NewDay(Room& room) {
  constexpr std::uint32_t kDaily = 4;
  // Other offers keep their counts, so their limit holds beyond the day.
  for (const auto& offer : room.Said(SM_LIST_DATA).ExchangeDatas)
    if (offer->ResetCycle == kDaily) Taken(room, offer->ExchangeID).Count = 0;
}

const Events kMornings{{EachMorning, NewDay}};
const Answers kExchange{{CM_LIST_DATA, Offers}, {CM_LIST, Counts}, {CM_EXCHANGE, Swap}};
}
