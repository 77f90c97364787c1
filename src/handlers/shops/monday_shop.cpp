// Keeps what was bought and answered.
#include "handlers/shops/monday_shop.h"

#include "core/doors/toasts.h"
#include "data/global/shops/monday_shop.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_MONDAYSHOP.h"
#include "tables/StdMondayShopGoods.h"
#include "ui/common/rewards.h"
using namespace PROTO_MONDAYSHOP;

// Sends the player's requests to the Monday shop and stores the server's answers in
// Datas<MondayShop>(). Each answer is stored first and announced afterwards, so listeners read the
// new state. Only a purchase goes out by SendAndWait; its answer and the error therefore both
// carry HideWaiting in the table below.
inline namespace NetDataReceiver_Depot {
void SendRequestModayShopList() { Send(PROTO_MONDAYSHOP::CM_LIST); }
void SendModayShopBuyRequest(int goods, int count) {
  SendAndWait(CM_BUY, {.goodsid = std::uint32_t(goods), .goodsnum = std::uint32_t(count)});
}
void SendModayShopAnswer(int goods, int answer) {
  Send(CM_ANSWER, {.selgoodsid = std::uint32_t(goods), .answerid = std::uint32_t(answer)});
}

static void OnReciveModayShopList(const PROTO_MONDAYSHOP::TSM_LIST& msg) {
  Datas<MondayShop>().SetMondayShopInfo(msg);
  OnReciveModayShopListCallBack();
}
static void OnReciveBuyMondayShopItem(const TSM_BUYNUMCHANGGE& msg) {
  // CountBought turns the message into the number for the toast. At 0 or less, or for goods
  // missing from the table, no toast appears, but listeners are still told.
  const int bought = Datas<MondayShop>().CountBought(*msg.Goods);
  const auto goods = GetMetaData<StdMondayShopGoods>(int(msg.Goods->goodsid));
  if (goods && bought > 0)
    ShowItemToast({ToastData{.mItemToastData = ItemToastData{.itemId = goods->ItemId, .mNumber = bought}}});
  OnReciveBuyMondayShopItemCallBack();
}
static void OnReciveAnswerMondayShopItemId(const TSM_SELGOODSID& msg) {
  // Both values are set before the callback, so a listener never sees new goods with an old
  // answer.
  MondayShop& shop = Datas<MondayShop>();
  shop.ShopModaySelGoodId = msg.selgoodsid;
  shop.ShopModayQuestAnswerId = msg.answerid;
  OnReciveAnswerMondayShopItemIdCallBack();
}
static void OnReceiveMondayShopError(const PROTO_MONDAYSHOP::TSM_ERROR& msg) { ShowErrorMsg(msg.error); }

// A new answer to a waiting request needs HideWaiting here too, or the wait would outlast it.
const Handlers kMondayShop{{PROTO_MONDAYSHOP::SM_LIST, OnReciveModayShopList},
                           {SM_BUYNUMCHANGGE, OnReciveBuyMondayShopItem, HideWaiting},
                           {SM_SELGOODSID, OnReciveAnswerMondayShopItemId},
                           {PROTO_MONDAYSHOP::SM_ERROR, OnReceiveMondayShopError, HideWaiting}};
}
