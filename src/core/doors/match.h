// Ways into battle.
#pragma once
#include "engine/lang.h"

namespace PROTO_INDIVIDUAL_RACE {
struct TSM_IR_FIGHT_INVITE;
}

void ShowMatchUILogic();                                          // the search for a match again, if one is under way
void StartToMatchGame(int matchMode, std::uint32_t shipId = 0);   // queues the player; 0: with the ship at the quay
void PlayAtOnce();            // as the lobby's golden button, but without the page of modes: a normal battle
void ShowTeamRoom();          // the player has come into a team, or back to it
void LeaveTeamRoom();         // his team is over for him: its room gives way to the lobby
void ShowRoomMainUILogic();   // the room in which players fight each other
void LeaveBattleRoom();       // the same for a room of players: the hall with the others opens
void LeaveMatchRoom();        // and for an e-sports room
bool ShowUpScore();           // how the last battle moved the player on the ladder; false: there is nothing to tell
void ShowTeamInviteUI();      // invitations that wait; in the lobby only
void ShowRaceRoom();          // the team with which the player fights next in the race
void ShowBattlePeaksReadyDialog(Ref<PROTO_INDIVIDUAL_RACE::TSM_IR_FIGHT_INVITE> data);
