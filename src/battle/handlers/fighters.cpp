// What the server says of fighters: their shells and repairs, and whom they fire at.
#include "battle/aircraft/FighterManager.h"
#include "battle/handlers/units.h"
#include "battle/skills/fighter_skills.h"
#include "messages/PROTO_ARENA_LOGIC.h"
#include "messages/PROTO_ARENA_SKILL.h"
using namespace PROTO_ARENA_LOGIC;
using namespace PROTO_ARENA_SKILL;

// An aircraft fires at another one, or at a whole group.
static void AutoFire(ShipController& ship, const TSM_WARPLANE_AUTO_FIRE& msg) {
  const auto unit = AirUnit::InTheAir(int(msg.TargetIndex2));
  if (!unit) return;
  const auto group = dynamic_cast<ShipAirforceManager*>(unit.Get());
  const auto plane = group ? group->PlaneIn(int(msg.targetEquipSlot)) : nullptr;
  const Weak<ActorController> target = plane ? Weak<ActorController>(plane.Get()) : unit.Get();
  if (msg.sourceWarplaneGroup == SubmarineAirforce) {
    if (const auto shooter = AirUnit::InTheAir(int(msg.WarplaneIndex))) shooter->DoServerFire(target);
  } else if (const auto fighters = msg.sourceWarplaneGroup == Fighter ? ship.GetAirforceManager(Fighter) : nullptr) {
    if (const auto shooter = fighters->PlaneIn(int(msg.sourceEquipSlot))) shooter->DoServerFire(target);
  }
}

inline namespace NetDataReceiver_Arena {
const Handlers kArenaFighters{
    ToSkill<&FighterSkillControl::FightInitShell>(SM_SKILL_PLANE_FIGHT_INIT_SHELL),
    ToSkill<&FighterSkillControl::UpdateShellcount>(SM_SKILL_PLANE_FIGHT_UPDATE_SHELL),
    ToSkill<&FighterSkillControl::UpdateFighterSkillState>(SM_SKILL_PLANE_FIGHT_WEAPON_INFO),
    {SM_SKILL_PLANE_FIGHT_INFO, Nothing},   // their group says it, too
    ToShip<&AutoFire>(SM_WARPLANE_AUTO_FIRE),
};
}
