// What each of them asks for, and where it begins.
#include "battle/skills/locked_skills.h"

#include "battle/control/angles.h"
#include "battle/control/controller_manager.h"
#include "battle/projectiles/BulletManager.h"
#include "battle/projectiles/HomingBullet.h"
#include "battle/ships/PlayerShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/lobs.h"
#include "core/scenes/geometry.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_SKILL;

// Throws at the locked ship in two steps, with the server between them. Fire makes up a shell and
// Ask sends it in the message of its kind, but nothing is spawned yet. The answer comes through
// DoSkill to Throw, which spawns the homing bullet and launches it. The kinds differ in their
// message and, for the missile, in its start and speed. Hints and permission both rest on the ship
// that is locked at that moment.
bool IsFoeInRange(const SkillBase& skill) {
  const auto target = skill.Owner()->GetTarget();
  return target && !target->IsTeam() && skill.OwnerShip()->InBatteryRange();
}

constexpr const char *kTooFar = "ID_Missile_TooFar", *kLetGo = "ID_Missile_LetGo", *kNoTarget = "ID_Missile_NoTarget";
std::string HintAtFoe(const SkillBase& skill) {
  const auto target = skill.Owner()->GetTarget();
  // With a foe locked, range is what is left to refuse the skill, so the hint needs no further
  // test.
  if (target && !target->IsTeam()) return Localise(kTooFar);
  const auto own = dynamic_cast<PlayerShipController*>(skill.OwnerShip().Get());
  // The hint to let go needs an own ship that aims at something with RotateFire on while nothing
  // is locked. A locked teammate gives the hint of no target.
  return Localise(!target && own && own->RotateFire && own->GetAimedAt() ? kLetGo : kNoTarget);
}
bool IsHintAtFoe(const std::string& hint) {
  // Compares translated texts, so a hint that HintAtFoe learns to give must get its key in this
  // list too. An empty hint never matches.
  return std::ranges::any_of(std::array{kTooFar, kLetGo, kNoTarget},
                             [&](const char* key) { return !hint.empty() && hint == Localise(key); });
}

void LockedSkill::Fire() {                        // from above where she aims
  constexpr float kBeyond = 20, kHeight = 1000;   // units
  const auto ship = dynamic_cast<PlayerShipController*>(OwnerShip().Get());
  const auto target = Owner()->GetTarget();
  // Only the client that triggered the skill asks; its copies elsewhere wait for the answer.
  if (IsRemote() || !ship || !target) return;
  const glm::vec3 aim = ship->GetHeadFollow().TargetVisualColimationWorldPos();
  const glm::vec3 way = Normalized(aim - ship->GetHeadFollow().TargetVisualCollimationBaseWorldPos());
  // Twenty units past the aim along the line of sight, at a fixed height: an aim at x 100, z 50
  // and a way of (0.6, 0, 0.8) give (112, 1000, 66).
  const glm::vec3 from{aim.x + way.x * kBeyond, kHeight, aim.z + way.z * kBeyond};
  Ask({.UID = BulletBase::NewBulletGUID(),
       .StartPosition = GameUtil::ToServerSkillVec3(from),
       .AttackPosition = GameUtil::ToServerSkillVec3(target->GetPosition())},
      std::uint32_t(target->RemoteIndex));
}

glm::vec3 LockedSkill::StartOf(const ShellInfo&) const { return DeckOf(*OwnerShip()); }
void LockedSkill::Throw(std::uint32_t id, const ShellInfo& shell, int index, float time) {
  constexpr float kSpeed = 300, kApex = 998;   // thrown so steeply that it comes down from above
  // The target is looked up anew by its index. If it is gone by now, nothing is spawned.
  const auto target = Battle().GetShipController(index);
  const auto spawned = target ? BulletManager::Spawn(BulletAt(*target), int(id)) : nullptr;
  const auto bullet = dynamic_cast<HomingBullet*>(spawned.Get());
  if (!bullet) return;
  bullet->bRemote = IsRemote();
  bullet->mRemoteTime = time;
  bullet->mSkillId = Id();
  bullet->SetTargetController(target);
  // Comes before Fire, so that a kind can set up its bullet before it flies.
  Prepare(*bullet, *target);
  const glm::vec3 from = StartOf(shell), to = target->GetPosition();
  // A start less than 499 above the target counts as low. From the deck at height 2 to a ship at
  // height 0 the bullet is fired at a point halfway, 999 high; a start at 1000 goes straight for
  // the target.
  const bool isThrown = from.y < to.y + kApex / 2;
  bullet->Fire(OwnerShip(), kSpeed, from, isThrown ? (from + to) / 2.f + glm::vec3(0, kApex, 0) : to);
}

// Works for any message that has these four fields, in this order.
template <class Message>
static Message AskOf(const SkillBase& skill, const ShellInfo& shell, std::uint32_t target) {
  return {.CltTime = float(gClock.seconds),
          .Shells = {shell},
          .skill_stdid = std::uint32_t(skill.Id()),
          .BeAttackIndex = target};
}

namespace {
// A missile from high above
class XunYangMissileAttackSkill : public LockedSkill {
 protected:
  void Ask(const ShellInfo& shell, std::uint32_t target) const override {
    Send(CM_SKILL_MISSILE_ATTACK, AskOf<TCM_SKILL_MISSILE_ATTACK>(*this, shell, target));
    // If she has this other skill too, the server is told that it has fired as well.
    if (const auto other = Owner()->ASkillManager().GetSkillByType(ST_ChangeABSkill)) SendToServerSkillFire(*other);
  }
  // Takes the high start that Fire put into the shell, not the deck, which makes Throw send it
  // straight down at the target.
  glm::vec3 StartOf(const ShellInfo& shell) const override { return GameUtil::ToEngineVec3(*shell.StartPosition); }
  void Prepare(HomingBullet& bullet, const ShipController&) const override {
    // Other kinds of homing bullet keep the speed they have.
    if (const auto missile = dynamic_cast<MissileAttackBullet*>(&bullet))
      missile->SetSpeed(SkillInfo()->propid1_par1, SkillInfo()->propid1_par2);
  }
};

class JammingBombSkill : public LockedSkill {   // takes what helps her
 protected:
  void Ask(const ShellInfo& shell, std::uint32_t target) const override {
    Send(CM_SKILL_STEAL_BUFF, AskOf<TCM_SKILL_STEAL_BUFF>(*this, shell, target));
  }
};
class TouchAndBurnSkill : public LockedSkill {
 protected:
  void Ask(const ShellInfo& shell, std::uint32_t target) const override {
    Send(CM_SKILL_DOT_IMMEDIATE, AskOf<TCM_SKILL_DOT_IMMEDIATE>(*this, shell, target));
  }
};
}   // namespace

// Ties each type to the function that makes its skill.
const SkillKind kStrike{ST_XunYangMissileAttackSkill, &NewSkill<XunYangMissileAttackSkill>},
    kJammer{ST_JammingBombSkill, &NewSkill<JammingBombSkill>},
    kBurner{ST_TouchAndBurnSkill, &NewSkill<TouchAndBurnSkill>};
