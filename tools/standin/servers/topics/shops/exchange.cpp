// Offers of an event: things that he gives, and what he gets for them, so many times.
#include <set>

#include "data/global/records.h"
#include "messages/PROTO_EXCHANGE.h"
#include "messages/WARSHIP.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::exchange {
using namespace PROTO_EXCHANGE;
using PROTO_EXCHANGE::SM_ERROR;
using PROTO_EXCHANGE::TItem;

// Keeps a room's exchange offers and, for each, how often he has taken it. OffersOf fills the
// offer list from the server table on first use, and Taken finds or adds the counter that belongs
// to an offer. Swap checks the limit, gathers the whole price in one Bill, and gives and counts
// only once that is paid. RenewOffers makes the next use load the table again, while NewDay and
// BeginAnew set counters back to 0.
static TExchange& Taken(Room& room, const TExchangeData& offer) {
  auto& taken = FindOrAdd(room.Kept(SM_LIST).Exchanges, &TExchange::ExchangeID, {.ExchangeID = offer.ExchangeID});
  // One permanent item that he owns is enough to use up the offer. This runs at each call, so a
  // counter set to 0 goes back to the limit the next time it is looked up.
  if (AnyOf(offer.ItemTo, [&](auto& item) { return HasForGood(room, item->StdItemId); }))
    taken.Count = std::max(taken.Count, offer.LimitCount);   // sold out for him
  return taken;
}
static TExchangeData OfferOf(const ServerRow& row) {
  const auto items = [&](const char* ids, const char* counts) {
    List<Ref<TItem>> all;
    // Columns count from 1 and the first id of 0 ends the list: with SrcItem2 at 0, SrcItem3 is
    // not read.
    for (int n = 1; row.Number(Format(ids, n)); ++n)
      all.push_back(TItem{row.Number(Format(ids, n)), row.Number(Format(counts, n))});
    return all;
  };
  return {.ExchangeID = row.Number("ExchangeID"),
          .ActivityID = row.Number("ActivityID"),
          .NeedLv = 1,
          .IsShowCount = row.Number("Limit") != 0,
          .LimitCount = row.Number("Limit"),
          .TimeRange = {TTimeRange{0, row.Number("Stop")}},
          .MoneyType = row.Number("MoneyType"),
          .MoneyNum = row.Number("MoneyNum"),
          .MoneyItemStdID = row.Number("MoneyItemStdID"),
          .ItemFrom = items("SrcItem{0}", "SrcCount{0}"),
          .ItemTo = items("TarItem{0}", "TarCount{0}")};
}
const NumberName kOffersKnown{"offers are known"};
static auto& OffersOf(Room& room) {   // a scenario may have others for an activity
  auto& offers = room.Kept(SM_LIST_DATA).ExchangeDatas;
  if (std::exchange(room.Number(kOffersKnown), 1)) return offers;
  // The check is against the list as it was before loading. Against the growing list, the first
  // row of an activity would keep out its other rows.
  const auto before = offers;
  for (const ServerRow& row : ServerList("shops/server/exchanges"))
    if (!FindBy(before, &TExchangeData::ActivityID, row.Number("ActivityID"))) offers.push_back(OfferOf(row));
  return offers;
}
static void RenewOffers(Room& room) {   // the rules may have others today
  if (!std::exchange(room.Number(kOffersKnown), 0)) return;
  std::set<std::uint32_t> ours;
  for (const ServerRow& row : ServerList("shops/server/exchanges")) ours.insert(row.Number("ExchangeID"));
  // Offers whose id is not in the table stay. The cleared flag makes OffersOf add the table's rows
  // again.
  std::erase_if(room.Kept(SM_LIST_DATA).ExchangeDatas, [&](auto& offer) { return ours.contains(offer->ExchangeID); });
}
static void Offers(Room& room) { room.Send(SM_LIST_DATA, {.ExchangeDatas = OffersOf(room)}); }
static void Counts(Room& room) {
  // Called for its side effect: each offer has a counter before the list goes out.
  for (const auto& offer : OffersOf(room)) Taken(room, *offer);
  room.Send(SM_LIST, room.Kept(SM_LIST));
}
static void RefuseIt(Room& room, std::uint32_t error) { room.Send(SM_ERROR, {.error = error}); }

static void Swap(Room& room, const TCM_EXCHANGE& ask) {
  const auto offer = FindBy(OffersOf(room), &TExchangeData::ExchangeID, ask.ExchangeID);
  if (!offer) return RefuseIt(room, PROTO_ERROR::eError_Exchange_NotTimeRange);
  TExchange& taken = Taken(room, *offer);
  const std::uint32_t times = std::max(ask.Count, 1u);
  // Asked again here because Taken cannot close an offer whose limit is 0, which means no limit.
  const bool isHis = AnyOf(offer->ItemTo, [&](auto& item) { return HasForGood(room, item->StdItemId); });
  // Added in 64 bits, so a huge count cannot wrap round. With a limit of 5 and 3 taken, 2 more
  // pass and 3 are refused.
  if (isHis || (offer->LimitCount && std::uint64_t(taken.Count) + times > offer->LimitCount))
    return RefuseIt(room, PROTO_ERROR::eError_Exchange_LimitCount_Max);
  Bill bill;
  // Added up, since one item may stand in several places of the price, the money item included.
  for (const auto& item : offer->ItemFrom) bill.items[item->StdItemId] += Times(item->Count, times);
  if (offer->MoneyNum && offer->MoneyType) bill.money[offer->MoneyType] = Times(offer->MoneyNum, times);
  if (offer->MoneyNum && !offer->MoneyType) bill.items[offer->MoneyItemStdID] += Times(offer->MoneyNum, times);
  if (!PayBill(room, bill, RefuseIt)) return;
  for (const auto& item : offer->ItemTo) Give(room, item->StdItemId, item->Count * times);
  room.Send(SM_COUNT, {.ExchangeID = ask.ExchangeID, .Count = taken.Count += times});
}
static void NewDay(Room& room) {
  constexpr std::uint32_t kDaily = 4;
  for (const auto& offer : OffersOf(room))
    if (offer->ResetCycle == kDaily) Taken(room, *offer).Count = 0;
}

static void BeginAnew(Room& room, std::uint32_t activity) {
  // Counts comes after the reset, so what he owns for good is sold out again before he is told.
  for (const auto& offer : AllBy(OffersOf(room), &TExchangeData::ActivityID, activity)) Taken(room, *offer).Count = 0;
  Counts(room);
}
const Rounds kOfferRounds{BeginAnew};

const Events kMornings{{EachStart, RenewOffers}, {EachMorning, NewDay}};
const Answers kExchange{{CM_LIST_DATA, Offers}, {CM_LIST, Counts}, {CM_EXCHANGE, Swap}};
}
