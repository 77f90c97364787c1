// What the player can pay with: an amount for each type of currency.
#pragma once
#include "data/global/store.h"

inline namespace GlobalDatas {
struct Currencies : Facet {
  Dict<std::int32_t, std::int64_t> CurrencyDic;         // by ECurrencyType; 0: fuel

  std::int32_t GetCurrencyNum(std::int32_t currencyType) const {
    const std::int64_t* amount = CurrencyDic.TryGet(currencyType);
    return amount ? std::int32_t(std::max<std::int64_t>(*amount, 0)) : 0;
  }
};
}
