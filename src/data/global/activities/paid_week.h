// A week with a gift for each day: "Seven Harbour Gifts". What was taken stands in
// Datas<Activities>().LoginRechargeInfo.
#pragma once
#include "engine/lang/ref.h"

namespace PROTO_ACTIVITY {
struct TActivity;
}

Ref<PROTO_ACTIVITY::TActivity> GetPaidWeek();   // the one that is on; else one that he has begun; none: there is none
int DayOf(const PROTO_ACTIVITY::TActivity& week);   // 1: its first day

// For the lobby's button, and whoever else asks
bool IsPaidWeekDue();
bool HasPaidWeekNews();   // a free gift waits
