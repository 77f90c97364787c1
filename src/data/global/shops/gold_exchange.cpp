// Asks the rules, from where the player stands today.
#include "data/global/shops/gold_exchange.h"

#include "core/lookups/feature_switches.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_EXCHANGE_GOLD.h"
#include "tables/StdGoldRaise.h"

GoldExchangeOffer GlobalDatas::NextGoldExchanges(int times) {
  constexpr int kUntold = 1000;   // until the server says how many there were, the full price stands
  const auto row = GetMetaData<StdGoldRaise>(1);
  const auto info = Datas<GoldExchangeRecords>().Info;
  return row ? PriceOfGold(*row, info ? int(info->exchange_times) : kUntold, times) : GoldExchangeOffer();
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
