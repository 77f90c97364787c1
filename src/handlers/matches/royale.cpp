/*
 * Sends the player's requests about diamond battles and keeps the answers in
 * Datas<DiamondBattle>(), which the receiving functions share. List, info, chosen ship and score
 * are each stored first and then announced through the one notification
 * OnDelegateReceiveDiamondBattleInfo, which carries nothing, so listeners read the new state from
 * there. Entering, buying, refreshing and choosing go through SendAndWait, and the info, ship and
 * error answers take the waiting display away.
 */
#include "handlers/matches/royale.h"

#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "data/global/battle/diamond_battle.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_DIAMOND_BATTLE.h"
#include "messages/PROTO_MATCH.h"
using namespace PROTO_DIAMOND_BATTLE;

inline namespace NetDataReceiver_Depot {
void SendServerDiamondBattleEnter(std::uint32_t id) {
  SendAndWait(CM_DIAMOND_BATTLE_ENTER, {.DiamondBattleStdid = id});
}
void SendServerDiamondBattleBuyTicket(std::uint32_t id) {
  SendAndWait(CM_DIAMOND_BATTLE_BUY_TICKET, {.DiamondBattleStdid = id});
}
void SendServerDiamondBattleRefresh(std::uint32_t id) {
  SendAndWait(CM_DIAMOND_BATTLE_SHIP_REFRESH, {.DiamondBattleStdid = id});
}
void SendServerDiamondBattleSelect(std::uint32_t id, std::uint32_t ship) {
  SendAndWait(CM_DIAMOND_BATTLE_SHIP_SELECT, {.DiamondBattleStdid = id, .WarshipStdid = ship});
}
// Goes out by plain Send, unlike the four requests above, and under a message of PROTO_MATCH.
void SendServerDiamondBattleMatch(std::uint32_t id) {
  Send(PROTO_MATCH::CM_DIAMOND_BATTLE_MATCH_ENTER, {.DiamondBattleStdid = id});
}

// Replaces the whole list, while OnReceiveInfo and OnReceiveSelectShip hand their message to an
// update function. It leaves the waiting display as it is.
static void OnReceiveList(const TSM_DIAMOND_BATTLE_LIST& msg) {
  Datas<DiamondBattle>().DiamondBattleInfos = msg.DB_list;
  OnDelegateReceiveDiamondBattleInfo();
}
static void OnReceiveInfo(const TSM_DIAMOND_BATTLE_INFO& msg) {
  HideWaitingUI();
  Datas<DiamondBattle>().UpdateDiamondBattleInfo(msg);
  OnDelegateReceiveDiamondBattleInfo();
}
static void OnReceiveSelectShip(const TSM_DIAMOND_BATTLE_SELECT_SHIP& msg) {
  HideWaitingUI();
  Datas<DiamondBattle>().UpdateDiamondBattleSelectShip(msg);
  OnDelegateReceiveDiamondBattleInfo();
}
static void OnReceiveScore(const TSM_DIAMOND_BATTLE_SCORE& msg) {
  Datas<DiamondBattle>().DiamondBattleScore = msg.DB_Score;
  OnDelegateReceiveDiamondBattleInfo();
}
// A refusal has to end the wait too. The stored state stays as it was, so nobody is notified.
static void OnReceiveError(const TSM_DIAMOND_BATTLE_ERROR& msg) {
  HideWaitingUI();
  ForceErrorMsg(msg.Error);
}

const Handlers kDiamondBattles{{SM_DIAMOND_BATTLE_LIST, OnReceiveList},
                               {SM_DIAMOND_BATTLE_INFO, OnReceiveInfo},
                               {SM_DIAMOND_BATTLE_SELECT_SHIP, OnReceiveSelectShip},
                               {SM_DIAMOND_BATTLE_SCORE, OnReceiveScore},
                               {SM_DIAMOND_BATTLE_ERROR, OnReceiveError}};
}
