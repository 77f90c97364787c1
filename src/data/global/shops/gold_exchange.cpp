// Reads the rate of the next exchange from the rules.
#include "data/global/shops/gold_exchange.h"

#include "core/lookups/feature_switches.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_EXCHANGE_GOLD.h"
#include "tables/StdGoldRaise.h"

GoldExchangeOffer GlobalDatas::NextGoldExchange() {
  const auto row = GetMetaData<StdGoldRaise>(1);
  const auto info = Datas<GoldExchangeRecords>().Info;
  if (!row) return {};
  GoldExchangeOffer offer{row->currencyTypeFrom, row->consumeCount, row->currencyTypeTo, row->count};
  const int rates[] = {row->discount1, row->discount2, row->discount3};
  const std::size_t done = info ? info->exchange_times : std::size(rates);
  for (std::size_t i = 0; i < std::size(rates) && rates[i] >= 0; ++i)
    if (i == done) offer.rate = rates[i];
  offer.price = int(std::int64_t(offer.price) * offer.rate / 10000);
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
