// From the lists in messages to what actors read.
#include "battle/ships/fight_props.h"

#include "messages/PROTO_ARENA_LOGIC.h"
using namespace PROTO_ARENA_LOGIC;

// Message lists become maps keyed by id, so that actors can look up single values without
// searching; an empty list gives an empty map. AddBuff hands a buff from a message on to the
// actor.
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

void AddBuff(ActorController& actor, int guid, const TBuffInfo& buff, std::uint32_t layers, bool showEffect,
             bool playerAdd, BufferType type) {
  // The duration is divided by 1000 on the way: 2500 arrives as 2.5.
  actor.AddBuffer(guid, int(buff.stdid), buff.dura / 1000.f, buff.effectradius, type, layers, showEffect, playerAdd);
}
