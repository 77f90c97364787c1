// A gift that has just been offered; goods of the mall, and an event's own money; adverts with words on their pictures.
#include "../opener.h"
#include "core/text/server_time.h"
#include "data/global/shops/exchange.h"
#include "data/global/shops/gifts.h"
#include "data/global/shops/gold_exchange.h"
#include "data/global/shops/limit_time_gifts.h"
#include "data/global/shops/mall_goods.h"
#include "data/global/shops/recharge_ads.h"
#include "data/global/shops/web_shop.h"
#include "data/tables/queries.h"
#include "events/navigation/CurrencyExchangeUILogic.h"
#include "mall/purchase/WebShopNormalMuchUILogic.h"
#include "mall/purchase/WebShopNormalUILogic.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_EXCHANGE.h"
#include "messages/PROTO_EXCHANGE_GOLD.h"
#include "messages/PROTO_LEVELUP_PACK.h"
#include "messages/PROTO_MYSTERY_GIFT.h"
#include "messages/PROTO_RECHARGE_IMAGE.h"
#include "shop/gifts/LimitedTimeGiftUILogic.h"
#include "shop/gifts/RankPromotionPackUILogic.h"
#include "shop/gold/GoldExchangeUILogic.h"
#include "shop/recharge/LoginAdUILogic.h"
#include "shop/recharge/RechargeAdUILogic.h"
#include "tables/StdLevelupPack.h"

// Stores offers, goods, exchange records and adverts, then opens the shop screens that show them.
// Most functions write one store and pass the screen the key they wrote under, so the id stored
// and the id opened must match. Offers that run out end 8000 past the server's present time, so
// they are still open when shown. The openers are spread over several constants, each placed after
// the functions it names.
static void OfferGift() {
  constexpr int kGift = 6;
  Datas<LimitTimeGifts>().UpDateTGiftInfo(
      {PROTO_MYSTERY_GIFT::TGiftInfo{.GiftID = kGift, .EndTime = std::uint32_t(CurServerTime()) + 8000}});
  Open<LimitedTimeGiftUILogic>(kGift);
}
static const Opener kGift{"LimitedTimeGiftUILogic", OfferGift};

// Stores one item for sale under its id and opens the given screen with that id. The two callers
// use 5301 and 5302, so neither overwrites the other's goods.
template <class Screen>
static void Sell(int id, List<itemVo> contents) {
  webShopGoodsUnit goods;
  goods.id = id;
  goods.payType = MallPrice::Coins;
  goods.coinType = 2;
  goods.coinPriceFen = 60;
  goods.title.key = "ID_QQ_BlueDiamond_DayTitle";
  // An empty package is added first, because the next line reaches it by index 0.
  goods.itemPkgs.push_back({});
  goods.itemPkgs[0].innerItems = contents;
  // Assigned after the contents are in, so that both lists have them.
  goods.itemPkgList = goods.itemPkgs;
  Datas<WebShop>().mOtherGoods[id] = goods;
  Open<Screen>(id);
}
static void OfferPack() {
  // The pack is the first row of its table, which must have one.
  Datas<Gifts>().NowLevelUpPackData = PROTO_LEVELUP_PACK::TPack{.ID = std::uint32_t(EveryRow<StdLevelupPack>()[0]->id),
                                                                .ExpireTime = std::uint32_t(CurServerTime()) + 8000};
  Open<RankPromotionPackUILogic>();
}
static void OfferTickets() {
  using namespace PROTO_EXCHANGE;
  // One number is the key, the exchange's id and the activity's id, and is also what Show gets to
  // find the offer.
  constexpr std::uint32_t kOffer = 2999;
  Datas<Exchange>().StdTExchangeDatas[kOffer] = TExchangeData{.ExchangeID = kOffer,
                                                              .ActivityID = kOffer,
                                                              .MoneyType = 2,
                                                              .MoneyNum = 30,
                                                              .ItemTo = {PROTO_EXCHANGE::TItem{1200502, 1}}};
  CurrencyExchangeUILogic::Show(kOffer, 5, [] {});   // as a draw does
}
static const Opener kOffers[] = {
    {"WebShopNormalUILogic", [] { Sell<WebShopNormalUILogic>(5301, {{1200502, 3, 1}}); }},
    {"WebShopNormalMuchUILogic",
     [] { Sell<WebShopNormalMuchUILogic>(5302, {{2102, 60, 1}, {1200502, 3, 2}, {1202003, 2, 3}}); }},
    {"RankPromotionPackUILogic", OfferPack},
    {"CurrencyExchangeUILogic", OfferTickets},
};

static void ExchangeGold() {
  auto& results = Datas<GoldExchangeRecords>().TExchangeDataItems;
  // Emptied first, so reopening gives five records and not ten.
  results.clear();
  // The amount grows with the multiplier: 3 times gives 60000 and 10 times gives 200000.
  for (const std::uint32_t times : {1u, 2u, 3u, 5u, 10u})
    results.push_back(PROTO_EXCHANGE_GOLD::TExchangeData{2, 20'000 * times, times});
  Open<GoldExchangeUILogic>();
}
static const Opener kFunds{"GoldExchangeUILogic", ExchangeGold};

static void Advertise() {
  using namespace PROTO_RECHARGE_IMAGE;
  auto& adverts = Datas<RechargeAds>().RechargeAdInfoList;
  // Old adverts go, leaving just the two below.
  adverts.clear();
  // A text holds pieces parted by semicolons, each a number, an ampersand and the words. The first
  // advert has two pieces and the second has one.
  for (const char* text : {"1&Double diamonds;2&Only today", "3&Six yuan"})
    adverts.push_back(TImageInfo{.image_data = TImageData{.text = text}});
  Open<RechargeAdUILogic>();
}
static const Opener kAdverts{"RechargeAdUILogic", Advertise};

static void Praise() {
  // This notice is passed to the screen directly, wrapped in a list of one, and no store is
  // touched.
  const PROTO_ACTIVITY::TNotice notice{.id = 1, .name = "Spring", .strGuideId = "7"};
  Open<LoginAdUILogic>(LoginAds(List<LoginAdData>{{notice}}));
}
static const Opener kAdvert{"LoginAdUILogic", Praise};
