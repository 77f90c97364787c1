// What the shop of chosen draws sells while the server has told its state, but no list: ships, weapons and crew for
// each type of ship.
#pragma once

namespace PROTO_SHOP {
struct TSM_SHOP_ITEM_LIST;
}

PROTO_SHOP::TSM_SHOP_ITEM_LIST UsualChosenDraws();
