// Captains whom nobody plays: rankings list them, and a touch opens their pages.
#pragma once
#include <algorithm>

#include "messages/PROTO_FRIEND.h"

namespace standin {
PROTO_FRIEND::TFriendData Stranger(std::uint32_t number);
Ref<PROTO_FRIEND::TFriendData> FindStranger(const std::string& roleId);   // none: there is no such one
std::string NameOfFleet(std::uint32_t number);                            // one of theirs

// A friend's list doesn't tell his military rank: it goes by his points on the ladder.
inline std::uint32_t RankOf(const PROTO_FRIEND::TFriendData& he) { return std::min(5 + he.sports / 100, 56u); }
}
