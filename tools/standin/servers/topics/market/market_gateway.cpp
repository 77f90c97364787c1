// The market's gateway: it filters all listings by the fields of their four records, sorts them, and gives a page.
#include <nlohmann/json.hpp>

#include "data/tables/market.h"
#include "engine/device/secrets.h"
#include "engine/lang/base64.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_KEEPSAKE.h"
#include "messages/PROTO_MEMBER.h"
#include "messages/PROTO_POKEMON.h"
#include "messages/PROTO_SPECIAL_DEVICE.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdBourseItem.h"
#include "tables/StdItem_Stuff.h"
#include "tools/standin/servers/topics/market/market.h"
#include "tools/standin/servers/world/web.h"

namespace standin::market_gateway {
using nlohmann::json;

// Answers web requests for pages of market listings, reading the same Market that the lobby works
// on. ListMarketGoods checks the sign and parses the question; Found then drops listings that the
// action doesn't cover, turns the rest into JSON entries, and filters and sorts those. Filters and
// orders work on the finished entries through FieldOf, so a field has to be written by EntryOf
// before clients can ask for it. The page is cut last, which lets total count everything found.
constexpr const char *kKey = "standin-market-key-of-32-letters",
                     *kVector = "standin-market-v";   // player.txt says them
// The dataType of filters and orders. The first three stand in the order of kRecords in FieldOf,
// which uses them as an index.
enum Part { Bill = 1, Goods, Item, User };
enum Action { Buyed = 1, OnSale, OnceMore, Auctions = 5, Selled = 7 };   // OnceMore: what OnSale lacked of the followed

template <class Thing>
static Thing Read(const Listing& listing) {
  // The record has to be valid Base64 of a Thing, so PlacesOf calls this just for kinds that carry
  // one, and picks the type by the kind.
  return Decode<Thing>(*FromBase64(listing.record));
}
static json PlacesOf(const Listing& listing) {   // filt1 and on: what clients narrow by
  const auto offer = FindMetaData<StdBourseItem>(int(listing.item * 10 + (listing.isOneOfAKind ? 1 : 0)));
  if (!offer) return {0, 0, 0, 0};
  const int kind = offer->Type, part = MarketPartOf(*offer);
  switch (kind) {
    case GoodsKind::Weapon:
      return {kind, part, MarketShipTypeOf(*offer), Read<PROTO_WEAPON::TWeaponData>(listing).ChangeProps.size()};
    case GoodsKind::Pet: return {kind, Read<PROTO_POKEMON::TPokemonData>(listing).pokemon_starlv, 0, 0};
    case GoodsKind::Device: return {kind, part, Read<PROTO_SPECIAL_DEVICE::TDevice_info>(listing).deviceStart, 0};
    case GoodsKind::Keepsake: return {kind, part, Read<PROTO_KEEPSAKE::TKeepsake>(listing).Star, 0};
    case GoodsKind::OfficerGear: return {kind, part, Read<PROTO_MEMBER::TMemberEquipInfo>(listing).EquipStar, 0};
    case GoodsKind::Book: return {kind, 1, 0, 0};
    case GoodsKind::Stack: return {offer->Type2, part, 0, 0};
    default: return {kind, part, 0, 0};
  }
}
static json EntryOf(const Listing& listing, const std::string& reader) {
  const bool isOver = !listing.isOpen;
  const json places = PlacesOf(listing);
  const std::string leader = listing.bidders.empty() ? "" : listing.bidders.back();
  // roleid here is the one who asks, not the seller; Fits therefore takes the owners from PeopleOf
  // instead.
  json user{{"roleid", reader}};
  if (!leader.empty()) user["auction_user"] = {{"roleid", leader}};
  // bill, goods and item are lists of one record, while user is a plain object; FieldOf relies on
  // that. Listing 17 gets billid 880017 and goodsid_app g17, which the lobby's Numbered turns back
  // into 17.
  return {
      {"bill",
       {{{"billid", Format("{0}", 880000 + listing.number)},
         {"order_status", isOver ? 4 : 1},
         {"order_create_time", isOver ? listing.settled : listing.listed},
         {"order_status_setime", listing.settled}}}},
      {"goods",
       {{{"goodsid_app", Format("g{0}", listing.number)},
         {"goods_status", isOver && listing.buyer.empty() ? 5 : 3},
         {"goods_version", 1},
         {"goods_num", listing.count},
         {"server_charge", FeeOf(listing)},
         {"goods_currency_type", kBlackGold},
         {"goods_price", listing.price},
         {"init_price", listing.first},
         {"show_start_time", listing.listed},
         {"show_end_time", listing.ends},
         {"sell_start_time", listing.sells},
         {"sell_end_time", listing.ends},
         {"onshelf_time", listing.listed},
         {"filt1", places[0]},
         {"filt2", places[1]},
         {"filt3", places[2]},
         {"filt4", places[3]}}}},
      {"item",
       {{{"item_data", listing.record}, {"is_item_to", listing.isOneOfAKind ? 1 : 0}, {"item_stdid", listing.item}}}},
      {"user", user}};
}

// Whose it is, for that kind of question
static List<std::string> PeopleOf(const Listing& listing, int action) {
  switch (action) {
    case Buyed: return {listing.buyer};
    case Auctions: return listing.bidders;
    default: return {listing.seller};
  }
}
static bool Holds(const Listing& listing, int action) {
  // Goods that went back to their owner are closed without a buyer, so they count as neither
  // bought nor sold.
  if (action == Buyed || action == Selled) return !listing.isOpen && !listing.buyer.empty();
  return listing.isOpen || action == OnceMore;
}
static const json& FieldOf(const json& entry, int record, const std::string& field) {
  // Static, because a reference to it is returned when the record lacks the field.
  static const json kNone;
  const char* const kRecords[] = {"bill", "goods", "item"};
  // Numbers outside the enum fall to the nearest record: 0 reads bill, 9 reads item.
  const json& part = record == User ? entry["user"] : entry[kRecords[std::clamp(record, 1, 3) - 1]][0];
  return part.contains(field) ? part[field] : kNone;
}
static bool Fits(const json& filter, const json& entry, const List<std::string>& people) {
  constexpr std::int64_t kAny = 4294967295;   // -1, as clients write it
  const std::string field = filter["field"], relation = filter["symValue"];
  const json& wanted = filter["value"];
  if (field == "roleid") return people.Contains(wanted.get<std::string>()) == (relation == "equal");
  const json& value = FieldOf(entry, filter["dataType"], field);
  if (wanted.is_string()) return (value == wanted) == (relation == "equal");
  // A missing field or one that isn't a number counts as 0.
  const std::int64_t number = value.is_number() ? value.get<std::int64_t>() : 0, limit = wanted;
  // In the filt fields both 0 and 4294967295 mean no restriction, so such a filter passes whatever
  // the relation is.
  if (field.starts_with("filt") && (limit == kAny || limit == 0)) return true;
  return relation == "equal"          ? number == limit
         : relation == "unequal"      ? number != limit
         : relation == "greater"      ? number > limit
         : relation == "greaterEqual" ? number >= limit
                                      : number <= limit;
}
static std::int64_t NumberIn(const json& query, const char* key) {
  return query[key].is_string() ? ParseOrZero<std::int64_t>(query[key].get<std::string>())
                                : query[key].get<std::int64_t>();
}

static List<json> Found(Room& room, const json& query, const std::string& reader) {
  const int action = query["action"];
  const json& filters = query["filts"]["list"];
  // With an empty list of filters, AND lets every entry through and any other relation lets none
  // through.
  const bool isAnd = query["filts"]["relation"] == "AND";
  List<json> found;
  for (const auto& listing : MarketOf(room).all) {
    if (!Holds(*listing, action)) continue;
    json entry = EntryOf(*listing, reader);
    // Set before the filters run, so a filter on goods_num already sees the 0.
    if (action == OnceMore && !listing->buyer.empty()) entry["goods"][0]["goods_num"] = 0;   // none is left for him
    const List<std::string> people = PeopleOf(*listing, action);
    const auto fits = [&](const json& filter) { return Fits(filter, entry, people); };
    if (isAnd ? std::ranges::all_of(filters, fits) : std::ranges::any_of(filters, fits)) found.push_back(entry);
  }
  if (!query.contains("orders") || query["orders"].empty()) return found;
  constexpr int kFalls = 1;
  const json& order = query["orders"][0];
  // Entries that compare equal stay in the market's order. Falling order swaps the operands rather
  // than negating the result, since the sort needs a strict comparison.
  std::ranges::stable_sort(found, [&](const json& one, const json& other) {
    const json &a = FieldOf(one, order["dataType"], order["field"]),
               &b = FieldOf(other, order["dataType"], order["field"]);
    return order["order"] == kFalls ? b < a : a < b;
  });
  return found;
}
static std::string ListMarketGoods(Room& anyone, WebAsk& ask) {
  const std::string role = ask.header("roleKey");
  if (ask.header("sign") != ToBase64(EncryptCbc(kKey, kVector, role)))
    return json{{"success", false}, {"msg", "sign"}, {"code", 401}}.dump();
  const json query = json::parse(ask.body);
  const auto found = Found(anyone, query, role);
  // Pages count from 1: page 2 with a size of 20 begins at index 20 and ends before 40. A page
  // past the end comes out empty.
  const std::size_t size = std::size_t(NumberIn(query, "pageSize")),
                    first = std::size_t(NumberIn(query, "pageNo") - 1) * size;
  json page = json::array();
  for (std::size_t i = first; i < std::min(found.size(), first + size); ++i) page.push_back(found[i]);
  return json{
      {"success", true}, {"msg", "ok"}, {"code", 0}, {"data", {{"data", {{"total", found.size()}, {"data", page}}}}}}
      .dump();
}

const WebAnswers kGateway{{"/market/get_goods_list", ListMarketGoods}};
}
