// The search for a match, until its battle waits.
#pragma once
#include "engine/lang.h"

namespace PROTO_MATCH {
struct TCM_CONNECT_ARENA_RESULT;
struct TCM_PING_ARENA_RESULT;
struct TSM_ROOM_CANCEL_MATCH;
struct TSM_ROOM_MATCH_BUY_RESULT;
struct TSM_ROOM_MATCH_ENTER;
struct TSM_ROOM_MATCH_START;
}

inline namespace NetDataReceiver_Depot {
// The state is in Datas<MatchSearch>().
inline Notification<const PROTO_MATCH::TSM_ROOM_MATCH_ENTER&> OnGameMatchEnter;   // the search has begun
inline Notification<const PROTO_MATCH::TSM_ROOM_MATCH_BUY_RESULT&> OnReceiveGameMatchBuyResult;
inline Notification<> OnGameMatchLeave;
inline Notification<const PROTO_MATCH::TSM_ROOM_CANCEL_MATCH&> OnGameMatchCancel;
inline Notification<const PROTO_MATCH::TSM_ROOM_MATCH_START&> OnGameMatchStart;   // a match has been found

void SendToServerStartGameMatch(int mode, std::uint32_t ship);   // tells when the chosen ship can't fight
void SendToServerCancelGameMatch();
void SendToServerFilterCountry(bool isOpen);                    // matches within the country only
void SendToServerRoomMatchBuy(std::uint32_t goods, int type);   // what is recommended; EBuyType
void SendToServerMatchChangeSkillTeam(std::uint32_t shipType, std::uint32_t skillTeam);
}
