// A gift that has just been offered; adverts with words on their pictures.
#include "../opener.h"
#include "core/text/server_time.h"
#include "data/global/shops/limit_time_gifts.h"
#include "data/global/shops/recharge_ads.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_MYSTERY_GIFT.h"
#include "messages/PROTO_RECHARGE_IMAGE.h"
#include "shop/gifts/LimitedTimeGiftUILogic.h"
#include "shop/recharge/LoginAdUILogic.h"
#include "shop/recharge/RechargeAdUILogic.h"

static void OfferGift() {
  constexpr int kGift = 6;
  Datas<LimitTimeGifts>().UpDateTGiftInfo(
      {PROTO_MYSTERY_GIFT::TGiftInfo{.GiftID = kGift, .EndTime = std::uint32_t(CurServerTime()) + 8000}});
  Open<LimitedTimeGiftUILogic>(kGift);
}
static const Opener kGift{"LimitedTimeGiftUILogic", OfferGift};

static void Advertise() {
  using namespace PROTO_RECHARGE_IMAGE;
  auto& adverts = Datas<RechargeAds>().RechargeAdInfoList;
  adverts.clear();
  for (const char* text : {"1&Double diamonds;2&Only today", "3&Six yuan"})
    adverts.push_back(TImageInfo{.image_data = TImageData{.text = text}});
  Open<RechargeAdUILogic>();
}
static const Opener kAdverts{"RechargeAdUILogic", Advertise};

static void Praise() {
  const PROTO_ACTIVITY::TNotice notice{.id = 1, .name = "Spring", .strGuideId = "7"};
  Open<LoginAdUILogic>(LoginAds(List<LoginAdData>{{notice}}));
}
static const Opener kAdvert{"LoginAdUILogic", Praise};
