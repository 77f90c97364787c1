// What the server says of aircraft: take-offs, the way of others' groups, hits, losses and new planes.
#include "battle/aircraft/ScoutPlane.h"
#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/ActorController.h"
#include "battle/control/angles.h"
#include "battle/control/battle_events.h"
#include "battle/handlers/losses.h"
#include "battle/handlers/units.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/ships/fight_props.h"
#include "battle/skills/BufferEffectManager.h"
#include "battle/skills/air_group_skills.h"
#include "core/game_manager.h"
#include "core/scenes/geometry.h"
#include "core/timers.h"
#include "messages/PROTO_ARENA_LOGIC.h"
using namespace PROTO_ARENA_LOGIC;

// Turns the server's news of aircraft into steps on groups and single planes. ToPlane,
// ToStruckPlane and ToRemoteGroup find their object by different numbers, drop a message whose
// object is not there, and hand the rest to a small step. When the state is sent anew,
// SM_INIT_BEGIN starts the wait for news, SM_INIT_WARPLANE sets up the groups it names, and
// SM_INIT_END takes in those of others that were not named, so these three depend on their order.
// Planes shot down go through LoseAircraft, which also announces the loss.
static Weak<ShipAirforceManager> GroupOf(const ShipController& ship, std::uint32_t group) {
  return ship.GetAirforceManager(EAirforceType(group));
}
static TorpedoFlyGroupSkill* ButtonOf(ShipController& ship, std::uint32_t group) {
  // Any group but the bombers yields the torpedo button, even fighters. That is why
  // SM_WARPLANE_TAKEOFF checks the group's index before it uses the button.
  const int type = group == BomberAirforce ? ST_BomberFlyGroupSkill : ST_TorpedoFlyGroupSkill;
  return dynamic_cast<TorpedoFlyGroupSkill*>(ship.ASkillManager().GetSkillByType(type).Get());
}
template <class Body, class Step>
static HandlerRow ToPlane(FromServer<Body> command, Step) {
  // A weapon in that slot that is no plane fails the cast, and the message is dropped.
  return ToWeapon(command, [](ShipController& ship, ActorController& weapon, const Body& msg) {
    if (const auto plane = dynamic_cast<PlayerAirForceController*>(&weapon)) Step{}(ship, *plane, msg);
  });
}
template <class Body, class Step>
static HandlerRow ToStruckPlane(FromServer<Body> command, Step) {   // by the number of its group
  // Only the type of the step is used: it is made anew as Step{}, so it must be a lambda without
  // captures. The plus sign turns the outer lambda into a plain function pointer.
  return {command, +[](const Body& msg) {
            const auto group = AirGroupOf(int(msg.WarplaneIndex));
            if (const auto plane = group ? group->PlaneIn(int(msg.EquipSlot)) : nullptr) Step{}(*plane, msg);
          }};
}
template <class Body, class Step>
static HandlerRow ToRemoteGroup(FromServer<Body> command, Step) {   // the player's own know it already
  return {command, +[](const Body& msg) {
            int unit = UnitOf(msg);
            // A body without an Index keeps the number that UnitOf gave. The choice is made at
            // compile time for each message type.
            if constexpr (requires { msg.Index; }) unit = int(msg.Index);   // where the other number is the group's
            const auto ship = Battle().GetShipController(unit);
            const auto group = ship ? GroupOf(*ship, msg.GroupIndex) : nullptr;
            if (group && group->IsRemote()) Step{}(*group, msg);
          }};
}
// Land and SM_WARPLANE_DIE both leave these two kinds alone.
static bool FliesAlone(std::uint32_t group) { return group == WaterAirforce || group == SubmarineAirforce; }

// Groups as they are when the server first speaks of them

static void TakeBuffs(ShipController& ship, const List<Ref<TBuffInfo>>& buffs) {
  // The list replaces what was there. Without this a second SM_INIT_WARPLANE would add the same
  // buffs again. The ship's groups share this one buffer type, so the clearing touches them all.
  ship.RemoveBuffer(BufferType::Airforce);
  for (auto& buff : buffs) {
    AddBuff(ship, int(buff->id), *buff, buff->pilecount, true, ship.IsMainActor(), BufferType::Airforce);
    if (ship.IsMainActor()) Tell(MsgCmd_PlayerAttackHitBufferInfo, std::uint32_t(buff->stdid));
  }
}
static void TakePlanes(ShipController& ship, ShipAirforceManager& group, const List<Ref<TWarplane>>& planes) {
  for (auto& news : planes) {
    const auto plane =
        dynamic_cast<PlayerAirForceController*>(ship.GetWeaponBySlot(int(news->Weapon->EquipSlot)).Get());
    // A slot that holds no plane here is passed over, and the rest of the list still counts.
    if (!plane) continue;
    const FightProps props = NetPropertyHelper::GetProperyMapping(news->Weapon->props);
    plane->UpdateNetPropertys(props);
    group.UpdateNetPropertys(props);
    // An hp of 0 is not written: death is told by the Dead flag alone. It comes last, after the
    // plane has its properties.
    if (news->hp) plane->UpdateHP(float(news->hp));
    if (news->Dead) plane->OnDie();
  }
}
static glm::vec3 WayOf(const ShipController& ship, const TSM_INIT_WARPLANE& msg) {   // fighters at work: to their aim
  // With the ship at x = 100, the group at 300 and its target at 250, away points 200 towards +x
  // and ahead 50 towards -x: bombers are set flying out, fighters at work turn to the target.
  const glm::vec3 place = GameUtil::ToEngineVec3(*msg.Position), away = Flat(place - ship.GetPosition());
  if (msg.GroupIndex != Fighter || msg.status == AirforceState_Back || !msg.TargetPosition) return away;
  const glm::vec3 ahead = Flat(GameUtil::ToEngineVec3(*msg.TargetPosition) - place);
  // Fighters right at their aim have a way of length 0, which gives no direction, so they fall
  // back on the line from the ship.
  return glm::length(ahead) > 0 ? ahead : away;
}
// One that is up already goes on from there. The player's own has lost its pilot for a while: it flies home. Fighters
// go on with what they were at.
static void RemoteAirforceInit(ShipController& ship, const TSM_INIT_WARPLANE& msg) {
  const auto group = GroupOf(ship, msg.GroupIndex);
  if (!group) return;
  group->BeginFlight(int(msg.UnitIndex), msg.status == AirforceState_InShip);
  if (msg.GroupIndex != Fighter) TakeBuffs(ship, msg.buffs);   // fighters have none, and leave the others theirs
  TakePlanes(ship, *group, msg.Warplanes);
  // A group that is already up here keeps its flight. Its number, buffs and planes have been
  // renewed by now, which is why this return comes after them.
  if (!group->IsInShip()) return;
  // A group just taking off goes the usual way from the deck and needs no position; the states
  // below are set straight into the air.
  if (msg.status == AirforceState_takeoff) return ship.AirforceStartFly(EAirforceType(msg.GroupIndex));
  // Without a position a flying group cannot be placed, so it stays aboard.
  if (msg.status == AirforceState_InShip || !msg.Position) return;
  group->TriggerAirforceAgain(GameUtil::ToEngineVec3(*msg.Position), WayOf(ship, msg));
  group->SetFire(msg.bAttack);
  const bool areFighters = msg.GroupIndex == Fighter;
  // Fighters take over the server's state unless they are on the way back. Fighters on the way
  // back, and any group of the player's own ship, are sent home. Other players' bombers and
  // torpedo bombers get neither: they fly on and are steered by SM_WARPLANE_MOVE.
  if (areFighters && msg.status != AirforceState_Back)
    group->SetAirforceState(EAirforceState(msg.status));
  else if (areFighters || !ship.IsRemote())
    group->AirforceGoBackToShip(false);
}

// Bombers and torpedo bombers are aboard as soon as the server says so; it sends fighters home first. The player's own
// find the deck by themselves.
static void Land(const TSM_WARPLANE_LAND& msg) {
  constexpr std::uint32_t kOnItsWay = 1;
  if (FliesAlone(msg.GroupIndex)) return;
  const bool isFighter = msg.GroupIndex == Fighter, isOnItsWay = isFighter && msg.state == kOnItsWay;
  const auto ship = Battle().GetShipController(int(msg.Index));
  // Fighters are found through their ship, the others by the group's own number, so each branch
  // reads a different field of the message.
  const auto group = !isFighter ? AirGroupOf(int(msg.UnitIndex)) : ship ? ship->GetAirforceManager(Fighter) : nullptr;
  if (!group) return;
  // False sends the group home through the air, true puts it aboard at once. Fighters with state 1
  // get false and stay in flight; with another state they get true, and the flight ends below. The
  // player's own bombers get no order here, only the end of the flight.
  if (isFighter || group->IsRemote()) group->AirforceGoBackToShip(!isOnItsWay);
  if (!isOnItsWay) group->EndFlight();
}

// Others' that were up when the line was lost, and of which there is no word now, have landed or fallen meanwhile.
static void TakeInForgotten() {
  for (const auto& unit : AirUnit::WithoutNews()) {
    // The player's own aircraft are left as they are, with or without news.
    if (!unit || unit->IsMainActor()) continue;
    // The unit may be a group or a scout; each cast picks out its kind, and the flight is ended
    // for both.
    if (const auto group = dynamic_cast<ShipAirforceManager*>(unit.Get())) group->AirforceGoBackToShip(true);
    if (const auto scout = dynamic_cast<ScoutPlane*>(unit.Get())) scout->Land();
    unit->EndFlight();
  }
}

// Losses

static void ShowLoss(const ShipController& owner, const ShipController& killer, const std::string& kind) {
  constexpr float kSeconds = 3;
  const auto own = PlayerShipController::GetActivePlayerController();
  // The notice is shown in the buffer list of the player's active ship; without one there is no
  // place for it.
  if (!own) return;
  // The key is put together from side and kind: a bomber shot down by the player's side gives
  // ID_TeamKillBombAirforce, and with B at the end the text that names only the owner.
  const std::string side = killer.IsTeam() ? "ID_TeamKill" : "ID_EnemyKill",
                    who = Localise(killer.GetPlayerRoleName(false)), whose = Localise(owner.GetPlayerRoleName(false));
  own->ABufferManager().AddLocBuffer({.mLocMsg = Localise(side + kind, who, whose),
                                      .mLocMsgA = Localise(killer.IsTeam() ? "ID_KillA" : "ID_KillB", who),
                                      .mLocMsgB = Localise(side + kind + "B", whose),
                                      .mBulletType = Ship_Weapon_BomberFly,
                                      .bLocFlag = killer.IsTeam()},
                                     kSeconds);
}
// These are pieces of the text keys that ShowLoss builds, so their spelling has to agree with the
// texts. Torpedo bombers take the default.
static const char* TextOf(EAirforceType type) {
  switch (type) {
    case BomberAirforce: return "BombAirforce";
    case Fighter: return "Fighter";
    case WaterAirforce: return "WaterAirforce";
    case SubmarineAirforce: return "SubmarineAirforce";
    default: return "TorepodAirforce";
  }
}
void LoseAircraft(ShipController& ship, ActorController& aircraft, EAirforceType type, std::uint32_t by) {
  const auto killer = Battle().GetShipController(int(by));
  // Must be read before OnDie. It keeps a loss that is reported twice from being announced twice.
  const bool isNew = !aircraft.IsDie();
  aircraft.OnDie();
  // An unknown killer only silences the announcement; the plane is dead by now.
  if (!killer || !isNew) return;
  // Losses among the player's own aircraft do not count as his success, but the notice below still
  // appears.
  if (killer->IsMainActor() && !ship.IsMainActor()) Tell(MsgCmd_PlayerAttackBreakAirforce, int(type));
  ShowLoss(ship, *killer, TextOf(type));
}

inline namespace NetDataReceiver_Arena {
const Handlers kArenaAircraft{
    {SM_INIT_BEGIN, AirUnit::AwaitNews},
    {SM_INIT_END, TakeInForgotten},
    {SM_INIT_WARPLANE,
     [](const TSM_INIT_WARPLANE& msg) {
       // The message is captured by value, because the step may have to wait for the ship and run
       // after this handler has returned.
       Battle().OnceShipIsHere(int(msg.RoleIndex), [msg](ShipController& ship) { RemoteAirforceInit(ship, msg); });
     }},
    {SM_WARPLANE_TAKEOFF,
     [](const TSM_WARPLANE_TAKEOFF& msg) {                             // others start with their captain's news
       const auto ship = Battle().GetShipController(int(msg.Index));   // the unit is the group
       const auto button = ship && !ship->IsRemote() ? ButtonOf(*ship, msg.GroupIndex) : nullptr;
       if (button && msg.GroupIndex <= TorpedoAirforce) button->TakeOff();
     }},
    {SM_APPEAR,
     [](const TSM_APPEAR& msg) {
       if (const auto unit = AirUnit::Find(int(msg.Index))) unit->OnAppear();
     }},
    {SM_DISAPPEAR,
     [](const TSM_DISAPPEAR& msg) {
       if (const auto unit = AirUnit::Find(int(msg.Index))) unit->OnDisappear();
     }},
    ToRemoteGroup(SM_WARPLANE_MOVE,
                  [](ShipAirforceManager& group, const TSM_WARPLANE_MOVE& msg) {
                    group.RemoteUpdateAirforcePosition(
                        {.TargetPosition = {msg.position_x, msg.position_y, msg.position_z},
                         .CurPosition = {msg.current_x, msg.current_y, msg.current_z},
                         .mBodyRotation = msg.Orientation,
                         .MoveSpeed = msg.Speed});
                  }),
    {SM_WARPLANE_LAND, Land},
    ToRemoteGroup(SM_WARPLANE_BOMB_RUN,
                  [](ShipAirforceManager& group, const TSM_WARPLANE_BOMB_RUN&) {   // whoever looks on sees more of it
                    constexpr float kSeconds = 1.5f;
                    group.WidenView(true);
                    GameManager::TimeManager().RegisteTime(kSeconds, {&group, [&group] { group.WidenView(false); }});
                  }),
    ToShip(SM_AIRFLEET_PROP_CHANGE,
           [](ShipController& ship, const TSM_AIRFLEET_PROP_CHANGE& msg) {
             // The index is tested before it is turned into a group type, so larger numbers never
             // reach GroupOf.
             const auto group = msg.airfleet_index <= TorpedoAirforce ? GroupOf(ship, msg.airfleet_index) : nullptr;
             if (!group) return;
             group->UpdateNetPropertys(NetPropertyHelper::GetProperyMapping(msg.props));
             group->UpdateNetFlags(NetPropertyHelper::GetFlagMapping(msg.flags));
           }),
    ToStruckPlane(SM_WARPLANE_DAMAGE,
                  [](PlayerAirForceController& plane, const TSM_WARPLANE_DAMAGE& msg) {
                    const auto hitter = Battle().GetShipController(int(msg.Sourceindex));
                    // Damage goes through the group, which learns who hit and which plane, while
                    // SM_WARPLANE_INC_HP below writes to the plane directly.
                    plane.Group().UpdateHP(hitter.Get(), plane, float(msg.hp), msg.ActiveAttack);
                  }),
    ToStruckPlane(SM_WARPLANE_INC_HP, [](PlayerAirForceController& plane,
                                         const TSM_WARPLANE_INC_HP& msg) { plane.UpdateHP(float(msg.hp)); }),
    ToPlane(SM_WARPLANE_DIE,
            [](ShipController& ship, PlayerAirForceController& plane,
               const TSM_WARPLANE_DIE& msg) {   // the field names who did it
              // The kind of aircraft is taken from the plane itself; the message's group only
              // serves to leave out those that fly alone.
              if (!FliesAlone(msg.GropIndex)) LoseAircraft(ship, plane, plane.GetAirforceType(), msg.BeKilledIndex);
            }),
    ToPlane(SM_WARPLANE_REILVE, [](ShipController&, PlayerAirForceController& plane,
                                   const TSM_WARPLANE_REILVE& msg) { plane.OnRevive(true, int(msg.ReLiveType)); }),
    ToPlane(SM_WARPLANE_REILVETIMECHANGE,
            [](ShipController&, PlayerAirForceController& plane, const TSM_WARPLANE_REILVETIMECHANGE& msg) {
              // The division is done on whole numbers before the cast: 12700 gives 12, not 12.7.
              plane.ReliveCD = float(int(msg.ChangeCd) / 1000);   // whole seconds
              plane.OwnerShipReliveResetReliveCD();
            }),
    ToShip(SM_WARPLANE_ATTACK_COUNT,
           [](ShipController& ship, const TSM_WARPLANE_ATTACK_COUNT& msg) {
             if (const auto button = ButtonOf(ship, msg.GroupIndex)) button->UpdateCanAttackCount(msg.Count);
           }),
};
}
