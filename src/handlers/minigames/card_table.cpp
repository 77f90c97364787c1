// Keeps how the table stands, and tells its screen.
#include "handlers/minigames/card_table.h"

#include "core/doors/toasts.h"
#include "data/global/minigames/landlord.h"
#include "data/global/player/player.h"
#include "messages/PROTO_DDZ_ARENA_BATTLE.h"
#include "messages/PROTO_DDZ_ARENA_LOGIN.h"
#include "messages/PROTO_ROLE.h"
#include "net/codec/handlers.h"
#include "net/session/net_subsystem.h"
using namespace PROTO_DDZ_ARENA_BATTLE;

inline namespace NetDataReceiver_Poker {
// The first step on a new connection: it logs in with the player's id and the token from
// Datas<Landlord>(). PlayerInfo and the token must be in place before this message comes, as they
// are read here and not asked for.
static void OnReceiveHandleDDZArenaReady() {
  NetSubSystem::SetNetSessionReady(CON_Poker, true);
  Send(PROTO_DDZ_ARENA_LOGIN::CM_LOGIN,
       {.roleid = Datas<Player>().PlayerInfo->Id, .token = Datas<Landlord>().LandEnterToken});
}
static void OnReceiveHandleDDZLoginOKReady() {
  constexpr std::uint32_t kRunning = 2;
  // Only 2 leads on to asking for the table. It is set back to 0 after that, so a second login
  // asks for nothing unless LandOpenType was set to 2 again.
  if (Datas<Landlord>().LandOpenType != kRunning) return;
  SendServerCalssicLandArenaInfoRES();
  Datas<Landlord>().LandOpenType = 0;
}

// Both kinds of table info pass through here, so LandGameState and ClassicLandArenaInfo come from
// the same arena. The status is read from it at once, so the message must carry one.
static void Store(const Ref<TArena>& arena) {
  Datas<Landlord>().ClassicLandArenaInfo = arena;
  Datas<Landlord>().LandGameState = arena->Game_Status;
}
static void OnReciveClassicLandArenaInfoRES(const TSCM_DDZ_ARENA_INFO_RES& msg) {
  // The notification has no argument, so the table must be stored first: a listener would
  // otherwise draw the one before.
  Store(msg.Arena_Info);
  OnDelegateReciveClassicLandArenaInfoRES();
}
static void OnReciveClassicLandArenaInfo(const TSCM_DDZ_ARENA_INFO& msg) {
  Store(msg.Arena_Info);
  OnDelegateReciveClassicLandArenaInfo();
}
static void OnReciveClassicLandTurnCallLand(const TSCM_DDZ_CALL_TURN& msg) {
  // CurLandTurn serves both the calling and the playing: the handler for SCM_DDZ_CARD_OUT_TURN
  // writes the same field.
  Datas<Landlord>().CurLandTurn = msg.Turn;
  OnDelegateReciveClassicTurnCallLand(msg);
}
static void OnReciveClassicLandLootLand(const TSCM_DDZ_CALL_POINT& msg) {
  // A reference, so the maximum goes back into Datas<Landlord>(). From 0, scores of 1, 3 and 2 in
  // turn leave 1, 3 and 3: a lower call doesn't take the highest away. The cast gives std::max two
  // arguments of one type, which it needs.
  int& highest = Datas<Landlord>().LootLandScore;
  highest = std::max(highest, int(msg.Call_Score));
  OnDelegateReciveClassicLandLootLand(msg);
}
static void OnReciveClassicLandTurnLandOutCard(const TSCM_DDZ_CARD_OUT_TURN& msg) {
  Datas<Landlord>().CurLandTurn = msg.Turn;
  OnDelegateReciveClassicLandTurnLandOutCard(msg);
}
static void OnReciveClassicLandOutCard(const TSCM_DDZ_CARD_OUT& msg) { OnDelegateReciveClassicLandOutCard(msg); }
static void OnReciveClassicLandPassCard(const TSCM_DDZ_CARD_OUT_PASS& msg) { OnDelegateReciveClassicLandPassCard(msg); }
static void OnReciveClassicLandReport(const TSCM_DDZ_REPORT_CLASSIC& msg) {
  Datas<Landlord>().LandClasssicReport = msg;
  OnDelegateReciveClassicLandReport(msg);
}
static void OnReciveClassicLandDealCards(const TSCM_DDZ_DEAL_CARDS& msg) { OnDelegateReciveClassicLandDealCards(msg); }
static void OnReciveClassicLandBright(const TSCM_DDZ_BRIGHT_CARD& msg) { OnDelegateReciveClassicLandBright(msg); }
static void OnReciveClassicLandAddScord(const TSCM_DDZ_MULTIPLE_ADD& msg) { OnDelegateReciveClassicLandAddScord(msg); }
static void OnReciveClassicLandTrustee(const TSCM_DDZ_TRUSTEE& msg) { OnDelegateReciveClassicLandTrustee(msg); }
static void OnReciveClassicLandUseProp(const TSCM_DDZ_USE_ITEM& msg) { OnDelegateReciveClassicLandUseProp(msg); }
static void OnReciveClassicLandError(const TSCM_DDZ_BATTLE_ERROR& msg) { ForceErrorMsg(msg.Error); }
static void OnReciveUnshown() {}   // records for looking on; beans and recorders, which the lobby tells as well

void SendServerCalssicLandArenaInfoRES() { Send(CSM_DDZ_ARENA_INFO_REQ); }
void SendServerCalssicLandBright(std::uint32_t seat) { Send(CSM_DDZ_BRIGHT_CARD, {.Seat_Index = seat}); }
void SendServerCalssicLandDealCardsReady(std::uint32_t seat) { Send(CSM_DDZ_DEAL_CARDS_READY, {.Seat_Index = seat}); }
void SendServerClassicLandLootLand(std::uint32_t turn, std::uint32_t seat, int bid) {
  Send(CSM_DDZ_CALL_POINT, {.Turn = turn, .Seat_Index = seat, .Call_Point = bid});
}
void SendServerClassicLandAddScord(std::uint32_t seat, int multipleAdd) {
  // The cast takes the number as it is, so the caller must pass a value of EMultipleAdd.
  Send(CSM_DDZ_MULTIPLE_ADD, {.Seat_Index = seat, .MultipleAdd = EMultipleAdd(multipleAdd)});
}
void SendServerClassicLandOutCardReady(std::uint32_t seat) { Send(CSM_DDZ_CARD_OUT_READY, {.Seat_Index = seat}); }
void SendServerClassicLandOutCard(std::uint32_t turn, std::uint32_t seat, const List<int>& cards) {
  // The cards are copied into the message's own list from first to last. An empty list would go
  // out as a play of no cards; passing has its own command below.
  Send(CSM_DDZ_CARD_OUT, {.Turn = turn, .Seat_Index = seat, .Out_card_list = {cards.begin(), cards.end()}});
}
void SendServerClassicLandPassCard(std::uint32_t turn, std::uint32_t seat) {
  Send(CSM_DDZ_CARD_OUT_PASS, {.Turn = turn, .Seat_Index = seat});
}
void SendServerClassicLandTrustee(std::uint32_t seat, bool isTrustee) {
  Send(CSM_DDZ_TRUSTEE, {.Seat_Index = seat, .Is_Trustee = isTrustee});
}

// A new message needs a row here besides its handler. The first two commands name their namespace,
// as the using line above covers PROTO_DDZ_ARENA_BATTLE alone. Three rows share OnReciveUnshown,
// so these messages have a handler that does nothing.
const Handlers kCardTable{
    {PROTO_DDZ_ARENA_LOGIN::SM_ARENA_READY, OnReceiveHandleDDZArenaReady},
    {PROTO_DDZ_ARENA_LOGIN::SM_LOGIN_OK_WAIT, OnReceiveHandleDDZLoginOKReady},
    {SCM_DDZ_ARENA_INFO_RES, OnReciveClassicLandArenaInfoRES},
    {SCM_DDZ_ARENA_INFO, OnReciveClassicLandArenaInfo},
    {SCM_DDZ_BRIGHT_CARD, OnReciveClassicLandBright},
    {SCM_DDZ_DEAL_CARDS, OnReciveClassicLandDealCards},
    {SCM_DDZ_CALL_TURN, OnReciveClassicLandTurnCallLand},
    {SCM_DDZ_CALL_POINT, OnReciveClassicLandLootLand},
    {SCM_DDZ_MULTIPLE_ADD, OnReciveClassicLandAddScord},
    {SCM_DDZ_CARD_OUT_TURN, OnReciveClassicLandTurnLandOutCard},
    {SCM_DDZ_CARD_OUT, OnReciveClassicLandOutCard},
    {SCM_DDZ_CARD_OUT_PASS, OnReciveClassicLandPassCard},
    {SCM_DDZ_RECORD, OnReciveUnshown},
    {SCM_DDZ_BEAN, OnReciveUnshown},
    {SCM_DDZ_CRECORDER_COUNT, OnReciveUnshown},
    {SCM_DDZ_TRUSTEE, OnReciveClassicLandTrustee},
    {SCM_DDZ_REPORT_CLASSIC, OnReciveClassicLandReport},
    {SCM_DDZ_USE_ITEM, OnReciveClassicLandUseProp},
    {SCM_DDZ_BATTLE_ERROR, OnReciveClassicLandError},
};
}
