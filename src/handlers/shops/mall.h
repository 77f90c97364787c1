// The mall: what its service is asked, and purchases. Its goods stand in Datas<WebShop>().
//
// Screens that sell single goods of it (passes, events) ask for those of their entrance when they open,
//   WebShopRequest::RequestGoodsOf(WebShopGift_CarnivalTask);
// draw themselves when OnDelegateWebShopGoodsInfo tells of goods, price them by MallPriceText(*goods), and buy them by
// SendWebShopGoodBuy(*goods). None of it touches a mall that is open.
#pragma once
#include "data/global/shops/mall_goods.h"
#include "data/global/shops/web_shop.h"

namespace PROTO_SOCIAL_GMDP_SHOP {
struct TSCM_GMDP_SHOP_BUY_RESULT;
struct TSelectItem;
}
namespace PROTO_RECHARGE {
struct TItemInfo;
}

namespace WebShopRequest {
inline Notification<> OnDelegateWebShopList;            // the shops of the mall on screen
inline Notification<bool> OnDelegateWebShopGoodsList;   // a page of the open shop; true: its first
inline Notification<int> OnDelegateWebShopGoodsInfo;    // goods by their id; 0: several
inline Notification<> OnDelegateWebShopRedPoint;        // which shops have something new
}

// Each answers by its notification, or with a toast. An answer that came too late, for a shop that was left, is
// dropped.
namespace WebShopRequest {
void RequestWebShopList(int mallID);
void RequestWebShopGoodsList(int shop, int sort = 0, int pageSize = 0);   // its first page; 0: as usual
void RequestPage(int page);                                               // one more of the open shop
bool HasPage(int page);                                                   // it is there, or can be had
// With all that is in it, and how many are left. `wasBought`: once it is sold out, its shop is asked anew, too.
void RequestWebShopGoodsInfo(int goodsId, bool wasBought = false);
void RePortWebShopGoodsClick(int goodsId);           // the player has looked at something new
void RequestGoodsOf(WebShopEntranceEnum entrance);   // beside the open shop
void FetchPictures(int mallID);                      // of its first shop, ahead of time
std::string GetCommonParam(int mallId);              // who asks, for its page on the web
}

// Asks the lobby's server for goods. False: they can't be bought, and the player has read why.
struct MallPick {
  int pkgSortNo;
  std::uint32_t itemBizId;
};
bool SendWebShopGoodBuy(const webShopGoodsUnit& goods, int count = 1, const List<MallPick>& picks = {});
bool HasOpenMallPurchase();                                         // without an answer, however long ago
Ref<PROTO_RECHARGE::TItemInfo> ProductOf(const MallPrice& price);   // that pays for it; none: it isn't on offer
std::string MallPriceText(const MallPrice& price, int count = 1);   // "¥ 6", "1280 Diamonds", "Free"

inline namespace NetDataReceiver_Depot {
inline Notification<const PROTO_SOCIAL_GMDP_SHOP::TSCM_GMDP_SHOP_BUY_RESULT&>
    OnDelegateReceiveMessageWebShopBuyGoodsBack;   // also when it failed
inline Notification<> OnDelegateReceiveMessageWebShopBuyGoodsFail;
inline Notification<> OnMallAnswerLost;   // with the line: nobody knows whether the goods were bought
}
