// Reads the rate of the next exchange from the rules.
#include "data/global/shops/gold_exchange.h"

#include "core/lookups/feature_switches.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_EXCHANGE_GOLD.h"
#include "tables/StdGoldRaise.h"

constexpr int kFull = 10000;
static int RateAfter(const StdGoldRaise& row, std::uint32_t done) {   // so many exchanges today
  const int rates[] = {row.discount1, row.discount2, row.discount3};
  for (std::uint32_t i = 0; i < std::size(rates) && rates[i] >= 0; ++i)
    if (i == done) return rates[i];
  return kFull;
}
GoldExchangeOffer GlobalDatas::NextGoldExchanges(int times) {
  const auto row = GetMetaData<StdGoldRaise>(1);
  const auto info = Datas<GoldExchangeRecords>().Info;
  if (!row) return {};
  GoldExchangeOffer offer{.from = row->currencyTypeFrom, .to = row->currencyTypeTo, .amount = row->count * times};
  for (int i = times; i-- > 0;) {
    offer.rate = info ? RateAfter(*row, info->exchange_times + std::uint32_t(i)) : kFull;
    offer.price += int(std::int64_t(row->consumeCount) * offer.rate / kFull);
  }
  return offer;
}
int GlobalDatas::GoldPartyNeeds() {
  const auto row = GetMetaData<StdGoldRaise>(1);
  return row ? std::max(row->raiseStart, 1) : 1;
}
bool GlobalDatas::MayExchangeGold(int times) {
  constexpr int kMost = 50;
  const auto info = Datas<GoldExchangeRecords>().Info;
  return !AuditIsOpen() || (info && int(info->exchange_times) < kMost - times);
}
