// Draws that count for the whole server, too.
#pragma once
#include "tools/standin/servers/world/room.h"

struct StdLotteryCore;
namespace PROTO_LOTTERY_CORE {
enum ELotteryWay : std::int32_t;
}

namespace standin {
std::uint32_t SharedRebate(Room& room, const StdLotteryCore& lottery,
                           PROTO_LOTTERY_CORE::ELotteryWay way);   // tenths left to pay
void NoteDraws(Room& room, const StdLotteryCore& lottery, const List<std::uint32_t>& prizes);
}
