// Special skills of single classes of ships: the client asks, cools down and shows; the server does the rest. Some tell
// the server more than that they were used.
#include "battle/skills/one_press_skills.h"

#include "battle/control/angles.h"
#include "battle/projectiles/BulletBase.h"
#include "battle/ships/ShipController.h"
#include "battle/skills/SkillManager.h"
#include "battle/skills/locked_skills.h"
#include "core/lookups/ship_names.h"
#include "core/scenes/geometry.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "messages/PROTO_ARENA_SKILL.h"
#include "net/codec/handlers.h"
#include "tables/StdSkill.h"
using namespace PROTO_ARENA_SKILL;

static ShipController& ShipOf(const SkillBase& skill) { return *skill.OwnerShip(); }
static float Now() { return float(gClock.seconds); }

// Submarines

namespace {
// Dives, and comes up again. Whatever silences other skills, she can always do that.
class QianTingDivingSkill : public SkillBase {
 public:
  std::string SkillName() const override { return IsDown() ? SkillInfo()->name1 : SkillInfo()->name; }
  std::string SkillIcon() const override { return IsDown() ? SkillInfo()->icon2 : SkillInfo()->icon; }
  // Only the clocks run here. IsReady says yes at all times, so the tests that count are those in
  // CanTrigger.
  void UpdateSkill() override { UpdateClocks(); }
  bool IsReady() const override { return true; }
  bool IsBroken() const override {
    constexpr int kCantDive = 2222;
    return Owner()->NetFlagEnable(kCantDive);
  }
  // A remote copy passes untested, since its dive has already been decided elsewhere. For the
  // others Count is compared with 0 and not with "more than 0": ResetSkill takes one off without a
  // floor, so a Count of 2 allows two moves, while one that starts at -1 goes on to -2 and -3 and
  // never runs out.
  bool CanTrigger() const override {
    return IsRemote() || (Owner()->IsReady() && Count != 0 && CurCD() >= SkillCD() && !IsBroken());
  }
  // IsDown is asked before the ship is told to move, so one press makes one move: up if she is
  // down, down if not. A refused press returns before the clock and Count are touched.
  bool OnTriggerSkill(bool) override {
    if (!CanTrigger()) return false;
    Restart();
    IsDown() ? ShipOf(*this).ShipDivingUp(false) : ShipOf(*this).ShipDivingDown(false);
    ResetSkill();
    return true;
  }
  // The base doesn't know of Count, so the use is taken here. OnTriggerSkill gets here for remote
  // copies, too, and their Count goes down as well.
  void ResetSkill() override {
    SkillBase::ResetSkill();
    --Count;
  }

 private:
  bool IsDown() const { return ShipOf(*this).IsShipDivingDown(); }
};

// Submarines use them below the surface only.
class HiddenSkill : public CycleSkill {
 public:
  HiddenSkill() : CycleSkill({.fireFirst = true}) {}

 protected:
  // Ships that are no submarines pass in any case; the condition binds only those that can dive.
  bool Allowed() const override { return !ShipOf(*this).IsQianTing() || ShipOf(*this).IsShipDivingDown(); }
  std::string Hint() const override { return Localise("ID_Skill_NeedsDive"); }
};

// A decoy leaves her once her hull is under.
class DecoySkill : public CycleSkill {
 public:
  DecoySkill() : CycleSkill({.fireFirst = true}) {}

 protected:
  // This isn't the state that HiddenSkill asks for. IsShipDivingDown also tells
  // QianTingDivingSkill which way to go; GetIsRealDivingDown is a test of its own, and putting one
  // in the other's place changes the moment from which the decoy may be used.
  bool Allowed() const override { return !ShipOf(*this).IsQianTing() || ShipOf(*this).GetIsRealDivingDown(); }
  std::string Hint() const override { return Localise("ID_Skill_NeedsDive"); }
};

// Destroyers

class QuZhuShipVeilSkill : public CycleSkill {
 public:
  QuZhuShipVeilSkill() : CycleSkill({.fireFirst = true}) {}

 protected:
  // The veil is laid around the ship's centre, so the message carries that place in the server's
  // coordinates. The effect is played at once, without waiting for an answer.
  void Fire() override {
    Send(CM_SKILL_FOG, {.CltTime = Now(),
                        .AttackPos = GameUtil::ToServerSkillVec3(Owner()->GetCenterPos()),
                        .skill_stdid = std::uint32_t(Id())});
    ApplyServerSkillEffect();
  }
};
}   // namespace

// Mines go over the stern.
static ShellInfo MineOf(const SkillBase& skill, std::uint32_t id) {
  // Start and aim are the same point, so the mine stays where it is dropped. Neither the mesh
  // component nor the place for water bombs is tested for null: a ship with one of these skills
  // must have both.
  const glm::vec3 stern = ShipOf(skill).MeshComponent()->GetCachedWaterBombPos()->WorldPosition();
  return {.UID = id,
          .StartPosition = GameUtil::ToServerSkillVec3(stern),
          .AttackPosition = GameUtil::ToServerSkillVec3(stern)};
}
namespace {
class QuZhuSpyWaterBombSkill : public CycleSkill {
 public:
  QuZhuSpyWaterBombSkill() : CycleSkill({.fireFirst = true}) {}

 protected:
  // The mine gets its number here, from the same source as other bullets, so the client has named
  // it before the server answers.
  void Fire() override {
    Send(
        CM_SKILL_DETECTIVE_MINE_ATTACK,
        {.CltTime = Now(), .Shells = {MineOf(*this, BulletBase::NewBulletGUID())}, .skill_stdid = std::uint32_t(Id())});
    ApplyServerSkillEffect();
  }
};
class QuZhuChainWaterBombSkill : public CycleSkill {
 public:
  QuZhuChainWaterBombSkill() : CycleSkill({.fireFirst = true}) {}

 protected:
  void Fire() override {
    // Unlike the spy mine this one is sent with the number 0 and plays no effect here.
    Send(CM_SKILL_DETONATE_MINE_ATTACK,
         {.CltTime = Now(), .Shells = {MineOf(*this, 0)}, .skill_stdid = std::uint32_t(Id())});
  }
};
}   // namespace

// All classes

void WaterFortressSkill::Fire() {
  // One button does both. While SkillState is 0 the press is an ordinary one, otherwise it asks
  // for the end. Nothing here changes SkillState, so presses go on asking for the end until it is
  // set to 0 from outside.
  if (!SkillState) return CycleSkill::Fire();
  Send(CM_SKILL_WATERFORTRESS_CANCEL, {.CltTime = Now(), .skill_stdid = std::uint32_t(Id())});
}

namespace {
class StealSkill : public CycleSkill {
 public:
  StealSkill() : CycleSkill({.fireFirst = true, .askOwner = false}) {}

 protected:
  std::string Hint() const override { return HintAtFoe(*this); }
  bool Allowed() const override {   // ships that fight as she does
    // The cast gives null both without a target and for a target that is no ship. It has to be
    // tested first, because the questions after it are put to the target itself.
    const auto target = dynamic_cast<ShipController*>(Owner()->GetTarget().Get());
    return target && IsFoeInRange(*this) && !target->IsHangMu() && !target->IsQianTing() && !target->IsMobaTower();
  }
  void Fire() override {
    // The target is fetched anew and may be gone since Allowed was asked, hence the second test. A
    // remote copy sends nothing, or clients that merely watch would ask for the theft, too.
    const auto target = Owner()->GetTarget();
    if (!IsRemote() && target)
      Send(CM_SKILL_STEAL_SKILL,
           {.CltTime = Now(), .UnitIndex = std::uint32_t(target->RemoteIndex), .skill_stdid = std::uint32_t(Id())});
  }
};

// Others look them up; by themselves they do nothing.
class EmptySkill : public SkillBase {
 public:
  // The types ST_ChangeABSkill and ST_SurpriseAttackSingleSkill_1 are made of this class. The
  // paired skills find them by type and send their ids, so a ship must carry them although no
  // press of theirs does anything.
  void UpdateSkill() override { UpdateClocks(); }
};
// It differs from its base only in the text that tells the player what is missing.
class RammingSkill : public EmptySkill {
 public:
  std::string WhatIsMissing() const override { return Localise("ID_Skill_Ram"); }
};
}   // namespace

// The server changes the next salvo, or lights up the sea.
constexpr auto NewAskingSkill = &NewCycleSkill<Cycle{.fireFirst = true}>;
// A kind ties a skill type to the function that makes its object. Types that have no condition or
// message of their own share NewAskingSkill; a type that gets one needs a class and NewSkill
// instead.
const SkillKind kBlindShot{ST_XunYangBlindShootSkill, NewAskingSkill};
// Constants at this level are private to the file, so other files can't refer to them by name.
const SkillKind kDiving{ST_QianTingDivingSkill, &NewSkill<QianTingDivingSkill>},
    kDecoy{ST_QianTingConfuseBodySkill, &NewSkill<DecoySkill>},
    kVanish{ST_QianTingDisappearSkill, &NewSkill<HiddenSkill>},
    kDoubleTubes{ST_QianTingDoubleTubeSkill, NewAskingSkill}, kFlash{ST_QianTingLightBombSkill, NewAskingSkill},
    kLight{ST_QianTingRefracteSkill, NewAskingSkill}, kFan{ST_QuZhuTorpedoSpiltSkill, NewAskingSkill},
    kMines{ST_QuZhuVarWaterBombSkill, NewAskingSkill}, kVeil{ST_QuZhuShipVeilSkill, &NewSkill<QuZhuShipVeilSkill>},
    kSpyMine{ST_QuZhuSpyWaterBombSkill, &NewSkill<QuZhuSpyWaterBombSkill>},
    kChain{ST_QuZhuChainWaterBombSkill, &NewSkill<QuZhuChainWaterBombSkill>},
    kFortress{ST_WaterFortressSkill, &NewSkill<WaterFortressSkill>}, kRefresh{ST_ReFreshCDSkill, &NewSkill<CycleSkill>},
    kSteal{ST_StealSkill, &NewSkill<StealSkill>}, kSwitch{ST_ChangeABSkill, &NewSkill<EmptySkill>},
    kRaid{ST_SurpriseAttackSingleSkill_1, &NewSkill<EmptySkill>}, kRamming{ST_BullCrashSkill, &NewSkill<RammingSkill>},
    kPet{ST_PottwalPetSkill, &NewSkill<EmptySkill>}, kRearm{ST_HangMuAmmoAddSkill, NewAskingSkill};
