// One currency for another, at the fixed rate of a row of the rules.
#include "messages/PROTO_DIAMOND.h"
#include "tables/StdCurrencyConver.h"
#include "tools/standin/servers/world/purse.h"

namespace standin::currency_exchange {
using namespace PROTO_DIAMOND;

// Changes one currency into another in whole units of a StdCurrencyConver row, checking row,
// amount and resulting balance before anything is paid.
static void RefuseExchange(Room& room, std::uint32_t error) { room.Send(SM_ERROR, {.error = error}); }

static void Exchange(Room& room, const TCM_CURRENCY_EXCHAGE& ask) {
  const auto rate = FindMetaData<StdCurrencyConver>(int(ask.stdCurrencyConver_id));
  // A Coefficient of 0 would otherwise become the divisor below.
  if (!rate || rate->CurrencyConverSwitch != 1 || rate->Coefficient <= 0)
    return RefuseExchange(room, PROTO_ERROR::eError_StdCurrencyConver);
  // With Coefficient 10 and CoefficientTo 3, a request for 57 makes 5 units: 50 are paid and 15
  // gained.
  const std::uint32_t units = ask.exchange_cnt / std::uint32_t(rate->Coefficient);   // what is left over isn't taken
  const std::uint64_t gain = std::uint64_t(units) * std::uint32_t(rate->CoefficientTo);
  const auto gained = std::uint32_t(rate->ToMoneyType);
  // Refuses requests too small for one unit, and gains that would push the balance past 32 bits.
  if (!units || AmountOf(room, gained) + gain > ~0u) return RefuseExchange(room, PROTO_ERROR::eError_StdCurrencyConver);
  const Bill bill{.money = {{std::uint32_t(rate->FromMoneyType), units * std::uint32_t(rate->Coefficient)}},
                  .items = {}};
  if (PayBill(room, bill, RefuseExchange)) Earn(room, gained, std::uint32_t(gain));
}
const Answers kExchange{{CM_CURRENCY_EXCHAGE, Exchange}};
}
