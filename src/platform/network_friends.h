// Whom the player knows in the social network abroad: his friends in the game who are there too carry a mark. The
// service "social.friends" is where the network tells them.
#pragma once
#include <string>

void FetchNetworkFriends(const std::string& token);   // into Datas<FacebookData>(), after each login there
