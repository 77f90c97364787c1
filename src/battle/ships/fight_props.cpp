// From the lists in messages to what actors read.
#include "battle/ships/fight_props.h"

#include "messages/PROTO_ARENA_LOGIC.h"
using namespace PROTO_ARENA_LOGIC;

FightProps NetPropertyHelper::GetProperyMapping(const List<Ref<TFightProp>>& props) {
  FightProps map;
  for (auto& prop : props) map[int(prop->id)] = prop->value;
  return map;
}
FightFlags NetPropertyHelper::GetFlagMapping(const List<Ref<TFightFlag>>& flags) {
  FightFlags map;
  for (auto& flag : flags) map[int(flag->id)] = flag->value;
  return map;
}
