// The war on the world map. Its state is everybody's and lives in a room of its own; it goes on while nobody looks.
#pragma once
#include "data/global/worldmap/war_grids.h"
#include "messages/PROTO_SOCIAL_SLG_WAR.h"
#include "tools/standin/servers/world/room.h"

namespace standin {
constexpr int kSecondsAGrid = 5;
enum WarStatus : std::uint32_t { kWaits, kMoves, kStationed, kGathers };
enum WarAction : std::uint32_t { kStation = 1, kAttack = 2 };

Room WarOf(Room& room);
inline const NumberName kFights{"fights"};   // of the war, or of a captain on the map
std::uint32_t CountryOf(Room& captain);      // 0: he has none
void EnterCountryTalk(Room& captain);        // or leave it, if he has no country any more
std::uint32_t CapitalOf(std::uint32_t country);
PROTO_SOCIAL_SLG_WAR::TSLGWarRole WarRoleOf(Room& captain);
void RefuseWar(Room& captain, std::uint32_t error);
void EarnMerit(Room& captain, std::uint32_t merit);   // nobility.cpp
std::uint32_t TitleOf(Room& captain);                 // StdSLGNobilityRank

List<std::string> Lookers(Room& war);   // captains who have the map open
template <class Body>
void TellLookers(Room& war, FromServer<Body> command, const std::type_identity_t<Body>& body) {
  war.SendAll(Lookers(war), command, body);
}

PROTO_SOCIAL_SLG_WAR::TGridInfo GridOf(Room& war, std::uint32_t grid);
void ChangeGrid(Room& war, const PROTO_SOCIAL_SLG_WAR::TGridInfo& grid, bool hasFallen);
bool IsProtected(Room& war, const PROTO_SOCIAL_SLG_WAR::TGridInfo& grid);

// Sets out at once; what happens on arrival lies with the action, and for captains with war_teams.cpp.
void SetOut(Room& war, const std::string& mapTeam, std::uint32_t from, std::uint32_t to, std::uint32_t country,
            std::uint32_t action, const Text& name, std::uint32_t head, std::uint32_t faster = 0);   // by per cent
void CallBack(Room& war, const std::string& mapTeam);   // the march is over

// A map team carries one team or several. Those of captains that clients play bear the numbers of both.
std::string CaptainOfMapTeam(const std::string& mapTeam);   // empty: one of the computer's, or a gathering
struct OwnTeam {
  Room captain;
  Ref<PROTO_SOCIAL_SLG_WAR::TSLGWarTeam> team;
};
List<OwnTeam> OwnTeamsIn(Room& war, const std::string& mapTeam);
PROTO_SOCIAL_SLG_WAR::TSLGWarMapTeam MapTeamOf(Room& war, const std::string& id);   // with those whom nobody plays
List<Ref<PROTO_SOCIAL_SLG_WAR::TSLGWarTeam>>& TeamsOf(Room& captain);
void TellTeam(Room& captain, const Ref<PROTO_SOCIAL_SLG_WAR::TSLGWarTeam>& team);
void GoHome(Room& captain, const Ref<PROTO_SOCIAL_SLG_WAR::TSLGWarTeam>& team);
void LeaveGrid(Room& captain, const Ref<PROTO_SOCIAL_SLG_WAR::TSLGWarTeam>& team);
void GoOnGathering(Room& war);                                          // war_rallies.cpp: once a second
List<std::uint32_t> StrangersIn(Room& war, const std::string& rally);   // whom nobody plays, by their numbers
inline std::string TeamOfStrangerIn(const std::string& mapTeam, std::uint32_t number) {
  return Format("{0}-{1}", mapTeam, number);
}
std::uint32_t CountryOfRally(Room& war, const std::string& rally);
void ForgetRally(Room& war, const std::string& rally);   // it has arrived, or is called off
inline const NumberName kFreeRallies{"free rallies"};    // that he has called today
// What its caller gave for it comes back if it fights nobody. Others may be asked, too.
void EndRallyFee(Room& war, const std::string& rally, bool isReturned);

// What his station and his place have brought since he last asked; false: nothing yet. war_gains.cpp
bool CollectIncome(Room& captain, PROTO_SOCIAL_SLG_WAR::TSLGWarTeam& team);

// war_fights.cpp
void ArriveForCaptains(Room& war, const PROTO_SOCIAL_SLG_WAR::TMovingTeamDetail& march);   // each team that is in it
bool HoldsOut(Room& war,
              const PROTO_SOCIAL_SLG_WAR::TMovingTeamDetail& march);   // a captain's place, attacked by others
inline const NumberName kHeldSince{"{0} is held since"};          // by its owner; what it brought is paid until then
inline const NumberName kWallGone{"wall of {0} is gone until"};   // its defence is weaker until then
}
