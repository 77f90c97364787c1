// Rows of StdCardReward by number; those of the month cards are found by their type.
#pragma once

namespace CardReward {
enum : int { FirstTopUp = 1, WeekCard = 3, NewCaptainsCard, MemberCard };
}
