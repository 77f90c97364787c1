/*
 * Works out what a try to light an honour takes: the parts stand in numbered columns of its row,
 * and the money covers the pieces that the caller's count finds missing.
 */
#include "data/prices/honours.h"

#include "tables/StdMedalHonor.h"
#include "tables/StdMedalParam.h"

int MedalParam(int id) {
  const auto row = FindMetaData<StdMedalParam>(id);
  return row ? row->Value : 0;
}
HonourPrice PriceOfHonour(const Row<StdMedalHonor>& honour,
                          const std::function<std::int64_t(const HonourPart&)>& held) {
  enum { kCurrency = 9, kUnitPrice = 10 };   // of StdMedalParam
  constexpr int kItem = 1;
  HonourPrice price{.currency = MedalParam(kCurrency)};
  std::int64_t missing = 0;
  for (int i = 1; NumberedColumn(honour, "LightExpendType", i) > 0; ++i) {
    const HonourPart part{.isItem = NumberedColumn(honour, "LightExpendType", i) == kItem,
                          .id = NumberedColumn(honour, "LightExpendID", i),
                          .needed = NumberedColumn(honour, "LightExpendNum", i)};
    if (part.id < 1) break;
    // Too many of one part don't make up for another: needs of 5 and 3 with 2 and 9 held leave 3
    // missing.
    missing += std::max<std::int64_t>(part.needed - held(part), 0);
    price.parts.push_back(part);
  }
  price.money = int(missing * MedalParam(kUnitPrice));
  return price;
}
