// The gateway knows four records: the order, the goods, the item and the user.
#include "data/global/market/market_queries.h"

#include <nlohmann/json.hpp>

#include "core/text/server_time.h"
#include "data/global/market/bourse_rules.h"
#include "data/global/player/player.h"
#include "data/tables/market.h"
#include "data/tables/meta_data.h"
#include "engine/lang/json.h"
#include "messages/PROTO_BOURSE.h"
#include "tables/StdBourseParam.h"
using namespace MarketAction;
using nlohmann::ordered_json;

namespace {
// These numbers are sent as dataType and match the 1 to 4 in Query's dataTypes, so their order
// can't change.
enum Part { Bill = 1, Goods, Item, User };
constexpr int kGreatestFirst = PriceNegative;   // of times: the latest
}   // namespace

// A missing row reads as 0, which shrinks the time windows below to nothing: records would then be
// asked for from this very second on.
int GlobalDatas::GetMarketParam(MarketParam param) {
  const auto row = FindMetaData<StdBourseParam>(param);
  return row ? row->Param : 0;
}

// The type sent follows from the JSON value itself: a number given as text would go out as STRING.
// Callers must therefore pass ids and times as numbers, and goods numbers as text.
static ordered_json Filter(Part record, const char* field, const char* relation, const ordered_json& value) {
  return {{"dataType", int(record)},
          {"field", field},
          {"fieldType", value.is_string() ? "STRING" : "NUMBER"},
          {"symValue", relation},
          {"value", value}};
}
static ordered_json Sorted(Part record, const char* field, int order) {
  return {{"dataType", int(record)}, {"field", field}, {"order", order}};
}
// The gateway takes page and size as texts of some queries, and as numbers of others.
static ordered_json Query(const ordered_json& page, const ordered_json& size, int action, const char* relation,
                          const ordered_json& filters) {
  return {{"pageNo", page},
          {"pageSize", size},
          {"action", action},
          {"dataTypes", {1, 2, 3, 4}},
          {"filts", {{"relation", relation}, {"list", filters}}}};
}
static std::string PageOf(int page, int size, int action, const ordered_json& filters, const ordered_json& order) {
  ordered_json query = Query(std::to_string(page), std::to_string(size), action, "AND", filters);
  // The array is made explicitly because braces around a single JSON value can be taken for that
  // value itself, and orders must be a list.
  query["orders"] = ordered_json::array({order});
  return JsonText(query);
}
// With "unequal" the same filter keeps the player's own goods out of a search.
static ordered_json Own(const char* relation = "equal") {
  return Filter(User, "roleid", relation, Datas<Player>().RoleId());
}

// What others sell

static ordered_json TimesOf(BourseSubUIType tab) {
  // With a refresh at 10000, ShownFor 3600, SafetyMargin 60 and the time at 10100, first is 6400
  // and safe is 10160. The market's BourseInfo must be loaded before this is called.
  const std::uint32_t refreshed = Datas<Bourse>().BourseInfo->RefreshTime, now = std::uint32_t(CurServerTime()),
                      first = refreshed - std::uint32_t(GetMarketParam(ShownFor)),
                      safe = now + std::uint32_t(GetMarketParam(SafetyMargin));
  // Goods on sale must have started from 6400 to 10000 and end at 10160 or later. As the upper
  // bound is the refresh and not the present, goods that start selling after it appear only once
  // RefreshTime moves on.
  if (tab == BourseSubUIType::Buy)
    return {Filter(Goods, "sell_start_time", "lessEqual", refreshed),
            Filter(Goods, "sell_start_time", "greaterEqual", first),
            Filter(Goods, "sell_end_time", "greaterEqual", safe)};
  // Goods still to come are already on show, but their sale starts no sooner than the safety
  // margin from now.
  return {Filter(Goods, "show_start_time", "lessEqual", now), Filter(Goods, "show_start_time", "greaterEqual", first),
          Filter(Goods, "sell_start_time", "greaterEqual", safe)};
}
std::string GlobalDatas::GoodsQuery(const GoodsSearch& search, int page) {
  // Unread books are traded as stacks, so they are searched with is_item_to 0 and by search.group
  // instead of their kind. The caller must have set the group for them.
  const bool isUnread = search.kind == GoodsKind::Book && search.part == BookPart::Unread,
             stacks = search.kind == GoodsKind::Stack || isUnread;
  ordered_json filters = TimesOf(search.tab);
  const auto add = [&](const char* field, std::uint32_t value) {
    filters.push_back(Filter(Goods, field, "equal", value));
  };
  filters.push_back(Filter(Goods, "goods_num", "greaterEqual", 1));
  filters.push_back(Filter(Item, "is_item_to", "equal", stacks ? 0 : 1));
  filters.push_back(Own("unequal"));
  if (search.item) filters.push_back(Filter(Item, "item_stdid", "equal", search.item));
  // Items that are not to be shown are excluded one by one, and unread books use the list that
  // belongs to stacks.
  for (const int hidden :
       GetBourseCanNotShowItemIds(isUnread ? std::uint32_t(GoodsKind::Stack) : search.kind, int(search.group)))
    filters.push_back(Filter(Item, "item_stdid", "unequal", std::uint32_t(hidden)));
  add("filt1", stacks ? search.group : search.kind);
  constexpr int kAnyBook = 1;   // whether it was read says is_item_to
  // What filt2 means depends on the kind: the star for pets, 1 for any chosen sort of book, and
  // the part for the rest. 0 sets no filter.
  const int part = search.kind == GoodsKind::Book && search.part ? kAnyBook
                   : search.kind == GoodsKind::Pet               ? search.star
                                                                 : search.part;
  if (part) add("filt2", std::uint32_t(part));
  if (search.kind == GoodsKind::Weapon && search.shipType) add("filt3", std::uint32_t(search.shipType));
  if (search.kind == GoodsKind::Weapon && search.properties) add("filt4", std::uint32_t(search.properties));
  const bool hasStars =
      search.kind == GoodsKind::Device || search.kind == GoodsKind::Keepsake || search.kind == GoodsKind::OfficerGear;
  // For these kinds filt3 holds the star, while for weapons it holds the ship type. No kind is in
  // both groups, so it is added at most once.
  if (hasStars && search.star) add("filt3", std::uint32_t(search.star));
  return PageOf(page, kGoodsPage, OnSale, filters, Sorted(Goods, "goods_price", search.order));
}

// What concerns the player

std::string GlobalDatas::SellingQuery(int page, int pageSize) {
  // Goods count as selling while some are left and their end lies strictly after the present.
  return PageOf(page, pageSize, OnSale,
                {Filter(Goods, "sell_end_time", "greater", CurServerTime()),
                 Filter(Goods, "goods_num", "greaterEqual", 1), Own()},
                Sorted(Goods, "onshelf_time", kGreatestFirst));
}
// The window slides with the clock: at 50000 with AuctionsKept 20000, orders made from 30000 on
// are asked for.
std::string GlobalDatas::AuctionQuery(int page) {
  return PageOf(page, kOwnGoodsPage, Auctions,
                {Filter(Goods, "goods_num", "greaterEqual", 1), Own(),
                 Filter(Bill, "order_create_time", "greaterEqual", CurServerTime() - GetMarketParam(AuctionsKept))},
                Sorted(Goods, "onshelf_time", kGreatestFirst));
}
// Each tab other than Buyed asks for what was sold.
std::string GlobalDatas::RecordsQuery(BourseSubUIType tab, int page) {
  return PageOf(
      page, kRecordsPage, tab == BourseSubUIType::Buyed ? Buyed : Selled,
      {Own(), Filter(Bill, "order_create_time", "greaterEqual", CurServerTime() - GetMarketParam(RecordsKept))},
      Sorted(Bill, "order_create_time", kGreatestFirst));
}
// Finds a single listing by its number, whoever owns it, as there is no filter on the user. One
// result is asked for, the one put on the shelf last, and page and size go out as numbers here.
std::string GlobalDatas::GoodsQuery(const std::string& goodsNo) {
  const auto filters = ordered_json::array({Filter(Goods, "goodsid_app", "equal", goodsNo)});
  ordered_json query = Query(1, 1, Auctions, "AND", filters);
  query["orders"] = ordered_json::array({Sorted(Goods, "onshelf_time", kGreatestFirst)});
  return JsonText(query);
}
// The filters are joined by OR, since no listing can match two numbers at once. The page is as
// large as the list, so all of them fit on the first one; an empty list gives no filters and size
// 0.
std::string GlobalDatas::InterestQuery(const List<std::string>& goodsNos, int action) {
  ordered_json filters = ordered_json::array();
  for (const std::string& goodsNo : goodsNos) filters.push_back(Filter(Goods, "goodsid_app", "equal", goodsNo));
  return JsonText(Query("1", goodsNos.size(), action, "OR", filters));
}
