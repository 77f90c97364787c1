// Firebombs, rockets, and what bursts from a hit.
#include "battle/aircraft/ShipAirforceManager.h"
#include "battle/control/angles.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/strike_group_skills.h"
#include "battle/weapons/traverse.h"
#include "core/random.h"
#include "core/scenes/geometry.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdBullet.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_SKILL;

// Firebombs

void HangMuThrowSkill::SetSkillInfo(const TSM_SKILL_BURNBOMB_INFO& info) {
  mUseCount = int(info.use_count);
  mAirType = int(info.air_type);
  mFlyTime = info.bomb_time / 1000.f;
  mIsLoaded = info.state == 1;
}
std::string HangMuThrowSkill::SkillName() const { return mIsLoaded ? SkillInfo()->name1 : SkillInfo()->name; }
std::string HangMuThrowSkill::SkillIcon() const { return mIsLoaded ? SkillInfo()->icon1 : SkillInfo()->icon; }
bool HangMuThrowSkill::Allowed() const {
  // Loading needs no planes in the air; the throw needs a use left, a group of the type last set
  // by SetSkillInfo, and the base class's consent.
  if (!mIsLoaded) return true;
  const auto group = Group();
  return mUseCount > 0 && group && group->GetAirforceType() == mAirType && StrikeGroupSkill::Allowed();
}
bool HangMuThrowSkill::OnTriggerSkill(bool) {   // loading them spends a use; throwing them doesn't
  if (!IsAngerFull()) return false;
  // An evolution takes the press for itself, so nothing is loaded or thrown and the press returns
  // false.
  if (CanEvoSkill && OpenSkillEvo) {
    OnFireEvolutionSkill();
    return false;
  }
  if (!CanTrigger()) return false;
  if (mIsLoaded) {
    Throw();
    return true;
  }
  // mIsLoaded stays as it is here. SetSkillInfo turns it on when a message arrives with state 1,
  // and from then on a press throws.
  SendToServerSkillFire(*this);
  ResetSkill();
  return true;
}
void HangMuThrowSkill::Throw() {
  const auto group = Group();
  // Taken once, so that the message and the bomb share one target even if the group flies on
  // before the drop.
  const glm::vec3 aim = group->GetDropTargetPos();
  --mUseCount;
  ApplyServerSkillEffect();
  Send(CM_SKILL_BURNBOMB_ATTACK, {.CltTime = float(gClock.seconds),
                                  .Skill_Stdid = std::uint32_t(Id()),
                                  .AttackPos = GameUtil::ToServerSkillVec3(aim)});
  group->AirforceTriggerDrop({this,
                              [this, group, aim] {
                                constexpr float kShortest = 0.1f;   // seconds
                                // The drop comes later than the press, so the group is tested
                                // again before its position is read.
                                const auto bomb = group ? BulletManager::Spawn(BulletInfo(), -1) : nullptr;
                                if (!bomb) return;
                                const glm::vec3 from = group->GetPosition();
                                bomb->bRemote = IsRemote();
                                // The speed is chosen so that the bomb needs mFlyTime for its way:
                                // 300 units in 2 seconds give 150. A time of zero counts as 0.1
                                // seconds, which keeps the division finite.
                                bomb->Fire(OwnerShip(), glm::distance(from, aim) / std::max(mFlyTime, kShortest), from,
                                           aim);
                              }},
                             mFlyTime);
}

// Rockets

void HangMuFireArrowSkill::SetSkillInfo(const TSM_SKILL_CLUSTER_ROCKETS_INFO& info) {
  mHasFired = info.bomb_state;
  mSpeed = float(info.shell_speed);
  // Aim divides by the tangent of this angle, so 0 must not get through.
  mPitch = glm::clamp(float(info.shell_angle), 1.f, 89.f);
}
bool HangMuFireArrowSkill::Allowed() const { return !mHasFired && Group() && IsWatched() && Owner()->IsReady(); }
glm::vec3 HangMuFireArrowSkill::Aim(const ShipAirforceManager& group) const {   // where that way meets the sea
  const glm::vec3 from = group.GetPosition();
  // Height over tangent gives the reach: from 100 up, a pitch of 45 degrees lands 100 ahead, one
  // of 30 degrees about 173.
  return Flat(from + Ahead(HeadingOf(*group.GetTransform())) * (from.y / std::tan(glm::radians(mPitch)))) +
         glm::vec3(0, 1, 0);
}
void HangMuFireArrowSkill::UpdateSkillEx() {
  constexpr float kSpread = 6;
  // Once Allowed fails, aiming ends and needs a new press. The test also vouches for the group
  // that the next line dereferences.
  mIsAiming = mIsAiming && Allowed();
  mIsAiming ? mMark.Show(Aim(*Group()), kSpread, {1, 0.55f, 0.2f, 1}) : mMark.Hide();
}
bool HangMuFireArrowSkill::OnTriggerSkill(bool) {
  if (IsRemote() || !IsAngerFull() || !CanTrigger()) return false;
  // The exchange hands back the old value: the first press turns aiming on and ends here, the
  // second turns it off and fires.
  if (!std::exchange(mIsAiming, !mIsAiming)) return false;
  // When no rocket could be spawned, the effect and the restart below are left out.
  if (!FireSalvo()) return true;
  ApplyServerSkillEffect();
  Restart();
  ResetSkill();
  return true;
}

static bool FireRocket(const SkillBase& skill, int guid, int slot, float speed, glm::vec3 from, glm::vec3 aim,
                       float time = 0) {
  const auto rocket = BulletManager::Spawn(skill.BulletInfo(), guid);
  if (!rocket) return false;
  rocket->bRemote = skill.IsRemote();
  rocket->mRemoteTime = time;
  rocket->mSlotID = slot;
  rocket->mSkillId = skill.Id();
  rocket->Fire(skill.OwnerShip(), speed, from, aim);
  return true;
}
bool HangMuFireArrowSkill::FireSalvo() {
  TCM_SKILL_CLUSTER_ROCKETS_ATTACK salvo{.CltTime = float(gClock.seconds), .Skill_Stdid = std::uint32_t(Id())};
  const auto group = Group();
  const glm::vec3 aim = Aim(*group);
  for (auto& plane : group->AirforceCanFireTransform()) {
    // Each rocket gets its own random point around the common aim. Other clients can't roll the
    // same numbers, so the points travel in the message.
    const glm::vec3 from = plane->GetPosition(), own = aim + glm::vec3(RandomRange(-10, 5), 0, RandomRange(-5, 5));
    const int guid = int(BulletBase::NewBulletGUID());
    // Just the rockets that really flew are reported, under the number they fly with here.
    if (FireRocket(*this, guid, plane->RemoteIndex, mSpeed, from, own))
      salvo.Shells.push_back(ShellInfo{.UID = std::uint32_t(guid),
                                       .StartPosition = GameUtil::ToServerSkillVec3(from),
                                       .AttackPosition = GameUtil::ToServerSkillVec3(own)});
  }
  salvo.AttackPos = GameUtil::ToServerSkillVec3(aim);
  if (!salvo.Shells.empty()) Send(CM_SKILL_CLUSTER_ROCKETS_ATTACK, salvo);
  return !salvo.Shells.empty();
}
void HangMuFireArrowSkill::DoSkill(const TSM_SKILL_CLUSTER_ROCKETS_ATTACK& salvo) {
  // The owner's client has already fired these in FireSalvo and would otherwise show them twice.
  if (!IsRemote()) return;
  for (auto& shell : salvo.Shells)
    FireRocket(*this, int(shell->UID), 0, salvo.Speed, GameUtil::ToEngineVec3(*shell->StartPosition),
               GameUtil::ToEngineVec3(*shell->AttackPosition), salvo.time);
}

// Chain reactions

void ZSXJSkill::CreateBullet(const TSM_SKILL_PLANE_KAMIKAZE_HIT& hit) {
  constexpr float kRange = 200;
  bool isFirst = true;
  for (auto& shell : hit.Shells) {
    const auto torpedo = BulletManager::Spawn(BulletInfo(), int(shell->UID));
    if (!torpedo) continue;
    torpedo->mSlotID = 0;
    torpedo->bRemote = IsRemote();
    torpedo->mRemoteTime = hit.time;
    torpedo->mMaxRadius = kRange;
    // The sound goes to the first torpedo that spawned; one skipped above doesn't use it up.
    torpedo->bEnableAudio = std::exchange(isFirst, false);
    // The message carries the speed in hundredths: 1500 becomes 15.
    torpedo->Fire(OwnerShip(), hit.speed / 100, GameUtil::ToEngineVec3(*shell->StartPosition),
                  GameUtil::ToEngineVec3(*shell->AttackPosition));
  }
}

const SkillKind kFirebombs{ST_HangMuThrowSkill, &NewSkill<HangMuThrowSkill>},
    kRockets{ST_HangMuFireArrowSkill, &NewSkill<HangMuFireArrowSkill>},
    kChainReaction{ST_ZSXISkill, &NewSkill<ZSXJSkill>};
