// A plan gives a part another property, and training raises it.
#include "tools/standin/servers/topics/ships/remoulds.h"

#include <array>

#include "data/prices/steps.h"
#include "data/tables/queries.h"
#include "messages/PROTO_AMENDPART.h"
#include "messages/PROTO_ITEM.h"
#include "messages/PROTO_WARSHIP.h"
#include "tables/Std6StarWarshipRank.h"
#include "tables/StdAmendParts.h"
#include "tables/StdAmendPartsPlan.h"
#include "tables/StdAmendPartsProp.h"
#include "tables/StdExpend.h"
#include "tables/StdWarship.h"
#include "tools/standin/servers/world/chance.h"
#include "tools/standin/servers/world/purse.h"
using namespace PROTO_AMENDPART;

namespace standin {
// Frees, remoulds and trains the parts kept in the room's list. FreeParts adds those that a ship's
// rank opens, and TellParts runs it before it sends the list, at login as well as on request.
// Remould swaps a part's property for one of level 1 that the plan allows, and Train raises the
// same property by a level; both check and pay first, then Change stores the new row and sends the
// part. A part's number is its ship's number times 100 plus its index from 0 to 3.
static Ref<TAmendPart> PartOf(Room& room, std::uint32_t id) {
  for (const auto& part : room.Kept(SM_AMENDPART_LIST).AmendParts)
    if (part->AmendPartStdId == id) return part;
  return nullptr;
}
static Row<StdAmendPartsProp> GainOf(int group, int property, int level) {   // property 0: any
  return FirstRow<StdAmendPartsProp>([=](const StdAmendPartsProp& row) {
    return row.propGroup == group && row.level == level && (property == 0 || row.propID == property);
  });
}

void FreeParts(Room& room) {
  for (const auto& ship : room.Kept(PROTO_WARSHIP::SM_WARSHIP_LIST).Warships) {
    // Rows go by ship and rank: ship 1203 at rank 4 reads row 120304. A ship without such a row
    // has nothing to free.
    const auto rank = FindMetaData<Std6StarWarshipRank>(int(ship->StdWarshipID * 100 + ship->Rank));
    if (!rank) continue;
    const std::array free{rank->IsAmendParts0, rank->IsAmendParts1, rank->IsAmendParts2, rank->IsAmendParts3};
    for (int part = 0; part < 4; ++part) {
      const std::uint32_t id = ship->StdWarshipID * 100 + std::uint32_t(part);
      // Parts count from 0 and property groups from 1, so part 2 begins with the first row of
      // level 1 in group 3.
      const auto first = GainOf(part + 1, 0, 1);
      // A part that is in the list already is passed over. That makes repeated calls harmless to
      // what was remoulded or trained before.
      if (!free[part] || !first || PartOf(room, id)) continue;
      // The part keeps the ID of a property row, not the property or level itself; Remould and
      // Train read those back from the row.
      const TAmendPart made{.AmendPartStdId = id, .AmendPartPropId = std::uint32_t(first->ID)};
      room.Kept(SM_AMENDPART_LIST).AmendParts.push_back(made);
      room.Send(SM_AMENDPART_INFO, {.AmendPart = made});
    }
  }
}
static void TellParts(Room& room) {
  FreeParts(room);
  room.Tell(SM_AMENDPART_LIST);
}

static void RefuseStep(Room& room, std::uint32_t error) { room.Send(SM_AMENDPART_ERROR, {.Error = error}); }
static bool PayAll(Room& room, const PriceTag& price) {
  Bill bill;
  Add(bill, price);
  return PayBill(room, bill, RefuseStep);
}
static void Change(Room& room, const Ref<TAmendPart>& part, const Row<StdAmendPartsProp>& gain) {
  if (!gain) return RefuseStep(room, PROTO_ERROR::eError_ItemStuffLack);
  part->AmendPartPropId = std::uint32_t(gain->ID);
  room.Send(SM_AMENDPART_INFO, {.AmendPart = part});
}

const NumberName kRemouldsDone{"remoulds"};
// None: the part has it already, and would begin to train anew.
static Row<StdAmendPartsProp> GainBy(Room& room, const StdAmendPartsPlan& plan, int now) {
  // A propID below 1 leaves the plan open to each property of its group but the present one;
  // otherwise just the named one fits.
  const auto gains = RowsWhere<StdAmendPartsProp>([&](const StdAmendPartsProp& row) {
    return row.propGroup == plan.propGroup && row.level == 1 && row.propID != now &&
           (plan.propID < 1 || row.propID == plan.propID);
  });
  // The number of remoulds done so far picks among the gains, so it moves on with each one that is
  // paid.
  return gains.empty() ? Row<StdAmendPartsProp>() : InTurn(gains, std::size_t(room.Number(kRemouldsDone)));
}
static void Remould(Room& room, const TCM_AMENDPART_REFORM& ask) {
  const auto part = PartOf(room, ask.AmendPartStdId);
  const auto plan = FindMetaData<StdAmendPartsPlan>(int(ask.PlanItemId));
  const auto item = ItemOfKind(room, ask.PlanItemId);
  if (!part || !plan || !item) return RefuseStep(room, PROTO_ERROR::eError_ItemStuffLack);
  const auto row = FindMetaData<StdAmendParts>(int(ask.AmendPartStdId));
  const auto now = FindMetaData<StdAmendPartsProp>(int(part->AmendPartPropId));
  // The plan must belong to the plan group of this very part. The same refusal answers a plan
  // whose sole property the part has already.
  const auto gain = row && row->PlanGroupID == plan->PlanGroupID ? GainBy(room, *plan, now ? now->propID : 0)
                                                                 : Row<StdAmendPartsProp>();
  if (!gain) return RefuseStep(room, PROTO_ERROR::eError_AmendPart_NotMatchPlanGroupID);
  // Dividing drops the part's index: 120302 / 100 is ship 1203.
  const auto ship = FindMetaData<StdWarship>(int(ask.AmendPartStdId / 100));
  // The gain is settled before this, so a plan that would change nothing costs nothing. The plan's
  // item goes only after the rest is paid.
  if (!ship || !PayAll(room, PriceOfRemould(*ship, *plan))) return;
  Take(room, item, 1);
  ++room.Number(kRemouldsDone);
  Change(room, part, gain);
}

static void Train(Room& room, const TCM_AMENDPART_LEVELUP& ask) {
  const auto part = PartOf(room, ask.AmendPartStdId);
  const auto now = part ? FindMetaData<StdAmendPartsProp>(int(part->AmendPartPropId)) : Row<StdAmendPartsProp>();
  const auto row = FindMetaData<StdAmendParts>(int(ask.AmendPartStdId));
  // With a level_max of 10, level 9 can be trained once more and level 10 can't.
  if (!now || !row || now->level >= row->level_max) return RefuseStep(room, PROTO_ERROR::eError_ItemStuffLack);
  const auto ship = FindMetaData<StdWarship>(int(ask.AmendPartStdId / 100));
  const PriceTag price = ship ? PriceOfTraining(*ship, *row, now->level) : PriceTag();
  if (!price.isKnown) return RefuseStep(room, PROTO_ERROR::eError_ItemStuffLack);
  // The next row has the same group and property and a level more, so training never changes what
  // the part does.
  if (PayAll(room, price)) Change(room, part, GainOf(now->propGroup, now->propID, now->level + 1));
}

const Answers kRemoulds{{CM_AMENDPART_LIST, TellParts}, {CM_AMENDPART_REFORM, Remould}, {CM_AMENDPART_LEVELUP, Train}};
const Events kPartsAtLogin{{EachLogin, TellParts}};
}
