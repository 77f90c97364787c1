// What a try to light an honour takes, for the player's page and for the servers.
#pragma once
#include <functional>

#include "data/tables/queries.h"

struct StdMedalHonor;

int MedalParam(int id);   // StdMedalParam

struct HonourPart {
  bool isItem = false;
  int id = 0, needed = 0;   // id: of the item, or ECurrencyType
};
struct HonourPrice {
  List<HonourPart> parts;
  int currency = 0, money = 0;   // for what is missing of all parts together, each piece at the same price
};
HonourPrice PriceOfHonour(const Row<StdMedalHonor>& honour, const std::function<std::int64_t(const HonourPart&)>& held);
