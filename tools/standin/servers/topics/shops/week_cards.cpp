// Week cards of events: the mall sells them, and each day is paid once.
#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_ACTIVITY_REWARD_CARD.h"
#include "tables/StdARCActivityRewardCard.h"
#include "tables/StdARCDayReward.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/shops/mall.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::week_cards {
using namespace PROTO_ACTIVITY_REWARD_CARD;

// Opens week cards that were bought and pays out their days. OpenCard sets BuyTime when the mall
// has sold a card's goods; PayDay then leaves a claim to PayNext, which pays one day that is due
// and not yet received. Days count from the start of the event, not from the purchase. BeginAnew
// pays what is left and clears the cards for another round. CardOf adds a card it doesn't find,
// without a BuyTime, which means not bought.
static TARCard& CardOf(Room& room, std::uint32_t id) {
  return FindOrAdd(room.Kept(SCM_ARC_CARD_LIST).Card_List, &TARCard::CardId, {.CardId = id});
}
// Their event; this one began two days before he came, unless the activities say otherwise.
static const PROTO_ACTIVITY::TActivity& EventOf(Room& room) {
  constexpr std::uint32_t kWeekCards = 2042, kMallCard = 42, kDay = 86400;
  // Fourteen days in all, two of them already past. FindOrAdd uses these dates only if the event
  // isn't in the list yet, so its start doesn't move with later calls.
  const auto start = std::uint32_t(MorningOf(room.time())) - 2 * kDay, end = start + 14 * kDay;
  return FindOrAdd(room.Kept(PROTO_ACTIVITY::SM_ACTIVITY).Activitys, &PROTO_ACTIVITY::TActivity::id,
                   {.id = kWeekCards,
                    .type = kMallCard,
                    .StartTime = start,
                    .StopTime = end,
                    .ShowStartTime = start,
                    .ShowStopTime = end});
}
static void TellEvent(Room& room) {
  // Called for its effect: the event has to be in the list before the list is told.
  EventOf(room);
  room.Tell(PROTO_ACTIVITY::SM_ACTIVITY);
}

static bool OpenCard(Room& room, std::uint32_t goods) {
  for (const auto [id, row] : GetMetaDataMap<StdARCActivityRewardCard>())
    if (row->GMDPGoodsID == int(goods)) {
      TARCard& card = CardOf(room, std::uint32_t(row->ID));
      card.BuyTime = std::uint32_t(room.time());
      room.Send(SCM_ARC_CARD_INFO, {.Card_Info = card});
    }
  return true;
}
static bool PayNext(Room& room, TARCard& card, int passed) {   // false: nothing is due
  const auto row = FindMetaData<StdARCActivityRewardCard>(int(card.CardId));
  if (!row || !card.BuyTime) return false;
  for (const auto& day : RowsWhere(&StdARCDayReward::GroupID, row->ARCDayRewardGroupID)) {
    // Table days count from 1 and received days from 0. With two mornings passed, days 1, 2 and 3
    // are due, and are kept as 0, 1 and 2.
    const std::uint32_t number = std::uint32_t(day->Day - 1);
    if (day->Day - 1 > passed || card.ReceivedDays.Contains(number)) continue;
    card.ReceivedDays.push_back(number);
    for (const auto& [item, count] :
         {std::pair(day->DayReward1ItemId, day->DayReward1ItemNum), {day->DayReward2ItemId, day->DayReward2ItemNum}})
      if (item > 0) Give(room, std::uint32_t(item), std::uint32_t(count));
    // One day for each call, so a claim in PayDay brings a single day, and BeginAnew has to loop.
    return true;
  }
  return false;
}
static void PayDay(Room& room, const TCSM_ARC_RECEIVE_REWARD_TRACK& ask) {
  TARCard& card = CardOf(room, ask.CardId);
  if (!PayNext(room, card, MorningsBetween(EventOf(room).StartTime, room.time())))
    return room.Send(SCM_ARC_ERROR, {.error = PROTO_ERROR::eError_Task_CannotGetReward});
  room.Send(SCM_ARC_CARD_INFO, {.Card_Info = card});
}
static void BeginAnew(Room& room, std::uint32_t activity) {   // he gets all that he has paid for
  constexpr int kAllDays = 7;
  for (const auto& row : RowsWhere(&StdARCActivityRewardCard::ActivityID, int(activity))) {
    // The loop below ends because each payment adds a received day. A card that wasn't bought has
    // no BuyTime and pays nothing.
    TARCard& card = CardOf(room, std::uint32_t(row->ID));
    while (PayNext(room, card, kAllDays)) continue;
    // This must follow the payments: it wipes BuyTime and ReceivedDays, from which PayNext tells
    // what is owed.
    card = {.CardId = card.CardId};
    SellAgain(room, row->GMDPGoodsID);
  }
  room.Tell(SCM_ARC_CARD_LIST);
}
const Rounds kCardRounds{BeginAnew};
static void TellCards(Room& room) { room.Tell(SCM_ARC_CARD_LIST); }

const SoldInMall kWeekCards{OpenCard};
const Answers kWeekCardAnswers{{CSM_ARC_CARD_LIST, TellCards}, {CSM_ARC_RECEIVE_REWARD_TRACK, PayDay}};
const Events kEvent{{EachLogin, TellEvent}};
}
