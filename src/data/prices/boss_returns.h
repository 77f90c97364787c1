// What it costs to come back into the fight against a world boss, as the player reads it and the servers ask it.
#pragma once
#include "data/prices/price_tag.h"

constexpr int kHelpers = 1, kOwnShip = 2;   // rows of the rules, and what is asked for

struct BossReturns {   // of the player's own ship, or of those that fight for him
  int bought = 0, sunk = 0, left = 0;
};
struct ReturnPrice {
  bool isSold = false;
  int money = 0, currency = 0;
  int items = 0, item = 0;   // the player has enough of that thing to pay with; item 0: he hasn't
};
ReturnPrice PriceOfHelpers(const BossReturns& helpers, const HeldItems& held);
// All helpers come with her.
ReturnPrice PriceOfOwnShip(const BossReturns& own, const BossReturns& helpers, const HeldItems& held);
