// The beast that a fleet hunts: it sleeps.
#include "messages/PROTO_FLEET_BOSS.h"
#include "tools/standin/servers/room.h"
using namespace PROTO_FLEET_BOSS;

namespace standin {
static void SayNothing(Room&) {}
const Answers kFleetBoss{{CM_BOSS_INFO, SayNothing}, {CM_BOSS_UPDATE_HP, SayNothing}};
}
