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

// The highest tier that the draw reaches, and that has a price of that kind.
static int TierOf(const Consume& consume, int drawn, const char* price) {
  const List<int> firstDraws = GetPropertyList<int>(consume, "LotteryConsume");
  for (int tier = int(firstDraws.size()); tier > 0; --tier)
    if (const int first = firstDraws[tier - 1]; first > 0 && drawn + 1 >= first)
      if (NumberedColumn(consume, price, tier) > 0) return tier;
  return 1;
}
constexpr int kWhole = 10000;   // of a month card's discount
static int CardShare(const Consume& consume) {
  const auto card = consume->CardID > 0 ? Datas<Cards>().GetCard(PROTO_DIAMOND::ECardId(consume->CardID)) : nullptr;
  return card && card->RemainDays > 0 && consume->CardDiscount > 0 ? consume->CardDiscount : kWhole;
}

static Part ItemsOf(const Consume& consume, int drawn) {
  const int tier = TierOf(consume, drawn, "ConsumeItemID");
  return {.itemId = NumberedColumn(consume, "ConsumeItemID", tier),
          .count = NumberedColumn(consume, "ConsumeItemCnt", tier) * CardShare(consume) / kWhole};
}
static Part MoneyOf(const Consume& consume, int drawn) {
  const int tier = TierOf(consume, drawn, "ConsumeMoneyType");
  const int currency = NumberedColumn(consume, "ConsumeMoneyType", tier);
  return {.currency = currency,
          .itemId = GameUtil::GetCurrencyItemID(currency),
          .count = NumberedColumn(consume, "ConsumeMoneyCnt", tier) * CardShare(consume) / kWhole};
}
static List<Part> PartsOf(const Consume& consume, int drawn) {
  enum { Money = 1, Items, ItemsElseMoney, ItemsThenMoney };
  Part money = MoneyOf(consume, drawn);
  if (consume->ConsumeType == Money) return {money};
  Part items = ItemsOf(consume, drawn);
  if (consume->ConsumeType == Items || items.Held() >= items.count) return {items};
  if (consume->ConsumeType != ItemsThenMoney || consume->RecycleCnt < 1) return {money};
  items.count = items.Held();
  money.count = (consume->RecycleCnt - items.count) * (money.count / consume->RecycleCnt);
  return items.count > 0 ? List<Part>{items, money} : List<Part>{money};
}

// The best voucher that he holds: 0 pays all, 5 leaves half of the money.
static void TakeVoucher(DrawPrice& price, int discountId) {
  const auto discount =
      discountId > 0 ? GetMetaData<StdLotteryCoreDiscount>(discountId) : Row<StdLotteryCoreDiscount>();
  const auto money = std::find_if(price.parts.begin(), price.parts.end(), [](auto& part) { return part.currency > 0; });
  if (!discount || money == price.parts.end()) return;
  for (const int id : GetPropertyList<int>(discount, "discount_item")) {
    const bool isHeld = id > 0 && GameUtil::GetCurrencyOrItemNum(id) > 0;
    const auto voucher = isHeld ? GetMetaData<StdItem_Stuff>(id, false) : Row<StdItem_Stuff>();
    if (!voucher || (price.voucher && voucher->item_to_xxx_param1 >= price.voucherTenths)) continue;
    price.voucher = std::uint32_t(id), price.voucherTenths = voucher->item_to_xxx_param1;
  }
  if (!price.voucher) return;
  price.moneyBefore = money->count;
  money->count = money->count * price.voucherTenths / 10;
  if (price.voucherTenths == 0) price.parts.clear();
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

DrawPrice::DrawPrice(const StdLotteryCore& lottery, const Consume& consume, PROTO_LOTTERY_CORE::ELotteryWay way) {
  constexpr int kFull = 100;   // per cent
  if (!consume) return;
  const int drawn = DrawsSoFar(lottery, way);
  const int firstShare = drawn == 0 ? consume->ShowDisCount : kFull;
  if (firstShare == 0) return;
  parts = PartsOf(consume, drawn);
  if (firstShare < kFull)
    tenths = float(firstShare) / 10;   // its tier has that price
  else
    tenths = float(CardShare(consume)) / 1000, TakeVoucher(*this, consume->DiscountItem);
  std::erase_if(parts, [](auto& part) { return part.count < 1; });
}
