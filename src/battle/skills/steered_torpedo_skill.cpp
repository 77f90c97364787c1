// What a press does.
#include "battle/skills/steered_torpedo_skill.h"

#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/weapons/SteeredTorpedo.h"
#include "core/scenes/geometry.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
using namespace PROTO_ARENA_SKILL;

// Keeps the steered torpedo in step with the server's reports and decides what a press does. While
// it is out, a press switches the camera; otherwise the press goes to CycleSkill. Fire only sends
// a request, with the place of launch and the aim: mIsOut stays as it was until a report arrives.
void OpenSkyTorpedoSkill::SetOpenSkyTorpedoSkill(const TSM_SKILL_OPENAIR_TORPEDO_INFO& info) {
  mIsOut = info.Skill_State != 0;
  // It comes in thousandths: 45000 is kept as 45.
  mMaxTime = info.max_time / 1000.f;
  mTime.Report(info.left_time);
}
bool OpenSkyTorpedoSkill::OnTriggerSkill(bool all) {
  const auto player = dynamic_cast<PlayerShipController*>(OwnerShip().Get());
  if (!mIsOut) return CycleSkill::OnTriggerSkill(all);
  // An owner that is no PlayerShipController has no such camera, and the press then changes
  // nothing.
  if (player) player->TriggerCameraOpenSkyTorpedoView();
  return false;
}
void OpenSkyTorpedoSkill::Fire() {
  constexpr std::uint32_t kTorpedo = 2011;   // StdBullet
  const SteeredTorpedo& torpedo = SteeredTorpedo::Of(*OwnerShip());
  Send(CM_SKILL_OPEN_AIR_TORPEDO, {.CltTime = float(gClock.seconds),
                                   .skill_stdid = std::uint32_t(Id()),
                                   .UID = kTorpedo,
                                   .StartPosition = GameUtil::ToServerSkillVec3(torpedo.StartPlace()),
                                   .TargetPosition = GameUtil::ToServerSkillVec3(torpedo.AimPlace())});
}

const SkillKind kSteeredTorpedo{ST_OpenSkyTorpedoSkill, &NewSkill<OpenSkyTorpedoSkill>};
