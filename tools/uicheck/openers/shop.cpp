// A gift that has just been offered.
#include "../opener.h"
#include "data/global/shops/limit_time_gifts.h"
#include "messages/PROTO_MYSTERY_GIFT.h"
#include "shop/gifts/LimitedTimeGiftUILogic.h"

static void OfferGift() {
  constexpr int kGift = 6;
  Datas<LimitTimeGifts>().UpDateTGiftInfo({PROTO_MYSTERY_GIFT::TGiftInfo{.GiftID = kGift, .EndTime = 4'000'000'000}});
  Open<LimitedTimeGiftUILogic>(kGift);
}
static const Opener kGift{"LimitedTimeGiftUILogic", OfferGift};
