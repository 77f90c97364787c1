// Reads listings. The gateway writes numbers as numbers or as texts.
#include "data/global/market/BourseGoodsInfo.h"

#include <nlohmann/json.hpp>

#include "data/global/market/goods_payload.h"
#include "engine/lang/json.h"
#include "engine/lang/parse.h"
using nlohmann::json;

// Fills a listing from the gateway's JSON, which splits it into parts for the order, the goods,
// the item and the user. A part may be an object or a list, of which the first element counts;
// anything else becomes an empty object, in which the reads find nothing, so the fields keep their
// defaults. Some reads build on earlier ones, so their order matters.
static const json& PartOf(const json& entry, const char* name) {   // lists hold one part each
  // Static because a reference to it is returned and has to outlive the call.
  static const json kNone = json::object();
  const auto part = entry.find(name);
  if (part == entry.end()) return kNone;
  const json& value = part->is_array() && !part->empty() ? part->front() : *part;
  return value.is_object() ? value : kNone;
}

static void Read(const json& part, const char* key, std::string& text) {
  if (const auto value = part.find(key); value != part.end() && !value->is_null()) text = PlainText(*value);
}
template <std::integral Number>
static void Read(const json& part, const char* key, Number& number) {
  // Numbers take the way through text, so that one path handles both forms for every width of
  // integer.
  std::string text;
  Read(part, key, text);
  TryParse(text, number);
}

// Early listings tell what one unit costs.
static void ReadPrice(const json& goods, const char* key, const BourseGoodsInfo& info, std::string& price) {
  Read(goods, key, price);
  // A unit price of "250" for 4 units becomes "1000". The product is made in 64 bits, and a price
  // that can't be parsed counts as 0. Other versions keep the text as it came.
  if (info.GoodsVersion == 0) price = ToText(ParseOrZero<std::int64_t>(price) * info.GoodsNum);
}

BourseGoodsInfo::BourseGoodsInfo(const json& entry) : JsonData(JsonText(entry)) {
  const json &bill = PartOf(entry, "bill"), &goods = PartOf(entry, "goods"), &item = PartOf(entry, "item");
  Read(bill, "billid", BillId);
  Read(bill, "order_status", BillStatus);
  Read(bill, "order_create_time", BillCreateTime);
  // The creation time stands in first, and the next read replaces it if the gateway gave a time of
  // its own.
  BillStatusSetTime = BillCreateTime;
  Read(bill, "order_status_setime", BillStatusSetTime);

  Read(goods, "goodsid_app", GooodsId);
  Read(goods, "goods_status", GooodsStatus);
  Read(goods, "goods_version", GoodsVersion);
  Read(goods, "goods_num", GoodsNum);
  Read(goods, "server_charge", Server_charge);
  Read(goods, "goods_currency_type", GoodsCurrencyType);
  // Needs GoodsVersion and GoodsNum, so both prices must be read after them.
  ReadPrice(goods, "goods_price", *this, GoodsPrice);
  ReadPrice(goods, "init_price", *this, InitPrice);
  Read(goods, "show_start_time", ShowStartTime);
  Read(goods, "show_end_time", ShowEndTime);
  Read(goods, "sell_start_time", SellStartTime);
  Read(goods, "sell_end_time", SellEndTime);
  Read(goods, "onshelf_time", Onshelf_time);

  Read(item, "item_data", ItemData);
  Read(item, "is_item_to", IsItemTo);
  Read(item, "item_stdid", ItemStdID);
  // Two levels deep; if either is missing, the empty object carries through and the id stays
  // empty.
  Read(PartOf(PartOf(entry, "user"), "auction_user"), "roleid", AuctionPlayerID);
}

Any BourseGoodsInfo::DeSerializerItemData() const {
  // Decoded at each call rather than kept, so a caller that needs the record often should hold on
  // to it.
  return DeSerializerGoodsByGoodsInfo(ItemStdID, ItemData, IsItemTo);
}
