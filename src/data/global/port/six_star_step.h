// Raising a ship to six stars in the shipyard: what that asks for. Marks, order and buttons all ask here.
#pragma once
#include "data/global/items/cost.h"
#include "data/global/port/port_works.h"

class AWarship;
struct StdNPWarshipPromote;

struct SixStarStep {
  explicit SixStarStep(Row<StdNPWarshipPromote> promotion);
  Row<StdNPWarshipPromote> row;
  Ref<PortWorks::Work> work;   // under way, or finished; none
  Cost cost;
  bool isDone = false;                                        // the player has her
  bool hasYard = false, hasRank = false, hasSource = false;   // the shipyard's level, his own rank, a ship for it
  bool CanBegin() const { return !work && !isDone && hasYard && hasRank && hasSource && cost && cost.CanPay(); }
};
bool CanRaiseShipToSixStars();   // one is finished, or another could be begun

bool IsReadyForSixStars(int ship);   // her own rank is high enough
