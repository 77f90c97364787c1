// Three shops that all captains share: boxes, shares, an auction. Strangers take part too. Who has one open hears of
// all that happens there.
#include <set>

#include "data/global/records.h"
#include "data/tables/queries.h"
#include "messages/PROTO_FINANCE_SHOP.h"
#include "messages/PROTO_GLOBAL_SHOP.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SALE_SHOP.h"
#include "messages/WARSHIP.h"
#include "tables/StdFinanceShop.h"
#include "tables/StdGlobalShopLibrary.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdSaleShop.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/lasting.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/spoken.h"
#include "tools/standin/servers/world/strangers.h"
#include "tools/standin/servers/world/works.h"

namespace standin::live_shops {
namespace Boxes = PROTO_GLOBAL_SHOP;
namespace Shares = PROTO_FINANCE_SHOP;
namespace Bids = PROTO_SALE_SHOP;

// Runs three shops on one LiveShops state that all captains share. Everything goes through Shops,
// which fills the lists on the first call and later drops entries that have lost their row. A
// purchase is paid first, then changes the shared entry, and the news goes to those who have that
// shop open. Move does the rest each shared second: it opens and closes auctions and share sales
// and lets strangers join by chance. An empty role stands for a stranger throughout, who neither
// pays nor receives anything.
enum Result : std::uint32_t { Begun = 1, Offered, Sold, Unsold };
constexpr std::int64_t kMinute = 60, kDay = 24 * 60 * kMinute;

// Both maps go by StdIndexId and stand for money already paid: the leader of an auction has paid
// CurPrice, and each name among the holders has paid Price for one share. Whoever removes an entry
// or a name must settle that first.
struct LiveShops {   // of all captains together
  List<Ref<Boxes::TShopInfo>> boxes;
  List<Ref<Shares::TShopInfo>> shares;
  List<Ref<Bids::TShopInfo>> bids;
  std::map<std::uint32_t, std::string> highest;                // who leads an auction; empty: a stranger
  std::map<std::uint32_t, std::vector<std::string>> holders;   // of shares, each as often as he has one
  std::set<std::string> inBoxes, inShares, inBids;             // who has it open
  bool areOpen = false;
};
// The three sets of viewers are left out, so they are not among the kept fields. areOpen is kept,
// or the lists would be filled a second time on top of the kept ones.
KEPT_FIELDS(LiveShops, boxes, shares, bids, highest, holders, areOpen)
const Lasting<LiveShops> kKept{"live-shops"};

static List<std::string> Of(const std::set<std::string>& roles) {
  return List<std::string>(roles.begin(), roles.end());
}
// Gives 0 to sides - 1, so Dice(9) == 0 comes up once in nine. At least one side is needed.
static int Dice(int sides) { return std::uniform_int_distribution<int>(0, sides - 1)(gChance); }

// Makes a log line for any of the three shops; Result is set only where the line type has such a
// field. A captain without role info gets a line without a name.
template <class Line>
static Line LineOf(Room& room, const std::string& role, std::uint32_t result) {   // empty: a stranger's
  Line line{.BuyTime = std::uint32_t(room.time()), .RoleId = role};
  if constexpr (requires { line.Result; }) line.Result = result;
  if (role.empty()) {
    // One of 300 ids, from 2000000 to 2000299. If none is found there, a fixed name is used.
    const auto he = FindStranger(Format("{0}", 2000000 + Dice(300)));
    line.RoleName = he ? he->name : Text(Spoken("北风|Norther"));
    line.SvrName = "S1";
  } else if (const auto& his = room.To(role).Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo) {
    line.RoleName = his->Name;
    line.SvrName = "S1";
  }
  return line;
}

// An update of the rules may have taken an entry away: who has money in it gets that back.
static void DropLost(Room& room, LiveShops& shops) {
  const auto payBack = [&](const std::string& role, std::uint32_t amount) {
    if (role.empty()) return;
    Room he = room.To(role);
    // Paid in diamonds, because the currency stands in the row and the row is gone.
    Earn(he, WARSHIP::ECurrencyType_Diamond, amount);
  };
  // Boxes are paid for when they are bought as items, so a pool holds nobody's money and can
  // simply go.
  std::erase_if(shops.boxes, [](auto& pool) { return !FindMetaData<StdGlobalShopLibrary>(int(pool->ShopLibId)); });
  std::erase_if(shops.bids, [&](const auto& sale) {
    if (FindMetaData<StdSaleShop>(int(sale->StdIndexId))) return false;
    // The leader is cleared while he is read, so he cannot be paid back twice.
    payBack(std::exchange(shops.highest[sale->StdIndexId], ""), sale->CurPrice);
    return true;
  });
  std::erase_if(shops.shares, [&](const auto& entry) {
    if (FindMetaData<StdFinanceShop>(int(entry->StdIndexId))) return false;
    // A holder stands here once for each share: with 3 shares he gets the price three times.
    for (const std::string& holder : std::exchange(shops.holders[entry->StdIndexId], {})) payBack(holder, entry->Price);
    return true;
  });
}
static LiveShops& Shops(Room& room) {
  LiveShops& shops = room.State<LiveShops>();
  // On later calls the entries are checked each time. That is why other functions may use the row
  // of an entry from here without testing for null.
  if (std::exchange(shops.areOpen, true)) {
    DropLost(room, shops);
    return shops;
  }
  const auto now = std::uint32_t(room.time());
  for (const auto& row : EveryRow<StdGlobalShopLibrary>())
    shops.boxes.push_back(Boxes::TShopInfo{.TabId = std::uint32_t(row->lib_id),
                                           .StdIndexId = std::uint32_t(row->lib_id),
                                           .ShopLibId = std::uint32_t(row->lib_id),
                                           .LotteryCount = {Boxes::TLotteryCount{.MaxCount = 100, .RemainCount = 90}}});
  std::uint32_t place = 0;
  for (const auto& row : EveryRow<StdFinanceShop>()) {
    // The first two are on sale at once, the others start after ten minutes.
    const bool isOn = place++ < 2;
    shops.shares.push_back(Shares::TShopInfo{.ShopId = 1,
                                             .StdIndexId = std::uint32_t(row->index),
                                             .ItemId = std::uint32_t(row->item_id),
                                             .FinanceCount = Shares::TFinanceCount{.MaxCount = 200, .RemainCount = 200},
                                             .IsOnFinance = isOn,
                                             .Price = std::uint32_t(row->price),
                                             .StartTime = now + (isOn ? 0 : 600),
                                             .EndTime = std::uint32_t(now + kDay)});
  }
  place = 0;
  for (const auto& row : EveryRow<StdSaleShop>()) {   // one ends soon
    // The first ends after 60 seconds, the second after 900. From the third on, each runs for 600
    // seconds: place 2 starts at 600 and ends at 1200, place 3 starts at 900 and ends at 1500.
    const bool isOn = place < 2;
    shops.bids.push_back(Bids::TShopInfo{.ShopId = 2,
                                         .StdIndexId = std::uint32_t(row->index),
                                         .ItemId = std::uint32_t(row->item_id),
                                         .OrignPrice = std::uint32_t(row->price),
                                         .CurPrice = std::uint32_t(row->price),
                                         .isOnSale = isOn,
                                         .StartTime = now + (isOn ? 0 : 300 * place),
                                         .EndTime = now + (place == 0 ? 60 : 600 + 300 * place),
                                         .IncPrice = std::uint32_t(row->offer),
                                         .IncMaxCount = 5});
    ++place;
  }
  return shops;
}

// The auction

static void TellOwnBid(Room other, const Bids::TShopInfo& sale, std::uint32_t price) {
  // The price is what he has in this auction now; 0 is sent when he is outbid or the auction is
  // over.
  other.Send(Bids::SM_UPDATE_BUYER_PRICE,
             {.BuyerPriceList = {Bids::BUYER_PRICE{.ShopId = 2, .StdIndexId = sale.StdIndexId, .PersonPrice = price}}});
}
static void AddLine(Room& room, LiveShops& shops, const Ref<Bids::TShopInfo>& sale, const Bids::TBuyLog& line) {
  // The newest line stands first, so cutting the list at 50 drops the oldest. EndAuction relies on
  // this order.
  sale->BugLogList.insert(sale->BugLogList.begin(), Ref<Bids::TBuyLog>(line));
  if (sale->BugLogList.size() > 50) sale->BugLogList.resize(50);
  room.SendAll(Of(shops.inBids), Bids::SM_ADD_BUY_LOG,
               {.ShopId = 2, .StdIndexId = sale->StdIndexId, .BuyLogList = {line}});
}
static void Lead(Room& room, LiveShops& shops, const Ref<Bids::TShopInfo>& sale, const std::string& role,
                 std::uint32_t price) {
  const auto currency = std::uint32_t(GetMetaData<StdSaleShop>(int(sale->StdIndexId))->currency_type1);
  if (const std::string beaten = std::exchange(shops.highest[sale->StdIndexId], role); !beaten.empty()) {
    Room he = room.To(beaten);   // gets his money back
    // CurPrice is still the old price here, which is just what the beaten captain paid. It must
    // not be overwritten before he has his money. A beaten stranger has an empty name and is
    // passed over.
    Earn(he, currency, sale->CurPrice);
    TellOwnBid(he, *sale, 0);
  }
  sale->CurPrice = price;
  room.SendAll(Of(shops.inBids), Bids::SM_UPDATE_SALE_PRICE,
               {.ShopId = 2, .StdIndexId = sale->StdIndexId, .CurPrice = price});
  auto line = LineOf<Bids::TBuyLog>(room, role, Offered);
  line.CostCount = price;
  AddLine(room, shops, sale, line);
}
static void RefuseBid(Room& room, std::uint32_t error) { room.Send(Bids::SM_ERROR, {.error_code = error}); }
static void Bid(Room& room, const Bids::TCM_ASK_BUY& ask) {
  LiveShops& shops = Shops(room);
  const auto sale = FindBy(shops.bids, &Bids::TShopInfo::StdIndexId, ask.StdIndexId);
  const std::uint32_t price = ask.CostCount;
  if (!sale || !sale->isOnSale) return RefuseBid(room, PROTO_ERROR::eError_Invalid_BuyTime);
  if (shops.highest[ask.StdIndexId] == room.role) return RefuseBid(room, PROTO_ERROR::eError_Invalid_OverrideSelf);
  // Both ends are allowed. At a price of 100 with steps of 10 and at most 5 steps, bids from 110
  // to 150 are taken.
  if (price < sale->CurPrice + sale->IncPrice) return RefuseBid(room, PROTO_ERROR::eError_Bourse_AddPriceLtMin);
  if (price > sale->CurPrice + sale->IncPrice * sale->IncMaxCount)
    return RefuseBid(room, PROTO_ERROR::eError_Bourse_AuctionPriceMax);
  if (HasForGood(room, sale->ItemId)) return RefuseBid(room, PROTO_ERROR::eError_Warship_AlreadyHave);
  const auto currency = std::uint32_t(GetMetaData<StdSaleShop>(int(ask.StdIndexId))->currency_type1);
  // The last check, so a refused bid costs nothing. The money stays with the auction until he is
  // beaten or it ends.
  if (!Pay(room, currency, price)) return;
  room.Send(Bids::SM_BUY_RESULT,
            {.ShopId = 2, .StdIndexId = ask.StdIndexId, .Result = Bids::EBuyResult_Succ, .BuyType = 4});
  // Pays back the one who led before; his own bid is told only afterwards, when the new price
  // holds.
  Lead(room, shops, sale, room.role, price);
  TellOwnBid(room, *sale, price);
}
static void EndAuction(Room& room, LiveShops& shops, const Ref<Bids::TShopInfo>& sale) {
  const auto row = GetMetaData<StdSaleShop>(int(sale->StdIndexId));
  // A bid must be above the starting price, so an unchanged price means that nobody bid.
  const bool isSold = sale->CurPrice > sale->OrignPrice;
  // Read and cleared together, so the next round begins without a leader.
  const std::string winner = std::exchange(shops.highest[sale->StdIndexId], "");
  if (!winner.empty()) {
    Room he = room.To(winner);
    // If he got the item some other way in the meantime, he gets his money back instead of a
    // second one.
    HasForGood(he, sale->ItemId)   // since his bid
        ? Earn(he, std::uint32_t(row->currency_type1), sale->CurPrice)
        : Give(he, std::uint32_t(row->item_id), std::uint32_t(row->item_count));
    TellOwnBid(he, *sale, 0);
  }
  auto line = LineOf<Bids::TBuyLog>(room, winner, isSold ? Sold : Unsold);
  // LineOf picks a stranger at random, but the last bid already had a name. The newest line is
  // that bid, so its name is used before the new line is put in front of it.
  if (isSold && winner.empty() && !sale->BugLogList.empty()) line.RoleName = sale->BugLogList[0]->RoleName;
  AddLine(room, shops, sale, line);
  sale->isOnSale = false;
  // Closed for ten minutes, then open for ten. MoveAuctions opens it again and resets the price.
  sale->StartTime = std::uint32_t(room.time() + 10 * kMinute);
  sale->EndTime = sale->StartTime + 600;
  room.SendAll(Of(shops.inBids), Bids::SM_UPDATE_SHOP, {.ShopList = sale});
}
static void MoveAuctions(Room& room, LiveShops& shops) {
  for (const auto& sale : shops.bids) {
    if (!sale->isOnSale && room.time() >= sale->StartTime) {
      sale->isOnSale = true;
      // A new round starts from the original price and an empty log, so EndAuction judges only the
      // bids of this round.
      sale->CurPrice = sale->OrignPrice;
      sale->BugLogList.clear();
      room.SendAll(Of(shops.inBids), Bids::SM_UPDATE_SHOP, {.ShopList = sale});
      AddLine(room, shops, sale, LineOf<Bids::TBuyLog>(room, "", Begun));
    }
    // An auction opened just above goes on from here, so it may get a bid or even end in the same
    // call.
    if (!sale->isOnSale) continue;
    // Until the end, a stranger raises about once in nine seconds by one or two steps, as long as
    // the price is below three times the original. From an original of 100 they stop at 300,
    // though the last raise may go beyond it.
    if (room.time() >= sale->EndTime)
      EndAuction(room, shops, sale);
    else if (sale->CurPrice < 3 * sale->OrignPrice && Dice(9) == 0)   // a stranger raises
      Lead(room, shops, sale, "", sale->CurPrice + sale->IncPrice * std::uint32_t(1 + Dice(2)));
  }
}

// Shares

static void AddLine(Room& room, LiveShops& shops, const Ref<Shares::TShopInfo>& entry, const Shares::TBuyLog& line) {
  // As in the auction, the newest line comes first and at most 50 stay.
  entry->BugLogList.insert(entry->BugLogList.begin(), Ref<Shares::TBuyLog>(line));
  if (entry->BugLogList.size() > 50) entry->BugLogList.resize(50);
  room.SendAll(Of(shops.inShares), Shares::SM_ADD_BUY_LOG,
               {.ShopId = 1, .StdIndexId = entry->StdIndexId, .BuyLogList = {line}});
}
static void TakeShares(Room& room, LiveShops& shops, const Ref<Shares::TShopInfo>& entry, const std::string& role,
                       int count) {
  auto& holders = shops.holders[entry->StdIndexId];
  // The name goes in once for each share, which gives the draw its weight: with 30 of 200 shares
  // he has 30 chances in 200. Callers must pass a count from 1 up to what is left.
  holders.insert(holders.end(), std::size_t(count), role);
  entry->FinanceCount->RemainCount -= count;
  room.SendAll(Of(shops.inShares), Shares::SM_UPDATE_FINANCE_TOTAL,
               {.ShopId = 1, .StdIndexId = entry->StdIndexId, .FinanceCount = entry->FinanceCount});
  auto line = LineOf<Shares::TBuyLog>(room, role, Offered);
  line.BuyCount = std::uint32_t(count);
  line.RemainCount = std::uint32_t(entry->FinanceCount->RemainCount);
  AddLine(room, shops, entry, line);
  // Only the purchase that takes the last share goes on to the draw.
  if (entry->FinanceCount->RemainCount > 0) return;
  const std::string winner = holders[std::size_t(Dice(int(holders.size())))];   // the last share draws one of them all
  if (!winner.empty()) {
    Room he = room.To(winner);
    const auto currency = std::uint32_t(GetMetaData<StdFinanceShop>(int(entry->StdIndexId))->currency_type1);
    // What all his shares cost together: 30 shares at 50 make 1500. The object lives until the end
    // of the block and so is still there while the item is given. It needs the holders, so they
    // are cleared only further down.
    const PaidPack shares(he, currency, entry->Price * std::uint32_t(std::ranges::count(holders, winner)));
    Give(he, entry->ItemId, 1);
  }
  AddLine(room, shops, entry, LineOf<Shares::TBuyLog>(room, winner, Sold));
  // Otherwise the names would take part in the next draw too, and DropLost would pay back a round
  // that is over.
  holders.clear();
  entry->IsOnFinance = false;
  // Only the start is set, five minutes from now; MoveShares sets the end when it opens the sale.
  entry->StartTime = std::uint32_t(room.time() + 5 * kMinute);
  room.SendAll(Of(shops.inShares), Shares::SM_UPDATE_SHOP, {.ShopList = entry});
}
static void BuyShares(Room& room, const Shares::TCM_ASK_BUY& ask) {
  LiveShops& shops = Shops(room);
  const auto entry = FindBy(shops.shares, &Shares::TShopInfo::StdIndexId, ask.StdIndexId);
  const auto row = FindMetaData<StdFinanceShop>(int(ask.StdIndexId));
  // Some shares must be asked for and no more than are left, or the remainder would fall below 0.
  // `row` needs no check, as Shops has just dropped entries without one.
  if (!entry || !entry->IsOnFinance || ask.BuyCount < 1 || ask.BuyCount > entry->FinanceCount->RemainCount)
    return room.Send(Shares::SM_ERROR, {.error_code = PROTO_ERROR::eError_Exchange_LimitCount_Max});
  if (HasForGood(room, entry->ItemId))
    return room.Send(Shares::SM_ERROR, {.error_code = PROTO_ERROR::eError_Warship_AlreadyHave});
  if (!Pay(room, std::uint32_t(row->currency_type1), entry->Price * std::uint32_t(ask.BuyCount))) return;
  // Each share brings these items at once, whoever wins the draw later. An id of 0 means that
  // there is none.
  for (const auto& [item, count] : {std::pair(row->awardId1, row->awardCount1), {row->awardId2, row->awardCount2}})
    if (item > 0) Give(room, std::uint32_t(item), std::uint32_t(count * ask.BuyCount));
  // Sent before the shares are taken, so he hears of his purchase before the draw that it may set
  // off.
  room.Send(Shares::SM_BUY_RESULT, {.ShopId = 1, .StdIndexId = ask.StdIndexId, .Result = Shares::EBuyResult_Succ});
  TakeShares(room, shops, entry, room.role, ask.BuyCount);
}
static void MoveShares(Room& room, LiveShops& shops) {
  for (const auto& entry : shops.shares) {
    if (!entry->IsOnFinance && room.time() >= entry->StartTime) {
      entry->IsOnFinance = true;
      entry->EndTime = std::uint32_t(room.time() + kDay);
      entry->BugLogList.clear();
      // The full number is on sale again; TakeShares left it at 0 after the last draw.
      entry->FinanceCount->RemainCount = entry->FinanceCount->MaxCount;
      room.SendAll(Of(shops.inShares), Shares::SM_UPDATE_SHOP, {.ShopList = entry});
      AddLine(room, shops, entry, LineOf<Shares::TBuyLog>(room, "", Begun));
    } else if (const bool isOver = room.time() >= entry->EndTime; entry->IsOnFinance && (isOver || Dice(7) == 0)) {
      const int left = entry->FinanceCount->RemainCount;
      // When time is up, strangers take all that is left, so each sale ends with a draw. Before
      // that they come about once in seven seconds for 1 to 5 shares, but not more than there are.
      TakeShares(room, shops, entry, "", isOver ? left : std::min(1 + Dice(5), left));
    }
  }
}

// Boxes: the ship lies in one of those that are left

static void OpenBox(Room& room, LiveShops& shops, const Ref<Boxes::TShopInfo>& pool, const std::string& role) {
  const auto row = GetMetaData<StdGlobalShopLibrary>(int(pool->ShopLibId));
  const auto kinds = GetPropertyList<std::int32_t>(row, "Display_props"),
             counts = GetPropertyList<std::int32_t>(row, "Display_Count");
  auto& left = *pool->LotteryCount[0];
  // The chance is one in the boxes left: 1 in 90 with 90 left, and certain with the last one. So
  // the ship comes out at the latest when the pool runs empty.
  const bool isShip = Dice(left.RemainCount) == 0;
  // Place 0 is the ship and the rest are the other prizes: with 5 kinds, a box without the ship
  // draws from places 1 to 4. The list therefore needs a second entry.
  const std::size_t prize = isShip ? 0 : std::size_t(1 + Dice(int(kinds.size()) - 1));
  if (!role.empty()) {
    Room he = room.To(role);
    Give(he, std::uint32_t(kinds[prize]), std::uint32_t(counts[prize]));
  }
  auto line = LineOf<Boxes::TBuyLog>(room, role, 0);
  // Counted before the number left changes: with 90 of 100 left, this is box 11.
  line.SerialNumber = std::uint32_t(left.MaxCount - left.RemainCount + 1);
  line.Goods = Boxes::TItem{.ItemId = std::uint32_t(isShip ? kinds[0] : 0), .Count = 1};
  line.Items = {Boxes::TItem{.ItemId = std::uint32_t(kinds[prize]), .Count = std::uint32_t(counts[prize])}};
  pool->BugLogList.insert(pool->BugLogList.begin(), Ref<Boxes::TBuyLog>(line));
  if (pool->BugLogList.size() > 100) pool->BugLogList.resize(100);
  // Once the ship is out, the pool is full again, so the number left does not stay at 0, where
  // Dice could not draw.
  left.RemainCount = isShip ? left.MaxCount : left.RemainCount - 1;
  const auto all = Of(shops.inBoxes);
  room.SendAll(all, Boxes::SM_UPDATE_LOTTERY_TOTAL,
               {.TabId = pool->TabId, .StdIndexId = pool->StdIndexId, .LotteryCount = left});
  room.SendAll(all, Boxes::SM_ADD_BUY_LOG,
               {.TabId = pool->TabId, .StdIndexId = pool->StdIndexId, .BuyLogList = {line}});
  if (isShip) room.SendAll(all, Boxes::SM_UPDATE_SHOP, {.ShopList = pool});
}
static void BuyBoxes(Room& room, const Boxes::TCM_ASK_BUY& ask) {
  const auto row = FindMetaData<StdGlobalShopLibrary>(int(ask.StdIndexId));
  const auto modes = row ? GetPropertyList<std::int32_t>(row, "lottery_mode") : List<std::int32_t>();
  // The place of the asked mode in the list also picks its times, money type and price from the
  // other columns. A place equal to the size means that the mode is not there. Without a row both
  // the list and the box are empty, and the check below refuses.
  const auto way = std::find(modes.begin(), modes.end(), int(ask.BuyIndex)) - modes.begin();
  const auto box = row ? FirstRow(&StdItem_Stuff::globalshoptype, row->drop_good_type) : Row<StdItem_Stuff>();
  if (!box || way == std::ptrdiff_t(modes.size()))
    return room.Send(Boxes::SM_ERROR, {.error_code = PROTO_ERROR::eError_Task_CannotGetReward});
  const auto of = [&](const char* column) {
    return std::uint32_t(GetPropertyList<std::int32_t>(row, column)[std::size_t(way)]);
  };
  const auto prizes = GetPropertyList<std::int32_t>(row, "Display_props");   // the ship is the first
  if (HasForGood(room, std::uint32_t(prizes[0])))
    return room.Send(Boxes::SM_ERROR, {.error_code = PROTO_ERROR::eError_Warship_AlreadyHave});
  // The limit is on boxes that he holds unopened: with 5 in hand and a limit of 20, a purchase of
  // 10 passes and one of 20 does not.
  if (HeldOf(room, std::uint32_t(box->id)) + of("lottery_times") > std::uint32_t(row->limit_buy_count))
    return room.Send(Boxes::SM_ERROR, {.error_code = PROTO_ERROR::eError_Exchange_LimitCount_Max});
  if (!Pay(room, of("lottery_money_type"), of("lottery_money_count"))) return;
  // He gets the boxes as items. The shared pool is touched only when he uses them, in UseBox.
  Give(room, std::uint32_t(box->id), of("lottery_times"));
  room.Send(Boxes::SM_BUY_RESULT, {.TabId = ask.TabId, .StdIndexId = ask.StdIndexId, .Result = Boxes::EBuyResult_Succ});
}
static void UseBox(Room& room, const StdItem_Stuff& box, std::uint32_t count) {
  LiveShops& shops = Shops(room);
  // Boxes are opened one by one, so each draw sees the number that the one before it left.
  for (const auto& pool : shops.boxes)
    if (GetMetaData<StdGlobalShopLibrary>(int(pool->ShopLibId))->drop_good_type == box.globalshoptype)
      for (std::uint32_t i = 0; i < count; ++i) OpenBox(room, shops, pool, room.role);
}
constexpr int kBox = 78;   // item_type
const Uses kBoxes{kBox, UseBox};

static void Move(Room& room) {
  LiveShops& shops = Shops(room);
  MoveAuctions(room, shops);
  MoveShares(room, shops);
  // A stranger opens a box of each pool about once in twelve seconds, which brings the ship nearer
  // for the captains too.
  for (const auto& pool : shops.boxes)
    if (Dice(12) == 0) OpenBox(room, shops, pool, "");
}
const Events kLiveClock{{SharedSecond, Move}};
// Hands on the start and the end of each share sale and auction, whether past or to come. Box
// pools have no times and are left out.
const SharedWorks kSales{[](Room& anyone, const Sooner& sooner) {
  const auto move = [&](const auto& shelf) {
    for (const auto& sale : shelf) {
      sooner(sale->StartTime);
      sooner(sale->EndTime);
    }
  };
  move(Shops(anyone).shares);
  move(Shops(anyone).bids);
}};

static void OpenBoxes(Room& room) {
  LiveShops& shops = Shops(room);
  // From now on he gets the news of this shop until he closes it. Opening it twice changes
  // nothing, as a set holds each role once.
  shops.inBoxes.insert(room.role);
  room.Send(Boxes::SM_SHOP_INIT, {.ShopList = shops.boxes});
}
static void OpenShares(Room& room) {
  LiveShops& shops = Shops(room);
  shops.inShares.insert(room.role);
  room.Send(Shares::SM_SHOP_INIT, {.ShopList = shops.shares});
}
static void OpenBids(Room& room) {
  LiveShops& shops = Shops(room);
  shops.inBids.insert(room.role);
  room.Send(Bids::SM_SHOP_INIT, {.ShopList = shops.bids});
}
// Closing only stops the news. Bids, shares and boxes stay his, and buying does not ask whether
// the shop is open.
const Answers kLiveShops{{Boxes::CM_OPEN_SHOP, OpenBoxes},
                         {Boxes::CM_CLOSE_SHOP, [](Room& room) { Shops(room).inBoxes.erase(room.role); }},
                         {Boxes::CM_ASK_BUY, BuyBoxes},
                         {Shares::CM_OPEN_SHOP, OpenShares},
                         {Shares::CM_CLOSE_SHOP, [](Room& room) { Shops(room).inShares.erase(room.role); }},
                         {Shares::CM_ASK_BUY, BuyShares},
                         {Bids::CM_OPEN_SHOP, OpenBids},
                         {Bids::CM_CLOSE_SHOP, [](Room& room) { Shops(room).inBids.erase(room.role); }},
                         {Bids::CM_ASK_BUY, Bid}};
}
