// Keeps what the player has, and leads him to the table's own server.
#include "handlers/minigames/card_lobby.h"

#include "core/doors/card_game.h"
#include "core/doors/toasts.h"
#include "core/random.h"
#include "core/stages/poker_land_stage.h"
#include "core/stages/stage_manager.h"
#include "data/global/minigames/landlord.h"
#include "data/global/player/currencies.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_SOCIAL_DDZ.h"
#include "messages/WARSHIP.h"
#include "net/session/net_subsystem.h"
using namespace PROTO_SOCIAL_DDZ;

inline namespace NetDataReceiver_Depot {
// Beans are kept among the currencies and recorders with the card game's data. Both are written
// before the notification, which carries neither.
static void OnReceiveDDZRoleInfo(const TSCM_DDZ_ROLE_INFO& msg) {
  Datas<Currencies>().SetAmount(WARSHIP::ECurrencyType_DDZ_Bean, msg.Bean);
  Datas<Landlord>().DDZCardRecorder = msg.CardRecorder;
  OnDelegateReceiveDDZRoleInfo();
}
static void OnReceiveDDZFastBuyResult(const TSCM_DDZ_FAST_BUY_RESULT& msg) { OnCardPurchase(msg.Result); }
static void OnReceiveDDZArenaSuccessInfo(const TSCM_DDZ_WIN_STREAK& msg) { OnDelegateReceiveDDZArenaSuccessInfo(msg); }
static void OnReceiveShopInfo(const TSCM_DDZ_SHOP_INFO& msg) { OnDelegateReceiveDDZShopInfoSuccess(msg); }
static void OnReceiveDDZUpdateInfo(const TSCM_DDZ_UPDATE_SHOP_GOOD& msg) { OnDelegateReceiveDDZUpdateInfo(msg); }
static void OnReceiveDDZGivenBeansInfo() {}   // how often there were free beans is shown nowhere
// A message with zero beans shows nothing.
static void OnReceiveDDZGivenBeans(const TSCM_DDZ_GIVEN_BEANS& msg) {
  if (msg.beans_num) ShowGivenBeans(msg.beans_num);
}
static void OnReceiveDDZArenaInfo(const TSCM_DDZ_MATCH_QUEUE_LIST& msg) { OnDelegateReceiveDDZArenaInfo(msg); }
static void OnReceiveHandleDDZMatchEnterWait() { OnReceiveServerDDZMatchEnterWaitCallback(); }
static void OnReceiveHandleDDZCancelEnter() { OnReceiveServerArenaCancelEnterCallback(); }
static void OnReceiveHandleDDZLost() { OnReceiveServerDDZLostCallback(); }

// Address, port and token belong to one table, so both functions that learn of a table set them
// here together, before they open or enter it.
static void SetServer(const TArenaAddress& address, const Text& token) {
  NetSubSystem::SERVER_PokerLand_IP = address.address;
  NetSubSystem::SERVER_PokerLand_PORT = int(address.port);
  Datas<Landlord>().LandEnterToken = token;
}
static void OnReceiveHandleDDZEnter(const TSCM_DDZ_ARENA_SVR_ENTER& msg) {
  // Stops before an address is drawn from an empty list; the former server and token stay.
  if (msg.address_list.empty()) return LogError(Net, "a card table without an address");
  // Any of the addresses will do, so one is drawn at random. This relies on RandomRange leaving
  // out its upper bound: with three addresses it must give 0, 1 or 2.
  SetServer(*msg.address_list[RandomRange(0, int(msg.address_list.size()))], msg.token);
  // The return skips both the stage change and the enter notification, which are for a card stage
  // that is already open. The queue's id comes from Datas<Landlord>().
  if (!PokerLandStage::IsOpen)   // he has left the queue too late: the table opens all the same
    return OpenCardTable(Datas<Landlord>().LandEnterMatchQueueID, CardTable::Running);
  StageManagerSubsystem::EnterPokerStage();
  OnReceiveServerArenaEnterCallback();
}
// Brings the player back to where he stands: status 1 opens the table as queued, 2 as running.
// Other values, or 2 with an empty address list, do nothing.
static void OnReceiveHandleDDZMatchInfo(const TSCM_DDZ_MATCH_INFO& msg) {
  if (msg.match_status == 1) OpenCardTable(msg.StdMatchQueueID, CardTable::Queued);
  if (msg.match_status == 2 && !msg.address_list.empty()) {
    // Takes the first address, where OnReceiveHandleDDZEnter draws one. Server, token and protocol
    // are all set before the table opens.
    SetServer(*msg.address_list[0], msg.token);
    NetSubSystem::SERVER_Poker_SOCKET_TYPE = NetSessionProtocol::TCP;
    OpenCardTable(msg.StdMatchQueueID, CardTable::Running);
  }
}
static void OnReceiveHandleDDZSocalError(const TSCM_DDZ_ERROR& msg) { ForceErrorMsg(msg.Error); }

void OnSendToServerDDZShopInfo() { Send(CSM_DDZ_SHOP_INFO); }
// The count of goods is unsigned in the message, and so is the id: a negative one would wrap, -1
// becoming 4294967295. The wait ends with SCM_DDZ_UPDATE_SHOP_GOOD or SCM_DDZ_ERROR, whose entries
// below carry HideWaiting.
void OnSendToServerDDZShopBuy(int goods, std::uint32_t count) {
  SendAndWait(CSM_DDZ_BUY, {.StdShopBuyID = std::uint32_t(goods), .BuyNum = count});
}
void OnSendToServerDDZArenaInfo() { Send(CSM_DDZ_MATCH_QUEUE_LIST); }
void OnSendToServerDDZArenaSuccessInfo() { Send(CSM_DDZ_WIN_STREAK); }
// Doesn't wait; the result comes to OnCardPurchase by way of SCM_DDZ_FAST_BUY_RESULT.
void OnSendToServerDDZFastBuy(std::uint32_t offer, const CardPrice& price) {
  Send(CSM_DDZ_FAST_BUY,
       {.StdFastBuyID = offer, .ConsumeType = price.type, .ConsumeID = price.id, .ConsumeNum = price.amount});
}
// More than a question: the answer may open the card table, see OnReceiveHandleDDZMatchInfo.
void OnSendToServerDDZMATCHInfo() { Send(CSM_DDZ_MATCH_INFO); }
// The queue counts as left only when SCM_DDZ_CANCEL_MATCH arrives. Until then a table may still be
// assigned, which OnReceiveHandleDDZEnter allows for.
void OnSendToServerDDZCancelEnter() { Send(CSM_DDZ_MATCH_CANCEL); }
void OnSendToServerDDZArenaUseProp(std::uint32_t seat, std::uint32_t item, std::uint32_t count) {
  Send(CSM_DDZ_ARENA_USE_ITEM, {.To_Seat_Index = seat, .Item_Stdid = item, .Item_Num = count});
}
// Purchase and use travel in one message, so the caller needn't wait for the purchase before
// throwing the item. It joins the fields of OnSendToServerDDZFastBuy and
// OnSendToServerDDZArenaUseProp.
void OnSendToServerDDZArenaBuyAndUseProp(std::uint32_t offer, const CardPrice& price, std::uint32_t seat,
                                         std::uint32_t item, std::uint32_t count) {
  Send(CSM_DDZ_ARENA_BUY_USE_ITEM, {.StdFastBuyID = offer,
                                    .ConsumeType = price.type,
                                    .ConsumeID = price.id,
                                    .ConsumeNum = price.amount,
                                    .To_Seat_Index = seat,
                                    .Item_Stdid = item,
                                    .Item_Num = count});
}
void SendToServerDDZGivenBeansInfo() { Send(CSM_DDZ_GIVEN_BEANS_INFO); }
// The queue's id isn't kept here, yet OnReceiveHandleDDZEnter may read LandEnterMatchQueueID from
// Datas<Landlord>() later, so it has to be set elsewhere.
void SendServerCalssicLandEnter(std::uint32_t matchQueue, bool isBright) {
  Send(CSM_DDZ_MATCH_ENTER, {.StdMatchQueueID = matchQueue, .IsBrightCard = isBright});
}

// HideWaiting stands at the two answers that can end OnSendToServerDDZShopBuy, the one request
// here that waits.
const Handlers kCardLobby{
    {SCM_DDZ_ROLE_INFO, OnReceiveDDZRoleInfo},
    {SCM_DDZ_FAST_BUY_RESULT, OnReceiveDDZFastBuyResult},
    {SCM_DDZ_WIN_STREAK, OnReceiveDDZArenaSuccessInfo},
    {SCM_DDZ_SHOP_INFO, OnReceiveShopInfo},
    {SCM_DDZ_UPDATE_SHOP_GOOD, OnReceiveDDZUpdateInfo, HideWaiting},
    {SCM_DDZ_GIVEN_BEANS_INFO, OnReceiveDDZGivenBeansInfo},
    {SCM_DDZ_GIVEN_BEANS, OnReceiveDDZGivenBeans},
    {SCM_DDZ_MATCH_QUEUE_LIST, OnReceiveDDZArenaInfo},
    {SCM_DDZ_MATCH_ENTER, OnReceiveHandleDDZMatchEnterWait},
    {SCM_DDZ_CANCEL_MATCH, OnReceiveHandleDDZCancelEnter},
    {SCM_DDZ_LOST, OnReceiveHandleDDZLost},
    {SCM_DDZ_ARENA_SVR_ENTER, OnReceiveHandleDDZEnter},
    {SCM_DDZ_MATCH_INFO, OnReceiveHandleDDZMatchInfo},
    {SCM_DDZ_ERROR, OnReceiveHandleDDZSocalError, HideWaiting},
};
}
