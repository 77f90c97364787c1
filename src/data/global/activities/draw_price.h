// What the next draw of a lottery costs. One object is shown, compared and asked for; red points take it from here,
// too.
//   const DrawPrice price(*lottery, consume, ELotteryWay_ten, DrawRule::Plain);
//   if (!price.CanPay()) …; SendLOTTERY_CORE_WAY(lottery->Id, ELotteryWay_ten, price.voucher);
#pragma once
#include "data/tables/meta_data.h"
#include "engine/lang.h"

struct StdLotteryCore;
struct StdLotteryCoreConsume;
namespace PROTO_LOTTERY_CORE {
enum ELotteryWay : std::int32_t;
}

enum class DrawRule {
  Plain,   // the first voucher that he holds makes money less
  Office   // of the supply office: cheaper first draws, month cards, and his best voucher makes items fewer, too
};

struct DrawPrice {
  struct Part {
    int currency = 0;   // ECurrencyType; 0: it is an item
    int itemId = 0;     // or the one that stands for the money
    int count = 0;
    int before = 0;     // without the voucher
    int Held() const;
  };
  List<Part> parts;            // at most some items and money; none: it is free
  std::uint32_t voucher = 0;   // that makes it cheaper; 0: none
  int voucherTenths = 0;       // that it leaves to pay
  float tenths = 10;           // a rebate that the parts have already: a month card's, or that of the first draw

  DrawPrice(const StdLotteryCore& lottery, const Row<StdLotteryCoreConsume>& consume,
            PROTO_LOTTERY_CORE::ELotteryWay way, DrawRule rule);
  void ReduceTo(int tenthsLeft);   // another rebate, on all parts
  bool IsFree() const { return parts.empty(); }
  bool CanPay() const;
  bool IsMixed() const { return parts.size() > 1; }
};
// How often the player drew so far, as the price counts it: each way by itself, or on some pages all together.
int DrawsSoFar(const StdLotteryCore& lottery, PROTO_LOTTERY_CORE::ELotteryWay way);
