// The war for the seas, where its battles, its prizes and what a sea yields meet.
#pragma once
#include "messages/PROTO_FLEET_CLANWARS.h"
#include "tables/StdClanWarsArea.h"
#include "tools/standin/servers/world/room.h"

namespace standin::sea_wars {
Row<StdClanWarsArea> AreaOf(Room& fleet);                   // that she fights for; none: she isn't signed up
Ref<PROTO_FLEET_CLANWARS::TArea> AreaHeldBy(Room& fleet);   // none: she holds no sea
List<Ref<PROTO_FLEET_CLANWARS::TArena>>& ArenasOf(Room& room, std::uint32_t area);

inline const NumberName kFoughtFor{"sea that he fought for"};   // 0: for none, in this war

// sea_war_prizes.cpp
void OthersFight(Room& fleet);   // those whom nobody plays, in each round
bool HasWonSea(Room& captain);   // his fleet is the first in the ranking of hers
void PayWar(Room& seas);         // all who took part, by their places
}
