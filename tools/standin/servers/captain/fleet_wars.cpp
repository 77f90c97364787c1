// The war for areas and the cup: what a member's home page tells of them.
#include "messages/PROTO_CW_CUP.h"
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "tools/standin/servers/captain/fleets.h"
#include "tools/standin/servers/captain/talk.h"
using namespace PROTO_CW_CUP;
using namespace PROTO_FLEET_CLANWARS;

namespace standin {
static void TellWar(Room& room) { room.Send(SM_CLANWARS_INFO, room.Said(SM_CLANWARS_INFO)); }
static void TellCup(Room& room) { room.Send(SM_CWCUB_INFO_SIMPLE, room.Said(SM_CWCUB_INFO_SIMPLE)); }
static void TellPlace(Room& room) {   // in the last cup
  if (IsInFleet(room) && FleetOf(room).role == kOneFleet) room.Send(SM_CWCUP_RANK, room.Said(SM_CWCUP_RANK));
}
const Answers kFleetWars{{CM_CLANWARS_INFO, TellWar}, {CM_CWCUB_INFO_SIMPLE, TellCup}, {CM_CWCUP_RANK, TellPlace}};
}
