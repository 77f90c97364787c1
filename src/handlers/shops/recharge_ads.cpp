// Keeps the adverts, and pays for what the server allows.
#include "handlers/shops/recharge_ads.h"

#include "core/doors/toasts.h"
#include "data/global/records.h"
#include "data/global/shops/recharge.h"
#include "data/global/shops/recharge_ads.h"
#include "handlers/shops/payments.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_RECHARGE_IMAGE.h"
#include "net/codec/handlers.h"
using namespace PROTO_RECHARGE_IMAGE;

// Joins adverts to the offers they sell and carries a purchase from the picture to the payment.
// BuyByAdvert finds the product and asks the server; the answer names the advert, which is looked
// up again and given to PayAllowed. Adverts and offers live in different records, so either can be
// missing, and a null product then stops the purchase.
static Ref<TImageInfo> Find(std::uint32_t advert) {
  for (const auto& one : Datas<RechargeAds>().RechargeAdInfoList)
    if (one->image_data->id == advert) return one;
  return nullptr;
}
Ref<PROTO_RECHARGE::TItemInfo> ProductOfAdvert(std::uint32_t advert) {
  const auto found = Find(advert);
  return found ? Datas<Recharge>().GetRechargeById(int(found->image_data->chongzhi_typeid)) : nullptr;
}
void BuyByAdvert(std::uint32_t advert) {
  const auto product = ProductOfAdvert(advert);
  // MayAskToBuy stands last because its yes opens a question: it must not be reached without a
  // product to ask for.
  if (product && MayAskToBuy(product)) Send(CM_IMAGE_BUY, {.id = advert, .goods_id = product->ItemID});
}

inline namespace NetDataReceiver_Depot {
static void OnReceiveRechargeAdDataList(const TSM_IMAGE_LIST& msg) {
  // Adverts without image_data are left out here, which is why the other functions read through it
  // unchecked.
  Datas<RechargeAds>().RechargeAdInfoList =
      Where(msg.image_infos, [](auto& advert) { return bool(advert->image_data); });
}
static void OnReceiveRechargeAdInfo(const TSM_IMAGE_INFO& msg) {
  for (const auto& advert : Datas<RechargeAds>().RechargeAdInfoList) {   // one offer may have several pictures
    if (advert->image_data->id != msg.id) continue;
    advert->buy_count = msg.buy_count;
    advert->is_can_buy = msg.is_can_buy;
  }
  OnDelegateOnReceiveRechargeAdInfo();
}
// If the advert or its product is gone by now, null is passed, which closes the question without a
// payment.
static void OnReceiveRechargeAdBuy(const TSM_IMAGE_BUY& msg) { PayAllowed(msg.is_can_buy, ProductOfAdvert(msg.iD)); }
static void OnReceiveRechargeAdError(const PROTO_RECHARGE_IMAGE::TSM_ERROR& msg) {
  // An error is an answer as well. Without this the question would stay open and refuse touches
  // until its patience ran out.
  PayAllowed(false, nullptr);
  ShowErrorMsg(msg.error);
}

const Handlers kRechargeAds{{SM_IMAGE_LIST, OnReceiveRechargeAdDataList},
                            {SM_IMAGE_INFO, OnReceiveRechargeAdInfo},
                            {SM_IMAGE_BUY, OnReceiveRechargeAdBuy},
                            {PROTO_RECHARGE_IMAGE::SM_ERROR, OnReceiveRechargeAdError}};
}
