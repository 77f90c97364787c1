// The server uses a passive skill of the player's ship: her client says where, as if it had been pressed.
#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/handlers/units.h"
#include "core/scenes/geometry.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
using namespace PROTO_ARENA_SKILL;

// The place sent is where the ship's current strike group is now, turned into the server's skill
// coordinates, along with its aircraft type. With no current group nothing is sent, so the server
// gets no place from this client.
template <class Body>
static void AskAtAircraft(ToServer<Body> command, const ShipController& ship, std::uint32_t skill) {
  if (const auto group = CurrentStrikeGroup(ship))
    Send(command, Body{.CltTime = float(gClock.seconds),
                       .AttackPos = GameUtil::ToServerSkillVec3(group->GetPosition()),
                       .skill_stdid = skill,
                       .plane_type = std::uint32_t(group->GetAirforceType())});
}
// Kind follows the numbers in skill_type by its order, so Plain is 0, Smoke 1 and Explosion 4;
// reordering it would send the wrong command. An unknown number sends nothing.
static void UsePassiveSkill(const TSM_SKILL_Passive& msg) {
  enum Kind { Plain, Smoke, Mine, Wreck, Explosion };
  const auto own = PlayerShipController::GetMainPlayerController();
  const float now = float(gClock.seconds);
  const std::uint32_t skill = msg.skill_stdid;
  // Needs no place, so it is answered before the check for a ship; the kinds below all read from
  // her.
  if (msg.skill_type == Plain) return Send(CM_SKILL_FIRE, {.CltTime = now, .skill_stdid = skill});
  if (!own) return;
  const auto stern = GameUtil::ToServerSkillVec3(own->MeshComponent()->GetCachedWaterBombPos()->WorldPosition());
  switch (msg.skill_type) {
    case Smoke:
      return Send(
          CM_SKILL_FOG,
          {.CltTime = now, .AttackPos = GameUtil::ToServerSkillVec3(own->GetCenterPos()), .skill_stdid = skill});
    case Mine:
      // Start and target are the same point, so the mine is laid where it leaves the ship.
      return Send(CM_SKILL_DETECTIVE_MINE_ATTACK,
                  {.CltTime = now,
                   .Shells = {ShellInfo{.StartPosition = stern, .AttackPosition = stern}},
                   .skill_stdid = skill});
    case Wreck: return AskAtAircraft(CM_SKILL_PLANE_WRECK, *own, skill);
    case Explosion: return AskAtAircraft(CM_SKILL_PLANE_EXPLODE, *own, skill);
    default: return;
  }
}

inline namespace NetDataReceiver_Arena {
const Handlers kArenaPassiveSkills{{SM_SKILL_Passive, UsePassiveSkill}};
}
