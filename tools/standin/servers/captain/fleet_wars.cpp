// The cup: what a member's home page tells of it.
#include "messages/PROTO_CW_CUP.h"
#include "tools/standin/servers/captain/fleets.h"
#include "tools/standin/servers/captain/talk.h"
using namespace PROTO_CW_CUP;

namespace standin {
static void TellCup(Room& room) { room.Send(SM_CWCUB_INFO_SIMPLE, room.Said(SM_CWCUB_INFO_SIMPLE)); }
static void TellPlace(Room& room) {   // in the last cup
  if (IsInFleet(room) && FleetOf(room).role == kOneFleet) room.Send(SM_CWCUP_RANK, room.Said(SM_CWCUP_RANK));
}
const Answers kFleetWars{{CM_CWCUB_INFO_SIMPLE, TellCup}, {CM_CWCUP_RANK, TellPlace}};
}
