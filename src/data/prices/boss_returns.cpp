// Prices rise with each return, up to a number that the rules name.
#include "data/prices/boss_returns.h"

#include "data/tables/meta_data.h"
#include "tables/StdWorldBossResurgence.h"

static int Sum(const StdWorldBossResurgence& rule, const char* prefix, const BossReturns& returns) {
  List<int> prices = GetPropertyList<int>(rule, prefix);
  // The first price below 1 ends the list: 50, 80, 0, 90 leaves 50 and 80.
  prices.resize(std::find_if(prices.begin(), prices.end(), [](int price) { return price < 1; }) - prices.begin());
  int sum = 0;
  // With prices 50 and 80, a ration of 5 and nothing bought, three rounds add 50 + 80 + 80, as the
  // index stops at the last price.
  for (int i = 0; !prices.empty() && i < std::min(std::max(returns.left, 0) + 1, returns.sunk); ++i)
    sum += prices[std::max(std::min({returns.bought + 1 + i, rule.ration, int(prices.size())}), 1) - 1];
  return sum;
}

static ReturnPrice PriceOf(int row, const BossReturns& returns, const HeldItems& held) {
  const auto rule = FindMetaData<StdWorldBossResurgence>(row);
  if (!rule || returns.sunk == 0 || returns.left == 0) return {};
  ReturnPrice price{.isSold = true, .money = Sum(*rule, "iconNumber", returns), .currency = rule->iconType};
  if (rule->itemId >= 0) price.items = Sum(*rule, "itemNumber", returns);
  if (price.items > 0 && held(rule->itemId) >= price.items) price.item = rule->itemId;
  return price;
}

ReturnPrice PriceOfHelpers(const BossReturns& helpers, const HeldItems& held) {
  return PriceOf(kHelpers, helpers, held);
}
ReturnPrice PriceOfOwnShip(const BossReturns& own, const BossReturns& helpers, const HeldItems& held) {
  ReturnPrice price = PriceOf(kOwnShip, own, held);
  if (!price.isSold) return price;
  const ReturnPrice others = PriceOfHelpers(helpers, held);
  // isSold is set only after this row was found, so it needs no check here.
  const auto rule = GetMetaData<StdWorldBossResurgence>(kOwnShip);
  price.money += others.money;
  price.items += others.items;
  // Asked again for both together: if she needs 3 and the helpers 2, a player with 4 could pay for
  // either, but not for the 5.
  price.item = price.items > 0 && held(rule->itemId) >= price.items ? rule->itemId : 0;
  return price;
}
