// Attempts that a captain has bought, beside those that each day brings.
#pragma once
#include <algorithm>
#include <cstdint>

#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/room.h"

namespace standin {
// A battle counts for the day on which it began, though it ends after the next morning. `left`: free ones that were his
// as that morning came.
inline bool TakesFromBefore(Room& his, std::int64_t began, std::int64_t& left) {
  return began < MorningOf(his.time()) && left > 0 && left-- > 0;
}
// What he hasn't used of them is his on the next day, too.
inline std::uint32_t LeftOfBought(std::uint32_t bought, std::uint32_t free, std::uint32_t used) {
  return bought - std::min(bought, used - std::min(used, free));
}
// The same where one number is left of both. Earlier versions didn't count what he had bought.
inline std::uint32_t BoughtAmong(std::uint32_t left, std::uint32_t free, std::uint32_t bought) {
  return std::max(std::min(left, bought), left - std::min(left, free));
}
}
