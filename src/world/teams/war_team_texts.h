// War teams in words.
#pragma once
#include <string>

namespace PROTO_SOCIAL_SLG_WAR {
struct TSLGWarTeam;
}

int CountShips(const PROTO_SOCIAL_SLG_WAR::TSLGWarTeam& team);
std::string NameOfWarTeam(
    const PROTO_SOCIAL_SLG_WAR::TSLGWarTeam& team);   // "Team 2" for the player's, else whose it is
std::string StateOfWarTeam(const PROTO_SOCIAL_SLG_WAR::TSLGWarTeam& team);   // "Moving to (53,37)"

struct TeamStrength {
  int now = 0, most = 0;
};
TeamStrength StrengthOf(const PROTO_SOCIAL_SLG_WAR::TSLGWarTeam& team);   // of all ships, with what helps them
