// A ship that has become another one carries her weapons on, each in a place for its kind, and the yard fills the rest.
#pragma once
#include "tools/standin/servers/world/room.h"

namespace PROTO_WARSHIP {
struct TWarshipData;
}

namespace standin {
void FitOut(Room& room, PROTO_WARSHIP::TWarshipData& ship, std::uint32_t from);   // what she was
}
