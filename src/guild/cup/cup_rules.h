// What the cup's screens ask of its state and rules.
#pragma once
#include "data/tables/meta_data.h"

struct StdCwCupCompetition;
struct StdCwCupGlobal;
struct StdWarship;

Row<StdCwCupCompetition> CupRules();
std::string CupName(std::uint32_t cup);   // of StdCwCupGlobal
bool IsCupOver(const StdCwCupGlobal& cup);
std::string CupStatus();     // the phase that it is in; empty: none is known
std::string CupTimeLeft();   // of that phase: "01:04:12"

// Eight fleets make a group, two of them the pair that begins: "A" to "D".
int GroupOfPlace(std::uint32_t place);   // from 1
std::string PairOfPlace(std::uint32_t place);
std::string GroupName(int group);

std::string OwnFleet();   // the player's; empty: he is in none
// The fight of those two: by the rules of such battles, and with a ticket.
bool MayWatchCup(const std::string& left, const std::string& right);

// The player's part
bool IsInCupTeam();
std::uint32_t CupShipSent();           // with which he goes into the next fight; 0: none yet
constexpr std::size_t kCupShips = 3;   // places for his ships
List<std::uint32_t> CupShips();        // in them, and whatever more the server keeps; 0: an empty place
bool IsTypeLost(int shipType);         // a ship of it was sunk in this cup: no other one may follow
bool MayTypeSail(int shipType, int place);
bool MaySail(const StdWarship& ship, int place);
