// The guilds' cup: its rounds, the guild's team, and the records of earlier cups.
#pragma once
#include "engine/lang.h"

namespace PROTO_CW_CUP {
struct TSM_CWCUP_FLEET_RECORD;
struct TSM_CWCUP_MEMBER_BEST;
struct TSM_CWCUP_MEMBER_DETAIL;
}

inline namespace NetDataReceiver_Depot {
// The state is in Datas<ClanWarCup>(); these say what has changed.
inline Notification<> OnDelegateReceiveCwcubInfo, OnDelegateReceiveCwcubInfoSimple, OnDelegateReceiveCwcubShipInfo;
inline Notification<> OnDelegateReceiveCwcubTeamInfo, OnDelegateCwcubShipList, OnDelegateCwcubStatusUpdate;
inline Notification<> OnDelegateCwcupRank, OnDelegateCwcubArenaList, OnDelegateCwcubAreaApend,
    OnDelegateCwcubArenaRemove;
inline Notification<const PROTO_CW_CUP::TSM_CWCUP_FLEET_RECORD&> OnDelegateReceiveCwcubFleetRecord;
inline Notification<const PROTO_CW_CUP::TSM_CWCUP_MEMBER_BEST&> OnDelegateReceiveCwcubMemberBest;
inline Notification<const PROTO_CW_CUP::TSM_CWCUP_MEMBER_DETAIL&> OnDelegateReceiveCwcubMemberBetail;

void SendServerCwcubInfo();
void SendServerCwcubInfoSimple();   // of the player's guild
void SendServerCwcubShipInfo();     // ships that are lost
void SendServerCwcubShipListInfo();
void SendServerCwcubShipList(const List<std::uint32_t>& ships);   // chooses them
void SendServerCwcubDraw();                                       // for a group
void SendServerCwcubArenaList();
void SendServerCwcubNeedArenaData(bool isNeeded);   // whether changes of that list are to be told

// The team
void ForgetCupTeam();   // the player has left its guild, or it is over
void SendToServerCwcubAddTeam();
void SendToServerCwcubDeleteMember(const std::string& role);
void SendToServerCwcubChangeShip(std::uint32_t ship);
void SendToServerCwcubChangeCaptain(const std::string& role);
void SendServerCwcubExitTeam();

// Records; `cup` is its number in the rules
void SendServerCwcupRank();
void SendToServerCwcupFleetRecord(std::uint32_t cup);
void SendServerCwcubMemberDetail(std::uint32_t cup, const std::string& guild);
}
