// What the rules say of a guild's hunts, to clients and servers alike: the beast with its layers, and raids.
#pragma once
#include <optional>

#include "data/tables/meta_data.h"

struct StdFleetBossRandom;
struct StdPVE;
struct StdWarship;

std::uint32_t BossPoints(const StdFleetBossRandom& boss, int layer);   // when it comes to that layer
int BoxOfLayer(const StdFleetBossRandom& boss, int layer);             // a row of StdFleetBossLayerAward
int LayerOfBox(int box);

bool TakesShip(const StdPVE& raid, const StdWarship& ship);
bool AlwaysTakesShip(const StdPVE& raid, const StdWarship& ship);   // whatever her type and her stars
struct RestPrice {
  int cost = 0, currency = 0;
};
std::optional<RestPrice> PriceOfRest(const StdPVE& raid, std::int64_t left);   // in seconds; none: it can't be ended
