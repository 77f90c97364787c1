// What star cards give the ship whose map they lie in.
#pragma once
#include <optional>

#include "data/tables/meta_data.h"

struct StdStarCardRedEntries;
struct StdStarCardUpgrade;
namespace PROTO_STARMAP {
struct TStarCardData;
}

namespace GameUtil {
Row<StdStarCardUpgrade> GetSynthesisStdStarUpgrade(const PROTO_STARMAP::TStarCardData& card);
struct StarCardGain {
  int property = 0;   // of StdPropShow
  float value = 0;
};
List<StarCardGain> GetStarCardGains(const PROTO_STARMAP::TStarCardData& card);   // as shown: its own, then its red ones

// Not converted yet
std::optional<StarCardGain> GetStarCardOwnGain(const PROTO_STARMAP::TStarCardData& card);   // none: an unknown card
List<Row<StdStarCardRedEntries>> GetStarCardRedEntries(const PROTO_STARMAP::TStarCardData& card);
float GetStarCardRedValue(int number, int level, const Row<StdStarCardUpgrade>& upgrade);
}
