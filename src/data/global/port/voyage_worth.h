// How much a ship adds to a voyage's degree, in percent: for the client, and for the servers' stand-in.
#pragma once
#include "data/tables/meta_data.h"
#include "tables/StdNPExplore.h"

namespace MaritimeHelper {
inline float ShipsWorth(const StdNPExplore& voyage, int type, int stars, int rank) {
  const auto ratio = [&](const char* column, int number) {
    const List<float> ratios = GetPropertyList<float>(Row(&voyage), column);
    return number >= 1 && number <= int(ratios.size()) ? ratios[number - 1] : 0.f;
  };
  return ratio("ShipType", type) *
         (ratio("StarLevel", stars) * float(stars) - 1 + ratio("QualityRatio", rank) * float(rank));
}
}
