// Offers products, numbers orders, and delivers what the store was paid for.
#include "tools/standin/servers/topics/shops/payments.h"

#include <nlohmann/json.hpp>
#include <set>

#include "core/device/edition.h"
#include "engine/lang/parse.h"
#include "messages/PROTO_RECHARGE.h"
#include "messages/PROTO_ROLE.h"
#include "messages/PROTO_ROOM_MAIN.h"
#include "messages/PROTO_VIP.h"
#include "messages/WARSHIP.h"
#include "tables/StdBourseRecharge.h"
#include "tables/StdVip.h"
#include "tools/standin/servers/world/clock.h"
#include "tools/standin/servers/world/deeds.h"
#include "tools/standin/servers/world/lists.h"
#include "tools/standin/servers/world/moods.h"
#include "tools/standin/servers/world/purse.h"
#include "tools/standin/servers/world/real_money.h"
#include "tools/standin/servers/world/told_again.h"
#include "tools/standin/servers/world/web.h"
using namespace PROTO_RECHARGE;

namespace standin {
using ProductDelivery = void (*)(Room&, const TItemInfo&);
// Products are delivered by features in other files, each with a global Paid object. The list is a
// local static, built at the first call, because the order in which globals of different files are
// initialized isn't fixed: a feature may register before the globals here exist.
static List<ProductDelivery>& PaidDeliveries() {
  static List<ProductDelivery> all;
  return all;
}
Paid::Paid(ProductDelivery deliver) { PaidDeliveries().push_back(deliver); }
// Kept apart from the deliveries because Sell calls these with the plain room: what they send
// doesn't count as something that has come.
static List<ProductDelivery>& Onlookers() {
  static List<ProductDelivery> all;
  return all;
}
PaymentSeen::PaymentSeen(ProductDelivery see) { Onlookers().push_back(see); }

bool IsSparedOffers(Room& room) {
  constexpr int kDays = 7;
  // Without a role his age is unknown. He then counts as new, and CreateTime isn't read through an
  // empty reference.
  const auto& role = room.Kept(PROTO_ROLE::SM_ROLE_INFO).RoleInfo;
  return !role || MorningsBetween(role->CreateTime, room.time()) < kDays;
}

// One number holds three: request * 100'000'000'000 + offer * 1'000'000'000 + id. The third
// request, for a DailyPack (4) with id 57, is 304'000'000'057. So an id has to stay below a
// thousand million, and an Offer below 100, or they spill into their neighbours.
constexpr std::int64_t kOffer = 1'000'000'000, kRequest = 100 * kOffer;
const NumberName kAllowed{"allowed to buy"}, kRequests{"requests to buy"}, kChosen{"chosen for request {0}: {1}"};
// Every call takes a new request number, even for the same offer and id, so that its choices start
// out apart from earlier ones. A later call replaces what was allowed before, unless NewOrder has
// already carried it off.
void Allow(Room& room, Offer offer, std::uint32_t id) {
  room.Number(kAllowed) = ++room.Number(kRequests) * kRequest + int(offer) * kOffer + id;
}
std::uint32_t Allowed(Room& room, Offer offer) {
  // The remainder drops the request: 304'000'000'057 leaves 4'000'000'057, whose quotient by
  // kOffer is 4 and whose remainder is 57.
  const std::int64_t allowed = room.Number(kAllowed) % kRequest;
  return allowed / kOffer == int(offer) ? std::uint32_t(allowed % kOffer) : 0;
}
// The choices are filed under the request inside kAllowed. Call it after Allow while he chooses;
// during a delivery SellByOrder has put the order's own number there, and the same call finds what
// he chose for that order.
std::int64_t& ChosenInOffer(Room& room, int place) {
  return room.Number(kChosen, room.Number(kAllowed) / kRequest, place);
}
bool HasChosenInOffer(Room& room) { return room.Number(kAllowed) >= kRequest; }
static std::uint32_t WorthOf(const TItemInfo& product) {
  constexpr std::uint32_t kCentsADiamond = 10;
  // Rounds down: a price of 499 is worth 49 diamonds.
  return product.Price / kCentsADiamond;
}
void GiveWorthOf(Room& room, const TItemInfo& product) {
  Earn(room, WARSHIP::ECurrencyType_SuperDiamond, WorthOf(product));
}

const NumberName kTimesPaid{"paid: {0}"}, kOfferEnds{"offer {0} ends"}, kNextEnd{"the next offer ends"};
constexpr std::uint64_t kAlways = ~0ull;
// Some are there for a few hours of each week.
static std::uint64_t TimeLeft(Room& room, const TItemInfo& product, std::int64_t now) {
  // Products without a time limit get the largest value, so that they never win the search for the
  // soonest end in OfferProducts.
  if (!product.reValidTime) return kAlways;
  std::int64_t& ends = room.Number(kOfferEnds, product.ItemID);
  // The time starts to run when he is first shown the product, and the end then stays put until
  // BeginOffers sets it to 0.
  if (!ends) ends = room.time() + std::int64_t(product.reValidTime);
  // An end that has passed has to become 0, which Products takes for "over". A negative difference
  // would turn into a huge unsigned number and look like an offer without end.
  return std::uint64_t(std::max<std::int64_t>(ends - now, 0));
}
// The products as they stood at the given moment, with what this captain has left of each.
// TakePayment passes the time of the order, so that an offer which ended while he was paying can
// still be paid for.
static List<TItemInfo> Products(Room& room, std::int64_t now) {
  List<TItemInfo> products;
  for (const ServerRow& row : ServerList("shops/server/products")) {
    TItemInfo product = row.As<TItemInfo>();
    // From here on the field holds the seconds left, no longer the length of the offer.
    product.reValidTime = TimeLeft(room, product, now);
    if (!product.reValidTime) continue;
    // Counted after the ended offers are skipped, so the indexes run from 1 without gaps.
    product.Index = std::uint32_t(products.size()) + 1;
    product.ProjectID = ParseOrZero<std::uint32_t>(VeridaSDKTypeDefine::GetProjectID());   // of clients built with it
    product.isFirstBuy = product.isFirstBuy && room.Number(kTimesPaid, product.ItemID) == 0;
    products.push_back(product);
  }
  return products;
}
static List<TItemInfo> Products(Room& room) { return Products(room, room.time()); }
static void OfferProducts(Room& room) {
  TSM_ITEM_LIST list;
  std::uint64_t left = kAlways;
  for (const TItemInfo& product : Products(room)) {
    list.Items.push_back(product);
    left = std::min(left, product.reValidTime);
  }
  // The soonest end is noted for EndOffers. With 7200 and 300 seconds left it is 300 seconds from
  // now; 0 means that nothing on the list will end.
  room.Number(kNextEnd) = left == kAlways ? 0 : room.time() + std::int64_t(left);
  room.Send(SM_ITEM_LIST_CLEAR);
  room.Send(SM_ITEM_LIST, list);
}
static void EndOffers(Room& room) {
  // At that second TimeLeft gives 0 for the ended product, so the new list lacks it and the next
  // end is taken from the others. That is why the list goes out once for an end and not every
  // second.
  if (const std::int64_t next = room.Number(kNextEnd); next && next <= room.time()) OfferProducts(room);
}
static void BeginOffers(Room& room) {
  for (const ServerRow& row : ServerList("shops/server/products"))
    if (row.Number("reValidTime")) room.Number(kOfferEnds, row.Words("ItemID")) = 0;
  // Has to follow the loop: with their ends at 0, TimeLeft gives the limited offers their full
  // time again.
  OfferProducts(room);
}

const NumberName kOrdered{"allowed by order {0}"}, kLastOrdered{"allowed by the last order"},
    kOrderedAt{"time of order {0}"};
std::string NewOrder(Room& room) {
  // Starts at 0 again with each run. The time in the number keeps runs apart, and the loop below
  // goes on counting if a number was used all the same.
  static int orders = 0;
  std::string order;
  // Such as "1001-1700000000-3". HasOrdered needs the role and the dash in front.
  do order = Format("{0}-{1}-{2}", room.role, room.time(), ++orders);
  while (room.Number(kOrderedAt, order));   // a clock can be set back
  // The order takes along what he was allowed and leaves 0, so a further order can't use the same
  // permission. The copy under kLastOrdered is for StoresOrder.
  room.Number(kOrdered, order) = room.Number(kLastOrdered) = std::exchange(room.Number(kAllowed), 0);
  // Also marks the number as used for the loop above, and tells TakePayment which products were on
  // offer.
  room.Number(kOrderedAt, order) = room.time();
  return room.State<Store>().lastOrder = order;
}
std::int64_t OrderedAt(Room& room) {
  // Set only while SellByOrder delivers; at other times the answer is the present.
  const std::int64_t ordered = room.State<Store>().orderedAt;
  return ordered ? ordered : room.time();
}
static std::string StoresOrder(Room& room) {   // in place of the last one
  // The last order has emptied kAllowed. Without putting its content back, the store's own order
  // would carry 0 and the delivery wouldn't know which offer was meant.
  room.Number(kAllowed) = room.Number(kLastOrdered);
  return NewOrder(room);
}
static void NumberOrder(Room& room) {
  if (room.State<Store>().outcome == "silent") return;
  room.Send(PROTO_ROOM_MAIN::SM_ORDER_ID, {.OrderID = NewOrder(room)});
}

// exp holds only what counts towards the next level, so each step up subtracts its cost. At level
// 0 with 50 points, 100 more and a first step that costs 120 lead to level 1 with 30 left. One
// payment can climb several levels.
void AddVip(Room& room, std::uint32_t points) {
  auto& vip = room.Kept(PROTO_VIP::SM_VIP_LEVEL);
  const std::uint32_t before = vip.level;
  vip.exp += points;
  for (auto step = GetMetaData<StdVip>(int(vip.level) + 1);
       step && int(vip.exp) >= step->lvUpNeedExp && step->lvUpNeedExp; step = GetMetaData<StdVip>(int(vip.level) + 1)) {
    if (!FindMetaData<StdVip>(int(vip.level) + 2)) break;   // the last level has nothing above
    vip.exp -= std::uint32_t(step->lvUpNeedExp);
    ++vip.level;
  }
  room.Send(PROTO_VIP::SM_VIP_LEVEL, vip);
  // Once for a payment, even if it brought several levels, and after the client knows the new one.
  if (vip.level > before) Happen(EachVipLevel, room);
}
static void SellDiamonds(Room& room, const TItemInfo& product) {
  if (!product.Diamond) return;
  // isFirstBuy was worked out by Products before Sell counted this payment, so it still holds for
  // the first one. With 60 diamonds, 60 extra at first and 6 later, he gets 120, then 66.
  Earn(room, WARSHIP::ECurrencyType_SuperDiamond,
       product.Diamond + (product.isFirstBuy ? product.GiveDiamonds : product.NormalGiveDiamonds));
}
static void SellBlackDiamonds(Room& room, const TItemInfo& product) {
  for (const auto [id, row] : GetMetaDataMap<StdBourseRecharge>())
    if (row->RechargeId == product.Type_ID) GiveAll(room, row, "item_id_", "item_num_");
}
const Paid kDiamonds{SellDiamonds}, kBlackDiamonds{SellBlackDiamonds};

// Each registered delivery looks at the product and brings its own part. If none of them sends
// anything, he gets the worth in diamonds, so no payment passes without a return.
static void Sell(Room& room, const TItemInfo& product) {
  room.Send(SM_RECHARGE_SUCCESS, {.ItemID = product.ItemID, .PayPrice = product.Price});
  ++room.Number(kTimesPaid, product.ItemID);
  room.Send(SM_ITEM_STATUS, {.ItemID = product.ItemID, .isFirstBuy = false});
  // Shared, because the function below holds it by value and may be copied along with the room.
  const auto hasCome = std::make_shared<bool>();   // whoever delivers something tells him
  // Deliveries get a copy of the room whose send notes that something was said. A delivery has to
  // send through the room it is handed: otherwise its goods seem not to have come, and he gets
  // their worth on top.
  Room watched = room;
  watched.send = [=, send = room.send](Command command, const std::string& body) {
    *hasCome = true;
    send(command, body);
  };
  const LateGains late(room);   // his game may have ended before the store's word came
  {
    const PaidPack pack(room, WARSHIP::ECurrencyType_SuperDiamond, WorthOf(product));
    for (const ProductDelivery deliver : PaidDeliveries())
      Guard("what he has paid for", [&] { deliver(watched, product); });   // the rest of it comes, and comes once
  }
  if (!*hasCome) GiveWorthOf(room, product);
  for (const ProductDelivery see : Onlookers()) Guard("who counts payments", [&] { see(room, product); });
  // A price of 499 makes 49 VIP points here and counts as 4 for the goals below.
  AddVip(room, product.Price / 10);
  for (const Goal goal : {Goal::TOP_UP, kOnePayment}) Did(room, goal, product.Price / 100);
}

static void SellByOrder(Room& room, const TItemInfo& product, const std::string& order) {
  std::int64_t& allowed = room.Number(kAllowed);   // he may ask for something else already
  // Deliveries ask Allowed and ChosenInOffer, which read kAllowed. So the order's content stands
  // there while Sell runs, and what he has asked for since is put back afterwards. Anything that a
  // delivery allows in between is overwritten by that.
  const std::int64_t next = std::exchange(allowed, room.Number(kOrdered, order));
  room.State<Store>().orderedAt = room.Number(kOrderedAt, order);
  Sell(room, product);
  // The store is shared by all captains; a time left here would pass for the order time of later
  // calls to OrderedAt.
  room.State<Store>().orderedAt = 0;
  allowed = next;
}

const NumberName kSold{"sold by order {0}"}, kLostAnswers{"lost answers to order {0}"};
// Whoever sits on the way to the store may write another role into the payment.
static bool HasOrdered(const Room& room, const std::string& order) {   // its number begins with who did
  // The dash belongs to the comparison: without it role 12 could claim the orders of role 123.
  return !room.role.empty() && order.starts_with(room.role + "-");
}
std::string TakePayment(Room& anyone, const std::string& text) {
  const auto order = nlohmann::json::parse(text);
  const std::string number = order.value("orderId", ""), outcome = anyone.State<Store>().outcome;
  Room room = anyone.To(order.at("roleId").get<std::string>());
  if (!HasOrdered(room, number)) return nlohmann::json{{"state", "refused"}}.dump();
  // A payment that is told again is answered with "paid" but not delivered again, even if the
  // scenario has changed since.
  const bool isSold = room.Number(kSold, number);
  // Only the answer gets lost, not the goods: the sale below still takes place. For "lost" the
  // counter is 0 at the first telling alone, so the second one is answered.
  const bool isLost = outcome == "mute" || (outcome == "lost" && room.Number(kLostAnswers, number)++ == 0);
  static const std::set<std::string> takes{"paid", "twice", "lost", "mute"};
  // Other outcomes, such as "refused" or "cancelled", are handed to the client as they are, and
  // nothing is sold.
  std::string state = isSold || takes.contains(outcome) ? "paid" : outcome;
  if (state == "paid" && !isSold) {
    state = "refused";   // unless he pays for something that there is, or was when he ordered
    const std::int64_t ordered = room.Number(kOrderedAt, number);
    for (const TItemInfo& product : Products(room, ordered ? ordered : room.time()))
      if (order.at("itemId") == ToText(product.ItemID) && product.Price == order.at("amount") &&
          order.value("currency", ToText(product.CurrencyName)) == ToText(product.CurrencyName)) {
        SellByOrder(room, product, number);
        room.Number(kSold, number) = 1;
        state = "paid";
      }
  }
  const auto& save = anyone.State<RealMoney>().save;   // also when it is told again: the disk may have been full
  // If saving fails the answer stays empty, so the client may ask again. The order is marked as
  // sold by then, and the next telling only tries to save.
  const bool isKept = state != "paid" || !save || save();
  return isLost || !isKept ? "" : nlohmann::json{{"state", state}}.dump();
}

static void NumberVivoOrder(Room& room, const TCM_VIVO_CREATE& ask) {
  // The price in the answer is the one on the product list. An item that isn't on offer to him now
  // gets no answer and uses up no order number.
  for (const TItemInfo& product : Products(room))
    if (product.ItemID == ask.ItemID)
      room.Send(SM_VIVO_CREATE,
                {.ItemID = ask.ItemID, .Price = product.Price, .accessKey = "standin", .transNo = StoresOrder(room)});
}

static void NumberSamsungOrder(Room& room, const TCM_SAMSUNG_CREATE& ask) {
  for (const TItemInfo& product : Products(room))
    if (product.ItemID == ask.ItemID)
      room.Send(SM_SAMSUNG_CREATE, {.ItemID = ask.ItemID, .Price = product.Price, .transNo = StoresOrder(room)});
}

const Answers kNumbers{{PROTO_ROOM_MAIN::CM_GET_ORDER_ID, NumberOrder},
                       {CM_VIVO_CREATE, NumberVivoOrder},
                       {CM_SAMSUNG_CREATE, NumberSamsungOrder}};
const Events kProducts{{EachLogin, OfferProducts}, {EachSecond, EndOffers}, {EachMonday, BeginOffers}};
const WebAnswers kLaunchersStore{{"/pay", [](Room& anyone, WebAsk& ask) { return TakePayment(anyone, ask.body); }}};
const Moods kStoreMoods{
    {"store", [](Room& anyone, const std::string& outcome) { anyone.State<Store>().outcome = outcome; }}};
}
