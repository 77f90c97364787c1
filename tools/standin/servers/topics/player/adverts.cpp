// Adverts that sell: a scenario lists them with SM_IMAGE_LIST.
#include "data/global/records.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_RECHARGE_IMAGE.h"
#include "tools/standin/servers/topics/shops/payments.h"

namespace standin::adverts {
using namespace PROTO_RECHARGE_IMAGE;

static Ref<TImageInfo> Find(Room& room, std::uint32_t id) {
  for (const auto& advert : room.Kept(SM_IMAGE_LIST).image_infos)
    if (advert->image_data->id == id) return advert;
  return nullptr;
}
// This merely notes which advert he may buy. The purchase is counted in Count, once a payment has
// been seen.
static void Sell(Room& room, const TCM_IMAGE_BUY& ask) {
  const auto advert = Find(room, ask.id);
  const bool isAllowed = advert && advert->is_can_buy;
  if (isAllowed) Allow(room, Offer::Advert, ask.id);
  room.Send(SM_IMAGE_BUY, {.iD = ask.id, .goods_id = ask.goods_id, .is_can_buy = isAllowed});
}
static void Count(Room& room, const PROTO_RECHARGE::TItemInfo& product) {
  // The payment doesn't name an advert, so the one that Sell allowed is looked up. If its product
  // type differs, the payment was for something else.
  const auto advert = Find(room, Allowed(room, Offer::Advert));
  if (!advert || int(advert->image_data->chongzhi_typeid) != int(product.Type_ID)) return;
  ++advert->buy_count;
  // Without `is_delete` the advert stays on sale however often it is bought. With it and a limit
  // of 3, the third purchase ends the sale.
  advert->is_can_buy = !advert->image_data->is_delete || advert->buy_count < advert->image_data->buy_count;
  room.Send(SM_IMAGE_INFO,
            {.id = advert->image_data->id, .buy_count = advert->buy_count, .is_can_buy = advert->is_can_buy});
}

const Answers kAdverts{{CM_IMAGE_BUY, Sell}};
const PaymentSeen kSold{Count};
}
