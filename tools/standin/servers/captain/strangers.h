// Captains whom nobody plays: rankings list them, and a touch opens their pages.
#pragma once
#include "messages/PROTO_FRIEND.h"

namespace standin {
PROTO_FRIEND::TFriendData Stranger(std::uint32_t number);
Ref<PROTO_FRIEND::TFriendData> FindStranger(const std::string& roleId);   // none: there is no such one
}
