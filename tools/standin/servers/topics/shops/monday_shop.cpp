// The Monday shop: what is cheaper today, and a question whose right answer lowers one price further.
#include "data/prices/shops.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_MONDAYSHOP.h"
#include "tables/StdMondayShopGoods.h"
#include "tables/StdMondayShopQuests.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::monday_shop {
using namespace PROTO_MONDAYSHOP;
using PROTO_MONDAYSHOP::SM_ERROR;

// Runs a shop whose goods change with the weekday, around one kept SM_LIST that holds the day's
// question, his answer, the goods he chose and how many of each he has bought. Renew replaces that
// list every morning, and ListOf makes the first one on demand, so the other methods reach it
// through ListOf. Hear stores the single answer of the day, IsCheaper reads it, and Sell turns it
// into a price.
static void Refuse(Room& room, PROTO_ERROR::EErrorCode error) { room.Send(SM_ERROR, {.error = std::uint32_t(error)}); }

// The goods whose price a right answer had lowered when the list was last renewed, 0 for none, and
// the time of that renewal.
const NumberName kCheaperBefore{"cheaper in the Monday shop before"}, kRebateEnded{"end of the Monday shop's rebate"};
static void Renew(Room& room) {
  // This refers to the kept list itself, so the old answer must be read before the list is
  // overwritten below. The new list has no answer and no purchases, which also starts the buying
  // limits afresh.
  const auto& before = room.Kept(SM_LIST);
  room.Number(kCheaperBefore) = before.answerid == 1 ? before.selgoodsid : 0;
  room.Number(kRebateEnded) = room.time();
  List<int> questions;
  for (const auto [id, row] : GetMetaDataMap<StdMondayShopQuests>()) questions.push_back(id);
  room.Kept(SM_LIST) = TSM_LIST{.questid = std::uint32_t(Drawn(questions))};
}
static TSM_LIST& ListOf(Room& room) {
  // A questid of 0 means that no list has been drawn yet.
  if (room.Kept(SM_LIST).questid == 0) Renew(room);
  return room.Kept(SM_LIST);
}
static void Tell(Room& room) { room.Send(SM_LIST, ListOf(room)); }

static void BeginDay(Room& room) {
  Renew(room);
  Tell(room);
}
static bool IsCheaper(Room& room, std::uint32_t goods) {
  const auto& list = ListOf(room);
  // Answer 1 is the right one for every question. The second case keeps the former lowered price
  // for kOnTheWay after Renew has cleared the answer.
  return (list.selgoodsid == goods && list.answerid == 1) ||
         (room.Number(kCheaperBefore) == goods && room.time() < room.Number(kRebateEnded) + kOnTheWay);
}

static Row<StdMondayShopGoods> OnSale(Room& room, std::uint32_t id) {
  const auto goods = FindMetaData<StdMondayShopGoods>(int(id));
  return goods && goods->issell == WeekdayOf(room.time()) ? goods : Row<StdMondayShopGoods>();
}
static void Sell(Room& room, const TCM_BUY& ask) {
  auto& list = ListOf(room);
  const auto row = OnSale(room, ask.goodsid);
  if (!row || ask.goodsnum == 0) return Refuse(room, PROTO_ERROR::eError_MondayShop_GoodsNotSell);
  auto known = std::ranges::find_if(list.Goods, [&](auto& one) { return one->goodsid == ask.goodsid; });
  // Added in 64 bits, since a sum in 32 could wrap: 1 bought and 4294967295 asked for would make 0
  // and pass the limit.
  const std::uint64_t bought = std::uint64_t(known == list.Goods.end() ? 0 : (*known)->goodsnum) + ask.goodsnum;
  if (bought > std::uint64_t(row->GoodsLimit)) return Refuse(room, PROTO_ERROR::eError_MondayShop_GoodsBuyLimit);
  const int tenths = IsCheaper(room, ask.goodsid) ? row->AnswerRebate : row->Rebate;
  const int price = MondayPrice(*row, int(ask.goodsnum), tenths);
  // Nothing is given or counted until the payment has gone through.
  if (!Pay(room, std::uint32_t(row->MoneyType), std::uint32_t(price))) return;
  room.Send(PROTO_ITEM::SM_ITEM_SHOW, {.is_start = true, .type = PROTO_ITEM::EShowType_NULL});   // the shop shows them
  Give(room, std::uint32_t(row->ItemId), ask.goodsnum);
  room.Send(PROTO_ITEM::SM_ITEM_SHOW, {.is_start = false, .type = PROTO_ITEM::EShowType_NULL});
  // insert returns the place of the new entry, so the count is written through known in both
  // cases. The client is sent the day's total, not the size of this purchase.
  if (known == list.Goods.end()) known = list.Goods.insert(known, TGoodsInfo{.goodsid = ask.goodsid});
  (*known)->goodsnum = std::uint32_t(bought);
  room.Send(SM_BUYNUMCHANGGE, {.Goods = *known});
}
static void Hear(Room& room, const TCM_ANSWER& ask) {
  auto& list = ListOf(room);
  // Any stored answer, right or wrong, uses up the day's try; a refused one doesn't. As 0 means
  // unanswered, the range check below also keeps 0 from being stored.
  if (list.answerid) return Refuse(room, PROTO_ERROR::eError_MondayShop_AlreadyQuest);
  if (!OnSale(room, ask.selgoodsid) || ask.answerid < 1 || ask.answerid > 4)
    return Refuse(room, PROTO_ERROR::eError_MondayShop_AnswerError);
  list.selgoodsid = ask.selgoodsid;
  list.answerid = ask.answerid;
  room.Send(SM_SELGOODSID, {.selgoodsid = ask.selgoodsid, .answerid = ask.answerid});
}

const Answers kMondayShop{{CM_LIST, Tell}, {CM_BUY, Sell}, {CM_ANSWER, Hear}};
const Events kMornings{{EachMorning, BeginDay}};
}
