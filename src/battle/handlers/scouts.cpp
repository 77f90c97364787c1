// What the server says of seaplanes and of submarines' aircraft, and of the skills that send them.
#include "battle/aircraft/ScoutPlane.h"
#include "battle/handlers/losses.h"
#include "battle/handlers/units.h"
#include "battle/ships/fight_props.h"
#include "battle/skills/scout_skills.h"
#include "core/scenes/geometry.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

// A ship has one seaplane, which orders find by her number. Submarines' aircraft have their own. None: another kind.
static Weak<ScoutPlane> ScoutOf(std::uint32_t group, std::uint32_t owner, std::uint32_t unit) {
  // A submarine's aircraft is found by its own unit number, so the owner is not looked up and may
  // be absent. For a seaplane it is the other way round: the owner decides and the unit number is
  // ignored.
  if (group == SubmarineAirforce) return ScoutPlane::Of(int(unit));
  const auto ship = group == WaterAirforce ? Battle().GetShipController(int(owner)) : nullptr;
  return ship ? &ScoutPlane::SeaplaneOf(*ship) : nullptr;
}
static float ScoutedBy(ShipController& ship) {   // units across
  // The width comes from the ship's seaplane skill, and is 100 when she has none.
  const auto skill = ship.ASkillManager().GetSkillByType<WaterAirforceSkill>();
  return skill ? skill->AttackWidth : 100;
}

static void Init(ShipController& ship, const TSM_INIT_WARPLANE& msg) {
  const bool isSeaplane = msg.GroupIndex == WaterAirforce;
  // Other groups are not handled here, and an empty list leaves nothing to read, since the first
  // entry supplies weapon, props and hp.
  if (msg.Warplanes.empty() || (!isSeaplane && msg.GroupIndex != SubmarineAirforce)) return;
  const TWarplane& news = *msg.Warplanes[0];
  const auto plane =
      isSeaplane ? &ScoutPlane::SeaplaneOf(ship) : &ScoutPlane::SubmarineAircraft(ship, int(msg.UnitIndex));
  // The flight is begun before props, flags and hp are written, so these land on the flight that
  // has just been set up. The second argument is true for an aircraft still in its ship.
  plane->BeginFlight(int(msg.UnitIndex), msg.status == AirforceState_InShip);
  plane->UpdateNetPropertys(NetPropertyHelper::GetProperyMapping(news.Weapon->props));
  plane->UpdateNetFlags(NetPropertyHelper::GetFlagMapping(news.Weapon->flags));
  plane->UpdateHP(nullptr, float(news.hp), false);
  plane->IsHeld = false;
  // An aircraft already up is not launched a second time, and one in its ship or without both
  // points stays where it is. Its props and hp have been updated all the same.
  if (plane->IsUp() || !msg.Position || !msg.TargetPosition || msg.status == AirforceState_InShip) return;
  // The aircraft's own width wins when it is above 0; otherwise the ship's is taken. With Scouts()
  // at 0 and no seaplane skill, that makes 100.
  plane->FlyTo(GameUtil::ToEngineVec3(*msg.Position), GameUtil::ToEngineVec3(*msg.TargetPosition),
               plane->Scouts() > 0 ? plane->Scouts() : ScoutedBy(ship), false);
  // Comes after FlyTo, so an aircraft told of on its way home is first put into the air and then
  // turned back.
  if (msg.status == AirforceState_Back) plane->ReturnToShip();
}
template <class Order>
static void SendOut(const Order& msg) {
  // Take-off and change of course share these field names, so one template serves both. An order
  // for an unknown aircraft, or without both points, is dropped.
  const auto plane = ScoutOf(msg.GroupIndex, msg.Index, msg.UnitIndex);
  if (plane && msg.StartPosition && msg.TargetPosition)
    plane->FlyTo(GameUtil::ToEngineVec3(*msg.StartPosition), GameUtil::ToEngineVec3(*msg.TargetPosition),
                 ScoutedBy(*plane->Ship()));
}
template <class Body, class Step>
static HandlerRow ToScout(FromServer<Body> command, Step) {
  // Step is built anew inside from its type, so this lambda captures nothing and can become a
  // plain function pointer. A step passed to ToScout must therefore capture nothing either.
  return {command, +[](const Body& msg) {
            Weak<ScoutPlane> plane;
            // The fields present choose the lookup at compile time. UnitIndex changes its meaning:
            // beside GropIndex it is the owner, beside GroupIndex the aircraft. Messages with
            // neither group field give just WarplaneIndex, looked up directly.
            if constexpr (requires { msg.GropIndex; })
              plane = ScoutOf(msg.GropIndex, msg.UnitIndex, msg.WarplaneIndex);
            else if constexpr (requires { msg.GroupIndex; })
              plane = ScoutOf(msg.GroupIndex, msg.Index, msg.UnitIndex);
            else
              plane = ScoutPlane::Of(int(msg.WarplaneIndex));
            if (plane) Step{}(*plane, msg);
          }};
}

inline namespace NetDataReceiver_Arena {
const Handlers kArenaScouts{
    {SM_INIT_WARPLANE,
     [](const TSM_INIT_WARPLANE& msg) {
       // The message is captured by copy, as the callback may run after this handler has returned.
       Battle().OnceShipIsHere(int(msg.RoleIndex), [msg](ShipController& ship) { Init(ship, msg); });
     }},
    {SM_WARPLANE_TAKEOFF, [](const TSM_WARPLANE_TAKEOFF& msg) { SendOut(msg); }},
    {SM_WARPLANE_CHANGE, [](const TSM_WARPLANE_CHANGE& msg) { SendOut(msg); }},   // elsewhere
    ToScout(SM_WARPLANE_MOVE,
            [](ScoutPlane& plane, const TSM_WARPLANE_MOVE& msg) {
              plane.CorrectPlace({msg.current_x, msg.current_y, msg.current_z});
            }),
    ToScout(SM_WARPLANE_LAND,
            [](ScoutPlane& plane, const TSM_WARPLANE_LAND& msg) {
              constexpr std::uint32_t kOnItsWay = 1;
              // State 1 turns the aircraft homeward and leaves the flight open; other values land
              // it and then end the flight.
              if (msg.state == kOnItsWay) return plane.ReturnToShip();
              plane.Land();
              plane.EndFlight();
            }),
    ToScout(SM_WARPLANE_OFFLINE,
            [](ScoutPlane& plane, const TSM_WARPLANE_OFFLINE& msg) {
              // The player's own aircraft is never held, whatever State says. For others, State 0
              // releases and another value holds.
              plane.IsHeld = !plane.IsMainActor() && msg.State != 0;
            }),
    ToShip(SM_WARPLANE_DETECT_CHANGE,
           [](ShipController& ship, const TSM_WARPLANE_DETECT_CHANGE& msg) {
             // Addressed to a ship, not to an aircraft, so it goes to her seaplane and never to a
             // submarine's aircraft.
             ScoutPlane::SeaplaneOf(ship).UpdateNetPropertys(NetPropertyHelper::GetProperyMapping(msg.props));
             ScoutPlane::SeaplaneOf(ship).UpdateNetFlags(NetPropertyHelper::GetFlagMapping(msg.flags));
           }),
    ToScout(SM_WARPLANE_DAMAGE,
            [](ScoutPlane& plane, const TSM_WARPLANE_DAMAGE& msg) {
              // The hitter may be unknown here; the hp is updated even so, with a null hitter, as
              // when hp is gained.
              const auto hitter = Battle().GetShipController(int(msg.Sourceindex));
              plane.UpdateHP(hitter.Get(), float(msg.hp), msg.ActiveAttack);
            }),
    ToScout(SM_WARPLANE_INC_HP,
            [](ScoutPlane& plane, const TSM_WARPLANE_INC_HP& msg) { plane.UpdateHP(nullptr, float(msg.hp), false); }),
    ToScout(SM_WARPLANE_DIE,
            [](ScoutPlane& plane, const TSM_WARPLANE_DIE& msg) {   // the field names who did it
              // The loss is reported against the owner, so without her nothing is done.
              if (const auto ship = plane.Ship())
                LoseAircraft(*ship, plane, plane.GetAirforceType(), msg.BeKilledIndex);
            }),
    ToSkill<&WaterAirforceSkill::SetSkillInfo>(SM_SKILL_DETECTWARPLANE_INFO),
    ToSkill<&SubmarineAirforceSkill::SetSkillInfo>(SM_SKILL_SUBMARINE_WARPLANE_INFO),
    ToSkill<&SpareHangarSkill::SetSkillInfo>(SM_SKILL_SPARE_HANGAR),
};
}
