// The raids of a fleet: whoever looks at them is told of what changes there.
#include "messages/PROTO_PVE_ROOM.h"
#include "tools/standin/servers/room.h"
using namespace PROTO_PVE_ROOM;

namespace standin {
static void Watch(Room&) {}
const Answers kRaids{{CM_OPEN_PVE_UI, Watch}, {CM_CLOSE_PVE_UI, Watch}};
}
