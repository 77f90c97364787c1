// Keeps what he sells, and the cards of the open box.
#include "handlers/shops/arms_dealer.h"

#include "core/doors/toasts.h"
#include "data/global/market/munition_store.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_MUNITION_STORE.h"
using namespace PROTO_MUNITION_STORE;

inline namespace NetDataReceiver_Depot {
enum SelectType { Look = 1, Keep = 2 };

void SendMunitionStoreGetInfo() { Send(CSM_MUNITION_STORE_INFO); }
void SendMunitionStoreBuy(std::uint32_t shopid, std::uint32_t num) {
  SendAndWait(CSM_MUNITION_STORE_BUY, {.shopid = shopid, .shopcnt = num});
}
void SendMunitionBoxGetInfo() { Send(CSM_MUNITION_STORE_BOX_INFO); }
void SendMunitionStoreBoxSelect(std::uint32_t card) {
  Send(CSM_MUNITION_STORE_BOX, {.cardidx = card, .selectType = Look});
}
void SendMunitionStoreBoxGet(std::uint32_t card) {
  SendAndWait(CSM_MUNITION_STORE_BOX, {.cardidx = card, .selectType = Keep});
}

static void OnReciveMunitionStoreInfo(const TSCM_MUNITION_STORE_INFO& msg) {
  Datas<MunitionStore>().UpdateMunitionStoreInfo(msg);
  OnDelegateReciveMunitionStore();
}
static void OnReciveMunitionStoreBuy(const TSCM_MUNITION_STORE_BUY& msg) {
  Datas<MunitionStore>().UpdateMunitionStoreInfo(msg);
  OnDelegateReciveMunitionStore();
}
static void OnReciveMunitionBoxInfo(const TSCM_MUNITION_STORE_BOX_INFO& msg) {
  Datas<MunitionStore>().UpdateMunitionBoxInfo(msg);
  OnDelegateReciveMunitionBoxInfo();
}
static void OnReciveMunitionBoxSelected(const TSCM_MUNITION_STORE_BOX& msg) {
  Datas<MunitionStore>().UpdateMunitionBoxInfo(msg);
  OnDelegateReciveMunitionBoxSelected(msg);
}
static void OnReciveMunitionBoxGet(const TSCM_MUNITION_STORE_GET& msg) {
  Datas<MunitionStore>().UpdateMunitionBoxInfo(msg);
  OnDelegateReciveMunitionBoxGet(msg);
}
static void OnReciveMunitionError(const TSCM_MUNITION_STORE_ERROR& msg) { ForceErrorMsg(msg.error); }

const Handlers kArmsDealer{{SCM_MUNITION_STORE_INFO, OnReciveMunitionStoreInfo},
                           {SCM_MUNITION_STORE_BUY, OnReciveMunitionStoreBuy, HideWaiting},
                           {SCM_MUNITION_STORE_BOX_INFO, OnReciveMunitionBoxInfo},
                           {SCM_MUNITION_STORE_BOX, OnReciveMunitionBoxSelected},
                           {SCM_MUNITION_STORE_GET, OnReciveMunitionBoxGet, HideWaiting},
                           {SCM_MUNITION_STORE_ERROR, OnReciveMunitionError, HideWaiting}};
}
