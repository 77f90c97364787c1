// What the war's pages ask of its state and rules.
#pragma once
#include "data/tables/meta_data.h"

struct StdClanWarsArea;
namespace PROTO_FLEET_CLANWARS {
struct TArea;
}

std::uint32_t WarState();                                         // EClanWarsState
std::uint32_t SignedArea();                                       // that the fleet fights for; 0: none
std::uint32_t HeldArea();                                         // that the fleet holds; 0: none
std::uint32_t ShownArea();                                        // that it holds, or else fights for
std::uint32_t OwnArea();                                          // that it fights for, or else holds
Row<StdClanWarsArea> AreaRow(std::uint32_t area);                 // none: the rules don't know it
bool IsWarOfficer();                                              // the player: captain or vice-captain
std::string Reduction(const PROTO_FLEET_CLANWARS::TArea& area);   // of its holder's score: "12.5%"

// Until the phase ends, or amid the battle until its round does; none: no round is told.
std::optional<std::int64_t> WarSecondsLeft();
bool IsRoundFought();   // else it is about to begin

// ERankingType of that sea's fleets and captains, and their jumps
int FleetRanking(std::uint32_t area);
int CaptainRanking(std::uint32_t area);
void ShowFleetRanking(std::uint32_t area);
void ShowCaptainRanking(std::uint32_t area);
