// What a captain is offered while he waits for a battle.
#pragma once
#include "tools/standin/servers/world/room.h"

namespace PROTO_MATCH {
struct TSM_ROOM_MATCH_ENTER;
}

namespace standin {
class SeaBattle;
void AddOffers(Room& room, PROTO_MATCH::TSM_ROOM_MATCH_ENTER& search);   // another kind each time
void SailWithOffer(Room& room, SeaBattle& battle);
void PayBackOffer(Room& room);   // that he has bought, as he looks for no battle any more
}
