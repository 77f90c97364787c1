// Suits: four paints made for one ship. Three that the player owns for ever bring a bonus once their suit is active,
// the fourth another one, which can be drawn anew and raised.
#pragma once
#include "data/global/items/cost.h"

class AWarship;
namespace PROTO_WARSHIP {
struct TNewSkinSuit;
}
struct StdPainting;
struct StdPaintingSuitNew;

PROTO_WARSHIP::TNewSkinSuit GetChosenShipsSuit();   // how it stands with her; its StdNewSuitId 0: none is active
bool IsOwnedForEver(int paint);
struct SuitPieces {
  int common = 0;   // of three: hull, flag and decal
  bool hasSpecial = false;
};
SuitPieces GetOwnedPieces(const StdPaintingSuitNew& suit);

List<Row<StdPaintingSuitNew>> GetSuitsFor(std::uint32_t shipId);
std::string GetSuitBonus(int pieces, int properties);   // "3 pcs All damage +2 %"; empty: there is none
std::string GetDrawnProperty(std::uint32_t poolId, std::uint32_t level);   // of StdPropertyPool
std::string GetDrawnGain(std::uint32_t poolId);                            // what each level adds to it

// A step of a suit takes items, or money from those who have too few.
struct SuitCost {
  explicit SuitCost(int id);          // of StdPaintingSuitNewExpend
  bool isKnown = false;               // to the rules
  CostItem item;                      // 0: it takes none
  Cost money;                         // unknown: only the items will do
  std::uint32_t ExpendType() const;   // as requests name it; 0: unknown
};
bool BreaksSuit(const AWarship& ship, const StdPainting& paint);   // to wear it costs the active suit's price
