// What a battle was worth to one of its captains: the report that he reads, his pay, and what his tasks count.
#pragma once
#include "tools/standin/servers/battle/taken.h"
#include "tools/standin/servers/world/room.h"

namespace PROTO_MATCH {
struct TReportPlayer;
}

namespace standin {
void OfferCrate(
    Room& lobby);   // topics/matches/after_battle.cpp: supplies that he has found, while there are some today
// topics/player/medals.cpp: battles, victories, ships sunk, survivals and best captains, for the medals of her type;
// and what the report counts, for those that are found
void CountForMedals(Room& lobby, int shipType, const std::array<int, 5>& deeds, const std::map<int, int>& report);
void TellOnlooker(Room& lobby, const SeaBattle& battle, int winner);
// Who has left gets nothing. `prize` adds to his entry what this battle alone brings; of a mission, Ex_DropItems
// are his fleet's share.
using Prize = std::function<void(Room& lobby, PROTO_MATCH::TReportPlayer& entry, bool hasWon)>;
std::uint32_t DeedIn(const PROTO_MATCH::TReportPlayer& entry, int line);         // EReportFieldID
std::uint32_t EnvironmentIn(const PROTO_MATCH::TReportPlayer& entry, int key);   // EArenaEnvType; 0: it isn't there
void CountForRankings(Room& lobby, const SeaBattle& battle, const Ship& own, bool hasWon);   // seasons.cpp
// No: nobody has won, whoever paid for a side never got there, of the winners' captains nobody is there any more, or
// they had all gone home before one who has lost.
bool IsForStakes(const SeaBattle& battle, int winner);
void CountAsLost(Room& lobby, const SeaBattle& battle, const SeaCaptain& captain);   // he has left it
// Not with the usual pay: the prize alone is what he gets.
void Settle(Room& lobby, const SeaBattle& battle, const SeaCaptain& captain, int winner, const Prize& prize = {},
            bool hasUsualPay = true);

// A battle against the computer that somebody has arranged, such as a stage of the career: seats.cpp
struct Mission {
  int ship = 0;
  std::map<std::string, int> mates, rivals;   // other captains who sail with or against him: roles, and their ships
  Fleets fleets;
  std::uint32_t mode = 0, kind = 0, stage = 0;   // BATTLE_TYPE, EMATCH_TYPE
  int area = 0;                                  // StdClanWarsArea, in a war
  int seconds = 0;                               // that it lasts at most; 0: as its kind does
  Prize prize;
  bool hasUsualPay = true;        // else the prize is all
  std::function<void()> onOver;   // however it ended, also when all have left; may be none
};
SeaBattle& BeginMission(Room& lobby, const Mission& mission);
struct TeamMate;                                                                            // seats.h
SeaBattle& BeginMission(Room& lobby, const List<TeamMate>& crew, const Mission& mission);   // the computer's, too
void BurnAtSea(SeaBattle& battle, Room his, std::uint32_t fuel);
}
