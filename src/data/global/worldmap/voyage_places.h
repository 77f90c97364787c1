// The spaces of the board of voyages as the player sees them: their names, and what the running game has there.
#pragma once
#include "data/global/worldmap/voyage_ring.h"

struct StdRichManBox;

namespace Voyage {
std::string GetCountryIDCountryName(int country);
std::string GetRuleLatticeName(int lattice);                  // "Dawnsea-5"
std::string GetRuleLatticeName(const std::string& lattice);   // of a report: what isn't a number stays
std::string GetRuleLatticeTypeName(int lattice);              // empty: unknown
Ref<PROTO_SOCIAL_RICH_MAN::TGirdInfo> GridOf(int lattice);    // none: the server hasn't named it
Row<StdRichManBox> BoxOf(int lattice);                        // the rules of what stands there
}
