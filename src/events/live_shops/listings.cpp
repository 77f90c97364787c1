// The auction, and crowd-funding: what their entries are, and what can be offered for them.
#include "core/lookups/items.h"
#include "core/text/server_time.h"
#include "data/global/ships/warships.h"
#include "data/global/shops/special_shops.h"
#include "engine/lang/localise.h"
#include "events/live_shops/LiveListings.h"
#include "messages/PROTO_FINANCE_SHOP.h"
#include "messages/PROTO_SALE_SHOP.h"
#include "tables/StdFinanceShop.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSaleShop.h"
#include "ui/framework/told_while_shown.h"

// Turns the server's state of the auction and of crowd-funding into the Listing records that
// LiveListings draws. Each Listings() walks its shop's entries, skips those without a table row,
// lets Begin fill what both shops share, then adds prices, limits and history, and leaves the last
// word to CloseIfHad. The meaning of an amount differs: in the auction it is a sum of money at
// price 1, in funding a number of shares, each at the share's price. Offer sends that amount in
// the shop's own message.
enum Result : std::uint32_t { Begun = 1, Offered, Sold, Unsold };   // of a line of history
constexpr Colour4 kWhite{1, 1, 1, 1}, kOrange{1, 0.47f, 0, 1}, kRed{1, 0, 0, 1};

// Leaves count, price, least, most and step at their default of 1. The callers build on that: an
// auction lot that is on keeps price 1, and a funding lot keeps least and step 1.
template <class Row>
static Listing Begin(const Row& row, std::uint32_t id, const auto& shop) {
  return {.id = id,
          .order = row->order,
          .item = row->item_id,
          .about = row->shop_tip,
          .itemAbout = row->shopitem_tip,
          .start = shop.StartTime,
          .end = shop.EndTime,
          .currency = row->currency_type1};
}

// Closes a lot whose ship the player already has. A most of 0 lies below any least set here, so
// ShowBox disables confirm and plus. Call it last, since it overwrites own and most.
static void CloseIfHad(Listing& listing) {
  if (Datas<Warships>().HasShipOf(listing.item)) {
    listing.own = Localise("ID_RepeatGetShip", GameUtil::GetItemName(listing.item));
    listing.most = 0;
  }
}

class HeartBeatAuctionUILogic : public LiveListings {
 public:
  HeartBeatAuctionUILogic()
      : LiveListings(LiveShop::Auction,
                     {"ID_HeartBeat_Auction", "ID_HeartBeat_AuctionForecast", "ID_HeartBeat_AuctionHistory",
                      "ID_HeartBeat_StartPrice", "ID_HeartBeat_StartAuction", "ID_HeartBeat_Auction_MyPrice_Title",
                      "ID_HeartBeat_AuctionReward1", "ID_HeartBeat_PriceNow"}) {}

 private:
  List<Listing> Listings() const override;
  void Offer(std::uint32_t id, int amount) override { SendToServerBid(id, std::uint32_t(amount)); }
  ToldWhileShown mClosed{this, nullptr, [] { SendToServerCloseLiveShop(LiveShop::Auction); }};
};
const TemplateOf<HeartBeatAuctionUILogic> kAuction{"HeartBeatAuctionFrame"};

// An unknown result gives an empty text, which still takes up a line in the history.
static std::string LineOf(const PROTO_SALE_SHOP::TBuyLog& line, const std::string& item, std::uint32_t price) {
  switch (line.Result) {
    case Begun: return Localise("ID_HeartBeat_AuctionFormater2", item, price);
    case Offered: return Localise("ID_HeartBeat_AuctionFormater1", line.RoleName, line.SvrName, line.CostCount);
    case Sold: return Localise("ID_HeartBeat_AuctionFormater4", line.RoleName, line.SvrName, item);
    case Unsold: return Localise("ID_HeartBeat_AuctionFormater3", item);
    default: return "";
  }
}
List<Listing> HeartBeatAuctionUILogic::Listings() const {
  List<Listing> all;
  for (const auto& shop : Datas<AuctionShop>().GetSaleShopList()) {
    const auto row = FindMetaData<StdSaleShop>(int(shop->StdIndexId));
    if (!row) continue;
    Listing listing = Begin(row, shop->StdIndexId, *shop);
    // Before the first bid the start price stands in for the highest one. A step of at least 1
    // keeps least above highest and lets the plus button move.
    const int highest = int(std::max(shop->CurPrice, shop->OrignPrice)), step = int(std::max(shop->IncPrice, 1u));
    listing.isOn = shop->isOnSale;
    listing.count = row->item_count;
    listing.figure = GameUtil::SpiltMoney(std::uint32_t(highest));
    listing.colour = kOrange;
    // For a lot still to come the card shows the start price. One that is on keeps price 1,
    // because there the amount offered is already the whole sum.
    if (!shop->isOnSale) listing.price = int(shop->OrignPrice);
    listing.least = highest + step;
    listing.step = step;
    // With a current price of 200, a raise of 10 and 5 raises allowed, least is 210 and most 250.
    // With a current price of 0 and a start price of 100, the sum gives 50, and max lifts it to
    // the least of 110.
    listing.most = std::max(int(shop->CurPrice + shop->IncPrice * shop->IncMaxCount), listing.least);
    if (listing.isOn) listing.top = Localise("ID_HeartBeat_Auction_TopPrice_None");
    // Walks the log from its end, so the entry at its front lands last in the history. Each offer
    // overwrites top, which leaves the one nearest the front in place of the text for no offers.
    for (auto line = shop->BugLogList.rbegin(); line != shop->BugLogList.rend(); ++line) {
      listing.history.push_back(LineOf(**line, GameUtil::GetItemName(listing.item), shop->OrignPrice));
      if ((*line)->Result == Offered)
        listing.top =
            Localise("ID_HeartBeat_Auction_TopPrice", (*line)->RoleName, (*line)->SvrName, (*line)->CostCount);
    }
    listing.own = Localise("ID_HeartBeat_Auction_MyPrice", Datas<AuctionShop>().OwnBid(*shop));
    CloseIfHad(listing);
    all.push_back(listing);
  }
  return all;
}

class HeartBeatCrowdFundingUILogic : public LiveListings {
 public:
  HeartBeatCrowdFundingUILogic()
      : LiveListings(LiveShop::Funding,
                     {"ID_HeartBeat_Funding", "ID_HeartBeat_CrowdFundingForecast", "ID_HeartBeat_FundingHistory",
                      "ID_HeartBeat_StartPriceCF", "ID_HeartBeat_StartFunding", "ID_HeartBeat_FundingPrice",
                      "ID_HeartBeat_AuctionReward", "ID_HeartBeat_SharesLeft"}) {}

 private:
  List<Listing> Listings() const override;
  void Offer(std::uint32_t id, int amount) override { SendToServerBuyShares(id, amount); }
  ToldWhileShown mClosed{this, nullptr, [] { SendToServerCloseLiveShop(LiveShop::Funding); }};
};
const TemplateOf<HeartBeatCrowdFundingUILogic> kFunding{"HeartBeatCrowdFundingFrame"};

static std::string LineOf(const PROTO_FINANCE_SHOP::TBuyLog& line, const std::string& item) {
  switch (line.Result) {
    case Begun: return Localise("ID_HeartBeat_FundingFormater3", item);
    case Offered:
      return Localise("ID_HeartBeat_FundingFormater1", line.RoleName, line.SvrName, line.BuyCount, line.RemainCount);
    case Sold: return Localise("ID_HeartBeat_FundingFormater2", line.RoleName, line.SvrName, item);
    default: return "";
  }
}
List<Listing> HeartBeatCrowdFundingUILogic::Listings() const {
  List<Listing> all;
  for (const auto& shop : Datas<CrowdFundingShop>().GetFinanceShopList()) {
    const auto row = FindMetaData<StdFinanceShop>(int(shop->StdIndexId));
    if (!row) continue;
    Listing listing = Begin(row, shop->StdIndexId, *shop);
    // Without a FinanceCount both numbers are 0: the figure reads 0/0 and part falls back to 1,
    // which avoids dividing by zero and gives white.
    const int shares = shop->FinanceCount ? shop->FinanceCount->MaxCount : 0,
              left = shop->FinanceCount ? shop->FinanceCount->RemainCount : 0;
    const float part = shares ? float(left) / float(shares) : 1;
    listing.isOn = shop->IsOnFinance;
    listing.figure = Format("{0}/{1}", left, shares);
    // Of 100 shares, 20 left is red, 21 to 50 orange, and 51 or more white.
    listing.colour = part <= 0.2f ? kRed : part <= 0.5f ? kOrange : kWhite;
    listing.price = int(shop->Price);
    listing.most = CurServerTime() < shop->EndTime ? shares : left;
    if (shop->IsLimited && shop->LimitCount)
      listing.top = Localise("ID_HeartBeat_CrownFundingRemainCount", shop->LimitCount);
    // An award whose id has no item row is left out. When neither has one, extras stays empty and
    // ShowChosen hides the heading.
    for (const auto& [item, count] : {std::pair(row->awardId1, row->awardCount1), {row->awardId2, row->awardCount2}})
      if (FindMetaData<StdItem_Stuff>(item)) listing.extras.push_back({item, count});
    for (auto line = shop->BugLogList.rbegin(); line != shop->BugLogList.rend(); ++line)
      listing.history.push_back(LineOf(**line, GameUtil::GetItemName(listing.item)));
    CloseIfHad(listing);
    all.push_back(listing);
  }
  return all;
}
