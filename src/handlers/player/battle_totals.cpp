// Keeps what the lobby server counts of the player's battles.
#include "handlers/player/battle_totals.h"

#include "data/global/player/battle_totals.h"
#include "messages/PROTO_WARSHIP.h"
#include "net/codec/handlers.h"
using namespace PROTO_WARSHIP;

// Handlers that copy the server's battle counts into Datas<BattleTotals>(): totals and classified
// items go through its own methods, while the adept ship replaces the stored message whole.
inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleUserInfoTotals(const TSM_TOTAL& msg) { Datas<BattleTotals>().Update(msg); }
static void OnReceiveHandleTotalClassify(const TSM_TOTAL_CLASSIFY& msg) {
  Datas<BattleTotals>().AddTotalClassifyItem(msg);
}
static void OnReceiveQueryAdeptShip(const TSM_QUERY_ADEPT& msg) {
  Datas<BattleTotals>().AdeptWarship = msg;
  // Comes after the store: listeners get no argument and have to read the ship from
  // Datas<BattleTotals>().
  OnReceiveAdeptWarship();
}

void OnSendToServerQueryAdept() { Send(CM_QUERY_ADEPT); }

const Handlers kBattleTotals{
    {SM_TOTAL, OnReceiveHandleUserInfoTotals},
    {SM_TOTAL_CLASSIFY, OnReceiveHandleTotalClassify},
    {SM_QUERY_ADEPT, OnReceiveQueryAdeptShip},
};
}
