// Fees and prices in tenths round up, for what is paid in whole pieces.
#include "data/prices/shops.h"

#include "data/tables/queries.h"
#include "tables/StdBourseParam.h"
#include "tables/StdGoldRaise.h"
#include "tables/StdInlay.h"
#include "tables/StdMemberRecruitGlobal.h"
#include "tables/StdMondayShopGoods.h"
#include "tables/StdSLGEscortParam.h"

constexpr int kTenThousandths = 10000;

int MondayPrice(const StdMondayShopGoods& goods, int count, int tenths) {
  // Adding 9 before the division rounds up: 3 pieces at 7 with 9 tenths are 189, and (189 + 9) /
  // 10 gives 19. The product is taken in 64 bits.
  return int((std::int64_t(goods.UnitPrice) * count * tenths + 9) / 10);
}

static int GoldRate(const StdGoldRaise& rules, int done) {
  const int rates[] = {rules.discount1, rules.discount2, rules.discount3};
  // A negative rate ends the list: with 5000, 8000 and -1, the first exchange costs half, the
  // second 80 % and later ones the full price.
  for (int i = 0; i < int(std::size(rates)) && rates[i] >= 0; ++i)
    if (i == done) return rates[i];
  return kTenThousandths;
}
GoldExchangeOffer PriceOfGold(const StdGoldRaise& rules, int done, int times) {
  GoldExchangeOffer offer{.from = rules.currencyTypeFrom, .to = rules.currencyTypeTo, .amount = rules.count * times};
  // Counts down so that offer.rate ends as that of the next exchange, not of the last. With one
  // done, two more, those rates and a consumeCount of 100, the price is 100 + 80 and the rate
  // 8000.
  for (int i = times; i-- > 0;) {
    offer.rate = GoldRate(rules, done + i);
    offer.price += int(std::int64_t(rules.consumeCount) * offer.rate / kTenThousandths);
  }
  return offer;
}

int InlayPrice(const StdInlay& rules, bool isSenior) {   // in this precision: 53 % of 100 is 52
  // The division has to stay first and in float: 53 * 100 / 100 would give 53.
  const float discount = float(isSenior ? rules.AdvancedDiscount : rules.CommonDiscount) / 100;
  return int(discount * float(isSenior ? rules.AdvancedConsume : rules.CommonConsume));
}

// Each refresh costs more than the one before, up to the last step that the rules have.
PriceTag PriceOfRecruitRefresh(int refreshes) {
  const auto rules = GetMetaData<StdMemberRecruitGlobal>(1);
  // A refresh that is still free is known and has no money; without rules it is unknown.
  if (!rules || refreshes < rules->FreeRefreshTimes) return {.isKnown = bool(rules)};
  int step = 1;
  // With 2 free refreshes and 4 done, the third step holds, or an earlier one if the column after
  // it is -1.
  while (step <= refreshes - rules->FreeRefreshTimes && NumberedColumn(rules, "ResertCurrencyType", step + 1) != -1)
    ++step;
  const float share = float(rules->CurrencyDisCount) / kTenThousandths;
  return {.currency = NumberedColumn(rules, "ResertCurrencyType", step),
          .money = int(share * float(NumberedColumn(rules, "ResertCurrencyCnt", step))),
          .isKnown = true};
}

// A negative number of times means that free ones are left. Otherwise 10 first, 5 more each and at
// most 20 give 10, 15, 20, 20.
static int GrowingPrice(int first, int more, int times, int most) {
  return times < 0 ? 0 : std::min(first + more * times, most);
}
static PriceTag InItems(int item, int count) { return {.items = {{item, count}}, .isKnown = true}; }   // none is free
PriceTag PriceOfCargoes(const StdSLGEscortParam& rules, int refreshes) {
  if (rules.FreshConsumeType != 0)
    return InItems(rules.FreshItemId,
                   GrowingPrice(rules.FreshItemNumFirst, rules.FreshItemNumAdd, refreshes, rules.FreshItemNumMax));
  // Only the price in money has free refreshes: with 2 a day, counts of 0 and 1 give no money, and
  // a count of 2 gives the first price.
  return {.currency = rules.FreshCurrencyType,
          .money = GrowingPrice(rules.FreshCurrencyNumFirst, rules.FreshCurrencyNumAdd,
                                refreshes - rules.DailyFreeFreshTimes, rules.FreshCurrencyNumMax),
          .isKnown = true};
}
PriceTag PriceOfPrey(const StdSLGEscortParam& rules, int refreshes) {
  // Goes as for cargoes, but by its own columns: the type of consumption decides between items,
  // which cost from the first refresh on, and money after the free ones.
  if (rules.PlunderConsumeType != 0)
    return InItems(rules.PlunderItemID, GrowingPrice(rules.PlunderItemNumFirst, rules.PlunderItemNumAdd, refreshes,
                                                     rules.PlunderItemNumMax));
  return {.currency = rules.PlunderCurrencyType,
          .money = GrowingPrice(rules.PlunderCurrencyNumFirst, rules.PlunderCurrencyNumAdd,
                                refreshes - rules.DailyFreerRenovateTimes, rules.PlunderCurrencyNumMax),
          .isKnown = true};
}

std::int64_t MarketFee(std::int64_t sum) {
  constexpr int kRate = 5;   // of StdBourseParam
  const auto rate = FindMetaData<StdBourseParam>(kRate);
  // Rounds up: a sum of 101 at 500 ten-thousandths is 5.05, and the fee is 6. Without the row
  // there is no fee.
  return rate ? (sum * rate->Param + kTenThousandths - 1) / kTenThousandths : 0;
}
