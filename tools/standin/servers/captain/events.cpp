// The fight of two camps, which the captain hasn't joined.
#include "messages/PROTO_CAMP_FIGHT.h"
#include "tools/standin/servers/room.h"

namespace standin {
static void Camps(Room& room) {
  using namespace PROTO_CAMP_FIGHT;
  room.Send(SM_CAMP_BASE_DATA, {.CampData = {TCampData{.campId = ECampType_Red, .join_Count = 2310},
                                             TCampData{.campId = ECampType_Blue, .join_Count = 2287}}});
}

const Answers kEvents{{PROTO_CAMP_FIGHT::CM_ASK_CAMP_BASE_DATA, Camps}};
}
