// Hears which VIP gifts wait, and opens their screen for a player who asked.
#include "handlers/shops/vip.h"

#include "core/doors/toasts.h"
#include "data/global/shops/recharge.h"
#include "messages/PROTO_VIP.h"
#include "net/codec/handlers.h"
#include "ui/framework/screen.h"
using namespace PROTO_VIP;

static bool sIsShownWithAnswer = false;
static int sShownLevel = 0;

void SendToServerGetState(bool isShowUI, int ShowLevel) {
  sIsShownWithAnswer = isShowUI, sShownLevel = ShowLevel;
  Send(CM_GET_STATE);
}

inline namespace NetDataReceiver_Depot {
static void OnReceiveHandleGetState(const TSM_GET_STATE& msg) {
  Datas<Recharge>().SetVIPRedPointState(msg);
  if (std::exchange(sIsShownWithAnswer, false)) OpenByName("VIPUILogic", sShownLevel);
}
static void OnReceiveHandleGetGiveItem(const TSM_GET_GIVE_ITEM& msg) { Datas<Recharge>().GetGiveData = msg; }
static void OnReceiveHandleVIPError(const TSM_VIP_ERROR& msg) { ShowErrorMsg(msg.error); }

const Handlers kVip{
    {SM_GET_STATE, OnReceiveHandleGetState},
    {SM_GET_GIVE_ITEM, OnReceiveHandleGetGiveItem},
    {SM_VIP_ERROR, OnReceiveHandleVIPError},
};
}
