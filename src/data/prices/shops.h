// Prices of shops and offers that rise, fall or are rounded.
#pragma once
#include "data/prices/price_tag.h"

struct StdGoldRaise;
struct StdInlay;
struct StdMondayShopGoods;
struct StdSLGEscortParam;

int MondayPrice(const StdMondayShopGoods& goods, int count, int tenths);   // of the usual price; rounded up

struct GoldExchangeOffer {
  int from = 0, price = 0, to = 0, amount = 0;   // currencies, and how much of them
  int rate = 10000;                              // of the first one's full price, in ten-thousandths
};
GoldExchangeOffer PriceOfGold(const StdGoldRaise& rules, int done, int times);   // done: so many exchanges today

int InlayPrice(const StdInlay& rules, bool isSenior);

// Other ones on offer, by how often he had that today. No money and no items: it is free.
PriceTag PriceOfRecruitRefresh(int refreshes);
PriceTag PriceOfCargoes(const StdSLGEscortParam& rules, int refreshes);
PriceTag PriceOfPrey(const StdSLGEscortParam& rules, int refreshes);

std::int64_t MarketFee(std::int64_t sum);   // which the seller doesn't get
