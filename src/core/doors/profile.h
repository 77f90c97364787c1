// Captains' own pages: who somebody is, his favourite ship, his way through the ranks.
#pragma once
#include <cstdint>
#include <string>

namespace PROTO_COMMON {
struct TSM_OTHER_ROLE_INFO;
}

void ShowOwnProfile();
void ShowProfile(const std::string& roleId,
                 std::uint32_t group = 0);   // opens with the server's answer; 0: own servers
void ShowProfile(const PROTO_COMMON::TSM_OTHER_ROLE_INFO& answer);
void ShowFoundMedals();   // those of the last battle, once; nothing when there are none
