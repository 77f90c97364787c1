// What the captains of a country of the world map say to each other. Stands in Datas<LobbyChat>().
#pragma once
#include "engine/lang.h"

inline namespace NetDataReceiver_SLG {
void SendToServerSLGCountryChat(const std::string& text);
}
