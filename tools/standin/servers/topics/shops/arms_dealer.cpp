// The arms dealer: goods that run out until the next morning. Who buys earns boxes, each with four cards to keep one
// of.
#include "data/tables/queries.h"
#include "messages/PROTO_MUNITION_STORE.h"
#include "tables/StdGoods.h"
#include "tables/StdMunitionStore.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::arms_dealer {
using namespace PROTO_MUNITION_STORE;

// Answers the store's messages: goods from StdGoods with a count of what was bought that day, and
// boxes earned by buying. Stock and box totals live in the kept SCM_MUNITION_STORE_INFO, the cards
// already turned over in SCM_MUNITION_STORE_BOX_INFO, and the goods behind the cards in numbers of
// the room. A purchase runs through Sell into EarnBoxes. Opening a box runs through Choose, which
// checks the request and hands it to Look, to reveal a card for a price, or to Keep, which gives
// one card and deals the next box.
constexpr std::uint32_t kCards = 4;

static Row<StdMunitionStore> Rules() { return GetMetaData<StdMunitionStore>(1); }
static void Refuse(Room& room, PROTO_ERROR::EErrorCode error) {
  room.Send(SCM_MUNITION_STORE_ERROR, {.error = std::uint32_t(error)});
}

// Goods

static void Renew(Room& room) {
  constexpr std::int64_t kDay = 24 * 3600;
  auto& store = room.Kept(SCM_MUNITION_STORE_INFO);
  store.shopinfo.clear();
  for (const auto [id, row] : GetMetaDataMap<StdGoods>())
    store.shopinfo.push_back(TShopInfo{.ShopID = std::uint32_t(id)});
  // Only today's earnings start again; boxnum_total is left alone, so boxes not yet opened carry
  // over.
  store.boxnum_totay = 0;
  // This tells the client when to expect new goods; the renewal itself comes from the EachMorning
  // event.
  store.refresh_time = std::uint32_t(MorningOf(room.time()) + kDay);
}
static auto& StoreOf(Room& room) {
  auto& store = room.Kept(SCM_MUNITION_STORE_INFO);
  // An empty list counts as not yet filled, so callers needn't care whether a morning has passed.
  if (store.shopinfo.empty()) Renew(room);
  return store;
}
static void Tell(Room& room) { room.Send(SCM_MUNITION_STORE_INFO, StoreOf(room)); }
static void BeginDay(Room& room) {
  Renew(room);
  Tell(room);
}
static void Welcome(Room& room) {   // some boxes, and scrolls to look at cards
  StoreOf(room).boxnum_total = 3;
  Give(room, std::uint32_t(Rules()->item_id_1), 6);
}

// Grants the least of three numbers; boxes beyond that are lost. With Addlimit 1, limit 10 and
// Maxlimit 20, a captain with 8 earned today and 19 in all who buys 5 pieces gets min(5, 2, 1) =
// 1.
static void EarnBoxes(TSCM_MUNITION_STORE_INFO& store, std::uint32_t pieces) {
  const auto rules = Rules();
  // Taking the smaller of count and limit first stops the unsigned difference at 0 instead of
  // letting it wrap.
  const std::uint32_t today = std::uint32_t(rules->limit) - std::min(store.boxnum_totay, std::uint32_t(rules->limit));
  const std::uint32_t room =
      std::uint32_t(rules->Maxlimit) - std::min(store.boxnum_total, std::uint32_t(rules->Maxlimit));
  const std::uint32_t boxes = std::min({pieces * std::uint32_t(rules->Addlimit), today, room});
  store.boxnum_totay += boxes;
  store.boxnum_total += boxes;
}
static void Sell(Room& room, const TCSM_MUNITION_STORE_BUY& ask) {
  auto& store = StoreOf(room);
  const auto row = FindMetaData<StdGoods>(int(ask.shopid));
  const auto goods = std::ranges::find_if(store.shopinfo, [&](auto& one) { return one->ShopID == ask.shopid; });
  if (!row || goods == store.shopinfo.end() || ask.shopcnt == 0)
    return Refuse(room, PROTO_ERROR::eError_MunitionStore_invalidShopId);
  // Added in 64 bits, so a huge shopcnt can't wrap round and slip under the limit; a limitTimes of
  // 0 means no limit.
  const std::uint64_t bought = std::uint64_t((*goods)->buyCount) + ask.shopcnt;
  if (row->limitTimes && bought > std::uint64_t(row->limitTimes))
    return Refuse(room, PROTO_ERROR::eError_MunitionStore_buyCntMax);
  // Discount is the percentage still to pay: 3 pieces at 50 with Discount 80 cost 50 * 3 * 80 /
  // 100 = 120. Dividing last rounds down only once.
  const std::uint64_t price = std::uint64_t(row->Price) * ask.shopcnt * std::uint32_t(row->Discount) / 100;
  // A price beyond 32 bits is capped, not cut to its low bits. Nothing has been changed yet, so a
  // failed payment leaves stock and boxes as they were.
  if (!Pay(room, std::uint32_t(row->Currency), std::uint32_t(std::min<std::uint64_t>(price, ~0u)))) return;
  Give(room, std::uint32_t(row->ItemId), std::uint32_t(row->Quantity) * ask.shopcnt);
  (*goods)->buyCount = std::uint32_t(bought);
  EarnBoxes(store, ask.shopcnt);
  room.Send(SCM_MUNITION_STORE_BUY,
            {.shopinfo = *goods, .boxnum_totay = store.boxnum_totay, .boxnum_total = store.boxnum_total});
}

// Boxes: each hides four different goods.

const NumberName kHiddenCard{"arms dealer's card {0}"};
// Shuffles all ids and takes the first four, so no two cards share a row. The table needs at least
// four rows.
static void Pack(Room& room) {
  List<int> goods;
  for (const auto [id, row] : GetMetaDataMap<StdGoods>()) goods.push_back(id);
  std::ranges::shuffle(goods, gChance);
  for (std::uint32_t card = 1; card <= kCards; ++card) room.Number(kHiddenCard, card) = goods[card - 1];
}
// Needs a packed box, as it looks up the row behind the hidden number. Whether a card is known
// follows from the list that Look extends.
static Ref<TCardInfo> Shown(Room& room, std::uint32_t card) {
  const auto row = GetMetaData<StdGoods>(int(room.Number(kHiddenCard, card)));
  const auto& box = room.Kept(SCM_MUNITION_STORE_BOX_INFO);
  const bool isKnown = std::ranges::any_of(box.cardinfo, [=](auto& one) { return one->cardidx == card; });
  return TCardInfo{.cardidx = card,
                   .itemid = std::uint32_t(row->ItemId),
                   .itemcnt = std::uint32_t(row->Quantity),
                   .isSelect = isKnown,
                   .selectidx = card};
}
static void TellBox(Room& room) {
  // A zero for the first card means that no box has been dealt yet.
  if (room.Number(kHiddenCard, 1) == 0) Pack(room);
  room.Tell(SCM_MUNITION_STORE_BOX_INFO);
}

static void Look(Room& room, std::uint32_t card) {
  auto& box = room.Kept(SCM_MUNITION_STORE_BOX_INFO);
  if (Shown(room, card)->isSelect) return Refuse(room, PROTO_ERROR::eError_MunitionStore_Selected);
  if (int(box.selectCnt) >= Rules()->CheckTimes)
    return Refuse(room, PROTO_ERROR::eError_MunitionStore_SelectCntNotEnought);
  const auto kinds = GetPropertyList<std::int32_t>(Rules(), "item_id_");
  const auto counts = GetPropertyList<std::int32_t>(Rules(), "item_num_");
  // selectCnt is also the index of the price: the first look costs entry 0, the second entry 1.
  // The check against CheckTimes has to come before it.
  if (!TakeAll(room, {{std::uint32_t(kinds[box.selectCnt]), std::uint32_t(counts[box.selectCnt])}})) return;
  const Ref<TCardInfo> shown = Shown(room, card);
  shown->isSelect = true;
  box.cardinfo.push_back(shown);
  ++box.selectCnt;
  room.Send(SCM_MUNITION_STORE_BOX, {.selectCnt = box.selectCnt, .cardinfo = shown});
}
static void Keep(Room& room, std::uint32_t card) {
  auto& box = room.Kept(SCM_MUNITION_STORE_BOX_INFO);
  // The answer is filled before the box is cleared and packed anew, since Shown and selectCnt
  // still have to speak of the old one.
  TSCM_MUNITION_STORE_GET answer{.selectCnt = box.selectCnt, .cardidx = card};
  for (std::uint32_t one = 1; one <= kCards; ++one) answer.cardinfo.push_back(Shown(room, one));
  --StoreOf(room).boxnum_total;   // his client asks for it before the next box
  box = {};
  Pack(room);
  room.Send(SCM_MUNITION_STORE_GET, answer);
  // Taken from the answer, because the hidden numbers already belong to the next box.
  const auto& kept = answer.cardinfo[card - 1];
  Give(room, kept->itemid, kept->itemcnt);
}
static void Choose(Room& room, const TCSM_MUNITION_STORE_BOX& ask) {
  enum { kLook = 1, kKeep = 2 };
  // This check also keeps the decrement in Keep from wrapping below 0.
  if (StoreOf(room).boxnum_total == 0) return Refuse(room, PROTO_ERROR::eError_MunitionStore_BoxCntNotEnough);
  const bool isKnown = ask.selectType == kLook || ask.selectType == kKeep;
  if (ask.cardidx < 1 || ask.cardidx > kCards || !isKnown)
    return Refuse(room, PROTO_ERROR::eError_MunitionStore_CardIdxError);
  // The client may choose without having asked for the box first, so it is dealt here too.
  if (room.Number(kHiddenCard, 1) == 0) Pack(room);
  if (ask.selectType == kLook) Look(room, ask.cardidx);
  if (ask.selectType == kKeep) Keep(room, ask.cardidx);
}

const Answers kArmsDealer{{CSM_MUNITION_STORE_INFO, Tell},
                          {CSM_MUNITION_STORE_BUY, Sell},
                          {CSM_MUNITION_STORE_BOX_INFO, TellBox},
                          {CSM_MUNITION_STORE_BOX, Choose}};
const Events kMornings{{FirstLogin, Welcome}, {EachMorning, BeginDay}};
}
