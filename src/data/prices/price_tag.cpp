// Reads the rows that most steps stand in.
#include "data/prices/price_tag.h"

#include <climits>
#include <cmath>

#include "tables/StdExpend.h"

int GameUtil::CalcRealCount(int base, float factor) {
  // Rounds up, but takes a fraction below 0.0001 for float noise: 10 * 1.25 gives 13. Even a base
  // of 0 comes out as 1.
  const float cost = float(base) * factor;
  return cost < 1 ? 1 : int(cost) + (cost - std::floor(cost) >= 0.0001f ? 1 : 0);
}

void PriceTag::Scale(float ratio) {
  if (ratio == 0) return;
  // Without a currency the money has to be left alone, or its 0 would become 1.
  if (currency) money = GameUtil::CalcRealCount(money, ratio);
  for (Item& item : items) item.count = GameUtil::CalcRealCount(item.count, ratio);
}

static PriceTag PriceOf(const Row<StdExpend>& row, float ratio, int least) {
  if (!row) return {};
  PriceTag price{.currency = row->moneytype,
                 .money = row->moneytype ? row->moneynum : 0,
                 .items = PricedItems(*row, "item", "itemnum", least),
                 .isKnown = true};
  // A ratio of 0 keeps the numbers of the row.
  price.Scale(ratio);
  return price;
}
PriceTag PriceIn(const Row<StdExpend>& row, float ratio) { return PriceOf(row, ratio, 0); }
PriceTag PriceInPartsRow(const Row<StdExpend>& row, float ratio) { return PriceOf(row, ratio, INT_MIN); }
