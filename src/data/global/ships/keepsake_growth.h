// How keepsakes grow: what each step costs, what it may bring, and what is left of one that is broken up.
#pragma once
#include "data/global/items/cost.h"
#include "data/prices/steps.h"

namespace PROTO_KEEPSAKE {
struct TKeepsake;
struct TSubProp;
}
struct StdKeepsake;
struct StdKeepsakeRefineConsume;
struct StdKeepsakeStar;

Row<StdKeepsake> KindOf(const PROTO_KEEPSAKE::TKeepsake& keepsake);
Row<StdKeepsake> KeepsakeOfShip(std::uint32_t ship);    // the kind that is made for her; none: there is none
Row<StdKeepsakeStar> StepToStar(int kind, int star);    // none: it has no such star
List<Row<StdKeepsakeStar>> StarsOfKeepsake(int kind);   // what each of them turns a skill of the ship into

void AddMoneyLast(List<CostItem>& bill, const Cost& step);   // behind its items

// Levels. Ten of them cost the same; the last of ten costs what the next ten do.
Cost CostOfLevel(const PROTO_KEEPSAKE::TKeepsake& keepsake);   // the next one
List<CostItem> BillToLevel(const PROTO_KEEPSAKE::TKeepsake& keepsake, int target);
int FirstTarget(const PROTO_KEEPSAKE::TKeepsake& keepsake);        // that is proposed for all steps at once
List<int> TargetsFor(const PROTO_KEEPSAKE::TKeepsake& keepsake);   // others to choose from, the highest first

Cost CostOfRank(const PROTO_KEEPSAKE::TKeepsake& keepsake);
Cost CostOfStar(const PROTO_KEEPSAKE::TKeepsake& keepsake);
int LevelForNextRank(const PROTO_KEEPSAKE::TKeepsake& keepsake);

// Refining
float HighestValue(const PROTO_KEEPSAKE::TSubProp& property);   // as the server counts it
float RefinedValue(int property, float value);                  // as shown, to a thousandth; property: StdPropShow
bool IsAtHighest(const PROTO_KEEPSAKE::TSubProp& property);     // as far as players see
int RefineChance(const PROTO_KEEPSAKE::TSubProp& property);     // per cent
// For so many properties at once. Some kinds take another currency when the item runs short.
Cost CostOfRefining(const StdKeepsakeRefineConsume& row, int properties);
bool CanRefineOne(const StdKeepsakeRefineConsume& row);

struct KeepsakeRemains {
  List<CostItem> sure, possible;
};
KeepsakeRemains RemainsOf(const List<Ref<PROTO_KEEPSAKE::TKeepsake>>& keepsakes);
