// Keeps the three shops as the servers tell them.
#include "handlers/shops/live_shops.h"

#include "core/doors/toasts.h"
#include "data/global/records.h"
#include "data/global/shops/special_shops.h"
#include "data/global/social/chat.h"
#include "handlers/send_and_wait.h"
#include "messages/PROTO_FINANCE_SHOP.h"
#include "messages/PROTO_GLOBAL_SHOP.h"
#include "messages/PROTO_SALE_SHOP.h"
namespace Boxes = PROTO_GLOBAL_SHOP;
namespace Shares = PROTO_FINANCE_SHOP;
namespace Bids = PROTO_SALE_SHOP;

inline namespace NetDataReceiver_Depot {
static void OnBoxes(const Boxes::TSM_SHOP_INIT& msg) {
  Datas<LotteryShop>().InitLotteryShopList(msg.ShopList);
  OnLiveShopChange(LiveShop::Lottery);
}
static void OnBoxesUpdate(const Boxes::TSM_UPDATE_SHOP& msg) {   // somebody has won: a pool begins anew
  if (!msg.ShopList) return;
  Datas<LotteryShop>().UpdateLotteryShop(*msg.ShopList);
  OnLiveShopChange(LiveShop::Lottery);
  const auto& history = msg.ShopList->BugLogList;
  const auto won = std::ranges::find_if(history, [](auto& line) { return IsAnnounced(*line); });
  if (won != history.end()) OnLiveShopWinner(LiveShop::Lottery, msg.ShopList->StdIndexId, ToText((*won)->RoleName));
}
static void OnBoxesGone(const Boxes::TSM_REMOVE_SHOP& msg) {
  Datas<LotteryShop>().RemoveLotteryShop(msg.StdIndexId);
  OnLiveShopChange(LiveShop::Lottery);
}
static void OnBoxesLeft(const Boxes::TSM_UPDATE_LOTTERY_TOTAL& msg) {
  if (msg.LotteryCount) Datas<LotteryShop>().UpdateLotteryShopTotalCount(msg.StdIndexId, msg.LotteryCount);
  OnLiveShopChange(LiveShop::Lottery);
}
static void OnBoxesHistory(const Boxes::TSM_ADD_BUY_LOG& msg) {
  Datas<LotteryShop>().AddHistory(msg.StdIndexId, msg.BuyLogList);
  OnLiveShopChange(LiveShop::Lottery);
}
static void OnBoxesBought(const Boxes::TSM_BUY_RESULT&) { OnLiveShopChange(LiveShop::Lottery); }

template <class Shop>
static void TellOffer(LiveShop kind, const List<Ref<Shop>>& known, const Shop& shop, bool Shop::* isOn, auto update) {
  const auto old = FindBy(known, &Shop::StdIndexId, shop.StdIndexId);
  const bool hasEnded = old && (*old).*isOn && !(shop.*isOn);
  update();
  if (old) OnLiveShopOffer(kind, hasEnded);
  OnLiveShopChange(kind);
}
template <class Line>
static void TellWinner(LiveShop shop, std::uint32_t id, const List<Ref<Line>>& lines) {
  constexpr std::uint32_t kSold = 3;   // Result
  for (const auto& line : lines)
    if (line->Result == kSold) OnLiveShopWinner(shop, id, ToText(line->RoleName));
}
static void OnShares(const Shares::TSM_SHOP_INIT& msg) {
  Datas<CrowdFundingShop>().InitCrownFundingShopList(msg.ShopList);
  OnLiveShopChange(LiveShop::Funding);
}
static void OnSharesUpdate(const Shares::TSM_UPDATE_SHOP& msg) {
  auto& shop = Datas<CrowdFundingShop>();
  if (msg.ShopList)
    TellOffer(LiveShop::Funding, shop.GetFinanceShopList(), *msg.ShopList, &Shares::TShopInfo::IsOnFinance,
              [&] { shop.UpdateCrownFundingShop(*msg.ShopList); });
}
static void OnSharesGone(const Shares::TSM_REMOVE_SHOP& msg) {
  Datas<CrowdFundingShop>().RemoveCrowdFundingShop(msg.StdIndexId);
  OnLiveShopChange(LiveShop::Funding);
}
static void OnSharesLeft(const Shares::TSM_UPDATE_FINANCE_TOTAL& msg) {
  if (msg.FinanceCount) Datas<CrowdFundingShop>().UpdateCrownFundingShopTotal(msg.StdIndexId, msg.FinanceCount);
  OnLiveShopChange(LiveShop::Funding);
}
static void OnSharesHistory(const Shares::TSM_ADD_BUY_LOG& msg) {
  Datas<CrowdFundingShop>().AddHistory(msg.StdIndexId, msg.BuyLogList);
  OnLiveShopChange(LiveShop::Funding);
  TellWinner(LiveShop::Funding, msg.StdIndexId, msg.BuyLogList);
}

static void OnAuctions(const Bids::TSM_SHOP_INIT& msg) {
  Datas<AuctionShop>().InitAuctionShopList(msg.ShopList);
  OnLiveShopChange(LiveShop::Auction);
}
static void OnAuctionUpdate(const Bids::TSM_UPDATE_SHOP& msg) {
  auto& shop = Datas<AuctionShop>();
  if (msg.ShopList)
    TellOffer(LiveShop::Auction, shop.GetSaleShopList(), *msg.ShopList, &Bids::TShopInfo::isOnSale,
              [&] { shop.UpdateAuctionShop(*msg.ShopList); });
}
static void OnAuctionPrice(const Bids::TSM_UPDATE_SALE_CURRENT_PRICE& msg) {
  Datas<AuctionShop>().UpdateAuctionShopPrice(msg.StdIndexId, msg.CurPrice);
  OnLiveShopChange(LiveShop::Auction);
}
static void OnAuctionHistory(const Bids::TSM_ADD_BUY_LOG& msg) {
  Datas<AuctionShop>().AddHistory(msg.StdIndexId, msg.BuyLogList);
  OnLiveShopChange(LiveShop::Auction);
  TellWinner(LiveShop::Auction, msg.StdIndexId, msg.BuyLogList);
}
static void OnOwnBids(const Bids::TSM_UPDATE_BUYER_PRICE& msg) {
  Datas<AuctionShop>().SetOwnBids(msg.BuyerPriceList);
  OnLiveShopChange(LiveShop::Auction);
}
static void OnHorn(const Bids::TSM_LABA& msg) { Datas<LobbyChat>().UpdateChatMessage(msg); }
template <class Error>
static void OnShopError(const Error& msg) {
  ForceErrorMsg(msg.error_code);
}

void SendToServerOpenLiveShop(LiveShop shop) {
  const auto id = std::uint32_t(shop);
  if (shop == LiveShop::Lottery) SendAndWait(Boxes::CM_OPEN_SHOP, {.ShopId = id});
  if (shop == LiveShop::Funding) SendAndWait(Shares::CM_OPEN_SHOP, {.ShopId = id});
  if (shop == LiveShop::Auction) SendAndWait(Bids::CM_OPEN_SHOP, {.ShopId = id});
}
void SendToServerCloseLiveShop(LiveShop shop) {
  const auto id = std::uint32_t(shop);
  if (shop == LiveShop::Lottery) Send(Boxes::CM_CLOSE_SHOP, {.ShopId = id});
  if (shop == LiveShop::Funding) Send(Shares::CM_CLOSE_SHOP, {.ShopId = id});
  if (shop == LiveShop::Auction) Send(Bids::CM_CLOSE_SHOP, {.ShopId = id});
}
void SendToServerBuyBoxes(std::uint32_t id, int mode) {
  if (const auto shop = FindBy(Datas<LotteryShop>().GetLotteryShopList(), &Boxes::TShopInfo::StdIndexId, id))
    SendAndWait(Boxes::CM_ASK_BUY, {.StdIndexId = id,
                                    .ShopId = shop->ShopId,
                                    .TabId = shop->TabId,
                                    .BuyIndex = std::uint32_t(mode),
                                    .GoodsId = -1,   // any
                                    .BuyCount = 1});
}
void SendToServerBuyShares(std::uint32_t id, int count) {
  if (const auto shop = FindBy(Datas<CrowdFundingShop>().GetFinanceShopList(), &Shares::TShopInfo::StdIndexId, id))
    Send(Shares::CM_ASK_BUY,
         {.StdIndexId = id, .ShopId = shop->ShopId, .GoodsId = std::int32_t(shop->ItemId), .BuyCount = count});
}
void SendToServerBid(std::uint32_t id, std::uint32_t price) {
  constexpr std::uint32_t kBid = 4;
  if (const auto shop = FindBy(Datas<AuctionShop>().GetSaleShopList(), &Bids::TShopInfo::StdIndexId, id))
    Send(Bids::CM_ASK_BUY, {.StdIndexId = id, .ShopId = shop->ShopId, .BuyType = kBid, .CostCount = price});
}

const Handlers kLiveShops{
    {Boxes::SM_SHOP_INIT, OnBoxes, HideWaiting},
    {Boxes::SM_UPDATE_SHOP, OnBoxesUpdate},
    {Boxes::SM_REMOVE_SHOP, OnBoxesGone},
    {Boxes::SM_BUY_RESULT, OnBoxesBought, HideWaiting},
    {Boxes::SM_UPDATE_LOTTERY_TOTAL, OnBoxesLeft},
    {Boxes::SM_ADD_BUY_LOG, OnBoxesHistory},
    {Boxes::SM_ERROR, OnShopError<Boxes::TSM_ERROR>, HideWaiting},
    {Shares::SM_SHOP_INIT, OnShares, HideWaiting},
    {Shares::SM_UPDATE_SHOP, OnSharesUpdate},
    {Shares::SM_REMOVE_SHOP, OnSharesGone},
    {Shares::SM_BUY_RESULT, [](const Shares::TSM_BUY_RESULT&) {}},   // the entry itself has changed
    {Shares::SM_UPDATE_FINANCE_TOTAL, OnSharesLeft},
    {Shares::SM_ADD_BUY_LOG, OnSharesHistory},
    {Shares::SM_ERROR, OnShopError<Shares::TSM_ERROR>, HideWaiting},
    {Bids::SM_SHOP_INIT, OnAuctions, HideWaiting},
    {Bids::SM_UPDATE_SHOP, OnAuctionUpdate},
    {Bids::SM_BUY_RESULT, [](const Bids::TSM_BUY_RESULT&) {}},
    {Bids::SM_UPDATE_SALE_PRICE, OnAuctionPrice},
    {Bids::SM_ADD_BUY_LOG, OnAuctionHistory},
    {Bids::SM_UPDATE_BUYER_PRICE, OnOwnBids},
    {Bids::SM_LABA, OnHorn},
    {Bids::SM_ERROR, OnShopError<Bids::TSM_ERROR>, HideWaiting},
};
}
