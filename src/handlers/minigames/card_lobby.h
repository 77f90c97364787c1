// The card game before the table: beans, rooms, the queue, the exchange, and what is thrown across the table.
#pragma once
#include "engine/lang.h"

namespace PROTO_SOCIAL_DDZ {
// Declarations are enough for the references below; a listener that reads the fields needs
// messages/PROTO_SOCIAL_DDZ.h.
struct TSCM_DDZ_MATCH_QUEUE_LIST;
struct TSCM_DDZ_SHOP_INFO;
struct TSCM_DDZ_UPDATE_SHOP_GOOD;
struct TSCM_DDZ_WIN_STREAK;
}

inline namespace NetDataReceiver_Depot {
inline Notification<> OnDelegateReceiveDDZRoleInfo;   // beans and recorders
// This and the next three hand over the message itself, which card_lobby.cpp doesn't keep. A
// listener that needs it later must copy it.
inline Notification<const PROTO_SOCIAL_DDZ::TSCM_DDZ_SHOP_INFO&> OnDelegateReceiveDDZShopInfoSuccess;
inline Notification<const PROTO_SOCIAL_DDZ::TSCM_DDZ_UPDATE_SHOP_GOOD&> OnDelegateReceiveDDZUpdateInfo;
inline Notification<const PROTO_SOCIAL_DDZ::TSCM_DDZ_MATCH_QUEUE_LIST&> OnDelegateReceiveDDZArenaInfo;
inline Notification<const PROTO_SOCIAL_DDZ::TSCM_DDZ_WIN_STREAK&> OnDelegateReceiveDDZArenaSuccessInfo;
// The enter callback comes only if the card stage was open, and after EnterPokerStage; otherwise
// OpenCardTable is called instead.
inline Notification<> OnReceiveServerDDZMatchEnterWaitCallback, OnReceiveServerArenaEnterCallback,
    OnReceiveServerArenaCancelEnterCallback, OnReceiveServerDDZLostCallback;

// Sent along with the offer as ConsumeType, ConsumeID and ConsumeNum.
struct CardPrice {
  std::uint32_t type, id, amount;   // of the row in StdDDZFastBuy
};
void OnSendToServerDDZShopInfo();
void OnSendToServerDDZShopBuy(int goods, std::uint32_t count);
void OnSendToServerDDZArenaInfo();
void OnSendToServerDDZArenaSuccessInfo();
void OnSendToServerDDZFastBuy(std::uint32_t offer, const CardPrice& price);
// The answer can open the table, queued or running.
void OnSendToServerDDZMATCHInfo();
void OnSendToServerDDZCancelEnter();
void OnSendToServerDDZArenaUseProp(std::uint32_t seat, std::uint32_t item, std::uint32_t count);
// The price pays for the offer; seat, item and count say what is then thrown at whom.
void OnSendToServerDDZArenaBuyAndUseProp(std::uint32_t offer, const CardPrice& price, std::uint32_t seat,
                                         std::uint32_t item, std::uint32_t count);
void SendToServerDDZGivenBeansInfo();
void SendServerCalssicLandEnter(std::uint32_t matchQueue, bool isBright);   // with open cards
}
