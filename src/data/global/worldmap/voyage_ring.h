// The board of voyages: a ring of spaces, numbered country after country. Client and stand-in count by it.
#pragma once
#include "data/tables/meta_data.h"
#include "messages/PROTO_SOCIAL_RICH_MAN.h"
#include "messages/WARSHIP.h"
#include "tables/StdRichManCheckerBoard.h"

namespace Voyage {
inline int Param(PROTO_SOCIAL_RICH_MAN::ERichManParamID id) {   // a rule of the game; 0: it isn't there
  const auto row = FindMetaData<StdRichManCheckerBoard>(id);
  return row ? row->Value : 0;
}
// What houses, tolls and cards cost: points of the voyage, or a currency.
inline int CurrencyOf(int usesPoints, int currency) {
  return usesPoints ? int(WARSHIP::ECurrencyType_RichMan_Score) : currency;
}
inline std::uint32_t GetGridType(std::uint32_t type) {   // houses of all sizes are Room, all forts Arean1
  using namespace PROTO_SOCIAL_RICH_MAN;
  if (type >= RichManGridType_Room && type <= RichManGridType_Room_High) return RichManGridType_Room;
  if (type >= RichManGridType_Arean1 && type <= RichManGridType_Arean7) return RichManGridType_Arean1;
  return type;
}
inline bool IsOfKind(const PROTO_SOCIAL_RICH_MAN::TGirdInfo& grid, PROTO_SOCIAL_RICH_MAN::RichManGridType kind) {
  return GetGridType(grid.GirdType) == std::uint32_t(kind);
}

inline int PerCountry() { return std::max(1, Param(PROTO_SOCIAL_RICH_MAN::ERichManParamID_OnGroupGridCnt)); }
inline int LatticeCount() { return PerCountry() * Param(PROTO_SOCIAL_RICH_MAN::ERichManParamID_GridGroupCnt); }
inline int EndOfWay() {   // how many spaces he passes before he may leave
  const auto row = FindMetaData<StdRichManCheckerBoard>(PROTO_SOCIAL_RICH_MAN::ERichManParamID_EndLocation);
  return row ? row->Value : LatticeCount();
}
inline int GetCountryID(int lattice) { return (lattice - 1) / PerCountry() + 1; }
inline int GetCountryLatticeId(int lattice) { return (lattice - 1) % PerCountry() + 1; }   // its number there
inline int GetNextLatticeID(int lattice, bool isBack) {
  if (isBack) return lattice > 1 ? lattice - 1 : LatticeCount();
  return lattice < LatticeCount() ? lattice + 1 : 1;
}
}
