// What the player can pay with: an amount for each type of currency.
#pragma once
#include <limits>

#include "data/global/store.h"

inline namespace GlobalDatas {
inline Notification<> OnPurseChange;   // an amount, or the storage: items are prices, too
inline Notification<> OnSpent;         // less money, or fewer things

struct CurrencyChange {
  int type, change;
};

// What the player has of each is asked by GetCurrencyNum(type).
struct Currencies : Facet {
  Dict<std::int32_t, std::int64_t> CurrencyDic;   // by ECurrencyType; 0: fuel. No entry: the server hasn't told
  std::uint32_t PlayerTotalSuperDiamond = 0;      // super diamonds that the player ever got

  int EngeryConsume = 20;   // fuel that the chosen battle costs

  // The server may hold back the news of diamonds and gold, while a screen plays a reveal of its own.
  enum { HoldNews = 0, TellNews = 1 };   // any other number: told at once, but what was held stays
  std::uint32_t CurrencyState = TellNews;
  List<CurrencyChange> CurrencyCaches;   // in order of arrival

  std::int64_t GetAmount(std::int32_t currencyType) const {
    const std::int64_t* amount = CurrencyDic.TryGet(currencyType);
    return amount ? std::max<std::int64_t>(*amount, 0) : 0;
  }
  std::int32_t GetCurrencyNum(std::int32_t currencyType) const {   // to compare with prices: who has more isn't poor
    return std::int32_t(std::min<std::int64_t>(GetAmount(currencyType), std::numeric_limits<std::int32_t>::max()));
  }
  int SetAmount(std::int32_t currencyType, std::int64_t amount) {   // the change; 0 for the first amount
    const std::int64_t* before = CurrencyDic.TryGet(currencyType);
    const int change = before ? int(amount - *before) : 0;
    CurrencyDic[currencyType] = amount;
    OnPurseChange();
    if (change < 0) OnSpent();
    return change;
  }
};
}
