// Shows the shelves as the rules fill them, counts what each captain has bought, and sells.
#include "tools/standin/servers/topics/shops/mall.h"

#include <nlohmann/json.hpp>

#include "data/global/records.h"
#include "engine/device/files.h"
#include "engine/lang/parse.h"
#include "messages/EErrorCode.h"
#include "messages/PROTO_ACTIVITY_REWARD_CARD.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_SOCIAL_GMDP_SHOP.h"
#include "tables/StdARCActivityRewardCard.h"
#include "tools/standin/servers/topics/shops/payments.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/digest.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/spoken.h"
using namespace PROTO_SOCIAL_GMDP_SHOP;
using nlohmann::json;

namespace standin {
// Serves the mall twice over: as a web service that answers with JSON, and as the lobby's server,
// which takes the orders. Both read the goods from one rules file and share the room's numbers of
// what was bought, seen and picked. TellWays hands out the address and the token that AnswerWeb
// later asks for. Buy checks an order and either sells at once or opens a payment, which
// SellForMoney completes when the money has come. For linked goods the number bought is also the
// step he stands on, so whatever changes it changes contents, price and version.
constexpr std::uint32_t kMallCoin = 29;
enum Cycle { Day = 1, Week, Once = 4 };    // sellCycleType
enum { Plain = 1, Choice, Link };          // templateCode
// Buy has branches for Coins and Money only; Free goes straight on to the sale.
enum Way { Coins = 1, Money = 3, Free };   // payMethod
constexpr std::int64_t kHour = 3600, kDay = 24 * kHour;

// Read and parsed at the first call, then kept until the program ends, so pointers and references
// into it stay good. If the file is missing it throws, and the next call tries again.
static const json& MallRules() {
  static const json rules = [] {
    const auto text = ReadFile(AssetFile("rules/shops/server/mall.json"));
    if (!text) throw GameError("the rules have no mall");
    return json::parse(*text);
  }();
  return rules;
}
// Null for an unknown id, which lets Buy and Detail answer with an error of their own; MallGoods
// throws instead.
static const json* GoodsOf(std::uint32_t id) {
  for (const json& goods : MallRules()["goods"])
    if (goods["id"] == id) return &goods;
  return nullptr;
}
// 0, for goods without a rule, is none of the cycles, so no morning or Monday resets them.
static int CycleOf(const json& goods) {
  return goods.contains("limitSellRule") ? int(goods["limitSellRule"]["limitPerPlaySellRule"]["sellCycleType"]) : 0;
}
const NumberName kBoughtInMall{"bought in the mall: {0}"};
// With a total of 5 and 2 bought, 3 are left. Goods without a limit get a number that Buy still
// holds as the most for one order.
static int LeftOf(Room& room, const json& goods) {
  constexpr int kAnyNumber = 9999;
  return goods.contains("limitSell")
             ? int(goods["limitSell"]["cycleBuyTotalCount"]) - int(room.Number(kBoughtInMall, int(goods["id"])))
             : kAnyNumber;
}
// For linked goods this also leads back to the first step.
void SellAgain(Room& room, int goods) { room.Number(kBoughtInMall, goods) = 0; }
const json& MallGoods(std::uint32_t id) {
  const json* goods = GoodsOf(id);
  return goods ? *goods : throw GameError(Format("the mall has no {0}", id));
}
struct MallTokens {
  std::map<std::string, std::string> all;   // by role
};
// Made at the first asking and kept by role, so that the token TellWays sends is the one AnswerWeb
// compares with.
static const std::string& MallToken(Room& room) {
  std::string& token = room.State<MallTokens>().all[room.role];
  if (token.empty()) token = NewSecret();
  return token;
}

// What the service tells

static const json& PackageSold(Room& room, const json& goods, std::size_t place) {
  const json& packages = goods["goodsPkg"]["itemPkgs"];
  // For linked goods the place is ignored: after 2 purchases it is packages[2], the third step. So
  // it must not be asked once the last step is bought, and callers look at what is left first.
  return packages[goods["goodsPkg"]["templateCode"] == Link ? std::size_t(room.Number(kBoughtInMall, int(goods["id"])))
                                                            : place];
}
// Numbered by package from 1, and not by goods: all goods with a choice share these numbers.
// HasPicked or SellForMoney must fill them before ThingsSold reads them.
const NumberName kPickedInMall{"picked in the mall: {0}"};
static List<Ref<PROTO_SOCIAL_GMDP_SHOP::TItem>> ThingsSold(Room& room, const json& goods) {
  List<Ref<PROTO_SOCIAL_GMDP_SHOP::TItem>> things;
  const int kind = goods["goodsPkg"]["templateCode"];
  // Linked goods sell one package at a time, the current step. Of a choice, each package adds only
  // the thing whose itemBizId was picked for it; plain goods add everything.
  const std::size_t packages = kind == Link ? 1 : goods["goodsPkg"]["itemPkgs"].size();
  for (std::size_t i = 0; i < packages; ++i)
    for (const json& thing : PackageSold(room, goods, i)["innerItems"])
      if (kind != Choice ||
          ParseOrZero<std::int64_t>(thing["itemBizId"].get<std::string>()) == room.Number(kPickedInMall, i + 1))
        things.push_back(PROTO_SOCIAL_GMDP_SHOP::TItem{ParseOrZero<std::uint32_t>(thing["itemId"].get<std::string>()),
                                                       std::uint32_t(thing["itemAmount"])});
  return things;
}
// A ship, a look: what would come in her place isn't what he pays for.
static bool HasSomeOf(Room& room, const json& goods) {
  // One thing he has is enough to block the whole, even if the rest would be new to him. For a
  // choice the answer depends on the last picks.
  return AnyOf(ThingsSold(room, goods), [&](auto& thing) { return HasForGood(room, thing->StdID); });
}

const NumberName kSeenInMall{"seen in the mall: {0}"};
// Of a chain, each step has its price: what he was shown may be another one by now.
static int VersionOf(Room& room, const json& goods) {
  constexpr int kSteps = 100;
  // A chain of version 3 with two steps bought has 302. Buying a step thus makes the version he
  // was shown out of date, and Buy turns down an order that still names it.
  const int version = goods["version"];
  return goods["goodsPkg"]["templateCode"] == Link
             ? version * kSteps + int(room.Number(kBoughtInMall, int(goods["id"])))
             : version;
}
struct Sale {   // by the servers' clock
  std::int64_t begins = 0, ends = 0;
};
static Sale SaleToday(Room& room, const json& hours) {
  const std::int64_t midnight = MidnightOf(room.time());
  // Hours holds whole hours after midnight: 12 and 14 give a sale from noon to two. It is worked
  // out anew for each day.
  return {midnight + int(hours[0]) * kHour, midnight + int(hours[1]) * kHour};
}
static bool IsOnSale(Room& room, const json& goods) {
  if (!goods.contains("Hours")) return true;
  const Sale sale = SaleToday(room, goods["Hours"]);
  // The end is not part of the sale: at the very second of it the goods are gone.
  return sale.begins <= room.time() && room.time() < sale.ends;
}
// Takes the goods by value, as it writes into them; the rules shared by everyone must stay as they
// were read.
static json AsShown(Room& room, json goods) {
  // Needs goods fresh from the rules. A chain's version put through this twice would be multiplied
  // twice, and Buy would no longer accept it.
  goods["version"] = VersionOf(room, goods);
  const int bought = int(room.Number(kBoughtInMall, int(goods["id"]))), left = LeftOf(room, goods);
  const bool isChosen = goods["goodsPkg"]["templateCode"] == Choice;   // he may pick what he lacks
  // What is left is looked at first, and the order matters: once a chain is bought to its end
  // there is no current package for HasSomeOf to look into.
  goods["canBuy"] = left > 0 && (isChosen || !HasSomeOf(room, goods)) ? 1 : 0;
  if (goods.contains("limitSell")) {
    goods["limitSell"]["cycleBuyCount"] = bought;
    goods["limitSell"]["cycleRemainBuyCount"] = left;
  }
  // Only weekly goods wait for Monday; all others, even those without a cycle, name the next
  // morning. The clock counts in seconds and the page gets milliseconds, hence the 1000 here and
  // below.
  const std::int64_t nextWeek = MondayOf(room.time()) + 7 * kDay;
  goods["limitSellTimeStamp"] =
      (CycleOf(goods) == Week ? nextWeek : MorningOf(room.time()) + kDay) * 1000;   // it can be bought again
  if (goods.contains("Hours")) {
    const Sale sale = SaleToday(room, goods["Hours"]);
    goods["sellTimeType"] = 3;
    goods["scheduleSellTimeStamp"] = sale.begins * 1000;
    goods["scheduleOffSwitch"] = 1;
    goods["scheduleOffTimeStamp"] = sale.ends * 1000;
    // The third entry of Hours is passed on as it stands, and 0 turns the switch off.
    goods["scheduleSellBeforeShowSwitch"] = goods["Hours"][2] > 0 ? 1 : 0;
    goods["scheduleSellBeforeShowTimeLen"] = goods["Hours"][2];
  }
  const bool isLink = goods["goodsPkg"]["templateCode"] == Link;
  for (int step = 0; json & package : goods["goodsPkg"]["itemPkgs"]) {
    // With 1 bought of three steps the places are -1, 0 and 1, which become the states 1, 2 and 3:
    // behind him, current, still to come. Goods that aren't linked have 0 throughout, so all their
    // packages count as current.
    const int place = isLink ? step++ - bought : 0;
    package["stepState"] = place < 0 ? 1 : place == 0 ? 2 : 3;
    package["boughtState"] = place == 0;
    // Comes before the next line, which lifts the current step's price to the goods themselves,
    // where the price of other goods stands.
    if (!package.contains("pays")) package["pays"] = json::array();
    if (isLink && place == 0) goods["pays"] = package["pays"];
  }
  if (room.Number(kSeenInMall, int(goods["id"]))) goods["isNew"] = 0;
  return goods;
}

static std::string Told(const json& data, const json& extra = nullptr) {
  json answer{{"success", true}, {"msg", "success"}, {"code", 0}, {"data", data}};
  if (!extra.is_null()) answer["extra"] = extra;
  return answer.dump();
}
// Of the captain who asks. Only his own token opens the mall.
template <class Tell>
static std::string AnswerWeb(Room& anyone, WebAsk& ask, Tell tell) {
  const json question = json::parse(ask.body);
  // From here on the room is that of the role named in the question, and its token is the one that
  // counts: another captain's token gets the 401.
  Room room = anyone.To(question.at("user").at("roleKey").get<std::string>());
  if (ask.header("x-access-token") != MallToken(room)) return R"({"success":false,"msg":"no such token","code":401})";
  // Faults are set on the room that took the call, and are played only after the token has passed.
  // Both leave out the answer itself: one sends nothing, the other something that isn't JSON.
  const MallService& service = anyone.State<MallService>();
  if (service.fault == "drop") return "";
  return service.fault == "garbage" ? "<html>" : tell(room, question);
}

static json ShopOf(Room& room, const json& shop) {
  json told = shop;
  told["goodsSortRules"] = {{{"goodsSortRuleCode", 1001}, {"goodsSortRuleCodeDesc", "默认"}, {"defaultBool", true}}};
  told["children"] = json::array();
  told["isNew"] = 0;
  // Calls itself for each child, down to shops that no other names as parent; the rules must not
  // make a shop its own ancestor.
  for (const json& child : MallRules()["shops"])
    if (child["parentStoreId"] == shop["id"]) told["children"].push_back(ShopOf(room, child));
  // Asks AsShown and not the rules, so that goods he has looked at no longer count as new.
  for (const json& goods : MallRules()["goods"])
    if (goods["storeIds"][0] == shop["id"] && AsShown(room, goods).value("isNew", 0)) told["isNew"] = 1;
  // The children are finished by now, so a mark deep in the tree climbs up to its root.
  for (const json& child : told["children"])
    if (child["isNew"] == 1) told["isNew"] = 1;
  return told;
}
static std::string Shops(Room& anyone, WebAsk& ask) {
  return AnswerWeb(anyone, ask, [](Room& room, const json& question) {
    json shops = json::array();
    // A parent of -1 marks a root; the shops below come in through ShopOf.
    for (const json& shop : MallRules()["shops"])
      if (shop["mall"] == question.at("mallId") && shop["parentStoreId"] == -1) shops.push_back(ShopOf(room, shop));
    return Told({{"storeListTree", shops}});
  });
}

// One shop lays out other goods every four hours.
constexpr std::int64_t kShift = 4 * kHour;
static bool IsLaidOut(const Room& room, const json& goods) {
  constexpr std::int64_t kAtOnce = 10;
  enum { Changing = 2 };   // storeTemplateType
  // The goods must name a shop that the rules have, as the result of the search is read at once.
  const json& shop =
      *std::ranges::find(MallRules()["shops"], goods["storeIds"][0], [](auto& one) { return one["id"]; });
  if (shop["storeTemplateType"] != Changing) return true;
  std::int64_t count = 0, place = 0;
  // Finds the place of these goods among those with the same shops. They are in the rules
  // themselves, so the count is at least 1 and can be divided by.
  for (const json& one : MallRules()["goods"])
    if (one["storeIds"] == goods["storeIds"]) {
      if (one["id"] == goods["id"]) place = count;
      ++count;
    }
  // The window moves by ten each shift and wraps around. With 25 goods, shift 2 starts at 20 and
  // shows places 20 to 24 and 0 to 4: place 3 gives (3 - 20 + 25) % 25 = 8 and is in, place 5
  // gives 10 and is out. Ten goods or fewer are all shown.
  const std::int64_t first = room.time() / kShift * kAtOnce % count;
  return (place - first + count) % count < kAtOnce;
}
// Looks one level down only: goods of a child's child aren't found.
static bool IsIn(const json& goods, int shop) {
  if (goods["storeIds"][0] == shop) return true;
  for (const json& child : MallRules()["shops"])
    if (child["id"] == goods["storeIds"][0] && child["parentStoreId"] == shop) return true;
  return false;
}
static json InList(json goods) {   // what can be put together, or is linked, is told in full only by itself
  if (goods["goodsPkg"]["templateCode"] == Plain) return goods;
  // Lifted out before the package is erased, since the page still needs to know the kind.
  goods["templateCode"] = goods["goodsPkg"]["templateCode"];
  goods.erase("goodsPkg");
  return goods;
}
static std::string ListGoods(Room& anyone, WebAsk& ask) {
  return AnswerWeb(anyone, ask, [&](Room& room, const json& question) {
    const int shop = question.at("storeId"), page = question.at("pageNo"), size = question.at("pageSize");
    MallService& service = anyone.State<MallService>();
    if (service.delays.contains(shop)) ask.delay = service.delays[shop];
    json all = json::array(), shown = json::array();
    // Filtered before it is cut into pages, so that the totals count only what he can see.
    for (const json& goods : MallRules()["goods"])
      if (IsIn(goods, shop) && IsLaidOut(room, goods)) all.push_back(AsShown(room, goods));
    // Rounds up: 23 goods at 10 a page make 3 pages, the last with three goods. A page past the
    // end gives an empty list, not an error. The size must not be 0.
    const int count = int(all.size()), pages = (count + size - 1) / size;
    for (int i = (page - 1) * size; i < std::min(count, page * size); ++i) shown.push_back(InList(all[i]));
    // Puts a word where a number belongs in the first goods only; the rest of the answer stays
    // whole.
    if (service.fault == "broken" && !shown.empty()) shown[0]["version"] = "one";
    const json data{{"pageNo", page},       {"pageSize", size},        {"totalCount", count},
                    {"totalPages", pages},  {"hasNext", page < pages}, {"hasPre", page > 1},
                    {"nextPage", page + 1}, {"prePage", page - 1},     {"result", shown}};
    // The same division as in IsLaidOut, so that the time told is the moment the shelves change:
    // five hours into the count it names the eighth.
    const std::int64_t next = (room.time() / kShift + 1) * kShift;
    return Told(data, {{"refreshGoodsConfig",
                        {{"nextGoodsStatusRefreshTime", next},
                         {"isFree", true},
                         {"coinType", 1},
                         {"price", 20},
                         {"remainFreeRefreshCount", 1},
                         {"remainPayRefreshCount", 3}}}});
  });
}
static std::string Detail(Room& anyone, WebAsk& ask) {
  return AnswerWeb(anyone, ask, [](Room& room, const json& question) {
    // Unlike the list, this keeps goodsPkg for every kind, so a choice or a chain can be seen in
    // full here.
    const json* goods = GoodsOf(question.at("biz"));
    return goods ? Told(AsShown(room, *goods)) : std::string(R"({"success":false,"msg":"no such goods","code":404})");
  });
}
static std::string Looked(Room& anyone, WebAsk& ask) {
  return AnswerWeb(anyone, ask, [](Room& room, const json& question) {
    // Set before the trees are built, so that the marks in the answer have already dropped these
    // goods.
    room.Number(kSeenInMall, int(question.at("goodsId"))) = 1;
    json shops = json::array();
    // Takes the roots of all malls, as this question isn't read for a mall.
    for (const json& shop : MallRules()["shops"])
      if (shop["parentStoreId"] == -1) shops.push_back(ShopOf(room, shop));
    return Told({{"storeList", shops}});
  });
}
const WebAnswers kService{{"/api/sas/op/mall/store/v1/list/tree", Shops},
                          {"/api/sas/op/mall/goods/v1/list", ListGoods},
                          {"/api/sas/op/mall/goods/v1/detail", Detail},
                          {"/api/sas/op/mall/goods/v1/clickSubmit", Looked}};

// What the lobby's server does

static void TellWays(Room& room) {
  if (!room.port) return;   // nobody listens, as in most tests
  const std::string gateway = Format("http://127.0.0.1:{0}", room.port("http"));
  TSCM_GMDP_SHOP_INFO malls;
  TSCM_GMDP_SHOP_TOKEN tokens;
  // Reads the flag from the message kept so far and carries it into the new one, which would
  // otherwise lose it.
  const auto hasPage = [&](std::uint32_t type) {   // scenarios say so
    return std::ranges::any_of(room.Kept(SCM_GMDP_SHOP_INFO).Shops,
                               [=](auto& one) { return one->Type == type && one->IsH5WebShop; });
  };
  for (const std::uint32_t type : {1u, 2u}) {
    // The entrances below build their AppID in the same way from their type; the two must match
    // for an entrance to lead to its mall and token.
    const std::string app = Format("standin-{0}", type);
    malls.Shops.push_back(TShopInfo{.IsOpen = true,
                                    .WebShopGateWayURL = gateway,
                                    .H5WebShopUrl = gateway + "/mall/page?from=game",
                                    .IsH5WebShop = hasPage(type),
                                    .Env = "standin",
                                    .AppID = app,
                                    .Type = type});
    tokens.ShopTokens.push_back(
        TShopToken{.AppID = app, .Token = MallToken(room), .ExpiredTime = std::uint32_t(room.time() + kDay)});
  }
  TSCM_GMDP_SHOP_SWITCH ways;
  for (const json& way : MallRules()["entrances"])
    ways.ShopSwitchs.push_back(TShopSwitch{.ClientDisplayPosition = way["place"].dump(),
                                           .MallID = way["mall"].dump(),
                                           .StoreID = way["shop"].dump(),
                                           .AppID = Format("standin-{0}", way["type"].dump()),
                                           .Type = std::uint32_t(way["type"])});
  room.Send(SCM_GMDP_SHOP_INFO, malls);
  room.Send(SCM_GMDP_SHOP_TOKEN, tokens);
  room.Send(SCM_GMDP_SHOP_SWITCH, ways);
}
static void GiveFirstCoins(Room& room) {
  // Adds an entry without looking for an older one, which suits an event of the first login but
  // not one that repeats.
  room.Kept(PROTO_ROLE::SM_UPDATE_CURRENCY_INFO)
      .Currencys.push_back(PROTO_ROLE::TCurrency{.CurrencyType = kMallCoin, .CurrencyNum = 500});
}
template <int cycle>
static void BeginAnew(Room& room) {
  // The cycle is a template argument, so that each version is a plain function that fits the list
  // of events. Goods sold once belong to no event and keep their count.
  for (const json& goods : MallRules()["goods"])
    if (CycleOf(goods) == cycle) room.Number(kBoughtInMall, int(goods["id"])) = 0;
}
const Events kMall{
    {FirstLogin, GiveFirstCoins}, {EachLogin, TellWays}, {EachMorning, BeginAnew<Day>}, {EachMonday, BeginAnew<Week>}};

using GoodsDelivery = bool (*)(Room&, std::uint32_t);
// Held inside a function because SoldInMall objects elsewhere may be built before this file's own
// globals; the list comes to be at its first use.
static List<GoodsDelivery>& Deliveries() {
  static List<GoodsDelivery> all;
  return all;
}
SoldInMall::SoldInMall(GoodsDelivery deliver) { Deliveries().push_back(deliver); }

static json PriceOf(Room& room, const json& goods) {
  // A chain is paid by the price of its current step. Only the first entry of pays counts.
  return goods["goodsPkg"]["templateCode"] == Link ? PackageSold(room, goods, 0)["pays"][0] : goods["pays"][0];
}

static bool Sell(Room& room, const json& goods, std::uint32_t count) {   // false: he has nothing of it
  enum : std::uint32_t { kAsList = 1, kInWords };
  // The things must be listed before the count is raised below: for a chain the raised count would
  // already point to the next step.
  TSCM_GMDP_SHOP_BUY_RESULT result{
      .GoodsID = goods["id"], .IsSuccess = true, .Items = ThingsSold(room, goods), .ShowType = kAsList};
  // Multiplied in the result itself, so that what he is told and what he is given agree: 3 times
  // 50 is 150 in both.
  for (const auto& item : result.Items) item->Num *= count;
  room.Number(kBoughtInMall, int(goods["id"])) += count;
  for (const auto& item : result.Items) Give(room, item->StdID, item->Num);
  bool isFine = true;
  // The &= lets every delivery run, even after one has said no. By then the count is raised and
  // the things are given, so false doesn't undo the sale; it tells SellForMoney to give the worth
  // of the money.
  for (const GoodsDelivery deliver : Deliveries()) isFine &= deliver(room, goods["id"]);
  if (result.Items.empty()) result.ShowType = kInWords;
  room.Send(SCM_GMDP_SHOP_BUY_RESULT, result);
  return isFine;
}

static void Refuse(Room& room, std::uint32_t goods, const std::string& why) {
  room.Send(SCM_GMDP_SHOP_BUY_RESULT, {.GoodsID = goods, .ErrorType = 2, .Msg = why});
}
static bool HasThing(const json& package, std::int64_t id) {
  return std::ranges::any_of(package["innerItems"], [=](const json& thing) {
    return ParseOrZero<std::int64_t>(thing["itemBizId"].get<std::string>()) == id;
  });
}
static bool HasPicked(Room& room, const json& goods, const TCSM_GMDP_SHOP_BUY& ask) {   // one thing of each package
  if (goods["goodsPkg"]["templateCode"] != Choice) return true;
  const json& packages = goods["goodsPkg"]["itemPkgs"];
  // Cleared first, as the numbers may still hold picks from other goods; a package he left out
  // then has 0 and fails the check below. If a package is named twice, the later pick counts.
  for (std::size_t i = 1; i <= packages.size(); ++i) room.Number(kPickedInMall, i) = 0;
  for (const auto& pick : ask.SelectItems) room.Number(kPickedInMall, pick->PkgSortNo) = pick->ItemBizID;
  for (std::size_t i = 1; i <= packages.size(); ++i)
    if (!HasThing(packages[i - 1], room.Number(kPickedInMall, i))) return false;
  return true;
}
// Until the money comes he may order the same goods again, with other things in them.
static int PicksOf(const json& goods) {
  return goods["goodsPkg"]["templateCode"] == Choice ? int(goods["goodsPkg"]["itemPkgs"].size()) : 0;
}
static void KeepChoice(Room& room, const json& goods) {
  // Place 0 holds the step and the picks follow from 1, the same numbering that SellForMoney reads
  // back.
  ChosenInOffer(room, 0) = room.Number(kBoughtInMall, int(goods["id"]));   // the step
  for (int i = 1; i <= PicksOf(goods); ++i) ChosenInOffer(room, i) = room.Number(kPickedInMall, i);
}
static void Buy(Room& room, const TCSM_GMDP_SHOP_BUY& ask) {
  const json* goods = GoodsOf(ask.GoodsID);
  if (!goods) return room.Send(SCM_ERROR, {.error = PROTO_ERROR::eError_GMDPShop_BuyData});
  // Comes before the other checks on the goods: if what he saw has changed, he should hear of that
  // and not of a limit. It goes out as an error code, not in words.
  if (int(ask.Version) != VersionOf(room, *goods))
    return room.Send(SCM_GMDP_SHOP_BUY_RESULT,
                     {.GoodsID = ask.GoodsID, .ErrorCode = PROTO_ERROR::eError_Shop_PriceError});
  if (!IsLaidOut(room, *goods) || !IsOnSale(room, *goods))
    return Refuse(room, ask.GoodsID, Spoken("已下架|No longer on sale"));
  // Compared in 64 bits, so that a huge number stays huge instead of turning negative and slipping
  // under the limit.
  if (ask.Num < 1 || std::int64_t(ask.Num) > LeftOf(room, *goods))
    return Refuse(room, ask.GoodsID, Spoken("限购|No more for you"));
  // Must precede the next check, since HasSomeOf judges a choice by the picks stored here.
  if (!HasPicked(room, *goods, ask)) return Refuse(room, ask.GoodsID, Spoken("未选满|Choose more"));
  if (HasSomeOf(room, *goods)) return Refuse(room, ask.GoodsID, Spoken("你已拥有其中的物品|You have this already"));
  const json price = PriceOf(room, *goods);
  // Nothing is given or counted yet. The permission and the choice are stored, and SellForMoney
  // finds them when the payment arrives. With the outcome "silent" he gets no answer at all.
  if (price["payMethod"] == Money) {
    if (room.State<Store>().outcome == "silent") return;
    Allow(room, Offer::Mall, ask.GoodsID);
    KeepChoice(room, *goods);
    return room.Send(SCM_GMDP_SHOP_RECHARGE, {.PayType = 1, .OrderID = NewOrder(room)});
  }
  if (price["payMethod"] == Coins) {
    // The price is in hundredths: 600 is 6 coins, and for three pieces 18. The division comes
    // first and drops any remainder.
    const std::uint32_t coin = price["coinType"], amount = Times(std::uint32_t(price["coinPriceFen"]) / 100, ask.Num);
    if (!CanPay(room, coin, amount)) return Refuse(room, ask.GoodsID, Spoken("余额不足|Too little money"));
    Pay(room, coin, amount);
  }
  Sell(room, *goods, ask.Num);
}
// Read only when an order has no stored choice, so that its step can still be found.
const NumberName kStepBefore{"step ordered in the mall: {0}"};   // by earlier versions
static void SellForMoney(Room& room, const PROTO_RECHARGE::TItemInfo& product) {
  const std::uint32_t id = Allowed(room, Offer::Mall);
  const json* goods = GoodsOf(id);
  if (!goods) return;
  // Only goods sold once are held to their limit here; daily and weekly ones are delivered even if
  // the count has been used up meanwhile.
  if (CycleOf(*goods) == Once && LeftOf(room, *goods) < 1) return GiveWorthOf(room, product);   // he has paid twice
  const bool hasChosen = HasChosenInOffer(room);
  std::int64_t& bought = room.Number(kBoughtInMall, id);   // a new day may have begun since he ordered
  // The first is a copy that outlives the changes to the count; it is needed to put the count back
  // at the end.
  const std::int64_t now = bought, ordered = hasChosen ? ChosenInOffer(room, 0) : room.Number(kStepBefore, id);
  const bool isOld = (*goods)["goodsPkg"]["templateCode"] == Link && now != ordered;
  // Say he ordered at step 2 and a new day set the count to 0. It goes back to 2 for the sale, so
  // that he gets the third package, the one he paid for.
  if (isOld) bought = ordered;
  // Brings back the picks of this order, as a later one may have overwritten the shared numbers.
  for (int i = 1; hasChosen && i <= PicksOf(*goods); ++i) room.Number(kPickedInMall, i) = ChosenInOffer(room, i);
  // If he has some of it already, the sale isn't begun and he gets the worth instead. An order for
  // money sells one piece.
  if (HasSomeOf(room, *goods) || !Sell(room, *goods, 1)) GiveWorthOf(room, product);   // he may have got it since
  // Takes back the borrowed step along with the one the sale added, so that the new day's chain
  // stays where it was. If the step hadn't changed, the sale's own count stands.
  if (isOld) bought = now;
}
const Paid kPaid{SellForMoney};
const Answers kPurchases{{CSM_GMDP_SHOP_BUY, Buy}};
}
