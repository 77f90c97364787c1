// What is more than a friendship: how comrades, partners and best friends are called, what they look like, and how far
// each bond grows.
#pragma once
#include "engine/lang.h"
#include "engine/widgets/widget.h"

struct StdRelationshipLevel;
struct StdRelationshipLimit;
namespace PROTO_COMPANION {
struct CompanionUnit;
}

struct Bond {
  int type;   // ERelationShip
  const char *name, *levelOf, *level, *privileges, *icon, *largeIcon;
  Colour4 colour;
  std::int32_t StdRelationshipLimit::* limit;

  int Top() const;   // its last level
};
const Bond* FindBond(int type);   // none: no more than friends
const Bond* FindBond(const Ref<PROTO_COMPANION::CompanionUnit>& companion);

// What has to be reached: the next level, or the last one when that is there.
Row<StdRelationshipLevel> GoalOf(const PROTO_COMPANION::CompanionUnit& companion);
List<std::string> EffectsOf(int type, int level);   // what that level adds, a line each
