// Convoys of the world map: what those who sail them and those who raid them share.
#pragma once
#include "tools/standin/servers/world/room.h"

namespace PROTO_SOCIAL_SLG_ESCORT {
struct TEscort;
}

namespace standin {
void TellEscortsToday(Room& captain);                  // what he may still do
void RefuseConvoy(Room& captain, std::uint32_t why);   // an EErrorCode
std::uint32_t CargoFrom(int pool);                     // StdSLGCargo, drawn

// convoy_raids.cpp
void SpyOnHisConvoy(Room& captain, PROTO_SOCIAL_SLG_ESCORT::TEscort& convoy);   // raiders, while it is under way
void RaidHisConvoy(Room& captain, PROTO_SOCIAL_SLG_ESCORT::TEscort& convoy);    // somebody may have tried

struct ConvoyHelp {
  List<std::pair<std::uint32_t, std::uint32_t>> sciences;   // numbers and levels
  List<std::uint32_t> effects;                              // of policies
};
ConvoyHelp ConvoyHelpOf(Room& captain, std::uint32_t country);   // country_sciences.cpp
}
