// Keeps what the lobby's server tells of the mall, and buys there.
#include "core/doors/lobby.h"
#include "core/doors/shops.h"
#include "core/doors/toasts.h"
#include "core/doors/waiting.h"
#include "core/text/StringMessageLoc.h"
#include "data/global/player/money.h"
#include "data/global/shops/recharge.h"
#include "engine/lang/parse.h"
#include "handlers/paid_once.h"
#include "handlers/player/lobby_entry.h"
#include "handlers/shops/mall.h"
#include "handlers/shops/payments.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"
#include "net/codec/handlers.h"
#include "ui/common/rewards.h"
using namespace PROTO_SOCIAL_GMDP_SHOP;
using PROTO_RECHARGE::TItemInfo;

// Purchases

Ref<TItemInfo> ProductOf(const MallPrice& price) {
  // Null has two meanings: the price isn't in money, or no product is on offer for it. Callers who
  // must tell them apart look at payType first.
  return price.payType == MallPrice::Money ? Datas<Recharge>().GetRechargeById(price.GetGoodsType_ID(1)) : nullptr;
}
std::string MallPriceText(const MallPrice& price, int count) {
  if (price.payType == MallPrice::Free) return Localise("ID_Shop_free");
  if (price.payType == MallPrice::Money) {
    // The product's own price goes first; the price that the mall told is shown only if there is
    // no product. `count` plays no part in money prices.
    const auto product = ProductOf(price);
    return product ? PriceText(*product) : price.GetPayMoney(true);
  }
  // The amount is for one piece: 640 with a count of 3 reads as 1920.
  const int amount = price.GetCoinOrItemAmount(false) * count;
  return Format("{0} {1}", GameUtil::SpiltMoney(std::uint32_t(amount)),
                GameUtil::GetCurrencyText(price.GetCoinOrItemID()));
}

namespace {
// SendWebShopGoodBuy notes goods and product, OnSent opens the purchase once the command is out,
// and an answer, an error or the return of the lobby closes it. A new purchase overwrites the one
// before.
struct MallPurchase : Facet {   // the last one that he wanted
  int goods = 0;
  Ref<TItemInfo> product;   // to be paid in the store
  bool isOpen = false;      // it has gone out, and has no answer
};
}
// Both must hold, as an open payment may belong to something other than the mall.
bool HasOpenMallPurchase() { return HasOpenPayment() && Datas<MallPurchase>().isOpen; }
// Checks everything that can stop the purchase before it notes or sends anything, so false means
// that nothing has changed here. True means only that the request was handed to Send; the result
// comes by notification.
bool SendWebShopGoodBuy(const webShopGoodsUnit& goods, int count, const List<MallPick>& picks) {
  auto& mall = Datas<WebShop>();
  if (!goods.IsCanBuy(true) || MustWait()) return false;
  TPayInfo payment{.PayType = 1};
  if (goods.payType == MallPrice::Money) {
    if (!goods.GetGoodsType_ID(1)) {
      ShowToast(Localise("ID_webShopGoodPriceError"));
      return false;
    }
    const auto product = ProductOf(goods);
    if (!product) {
      ShowToast(Localise("ID_NotFindRechargeTypeId", ToText(goods.id)), Refusal);
      return false;
    }
    // Asked only for money, once the product is known: goods for coins or items need no order in
    // the store.
    if (!MayOrder()) return false;
    payment.ItemID = product->ItemID;
  }
  // Goods without a mall type of their own, 0, are bought in the mall that is current.
  TCSM_GMDP_SHOP_BUY ask{.GoodsID = std::uint32_t(goods.id),
                         .Num = std::uint32_t(count),
                         .Version = std::uint32_t(goods.version),
                         .PayInfo = payment,
                         .Type = std::uint32_t(goods.mallType ? goods.mallType : mall.curMallType),
                         .Language = ParseOrZero<std::uint32_t>(GameUtil::GetCurLanguage())};
  for (const auto& [package, thing] : picks)
    ask.SelectItems.push_back(TSelectItem{.PkgSortNo = std::uint32_t(package), .ItemBizID = thing});
  // Noted before Send, because OnSent reads the product to begin the order. isOpen isn't set here,
  // since the command may not be out yet.
  Datas<MallPurchase>().goods = goods.id;
  Datas<MallPurchase>().product = ProductOf(goods);
  Send(CSM_GMDP_SHOP_BUY, ask);
  return true;
}

int WebShopGoodsLeft(int goodsId) {
  const auto goods = Datas<WebShop>().GetWebShopGoodsUnit(goodsId);
  // -1 stands for goods that aren't known, so that 0 can mean sold out.
  return goods ? goods->GetLastBuyCount() : -1;
}
void BuyWebShopGoods(int goodsId, int count) {
  if (const auto goods = Datas<WebShop>().GetWebShopGoodsUnit(goodsId)) SendWebShopGoodBuy(*goods, count);
}

inline namespace NetDataReceiver_Depot {
static void OnRecWebShopInfo(const TSCM_GMDP_SHOP_INFO& msg) { Datas<WebShop>().tWebShopInfo = msg.Shops; }
static void OnRecWebShopSwitch(const TSCM_GMDP_SHOP_SWITCH& msg) {
  auto& entrances = Datas<WebShop>().WebShopEntranceList;
  entrances.clear();
  for (const auto& entrance : msg.ShopSwitchs) entrances.push_back(WebShopEntrance(*entrance));
  static bool isFetched = false;   // its pictures, once a run
  const auto main = Datas<WebShop>().GetWebShopEnterance(WebShopMain);
  // The flag is touched only if there is a main entrance; a message without one leaves the fetch
  // to a later message.
  if (main && !std::exchange(isFetched, true)) WebShopRequest::FetchPictures(main->MallID);
}
static void OnRecWebShopToken(const TSCM_GMDP_SHOP_TOKEN& msg) {
  // An empty list doesn't wipe the tokens, which each question to the mall's service needs.
  if (!msg.ShopTokens.empty()) Datas<WebShop>().tShopTokens = msg.ShopTokens;
}

static void OnRecWebShopGetOrderIDBack(const TSCM_GMDP_SHOP_RECHARGE& msg) {   // paid, it gets its answer
  enum { Platform = 1, GameHall, DesktopStore };
  // Decided before PayType is looked at: with payment on the web, the order begun in OnSent must
  // not go on to the store.
  if (msg.IsH5Pay) return DropOrder();   // its page on the web takes the payment
  if (msg.PayType >= Platform && msg.PayType <= DesktopStore) PayOrder(msg.OrderID, msg.url_params, true);
}

static void TellResult(const TSCM_GMDP_SHOP_BUY_RESULT& msg) {
  enum { List = 1, Text };   // ShowType
  constexpr std::uint32_t kBought = 404, kOwnWords = 2;
  // Errors of this type bring their own text; the others are only a code that ShowErrorMsg puts
  // into words.
  if (!msg.IsSuccess && msg.ErrorType == kOwnWords) return ShowToast(Format("{0} {1}", msg.Msg, msg.ErrorCode));
  if (!msg.IsSuccess) return ShowErrorMsg(msg.ErrorCode);
  // The gifts are copied into the callback, as it may run when the message is gone.
  if (msg.ShowType == List) WhenAshore([gifts = msg.Items] { ShowGiftsResult(gifts); });
  if (msg.ShowType == Text) ShowErrorMsg(kBought);
}
static void OnRecWebShopBuyGoodsBack(const TSCM_GMDP_SHOP_BUY_RESULT& msg) {
  Datas<MallPurchase>().isOpen = false;
  const auto goods = Datas<WebShop>().GetWebShopGoodsUnit(int(msg.GoodsID));
  // Only goods for money have begun an order that must be given up.
  if (!msg.IsSuccess && goods && goods->payType == MallPrice::Money) DropOrder();
  TellResult(msg);
  // Asked after a failure too, since the numbers shown may be out of date.
  if (goods) WebShopRequest::RequestWebShopGoodsInfo(goods->id, true);
  OnDelegateReceiveMessageWebShopBuyGoodsBack(msg);
}
// The error names no goods, so it ends whatever purchase is open, together with its order.
static void OnRecWebShopError(const TSCM_ERROR& msg) {
  Datas<MallPurchase>().isOpen = false;
  DropOrder();
  ShowErrorMsg(msg.error);
  OnDelegateReceiveMessageWebShopBuyGoodsFail();
}
namespace {
struct Purchases : Tracked {
  Purchases() {
    OnPaymentSent += {this, &Purchases::OnSent};
    OnReceiveDepotServerEndNext += {this, &Purchases::OnLobbyIsBack};
  }
  void OnSent(Command command) {
    // Other payments are announced here as well; only the mall's command concerns this purchase.
    if (command != CSM_GMDP_SHOP_BUY) return;
    auto& purchase = Datas<MallPurchase>();
    purchase.isOpen = true;
    // The order begins when the request is really out. For coins and items the product is null and
    // there is no order.
    if (purchase.product) BeginOrder(purchase.product);
  }
  void OnLobbyIsBack() {   // the mall may have sold it all the same: it tells how many are left
    // Reads and clears in one step, so one lost answer is told once. Without an open purchase, a
    // return of the lobby does nothing here.
    if (!std::exchange(Datas<MallPurchase>().isOpen, false)) return;
    OnMallAnswerLost();
    WebShopRequest::RequestWebShopGoodsInfo(Datas<MallPurchase>().goods, true);
  }
} sPurchases;
}

const Handlers kMall{
    {SCM_GMDP_SHOP_INFO, OnRecWebShopInfo},
    {SCM_GMDP_SHOP_SWITCH, OnRecWebShopSwitch},
    {SCM_GMDP_SHOP_TOKEN, OnRecWebShopToken},
    {SCM_GMDP_SHOP_RECHARGE, OnRecWebShopGetOrderIDBack},
    {SCM_GMDP_SHOP_BUY_RESULT, OnRecWebShopBuyGoodsBack},
    {SCM_ERROR, OnRecWebShopError},
};
}
