// Captains trade with each other, and with traders whom nobody plays: those have all kinds of things, bid and buy.
// What nobody has bought comes back to its owner; a winning bid takes the goods when their sale begins.
#include "tools/standin/servers/topics/market/market.h"

#include "data/global/records.h"
#include "data/prices/shops.h"
#include "data/tables/market.h"
#include "data/tables/queries.h"
#include "engine/lang/base64.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_BOURSE.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdBourseItem.h"
#include "tables/StdBourseParam.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWeapon.h"
#include "tools/standin/servers/topics/laboratory/laboratory.h"
#include "tools/standin/servers/topics/ships/ships.h"
#include "tools/standin/servers/topics/ships/weapon_refits.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/lasting.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/strangers.h"
#include "tools/standin/servers/world/works.h"
using namespace PROTO_BOURSE;
using namespace PROTO_ERROR;

namespace standin {
// Runs a marketplace on one shared Market: requests from captains add, withdraw, buy or bid on
// listings, and a tick each second renews the strangers' goods and closes what is due. Goods leave
// the seller before his listing is made, and money leaves a buyer or bidder before Settle or
// Outbid records him. A listing closes through Settle alone, which hands the goods over and pays
// the seller. The first call of MarketOf stocks the market, and until then the tick does nothing.
KEPT_FIELDS(Listing, number, item, count, isOneOfAKind, seller, buyer, record, bidders, price, first, listed, sells,
            ends, settled, isOpen)
KEPT_FIELDS(Market, all, last, refreshed)
const Lasting<Market> kGoodsOnSale{"market"};

constexpr std::uint32_t kMostListings = 10;
constexpr std::int64_t kNotice = 300;   // seconds for which goods are shown before they are sold
enum Param { RefreshGap = 9, SellingTime = 14, ResaleTime = 16 };
static int Get(Param param) { return GetMetaData<StdBourseParam>(param)->Param; }
std::int64_t FeeOf(const Listing& listing) { return MarketFee(listing.price); }
// A row's ID is the item's id times ten, plus 1 for things that are one of a kind: item 1234 has
// 12340 as a stack and 12341 with a record. OfferListing reads that last digit back.
static Row<StdBourseItem> OfferOf(const Listing& listing) {
  return FindMetaData<StdBourseItem>(int(listing.item * 10 + (listing.isOneOfAKind ? 1 : 0)));
}

// Traders whom nobody plays

constexpr int kWeapons = 3, kManuals = 83;                              // item_type
static std::string MakeThing(Room& room, const StdItem_Stuff& item) {   // its record; empty: nobody makes such things
  if (item.item_type == kWeapons) {
    const Ref<PROTO_WEAPON::TWeaponData> weapon =
        PROTO_WEAPON::TWeaponData{.WeaponID = 1,
                                  .StdWeaponID = std::uint32_t(item.item_to_xxx_param1),
                                  .Rank = 1 + std::uint32_t(gChance() % 6),
                                  .Level = 1 + std::uint32_t(gChance() % 10)};
    weapon->ChangeProps = AnyRefits(weapon, std::uint32_t(gChance() % 6));
    return ToBase64(Encode(*weapon));
  }
  Room workshop = room.To(Format("workshop-{0}", item.id));   // it makes things as captains get them
  workshop.send = [](Command, const std::string&) {};
  item.item_type == kManuals ? AddManual(workshop, std::uint32_t(item.id)) : Give(workshop, std::uint32_t(item.id), 1);
  // Takes the thing straight out again as a record, so it doesn't stay in the workshop. If nothing
  // of that type was made, the record is empty and OfferListing gives the offer up.
  return TakeAnything(workshop, item.item_type);
}
static Ref<Listing> AddListing(Market& market, Listing listing) {
  // Numbers begin at 1, so the 0 that Numbered gets from unreadable text finds no listing. The
  // counter is kept with the market, and erasing old listings doesn't free their numbers.
  listing.number = ++market.last;
  return market.all.emplace_back(std::move(listing));
}
// Adds a stranger's listing, or gives nullptr if the row has no item or its thing couldn't be
// made. It uses State and not MarketOf, as it also runs while MarketOf is still stocking the
// market.
static Ref<Listing> OfferListing(Room& room, const StdBourseItem& offer, std::int64_t now) {
  const auto item = ItemOnOffer(offer);
  const bool isOneOfAKind = offer.ID % 10 == 1;
  const std::string record = item && isOneOfAKind ? MakeThing(room, *item) : "";
  if (!item || (isOneOfAKind && record.empty())) return nullptr;
  // A MaxNum of 200 gives 1 to 60 pieces, one of 5 gives 1 to 5. MaxNum has to be at least 1,
  // since it divides here.
  const std::uint32_t count = isOneOfAKind ? 1 : 1 + std::uint32_t(gChance() % std::min(offer.MaxNum, 60));
  // Comes to 1.0 to 2.9 times PriceMin a piece, in steps of a tenth. With 5 pieces, a PriceMin of
  // 100 and a draw of 7 it is 5 * 100 * 17 / 10 = 850.
  const std::int64_t price = std::int64_t(count) * offer.PriceMin * std::int64_t(10 + gChance() % 20) / 10;
  // About half of the auction goods go on sale 120 to 3119 seconds from now and take bids until
  // then; the others have been on sale for 60 to 40059 seconds already.
  const std::int64_t sells = offer.IsAuction && gChance() % 2 ? now + 120 + std::int64_t(gChance() % 3000)
                                                              : now - 60 - std::int64_t(gChance() % 40000);
  // Goods whose sale began long ago still stay for the full SellingTime from now, because ends
  // counts from the later of the two moments.
  return AddListing(room.State<Market>(), {.item = std::uint32_t(item->id),
                                           .count = count,
                                           .isOneOfAKind = isOneOfAKind,
                                           .seller = Stranger(std::uint32_t(gChance() % 1000)).role_id,
                                           .record = record,
                                           .price = price,
                                           .first = price,
                                           .listed = std::min(now, sells) - kNotice,
                                           .sells = sells,
                                           .ends = std::max(sells, now) + Get(SellingTime)});
}
static void FillMarket(Room& room, Market& market) {
  constexpr std::ptrdiff_t kOffers = 240;
  const auto offers = RowsWhere(&StdBourseItem::IsShow, 1);
  std::ptrdiff_t open = std::ranges::count_if(market.all, [](auto& listing) { return listing->isOpen; });
  // A row that yields no listing uses up a try without raising open, so the limit of 960 tries
  // ends the loop even when few things can be made.
  for (int tries = 0; open < kOffers && tries < 4 * kOffers; ++tries)
    if (OfferListing(room, *Drawn(offers), room.time())) ++open;
}
Market& MarketOf(Room& room) {
  Market& market = room.State<Market>();
  // refreshed is 0 until the first call, so the stocking here happens once; after that Trade fills
  // the gaps.
  if (market.refreshed) return market;
  market.refreshed = room.time();
  FillMarket(room, market);
  return market;
}
static Ref<Listing> Numbered(Room& room, const Text& goodsNo) {
  const std::string number = ToText(goodsNo);
  // Drops the first letter, so g17 finds listing 17. The min keeps substr in range for an empty
  // text, which then counts as 0 and finds nothing; callers have to check for null.
  return FindBy(MarketOf(room).all, &Listing::number,
                ParseOrZero<std::uint32_t>(number.substr(std::min<std::size_t>(1, number.size()))));
}

// What a captain is told

static void TellMarketInfo(Room& room) {
  Market& market = MarketOf(room);
  if (room.time() >= market.refreshed + Get(RefreshGap)) market.refreshed = room.time();
  room.Send(SCM_BOURSE_INFO, {.RefreshTime = std::uint32_t(market.refreshed), .MaxOnShelfNum = kMostListings});
}
static void TellGateway(Room& room) {
  room.Send(SCM_GET_GATEWAY_URL, {.GETGOODSLISTURL = Format("http://127.0.0.1:{0}/market", room.port("http"))});
}
static void TellResting(Room& room) { room.Tell(SCM_ON_SHELF_CD_GOODS); }
static void TellFollowed(Room& room) { room.Tell(SCM_GOODS_FOLLOW_LIST); }
static void AnswerTrader(Room& room, EBourseType what, std::uint32_t item, std::uint32_t error = 0) {
  room.Send(SCM_BOURSE_RESULT, {.Type = what, .ItemStdID = item, .ErrorType = 1, .ErrorCode = error});
}

static List<Text> NumbersIn(const auto& goods) {
  List<Text> numbers;
  for (const Text& one : goods) {
    // Each text is JSON in the form that the gateway's EntryOf builds, with goods as a list of
    // one. Texts without goods are skipped; where goods is present, its first record must hold
    // goodsid_app as a string.
    const auto entry = ParseJson(ToText(one));
    if (entry.is_object() && entry.contains("goods"))
      numbers.push_back(entry["goods"][0]["goodsid_app"].get<std::string>());
  }
  return numbers;
}
static void Follow(Room& room, const TCSM_GOODS_FOLLOW& ask) {
  auto& all = room.Kept(SCM_GOODS_FOLLOW_LIST).GoodsNos;
  const List<Text> numbers = NumbersIn(ask.GMDPDTOData);
  // The kept list grows inside the loop, so a number that comes twice in one request is kept once.
  // The message below still repeats the numbers as they were asked.
  for (const Text& number : numbers)
    if (!all.Contains(number)) all.push_back(number);
  room.Send(SCM_GOODS_FOLLOW_APPEND, {.GoodsNos = numbers});
}
static void Unfollow(Room& room, const TCSM_GOODS_DISFOLLOW& ask) {
  const List<Text> numbers = NumbersIn(ask.GMDPDTOData);
  for (const Text& number : numbers) std::erase(room.Kept(SCM_GOODS_FOLLOW_LIST).GoodsNos, number);
  room.Send(SCM_GOODS_FOLLOW_REMOVE, {.GoodsNos = numbers});
}

// Selling

static std::uint32_t WhyNotOnShelf(Room& room, const TCSM_ON_SHELF_GOODS& ask, const Row<StdBourseItem>& offer) {
  const auto own = [&](auto& one) { return one->isOpen && one->seller == room.role; };
  // Has to come first, as the checks below read the row. Their order also decides which error he
  // is told when several apply.
  if (!offer || offer->IsShow != 1) return eError_Bourse_StdBourseItem;
  if (int(ask.Price) < offer->PriceMin || int(ask.Price) > offer->PriceMax) return eError_Bourse_Price;
  if (int(ask.Num) < offer->MinNum || int(ask.Num) > offer->MaxNum) return eError_Bourse_InvalidGoods;
  if (std::ranges::count_if(MarketOf(room).all, own) >= std::ptrdiff_t(kMostListings))
    return eError_Bourse_MaxOnShelfNum;
  // Bought things rest for ResaleTime before they can be sold on. They are matched by UID where
  // the request has one, otherwise by SID; stacks don't rest.
  for (const auto& resting : room.Kept(SCM_ON_SHELF_CD_GOODS).GoodsCDs)
    if (ask.IsItemTo && (ask.UID ? resting->UID == ask.UID : resting->SID == ask.SID) &&
        room.time() < std::int64_t(resting->BuyTime) + Get(ResaleTime))
      return eError_Bourse_BoughtItemOnShelfCD;
  // Checks the charge for listing without taking it: PutOnShelf pays once the goods are in hand.
  return CanPay(room, std::uint32_t(offer->ConsumeMoneyType), std::uint32_t(offer->ConsumeMoneyNum))
             ? 0
             : std::uint32_t(eError_GoldLack);
}
static bool EmptyWeapon(Room& room, std::uint32_t id) {   // what is loaded stays his; false: it is being worked on
  const auto weapon = WeaponOf(room, id);
  if (!weapon || weapon->IsBreak) return false;
  Unload(room, *weapon);
  weapon->InstalledCannonBalls.clear();
  return true;
}
// Checks, takes the goods, pays the charge and adds the listing, in that order. The refusals all
// come before Pay, so being turned down costs him no money.
static void PutOnShelf(Room& room, const TCSM_ON_SHELF_GOODS& ask) {
  const auto offer = FindMetaData<StdBourseItem>(int(ask.StdID * 10 + (ask.IsItemTo ? 1 : 0)));
  if (const std::uint32_t error = WhyNotOnShelf(room, ask, offer))
    return AnswerTrader(room, EOnShelf, ask.StdID, error);
  std::string record;
  if (ask.IsItemTo) {
    const auto item = ItemOnOffer(*offer);
    if (item->item_type == kWeapons && !EmptyWeapon(room, ask.UID))
      return AnswerTrader(room, EOnShelf, ask.StdID, eError_Bourse_InvalidGoods);
    record = TakeThing(room, *item, ask.UID ? ToText(ask.UID) : ToText(ask.SID));
    if (record.empty()) return AnswerTrader(room, EOnShelf, ask.StdID, eError_Bourse_InvalidGoods);
    room.Send(SCM_ON_SHELF_GOODS_REMOVE,
              {.IsItemTo = true, .ItemStdID = ask.StdID, .Num = 1, .SID = ask.SID, .UID = ask.UID, .StdID = ask.StdID});
  } else if (const auto stack = ItemOf(room, ask.UID);
             !stack || stack->StdItemId != ask.StdID || !Take(room, stack, ask.Num)) {
    return AnswerTrader(room, EOnShelf, ask.StdID, eError_Bourse_InvalidGoods);
  }
  Pay(room, std::uint32_t(offer->ConsumeMoneyType), std::uint32_t(offer->ConsumeMoneyNum));
  // From here on the price is for the whole lot: 3 pieces at 50 make 150. One factor is widened
  // first, so that the product is made in 64 bits.
  const std::int64_t price = std::int64_t(ask.Price) * ask.Num, now = room.time();
  // Auction goods take bids for 300 seconds before their sale begins; others can be bought at
  // once. In both cases ends counts from now.
  AddListing(MarketOf(room), {.item = ask.StdID,
                              .count = ask.Num,
                              .isOneOfAKind = ask.IsItemTo,
                              .seller = room.role,
                              .record = record,
                              .price = price,
                              .first = price,
                              .listed = now,
                              .sells = now + (offer->IsAuction ? kNotice : 0),
                              .ends = now + Get(SellingTime)});
  AnswerTrader(room, EOnShelf, ask.StdID);
}

static void DeliverListing(Room& room, const std::string& role, const Listing& listing, bool isBought) {
  if (!IsPlayed(room, role)) return;
  Room his = room.To(role);
  if (!listing.isOneOfAKind) return Give(his, listing.item, listing.count);
  const int type = GetMetaData<StdItem_Stuff>(int(listing.item))->item_type;
  const std::string id = PutThing(his, type, listing.record);
  // Returned goods don't rest, so their owner can list them again at once.
  if (!isBought) return;
  // An id that is a number goes into UID, another one into SID: 417 gives UID 417 and an empty
  // SID. WhyNotOnShelf compares them in this form.
  const std::uint32_t uid = ParseOrZero<std::uint32_t>(id);
  const Ref<TGoodsCD> rest = TGoodsCD{.IsItemTo = true,
                                      .ItemStdID = listing.item,
                                      .SID = uid ? "" : id,
                                      .UID = uid,
                                      .BuyTime = std::uint32_t(room.time())};
  his.Kept(SCM_ON_SHELF_CD_GOODS).GoodsCDs.push_back(rest);
  his.Send(SCM_ON_SHELF_CD_GOODS_APPEND, {.GoodsCDs = rest});
}
// The caller must have checked that the listing is open and have taken the buyer's money. Neither
// is tested here, and a second call would deliver the goods again.
static void Settle(Room& room, Listing& listing, const std::string& buyer) {   // who has paid; nobody: it goes back
  listing.isOpen = false;
  listing.buyer = buyer;
  listing.settled = room.time();
  DeliverListing(room, buyer.empty() ? listing.seller : buyer, listing, !buyer.empty());
  if (buyer.empty() || !IsPlayed(room, listing.seller)) return;
  Room seller = room.To(listing.seller);
  Earn(seller, kBlackGold, std::uint32_t(listing.price - FeeOf(listing)));
}
static void Withdraw(Room& room, const TCSM_OFF_SHELF_GOODS& ask) {
  const auto listing = Numbered(room, ask.GoodsNo);
  if (!listing || !listing->isOpen) return AnswerTrader(room, EOffSHelf, 0, eError_Bourse_GMDPNotFindGoods);
  if (listing->seller != room.role) return AnswerTrader(room, EOffSHelf, listing->item, eError_Bourse_OffShelfNotMine);
  if (!listing->bidders.empty()) return AnswerTrader(room, EOffSHelf, listing->item, eError_Bourse_AuctionCantOffShelf);
  // An empty buyer sends the goods back to him; the charge that he paid in PutOnShelf is not
  // returned.
  Settle(room, *listing, "");
  AnswerTrader(room, EOffSHelf, listing->item);
}

// Buying and bidding

static void Buy(Room& room, const TCSM_BUY_GOODS& ask) {
  const auto listing = Numbered(room, ask.GoodsNo);
  if (!listing || !listing->isOpen)
    return AnswerTrader(room, EBuy, listing ? listing->item : 0, eError_Bourse_GoodsOutOfStock);
  // Until sells there are bids, from then on purchases: Bid tests for the opposite, so one of the
  // two is possible at a time.
  if (listing->sells > room.time()) return AnswerTrader(room, EBuy, listing->item, eError_Bourse_BeforeSellTime);
  if (!listing->bidders.empty()) {   // who leads has paid for it, though he hasn't been told yet
    // Trade would do this at its next tick; doing it here keeps a purchase from getting in before
    // the winner. The one who asks pays nothing now, and hears of success if he is the leader.
    Settle(room, *listing, listing->bidders.back());
    const bool isHis = listing->buyer == room.role;
    return AnswerTrader(room, EBuy, listing->item, isHis ? 0 : std::uint32_t(eError_Bourse_GoodsOutOfStock));
  }
  if (!CanPay(room, kBlackGold, std::uint32_t(listing->price)))
    return AnswerTrader(room, EBuy, listing->item, eError_Currency_BlackGoldLack);
  Pay(room, kBlackGold, std::uint32_t(listing->price));
  Settle(room, *listing, room.role);
  AnswerTrader(room, EBuy, listing->item);
}
static void Outbid(Room& room, Listing& listing, const std::string& by, std::int64_t price) {
  // Gives the former leader his bid back. listing.price is still that bid here, so this has to
  // come before the new price is set.
  if (const std::string before = listing.bidders.empty() ? "" : listing.bidders.back(); IsPlayed(room, before)) {
    Room his = room.To(before);
    Earn(his, kBlackGold, std::uint32_t(listing.price));
  }
  // Keeps a bidder in the list once, with the leader last: after A and B, a new bid by A leaves B,
  // A.
  std::erase(listing.bidders, by);
  listing.bidders.push_back(by);
  listing.price = price;
}
static void Bid(Room& room, const TCSM_AUCTION_GOODS& ask) {
  const auto listing = Numbered(room, ask.GoodsNo);
  if (!listing || !listing->isOpen) return AnswerTrader(room, EAuction, 0, eError_Bourse_GMDPNotFindGoods);
  if (listing->sells <= room.time()) return AnswerTrader(room, EAuction, listing->item, eError_Bourse_AfterSellTime);
  if (ask.Price <= listing->price) return AnswerTrader(room, EAuction, listing->item, eError_Bourse_AddPriceLtMin);
  // The limit is PriceMax for each piece: 10 pieces at 40 allow a bid of 400, and 401 is refused.
  if (ask.Price > std::int64_t(listing->count) * OfferOf(*listing)->PriceMax)
    return AnswerTrader(room, EAuction, listing->item, eError_Bourse_Price);
  // He needs the whole new bid even if he leads already: raising 500 to 600 takes 600, and then
  // Outbid gives the 500 back.
  if (!CanPay(room, kBlackGold, ask.Price))
    return AnswerTrader(room, EAuction, listing->item, eError_Currency_BlackGoldLack);
  Pay(room, kBlackGold, ask.Price);
  Outbid(room, *listing, room.role, ask.Price);
  AnswerTrader(room, EAuction, listing->item);
}

// Time passes

static void Haggle(Room& room, Listing& listing) {   // somebody whom nobody plays looks at a player's goods
  const std::string role = Stranger(std::uint32_t(gChance() % 1000)).role_id;
  const auto offer = OfferOf(listing);
  const std::int64_t now = room.time(), worth = std::int64_t(listing.count) * offer->PriceMin * 4;
  // Strangers go up to four times PriceMin a piece: 5 pieces at 100 are worth 2000, so a price of
  // 2001 is left alone.
  if (listing.price > worth) return;
  if (listing.sells <= now)
    Settle(room, listing, role);
  else if (offer->IsAuction && (listing.bidders.empty() || IsPlayed(room, listing.bidders.back())))
    Outbid(room, listing, role, listing.price + offer->MinMarkUp);
}
static void ForgetOldSales(Market& market, const List<std::string>& played, std::int64_t now) {   // among strangers
  constexpr std::int64_t kDay = 24 * 60 * 60;
  std::erase_if(market.all, [&](auto& listing) {
    return !listing->isOpen && listing->settled + kDay < now && !played.Contains(listing->seller) &&
           !played.Contains(listing->buyer);
  });
}
// Other players see them first: at the next renewal of their list, and until the one after it.
static bool IsForFriends(Room& room, const Listing& listing, const List<std::string>& played) {
  // With a gap of 60 seconds this ends 120 seconds after sells. It covers the time before the sale
  // too, so while another captain is there, strangers don't bid on these goods either.
  const std::int64_t until = listing.sells + 2 * Get(RefreshGap);
  return room.time() < until &&
         std::ranges::any_of(
             played, [&](const std::string& role) { return role != listing.seller && room.To(role).isThere(); });
}
static void Trade(Room& room) {
  constexpr unsigned kSeldom = 45;   // seconds between two looks at a listing
  // Taken with State and not MarketOf, so that the tick doesn't stock a market that nobody has
  // asked for yet.
  Market& market = room.State<Market>();
  if (!market.refreshed) return;
  const std::int64_t now = room.time();
  const auto played = room.roles();
  if (now % kSeldom == 0) {
    ForgetOldSales(market, played, now);
    FillMarket(room, market);
  }
  for (const auto& listing : List<Ref<Listing>>(market.all)) {
    if (!listing->isOpen) continue;
    // Comes before the test of ends: if both moments have passed, the goods go to the leader, who
    // has paid, and not back.
    if (listing->sells <= now && !listing->bidders.empty())
      Settle(room, *listing, listing->bidders.back());
    else if (listing->ends <= now)
      Settle(room, *listing, "");
    else if (played.Contains(listing->seller) && gChance() % kSeldom == 0 && !IsForFriends(room, *listing, played))
      Haggle(room, *listing);
  }
}

static void Open(Room& room) {   // the activities that the market goes by
  constexpr std::uint32_t kMarket = 37, kFirst = 6601, kLast = 6604, kAlways = 4000000000;
  auto& all = room.Kept(PROTO_ACTIVITY::SM_ACTIVITY).Activitys;
  // The list is kept, so at later logins the first id stands for all four and nothing is added
  // twice.
  if (FindBy(all, &PROTO_ACTIVITY::TActivity::id, kFirst)) return;
  for (std::uint32_t id = kFirst; id <= kLast; ++id)
    all.push_back(PROTO_ACTIVITY::TActivity{.id = id,
                                            .type = kMarket,
                                            .StartTime = 1,
                                            .StopTime = kAlways,
                                            .Status = PROTO_ACTIVITY::EActivityStatus_Open,
                                            .ShowStopTime = kAlways,
                                            .GroupID = 99});   // not in the activity centre
  room.Tell(PROTO_ACTIVITY::SM_ACTIVITY);
}
static void Endow(Room& room) {   // a newcomer can afford a few weapons
  constexpr std::uint32_t kPurse = 20000, kFirstPurse = 200, kNewcomers = 12;
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  // Without role info he counts as a newcomer. Rank 12 still gets 200, rank 13 gets 20000.
  Earn(room, kBlackGold, role && role->MilitaryRank > kNewcomers ? kPurse : kFirstPurse);
}

const Answers kMarket{{CSM_BOURSE_INFO, TellMarketInfo},
                      {CSM_GET_GATEWAY_URL, TellGateway},
                      {CSM_ON_SHELF_CD_GOODS, TellResting},
                      {CSM_GOODS_FOLLOW_LIST, TellFollowed},
                      {CSM_GOODS_FOLLOW, Follow},
                      {CSM_GOODS_DISFOLLOW, Unfollow},
                      {CSM_ON_SHELF_GOODS, PutOnShelf},
                      {CSM_OFF_SHELF_GOODS, Withdraw},
                      {CSM_BUY_GOODS, Buy},
                      {CSM_AUCTION_GOODS, Bid}};
// Hands over the moments themselves and not copies, so sooner can change them. Another time added
// to Listing belongs in this list too.
const SharedWorks kListings{[](Room& anyone, const Sooner& sooner) {
  Market& market = anyone.State<Market>();
  sooner(market.refreshed);
  for (const auto& listing : market.all)
    for (std::int64_t* moment : {&listing->listed, &listing->sells, &listing->ends, &listing->settled}) sooner(*moment);
}};
const Events kTrade{{FirstLogin, Endow}, {EachLogin, Open}, {SharedSecond, Trade}};
}
