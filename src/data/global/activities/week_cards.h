// Cards of events that are bought once in the mall and pay on seven days.
#pragma once
#include "data/global/items/cost.h"
#include "data/global/store.h"

struct StdARCActivityRewardCard;

struct WeekCardDay {
  enum State { NotYet, Open, Taken };
  int day = 0;   // from 1 on
  State state = NotYet;
  List<CostItem> rewards;
};

List<Row<StdARCActivityRewardCard>> WeekCardsOf(int activity);
bool IsBought(const StdARCActivityRewardCard& card);
// What can be taken comes first, what was taken last. Before it is bought: in their order.
List<WeekCardDay> DaysOf(const StdARCActivityRewardCard& card);
