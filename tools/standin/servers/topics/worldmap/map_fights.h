// Fights of teams on the world map, round by round: the sea war's, those of raids and of the board of voyages.
#pragma once
#include "messages/PROTO_SOCIAL_SLG_FIGHT.h"
#include "tools/standin/servers/world/room.h"

namespace standin {
using PROTO_SOCIAL_SLG_FIGHT::TFightRole;

TFightRole FighterOf(Room& captain, std::uint32_t commander, const List<std::uint32_t>& ships);   // 0: an empty place
TFightRole StrangeFighter(std::uint32_t number, std::uint32_t country, int stars);   // one of the computer's captains
int StrengthOf(const TFightRole& fighter, const List<int>& more = {});   // with further bonuses: StdSLGFetterBuff

PROTO_SOCIAL_SLG_FIGHT::TSCM_FIGHT_DATA FightOut(const Text& id, TFightRole attacker, TFightRole defender,
                                                 bool attackerWins);
// His client may ask for it from now on, by the number that is returned.
std::string RememberFight(Room& captain, const TFightRole& attacker, const TFightRole& defender, bool attackerWins);
}
