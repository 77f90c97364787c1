// Onlookers of battles, and what friends see of a captain's.
#pragma once
#include "messages/PROTO_FRIEND.h"
#include "messages/PROTO_ROOM_WATCH.h"
#include "tools/standin/servers/battle/battle.h"

namespace standin {
PROTO_FRIEND::E_FIGHT_STATUS FightStatusOf(Room& room);
// What the computer fights for onlookers: the same battle for all who name it, until it is over.
std::shared_ptr<SeaBattle> ShowOf(Room& room, const std::string& name,
                                  const std::function<std::shared_ptr<SeaBattle>()>& begin);
void LookOnAt(const std::shared_ptr<SeaBattle>& battle, Room room, PROTO_ROOM_WATCH::EWatchType type,
              std::uint32_t ship = 1);
}
