// Tiers, month card, items and vouchers, in this order.
#include "data/prices/draws.h"

#include <cmath>

#include "data/tables/queries.h"
#include "messages/PROTO_POKEMON.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreConsume.h"
#include "tables/StdLotteryCoreDiscount.h"
#include "tables/StdLotteryShop.h"
#include "tables/StdLuckyShootingActivity.h"
#include "tables/StdLuckyShootingConsumption.h"
#include "tables/StdPokemonCost.h"
#include "tables/StdPokemonWay.h"
#include "tables/StdStarCardPray.h"
#include "tables/StdStarCardPrayCost.h"

// Lotteries

using Part = PricedDraw::Part;
using Consume = Row<StdLotteryCoreConsume>;

void PricedDraw::ReduceTo(int tenthsLeft) {
  // Rounds down: 15 at 5 tenths leaves 7. The number in before stays as it was.
  for (Part& part : parts) part.count = part.count * tenthsLeft / 10;
}

static int OfficeTier(const List<int>& firstDraws, int drawn) {   // they end at a gap; one tier has both prices
  int tier = 0;
  // Keeps the reached tier with the largest first draw, so the columns needn't rise. With 1, 11
  // and 51 and ten draws done, the next draw is the 11th, and tier 2 wins.
  for (int n = 1; n <= int(firstDraws.size()) && firstDraws[n - 1] > 0; ++n)
    if (firstDraws[n - 1] <= drawn + 1 && (!tier || firstDraws[n - 1] > firstDraws[tier - 1])) tier = n;
  return std::max(tier, 1);
}
// The highest tier that the draw reaches, and that has a price of that kind.
static int TierOf(const Consume& consume, int drawn, const char* price, DrawRule rule) {
  const List<int> firstDraws = GetPropertyList<int>(consume, "LotteryConsume");
  if (rule == DrawRule::Office) return OfficeTier(firstDraws, drawn);
  // Goes down from the last tier, so the first hit is the highest. A tier without this kind of
  // price is passed over, which is why items and money can come from different tiers.
  for (int tier = int(firstDraws.size()); tier > 0; --tier)
    if (const int first = firstDraws[tier - 1]; first > 0 && drawn + 1 >= first)
      if (NumberedColumn(consume, price, tier) > 0) return tier;
  return 1;
}

constexpr int kWhole = 10000;   // of a month card's discount
// The share is in ten-thousandths and rounds down: 10 items at 8500 are 8.
static Part ItemsOf(const Consume& consume, int drawn, int share, DrawRule rule) {
  const int tier = TierOf(consume, drawn, "ConsumeItemID", rule);
  return {.itemId = NumberedColumn(consume, "ConsumeItemID", tier),
          .count = NumberedColumn(consume, "ConsumeItemCnt", tier) * share / kWhole};
}
static Part MoneyOf(const Consume& consume, int drawn, int share, DrawRule rule) {
  const int tier = TierOf(consume, drawn, "ConsumeMoneyType", rule);
  return {.currency = NumberedColumn(consume, "ConsumeMoneyType", tier),
          .count = NumberedColumn(consume, "ConsumeMoneyCnt", tier) * share / kWhole};
}
// Picks by ConsumeType what is asked for. The two fixed kinds don't look at what he holds; the
// others take items if he has enough, and otherwise money or a mix.
static List<Part> PartsOf(const Consume& consume, Part items, Part money, const HeldItems& held) {
  enum { Money = 1, Items, ItemsElseMoney, ItemsThenMoney };
  if (consume->ConsumeType == Money) return {money};
  if (consume->ConsumeType == Items) return {items};
  if (!FindMetaData<StdItem_Stuff>(items.itemId)) return {money};   // the rules name none
  const int has = held(items.itemId);
  if (has >= items.count) return {items};
  // RecycleCnt is the divisor below, so a row without one falls back to money alone.
  if (consume->ConsumeType != ItemsThenMoney || consume->RecycleCnt < 1) return {money};
  items.count = has;
  // The money for one piece, times the pieces that he lacks: with a RecycleCnt of 10, 1500 money
  // and 4 items held, he pays the 4 items and 6 * 150 = 900.
  money.count = (consume->RecycleCnt - has) * (money.count / consume->RecycleCnt);
  return has > 0 ? List<Part>{items, money} : List<Part>{money};
}
// IsFree and IsMixed go by the number of parts, so a part that costs nothing has to leave the
// list.
static void DropFreeParts(PricedDraw& price) {
  std::erase_if(price.parts, [](auto& part) { return part.count < 1; });
}

PricedDraw PriceOfLottery(const StdLotteryCoreConsume& row, DrawRule rule, int drawn, bool hasCard,
                          const HeldItems& held) {
  constexpr int kFull = 100;   // per cent that the first draw leaves to pay; its tier has that price
  const bool isOffice = rule == DrawRule::Office;
  // Only 0 changes what is paid here: the draw is free and has no parts. Any other value below
  // kFull just goes into tenths and keeps vouchers out.
  const int firstShare = isOffice && drawn == 0 ? std::min(row.ShowDisCount, kFull) : kFull;
  if (firstShare == 0) return {};
  const int share = isOffice && hasCard && row.CardID > 0 && row.CardDiscount > 0 ? row.CardDiscount : kWhole;
  const Consume consume(&row);
  // The rebate is told in tenths: a firstShare of 50 gives 5, a card's share of 8500 gives 8.5.
  PricedDraw price{
      .parts = PartsOf(consume, ItemsOf(consume, drawn, share, rule), MoneyOf(consume, drawn, share, rule), held),
      .tenths = firstShare < kFull ? float(firstShare) / 10 : float(share) / 1000,
      .takesVouchers = firstShare == kFull};
  DropFreeParts(price);
  // Set after the card's rebate and before any voucher, since UseVoucher counts from it.
  for (Part& part : price.parts) part.before = part.count;
  return price;
}

List<int> VouchersOf(const StdLotteryCoreConsume& row, DrawRule rule) {
  const auto list = FindMetaData<StdLotteryCoreDiscount>(row.DiscountItem);
  List<Row<StdItem_Stuff>> vouchers;
  for (const int id : list ? GetPropertyList<int>(list, "discount_item") : List<int>()) {
    if (id < 1 && rule == DrawRule::Office) break;
    if (const auto voucher = FindMetaData<StdItem_Stuff>(id)) vouchers.push_back(voucher);
  }
  // Sorts by the tenths that UseVoucher leaves to pay. Under the plain rule the order of the table
  // stands.
  if (rule == DrawRule::Office) vouchers = SortedBy(&StdItem_Stuff::item_to_xxx_param1, vouchers);
  List<int> ids;
  for (const auto& voucher : vouchers) ids.push_back(voucher->id);
  return ids;
}
void UseVoucher(PricedDraw& price, int voucher, DrawRule rule) {
  const auto row = FindMetaData<StdItem_Stuff>(voucher);
  if (!row || !price.takesVouchers) return;
  const int tenths = row->item_to_xxx_param1;
  bool isCheaper = false;
  // Each count comes from before and not from the last count, so a second call doesn't put one
  // voucher's rebate on top of another's.
  for (Part& part : price.parts) {
    // Money rounds down and items of the office round up: 15 at 9 tenths are 13 money, but 14
    // items. A single item stays 1 and so gets no cheaper. Items under the plain rule keep their
    // count.
    if (part.currency)
      part.count = part.before * tenths / 10;
    else if (rule == DrawRule::Office)
      part.count = (part.before * tenths + 9) / 10;   // a part of an item is a whole one
    isCheaper |= part.count < part.before;
  }
  DropFreeParts(price);
  // Leaves voucher at 0, so that none is named for a price that it doesn't lower.
  if (!isCheaper) return;
  price.voucher = std::uint32_t(voucher);
  price.voucherTenths = tenths;
}

// Looks through the tabs for one of a kind up to highestKind that has the lottery among its pages.
static bool IsPageOfOffice(int lottery, int highestKind) {   // its tabs have kinds from 1 on
  return bool(FirstRow<StdLotteryShop>([=](const StdLotteryShop& tab) {
    return tab.Type <= highestKind &&
           GetPropertyList<int>(Row<StdLotteryShop>(&tab), "LotteryShopPage").Contains(lottery);
  }));
}
bool CountsAllTogether(int lottery) { return IsPageOfOffice(lottery, 2); }
DrawRule DrawRuleOf(const StdLotteryCore& lottery) {
  constexpr int kChests = 10, kAny = 99;
  // A chest is known by its own type, whatever tab it is on; the others need a tab that lists
  // them.
  return lottery.Type == kChests || IsPageOfOffice(lottery.Id, kAny) ? DrawRule::Office : DrawRule::Plain;
}

// Pets and star cards

static Row<StdItem_Stuff> TicketOf(int type, int ticket, const List<int>& ways) {   // none: it isn't one for that
  // The result is empty for no ticket as well as for a wrong one, so callers test the number of
  // the ticket, too, to tell them apart.
  const auto item = FindMetaData<StdItem_Stuff>(ticket);
  return item && item->item_type == type && ways.Contains(item->item_to_xxx_param1) ? item : Row<StdItem_Stuff>();
}

static int TenthsOfPets(int way, int cardTenths) {   // the card makes ten draws cheaper
  const auto row = FindMetaData<StdPokemonWay>(way);
  if (!row) return 10;
  const int usual = row->discount > 0 ? row->discount : 10;   // above it: dearer
  // The two rebates don't add up; the lower one counts. With 9 usual and 8 by card, ten draws cost
  // 8 tenths and a single one 9.
  return way == PROTO_POKEMON::ELotteryWay_ten ? std::min(usual, cardTenths) : usual;
}
PricedPets PriceOfPetDraw(int way, int drawn, int cardTenths, int ticket) {
  constexpr int kTickets = 42;   // item_type
  const auto voucher = TicketOf(kTickets, ticket, {way, PROTO_POKEMON::ELotteryWay_all});
  if (ticket && !voucher) return {};
  const auto steps = SortedBy(&StdPokemonCost::daytime, RowsWhere(&StdPokemonCost::costtype, way));
  if (steps.empty()) return {};
  // The draws done are the index into the sorted steps, and the last step holds for all later
  // draws: with 3 steps, 5 draws done take index 2.
  const StdPokemonCost& step = *steps[std::min(std::size_t(drawn), steps.size() - 1)];
  // A ticket needs a step that costs money and allows tickets. Otherwise the price is unknown, not
  // the one without a ticket.
  if (ticket && (step.currencynum1 < 1 || step.iscanuseticket < 1)) return {};
  PricedPets price{{.currency = step.currencytype1, .isKnown = true}, step.currencynum1, TenthsOfPets(way, cardTenths)};
  // Multiplies first, so that only the end result is cut: 9 tenths of 300 with a ticket of 5
  // tenths are 9 * 5 * 300 / 100 = 135. Without a ticket the 10 makes it 270.
  price.money = price.tenths * (voucher ? voucher->item_to_xxx_param2 : 10) * price.full / 100;
  if (voucher) price.items.push_back({ticket, 1});
  return price;
}

// The price rises with each draw of a period. The first of them has its own row.
static Row<StdStarCardPrayCost> StepOfPrayers(int way, int drawn) {
  Row<StdStarCardPrayCost> first, reached, other;
  // In rising order, reached ends as the highest row that the next draw has come to: with rows for
  // 1, 2 and 5 and three draws done, the fourth takes the row of 2.
  for (const auto& row : SortedBy(&StdStarCardPrayCost::dayTime, RowsWhere(&StdStarCardPrayCost::costType, way))) {
    if (row->dayTime == 1) first = row;
    (drawn + 1 >= row->dayTime ? reached : other) = row;
  }
  // The first draw takes no other row: without one whose dayTime is 1, the result is empty and the
  // price unknown.
  return drawn == 0 ? first : reached ? reached : other;
}
// Rounds down: 95 at 9 tenths are 85.
static int InTenths(int price, int tenths) { return int(std::floor(float(tenths) / 10 * float(price))); }
PriceTag PriceOfPrayer(int way, int drawn, int ticket) {
  constexpr int kTickets = 57;   // item_type
  const auto voucher = TicketOf(kTickets, ticket, {way});
  if (ticket && !voucher) return {};
  const auto rules = FindMetaData<StdStarCardPray>(way);
  const auto step = StepOfPrayers(way, drawn);
  if (!rules || !step) return {};
  // A discount of 0 means no rebate here, not a price of nothing.
  PriceTag price{.currency = step->currencyType1,
                 .money = rules->discount ? InTenths(step->currencyNum1, rules->discount) : step->currencyNum1,
                 .isKnown = true};
  if (!voucher || step->isCanUseTicket != 1 || price.money < 1) return price;
  // Works on the money that is already reduced and cut: 95 becomes 85 at 9 tenths, then 42 with a
  // ticket of 5.
  price.money = InTenths(price.money, voucher->item_to_xxx_param2);
  price.items.push_back({ticket, 1});
  return price;
}

// Wheels

int PriceOfWheel(std::uint32_t activity, int draw) {
  Row<StdLuckyShootingConsumption> last;
  for (const auto& row : RowsWhere(&StdLuckyShootingConsumption::activityid, int(activity))) {
    // A row for just this draw wins. Otherwise the row with the highest number holds: with rows
    // for 1 to 8, the 12th draw costs what the 8th does.
    if (row->num == draw) return row->money;
    if (row->num > 0 && (!last || row->num > last->num)) last = row;
  }
  return last ? last->money : -1;
}
int PriceOfWheelRefresh(const StdLuckyShootingActivity& wheel, int times) {
  const Row<StdLuckyShootingActivity> row(&wheel);
  int price = -1;
  // Goes one past the refreshes done, to the price of the next one, and keeps the last price
  // before a negative column: 0, 20, 50, -1 gives 50 after five refreshes.
  for (int n = 1; n <= times + 1; ++n) {
    const int next = NumberedColumn(row, "currencynum", n);
    if (next < 0) break;
    price = next;
  }
  return price;
}
