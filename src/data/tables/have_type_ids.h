// How players come by a ship, as StdWarship::have_type tells it.
#pragma once

namespace HaveType {
enum { Researched = 0, Bought = 1, AlsoResearched = 2, Special = 3, FromEvents = 4, Cast = 5 };
constexpr bool IsGiven(int type) { return type == Special || type == FromEvents; }   // can't be had on her own page
}
