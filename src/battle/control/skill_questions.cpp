// Some skills have a state that only the server knows: at the start it is asked for each that the player's ship has.
#include "battle/control/controller_manager.h"
#include "battle/hud/modes.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/skill_ids.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_SKILL;

// Asks the server for the state of those skills of the player's ship that have one there.
// AskForSkillStates looks up each skill by type or number and passes the result to Ask, which
// stays silent for an empty one, so a ship is asked only about what she carries. AskForSkillState
// takes a bare number instead and never looks at the ship.
template <class Body>
static void Ask(ToServer<Body> command, const Weak<SkillBase>& skill) {
  if (!skill) return;
  Body question{.CltTime = float(gClock.seconds)};
  // The message bodies spell this field in two ways. The test is settled at compile time, so one
  // template serves both.
  if constexpr (requires { question.skill_stdid; })
    question.skill_stdid = std::uint32_t(skill->SkillInfo()->id);
  else
    question.Skill_Stdid = std::uint32_t(skill->SkillInfo()->id);
  Send(command, question);
}

// The order of the list is the order of preference: the first number the ship has wins, and the
// rest are not asked about.
static Weak<SkillBase> FirstOf(const SkillManager& skills, std::initializer_list<int> ids) {
  for (const int id : ids)
    if (const auto skill = skills.GetSkillByID(id)) return skill;
  return nullptr;
}

void AskForSkillStates() {
  const auto ship = PlayerShipController::GetMainPlayerController();
  if (!ship) return;
  const SkillManager& skills = ship->ASkillManager();
  // This body needs a type besides the skill, which Ask cannot fill in, so it is sent by hand.
  if (const auto charges = skills.GetSkillByType(ST_DepthBombSkill))
    Send(CM_SKILL_DEPTHCHARGE_ATTACK,
         {.CltTime = float(gClock.seconds), .type = 2, .skill_stdid = std::uint32_t(charges->SkillInfo()->id)});
  Ask(CM_SKILL_SKY_BOMB_INFO, FirstOf(skills, {SkillId::Strike, SkillId::CalledStrike}));
  Ask(CM_SKILL_SWAP_SKILL_INFO, FirstOf(skills, SkillId::kSetChanges));
  Ask(CM_SKILL_USE_AB_INFO, skills.GetSkillByType(ST_ChangeABSkill));
  Ask(CM_SKILL_BUOY_MINE_INFO, skills.GetSkillByType(ST_JNSDZSkill));
  Ask(CM_SKILL_RALLY_FIRE_INFO, skills.GetSkillByType(ST_RallyInfoSkill));
  Ask(CM_SKILL_DEFEND_INFO, skills.GetSkillByType(ST_DefendInfoSkill));
  Ask(CM_SKILL_GHOST_HUNTER_INFO, skills.GetSkillByType(ST_GhostHunter));
  Ask(CM_SKILL_PROMOTE_INFO, skills.GetSkillByType(ST_PromoteSkill));
  Ask(CM_SKILL_COW_BEANS_INFO, skills.GetSkillByType(ST_MadoxSonSkill));
  Ask(CM_SKILL_DETECTWARPLANE_INFO, skills.GetSkillByType(ST_WaterAirforceSkill));
  Ask(CM_SKILL_SPARE_HANGAR, skills.GetSkillByType(ST_SpareHangarSkill));
  Ask(CM_SKILL_DELAY_FUSE_INFO, skills.GetSkillByType(ST_DelayFuseInfoSkill));
}

void AskForSkillState(int id) {
  const float now = float(gClock.seconds);
  const auto skill = std::uint32_t(id);
  // The three tests do not exclude each other: a number in two lists sends two questions.
  if (IsOneOf(id, SkillId::kRages)) Send(CM_SKILL_COW_STATE, {.CltTime = now, .skill_stdid = skill});
  if (IsOneOf(id, SkillId::kGambles))
    Send(CM_SKILL_COLDDOWNGAMBLING, {.CltTime = now, .skill_stdid = skill, .type = 2});
  if (IsOneOf(id, SkillId::kThefts)) Send(CM_SKILL_STEAL_SKILLSTATE, {.CltTime = now, .skill_stdid = skill});
}
