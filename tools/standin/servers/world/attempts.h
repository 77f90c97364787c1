// Attempts that a captain has bought, beside those that each day brings.
#pragma once
#include <algorithm>
#include <cstdint>

namespace standin {
// What he hasn't used of them is his on the next day, too.
inline std::uint32_t LeftOfBought(std::uint32_t bought, std::uint32_t free, std::uint32_t used) {
  return bought - std::min(bought, used - std::min(used, free));
}
// The same where one number is left of both. Earlier versions didn't count what he had bought.
inline std::uint32_t BoughtAmong(std::uint32_t left, std::uint32_t free, std::uint32_t bought) {
  return std::max(std::min(left, bought), left - std::min(left, free));
}
}
