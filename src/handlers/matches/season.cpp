// Keeps when the season begins and ends.
#include "handlers/matches/season.h"

#include "core/doors/toasts.h"
#include "data/global/matches/season.h"
#include "messages/PROTO_SEASON.h"
#include "net/codec/handlers.h"
using namespace PROTO_SEASON;

inline namespace NetDataReceiver_Depot {
// The answer comes later through kSeason, as the season or as an error.
void SendToServerAskSeason() { Send(CM_SEASON_INFO); }

// Overwrites the kept season as a whole and notifies nobody; after an error the former one stays.
static void OnReceiveHandleSeasonInfo(const TSM_SEASON_INFO& msg) { Datas<Season>().mSeasonInfo = msg; }
static void OnReceiveHandleSeasonError(const TSM_SEASON_ERROR& msg) { ForceErrorMsg(msg.Error); }

const Handlers kSeason{{SM_SEASON_INFO, OnReceiveHandleSeasonInfo}, {SM_SEASON_ERROR, OnReceiveHandleSeasonError}};
}
