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

static ScoutPlane* ScoutOf(ShipController& ship, std::uint32_t group, std::uint32_t unit) {   // none: another kind
  if (group == SubmarineAirforce) return &ScoutPlane::SubmarineAircraft(ship, int(unit));
  if (group != WaterAirforce) return nullptr;
  ScoutPlane& seaplane = ScoutPlane::SeaplaneOf(ship);
  if (unit) seaplane.RemoteIndex = int(unit);
  return &seaplane;
}
static float ScoutedBy(ShipController& ship) {   // units across
  const auto skill = ship.ASkillManager().GetSkillByType<WaterAirforceSkill>();
  return skill ? skill->AttackRadius : 100;
}

static void Init(ShipController& ship, const TSM_INIT_WARPLANE& msg) {
  if (msg.Warplanes.empty()) return;
  const TWarplane& news = *msg.Warplanes[0];
  ScoutPlane* plane = ScoutOf(ship, msg.GroupIndex, msg.UnitIndex);
  if (!plane) return;
  plane->UpdateNetPropertys(NetPropertyHelper::GetProperyMapping(news.Weapon->props));
  plane->UpdateNetFlags(NetPropertyHelper::GetFlagMapping(news.Weapon->flags));
  plane->UpdateHP(nullptr, float(news.hp), false);
  plane->IsHeld = false;
  if (plane->IsUp() || !msg.Position || !msg.TargetPosition || msg.status == AirforceState_InShip) return;
  plane->FlyTo(GameUtil::ToEngineVec3(*msg.Position), GameUtil::ToEngineVec3(*msg.TargetPosition), ScoutedBy(ship),
               false);
  if (msg.status == AirforceState_Back) plane->ReturnToShip();
}
template <class Order>
static void SendOut(const Order& msg) {
  const auto ship = Battle().GetShipController(int(msg.Index));
  const auto plane = ship ? ScoutOf(*ship, msg.GroupIndex, msg.UnitIndex) : nullptr;
  if (plane && msg.StartPosition && msg.TargetPosition)
    plane->FlyTo(GameUtil::ToEngineVec3(*msg.StartPosition), GameUtil::ToEngineVec3(*msg.TargetPosition),
                 ScoutedBy(*ship));
}
template <class Body, class Step>
static HandlerRow ToScout(FromServer<Body> command, Step) {   // by its own number
  return {command, +[](const Body& msg) {
            std::uint32_t unit = 0;
            if constexpr (requires { msg.WarplaneIndex; })
              unit = msg.WarplaneIndex;
            else
              unit = msg.UnitIndex;
            if (const auto plane = ScoutPlane::Of(int(unit))) Step{}(*plane, msg);
          }};
}

inline namespace NetDataReceiver_Arena {
const Handlers kArenaScouts{
    {SM_INIT_WARPLANE,
     [](const TSM_INIT_WARPLANE& msg) {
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
              msg.state == kOnItsWay ? plane.ReturnToShip() : plane.Land();
            }),
    ToScout(SM_WARPLANE_OFFLINE,
            [](ScoutPlane& plane, const TSM_WARPLANE_OFFLINE& msg) {
              plane.IsHeld = !plane.IsMainActor() && msg.State != 0;
            }),
    ToShip(SM_WARPLANE_DETECT_CHANGE,
           [](ShipController& ship, const TSM_WARPLANE_DETECT_CHANGE& msg) {
             ScoutPlane::SeaplaneOf(ship).UpdateNetPropertys(NetPropertyHelper::GetProperyMapping(msg.props));
             ScoutPlane::SeaplaneOf(ship).UpdateNetFlags(NetPropertyHelper::GetFlagMapping(msg.flags));
           }),
    ToScout(SM_WARPLANE_DAMAGE,
            [](ScoutPlane& plane, const TSM_WARPLANE_DAMAGE& msg) {
              const auto hitter = Battle().GetShipController(int(msg.Sourceindex));
              plane.UpdateHP(hitter.Get(), float(msg.hp), msg.ActiveAttack);
            }),
    ToScout(SM_WARPLANE_INC_HP,
            [](ScoutPlane& plane, const TSM_WARPLANE_INC_HP& msg) { plane.UpdateHP(nullptr, float(msg.hp), false); }),
    ToScout(SM_WARPLANE_DIE,
            [](ScoutPlane& plane, const TSM_WARPLANE_DIE& msg) {   // the field names who did it
              if (const auto ship = plane.Ship())
                LoseAircraft(*ship, plane, plane.GetAirforceType(), msg.BeKilledIndex);
            }),
    ToSkill<&WaterAirforceSkill::SetSkillInfo>(SM_SKILL_DETECTWARPLANE_INFO),
    ToSkill<&SubmarineAirforceSkill::SetSkillInfo>(SM_SKILL_SUBMARINE_WARPLANE_INFO),
    ToSkill<&SpareHangarSkill::SetSkillInfo>(SM_SKILL_SPARE_HANGAR),
};
}
