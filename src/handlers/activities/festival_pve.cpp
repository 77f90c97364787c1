/*
 * Carries the server's news of the festival battles, the festival shop and the week's battles into
 * Datas<FestivalPve>() and Datas<WeekPve>(), and sends the player's requests. Apart from the error
 * handler, each handler first changes the store and then raises a notification without arguments,
 * so listeners must read the store, not the message. Battle news share one notification, while the
 * shop and the week have one each. Requests change nothing locally; what they bring about shows
 * only when the server answers.
 */
#include "handlers/activities/festival_pve.h"

#include "core/doors/toasts.h"
#include "data/global/carnival/festival_pve.h"
#include "data/global/carnival/week_pve.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_FESTIVAL_PVE.h"
using namespace PROTO_FESTIVAL_PVE;

inline namespace NetDataReceiver_Depot {
static void OnReciveSpringFestivalPVEInfo(const TSCM_FESTIVAL_PVE_INFO& msg) {
  // The full message replaces what was kept before. The score handler below later writes into this
  // same object.
  Datas<FestivalPve>().FestivalPveInfo = msg;
  OnDelegateReceiveSpringFestivalPVEInfo();
}
static void OnReciveSpringFestivalPVEUpdate(const TSCM_FESTIVAL_PVE_UPDATE& msg) {
  Datas<FestivalPve>().UpdatePveInfo(msg);
  OnDelegateReceiveSpringFestivalPVEInfo();
}
static void OnReciveSpringFestivalPVEReset(const TSCM_FESTIVAL_PVE_RESET& msg) {
  // Only the layer is passed on to the store, not the message as a whole as in the update handler.
  Datas<FestivalPve>().SetClimbingTowerData(msg.Layer);
  OnDelegateReceiveSpringFestivalPVEInfo();
}
static void OnReciveSpringFestivalPVEBuyJoinNum(const TSCM_FESTIVAL_PVE_BUY_JOIN_NUM& msg) {
  Datas<FestivalPve>().UpdatePveBuyJoinNum(msg);
  OnDelegateReceiveSpringFestivalPVEInfo();
}
static void OnReciveSpringFestivalPVEScoreConsume(const TSCM_FESTIVAL_PVE_SCORE_CONSUME& msg) {
  // Before the full info has come there is nothing to hold the score, so it is dropped, yet the
  // notification still goes out. The const reference protects the handle and not what it points
  // to, which is why ScoreGet can be written.
  if (const auto& info = Datas<FestivalPve>().FestivalPveInfo) info->ScoreGet = msg.ScoreGet;
  OnDelegateReceiveSpringFestivalPVEInfo();
}
// The full shop and a shop update both carry Goods, so one body serves both. Goods are passed to
// the store one at a time and the notification follows once after the loop, even for an empty
// list.
template <class Message>
static void OnReciveSpringFestivalPVEShop(const Message& msg) {
  for (const auto& goods : msg.Goods) Datas<FestivalPve>().UpdateFestivalPVEShop(goods);
  OnDelegateReceiveSpringFestivalPVEShopUpdate();
}
// This one fills the store of the week and not that of the festival, with a notification of its
// own.
static void OnReceiveFESTIVAL_PVE(const TSCM_WEEK_PVE_INFO& msg) {
  Datas<WeekPve>().UpdateWeekPve(msg);
  OnReceiveServerFESTIVAL_PVE();
}
static void OnReciveSpringFestivalPVEError(const TSCM_FESTIVAL_PVE_ERROR& msg) { ShowErrorMsg(msg.error); }

void SendServerSpringFestivalPVEInfo() { Send(CSM_FESTIVAL_PVE_INFO); }
void SendServerSpringFestivalPVEShop() { Send(CSM_FESTIVAL_PVE_SHOP); }
void SendServerSpringFestivalPVEBuyJoinNum(std::uint32_t festival, std::uint32_t layer) {
  Send(CSM_FESTIVAL_PVE_BUY_JOIN_NUM, {.FestivalPVEID = festival, .Layer = layer});
}
void SendServerSpringFestivalPVEGetTaskReward(std::uint32_t task) {
  Send(CSM_FESTIVAL_PVE_GET_TASK_REWARD, {.TaskStdID = task});
}
void SendServerSpringFestivalPVEShopBuy(std::uint32_t goods, std::uint32_t count) {
  // Of the requests here only a purchase waits. Both shop messages and the error have HideWaiting
  // in the table; an answer added for purchases would need it as well.
  SendAndWait(CSM_FESTIVAL_PVE_SHOP_BUY, {.ShopStdID = goods, .BuyNum = count});
}
// The caller fills the whole message, unlike the other requests, which are put together here from
// plain numbers.
void SendServerFestivalBeginBattle(const TCSM_FESTIVAL_PVE_BATTER& battle) { Send(CSM_FESTIVAL_PVE_BATTER, battle); }
void SendServerFestivalSingleReset(std::uint32_t festival, std::uint32_t layer) {
  Send(CSM_FESTIVAL_PVE_RESET, {.FestivalPveID = festival, .Layer = layer});
}
void SendServerWEEK_PVE_INFO() { Send(CSM_WEEK_PVE_INFO); }

const Handlers kFestivalPve{
    {SCM_FESTIVAL_PVE_INFO, OnReciveSpringFestivalPVEInfo},
    {SCM_FESTIVAL_PVE_SHOP, OnReciveSpringFestivalPVEShop<TSCM_FESTIVAL_PVE_SHOP>, HideWaiting},
    {SCM_FESTIVAL_PVE_UPDATE, OnReciveSpringFestivalPVEUpdate},
    {SCM_FESTIVAL_PVE_SHOP_UPDATE, OnReciveSpringFestivalPVEShop<TSCM_FESTIVAL_PVE_SHOP_UPDATE>, HideWaiting},
    {SCM_FESTIVAL_PVE_RESET, OnReciveSpringFestivalPVEReset},
    {SCM_FESTIVAL_PVE_BUY_JOIN_NUM, OnReciveSpringFestivalPVEBuyJoinNum},
    {SCM_FESTIVAL_PVE_SCORE_CONSUME, OnReciveSpringFestivalPVEScoreConsume},
    {SCM_WEEK_PVE_INFO, OnReceiveFESTIVAL_PVE},
    {SCM_FESTIVAL_PVE_ERROR, OnReciveSpringFestivalPVEError, HideWaiting}};
}
