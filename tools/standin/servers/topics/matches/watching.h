// Onlookers of battles, and what friends see of a captain's.
#pragma once
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "tools/standin/servers/battle/battle.h"

namespace standin {
PROTO_FRIEND::E_FIGHT_STATUS FightStatusOf(Room& room);
void LookOnAt(const std::shared_ptr<SeaBattle>& battle, Room room, PROTO_ROOM_WATCH::EWatchType type,
              std::uint32_t ship = 1);
}
