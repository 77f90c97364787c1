// The captain's shops sell what the rules list, at their prices and up to their limits, and fill their shelves by the
// clock or for money.
#include "data/tables/queries.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SHOP.h"
#include "messages/PROTO_VIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdShopDiscount.h"
#include "tables/StdShopIcon.h"
#include "tables/StdSports.h"
#include "tools/standin/servers/topics/activities/activities.h"
#include "tools/standin/servers/topics/guild/fleets.h"
#include "tools/standin/servers/topics/shops/draws.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/told_again.h"

namespace standin::shop {
using namespace PROTO_SHOP;
using PROTO_SHOP::TItemLimit;

constexpr std::uint32_t kHour = 60 * 60, kNever = ~0u;
// One free refresh and ten paid ones make eleven between two fills by the clock, which set the
// count back to 0.
constexpr std::int64_t kFreeRefreshes = 1,
                       kRefreshes = 10;   // until the next hour at which the shop fills up by itself
enum LimitType { VipLevel = 0, LadderRank = 2 };

// Null if no shop has the number. Callers have to check that, since goods may name a shop that
// isn't listed.
static const ServerRow* ShopOf(std::uint32_t id) {
  for (const ServerRow& shop : ServerList("shops/server/shops"))
    if (shop.Number("ShopID") == id) return &shop;
  return nullptr;
}
static void Refuse(Room& room, PROTO_ERROR::EErrorCode error) {
  room.Send(SM_SHOP_ERROR, {.Error = std::uint32_t(error)});
}

// What he has bought since the shelves were filled

const NumberName kBought{"bought in {0}: {1}"};
const NumberName kDrawn{"draws bought of {0}"};   // single ones aren't steps to what ten at once guarantee
const NumberName kRefreshed{"refreshes of {0}"};
// Counts the fills and isn't itself the number of a shelf: IsOut takes the remainder.
const NumberName kShelf{"goods in turn of {0}"};
static bool IsDraw(std::uint32_t kind) {   // what comes of it is in draws.cpp
  constexpr int kDraw = 22;                // item_type
  const auto item = FindMetaData<StdItem_Stuff>(int(kind));
  return item && item->item_type == kDraw;
}
// The count that limits a purchase, handed out to be changed. Common goods are counted by their
// place in the shop, draws by their kind, so all places that sell the same draw share one count.
static std::int64_t& Bought(Room& room, const ServerRow& goods) {
  constexpr std::uint32_t kTen = 10;
  const std::uint32_t kind = goods.Number("ItemStdID");
  std::int64_t& ofPlace = room.Number(kBought, goods.Number("ShopID"), goods.Number("ShopItemID"));
  if (!IsDraw(kind)) return ofPlace;
  // The old count is moved and leaves 0 behind, so later calls add nothing. Thus even a call that
  // only wants to read may write once.
  const std::int64_t before = goods.Number("BuyCount") == kTen ? std::exchange(ofPlace, 0) : 0;
  return room.Number(kDrawn, kind) += before;   // captains of 2026 have what they drew before counted by place
}
// The highest Shelf number in a shop tells how many take turns; goods with 0 are out at all times.
// With three shelves, the fourth fill shows shelf 1 (4 % 3), the fifth shelf 2 and the sixth shelf
// 3, since 6 % 3 and 3 % 3 are both 0.
static bool IsOut(Room& room, const ServerRow& goods) {   // some take turns
  const std::uint32_t shop = goods.Number("ShopID"), shelf = goods.Number("Shelf");
  std::uint32_t shelves = 1;
  for (const ServerRow& other : ServerList("shops/server/goods"))
    if (other.Number("ShopID") == shop) shelves = std::max(shelves, other.Number("Shelf"));
  return !shelf || room.Number(kShelf, shop) % shelves == shelf % shelves;
}
// Moves on to the next shelf and forgets all purchases in the shop, those from shelves that aren't
// out too. For draws, Bought hands out the count by kind, so that one starts again as well.
static void Fill(Room& room, std::uint32_t shop) {
  ++room.Number(kShelf, shop);
  for (const ServerRow& goods : ServerList("shops/server/goods"))
    if (goods.Number("ShopID") == shop) Bought(room, goods) = 0;
}
static std::int64_t NextFill(Room& room, const ServerRow& shop) {   // 0: never
  const std::int64_t every = shop.Number("RefreshHours") * kHour;
  const std::int64_t monday = MondayOf(room.time());
  // Fills lie on a grid that begins on Monday. With 8 hours between them, 30 hours into the week
  // gives 30 / 8 = 3, so the next is the fourth, at hour 32. Exactly at hour 32 the result is
  // already 40: it always lies ahead.
  return every ? monday + ((room.time() - monday) / every + 1) * every : 0;
}
const NumberName kNextGoods{"next goods in {0}"};
// Compares the fill he was last promised with the one due now. They differ once its time has
// passed, so a captain who missed several fills gets a single one. A shop without hours has 0 on
// both sides and isn't filled here.
static void FillInTime(Room& room, const ServerRow& shop) {
  const std::uint32_t id = shop.Number("ShopID");
  std::int64_t& next = room.Number(kNextGoods, id);
  if (next == NextFill(room, shop)) return;
  next = NextFill(room, shop);
  // Refreshes are counted from one fill by the clock to the next. Fill doesn't reset them, since
  // Refresh calls it too.
  room.Number(kRefreshed, id) = 0;
  Fill(room, id);
}

// What he is told

const NumberName kNextFreeDraw{"next free draw of {0}"};
// Turns one row into an entry with a single piece of goods, with this captain's counts and times.
// Shelves joins such entries, and Buy checks a purchase against the same values that he is shown.
static TShopItem OnShelf(Room& room, const ServerRow& row) {
  const std::uint32_t shop = row.Number("ShopID"), item = row.Number("ShopItemID");
  const ServerRow* owner = ShopOf(shop);
  const std::uint32_t hours = owner ? owner->Number("RefreshHours") : 0;
  const std::uint32_t vip = row.Number("NeedVip"), rank = row.Number("NeedRank");
  TShopGoods goods{.ItemStdID = row.Number("ItemStdID"),
                   .BuyCount = row.Number("BuyCount"),
                   .MaxBuyCount = row.Number("MaxBuyCount"),
                   .CurrencyType = row.Number("CurrencyType"),
                   .Price = row.Number("Price"),
                   .Discount = row.Number("Discount"),
                   .CurBuyCount = std::uint32_t(Bought(room, row)),
                   .TotleFreeCount = row.Number("TotleFreeCount"),
                   .BuyResetTime = hours ? std::uint64_t(NextFill(room, *owner)) : 0,
                   .ResetBuyTime = hours * kHour};
  if (HasForGood(room, goods.ItemStdID))   // sold out for him
  {
    goods.CurBuyCount = goods.MaxBuyCount;
    // What he owns for good won't be on sale for him after the next fill either, so no time for
    // that is named.
    goods.BuyResetTime = goods.ResetBuyTime = 0;
  }
  if (goods.TotleFreeCount) {
    goods.CurFreeCount = 1;
    goods.CountdownTimeFlag = true;
    // The seconds until the next free draw; 0 means now, and SellDraw relies on that.
    goods.CurFreeTime =
        std::uint64_t(std::max<std::int64_t>(room.Number(kNextFreeDraw, goods.ItemStdID) - room.time(), 0));
  }
  if (vip) goods.Limit = {TItemLimit{.type = VipLevel, .value = vip}};
  if (rank) goods.Limit = {TItemLimit{.type = LadderRank, .value = rank}};
  return {.ShopItemID = item,
          .GoodsName = row.Words("GoodsName"),
          .BackImage = row.Number("BackImage"),
          .Text = row.Words("Text"),
          .ShopGoods = {goods}};
}
static void TellStatus(Room& room, const ServerRow& shop) {
  const std::uint32_t id = shop.Number("ShopID");
  // Has to come first: if a fill is due it resets the refreshes, which are read just below.
  FillInTime(room, shop);
  const std::int64_t next = NextFill(room, shop), refreshed = room.Number(kRefreshed, id);
  // A shop without a price for refreshing can't be refreshed at all, so it shows no free one
  // either. Elsewhere, after three refreshes, RefreshCount is 0 and FlushCount 10 + 1 - 3 = 8.
  const bool mayRefresh = shop.Number("RefreshCurrencyPrice") != 0;
  room.Send(SM_SHOP_STATUS,
            {.ShopID = id,
             .ShopName = shop.Words("ShopName"),
             .Opened = shop.Number("Opened") != 0,
             .NextRefresf = next ? std::uint32_t(next - room.time()) : kNever,
             .RefreshCurrencyType = shop.Number("RefreshCurrencyType"),
             .RefreshCurrencyPrice = shop.Number("RefreshCurrencyPrice"),
             .ShowType = shop.Number("ShowType"),
             .UIID = shop.Number("UIID"),
             .RefreshCount = mayRefresh ? std::uint32_t(std::max<std::int64_t>(kFreeRefreshes - refreshed, 0)) : 0,
             .FreeBuyCount = shop.Number("ShowType") == EShopShowType_Fleet ? FleetDrawsLeft(room) : 0,
             .FlushCount = std::uint32_t(std::max<std::int64_t>(kRefreshes + kFreeRefreshes - refreshed, 0))});
}
static List<TShopItem> Shelves(Room& room, std::uint32_t shop) {   // rows with the same id are one entry
  List<TShopItem> items;
  for (const ServerRow& row : ServerList("shops/server/goods")) {
    if (row.Number("ShopID") != shop || !IsOut(room, row)) continue;
    const TShopItem item = OnShelf(room, row);
    // Only the entry before is compared, so rows that share an id have to follow each other in the
    // list. Otherwise the client gets two entries with one id.
    if (!items.empty() && items.back().ShopItemID == item.ShopItemID)
      items.back().ShopGoods.push_back(item.ShopGoods[0]);
    else
      items.push_back(item);
  }
  return items;
}
static void TellGoods(Room& room, std::uint32_t shop) {
  TSM_SHOP_ITEM_LIST list{.ShopID = shop};
  for (const TShopItem& item : Shelves(room, shop)) list.items.push_back(item);
  room.Send(SM_SHOP_ITEM_LIST, list);
}
static void Show(Room& room, const TCM_SHOP_GET& ask) {
  const ServerRow* shop = ShopOf(ask.ShopID);
  if (!shop) return Refuse(room, PROTO_ERROR::eError_Shop_Closed);
  // Before the goods, because it may fill the shelves; the list would show the old ones otherwise.
  TellStatus(room, *shop);
  TellGoods(room, ask.ShopID);
}
static void Restock(Room& room) {   // who looks at empty shelves sees them filled
  for (const ServerRow& shop : ServerList("shops/server/shops"))
    if (const std::int64_t next = room.Number(kNextGoods, shop.Number("ShopID")); next && next <= room.time())
      Show(room, {.ShopID = shop.Number("ShopID")});
}
static void FillAnew(Room& room, std::uint32_t activity) {   // its shop has the same number
  if (!ShopOf(activity)) return;
  // Filled out of turn: the next fill by the clock keeps its time, and the refreshes he has used
  // stay used.
  Fill(room, activity);
  Show(room, {.ShopID = activity});
}
const Rounds kShopRounds{FillAnew};
static void TellShops(Room& room) {
  constexpr std::uint32_t kShipDraws = 1;   // he is told at once when one is free
  for (const ServerRow& shop : ServerList("shops/server/shops")) TellStatus(room, shop);
  // For the other shops only the status goes out; their goods follow when the client asks with
  // CM_SHOP_GET.
  TellGoods(room, kShipDraws);
}

static void Refresh(Room& room, const TCM_SHOP_REFRESH& ask) {
  const ServerRow* shop = ShopOf(ask.ShopID);
  if (!shop || !shop->Number("RefreshCurrencyPrice")) return Refuse(room, PROTO_ERROR::eError_Shop_NoRefresh);
  std::int64_t& refreshed = room.Number(kRefreshed, ask.ShopID);
  // Checked before paying, so that a refusal costs nothing. The count starts at 0: the first
  // refresh is free, the next ten cost the price, and the twelfth attempt is refused.
  if (refreshed >= kRefreshes + kFreeRefreshes) return Refuse(room, PROTO_ERROR::eError_Shop_NoRefresh);
  if (refreshed >= kFreeRefreshes &&
      !Pay(room, shop->Number("RefreshCurrencyType"), shop->Number("RefreshCurrencyPrice")))
    return;
  ++refreshed;
  // Doesn't touch the time of the next fill by the clock, which still comes when it was promised.
  Fill(room, ask.ShopID);
  Show(room, {.ShopID = ask.ShopID});
}

// A purchase

// The one that lowers a price to what he offers; none: he has no such voucher.
static Ref<PROTO_ITEM::TCltItemInfo> VoucherFor(Room& room, const TCM_SHOP_BUY& ask, std::uint32_t price) {
  // The request names no voucher, only a price. So each kind that the shop accepts is tried until
  // one leads to just that price and he holds one of it.
  const auto rows = RowsWhere(&StdShopDiscount::shop_id, int(ask.ShopID));
  for (const auto& row : rows) {
    if (rows.size() > 1 && row->Appoint_item != 0 && row->Appoint_item != int(ask.ItemID)) continue;
    for (const int kind : GetPropertyList<std::int32_t>(row, "discount_item")) {
      const auto item = kind > 0 ? GetMetaData<StdItem_Stuff>(kind) : Row<StdItem_Stuff>();
      // The item's parameter is the tenths that remain: a price of 300 with 8 gives 240. It rounds
      // down, so 55 with 9 gives 49, and the client's price has to match exactly.
      if (item && price * std::uint32_t(item->item_to_xxx_param1) / 10 == ask.Price)
        if (const auto held = ItemOfKind(room, std::uint32_t(kind))) return held;
    }
  }
  return nullptr;
}

// The highest rank whose lowest score he reaches. Without a known role it is 0, so goods that need
// a rank stay closed to him.
static int LadderRankOf(Room& room) {
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  int rank = 0;
  for (const auto [id, row] : GetMetaDataMap<StdSports>())
    if (row->ranktype == 1 && role && row->min <= int(role->LadderScore)) rank = std::max(rank, row->rewardid);
  return rank;
}
// Sends the refusal itself; callers just return when it says no.
static bool IsAllowed(Room& room, const TShopGoods& goods) {
  for (const auto& limit : goods.Limit) {
    const std::uint32_t has =
        limit->type == VipLevel ? room.Kept(PROTO_VIP::SM_VIP_LEVEL).level : std::uint32_t(LadderRankOf(room));
    if (has < limit->value) {
      Refuse(room, PROTO_ERROR::eError_Shop_MilitaryRankNotEnough);
      return false;
    }
  }
  return true;
}

// Diamonds that he lacks are his client's affair: it offers to exchange some.
static bool IsPaid(Room& room, const TCM_SHOP_BUY& ask, std::uint32_t currency, std::uint64_t price) {
  // Only plain diamonds are looked at here. Pay deals with all other currencies, and with diamonds
  // if he has enough.
  const std::uint32_t held = room.Kept(PROTO_DIAMOND::SM_DIAMOND).Diamond;
  // Prices are worked out in 64 bits, but Pay takes 32. A price beyond that becomes the largest
  // value instead of wrapping round to a small one.
  if (currency != WARSHIP::ECurrencyType_Diamond || held >= price)
    return Pay(room, currency, std::uint32_t(std::min<std::uint64_t>(price, ~0u)));
  room.Send(SM_SHOP_BUY_FAILED_MONEY, {.ShopID = ask.ShopID,
                                       .ShopItemID = ask.ShopItemID,
                                       .ItemID = ask.ItemID,
                                       .BuyCount = ask.BuyCount,
                                       .Price = ask.Price,
                                       .LessPrice = std::uint32_t(price - held),
                                       .PriceType = currency});
  return false;
}

// All three numbers are needed: one entry can hold several goods, such as one draw and ten, which
// share the ShopItemID. Whether the row's shelf is out is left to Buy.
static const ServerRow* Find(const TCM_SHOP_BUY& ask) {
  for (const ServerRow& row : ServerList("shops/server/goods"))
    if (row.Number("ShopID") == ask.ShopID && row.Number("ShopItemID") == ask.ShopItemID &&
        row.Number("ItemStdID") == ask.ItemID)
      return &row;
  return nullptr;
}
// Sends the whole entry with all its goods, because draws of one kind share a count and a purchase
// may change more than the row he bought.
static void TellUpdate(Room& room, std::uint32_t shop, std::uint32_t id) {
  for (const TShopItem& item : Shelves(room, shop))
    if (item.ShopItemID == id) room.Send(SM_SHOP_UPDATE, {.ShopID = shop, .item = item});
}

// The client names the price that it shows. Valid are 0 while a draw is free, the price less the
// rebate, or that price lowered by a voucher he holds; anything else is refused before something
// is taken.
static void SellDraw(Room& room, const TCM_SHOP_BUY& ask, const ServerRow& row, const TShopGoods& goods) {
  if (goods.MaxBuyCount && goods.CurBuyCount >= goods.MaxBuyCount)
    return Refuse(room, PROTO_ERROR::eError_ShopItem_Lack);
  // Discount is the tenths to pay: 300 with 9 makes 270, with 10 the full 300.
  const std::uint32_t price = goods.Price * goods.Discount / 10;
  const bool isFree = ask.Price == 0 && goods.CurFreeCount > 0 && goods.CurFreeTime == 0;
  // A voucher is looked for only if the price fits nothing else, so none is used up at the normal
  // price.
  const auto voucher = isFree || ask.Price == price ? nullptr : VoucherFor(room, ask, price);
  if (!isFree && ask.Price != price && !voucher) return Refuse(room, PROTO_ERROR::eError_Shop_PriceError);
  if (!IsPaid(room, ask, goods.CurrencyType, ask.Price)) return;
  // After the payment: if that fails he keeps his voucher.
  if (voucher) Take(room, voucher, 1);
  // The next free draw comes with the next morning and not 24 hours after this one, so drawing
  // late doesn't shift it.
  if (isFree) room.Number(kNextFreeDraw, goods.ItemStdID) = MorningOf(room.time()) + 24 * kHour;
  ++Bought(room, row);
  room.Send(SM_SHOP_LOTTERY, {.shop_id = ask.ShopID,
                              .lottery = DrawPrizes(room, goods.ItemStdID, row.Number("BuyCount"), goods.CurBuyCount)});
  NameAfterShow(room);
  TellUpdate(room, ask.ShopID, ask.ShopItemID);
}

// Checks come first, then payment, voucher, goods, count and messages. Each refusal up to the
// payment returns with nothing taken or given; draws and fleet shops branch off to their own ways
// of selling.
static void Buy(Room& room, const TCM_SHOP_BUY& ask) {
  const ServerRow* row = Find(ask);
  if (!row || !IsOut(room, *row) || ask.BuyCount == 0) return Refuse(room, PROTO_ERROR::eError_Shop_FindNotItem);
  const ServerRow* shop = ShopOf(ask.ShopID);
  if (shop) FillInTime(room, *shop);   // he may still see what was sold out
  if (shop && shop->Number("ShowType") == EShopShowType_Fleet) {
    if (!DrawForFleet(room, ask.ShopID)) return Refuse(room, PROTO_ERROR::eError_ShopItem_Lack);
    return TellStatus(room, *shop);
  }
  // Read after FillInTime, so the counts are those of the present fill.
  TShopItem item = OnShelf(room, *row);
  TShopGoods& goods = *item.ShopGoods[0];
  if (IsDraw(ask.ItemID)) return SellDraw(room, ask, *row, goods);
  // Five pieces in a bundle of five use up one purchase of the limit, five loose ones use up five.
  const std::uint32_t purchases = goods.BuyCount ? 1 : ask.BuyCount;   // a bundle counts once
  // Added in 64 bits, since a huge BuyCount from the client could wrap round in 32 and slip under
  // the limit.
  if (goods.MaxBuyCount && std::uint64_t(goods.CurBuyCount) + purchases > goods.MaxBuyCount)
    return Refuse(room, PROTO_ERROR::eError_ShopItem_Lack);
  if (!IsAllowed(room, goods)) return;
  // Pages of activities name the price of all pieces, less the rebate.
  const std::uint64_t whole = std::uint64_t(goods.Price) * std::max(goods.BuyCount, 1u) * goods.Discount / 10;
  const bool namesWhole = ask.BuyCount == goods.BuyCount && ask.Price == whole;
  // Only if he names neither the price of the whole nor that of a piece can a voucher explain it.
  const auto voucher = namesWhole || ask.Price == goods.Price ? nullptr : VoucherFor(room, ask, goods.Price);
  const bool isWhole = ask.BuyCount == goods.BuyCount || goods.BuyCount == 0;
  // A bundle is sold whole, loose goods in any number, and a voucher lowers the price of one piece
  // at a time.
  if ((!namesWhole && ask.Price != goods.Price && !voucher) || (voucher ? ask.BuyCount != 1 : !isWhole))
    return Refuse(room, PROTO_ERROR::eError_Shop_PriceError);
  // Starts from the price of a piece: 100 * 5 * 8 / 10 is 400 again. If he has named the whole,
  // whole is charged instead, as this line would multiply the 400 once more and make 1600.
  const std::uint64_t price = std::uint64_t(ask.Price) * ask.BuyCount * goods.Discount / 10;
  if (!IsPaid(room, ask, goods.CurrencyType, namesWhole ? whole : price)) return;
  if (voucher) Take(room, voucher, 1);
  // Goods with a row in StdShopIcon are packs: he gets what they contain and not the pack itself.
  if (const auto pack = FindMetaData<StdShopIcon>(int(ask.ItemID)))
    GiveAll(room, pack, "item", "quantity");
  else
    Give(room, ask.ItemID, ask.BuyCount);
  // Counted before the update is built, because OnShelf reads the count that the client will show.
  Bought(room, *row) += purchases;
  room.Send(SM_SHOP_UPDATE, {.ShopID = ask.ShopID, .item = OnShelf(room, *row)});
  room.Send(SM_SHOP_BUY_SUCCESS, {.ShopID = ask.ShopID,
                                  .ShopItemID = ask.ShopItemID,
                                  .ItemID = ask.ItemID,
                                  .BuyCount = ask.BuyCount,
                                  .Price = ask.Price});
}

const Answers kShop{{CM_SHOP_GET, Show}, {CM_SHOP_REFRESH, Refresh}, {CM_SHOP_BUY, Buy}};
// Restock runs every second but does little: it compares one noted time for each shop and sends
// only when a fill is due.
const Events kOpening{{EachLogin, TellShops}, {EachMorning, TellShops}, {EachSecond, Restock}};
}
