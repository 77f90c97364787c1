// Other captains' ports.
#pragma once
#include "engine/lang.h"

namespace PROTO_FRIEND {
struct TFriendData;
}
void VisitPort(const Ref<PROTO_FRIEND::TFriendData>& captain);   // the clouds close as soon as the server has told his
