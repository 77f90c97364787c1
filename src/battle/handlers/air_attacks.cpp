// What carriers' aircraft drop, throw and fire, planes that dive at ships, and where they have come down.
#include "battle/aircraft/AircraftWrecks.h"
#include "battle/aircraft/KamikazePlanes.h"
#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/CameraSmoothFollow.h"
#include "battle/control/angles.h"
#include "battle/handlers/units.h"
#include "battle/hud/chart/BattleMapController.h"
#include "battle/projectiles/PlaneDropManager.h"
#include "battle/skills/air_group_skills.h"
#include "battle/skills/strike_group_skills.h"
#include "core/scenes/geometry.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
using namespace PROTO_ARENA_SKILL;

// Drops have numbers of their own.
static void Drop(const TSM_SKILL_AIRDROP& msg) {
  const auto ship = Battle().GetShipController(int(msg.ShipIndex));
  const auto skill = ship ? ship->ASkillManager().GetSkillByType<HangMuAirDropSkill>() : nullptr;
  // Without a position nothing happens at all: the skill's effect is applied only together with
  // the drop itself.
  if (skill && msg.AttackPos) {
    skill->DoFireSkill(msg);
    skill->ApplyServerSkillEffect();
  }
}

static void FallToPieces(const TSM_SKILL_PLANE_WRECK& msg) {   // its own side alone sees it
  const auto ship = Battle().GetShipController(int(msg.ShipIndex));
  if (!ship || !ship->IsTeam() || !msg.AttackPos) return;
  // The wreck is filed under UnitIndex, the number by which SM_SKILL_PLANE_WRECK_DISAPPEAR ends it
  // later.
  AircraftWrecks::Fall(int(msg.UnitIndex), GameUtil::ToEngineVec3(*msg.AttackPos));
  // The ship may have no strike group at this moment; the wreck falls all the same.
  if (const auto group = CurrentStrikeGroup(*ship)) group->Vanish();
}
static void Explode(const TSM_SKILL_PLANE_EXPLODE& msg) {
  constexpr float kShake = 0.025f;
  const auto ship = Battle().GetShipController(int(msg.ShipIndex));
  const auto group = ship ? CurrentStrikeGroup(*ship) : nullptr;
  // The explosion is played by the group, so without one there is nothing to show, even if the
  // position is known.
  if (!group || !msg.AttackPos) return;
  group->AirForceStartBomb(GameUtil::ToEngineVec3(*msg.AttackPos));
  // Only the player's own group shakes the view, and only while there is a follow camera to shake.
  const auto camera = group->IsMainActor() ? CameraSmoothFollow::Running() : nullptr;
  if (camera) camera->EnableShakeEffect(kShake);
}

static void Hit(const TSM_SKILL_PLANE_KAMIKAZE_HIT& msg) {
  const auto ship = Battle().GetShipController(int(msg.ownerindex));
  const auto skill = ship ? ship->ASkillManager().GetSkillByID(int(msg.skill_stdid)) : nullptr;
  // A missing ship, a missing skill and a skill of another class all end in a null pointer here,
  // and only the bullet and the effect are left out.
  if (const auto reaction = dynamic_cast<ZSXJSkill*>(skill.Get())) {
    reaction->CreateBullet(msg);
    reaction->ApplyServerSkillEffect();
  }
  // Stands outside the test above: the plane is found by its UID, so it flies its attack even when
  // the owner's skill is not there.
  KamikazePlanes::Here().FlyAttack(int(msg.UID), int(msg.tarindex));
}
static void DiveAt(const TSM_SKILL_PLANE_KAMIKAZE_SINGLE& msg) {   // one of a group, instead of falling
  const auto target = Battle().GetShipController(int(msg.tarindex)),
             ship = Battle().GetShipController(int(msg.ownerindex));
  // Any weapontype but 0 means the torpedo group, 0 the bombers. The slot then picks the plane
  // within that group.
  const auto group = ship ? ship->GetAirforceManager(msg.weapontype ? TorpedoAirforce : BomberAirforce) : nullptr;
  const auto plane = group ? group->PlaneIn(int(msg.equipslot)) : nullptr;
  // Needs both ends: the plane that dives and a target to take the position from. The aim is set
  // 0.1 lower on the y axis than the flattened position.
  if (plane && target) plane->SetDieToAttack(Flat(target->GetPosition()) - glm::vec3(0, 0.1f, 0));
}

static void Rearm(ShipController& ship, const TSM_SKILL_PlaneReload&) {   // those in the air may attack once more
  // Both kinds of group are reached through the one class TorpedoFlyGroupSkill. The cast passes
  // over a button that the ship lacks.
  for (const int type : {ST_TorpedoFlyGroupSkill, ST_BomberFlyGroupSkill})
    if (const auto button = dynamic_cast<TorpedoFlyGroupSkill*>(ship.ASkillManager().GetSkillByType(type).Get()))
      button->Rearm();
}

inline namespace NetDataReceiver_Arena {
const Handlers kArenaAirAttacks{
    {PROTO_ARENA_LOGIC::SM_INIT_BEGIN, [] { KamikazePlanes::Here().Forget(); }},   // after a lost line
    {SM_SKILL_AIRDROP, Drop},
    {SM_SKILL_AIRDROP_DISAPPEAR,
     [](const TSM_SKILL_AIRDROP_DISAPPEAR& msg) {
       // The circle in the scene and the mark on the chart share the drop's number, and both have
       // to go, or one would outlive the drop.
       PlaneDropManager::Manager().EndShowCircle(int(msg.UnitIndex));
       BattleMapController::MapInstance().HideMark(ChartMark::AirDrop, int(msg.UnitIndex));
     }},
    ToSkill(SM_SKILL_THROW_WATERMINE,
            [](CatelinaWaterBombSkill& skill, const TSM_SKILL_THROW_WATERMINE& msg) {
              if (msg.AttackPos) {
                skill.DoFireSkill(msg);
                skill.ApplyServerSkillEffect();
              }
            }),
    ToSkill<&HangMuThrowSkill::SetSkillInfo>(SM_SKILL_BURNBOMB_INFO),
    ToSkill<&HangMuFireArrowSkill::SetSkillInfo>(SM_SKILL_CLUSTER_ROCKETS_INFO),
    ToSkill(SM_SKILL_CLUSTER_ROCKETS_ATTACK,
            [](HangMuFireArrowSkill& skill, const TSM_SKILL_CLUSTER_ROCKETS_ATTACK& msg) {
              // For a skill that is not remote the message changes nothing, neither attack nor
              // effect.
              if (skill.IsRemote()) {
                skill.DoSkill(msg);
                skill.ApplyServerSkillEffect();
              }
            }),
    ToShip<&Rearm>(SM_SKILL_PlaneReload),
    {SM_SKILL_PLANE_WRECK, FallToPieces},
    {SM_SKILL_PLANE_WRECK_DISAPPEAR,
     [](const TSM_SKILL_PLANE_WRECK_DISAPPEAR& msg) { AircraftWrecks::End(int(msg.UnitIndex)); }},
    {SM_SKILL_PLANE_EXPLODE, Explode},
    {SM_SKILL_PLANE_KAMIKAZE_MOVE,
     [](const TSM_SKILL_PLANE_KAMIKAZE_MOVE& msg) {
       // One owner stands for the whole list: if he is not known here, none of its planes is
       // moved.
       if (!Battle().GetShipController(int(msg.ownerindex))) return;
       // An entry that lacks either end of its way is passed over by itself; the others in the
       // list still fly.
       for (auto& plane : msg.flyinfo)
         if (plane->curpos && plane->tarpos)
           KamikazePlanes::Here().FlyMove(int(plane->UID), int(plane->tarindex), GameUtil::ToEngineVec3(*plane->curpos),
                                          GameUtil::ToEngineVec3(*plane->tarpos));
     }},
    {SM_SKILL_PLANE_KAMIKAZE_HIT, Hit},
    {SM_SKILL_PLANE_KAMIKAZE_SINGLE, DiveAt},
};
}
