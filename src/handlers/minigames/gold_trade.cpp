/*
 * Takes the trading game's messages into Datas<GoldExchange>(), tells the listeners, and sends
 * what the player asks for. Messages that change the state are stored first and then announced
 * without arguments, so listeners find the new state there. A result and the end of a game are
 * handed to the listeners themselves. The requests change nothing in the kept state.
 */
#include "handlers/minigames/gold_trade.h"

#include "core/doors/toasts.h"
#include "data/global/minigames/gold_exchange.h"
#include "messages/PROTO_GOLD_EXCHANGE_GAME.h"
#include "net/codec/handlers.h"
using namespace PROTO_GOLD_EXCHANGE_GAME;

inline namespace NetDataReceiver_Depot {
static void OnBaseData(const TSM_BASE_DATE& msg) {
  Datas<GoldExchange>().UpdateDianJinBaseData(msg);
  OnReceiveDianJinBaseDataDelegate();
}
static void OnData(const TSM_GOLD_EXCHANGE_DATA& msg) {
  Datas<GoldExchange>().UpdataDianJinGoldExchangeData(msg);
  OnReceiveDianJinGoldExchangeDataDelegate();
}
static void OnUpdate(const TSM_UPDATE_EXCHANGE_DATA& msg) {
  Datas<GoldExchange>().UpdataDianJinUpdateExchangeData(msg);
  OnReceiveDianJinUpdateExchangeDataDelegate();
}
static void OnNext(const TSM_UPDATE_NEXT_BUY_PLAYER& msg) {
  Datas<GoldExchange>().UpdataDianJinNextPlayer(msg);
  OnReceiveDianJinUpdataNextBuyPlayerDelegate();
}
static void OnResult(const TSM_EXCHANGE_RESULT& msg) { OnReceiveDianJinExchangeResultDelegate(msg); }
// The store learns just that the game is over, as its method takes no argument; what the message
// says goes to the listeners alone.
static void OnFinish(const TSM_EXCHANGE_GAME_FINISH& msg) {
  Datas<GoldExchange>().UpdataDianJinExchangeGameFinish();
  OnReceiveDianJinExchangeGameFinishDelegate(msg);
}
static void OnError(const TSM_ERROR& msg) { ForceErrorMsg(msg.error_code); }

void SendToServerDianJinAskBaseData() { Send(CM_ASK_BASE_DATA); }
void SendToServerDianJinAskGoldExchangeData() { Send(CM_ASK_GOLD_EXCHANGE_DATA); }
void SendToServerDianJinAskStartGame() { Send(CM_ASK_START_GAME); }
void SendToServerDianJinAskCloseGame() { Send(CM_ASK_CLOSE_GAME); }
void SendToServerDianJinAskExchange(std::uint32_t buyer, std::uint32_t good) {
  // The parameters come as buyer, then good, the fields the other way round. Both are plain
  // numbers, so the compiler wouldn't notice a swap.
  Send(CM_AKS_EXCHANGE, {.good_index = good, .buy_player_index = buyer});
}

const Handlers kTrade{{SM_BASE_DATE, OnBaseData},
                      {SM_GOLD_EXCHANGE_DATA, OnData},
                      {SM_UPDATE_EXCHANGE_DATA, OnUpdate},
                      {SM_EXCHANGE_GAME_FINISH, OnFinish},
                      {SM_EXCHANGE_RESULT, OnResult},
                      {SM_UPDATE_NEXT_BUY_PLAYER, OnNext},
                      {SM_ERROR, OnError}};
}
