// Keeps the player's cards as the server tells of them.
#include "handlers/shops/cards.h"

#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "data/global/records.h"
#include "data/global/shops/cards.h"
#include "messages/PROTO_DIAMOND.h"
#include "net/codec/handlers.h"
#include "ui/framework/ui_base.h"
#include "ui/framework/ui_manager.h"
using namespace PROTO_DIAMOND;

void OnSendToServerGetCardDiamond(ECardId card) { Send(CM_GET_CARD_DIAMOND, {.CardId = card}); }
void OnSendToServerBuyCardDiamond(ECardId card) { Send(CM_CARD_BUY_DIAMOND, {.CardId = card}); }
void SendToServerFirstRechargeReward() { Send(CM_FIRST_RECHARGE_REWARD); }

inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleCardList(const TSM_CARD_LIST& msg) {
  Datas<Cards>().ListCard = msg.Cards;
  DelegateOnReceiveCardList();
}
static void OnReceiveHandleCardUpdate(const TSM_CARD_UPDATE& msg) {
  ReplaceBy(Datas<Cards>().ListCard, msg.Card, &TCard::Id);
  DelegateOnReceiveCardUpdate();
  GameManager::UIManager().Reflesh();   // some prices are lower with a card
}
static void OnReceiveHandleFirshRecharge(const TSM_FIRST_RECHARGE& msg) { Datas<Cards>().mFirstRecharge = msg; }
static void OnReceiveHandleFirstRechargeUpdate(const TSM_FIRST_RECHARGE_UPDATE& msg) {
  if (const auto reward = Datas<Cards>().mFirstRecharge) reward->status = msg.status;
  DelegateOnReceiveFirstRechargeUpdate();
  GameManager::UIManager().Reflesh();
}
static void OnReceiveHandleDiamondError(const PROTO_DIAMOND::TSM_ERROR& msg) { ForceErrorMsg(msg.error); }

const Handlers kCards{
    {SM_CARD_LIST, OnReceiveHandleCardList},
    {SM_CARD_UPDATE, OnReceiveHandleCardUpdate},
    {SM_FIRST_RECHARGE, OnReceiveHandleFirshRecharge},
    {SM_FIRST_RECHARGE_UPDATE, OnReceiveHandleFirstRechargeUpdate},
    {PROTO_DIAMOND::SM_ERROR, OnReceiveHandleDiamondError},
};
}
