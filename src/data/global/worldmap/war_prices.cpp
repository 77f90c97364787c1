/*
 * Makes one kind of cost out of the rows of two tables: a consume type other than 0 marks a
 * currency, whose id is exchanged for that of its item.
 */
#include "data/global/worldmap/war_prices.h"

#include "data/global/player/money.h"
#include "tables/StdSLGWarItem.h"
#include "tables/StdSLGWarShop.h"

static CostItem PriceIn(bool isMoney, int id, int count) {
  return {isMoney ? GameUtil::GetCurrencyItemID(id) : id, count};
}
CostItem PriceOf(const StdSLGWarItem& supply) {
  return PriceIn(supply.ConsumeType1 != 0, supply.ConsumeID, supply.ConsumeNum);
}
CostItem PriceOf(const StdSLGWarShop& goods) {
  return PriceIn(goods.ConsumeType1 != 0, goods.ConsumeId1, goods.ConsumeNum1);
}
