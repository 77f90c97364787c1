// What the next draw of a lottery costs him. One object is shown, compared and asked for; red points take it from here,
// too.
//   const DrawPrice price(*lottery, consume, ELotteryWay_ten, DrawRule::Plain);
//   if (!price.CanPay()) …; SendLOTTERY_CORE_WAY(lottery->Id, ELotteryWay_ten, price.voucher);
#pragma once
#include "data/prices/draws.h"

namespace PROTO_LOTTERY_CORE {
enum ELotteryWay : std::int32_t;
}

struct DrawPrice : PricedDraw {
  DrawPrice(const StdLotteryCore& lottery, const Row<StdLotteryCoreConsume>& consume,
            PROTO_LOTTERY_CORE::ELotteryWay way, DrawRule rule);
  bool CanPay() const;
  static int Held(const Part& part);
};
// How often the player drew so far, as the price counts it: each way by itself, or on some pages all together.
int DrawsSoFar(const StdLotteryCore& lottery, PROTO_LOTTERY_CORE::ELotteryWay way);
