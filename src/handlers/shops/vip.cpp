// Hears which VIP gifts wait, and opens their screen for a player who asked.
#include "handlers/shops/vip.h"

#include "core/doors/toasts.h"
#include "data/global/records.h"
#include "data/global/shops/recharge.h"
#include "messages/PROTO_VIP.h"
#include "net/codec/handlers.h"
#include "ui/framework/screen.h"
using namespace PROTO_VIP;

namespace {
// Asks for the VIP gifts and keeps them in Datas<Recharge>(). The wish to open the screen waits in
// this record until the state arrives, as the answer itself doesn't say why it was asked for.
// Later answers about a single gift replace just that gift in the kept state.
struct VipScreen : Facet {
  bool opensWithAnswer = false;
  int level = 0;
};
}

void SendToServerGetState(bool isShowUI, int ShowLevel) {
  auto& screen = Datas<VipScreen>();
  // Set on every call, so the last request decides: one with false takes back an opening that
  // still waits.
  screen.opensWithAnswer = isShowUI;
  screen.level = ShowLevel;
  Send(CM_GET_STATE);
}
void SendToServerGetNocostGift(int level) { Send(CM_GET_NOCOST_GIFT, {.level = std::uint32_t(level)}); }
void SendToServerGetCostGift(int level) { Send(CM_GET_COST_GIFT, {.level = std::uint32_t(level)}); }
void SendToServerGetGive() { Send(CM_GET_GIVE_ITEM); }

inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleGetState(const TSM_GET_STATE& msg) {
  // Kept before the screen opens, so that it finds the new state.
  Datas<Recharge>().SetVIPRedPointState(msg);
  auto& screen = Datas<VipScreen>();
  // The wish is used up here; a state that comes later without being asked for opens nothing.
  if (std::exchange(screen.opensWithAnswer, false)) OpenByName("VIPUILogic", screen.level);
}
// `kind` picks the free or the paid list, and the gift takes the place of the one with the same
// level. Before the first full state there is nothing to replace, and the message is dropped.
static void KeepGift(List<Ref<TVipGiftState>> TSM_GET_STATE::* kind, const Ref<TVipGiftState>& gift) {
  const Ref<TSM_GET_STATE> gifts = Datas<Recharge>().VipGifts;
  if (!gifts) return;
  ReplaceBy((*gifts).*kind, gift, &TVipGiftState::level);
  // The red point depends on the whole state, so it is set again after one gift has changed and
  // before the listeners are told.
  Datas<Recharge>().SetVIPRedPointState(*gifts);
  OnReceiveVipGifts();
}
static void OnReceiveHandleGetNocostGift(const TSM_GET_NOCOST_GIFT& msg) {
  KeepGift(&TSM_GET_STATE::nocost_state, msg.level_state);
}
static void OnReceiveHandleGetCostGift(const TSM_GET_COST_GIFT& msg) {
  KeepGift(&TSM_GET_STATE::cost_state, msg.level_state);
}
static void OnReceiveHandleGetGiveItem(const TSM_GET_GIVE_ITEM& msg) { Datas<Recharge>().GetGiveData = msg; }
static void OnReceiveHandleVIPError(const TSM_VIP_ERROR& msg) { ShowErrorMsg(msg.error); }

const Handlers kVip{
    {SM_GET_STATE, OnReceiveHandleGetState},        {SM_GET_NOCOST_GIFT, OnReceiveHandleGetNocostGift},
    {SM_GET_COST_GIFT, OnReceiveHandleGetCostGift}, {SM_GET_GIVE_ITEM, OnReceiveHandleGetGiveItem},
    {SM_VIP_ERROR, OnReceiveHandleVIPError},
};
}
