// The trading game. Its state is in Datas<GoldExchange>(); these say what has changed.
#pragma once
#include "engine/lang.h"

namespace PROTO_GOLD_EXCHANGE_GAME {
struct TSM_EXCHANGE_GAME_FINISH;
struct TSM_EXCHANGE_RESULT;
}

inline namespace NetDataReceiver_Depot {
// These carry nothing: a listener reads Datas<GoldExchange>(), which was updated just before the
// call, and so can use one method for several of them.
inline Notification<> OnReceiveDianJinBaseDataDelegate, OnReceiveDianJinGoldExchangeDataDelegate,
    OnReceiveDianJinUpdateExchangeDataDelegate, OnReceiveDianJinUpdataNextBuyPlayerDelegate;
// The handler doesn't store a result, so who isn't listening when it comes misses it.
inline Notification<const PROTO_GOLD_EXCHANGE_GAME::TSM_EXCHANGE_RESULT&> OnReceiveDianJinExchangeResultDelegate;
inline Notification<const PROTO_GOLD_EXCHANGE_GAME::TSM_EXCHANGE_GAME_FINISH&>
    OnReceiveDianJinExchangeGameFinishDelegate;

void SendToServerDianJinAskBaseData();
void SendToServerDianJinAskGoldExchangeData();
void SendToServerDianJinAskStartGame();
void SendToServerDianJinAskCloseGame();
void SendToServerDianJinAskExchange(std::uint32_t buyer, std::uint32_t good);
}
