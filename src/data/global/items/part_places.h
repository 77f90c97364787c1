// Places for extra parts aboard a ship, which of the player's parts would do there, and what work on one costs.
#pragma once
#include "data/global/items/cost.h"

struct StdExtraPart;
namespace PROTO_EXTRAPART {
struct ExtraPartUnit;
}

struct PartPlace {            // what the screens about one are opened with. Each ship has one for each type.
  std::uint32_t shipId = 0;   // StdWarshipID
  int type = 0;               // of StdExtraPart

  Ref<PROTO_EXTRAPART::ExtraPartUnit> Part() const;   // none: it is empty
  bool Suits(const StdExtraPart& part) const;         // only then may it be fitted
};
// All that lie free for that place: those that may be fitted first, then the best first.
List<Ref<PROTO_EXTRAPART::ExtraPartUnit>> PartsFor(const PartPlace& place);

Cost CostOfPartRank(const PROTO_EXTRAPART::ExtraPartUnit& part);
// Other properties, or other values for them; each that is locked costs more. Without the material another currency is
// taken alone: the server decides, and no request carries the cost.
Cost CostOfReform(const PROTO_EXTRAPART::ExtraPartUnit& part, int locks);
Cost CostOfRefine(const PROTO_EXTRAPART::ExtraPartUnit& part, int locks);
Cost InsteadOfReform(const PROTO_EXTRAPART::ExtraPartUnit& part, int locks);   // unknown: the material is there
Cost InsteadOfRefine(const PROTO_EXTRAPART::ExtraPartUnit& part, int locks);
Cost CostOfSuperRefine(const PROTO_EXTRAPART::ExtraPartUnit& part);   // more with each property that is red already
