// What the shop of chosen draws sells while the server has told its state, but no list: ships, weapons and crew for
// each type of ship.
#pragma once
#include <cstdint>

namespace PROTO_SHOP {
struct TSM_SHOP_ITEM_LIST;
}

inline constexpr std::uint32_t kChosenDraws = 5;   // its id
PROTO_SHOP::TSM_SHOP_ITEM_LIST UsualChosenDraws();
