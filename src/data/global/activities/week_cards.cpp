// Days count from the event's first one: who buys later still gets them all.
#include "data/global/activities/week_cards.h"

#include "core/text/calendar.h"
#include "core/text/server_time.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/activities/activity_tasks.h"
#include "data/tables/queries.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_ACTIVITY_REWARD_CARD.h"
#include "tables/StdARCActivityRewardCard.h"
#include "tables/StdARCDayReward.h"

// At most the first two rows in table order are offered. Taking the smaller number keeps resize
// from adding empty rows when there are fewer.
List<Row<StdARCActivityRewardCard>> WeekCardsOf(int activity) {
  constexpr std::size_t kOffered = 2;
  auto cards = RowsWhere(&StdARCActivityRewardCard::ActivityID, activity);
  cards.resize(std::min(cards.size(), kOffered));
  return cards;
}
// A record may exist before the card is bought; a BuyTime of 0 marks that and is treated like no
// record. IsBought and DaysOf both rely on this.
static Ref<PROTO_ACTIVITY_REWARD_CARD::TARCard> StateOf(const StdARCActivityRewardCard& card) {
  const auto state = Datas<ActivityTasks>().GetActivityRewardCardById(std::uint32_t(card.ID));
  return state && state->BuyTime != 0 ? state : nullptr;
}
bool IsBought(const StdARCActivityRewardCard& card) { return bool(StateOf(card)); }

List<WeekCardDay> DaysOf(const StdARCActivityRewardCard& card) {
  const auto state = StateOf(card);
  const auto event = Datas<Activities>().GetActivityEntryByActivityId(card.ActivityID);
  // The event's start comes first; the time of purchase serves only if the event isn't found, and
  // the present if there is no purchase either, which makes today the first day.
  const std::int64_t start = event ? event->StartTime : state ? state->BuyTime : CurServerTime();
  const int passed = GameUtil::DaysSince(start, CurServerTime());
  List<WeekCardDay> days;
  for (const auto& row : RowsWhere(&StdARCDayReward::GroupID, card.ARCDayRewardGroupID)) {
    WeekCardDay day{.day = row->Day};
    for (const CostItem& item : {CostItem{row->DayReward1ItemId, row->DayReward1ItemNum},
                                 {row->DayReward2ItemId, row->DayReward2ItemNum},
                                 {row->DayReward3ItemId, row->DayReward3ItemNum},
                                 {row->DayReward4ItemId, row->DayReward4ItemNum},
                                 {row->DayReward5ItemId, row->DayReward5ItemNum}}) {
      // The first empty place ends the list, so rewards must fill the columns from the left: one
      // behind a gap wouldn't be shown.
      if (item.itemId < 1) break;
      day.rewards.push_back(item);
    }
    // Day counts from 1, but ReceivedDays and passed count from 0: day 3 is looked up as 2 and
    // opens when 2 days have passed. Taken is tested first, or a day already taken would show as
    // open. Without a purchase the state stays at its default.
    if (state)
      day.state = state->ReceivedDays.Contains(std::uint32_t(row->Day - 1)) ? WeekCardDay::Taken
                  : passed >= row->Day - 1                                  ? WeekCardDay::Open
                                                                            : WeekCardDay::NotYet;
    days.push_back(day);
  }
  const auto rank = [](const WeekCardDay& day) {
    return day.state == WeekCardDay::Open ? 0 : day.state == WeekCardDay::NotYet ? 1 : 2;
  };
  // Open days come first, then those to come, then the taken ones, each group by day. If day 1 is
  // taken, 2 and 3 are open and 4 isn't yet, the order is 2, 3, 4, 1. An unbought card is simply
  // in order of days.
  Sort(days, [&](auto& a, auto& b) { return rank(a) != rank(b) ? rank(a) < rank(b) : a.day < b.day; });
  return days;
}
