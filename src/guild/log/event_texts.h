// What the guild's log says of an event.
#pragma once
#include <string>

namespace PROTO_CLIENT_FLEET {
struct TDynamicNode;
}

std::string TextOfEvent(const PROTO_CLIENT_FLEET::TDynamicNode& event);   // empty: it isn't known, or lacks something
// "3x Fine Stores", in the colour of their quality; empty: the rules lack them. `isFleetMoney`: from the guild's safe.
std::string GoodsText(const std::string& item, const std::string& count, bool isFleetMoney = false);
