// What the server says of aircraft: take-offs, the way of others' groups, hits, losses and new planes.
#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/battle_events.h"
#include "battle/handlers/units.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/ships/fight_props.h"
#include "battle/skills/air_group_skills.h"
#include "core/game_manager.h"
#include "messages/PROTO_ARENA_LOGIC.h"
using namespace PROTO_ARENA_LOGIC;

static Weak<ShipAirforceManager> GroupOf(const ShipController& ship, std::uint32_t group) {
  return ship.GetAirforceManager(EAirforceType(group));
}
template <class Body, class Step>
static HandlerRow ToPlane(FromServer<Body> command, Step) {
  return ToWeapon(command, [](ShipController& ship, ActorController& weapon, const Body& msg) {
    if (const auto plane = dynamic_cast<PlayerAirForceController*>(&weapon)) Step{}(ship, *plane, msg);
  });
}

static void Lose(ShipController& ship, PlayerAirForceController& plane, const TSM_WARPLANE_DIE& msg) {
  const bool isOurs = IsOwnShip(msg.BeKilledIndex);   // the field names who did it
  if (isOurs && !plane.IsDie() && !ship.IsMainActor())
    Tell(MsgCmd_PlayerAttackBreakAirforce, int(plane.GetAirforceType()));
  plane.OnDie();
}

static void Hurt(PlayerAirForceController& plane, const TSM_WARPLANE_DAMAGE& msg) {
  const int change = int(msg.hp) - int(plane.CurHp());
  plane.UpdateHP(float(msg.hp));
  const bool isOurs = IsOwnShip(msg.Sourceindex) && msg.ActiveAttack;
  if (isOurs && plane.IsFlying() && change < 0) OnDamageShown(plane, 0, change);
}

inline namespace NetDataReceiver_Arena {
const Handlers kArenaAircraft{
    {SM_INIT_WARPLANE,
     [](const TSM_INIT_WARPLANE& msg) {
       const auto ship = Battle().GetShipController(int(msg.RoleIndex));
       if (const auto group = ship ? GroupOf(*ship, msg.GroupIndex) : nullptr) group->RemoteIndex = int(msg.UnitIndex);
     }},
    {SM_WARPLANE_TAKEOFF,
     [](const TSM_WARPLANE_TAKEOFF& msg) {                             // others start with the first news of their way
       const auto ship = Battle().GetShipController(int(msg.Index));   // the unit is the group
       if (ship && !ship->IsRemote()) ship->AirforceStartFly(EAirforceType(msg.GroupIndex));
     }},
    {SM_APPEAR,
     [](const TSM_APPEAR& msg) {
       if (const auto group = FlyingGroup(int(msg.Index))) group->OnAppear();
     }},
    {SM_DISAPPEAR,
     [](const TSM_DISAPPEAR& msg) {
       if (const auto group = FlyingGroup(int(msg.Index))) group->OnDisappear();
     }},
    {SM_WARPLANE_MOVE,
     [](const TSM_WARPLANE_MOVE& msg) {
       const auto ship = Battle().GetShipController(int(msg.Index));
       const auto group = ship && ship->IsRemote() ? GroupOf(*ship, msg.GroupIndex) : nullptr;
       if (group)
         group->RemoteUpdateAirforcePosition({.TargetPosition = {msg.position_x, msg.position_y, msg.position_z},
                                              .CurPosition = {msg.current_x, msg.current_y, msg.current_z},
                                              .mBodyRotation = msg.Orientation,
                                              .MoveSpeed = msg.Speed});
     }},
    {SM_WARPLANE_LAND,
     [](const TSM_WARPLANE_LAND& msg) {   // the player's own bring themselves home
       const auto ship = Battle().GetShipController(int(msg.Index));
       const auto group = ship && ship->IsRemote() ? GroupOf(*ship, msg.GroupIndex) : nullptr;
       if (group) group->AirforceGoBackToShip(true);
     }},
    ToShip(SM_AIRFLEET_PROP_CHANGE,
           [](ShipController& ship, const TSM_AIRFLEET_PROP_CHANGE& msg) {
             const auto group = msg.airfleet_index <= TorpedoAirforce ? GroupOf(ship, msg.airfleet_index) : nullptr;
             if (!group) return;
             group->UpdateNetPropertys(NetPropertyHelper::GetProperyMapping(msg.props));
             group->UpdateNetFlags(NetPropertyHelper::GetFlagMapping(msg.flags));
           }),
    ToPlane(SM_WARPLANE_DAMAGE,
            [](ShipController&, PlayerAirForceController& plane, const TSM_WARPLANE_DAMAGE& msg) { Hurt(plane, msg); }),
    ToPlane(SM_WARPLANE_INC_HP, [](ShipController&, PlayerAirForceController& plane,
                                   const TSM_WARPLANE_INC_HP& msg) { plane.UpdateHP(float(msg.hp)); }),
    ToPlane(SM_WARPLANE_DIE, [](ShipController& ship, PlayerAirForceController& plane,
                                const TSM_WARPLANE_DIE& msg) { Lose(ship, plane, msg); }),
    ToPlane(SM_WARPLANE_REILVE, [](ShipController&, PlayerAirForceController& plane,
                                   const TSM_WARPLANE_REILVE& msg) { plane.OnRevive(true, int(msg.ReLiveType)); }),
    ToShip(SM_WARPLANE_ATTACK_COUNT,
           [](ShipController& ship, const TSM_WARPLANE_ATTACK_COUNT& msg) {
             const int type = msg.GroupIndex == BomberAirforce ? ST_BomberFlyGroupSkill : ST_TorpedoFlyGroupSkill;
             if (const auto skill =
                     dynamic_cast<TorpedoFlyGroupSkill*>(ship.ASkillManager().GetSkillByType(type).Get()))
               skill->UpdateCanAttackCount(msg.Count);
           }),
};
}
