// What draws cost: of lotteries, for pets and star cards, and at wheels.
#pragma once
#include "data/prices/price_tag.h"

struct StdLotteryCore;
struct StdLotteryCoreConsume;
struct StdLuckyShootingActivity;

enum class DrawRule {
  Plain,   // the first voucher that he holds makes money less
  Office   // of the supply office: cheaper first draws, month cards, and his best voucher makes items fewer, too
};
struct PricedDraw {
  struct Part {
    int currency = 0;   // ECurrencyType; 0: it is an item
    int itemId = 0;     // on pages, also the one that stands for the money
    int count = 0;
    int before = 0;   // without the voucher
  };
  List<Part> parts;            // at most some items and money; none: it is free
  std::uint32_t voucher = 0;   // that makes it cheaper; 0: none
  int voucherTenths = 0;       // that it leaves to pay
  float tenths = 10;           // a rebate that the parts have already: a month card's, or that of the first draw
  bool takesVouchers = false;

  void ReduceTo(int tenthsLeft);   // another rebate, on all parts
  bool IsFree() const { return parts.empty(); }
  bool IsMixed() const { return parts.size() > 1; }
};
PricedDraw PriceOfLottery(const StdLotteryCoreConsume& row, DrawRule rule, int drawn, bool hasCard,
                          const HeldItems& held);
List<int> VouchersOf(const StdLotteryCoreConsume& row, DrawRule rule);   // the one to use first comes first
void UseVoucher(PricedDraw& price, int voucher, DrawRule rule);          // unless that makes nothing cheaper
bool CountsAllTogether(int lottery);   // single draws and tens, as the plain pages of the supply office do
DrawRule DrawRuleOf(const StdLotteryCore& lottery);

// Ways are those of the requests. Of a ticket, the price has what it leaves to pay, and the ticket among its items.
struct PricedPets : PriceTag {
  int full = 0;      // without any rebate
  int tenths = 10;   // of it, that are left without a ticket
};
PricedPets PriceOfPetDraw(int way, int drawn, int cardTenths, int ticket);   // unknown: that ticket doesn't count
PriceTag PriceOfPrayer(int way, int drawn, int ticket);   // likewise; where none is taken, he keeps a real one

int PriceOfWheel(std::uint32_t activity, int drawInRound);                   // -1: the rules don't say
int PriceOfWheelRefresh(const StdLuckyShootingActivity& wheel, int times);   // by how often that was done; -1: likewise
