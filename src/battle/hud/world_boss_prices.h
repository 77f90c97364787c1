// What it costs to come back into the fight against a world boss.
#pragma once

constexpr int kHelpers = 1, kOwnShip = 2;   // rows of the rules, and what is asked for

namespace PROTO_ARENA_LOGIC {
struct TSM_RELIVE_INFO_WORLDBOSS;
}

struct ReturnPrice {
  bool isSold = false;
  int money = 0, currency = 0;
  int items = 0, item = 0;   // the player has enough of that thing to pay with; item 0: he hasn't
};
ReturnPrice PriceOfHelpers(const PROTO_ARENA_LOGIC::TSM_RELIVE_INFO_WORLDBOSS& offer);
ReturnPrice PriceOfOwnShip(const PROTO_ARENA_LOGIC::TSM_RELIVE_INFO_WORLDBOSS& offer);   // and of all helpers with her
