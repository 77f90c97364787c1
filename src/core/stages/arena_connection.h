// From the start of a match to the session with its battle server (defined in src/stages/). The fastest of its gateways
// is taken; the battle stage is entered later, when the lobby server sends what is to be loaded.
#pragma once
#include "engine/lang.h"

namespace PROTO_MATCH {
struct TSM_ROOM_MATCH_START;
}
namespace PROTO_ROOM_WATCH {
struct TWatchArenaAddress;
}

inline Ref<PROTO_MATCH::TSM_ROOM_MATCH_START> GMatchStart;   // of the battle under way, to join it again
inline std::string ArenaFailedMsg;   // why the player was removed from the battle; empty: he wasn't

void JoinMatch(const PROTO_MATCH::TSM_ROOM_MATCH_START& match);
void ConnectWatchArenaServer(const List<Ref<PROTO_ROOM_WATCH::TWatchArenaAddress>>& addresses);   // somebody else's
float BattleTimeLeft();       // seconds; 0: there is no battle
bool IsJoiningBattle();       // its server is there, its stage comes soon
bool IsBattleComing();        // the same, or a way to its server is looked for
void GoOnIntoBattle();        // if what is to be loaded came to a stage that has been left since
void ShowArenaFailedMsg();    // its button leads back into the battle, or ends it
void ForgetRemoval();         // lost sessions are made again, unless the lobby has sent him away, too
void ForgetWatchedBattle();   // the lobby or the map is open again
