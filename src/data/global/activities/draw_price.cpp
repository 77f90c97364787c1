// Tiers, month card, items and vouchers, in this order.
#include "data/global/activities/draw_price.h"

#include "data/global/activities/lottery_core.h"
#include "data/global/player/money.h"
#include "data/global/shops/cards.h"
#include "data/tables/queries.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreConsume.h"
#include "tables/StdLotteryCoreDiscount.h"
#include "tables/StdLotteryShop.h"

using Part = DrawPrice::Part;
using Consume = Row<StdLotteryCoreConsume>;

int DrawPrice::Part::Held() const {
  return currency ? GameUtil::GetCurrencyNum(currency) : GameUtil::GetCurrencyOrItemNum(itemId);
}
void DrawPrice::ReduceTo(int tenthsLeft) {
  for (Part& part : parts) part.count = part.count * tenthsLeft / 10;
}
bool DrawPrice::CanPay() const {
  return std::all_of(parts.begin(), parts.end(), [](auto& part) { return part.Held() >= part.count; });
}

static int OfficeTier(const List<int>& firstDraws, int drawn) {   // they end at a gap; one tier has both prices
  int tier = 0;
  for (int n = 1; n <= int(firstDraws.size()) && firstDraws[n - 1] > 0; ++n)
    if (firstDraws[n - 1] <= drawn + 1 && (!tier || firstDraws[n - 1] > firstDraws[tier - 1])) tier = n;
  return std::max(tier, 1);
}
// The highest tier that the draw reaches, and that has a price of that kind.
static int TierOf(const Consume& consume, int drawn, const char* price, DrawRule rule) {
  const List<int> firstDraws = GetPropertyList<int>(consume, "LotteryConsume");
  if (rule == DrawRule::Office) return OfficeTier(firstDraws, drawn);
  for (int tier = int(firstDraws.size()); tier > 0; --tier)
    if (const int first = firstDraws[tier - 1]; first > 0 && drawn + 1 >= first)
      if (NumberedColumn(consume, price, tier) > 0) return tier;
  return 1;
}
constexpr int kWhole = 10000;   // of a month card's discount
static int CardShare(const Consume& consume) {
  const auto card = consume->CardID > 0 ? Datas<Cards>().GetCard(consume->CardID) : nullptr;
  return card && card->RemainDays > 0 && consume->CardDiscount > 0 ? consume->CardDiscount : kWhole;
}

static Part ItemsOf(const Consume& consume, int drawn, int share, DrawRule rule) {
  const int tier = TierOf(consume, drawn, "ConsumeItemID", rule);
  return {.itemId = NumberedColumn(consume, "ConsumeItemID", tier),
          .count = NumberedColumn(consume, "ConsumeItemCnt", tier) * share / kWhole};
}
static Part MoneyOf(const Consume& consume, int drawn, int share, DrawRule rule) {
  const int tier = TierOf(consume, drawn, "ConsumeMoneyType", rule);
  const int currency = NumberedColumn(consume, "ConsumeMoneyType", tier);
  return {.currency = currency,
          .itemId = GameUtil::GetCurrencyItemID(currency),
          .count = NumberedColumn(consume, "ConsumeMoneyCnt", tier) * share / kWhole};
}
static List<Part> PartsOf(const Consume& consume, int drawn, int share, DrawRule rule) {
  enum { Money = 1, Items, ItemsElseMoney, ItemsThenMoney };
  Part money = MoneyOf(consume, drawn, share, rule);
  if (consume->ConsumeType == Money) return {money};
  Part items = ItemsOf(consume, drawn, share, rule);
  if (consume->ConsumeType == Items) return {items};
  if (!FindMetaData<StdItem_Stuff>(items.itemId)) return {money};   // the rules name none
  if (items.Held() >= items.count) return {items};
  if (consume->ConsumeType != ItemsThenMoney || consume->RecycleCnt < 1) return {money};
  items.count = items.Held();
  money.count = (consume->RecycleCnt - items.count) * (money.count / consume->RecycleCnt);
  return items.count > 0 ? List<Part>{items, money} : List<Part>{money};
}

static List<Row<StdItem_Stuff>> VouchersHeld(int discountId, DrawRule rule) {   // in the order of the columns
  const auto row = discountId > 0 ? GetMetaData<StdLotteryCoreDiscount>(discountId) : Row<StdLotteryCoreDiscount>();
  List<Row<StdItem_Stuff>> held;
  for (const int id : row ? GetPropertyList<int>(row, "discount_item") : List<int>()) {
    if (id < 1 && rule == DrawRule::Office) break;
    if (id > 0 && GameUtil::GetCurrencyOrItemNum(id) > 0)
      if (const auto voucher = FindMetaData<StdItem_Stuff>(id)) held.push_back(voucher);
  }
  return held;
}
static void TakeVoucher(DrawPrice& price, int discountId, DrawRule rule) {
  const auto held = VouchersHeld(discountId, rule);
  if (held.empty()) return;
  const auto voucher = rule == DrawRule::Office ? SortedBy(&StdItem_Stuff::item_to_xxx_param1, held)[0] : held[0];
  const int tenths = voucher->item_to_xxx_param1;
  bool isCheaper = false;
  for (Part& part : price.parts) {
    if (part.currency)
      part.count = part.before * tenths / 10;
    else if (rule == DrawRule::Office)
      part.count = (part.before * tenths + 9) / 10;   // a part of an item is a whole one
    isCheaper |= part.count < part.before;
  }
  if (isCheaper) {
    price.voucher = std::uint32_t(voucher->id);
    price.voucherTenths = tenths;
  }
}

// The plain pages of the supply office count single draws and tens together.
static bool CountsAllTogether(int lottery) {
  return bool(FirstRow<StdLotteryShop>([=](const StdLotteryShop& tab) {
    return tab.Type <= 2 && GetPropertyList<int>(Row<StdLotteryShop>(&tab), "LotteryShopPage").Contains(lottery);
  }));
}
int DrawsSoFar(const StdLotteryCore& lottery, PROTO_LOTTERY_CORE::ELotteryWay way) {
  const auto& core = Datas<LotteryCore>();
  if (!CountsAllTogether(lottery.Id)) return core.GetLotteryDrawWayCount(std::uint32_t(lottery.Id), way);
  const auto counts = GetLotteryDrawCntInfo(core.GetLotteryInfo(std::uint32_t(lottery.Id)));
  return counts ? int(counts->LotteryResCnt) : 0;
}

// What the first draw leaves to pay in the supply office, in per cent of what is shown; its tier has that price.
static int FirstShare(const Consume& consume, int drawn, DrawRule rule) {
  constexpr int kFull = 100;
  return rule == DrawRule::Office && drawn == 0 ? std::min(consume->ShowDisCount, kFull) : kFull;
}
DrawPrice::DrawPrice(const StdLotteryCore& lottery, const Consume& consume, PROTO_LOTTERY_CORE::ELotteryWay way,
                     DrawRule rule) {
  if (!consume) return;
  const int drawn = DrawsSoFar(lottery, way), firstShare = FirstShare(consume, drawn, rule);
  if (firstShare == 0) return;
  const int share = rule == DrawRule::Office ? CardShare(consume) : kWhole;
  parts = PartsOf(consume, drawn, share, rule);
  for (Part& part : parts) part.before = part.count;
  if (firstShare < 100)
    tenths = float(firstShare) / 10;
  else {
    tenths = float(share) / 1000;
    TakeVoucher(*this, consume->DiscountItem, rule);
  }
  std::erase_if(parts, [](auto& part) { return part.count < 1; });
}
