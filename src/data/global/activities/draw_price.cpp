// Hands in what the player has.
#include "data/global/activities/draw_price.h"

#include "data/global/activities/lottery_core.h"
#include "data/global/player/money.h"
#include "data/global/shops/cards.h"
#include "messages/PROTO_DIAMOND.h"
#include "messages/PROTO_LOTTERY_CORE.h"
#include "tables/StdLotteryCore.h"
#include "tables/StdLotteryCoreConsume.h"

// Works out what the next draw costs this player and whether he can pay. The constructor passes
// the table row, the draws so far and the card to PriceOfLottery, then lets a voucher he holds
// change the price. CanPay afterwards compares each part with what Held finds.
int DrawPrice::Held(const Part& part) {
  return part.currency ? GameUtil::GetCurrencyNum(part.currency) : GameUtil::GetCurrencyOrItemNum(part.itemId);
}
bool DrawPrice::CanPay() const {
  // Every part must be covered by itself; a price without parts counts as payable.
  return std::all_of(parts.begin(), parts.end(), [](auto& part) { return Held(part) >= part.count; });
}

int DrawsSoFar(const StdLotteryCore& lottery, PROTO_LOTTERY_CORE::ELotteryWay way) {
  const auto& core = Datas<LotteryCore>();
  // Lotteries that count all ways together use the total, and 0 when there are no counts.
  if (!CountsAllTogether(lottery.Id)) return core.GetLotteryDrawWayCount(std::uint32_t(lottery.Id), way);
  const auto counts = GetLotteryDrawCntInfo(core.GetLotteryInfo(std::uint32_t(lottery.Id)));
  return counts ? int(counts->LotteryResCnt) : 0;
}

DrawPrice::DrawPrice(const StdLotteryCore& lottery, const Row<StdLotteryCoreConsume>& consume,
                     PROTO_LOTTERY_CORE::ELotteryWay way, DrawRule rule) {
  if (!consume) return;
  const auto card = Datas<Cards>().GetCard(consume->CardID);
  const bool hasCard = card && card->RemainDays > 0;
  PricedDraw& price = *this;
  // Assigned through the base, since the result is a PricedDraw and not a whole DrawPrice.
  price = PriceOfLottery(*consume, rule, DrawsSoFar(lottery, way), hasCard, GameUtil::GetCurrencyOrItemNum);
  for (Part& part : parts)
    if (part.currency) part.itemId = GameUtil::GetCurrencyItemID(part.currency);
  const List<int> vouchers = VouchersOf(*consume, rule);
  // The first voucher he holds wins, so the order of the list decides.
  const auto held = std::ranges::find_if(vouchers, [](int id) { return GameUtil::GetCurrencyOrItemNum(id) > 0; });
  if (held != vouchers.end()) UseVoucher(price, *held, rule);
}
