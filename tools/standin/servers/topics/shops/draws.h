// What comes of drawing: he has the prizes when this returns them.
#pragma once
#include "tools/standin/servers/world/room.h"

namespace PROTO_SHOP {
struct TLottery;
}

namespace standin {
// `kind`: the item that stands for the draw, of StdItem_Stuff. It says for which type of ship.
List<Ref<PROTO_SHOP::TLottery>> DrawPrizes(Room& room, std::uint32_t kind, std::uint32_t times,
                                           std::uint32_t before = 0);   // so often it was bought
}
